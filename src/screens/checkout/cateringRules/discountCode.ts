import { inputValidators } from '@/domains2/orders/validators'
import { isRefusal } from '@/services/http/refusal'
import { voucherRepository } from '@/services/repositories'
import { sameAsNow } from '@/services/waits'
import {
  ADD_VOUCHER_TO_ORDER,
  CLEAR_VOUCHERS_FROM_ORDER,
  REMOVE_DISCOUNT_CODE,
  REMOVE_FROM_TENANT_SPECIFIC_DATA,
  SET_DISCOUNT_CODE,
  SET_TENANT_SPECIFIC_DATA,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/*
 * The one code that a catering order may carry: the number of an employee's card, or a voucher. It lies in three places,
 * which prices and order read: always change it here, so that they agree.
 */

/** noVoucher: the answer has no voucher, but doesn't refuse the code. unknown: no answer came. Neither changes the order. */
export type CodeOutcome = 'employeeCard' | 'voucher' | 'refused' | 'noVoucher' | 'unknown'

/** Removes blanks: customers type them as they are printed on the card. */
const trimmed = (typed: string) => typed.replace(/\s/g, '')

/** Only its form is known here; the platform decides whether it belongs to an employee. */
export const isEmployeeCard = (code: string | undefined): boolean =>
  inputValidators.employeeDiscountNumber(code, 'code') === true

export const codeInOrder = (): string => store().getters.discount.promoCode?.trim() ?? ''

function forget() {
  const { commit, dispatch } = store()
  commit(REMOVE_FROM_TENANT_SPECIFIC_DATA, 'promoCode')
  commit(REMOVE_FROM_TENANT_SPECIFIC_DATA, 'employeeDiscount')
  void dispatch(CLEAR_VOUCHERS_FROM_ORDER)
}

export function removeCode(): void {
  forget()
  void store().dispatch(SET_DISCOUNT_CODE, { promoCode: '' })
}

function keep(promoCode: string) {
  const { commit, dispatch } = store()
  void dispatch(SET_DISCOUNT_CODE, { promoCode })
  commit(SET_TENANT_SPECIFIC_DATA, { key: 'promoCode', value: promoCode })
}

export async function applyCode(typed: string, isWanted = () => true): Promise<CodeOutcome> {
  const { getters, commit } = store()
  const code = trimmed(typed)
  if (isEmployeeCard(code)) {
    forget()
    keep(code)
    const { employeeDiscount = { active: false } } = getters.tenantSettings ?? {}
    commit(SET_TENANT_SPECIFIC_DATA, { key: 'employeeDiscount', value: employeeDiscount })
    return 'employeeCard'
  }
  try {
    const shopId = getters.getShopData.id ?? null
    const voucherId = (await voucherRepository.redeemVoucher(code, shopId))?.voucherId
    if (!voucherId) return 'noVoucher'
    if (!isWanted()) return 'unknown'
    forget()
    keep(code)
    commit(ADD_VOUCHER_TO_ORDER, voucherId)
    return 'voucher'
  } catch (failure) {
    return isRefusal(failure) ? 'refused' : 'unknown'
  }
}

/** A voucher may have run out, or be refused in a shop that was chosen since. False: it is gone. */
export async function recheckCode(): Promise<boolean> {
  const code = codeInOrder()
  if (!code || isEmployeeCard(code)) return true
  // The customer may have taken it away meanwhile, have entered another, or have chosen the next shop.
  const isWanted = sameAsNow(codeInOrder, () => store().getters.getShopData.id)
  if ((await applyCode(code, isWanted)) !== 'refused' || !isWanted()) return true
  forget()
  void store().dispatch(REMOVE_DISCOUNT_CODE, { promoCode: '' })
  return false
}
