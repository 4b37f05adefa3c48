import { computed, onMounted, ref } from 'vue'
import appconfig from '@/config/appconfig'
import { OnlinePosChannelId } from '@/domains2/libraries/enums'
import { useTexts } from '@/i18n'
import { refusesTime } from '@/screens/payment/refusals'
import { usePaymentStart } from '@/screens/payment/usePaymentStart'
import { useRefusedProducts } from '@/screens/payment/useRefusedProducts'
import { getUserTimeZone, pushGTMInternal } from '@/services/appUtils'
import { SET_TENANT_SPECIFIC_DATA, USER_DATA_SET } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useEnterKey } from '@/ui/useEnterKey'
import { useDeliveryTimes } from './useDeliveryTimes'
import { useMissingAnswer } from './useMissingAnswer'
import { useReplacedTime } from './useReplacedTime'
import { useStepHistory } from './useStepHistory'

const acceptTermsText = 'shopComponents.gt2.shoppingCart_steps.shoppingCartStepPickupData.acceptTerms'

interface TimeStepOptions {
  /** Where the step's texts stand. */
  texts: string
  decreaseStep(): void
  prefersAsap?: boolean
  jwtToken?: string
  /** Look of the window in which app customers pay. */
  look: string
  /** What the tag manager is told before the order itself. */
  pageLocations?(): (string | number | undefined)[]
  /** Runs before the order is sent; false: it is not, because the customer is led elsewhere first. */
  prepare?(): Promise<boolean>
}

/** The last step before the payment: a time, the customer's consent, and the press that sends the order. */
export function useTimeStep(options: TimeStepOptions) {
  const { texts, decreaseStep, prefersAsap, jwtToken, look, pageLocations, prepare } = options
  const { getters, commit, dispatch } = store()
  const { t } = useTexts()

  const times = useDeliveryTimes({
    asapKey: `${texts}.asapMessage`,
    closedKey: `${texts}.shopClosed`,
    prefersAsap,
    jwtToken,
    isHeld: () => isBusy.value || isOnItsWay.value,
  })
  const { choices, pickupTime, choosePickupTime, shopClosureDescription } = times
  const loadingComponent = ref(true)
  const termsAccepted = ref(false)

  const chosenTime = computed({
    get: () => pickupTime.value,
    set: (value) => value && choosePickupTime(value),
  })
  const isClosed = computed(
    () =>
      !loadingComponent.value &&
      !choices.value.length &&
      !times.deliveryProblem.value &&
      !times.unserved.value.length,
  )
  const canOrder = computed(() =>
    Boolean(
      pickupTime.value &&
      choices.value.length &&
      getters.cartProducts.length &&
      !shopClosureDescription.value,
    ),
  )
  /** The page's element, which leads to what is missing. */
  const page = ref<HTMLElement | null>(null)
  const { isMissingShown, showWhatIsMissing } = useMissingAnswer({
    page,
    canOrder,
    question: () => '.checkbox-wrapper-tc',
  })
  const termsError = computed(() => (isMissingShown.value && !termsAccepted.value ? t(acceptTermsText) : ''))

  useStepHistory(decreaseStep)
  onMounted(async () => {
    commit(SET_TENANT_SPECIFIC_DATA, { key: 'type', value: OnlinePosChannelId.BROWSER_APP })
    await dispatch(USER_DATA_SET, { ...getters.getUserData, userTimeZone: getUserTimeZone() })
    await times.askForDeliveryTimes()
    times.open()
    loadingComponent.value = false
    pushGTMInternal('Checkout', 'visit', 'Dato and tid')
    await times.reloadShop()
  })

  const { isRefused, isMessageShown, message, takeRefusedProduct } = useRefusedProducts()
  const { isSending, isOnItsWay, sendOrder } = usePaymentStart({
    pageLocations: () => [...(pageLocations?.() ?? []), 'Bestilling'],
    inApp: { look, followsLinks: true },
    onRefused(failure) {
      if (refusesTime(failure)) times.refusePickupTime()
      void times.reloadShop()
      return takeRefusedProduct(failure)
    },
  })

  const isBusy = ref(false)
  async function goToNextStep() {
    if (isBusy.value || isSending.value || loadingComponent.value || getters.termsAgreementShown) return
    appconfig.fbPixel('track', 'CompleteRegistration')
    if (!canOrder.value || !termsAccepted.value) return showWhatIsMissing()
    if (!times.confirmPickupTime()) return
    times.storePickupTime()
    isBusy.value = true
    try {
      if (prepare && !(await prepare())) return
    } finally {
      isBusy.value = false
    }
    await sendOrder()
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
