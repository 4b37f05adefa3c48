import { shallowMount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { followedOrder, openTestStore } from '../../../tests/testStore'

vi.mock('vue-router', () => ({ useRoute: () => ({}), useRouter: () => ({}) }))

it.each([
  [100, true],
  [6, false],
])("shows tenant %i the server's picture of thanks: %s", async (tenantId, isShown) => {
  const mobileImageUrl = 'https://pictures.example/thanks.jpg'
  const { store } = await openTestStore({ tenantId, settings: { thankYouForOrder: { mobileImageUrl } } })
  store.commit('RECORD_SENT_ORDER', followedOrder('1001'))
  const page = shallowMount((await import('./PendingOrderWrapper-gt2.vue')).default)
  expect(page.get('img').attributes('src') === mobileImageUrl).toBe(isShown)
})
