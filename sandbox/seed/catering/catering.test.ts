// @vitest-environment node
import { describe, expect, test, vi } from 'vitest'
import { ProductSelection } from '@/domains2/orders/ProductSelection'
import { productManager } from '@/domains2/orders/catalog/enrich'
import { getTotalPrice } from '@/domains2/orders/pricing/totals'
import type { Product } from '@/domains2/orders/catalog/ProductCatalog'
import type { GroupSelection } from '@/domains2/orders/types'
import { seedFor } from '..'

/** Orders the dish with the first choice of every group. */
function ordered(product: Product) {
  const selection = { ...ProductSelection.createFromProduct(product), quantity: product.minQuantity ?? 1 }
  const hasToChoose = ['radiobuttons', 'dropdown', 'switches']
  selection.configurations.forEach((answer, index) => {
    const { appearance = '' } = product.configurations![index]!
    // `??=` keeps an answer that is already preselected and fills in the first option only where
    // there is none.
    if (hasToChoose.includes(appearance)) answer.selectedValue ??= 0
  })
  selection.groups.forEach((group: GroupSelection, index) => {
    const { appearance, options, products } = product.groups![index]!
    // A minimum of 2 takes the first two products, and 0 takes none. For `amount` the minimum
    // becomes the quantity of the first product instead, with 0 raised to 1.
    const ids = products.slice(0, options?.minQuantity ?? 1).map(({ id }) => id)
    group.selectedProducts =
      appearance === 'amount' ? [{ productId: ids[0]!, quantity: options?.minQuantity || 1 }] : ids
  })
  return selection
}

describe.each([2, 3, 5])('the catering brand %i', (tenantId) => {
  vi.spyOn(console, 'warn').mockReturnValue()
  // The deep copy keeps anything the enrichment does to its input out of the seed. It also
  // requires the seed to be plain data, as functions can't be cloned.
  const { products, categories, priceRules, timeZone, shops } = structuredClone(seedFor(tenantId))
  const catalog = productManager.createEnrichedProductCatalog(
    { products, categories },
    priceRules,
    shops[0]!.id,
    timeZone,
    timeZone,
    '2030-06-03',
  )

  test('sells every dish in a way that can be ordered', () => {
    // Leaves out the records made by `part`, which can't be ordered alone.
    const sold = catalog.products.filter((product) => product.canBeInRootOfProductSelection)
    for (const product of sold) {
      const selection = ordered(product)
      // False is the passing result here. Soft expectations let the loop go on, so one run reports
      // every failing dish.
      expect.soft(ProductSelection.validate(product, selection), product.name).toBe(false)
      // Choices may raise the total but not lower it: a dish at 100 with a minimum of 10 must come
      // to at least 1000.
      expect
        .soft(getTotalPrice([selection], catalog, { generation: 1 }), product.name)
        .toBeGreaterThanOrEqual(product.price! * selection.quantity)
      expect.soft(catalog.getCategoryFromProduct(product), `${product.name} stands on a page`).toBeDefined()
    }
  })

  test('links to pages, dishes and sites that there are', () => {
    // Paths are compared without their outer slashes, so the empty one stands for a link to `/`.
    const known = new Set(['', 'handelsbetingelser', 'cookies', 'shops', 'checkout'])
    for (const { aliasPath, extId } of catalog.categories) {
      known.add(`category/${extId}`)
      if (typeof aliasPath === 'string') known.add(aliasPath)
    }
    for (const { seoOptimizedName } of catalog.products) known.add(`product/${seoOptimizedName}`)
    // Searching the JSON text finds links at any depth, under `href` or a key ending in link or
    // Link. Values that don't begin with a slash go unchecked.
    const links = [...JSON.stringify(categories).matchAll(/"(?:\w*[lL]ink|href)":"(\/[^"]*)"/g)]
    // `/category/7?section=2` becomes `category/7`. A fragment after # is not removed.
    const paths = links.map(([, link = '']) => link.replace(/\?.*$/, '').replace(/^\/|\/$/g, ''))
    expect(paths.filter((path) => !known.has(path))).toEqual([])
  })
})

test('the brands show each kind of element and each grid between them', () => {
  const elements = [2, 3, 5].flatMap((tenantId) =>
    seedFor(tenantId).categories.flatMap((page) => page.elements ?? []),
  )
  const kinds = new Set(elements.map(({ objType }) => objType))
  const grids = new Set(elements.flatMap((node) => ('template' in node ? [node.template] : [])))
  // The match is exact and sorted, so a new kind of element has to be added in alphabetical order.
  expect([...kinds].sort()).toEqual([
    'DropDownMenuElementReference',
    'FaqMarkup',
    'FooterDefinition',
    'GridBlockElement',
    'InfoSection',
    'PromoMenu',
    'SectionHeaderElement',
    'StaticInfoBlock',
    'TenantSpecificComponent',
  ])
  // Counts distinct templates over the three brands together, so a new grid raises this number.
  expect(grids.size).toBe(16)
})
