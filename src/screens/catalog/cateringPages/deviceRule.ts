import appconfig from '@/config/appconfig'
import type { DeviceFlags } from '@/domains2/orders/types'

/** "Mobile" only means the native app here. Phone browsers count as desktops. */
export const isHiddenHere = ({ isHiddenDesktop, isHiddenMobile }: DeviceFlags): boolean =>
  Boolean(appconfig.mobile.isMobileApp() ? isHiddenMobile : isHiddenDesktop)
