import { flushPromises, shallowMount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { fakeStore } from '../../../../tests/fakeStore'
import { makeCatalog, product } from '../../../../tests/catalogFixture'
import GlobalShopSelection from './GlobalShopSelection-gt2.vue'
import ShopSelection from './ShopSelection-gt2-V2.vue'

vi.hoisted(() => (window.TENANT_ID = 6))
vi.mock('vue-router', () => ({
  useRoute: () => ({ query: {} }),
  useRouter: () => ({ push: vi.fn() }),
  onBeforeRouteLeave: vi.fn(),
}))
vi.mock('@/services/afterPaint', () => ({ afterAnswer: vi.fn() }))

it.each([
  ['takes', 'old', true],
  ['asks before it takes', 'beer', false],
])('%s the shop of a basket with %s, and leaves the other dishes there', async (_, productId, isTaken) => {
  const beer = product('beer', 45, { assortmentRules: [{ shopId: 'shop', productId: 'beer', tenantId: 6 }] })
  const catalog = makeCatalog([product('fries', 30), beer])
  const { dispatch } = fakeStore({
    cartProducts: [{ productId }, { productId: 'fries' }],
    productCatalog: catalog,
    getNonCachedProductCatalog: () => catalog,
    tenantSpecificData: {},
    featureToggles: {},
  })
  const page = shallowMount(GlobalShopSelection)
  page.findComponent(ShopSelection).props('shopSelectedHandler')({ id: 'shop' } as never)
  await flushPromises()
  const dispatched = dispatch.mock.calls.map(([type]) => type)
  expect(dispatched.includes('setGlobalSelectedShop')).toBe(isTaken)
  expect(dispatched).not.toContain('CART_EMPTY')
})
