import appconfig from '@/config/appconfig'
import { isObjectOrArray } from '@/services/appUtils/records'
import { clientErrorLogger } from '@/services/logger'
import { mask } from '@/services/mask'
import { apmFacade } from '@/services/monitoring'

type Reported = Error & { isLogged?: boolean; friendlyMessage?: string }

function stringifySafely(value: unknown): string {
  try {
    return JSON.stringify(value) ?? String(value)
  } catch (error) {
    console.warn('Could not stringify object', error)
    return String(value)
  }
}

let tellFault: (error: Error) => unknown = () => undefined
/** The listener is called once for each fault. It can ask the customer what to do. */
export const onFault = (listener: typeof tellFault): void => void (tellFault = listener)

/**
 * Reports an error of background work. Errors that have already been reported, such as failed requests, are skipped. Never
 * rejects.
 */
export async function reportFault(value: unknown): Promise<void> {
  const error = (isObjectOrArray(value) ? value : new Error(String(value))) as Reported
  try {
    if (error.isLogged) return
    error.isLogged = true
    tellFault(error)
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

export const reportUnhandledFaults = (): void =>
  window.addEventListener('unhandledrejection', ({ reason }) => void reportFault(reason))
