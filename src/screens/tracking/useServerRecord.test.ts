/*
 * Mounts an empty component around `useServerRecord`, with a test store and a server that gives
 * prepared replies. The orders are committed with only an id and a number, as if sent from another
 * browser, and the tests then look at what the store and the router have received.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { followedOrder, forgetVisits, openTestStore, refuse } from '../../../tests/testStore'

const router = { push: vi.fn(), replace: vi.fn() }
// Keeps the real module except for `useRouter`, so that the tests can see where the customer is
// sent.
vi.mock('vue-router', async (load) => ({ ...(await load<object>()), useRouter: () => router }))

beforeEach(forgetVisits)

it('learns when each order from another browser is fetched, though the server refuses one of them', async () => {
  const order = {
    extId: 'x7',
    orderNumber: 'CO7',
    shopId: 's1',
    pickupDate: '2099-06-03',
    pickupTime: '12:10',
  }
  const { store } = await openTestStore({
    server: {
      'get /orders/x6': refuse(404),
      'get /orders/x7': order,
      'get /shops/s1': { id: 's1', shopName: 'Aarhus' },
    },
  })
  // This order is known completely and is pending at first. CO7 is due earlier on the same day, at
  // 12:10 instead of 21:40, so it must take over once its time has been fetched.
  const record = { shopName: 'Aarhus', pickupDate: '2099-06-03', pickupTime: '21:40' }
  for (const [number, more] of [
    ['CO5', { record }],
    ['CO6', { extId: 'x6' }],
    ['CO7', { extId: 'x7' }],
  ] as const)
    store.commit('RECORD_SENT_ORDER', followedOrder(number, more))
  expect(store.getters.pendingOrder?.orderNumber).toBe('CO5')
  const { useServerRecord } = await import('./useServerRecord')
  vi.useFakeTimers()
  mount({ setup: () => useServerRecord(), render: () => null })
  // The first question is about x6, which is refused. The one about x7 follows after a pause of 5
  // seconds, so 30 seconds are ample.
  await vi.advanceTimersByTimeAsync(30_000)
  vi.useRealTimers()
  expect(store.getters.pendingOrder).toMatchObject({ orderNumber: 'CO7', pickupTime: '12:10' })
})

it('names the number of an order from another browser whose pickup was long ago, and leaves its empty page', async () => {
  const order = {
    extId: 'x7',
    orderNumber: 'CO7',
    shopId: 's1',
    pickupDate: '2020-06-03',
    pickupTime: '12:10',
  }
  const { store } = await openTestStore({
    server: { 'get /orders/x7': order, 'get /shops/s1': { id: 's1', shopName: 'Aarhus' } },
  })
  store.commit('RECORD_SENT_ORDER', followedOrder('CO7', { extId: 'x7' }))
  const { useServerRecord } = await import('./useServerRecord')
  mount({ setup: () => useServerRecord(), render: () => null })
  // The pickup in 2020 becomes known only with the fetched record. The order then leaves the page,
  // and as no other is pending, the customer is sent to the start page.
  await vi.waitFor(() => expect(router.replace).toHaveBeenCalledWith('/'))
  await flushPromises()
  expect(store.getters.globalInfoDialog).toBe('shopComponents.gt2.payment.pastOrder')
  expect(store.getters.lastOrder?.orderNumber).toBe('CO7')
})
