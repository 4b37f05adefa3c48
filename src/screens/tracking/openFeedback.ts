import type { Router } from 'vue-router'
import appconfig, { channelEnum } from '@/config/appconfig'
import { BusinessModelStoreTypes as types } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** Opens the form for the customer service; it leads back to where it was opened. */
export async function openFeedback(initiator: 'userProfile' | 'pendingOrder', router: Router): Promise<void> {
  const isBM100 = appconfig.isBM100()
  if (isBM100) store().commit(types.SET_FEEDBACK_INITIATOR, initiator)
  // The restaurant chain's desktops have the form in their side menu, which has opened by now.
  if (!isBM100 || appconfig.channelAlias() !== channelEnum.desktopBrowser) await router.push('/feedback')
}
