// @vitest-environment node
import { describe, expect, test, vi } from 'vitest'
import { getTotalPrice } from '@/domains2/orders/pricing/totals'
import { productManager } from '@/domains2/orders/catalog/enrich'
import { ProductCatalog, type Product } from '@/domains2/orders/catalog/ProductCatalog'
import { ProductSelection } from '@/domains2/orders/ProductSelection'
import { mapToReceiptLines } from '@/domains2/orders/receipt/lines'
import { getProductBasePrices, getProductPriceMap } from '@/domains2/orders/pricing/tilePrices'
import type { ProductSelection as Selection } from '@/domains2/orders/types'
import { catalogNow, discountsInClient } from '../catalog'
import { World } from '../world'
import { seedFor } from '.'

/** The catalog as a customer's browser builds it for the first shop. */
function openShop(tenantId: number) {
  vi.spyOn(console, 'warn').mockReturnValue()
  const seed = seedFor(tenantId)
  const shopId = seed.shops[0]!.id
  const world = new World('seed')
  // The clone keeps whatever is done to the data while the catalog is built and priced away from
  // the objects that catalogNow returned.
  const data = structuredClone(catalogNow(world, seed, shopId))
  // The date is taken in the shop's time zone, so the day does not depend on where the tests run.
  const today = world.localTime(seed.timeZone).toISODate()
  const { priceRules, timeZone } = seed
  const isInClient = discountsInClient(tenantId)
  const catalog = isInClient
    ? productManager.createEnrichedProductCatalog(data, priceRules, shopId, timeZone, timeZone, today)
    : new ProductCatalog({
        ...data,
        priceRules,
        selectedShopId: shopId,
        pickupTimeZone: timeZone,
        userTimeZone: timeZone,
        currentDate: today,
      })
  // Order lines and totals both get this number, and it goes with the way the catalog was built: 1
  // with the enriched catalog, 5 with the plain one.
  const generation = isInClient ? 1 : 5
  const basketOf = (product: Product) => ({ ...ProductSelection.createFromProduct(product), quantity: 1 })
  // The receipt lines are computed and dropped: a selection that cannot be turned into them throws
  // here and fails the test before a total is returned.
  const priceOf = (selection: Selection, vouchers: string[] = []) => {
    const options = { vouchers }
    mapToReceiptLines(ProductSelection.mapToOrderLinesGen(generation)(catalog, [selection], false, options))
    return getTotalPrice([selection], catalog, { generation, options })
  }
  const sold = catalog.products.filter((product) => product.canBeInRootOfProductSelection)
  return { seed, catalog, generation, sold, basketOf, priceOf }
}

