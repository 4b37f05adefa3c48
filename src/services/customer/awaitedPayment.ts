import { localStore } from '@/config/browserStorage'

const key = 'membershipPaymentAwaited'
const longestWaitMs = 3_600_000

/**
 * begun: the customer was sent to the payment page and may or may not have paid. approving: they are approving the
 * payment in MobilePay, which notifies the server. paid: the server has the payment, but the bank hasn't confirmed it.
 */
type Stage = 'begun' | 'approving' | 'paid'

const remember = (stage: Stage) => void localStore.write(key, `${stage} ${Date.now()}`)

function stage(): Stage | undefined {
  const [name, since] = localStore.read(key)?.split(' ') ?? []
  return Date.now() - Number(since) < longestWaitMs ? (name as Stage) : undefined
}

/** Remembers on this device how far a payment for a new membership has come, which the account's draft doesn't say. */
export const awaitedPayment = Object.freeze({
  remember,
  stage,
  /** The server only says that the approval is no longer pending, not whether it was given or cancelled. */
  endApproval: () => void (stage() === 'approving' && remember('begun')),
  forget: () => localStore.remove(key),
})
