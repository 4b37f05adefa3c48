/** The records that the server's catalog is made of, with its price rules. */
import type { Product } from './ProductCatalog'
import type {
  DeviceFlags,
  EmptySlotItem,
  FaqMarkupNode,
  FooterDefinitionNode,
  ImageBlockItem,
  InfoSectionNode,
  MenuReferenceNode,
  PromoMenuNode,
  SectionHeaderFields,
  StaticInfoBlockNode,
  TenantSpecificComponentNode,
} from './pageElements'
import type { GridBlockElement, SectionHeaderElement } from './pages'

export type * from './pageElements'

/* ---------- Catalog data as the server sends it ---------- */

export interface PriceStructure {
  priceInGroup?: number | null
  defaultPrice?: number | null
}

/** A rule of the point of sale that adds an amount to a product in the basket, such as a deposit. */
export interface OnlinePosCartRule {
  inclPrice?: number | string | null
  name?: string
}

export interface ForeignIds {
  onlinePosRules?: { cart?: OnlinePosCartRule[] }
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
  /** The text on tiles and basket lines, such as "Spar 10". */
  productLabel?: string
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

/** A label whose look is defined in the back office under `labelRef`. */
export interface ProductLabel {
  active?: boolean
  labelRef?: string
  text?: string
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
  /** false: the basket doesn't price the product's own line. */
  displayPriceInPresentation?: boolean
  /** There is a file with instructions for heating the dish. */
  heatingInstructions?: boolean | string
  imageIndexForS1?: number
  quantityControlOverride?: boolean
  configBeforeGroup?: boolean
  extraInfoBoxes?: string | string[]
  /** How many of the product a choice holds. */
  amount?: number | string
  label?: ProductLabel | null
  /** Ids of the tenant's badges. */
  productBadges?: (string | number)[]
  useExtraIcons?: boolean
  forceOpeningDialog?: boolean
  /** false: the main dish isn't configured in a separate step. */
  showGroupConfigs?: boolean
  /** Dips are chosen together with the fries. */
  mergeDipsWithFries?: boolean
  canBeRemovedFromBasket?: boolean
  editableOnCheckout?: boolean

  /* Notices of the catering brands' dish page */
  customColdFoodMessage?: string
  customMinQuantityMessage?: string
  customLeadTimeMessage?: string

  /* The rest of that page */
  productTitleOverride?: string
  /** The page that opens instead while the product is inactive. */
  customRoutes?: CategoryFields['customRoutes']
  discountInfo?: { description?: string; price?: number }
  /** The product is only advertised and can't be ordered here, so no price is shown. */
  advertisement?: string | boolean
  /** Customers must confirm their age. */
  ageRestriction?: boolean
  productVideoShow?: boolean
  productVideoText?: string
  /** The video's id at the video service. */
  productVideoAvailable?: string
  enableAddonDivider?: boolean
  hideProductFooterPrice?: boolean
  /** Groups open one after the other. */
  stepByStepSubproductSelection?: boolean
  /** Six hexadecimal digits. */
  backgroundColor?: string
}

export interface ProductUIHint {
  fullHeightImage?: boolean
  gridSize?: string
  optional?: string
  formatPresentationSectionHeader?: boolean
}

export interface ProductAdditionalInformation {
  longDescription?: string
  allergens?: string
  nutritional?: string
  productionList?: unknown
  faqMarkup?: { content?: string } | null
}

/** Names a tenant or shop that doesn't sell the product. */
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
}

/** What a group says about one of its products. */
export interface GroupEntryDetails {
  productPriceInGroup?: number | string | null
  additionalDetails?: { upsellProduct?: boolean } | null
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
  showIfConfigurationOptionSelected?: {
    configurationId: string
    optionIndex?: number
    /** Delivery choices for which the group is meant; absent: all. */
    deliveryMethodIndex?: number[]
  } | null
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
  /** The group stands at the top as tiles. */
  appearanceType?: 'tile'
  description?: string
  showToCustomer?: boolean
  allowMultipleSelection?: boolean
  customPriceLabel?: string
  staticText?: string
  staticImage?: string
  /** The page scrolls to the next group once this one is complete. */
  autoScrollEnabled?: boolean
  productGroupLabelLongText?: string
  productGroupLabelShortText?: string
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
}

export interface GroupNode extends GroupFields {
  products?: GroupEntryNode[]
}

/** How a customer may write an answer. */
export interface WritingLimits {
  /** Characters that the text may have. */
  maxLength?: number | string
  /** One line instead of three. */
  isTextField?: boolean
}

