/*
 * Remembers which upsell products are on offer and what has been shown or chosen for
 * cross-selling. SET_UPSELL_RULES replaces the products and their maximum together. The record of
 * catalog pages grows by merging until the clearing mutation empties it, which also drops the
 * product kept for adding to the cart. The whole state sits under persistedData.
 */
import type { UpsellResult } from '@/services/contracts'
import {
  CLEAR_ALL_CROSS_SELL_DISPLAYED_ON_CATALOG_PAGE,
  CROSS_SELL_PRODUCT_FOR_ADD_TO_CART,
  SET_CROSS_SELL_DISPLAYED_ON_CATALOG_PAGE,
  SET_UPSELL_RULES,
} from '@/store/mutation-types'
import type { ActionContext } from '@/store/types'

type UpsellProducts = UpsellResult['products']

type CrossSellRecord = Record<string, unknown>

interface UpsellRulesPayload {
  /**
   * Only the products are required; the rest of the result may be missing.
   */
  upsellRules: Pick<UpsellResult, 'products'> & Partial<UpsellResult>
}

interface UpsellRulesState {
  persistedData: {
    products: UpsellProducts
    maximumNumber: number | null
    crossSellDisplayedOnCatalogPages: CrossSellRecord
    crossSellProductForAddToCart: CrossSellRecord | null
  }
}

export const upsellRules = {
  state: (): UpsellRulesState => ({
    persistedData: {
      products: {},
      maximumNumber: null,
      crossSellDisplayedOnCatalogPages: {},
      crossSellProductForAddToCart: {},
    },
  }),
  getters: {
    upsellRulesProducts: (state: UpsellRulesState): UpsellProducts => state.persistedData.products,
    upsellRulesMaximumNumber: (state: UpsellRulesState): number | null => state.persistedData.maximumNumber,
    crossSellDisplayedOnCatalogPages: (state: UpsellRulesState): CrossSellRecord =>
      state.persistedData.crossSellDisplayedOnCatalogPages,
    crossSellProductForAddToCart: (state: UpsellRulesState): CrossSellRecord | null =>
      state.persistedData.crossSellProductForAddToCart,
  },
  mutations: {
    [SET_UPSELL_RULES](state: UpsellRulesState, { upsellRules }: UpsellRulesPayload): void {
      state.persistedData.products = upsellRules.products
      // A missing maximum becomes null, so the limit of earlier rules doesn't linger. A maximum of
      // 0 is kept, because ?? replaces only null and undefined.
      state.persistedData.maximumNumber = upsellRules.maximumNumber ?? null
    },
    [SET_CROSS_SELL_DISPLAYED_ON_CATALOG_PAGE](state: UpsellRulesState, shown: CrossSellRecord): void {
      // With { a: 1 } stored, { b: 2 } gives both, and { a: 3 } overwrites the first.
      state.persistedData.crossSellDisplayedOnCatalogPages = {
        ...state.persistedData.crossSellDisplayedOnCatalogPages,
        ...shown,
      }
    },
    [CLEAR_ALL_CROSS_SELL_DISPLAYED_ON_CATALOG_PAGE](state: UpsellRulesState): void {
      state.persistedData.crossSellDisplayedOnCatalogPages = {}
      // Readers must handle both empty forms: {} before the first use and null after clearing.
      state.persistedData.crossSellProductForAddToCart = null
    },
    [CROSS_SELL_PRODUCT_FOR_ADD_TO_CART](state: UpsellRulesState, product: CrossSellRecord | null): void {
      state.persistedData.crossSellProductForAddToCart = product
    },
  },
  actions: {
    async [SET_UPSELL_RULES](
      { commit }: ActionContext<UpsellRulesState>,
      payload: UpsellRulesPayload,
    ): Promise<void> {
      commit(SET_UPSELL_RULES, payload)
    },
  },
}
