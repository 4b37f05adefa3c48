/*
 * Mounts the checkout with a remembered payment and counts how often it reloads the account, using
 * fake timers, until the membership arrives or the page is left.
 */
import { shallowMount } from '@vue/test-utils'
import { expect, it, onTestFinished, vi } from 'vitest'
import { fakeStore } from '../../../tests/fakeStore'
import { awaitedPayment } from '@/services/customer/awaitedPayment'
import Checkout from './ShoppingCartWrapper-gt2.vue'

it.each([
  ['the membership has come', 0, 2],
  ['the checkout is left', 0, 2],
  // After a reload at a later step, the price must be current there too.
  ['the membership has come', 2, 3],
])('reads the account of a new member until %s, at step %i, too', async (end, getCurrentStep, reads) => {
  vi.useFakeTimers()
  onTestFinished(() => void (vi.useRealTimers(), awaitedPayment.forget()))
  awaitedPayment.remember('paid')
  const { getters, dispatch } = fakeStore({
    applicationUserLoggedIn: true,
    getCurrentStep,
    cartProducts: [],
  })
  dispatch.mockResolvedValue(true)
  const checkout = shallowMount(Checkout)
  getters.currentStepName = 'stepUserDataWrapper'
  // At step 0 the reads come after 5 and 10 seconds, which makes two. At step 2 one comes at once
  // as well, which makes three.
  await vi.advanceTimersByTimeAsync(11_000)
  if (end === 'the checkout is left') checkout.unmount()
  else getters.isSubscribed = true
  // Long enough for the pause still running to end, which must not cause another read.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(dispatch.mock.calls).toEqual(Array(reads).fill(['GATHER_USER_DATA']))
})
