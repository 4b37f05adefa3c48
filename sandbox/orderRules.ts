import { tenantDataProvider } from '@/config/tenants'
import { AppError } from '@/domains2/libraries/AppErrors'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import type { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import { validateOrderOrFail, type OrderToValidate } from '@/domains2/orders/orderValidation'
import { extractQuantityFromProductSelection } from '@/domains2/orders/selection/quantity'
import type { ProductSelection } from '@/domains2/orders/types'
import type { OrderSubmission, Shop } from '@/services/contracts'
import { refusal } from './http'
import { atTimeOf, isFull, kitchenOf } from './kitchen'
import type { Seed, SeedVoucher } from './seed'
import { shopNow } from './shops'
import type { World } from './world'

export interface OrderCheck {
  world: World
  seed: Seed
  catalog: ProductCatalog
  order: OrderSubmission
  /** What the customer's account holds. */
  points?: number
}

const refuse = (errorCode: string, data?: unknown) => refusal(400, errorCode, { errorCode, data })

/** Refuses orders that the platform would refuse, with its error codes. Reports the first fault only. */
export function checkOrder(check: OrderCheck) {
  const { world, seed, order, points = 0 } = check
  const seedShop = seed.shops.find(({ id }) => id === order.shopId)
  if (!seedShop) throw refuse('ShopUndefinedError')
  const shop = shopNow(world, seedShop)

  const now = world.now()
  if (order.productSelections?.some(({ expiration }) => (expiration?.expirationTime ?? now) < now)) {
    throw refuse('ProductSelectionExpiredError')
  }
  if (hasUsedGift(check)) throw refuse('ProductSelectionExpiredError')
  if (order.productSelections?.some((item) => !isPossible(item, check)))
    throw refuse('OrderInvalidProductSelection')
  checkByDomain(check, shop)
  const isDelivery = order.orderOptions.deliveryChoice === DeliveryChoice.DELIVERY
  if (isDelivery && !order.isAdmin && !order.customerDetails?.address) throw refuse('DeliveryAddressMissing')
  if (!order.isAdmin) {
    checkHours(check, shop)
    const kitchen = kitchenOf(world, seed, shop, order.productSelections ?? [])
    if (isFull(kitchen, order.pickupDate ?? '')) throw refuse('OrderCapacityLimitReachedError')
  }

  for (const id of order.redeemedVouchers ?? []) {
    const reason = voucherRefusal(
      world,
      seed.vouchers.find((voucher) => voucher.id === id),
      shop.id,
    )
    if (reason) throw refusal(400, reason)
  }
  if ((order.orderOptions.corvanePoints?.totalPoints ?? 0) > points) {
    throw refuse('InsufficientCorvanePointsError')
  }
}

/** Quantities must be whole numbers, and a gift must be a single item with an expiry time. */
function isPossible(selection: ProductSelection, { seed }: OrderCheck): boolean {
  const { productId, quantity, expiration } = selection
  const product = seed.products.find(({ id }) => id === productId)
  if (product?.options?.isPrize) return quantity === 1 && Boolean(expiration)
  // Products that are sold as their choices have no quantity of their own, but need at least one choice.
  if (product?.options?.useProductsInGroup && quantity === undefined) {
    const units = extractQuantityFromProductSelection(selection)
    return Number.isInteger(units) && units > 0
  }
  return Number.isInteger(quantity)
}

/** Gifts are the items with an expiry time. Each may be ordered only once. */
function hasUsedGift({ world, order }: OrderCheck): boolean {
  const giftsOf = ({ productSelections = [] }: OrderSubmission) =>
    productSelections.filter(({ expiration }) => expiration).map((gift) => gift.productSelectionId)
  const used = [...world.orders.values()]
    .filter(({ confirmedAt }) => confirmedAt !== undefined)
    .flatMap(({ submission }) => giftsOf(submission))
  return !order.isAdmin && giftsOf(order).some((id) => used.includes(id))
}

/** Checks the rules that client and platform share. */
function checkByDomain({ world, seed, catalog, order }: OrderCheck, shop: Shop) {
  const { tenantId, pickupRules, products } = seed
  try {
    const question = {
      order: {
        ...order,
        pickupTimeZone: shop.shopTimeZone,
        productSelections: (order.productSelections ?? []).map((item) => ({
          ...item,
          expiration: undefined,
        })),
        customerDetails: order.customerDetails && { ...order.customerDetails },
        paymentStatus: order.isPrepaid ? 'prepaid' : 'postpaid',
      } as OrderToValidate,
      tenantData: tenantDataProvider(tenantId).getTenantData(),
      shopData: shop,
      pickupDateTimeRules: pickupRules,
      assortmentRules: products.flatMap(({ id, assortmentRules }) =>
        (assortmentRules ?? []).map((rule) => ({ tenantId, productId: id, ...rule })),
      ),
      productCatalog: catalog,
      isAdmin: order.isAdmin,
      isEditMode: order.isEditMode,
    }
    atTimeOf(world, () => validateOrderOrFail(question))
  } catch (error) {
    // Malformed orders fail with an ordinary error instead of an `AppError`.
    const { message, errorCode, data } =
      error instanceof AppError ? error : { message: String(error), errorCode: 'InvalidDataError' }
    throw refusal(400, message, { errorCode, data })
  }
}

/** Compares with the shop's own hours. The pickup rules are the client's code, so a fault in them would go unnoticed. */
function checkHours({ order }: OrderCheck, shop: Shop) {
  const day = shop.shopWorkingHours?.find(({ date }) => date === order.pickupDate)
  const time = order.pickupTime?.slice(0, 5) ?? ''
  const [opens, closes] = [day?.open, day?.close].map((moment) => moment?.slice(11, 16) ?? '')
  // The hours are known for some weeks only; a shop that closes at midnight closes at "00:00".
  const isOpen = !day || (opens && closes && time >= opens && (time <= closes || closes <= opens))
  if (!isOpen || shop.shopOptions?.temporarilyClosedOptions?.closed) {
    throw refuse('OrderPickupTimeInvalidError', {
      pickupDate: order.pickupDate,
      pickupTime: order.pickupTime,
    })
  }
}

/** The reason for refusing a voucher code, or undefined if it is accepted. */
export function voucherRefusal(
  world: World,
  voucher: SeedVoucher | undefined,
  shopId: string | undefined,
): string | undefined {
  if (!voucher) return 'voucher-model-missing'
  if (voucher.refusal) return voucher.refusal
  if ((world.voucherUses.get(voucher.id) ?? 0) >= (voucher.maximumUses ?? Infinity))
    return 'exceeded-max-usages'
  return shopId && voucher.shopIds && !voucher.shopIds.includes(shopId) ? 'invalid-shop' : undefined
}