export interface ConfigurationOption extends WritingLimits {
  id?: number
  name?: string
  priceModifier?: { value?: number } | null
  /** Selection state that the configuration screens keep on their own copy of the product. */
  selected?: boolean
  amount?: number
  description?: string
  imageLinks?: string[]
  /** The product that the option adds. */
  productId?: string
  /** The id in older records. */
  txtId?: string
}

export type ConfigurationAppearance =
  'switches' | 'textarea' | 'checklist' | 'radiobuttons' | 'dropdown' | 'checkbox'

/** A question that the customer answers about a product. */
export interface ProductConfiguration {
  id: string
  name?: string
  appearance?: ConfigurationAppearance
  /** Radio buttons, dropdowns and checklists may carry a bare list here: read it with `configurationOptions`. */
  options?:
    | (WritingLimits & {
        options?: ConfigurationOption[]
        defaultSelected?: number | null
        defaultSelectedArray?: number[] | null
        minQuantity?: number
        maxQuantity?: number
        customWarning?: string
        description?: string
        /** The question stands at the top as tiles. */
        appearanceType?: 'tile'
        isSizeConfiguration?: boolean
        position?: number
        groupPrice?: number
        priceUnit?: string
        details?: string
        /** The page scrolls to the next question once a picture is chosen. */
        autoScrollEnabled?: boolean
      })
    | null
  UIHint?: ProductUIHint | null
}

export interface Department {
  id: number
  name?: string
  /** Ids of the department's products; filled in by the catalog. */
  productIds?: string[]
}

/* ---------- Catalog pages ---------- */

export interface SectionHeaderElementNode extends SectionHeaderFields {
  objType: 'SectionHeaderElement'
  gridBlocks?: GridBlockElementNode[]
}

export type GridItemNode = ProductReferenceNode | ProductNode | ImageBlockItem | EmptySlotItem
export type GridItem = Product | ImageBlockItem | EmptySlotItem

export interface GridBlockElementNode extends DeviceFlags {
  objType: 'GridBlockElement'
  disabled?: boolean
  template?: string
  items: GridItemNode[]
  editingState?: boolean
}

export interface ProductCatalogListNode extends DeviceFlags {
  objType: 'ProductCatalogList'
  disabled?: boolean
  props?: { products?: string[]; subCategoryName?: string }
}
export type PassThroughElementNode =
  | ProductCatalogListNode
  | PromoMenuNode
  | InfoSectionNode
  | StaticInfoBlockNode
  | FaqMarkupNode
  | TenantSpecificComponentNode
  | MenuReferenceNode
  | FooterDefinitionNode
  | EmptySlotItem
export type CategoryElementNode = SectionHeaderElementNode | GridBlockElementNode | PassThroughElementNode
export type CategoryElement = SectionHeaderElement | GridBlockElement | PassThroughElementNode

export interface CategoryFields {
  id?: string | number
  extId: number
  name?: string
  /** "DropdownMenu" is an entry of the menu that opens a list, "Info" the brand's page of information. */
  objType?: 'Category' | 'DropdownMenu' | 'DropDownMenuElement' | 'Product' | 'Info'
  disabled?: boolean
  isActive?: boolean
  channels?: string[]
  menuPosition?: number | string
  /** Pages without a `menuPosition` appear in the menu if they have this. */
  dropDownPosition?: number | string
  /** The entry opens a list and also leads to a page. */
  activeLink?: boolean | string
  /** For menu entries that lead straight to a dish. */
  productId?: string
  /** Another path of the shop, without the first slash. */
  routerLinkOverride?: string
  isHidden?: boolean
  hideOnKiosk?: boolean
  isHomeCategory?: boolean
  isSpecificForChannels?: string[]
  isSpecificForShops?: string[] | boolean
  /** The page's own address, without slashes around it. */
  aliasPath?: string
  /** The page that opens instead of this one. */
  customRoutes?: string | { path?: string; name?: string; query?: Record<string, string> }
  /** The colour of the cards of its dishes. */
  overlayColor?: string
  /** A picture for lists of pages. */
  img?: string
  metaTitle?: string
  metaKeywords?: string
  metaDescription?: string
  /** The page is filled with the products that carry one of these tags. */
  fillWithProductsFromTags?: string[]
  iconUrl?: string
  inactiveIconUrl?: string
  isFavoriteProductsCategory?: boolean
  isEyeCatcherActive?: boolean
  showNotification?: boolean
  tooltipHeader?: string
  tooltipDescription?: string
  /** "MENU" if its products are menus. */
  categoryType?: string
  /** Rich text above the deals. */
  displayDealsHeader?: string
  categoryHeaderText?: string
  isInfoCategory?: boolean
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
  displayLabel?: string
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
