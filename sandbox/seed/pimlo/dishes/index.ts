/*
 * Gathers the seven dish tables into one ordered list and gives each its id and Danish name.
 */
import type { Department } from '../../catering/builder'
import { brunch } from './brunch'
import { cakes } from './cakes'
import { children } from './children'
import { evenings } from './evenings'
import { reception } from './reception'
import { seasons } from './seasons'
import { wine } from './wine'

/**
 * The ids tie in with the article numbers: department 7 holds 3701 to 3705. Give a new table an
 * unused id and leave these as they are.
 */
export const departments: Department[] = [
  { id: 1, name: 'Brunch', dishes: brunch },
  { id: 2, name: 'Reception', dishes: reception },
  { id: 3, name: 'Aften', dishes: evenings },
  { id: 4, name: 'Børn', dishes: children },
  { id: 5, name: 'Kager', dishes: cakes },
  { id: 6, name: 'Højtider', dishes: seasons },
  { id: 7, name: 'Vin', dishes: wine },
]
