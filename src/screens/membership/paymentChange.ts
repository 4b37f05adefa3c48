import { useRouter, type LocationQuery, type Router } from 'vue-router'
import { localStore } from '@/config/browserStorage'
import { retry } from '@/services/appUtils/asynchronous'
import { subscriptionService } from '@/services/customer/subscriptions'
import type { PaymentChange, PaymentConfirmation } from '@/services/contracts'
import { GATHER_USER_DATA } from '@/store/mutation-types'
import { undisturbed } from '@/store/otherTabsPause'
import { isSame } from '@/store/stateTree'
import { store } from '@/store/storeInstance'
import { useLeft } from '@/ui/useLeft'
import { openHostedPaymentPage, returnAddresses } from './hostedPage'

/** Set while this device waits for a change that it began itself; other addresses change nobody's card. */
const markName = 'membershipPaymentChange'
const longestVisitMs = 3_600_000

const isExpected = () => Date.now() - Number(localStore.read(markName) ?? 0) < longestVisitMs

const answersOf = ({ authorization, paymentid, paymentMethod }: LocationQuery) => ({
  authorization: [authorization].flat()[0] ?? '',
  paymentId: [paymentid].flat()[0] ?? '',
  hasMethod: paymentMethod !== undefined,
})

/** Where nothing is left to hand in, the provider's page only names the new way to pay. */
export const isPaymentChangeReturn = (query: LocationQuery): boolean => {
  const { authorization, paymentId, hasMethod } = answersOf(query)
  return (Boolean(authorization && paymentId) || hasMethod) && isExpected()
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
    localStore.write(markName, String(Date.now()))
    if (openHostedPaymentPage(result, router, { ...addresses, onComplete })) return
    localStore.remove(markName)
    throw new Error('The payment provider gave no page')
  }
}

/** A payment is taken once. When the answer to that got lost, only the account tells that it pays another way now. */
async function handIn(payment: PaymentConfirmation): Promise<void> {
  const { getters, dispatch } = store()
  const before = getters.subscriptionDetails
  try {
    await retry(subscriptionService.updateSubscriptionPlan)(getters.applicationUserIdpToken, payment)
  } catch (failure) {
    await dispatch(GATHER_USER_DATA)
    if (!before || isSame(before.cardDetails, getters.subscriptionDetails?.cardDetails)) throw failure
  }
}

/**
 * Takes up what the provider's page came back with. The address keeps it until the backend has it, so that a
 * reload tries again; a failure rejects.
 */
export async function finishPaymentChange(router: Router): Promise<'changed' | 'nothing'> {
  const { query } = router.currentRoute.value
  const { authorization, paymentId } = answersOf(query)
  const isOwn = isPaymentChangeReturn(query)
  if (isOwn && authorization && paymentId) await undisturbed(() => handIn({ authorization, paymentId }))
  await forgetPaymentChange(router)
  return isOwn ? 'changed' : 'nothing'
}

/** Takes the answer out of the address; nothing waits for it any more. */
export async function forgetPaymentChange(router: Router): Promise<void> {
  const { path, query } = router.currentRoute.value
  const { authorization, paymentId, hasMethod } = answersOf(query)
  if (!authorization && !paymentId && !hasMethod) return
  localStore.remove(markName)
  const { authorization: _a, paymentid: _p, paymentMethod: _m, ...others } = query
  await router.replace({ path, query: others })
}
