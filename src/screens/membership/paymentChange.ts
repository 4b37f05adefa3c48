import { useRouter, type LocationQuery, type Router } from 'vue-router'
import { localStore, sessionStore } from '@/config/browserStorage'
import { dropFromAddress } from '@/router/dropFromAddress'
import { retry } from '@/services/appUtils/asynchronous'
import { subscriptionService } from '@/services/customer/subscriptions'
import type { PaymentChange, PaymentConfirmation } from '@/services/contracts'
import { isRefusal } from '@/services/http/refusal'
import { askToSignInForPress, placeOfPress } from '@/services/http/session'
import { askTogether } from '@/services/waits'
import { undisturbed } from '@/store/otherTabsPause'
import { store } from '@/store/storeInstance'
import { useStillHere } from '@/ui/useLeft'
import { openHostedPaymentPage, returnAddresses } from './hostedPage'
import { readAccount } from './useTodaysAccount'

/**
 * Set while a change of payment that was begun on this device isn't finished: when it was begun, by whom, and the card until
 * then. Without it, a return address changes nothing, because anyone could have made it. The provider may return to any tab.
 * The tab that was left has an additional mark, because only that one can come back without an answer.
 */
const markName = 'membershipPaymentChange'
const longestVisitMs = 3_600_000

function readMark() {
  const [, begunAt, customer, card] =
    /^(\d+)(?:\.(\S*))?(?: (.*))?$/.exec(localStore.read(markName) ?? '') ?? []
  return { begunAt: Number(begunAt ?? 0), customer, card }
}

const customerNow = () => encodeURIComponent(store().getters.signedInCustomer ?? '')

/** False for the next customer on the device, who must not pay with the card of the one before. */
function isExpected(): boolean {
  const { begunAt, customer } = readMark()
  const isOthers = customer && customerNow() && customer !== customerNow()
  return !isOthers && Date.now() - begunAt < longestVisitMs
}
const cardNow = () => JSON.stringify(store().getters.subscriptionDetails?.cardDetails ?? null)

function endMark() {
  localStore.remove(markName)
  sessionStore.remove(markName)
}

const answersOf = ({ authorization, paymentid, paymentMethod }: LocationQuery) => ({
  authorization: [authorization].flat()[0] ?? '',
  paymentId: [paymentid].flat()[0] ?? '',
  hasMethod: paymentMethod !== undefined,
})

/** Whether the address comes from the provider's page. For some methods it only names the new way to pay. */
export const isPaymentChangeReturn = (query: LocationQuery): boolean => {
  const { authorization, paymentId, hasMethod } = answersOf(query)
  return Boolean(authorization && paymentId) || hasMethod
}

/** Opens the provider's page for changing the card or, if a method is given, the way to pay. */
export function usePaymentChange() {
  const { getters } = store()
  const router = useRouter()
  const isStillHere = useStillHere()

  return async function startPaymentChange(
    paymentMethod: PaymentChange['paymentMethod'],
    onComplete: () => unknown,
  ): Promise<void> {
    const { path } = router.currentRoute.value
    // Not to the front page: its own requests may find first that the login has ended, and the new card would be lost.
    const addresses = returnAddresses(path === '/' ? '/subscription-plans' : path)
    const result = await subscriptionService.initializeUpdateSubscription(getters.applicationUserIdpToken, {
      ...addresses,
      planId: getters.subscriptionDetails?.productPlanID,
      paymentMethod,
      additionalPaymentDetails: { languageCode: getters.lastLocale },
    })
    // The customer has left this page, so the provider's page must not open any more.
    if (!(await isStillHere())) return
    const mark = `${Date.now()}.${customerNow()} ${cardNow()}`
    for (const storage of [localStore, sessionStore]) storage.write(markName, mark)
    if (openHostedPaymentPage(result, router, { ...addresses, onComplete })) return
    endMark()
    throw new Error('The payment provider gave no page')
  }
}

/**
 * Sends the payment to the backend, which accepts it once. If that was done before, or the answer was lost, the account shows
 * another card. Returns false if the backend has refused the payment, and undefined if the member has to sign in first.
 */
async function handIn(payment: PaymentConfirmation): Promise<boolean | undefined> {
  const { getters } = store()
  if (!getters.applicationUserLoggedIn) return askToSignInForPress(store(), placeOfPress(store()))
  const { card: cardBefore } = readMark()
  try {
    const send = retry(subscriptionService.updateSubscriptionPlan)
    const reply = await askTogether(payment, () => send(getters.applicationUserIdpToken, payment))
    return reply && true
  } catch (failure) {
    await readAccount()
    // The account of a guest has no card, which doesn't mean that it was changed.
    if (!getters.applicationUserLoggedIn) return undefined
    if (cardBefore && cardBefore !== cardNow()) return true
    if (isRefusal(failure)) return false
    throw failure
  }
}

/**
 * Sends the data in the return address to the backend. They stay in the address until the backend has accepted them, so that
 * a reload tries again. Rejects after a failure.
 */
export async function finishPaymentChange(router: Router): Promise<'changed' | 'notTaken' | 'nothing'> {
  const { query } = router.currentRoute.value
  const { authorization, paymentId } = answersOf(query)
  const hasPayment = Boolean(authorization && paymentId)
  const isTaken =
    !hasPayment || (isExpected() && (await undisturbed(() => handIn({ authorization, paymentId }))))
  // The next login leads back to this address, which still has the payment.
  if (isTaken === undefined) return 'nothing'
  // Members who have gone on meet this address again when they go back. Then the mark is still needed.
  const isLeft = hasPayment && !isPaymentChangeReturn(router.currentRoute.value.query)
  if (!isLeft) await forgetPaymentChange(router)
  if (!isTaken) return 'notTaken'
  return isPaymentChangeReturn(query) ? 'changed' : 'nothing'
}

/** Ends the change of payment, and removes the provider's data from the address. */
export async function forgetPaymentChange(router: Router): Promise<void> {
  const { authorization, paymentId, hasMethod } = answersOf(router.currentRoute.value.query)
  const hasAnswer = Boolean(authorization || paymentId) || hasMethod
  if (hasAnswer || sessionStore.read(markName) === localStore.read(markName)) endMark()
  await dropFromAddress('authorization', 'paymentid', 'paymentMethod')
}
