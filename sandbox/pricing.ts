import { roundToCents } from '@/domains2/libraries/money'
import { readPricingClock } from '@/domains2/orders/pricing/pricingClock'
import { getTotalPrice } from '@/domains2/orders/pricing/totals'
import { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import { ProductSelection } from '@/domains2/orders/ProductSelection'
import { productManager } from '@/domains2/orders/catalog/enrich'
import { mapToReceiptLines } from '@/domains2/orders/receipt/lines'
import type { AnyOrderLine, OrderLineG5, OrderLineMappingOptions } from '@/domains2/orders/types'
import type { OrderSubmission, PriceRule, TenantSettings } from '@/services/contracts'
import { catalogNow, discountsInClient } from './catalog'
import type { Seed } from './seed'
import type { World } from './world'

const everyDay = [1, 2, 3, 4, 5, 6, 7]

/** The client's pricing uses this machine's weekday, so rules are changed to match on the weekday of the world. */
const rulesOn = (weekday: number, rules: PriceRule[]): PriceRule[] =>
  rules.map((rule) =>
    rule.weekDay ? { ...rule, weekDay: rule.weekDay.includes(weekday) ? everyDay : [] } : rule,
  )

/** What the shop sells on the day of an order, with its prices. */
export function catalogOf(
  world: World,
  seed: Seed,
  { shopId = null, pickupDate }: OrderSubmission,
): ProductCatalog {
  const { timeZone, priceRules, tenantId } = seed
  const data = structuredClone(catalogNow(world, seed, shopId ?? undefined))
  const today = world.localTime(timeZone)
  const currentDate = today.toISODate()
  if (discountsInClient(tenantId)) {
    return productManager.createEnrichedProductCatalog(
      data,
      rulesOn(today.weekday, priceRules),
      shopId,
      timeZone,
      timeZone,
      currentDate,
      { orderPickupDate: pickupDate ?? undefined },
    )
  }
  return new ProductCatalog({
    ...data,
    priceRules,
    selectedShopId: shopId,
    pickupTimeZone: timeZone,
    userTimeZone: timeZone,
    currentDate,
  })
}

/** The points that pay for a part of the order. */
const pointsIn = (lines: readonly AnyOrderLine[]): number =>
  (lines as readonly OrderLineG5[]).reduce((sum, { type, totalPrice = 0, options }) => {
    const { label, pointsCoefficient } = options?.appliedPriceRule?.options ?? {}
    const isPaidWithPoints = type === 'Discount' && label === 'CorvanePoints' && pointsCoefficient
    return isPaidWithPoints ? sum + Math.round(-totalPrice / pointsCoefficient) : sum
  }, 0)

/** The part of the order that has the member's discount, which counts towards the day's limit. */
const spendingIn = (lines: readonly AnyOrderLine[]): number =>
  (lines as readonly OrderLineG5[]).reduce((sum, { type, totalPrice = 0, options }) => {
    const { label, discountPct } = options?.appliedPriceRule?.options ?? {}
    const isLimited = type === 'Discount' && label?.includes('ZuzovovOrod') && discountPct
    return isLimited ? sum + roundToCents(-totalPrice / discountPct) : sum
  }, 0)

interface Tariff extends Pick<TenantSettings, 'driveInDelivery' | 'employeeDiscount'> {
  tenantId: number
  hasEmployeeToken: boolean
  spentToday: number
}

/** Prices an order with the client's functions. `pricing.test.ts` compares the results with totals worked out by hand. */
export function priceOrder(
  { tenantId, driveInDelivery, employeeDiscount, hasEmployeeToken, spentToday }: Tariff,
  catalog: ProductCatalog,
  order: OrderSubmission,
  orderTags: string[],
) {
  const selections = order.productSelections ?? []
  const generation = discountsInClient(tenantId) ? 1 : 5
  const options = {
    ...order.orderOptions,
    // Use the platform's own amounts, not those that the browser sent.
    driveInDelivery: order.orderOptions.driveInDelivery && driveInDelivery,
    employeeDiscount: order.orderOptions.employeeDiscount && employeeDiscount,
    employeeDiscountToken: hasEmployeeToken && {
      ...order.customerDetails?.employeeDiscountToken,
      expiresAt: Infinity,
    },
    vouchers: order.redeemedVouchers ?? [],
    // The client's pricing looks up this machine's date, which may differ from the world's.
    dailySpending: { [readPricingClock().today]: spentToday },
  } as OrderLineMappingOptions
  const withDeposit = order.orderOptions.mustBeHeated === true
  const total = getTotalPrice(selections, catalog, {
    includeReturnableItems: withDeposit,
    options,
    orderTags,
    generation,
  })
  const orderLines = ProductSelection.mapToOrderLinesGen(generation)(
    catalog,
    selections,
    withDeposit,
    options,
    orderTags,
  )
  return {
    totalAmountCents: Math.round(total * 100),
    pointsSpent: pointsIn(orderLines),
    spending: spendingIn(orderLines),
    orderLines,
    receiptLines: mapToReceiptLines(orderLines),
  }
}
