import type { Shop } from '@/services/contracts'
import { isShut } from './opening'
import type { SelectableShop } from './shop'

/** How shop lists are searched and ordered, and how they tell a distance. */

const byName = (a: Pick<SelectableShop, 'shopName'>, b: Pick<SelectableShop, 'shopName'>) =>
  a.shopName.localeCompare(b.shopName)

export const replaceSpecialChars = (text: string): string => text.toLowerCase().replaceAll('å', 'aa')

const holds = (needle: string) => (text: string | null | undefined) =>
  replaceSpecialChars(text ?? '').includes(needle)

const isKnown = (distance: SelectableShop['distance']): distance is number => Number.isFinite(distance)

/** Shops without a known distance come last, by name. */
export const sortShopsByDistance = (shops: readonly SelectableShop[]): SelectableShop[] => [
  ...shops
    .filter(({ distance }) => isKnown(distance))
    .sort((a, b) => (a.distance as number) - (b.distance as number)),
  ...shops.filter(({ distance }) => !isKnown(distance)).sort(byName),
]

export const favoritesFirst = (shops: readonly SelectableShop[]): SelectableShop[] => [
  ...shops.filter(({ isFavorite }) => isFavorite),
  ...shops.filter(({ isFavorite }) => !isFavorite),
]

const farthest = 50

const takesOrdersToday = (shop: SelectableShop): boolean =>
  !isShut(shop) && Boolean(shop.enabled || shop.isOpeningLaterToday)

/** When all shops are far away, those that still take orders today come first. */
export const openFirstWhereFar = (shops: readonly SelectableShop[]): SelectableShop[] =>
  shops.some(({ distance }) => distance == null || distance <= farthest)
    ? [...shops]
    : [...shops.filter(takesOrdersToday), ...shops.filter((shop) => !takesOrdersToday(shop))]

type PlacedShop = Pick<SelectableShop, 'shopName' | 'shopAddressObject'>

function sortByZipDistance<S extends PlacedShop>(shops: readonly S[], zip: number): S[] {
  const away = ({ shopAddressObject }: S) => {
    const difference = Math.abs(zip - Number.parseInt(shopAddressObject.zip ?? '', 10))
    return Number.isNaN(difference) ? Infinity : difference
  }
  return [...shops].sort((a, b) => {
    const [first, second] = [away(a), away(b)]
    return first === second ? byName(a, b) : first - second
  })
}

/** Fills an unfinished zip code with zeros: "21" becomes 2100 in Denmark. */
function zipOf(query: string, shops: readonly PlacedShop[]): number {
  const length = Math.max(...shops.map(({ shopAddressObject: { zip } }) => zip?.length ?? 0))
  return Number.parseInt(query.padEnd(length, '0'), 10)
}

const startsWithNumber = (query: string) => /^[+-]?\d/.test(query)

export interface ShopSearch {
  query: string
  /** The restaurant chain's rules. */
  isChain: boolean
  /** Distances are known. */
  byDistance: boolean
}

export function searchShops(
  shops: readonly SelectableShop[],
  { query: typed, isChain, byDistance }: ShopSearch,
): SelectableShop[] {
  const query = typed.trim()
  if (!query) return byDistance ? sortShopsByDistance(shops) : [...shops].sort(byName)
  if (startsWithNumber(query) && query.length <= (isChain ? 3 : 4)) {
    return sortByZipDistance(shops, zipOf(query, shops))
  }
  const matches = holds(replaceSpecialChars(query))
  return (byDistance ? sortShopsByDistance(shops) : shops).filter(
    ({ shopNameAlias, shopName, shopAddressObject: { street, zip, city } }) =>
      [shopNameAlias ?? shopName, street, zip, city].some(matches),
  )
}

/** The shops nearest to a whole zip code in which there is no shop. */
export function shopsNearZip(shops: readonly SelectableShop[], query: string): SelectableShop[] {
  const zip = query.trim()
  return /^\d{3,5}$/.test(zip) ? sortByZipDistance(shops, Number(zip)).slice(0, 5) : []
}

/** An unfinished zip code is padded; a query that only begins with a number matches no zip code. */
export function sortShopsBySearchZip<S extends PlacedShop>(query: string, shops: readonly S[]): S[] {
  if (!query) return [...shops].sort(byName)
  return Number.isNaN(Number(query)) ? [] : sortByZipDistance(shops, zipOf(query, shops))
}

/** The search in the chains' checkout: by zip code, or by name. The restaurant chain's customers know its aliases. */
export function searchCheckoutShops(
  shops: readonly SelectableShop[],
  { query: typed, isChain, byDistance }: ShopSearch,
): SelectableShop[] {
  const query = typed.trim()
  if (startsWithNumber(query) && query.length <= 4) return sortShopsBySearchZip(query, shops)
  const matches = holds(replaceSpecialChars(query))
  const inOrder = byDistance ? sortShopsByDistance(shops) : [...shops].sort(byName)
  if (!query) return inOrder
  return inOrder.filter(({ shopNameAlias, shopName, shopAddressObject: { street, city } }) =>
    (isChain ? [shopNameAlias] : [shopName, street, city]).some(matches),
  )
}

export interface Position {
  latitude: number
  longitude: number
}

const earthRadius = 6371
const radians = (degrees: number) => (degrees * Math.PI) / 180

/** Kilometres along the great circle; the shop's longitude comes first. */
export function distanceTo([longitude, latitude]: [number, number], from: Position): number {
  const [north, east] = [radians(latitude - from.latitude), radians(longitude - from.longitude)]
  const chord =
    Math.sin(north / 2) ** 2 +
    Math.cos(radians(from.latitude)) * Math.cos(radians(latitude)) * Math.sin(east / 2) ** 2
  return 2 * earthRadius * Math.asin(Math.min(1, Math.sqrt(chord)))
}

/** `farText` says "more than 50 km". */
export function parseDistance(
  km: number | null | undefined,
  { isChain, farText }: { isChain: boolean; farText: string },
): string {
  if (km == null || Number.isNaN(km)) return ''
  if (km > farthest) return farText
  if (isChain) return km < 2 ? `${km.toFixed(1).replace('.', ',')} km` : `${Math.floor(km)} km`
  if (km < 0) return ''
  if (km > 2) return `${Math.round(km)} km`
  const metres = Math.round(km * 1e6) / 1e3
  const rest = metres % 100
  return `${metres - rest + (rest > 50 ? 100 : 0)} m`
}

/**
 * The catering checkout's search, in the order of the given shops: by the digits of a zip code, or by words, of which
 * one must match. The brand's own name finds nothing beside other words, since every shop has it.
 */
export function searchCateringShops<S extends Pick<Shop, 'shopName' | 'shopAddress'>>(
  shops: readonly S[],
  typed: string,
  brandName: string,
): S[] {
  const query = typed.trim().toLowerCase()
  if (/^\d/.test(query) && query.length <= 4) {
    return shops.filter(({ shopAddress }) => String(shopAddress?.zip ?? '').includes(query))
  }
  const words = query.split(/\s+/).filter(Boolean)
  const searched = words.length > 1 ? words.filter((word) => word !== brandName.toLowerCase()) : words
  const found = shops.filter(({ shopName, shopAddress: { street, city } = {} }) => {
    const texts = [shopName, street, city].map((text) => (text ?? '').toLowerCase())
    return words.length === 0 || searched.some((word) => texts.some((text) => text.includes(word)))
  })
  const isNamedSo = ({ shopName }: S) => shopName.toLowerCase().includes(query)
  return [...found.filter(isNamedSo), ...found.filter((shop) => !isNamedSo(shop))]
}
