/*
 * Builds three shop rows once and checks their report links, then the rows and order that a search
 * gives, and last how the search highlighter cuts a text. Sharing the rows is fine because
 * filtering returns a new list.
 */
import { expect, it } from 'vitest'
import { splitAtMatches } from '@/ui/searchHighlight'
import { shopListHelper } from './infoList'

const tenant = { smileyReportsSearchUrl: 'https://reports.example', tenantName: 'Pimlo' }
const shop = (shopName: string, street: string, city: string, smileyAddress?: string) => ({
  id: shopName,
  shopName,
  shopAddress: { street, zip: '8000', city, smileyAddress },
})
const rows = shopListHelper.listShops(
  [
    shop('Pimlo Syd', 'Torvet 3', 'Aarhus'),
    shop('Pimlo Torvet', 'Søndergade 12B', 'Århus'),
    shop('Pimlo Nord (ny)', 'Havnen 1', 'Odense', 'Nord & Syd'),
  ],
  tenant,
  'Reports',
)

it('links each shop to its reports', () => {
  expect(rows[0]).toMatchObject({ key: 0, address: 'Torvet 3, 8000 Aarhus', linkText: 'Reports' })
  // Reading the links back through `URL` proves the encoding: `&` in the last address must stay
  // inside `k`.
  expect(rows.map(({ linkUrl }) => new URL(linkUrl).searchParams.get('k'))).toEqual([
    'Pimlo Torvet',
    'Pimlo Søndergade',
    'Pimlo Nord & Syd',
  ])
})

// Blanks find nothing, unlike an empty query. `torv` puts row 1 first, since it matches by name
// and row 0 by street.
it.each([
  ['', '0 1 2'],
  ['  ', ''],
  ['Århus', '0 1'],
  ['torv', '1 0'],
  ['pimlo odense', '2'],
  ['PIMLO', '0 1 2'],
  ['(ny', '2'],
  ['[+\\', ''],
])('finds for %j the rows %s', (query, found) => {
  const kept = shopListHelper.filterShops(rows, query, ['name', 'address'])
  expect(kept.map(({ key }) => key).join(' ')).toBe(found)
})

it.each([
  ['chili  burger', ['', 'Chili', ' Cheese ', 'Burger', '']],
  ['(', ['Chili Cheese Burger']],
  ['', ['Chili Cheese Burger']],
])('cuts a text at the matches of %j', (search, pieces) => {
  expect(splitAtMatches('Chili Cheese Burger', search)).toEqual(pieces)
})
