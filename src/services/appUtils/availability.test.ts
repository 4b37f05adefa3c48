/*
 * Checks which products, menu groups, catalog pages and favourites a shop offers. Each test loads
 * the helpers through pageOf, which sets the tenant, the channel and the delivery choice before
 * the modules are imported. The assortment check is the real one, while the pickup schedule is a
 * mock that says yes unless a test changes it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { TimeBox } from '@/domains2/libraries/timeBox'
import { isSoldIn } from '@/domains2/orders/catalog/assortment'
import type { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'

/**
 * Lives outside pageOf, so the tests can change the schedule's answer after the page is loaded and
 * inspect what it was asked.
 */
const canBePickedUpBySchedule = vi.fn((_question: unknown) => true)

/** Loads the helpers for a tenant's desktop page, with a delivery choice in the basket. */
const pageOf = async (tenantId: number, deliveryChoice?: number) => {
  // The order matters. The reset makes the imports below evaluate their modules again with the new
  // window values, and the store and the order rules must be imported after it to be the same
  // instances that the availability module uses.
  vi.resetModules()
  Object.assign(window, { TENANT_ID: tenantId, CHANNEL_ALIAS: 'desktopBrowser' })
  const { setStoreInstance } = await import('@/store/storeInstance')
  setStoreInstance({ getters: { tenantSpecificData: { deliveryChoice } } } as never)
  const { provideOrderRules } = await import('./orderRules')
  provideOrderRules({
    now: TimeBox.realNow,
    createFromProduct: ({ id }: { id: string }) => ({ productId: id }),
    isSoldIn,
    canBePickedUp: canBePickedUpBySchedule,
  } as never)
  return import('./availability')
}

const catalog = { getProduct: (id: string) => ({ id }) } as unknown as ProductCatalog
const product = (id: string, options?: object, fields = {}) => ({ id, options, ...fields }) as never
const group = (products: never[], defaultSelected?: string, id = 'g') =>
  ({ id, products, options: { defaultSelected } }) as never

// The first test leaves the mock answering false, so the default answer is set again before each
// test.
beforeEach(() => canBePickedUpBySchedule.mockImplementation(() => true))

test('what can be picked up now', async () => {
  const { canBePickedUp } = await pageOf(100, 2)
  const offered = (candidate: never) => canBePickedUp(candidate, catalog, [], '1')
  expect(offered(product('a'))).toBe(true)
  expect(offered(product('a', { deliveryMethodIndex: [2], channelTogglesState: ['desktopBrowser'] }))).toBe(
    true,
  )
  expect(offered(product('a', { deliveryMethodIndex: [3] }))).toBe(false)
  // An empty channel list means no channel at all, unlike a missing list, which means every
  // channel.
  expect(offered(product('a', { channelTogglesState: [] }))).toBe(false)
  expect(offered(product('a', {}, { isActive: false }))).toBe(false)
  expect(offered({} as never)).toBe(false)
  // An assortment rule excludes the product from the shop it names. The question is asked for shop
  // 1, so the rule for shop 1 gives false and the rule for shop 2 gives true.
  const soldElsewhere = (shopId: string) => product('a', {}, { assortmentRules: [{ shopId }] })
  expect(['1', '2'].map((shopId) => offered(soldElsewhere(shopId)))).toEqual([false, true])
  canBePickedUpBySchedule.mockImplementation(() => false)
  expect(offered(product('a'))).toBe(false)
  expect(canBePickedUpBySchedule.mock.lastCall?.[0]).toMatchObject({
    productSelections: [{ productId: 'a' }],
    shopId: '1',
  })
})

test('a pickup rule that cannot be read costs only its own product', async () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  const { canBePickedUp } = await pageOf(100)
  // Throws for the first product only. The second one gets the default answer again, which shows
  // that the failure doesn't spread.
  canBePickedUpBySchedule.mockImplementationOnce(() => {
    throw new TypeError('dateFilter')
  })
  const isSold = ['a', 'b'].map((id) => canBePickedUp(product(id), catalog, [], '1'))
  expect(isSold).toEqual([false, true])
  expect(warn).toHaveBeenCalledOnce()
})

