import { withoutNoise } from '@/domains2/libraries/money'
import { HEAT_BOX_DEPOSIT_LINE, OrderLineType } from './otherBrandsG1/OrderLine'
import { mapToOrderLinesGen } from './orderLines'
import { getTotalPriceWithDiscount, getTotalPriceWithoutDiscount } from './totals'
import type {
  OrderLine,
  OrderLineMappingOptions,
  ProductCatalog,
  ProductSelection,
} from '@/domains2/orders/types'

export interface CateringAmounts {
  /** Before discounts. */
  dishes: number
  /** The discount on the dishes, as a positive amount. */
  discount: number
  driveIn?: { name: string; price: number }
  /** The deposit for the boxes that keep the food warm. Customers get it back when they return them. */
  deposit: number
  /** What is charged: dishes - discount + drive-in + deposit. */
  total: number
}

interface CateringOrder {
  selections: readonly ProductSelection[]
  catalog: ProductCatalog | null | undefined
  /** The customer wants the food warm. */
  isHeated: boolean
  options: OrderLineMappingOptions
}

const nothing: CateringAmounts = { dishes: 0, discount: 0, deposit: 0, total: 0 }

/** What a catering order costs, part by part; every screen of its checkout shows these amounts. */
export function cateringAmounts({ selections, catalog, isHeated, options }: CateringOrder): CateringAmounts {
  if (!catalog || !selections.length) return nothing
  const lines = mapToOrderLinesGen(1)(catalog, selections, isHeated, options) as OrderLine[]
  const settings = { includeReturnableItems: isHeated, vouchers: options.vouchers }
  const total = getTotalPriceWithDiscount(lines, catalog, settings)
  const before = getTotalPriceWithoutDiscount(lines, isHeated)
  const delivery = lines.find(({ type }) => type === OrderLineType.Delivery)
  const deposit = lines.includes(HEAT_BOX_DEPOSIT_LINE) ? (HEAT_BOX_DEPOSIT_LINE.price ?? 0) : 0
  return {
    dishes: withoutNoise(before - deposit - (delivery?.price ?? 0)),
    discount: withoutNoise(before - total),
    driveIn: delivery && { name: delivery.name, price: delivery.price ?? 0 },
    deposit,
    total,
  }
}
