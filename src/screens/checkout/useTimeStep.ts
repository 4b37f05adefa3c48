/*
 * Drives the last checkout page, from loading the delivery times to sending the order. On mount
 * the times are fetched and opened, and until then `loadingComponent` blocks ordering. A press on
 * the button or the Enter key runs `goToNextStep`, which checks for missing answers, confirms and
 * stores the time, lets `prepare` show another page, and only then hands over to `sendOrder`. A
 * refused payment comes back through `onRefused`, which may drop the chosen time and starts a
 * reload of the shop.
 */
import { computed, onMounted, ref } from 'vue'
import appconfig from '@/config/appconfig'
import { OnlinePosChannelId } from '@/domains2/libraries/enums'
import { useTexts } from '@/i18n'
import { refusesTime } from '@/screens/payment/refusals'
import { usePaymentStart } from '@/screens/payment/usePaymentStart'
import { useRefusedProducts } from '@/screens/payment/useRefusedProducts'
import { getUserTimeZone, pushGTMInternal } from '@/services/appUtils'
import { termsOfBasket } from '@/store/modules/cart/orderTerms'
import { SET_TENANT_SPECIFIC_DATA, USER_DATA_SET } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useEnterKey } from '@/ui/useEnterKey'
import { useDeliveryTimes } from './useDeliveryTimes'
import { useMissingAnswer } from './useMissingAnswer'
import { useReplacedTime } from './useReplacedTime'
import { useStepHistory } from './useStepHistory'

const acceptTermsText = 'shopComponents.gt2.shoppingCart_steps.shoppingCartStepPickupData.acceptTerms'

interface TimeStepOptions {
  /** The prefix of the step's text keys. */
  texts: string
  decreaseStep(): void
  prefersAsap?: boolean
  jwtToken?: string
  /** Options for the in-app browser in which customers of the native app pay. */
  look: string
  /** Data for the statistics, reported before the order. */
  pageLocations?(): (string | number | undefined)[]
  /** Called before the order is sent. Returns false if another page must be completed first. */
  prepare?(): Promise<boolean>
}

/** The last step before the payment, with the time, the consent and the button that sends the order. */
export function useTimeStep(options: TimeStepOptions) {
  const { texts, decreaseStep, prefersAsap, jwtToken, look, pageLocations, prepare } = options
  const { getters, commit, dispatch } = store()
  const { t } = useTexts()

  const times = useDeliveryTimes({
    asapKey: `${texts}.asapMessage`,
    closedKey: `${texts}.shopClosed`,
    prefersAsap,
    jwtToken,
    // Both refs are declared further down, so they can be read only when this function is called
    // later. A call while `useDeliveryTimes` is still setting up would throw a ReferenceError.
    isHeld: () => isBusy.value || isOnItsWay.value,
  })
  const { choices, pickupTime, choosePickupTime, shopClosureDescription } = times
  const loadingComponent = ref(true)
  const termsAccepted = ref(false)

  const chosenTime = computed({
    get: () => pickupTime.value,
    // An empty value is ignored, so clearing the field keeps the earlier choice.
    set: (value) => value && choosePickupTime(value),
  })
  // An empty list counts as closed only after loading, and only if neither `deliveryProblem` nor
  // `unserved` accounts for it.
  const isClosed = computed(
    () =>
      !loadingComponent.value &&
      !choices.value.length &&
      !times.deliveryProblem.value &&
      !times.unserved.value.length,
  )
  // The terms are not part of this condition. `goToNextStep` and `termsError` check them
  // separately.
  const canOrder = computed(() =>
    Boolean(
      pickupTime.value &&
      choices.value.length &&
      getters.cartProducts.length &&
      !shopClosureDescription.value,
    ),
  )
  /** The page's element, in which missing answers are searched. */
  const page = ref<HTMLElement | null>(null)
  const { isMissingShown, showWhatIsMissing } = useMissingAnswer({
    page,
    canOrder,
    question: () => '.checkbox-wrapper-tc',
  })
  // Stays empty until `isMissingShown` is set, and clears as soon as the terms are accepted.
  const termsError = computed(() => (isMissingShown.value && !termsAccepted.value ? t(acceptTermsText) : ''))

  useStepHistory(decreaseStep)
  onMounted(async () => {
    commit(SET_TENANT_SPECIFIC_DATA, { key: 'type', value: OnlinePosChannelId.BROWSER_APP })
    await dispatch(USER_DATA_SET, { ...getters.getUserData, userTimeZone: getUserTimeZone() })
    await times.askForDeliveryTimes()
    times.open()
    // Must follow the loading of the times, because `isClosed` could otherwise be true for a list
    // that is merely not filled yet.
    loadingComponent.value = false
    pushGTMInternal('Checkout', 'visit', 'Dato and tid')
    await times.reloadShop()
  })

  const { isRefused, isMessageShown, message, takeRefusedProduct } = useRefusedProducts()
  const { isSending, isOnItsWay, sendOrder } = usePaymentStart({
    pageLocations: () => [...(pageLocations?.() ?? []), 'Bestilling'],
    inApp: { look, followsLinks: true },
    onRefused(failure) {
      // Only a refusal that concerns the time drops the chosen one. The reload is not awaited, so
      // the refused product is handled at once.
      if (refusesTime(failure)) times.refusePickupTime()
      void times.reloadShop()
      return takeRefusedProduct(failure)
    },
  })

  // Covers only the wait for `prepare`. The payment itself is covered by `isSending`, and the
  // returned `isBusy` joins the two.
  const isBusy = ref(false)
  async function goToNextStep() {
    if (isBusy.value || isSending.value || loadingComponent.value || getters.termsAgreementShown) return
    appconfig.fbPixel('track', 'CompleteRegistration')
    if (!canOrder.value || !termsAccepted.value) return showWhatIsMissing()
    if (!times.confirmPickupTime()) return
    times.storePickupTime()
    // Read at the press, before `prepare` can wait for another page, and passed to `sendOrder`
    // afterwards.
    const pressed = termsOfBasket(getters)
    isBusy.value = true
    try {
      if (prepare && !(await prepare())) return
    } finally {
      // Also runs when `prepare` returns false or throws, so the customer can press again. In both
      // cases nothing is sent.
      isBusy.value = false
    }
    await sendOrder(pressed)
  }
  useEnterKey(goToNextStep)

  return {
    times,
    replacedTimeText: useReplacedTime(times),
    chosenTime,
    termsAccepted,
    loadingComponent,
    isClosed,
    page,
    termsError,
    isBusy: computed(() => isBusy.value || isSending.value),
    goToNextStep,
    isRefused,
    isMessageShown,
    message,
  }
}

export type TimeStep = ReturnType<typeof useTimeStep>
