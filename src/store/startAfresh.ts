import type { Router } from 'vue-router'
import { reloadWhenReachable } from '@/boot/reload'
import { localStore } from '@/config/browserStorage'
import { SIGN_OUT } from './mutation-types'
import { stopPersistence } from './persistence'
import { flushPersistedState, store } from './storeInstance'

/**
 * What stays in the storage: the shop's number, because not every address contains it, and what belongs to accounts rather
 * than to this visit. Customers whose card was exchanged, or whose gift is not on the server yet, get it at their next login.
 * Without `lastTurn`, `oneTabAtATime` would let them wait for it for seconds.
 */
const outlastsVisit = /^(tenant$|lastTurn\.|punchCardRedemption\.|giftsOnTheWay\.|giftsOrdered$)/

/** Tells other tabs that the customer has signed out. */
const signedOutEntry = JSON.stringify({ applicationUser: { persistedData: { userIdpToken: null } } })

/** Signs out, clears the storage and restarts like on a first visit. */
export async function startAfresh(router: Router): Promise<void> {
  const { getters, dispatch } = store()
  await dispatch(SIGN_OUT)
  flushPersistedState()
  if (!getters.hasPendingOrder) {
    stopPersistence()
    for (const key of localStore.keys()) if (!outlastsVisit.test(key)) localStore.remove(key)
    localStore.write('persistedState', signedOutEntry)
  }
  await router.replace('/')
  await reloadWhenReachable()
}
