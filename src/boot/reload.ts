const MESSAGES = {
  slow: {
    da: 'Siden er længe om at starte. Vent lidt endnu, eller tjek din forbindelse, og prøv igen.',
    en: 'The page is taking a long time to start. Wait a little longer, or check your connection and try again.',
  },
  failed: {
    da: 'Siden kunne ikke starte. Tjek din forbindelse, og prøv igen.',
    en: 'The page could not start. Check your connection and try again.',
  },
}

/** Shows what is wrong, and the button by which a customer can try again. */
function showReloadButton(problem: keyof typeof MESSAGES): void {
  const wrapper = document.getElementById('reloadAppWrapper')
  const message = document.getElementById('reloadAppMessage')
  if (message) {
    const language = navigator.language.startsWith('da') ? 'da' : 'en'
    message.textContent = MESSAGES[problem][language]
    message.lang = language
  }
  if (wrapper) wrapper.hidden = false
  // A phone app that starts again as another country's waits behind its splash screen.
  void window.Capacitor?.Plugins.SplashScreen?.hide?.()
}

export const prepareReloadButton = (): void =>
  document.getElementById('reloadApp')?.addEventListener('click', () => window.location.reload())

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
  showReloadButton('failed')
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
      // Whether it has failed or only takes long, nobody knows; a failure that was noticed has been told.
      if (document.getElementById('reloadAppWrapper')?.hidden) showReloadButton('slow')
    },
    isKiosk ? 60_000 : patience,
  )
}
