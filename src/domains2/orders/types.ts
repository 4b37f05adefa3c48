/** The records of the order domain: what a basket, an order and its receipt consist of, and the catalog's. */
import type { Product, ProductCatalog } from './catalog/ProductCatalog'
import type {
  ConfigurationOption,
  GroupAppearance,
  GroupFields,
  GroupOptions,
  PriceRuleOptions,
  PriceStructure,
  ProductDiscount,
  ProductOptions,
  ProductOverride,
} from './catalog/types'
import type { OrderLine } from './pricing/otherBrandsG1/OrderLine'

export type { CatalogProductGroup, Product, ProductCatalog, ProductMapper } from './catalog/ProductCatalog'
export type * from './catalog/types'
export type { Category, GridBlockElement, SectionHeaderElement } from './catalog/pages'
export type { OrderLine, ReceiptLineG1 } from './pricing/otherBrandsG1/OrderLine'

/* ---------- Basket items ---------- */

export interface SelectionExpiration {
  /** Epoch milliseconds. */
  expirationTime: number
  expirationReason: string
}

export interface ConfigurationSelection {
  configurationId: string
  /** An option's id or index, several of them, a text that the customer wrote, or a tick. */
  selectedValue?: number | string | boolean | number[] | null
  warning?: string
}

/** A product chosen inside a group: configured itself, or a product id with a quantity. */
export interface NestedSelection {
  productId: string
  quantity?: number
  price?: number
  productSelectionId?: string
  configurations?: ConfigurationSelection[]
  groups?: GroupSelection[]
  /** The catalog page that the item was taken from. */
  category?: unknown
  voucherId?: string
  addedByGame?: boolean
}

export type SelectedProduct = string | NestedSelection

export interface GroupWarning {
  type?: 'invalidMinQuantity' | 'invalidMaxQuantity'
  warningMessage?: string
}

export interface GroupSelection {
  id?: string
  groupId: string
  name?: string
  description?: string
  /** Product ids, or selections; never both in one list. */
  selectedProducts: SelectedProduct[]
  options?: GroupOptions | null
  appearance?: GroupAppearance
  warning?: string
  warningObject?: GroupWarning
}

/** One basket item as the customer configured it. */
export interface ProductSelection extends NestedSelection {
  productSelectionId: string
  configurations: ConfigurationSelection[]
  groups: GroupSelection[]
  expiration?: SelectionExpiration
  warning?: string
  name?: string
  /** Adds a second item of a product that the basket already holds. */
  forceNewInCart?: boolean
  subOrderLines?: unknown
}

export type ProductExpirationSetting = Record<string, number | string | null | undefined>

export interface CreateSelectionOptions {
  createdAtTimestamp?: number
  expiration?: {
    tenantSettings?: ProductExpirationSetting | null
    tenantConfig?: ProductExpirationSetting | null
    createdAtTimestamp?: number
  }
}

/* ---------- Order lines ---------- */

/** A basket tag: "(", a key, ", ", a value and ")". */
export type OrderTag = string

export interface EmployeeDiscountToken {
  token?: string
  expiresAt?: string | number
  customerId?: string | number
}

/** What the customer and the basket bring to the prices, beside the catalog. */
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
  /** An add-on of its group; set while a receipt is built. */
  isAddon?: boolean
  usesMenuPrice?: boolean
  _source?: { entity: 'group'; id: string }
}

export type AnyOrderLine = OrderLine | OrderLineG5

/** The "Voucher" order tag, read. */
export interface Voucher {
  code: string
  voucherId: string
  voucherName: string
  /** 0: no limit. */
  usesPerTransaction: number
  onlinePosProductId: number | null
}

