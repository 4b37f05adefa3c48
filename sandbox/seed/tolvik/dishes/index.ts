/*
 * Gathers the seven dish collections of this tenant into one ordered list of departments, pairing
 * a number and a Danish name with the record of dishes that each sibling module exports.
 */
import type { Department } from '../../catering/builder'
import { cakes } from './cakes'
import { hot } from './hot'
import { newYear } from './newYear'
import { openSandwiches } from './openSandwiches'
import { platters } from './platters'
import { sides } from './sides'
import { work } from './work'

export const departments: Department[] = [
  { id: 1, name: 'Smørrebrød', dishes: openSandwiches },
  { id: 2, name: 'Fade', dishes: platters },
  { id: 3, name: 'Varme retter', dishes: hot },
  { id: 4, name: 'Tilbehør', dishes: sides },
  { id: 5, name: 'Bager', dishes: cakes },
  { id: 6, name: 'Møder', dishes: work },
  { id: 7, name: 'Nytår', dishes: newYear },
]
