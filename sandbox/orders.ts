/*
 * Keeps the orders of the sandbox world, from the submitted content to the confirmed order and its
 * delivery progress. `storeOrder` checks a submission and hands it to `createOrder`, which prices
 * it and puts it in `world.orders` under its `extId`. An order with nothing to pay online is
 * confirmed there and then; others wait for a call to `confirmOrder`. Confirmation sets
 * `confirmedAt`, the field that payment details, status, the till's number and delivery steps
 * depend on. It also books vouchers, employee tokens, points and daily spending, which later
 * orders are checked and priced against.
 */
import { randomUUID } from 'node:crypto'
import { DateTime } from 'luxon'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { orderTag } from '@/domains2/orders/pricing/orderTags'
import type { OrderReply, OrderSubmission, StoredOrder } from '@/services/contracts'
import { isPointsMember, membershipTags, type Customer } from './customers'
import { isMember, settle } from './memberships'
import { originOf, refusal, worldOf, type Call } from './http'
import { checkOrder } from './orderRules'
import { catalogOf, priceOrder } from './pricing'
import { seedFor, type SeedVoucher } from './seed'
import { settingsNow, togglesNow } from './seed/settings'
import type { World } from './world'

export interface OrderEntry {
  id: string
  extId: string
  orderNumber: string
  submission: OrderSubmission
  orderTags: string[]
  totalAmountCents: number
  pointsSpent: number
  /** How much of the member's daily discount limit the order uses. */
  spending: number
  orderLines: unknown[]
  receiptLines: unknown[]
  /**
   * The email address, which is also the key in `world.customers`.
   */
  customer?: string
  paymentId: string
  /** The payment page gives this to the customer's browser once the order is paid. */
  authorization?: string
  createdAt: number
  /**
   * Undefined until `confirmOrder` sets it. A value here also keeps vouchers and points from being
   * booked twice.
   */
  confirmedAt?: number
}

const secondsToForeignNumber = 6

/** The number that the restaurant's own till gives, a few seconds after payment. */
export function foreignOrderNumber(world: World, order: OrderEntry): string {
  if (order.confirmedAt === undefined) throw refusal(402, 'PaymentErrorOccurred')
  const isKnown = world.now() - order.confirmedAt >= secondsToForeignNumber * 1000
  // Keeps the last three digits without leading zeros: `AB0001234` gives "234" and `AB0001005`
  // gives "5". The empty string means that the number isn't known yet.
  return isKnown ? String(Number(order.orderNumber.replace(/\D/g, '')) % 1000) : ''
}

const secondsToCourier = 60
/**
 * Seconds after confirmation at which a step begins. They must stay in ascending order, because
 * `deliveryStatus` takes the last step that has been reached: 59 seconds is still `preparingFood`,
 * 60 is `deliveringFood`.
 */
const deliverySteps = [
  ['orderConfirmed', 0],
  ['preparingFood', 15],
  ['deliveringFood', secondsToCourier],
  ['deliveredFood', 180],
] as const

export function deliveryStatus(world: World, order: OrderEntry) {
  // An order that isn't confirmed counts as confirmed this moment, so it stays at the first step.
  const confirmedAt = order.confirmedAt ?? world.now()
  const seconds = (world.now() - confirmedAt) / 1000
  const step = deliverySteps.findLast(([, from]) => seconds >= from) ?? deliverySteps[0]
  const { tenantId, pickupDate, pickupTime } = order.submission
  const zone = seedFor(tenantId).timeZone
  // The courier never comes before the time that the customer chose.
  const ready = DateTime.fromISO(`${pickupDate}T${pickupTime}`, { zone })
  // A pickup time of 18:00 gives "18:15 - 18:30", in the tenant's time zone.
  const [from, to] = [15, 30].map((minutes) => ready.plus({ minutes }).toFormat('HH:mm'))
  const courierAt = DateTime.fromMillis(confirmedAt, { zone }).plus({ seconds: secondsToCourier })
  return { status: step[0], deliveryTime: `${from} - ${to}`, pickupTime: courierAt.toISO() }
}

/**
 * The position of a value in the list gives it its meaning, so a missing one leaves an empty
 * place. The empty last entry makes the text end with a separator.
 */
export const voucherTag = ({ code, id, name, usesPerTransaction }: SeedVoucher) =>
  orderTag('Voucher', [code, id, name, usesPerTransaction, ''].join(', '))

