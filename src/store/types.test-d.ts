import type { AppStore } from './types'

// Checked by the compiler alone: each line below must stay an error.
export function refusedUses(store: AppStore): void {
  store.commit('SET_USER_IDP_TOKEN', 'token')
  // @ts-expect-error a payload of another type
  store.commit('SET_USER_IDP_TOKEN', 5)
  // @ts-expect-error a missing payload
  store.commit('SET_GLOBAL_SELECTED_SHOP')
  // @ts-expect-error a type that no module handles
  store.commit('SET_USER_TOKEN', 'token')
  // @ts-expect-error an action's payload with a misspelt field
  void store.dispatch('cacheAdminDetails', { forced: true })
  // @ts-expect-error an action that this tenant may lack, and that answers nothing then
  void store.dispatch('TERMINAL_PAYMENT_FAILED').then()
  // @ts-expect-error an order option that does not exist
  store.commit('SET_TENANT_SPECIFIC_DATA', { key: 'delivryChoice', value: 2 })
  // @ts-expect-error an order option's value of another kind
  store.commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: 'soon' })
  // @ts-expect-error a misspelt toggle
  void store.getters.featureToggles.enableSubscripton
  // @ts-expect-error a misspelt field of a served record
  void store.getters.pendingOrder?.pickupDay
  // @ts-expect-error a getter that no module has
  void store.getters.selectedShop
}
