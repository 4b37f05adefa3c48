/*
 * Checks when a member gets an offer to pay with points, and when none is made.
 */
import { expect, it } from 'vitest'
import { pointsOffer } from './savings'

it.each([
  ['some points', { points: 200, used: 50 }, { unused: 150, value: 75, isOverLimit: false }],
  ['as many as one order takes', { points: 600 }, { unused: 600, value: 300, isOverLimit: true }],
  ['none', { points: 0 }, undefined],
  ['points for another shop', { points: 200, shopId: 'other' }, undefined],
])('offers to pay with points: %s', (_, member, expected) => {
  // One order takes 300 / 0.5 = 600 points; 200 − 50 = 150 unused points are worth 150 × 0.5 = 75.
  const rule = {
    discountType: 'globalDiscountWithMax' as const,
    shopPattern: ['shop'],
    options: { label: 'CorvanePoints', discountMax: 300, pointsCoefficient: 0.5 },
  }
  expect(pointsOffer([rule], { shopId: 'shop', ...member })).toEqual(expected)
})
