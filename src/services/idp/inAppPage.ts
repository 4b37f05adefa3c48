import appconfig from '@/config/appconfig'
import { nativeShell } from '@/services/native'
import { originOf } from '@/services/origins'
import { routerInstance } from '@/router/routerInstance'

const options = "location=no,toolbar=no,zoom=no,closebuttoncaption=''"

/** The address to which the provider's pages return. */
export const returnBase = (): string =>
  appconfig.mobile.isMobileApp() ? appconfig.getBaseUrl() : window.location.origin

const withoutQuery = (address: string): string => address.split(/[?#]/)[0] ?? ''

/** Opens a provider's page inside the native app, and closes it when it returns to the shop's address. */
export function openProviderPage(address: string, base: string): void {
  const page = nativeShell.browser.open(address, options)
  page?.on('loadstart', ({ url }) => {
    // The provider's page may have the same origin as the shop.
    const isBack = originOf(url) === originOf(base) && withoutQuery(url) !== withoutQuery(address)
    if (!isBack || !url.startsWith(base)) return
    page.close()
    void routerInstance()?.push(url.slice(base.length).replace(/^\/?/, '/'))
  })
}
