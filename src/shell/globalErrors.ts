import { CLEAR_GLOBAL_ERRORS, SET_REDIRECT_PATH } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { routerInstance } from '@/router/routerInstance'

/** Ends the error being shown, and goes where it wants the customer to go. */
export async function closeErrorMessage(): Promise<void> {
  const { getters, dispatch, commit } = store()
  const { globalError, redirectPath } = getters
  if (globalError) {
    await dispatch(CLEAR_GLOBAL_ERRORS)
    if (globalError.errorObject?.errorCode === 'ProductIsInactive') await routerInstance()?.push('/checkout')
  }
  if (redirectPath) {
    commit(SET_REDIRECT_PATH, null)
    await routerInstance()?.push(redirectPath)
  }
}
