/*
 * Plays the customer side of the platform: app sessions, personal data, punch cards, past orders,
 * favorites and notifications. Most handlers find the customer through the request and then change
 * that object in place, so a later request sees the change without a separate save. Sessions are
 * keyed by device, and the set of signed-out devices records which ones were ended from another
 * device. Refusals carry short text codes.
 */
import type {
  AppUserRecord,
  FavoriteProduct,
  PersonData,
  PersonReply,
  TempOrder,
  TempOrderReply,
  UserNotification,
} from '@/services/contracts'
import {
  customerOfToken,
  deviceOf,
  guestOrCustomer,
  isKnownEmail,
  signedInCustomer,
  type Customer,
} from '../customers'
import { bodyOf, refusal, routes, seedOf, tenantOf, worldOf, type Call } from '../http'
import { lastOrderOf, ordersOf, userOrder } from '../pastOrders'

const maximumDevices = (c: Call) => {
  const setting = worldOf(c).tenantSettings.userTrackingSessions as { maximumDevices?: number } | undefined
  // Without the setting a customer may have three devices.
  return Number(setting?.maximumDevices ?? 3)
}

const appUser = ({ sessions, meta }: Customer): AppUserRecord => ({ activeSessions: sessions, meta })

/** Both APIs have these endpoints. A feature toggle decides which one the client uses. */
export const appUsers = routes()
  .post('/app-users', async (c) => {
    // A device that was signed out elsewhere may sign in again.
    const customer = customerOfToken(c)
    // Without a customer there is nothing to attach a session to, so this check comes before the
    // body is read.
    if (!customer) throw refusal(403, 'missing-customer-token')
    const body = await bodyOf<{ clientTraceId: string; deviceData: Record<string, string> }>(c)
    const device = body.clientTraceId || deviceOf(c)
    // A device that already has a session is let through even when the limit is reached. With a
    // limit of 3 and three sessions, only a fourth, unknown device is refused, and the refusal
    // lists the active sessions.
    const isNewDevice = !(device in customer.sessions)
    if (isNewDevice && Object.keys(customer.sessions).length >= maximumDevices(c)) {
      throw refusal(403, 'too-many-devices', {
        errorCode: 'MaximumNumberOfAllowedDevicesExceeded',
        data: { activeSessions: customer.sessions },
      })
    }
    // Read before the flag is set on the next line, so the answer is true for the first successful
    // call and false afterwards.
    const firstLogin = !customer.hasSignedIn
    customer.hasSignedIn = true
    customer.sessions[device] = { device: body.deviceData ?? 'unknown' }
    // Lifts the mark that a sign-out from another device left behind.
    customer.signedOutDevices.delete(device)
    return c.json({ success: true, firstLogin })
  })
  .get('/app-users/logOut', (c) => {
    // Ends the session of the calling device alone. The others stay, and no device is marked as
    // signed out.
    delete signedInCustomer(c).sessions[deviceOf(c)]
    return c.json({}, 200, { 'cache-control': 'no-store' })
  })
  .get('/app-users/logOutAllDevices', (c) => {
    const customer = signedInCustomer(c)
    for (const device of Object.keys(customer.sessions)) {
      // The other devices are marked while the sessions still exist, because their keys are the
      // only list of devices. The calling device loses its session too, but gets no mark.
      if (device !== deviceOf(c)) customer.signedOutDevices.add(device)
    }
    customer.sessions = {}
    return c.json({}, 200, { 'cache-control': 'no-store' })
  })
  .post('/app-users/query', (c) => c.json([appUser(signedInCustomer(c))]))
  .get('/app-users', (c) => c.json(appUser(signedInCustomer(c))))
  .get('/app-users/:id', (c) => c.json(appUser(signedInCustomer(c))))
  .patch('/app-users/:id', async (c) => {
    const customer = signedInCustomer(c)
    const { updateFriendInviteCode } = await bodyOf(c)
    // An existing code is kept. An address that starts with "eva" gets VENEVA42.
    if (updateFriendInviteCode)
      customer.meta.friendInviteCode ??= `VEN${customer.email.slice(0, 3).toUpperCase()}42`
    return c.json(appUser(customer))
  })

/**
 * Wraps a value in the nested envelope that the person endpoints share.
 */
const personReply = <T>(data: T): PersonReply<T> => ({ person: { success: true, data: { data } } })

