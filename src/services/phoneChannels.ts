import appconfig, { channelEnum } from '@/config/appconfig'

const { mobileApp, mobileBrowser } = channelEnum

export const isOnPhone = (): boolean =>
  ([mobileApp, mobileBrowser] as string[]).includes(appconfig.channelAlias())

/** For features of the native app. In test environments they are also shown in phone browsers. */
export const isInAppOrTrial = (envPrefix: string): boolean =>
  envPrefix === 'p' ? appconfig.channelAlias() === mobileApp : isOnPhone()
