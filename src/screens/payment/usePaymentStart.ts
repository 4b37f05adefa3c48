import { computed, onBeforeUnmount, ref, watch } from 'vue'
import { useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import { staysAt, whereabouts } from '@/router/whereabouts'
import { delay, pushGTMInternal } from '@/services/appUtils'
import type { OrderPayment, PaymentIntegration } from '@/services/contracts'
import { safeAddress } from '@/services/links'
import { patience, within } from '@/services/waits'
import { loadGroupOrderService } from '@/store/groupOrder/loadGroupOrderService'
import { isOtherOrder, termsOfBasket, type OrderTerms } from '@/store/modules/cart/orderTerms'
import { CART_INITIALIZE_PAYMENT } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useStillHere } from '@/ui/useLeft'
import { closeBeforePayment, closeGroupOrder } from './closeGroupOrder'
import { hideEmbeddedPayment } from './embeddedPayment'
import { openInAppPayment, type InAppPaymentOptions } from './inAppPayment'
import { findPaidOrder, openPaidOrder } from './paidOrder'
import { unsubscribeFromPushNotifications } from './punchCardTopics'
import { reportRefusal, sumBeforeChange } from './refusals'
import { isPlacedAfterAll, settleEarlierOrder } from './settleEarlierOrder'
import { returnAddresses, type ReturnAddresses } from './returnAddresses'

const lookUpOrderAfterMs = 1000

interface PaymentStartOptions {
  /** What the tag manager is told when the order is sent. */
  pageLocations: () => (string | number | undefined)[]
  inApp: InAppPaymentOptions
  /** Language of the payment page, where it is to be named. */
  language?: string
  /** Set where the payment form can stand in the page itself. */
  embedded?: {
    isPossible: () => boolean
    show: (payment: OrderPayment) => void
  }
  /** The platform has the order, and the page is about to be left for its payment. */
  onAccepted?: () => void
  /** Returns true when the screen has told the customer itself. */
  onRefused?: (failure: unknown) => boolean
}

const withLanguage = (address: string, language: string | undefined) =>
  language ? `${address}${address.includes('?') ? '&' : '?'}language=${language}` : address

