/*
 * Checks that `fitText` limits both lines and characters.
 */
import { expect, it } from 'vitest'
import { fitText } from './writtenAnswer'

// A heart takes two UTF-16 units, so the last row would fail if `maxLength` counted units.
it.each([
  ['Tillykke', { maxLength: 45, lines: 1 }, 'Tillykke'],
  ['Tillykke, Ida', { maxLength: 8, lines: 3 }, 'Tillykke'],
  ['a\nb\nc\nd', { maxLength: 45, lines: 3 }, 'a\nb\nc'],
  ['Ida💚💚', { maxLength: 4, lines: 1 }, 'Ida💚'],
])('of %j with %j there is room for %j', (text, limits, expected) => {
  expect(fitText(text, limits)).toBe(expected)
})
