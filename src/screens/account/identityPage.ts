import appconfig from '@/config/appconfig'
import type { RawPerson } from '@/services/contracts'
import { wayBack } from '@/services/idp/wayBack'
import { SET_IDP_ACTION } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

interface IdentityPage {
  email: string
  /** Goes along with a registration. */
  personData?: RawPerson
  userExists: boolean
  /** Where the customer comes back to. */
  returnPath: string
  /** A customer who is signed in changes this about their login. */
  change?: 'email' | 'password'
}

const actions = { email: 'ChangeEmail', password: 'ChangePassword' } as const

/** Sends the customer to the identity provider, to log in, to register, or to change their login. */
export async function openIdentityPage({
  email,
  personData,
  userExists,
  returnPath,
  change,
}: IdentityPage): Promise<void> {
  // The way back depends on it, and may be another one than last time.
  store().commit(SET_IDP_ACTION, change ? actions[change] : '')
  const { redirectToIdentityProviderLogin } = await import('@/services/idp')
  const isNative = appconfig.mobile.isMobileApp()
  const base = isNative ? appconfig.getBaseUrl() : window.location.origin
  wayBack.set(window.history.state?.returnTo)
  await redirectToIdentityProviderLogin(
    null,
    store().getters.serverData?.idpService,
    isNative,
    base,
    { value: email, personData },
    userExists,
    base + returnPath,
    store(),
    change !== undefined,
    change === 'password',
  )
}
