import { parameter } from '@/boot/address'
import appconfig, { channelEnum } from '@/config/appconfig'
import type { TenantSettings } from '@/services/contracts'
import { loadAddress } from '@/services/links'

/** Invitations only work in the native app, so phone browsers are sent to the app store. */
export function redirectFriendInviteToAppStore(tenantSettings: TenantSettings | undefined): void {
  if (parameter(window.location.search, 'friend_invite') !== 'true') return
  if (appconfig.channelAlias() !== channelEnum.mobileBrowser) return
  const { appStore, playStore } = tenantSettings?.appLinks ?? {}
  if (/iPhone|iPad|iPod|Mac OS X/.test(navigator.userAgent)) loadAddress(appStore)
  else if (/Android/.test(navigator.userAgent)) loadAddress(playStore)
}
