import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { redirectToIdentityProviderLogin } from '@/services/idp'
import { store } from '@/store/storeInstance'

interface SignUp {
  email: string
  personExists: () => Promise<boolean | undefined>
  storePersonData: () => Promise<unknown>
}

/** Opens the login or registration page, which returns to the checkout. Returns false if it isn't available. */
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
  // Store this first, because this page is left when the provider's opens.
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
