/*
 * Checks that a kiosk whose first request for the shops fails still selects its shop, numbered
 * 201, once a retry succeeds.
 */
import { expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore, refuse } from '../../tests/testStore'

it('finds the shop that the kiosk stands in, also when the network comes back late', async () => {
  forgetVisits()
  window.SHOP_NUMBER = '201'
  let isDown = true
  const shops = [{ id: 'a-b-c-d-1', shopNumber: 201, shopName: 'City' }]
  const { store } = await openTestStore({
    tenantId: 2,
    server: { 'get /shops': () => (isDown ? refuse(503) : shops) },
  })
  const { selectKioskShop } = await import('./kioskShop')
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  try {
    await selectKioskShop()
    isDown = false
    // Matches the retry delay of ten seconds; with less, the second request would never be made.
    vi.advanceTimersByTime(10_000)
  } finally {
    vi.useRealTimers()
  }
  await vi.waitFor(() => expect(store.getters.globalSelectedShop?.id).toBe('a-b-c-d-1'))
})
