/** The records of the order domain: catalog, selections, price rules, order lines, receipts, pickup rules. */
import type { Product, ProductCatalog } from './ProductCatalog'
import type { GridBlockElement, SectionHeaderElement } from './categories'
import type { OrderLine } from './orderLinesG1'

export type { CatalogProductGroup, Product, ProductCatalog, ProductMapper } from './ProductCatalog'
export type { Category, GridBlockElement, SectionHeaderElement } from './categories'
export type { OrderLine, ReceiptLineG1 } from './orderLinesG1'

/* ---------- Catalog data as the server sends it ---------- */

export interface PriceStructure {
  priceInGroup?: number | null
  defaultPrice?: number | null
  [key: string]: unknown
}

/** A rule of the point of sale that adds an amount to a product in the basket, such as a deposit. */
export interface OnlinePosCartRule {
  inclPrice?: number | string | null
  name?: string
  [key: string]: unknown
}

export interface ForeignIds {
  onlinePosRules?: { cart?: OnlinePosCartRule[]; [key: string]: unknown }
  [key: string]: unknown
}

export type DiscountScopeValue = 'all' | 'single' | 'group'

export interface DiscountOptions {
  giftDiscount?: boolean | null
  discountBasePriceOnly?: boolean
  minQuantityToApply?: number | string
  newUnitPrice?: number | string
  discountScope?: DiscountScopeValue
  label?: string
  priority?: number
  applyQuantity?: number
  newCombinedPrice?: number
  [key: string]: unknown
}

export type DiscountTypeName =
  | 'simpleDiscountFixedAmount'
  | 'percentDiscount'
  | 'twoForOne'
  | 'familyDiscount'
  | 'bulkDiscount'
  | 'globalDiscountWithMax'
  | 'simpleDiscountInPct'

/** A price rule as it stands on a product that it covers. */
export interface ProductDiscount {
  discountId?: string
  discountType: DiscountTypeName
  /** An amount, or a percentage from 0 to 100. */
  discountValue?: number
  /** Voucher codes of which one must be redeemed; empty or absent: none needed. */
  voucherPattern?: string[] | null
  productPattern?: string[] | null
  options?: DiscountOptions | null
}

export interface ProductOptions {
  useProductsInGroup?: boolean
  mainProductFromGroupId?: string
  noMainProduct?: boolean
  isFixedMenu?: boolean
  canHaveMultipleProductSelections?: boolean
  /** Milliseconds that an item may stay in the basket. */
  expiration?: number
  type?: string
  isNoThanks?: boolean
  isPrize?: { fromGame?: boolean; fromPunchCard?: boolean } | null
  /** Delivery choices for which the product may be ordered; absent: all. */
  deliveryMethodIndex?: number[]
  /** Channels on which the product is offered; absent: all. */
  channelTogglesState?: string[]
  leadTime?: number | string | null
  leadTimeThreshold?: string | null
  leadTimesShopSpecificEnabled?: boolean
  leadTimesShopSpecific?: { shopId: string; leadTime?: number; leadTimeThreshold?: string | null }[]
  accounting?: unknown
  foreignIds?: ForeignIds
  priceLabel?: string
  productLabelLongText?: string
  productLabelShortText?: string
  commentsEnabled?: boolean
  displayProductionList?: boolean
  heatingInstructions?: string
  imageIndexForS1?: number
  quantityControlOverride?: boolean
  configBeforeGroup?: boolean
  extraInfoBoxes?: string | string[]
  [key: string]: unknown
}

export interface ProductUIHint {
  fullHeightImage?: boolean
  gridSize?: string
  optional?: string
  formatPresentationSectionHeader?: boolean
  [key: string]: unknown
}

export interface ProductAdditionalInformation {
  longDescription?: string
  allergens?: string
  nutritional?: string
  productionList?: unknown
  faqMarkup?: { content?: string } | null
  [key: string]: unknown
}

/** Where a product is not sold. */
export interface AssortmentRule {
  tenantId?: number
  shopId: string
  productId?: string
}

export interface ProductOverride {
  type:
    | 'nameOverride'
    | 'priceOverride'
    | 'isActiveOverride'
    | 'foreignValuesOverride'
    | 'imageOverride'
    | 'descriptionOverride'
    | (string & {})
  priority?: number
  shopIds?: string[]
  tags?: string[]
  valuesToOverride: Record<string, unknown>
}

