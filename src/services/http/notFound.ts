import { isFailedCall } from './failedCall'
import type { ErrorReply } from '@/services/contracts'

/** Whether the platform itself says that the record doesn't exist. A proxy's 404 page doesn't count. */
export const isNotFound = (failure: unknown): boolean =>
  isFailedCall<ErrorReply>(failure) && failure.response?.status === 404 && failure.response.data?.code === 404
