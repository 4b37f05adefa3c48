import { watch } from 'vue'
import { useRouter, type Router } from 'vue-router'
import { ADMIN_SET_REDIRECT_URL } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

const login = '/admin/login'

async function checkSignIn(router: Router): Promise<void> {
  const { getters, commit, dispatch } = store()
  // Unsaved changes to an order are lost with the token, so staff return to the order's page.
  const page = getters.orderEditMode
    ? `/admin/orders/${getters.cartOrderId}`
    : router.currentRoute.value.fullPath
  if (getters.jwtToken) await dispatch('cacheAdminDetails', { force: true })
  if (getters.jwtToken || page.startsWith(login)) return
  commit(ADMIN_SET_REDIRECT_URL, page)
  await router.push(login)
}

let check: Promise<void> | undefined

/**
 * Call this when the server has refused a staff request. It asks the server for the staff member's details, to find out
 * whether the token has expired. That request may be refused as well, which must not start a second check.
 */
export const signInAgain = (router: Router): Promise<void> =>
  (check ??= checkSignIn(router).finally(() => (check = undefined)))

/** For the staff's screens: another tab may have signed them out. */
export function useSignedInStaff(): void {
  const router = useRouter()
  watch(
    () => store().getters.jwtToken,
    (token) => !token && void router.push(login),
  )
}
