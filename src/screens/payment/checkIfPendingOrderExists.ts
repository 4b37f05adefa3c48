import type { Router } from 'vue-router'
import { recordPaidOrder } from './paidOrder'
import { UNSET_GLOBAL_SELECTED_SHOP } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/**
 * A customer may close the payment page after paying, before it has come back: the server knows. Tells whether the
 * customer has been led to the paid order.
 */
export async function checkIfPendingOrderExists(router: Router, mustBeCertain = false): Promise<boolean> {
  if (!(await recordPaidOrder(undefined, mustBeCertain))) return false
  await router.push('/pending-order')
  // The screen that has been left needed the shop until now.
  store().commit(UNSET_GLOBAL_SELECTED_SHOP)
  return true
}
