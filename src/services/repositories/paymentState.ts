import appconfig from '@/config/appconfig'
import type { StoredOrder } from '@/services/contracts'
import { reportFault } from '@/services/faults'
import type { Reply } from '@/services/http'
import { isNotFound } from '@/services/http/notFound'

/**
 * What the server says of an order that was sent to its payment. gone: it can neither be paid nor changed any more.
 * unknown: no clear answer, whatever form that takes; the order may well be paid.
 */
export type PaymentState =
  | { is: 'paid'; id: string; orderNumber: string; totalAmountCents?: number; isUncharged: boolean }
  | { is: 'unpaid' | 'gone' | 'unknown' }

const paid: StoredOrder['paymentStatus'][] = ['paymentAuthorized', 'paymentCaptured']

/** Catering shops accept by hand, within a day, what has reached them: paid, or to be paid at pickup. */
const awaitsShop = ({ status, paymentStatus }: StoredOrder): boolean =>
  appconfig.getBusinessModelId() === 'bm2' &&
  status === 'pending' &&
  [...paid, 'notPrepaid'].includes(paymentStatus)

function stateOf(order: StoredOrder | undefined, id: string): PaymentState {
  // A page of a proxy may come with status 200, too.
  if (order?.extId !== id && order?.id !== id) return { is: 'unknown' }
  const { orderNumber, status, paymentStatus, totalAmountCents } = order
  if (status === 'confirmed' || status === 'pending_additional_payment' || awaitsShop(order)) {
    const isUncharged = paymentStatus === 'notPrepaid' || totalAmountCents === 0
    return orderNumber
      ? { is: 'paid', id: order.id, orderNumber, totalAmountCents, isUncharged }
      : { is: 'unknown' }
  }
  if (status === 'rejected') return { is: 'gone' }
  const isClear = status === 'pending' || status === 'basket'
  return { is: isClear && !paid.includes(paymentStatus) ? 'unpaid' : 'unknown' }
}

export async function readPaymentState(
  id: string,
  answer: Promise<Reply<StoredOrder>>,
): Promise<PaymentState> {
  try {
    return stateOf((await answer)?.data, id)
  } catch (failure) {
    if (isNotFound(failure)) return { is: 'gone' }
    void reportFault(failure)
    return { is: 'unknown' }
  }
}
