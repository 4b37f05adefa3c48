/*
 * Answers questions about products for callers that don't have the shop or catalog at hand. Some
 * helpers are passed on as they are; the two written here read the store's getters on each call,
 * so their answers follow the shop and catalog of that moment.
 */
import { collectProductIds } from '@/domains2/orders/selection/contents'
import {
  differentiateUpsellGroups,
  findNoThanksProduct,
  isNoThanksProduct,
} from '@/domains2/orders/catalog/upsellGroups'
import { getSelectionsPickableOnDate } from '@/domains2/orders/pickup/orderAgain'
import type { Product } from '@/domains2/orders/catalog/ProductCatalog'
import { canBePickedUp } from '@/services/appUtils/availability'
import { store } from '@/store/storeInstance'

export { NO_THANKS_PRODUCT } from '@/domains2/orders/catalog/upsellGroups'

/** The selection helpers, asked about the shop and catalog that the customer has chosen. */
export const ProductSelectionHelper = Object.freeze({
  getSelectionsPickableOnDate,
  isNoThanksProduct,
  findNoThanksProduct,
  collectProductIds,

  isNoThanksProductId(productId?: string | null): boolean {
    const { productCatalog } = store().getters
    // Without an id or a loaded catalog, the answer is false, not an error.
    return Boolean(
      productId && productCatalog && isNoThanksProduct(productCatalog.getProduct(productId, true)),
    )
  },

  differentiateUpsellGroups(product: Product): void {
    const { productCatalog, cachedPickupRules, globalSelectedShop, featureToggles } = store().getters
    if (!productCatalog) return
    differentiateUpsellGroups(product, {
      catalog: productCatalog,
      // Having no chosen shop is passed on as null. The new design below needs both the feature
      // toggle and the shop's own option.
      canBePickedUp: (part) =>
        canBePickedUp(part, productCatalog, cachedPickupRules, globalSelectedShop?.id ?? null),
      hasNewAddonsDesign: Boolean(
        featureToggles?.newAddonsDesignAndFlow && globalSelectedShop?.shopOptions?.newAddonsDesign,
      ),
    })
  },
})
