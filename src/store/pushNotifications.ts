import type { Router } from 'vue-router'
import appconfig from '@/config/appconfig'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { ProductSelection } from '@/domains2/orders/ProductSelection'
import { staysAt, whereabouts } from '@/router/whereabouts'
import { UserNotificationsRepository } from '@/services/customer/userNotifications'
import { nativeShell, type ReceivedPush, type TappedPush } from '@/services/native'
import { sameAsNow } from '@/services/waits'
import { ADD_PRODUCT_SELECTION_TO_CART, FCM_TOKEN } from '@/store/mutation-types'
import { store as liveStore } from '@/store/storeInstance'
import { loadOrderDomain } from '@/store/orderDomain'
import type { AppStore } from '@/store/types'

/** The one tenant whose customers have an inbox. */
const inboxTenantId = 100

/** A discount that is offered after an order, with the product that it is for. */
interface PostOrderDiscount {
  shopId?: string
  deliveryChoice?: number
  productId?: string
  voucherCode?: string
}

const inboxIsOn = ({ getters }: AppStore): boolean =>
  Boolean(getters.featureToggles.notificationsEnabled) && getters.applicationUserLoggedIn

/** The customer's identity when messages are to be kept for them. */
function inboxOwner(): string | null {
  const store = liveStore()
  return inboxIsOn(store) && appconfig.tenantId === inboxTenantId
    ? store.getters.applicationUserIdpToken
    : null
}

/** Returns a function that tells whether the customer has stayed where they are, also in the steps of the checkout. */
function waitForInbox(): () => Promise<boolean> {
  const path = whereabouts()
  const isSameStep = sameAsNow(() => liveStore().getters.currentStepName)
  return async () => {
    const isThere = await staysAt(path)
    // The front page leads on by itself to an order that is followed.
    const isLedOn = path === '/' && whereabouts() === '/pending-order'
    return (isThere || isLedOn) && isSameStep()
  }
}

export const UserNotificationsHelper = Object.freeze({
  /** Stores an arrived message on the server. Doesn't wait for the answer. */
  createUserNotification({ id, title, body }: ReceivedPush): void {
    const idpToken = inboxOwner()
    if (!idpToken || !title || !body) return
    const notification = { id, message: body, title, isRead: false }
    // The HTTP client has reported a failure already.
    UserNotificationsRepository.create(inboxTenantId, idpToken, notification).catch(() => undefined)
  },
  /** Keeps a message that was tapped, and opens the inbox on it unless the customer has gone on meanwhile. */
  async createUserNotificationOnPushNotificationTap(router: Router, tap: TappedPush): Promise<void> {
    const { id, data } = tap.notification
    const idpToken = inboxOwner()
    if (!idpToken || !data?._title || !data._body) return
    const notification = { id, message: data._body, title: data._title, isRead: true }
    const isStillWaiting = waitForInbox()
    await UserNotificationsRepository.create(inboxTenantId, idpToken, notification)
    if (await isStillWaiting()) await router.push(`/notifications?id=${encodeURIComponent(id)}`)
  },
  showNotifications: (): boolean => inboxIsOn(liveStore()) && appconfig.mobile.isMobileApp(),
})

/** The offer of a message; nothing when any of its parts is missing. */
export function readDiscount(text: string): Required<PostOrderDiscount> | undefined {
  try {
    const { shopId, deliveryChoice, productId, voucherCode } = JSON.parse(text) as PostOrderDiscount
    const isKnownChoice = Object.values<unknown>(DeliveryChoice).includes(deliveryChoice)
    if (!shopId || deliveryChoice === undefined || !isKnownChoice || !productId || !voucherCode)
      return undefined
    return { shopId, deliveryChoice, productId, voucherCode }
  } catch {
    return undefined
  }
}

export const PushNotificationHandlers = Object.freeze({
  /** Puts the product of a discount into the basket; any other message opens the inbox. */
  async handlePushNotificationTap(router: Router, store: AppStore, tap: TappedPush): Promise<void> {
    const offer = tap.notification.data?.postOrderDiscount
    if (!offer) return UserNotificationsHelper.createUserNotificationOnPushNotificationTap(router, tap)

    const discount = readDiscount(offer)
    // The tap may have opened the application.
    await loadOrderDomain()
    const product = discount && store.getters.productCatalog?.productMap[discount.productId]
    if (!product) return
    const selection = ProductSelection.createFromProduct(product)
    selection.quantity = 1
    // The basket step reads the code from the history entry and applies it.
    const basket = { name: 'checkoutCart', state: { voucherCode: discount.voucherCode } }
    // If that step is open already, it reads the entry as soon as it has a dish. The router would ignore the same page.
    if (router.currentRoute.value.name === basket.name) await router.replace({ ...basket, force: true })
    await store.dispatch(ADD_PRODUCT_SELECTION_TO_CART, selection)
    await router.push(basket)
  },
  async storePushToken(registration: string, store: AppStore): Promise<void> {
    if (!appconfig.isBM100()) return
    const isIos = nativeShell.platform() === 'ios'
    store.commit(FCM_TOKEN, isIos ? await nativeShell.push.getToken() : registration)
  },
})
