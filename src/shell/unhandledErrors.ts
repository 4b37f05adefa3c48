import { showReloadButton } from '@/boot/reload'
import { reloadWhenReachable } from './reload'

// Installed before anything else: what the application is made of may fail while it loads.

const kioskReloadAfterMs = 5000

type Reported = Error & { isLogged?: boolean; friendlyMessage?: string }

export function stringifySafely(value: unknown): string {
  try {
    return JSON.stringify(value) ?? String(value)
  } catch (error) {
    console.warn('Could not stringify object', error)
    return String(value)
  }
}

/** Without a first screen the customer gets a button, and a kiosk, where nobody presses it, tries again. */
function offerReload(): void {
  if (document.getElementById('app')?.childElementCount !== 0) return
  if (window.CHANNEL_ALIAS === 'kiosk') {
    console.warn('The application failed to start and is reloading')
    setTimeout(reloadWhenReachable, kioskReloadAfterMs)
  }
  showReloadButton()
}

/** The last resort for errors that nobody handled; never fails itself, and reports an error once. */
export async function reportUnhandledError(value: unknown): Promise<void> {
  let error = value as Reported
  try {
    offerReload()
    const [{ default: appconfig }, { isObjectOrArray }, { apmFacade }, { clientErrorLogger }, { mask }] =
      await Promise.all([
        import('@/config/appconfig'),
        import('@/services/appUtils/records'),
        import('@/services/monitoring'),
        import('@/services/logger'),
        import('@/services/mask'),
      ])
    if (!isObjectOrArray(value)) error = new Error(String(value))
    if (error.isLogged) return
    error.isLogged = true

    if (appconfig.isNonProdZone()) {
      error.friendlyMessage = `Der skete noget uventet (ERR-${appconfig.clientTraceId()}). Vi beklager.`
    }
    if (apmFacade.isEnabled()) {
      apmFacade.captureError(error, { appVersion: (await appconfig.getAppInfo()).version })
    } else {
      void clientErrorLogger.postErrorToServer(error)
    }
    console.error(stringifySafely(mask(error)))
  } catch (failure) {
    console.error(
      'Original error: ',
      String(error),
      'Error happening during error handling: ',
      String(failure),
    )
  }
}

export function reportUnhandledErrors(): void {
  window.addEventListener('unhandledrejection', ({ reason }) => void reportUnhandledError(reason))
  // A module that throws while it loads ends the start without any rejection.
  window.addEventListener('error', ({ error }) => {
    if (document.getElementById('app')?.childElementCount === 0 && error) void reportUnhandledError(error)
  })
}

reportUnhandledErrors()
