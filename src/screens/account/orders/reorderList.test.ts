/*
 * Shows the order list to a signed-in customer whose orders couldn't be loaded, then retries with
 * a load that succeeds and checks that the alert is gone.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { fakeStore } from '../../../../tests/fakeStore'
import UserReorderList from './UserReorderList.vue'

// Hoisted code runs before the imports, so both globals exist when the imported modules are first
// evaluated.
vi.hoisted(() => {
  window.TENANT_ID = 100
  window.CHANNEL_ALIAS = 'mobileBrowser'
})
vi.mock('vue-router', () => ({ useRouter: () => ({}) }))

it('tells nobody that they have never ordered because the server is silent', async () => {
  const { dispatch } = fakeStore({
    applicationUserLoggedIn: true,
    featureToggles: { enableReorderFeature: true },
    userOrders: [],
  })
  const page = mount(UserReorderList, {
    global: { stubs: { PageFrame: { template: '<div><slot /></div>' } } },
  })
  await flushPromises()
  // The retry now gets an answer. The list is still empty, but that alone must not count as a
  // failure.
  dispatch.mockResolvedValue(true)
  await page.get('[role=alert]').getComponent({ name: 'FailedState' }).vm.$emit('retry')
  await flushPromises()
  expect(page.find('[role=alert]').exists()).toBe(false)
})
