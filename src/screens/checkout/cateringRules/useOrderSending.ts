import { computed, ref, shallowRef } from 'vue'
import { useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import { settleBasket } from '@/screens/catalog/kitchen'
import {
  embeddedPaymentId,
  loadEmbeddedPayment,
  showEmbeddedPayment,
} from '@/screens/payment/embeddedPayment'
import { openPaidOrder } from '@/screens/payment/paidOrder'
import { refusesTime, reportRefusal, sumBeforeChange, voucherRefusalText } from '@/screens/payment/refusals'
import { isPlacedAfterAll, settleEarlierOrder } from '@/screens/payment/settleEarlierOrder'
import { usePaymentStart } from '@/screens/payment/usePaymentStart'
import { useRefusedProducts } from '@/screens/payment/useRefusedProducts'
import { termsOfBasket, type OrderTerms } from '@/store/modules/cart/orderTerms'
import { ADD_GLOBAL_ERROR, CART_SUBMIT_ORDER } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { settleContact } from './contact'
import { codeInOrder, isEmployeeCard, removeCode } from './discountCode'
import { settleHeating } from './orderSum'
import { keepPossiblePickup } from './possiblePickup'
import { gentle } from '@/ui/motion'
import { useStillHere } from '@/ui/useLeft'

const reportAccepted = () => appconfig.fbPixel('track', 'CompleteRegistration')

/** Sends the order: with its payment now, on a page of its own or in this one, or to be paid in the shop. */
export function useOrderSending() {
  const { getters, dispatch } = store()
  const router = useRouter()
  const { isMobileApp, isMobileBrowser } = appconfig.mobile
  const { takeRefusedProduct, message: refusedProductText } = useRefusedProducts()

  /** Reacts to a refused order. True: the customer has been told why. */
  function takeRefusal(failure: unknown): boolean {
    // The server has refused day or time: what the kitchen can't do any more is taken back, and must be chosen again.
    if (refusesTime(failure)) void keepPossiblePickup()
    // The voucher was refused: removed, so that no screen shows its discount any more.
    if (voucherRefusalText(failure)) removeCode()
    if (!takeRefusedProduct(failure)) return false
    // Not on the page: it closes when that was the only dish, and the customer would take the order for sent.
    void dispatch(ADD_GLOBAL_ERROR, { friendlyMessage: refusedProductText.value })
    return true
  }

  const canBeEmbedded = () =>
    Boolean(getters.featureToggles.embeddedPaymentEnabled) && !isMobileApp() && !isMobileBrowser()
  const { checkoutKey, embeddedPaymentScriptUrl } = getters.serverData?.paymentNetsPublicData ?? {}
  if (canBeEmbedded()) loadEmbeddedPayment(embeddedPaymentScriptUrl)

  const payment = usePaymentStart({
    pageLocations: () => [],
    inApp: { look: 'location=no,toolbar=no,zoom=no', followsLinks: true },
    language: 'da-DK',
    embedded: {
      isPossible: canBeEmbedded,
      show(order) {
        showEmbeddedPayment(order, checkoutKey, (path) => void router.push(path))
        document.getElementById(embeddedPaymentId)?.scrollIntoView({ behavior: gentle(), block: 'center' })
      },
    },
    onAccepted: reportAccepted,
    onRefused: takeRefusal,
  })

  const isSendingUnpaid = ref(false)
  const isStillHere = useStillHere()

  async function submitUnpaid(agreed: OrderTerms) {
    if (!(await settleEarlierOrder(router)) || !(await isStillHere())) return
    settleContact()
    settleHeating()
    const promoCode = codeInOrder()
    await dispatch(CART_SUBMIT_ORDER, { agreed, discount: isEmployeeCard(promoCode) ? { promoCode } : {} })
    reportAccepted()
    await openPaidOrder(router)
  }
  async function sendUnpaid(agreed: OrderTerms): Promise<void> {
    isSendingUnpaid.value = true
    sumBeforeChange.value = undefined
    try {
      await submitUnpaid(agreed)
    } catch (failure) {
      if (await isPlacedAfterAll(failure)) await openPaidOrder(router)
      else if (!takeRefusal(failure)) reportRefusal(failure)
    } finally {
      isSendingUnpaid.value = false
    }
  }

  async function sendToPayment(agreed: OrderTerms): Promise<void> {
    settleContact()
    settleHeating()
    await payment.sendOrder(agreed)
  }

  /** The way that was pressed, while the kitchen is still being asked about a change of the basket. */
  const pressed = shallowRef<typeof sendUnpaid>()
  async function send(way: typeof sendUnpaid): Promise<void> {
    if (pressed.value || isSending.value || !getters.cartProducts.length) return
    const agreed = termsOfBasket(getters)
    pressed.value = way
    const isSettled = await settleBasket().finally(() => (pressed.value = undefined))
    if (isSettled && (await isStillHere())) await way(agreed)
  }

  const isSending = computed(() => payment.isSending.value || isSendingUnpaid.value)
  return {
    payNow: () => send(sendToPayment),
    payAtPickup: () => send(sendUnpaid),
    isSending,
    isPaying: computed(() => payment.isSending.value || pressed.value === sendToPayment),
    isSendingUnpaid: computed(() => isSendingUnpaid.value || pressed.value === sendUnpaid),
    isAtPayment: payment.isAtPayment,
    leavePayment: payment.leavePayment,
    /** The order is being sent or paid: until that has ended, nothing in it can be changed. */
    isLocked: computed(() => Boolean(pressed.value) || isSending.value || payment.isAtPayment.value),
  }
}
