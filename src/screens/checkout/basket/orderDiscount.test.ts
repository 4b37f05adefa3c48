/*
 * Renders a discount line tagged as capped with the real Danish texts, and compares the whole note
 * for two kinds of discount.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import type { OrderDiscountLine } from '@/domains2/orders/receipt/restaurantBasket'
import { translator } from '@/i18n'
import { fetchCatalog } from '@/i18n/catalogs'
import { mergeTexts } from '@/i18n/mergeTexts'
import { fakeStore } from '../../../../tests/fakeStore'
import OrderDiscount from './OrderDiscount.vue'

it.each([
  ['ZuzovovOrodBasic', 0, 'Du har nået rabatgrænsen for dit ZuzovovOROD Basic abonnement på 300 kr.'],
  // The points are worth more than the rule's maximum.
  ['CorvanePoints', -320, 'Værdien af dine point er trukket fra prisen.'],
])('explains a capped discount: %s', async (label, totalPrice, note) => {
  fakeStore()
  translator.setMessages('da', mergeTexts(await fetchCatalog('additions_da'), await fetchCatalog('gt3_da')))
  translator.setLocale('da')
  // Both rows share the maximum of 300. The first note must name that amount, while the points
  // row, with 320 taken off, must get a text without any amount.
  const discount = {
    receiptLine: { tags: [label, 'DiscountCapped'], totalPrice, description: [] },
    orderLine: { options: { appliedPriceRule: { options: { label, discountMax: 300 } } } },
  } as unknown as OrderDiscountLine
  expect(mount(OrderDiscount, { props: { discount } }).get('p').text()).toBe(note)
})