// The shop is opened while the tests are collected, so the three tests of a tenant share one
// catalog. Selections are made anew by basketOf.
describe.each([6, 100, 101, 102, 103, 104])('the shop of tenant %i', (tenantId) => {
  const { seed, catalog, generation, sold, basketOf, priceOf } = openShop(tenantId)

  test('sells each dish as it stands, for what its tile says', () => {
    // Collects the product ids that category elements show. Elements without a product list add
    // nothing.
    const offered = new Set(
      catalog.categories.flatMap(({ elements }) =>
        elements.flatMap((element) => (element as { props?: { products?: string[] } }).props?.products ?? []),
      ),
    )
    expect([...offered].filter((id) => !catalog.activeProductMap[id])).toEqual([])
    // With an empty set the check above and the loop below would pass without testing anything.
    expect(offered.size).toBeGreaterThan(0)

    // Only generation 5 has a price map for its tiles. The empty object makes the lookup below
    // fall back to getProductBasePrices.
    const tiles = generation === 5 ? getProductPriceMap(sold, sold.map(basketOf), catalog) : {}
    for (const product of sold.filter(({ id }) => offered.has(id))) {
      const selection = basketOf(product)
      // The expected answer for a dish that can be sold as it stands is false. The clone keeps
      // validation from touching the selection that is priced next.
      expect.soft(ProductSelection.validate(product, structuredClone(selection)), product.id).toBe(false)
      const isPaired = product.discount?.discountType === 'twoForOne'
      const shown = tiles[product.id] ?? getProductBasePrices(product, catalog)
      // A discount that needs a voucher is not on the tile.
      const price = product.discount?.voucherPattern?.length ? shown.basePrice : shown.discountPrice
      // A deposit is not part of the tile's price but is part of the total: a tile of 20 with a
      // deposit of 1 must give 21.
      const deposit = product.foreignIds?.onlinePosRules?.cart?.[0]?.inclPrice ?? 0
      // A two-for-one dish is left out, as its discount concerns a pair and the basket holds one
      // unit.
      if (!isPaired) expect.soft(priceOf(selection), product.id).toBeCloseTo(price + Number(deposit), 2)
      expect.soft(shown.basePrice, product.id).toBeGreaterThan(0)
    }
  })

  test('can price every choice that a dish offers', () => {
    for (const product of sold) {
      for (const group of product.groups ?? []) {
        expect
          .soft(
            group.products.every(({ id }) => id),
            group.id,
          )
          .toBe(true)
        for (const choice of group.products) {
          const selection = basketOf(product)
          // Groups with amounts take an object with a quantity, and two units are tried; the
          // others take the bare id.
          const chosen = group.appearance === 'amount' ? { productId: choice.id, quantity: 2 } : choice.id
          // What the selection already holds for this group is removed first, so the choice
          // replaces it instead of standing beside it.
          selection.groups = selection.groups.filter(({ groupId }) => groupId !== group.id)
          selection.groups.push({ groupId: group.id, selectedProducts: [chosen], options: group.options })
          // A price of NaN fails this comparison too.
          expect.soft(priceOf(selection), `${product.id}: ${choice.id}`).toBeGreaterThanOrEqual(0)
        }
      }
    }
  })

  test('has a text for everything', () => {
    for (const language of ['da', 'en', 'no', 'de'] as const) {
      // If a language has no product texts, the lookup below throws, so the gap fails the test.
      const texts = seed.catalogTexts[language]?.product as Record<string, { name?: string }>
      expect(seed.products.filter(({ id }) => !texts[id]?.name)).toEqual([])
    }
  })
})

// The last column is the share still to be paid: 0.9 means ten percent off the price without the
// voucher.
test.each([
  [100, 'classic', 'voucher-ten', 0.9],
  [100, 'classic-menu', 'voucher-ten', 0.9],
  [100, 'rings', 'voucher-fries', 0.5],
  [6, 'tower', 'voucher-ten', 0.9],
  [6, 'rings', 'voucher-fries', 0.5],
])('in shop %i a %s costs less with %s', (tenantId, productId, voucherId, share) => {
  const { catalog, basketOf, priceOf } = openShop(tenantId)
  const selection = basketOf(catalog.getProduct(productId))
  expect(priceOf(selection, [voucherId])).toBeCloseTo(priceOf(selection) * share, 2)
})

// The totals are fixed amounts for the whole basket, so a changed price or discount in the seed
// has to be followed here.
test.each([
  [100, ['barbecue', 'barbecue'], 82],
  [100, ['classic', 'classic'], 138],
  [100, ['chicken', 'fish', 'garden', 'halloumi'], 249],
  [100, ['aioli', 'remoulade', 'chili-mayo', 'ketchup'], 26],
  [6, ['halloumi', 'halloumi'], 72],
  [6, ['dip-aioli', 'dip-aioli'], 20],
])('in shop %i %j cost %i together', (tenantId, productIds, total) => {
  const { catalog, generation, basketOf } = openShop(tenantId)
  // Counts repeated ids: two times 'classic' becomes one entry with 2, while four different
  // burgers become four entries with 1.
  const units = new Map<string, number>()
  for (const id of productIds) units.set(id, (units.get(id) ?? 0) + 1)
  const basket = [...units].flatMap(([id, quantity]) => {
    const product = catalog.getProduct(id)
    // Burgers that can be put together differently stand in the basket one by one.
    const isSplit = product.options?.canHaveMultipleProductSelections
    // Two units become two selections of quantity 1 when the product is split, otherwise one
    // selection of quantity 2.
    return isSplit
      ? Array.from({ length: quantity }, () => basketOf(product))
      : [{ ...basketOf(product), quantity }]
  })
  expect(getTotalPrice(basket, catalog, { generation })).toBeCloseTo(total, 2)
})
