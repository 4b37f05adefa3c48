import { isAxiosError } from 'axios'
import type { ErrorReply } from '@/services/contracts'
import { t } from '@/i18n'
import { shownErrorText } from '@/store/globalErrors'
import { ADD_GLOBAL_ERROR } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** What the server said about an order that it did not take. */
export const refusalOf = (failure: unknown): ErrorReply | undefined =>
  isAxiosError<ErrorReply>(failure) ? failure.response?.data : undefined

const timeRefusals = [
  'OrderPickupTimeInvalidError',
  'OrderPickupDateInvalidError',
  'OrderCapacityLimitReachedError',
]
export const refusesTime = (failure: unknown): boolean =>
  timeRefusals.includes(refusalOf(failure)?.errorCode ?? '')

/** Tells the customer why the order was not sent, unless the request layer has done so already. */
export function reportRefusal(failure: unknown): void {
  const refusal = refusalOf(failure)
  if (refusal && shownErrorText(refusal) !== undefined) return
  const hasNoConnection = isAxiosError(failure) && !failure.response
  const friendlyMessage =
    (hasNoConnection && t('shopComponents.gt2.shoppingCart_steps.shoppingCartStepPickupTime.noConnection')) ||
    t('common.errorWithTryAgainLater')
  void store().dispatch(ADD_GLOBAL_ERROR, { friendlyMessage })
}
