/*
 * Joins six records of dishes into one list of departments, each with its own id and a Danish
 * name; a record left out here belongs to no department.
 */
import type { Department } from '../../catering/builder'
import { counter } from './counter'
import { dinners } from './dinners'
import { gifts } from './gifts'
import { sea } from './sea'
import { sweets } from './sweets'
import { wine } from './wine'

export const departments: Department[] = [
  { id: 1, name: 'Køkken', dishes: dinners },
  { id: 2, name: 'Fisk', dishes: sea },
  { id: 3, name: 'Disken', dishes: counter },
  { id: 4, name: 'Konditori', dishes: sweets },
  { id: 5, name: 'Vin', dishes: wine },
  { id: 6, name: 'Gaver', dishes: gifts },
]
