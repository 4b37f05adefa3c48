/*
 * Runs findUnserved on a basket of three dishes against a stub kitchen made of two lists: the
 * dishes served in each hour, and the ids that are sold out.
 */
import { expect, it } from 'vitest'
import { findUnserved } from './unserved'
import type { ProductSelection } from '@/domains2/orders/types'

const dish = (productId: string) => ({ productId }) as ProductSelection
const basket = ['toast', 'burger', 'soup'].map(dish)

/** Each hour with the dishes that are served then. */
const unservedAt = (hours: string[][], soldOut: string[] = []) =>
  findUnserved(basket, {
    missingIn: ({ productId }) => soldOut.filter((id) => id === productId),
    hasTimeFor: (dishes) =>
      hours.some((served) => dishes.every(({ productId }) => served.includes(productId))),
  }).map(({ dish: { productId } }) => productId)

const all = ['toast', 'burger', 'soup']
// The basket's order decides the fourth case: toast is kept first, so burger and soup are reported
// for not sharing its hour. Without any hours even an empty basket has no time, so a closed shop
// reports nothing.
it.each([
  ['none', [all], [], []],
  ['what is sold out', [all], ['soup'], ['soup']],
  ['whose hours are over', [['burger', 'soup']], [], ['toast']],
  ['what shares no hour with the dishes before it', [['toast'], ['burger', 'soup']], [], ['burger', 'soup']],
  ['none in a closed shop', [], all, []],
])('of a basket: %s', (_, hours, soldOut, expected) => {
  expect(unservedAt(hours, soldOut)).toEqual(expected)
})
