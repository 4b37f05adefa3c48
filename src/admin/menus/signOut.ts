import type { Router } from 'vue-router'
import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { reportFault } from '@/services/faults'
import { originOf } from '@/services/origins'
import { ADMIN_REMOVE_JWT_TOKEN } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

function openInFrame(address: string): Promise<Window | null> {
  const frame = document.createElement('iframe')
  frame.hidden = true
  return new Promise((resolve, reject) => {
    frame.onload = () => resolve(frame.contentWindow)
    frame.onerror = () => reject(new Error('The back office could not be opened'))
    frame.src = address
    document.body.append(frame)
  })
}

/** The back office has its own session, which only a page from its origin can end. */
async function signOutOfBackOffice(address: string): Promise<void> {
  const backOffice = await openInFrame(address)
  backOffice?.postMessage({ type: 'logout', tenantId: appconfig.tenantId }, originOf(address))
}

/** Signs the staff member out here and in all back offices that are paired with this client. */
export async function signOut(router: Router): Promise<void> {
  const { commit, dispatch } = store()
  localStore.remove('admin-user')
  commit(ADMIN_REMOVE_JWT_TOKEN)
  const addresses = appconfig
    .qelAppUrl()
    .split(';')
    .map((address) => address.trim())
    .filter((address) => originOf(address))
  if (addresses.length) await dispatch('setIsInitQelAppValue', true)
  // Don't wait: the frames finish their work after the page has changed.
  for (const address of addresses) signOutOfBackOffice(address).catch(reportFault)
  await router.push('/admin/login')
}
