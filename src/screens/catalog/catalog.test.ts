/*
 * Checks the small functions behind the catalog's tiles, and the label component, against a fake
 * store. The functions for tags, folding and basket entries get plain lists and are compared by
 * what they return. Prices depend on the store as well, since a voucher that the customer lacks
 * changes what is shown and reported. The label is mounted for real, because its tests look at the
 * elements and styles that come out.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import appconfig from '@/config/appconfig'
import type { Product } from '@/domains2/orders/types'
import { setStoreInstance } from '@/store/storeInstance'
import { foldAddOns } from './dish/addOnFolding'
import Label from './Label.vue'
import { dealText, depositText, shownPrice } from './prices'
import { tagFilter, tagsOfProducts } from './menu/productTags'
import { reportProduct, withoutLast } from './tileBasket'

// The burger chain: whole prices without decimals, regular prices beside reduced ones.
vi.hoisted(() => (window.TENANT_ID = 6))

const openFakeStore = (getters: Record<string, unknown> = {}) =>
  setStoreInstance({ getters, commit: vi.fn(), dispatch: vi.fn() } as never)
// A label test puts its own getters into the store. Starting each test with empty ones keeps them
// out of the next.
beforeEach(() => openFakeStore())

describe('tags', () => {
  const tags = [
    { id: 1, name: 'Vegan' },
    { id: 2, name: 'Hot' },
    { id: 3, name: 'New' },
  ]
  // Product a carries tag 2 twice on purpose: a repeated row must not count as another tag.
  const assigned = [
    { productId: 'a', productTagId: 1 },
    { productId: 'a', productTagId: 2 },
    { productId: 'a', productTagId: 2 },
    { productId: 'b', productTagId: 2 },
    { productId: 'c', productTagId: 3 },
  ]
  it('offers what the products of the page carry', () => {
    // The answer follows the order of `tags`, not that of the product ids, and names 'Hot' once
    // although three rows carry it. 'New' is left out, because it belongs to c alone.
    expect(tagsOfProducts(tags, assigned, ['b', 'a']).map(({ name }) => name)).toEqual(['Vegan', 'Hot'])
  })
  it.each([
    [[], ['a', 'b', 'c']],
    [[2], ['a', 'b']],
    [[1, 2], ['a']],
    [[1, 3], []],
  ])('keeps the products that carry all of %j', (ids, expected) => {
    const isKept = tagFilter(
      assigned,
      tags.filter(({ id }) => ids.includes(id as never)),
    )
    // With tag 2 chosen, a has two matching rows for one tag and is still kept. With 1 and 3, a
    // has the first and c the second, so nothing is left.
    expect(['a', 'b', 'c'].filter(isKept)).toEqual(expected)
  })
})

it.each([
  [undefined, 7, 4],
  [4, 2, 5],
  [4, 5, 4],
  [10, 0, 8],
])('folds add-ons at %s with "No thanks" in place %i: %i shown', (threshold, place, expected) => {
  const products = Array.from({ length: 8 }, (_, index) => ({
    id: `p${index}`,
    isActive: true,
    options: { isNoThanks: index === place },
  })) as unknown as Product[]
  // "No thanks" doesn't use up the threshold when it stands among the first ones: at place 2, four
  // others are shown beside it, which makes five. At place 5 it lies behind the first four, and
  // four are shown. A threshold of 10 is more than the eight products, so none is folded.
  const { shown, folded } = foldAddOns(products, threshold)
  expect([shown.length, folded.length]).toEqual([expected, 8 - expected])
})

describe('prices of tiles', () => {
  const price = { basePrice: 45, discountPrice: 30.5 }
  const withDiscount = (discount: object, options = {}) => ({ discount, options }) as unknown as Product
  // The reduced price shows as '30,50' with '45' beside it, also when the product itself has no
  // discount. An empty `voucherPattern` asks for no voucher. A voucher that is missing, or a
  // prize, leaves the base price alone, with no deal and no earlier price.
  it.each([
    ['a deal', withDiscount({ discountType: 'percentDiscount' }), 'deal', '30,50', '45'],
    [
      'two for one',
      withDiscount({ discountType: 'twoForOne', voucherPattern: [] }),
      '2 for 1',
      '30,50',
      '45',
    ],
    ['a menu whose dish is reduced', {} as Product, '', '30,50', '45'],
    [
      'one that needs a voucher',
      withDiscount({ discountType: 'percentDiscount', voucherPattern: ['X'] }),
      '',
      '45',
      undefined,
    ],
    [
      'a prize',
      withDiscount({ discountType: 'percentDiscount' }, { isPrize: { fromGame: true } }),
      '',
      '45',
      undefined,
    ],
  ])('%s', (_, product, deal, now, before) => {
    expect(dealText(product)).toBe(deal)
    expect(shownPrice(product, price)).toEqual({ price: now, before })
  })
  it('is reported as the tile shows it: a voucher that the customer lacks reduces nothing', () => {
    const discount = { discountType: 'percentDiscount', discountValue: 50, voucherPattern: ['half'] }
    const item = { product: { id: 'fries', discount }, productPrice: { basePrice: 32, discountPrice: 16 } }
    reportProduct('add_to_cart', { item, category: {} } as never, 2)
    // The data layer is a list shared through the config, so the newest entry is the one just
    // reported. It counts 2 × 32 = 64, and not 2 × 16, since the fake store holds no voucher.
    const { ecommerce } = appconfig.googleTagManagerDataLayer.at(-1) as { ecommerce: object }
    expect(ecommerce).toMatchObject({ value: 64, items: [{ price: 32, quantity: 2 }] })
  })
  it('names the deposit', () => {
    // The bag has no price and is passed over. The cup's price comes as text, '1.5', and is shown
    // with two decimals.
    const foreignIds = { onlinePosRules: { cart: [{ name: 'Bag' }, { name: 'Cup', inclPrice: '1.5' }] } }
    expect(depositText({ foreignIds })).toBe('+1,50 (Cup)')
  })
})

it('takes units from the end, also out of an entry that holds several', () => {
  const list = [{ quantity: 2 }, { quantity: 1 }]
  // Taking one removes the last entry, and taking two also lowers the first from 2 to 1. Asking
  // for four, one more than there are, gives an empty list and no error.
  expect([1, 2, 3, 4].map((count) => withoutLast(list, count).map(({ quantity }) => quantity))).toEqual([
    [2],
    [1],
    [],
    [],
  ])
  // The four calls above share this list, so a change to it or its entries would have spoilt the
  // later results.
  expect(list).toEqual([{ quantity: 2 }, { quantity: 1 }])
})

describe('a label', () => {
  const style = {
    channels: [appconfig.channelAlias()],
    type: 'ribbon',
    backgroundColour: 'red',
    position: { vertically: 'bottom', horizontally: 'right' },
    margin: '8px 12px',
  }
  const overrides = [
    { type: 'labelOverride', shopIds: ['s'], valuesToOverride: { labelRef: 'new', text: 'Kun her' } },
  ]
  const draw = (product: object, getters: object = {}) => {
    openFakeStore({ tenantSettings: { labels: [{ key: 'new', styles: [style] }] }, ...getters })
    return mount(Label, {
      props: { product: product as Product, parentComponent: 'details' },
      slots: { default: 'x' },
    })
  }
  it('breaks its lines and runs nothing', () => {
    // The text carries a script on a permitted tag and another on a forbidden one. The line break
    // has to stay without its attribute, and the image has to go altogether.
    const text = 'Ny<br onmouseover="x()">ret <img src=x onerror="x()">'
    const label = draw({ id: 'p', options: { label: { active: true, labelRef: 'new', text } } }).get(
      '.label-text',
    )
    expect(label.text()).toBe('Nyret')
    expect([...label.element.children].map(({ tagName }) => tagName)).toEqual(['BR'])
    expect(label.html()).not.toMatch(/onmouseover|onerror/)
    expect(label.attributes('style')).toContain('rotate(-45deg)')
    // The margin '8px 12px' is vertical first, then horizontal, and lands on the two sides that
    // the position names.
    expect(label.attributes('style')).toMatch(/bottom: 8px; right: 12px/)
  })
  it.each([
    ['the shop’s own', { overrides }, { globalSelectedShop: { id: 's' } }, 'Kun her'],
    ['none for another shop', { overrides }, { globalSelectedShop: { id: 't' } }, undefined],
    [
      'none without a design',
      { options: { label: { active: true, labelRef: 'old', text: 'Ny' } } },
      {},
      undefined,
    ],
  ])('%s', (_, product, getters, expected) => {
    // The label may be absent altogether, so this uses `find`, which reports that, where `get`
    // would throw.
    const label = draw({ id: 'p', ...product }, getters).find('.label-text')
    expect(label.exists() ? label.text() : undefined).toBe(expected)
  })
})
