import appconfig, { channelEnum } from '@/config/appconfig'

const { mobileApp, mobileBrowser } = channelEnum

export const isOnPhone = (): boolean =>
  ([mobileApp, mobileBrowser] as string[]).includes(appconfig.channelAlias())

/** What production offers in the app alone can be tried in a phone's browser everywhere else. */
export const isInAppOrTrial = (envPrefix: string): boolean =>
  envPrefix === 'p' ? appconfig.channelAlias() === mobileApp : isOnPhone()
