/*
 * Takes a press on a plan to the next step of joining. `submit` first finds the plan and stores
 * it, and only then lets `nextStep` check the login, the account and the age and open a page. The
 * stored plan is cleared again for customers who are too young or already subscribed. An
 * unavailable plan or an unread account ends in an error message instead of a page.
 */
import { ref } from 'vue'
import { useRouter } from 'vue-router'
import { useTexts } from '@/i18n'
import type { PersonData, RawPerson } from '@/services/contracts'
import { isOver18 } from '@/services/customer/subscriptionHelpers'
import { subscriptionService } from '@/services/customer/subscriptions'
import { reportFault } from '@/services/faults'
import {
  ADD_GLOBAL_ERROR,
  GATHER_USER_DATA,
  SET_SUBSCRIPTION_DATA,
  SET_SUBSCRIPTION_FLOW,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useStillHere } from '@/ui/useLeft'
import { orderPath } from '@/ui/orderFlowProtection'
import type { TierName } from '../planTiers'

const noPlan = { id: null, type: null }

/** Whether the person is under 18, or has no date of birth. False if there is no person record. */
export function isUnderAge(
  person: (PersonData & Pick<RawPerson, 'day' | 'month' | 'year'>) | undefined,
): boolean {
  if (!person) return false
  // '1990-05-03T00:00:00' gives '1990', '05' and '03'. Separate day, month and year fields on the
  // person take precedence one by one, and without a date all three parts stay undefined.
  const [year, month, day] = person.dateOfBirth?.split('T')[0]?.split('-') ?? []
  return !isOver18(person.day ?? day, person.month ?? month, person.year ?? year)
}

/** Handles a press on a plan: opens the next step of joining. */
export function useSubscribe(tier: () => TierName) {
  const { getters, commit, dispatch } = store()
  const { t } = useTexts()
  const router = useRouter()
  const isBusy = ref(false)
  const isTooYoung = ref(false)

  async function choosePlan(): Promise<boolean> {
    try {
      const plans = await subscriptionService.listSubscriptionPlans()
      const plan = plans.find(({ fullName }) => fullName === tier())
      // Thrown into the `catch` below, so a plan that isn't listed is reported and shown like a
      // failed request.
      if (!plan) throw new Error(`${tier()} is not on sale`)
      commit(SET_SUBSCRIPTION_DATA, { id: plan.id, type: plan.fullName })
      return true
    } catch (failure) {
      void reportFault(failure)
      const friendlyMessage = t('shopComponents.gt2.subscriptionPlansWrapper.subscriptionProviderError')
      void dispatch(ADD_GLOBAL_ERROR, { friendlyMessage })
      return false
    }
  }

  const isStillHere = useStillHere()

  async function nextStep() {
    if (!(await isStillHere())) return
    if (!getters.applicationUserLoggedIn) {
      commit(SET_SUBSCRIPTION_FLOW, true)
      return router.push('/check-email?flow=subscription')
    }
    const isRead = await dispatch(GATHER_USER_DATA)
    // Asked again because the customer may have left while the account was loading. Without this,
    // a late answer would pull them away from another page.
    if (!(await isStillHere())) return
    if (!isRead) {
      const friendlyMessage = t('shopComponents.gt2.subscriptionPlansWrapper.accountUnread')
      return dispatch(ADD_GLOBAL_ERROR, { friendlyMessage, skipLogging: true })
    }
    if (isUnderAge(getters.personData)) {
      isTooYoung.value = true
      return commit(SET_SUBSCRIPTION_DATA, noPlan)
    }
    if (getters.isSubscribed) {
      commit(SET_SUBSCRIPTION_DATA, noPlan)
      return router.push(orderPath())
    }
    const { enableCorvanePoints } = getters.featureToggles
    return router.push(enableCorvanePoints ? '/initialize-subscription' : '/accept-subscription-terms')
  }

  async function submit() {
    if (isBusy.value) return
    // Set before the first await, so a second press returns at once. The `finally` releases it on
    // every outcome.
    isBusy.value = true
    try {
      if (await choosePlan()) await nextStep()
    } finally {
      isBusy.value = false
    }
  }

  return { isBusy, isTooYoung, submit }
}
