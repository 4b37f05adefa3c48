import type { Router } from 'vue-router'
import { sessionStore } from '@/config/browserStorage'
import type { AppStore } from '@/store/types'

/** After a change of tenant, signs the customer out of the former one, which the start page has stored. */
export async function signOutOfLeftTenant(store: AppStore, router: Router): Promise<void> {
  const leftTenant = sessionStore.read('tenantIsChanged')
  if (leftTenant === undefined) return
  if (store.getters.applicationUserLoggedIn) {
    const { handleLogoutClick } = await import('@/services/idp')
    handleLogoutClick(undefined, store.getters.serverData.idpService, router, store, Number(leftTenant))
  }
  sessionStore.remove('tenantIsChanged')
}
