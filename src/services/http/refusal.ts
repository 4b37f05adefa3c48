import { isFailedCall } from './failedCall'

/**
 * Whether the platform has clearly refused the request. After an unclear answer, or none, the request may have been carried
 * out.
 */
export function isRefusal(failure: unknown): boolean {
  const status = isFailedCall(failure) ? failure.response?.status : undefined
  return status !== undefined && status >= 400 && status < 500 && status !== 408 && status !== 429
}

/** Whether the platform itself has ended the request with an error. A proxy's error says nothing about the change. */
export const isEnded = (failure: unknown): boolean =>
  isRefusal(failure) || (isFailedCall(failure) && failure.response?.status === 500)
