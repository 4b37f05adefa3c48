import type { Router } from 'vue-router'
import { tenantAliases } from '@/boot/tenantMap'
import appconfig from '@/config/appconfig'
import { sessionStore } from '@/config/browserStorage'
import { subscribeToUniversalLinks } from '@/services/appUtils/links'
import { nativeShell, type OpenedUrl } from '@/services/native'
import { store } from '@/store/storeInstance'
import { switchInApp } from '@/ui/tenantSwitch'

const slugKey = 'slug'

function tenantOfLink(url = ''): number | undefined {
  const map = window.TENANT_MAPPING_DATA
  const host = /^[a-z][a-z\d+.-]*:\/\/([^/?#:]+)/i.exec(url)?.[1] ?? ''
  const name = map?.urlTenantMapping.find(({ urlSubString }) => host.includes(urlSubString))?.tenantName
  return map && name ? tenantAliases(map).get(name) : undefined
}

/** For a link to another country of the chain, the app restarts as that tenant and then opens the path. */
async function handleTenantUniversalLink({ url = '' }: OpenedUrl, path: string): Promise<void> {
  const tenantId = tenantOfLink(url)
  if (tenantId === undefined || tenantId === Number(appconfig.tenantId)) return
  if (path && !store().getters.hasPendingOrder)
    sessionStore.write(slugKey, path + (/\?[^#]*/.exec(url)?.[0] ?? ''))
  await switchInApp(tenantId, store())
}

/** Opens the right page when a link has opened the native app. */
export function followUniversalLinks(router: Router): void {
  subscribeToUniversalLinks(router, appconfig.isBM100() ? handleTenantUniversalLink : undefined)
  nativeShell.onReady(() => {
    const path = sessionStore.read(slugKey)
    if (!path) return
    setTimeout(async () => {
      await router.push(path)
      sessionStore.remove(slugKey)
    })
  })
}
