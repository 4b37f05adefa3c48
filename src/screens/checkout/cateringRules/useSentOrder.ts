import { computed, onBeforeUnmount } from 'vue'
import appconfig, { channelEnum } from '@/config/appconfig'
import { withoutNoise } from '@/domains2/libraries/money'
import { appClock } from '@/domains2/libraries/appClock'
import { isPickupTimeOver } from '@/domains2/orders/orderTracking'
import type { CateringAmounts } from '@/domains2/orders/pricing/cateringAmounts'
import { orderedDishes } from '@/domains2/orders/receipt/cateringReceipt'
import type { ReceiptLineG1 } from '@/domains2/orders/types'
import { hasBegunAnotherOrder } from '@/screens/payment/paidOrder'
import {
  DELETE_TENANT_SPECIFIC_DATA,
  FACEBOOK_PIXEL_PURCHASE,
  ORDER_NUMBER_SEEN,
  PURGE_CART,
  REMOVE_USER_DATA,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { DRIVE_IN } from './basket'
import { removeCode } from './discountCode'
import { reportOrder } from './orderReports'

/** The order that was sent last, for the screens that thank for it. */
export function useSentOrder() {
  const { getters, commit, dispatch } = store()
  const sent = computed(() => getters.lastOrder)
  const lines = computed(() => (sent.value?.bill?.receiptLines ?? []) as ReceiptLineG1[])
  const dishes = computed(() => orderedDishes(lines.value))
  const order = computed(() => {
    const { record, orderNumber, telephone } = sent.value ?? {}
    return { ...record, orderNumber, telephone }
  })
  /** The pickup time has passed, for example because the payment was found late: the page then promises no food. */
  const isOver = computed(() => isPickupTimeOver(order.value, order.value.shopTimeZone, appClock.getDate()))
  const isDriveIn = computed(() => order.value.deliveryChoice === DRIVE_IN)
  const isHeated = computed(() => lines.value.some(({ type }) => type === 'ReturnableItem'))

  const sum = computed((): CateringAmounts => {
    const total = sent.value?.bill?.total ?? 0
    const ofDishes = withoutNoise(dishes.value.reduce((amount, dish) => amount + dish.total, 0))
    const deposit = lines.value.find(({ type }) => type === 'ReturnableItem')?.totalPrice ?? 0
    const delivery = lines.value.find(({ type }) => type === 'Delivery')
    const driveIn = delivery && { name: delivery.name ?? '', price: delivery.totalPrice ?? 0 }
    // Read from the receipt, and not worked out from the total: the platform may have charged another total than expected.
    const discounts = (sent.value?.record?.receiptLines ?? []).map((line) =>
      'discountValue' in line ? line.discountValue : 0,
    )
    const discount = withoutNoise(discounts.reduce((amount, value) => amount + value, 0))
    return { dishes: ofDishes, deposit, driveIn, discount: Math.max(0, discount), total }
  })

  const isNew = () => sent.value !== undefined && !getters.pixelPurchaseFired

  /**
   * Reports the purchase, and removes the order's discount code and its choice of the drive-in, so that the next order begins
   * without them. Done once for each order, however often its page is opened.
   */
  function closeOrder() {
    commit(ORDER_NUMBER_SEEN, order.value.orderNumber)
    if (!isNew()) return
    void dispatch(FACEBOOK_PIXEL_PURCHASE)
    reportOrder('purchase', dishes.value, {
      value: sum.value.total,
      selections: sent.value?.dishes ?? [],
      orderNumber: order.value.orderNumber,
    })
    // If the customer has begun another order since, code and drive-in belong to that one.
    if (hasBegunAnotherOrder()) return
    removeCode()
    commit(DELETE_TENANT_SPECIFIC_DATA)
  }

  // At a kiosk the next customer is another person, who must not find this order.
  const isKiosk = appconfig.channelAlias() === channelEnum.kiosk
  onBeforeUnmount(() => {
    if (!isKiosk) return
    void dispatch(PURGE_CART)
    void dispatch(REMOVE_USER_DATA)
  })

  return { order, dishes, sum, isOver, isDriveIn, isHeated, isKiosk, isNew, closeOrder }
}
