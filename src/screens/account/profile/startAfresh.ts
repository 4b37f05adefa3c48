import type { Router } from 'vue-router'
import { reloadWhenReachable } from '@/boot/reload'
import { SIGN_OUT } from '@/store/mutation-types'
import { stopPersistence } from '@/store/persistence'
import { flushPersistedState, store } from '@/store/storeInstance'

/** All that is left on the device: other tabs, and the next start, read from it that nobody is signed in. */
const signedOutEntry = JSON.stringify({ applicationUser: { persistedData: { userIdpToken: null } } })

/** Signs out, forgets all that the device knows, and starts as on a first visit. */
export async function startAfresh(router: Router): Promise<void> {
  const { getters, dispatch } = store()
  await dispatch(SIGN_OUT)
  flushPersistedState()
  // Whoever waits for food that is paid for keeps its number.
  if (!getters.hasPendingOrder) {
    stopPersistence()
    localStorage.clear()
    localStorage.setItem('persistedState', signedOutEntry)
  }
  await router.replace('/')
  await reloadWhenReachable()
}
