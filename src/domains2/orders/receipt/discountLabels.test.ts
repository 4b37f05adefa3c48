/*
 * Checks the customer texts for discount tags, and the search for the rule behind the general
 * discount. The place given with a tag decides the wording: its line can bring a label or a limit,
 * and its receipt tags tell which discount was capped.
 */
import { expect, it } from 'vitest'
import type { PriceRuleOptions } from '@/domains2/orders/types'
import { getGlobalDiscountPriceRuleId, tagToLocalizedString, type DiscountPlace } from './discountLabels'

/**
 * Returns the last part of the key followed by the values, so a limit of 150 reads
 * "zuzovovOrodBasicMessage 150".
 */
const t = (key: string, values?: object) => [key.split('.').at(-1), ...Object.values(values ?? {})].join(' ')
const tags = (...list: string[]) => ({ receiptLine: { tags: list } })
const ruled = (options: PriceRuleOptions, id = 'rule') => ({ options: { appliedPriceRule: { id, options } } })

// The tag "constructor" exists on every plain object, so it would find a text if the lookup
// accepted inherited keys.
it.each<[string, string, DiscountPlace, string | undefined]>([
  ['a membership', 'ZuzovovOrodBasic', {}, 'zuzovovOrodBasic'],
  ['the tenant’s own words', 'CartDiscount', { orderLine: ruled({ displayLabel: 'Sommer' }) }, 'Sommer'],
  ['the general discount', 'CartDiscount', { orderLine: ruled({}) }, 'cartDiscount'],
  ['the usual limit', 'DiscountCapped', tags('ZuzovovOrodBasic'), 'zuzovovOrodBasicMessage 150'],
  [
    'the rule’s limit',
    'DiscountCapped',
    { ...tags('ZuzovovOrodBasic'), orderLine: ruled({ discountMax: 200 }) },
    'zuzovovOrodBasicMessage 200',
  ],
  ['a free meal', 'DiscountCapped', tags('FreeMeal:Burgermenu'), 'Burgermenu price rule applied'],
  ['some limit', 'DiscountCapped', {}, 'discountCapped'],
  ['nothing', 'constructor', {}, undefined],
])('names %s', (_, tag, place, expected) => {
  expect(tagToLocalizedString(tag, place, t)).toBe(expected)
})

// Only a rule labelled CartDiscount counts; another label or a missing order gives an empty
// string.
it('finds the rule of the general discount in the order when the line is not at hand', () => {
  const order = (label: string) => ({
    pendingOrder: { orderLines: [{ name: 'Total Rabat', ...ruled({ label }) }] },
  })
  expect(getGlobalDiscountPriceRuleId(order('CartDiscount'))).toBe('rule')
  expect(getGlobalDiscountPriceRuleId(order('CorvanePoints'))).toBe('')
  expect(getGlobalDiscountPriceRuleId({})).toBe('')
})
