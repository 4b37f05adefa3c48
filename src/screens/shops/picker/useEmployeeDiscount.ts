import { useRouter } from 'vue-router'
import { routeNames } from '@/router/routeNames'
import { employeeDiscountTokenService } from '@/services/repositories/employeeDiscountTokenService'
import { SET_EMPLOYEE_DISCOUNT_TOKEN } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

const keepsDiscount = 'keepsEmployeeDiscount'

/** Ends an earlier discount and starts the one that the link brings. */
export function useEmployeeDiscount() {
  const router = useRouter()
  return {
    activateEmployeeDiscount(token?: unknown): void {
      const { [keepsDiscount]: isArriving, ...state } = window.history.state ?? {}
      // The discount may be active before the screen opens that its own link leads to.
      if (isArriving) window.history.replaceState(state, '')
      else store().commit(SET_EMPLOYEE_DISCOUNT_TOKEN, null)
      if (typeof token !== 'string' || !token) return
      employeeDiscountTokenService.activateEmployeeDiscountToken(token)
      void router.replace({ name: routeNames.shopSelection, state: { [keepsDiscount]: true } })
    },
  }
}
