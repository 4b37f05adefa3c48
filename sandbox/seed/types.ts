import type {
  CapacityRule,
  CategoryNode,
  Department,
  Holiday,
  PickupDateTimeRule,
  PriceRule,
  ProductAssignedTag,
  ProductNode,
  ProductTag,
  Shop,
  TargetGroup,
  TenantSettings,
  TextTree,
  ToggleValues,
  UpsaleRule,
  VoucherRefusal,
} from '@/services/contracts'
import type { Language } from '@/i18n/build/catalogs'

/** Opening hours relative to the clock of the caller's world. */
export type ShopHours =
  /** Open now, whatever time it is. */
  | 'usual'
  /** Closes within half an hour. */
  | 'closesSoon'
  /** Closed an hour ago; opens tomorrow. */
  | 'closedNow'
  /** Opens in an hour. */
  | 'opensLater'
  /** Not today at all. */
  | 'closedToday'

/** Hours that are the same each week, for shops whose food is ordered days ahead. */
export interface ShopWeek {
  opens: number
  closes: number
  /** 1 Monday to 7 Sunday. */
  closedOn?: readonly number[]
}

/** A shop without the fields that follow from its opening hours. */
export interface SeedShop extends Omit<
  Shop,
  | 'enabled'
  | 'shopWorkingHours'
  | 'openingHoursByWeekDay'
  | 'openingTime'
  | 'closingTime'
  | 'isOpeningLaterToday'
  | 'checkWorkingHours'
  | 'availabilityStatus'
> {
  hours: ShopHours
  /** Goes before `hours`. */
  week?: ShopWeek
  /** Hour after which the chain takes no orders; absent: it always does. */
  latestClosing?: number
  shopTimeZone: string
}

export interface SeedVoucher {
  code: string
  id: string
  name: string
  /** Units of one order that it discounts; 0: no limit. */
  usesPerTransaction: number
  /** Orders in which it may be used; absent: any number. */
  maximumUses?: number
  /** Every attempt is refused for this reason. */
  refusal?: VoucherRefusal
  /** Shops that take it; absent: all. */
  shopIds?: string[]
}

export interface PunchCardRule {
  id: string
  tenantId: number
  numberOfPunchesRequiredForGift: number
  maxNumberOfPunches: number
  gifts: { giftId: string }[]
  giftIds: string[]
  productPattern: string
  options: Record<string, string>
  isActive: boolean
}

/** Everything that a tenant starts with. It is shared between worlds: read it, never write into it. */
export interface Seed {
  tenantId: number
  /** Path name at the identity provider. */
  alias: string
  brandName: string
  timeZone: string
  colours: { main: string; paper: string; ink: string }
  products: ProductNode[]
  categories: CategoryNode[]
  departments: Department[]
  priceRules: PriceRule[]
  shops: SeedShop[]
  pickupRules: PickupDateTimeRule[]
  capacityRules: CapacityRule[]
  upsellRules: UpsaleRule[]
  /** Products offered at the basket, in this order. */
  upsellProductIds: string[]
  vouchers: SeedVoucher[]
  productTags: ProductTag[]
  productAssignedTags: ProductAssignedTag[]
  targetGroups: TargetGroup[]
  punchCardRules: PunchCardRule[]
  funFacts: string[]
  holidays: Holiday[]
  /** Product ids of the order that a returning customer has made before. */
  usualOrder: string[]
  tenantSettings: TenantSettings
  toggles: ToggleValues
  /** Texts of the catalog by language: product, group, category names and the like. */
  catalogTexts: Partial<Record<Language, TextTree>>
  terms: string
}
