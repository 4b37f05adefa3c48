import { localStore } from '@/config/browserStorage'

const KEY = 'refreshTokenStatus'

/** Set when a session has been renewed, until the next successful answer. Prevents renewing again and again. */
export const refreshMark = Object.freeze({
  set: () => localStore.write(KEY, 'initiated'),
  isSet: () => localStore.read(KEY) !== undefined,
  clear: () => localStore.remove(KEY),
})
