import { onBeforeUnmount, onMounted, ref } from 'vue'
import { useRoute, useRouter, type RouteLocationRaw } from 'vue-router'
import appconfig from '@/config/appconfig'
import { useTexts } from '@/i18n'
import { pushGTMExternal } from '@/services/appUtils'
import type { PaymentProviderName, SubscriptionInitResult } from '@/services/contracts'
import { awaitedPayment } from '@/services/customer/awaitedPayment'
import { describeBrowser, deviceDataHelper } from '@/services/customer/deviceData'
import { subscriptionService } from '@/services/customer/subscriptions'
import { reportFault } from '@/services/faults'
import { isRefusal } from '@/services/http/refusal'
import { askTogether } from '@/services/waits'
import { GATHER_USER_DATA, SUBSCRIPTION_PAYMENT_METHOD } from '@/store/mutation-types'
import { undisturbed } from '@/store/otherTabsPause'
import { store } from '@/store/storeInstance'
import { useLeft, useStillHere } from '@/ui/useLeft'
import { openHostedPaymentPage, returnAddresses, subscriptionPaymentProviders } from '../hostedPage'
import { isUnderAge } from './useSubscribe'

const plansPath = '/subscription-plans'
const mobilePay: PaymentProviderName = 'upodiWithMobilePay'

/**
 * The last step before paying for a new membership. Opens pages for missing data first, and then the payment page. Replaces
 * this page in the history, so that going back never starts another payment.
 */
