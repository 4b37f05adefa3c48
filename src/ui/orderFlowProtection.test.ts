/*
 * Runs the real protection against a fake store and checks whether it asks, with which words, and
 * what confirming does. The channel is set on `window`, while basket, group order and feature
 * toggle come from `fakeStore`. Confirming means calling `currentConfirmAction` directly, so only
 * the check of the words mounts the dialog.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { translator } from '@/i18n'
import { groupOrderService } from '@/store/groupOrder/groupOrderService'
import { fakeStore } from '../../tests/fakeStore'
import OrderFlowDialog from './OrderFlowDialog.vue'
import { protectFromBrowserBack, useOrderFlowProtection } from './orderFlowProtection'

// Hoisted code runs before the imports, so a module that reads the tenant while it loads already
// finds it set.
vi.hoisted(() => void (window.TENANT_ID = 100))
// The mock also answers the dynamic import inside `cancelGroupOrder`, so confirming ends no real
// group order.
vi.mock('@/store/groupOrder/groupOrderService', () => ({ groupOrderService: { cancelGroupOrder: vi.fn() } }))
const cancel = vi.mocked(groupOrderService.cancelGroupOrder)
beforeEach(() => void cancel.mockClear())

const item = { productSelectionId: '1' }

it.each([
  ['the list of restaurants, which empties the basket', 'shopSelection', 'Leave? Emptied.'],
  ['the front page', undefined, 'Leave?'],
] as const)('asks what the customer loses on the way to %s', async (_case, target, question) => {
  window.CHANNEL_ALIAS = 'desktopBrowser'
  const texts = { protectOrderFlow: 'Leave?', emptiesBasket: 'Emptied.' }
  translator.setMessages('da', {
    shopComponents: { defaultGlobalTemplate: { orderMessages: { orderMessagesWrapper: texts } } },
  })
  fakeStore({ featureToggles: { enableProtectOrderingFlow: true }, cartProducts: [item] })
  const protection = useOrderFlowProtection()
  const page = mount(OrderFlowDialog, {
    props: { protection },
    global: { stubs: { ConfirmationDialog: { props: ['text'], template: '<p>{{ text }}</p>' } } },
  })
  protection.protectOrderFlow(vi.fn(), target)
  await vi.waitFor(() => expect(page.text()).toBe(question))
})

// The fourth row runs at once because `mobileApp` without a target does not count as leaving the
// order, while the fifth asks because it leads to the list of restaurants. The sixth asks although
// the toggle is off, since an open group order without dishes is tested first.
it.each([
  ['desktopBrowser', true, [item], false, undefined, true],
  ['desktopBrowser', false, [item], false, undefined, false],
  ['desktopBrowser', true, [], false, undefined, false],
  ['mobileApp', true, [item], false, undefined, false],
  ['mobileBrowser', true, [item], false, 'shopSelection', true],
  ['mobileApp', false, [], true, undefined, true],
  // Owners of a group order may always open the basket, where they see what their friends have added.
  ['mobileApp', false, [], true, 'checkoutCart', false],
] as const)(
  '%s, protected %s, basket %j, group order %s, to %s: asks %s',
  (alias, on, items, owner, target, asks) => {
    window.CHANNEL_ALIAS = alias
    fakeStore({
      featureToggles: { enableProtectOrderingFlow: on },
      cartProducts: items,
      groupOrderFriendsOrderData: [],
      isGroupOrderOpen: owner,
    })
    const action = vi.fn()
    const protection = useOrderFlowProtection()
    protection.protectOrderFlow(action, target)
    // Asking and running exclude each other: the action must not have run while the question is
    // open.
    expect([protection.dialogOpened, action.mock.calls.length]).toEqual([asks, asks ? 0 : 1])
  },
)

// Friends' dishes count like the owner's in `hasItems`, so a single entry keeps the group order
// alive.
it.each([
  ['an empty basket ends the group order', [], [], 1],
  ['a basket in use keeps it', [item], [], 0],
  ['friends’ dishes keep it', [], [{ id: 'Ane' }], 0],
])('on confirming, %s', async (_case, cartProducts, groupOrderFriendsOrderData, cancelled) => {
  window.CHANNEL_ALIAS = 'desktopBrowser'
  const { commit } = fakeStore({
    featureToggles: { enableProtectOrderingFlow: true },
    cartProducts,
    groupOrderFriendsOrderData,
    isUserGroupOrderOwner: true,
    isGroupOrderOpen: true,
  })
  const action = vi.fn()
  const protection = useOrderFlowProtection()
  protection.protectOrderFlow(action)
  protection.currentConfirmAction?.()
  // The service is imported only when needed, so the cancellation comes after the confirm action
  // has returned.
  await vi.waitFor(() => expect(cancel).toHaveBeenCalledTimes(cancelled))
  expect(action).toHaveBeenCalledTimes(1)
  expect(commit).toHaveBeenCalledWith('SET_REORDER_STATE')
})

it('asks when the browser’s back button leads to the list of restaurants, and goes there on confirming', async () => {
  window.CHANNEL_ALIAS = 'mobileBrowser'
  const getters = { featureToggles: { enableProtectOrderingFlow: true }, groupOrderFriendsOrderData: [] }
  fakeStore({ ...getters, cartProducts: [item] })
  const page = { template: '' }
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/shop-selection', name: 'shopSelection', component: page },
      { path: '/delivery-method', component: page },
    ],
  })
  await router.push('/shop-selection')
  await router.push('/delivery-method')
  const protection = useOrderFlowProtection()
  // `useRouter` and `onScopeDispose` need a component's setup, so a component without content is
  // mounted for them.
  mount({ setup: () => protectFromBrowserBack(protection), template: '' }, { global: { plugins: [router] } })

  router.back()
  await vi.waitFor(() => expect(protection.dialogOpened).toBe(true))
  expect(router.currentRoute.value.path).toBe('/delivery-method')
  // The refused navigation has put the address back to `/delivery-method`, so the guard does not
  // take this push for the browser's button and lets it through without asking again.
  await protection.currentConfirmAction?.()
  expect(router.currentRoute.value.path).toBe('/shop-selection')
})
