import { computed } from 'vue'
import { useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import { DeliveryChoice, getDeliveryChoiceKey } from '@/domains2/libraries/enums'
import { ObjectGenerations } from '@/domains2/orders/pricing/generations'
import { OrderHelperObject } from '@/domains2/orders/OrderHelperObject'
import type { PaidReceiptLine } from '@/domains2/orders/receipt/burgerReceipt'
import type { ReceiptLineG1, ReceiptLineView } from '@/domains2/orders/types'
import { BusinessModelStoreTypes as types } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { openFeedback } from '@/screens/tracking/openFeedback'
import { receiptTexts } from '@/store/modules/cart/orderRecord'

/** The id of the receipt, which is shown over the order. The template's back button closes it. */
export const receiptElementId = 'receipt-order-element'

export function showReceipt(): void {
  document.getElementById(receiptElementId)?.classList.replace('popup-move-up', 'popup-move-down')
  store().commit(types.TOGGLE_SHOW_PENDING_RECEIPT)
}

/** The lines of the followed order. Each brand uses one of the two lists, and the other one is empty. */
export function useReceiptLines() {
  const { getters } = store()
  const isG5 = ObjectGenerations.getGenerationByBMId(appconfig.getBusinessModelId()) >= 5

  const views = computed(() =>
    isG5
      ? (OrderHelperObject.mapToReceiptLines(
          getters.pendingOrder?.orderLines,
          receiptTexts(),
        ) as ReceiptLineView[])
      : [],
  )
  const paidLines = computed(() =>
    isG5
      ? []
      : (OrderHelperObject.calculateDiscountsForReceiptLines(
          (getters.pendingOrder?.receiptLines ?? []) as ReceiptLineG1[],
        ) as unknown as PaidReceiptLine[]),
  )
  return { views, paidLines }
}

/** The delivery method of the followed order. The basket may already have another one. */
export function useDeliveryChoice() {
  const { getters } = store()
  const choice = computed(() => getters.pendingOrder?.deliveryChoice)
  return {
    choice,
    choiceKey: computed(() => getDeliveryChoiceKey(choice.value)),
    isDelivery: computed(() => choice.value === DeliveryChoice.DELIVERY),
  }
}

/** The price of the followed order. */
export function usePaidPrice() {
  const { getters } = store()
  return computed(() => getters.pendingOrder?.price ?? 0)
}

export function useFeedback() {
  const { getters } = store()
  const router = useRouter()
  return {
    isFeedbackEnabled: computed(() => Boolean(getters.featureToggles.feedbackEnabled)),
    goToFeedback: () => openFeedback('pendingOrder', router),
  }
}
