/*
 * Checks that readCode returns a shop and place only for a complete code with the expected
 * delivery method.
 */
import { expect, it } from 'vitest'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { readCode } from './useShopFromCode'

const whole = { deliveryMethod: '0', shopId: 's1', tableNumber: '12' }

// The empty method needs its own case: Number('') is 0, which would otherwise match the '0' of a
// whole code.
it.each([
  ['a whole code', whole, { shopId: 's1', place: '12' }],
  ['no way to order', { ...whole, deliveryMethod: null }, undefined],
  ['an empty way to order', { ...whole, deliveryMethod: '' }, undefined],
  ['another way to order', { ...whole, deliveryMethod: '4' }, undefined],
  ['no shop', { ...whole, shopId: '' }, undefined],
  ['no table', { ...whole, tableNumber: null }, undefined],
])('reads %s', (_, query, expected) => {
  expect(readCode(query, DeliveryChoice.EAT_IN, 'tableNumber')).toEqual(expected)
})
