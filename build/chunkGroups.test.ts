/*
 * Runs `faultsOf` on two small groups and three module ids, one row for each kind of mistake and
 * one without any.
 */
import { expect, it } from 'vitest'
import { faultsOf } from './chunkGroups'

/**
 * `ui/Price.vue` has to match the first id alone: the second one ends in its query.
 */
const moduleIds = ['/app/src/ui/Price.vue', '/app/src/ui/Price.vue?vue&type=style', '/app/src/shell/start.ts']

it.each([
  [['ui/Price.vue'], ['start.ts'], ['a', 'b'], []],
  [
    ['ui/Renamed.vue'],
    ['art.ts'],
    ['a', 'b'],
    ['"ui/Renamed.vue" matches no module', '"art.ts" matches no module'],
  ],
  [['ui/Price.vue'], ['Price.vue'], ['a', 'b'], ['/app/src/ui/Price.vue is named twice']],
  [['ui/Price.vue'], ['start.ts'], ['a'], ['group "b" is empty']],
])('finds in the groups %j and %j, built as %j: %j', (a, b, chunkNames, faults) => {
  const groups = [
    { name: 'a', modules: a },
    { name: 'b', modules: b },
  ]
  expect(faultsOf(groups, moduleIds, chunkNames)).toEqual(faults)
})