test('before a delivery choice, restricted products are offered but no menu may rely on them', async () => {
  const page = await pageOf(100)
  const restricted = product('a', { deliveryMethodIndex: [2] })
  const menu = (products: never[]) => ({ product: { isActive: true, groups: [group(products)] } })
  expect(page.canBePickedUp(restricted, catalog, [], '1')).toBe(true)
  // The same product passes the line above: canBePickedUp skips the delivery check while the
  // choice is undefined, but the menu check looks for undefined in the list [2] and fails.
  expect(page.isProductAllowedToProceed(menu([restricted]))).toBe(false)
  expect(page.isProductAllowedToProceed(menu([restricted, product('b')]))).toBe(true)
  expect(page.isProductAllowedToProceed({ product: {} })).toBe(false)
})

test('a trimmed group moves its default choice', async () => {
  const parts = [
    product('a', { deliveryMethodIndex: [3] }),
    product('no', { isNoThanks: true }),
    product('b'),
  ]
  const trimmed = async (tenantId: number) =>
    (await pageOf(tenantId, 2)).removeUnavailableProducts(group(parts, 'a'), catalog, [], '1', 2)
  // Product "a" goes because its list [3] lacks choice 2. Tenant 100 keeps the part marked
  // isNoThanks and tenant 2 drops it.
  expect((await trimmed(100)).products.map(({ id }) => id)).toEqual(['no', 'b'])
  expect((await trimmed(100)).options?.defaultSelected).toBe('no')
  expect((await trimmed(2)).products.map(({ id }) => id)).toEqual(['b'])

  const { remapProductGroupDefaultSelectedProduct } = await pageOf(100)
  // Both groups have the id "g", so the map keeps the later one. That group loses its only
  // product, which leaves it without a default.
  const source = [group(parts, 'a'), group([parts[0]!], 'a')]
  const { remappedGroups, remappedGroupMap } = remapProductGroupDefaultSelectedProduct(source, 2)
  expect(remappedGroups.map(({ options }) => options?.defaultSelected)).toEqual(['no', undefined])
  expect(remappedGroupMap.g).toBe(remappedGroups[1])
  expect((source[0] as unknown as { options: object }).options).toEqual({ defaultSelected: 'a' })
})

test('the pages of a shop, in menu order', async () => {
  const { getCategoriesByShopId } = await pageOf(100)
  const page = (name: string, menuPosition: unknown, isSpecificForShops: unknown, fields = {}) => ({
    name,
    menuPosition,
    isSpecificForShops,
    isActive: true,
    channels: ['desktopBrowser'],
    ...fields,
  })
  // Positions 9 and "10" must be compared as numbers, since as text "10" would come first. "x"
  // isn't a number and goes last. The remaining pages each fail one condition: the shop, the
  // channel or the active flag.
  const getCategories = () => [
    page('odd', 'x', true),
    page('ten', '10', true),
    page('nine', 9, ['1']),
    page('other shop', 1, ['2']),
    page('no shops', 1, undefined),
    page('kiosk', 1, true, { channels: ['kiosk'] }),
    page('off', 1, true, { isActive: undefined }),
  ]
  const names = getCategoriesByShopId('1', { getCategories } as never).map(({ name }) => name)
  expect(names).toEqual(['nine', 'ten', 'odd'])
})

test('favourites that the shop serves; one that left the catalog hides no other', async () => {
  const { filterCurrentUserFavoriteProductListByShopId } = await pageOf(100)
  // Only "here" passes: "gone" throws when its product is read, and "everywhere" has true instead
  // of a list of shops, which doesn't count for favourites. None of the pages names channels,
  // which is accepted here.
  const pages: Record<string, object[]> = {
    gone: [{ isSpecificForShops: ['1'] }],
    everywhere: [{ isSpecificForShops: true }],
    here: [{ isSpecificForShops: ['1'] }],
  }
  const shopCatalog = {
    getAllCategoriesOfProduct: (id: string) => pages[id],
    getProduct: (id: string) => {
      if (id === 'gone') throw new Error('unknown product')
      return { id }
    },
  }
  const favorites = Object.keys(pages).map((productId) => ({ productId }))
  expect(filterCurrentUserFavoriteProductListByShopId(favorites, shopCatalog as never, '1', [])).toEqual([
    { productId: 'here' },
  ])
})
