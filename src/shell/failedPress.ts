import { isFailedCall } from '@/services/http/failedCall'
import { isRefusal } from '@/services/http/refusal'
import { shownErrorText, type GlobalErrorPayload } from '@/store/globalErrors'
import { SET_GLOBAL_INFO_DIALOG } from '@/store/mutation-types'
import type { AppStore } from '@/store/types'

/** How Vue calls the place where a component's event handler failed. A production build only has the numbers. */
const eventHandler = /event handler$|#runtime-[56]$/

/** Whether the server may have carried out the request, though it hasn't said so. */
const isUnclearChange = (failure: unknown): boolean =>
  isFailedCall(failure) && failure.config?.method?.toLowerCase() !== 'get' && !isRefusal(failure)

/**
 * Tells the customer that what they pressed has failed, if its handler passes on the failed request. A handler that shows its
 * own message catches the failure. Background work doesn't begin in an event handler, so it stays silent.
 */
export function tellFailedPress(failure: unknown, place: string, { commit }: AppStore): void {
  if (!eventHandler.test(place) || !isFailedCall<GlobalErrorPayload>(failure)) return
  const { status, data } = failure.response ?? {}
  // The HTTP layer shows the texts of known errors, and leads staff to their login.
  if ((data && shownErrorText(data)) || (status === 401 && data?.code === 401)) return
  const text = isUnclearChange(failure) ? 'common.changeUnclear' : 'common.errorWithTryAgainLater'
  commit(SET_GLOBAL_INFO_DIALOG, text)
}
