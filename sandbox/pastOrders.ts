/*
 * Answers what a signed-in customer has ordered, and makes up the history of returning customers
 * on the way. The customer's ordersBefore counts the earlier orders still to be created; ordersOf
 * works it down to zero before it reads the world's orders. lastOrderOf builds on that list, and
 * userOrder gives an entry the form the client expects.
 */
import { ProductSelection } from '@/domains2/orders/ProductSelection'
import { tenantDeliveryOptions } from '@/services/deliveryOptions'
import type { OrderSubmission } from '@/services/contracts'
import type { UserOrder } from '@/services/customer/types'
import { signedInCustomer, type Customer } from './customers'
import { refusal, seedOf, worldOf, type Call } from './http'
import { createOrder, foreignOrderNumber, orderRecord, type OrderEntry } from './orders'
import { catalogOf } from './pricing'
import { seedFor } from './seed'

const dayInMs = 86_400_000

/** Creates an earlier order of a returning customer when the first request needs it. Skips the order rules. */
async function orderedLongAgo(c: Call, customer: Customer, daysAgo: number): Promise<OrderEntry> {
  const world = worldOf(c)
  const seed = seedOf(c)
  const { shops, usualOrder, tenantId, timeZone } = seed
  // Equals the running number of the order, since ordersOf passes multiples of 6: 18 days give 3.
  // Any other number of days would make the quantity below a fraction.
  const weeks = daysAgo / 6
  const submission: OrderSubmission = {
    tenantId,
    shopId: shops[0]!.id,
    pickupDate: world.localTime(timeZone).minus({ days: daysAgo }).toISODate(),
    pickupTime: '18:30',
    // The account already includes its points and stars.
    isPrepaid: true,
    orderOptions: { deliveryChoice: weeks % 2 ? 2 : 0 },
    customerDetails: { name: customer.person.firstName, email: customer.email },
  }
  // The catalog is worked out from the submission, so the selections can only be added afterwards.
  const catalog = catalogOf(world, seed, submission)
  // Varies the history: the second dish comes three times in the order of 18 days ago, the others
  // once.
  submission.productSelections = usualOrder.map((productId, index) => ({
    ...ProductSelection.createFromProduct(catalog.getProduct(productId)),
    quantity: index === 1 ? weeks : 1,
  }))
  const order = await createOrder(c, submission, customer)
  // Dated back only after creation. ordersOf sorts by createdAt and leaves out orders without
  // confirmedAt, so both must be set.
  order.createdAt = order.confirmedAt = world.now() - daysAgo * dayInMs
  return order
}

/** The customer's paid orders, the latest first. */
export async function ordersOf(c: Call): Promise<OrderEntry[]> {
  const customer = signedInCustomer(c)
  const { shops, usualOrder, tenantId } = seedOf(c)
  // The oldest comes first: a count of 3 creates orders 18, 12 and 6 days old. The count drops
  // only after success, so a failed creation is tried again on the next request. Without shops or
  // usual dishes nothing is created and the count stays.
  while (customer.ordersBefore > 0 && shops.length > 0 && usualOrder.length > 0) {
    await orderedLongAgo(c, customer, customer.ordersBefore * 6)
    customer.ordersBefore -= 1
  }
  return [...worldOf(c).orders.values()]
    .filter((order) => order.customer === customer.email && order.confirmedAt !== undefined)
    .filter((order) => order.submission.tenantId === tenantId)
    .sort((a, b) => b.createdAt - a.createdAt)
}

/** An order in the form of the customer's order list, with its shop. */
export function userOrder(c: Call, order: OrderEntry): UserOrder {
  const { tenantId, shopId, orderOptions } = order.submission
  const shop = seedFor(tenantId).shops.find(({ id }) => id === shopId)
  const way = tenantDeliveryOptions[tenantId]?.find(({ id }) => id === orderOptions.deliveryChoice)
  // The fields after the spread replace those of the record. An unknown shop or delivery choice
  // leaves them undefined instead of failing.
  return {
    ...(orderRecord(order) as UserOrder),
    foreignOrderNumber: foreignOrderNumber(worldOf(c), order),
    shopName: shop?.shopName,
    shopAddress: shop?.shopAddress,
    shopCoordinates: shop?.shopCoordinates as UserOrder['shopCoordinates'],
    deliveryMethod: way?.title,
  }
}

/**
 * Takes the head of the list, which is sorted latest first, and may thereby create the earlier
 * orders too.
 */
export async function lastOrderOf(c: Call): Promise<UserOrder> {
  const [last] = await ordersOf(c)
  if (!last) throw refusal(404, 'order_not_found')
  return userOrder(c, last)
}
