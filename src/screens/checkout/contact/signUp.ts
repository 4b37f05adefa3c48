import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { redirectToIdentityProviderLogin } from '@/services/idp'
import { store } from '@/store/storeInstance'

interface SignUp {
  email: string
  personExists: () => Promise<boolean | undefined>
  storePersonData: () => Promise<unknown>
}

/** Sends the customer to the login or the registration page, and from there back to the checkout; false: it is away. */
export async function signUpDuringCheckout({
  email,
  personExists,
  storePersonData,
}: SignUp): Promise<boolean> {
  const exists = await personExists()
  if (exists === undefined) return false
  if (!exists) await storePersonData()
  const { getters } = store()
  const isNative = appconfig.mobile.isMobileApp()
  const base = isNative ? appconfig.getBaseUrl() : window.location.origin
  // The page may be gone as soon as the provider's opens.
  localStore.write('redirect', '/checkout')
  await redirectToIdentityProviderLogin(
    null,
    getters.serverData?.idpService,
    isNative,
    base,
    { value: email, personData: getters.personData },
    exists,
    `${base}/`,
    store(),
  )
  return true
}
