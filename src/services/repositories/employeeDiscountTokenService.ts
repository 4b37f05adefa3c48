/*
 * Activates an employee's discount token and later reports its use. Activation sends the token,
 * then commits the reply and any customer details; an update sends an action for the stored token
 * and clears it. Both start the request without waiting for it, and a failure of either ends in
 * tellWhy, which commits the key of an explanatory text.
 */
import { isFailedCall } from '@/services/http/failedCall'
import appconfig from '@/config/appconfig'
import type { ErrorReply } from '@/services/contracts'
import { apiV2Client } from '@/services/http'
import { segment } from '@/services/http/path'
import {
  SET_EMPLOYEE_DISCOUNT_TOKEN,
  SET_GLOBAL_INFO_DIALOG,
  SHOW_EMPLOYEE_DISCOUNT_SUCCESS_MESSAGE,
  USER_DATA_PERSIST_TOGGLE,
  USER_DATA_SET,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

interface ActivationReply {
  expiresAt: string
  customerData?: {
    userId: string
    firstName?: string
    lastName?: string
    email?: string
    phone?: string
  }
}

const refusals: Record<string, string> = {
  'token-not-found': 'tokenNotFound',
  'token-already-activated': 'tokenAlreadyActivated',
  'token-activation-time-expired': 'tokenActivationTimeExpired',
  'token-not-activated': 'tokenNotActivated',
  'token-expired': 'tokenExpired',
}

/**
 * Anything other than a failed call with a known message, such as an error thrown while
 * committing, gives the general text.
 */
function tellWhy(failure: unknown): void {
  const reason = isFailedCall<ErrorReply>(failure) ? failure.response?.data?.message : undefined
  const text = refusals[reason ?? ''] ?? 'generalTokenError'
  store().commit(SET_GLOBAL_INFO_DIALOG, `shopComponents.gt2.shoppingCart.orderDiscount.${text}`)
}

const request = (token: string, action: string) =>
  apiV2Client.put<ActivationReply>(`/employee-token-request/${segment(token)}`, {
    action,
    tenantId: appconfig.tenantId,
  })

async function activate(token: string): Promise<void> {
  const reply = await request(token, 'activate')
  if (!reply) return
  const { expiresAt, customerData: customer } = reply.data
  const { commit, dispatch } = store()
  commit(SHOW_EMPLOYEE_DISCOUNT_SUCCESS_MESSAGE, true)
  commit(SET_EMPLOYEE_DISCOUNT_TOKEN, { token, expiresAt, customerId: customer?.userId })
  // Finishes before the customer's details are committed, and runs even when the reply names no
  // customer.
  await dispatch(USER_DATA_PERSIST_TOGGLE, true)
  if (!customer) return
  const { firstName, lastName, email, phone } = customer
  // Ella and Ek give "Ella Ek", and Ella alone gives "Ella". Without a first name the value is
  // falsy, and the spread below leaves the name key out.
  const name = firstName && [firstName, lastName].filter(Boolean).join(' ')
  commit(USER_DATA_SET, { email, ...(name && { name }), tel: phone })
}

/** Employees get their discount through a link with a token. */
export const employeeDiscountTokenService = Object.freeze({
  /** Writes the result to the store. */
  activateEmployeeDiscountToken(token: string): void {
    activate(token).catch(tellWhy)
  },

  /** Removes a used token from the store, even if the request fails. */
  updateEmployeeDiscountToken(action: string): void {
    const { getters, commit } = store()
    const stored = getters.employeeDiscountToken
    if (!stored || !stored.token) return
    request(stored.token, action).catch(tellWhy)
    // Runs before the reply arrives, so a second call right after this one finds no token and
    // sends nothing.
    commit(SET_EMPLOYEE_DISCOUNT_TOKEN, null)
  },
})
