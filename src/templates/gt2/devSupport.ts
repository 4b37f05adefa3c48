import appconfig from '@/config/appconfig'

export const devSupportPath = '/devSupport'

/** Whether the page for testers is available. It must not be in live environments. */
export const hasDevSupport = (liveEnvironments: readonly string[]): boolean =>
  !liveEnvironments.includes(appconfig.envPrefix())
