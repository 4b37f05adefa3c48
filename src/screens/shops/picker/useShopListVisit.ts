import { onMounted } from 'vue'
import { useRoute } from 'vue-router'
import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { logPageLoaded } from '@/providers/LoggerProvider'
import { SET_UPSELL_MODAL_STATE } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useEmployeeDiscount } from './useEmployeeDiscount'

const productsKey = 'scrollToProductIds'

/** Does what is necessary whenever a list of shops is opened. */
export function useShopListVisit(): void {
  const { commit } = store()
  const route = useRoute()
  const { activateEmployeeDiscount } = useEmployeeDiscount()
  const isChain = appconfig.isBM100()

  onMounted(() => {
    commit(SET_UPSELL_MODAL_STATE)
    logPageLoaded(String(route.name))
    if (isChain) {
      // The catalog reads this and scrolls to the product.
      const { productId } = route.query
      if (productId) localStore.write(productsKey, String(productId))
      else localStore.remove(productsKey)
    }
    activateEmployeeDiscount(route.query.token)
  })
}
