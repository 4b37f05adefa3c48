import { DeliveryChoice } from '@/domains2/libraries/enums'
import type { Getters } from '@/store/types'
import type { CartBasket, EditedOrder } from './state'

const asText = (value: unknown) => JSON.stringify(value)

/** Whether staff have changed anything in the order since they opened it. */
export function isEditedOrderChanged(
  order: EditedOrder | null,
  basket: CartBasket | null,
  userData: Getters['getUserData'],
): boolean {
  if (!order || !basket) return false
  const { name, email, telephone } = order.customerDetails ?? {}
  return (
    asText(order.productSelections) !== asText(basket.productSelections) ||
    order.orderOptions?.mustBeHeated !== basket.mustBeHeated ||
    order.specialNotes !== basket.specialNotes ||
    order.orderOptions?.deliveryChoice !== basket.tenantSpecificData.deliveryChoice ||
    asText({ email, name, tel: telephone }) !== asText(userData) ||
    order.shopId !== basket.shopData.id ||
    order.pickupDate !== basket.pickupDate ||
    order.pickupTime !== basket.pickupTime
  )
}

/** Whether a changed takeaway order costs more than the customer has paid or was asked to pay. */
export const isEditedDeliveryToBePaid = (order: EditedOrder | null, currentTotal: () => number): boolean =>
  !!order &&
  order.orderOptions?.deliveryChoice === DeliveryChoice.TAKE_OUT &&
  order.paymentStatus !== 'postpaid' &&
  !order.orderOptions.paymentLinkThroughEmail &&
  currentTotal() > (order.totalPrice ?? 0)
