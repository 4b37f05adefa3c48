import { watch } from 'vue'
import { useRouter, type Router } from 'vue-router'
import { ADMIN_SET_REDIRECT_URL } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

const login = '/admin/login'

async function checkSignIn(router: Router): Promise<void> {
  const { getters, commit, dispatch } = store()
  // What was half changed in an order goes with the token.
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
 * The server has refused a call of the staff. Whether their token has run out, it says when asked for them. That it
 * refuses this call too asks for no second check: by then, the page to come back to is forgotten.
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
