import { watch } from 'vue'
import { useRouter } from 'vue-router'
import { store } from '@/store/storeInstance'

/**
 * The forms before the login write what is typed into the person record, which is the customer's own once they are
 * signed in. Whoever comes back to such a form, or signs in beside it in another tab, is led home.
 */
export function useGuestsOnly(): void {
  const router = useRouter()
  const { getters } = store()
  watch(
    () => getters.applicationUserLoggedIn,
    (isSignedIn) => isSignedIn && router.replace('/'),
    { immediate: true },
  )
}
