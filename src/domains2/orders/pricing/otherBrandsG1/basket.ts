/*
 * Turns the selections of a basket into order lines. Each selection is mapped on its own, then the
 * heat box deposit is added, and finally, if asked for, the drive-in charge and the order-wide
 * discounts. The discounts come last because their value depends on the lines before them.
 */
import { checkTypesOrFail as types } from '@/domains2/libraries/assertions'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { ORDER_DISCOUNT } from '@/domains2/libraries/lineNames'
import { roundToCents } from '@/domains2/libraries/money'
import { passesVoucherGate } from '@/domains2/orders/catalog/productDiscount'
import { hasHeatableProduct } from '@/domains2/orders/selection/contents'
import { DRIVE_IN_DELIVERY_LINE, HEAT_BOX_DEPOSIT_LINE, OrderLine, OrderLineType } from './OrderLine'
import { mapSelectionToLinesG1 } from './mapping'
import type {
  NestedSelection,
  OrderLineMappingOptions,
  PriceRule,
  ProductCatalog,
} from '@/domains2/orders/types'

/**
 * Products count with price times quantity, and aggregations with the sum of what they hold.
 * Deposits, deliveries and surcharges count as 0, so an order discount doesn't reduce them.
 */
const discountableValue = (line: OrderLine): number => {
  if (line.type === OrderLineType.Product) return (line.price ?? 0) * (line.quantity || 1)
  if (line.type !== OrderLineType.Aggregation) return 0
  return line.subLines.reduce((sum, subLine) => sum + discountableValue(subLine), 0)
}

/**
 * A fraction of 0.1 on lines worth 250 gives a line with price -25. Subtracting from 0 instead of
 * negating avoids a price of -0 when there is nothing to deduct.
 */
const orderDiscountLine = (lines: readonly OrderLine[], fraction: number): OrderLine => {
  const value = lines.reduce((sum, line) => sum + discountableValue(line), 0)
  return new OrderLine({
    name: ORDER_DISCOUNT,
    type: OrderLineType.Discount,
    quantity: 1,
    price: 0 - roundToCents(value * fraction),
  })
}

/**
 * The first rule that fits wins; later ones are not combined with it.
 */
const globalRule = (
  rules: readonly PriceRule[],
  { vouchers }: OrderLineMappingOptions,
): PriceRule | undefined =>
  rules.find(
    (rule) =>
      !rule.productSpecific &&
      rule.discountType === 'globalDiscountWithMax' &&
      passesVoucherGate(rule, vouchers),
  )

/** Drive-in charge and order discounts. */
const extraLines = (
  lines: readonly OrderLine[],
  catalog: ProductCatalog,
  options: OrderLineMappingOptions,
) => {
  const { deliveryChoice, driveInDelivery, employeeDiscount, promoCode } = options
  const extras: OrderLine[] = []
  // Name and price fall back to the template separately, so a configuration may set just one of
  // them.
  if (deliveryChoice === DeliveryChoice.TAKE_OUT && types.object(driveInDelivery)) {
    const { type, ean, unitType, quantity, name, price } = DRIVE_IN_DELIVERY_LINE
    extras.push(
      new OrderLine({
        type,
        ean,
        unitType,
        quantity,
        name: driveInDelivery.name ?? name,
        price: driveInDelivery.price ?? price,
      }),
    )
  }
  // Here discountPct is used as a fraction, while the employee percentage is divided by 100. Both
  // discounts are calculated from the same lines, so neither lowers the base of the other.
  const rule = globalRule(catalog.priceRules, options)
  if (rule) extras.push(orderDiscountLine(lines, rule.options?.discountPct ?? 0))
  if (promoCode && employeeDiscount?.active === true) {
    extras.push(orderDiscountLine(lines, (employeeDiscount.percent ?? 0) / 100))
  }
  return extras
}

export interface BasketSettingsG1 {
  heatboxes: boolean
  options: OrderLineMappingOptions
  withExtras: boolean
}

export const mapBasketToLinesG1 = (
  catalog: ProductCatalog,
  selections: readonly NestedSelection[],
  { heatboxes, options, withExtras }: BasketSettingsG1,
): OrderLine[] => {
  const includeInactive = Boolean(options.includeDisabledProducts)
  const lines = selections.flatMap((selection) =>
    mapSelectionToLinesG1(selection, { catalog, includeInactive, rootProductId: selection.productId }),
  )
  // An admin gets the deposit without the check for heatable products.
  if (heatboxes && (options.isAdmin === true || hasHeatableProduct(selections, catalog, includeInactive)))
    lines.push(HEAT_BOX_DEPOSIT_LINE)
  return withExtras ? [...lines, ...extraLines(lines, catalog, options)] : lines
}
