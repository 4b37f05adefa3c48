/*
 * Tests scanned table codes at two levels: readCode alone, and the whole path from the address
 * through the shop request to the store. The two longer tests control time themselves, one by
 * holding back the server's answer and the next page, the other by moving the clock.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { defineComponent } from 'vue'
import { expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { forgetVisits, openTestStore } from '../../../../tests/testStore'
import { readCode } from './useShopFromCode'

const whole = { deliveryMethod: '0', shopId: 's1', tableNumber: '12' }

// A null, empty or different value in one field must discard the whole code, so that no table is
// used without its restaurant.
it.each([
  ['a whole code', whole, { shopId: 's1', place: '12' }],
  ['no way to order', { ...whole, deliveryMethod: null }, undefined],
  ['an empty way to order', { ...whole, deliveryMethod: '' }, undefined],
  ['another way to order', { ...whole, deliveryMethod: '4' }, undefined],
  ['no shop', { ...whole, shopId: '' }, undefined],
  ['no table', { ...whole, tableNumber: null }, undefined],
])('reads %s', (_, query, expected) => {
  expect(readCode(query, DeliveryChoice.EAT_IN, 'tableNumber')).toEqual(expected)
})

it('moves no basket to the restaurant of a code while its guest is on the way to another page', async () => {
  forgetVisits()
  const [own, other] = ['a-b-c-d-1', 'a-b-c-d-2'].map((id) => ({ id, shopName: id, enabled: true }))
  // The promise below replaces this at once with its own resolver, so the test decides when the
  // shops arrive.
  let answer = () => {}
  const shops = new Promise((resolve) => (answer = () => resolve([own, other])))
  const { store, calls } = await openTestStore({ server: { 'get /shops': () => shops } })
  store.commit('SET_GLOBAL_SELECTED_SHOP', own!)
  const [{ useShopFromCode }, { watchNextPage }, { setRouterInstance }] = await Promise.all([
    import('./useShopFromCode'),
    import('@/router/whereabouts'),
    import('@/router/routerInstance'),
  ])
  let openPage = () => {}
  // The route to /next loads its component through this promise, so the navigation stays under way
  // until openPage is called.
  const nextPage = new Promise<object>((resolve) => (openPage = () => resolve({ render: () => null })))
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/code', component: {} },
      { path: '/next', component: () => nextPage },
    ],
  })
  watchNextPage(router)
  setRouterInstance(router)
  // The address must hold the code before the page is mounted, because openCode reads the current
  // route's query during setup.
  await router.push(`/code?deliveryMethod=0&tableNumber=12&shopId=${other!.id}`)
  const sitDown = vi.fn()
  const page = defineComponent({
    // The void keeps setup from returning the promise, which would make Vue treat the component as
    // async.
    setup: () => void useShopFromCode(0, 'tableNumber', sitDown).openCode(),
    render: () => null,
  })
  mount(page, { global: { plugins: [router] } })
  // Leave only once the shops have been requested, so that the selection is already waiting for
  // its answer.
  await vi.waitFor(() => expect(calls()).toContain('get /shops'))
  // Not awaited here, because the navigation can't finish before openPage is called further down.
  const left = router.push('/next')
  answer()
  await flushPromises()
  openPage()
  await left
  await flushPromises()
  // The guest's own restaurant is still selected, and the table was never handed over.
  expect([store.getters.globalSelectedShop?.id, sitDown.mock.calls]).toEqual([own!.id, []])
})

// The basket may rest for two hours. The scan comes three hours after the last recorded update,
// and the second check another three hours after the scan.
it('keeps the table of a guest who has chosen the restaurant hours ago, and forgets it hours after the scan', async () => {
  forgetVisits()
  window.CHANNEL_ALIAS = 'mobileBrowser'
  const hourMs = 3_600_000
  const shop = { id: 'a-b-c-d-1', enabled: true, shopOptions: { tableServing: true } }
  const { store } = await openTestStore({
    server: { 'get /shops': [shop] },
    settings: { timers: { clearBasketAfterNoUpdateForMs: 2 * hourMs } },
  })
  store.commit('SET_GLOBAL_SELECTED_SHOP', shop)
  store.commit('SET_LAST_UPDATE_TIME')
  const [{ default: TableCode }, { startIdleBasketCheck }, { setRouterInstance }] = await Promise.all([
    import('./ShoppingCartEatInDetailsViaQrCode-gt2.vue'),
    import('@/store/basketChecks'),
    import('@/router/routerInstance'),
  ])
  const paths = ['/code', '/', '/category/:id']
  const router = createRouter({
    history: createMemoryHistory(),
    routes: paths.map((path) => ({ path, component: {} })),
  })
  setRouterInstance(router)
  await router.push(`/code?deliveryMethod=0&tableNumber=12&shopId=${shop.id}`)
  const table = () => store.getters.newOrder.qrCodeTableServingData?.tableNumber

  // Only Date is faked, so real timers still run and waitFor can poll as usual.
  vi.useFakeTimers({ toFake: ['Date'], now: Date.now() + 3 * hourMs })
  mount(TableCode, { global: { plugins: [router] } })
  await vi.waitFor(() => expect(table()).toBe('12'))
  // The update recorded before the scan is now three hours old, over the limit of two. The table
  // survives only if the scan itself counts as recent activity.
  startIdleBasketCheck(store)
  expect(table()).toBe('12')
  vi.setSystemTime(Date.now() + 3 * hourMs)
  startIdleBasketCheck(store)
  expect(table()).toBeUndefined()
  vi.useRealTimers()
})
