import type { Router } from 'vue-router'
import { sessionStore } from '@/config/browserStorage'
import type { AppStore } from '@/store/types'

/** The start page notes the tenant that a reload left; its customer is signed out there. */
export async function signOutOfLeftTenant(store: AppStore, router: Router): Promise<void> {
  const leftTenant = sessionStore.read('tenantIsChanged')
  if (leftTenant === undefined) return
  if (store.getters.applicationUserLoggedIn) {
    const { handleLogoutClick } = await import('@/services/idp')
    handleLogoutClick(undefined, store.getters.serverData.idpService, router, store, Number(leftTenant))
  }
  sessionStore.remove('tenantIsChanged')
}
