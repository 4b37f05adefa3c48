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
import { GATHER_USER_DATA, SUBSCRIPTION_PAYMENT_METHOD } from '@/store/mutation-types'
import { undisturbed } from '@/store/otherTabsPause'
import { store } from '@/store/storeInstance'
import { useLeft } from '@/ui/useLeft'
import { openHostedPaymentPage, returnAddresses, subscriptionPaymentProviders } from '../hostedPage'
import { readAccount } from '../useTodaysAccount'
import { isUnderAge } from './useSubscribe'

const plansPath = '/subscription-plans'
const mobilePay: PaymentProviderName = 'upodiWithMobilePay'

/**
 * Every road into a new membership meets here: what is missing is asked for first, then the provider's page opens.
 * Each way on replaces this page, so that going back never starts a payment again.
 */
export function useMembershipStart() {
  const { getters, commit, dispatch } = store()
  const { t } = useTexts()
  const route = useRoute()
  const router = useRouter()
  /** unpaid: failed, and no earlier payment can be on its way either. */
  const state = ref<'working' | 'unread' | 'tooYoung' | 'failed' | 'unpaid'>('working')

  const isLeft = useLeft()
  // Browsers may bring the page back as it was left for the payment.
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

  /** Whoever has never answered the points terms has to, before anything is bought. */
  function lacksPointsAnswer(): boolean {
    const { featureToggles, isEmployee, isSubscribed, customerDetails } = getters
    if (!featureToggles.enableCorvanePoints || isEmployee || isSubscribed) return false
    return !(customerDetails?.consents && 'acceptCorvanePointsTerms' in customerDetails.consents)
  }

  /** What the customer has to do first; nothing when the payment can begin. */
  function nextGate(): RouteLocationRaw | 'tooYoung' | undefined {
    const { featureToggles, isSubscribed } = getters
    if (!getters.applicationUserLoggedIn) return '/check-email?flow=subscription'
    if (lacksPointsAnswer())
      return { path: '/accept-corvanepoints-terms', state: { continuesMembership: true } }
    if (isSubscribed) return plansPath
    // The plans ask for a birthday that nobody knows.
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
    let result: SubscriptionInitResult | undefined
    try {
      result = await initialize(method)
    } catch (failure) {
      if (isRefusal(failure)) throw failure
      void reportFault(failure)
      commit(SUBSCRIPTION_PAYMENT_METHOD, null)
      // It may have gone through all the same: the next page looks for a membership.
      if (!isLeft()) await router.replace('/subscription-payment-done')
      return
    }
    // The customer has gone elsewhere, or was signed out: nobody is taken to a payment out of the blue.
    if (isLeft() || !result) return
    if (result.activationRetry) {
      awaitedPayment.remember('paid')
      await router.replace('/subscription-finished')
      return
    }
    if (result.subscriptionExists) {
      await dispatch(GATHER_USER_DATA)
      await router.replace(plansPath)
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
    const isRead = await readAccount()
    if (isLeft()) return
    if (!isRead) return void (state.value = 'unread')
    const gate = nextGate()
    if (!gate) {
      // Every try leaves an account at the billing service, from whichever device it came.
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
