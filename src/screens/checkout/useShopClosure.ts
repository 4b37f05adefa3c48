import { computed, shallowRef } from 'vue'
import { hoursOfToday } from '@/domains2/orders/shops/takesOrders'
import type { Shop } from '@/services/contracts'
import { reportFault } from '@/services/faults'
import { shopRepository } from '@/services/repositories'
import { SET_SHOP_HOURS } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** Loads the shop again, because it may have closed since it was chosen, or have other hours today. */
export function useShopClosure({ closedText, jwtToken }: { closedText: () => string; jwtToken?: string }) {
  const { getters, commit } = store()
  const updatedShop = shallowRef<Shop>()
  /** The reason why the shop takes no orders. Empty while it is open. */
  const closure = computed(() => {
    const { closed, message } = updatedShop.value?.shopOptions?.temporarilyClosedOptions ?? {}
    return closed ? message || closedText() : ''
  })

  async function reloadShop() {
    const { id } = getters.chosenShop
    if (!id) return
    try {
      const shop = (await shopRepository.findOne(id, { authToken: jwtToken }))?.data
      updatedShop.value = shop
      if (!shop?.shopWorkingHours) return
      commit(SET_SHOP_HOURS, { id, shopWorkingHours: shop.shopWorkingHours, ...hoursOfToday(shop, getters) })
    } catch (failure) {
      // Let the customer go on, because the server checks the order too.
      void reportFault(failure)
    }
  }
  return { updatedShop, closure, reloadShop }
}
