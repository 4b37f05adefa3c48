/*
 * Decides from the tenant's settings whether the shop is closed here, and which page then takes
 * its place. The pages are async components, so the code of one is fetched when it is first
 * rendered.
 */
import { defineAsyncComponent, type Component } from 'vue'
import appconfig, { channelEnum } from '@/config/appconfig'
import type { TenantSettings } from '@/services/contracts'
import { nativeShell } from '@/services/native'

const SiteNotAvailableCatering = defineAsyncComponent(() => import('./SiteNotAvailableCatering.vue'))
const SiteNotAvailableTid6 = defineAsyncComponent(() => import('./SiteNotAvailableTid6.vue'))
const SiteNotAvailableBM100 = defineAsyncComponent(() => import('./SiteNotAvailableBM100.vue'))

/**
 * One matching switch is enough, and platform and channel are tested independently: a kiosk on the
 * web platform is closed by the web switch or by the kiosk switch. A switch that is missing counts
 * as open.
 */
function isUnavailable(settings: TenantSettings): boolean | undefined {
  const platform = nativeShell.platform()
  const channel = appconfig.channelAlias()
  return (
    (platform === 'web' && settings.isTenantUnavailable) ||
    (platform === 'android' && settings.isTenantUnavailableAndroid) ||
    (platform === 'ios' && settings.isTenantUnavailableIos) ||
    (channel === channelEnum.desktopBrowser && settings.isTenantUnavailableDesktopBrowser) ||
    (channel === channelEnum.kiosk && settings.isTenantUnavailableKiosk) ||
    (channel === channelEnum.mobileBrowser && settings.isTenantUnavailableMobileBrowser)
  )
}

/** The page that is shown instead while staff have switched the shop off for this channel. */
export function unavailablePage(settings: TenantSettings | undefined): Component | undefined {
  // Without settings the shop counts as open.
  if (!settings || !isUnavailable(settings)) return undefined
  if (appconfig.isBM100()) return SiteNotAvailableBM100
  return appconfig.isBM6() ? SiteNotAvailableTid6 : SiteNotAvailableCatering
}
