/*
 * Checks which shops each search returns and in what order, and how distances are measured and
 * told. Most cases share three shops: Viby (8010) and Midt (7990) lie equally far from zip code
 * 8000, Midt has no known distance, and only Amager has an alias. Results are compared as shop
 * names joined by spaces, so a wrong order fails just like a missing shop.
 */
import { describe, expect, it } from 'vitest'
import { toSelectableShop, type SelectableShop } from './shop'
import {
  distanceTo,
  favoritesFirst,
  openFirstWhereFar,
  parseDistance,
  searchCheckoutShops,
  searchShops,
  shopsNearZip,
} from './search'

const shop = (shopName: string, zip: string, city: string, more: Partial<SelectableShop> = {}) => ({
  ...toSelectableShop({ id: shopName, shopName, shopAddress: { street: 'Torvet 1', zip, city } }),
  ...more,
})
const shops = [
  shop('Viby', '8010', 'Aarhus', { distance: 5 }),
  shop('Midt', '7990', 'Låsby', { distance: Infinity }),
  shop('Amager', '2300', 'København', { distance: 1, shopNameAlias: 'Øen' }),
]
const names = (found: readonly SelectableShop[]) => found.map(({ shopName }) => shopName).join(' ')

describe('searching the shops', () => {
  // "8" is padded to 8000, which is 10 from both 7990 and 8010, so the name decides and Midt
  // precedes Viby. With four digits the chain no longer sorts by zip code but looks for the text,
  // hence Viby alone.
  it.each([
    ['', false, 'Amager Midt Viby'],
    ['   ', false, 'Amager Midt Viby'],
    ['8', false, 'Midt Viby Amager'],
    ['8000', false, 'Midt Viby Amager'],
    ['80100', false, ''],
    ['801', true, 'Viby Midt Amager'],
    ['8010', true, 'Viby'],
    ['Århus', false, 'Viby'],
    ['laasby', false, 'Midt'],
    ['øen', false, 'Amager'],
    ['torvet', false, 'Viby Midt Amager'],
  ])('%j (chain: %s) finds %s', (query, isChain, found) => {
    expect(names(searchShops(shops, { query, isChain, byDistance: false }))).toBe(found)
  })

  it('puts the nearest first, and shops at an unknown distance last', () => {
    const byDistance = (query: string) =>
      names(searchShops(shops, { query, isChain: false, byDistance: true }))
    expect([byDistance(''), byDistance('torvet')]).toEqual(['Amager Viby Midt', 'Amager Viby Midt'])
    // Only the favourite moves; the other two keep the order they were given in.
    const liked = shops.map((entry) => ({ ...entry, isFavorite: entry.shopName === 'Midt' }))
    expect(names(favoritesFirst(liked))).toBe('Midt Viby Amager')
  })

  it.each([
    [90, 'Midt Amager Viby'],
    [20, 'Viby Midt Amager'],
  ])('puts the open ones first where the nearest is %i km away', (distance, found) => {
    // At 90 km Viby drops behind because it is closed, while Amager counts as taking orders since
    // it opens later today. At 20 km the given order stays.
    const [viby, midt, amager] = shops.map((entry) => ({ ...entry, distance, enabled: true }))
    const shut = { temporarilyClosed: true, temporarilyClosedMessage: 'New kitchen' }
    const list = [{ ...viby!, ...shut }, midt!, { ...amager!, enabled: false, isOpeningLaterToday: true }]
    expect(names(openFirstWhereFar(list))).toBe(found)
  })

  // The padding follows the longest zip code in the list: "20" becomes 20000 among five-digit
  // codes, while "102" stays 102 among three-digit ones.
  it.each([
    ['104', ['10178', '22765', '20095'], '20', '20095 22765 10178'],
    ['102', ['100', '700'], '100', '100 700'],
  ])('knows how long the zip codes of tenant %s are', (_, zips, query, found) => {
    const ofCountry = zips.map((zip) => shop(zip, zip, 'Town'))
    expect(names(searchShops(ofCountry, { query, isChain: true, byDistance: false }))).toBe(found)
  })

  it('names the shops nearest to a zip code without a shop', () => {
    expect(names(shopsNearZip(shops, ' 2100 '))).toBe('Amager Midt Viby')
    expect(shopsNearZip(shops, 'Rom')).toEqual([])
  })

  // "12ab" is short and begins with a digit, so it is taken for a zip code and finds nothing. The
  // alias "Øen" is searched only for the chain.
  it.each([
    ['8', false, 'Midt Viby Amager'],
    ['12ab', false, ''],
    ['8010', true, 'Viby Midt Amager'],
    ['80100', false, ''],
    ['Århus', false, 'Viby'],
    ['øen', false, ''],
    ['øen', true, 'Amager'],
    ['', true, 'Amager Viby Midt'],
  ])('in the checkout %j (chain: %s) finds %s', (query, isChain, found) => {
    expect(names(searchCheckoutShops(shops, { query, isChain, byDistance: true }))).toBe(found)
  })
})

// Outside the chain, 750 m rounds down to 700 m, since only a rest above 50 rounds up. From 2 km
// on the chain drops the fraction: 2.5 gives 2 km, not 3.
it.each([
  [0, '0 m', '0,0 km'],
  [0.75, '700 m', '0,8 km'],
  [0.76, '800 m', '0,8 km'],
  [1.05, '1000 m', '1,1 km'],
  [2, '2000 m', '2 km'],
  [2.49, '2 km', '2 km'],
  [2.5, '3 km', '2 km'],
  [49.9, '50 km', '49 km'],
  [50.01, 'far', 'far'],
  [Infinity, 'far', 'far'],
  [null, '', ''],
])('tells %s km as %s, in the chain as %s', (km, text, chainText) => {
  expect(parseDistance(km, { isChain: false, farText: 'far' })).toBe(text)
  expect(parseDistance(km, { isChain: true, farText: 'far' })).toBe(chainText)
})

it('measures along the great circle', () => {
  const aarhus: [number, number] = [10.2079, 56.1566]
  // The tuple has longitude first, unlike the object's named fields; precision 0 accepts a
  // difference below half a kilometre.
  expect(distanceTo(aarhus, { latitude: 55.6735, longitude: 12.5575 })).toBeCloseTo(156, 0)
  expect(distanceTo(aarhus, { latitude: 56.1566, longitude: 10.2079 })).toBe(0)
})
