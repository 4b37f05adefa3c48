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

/** Whether the food will be handed out warm. Price, deposit and the order itself must all use this function. */
export const isHeated = (): boolean => store().getters.mustBeHeated && canBeHeated()

/** Before sending: takes back the wish for warm food if the shop can't fulfil it for the basket as it is now. */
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