export const customersV1 = routes()
  .get('/person', (c) => {
    // The address arrives encoded once more than usual.
    const email = decodeURIComponent(c.req.query('email') ?? '').toLowerCase()
    return c.json(personReply({ personExists: isKnownEmail(worldOf(c), email) }))
  })
  .get('/person/:id', (c) => c.json(personReply(signedInCustomer(c).person)))
  .put('/person/:token', async (c) => {
    const customer = signedInCustomer(c)
    // The address is taken out of the changes because customers are stored under it, as the
    // removal below shows.
    const { email: _, ...changes } = await bodyOf<PersonData>(c)
    // Consents are merged on their own. A plain spread would replace the whole object and lose
    // each consent that the request doesn't mention.
    customer.person = {
      ...customer.person,
      ...changes,
      consents: { ...customer.person.consents, ...changes.consents },
    }
    return c.json(personReply(customer.person))
  })
  .delete('/auth0-management/remove', (c) => {
    const { email } = signedInCustomer(c)
    worldOf(c).customers.delete(email)
    return c.json({
      auth0Management: { data: { data: { appUsersModelDeletionRes: 1, personServiceDeletionRes: 204 } } },
    })
  })
  .get('/temp-orders', (c) => {
    const kept = guestOrCustomer(c)?.tempOrder
    // When no customer is found or no order was kept, the reply is an empty selection, not an
    // error.
    return c.json<TempOrderReply>({ auxiliaryProductSelection: kept?.auxiliaryProductSelection ?? [] })
  })
  .post('/temp-orders', async (c) => {
    const customer = signedInCustomer(c)
    customer.tempOrder = (await bodyOf(c)) as unknown as TempOrder
    return c.json(customer.tempOrder)
  })
  .get('/punch-card-rules', (c) => c.json(seedOf(c).punchCardRules))
  .get('/user-punch-cards', (c) => {
    const { punches } = signedInCustomer(c)
    // The customer has one count of punches, which is repeated for each rule: 3 punches and two
    // rules give six entries.
    return c.json(seedOf(c).punchCardRules.flatMap(({ id }) => Array(punches).fill({ punchCardRuleId: id })))
  })
  .patch('/user-punch-cards/:id', (c) => {
    const customer = signedInCustomer(c)
    const rule = seedOf(c).punchCardRules.find((entry) => entry.id === c.req.param('id'))
    // An unknown rule and a card with too few punches get the same refusal. With 12 punches and a
    // gift at 10, the customer keeps 2.
    if (!rule || customer.punches < rule.numberOfPunchesRequiredForGift)
      throw refusal(400, 'punch-card-not-full')
    customer.punches -= rule.numberOfPunchesRequiredForGift
    return c.json({})
  })

export const customersV2 = routes()
  .get('/orders/getUserOrders', async (c) => {
    // Splitting an empty text gives one empty entry. Dropping it leaves an empty list, which means
    // no filter.
    const ways = (c.req.query('deliveryMethods') ?? '').split(',').filter(Boolean)
    const orders = (await ordersOf(c)).filter(
      (order) => ways.length === 0 || ways.includes(String(order.submission.orderOptions.deliveryChoice)),
    )
    // A limit that is absent, zero or not a number falls back to the full length.
    const limit = Number(c.req.query('limit')) || orders.length
    return c.json(orders.slice(0, limit).map((order) => userOrder(c, order)))
  })
  .get('/orders/last-order', async (c) => c.json(await lastOrderOf(c)))
  .post('/favoriteRestaurant', async (c) => {
    const { meta, ...customer } = signedInCustomer(c)
    const { shopId = '' } = await bodyOf<{ shopId: string }>(c)
    // This is the customer's own list, not a copy, so the push below is what stores the favorite.
    const list = meta.favoriteRestaurants
    if (list.some((entry) => entry.shopId === shopId))
      throw refusal(400, 'this-restaurant-is-already-favorite')
    // Two restaurants are the maximum. A duplicate is reported first, even when the list is full.
    if (list.length >= 2) throw refusal(400, 'maximum-allowed-favorite-restaurants-count-exceeded')
    list.push({ tenantId: tenantOf(c), shopId })
    return c.json({ id: customer.id, meta })
  })
  .delete('/favoriteRestaurant', async (c) => {
    const { meta } = signedInCustomer(c)
    const { shopId } = await bodyOf<{ shopId: string }>(c)
    // The new list is assigned to the shared meta object. An id that isn't in the list changes
    // nothing and still succeeds.
    meta.favoriteRestaurants = meta.favoriteRestaurants.filter((entry) => entry.shopId !== shopId)
    return c.json({ meta })
  })
  .post('/favorite-products', async (c) => {
    const { meta } = signedInCustomer(c)
    const entry = (await bodyOf(c)) as unknown as FavoriteProduct
    const list = meta.favoriteProducts
    if (!seedOf(c).products.some((product) => product.id === entry.productId)) {
      throw refusal(400, 'product-with-given-id-does-not-exist')
    }
    if (list.some(({ productId }) => productId === entry.productId))
      throw refusal(400, 'this-product-is-already-favorite')
    if (list.length >= 20) throw refusal(400, 'maximum-allowed-favorite-products-count-exceeded')
    list.push(entry)
    return c.json({ meta })
  })
  .delete('/favorite-products', async (c) => {
    const { meta } = signedInCustomer(c)
    const { productId } = await bodyOf<FavoriteProduct>(c)
    const kept = meta.favoriteProducts.filter((entry) => entry.productId !== productId)
    // An equal length means that nothing was removed, so the request is refused, unlike the
    // removal of a restaurant above.
    if (kept.length === meta.favoriteProducts.length) throw refusal(400, 'this-product-is-not-favorite')
    meta.favoriteProducts = kept
    return c.json({ meta })
  })
  .get('/user-notifications', (c) => c.json([...signedInCustomer(c).notifications.values()]))
  .post('/user-notifications', async (c) => {
    const { notifications } = signedInCustomer(c)
    // The client reports a notification when it arrives and again when it is tapped.
    const notification = { isRead: false, ...(await bodyOf(c)) } as UserNotification
    // The id is the key, so a second report replaces the first instead of adding an entry. An
    // isRead in the body overrides the default of false.
    notifications.set(String(notification.id), notification)
    return c.json(notification)
  })
  .patch('/user-notifications/:id', async (c) => {
    const notification = signedInCustomer(c).notifications.get(c.req.param('id'))
    if (!notification) throw refusal(404, 'notification-not-found')
    // Changes the stored notification itself, so it needn't be set in the map again.
    return c.json(Object.assign(notification, await bodyOf<UserNotification>(c)))
  })
