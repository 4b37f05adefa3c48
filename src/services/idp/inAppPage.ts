import appconfig from '@/config/appconfig'
import { nativeShell } from '@/services/native'
import { originOf } from '@/services/origins'
import { routerInstance } from '@/router/routerInstance'

const options = "location=no,toolbar=no,zoom=no,closebuttoncaption=''"

/** Where logins and logouts come back to. */
export const returnBase = (): string =>
  appconfig.mobile.isMobileApp() ? appconfig.getBaseUrl() : window.location.origin

const withoutQuery = (address: string): string => address.split(/[?#]/)[0] ?? ''

/** Shows a provider's page inside the app, until it comes back to the shop's own address. */
export function openProviderPage(address: string, base: string): void {
  const page = nativeShell.browser.open(address, options)
  page?.on('loadstart', ({ url }) => {
    // The provider may live on the shop's own host.
    const isBack = originOf(url) === originOf(base) && withoutQuery(url) !== withoutQuery(address)
    if (!isBack || !url.startsWith(base)) return
    page.close()
    void routerInstance()?.push(url.slice(base.length).replace(/^\/?/, '/'))
  })
}
