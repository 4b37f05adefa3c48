/*
 * Turns the cart's getters into order lines, totals and the amount to pay, reading the state
 * without changing it. Prices start from one choice of discount sources: while staff edit an
 * order, its own tags and options count, otherwise what the customer holds. That choice is passed
 * with the basket's dishes and the catalog to the shared order helpers, which do the summing. The
 * last part prices the same dishes a second time with the benefits set aside in `leftBehind`, to
 * find out what a refused login costs the customer.
 */
import appconfig from '@/config/appconfig'
import { ObjectGenerations } from '@/domains2/orders/pricing/generations'
import { readVoucher } from '@/domains2/orders/pricing/orderTags'
import { roundToCents } from '@/domains2/libraries/money'
import { OrderHelperObject } from '@/domains2/orders/OrderHelperObject'
import { cateringAmounts, type CateringAmounts } from '@/domains2/orders/pricing/cateringAmounts'
import { ProductSelection as ProductSelections } from '@/domains2/orders/ProductSelection'
import type { OrderLineMappingOptions, ProductCatalog, ProductSelection } from '@/domains2/orders/types'
import type { Getters } from '@/store/types'
import { usedDailyDiscount } from './discounts'
import type { CartBasket, CartOrderLine, EditedOrder } from './state'

export const discountsOfCustomer = (getters: Getters): OrderLineMappingOptions => ({
  vouchers: getters.vouchersRedeemed,
  employeeDiscountToken: getters.employeeDiscountToken,
  corvanePoints: getters.corvanePoints,
  dailySpending: usedDailyDiscount(getters.featureToggles, getters.applicationUserData),
})

/**
 * Rebuilds the discounts from the edited order itself, so that the points and vouchers of whoever
 * is logged in don't enter its price. The tags yield one voucher at most, and an order without
 * options gives an undefined promo code and employee discount.
 */
function discountsOfOrder({ orderTags, orderOptions }: EditedOrder): OrderLineMappingOptions {
  const { promoCode, employeeDiscount } = orderOptions ?? {}
  const voucher = readVoucher(orderTags)
  return { vouchers: voucher ? [voucher.voucherId] : [], promoCode, employeeDiscount }
}

/** The sources of discounts: the customer's, or those of the order that staff edit. */
export const discountSources = (getters: Getters): OrderLineMappingOptions =>
  getters.orderEditOriginalOrder
    ? discountsOfOrder(getters.orderEditOriginalOrder)
    : discountsOfCustomer(getters)

export const generation = () => ObjectGenerations.getGenerationByBMId(appconfig.getBusinessModelId())

export const hasHeatableProduct = (selections: ProductSelection[], getters: Getters): boolean =>
  OrderHelperObject.hasHeatableProduct(selections, getters.productCatalog)

/**
 * Takes the basket and the discounts as arguments instead of reading getters, so it can also price
 * a basket other than the current one.
 */
export function linesOfBasket(
  catalog: ProductCatalog | null | undefined,
  basket: Pick<CartBasket, 'productSelections' | 'tenantSpecificData' | 'cartOrderTags'>,
  { vouchers, ...customer }: OrderLineMappingOptions,
): CartOrderLine[] {
  // Until the catalog is loaded there are no lines, so an empty result doesn't prove that the
  // basket is empty.
  if (!catalog) return []
  const mapToOrderLines = ProductSelections.mapToOrderLinesGx(appconfig.getBusinessModelId())
  // Later spreads win: a discount source replaces a field of the same name in the basket's data,
  // even when its value is undefined.
  const options = { vouchers, ...basket.tenantSpecificData, ...customer }
  return mapToOrderLines(catalog, basket.productSelections, false, options, basket.cartOrderTags ?? [])
}

export function orderLines(getters: Getters): CartOrderLine[] {
  const { productCatalog, selections: productSelections, tenantSpecificData, cartOrderTags } = getters
  const basket = { productSelections, tenantSpecificData, cartOrderTags }
  return linesOfBasket(productCatalog, basket, discountSources(getters))
}

export const totalPrice = (getters: Getters): number =>
  OrderHelperObject.getTotalPrice(getters.selections, getters.productCatalog, {
    options: discountSources(getters),
    orderTags: getters.cartOrderTags,
    generation: generation(),
  })

/** Whether the food will be handed out warm. Price, deposit and the order itself must all use this function. */
export const isHeated = ({ mustBeHeated, getShopData }: Getters): boolean =>
  mustBeHeated && getShopData.offersHeatableFood === true

/** What a catering basket costs, as it is charged. */
export const cateringSum = (getters: Getters): CateringAmounts =>
  cateringAmounts({
    selections: getters.cartProducts,
    catalog: getters.productCatalog,
    isHeated: isHeated(getters),
    options: { ...getters.tenantSpecificData, ...discountSources(getters) },
  })

/** What the button that orders says. */
export const sumToPay = (getters: Getters): number =>
  roundToCents(appconfig.getBusinessModelId() === 'bm2' ? cateringSum(getters).total : getters.totalPrice)

export interface MissingBelongings {
  gifts: string[]
  hasCard: boolean
  /** How much less the same dishes had cost */
  discount: number
  /** They pressed the button that orders, and the order was not sent. */
  isOrderRefused: boolean
}

/** What the order lacks since its customer's login was refused; undefined when that makes no difference. */
export function missingBelongings(getters: Getters): MissingBelongings | undefined {
  const { productCatalog: catalog, newOrder } = getters
  const { leftBehind, productSelections, cartOrderTags = [] } = newOrder
  // Once the customer has been told, `isTold` keeps the message from coming back.
  if (!catalog || !leftBehind || leftBehind.isTold) return undefined
  const { corvanePoints, dailySpending, card, isOrderRefused = false } = leftBehind
  // The second price differs in the points, the daily spending and the added tags; the dishes and
  // the catalog stay the same.
  const before = OrderHelperObject.getTotalPrice(productSelections, catalog, {
    options: { ...discountsOfCustomer(getters), corvanePoints, dailySpending },
    orderTags: [...cartOrderTags, ...leftBehind.orderTags],
    generation: generation(),
  })
  // A gift that the catalog no longer lists, or that has no name, is dropped and can't cause a
  // message by itself.
  const gifts = leftBehind.gifts
    .map(({ productId }) => catalog.productMap[productId]?.name ?? '')
    .filter(Boolean)
  // With 12.50 now and 10.00 before, the customer misses 2.50. Rounding keeps a tiny
  // floating-point remainder from counting as a loss.
  const discount = roundToCents(getters.totalPrice - before)
  const hasCard = Boolean(card)
  return gifts.length || hasCard || discount > 0 ? { gifts, hasCard, discount, isOrderRefused } : undefined
}

/**
 * Passes on only the vouchers from the discount sources, whereas `totalPrice` passes them all.
 */
export const totalPriceWithReturnableItems = (getters: Getters): number =>
  OrderHelperObject.getTotalPrice(getters.selections, getters.productCatalog, {
    includeReturnableItems: getters.mustBeHeated,
    options: { vouchers: discountSources(getters).vouchers },
    orderTags: getters.cartOrderTags,
    generation: generation(),
  })