/** From the finished basket to its payment: one order and one payment page, however often the button is pressed. */
export function usePaymentStart(options: PaymentStartOptions) {
  const { getters, dispatch } = store()
  const router = useRouter()
  const isNative = appconfig.mobile.isMobileApp()
  const isSending = ref(false)
  /** The payment is open, in this page or above it: the customer can't change the order. */
  const isAtPayment = ref(false)
  const isFormOpen = ref(false)
  function leavePayment() {
    hideEmbeddedPayment()
    isSending.value = isAtPayment.value = isFormOpen.value = false
  }

  // A customer who goes back from the payment may find this page as they left it, still busy.
  const wakeUp = ({ persisted }: PageTransitionEvent) => persisted && leavePayment()
  window.addEventListener('pageshow', wakeUp)
  const isStillHere = useStillHere()
  onBeforeUnmount(() => {
    window.removeEventListener('pageshow', wakeUp)
    hideEmbeddedPayment()
    sumBeforeChange.value = undefined
  })

  /** False when friends may have sent dishes that the group order's owner has not seen; the owner is told. */
  const areFriendsDishesIn = async (): Promise<boolean> =>
    !getters.isUserGroupOrderOwner || (await loadGroupOrderService()).areFriendsDishesIn(isStillHere)

  let agreed: OrderTerms
  /** Ends the press when the order has become another one, which the customer has to see first. */
  function leaveChangedOrder(): boolean {
    if (!isOtherOrder(agreed, getters)) return false
    sumBeforeChange.value = agreed.sum
    leavePayment()
    return true
  }
  // Other tabs, the clock or the end of a login can change the order while the form is open. It takes the former sum.
  watch(
    () => isFormOpen.value && isOtherOrder(agreed, getters),
    (isChanged) => isChanged && leaveChangedOrder(),
  )

  /** Customers who have left this page pay later. The answer's tags may say another price, such as that of an ended membership. */
  async function isStillWanted(): Promise<boolean> {
    if (await isStillHere()) return !leaveChangedOrder()
    leavePayment()
    return false
  }

  async function onInAppExit() {
    const path = whereabouts()
    await delay(lookUpOrderAfterMs)
    const lookup = findPaidOrder().then(async (found) => {
      if (found === 'paid' && (await staysAt(path))) await openPaidOrder(router)
    })
    // A silent server must not block the button for longer: the next press asks it again.
    await within(patience.page, lookup)
    leavePayment()
  }

  function openHostedPage(payment: OrderPayment, addresses: ReturnAddresses) {
    const address = safeAddress(withLanguage(payment.redirectUrl ?? '', options.language))
    if (!/^https?:/.test(address)) throw new Error('The payment has no web address')
    const isOpen =
      isNative &&
      openInAppPayment(address, addresses, options.inApp, {
        onReturn: (path) => void router.push(path),
        onLink: () => (isSending.value = false),
        onExit: () => void onInAppExit(),
      })
    // The checkout is not kept in the history: going back from the payment leads to the food.
    if (!isOpen) window.location.replace(address)
  }

  async function startPayment() {
    if (!(await settleEarlierOrder(router))) return leavePayment()
    if (!(await areFriendsDishesIn()) || !(await isStillHere())) return leavePayment()
    const addresses = returnAddresses()
    const { urlAccept, urlCancel, base } = addresses
    for (const page of options.pageLocations()) pushGTMInternal('Checkout', 'visit', page)
    const { embedded } = options
    // If the script of the provider's form has not loaded, the customer pays on the provider's own page.
    const isEmbedded = Boolean(embedded?.isPossible() && window.Dibs)
    const integrationType: PaymentIntegration = isEmbedded ? 'embedded' : 'hosted'
    const order = await dispatch(CART_INITIALIZE_PAYMENT, {
      agreed,
      isFree: agreed.sum === 0,
      urlAccept,
      urlCancel,
      ...(embedded && { urlCheckout: base + router.currentRoute.value.fullPath, integrationType }),
    })
    const { orderNumber, payment = {} } = order
    const isFree = payment.paymentType === 'zeroPayment'
    // The kitchen has an order with nothing to pay: it goes on, also for customers who have left this page.
    if (isFree) await closeGroupOrder(order.id, agreed.dishes)
    else {
      // The owner can still add what friends have sent meanwhile, and pay for it.
      const mayClose = async () => (await areFriendsDishesIn()) && (await isStillWanted())
      if (getters.isGroupOrderOpen && !((await mayClose()) && (await closeBeforePayment(order.id))))
        return leavePayment()
      if (!(await isStillWanted())) return
    }

    isAtPayment.value = true
    options.onAccepted?.()
    if (isNative && appconfig.tenantConfig.punchCard) unsubscribeFromPushNotifications()
    if (isFree) {
      await router.push(`/payment/zero?orderNumber=${encodeURIComponent(orderNumber)}`)
    } else if (embedded && isEmbedded && payment.paymentProviderName === 'nets') {
      embedded.show(payment)
      isFormOpen.value = true
      isSending.value = false
    } else {
      openHostedPage(payment, addresses)
    }
  }

  /** `pressed`: what the page showed when the customer pressed, if they have waited for something since. */
  async function sendOrder(pressed: Partial<OrderTerms> = {}): Promise<void> {
    if (isSending.value || !getters.cartProducts.length) return
    agreed = { ...termsOfBasket(getters), ...pressed }
    sumBeforeChange.value = undefined
    isSending.value = true
    try {
      await startPayment()
    } catch (failure) {
      const isPlaced = await isPlacedAfterAll(failure)
      leavePayment()
      if (isPlaced) return openPaidOrder(router)
      if (!options.onRefused?.(failure)) reportRefusal(failure)
    }
  }

  return {
    isSending,
    isAtPayment,
    /** The payment form stands in the page. */
    isFormOpen,
    /** From the press to the end of the payment: the order keeps the time that was pressed. */
    isOnItsWay: computed(() => isSending.value || isAtPayment.value),
    leavePayment,
    sendOrder,
  }
}
