import type { Router } from 'vue-router'
import { findPaidOrderForSure, openPaidOrder } from './paidOrder'
import { reportUncertainPayment } from './refusals'

/**
 * Before an order is sent: an earlier try may have been paid after all, and nobody pays twice. Only "unpaid" lets the
 * customer go on; the rest has been told.
 */
export async function settleEarlierOrder(router: Router): ReturnType<typeof findPaidOrderForSure> {
  const earlier = await findPaidOrderForSure()
  if (earlier === 'paid') await openPaidOrder(router)
  if (earlier === 'unknown') reportUncertainPayment()
  return earlier
}
