/*
 * Loads a shop's orders and commits them twice: the full list, and the pending ones.
 */
import { orderRepository } from '@/services/repositories'
import type { StaffOrder } from '@/store/modules/staff/state'
import { ADMIN_ORDER_SET_ORDERS, ADMIN_ORDER_TOTAL_PENDING_ORDERS } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** Fetches the orders of the staff member's shop into the store. */
export async function loadOrders(): Promise<void> {
  const { getters, commit, dispatch } = store()
  // Must finish first, because the filter below reads shopDetails from the store.
  await dispatch('cacheAdminDetails')
  const findParams = { 'shopId[$eq]': getters.shopDetails?.shopId }
  const found = await orderRepository.findAllByParams({ findParams })
  // An empty answer becomes an empty list, which replaces the orders of an earlier load.
  const orders = (found?.data.data ?? []) as StaffOrder[]
  commit(ADMIN_ORDER_SET_ORDERS, orders)
  commit(
    ADMIN_ORDER_TOTAL_PENDING_ORDERS,
    orders.filter(({ status }) => status === 'pending'),
  )
}
