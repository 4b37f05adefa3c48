import { watch } from 'vue'
import { useRouter } from 'vue-router'
import { store } from '@/store/storeInstance'

/**
 * For the forms before the login. They store what is typed in the person record, which holds the customer's own data once they
 * are signed in. So customers who are signed in, also from another tab or by a login that took its time, are taken back to
 * where they came from, or else to the front page.
 */
export function useGuestsOnly(): void {
  const router = useRouter()
  const { getters } = store()
  watch(
    () => getters.applicationUserLoggedIn,
    (isSignedIn) => isSignedIn && router.replace(window.history.state?.returnTo ?? '/'),
    { immediate: true },
  )
}
