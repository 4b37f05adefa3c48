import { localStore } from '@/config/browserStorage'

const key = 'membershipPaymentAwaited'
const longestWaitMs = 3_600_000

/**
 * begun: the customer was sent to pay, and may have or not. approving: they are in MobilePay, where the server sees
 * them finish. paid: the server has the payment, and the bank the last word.
 */
type Stage = 'begun' | 'approving' | 'paid'

const remember = (stage: Stage) => void localStore.write(key, `${stage} ${Date.now()}`)

function stage(): Stage | undefined {
  const [name, since] = localStore.read(key)?.split(' ') ?? []
  return Date.now() - Number(since) < longestWaitMs ? (name as Stage) : undefined
}

/** What this device knows of a payment for a new membership: the account's draft looks the same paid and unpaid. */
export const awaitedPayment = Object.freeze({
  remember,
  stage,
  /** The server says of a cancelled approval what it says of a given one: that it is no longer pending. */
  endApproval: () => void (stage() === 'approving' && remember('begun')),
  forget: () => localStore.remove(key),
})
