import { computed, reactive, ref, shallowRef } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import { useTexts } from '@/i18n'
import { logEvent } from '@/providers/LoggerProvider'
import type { SubscriptionPlan } from '@/services/contracts'
import { savingsStatisticsRepository } from '@/services/customer/savingsStatistics'
import { subscriptionService } from '@/services/customer/subscriptions'
import { linkAddress, openAddress } from '@/services/links'
import { isOnPhone } from '@/services/phoneChannels'
import { reportFault } from '@/services/faults'
import {
  ADD_GLOBAL_ERROR,
  CUSTOMER_FETCHING_SUCCESS,
  GATHER_USER_DATA,
  SET_SAVINGS_STATISTICS_VALUES,
  SET_SUBSCRIPTION_FLOW,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useLeft } from '@/ui/useLeft'
import { planOffers } from './offers'
import { finishPaymentChange, forgetPaymentChange } from './paymentChange'
import { offeredPlans } from './planTiers'
import type { Question } from './question'

const texts = 'shopComponents.gt2.subscriptionPlansWrapper'

export interface MembershipHost {
  /** Moves inside the host; the page itself changes the route. */
  goTo: (path: string) => unknown
  /** Given by the side panel. */
  hideSideModal?: () => void
}

/** The membership page: the plans for whoever may join, and for members what they have. */
export function useMembershipPage({ hideSideModal }: Pick<MembershipHost, 'hideSideModal'>) {
  const { getters, commit, dispatch } = store()
  const { t } = useTexts()
  const route = useRoute()
  const router = useRouter()

  const loading = ref(true)
  const plansList = shallowRef<SubscriptionPlan[]>([])
  // Whoever asked for the plans elsewhere gets them at once, until they have one.
  const showSubscriptionPlans = ref(
    window.history.state?.showSubscriptionPlans === true && !getters.isSubscribed,
  )
  const question = shallowRef<Question>()

  const membershipPlans = computed(() => offeredPlans(t, getters.featureToggles))
  const offers = computed(() =>
    planOffers({
      details: getters.subscriptionDetails,
      plansList: plansList.value,
      membershipPlans: membershipPlans.value,
    }),
  )
  const isMember = computed(() => getters.isSubscribed || getters.isEmployee || getters.showCorvanePointsInfo)
  const showsPlans = computed(() => showSubscriptionPlans.value || !isMember.value)

  const isLeft = useLeft()

  /** False: the billing service cannot be asked; the customer has been told. */
  async function loadPlans(): Promise<boolean> {
    if (!getters.featureToggles.enableSubscription) return true
    try {
      plansList.value = await subscriptionService.listSubscriptionPlans()
      return true
    } catch (error) {
      logEvent({
        message: 'Corvane- Fetching subscription plans failed',
        eventName: String(route.name),
        eventCategory: 'Subscription',
        eventDomain: 'SubscriptionPlan',
        data: { error },
      }).catch(() => undefined)
      void dispatch(ADD_GLOBAL_ERROR, { friendlyMessage: t(`${texts}.subscriptionProviderError`) })
      return false
    }
  }

  /** The provider's page has come back: the new card counts when the backend knows it. */
  async function takePaymentChange(): Promise<void> {
    try {
      await finishPaymentChange(router)
    } catch (failure) {
      void reportFault(failure)
      question.value = {
        text: t(`${texts}.cardNotSaved`),
        captions: { subscriptionDialogSwitchingPlansFailed: true },
        staysUntilAnswered: true,
        onConfirm: async () => {
          await finishPaymentChange(router)
          await dispatch(GATHER_USER_DATA)
        },
        onRefuse: () => forgetPaymentChange(router),
      }
    }
  }

  async function loadSavings(): Promise<void> {
    const { applicationUserIdpToken: token, subscriptionDetails, tenantSettings, featureToggles } = getters
    if (!featureToggles.savingsStatistics || !getters.isSubscribed || getters.isEmployee || !token) return
    const { tenantId, savingsStatistics } = appconfig.tenantConfig
    const days = tenantSettings?.savingsStatistics?.timeSpan || savingsStatistics?.timeSpan
    const sumOf = async (timeSpan?: number) =>
      (
        await savingsStatisticsRepository.findUserStatistics(
          token,
          tenantId,
          subscriptionDetails?.id,
          timeSpan,
        )
      )?.data.sum
    const [allTime, specificTimeSpan] = await Promise.all([sumOf(), sumOf(Number(days))])
    commit(SET_SAVINGS_STATISTICS_VALUES, { allTime, specificTimeSpan })
  }

  async function load() {
    if (getters.isEmployee || !(await loadPlans())) return
    await takePaymentChange()
    await dispatch(GATHER_USER_DATA)
    if (isLeft()) return
    if (!getters.customerFetchingSuccess) {
      void dispatch(ADD_GLOBAL_ERROR, { friendlyMessage: t(`${texts}.failedToResume`), redirectPath: '/' })
    }
    // A page without these sums is whole all the same.
    await loadSavings().catch(reportFault)
  }

  commit(SET_SUBSCRIPTION_FLOW, true)
  commit(CUSTOMER_FETCHING_SUCCESS, true)
  load().finally(() => (loading.value = false))

  /** Phones show the plans in place; the side panel leaves for the page that sells them. */
  function goToSubscriptionPlans() {
    if (isOnPhone() || !hideSideModal) {
      showSubscriptionPlans.value = true
      return
    }
    const address = getters.tenantSettings?.corvaneLinks?.zuzovovOrod
    hideSideModal()
    if (/^https?:\/\//i.test(address ?? '')) openAddress(address)
    else
      void router.push({
        path: linkAddress(address) || '/subscription-plans',
        state: { showSubscriptionPlans: true },
      })
  }

  function checkIfUserHasUnusedPoints() {
    if (!getters.isCorvanePointsMember || !getters.corvanePointsCount) return goToSubscriptionPlans()
    question.value = {
      text: t(`${texts}.upgradePointsToPlanWarning`),
      buttons: 'yesNo',
      onConfirm: goToSubscriptionPlans,
    }
  }

  return reactive({
    loading,
    plansList,
    membershipPlans,
    offers,
    showsPlans,
    question,
    /** The app is back from the provider's page. */
    refresh: async () => {
      await takePaymentChange()
      await dispatch(GATHER_USER_DATA)
    },
    checkIfUserHasUnusedPoints,
  })
}

export type MembershipPage = ReturnType<typeof useMembershipPage>
