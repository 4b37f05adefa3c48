import { isFailedCall } from '@/services/http/failedCall'
import type { ErrorReply } from '@/services/contracts'

const texts = 'shopComponents.gt2.shoppingCart.groupOrder'

/** The platform's own reason for a refusal; none for silence, a broken server or the page of a proxy. */
export function groupOrderRefusal(failure: unknown): string | undefined {
  const { status = 0, data } = (isFailedCall<ErrorReply>(failure) && failure.response) || {}
  return status >= 400 && status < 500 ? data?.message : undefined
}

/** Nobody can add to this group order any more. */
export const isGroupOrderOver = (failure: unknown): boolean =>
  ['order_not_found', 'order_finished'].includes(groupOrderRefusal(failure) ?? '')

export function groupOrderRefusalText(failure: unknown): string {
  const message = groupOrderRefusal(failure)
  if (message === 'order_not_found') return `${texts}.orderNotFound`
  if (message === 'order_finished') return `${texts}.orderFinished`
  return `${texts}.generalGroupOrderError`
}
