/*
 * Checks what happens to the basket when the customer closes a followed order from the top menu.
 * The menu is mounted with a fake store, and the test accepts the close dialog through the props
 * of the close button. The order is closed in both cases, but the basket is purged only if it was
 * empty.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { provideTemplateContext } from '@/templates/context'
import type { PendingOrderClose } from '@/templates/pendingOrderClose'
import { fakeStore } from '../../../tests/fakeStore'
import PendingOrderCloseButton from './PendingOrderCloseButton-gt2.vue'
import TopMenu from './TopMenu-gt2.vue'

// Set before the imports run, for modules that read these values while loading.
vi.hoisted(() => {
  window.TENANT_ID = 6
  window.CHANNEL_ALIAS = 'mobileBrowser'
})

it.each([
  ['an empty basket begins anew', [], true],
  ['the dishes of the next order stay', [{ productId: 'burger' }], false],
])('when a followed order is closed, %s', async (_, cartProducts, isPurged) => {
  const { commit, dispatch } = fakeStore({ cartProducts, pendingOrder: { orderNumber: '7' } })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/:any(.*)*', component: { template: '<p />' } }],
  })
  const page = mount(
    {
      components: { TopMenu },
      setup: () => void provideTemplateContext({ decreaseStep: vi.fn() }),
      template: '<TopMenu hide-toolbar />',
    },
    { global: { plugins: [router], stubs: { TopBarFrame: { template: '<div><slot /></div>' } } } },
  )
  // The dialog's callback is taken from the prop and called directly, so no dialog has to be
  // opened or clicked.
  const { dialog } = page.getComponent(PendingOrderCloseButton).props('pendingOrder') as PendingOrderClose
  await dialog.onAccept()
  await flushPromises()
  expect(commit).toHaveBeenCalledWith('CLOSE_ORDER', '7')
  // Compares only the action's name, so the row with the burger fails if the basket is purged with
  // any payload.
  expect(dispatch.mock.calls.some(([type]) => type === 'PURGE_CART')).toBe(isPurged)
  page.unmount()
})