export function useMembershipStart() {
  const { getters, commit, dispatch } = store()
  const { t } = useTexts()
  const route = useRoute()
  const router = useRouter()
  /** unpaid: the payment couldn't be started, and there is no earlier payment that may still succeed. */
  const state = ref<'working' | 'unread' | 'tooYoung' | 'failed' | 'unpaid'>('working')

  const isLeft = useLeft()
  const isStillHere = useStillHere()
  // When customers go back, the browser may restore this page instead of loading it.
  const wakeUp = ({ persisted }: PageTransitionEvent) => persisted && void router.replace(plansPath)
  onMounted(() => window.addEventListener('pageshow', wakeUp))
  onBeforeUnmount(() => window.removeEventListener('pageshow', wakeUp))

  async function finishSignIn() {
    const isNative = appconfig.mobile.isMobileApp()
    if (isNative) {
      const { storeDeviceData, mapMobileDataToDeviceData } = deviceDataHelper
      await storeDeviceData(store(), getters.deviceInfo, mapMobileDataToDeviceData)
    } else {
      const { storeDeviceData, mapBrowserDataToDeviceData } = deviceDataHelper
      await storeDeviceData(store(), await describeBrowser(), mapBrowserDataToDeviceData)
    }
    const { handleIdentityProviderCallback } = await import('@/services/idp')
    const idpService = getters.serverData?.idpService
    await undisturbed(() => handleIdentityProviderCallback({ route, store: store(), idpService, router }))
  }

  /** Whether the customer still has to accept or refuse the points terms. */
  function lacksPointsAnswer(): boolean {
    const { featureToggles, isEmployee, isSubscribed, customerDetails } = getters
    if (!featureToggles.enableCorvanePoints || isEmployee || isSubscribed) return false
    return !(customerDetails?.consents && 'acceptCorvanePointsTerms' in customerDetails.consents)
  }

  /** The page that the customer must complete first, or undefined if the payment can start. */
  function nextGate(): RouteLocationRaw | 'tooYoung' | undefined {
    const { featureToggles, isSubscribed } = getters
    // A login that takes long may still succeed there. It then leads back here, to the chosen plan.
    if (!getters.applicationUserLoggedIn)
      return { path: '/check-email', query: { flow: 'subscription' }, state: { returnTo: route.path } }
    if (lacksPointsAnswer())
      return { path: '/accept-corvanepoints-terms', state: { continuesMembership: true } }
    if (isSubscribed) return plansPath
    // The page with the plans asks for the date of birth.
    if (!getters.personData?.dateOfBirth) return { path: plansPath, state: { showSubscriptionPlans: true } }
    if (isUnderAge(getters.personData)) return 'tooYoung'
    if (!getters.subscription.id) return plansPath
    if (!featureToggles.enableCorvanePoints && !getters.subscriptionTermsSubmitted)
      return '/accept-subscription-terms'
    if (featureToggles.multipleSubscriptionPaymentMethods && !getters.subscriptionPaymentMethod) {
      pushGTMExternal('user_logged_in', 'authentication', route.fullPath)
      return '/subscription-payment-method'
    }
    return undefined
  }

  const countryCode = () => getters.personData?.countryCode || undefined

  function registerProvider(method: string | null) {
    const [card] = subscriptionPaymentProviders
    const chosen = subscriptionPaymentProviders.find(({ name }) => name === method) ?? card
    const { name } = getters.featureToggles.multipleSubscriptionPaymentMethods ? chosen : card
    return subscriptionService.setSubscriptionProvider(getters.applicationUserIdpToken, name, countryCode())
  }

  async function initialize(method: string | null): Promise<SubscriptionInitResult | undefined> {
    const { applicationUserIdpToken: token, lastLocale } = getters
    const texts = 'shopComponents.gt2.subscriptionPaymentMethod.paymentDetails'
    return subscriptionService.initializeSubscription(token, {
      countryCode: countryCode(),
      ...addressesFor(method),
      planId: getters.subscription.id ?? undefined,
      additionalPaymentDetails: {
        languageCode: lastLocale,
        ...(method === mobilePay && { title: t(`${texts}.title`), description: t(`${texts}.description`) }),
      },
      deviceData: getters.deviceData,
    })
  }

  const addressesFor = (method: string | null) =>
    returnAddresses(method === mobilePay ? '/subscription-payment-done' : '/subscription-finished')

  async function pay() {
    const method = getters.subscriptionPaymentMethod
    await registerProvider(method)
    if (!(await isStillHere())) return
    let result: SubscriptionInitResult | undefined
    try {
      // Customers who leave and come back meet their first request, which makes an account at the billing service.
      const wanted = ['membership', getters.signedInCustomer, getters.subscription.id, method]
      result = await askTogether(wanted, () => initialize(method))
    } catch (failure) {
      if (isRefusal(failure)) throw failure
      void reportFault(failure)
      commit(SUBSCRIPTION_PAYMENT_METHOD, null)
      // The request may have succeeded, so the next page checks for a membership.
      if (await isStillHere()) await router.replace('/subscription-payment-done')
      return
    }
    // The customer has left this page, or was signed out, so the payment page must not open any more.
    if (!result || !(await isStillHere())) return
    if (result.activationRetry) {
      awaitedPayment.remember('paid')
      await router.replace('/subscription-finished')
      return
    }
    if (result.subscriptionExists) {
      await dispatch(GATHER_USER_DATA)
      if (await isStillHere()) await router.replace(plansPath)
      return
    }
    awaitedPayment.remember(method === mobilePay ? 'approving' : 'begun')
    const options = { ...addressesFor(method), subscriptionPaymentMethod: method }
    if (!openHostedPaymentPage(result, router, options)) {
      awaitedPayment.forget()
      throw new Error('The payment provider gave no page')
    }
    commit(SUBSCRIPTION_PAYMENT_METHOD, null)
  }

  let isFirstTry = false

  async function start() {
    state.value = 'working'
    isFirstTry = false
    await finishSignIn()
    const isRead = await dispatch(GATHER_USER_DATA)
    if (!(await isStillHere())) return
    if (!isRead) return void (state.value = 'unread')
    const gate = nextGate()
    if (!gate) {
      // Each attempt, on any device, creates an account at the billing service.
      isFirstTry = !getters.mobilePayPendingData.userIsSubscriptionCustomer && !awaitedPayment.stage()
      return pay()
    }
    commit(SUBSCRIPTION_PAYMENT_METHOD, null)
    if (gate === 'tooYoung') state.value = gate
    else await router.replace(gate)
  }

  const run = () =>
    start().catch((failure: unknown) => {
      void reportFault(failure)
      if (!isLeft()) state.value = isFirstTry ? 'unpaid' : 'failed'
    })
  void run()

  return { state, run }
}
