import { isFailedCall } from './failedCall'

/**
 * Whether the platform has clearly refused the request. After an unclear answer, or none, the request may have been carried
 * out.
 */
export function isRefusal(failure: unknown): boolean {
  const status = isFailedCall(failure) ? failure.response?.status : undefined
  return status !== undefined && status >= 400 && status < 500 && status !== 408 && status !== 429
}
