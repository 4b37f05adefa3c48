const MESSAGES = {
  da: 'Siden kunne ikke starte. Tjek din forbindelse, og prøv igen.',
  en: 'The page could not start. Check your connection and try again.',
}

/** Shows the message and the button by which a customer can try again. */
export function showReloadButton(): void {
  const wrapper = document.getElementById('reloadAppWrapper')
  if (wrapper) wrapper.hidden = false
  // A phone app that starts again as another country's waits behind its splash screen.
  void window.Capacitor?.Plugins.SplashScreen?.hide?.()
}

export function prepareReloadButton(): void {
  const language = navigator.language.startsWith('da') ? 'da' : 'en'
  const message = document.getElementById('reloadAppMessage')
  if (message) {
    message.textContent = MESSAGES[language]
    message.lang = language
  }
  document.getElementById('reloadApp')?.addEventListener('click', () => window.location.reload())
}

const answers = (): Promise<boolean> =>
  fetch(window.location.href, { cache: 'no-store' }).then(
    ({ ok }) => ok,
    () => false,
  )

/**
 * Leaves the page only once its server answers; a browser's own error page would never find back. Somebody may have
 * begun something in the meantime: then `mayLeave` lets them finish it.
 */
export async function whenReachable(leave: () => unknown, mayLeave = () => true): Promise<void> {
  if (mayLeave() && (await answers()) && mayLeave()) leave()
  else setTimeout(whenReachable, 5_000, leave, mayLeave)
}

export const reloadWhenReachable = (mayLeave?: () => boolean): Promise<void> =>
  whenReachable(() => window.location.reload(), mayLeave)

const kioskReloadAfterMs = 5000

/** Without a first screen the customer gets a button; a kiosk, where nobody presses it, tries again by itself. */
export function offerReload(): void {
  if (document.getElementById('app')?.childElementCount !== 0) return
  if (window.CHANNEL_ALIAS === 'kiosk') {
    console.warn('The application failed to start and is reloading')
    setTimeout(reloadWhenReachable, kioskReloadAfterMs)
  }
  showReloadButton()
}

/** Looks once whether the application has started; a kiosk, where nobody presses a button, reloads by itself. */
export function watchStart(channel: string | undefined, patience = 5_000): void {
  const isKiosk = channel === 'kiosk'
  setTimeout(
    () => {
      if (window.APP_INITIALIZED === true) return
      if (isKiosk) {
        console.warn('The application failed to start in time and is reloading')
        void reloadWhenReachable()
      }
      showReloadButton()
    },
    isKiosk ? 60_000 : patience,
  )
}
