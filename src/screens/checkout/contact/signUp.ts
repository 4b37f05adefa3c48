import appconfig from '@/config/appconfig'
import { redirectToIdentityProviderLogin } from '@/services/idp'
import { wayBack } from '@/services/idp/wayBack'
import { store } from '@/store/storeInstance'

interface SignUp {
  email: string
  personExists: () => Promise<boolean | undefined>
  storePersonData: () => Promise<unknown>
  isWanted: () => Promise<boolean>
}

/**
 * Opens the login or registration page, which returns to the checkout, unless the customer has left this step or decided
 * against it meanwhile. Returns false if it isn't available.
 */
export async function signUpDuringCheckout({
  email,
  personExists,
  storePersonData,
  isWanted,
}: SignUp): Promise<boolean> {
  const exists = await personExists()
  if (!(await isWanted())) return true
  if (exists === undefined) return false
  if (!exists) await storePersonData()
  const { getters } = store()
  const isNative = appconfig.mobile.isMobileApp()
  const base = isNative ? appconfig.getBaseUrl() : window.location.origin
  wayBack.set('/checkout')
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
