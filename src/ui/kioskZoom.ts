import appconfig, { channelEnum } from '@/config/appconfig'

/**
 * Kiosks are used from a greater distance, so they show the layout for a screen of this width, enlarged. Two columns of
 * dishes fit into it.
 */
const layoutWidth = 740

/** Screens need no styles for kiosks: lengths are enlarged, and the build adapts viewport units. */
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