/** When staff change an order, they send no voucher codes. The order keeps the customer's. */
function withCodesOf({ submission: earlier }: OrderEntry, changed: OrderSubmission): OrderSubmission {
  const { promoCode, employeeDiscount } = earlier.orderOptions
  const { employeeDiscountNumber } = earlier.customerDetails ?? {}
  // The earlier values come after the spreads, so they win over whatever the changed order holds,
  // even when they are undefined.
  return {
    ...changed,
    redeemedVouchers: earlier.redeemedVouchers,
    orderOptions: { ...changed.orderOptions, promoCode, employeeDiscount },
    customerDetails: { ...changed.customerDetails, employeeDiscountNumber },
  }
}

/** Creates an order, or replaces the content of one that isn't confirmed yet. */
export async function storeOrder(
  c: Call,
  submission: OrderSubmission,
  customer: Customer | undefined,
  earlier?: OrderEntry,
): Promise<OrderEntry> {
  const world = worldOf(c)
  const seed = seedFor(submission.tenantId)
  const catalog = catalogOf(world, seed, submission)
  // Throws before anything is stored, so a refused change leaves the earlier order as it was. It
  // checks the submission as sent, before the customer's codes are put back.
  checkOrder({ world, seed, catalog, order: submission, points: customer?.points })
  const order = earlier && submission.isEditMode ? withCodesOf(earlier, submission) : submission
  const isLimited = Boolean(togglesNow(world, seed).discountDailyLimit) && !customer?.isEmployee
  // Stays 0 when the limit is switched off, for employees, and for customers who have spent
  // nothing today.
  const spentToday = (isLimited && customer?.dailySpending[todayOf(world, submission)]) || 0
  return createOrder(c, order, customer, earlier, catalog, spentToday)
}

/**
 * The tenant's own calendar day. Reading and booking `dailySpending` both use this key, so they
 * must agree on the time zone.
 */
const todayOf = (world: World, { tenantId }: OrderSubmission) =>
  world.localTime(seedFor(tenantId).timeZone).toISODate()

/**
 * The map holds the moment at which a token expires. Unknown tokens count as 0, and so do used
 * ones, which `confirmOrder` sets to 0.
 */
const hasEmployeeToken = (world: World, { customerDetails }: OrderSubmission) =>
  (world.employeeTokens.get(customerDetails?.employeeDiscountToken?.token ?? '') ?? 0) > world.now()

/**
 * Prices and stores an order without the checks of `storeOrder`. If `spentToday` is left out, the
 * price is worked out as if the customer had spent nothing today.
 */
export async function createOrder(
  c: Call,
  submission: OrderSubmission,
  customer: Customer | undefined,
  earlier?: OrderEntry,
  catalog = catalogOf(worldOf(c), seedFor(submission.tenantId), submission),
  spentToday = 0,
): Promise<OrderEntry> {
  const world = worldOf(c)
  const seed = seedFor(submission.tenantId)
  const shop = seed.shops.find(({ id }) => id === submission.shopId)
  // Several vouchers may be redeemed. The last one sets the number of uses.
  const redeemed = seed.vouchers.filter((voucher) => voucher.id === submission.redeemedVouchers?.at(-1))
  const delivery = shop?.shopOptions?.deliveryMethods?.find((method) => method.ref === 'DELIVERY')
  const isDelivery = submission.orderOptions.deliveryChoice === DeliveryChoice.DELIVERY
  // The delivery tag carries the highest of the shop's delivery prices: 39 for prices of 29 and
  // 39, and 0 if there are none.
  const orderTags = [
    ...(isDelivery ? [orderTag('Delivery', Math.max(0, ...Object.values(delivery?.prices ?? {})))] : []),
    ...redeemed.map(voucherTag),
    // Friends pay for their own parts of a group order.
    ...(submission.orderOptions.isGroupOrder ? [] : await membershipTags(c, customer)),
  ]
  // Used for new orders only, since a replaced order keeps its number. With the alias `abcd`, 42
  // becomes `AB0000042`.
  const number = world.nextNumber()
  // A replacement keeps its ids, creation time and confirmation but gets a new `paymentId`.
  // `priceOrder` supplies the total, the lines, and the points and spending that `confirmOrder`
  // books later.
  const order: OrderEntry = {
    id: earlier?.id ?? randomUUID(),
    extId: earlier?.extId ?? randomUUID(),
    orderNumber:
      earlier?.orderNumber ?? `${seed.alias.slice(0, 2).toUpperCase()}${String(number).padStart(7, '0')}`,
    paymentId: randomUUID().replaceAll('-', ''),
    submission,
    orderTags,
    ...priceOrder(
      {
        ...settingsNow(world, seed),
        tenantId: seed.tenantId,
        hasEmployeeToken: hasEmployeeToken(world, submission),
        spentToday,
      },
      catalog,
      submission,
      orderTags,
    ),
    // The customer who sends the order last pays for it, with their own points.
    customer: customer?.email ?? earlier?.customer,
    createdAt: earlier?.createdAt ?? world.now(),
    confirmedAt: earlier?.confirmedAt,
  }
  // A replacement has the same `extId`, so it overwrites the earlier entry.
  world.orders.set(order.extId, order)
  const isPaidElsewhere = !submission.isPrepaid || submission.paymentType === 'terminalPayment'
  if (order.totalAmountCents === 0 || isPaidElsewhere) confirmOrder(world, order)
  return order
}

