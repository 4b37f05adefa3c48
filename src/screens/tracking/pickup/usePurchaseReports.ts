/*
 * Sends the purchase to the Facebook pixel and to Google Tag Manager during the component's setup,
 * and in the native app to the attribution service once the component is mounted. The order's data
 * comes from the store and from the receipt lines kept in the browser.
 */
import { onMounted } from 'vue'
import { localStore } from '@/config/browserStorage'
import { ATTRIBUTION_EVENT_TOKENS } from '@/config/env'
import { prepareGTMeCommerceData, pushGTMeCommerceData, sendFbPixel } from '@/services/appUtils'
import { nativeShell } from '@/services/native'
import { FACEBOOK_PIXEL_PURCHASE } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** Reports the purchase to the statistics. Each order is reported once, except to the attribution service. */
export function usePurchaseReports(): void {
  const { getters, dispatch } = store()

  async function firePixel() {
    const { lastOrderPrice, lastOrderProductIds } = getters
    // Written as a negation, so that a missing price is skipped like a price of 0.
    if (getters.pixelPurchaseFired || !(lastOrderPrice > 0)) return
    await dispatch(FACEBOOK_PIXEL_PURCHASE)
    sendFbPixel('Purchase', lastOrderPrice, lastOrderProductIds)
  }
  void firePixel()

  // The items must be read before their stored lines are removed. A later visit then finds no
  // items to report.
  const { items, value } = prepareGTMeCommerceData()
  pushGTMeCommerceData({ eventName: 'purchase', products: items, value, order: getters.lastOrder })
  localStore.remove('gtmReceiptLines')

  onMounted(() => {
    if (!nativeShell.isNative() || !getters.hasPendingOrder) return
    const { TRANSACTION_CONFIRMED, POINTS_EARNED } = ATTRIBUTION_EVENT_TOKENS
    void nativeShell.attribution.trackEvent(TRANSACTION_CONFIRMED)
    if (getters.applicationUserLoggedIn) void nativeShell.attribution.trackEvent(POINTS_EARNED)
  })
}
