import type { DeliveryChoiceKey } from '@/domains2/libraries/enums'

export interface ShopAddress {
  street?: string
  zip?: string
  city?: string
  country?: string
  /** Address of the food inspection's report. */
  smileyAddress?: string
}

export interface ShopWorkingHours {
  /** Only entries of the type "store" have the shop's opening hours. */
  type: string
  /** "yyyy-MM-dd" */
  date: string
  /** ISO date-time texts in the shop's own time. */
  open: string | null
  close: string | null
  closed?: boolean
}

export type WeekDayName = 'Monday' | 'Tuesday' | 'Wednesday' | 'Thursday' | 'Friday' | 'Saturday' | 'Sunday'

/** One entry for each weekday: {Monday: {opens, closes}}. */
export type OpeningHoursByWeekDay = { [D in WeekDayName]?: { opens: string; closes: string } }[]

export interface ShopDeliveryMethod {
  ref: DeliveryChoiceKey
  numberOfBooths?: number | string
  startTime?: string
  closingTime?: string
  ASAP?: boolean
  ASAPmessage?: string
  titleOverride?: string
  /** Prices of this way of delivery, by name. */
  prices?: Record<string, number>
}

export interface ShopPaymentOptions {
  shopPaymentOptionBypass?: boolean
  prepaidOrdersEnabled?: boolean
  postpaidOrdersEnabled?: boolean
}

export interface ShopOptions {
  newYearsMenuSoldOut?: boolean
  paymentOptions?: ShopPaymentOptions
  temporarilyClosedOptions?: { closed?: boolean; message?: string }
  enabledSubscriptionServices?: unknown
  deliveryMethods?: ShopDeliveryMethod[]
  onlinePosHQ?: unknown
  tableServing?: boolean
  extraInfoBoxes?: { active?: boolean; index?: number; message?: string }[]
  isShopHidden?: boolean
  scannerEnabled?: boolean
  menuAdditionEnabled?: boolean
  vat?: unknown
  driveInDeliveryEnabled?: boolean
  recommendationEngineEnabled?: boolean
  recommendationEngineEnabledCarousel?: boolean
  recommendationEngineEnabledCarouselDesktop?: boolean
  isSecretRestaurant?: boolean
  sortingByRecommendationEngineEnabled?: boolean
  hotjarTracking?: boolean
  newAddonsDesign?: boolean
}

export type ShopOptionKey = keyof ShopOptions

export interface Shop {
  /** Five groups separated by "-"; the fifth is the short shop id. */
  id: string
  enabled?: boolean
  shopName: string
  shopNameAlias?: string | null
  shopNumber?: number | string
  foreignShopId?: { onlinePosShopId?: number | string }
  shopAddress?: ShopAddress
  /** Longitude first. */
  shopCoordinates?: [number, number]
  /** IANA zone name. */
  shopTimeZone?: string
  shopPhone?: string
  shopTelephoneNumber?: string
  shopWorkingHours?: ShopWorkingHours[] | null
  openingHoursByWeekDay?: OpeningHoursByWeekDay
  deliveryMethods?: DeliveryChoiceKey[]
  shopOptions?: ShopOptions
  offersHeatableFood?: boolean
  uvWebApiStoreId?: number | string | null

  // Only the newer list of shops has these fields.
  /** Today's hours, "HH:mm" or "HH:mm:ss". */
  openingTime?: string | null
  closingTime?: string | null
  isOpeningLaterToday?: boolean
  checkWorkingHours?: boolean
  availabilityStatus?: 'Still not open' | 'Closed already' | 'Open now'
}

export interface Holiday {
  /** "yyyy-MM-dd" */
  date: string
  name: string
}

export interface NearbyStore {
  /** The shop's `uvWebApiStoreId`. */
  id: number | string
  distance_km: number
}
