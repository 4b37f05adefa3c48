import type { Product, ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type {
  ConfigurationOption,
  GroupFields,
  GroupOptions,
  PriceRuleOptions,
  PriceStructure,
  ProductDiscount,
  ProductOptions,
  ProductOverride,
} from '@/domains2/orders/catalog/types'
import type { OrderLine } from '@/domains2/orders/pricing/otherBrandsG1/OrderLine'

/** The input and the output of pricing. */

/** A basket tag: "(", a key, ", ", a value and ")". */
export type OrderTag = string

export interface EmployeeDiscountToken {
  token?: string
  expiresAt?: string | number
  customerId?: string | number
}

/** What prices depend on besides the catalog. */
export interface OrderLineMappingOptions {
  vouchers?: string[]
  employeeDiscountToken?: EmployeeDiscountToken | null | false
  corvanePoints?: { totalPoints?: number } | null
  /** Discount already used, by date "yyyy-MM-dd". */
  dailySpending?: Record<string, number>
  tableNumber?: number | string | null
  driveInBoothNumberConfig?: { onlinePosId?: number | string; boothNumber?: number | string } | null
  deliveryChoice?: number
  driveInDelivery?: { name?: string; price?: number } | null
  employeeDiscount?: { active?: boolean; percent?: number } | null
  promoCode?: string | null
  includeDisabledProducts?: boolean
  isAdmin?: boolean
}

export type OrderLineTypeName =
  | 'Product'
  | 'Config'
  | 'Aggregation'
  | 'ReturnableItem'
  | 'Delivery'
  | 'Discount'
  | 'CombinatorLine'
  | 'FreeMeal'
  | 'Meta'
  | 'Voucher'
  | 'Nps'

export interface ProductIngredient {
  ingredient?: { name: string; unit: string }
  amount: number | string
}

export interface OrderLineFields {
  type: OrderLineTypeName
  name: string
  productId?: string
  rootProductId?: string
  quantity?: number
  price?: number
  unitType?: string
  ean?: string
  plu?: string
  subLines?: (OrderLine | OrderLineFields)[]
  productIngredients?: ProductIngredient[]
  selectedOption?: ConfigurationOption | ConfigurationOption[]
  options?: (ProductOptions & GroupOptions) | null
  discount?: ProductDiscount | null
  includedInMainPrice?: boolean
  generation?: number
  voucherId?: string
  addedByGame?: boolean
}

export interface OrderLineDescriptionEntry {
  text: string
  amount: string
  depth: number
  changeFont?: boolean
  pricePerSubline?: number | null
  totalSublinePrice?: number | null
  price?: number | null
  unitType?: string | null
  quantity?: number | null
  productId?: string | null
  ean?: string | null
  plu?: string | null
  absoluteRootProductId?: string | null
  rootProductId?: string | null
}

export interface OrderLineVoucherValue {
  type: 'Voucher'
  voucherId: string
  voucherName: string
  voucherCode: string
  usesPerTransaction: number
  onlinePosProductId: number | null
}
export type OrderLineValue =
  | OrderLineVoucherValue
  | { type: 'Nps'; npsHash: string }
  | { type: 'TableServing'; tableNumber: number | string }
  | { type: 'DriveInDetails'; onlinePosId: number; boothNumber: number }

export interface OrderLineOptionsG5 extends ProductOptions, GroupOptions {
  foreignNames?: Record<string, unknown> | null
  overrides?: ProductOverride[] | null
  priceStructure?: PriceStructure | null
  onlinePosId?: number | string | null
  appliedPriceRule?: { id?: string; options?: PriceRuleOptions | null }
  hasReachedDailyLimit?: boolean
}

/** Order line of generations 4 and 5; which fields it has depends on its type. */
export interface OrderLineG5 {
  type: OrderLineTypeName
  name: string
  subLines: OrderLineG5[]
  /** Empty text on the lines that the point of sale adds. */
  generation: number | ''
  virtualId?: string
  productId?: string
  /** Members of a combined line. */
  productIds?: string[]
  rootProductId?: string
  productSelectionId?: string
  category?: unknown
  isMenu?: boolean
  quantity?: number
  aggregatedQuantity?: number
  price?: number
  totalPrice?: number
  priceBefore?: number
  totalPriceBefore?: number
  discountQuantity?: number
  totalPriceAccum?: number
  totalPriceBeforeAccum?: number
  originalTotalPriceAccum?: number
  options?: OrderLineOptionsG5
  unitType?: string
  accounting?: unknown
  discount?: ProductDiscount
  applicableDiscounts?: ProductDiscount[]
  vatRatePerMille?: number
  totalVat?: number
  vatCategoryId?: string | number
  vatCategoryName?: string
  selectedOptions?: ConfigurationOption[]
  unselectedOptions?: (ConfigurationOption & { optionIndex: number; configId: string })[]
  tags?: string[]
  tags2?: { freeQuantity?: boolean }
  values?: OrderLineValue[]
  /** Set while a receipt is built, for choices from a group of add-ons. */
  isAddon?: boolean
  usesMenuPrice?: boolean
  _source?: { entity: 'group'; id: string }
}

export type AnyOrderLine = OrderLine | OrderLineG5

/** The content of the "Voucher" order tag. */
export interface Voucher {
  code: string
  voucherId: string
  voucherName: string
  /** 0: no limit. */
  usesPerTransaction: number
  onlinePosProductId: number | null
}

/** Everything that the price of a basket depends on, including the time, which is read once. */
export interface PricingContext {
  catalog: ProductCatalog
  options: OrderLineMappingOptions
  orderTags: readonly OrderTag[]
  /** Names of lines that don't count for the order discount. */
  excludedDiscountProductTypes: readonly string[]
  excludedFamilyDiscountTypes: readonly string[]
  skipPosInclPrice: boolean
  clock: PricingClock
}
export interface PricingClock {
  /** Epoch milliseconds. */
  now: number
  /** 1 Monday to 7 Sunday. */
  weekday: number
  /** "yyyy-MM-dd". */
  today: string
}

/* ---------- Prices of product tiles ---------- */
export interface PricePair {
  basePrice: number
  discountPrice: number
}

/** A group whose products are split into upsell products and the others. */
export interface DifferentiatedGroup extends GroupFields {
  products: { upsell: Product[]; default: Product[] }
}
