import type { Router } from 'vue-router'
import { recordPaidOrder } from '@/screens/tracking/paidOrder'

/** A customer may close the payment page after paying, before it has come back: the server knows. */
export async function checkIfPendingOrderExists(router: Router): Promise<void> {
  if (await recordPaidOrder()) await router.push('/pending-order')
}
