import { sameAsNow } from '@/services/waits'
import { CART_SET_PICKUP_DATA } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { isDriveInClosed } from './basket'
import { askForTimes } from './useOfferedTimes'

/**
 * Day and time were chosen for another shop, for fewer dishes, or last week. What the kitchen can't keep any more is
 * taken back, so that the customer chooses anew before the order is sent. False: something was.
 */
export async function keepPossiblePickup(): Promise<boolean> {
  const { getters, dispatch } = store()
  const { pickupDate, pickupTime } = getters.getPickupData
  if (!pickupDate) return true
  const isSameChoice = sameAsNow(
    () => getters.getShopData.id,
    () => getters.getPickupData.pickupDate,
    () => getters.getPickupData.pickupTime,
    // If the basket has changed meanwhile, the answer no longer counts: the kitchen may just have refused that change.
    () => JSON.stringify(getters.cartProducts),
  )
  // Without an answer it stays: the server checks the order once more.
  const times = isDriveInClosed(pickupDate) ? [] : await askForTimes(pickupDate).catch(() => undefined)
  if (!times || !isSameChoice()) return true
  if (times.length === 0) {
    void dispatch(CART_SET_PICKUP_DATA, { pickupDate: null, pickupTime: null, submitted: false })
    return false
  }
  if (!pickupTime || times.includes(pickupTime.slice(0, 5))) return true
  void dispatch(CART_SET_PICKUP_DATA, { pickupDate, pickupTime: null, submitted: false })
  return false
}
