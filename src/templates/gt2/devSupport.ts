import type { Router } from 'vue-router'
import appconfig from '@/config/appconfig'

export const devSupportPath = '/devSupport'

/** The developers' page: never where customers order, and only once there is one. */
export const hasDevSupport = (router: Router, liveEnvironments: readonly string[]): boolean =>
  !liveEnvironments.includes(appconfig.envPrefix()) && !router.resolve(devSupportPath).meta.isNotHereYet
