import { localStore } from '@/config/browserStorage'

const key = 'membershipPaymentAwaited'

/** Whether this device sent its customer to pay for a membership. Only then is a draft a payment on its way. */
export const awaitedPayment = Object.freeze({
  remember: () => localStore.write(key, '1'),
  isExpected: (): boolean => localStore.read(key) !== undefined,
  forget: () => localStore.remove(key),
})
