import { isFailedCall } from './failedCall'
import type { ErrorReply } from '@/services/contracts'

/** The platform itself says that it has no such record; the 404 page of a proxy says nothing. */
export const isNotFound = (failure: unknown): boolean =>
  isFailedCall<ErrorReply>(failure) && failure.response?.status === 404 && failure.response.data?.code === 404
