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

/** Shows a message and a button that loads the page again. */
function showReloadButton(problem: keyof typeof MESSAGES): void {
  const wrapper = document.getElementById('reloadAppWrapper')
  const message = document.getElementById('reloadAppMessage')
  if (message) {
    const language = navigator.language.startsWith('da') ? 'da' : 'en'
    message.textContent = MESSAGES[problem][language]
    message.lang = language
  }
  if (wrapper) wrapper.hidden = false
  // After a change of country the native app reloads behind its splash screen, which would hide the button.
  void window.Capacitor?.Plugins.SplashScreen?.hide?.()
}

export const prepareReloadButton = (): void =>
  document.getElementById('reloadApp')?.addEventListener('click', () => window.location.reload())

const longestAnswerMs = 15_000

const answers = (): Promise<boolean> =>
  fetch(window.location.href, { cache: 'no-store', signal: AbortSignal.timeout(longestAnswerMs) }).then(
    ({ ok }) => ok,
    () => false,
  )

/**
 * Calls `leave`, which reloads the page, once the server answers: the browser's own error page would never try again.
 * `mayLeave` returns false while a customer is busy.
 */
export async function whenReachable(leave: () => unknown, mayLeave = () => true): Promise<void> {
  if (mayLeave() && (await answers()) && mayLeave()) leave()
  else setTimeout(whenReachable, 5_000, leave, mayLeave)
}

export const reloadWhenReachable = (mayLeave?: () => boolean): Promise<void> =>
  whenReachable(() => window.location.reload(), mayLeave)

const kioskReloadAfterMs = 5000

/** Offers to reload if nothing has been drawn yet. Kiosks reload by themselves. */
export function offerReload(): void {
  if (document.getElementById('app')?.childElementCount !== 0) return
  if (window.CHANNEL_ALIAS === 'kiosk') {
    console.warn('The application failed to start and is reloading')
    setTimeout(reloadWhenReachable, kioskReloadAfterMs)
  }
  showReloadButton('failed')
}

/** Checks once, after `patience` milliseconds, whether the application has started. Kiosks reload if it hasn't. */
export function watchStart(channel: string | undefined, patience = 5_000): void {
  const isKiosk = channel === 'kiosk'
  setTimeout(
    () => {
      if (window.APP_INITIALIZED === true) return
      if (isKiosk) {
        console.warn('The application failed to start in time and is reloading')
        void reloadWhenReachable()
      }
      // Keep the message of a failure that was noticed. Otherwise it is unknown whether the start failed or is slow.
      if (document.getElementById('reloadAppWrapper')?.hidden) showReloadButton('slow')
    },
    isKiosk ? 60_000 : patience,
  )
}
