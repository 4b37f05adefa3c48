/*
 * Stores orders, takes their payments and answers questions about them for two APIs that share the
 * orders of one world. A submission is first completed by submissionOf and stored. Later
 * savePayment finds the order by its authorization and confirms it, after which customers can no
 * longer change it but staff can. The lookups in ordersV1 go mostly through orderNamed, and both
 * APIs check vouchers with verifyVoucher.
 */
import { tenantDataProvider } from '@/config/tenants'
import type {
  StoredOrder,
  OrderMessage,
  OrderSubmission,
  PaymentSaveReply,
  VoucherVerification,
} from '@/services/contracts'
import { customerNamed, guestOrCustomer } from '../customers'
import { bodyOf, refusal, routes, seedOf, staffOnly, tenantOf, worldOf, type Call } from '../http'
import { voucherRefusal } from '../orderRules'
import {
  confirmOrder,
  deliveryStatus,
  foreignOrderNumber,
  orderRecord,
  orderReply,
  storeOrder,
  voucherTag,
  type OrderEntry,
} from '../orders'

/**
 * Tries the id as the key of the map first, then scans for an entry with that id or order number.
 * Callers may therefore pass any of the three names.
 */
function orderNamed(c: Call, id: string): OrderEntry {
  const { orders } = worldOf(c)
  const order =
    orders.get(id) ?? [...orders.values()].find((entry) => entry.id === id || entry.orderNumber === id)
  if (!order) throw refusal(404, 'order_not_found')
  return order
}

async function submissionOf(c: Call): Promise<OrderSubmission> {
  // The body is spread first so that the completed fields win over it. A missing tenant falls back
  // to the one of the request.
  const body = await bodyOf<OrderSubmission>(c)
  return {
    ...body,
    tenantId: body.tenantId ?? tenantOf(c),
    orderOptions: body.orderOptions ?? {},
    // Orders that staff make for a customer belong to the staff member's shop.
    shopId: body.isAdmin && !body.isEditMode ? staffOnly(c).shopId : body.shopId,
  }
}

/**
 * The edit flags come from the request body, so the session has to prove that this is staff. A
 * name of blanks counts as no name.
 */
function checkChange(c: Call, { orderChangedBy }: OrderSubmission) {
  staffOnly(c)
  if (!orderChangedBy?.trim()) throw refusal(400, 'order-changed-by-nobody')
}

/** Staff of a catering shop must accept each order. Restaurants accept them automatically. */
function statusOf(c: Call, { extId, confirmedAt, submission }: OrderEntry): StoredOrder['status'] {
  if (confirmedAt === undefined) return 'pending'
  // Uses the tenant stored with the order, not the one of the current request.
  const isCatering = tenantDataProvider(submission.tenantId).getTenantData().businessModelId === 'bm2'
  // A paid catering order stays pending until the shop has answered.
  return isCatering ? (worldOf(c).handlingOf(extId).answer ?? 'pending') : 'confirmed'
}

/** Both APIs have these endpoints. A feature toggle decides which one the client uses. */
export const orders = routes()
  .post('/orders', async (c) =>
    c.json(orderReply(c, await storeOrder(c, await submissionOf(c), guestOrCustomer(c)))),
  )
  .patch('/orders/:id', async (c) => {
    const earlier = worldOf(c).orders.get(c.req.param('id'))
    const submission = await submissionOf(c)
    // One test covers two cases: an unknown order gives undefined, which differs from the
    // submitted tenant, and an order of another tenant is treated as not found.
    if (earlier?.submission.tenantId !== submission.tenantId) throw refusal(404, 'order_not_found')
    // Staff may change orders that are paid already.
    const isChangedByStaff = submission.isEditMode && submission.isAdmin
    // Both flags are needed for the staff path. With one of them missing, the rule for customers
    // applies and a confirmed order is refused.
    if (isChangedByStaff) checkChange(c, submission)
    else if (earlier.confirmedAt !== undefined) throw refusal(409, 'order-already-confirmed')
    // Handing over the earlier entry is what tells a change from a new order.
    return c.json(orderReply(c, await storeOrder(c, submission, guestOrCustomer(c), earlier)))
  })
  .on(['GET', 'POST'], ['/payments/save', '/payments/authorise'], async (c) =>
    c.json(savePayment(c, c.req.method === 'POST' ? await bodyOf(c) : c.req.query())),
  )

