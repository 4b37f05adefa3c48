import appconfig from '@/config/appconfig'

export const devSupportPath = '/devSupport'

/** The developers' page: never where customers order. */
export const hasDevSupport = (liveEnvironments: readonly string[]): boolean =>
  !liveEnvironments.includes(appconfig.envPrefix())
