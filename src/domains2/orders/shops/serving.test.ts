/*
 * Checks when a change of delivery choice affects the menu, and which booth and table numbers are
 * accepted. Booth input is first trimmed by one function, and its result is then judged by the
 * other.
 */
import { expect, it } from 'vitest'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { boothNumberFault, isEatInSwitch, isTableNumber, typedBoothNumber } from './serving'

const { EAT_IN, TAKE_OUT, DELIVERY } = DeliveryChoice

it.each([
  [EAT_IN, TAKE_OUT, true],
  [DELIVERY, EAT_IN, true],
  [EAT_IN, undefined, true],
  [EAT_IN, EAT_IN, false],
  [TAKE_OUT, DELIVERY, false],
  [undefined, TAKE_OUT, false],
])('from %s to %s changes the menu: %s', (one, other, expected) => {
  expect(isEatInSwitch(one, other)).toBe(expected)
})

// With 5 booths "7" loses its only digit and so counts as missing, while "0" is not too high,
// stays, and is then invalid.
it.each([
  ['5', 5, '5', undefined],
  ['7', 5, '', 'required'],
  ['0', 5, '0', 'invalid'],
  ['13', 12, '1', undefined],
  ['12', 12, '12', undefined],
  ['05', 12, '05', undefined],
  ['a1b', 12, '1', undefined],
])('of %j at %d booths stays %j', (typed, booths, kept, fault) => {
  const text = typedBoothNumber(typed, booths)
  expect(text).toBe(kept)
  expect(boothNumberFault(text, booths)).toBe(fault)
})

it('takes tables from 1 to 99, and guests without one', () => {
  expect(['', '1', '05', '99'].map(isTableNumber)).toEqual([true, true, true, true])
  expect(['0', '00'].map(isTableNumber)).toEqual([false, false])
})
