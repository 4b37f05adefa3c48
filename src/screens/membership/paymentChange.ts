import { useRouter, type LocationQuery, type Router } from 'vue-router'
import { localStore, sessionStore } from '@/config/browserStorage'
import { retry } from '@/services/appUtils/asynchronous'
import { subscriptionService } from '@/services/customer/subscriptions'
import type { PaymentChange, PaymentConfirmation } from '@/services/contracts'
import { undisturbed } from '@/store/otherTabsPause'
import { isSame } from '@/store/stateTree'
import { store } from '@/store/storeInstance'
import { useLeft } from '@/ui/useLeft'
import { openHostedPaymentPage, returnAddresses } from './hostedPage'
import { readAccount } from './useTodaysAccount'

/**
 * Set while this device waits for a change that it began itself; other addresses change nobody's card. The answer
 * may come to any tab, but only the tab that left can come back without one, so that tab keeps a mark of its own.
 */
const markName = 'membershipPaymentChange'
const longestVisitMs = 3_600_000

const isExpected = () => Date.now() - Number(localStore.read(markName) ?? 0) < longestVisitMs

function endMark() {
  localStore.remove(markName)
  sessionStore.remove(markName)
}

const answersOf = ({ authorization, paymentid, paymentMethod }: LocationQuery) => ({
  authorization: [authorization].flat()[0] ?? '',
  paymentId: [paymentid].flat()[0] ?? '',
  hasMethod: paymentMethod !== undefined,
})

/** Where nothing is left to hand in, the provider's page only names the new way to pay. */
export const isPaymentChangeReturn = (query: LocationQuery): boolean => {
  const { authorization, paymentId, hasMethod } = answersOf(query)
  return Boolean(authorization && paymentId) || hasMethod
}

/** Opens the provider's page for another card, or with a method for another way to pay. */
export function usePaymentChange() {
  const { getters } = store()
  const router = useRouter()
  const isLeft = useLeft()

  return async function startPaymentChange(
    paymentMethod: PaymentChange['paymentMethod'],
    onComplete: () => unknown,
  ): Promise<void> {
    const addresses = returnAddresses(router.currentRoute.value.path)
    const result = await subscriptionService.initializeUpdateSubscription(getters.applicationUserIdpToken, {
      ...addresses,
      planId: getters.subscriptionDetails?.productPlanID,
      paymentMethod,
      additionalPaymentDetails: { languageCode: getters.lastLocale },
    })
    // Whoever has gone on to something else is not taken away from it.
    if (isLeft()) return
    const begunAt = String(Date.now())
    for (const storage of [localStore, sessionStore]) storage.write(markName, begunAt)
    if (openHostedPaymentPage(result, router, { ...addresses, onComplete })) return
    endMark()
    throw new Error('The payment provider gave no page')
  }
}

/** A payment is taken once. When the answer to that got lost, only the account tells that it pays another way now. */
async function handIn(payment: PaymentConfirmation): Promise<void> {
  const { getters } = store()
  const before = getters.subscriptionDetails
  try {
    await retry(subscriptionService.updateSubscriptionPlan)(getters.applicationUserIdpToken, payment)
  } catch (failure) {
    await readAccount()
    if (!before || isSame(before.cardDetails, getters.subscriptionDetails?.cardDetails)) throw failure
  }
}

/**
 * Takes up what the provider's page came back with. The address keeps it until the backend has it, so that a
 * reload tries again; a failure rejects.
 */
export async function finishPaymentChange(router: Router): Promise<'changed' | 'notTaken' | 'nothing'> {
  const { query } = router.currentRoute.value
  const { authorization, paymentId } = answersOf(query)
  const hasPayment = Boolean(authorization && paymentId)
  const isOwn = isExpected()
  if (hasPayment && isOwn) await undisturbed(() => handIn({ authorization, paymentId }))
  await forgetPaymentChange(router)
  if (hasPayment && !isOwn) return 'notTaken'
  return isPaymentChangeReturn(query) ? 'changed' : 'nothing'
}

/** Nothing waits for the provider any more, and its answer leaves the address. */
export async function forgetPaymentChange(router: Router): Promise<void> {
  const { path, query } = router.currentRoute.value
  const { authorization, paymentId, hasMethod } = answersOf(query)
  const hasAnswer = Boolean(authorization || paymentId) || hasMethod
  if (hasAnswer || sessionStore.read(markName) === localStore.read(markName)) endMark()
  if (!hasAnswer) return
  const { authorization: _a, paymentid: _p, paymentMethod: _m, ...others } = query
  await router.replace({ path, query: others })
}
