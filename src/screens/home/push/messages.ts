import { watch } from 'vue'
import type { Router } from 'vue-router'
import { startBasketAtShop } from '@/store/basketAtShop'
import { basketWish } from '@/store/basketWish'
import { nativeShell, type TappedPush } from '@/services/native'
import {
  mainTid6MutationTypes as types,
  PURGE_CART,
  RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS,
  SET_TENANT_SPECIFIC_DATA,
} from '@/store/mutation-types'
import { PushNotificationHandlers, readDiscount, UserNotificationsHelper } from '@/store/pushNotifications'
import type { AppStore } from '@/store/types'
import { endReceivedReminder } from '@/screens/home/topics'
import { isOpeningMessage } from '@/screens/home/usePushMessages'

/** Empties the basket for an offer, but only if the offer is valid, the shop open and the dish sold there. */
async function makeRoomForOffer(offer: string, store: AppStore): Promise<boolean> {
  const discount = readDiscount(offer)
  if (!discount) return false
  const { shopId, deliveryChoice, productId } = discount
  const { getters } = store
  // Customers who have gone on to the next step or to the payment since the tap are ordering what is in the basket.
  const isWanted = basketWish(
    () => getters.currentStepName,
    () => getters.cartOrderId,
  )
  return startBasketAtShop(shopId, deliveryChoice, store, isWanted, async () => {
    if (!getters.productCatalog?.productMap[productId]) return false
    await store.dispatch(PURGE_CART)
    await store.dispatch(RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS)
    store.commit(SET_TENANT_SPECIFIC_DATA, { key: 'deliveryChoice', value: deliveryChoice })
    await store.dispatch('ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION')
    return true
  })
}

let latestOffer: TappedPush | undefined

/** While an order is followed, each way to the basket leads back to it. False if another offer has been tapped meanwhile. */
async function waitForEndOfOrder(tap: TappedPush, { getters }: AppStore): Promise<boolean> {
  latestOffer = tap
  if (!getters.hasPendingOrder) return true
  await new Promise<void>((resolve) => {
    watch(
      () => getters.hasPendingOrder,
      () => resolve(),
      { once: true },
    )
  })
  return latestOffer === tap
}

export async function openMessage(tap: TappedPush, store: AppStore, router: Router): Promise<void> {
  const offer = tap.notification.data?.postOrderDiscount
  if (offer && !(await waitForEndOfOrder(tap, store))) return
  isOpeningMessage.value = true
  try {
    if (offer && !(await makeRoomForOffer(offer, store))) return
    await PushNotificationHandlers.handlePushNotificationTap(router, store, tap)
  } finally {
    isOpeningMessage.value = false
  }
}

let isListening = false

/** Starts handling notifications. Only the first call counts, or an offer would be added twice. */
export function listenForMessages(store: AppStore, router: Router): void {
  if (isListening) return
  isListening = true
  void nativeShell.push.onReceived((push) => {
    endReceivedReminder(push.data?.from, store)
    UserNotificationsHelper.createUserNotification(push)
  })
  void nativeShell.push.onTapped((tap) => void openMessage(tap, store, router))
}

const firstAskingAndroid = 33

/** Whether the phone asks for permission before showing notifications: always on iOS, and on newer versions of Android. */
export const asksForPermission = ({ getters }: Pick<AppStore, 'getters'>): boolean =>
  nativeShell.isNative() &&
  (nativeShell.platform() !== 'android' || Number(getters.deviceInfo.androidSDKVersion) >= firstAskingAndroid)

/** Counts the visit. Returns true if a customer who refused notifications should be asked again. */
export async function shouldAskAgain(store: AppStore): Promise<boolean> {
  const { getters, commit } = store
  // Only some brands count visits.
  if (getters.appOpenedCounter === undefined) return false
  commit(types.INCREMENT_APP_OPENED_COUNTER)
  if (!asksForPermission(store) || (await nativeShell.push.checkPermission()) !== 'denied') return false
  const isDue =
    [1, 10].includes(getters.appOpenedCounter ?? 0) &&
    (getters.notificationsDialogShownCount ?? 0) <= 3 &&
    getters.nativePermissionsDialogShown === false
  if (isDue) commit(types.INCREMENT_NOTIFICATIONS_DIALOG_COUNTER)
  return isDue
}