/** The fields that a product has both in the server's data and in the catalog. */
export interface ProductFields {
  id: string
  name?: string
  displayName?: string
  shortName?: string
  isActive?: boolean
  disabled?: boolean
  canBeInRootOfProductSelection?: boolean
  isPartOfCompositeProduct?: boolean
  departmentId?: number
  tenantId?: number
  /** Decimal amount in the tenant's currency, VAT included. */
  price?: number
  priceStructure?: PriceStructure | null
  discount?: ProductDiscount | null
  applicableDiscounts?: ProductDiscount[]
  configurations?: ProductConfiguration[] | null
  options?: ProductOptions | null
  unit?: string
  ean?: string
  plu?: string
  heatable?: boolean
  minQuantity?: number
  assortmentRules?: AssortmentRule[] | null
  overrides?: ProductOverride[] | null
  foreignIds?: ForeignIds | null
  foreignNames?: Record<string, unknown> | null
  vatRatePerMille?: number
  vatCategoryId?: string | number
  vatCategoryName?: string
  tags?: string[]
  imageLinks?: string[]
  description?: string | string[]
  descriptionShort?: string
  descriptionTitle?: string
  details?: string | string[]
  detailsArray?: string[]
  seoArticle?: string
  seoOptimizedName?: string
  metaKeywords?: string
  metaDescription?: string
  additionalInformation?: ProductAdditionalInformation | null
  UIHint?: ProductUIHint | null
  [key: string]: unknown
}

/** What a group says about one of its products. */
export interface GroupEntryDetails {
  productPriceInGroup?: number | string | null
  additionalDetails?: { upsellProduct?: boolean; [key: string]: unknown } | null
}

/** A product as the server sends it, whole. */
export interface ProductNode extends ProductFields, GroupEntryDetails {
  id_ref?: undefined
  groups?: GroupNode[] | null
}

/** A product named inside a group or a page grid; `id_ref` is the id of the whole product. */
export interface ProductReferenceNode extends GroupEntryDetails {
  id_ref: string
  id?: undefined
}

export type GroupEntryNode = ProductReferenceNode | ProductNode

export type GroupAppearance = 'single' | 'checklist' | 'radiobuttons' | 'amount'

export interface GroupOptions {
  useInGroupOnly?: boolean
  /** Product id chosen by default. */
  defaultSelected?: string | null
  showIfConfigurationOptionSelected?: { configurationId: string; optionIndex?: number } | null
  countPerAmount?: boolean
  freeQuantity?: number
  minQuantity?: number
  maxQuantity?: number
  groupQuantityPerProductQuantity?: boolean
  priceUnit?: string
  customWarningMinimum?: string
  customWarningMaximum?: string
  groupType?: string
  groupPrice?: number
  /** Set in the catalog: the default choice is part of the menu's price. On order lines: that price. */
  includedInMenuPrice?: boolean | number
  isHidden?: boolean
  position?: number
  subproductCountPerGroup?: number
  subProductRandomChoice?: boolean
  subProductPositions?: Record<string, number>
  displayPrices?: boolean
  hideAdditionalPrice?: boolean
  details?: string
  freeQuantityInfo?: string
  aspectRatio?: string
  [key: string]: unknown
}

/** The fields that a group has both in the server's data and in the catalog. */
export interface GroupFields {
  id: string
  name?: string
  description?: string
  appearance?: GroupAppearance
  options?: GroupOptions | null
  unit?: string
  ean?: string
  plu?: string
  productId?: string
  checkBox?: boolean
  UIHint?: ProductUIHint | null
  [key: string]: unknown
}

export interface GroupNode extends GroupFields {
  products?: GroupEntryNode[]
}

export interface ConfigurationOption {
  id?: number
  name?: string
  priceModifier?: { value?: number } | null
  /** Selection state that the configuration screens keep on their own copy of the product. */
  selected?: boolean
  amount?: number
  [key: string]: unknown
}

export type ConfigurationAppearance =
  'switches' | 'textarea' | 'checklist' | 'radiobuttons' | 'dropdown' | 'checkbox'

/** A question that the customer answers about a product. */
export interface ProductConfiguration {
  id: string
  name?: string
  appearance?: ConfigurationAppearance
  /** Radio buttons, dropdowns and checklists may carry a bare list here: read it with `configurationOptions`. */
  options?: {
    options?: ConfigurationOption[]
    defaultSelected?: number | null
    defaultSelectedArray?: number[] | null
    minQuantity?: number
    maxQuantity?: number
    customWarning?: string
    position?: number
    [key: string]: unknown
  } | null
  UIHint?: ProductUIHint | null
  [key: string]: unknown
}

export interface Department {
  id: number
  name?: string
  /** Ids of the department's products; filled in by the catalog. */
  productIds?: string[]
  [key: string]: unknown
}

/* ---------- Catalog pages ---------- */

export interface SectionHeaderElementNode {
  objType: 'SectionHeaderElement'
  name?: string
  description?: string
  routerLink?: string
  imageLink?: string
  gridBlocks?: GridBlockElementNode[]
  editingState?: boolean
  [key: string]: unknown
}

