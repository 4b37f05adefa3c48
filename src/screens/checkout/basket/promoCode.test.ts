/*
 * Switches the promo code of the order on, off and on again, and checks that the input and the
 * success message follow each time.
 */
import { mount } from '@vue/test-utils'
import { nextTick } from 'vue'
import { expect, it, vi } from 'vitest'
import { fakeStore } from '../../../../tests/fakeStore'
import PromoCode from './PromoCode.vue'

vi.hoisted(() => (window.TENANT_ID = 6))

it('shows an employee’s card exactly as long as the order has it', async () => {
  const card = '2931123456789'
  const { getters } = fakeStore({ discount: { promoCode: card } })
  const page = mount(PromoCode, { global: { stubs: { VBtn: true } } })
  // A function, because the page must be read anew after each change of the order.
  const shown = () => [page.find('input').element.value, page.find('.promo__message--good').exists()]
  expect(shown()).toEqual([card, true])
  // Signed out in another tab.
  getters.discount = { promoCode: '' }
  await nextTick()
  expect(shown()).toEqual(['', false])
  getters.discount = { promoCode: card }
  await nextTick()
  expect(shown()).toEqual([card, true])
})
