import { isFailedCall } from './failedCall'

/** The platform has said no. An answer that isn't clear, or none, says nothing: what was asked for may be done. */
export function isRefusal(failure: unknown): boolean {
  const status = isFailedCall(failure) ? failure.response?.status : undefined
  return status !== undefined && status >= 400 && status < 500 && status !== 408 && status !== 429
}