export interface ImageBlockItem {
  objType: 'InfoBlock'
  imageLink?: string
  [key: string]: unknown
}
export interface EmptySlotItem {
  objType: 'EmptySlot'
  [key: string]: unknown
}
export type GridItemNode = ProductReferenceNode | ProductNode | ImageBlockItem | EmptySlotItem
export type GridItem = Product | ImageBlockItem | EmptySlotItem

export interface GridBlockElementNode {
  objType: 'GridBlockElement'
  template?: string
  items: GridItemNode[]
  editingState?: boolean
  [key: string]: unknown
}

export interface ProductCatalogListNode {
  objType: 'ProductCatalogList'
  props?: { products?: string[]; subCategoryName?: string; [key: string]: unknown }
  [key: string]: unknown
}
export interface StaticInfoBlockNode {
  objType: 'StaticInfoBlock'
  description?: string
  plainText?: boolean
  [key: string]: unknown
}
export interface FaqMarkupNode {
  objType: 'FaqMarkup'
  content?: string
  [key: string]: unknown
}
/** Elements whose fields only the screens know. */
export interface ScreenElementNode {
  objType:
    | 'PromoMenu'
    | 'InfoSection'
    | 'TenantSpecificComponent'
    | 'DropDownMenuElementReference'
    | 'FooterDefinition'
    | 'EmptySlot'
  [key: string]: unknown
}
export type PassThroughElementNode =
  ProductCatalogListNode | StaticInfoBlockNode | FaqMarkupNode | ScreenElementNode
export type CategoryElementNode = SectionHeaderElementNode | GridBlockElementNode | PassThroughElementNode
export type CategoryElement = SectionHeaderElement | GridBlockElement | PassThroughElementNode

export interface CategoryFields {
  id?: string | number
  extId: number
  name?: string
  objType?: 'Category' | 'DropdownMenu' | 'DropDownMenuElement'
  disabled?: boolean
  isActive?: boolean
  channels?: string[]
  menuPosition?: number | string
  isHomeCategory?: boolean
  isSpecificForChannels?: string[]
  isSpecificForShops?: string[] | boolean
  /** The page is filled with the products that carry one of these tags. */
  fillWithProductsFromTags?: string[]
  [key: string]: unknown
}

export interface CategoryNode extends CategoryFields {
  elements?: CategoryElementNode[]
}

/* ---------- Price rules ---------- */

export interface PriceRuleOptions extends DiscountOptions {
  /** Cap of the base that the discount is taken from, in currency units. */
  discountMax?: number
  /** Share of the base given as discount, a fraction. */
  discountPct?: number
  pointsCoefficient?: number
  validFrom?: string
  validUntil?: string
  onlinePosId?: number | string | null
  pant_included?: boolean
}

export interface PriceRule {
  id?: string
  tenantId?: number
  /** false: a discount on the whole order. */
  productSpecific?: boolean
  discountType: DiscountTypeName
  discountValue?: number | string | null
  shopPattern?: string[] | null
  orderingDatePattern?: string[] | null
  weekDay?: number[] | null
  voucherPattern?: string[] | null
  productPattern?: string[] | null
  customerPattern?: unknown
  dateRule?: 'creationDate' | 'pickupDate' | 'paymentDate'
  options?: PriceRuleOptions | null
}

/** The raw catalog: answer of the catalog service. */
export interface ProductCatalogData {
  products: ProductNode[]
  categories: CategoryNode[]
  departments?: Department[] | null
}

/** What a catalog object is built from. */
export interface ProductCatalogInput extends ProductCatalogData {
  priceRules?: PriceRule[] | null
  selectedShopId?: string | null
  pickupTimeZone?: string
  userTimeZone?: string
  /** Today in the pickup time zone, "yyyy-MM-dd". */
  currentDate?: string
  productCatalogCacheKey?: string
}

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
  voucherId?: string
  addedByGame?: boolean
  warning?: string
  category?: unknown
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
  [key: string]: unknown
}

/** What the customer and the basket bring to the prices, beside the catalog. */
export interface OrderLineMappingOptions {
  vouchers?: string[]
  employeeDiscountToken?: EmployeeDiscountToken | null | false
  corvanePoints?: { totalPoints?: number; [key: string]: unknown } | null
  /** Discount already used, by date "yyyy-MM-dd". */
  dailySpending?: Record<string, number>
  tableNumber?: number | string | null
  driveInBoothNumberConfig?: { onlinePosId?: number | string; boothNumber?: number | string } | null
  deliveryChoice?: number
  driveInDelivery?: { name?: string; price?: number } | null
  employeeDiscount?: { active?: boolean; percent?: number; [key: string]: unknown } | null
  promoCode?: string | null
  includeDisabledProducts?: boolean
  isAdmin?: boolean
  [key: string]: unknown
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
