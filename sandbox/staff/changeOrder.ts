/*
 * Opens an existing order for editing by committing the order, its shop and the customer's contact
 * data to the store.
 */
import type { Shop } from '@/services/contracts'
import type { CheckoutStepName } from '@/store/modules/cart/steps'
import type { StaffOrder } from '@/store/modules/staff/state'
import { ENABLE_ORDER_EDIT_MODE, ENABLE_USER_EDIT_MODE } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** Copies the order and the customer's contact data into the second basket, which staff edit. */
export function changeOrder(order: StaffOrder, shop: Shop, step: CheckoutStepName): void {
  const { commit } = store()
  const { id, shopName, shopAddress, offersHeatableFood, shopWorkingHours } = shop
  const { street, zip, city } = shopAddress ?? {}
  // The spread makes a shallow copy, and a missing productSelections becomes an empty list. The
  // chosen step is used both as the edit type and as the step to open.
  commit(ENABLE_ORDER_EDIT_MODE, {
    order: { ...order, productSelections: order.productSelections ?? [] },
    shop: {
      id,
      name: shopName,
      address: `${street}, ${zip} ${city}`,
      offersHeatableFood,
      shopWorkingHours,
    },
    editType: step,
    checkoutStep: step,
  })
  // Without customer details the commit still happens, with all three fields undefined.
  const { email, name, telephone: tel } = order.customerDetails ?? {}
  commit(ENABLE_USER_EDIT_MODE, { email, name, tel })
}
