import type { RouteLocationNormalizedLoaded, Router } from 'vue-router'
import appconfig from '@/config/appconfig'
import { staysAt } from '@/router/whereabouts'
import { startAfresh } from '@/store/startAfresh'
import { afterSuccessfulLoginHelper } from '@/services/deviceLimit'
import { decodeJwtPayload, handleIdentityProviderCallback, isGigyaUser } from '@/services/idp'
import { reportFault } from '@/services/faults'
import { nativeShell } from '@/services/native'
import { patience, within } from '@/services/waits'
import { dropExpiredGifts } from '@/store/modules/cart/belongings'
import { undisturbed } from '@/store/otherTabsPause'
import { store } from '@/store/storeInstance'
import { checkRestoredGifts } from '@/store/waitingGifts'

const goodbyeMs = 3000

/** Sends this device's data, which the server compares with the customer's other devices. */
async function storeDeviceData() {
  const { getters } = store()
  if (!getters.featureToggles.fraudProtection) return
  const { deviceDataHelper, describeBrowser } = await import('@/services/customer/deviceData')
  const { mapMobileDataToDeviceData, mapBrowserDataToDeviceData } = deviceDataHelper
  if (nativeShell.isNative())
    await deviceDataHelper.storeDeviceData(store(), getters.deviceInfo, mapMobileDataToDeviceData)
  else await deviceDataHelper.storeDeviceData(store(), await describeBrowser(), mapBrowserDataToDeviceData)
}

/** Whether a customer of the burger chain has deleted their account elsewhere. False if their address is unknown. */
async function isAccountGone(): Promise<boolean> {
  const { applicationUserLoggedIn, userLoggedIn, userIdpToken, serverData } = store().getters
  const idpService = serverData?.idpService
  if (!appconfig.isBM6() || !(applicationUserLoggedIn || userLoggedIn) || idpService?.provider !== 'Gigya')
    return false
  const { email } = decodeJwtPayload(userIdpToken)
  return Boolean(email) && !(await isGigyaUser(idpService, email))
}

/** The customer may be on the way back to the button that orders. */
const dropEatenGifts = () => within(patience.page, checkRestoredGifts().catch(reportFault))

/** Completes or renews a login. Returns true if the account no longer exists. The device is then reset. */
export async function checkLogin(
  { path, query }: Pick<RouteLocationNormalizedLoaded, 'path' | 'query'>,
  router: Router,
): Promise<boolean> {
  const { getters } = store()
  const isNewLogin = 'id_token' in query
  // The native app may have been open since the day before.
  dropExpiredGifts(store())
  await storeDeviceData()
  const login = () =>
    handleIdentityProviderCallback({
      route: { path, query },
      store: store(),
      idpService: getters.serverData?.idpService,
      router,
      additionalConfigurationCallback: dropEatenGifts,
      afterSuccessfulLoginCallback: () => afterSuccessfulLoginHelper(getters.featureToggles, store()),
    })
  await undisturbed(login)
  // Don't interrupt customers who have started to order. The next visit checks again.
  if (isNewLogin || !(await isAccountGone()) || !(await staysAt(path))) return false
  setTimeout(startAfresh, goodbyeMs, router)
  return true
}
