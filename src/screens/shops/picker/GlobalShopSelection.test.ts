import { flushPromises, shallowMount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { fakeStore } from '../../../../tests/fakeStore'
import { makeCatalog, product } from '../../../../tests/catalogFixture'
import GlobalShopSelection from './GlobalShopSelection-gt2.vue'
import ShopSelection from './ShopSelection-gt2-V2.vue'

vi.hoisted(() => (window.TENANT_ID = 6))
const push = vi.hoisted(() => vi.fn())
vi.mock('vue-router', () => ({
  useRoute: () => ({ query: {} }),
  useRouter: () => ({ push }),
  onBeforeRouteLeave: vi.fn(),
}))
vi.mock('@/services/afterPaint', () => ({ afterAnswer: vi.fn() }))

beforeEach(() => push.mockReset())

async function choose(getters: object) {
  const { dispatch } = fakeStore({ tenantSpecificData: {}, featureToggles: {}, ...getters })
  const page = shallowMount(GlobalShopSelection)
  page.findComponent(ShopSelection).props('shopSelectedHandler')({ id: 'shop' } as never)
  await flushPromises()
  return dispatch.mock.calls.map(([type]) => type)
}

it.each([
  ['takes', 'old', true],
  ['asks before it takes', 'beer', false],
])('%s the shop of a basket with %s, and leaves the other dishes there', async (_, productId, isTaken) => {
  const beer = product('beer', 45, { assortmentRules: [{ shopId: 'shop', productId: 'beer', tenantId: 6 }] })
  const catalog = makeCatalog([product('fries', 30), beer])
  const dispatched = await choose({
    cartProducts: [{ productId }, { productId: 'fries' }],
    productCatalog: catalog,
  })
  expect(dispatched.includes('setGlobalSelectedShop')).toBe(isTaken)
  expect(dispatched).not.toContain('CART_EMPTY')
})

it('leads to the menu also without a catalog, which is fetched again there', async () => {
  await choose({ cartProducts: [] })
  expect(push).toHaveBeenCalledWith({ name: 'productCatalog', params: { categoryId: 'menu' } })
})
