import { reloadWhenReachable, showReloadButton } from '@/boot/reload'

// The first module of the bundle to run: what the application is made of may fail while it loads.

const kioskReloadAfterMs = 5000

/** Without a first screen the customer gets a button; a kiosk, where nobody presses it, tries again by itself. */
function offerReload(): void {
  if (document.getElementById('app')?.childElementCount !== 0) return
  if (window.CHANNEL_ALIAS === 'kiosk') {
    console.warn('The application failed to start and is reloading')
    setTimeout(reloadWhenReachable, kioskReloadAfterMs)
  }
  showReloadButton()
}

window.addEventListener('unhandledrejection', offerReload)
window.addEventListener('error', offerReload)
