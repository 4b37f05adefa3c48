import type { Router } from 'vue-router'
import appconfig, { channelEnum } from '@/config/appconfig'
import { BusinessModelStoreTypes as types } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** Opens the form for messages to the customer service. Afterwards, customers return to the current page. */
export async function openFeedback(initiator: 'userProfile' | 'pendingOrder', router: Router): Promise<void> {
  const isBM100 = appconfig.isBM100()
  if (isBM100) store().commit(types.SET_FEEDBACK_INITIATOR, initiator)
  // On desktops, the restaurant chain's side menu shows the form.
  if (!isBM100 || appconfig.channelAlias() !== channelEnum.desktopBrowser) await router.push('/feedback')
}
