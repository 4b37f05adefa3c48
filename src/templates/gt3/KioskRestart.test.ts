import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { fakeStore } from '../../../tests/fakeStore'
import KioskRestart from './KioskRestart.vue'

const route = vi.hoisted(() => ({ name: '' }))
vi.mock('vue-router', () => ({ useRoute: () => route }))
beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it.each([
  ['Home', {}, undefined],
  ['Home', { applicationUserLoggedIn: true }, 60],
  ['productCatalog', {}, 70],
  // Their customer must not stay signed in for the next one.
  ['previousOrdersReordering', { applicationUserLoggedIn: true }, 70],
  ['pendingOrder', { hasPendingOrder: true }, 60],
])(
  'starts anew after a customer who has left %s standing, %o: after %s s',
  async (name, customer, seconds) => {
    route.name = name
    const { dispatch } = fakeStore({ cartProducts: [], ...customer })
    const page = mount(KioskRestart, { global: { stubs: { RestartAppDialog: true } } })
    await vi.advanceTimersByTimeAsync((seconds ?? 300) * 1000 - 200)
    expect(dispatch).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(400)
    expect(dispatch.mock.calls).toEqual(seconds ? [['RESET_STORE_FOR_NEW_CUSTOMER']] : [])
    page.unmount()
  },
)