/** Everything that the price of a basket depends on; the clock is read once, at its making. */
export interface PricingContext {
  catalog: ProductCatalog
  options: OrderLineMappingOptions
  orderTags: readonly OrderTag[]
  /** Names of lines that no order discount is taken from. */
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

/* ---------- Receipts ---------- */

export type ReceiptLineTypeG1 = 'Section' | 'ReturnableItem' | 'Product' | 'Delivery'

export interface ReceiptLineG1Fields {
  orderIndex: number
  type: ReceiptLineTypeG1
  groupStart?: boolean
  productId?: string
  rootProductId?: string
  absoluteRootProductId?: string
  quantity?: number
  name?: string
  amount?: string
  price?: number
  ean?: string
  plu?: string
  unitType?: string
  options?: (ProductOptions & GroupOptions) | null
  totalPrice?: number
  configPriceModifier?: number
  description?: OrderLineDescriptionEntry[] | ''
  discount?: ProductDiscount | null
  productConfigurations?: {
    name?: string
    selectedOption?: ConfigurationOption | ConfigurationOption[]
  }[]
  addedByGame?: boolean
  /** Prices before a discount. */
  oldPrice?: number
  oldTotalPrice?: number
}

export interface ReceiptDescriptionLine {
  type: 'Product' | 'UnselectedOption' | 'ReturnableItem' | 'Discount' | 'Voucher'
  text: string
  indent: number
  totalPrice?: number
  quantity?: number
  price?: number
  productId?: string
  productIds?: string[]
  isAddon?: boolean
  includePriceToken?: boolean
  isUnselectedOption?: boolean
  isDiscount?: boolean
  optionIndex?: number
  configId?: string
  voucherId?: string
  vatCategoryId?: string | number
  vatCategoryName?: string
  vatRatePerMille?: number
  vatReference?: string
  totalVat?: number
}

export interface ReceiptLine {
  objectType: 'ReceiptLine'
  generation: 5
  type: 'Product' | 'CombinatorLine' | 'FreeMeal' | 'Discount' | 'Delivery'
  name: string
  totalPrice?: number
  totalPriceAccum?: number
  totalPriceBefore?: number
  price?: number
  priceBefore?: number
  quantity?: number
  usesMenuPrice?: boolean
  showPriceBefore?: boolean
  description?: ReceiptDescriptionLine[]
  menuSize?: string
  productId?: string
  tags?: string[]
  vatRatePerMille?: number
  vatCategoryId?: string | number
  vatCategoryName?: string
  vatReference?: string
  totalVat?: number
}

export interface ReceiptDisplayEntry {
  text: string
  textRaw?: string
  type?: string
  format?: string
  indent?: number
  quantity?: number
  price?: number
  productId?: string
  productIds?: string[]
  voucherId?: string
  isDiscount?: boolean
  vatCategoryId?: string | number
  vatCategoryName?: string
  vatReference?: string
  vatRatePerMille?: number
  totalVat?: number
}

export interface ReceiptLineView extends Omit<ReceiptLine, 'objectType' | 'description'> {
  objectType: 'ReceiptLineView'
  description: ReceiptDisplayEntry[]
  highlightDescription: ReceiptDisplayEntry[]
}

export interface VatSummaryEntry {
  vatCategoryId: string | number
  vatCategoryName: string
  vatReference: string
  vatRatePerMille: number
  totalVat: number
  vats: { totalVat: number }[]
}

export interface VatRate {
  countryName: string
  countryCode: string
  /** Percent. */
  vatRate: number
}

/* ---------- Pickup ---------- */

/** Times of day, "HH:mm:ss". */
export interface PickupRange {
  pickupRangeFrom: string | null
  pickupRangeTo: string | null
}

export interface PickupDateTimeRule {
  id?: string
  tenantId?: number
  name?: string
  dateFilter?: string | string[] | null
  weekDayFilter?: string | null
  shopFilter?: string[] | null
  productFilter?: string[] | null
  departmentFilter?: number[] | null
  /** true: the rule says when pickup is allowed; false: when it is not. */
  isWhitelist: boolean
  isActive?: boolean
  pickupRanges?: PickupRange[] | null
  createdById?: string
  createdByName?: string
}

/* ---------- Marketing ---------- */

export interface CustomerEvaluationFlags {
  guest: boolean
  signedIn: boolean
  mobileApp: boolean
  mobileWeb: boolean
  desktopWeb: boolean
  kiosk: boolean
  defaultProductCatalog: boolean
  isSubscribed: boolean
  subscribed: boolean
  freeMeal: boolean
  isEmployee: boolean
  subscribedBasic: boolean
  subscribedPremium: boolean
  showCorvanePointsInfo?: boolean
  home: boolean
  subscriptionPlans: boolean
  pendingOrder: boolean
  productCatalog: boolean
}
