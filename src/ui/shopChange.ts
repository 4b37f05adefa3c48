import { useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import { routeNames } from '@/router/routeNames'
import { store } from '@/store/storeInstance'
import { useOrderFlowProtection } from './orderFlowProtection'

/** Leads to the list of restaurants, with the chosen one marked. Whoever uses this renders an `OrderFlowDialog`. */
export function useShopChange() {
  const router = useRouter()
  const { getters } = store()
  const protection = useOrderFlowProtection()
  function goToShops() {
    const { id: selectedShopId } = getters.chosenShop
    return router.push({ path: '/shop-selection', query: { selectedShopId } })
  }
  // The restaurant chain's list starts a new basket; burgers stay in theirs.
  const changeShop = () =>
    appconfig.isBM100() ? protection.protectOrderFlow(goToShops, routeNames.shopSelection) : goToShops()
  return { changeShop, protection }
}
