import { isFailedCall } from '@/services/http/failedCall'
import type { ErrorReply } from '@/services/contracts'

const texts = 'shopComponents.gt2.shoppingCart.groupOrder'

/** The platform's reason for a refusal, or undefined if the answer is missing or unclear. */
export function groupOrderRefusal(failure: unknown): string | undefined {
  const { status = 0, data } = (isFailedCall<ErrorReply>(failure) && failure.response) || {}
  return status >= 400 && status < 500 ? data?.message : undefined
}

/** Whether the refusal means that the group order has ended. */
export const isGroupOrderOver = (failure: unknown): boolean =>
  ['order_not_found', 'order_finished'].includes(groupOrderRefusal(failure) ?? '')

export function groupOrderRefusalText(failure: unknown): string {
  const message = groupOrderRefusal(failure)
  if (message === 'order_not_found') return `${texts}.orderNotFound`
  if (message === 'order_finished') return `${texts}.orderFinished`
  return `${texts}.generalGroupOrderError`
}
