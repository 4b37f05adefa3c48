import appconfig, { channelEnum } from '@/config/appconfig'

/**
 * Kiosks are read and pressed from a step away: they show what a screen of this width would, enlarged. It has room
 * for two columns of dishes.
 */
const layoutWidth = 740

/** Screens need not know: their lengths stay as they are, and the build keeps the viewport's units right. */
export function enlargeOnKiosk(): void {
  if (appconfig.channelAlias() !== channelEnum.kiosk) return
  const { classList, style } = document.documentElement
  const fit = () => {
    const zoom = Math.min(window.innerWidth, window.innerHeight) / layoutWidth
    style.setProperty('--zoom', String(Math.max(1, zoom)))
  }
  classList.add('kiosk')
  fit()
  window.addEventListener('resize', fit)
}
