/*
 * Checks when the order button shows its notice about an order with an unclear result: the store's
 * flag alone isn't enough while the press is still loading.
 */
import { mount } from '@vue/test-utils'
import { expect, it } from 'vitest'
import { createVuetify } from 'vuetify'
import { fakeStore } from '../../../tests/fakeStore'
import OrderAction from './OrderAction.vue'

it('warns of an order that may have arrived, once the press has ended without an answer', async () => {
  const { getters } = fakeStore({ isOrderUnclear: false })
  const props = { label: 'Next', price: '0,00', loading: true, isRefused: false }
  const action = mount(OrderAction, { props, global: { plugins: [createVuetify()] } })
  getters.isOrderUnclear = true
  await action.vm.$nextTick()
  // The flag is already set here, but an answer may still come.
  expect(action.find('.notice').exists()).toBe(false)
  await action.setProps({ loading: false })
  expect(action.find('.notice').exists()).toBe(true)
})
