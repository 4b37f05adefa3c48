import appconfig from '@/config/appconfig'
import type { DeviceFlags } from '@/domains2/orders/types'

/** A phone's browser counts as a desktop: only the native app is "mobile" here. */
export const isHiddenHere = ({ isHiddenDesktop, isHiddenMobile }: DeviceFlags): boolean =>
  Boolean(appconfig.mobile.isMobileApp() ? isHiddenMobile : isHiddenDesktop)
