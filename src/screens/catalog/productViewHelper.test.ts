/*
 * Tests the product view helpers for labels, badges, favourites and catalog versions against a
 * plain object of getters and a mocked dispatch. The store instance is set again before each case,
 * because the last one replaces it with its own getters.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import type { Product } from '@/domains2/orders/types'
import { setStoreInstance } from '@/store/storeInstance'
import {
  addProductToFavourite,
  getProductBadges,
  getSelectedVersionCatalog,
  hasFocusProducts,
  productHasCustomLabel,
  productHasNewLabel,
} from './productViewHelper'

// Hoisted above the imports, so that modules which read the channel while they load already find
// it.
vi.hoisted(() => (window.CHANNEL_ALIAS = 'kiosk'))

const dispatch = vi.fn()
/**
 * For the kiosk, 'hot' has only a bow, as its pill is meant for the mobile app, while 'new' has
 * both a pill and a bow. The label cases rest on this difference.
 */
const getters = {
  globalSelectedShop: { id: 'here' },
  favoriteProducts: [{ productId: 'liked' }],
  tenantSettings: {
    labels: [
      {
        key: 'hot',
        styles: [
          { channels: ['mobileApp'], type: 'pill' },
          { channels: ['kiosk'], type: 'bow' },
        ],
      },
      {
        key: 'new',
        styles: [
          { channels: ['kiosk'], type: 'pill' },
          { channels: ['kiosk'], type: 'bow' },
        ],
      },
    ],
    productBadges: [{ id: 1 }, { id: 3 }],
  },
  selectedVersion: 'next',
  activeVersion: 'next',
  productCatalog: 'current catalog',
  productCatalogByVersions: {},
}
beforeEach(() => setStoreInstance({ getters, dispatch } as never))

const override = (shopId: string, labelRef: string) => ({
  type: 'labelOverride',
  shopIds: [shopId],
  valuesToOverride: { labelRef },
})

// The expected pair is first whether there is a custom label, then whether the dish counts as a
// focus product. An override for the selected shop 'here' wins even over a label that is switched
// off, and one for 'there' changes nothing.
it.each([
  ['own label', { active: true, labelRef: 'hot' }, [], [true, true]],
  ['own label, switched off', { active: false, labelRef: 'hot' }, [], [false, false]],
  ['label that the tenant lacks', { active: true, labelRef: 'old' }, [], [false, false]],
  ['label of this shop', { active: false, labelRef: 'hot' }, [override('here', 'new')], [true, false]],
  ['label of another shop', { active: true, labelRef: 'hot' }, [override('there', 'new')], [true, true]],
])('%s', (_, label, overrides, expected) => {
  const product = { options: { label }, overrides, discount: { options: { productLabel: 'Save' } } }
  const labelled = product as unknown as Product
  expect([productHasCustomLabel(labelled), hasFocusProducts(labelled)]).toEqual(expected)
  // Each product also has a discount label, and the new label is expected exactly where no custom
  // label applies.
  expect(productHasNewLabel(labelled)).toBe(!expected[0])
})

it('shows badges in the order of the product, as far as the tenant has them', () => {
  // The tenant has only badges 1 and 3, so 9 is dropped, and 3 stays ahead of 1 as on the product.
  expect(getProductBadges({ options: { productBadges: [3, 1, 9] } } as never)).toEqual([{ id: 3 }, { id: 1 }])
})

it.each([
  ['liked', 'REMOVE_FAVORITE_PRODUCT'],
  ['other', 'ADD_FAVORITE_PRODUCT'],
])('a tap on the heart of a dish that is %s: %s', async (id, action) => {
  await addProductToFavourite({ id, tenantId: 100 } as never)
  // The mock is shared and not cleared between cases, so only its last call is compared.
  expect(dispatch).toHaveBeenLastCalledWith(action, { productId: id, productTenantId: 100 })
})

it('shows staff no catalog until the version that they chose has come', () => {
  expect(getSelectedVersionCatalog()).toBe('current catalog')
  // The chosen version 'next' now differs from the active one, and no catalog is stored for it by
  // version, so the result is undefined rather than the current catalog.
  setStoreInstance({ getters: { ...getters, activeVersion: 'current' } } as never)
  expect(getSelectedVersionCatalog()).toBeUndefined()
})
