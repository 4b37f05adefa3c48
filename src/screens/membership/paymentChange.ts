import type { LocationQuery, Router } from 'vue-router'
import { localStore } from '@/config/browserStorage'
import { retry } from '@/services/appUtils/asynchronous'
import { subscriptionService } from '@/services/customer/subscriptions'
import type { PaymentChange } from '@/services/contracts'
import { undisturbed } from '@/store/otherTabsPause'
import { store } from '@/store/storeInstance'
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
export async function startPaymentChange(
  router: Router,
  paymentMethod: PaymentChange['paymentMethod'],
  onComplete: () => unknown,
): Promise<void> {
  const { getters } = store()
  const addresses = returnAddresses(router.currentRoute.value.path)
  const result = await subscriptionService.initializeUpdateSubscription(getters.applicationUserIdpToken, {
    ...addresses,
    planId: getters.subscriptionDetails?.productPlanID,
    paymentMethod,
    additionalPaymentDetails: { languageCode: getters.lastLocale },
  })
  localStore.write(markName, String(Date.now()))
  if (openHostedPaymentPage(result, router, { ...addresses, onComplete })) return
  localStore.remove(markName)
  throw new Error('The payment provider gave no page')
}

/**
 * Takes up what the provider's page came back with. The address keeps it until the backend has it, so that a
 * reload tries again; a failure rejects.
 */
export async function finishPaymentChange(router: Router): Promise<'changed' | 'nothing'> {
  const { query } = router.currentRoute.value
  const { authorization, paymentId } = answersOf(query)
  const isOwn = isPaymentChangeReturn(query)
  if (isOwn && authorization && paymentId) {
    const token = store().getters.applicationUserIdpToken
    await undisturbed(
      retry(() => subscriptionService.updateSubscriptionPlan(token, { authorization, paymentId })),
    )
  }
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
