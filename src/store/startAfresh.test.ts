/*
 * Signs a customer out in a test store, with the reload mocked, and checks what remains in the
 * browser's storage.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore } from '../../tests/testStore'

vi.mock('@/boot/reload', () => ({ reloadWhenReachable: vi.fn() }))
beforeEach(forgetVisits)

it('forgets the customer who signs out, but not whose shop this is', async () => {
  const { store } = await openTestStore({ tenantId: 6 })
  localStorage.setItem('tenant', '6')
  localStorage.setItem('clientTraceId', 'OLD')
  store.commit('SET_USER_IDP_TOKEN', 'token')
  const { startAfresh } = await import('./startAfresh')
  await startAfresh({ replace: vi.fn() } as never)
  expect(Object.keys(localStorage).sort()).toEqual(['persistedState', 'tenant'])
  // The quotes match only a value: the key `userIdpToken` may stay, holding null for other tabs.
  expect(localStorage.getItem('persistedState')).not.toContain('"token"')
})
