/*
 * Calls the handler that the page hands to its shop list, with the store, router and catalog
 * service replaced by fakes. The cases check when the chosen shop is stored, when the customer is
 * asked first, and where the page leads. Several depend on timing: the catalog arrives late, and
 * the customer may tap again or leave before it does.
 */
import { flushPromises, shallowMount } from '@vue/test-utils'
import { beforeAll, beforeEach, expect, it, vi } from 'vitest'
import { productCatalogService } from '@/services/repositories/productCatalogService'
import { expectCatalog, loadOrderDomain } from '@/store/orderDomain'
import ConfirmationDialog from '@/ui/ConfirmationDialog.vue'
import { fakeStore } from '../../../../tests/fakeStore'
import { makeCatalog, product } from '../../../../tests/catalogFixture'
import GlobalShopSelection from './GlobalShopSelection-gt2.vue'
import ShopSelection from './ShopSelection-gt2-V2.vue'

vi.hoisted(() => (window.TENANT_ID = 6))
/**
 * Hoisted because the mock factory below is moved above the imports too and refers to this
 * function.
 */
const push = vi.hoisted(() => vi.fn())
vi.mock('vue-router', () => ({
  useRoute: () => ({ query: {} }),
  useRouter: () => ({ push }),
  onBeforeRouteLeave: vi.fn(),
}))
vi.mock('@/services/afterPaint', () => ({ afterAnswer: vi.fn() }))

vi.mock('@/services/repositories/productCatalogService', () => ({
  productCatalogService: { getProductCatalogData: vi.fn() },
}))

// Loaded once in advance, so the cases don't depend on when the order code arrives.
beforeAll(loadOrderDomain)
beforeEach(() => push.mockReset())

/**
 * A rule names a shop that does not sell the dish. Beer is therefore missing in 'shop' and sold in
 * 'other', while the fries have no rules and are sold in both.
 */
const beer = product('beer', 45, { assortmentRules: [{ shopId: 'shop', productId: 'beer', tenantId: 6 }] })
const productCatalog = makeCatalog([product('fries', 30), beer])

function open(getters: object) {
  const fake = fakeStore({ tenantSpecificData: {}, featureToggles: {}, ...getters })
  const page = shallowMount(GlobalShopSelection)
  // Returns the handler's promise, so a case can wait for the whole choice or act while it is
  // still pending.
  const tap = (id: string) =>
    page.findComponent(ShopSelection).props('shopSelectedHandler')({ id } as never) as Promise<void>
  // The shops that were stored, in order. An empty list means that the former shop is kept.
  const taken = () =>
    fake.dispatch.mock.calls.flatMap(([type, shop]) => (type === 'setGlobalSelectedShop' ? [shop] : []))
  return { ...fake, page, tap, taken }
}
type Opened = ReturnType<typeof open>

// The dish 'old' isn't in the catalog, so dishesNotSoldIn leaves it out and there is nothing to
// ask about. Beer is in the catalog with a rule for this shop, which calls for the question.
it.each([
  ['takes', 'old', true],
  ['asks before it takes', 'beer', false],
])('%s the shop of a basket with %s, and leaves the other dishes there', async (_, productId, isTaken) => {
  const cartProducts = [{ productId }, { productId: 'fries' }]
  const { tap, taken, dispatch } = open({ cartProducts, productCatalog })
  await tap('shop')
  expect(taken()).toEqual(isTaken ? [{ id: 'shop' }] : [])
  expect(dispatch).not.toHaveBeenCalledWith('CART_EMPTY')
})

// The function in each row runs between the tap and the catalog's arrival. The shop 'other' sells
// beer, so the second tap ends without a question.
it.each([
  ['who waits for it', () => {}, 'asked', []],
  ['who has tapped another shop', ({ tap }: Opened) => void tap('other'), 'not asked', [{ id: 'other' }]],
  ['who has left the page', ({ page }: Opened) => page.unmount(), 'not asked', []],
])(
  'waits for a late catalog before it changes the basket of a customer %s',
  async (_, during, asked, taken) => {
    let arrive!: () => void
    expectCatalog(new Promise<void>((resolve) => (arrive = resolve)))
    const opened = open({ cartProducts: [{ productId: 'beer' }], productCatalog: undefined })
    const choice = opened.tap('shop')
    // Lets the handler get as far as it can without the catalog, so the action that follows really
    // falls within the wait.
    await flushPromises()
    during(opened)
    expect(opened.taken()).toEqual([])
    // The getter is filled before the promise resolves, because the waiting handler may read it as
    // soon as it continues.
    opened.getters.productCatalog = productCatalog
    arrive()
    await choice
    await flushPromises()
    const dialog = opened.page.findComponent(ConfirmationDialog)
    // After unmounting there may be no dialog to find, so its existence is checked before its
    // props are read.
    expect(dialog.exists() && dialog.props('dialogOpened') ? 'asked' : 'not asked').toBe(asked)
    expect(opened.taken()).toEqual(taken)
  },
)

it('keeps the former shop when the menu of the chosen one does not come', async () => {
  const { tap, taken } = open({ cartProducts: [], featureToggles: { useNewProductCatalog: true } })
  // Rejects once only, so the failure doesn't carry over into the next case.
  vi.mocked(productCatalogService.getProductCatalogData).mockRejectedValueOnce(new Error('Status 500'))
  await expect(tap('shop')).rejects.toThrow('500')
  expect([taken(), push.mock.calls]).toEqual([[], []])
})

// The category 'menu' is what firstCategory.ts uses when there is no category to open.
it('leads to the menu also without a catalog, which is fetched again there', async () => {
  await open({ cartProducts: [] }).tap('shop')
  expect(push).toHaveBeenCalledWith({ name: 'productCatalog', params: { categoryId: 'menu' } })
})
