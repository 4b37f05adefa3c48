import type { Shop, ShopAddress } from '@/services/contracts'

/** A shop as the basket and the shop pickers keep it. */
export interface ComponentShop {
  id: string
  shopName?: string
  deliveryMethods?: Shop['deliveryMethods']
  /** Street, zip code and city, each on a line of its own. */
  shopAddress: string
  offersHeatableFood?: boolean
  shopOptions?: Shop['shopOptions']
  shopWorkingHours?: Shop['shopWorkingHours']
}

const onOwnLines = ({ street, zip, city }: { street?: string; zip?: string | number; city?: string }) =>
  `\n\t\t\t\t\t${street ?? ''},\n\t\t\t\t\t${zip ?? ''}\n\t\t\t\t  ${city ?? ''}`

export function createComponentShop(shop: Shop | SelectedShop): ComponentShop {
  const { id, shopName, deliveryMethods, offersHeatableFood, shopOptions, shopWorkingHours } = shop
  const address = shop.shopAddress
  return {
    id,
    shopName,
    deliveryMethods,
    shopAddress: typeof address === 'string' ? address : onOwnLines(address ?? {}),
    offersHeatableFood,
    shopOptions,
    shopWorkingHours,
  }
}

/** The chosen shop. It comes from the server or from a shop list, so some fields may be missing. */
export interface SelectedShop extends Omit<Shop, 'shopName' | 'shopAddress'> {
  shopName?: string
  /** Street, zip code and city, parted by commas or lines. */
  shopAddress?: string
  shopCountryCode?: string
}

export function toSelectedShop<S extends Partial<Shop> | Partial<SelectedShop>>(
  shop: S,
): Omit<S, 'shopAddress'> & Pick<SelectedShop, 'shopAddress' | 'shopCountryCode'> {
  const { shopAddress } = shop
  if (!shopAddress || typeof shopAddress === 'string') return { ...shop, shopAddress }
  return { ...shop, shopAddress: onOwnLines(shopAddress), shopCountryCode: shopAddress.country }
}

export type OpeningText = 'Still not open' | 'Closed already' | 'Open now'

type CopiedFields =
  | 'id'
  | 'shopName'
  | 'shopNameAlias'
  | 'shopOptions'
  | 'uvWebApiStoreId'
  | 'shopPhone'
  | 'shopWorkingHours'
  | 'openingHoursByWeekDay'
  | 'deliveryMethods'
  | 'shopCoordinates'
  | 'shopTimeZone'

/** When a closed shop takes orders again. */
export interface NextOpening {
  /** 1: tomorrow */
  daysAhead: number
  /** "yyyy-MM-dd" */
  date: string
  /** "HH:mm" */
  time: string
}

/** A shop as the shop pickers show it and as the selected shop is kept. */
export interface SelectableShop extends Pick<Shop, CopiedFields> {
  shopAddressObject: ShopAddress
  /** Street, zip code and city, each on a line of its own. */
  shopAddress: string
  shopStreet: string
  shopCityAndZip: string
  shopCountryCode?: string
  temporarilyClosed: boolean
  temporarilyClosedMessage: string
  /** Kilometres from the customer; Infinity if the store locator left the shop out because it is too far away. */
  distance?: number | null

  /** The shop can take an order now; true until it has been worked out. */
  enabled: boolean
  /** "HH:mm"; null: closed today; missing: not worked out yet. */
  openingTime?: string | null
  /** "HH:mm", or "24:00" */
  closingTime?: string | null
  isOpeningLaterToday?: boolean
  openingTimeString?: OpeningText
  /** The shop has hours today. */
  checkWorkingHours?: boolean
  nextOpening?: NextOpening | null
  isFavorite?: boolean
}

/** The server may send seconds, and writes midnight at the end of a day as "00:00". */
const clockText = (time: string | null | undefined) => time?.slice(0, 5)
const closingText = (time: string | null | undefined) => {
  const text = clockText(time)
  return text === '00:00' ? '24:00' : text
}

/** Set `knowsTimes` if the server has already put today's hours into the shop. */
export function toSelectableShop(shop: Shop, { knowsTimes = false } = {}): SelectableShop {
  const { closed, message } = shop.shopOptions?.temporarilyClosedOptions ?? {}
  const { street = '', zip = '', city = '', country } = shop.shopAddress ?? {}
  return {
    id: shop.id,
    shopName: shop.shopName,
    shopNameAlias: shop.shopNameAlias,
    shopAddressObject: shop.shopAddress ?? {},
    shopAddress: createComponentShop(shop).shopAddress,
    shopStreet: street,
    shopCityAndZip: `\n\t\t\t\t${zip}\n\t\t\t\t${city}\n\t\t\t`,
    shopOptions: shop.shopOptions,
    distance: (shop as { distance?: number }).distance,
    uvWebApiStoreId: shop.uvWebApiStoreId,
    shopPhone: shop.shopPhone,
    shopWorkingHours: shop.shopWorkingHours,
    openingHoursByWeekDay: shop.openingHoursByWeekDay,
    deliveryMethods: shop.deliveryMethods,
    shopCoordinates: shop.shopCoordinates,
    shopTimeZone: shop.shopTimeZone,
    shopCountryCode: country,
    temporarilyClosed: closed === true,
    temporarilyClosedMessage: message ?? '',
    enabled: true,
    ...(knowsTimes && {
      enabled: shop.enabled !== false,
      openingTime: clockText(shop.openingTime) ?? null,
      closingTime: closingText(shop.closingTime) ?? null,
      isOpeningLaterToday: shop.isOpeningLaterToday,
      checkWorkingHours: shop.checkWorkingHours,
      openingTimeString: shop.availabilityStatus,
    }),
  }
}