/** Sends the order to the restaurant, and books points and limits. Does nothing if that has happened already. */
export function confirmOrder(world: World, order: OrderEntry) {
  if (order.confirmedAt !== undefined) return
  order.confirmedAt = world.now()
  // A voucher that is listed twice counts as two uses towards its maximum.
  for (const id of order.submission.redeemedVouchers ?? []) {
    world.voucherUses.set(id, (world.voucherUses.get(id) ?? 0) + 1)
  }
  const { token } = order.submission.customerDetails?.employeeDiscountToken ?? {}
  // The token stays in the map as expired, so it gives no discount again. Unknown tokens aren't
  // added.
  if (token && world.employeeTokens.has(token)) world.employeeTokens.set(token, 0)
  const customer = order.customer === undefined ? undefined : world.customers.get(order.customer)
  if (!customer) return
  // This tenant counts punches, one for an order of any size, and books neither points nor daily
  // spending.
  if (order.submission.tenantId === 6) {
    customer.punches += 1
    return
  }
  const today = todayOf(world, order.submission)
  if (order.spending) customer.dailySpending[today] = (customer.dailySpending[today] ?? 0) + order.spending
  // Brings the membership up to date first, because it may have ended or expired since the last
  // request.
  const billing = settle(customer.billing, world.now())
  if (isMember(billing)) {
    // The first meal is free once.
    if (billing.membership) billing.membership.hasFreeMeal = false
  } else if (isPointsMember(customer)) {
    // Points are earned per whole 100 cents. With 500 points, 200 spent and a total of 12950
    // cents, 500 - 200 + 129 leaves 429.
    customer.points = (customer.points ?? 0) - order.pointsSpent + Math.floor(order.totalAmountCents / 100)
  }
}

export function orderReply(c: Call, order: OrderEntry): OrderReply {
  const { id, extId, orderNumber, orderTags, submission, paymentId } = order
  const { name, email, telephone, emailNewsletter } = submission.customerDetails ?? {}
  // Orders that `createOrder` confirmed at once, such as those paid at a terminal, also get
  // `zeroPayment`, so the client isn't sent to the payment page.
  const isToPay = order.confirmedAt === undefined
  return {
    id,
    extId,
    orderNumber,
    orderTags,
    customerDetails: { name, email, telephone, emailNewsletter },
    payment: isToPay
      ? {
          paymentType: 'card',
          paymentProviderName: 'nets',
          redirectUrl: `${originOf(c)}/payment-page/${extId}?paymentId=${paymentId}`,
          token: paymentId,
          paymentExternalId: extId,
        }
      : { paymentType: 'zeroPayment' },
  }
}

/** An order as it is read back. */
export function orderRecord(order: OrderEntry): StoredOrder {
  const { id, extId, orderNumber, orderTags, submission, totalAmountCents, orderLines, receiptLines } = order
  const isConfirmed = order.confirmedAt !== undefined
  // Matters only after confirmation. Until then the payment status is `paymentInitiated`, even for
  // an order that isn't prepaid.
  const payment = submission.isPrepaid ? 'paymentAuthorized' : 'notPrepaid'
  const time = (moment: number) => new Date(moment).toISOString()
  return {
    id,
    extId,
    orderNumber,
    orderTags,
    tenantId: submission.tenantId,
    shopId: submission.shopId ?? undefined,
    status: isConfirmed ? 'confirmed' : 'pending',
    paymentStatus: isConfirmed ? payment : 'paymentInitiated',
    pickupDate: submission.pickupDate ?? undefined,
    pickupTime: submission.pickupTime ?? undefined,
    productSelections: submission.productSelections,
    orderOptions: submission.orderOptions,
    customerDetails: submission.customerDetails,
    specialNotes: submission.specialNotes,
    totalAmountCents,
    orderLines,
    receiptLines,
    createdAt: time(order.createdAt),
    updatedAt: time(order.confirmedAt ?? order.createdAt),
  }
}