/** Accepts a payment only with the authorization that the payment page gave to the browser. */
function savePayment(c: Call, handed: Record<string, unknown>): PaymentSaveReply {
  // A POST may wrap its values in data, so both shapes are read alike. A flat query has no
  // order.reference, so a GET matches through txnid.
  const data = (handed.data ?? handed) as {
    order?: { reference?: string }
    paymentId?: string
    authorization?: string
  }
  // The first test matters because orders without an authorization would otherwise match a request
  // that sends none, undefined being equal to undefined. A txnid is enough by itself; without it,
  // the reference, payment id and authorization must all fit the same order.
  const isHanded = (order: OrderEntry) =>
    order.authorization !== undefined &&
    (handed.txnid !== undefined
      ? handed.txnid === order.authorization
      : data.order?.reference === order.extId &&
        data.paymentId === order.paymentId &&
        data.authorization === order.authorization)
  const world = worldOf(c)
  // Confirmed orders are not left out, so a repeated request finds its order again and gets the
  // same kind of reply.
  const order = [...world.orders.values()].find(isHanded)
  if (!order) throw refusal(402, 'PaymentErrorOccurred')
  confirmOrder(world, order)
  return { orderNumber: order.orderNumber, totalAmountCents: order.totalAmountCents }
}

function verifyVoucher(c: Call): VoucherVerification {
  // Typing differences are removed, so " friend " becomes "FRIEND". Stored codes have to be in
  // capitals to match.
  const code = (c.req.query('voucherCode') ?? '').trim().toUpperCase()
  const shopId = c.req.query('shopId')
  const customer = guestOrCustomer(c)
  const world = worldOf(c)
  if (code === 'FRIEND' || [...world.customers.values()].some(({ meta }) => meta.friendInviteCode === code)) {
    // Whether this is a first order cannot be told for an unknown customer, so this comes before
    // the history is read.
    if (!customer) return { pleaseLoginToUseFriendInviteCode: true }
    // Orders stored in the world count even while unconfirmed, besides those the customer had
    // before.
    const hasOrdered =
      customer.ordersBefore > 0 ||
      [...world.orders.values()].some(({ customer: email }) => email === customer.email)
    return hasOrdered ? { itIsNotUsersFirstOrder: true } : { isFriendInviteCodeValid: true }
  }
  const voucher = seedOf(c).vouchers.find((entry) => entry.code === code)
  // Also called when no voucher was found. The test for a missing voucher below narrows the type
  // and supplies a reason if none came back.
  const reason = voucherRefusal(world, voucher, shopId)
  if (reason || !voucher) throw refusal(400, reason ?? 'voucher-model-missing')
  return { voucherId: voucher.id, tags: [voucherTag(voucher)] }
}

