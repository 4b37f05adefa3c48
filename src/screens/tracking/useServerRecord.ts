/*
 * Looks for followed orders that have an id on the server but no shop name yet, and fetches the
 * order and then its shop. Each question deals with the first such order. Storing its record takes
 * it out of the search, so the next question turns to the next one. A watcher starts and stops the
 * questions as that first order changes.
 */
import { watch } from 'vue'
import { useRouter } from 'vue-router'
import { toSelectedShop } from '@/domains2/orders/shops/shop'
import { openPaidOrder } from '@/screens/payment/paidOrder'
import type { Shop, StoredOrder } from '@/services/contracts'
import { isRefusal } from '@/services/http/refusal'
import { orderRepository, shopRepository } from '@/services/repositories'
import { catalogIfAny, placeOf, receiptLinesOf, type OrderRecord } from '@/store/modules/cart/orderRecord'
import { SET_ORDER_RECORD } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useLeft } from '@/ui/useLeft'
import { useRepeatedQuestion } from './useRepeatedQuestion'

const askEveryMs = 5000

const linesOf = ({ orderLines = [] }: StoredOrder) => orderLines as NonNullable<OrderRecord['orderLines']>

/**
 * Builds the store's form of an order from the server's. Amounts arrive in cents, so 12550 becomes
 * 125.5, and a missing amount becomes 0.
 */
const recordOf = (order: StoredOrder, shop: Shop): OrderRecord => ({
  pickupDate: order.pickupDate,
  pickupTime: order.pickupTime,
  deliveryChoice: order.orderOptions?.deliveryChoice,
  ...placeOf(toSelectedShop(shop)),
  receiptLines: receiptLinesOf(linesOf(order), catalogIfAny(store().getters)),
  orderLines: linesOf(order),
  discount: order.orderOptions?.promoCode || null,
  price: (order.totalAmountCents ?? 0) / 100,
})

/** Fetches the data of followed orders that were sent from another browser. This one knows only their numbers. */
export function useServerRecord(): void {
  const { getters, commit } = store()
  const router = useRouter()
  const isLeft = useLeft()
  // A plain set, which the watcher below can't observe. A refused order is therefore skipped at
  // the next question, not at once.
  const refused = new Set<string>()
  const unknownOrder = () =>
    getters.followedOrders.find(({ extId, record }) => extId && !record?.shopName && !refused.has(extId))

  async function ask() {
    const { extId, orderNumber } = unknownOrder() ?? {}
    // Needed besides the watcher, which doesn't notice when the last open order is refused.
    if (!extId || !orderNumber) return question.stop()
    try {
      const order = (await orderRepository.findOne(extId, false, false, undefined, true))?.data
      // An answer that doesn't fit changes nothing, and the order is asked for again after the
      // pause.
      if (order?.orderNumber !== orderNumber || !order.shopId) return
      const shop = (await shopRepository.findOne(order.shopId))?.data
      if (!shop?.shopName) return
      const isShown = () => getters.followedOrders.some((followed) => followed.orderNumber === orderNumber)
      // Must be read before the commit, which can remove the order from the list. Customers who
      // have left the page meanwhile aren't sent anywhere.
      const wasShown = isShown() && !isLeft()
      commit(SET_ORDER_RECORD, { orderNumber, record: recordOf(order, shop) })
      // If its pickup was long ago, this page doesn't show it any more. A message names its number instead.
      if (wasShown && !isShown()) await openPaidOrder(router, !getters.hasPendingOrder)
    } catch (failure) {
      // After other failures the order stays in the search, and the next question tries again.
      if (isRefusal(failure)) refused.add(extId)
    }
  }
  const question = useRepeatedQuestion({ ask, pauseMs: () => askEveryMs })
  watch(
    () => unknownOrder()?.extId,
    (extId) => (extId ? question.start() : question.stop()),
    { immediate: true },
  )
}
