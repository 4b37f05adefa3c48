import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { followedOrder, forgetVisits, openTestStore } from '../../../tests/testStore'

const router = { push: vi.fn(), replace: vi.fn() }
vi.mock('vue-router', async (load) => ({ ...(await load<object>()), useRouter: () => router }))

beforeEach(forgetVisits)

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
  await vi.waitFor(() => expect(router.replace).toHaveBeenCalledWith('/'))
  await flushPromises()
  expect(store.getters.globalInfoDialog).toBe('shopComponents.gt2.payment.pastOrder')
  expect(store.getters.lastOrder?.orderNumber).toBe('CO7')
})
