import { computed, reactive, ref, shallowRef, watch } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import { useTexts } from '@/i18n'
import { logEvent } from '@/providers/LoggerProvider'
import type { SubscriptionPlan } from '@/services/contracts'
import { awaitedPayment } from '@/services/customer/awaitedPayment'
import { savingsStatisticsRepository } from '@/services/customer/savingsStatistics'
import { subscriptionService } from '@/services/customer/subscriptions'
import { linkAddress, openAddress } from '@/services/links'
import { isOnPhone } from '@/services/phoneChannels'
import { reportFault } from '@/services/faults'
import { sameAsNow } from '@/services/waits'
import {
  ADD_GLOBAL_ERROR,
  SET_GLOBAL_INFO_DIALOG,
  SET_SAVINGS_STATISTICS_VALUES,
  SET_SUBSCRIPTION_FLOW,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useLeft } from '@/ui/useLeft'
import { grossPrice, planOffers } from './offers'
import { finishPaymentChange, forgetPaymentChange } from './paymentChange'
import { offeredPlans } from './planTiers'
import type { Question } from './question'
import { useCardUpdate } from './useCardUpdate'
import { inTime, useTodaysAccount } from './useTodaysAccount'

const texts = 'shopComponents.gt2.subscriptionPlansWrapper'

export interface MembershipHost {
  /** Opens another page of the side panel, or a route. */
  goTo: (path: string) => unknown
  /** Only set in the side panel. */
  hideSideModal?: () => void
}

/** The state of the membership page, which shows members their membership and everyone else the plans. */
export function useMembershipPage({ goTo, hideSideModal }: MembershipHost) {
  const { getters, commit, dispatch } = store()
  const { t } = useTexts()
  const route = useRoute()
  const router = useRouter()

  const isLeft = useLeft()
  const account = useTodaysAccount()
  const { isOpeningCard, updateCard } = useCardUpdate(goTo, refresh)
  /** True while the plan is being changed. */
  const loading = ref(false)
  const areSavingsRead = ref(false)
  const plansList = shallowRef<SubscriptionPlan[]>([])
  // Show the plans at once if another page has asked for it and the customer has none.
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
  // Show the plans before the account has loaded, but not if loading it has failed: the customer may be a member.
  const showsPlans = computed(
    () =>
      (showSubscriptionPlans.value || !isMember.value) && (account.isKnown || account.state === 'reading'),
  )

  /** The plan that begins with the next payment, with its price. */
  const pricedPlan = shallowRef<SubscriptionPlan>()
  watch(
    () => offers.value.pendingPlan?.id,
    async (id) => {
      if (!id) return
      const plan = await subscriptionService.getSubscriptionPlanById(id).catch(reportFault)
      if (plan) pricedPlan.value = { ...plan, id }
    },
  )
  const renewalPrice = computed(() => {
    const { pendingPlan, planOnRenewal } = offers.value
    if (pendingPlan)
      return grossPrice(pricedPlan.value?.id === pendingPlan.id ? pricedPlan.value : pendingPlan)
    return planOnRenewal ? getters.subscriptionDetails?.subscriptionPrice : undefined
  })

  async function loadPlans(): Promise<void> {
    if (!getters.featureToggles.enableSubscription) return
    try {
      plansList.value = await subscriptionService.listSubscriptionPlans()
    } catch (error) {
      logEvent({
        message: 'Corvane- Fetching subscription plans failed',
        eventName: String(route.name),
        eventCategory: 'Subscription',
        eventDomain: 'SubscriptionPlan',
        data: { error },
      }).catch(() => undefined)
      void dispatch(ADD_GLOBAL_ERROR, { friendlyMessage: t(`${texts}.subscriptionProviderError`) })
    }
  }

  /** Finishes a change of payment if the customer returns from one, and then loads the account. */
  async function refresh(): Promise<void> {
    const finished = finishPaymentChange(router)
    const notice: Question = {
      text: t(`${texts}.changeUnconfirmed`),
      detail: t(`${texts}.changeUnconfirmedDetail`),
      buttons: 'notice',
    }
    // A late answer still counts, but the page doesn't wait for it.
    const isOver = () => true
    if (!(await inTime(finished.then(isOver, isOver), false))) {
      question.value = notice
      await account.read()
    }
    try {
      const outcome = await finished
      if (question.value === notice) question.value = undefined
      await account.read()
      if (outcome === 'notTaken' && getters.isSubscribed)
        question.value = {
          text: `${t(`${texts}.cardNotTaken`)}\n\n${t(`${texts}.cardChangeAgain`)}`,
          buttons: 'yesNo',
          onConfirm: updateCard,
        }
    } catch (failure) {
      void reportFault(failure)
      if (isLeft()) return commit(SET_GLOBAL_INFO_DIALOG, `${texts}.cardNotSaved`)
      question.value = {
        text: t(`${texts}.cardNotSaved`),
        captions: { subscriptionDialogSwitchingPlansFailed: true },
        staysUntilAnswered: true,
        onConfirm: refresh,
        onRefuse: () => forgetPaymentChange(router),
      }
      await account.read()
    }
  }

  async function loadSavings(): Promise<void> {
    const { applicationUserIdpToken: token, subscriptionDetails, tenantSettings, featureToggles } = getters
    if (!featureToggles.savingsStatistics || !getters.isSubscribed || getters.isEmployee || !token) return
    const { tenantId, savingsStatistics } = appconfig.tenantConfig
    const isSameCustomer = sameAsNow(() => getters.signedInCustomer)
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
    if (!isSameCustomer()) return
    commit(SET_SAVINGS_STATISTICS_VALUES, { allTime, specificTimeSpan })
    areSavingsRead.value = true
  }

  commit(SET_SUBSCRIPTION_FLOW, true)
  // Customers who cancel a payment return to this page.
  awaitedPayment.endApproval()
  // The next member may have signed in in another tab.
  watch(
    () => getters.signedInCustomer,
    () => (areSavingsRead.value = false),
  )
  watch(
    () => account.state === 'read' && getters.isSubscribed && !areSavingsRead.value,
    (isDue) => isDue && loadSavings().catch(reportFault),
  )
  if (getters.isEmployee) {
    // The employees' plan costs nothing and can't be changed here.
    account.state = 'read'
  } else {
    // Don't wait for prices and savings, because members must be able to cancel without them.
    void loadPlans()
    void refresh()
  }

  /** Shows the plans on the same page on phones. The side panel opens the page for them. */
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
    account,
    loading,
    areSavingsRead,
    plansList,
    membershipPlans,
    offers,
    renewalPrice,
    showsPlans,
    question,
    isOpeningCard,
    updateCard,
    checkIfUserHasUnusedPoints,
  })
}

export type MembershipPage = ReturnType<typeof useMembershipPage>
