/*
 * Turns shops into rows for the information pages and searches those rows. `listShops` gives each
 * row its link to the inspection reports; `filterShops` then matches lowercased text from the
 * fields that the caller names and puts matches by name first.
 */
import type { TenantConfig } from '@/config/tenants/types'
import type { Shop, ShopAddress } from '@/services/contracts'
import { createComponentShop } from './shop'

/** A shop on the brand's information pages. */
export interface ShopListRow {
  /**
   * The shop's position in the list that was passed in; filtering doesn't renumber it.
   */
  key: number
  name: string
  address: string
  linkText: string | null
  /** The shop's reports at the public food inspection. */
  linkUrl: string
  offersHeatableFood?: boolean
  tenantName: string
}

type Tenant = Pick<TenantConfig, 'smileyReportsSearchUrl' | 'tenantName'>

/**
 * An empty `smileyAddress` also falls back to the street, cut at its first digit: `Søndergade 12B`
 * gives `Søndergade`.
 */
const placeOf = ({ smileyAddress, street = '' }: ShopAddress): string =>
  smileyAddress || (street.split(/\d/)[0] ?? '').trim()

function reportAddress({ smileyReportsSearchUrl, tenantName }: Tenant, address: ShopAddress): string {
  // `encodeURI` leaves these characters, which would end the query early.
  const query = encodeURI(`${tenantName} ${placeOf(address)}`).replace(/[&#+]/g, encodeURIComponent)
  return `${encodeURI(`${smileyReportsSearchUrl}/`)}?k=${query}`
}

const listShops = (shops: readonly Shop[], tenant: Tenant, linkText: string | null = null): ShopListRow[] =>
  shops.map(({ shopName, shopAddress = {}, offersHeatableFood }, key) => ({
    key,
    name: String(shopName),
    address: `${shopAddress.street ?? ''}, ${shopAddress.zip ?? ''} ${shopAddress.city ?? ''}`,
    linkText,
    linkUrl: reportAddress(tenant, shopAddress),
    offersHeatableFood,
    tenantName: tenant.tenantName ?? '',
  }))

const synonyms: [from: string, to: string][] = [['å', 'aa']]
/** Ignored in a search: customers type them before the town, but every shop's name has them. */
const brandWords = ['pimlo', 'tolvik']

function matcherOf(query: string): (text: string) => boolean {
  // A query that starts with a synonym is matched whole, in both spellings: `århus` also finds
  // `aarhus`.
  const synonym = synonyms.find(([from]) => query.startsWith(from))
  if (synonym) {
    const [from, to] = synonym
    const other = to + query.slice(from.length)
    return (text) => text.includes(query) || text.includes(other)
  }
  const words = query.split(/\s+/).filter(Boolean)
  // One matching word is enough, so a brand word would let every shop through: `pimlo odense`
  // searches for `odense`. A brand word typed alone still counts.
  const counting = words.length > 1 ? words.filter((word) => !brandWords.includes(word)) : words
  return (text) => counting.some((word) => text.includes(word))
}

/** Rows whose name holds the whole query come first. */
function filterShops<R extends { name: string }>(
  rows: readonly R[],
  query: string,
  fields: readonly (keyof R)[],
): R[] {
  // Blanks alone get past this check, leave no words and so match nothing.
  if (!query) return [...rows]
  const wanted = query.trim().toLowerCase()
  const matches = matcherOf(wanted)
  const kept = rows.filter((row) => fields.some((field) => matches(String(row[field] ?? '').toLowerCase())))
  const isNamed = ({ name }: R) => name.toLowerCase().includes(wanted)
  // Both parts keep the order of the incoming rows.
  return [...kept.filter(isNamed), ...kept.filter((row) => !isNamed(row))]
}

export const shopListHelper = Object.freeze({ listShops, filterShops, createComponentShop })
