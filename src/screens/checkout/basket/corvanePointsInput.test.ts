/*
 * Mounts the points input while the store has no points count, then supplies one and expects a
 * single commit that carries the count together with the customer's id.
 */
import { mount } from '@vue/test-utils'
import { nextTick } from 'vue'
import { expect, it, vi } from 'vitest'
import { fakeStore } from '../../../../tests/fakeStore'
import CorvanePointsInput from './CorvanePointsInput.vue'

vi.hoisted(() => (window.TENANT_ID = 100))

it('pays with the points of a customer who has many, though they arrive after the basket', async () => {
  const options = { label: 'CorvanePoints', discountMax: 100, pointsCoefficient: 0.5 }
  const { getters, commit } = fakeStore({
    priceRules: [{ options, shopPattern: ['shop'] }],
    globalSelectedShop: { id: 'shop' },
    customerDetails: { customerId: 'poul' },
    corvanePointsCount: undefined,
    corvanePoints: null,
  })
  mount(CorvanePointsInput, { global: { stubs: { VBtn: true } } })
  expect(commit).not.toHaveBeenCalled()

  // The input is already mounted, so the count can only reach it through reactive getters. The
  // check waits a tick for that update.
  getters.corvanePointsCount = 640
  await nextTick()
  expect(commit.mock.calls).toEqual([['SET_CORVANE_POINTS', { customerId: 'poul', totalPoints: 640 }]])
})
