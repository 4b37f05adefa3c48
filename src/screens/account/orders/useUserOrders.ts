import { ref } from 'vue'
import { GET_USER_ORDERS } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** The customer's earlier orders. They aren't persisted, so they are loaded again after a reload. */
export function useUserOrders() {
  const { getters, dispatch } = store()
  const state = ref<'loading' | 'ready' | 'failed'>('loading')
  async function load(query?: { limit: number; deliveryMethods: number[] }) {
    state.value = 'loading'
    const isKnown = await dispatch(GET_USER_ORDERS, query)
    state.value = isKnown || !getters.applicationUserLoggedIn ? 'ready' : 'failed'
  }
  return { state, load }
}
