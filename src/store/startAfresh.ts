import type { Router } from 'vue-router'
import { reloadWhenReachable } from '@/boot/reload'
import { localStore } from '@/config/browserStorage'
import { SIGN_OUT } from './mutation-types'
import { stopPersistence } from './persistence'
import { flushPersistedState, store } from './storeInstance'

/** The only entry that is left in the storage. It tells other tabs that the customer has signed out. */
const signedOutEntry = JSON.stringify({ applicationUser: { persistedData: { userIdpToken: null } } })

/** Signs out, clears the storage and restarts like on a first visit. */
export async function startAfresh(router: Router): Promise<void> {
  const { getters, dispatch } = store()
  await dispatch(SIGN_OUT)
  flushPersistedState()
  if (!getters.hasPendingOrder) {
    stopPersistence()
    const tenant = localStore.read('tenant')
    localStore.clear()
    localStore.write('persistedState', signedOutEntry)
    // Keep the tenant, because not every address contains it.
    if (tenant) localStore.write('tenant', tenant)
  }
  await router.replace('/')
  await reloadWhenReachable()
}
