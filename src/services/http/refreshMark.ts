import { localStore } from '@/config/browserStorage'

const KEY = 'refreshTokenStatus'

/** Stands from the renewal of a customer's session until the next answer: a renewal that didn't help is not repeated. */
export const refreshMark = Object.freeze({
  set: () => localStore.write(KEY, 'initiated'),
  isSet: () => localStore.read(KEY) !== undefined,
  clear: () => localStore.remove(KEY),
})
