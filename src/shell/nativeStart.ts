import appconfig from '@/config/appconfig'
import { outsideServices } from '@/config/env'
import { nativeShell } from '@/services/native'
import { PUSH_NOTIFICATIONS_GRANTED, SET_DEVICE_INFO } from '@/store/mutation-types'
import { PushNotificationHandlers } from '@/store/pushNotifications'
import type { AppStore } from '@/store/types'

/** From this Android version on, apps need permission to show notifications. */
const firstAskingAndroid = 33

export async function startAttribution(): Promise<void> {
  const tokens: Record<string, string | undefined> = outsideServices.attributionAppTokens
  const token = tokens[appconfig.getBusinessModelId()]
  if (token) await nativeShell.attribution.start(token, appconfig.isNonProdZone() ? 'sandbox' : 'production')
}

function loadSocialTrackingScripts(): void {
  const { tenantId } = appconfig
  const { loadThirdPartyScript, initiateFacebookSDK, loadFacebookPixel } = window
  if (initiateFacebookSDK) loadThirdPartyScript?.(tenantId, 'mobile', initiateFacebookSDK, 'FACEBOOK_SDK')
  if (loadFacebookPixel) loadThirdPartyScript?.(tenantId, 'mobile', loadFacebookPixel, 'FACEBOOK_PIXEL')
}

/** The phone asks for permission only once. Customers can change it in the settings, so it is read at every start. */
export async function startSocialTracking(): Promise<void> {
  if (appconfig.isBM100()) return
  try {
    if (nativeShell.platform() !== 'ios' || !(await nativeShell.tracking.isLimited()))
      loadSocialTrackingScripts()
  } catch (error) {
    console.warn('The advertising settings could not be read', error)
  }
}

async function registerForPushes(sdkVersion: number): Promise<void> {
  const { push } = nativeShell
  if (nativeShell.platform() === 'android' && sdkVersion < firstAskingAndroid) {
    await push.register()
    console.info('[INFO] Registered for push notifications.')
    return
  }
  // The restaurant chain has its own screen for this question.
  if (!appconfig.isBM6()) return
  let permission = await push.checkPermission()
  if (permission === 'prompt') permission = await push.requestPermission()
  if (permission !== 'granted') throw new Error('User denied push notificaitons!')
  await push.register()
}

/** Sets the colours of the phone's status bar, and reads which device this is. */
export async function prepareNativeShell(store: AppStore): Promise<void> {
  if (!nativeShell.isNative()) return
  const { splashScreen, statusBar, device, push } = nativeShell
  void splashScreen.hide()
  if (nativeShell.platform() === 'android') void statusBar.setOverlay(false)
  await statusBar.setDarkStyle()

  const info = await device.getInfo()
  if (info) store.commit(SET_DEVICE_INFO, info)
  await push.onRegistration(async ({ value }) => {
    await PushNotificationHandlers.storePushToken(value, store)
    store.commit(PUSH_NOTIFICATIONS_GRANTED, true)
  })
  await registerForPushes(info?.androidSDKVersion ?? 0)
}
