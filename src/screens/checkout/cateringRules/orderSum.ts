import { computed, type ComputedRef } from 'vue'
import { cateringAmounts, type CateringAmounts } from '@/domains2/orders/pricing/cateringAmounts'
import { discountSources } from '@/store/modules/cart/prices'
import { MUST_BE_HEATED } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** The chosen shop can hand the food out warm. */
export const canBeHeated = (): boolean => {
  const { getShopData, hasHeatableProduct } = store().getters
  return hasHeatableProduct && getShopData.offersHeatableFood === true
}

/** One condition for the price, the deposit and the order that is sent. */
export const isHeated = (): boolean => store().getters.mustBeHeated && canBeHeated()

/** The basket keeps the wish while dishes come and go; the order says only what the shop can do. */
export function settleHeating(): void {
  const { getters, dispatch } = store()
  if (getters.newOrder.mustBeHeated && !isHeated()) void dispatch(MUST_BE_HEATED, false)
}

/** What the basket costs, as it is charged. */
export function useOrderSum(): ComputedRef<CateringAmounts> {
  const { getters } = store()
  return computed(() =>
    cateringAmounts({
      selections: getters.cartProducts,
      catalog: getters.productCatalog,
      isHeated: isHeated(),
      options: { ...getters.tenantSpecificData, ...discountSources(getters) },
    }),
  )
}
