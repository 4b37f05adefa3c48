import { ref } from 'vue'
import { sameAsNow } from '@/services/waits'
import { GET_USER_ORDERS } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** The customer's earlier orders. They aren't persisted, so they are loaded again after a reload. */
export function useUserOrders() {
  const { getters, dispatch } = store()
  const state = ref<'loading' | 'ready' | 'failed'>('loading')
  /** False: the orders aren't known, or they belong to a customer who is no longer signed in. */
  async function load(query?: { limit: number; deliveryMethods: number[] }): Promise<boolean> {
    const isSameCustomer = sameAsNow(() => getters.signedInCustomer)
    state.value = 'loading'
    const isKnown = await dispatch(GET_USER_ORDERS, query)
    if (!isSameCustomer()) return false
    state.value = isKnown || !getters.applicationUserLoggedIn ? 'ready' : 'failed'
    return isKnown
  }
  return { state, load }
}