export const ordersV1 = routes()
  .get('/orders/:id', (c) => {
    const order = orderNamed(c, c.req.param('id'))
    return c.json<StoredOrder>({ ...orderRecord(order), status: statusOf(c, order) })
  })
  .get('/payments/get', (c) => {
    // The query name is tnxId here, while savePayment reads txnid.
    const order = [...worldOf(c).orders.values()].find(
      (entry) => entry.authorization === c.req.query('tnxId'),
    )
    if (!order) throw refusal(404, 'PaymentErrorOccurred')
    return c.json({ orderNumber: order.orderNumber })
  })
  .get('/foreignOrderNumber', (c) =>
    c.text(foreignOrderNumber(worldOf(c), orderNamed(c, c.req.query('orderNumber') ?? ''))),
  )
  .get('/delivery-provider/:orderNumber', (c) =>
    c.json(deliveryStatus(worldOf(c), orderNamed(c, c.req.param('orderNumber')))),
  )
  .get('/appmonitoring-alarms/:id', (c) => {
    // In this request, the environment (such as "A01") follows the first two letters of the order number.
    const orderNumber = c.req.param('id').replace(/^(..)[A-Z]\d?01/, '$1')
    // Called just for its 404. "ABA0112345" has been shortened to "AB12345" by now, and a number
    // without an environment is looked up unchanged.
    orderNamed(c, orderNumber)
    return c.json({ event: { fatal: { drummelSalesRegistrationSent: -1 } } })
  })
  .get('/order-correspondence', (c) => {
    // Messages are kept under extId, so whichever name the token uses, it reaches the same list.
    const { extId } = orderNamed(c, c.req.query('token') ?? '')
    return c.json(worldOf(c).correspondence.get(extId) ?? [])
  })
  .post('/order-correspondence', async (c) => {
    const { extId } = orderNamed(c, c.req.query('token') ?? '')
    const { correspondence } = worldOf(c)
    const { message = '', sentBy, userConsent } = await bodyOf<OrderMessage>(c)
    // Messages may only be stored with the customer's consent.
    const isWelcome = sentBy === 'manager' || (sentBy === 'customer' && userConsent === true)
    // The length is measured without outer blanks, so " a " is too short, but the message is
    // stored as it was sent.
    if (!isWelcome || message.trim().length < 2) throw refusal(400, 'invalid-message')
    const entry: OrderMessage = {
      message,
      sentBy,
      userConsent,
      createdAt: new Date(worldOf(c).now()).toISOString(),
    }
    // Stores a longer copy instead of pushing, which also covers the first message of an order.
    correspondence.set(extId, [...(correspondence.get(extId) ?? []), entry])
    // A message from the manager clears the mark again.
    worldOf(c).handlingOf(extId).hasNewMessage = sentBy === 'customer'
    return c.json(entry)
  })
  .get('/vouchers-verify', (c) => c.json(verifyVoucher(c)))

export const ordersV2 = routes()
  .get('/vouchers/_verify', (c) => c.json(verifyVoucher(c)))
  .get('/fun-facts/random-message', (c) => {
    const { funFacts } = seedOf(c)
    // With 7 orders and 3 facts the index is 1. The lower limit of 1 avoids a remainder by zero,
    // which would be NaN; an empty list gives index 0 and an empty message.
    const id = worldOf(c).orders.size % Math.max(funFacts.length, 1)
    return c.json({ id, message: funFacts[id] ?? '' })
  })
  .post('/loyalty/points/_estimate', async (c) => {
    const { totalAmountCents = 0 } = await bodyOf<{ totalAmountCents: number }>(c)
    // One point for each full 100 cents: 12,999 gives 129.
    return c.json({ expectedPoints: Math.floor(totalAmountCents / 100) })
  })
  .put('/employee-token-request/:token', async (c) => {
    const world = worldOf(c)
    const token = c.req.param('token')
    const { action } = await bodyOf<{ action: string }>(c)
    const refusals: Record<string, string> = {
      activated: 'token-already-activated',
      late: 'token-activation-time-expired',
      inactive: 'token-not-activated',
      expired: 'token-expired',
    }
    // The token's own name selects the outcome, so each refusal can be called up at will.
    // "employee" passes, and an unlisted token is not found.
    const reason = refusals[token] ?? (token === 'employee' ? undefined : 'token-not-found')
    if (reason) throw refusal(400, reason)
    const isActivated = world.employeeTokens.has(token)
    if (action === 'activate' && isActivated) throw refusal(400, 'token-already-activated')
    // An activation lasts one hour. Other actions store 0, which the reply shows as the start of
    // the Unix epoch.
    const expiresAt = action === 'activate' ? world.now() + 3_600_000 : 0
    world.employeeTokens.set(token, expiresAt)
    // The reply describes this one sandbox employee for whichever action was sent.
    const { id, email, person } = customerNamed(world, 'ella.employee@sandbox.example')
    return c.json({
      token,
      expiresAt: new Date(expiresAt).toISOString(),
      customerData: {
        userId: id,
        firstName: person.firstName,
        lastName: person.lastName,
        email,
        phone: person.phone,
      },
    })
  })
