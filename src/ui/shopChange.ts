import { useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import { routeNames } from '@/router/routeNames'
import { store } from '@/store/storeInstance'
import { useOrderFlowProtection } from './orderFlowProtection'

/** Opens the list of restaurants with the current one marked. Screens that use this must contain an `OrderFlowDialog`. */
export function useShopChange() {
  const router = useRouter()
  const { getters } = store()
  const protection = useOrderFlowProtection()
  function goToShops() {
    const { id: selectedShopId } = getters.chosenShop
    return router.push({ path: '/shop-selection', query: { selectedShopId } })
  }
  // Opening the restaurant chain's list empties the basket. The burger chain's basket stays.
  const changeShop = () =>
    appconfig.isBM100() ? protection.protectOrderFlow(goToShops, routeNames.shopSelection) : goToShops()
  return { changeShop, protection }
}
