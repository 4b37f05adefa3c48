import type { Router } from 'vue-router'
import { reloadWhenReachable } from '@/boot/reload'
import { localStore } from '@/config/browserStorage'
import { SIGN_OUT } from './mutation-types'
import { keepsOrder } from './pendingOrder'
import { stopPersistence } from './persistence'
import { flushPersistedState, store } from './storeInstance'

/** All that is left on the device: other tabs, and the next start, read from it that nobody is signed in. */
const signedOutEntry = JSON.stringify({ applicationUser: { persistedData: { userIdpToken: null } } })

/** Signs out, forgets all that the device knows, and starts as on a first visit. */
export async function startAfresh(router: Router): Promise<void> {
  const { getters, dispatch } = store()
  await dispatch(SIGN_OUT)
  flushPersistedState()
  if (!keepsOrder(getters)) {
    stopPersistence()
    const tenant = localStore.read('tenant')
    localStore.clear()
    localStore.write('persistedState', signedOutEntry)
    // Not every address says whose shop it is.
    if (tenant) localStore.write('tenant', tenant)
  }
  await router.replace('/')
  await reloadWhenReachable()
}
