// @vitest-environment jsdom
import { enableAutoUnmount, flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeAll, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { textsPlugin, translator } from '@/i18n'
import { expectCatalog, loadOrderDomain } from '@/store/orderDomain'
import { fakeStore } from '../../../../tests/fakeStore'
import ShopSelection from './ShopSelection.vue'

// Hoisted code runs before the imports, so modules that read these two globals while they load
// already find them.
vi.hoisted(() => {
  Object.assign(window, { TENANT_ID: 5, CHANNEL_ALIAS: 'browser' })
})
enableAutoUnmount(afterEach)
beforeAll(loadOrderDomain)

translator.setMessages('da', {
  shopComponents: {
    defaultGlobalTemplate: { shopSelection: { cancel: 'Cancel', proceed: 'Continue' } },
  },
})
/**
 * Replaces ModalComponent and draws one button for each entry of `buttons`, in the order of that
 * object. The tests rely on this order: the first button cancels and the second goes on.
 */
const dialog = {
  props: ['buttons'],
  template:
    '<aside><slot /><button v-for="(press, name) in buttons" @click="press">{{ name }}</button></aside>',
}

/**
 * Only the lamb has an assortment rule, and it names south, so a move to south is expected to list
 * Lamb alone. The basket in `show` also holds `gone`, which this map lacks: a product without a
 * catalog entry must not break the check or appear in the list.
 */
const productMap = {
  lamb: { id: 'lamb', name: 'Lamb', assortmentRules: [{ shopId: 'south' }] },
  cheese: { id: 'cheese', name: 'Cheese', assortmentRules: null },
}
const shops = ['north', 'south', 'west'].map((id) => ({ id, shopName: id }))

/**
 * The overrides are spread last, so a test can replace any of these getters. The catch-all route
 * accepts every path, which lets `tap` report where the customer ended up.
 */
async function show(getters: object = {}) {
  const store = fakeStore({
    cachedShops: shops,
    globalSelectedShop: shops[0],
    shopRedirectUrl: '/buffet/',
    cartProducts: [{ productId: 'lamb' }, { productId: 'cheese' }, { productId: 'gone' }],
    productCatalog: { productMap },
    ...getters,
  })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/:path(.*)*', component: {} }],
  })
  await router.push('/shop-selection')
  const screen = mount(ShopSelection, {
    global: {
      plugins: [router, textsPlugin],
      stubs: { ModalComponent: dialog },
    },
  })
  const tap = async (name: string) => {
    await screen
      .findAll('.shop-card')
      .find((card) => card.text() === name)!
      .trigger('click')
    await flushPromises()
    return router.currentRoute.value.path
  }
  // Keeps the whole call, type and payload, so an expectation can check which shop was stored as
  // well as how often.
  const stored = () => store.dispatch.mock.calls.filter(([type]) => type === 'setGlobalSelectedShop')
  return { screen, tap, stored, ...store }
}

it('stores the shop and leads to the page that the customer wanted', async () => {
  const { tap, stored, commit } = await show()
  expect(await tap('west')).toBe('/buffet/')
  expect(stored()).toEqual([['setGlobalSelectedShop', shops[2]]])
  expect(commit).toHaveBeenCalledWith('SET_REDIRECT_URL', null)
})

// North is `shops[0]`, the selected shop. With no redirect address the tap leads to the root path.
it('changes nothing for the shop that is selected already', async () => {
  const { tap, stored } = await show({ shopRedirectUrl: null })
  expect(await tap('north')).toBe('/')
  expect(stored()).toEqual([])
})

it('warns of the dishes that the basket would lose, and asks again for another shop', async () => {
  const { screen, tap, stored } = await show()
  expect(await tap('south')).toBe('/shop-selection')
  expect(screen.findAll('.lost-dishes li').map((dish) => dish.text())).toEqual(['Lamb'])

  const [cancel] = screen.findAll('aside button')
  await cancel!.trigger('click')
  expect([screen.find('aside').exists(), stored()]).toEqual([false, []])

  // The second tap must raise the dialog anew, since cancelling has stored nothing. Only its
  // second button stores south.
  await tap('south')
  await screen.findAll('aside button')[1]!.trigger('click')
  expect(stored()).toEqual([['setGlobalSelectedShop', shops[1]]])
})

it('warns also when the catalog comes after the tap', async () => {
  let arrive!: () => void
  expectCatalog(new Promise<void>((resolve) => (arrive = resolve)))
  const { screen, tap, stored, getters } = await show({ productCatalog: undefined })
  await tap('south')
  // The getter is filled before the promise resolves, because whatever waits for the catalog reads
  // it on waking.
  getters.productCatalog = { productMap }
  arrive()
  await flushPromises()
  expect(screen.findAll('.lost-dishes li').map((dish) => dish.text())).toEqual(['Lamb'])
  expect(stored()).toEqual([])
})
