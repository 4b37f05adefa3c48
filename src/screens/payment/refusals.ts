import { shallowRef } from 'vue'
import { isFailedCall } from '@/services/http/failedCall'
import type { ErrorReply, VoucherRefusal } from '@/services/contracts'
import { AppError } from '@/domains2/libraries/AppErrors'
import { t } from '@/i18n'
import { shownErrorText } from '@/store/globalErrors'
import {
  ADD_GLOBAL_ERROR,
  CLEAR_VOUCHERS_FROM_ORDER,
  SET_CORVANE_POINTS,
  SET_GLOBAL_INFO_DIALOG,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** What the server said about an order that it did not take. */
export const refusalOf = (failure: unknown): ErrorReply | undefined =>
  isFailedCall<ErrorReply>(failure) ? failure.response?.data : undefined

const timeRefusals = [
  'OrderPickupTimeInvalidError',
  'OrderPickupDateInvalidError',
  'OrderCapacityLimitReachedError',
]
export const refusesTime = (failure: unknown): boolean =>
  timeRefusals.includes(refusalOf(failure)?.errorCode ?? '')

/** A dish has sold out: the checkout finds out which one. */
export const refusesDish = (failure: unknown): boolean =>
  refusalOf(failure)?.errorCode === 'OrderPickupDateInvalidErrorForBM100'

const voucherTexts: Record<VoucherRefusal, string> = {
  'voucher-redemption-rules-model-missing': 'missingRedemptionRule',
  'expired-voucher': 'expired',
  'exceeded-max-usages': 'maxUsages',
  'missing-price-rule': 'missingPriceRule',
  'voucher-model-missing': 'missingModel',
  'invalid-shop': 'invalidShop',
}

/** The text for a refused voucher, or undefined if the failure has another reason. */
export function voucherRefusalText(failure: unknown): string | undefined {
  const reason = refusalOf(failure)?.message ?? ''
  return Object.hasOwn(voucherTexts, reason)
    ? t(`utilityComponents.voucherInput.${voucherTexts[reason as VoucherRefusal]}`)
    : undefined
}

/** Tells the customer that they may have paid already: no other payment begins before the platform can say. */
export const reportUncertainPayment = (): void =>
  void store().dispatch(ADD_GLOBAL_ERROR, {
    friendlyMessage: t('shopComponents.gt2.payment.mayBePaid') || t('common.errorWithTryAgainLater'),
  })

export const unclearOrderText = 'shopComponents.defaultGlobalTemplate.orderSending.unclear'

/** Tells the customer that the kitchen may have the order: sending it again might cook it twice. */
export const reportUnclearOrder = (): void =>
  void store().dispatch(ADD_GLOBAL_ERROR, { friendlyMessage: t(unclearOrderText) })

export const sentElsewhereText = 'shopComponents.gt2.payment.sentElsewhere'

const hasCode = (code: string) => (failure: unknown) =>
  failure instanceof AppError && failure.errorCode === code

/** Another tab has sent the same basket, and is at its payment. If the customer presses again, they pay here. */
const isSentElsewhere = hasCode('OrderSentElsewhere')
/** The kitchen may have the order, from this tab or another one. */
export const isUnclear = hasCode('OrderUnclear')

/**
 * What the button said when it was last pressed, if that press ended because the order is another one by now.
 * `ChangedOrderNotice` tells the customer, who can press again.
 */
export const sumBeforeChange = shallowRef<number>()

/** Tells the customer why the order was not sent, unless the request layer has done so already. */
export function reportRefusal(failure: unknown): void {
  if (isUnclear(failure)) return reportUnclearOrder()
  if (hasCode('OrderChanged')(failure)) {
    sumBeforeChange.value = Number((failure as AppError).data.shownSum)
    return
  }
  const isLoginRefused =
    isFailedCall(failure) && failure.config?.isOrder && failure.response?.status === 401
  // The customer was signed out, told to sign in, and led there. That doesn't happen while the login service fails.
  if (isLoginRefused && !store().getters.applicationUserLoggedIn) return
  if (isSentElsewhere(failure)) {
    // With an empty basket that order is paid, and its own page says so.
    if (store().getters.newOrder.productSelections.length)
      store().commit(SET_GLOBAL_INFO_DIALOG, sentElsewhereText)
    return
  }
  const refusal = refusalOf(failure)
  const ofVoucher = voucherRefusalText(failure)
  if (ofVoucher) {
    // Without the voucher the customer can send the order, at the price that the page then shows.
    void store().dispatch(CLEAR_VOUCHERS_FROM_ORDER)
    void store().dispatch(ADD_GLOBAL_ERROR, { friendlyMessage: ofVoucher })
    return
  }
  // The customer has spent the points with another order; the basket offers those that are left.
  if (refusal?.errorCode === 'InsufficientCorvanePointsError') store().commit(SET_CORVANE_POINTS, null)
  if (refusal && shownErrorText(refusal) !== undefined) return
  // Says "no connection" only when the network failed: after other silence, the order may have been sent.
  const hasNoConnection = isFailedCall(failure) && failure.code === 'ERR_NETWORK'
  const friendlyMessage =
    (hasNoConnection && t('shopComponents.gt2.shoppingCart_steps.shoppingCartStepPickupTime.noConnection')) ||
    t('common.errorWithTryAgainLater')
  void store().dispatch(ADD_GLOBAL_ERROR, { friendlyMessage })
}
