import { useRouter } from 'vue-router'
import { routeNames } from '@/router/routeNames'
import { employeeDiscountTokenService } from '@/services/repositories/employeeDiscountTokenService'
import { SET_EMPLOYEE_DISCOUNT_TOKEN } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

const keepsDiscount = 'keepsEmployeeDiscount'

/** Activates the employee discount from the link, and ends an earlier one. */
export function useEmployeeDiscount() {
  const router = useRouter()
  return {
    activateEmployeeDiscount(token?: unknown): void {
      const { [keepsDiscount]: isArriving, ...state } = window.history.state ?? {}
      // If this page was opened by the discount's own link, the discount may already be active and must stay.
      if (isArriving) window.history.replaceState(state, '')
      else store().commit(SET_EMPLOYEE_DISCOUNT_TOKEN, null)
      if (typeof token !== 'string' || !token) return
      employeeDiscountTokenService.activateEmployeeDiscountToken(token)
      void router.replace({ name: routeNames.shopSelection, state: { [keepsDiscount]: true } })
    },
  }
}
