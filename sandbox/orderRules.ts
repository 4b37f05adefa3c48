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

/** Refuses what the platform would refuse, with its codes; the first reason found is told. */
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

/** Nobody orders half a dish, and each gift is one, with a time until which it waits. */
function isPossible(selection: ProductSelection, { seed }: OrderCheck): boolean {
  const { productId, quantity, expiration } = selection
  const product = seed.products.find(({ id }) => id === productId)
  if (product?.options?.isPrize) return quantity === 1 && Boolean(expiration)
  // What is sold as its choices is counted in them, and there must be some.
  if (product?.options?.useProductsInGroup && quantity === undefined) {
    const units = extractQuantityFromProductSelection(selection)
    return Number.isInteger(units) && units > 0
  }
  return Number.isInteger(quantity)
}

/** A gift is a line that runs out, and is handed over once. */
function hasUsedGift({ world, order }: OrderCheck): boolean {
  const giftsOf = ({ productSelections = [] }: OrderSubmission) =>
    productSelections.filter(({ expiration }) => expiration).map((gift) => gift.productSelectionId)
  const used = [...world.orders.values()]
    .filter(({ confirmedAt }) => confirmedAt !== undefined)
    .flatMap(({ submission }) => giftsOf(submission))
  return !order.isAdmin && giftsOf(order).some((id) => used.includes(id))
}

/** The rules that client and platform share, at the time of this world. */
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
    // What is no order at all fails at an assertion.
    const { message, errorCode, data } =
      error instanceof AppError ? error : { message: String(error), errorCode: 'InvalidDataError' }
    throw refusal(400, message, { errorCode, data })
  }
}

/** Asked of the shop itself: a fault in the pickup rules that both sides share would go unnoticed otherwise. */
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

/** Why a code gives nothing in a shop; undefined: it does. */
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
