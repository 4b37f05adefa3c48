/*
 * Runs the real shop selection, including its catalog fetch, against a fake store and a mocked
 * catalog service. The cases differ in the shop's `enabled` flag, the feature toggles and the
 * catalog's answer. Since the fake getters never change, the recorded actions and mutations show
 * what was selected.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { productCatalogService } from '@/services/repositories/productCatalogService'
import { selectShopForDeliveryChoice } from './selectShop'
import type { AppStore } from './types'

vi.mock('@/services/repositories/productCatalogService', () => ({
  productCatalogService: { getProductCatalogData: vi.fn() },
}))
const fetchCatalog = vi.mocked(productCatalogService.getProductCatalogData)

describe('selecting a shop', () => {
  const dispatch = vi.fn()
  const commit = vi.fn()
  const store = {
    getters: { featureToggles: { useNewProductCatalog: true }, cartProducts: [] },
    dispatch,
    commit,
  } as unknown as AppStore
  const shop = { id: 's1', enabled: true, shopAddress: { street: 'Torvet 1', zip: '8000', city: 'Aarhus' } }
  beforeEach(() => {
    // Both shops state `enabled`, so the calculation for older servers stays out of play.
    dispatch
      .mockReset()
      .mockImplementation(async (type) =>
        type === 'FETCH_AND_CACHE_SHOPS' ? [shop, { id: 's2', enabled: false }] : [],
      )
    commit.mockReset()
  })

  it('shows its catalog for the way of delivery, and stays where it was without one', async () => {
    // Without a catalog the fetch throws before the selecting function is returned, so the earlier
    // shop stays selected.
    fetchCatalog.mockResolvedValueOnce(undefined)
    await expect(selectShopForDeliveryChoice('s1', 2, store)).rejects.toThrow('catalog')
    expect(dispatch).not.toHaveBeenCalledWith('setGlobalSelectedShop', expect.anything())
    // Clears the calls of the failed attempt but keeps the implementation, which `mockReset` would
    // remove.
    dispatch.mockClear()
    const catalog = { products: [], categories: [] }
    fetchCatalog.mockResolvedValueOnce(catalog)
    expect(await selectShopForDeliveryChoice('s1', 2, store)).toBe(true)
    expect(dispatch.mock.calls.map(([type]) => type)).toEqual([
      'FETCH_AND_CACHE_SHOPS',
      'FETCH_AND_CACHE_PICKUP_RULES',
      'setGlobalSelectedShop',
      'refreshProductCatalog',
      'ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION',
    ])
    // Delivery choice 2 becomes the key 'TAKE_OUT'; the false comes from the absent
    // `useApiCdnCaching` toggle.
    expect(fetchCatalog).toHaveBeenLastCalledWith(null, true, false, 's1', 'TAKE_OUT')
    expect(dispatch).toHaveBeenCalledWith('refreshProductCatalog', { catalog, invalidateCache: true })
  })

  it('remembers the way of delivery where the catalog is the same for all', async () => {
    const plain = { ...store, getters: { featureToggles: {}, cartProducts: [] } } as unknown as AppStore
    expect(await selectShopForDeliveryChoice('s1', 0, plain)).toBe(true)
    // Choice 0 is falsy, so this also shows that it isn't taken for a missing one.
    expect(commit).toHaveBeenCalledWith('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: 0 })
    expect(dispatch).not.toHaveBeenCalledWith('refreshProductCatalog', expect.anything())
  })

  it('says that a shop is closed, and selects nothing', async () => {
    // `prepareShop` returns before it fetches a catalog, so none is prepared here.
    expect(await selectShopForDeliveryChoice('s2', 2, store)).toBe(false)
    expect(commit).toHaveBeenCalledWith('SET_GLOBAL_INFO_DIALOG', expect.stringContaining('shopClosed'))
    expect(dispatch).not.toHaveBeenCalledWith('setGlobalSelectedShop', expect.anything())
  })
})
