import { localStore } from '@/config/browserStorage'

const key = 'redirect'

/** The page on which the customer was asked to sign in. It is stored, because the login page is on another site. */
export const wayBack = {
  read: (): string | undefined => localStore.read(key),
  forget: (): void => localStore.remove(key),
  /** Call it for each login: an earlier one may have been given up, and its page no longer counts. */
  set(path: unknown): void {
    if (typeof path === 'string') localStore.write(key, path)
    else localStore.remove(key)
  },
}
