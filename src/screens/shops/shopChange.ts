import { useRouter } from 'vue-router'
import { store } from '@/store/storeInstance'

/** Leads to the list of restaurants, with the chosen one marked. */
export function useShopChange() {
  const router = useRouter()
  const { getters } = store()
  return () => {
    const { id: selectedShopId } = getters.chosenShop
    return router.push({ path: '/shop-selection', query: { selectedShopId } })
  }
}
