import type { Router } from 'vue-router'
import { reloadWhenReachable } from '@/boot/reload'
import { localStore } from '@/config/browserStorage'
import { lastingEntries } from '@/config/lastingEntries'
import { SIGN_OUT } from './mutation-types'
import { stopPersistence } from './persistence'
import { flushPersistedState, store } from './storeInstance'

const outlastsVisit = (key: string) => Object.values(lastingEntries).includes(key.split('.')[0] ?? '')

/** Tells other tabs that the customer has signed out. */
const signedOutEntry = JSON.stringify({ applicationUser: { persistedData: { userIdpToken: null } } })

/** Signs out, clears the storage and restarts like on a first visit. */
export async function startAfresh(router: Router): Promise<void> {
  const { getters, dispatch } = store()
  await dispatch(SIGN_OUT)
  flushPersistedState()
  if (!getters.hasPendingOrder) {
    stopPersistence()
    for (const key of localStore.keys()) if (!outlastsVisit(key)) localStore.remove(key)
    localStore.write('persistedState', signedOutEntry)
  }
  await router.replace('/')
  await reloadWhenReachable()
}
