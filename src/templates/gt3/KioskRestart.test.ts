/*
 * Mounts the restart component with a fake store and a fake clock and checks when it dispatches
 * the reset for a new customer, if at all. Each row names the route, the store's fields and the
 * seconds to wait; `undefined` means that no reset may come.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { fakeStore } from '../../../tests/fakeStore'
import KioskRestart from './KioskRestart.vue'

/**
 * Runs before the imports, so that `TENANT_ID` is set when the imported modules load. The mocked
 * `useRoute` returns this same object.
 */
const route = vi.hoisted(() => {
  window.TENANT_ID = 100
  return { name: '' }
})
vi.mock('vue-router', () => ({ useRoute: () => route }))
beforeEach(() => void vi.useFakeTimers({ now: Date.parse('2027-03-10T12:00:00Z') }))
afterEach(() => void vi.useRealTimers())

it.each([
  ['Home', {}, undefined],
  ['Home', { applicationUserLoggedIn: true }, 60],
  ['productCatalog', {}, 70],
  // Also restarts without a basket, because the customer must not stay signed in.
  ['previousOrdersReordering', { applicationUserLoggedIn: true }, 70],
  ['pendingOrder', { hasPendingOrder: true, foreignOrderNumber: '7' }, 60],
  // The till has a minute to number it.
  [
    'pendingOrder',
    { hasPendingOrder: true, followedOrder: { since: Date.parse('2027-03-10T12:00:01Z') } },
    120,
  ],
])(
  'starts anew after a customer who has left %s standing, %o: after %s s',
  async (name, customer, seconds) => {
    route.name = name
    const { dispatch } = fakeStore({ cartProducts: [], sentOrders: [], ...customer })
    const page = mount(KioskRestart, { global: { stubs: { RestartAppDialog: true } } })
    // Checks both sides of the limit: for 60 s, nothing may happen by 59.8 s, and exactly one
    // reset must have come by 60.2 s. Rows without a limit are watched for a little over 300 s.
    await vi.advanceTimersByTimeAsync((seconds ?? 300) * 1000 - 200)
    expect(dispatch).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(400)
    expect(dispatch.mock.calls).toEqual(seconds ? [['RESET_STORE_FOR_NEW_CUSTOMER']] : [])
    page.unmount()
  },
)
