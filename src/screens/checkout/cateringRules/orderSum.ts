import { computed, type ComputedRef } from 'vue'
import type { CateringAmounts } from '@/domains2/orders/pricing/cateringAmounts'
import { cateringSum, isHeated as isOrderHeated } from '@/store/modules/cart/prices'
import { MUST_BE_HEATED } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** The chosen shop can hand the food out warm. */
export const canBeHeated = (): boolean => {
  const { getShopData, hasHeatableProduct } = store().getters
  return hasHeatableProduct && getShopData.offersHeatableFood === true
}

export const isHeated = (): boolean => isOrderHeated(store().getters)

/** Before sending: takes back the wish for warm food if the shop can't fulfil it for the basket as it is now. */
export function settleHeating(): void {
  const { getters, dispatch } = store()
  if (getters.newOrder.mustBeHeated && !isHeated()) void dispatch(MUST_BE_HEATED, false)
}

/** What the basket costs, as it is charged. */
export const useOrderSum = (): ComputedRef<CateringAmounts> => computed(() => cateringSum(store().getters))
