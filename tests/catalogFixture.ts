/*
 * Builds test data in steps: plain products, groups and price rules go into a `ProductCatalog`,
 * from which `select` derives basket items. The builders fill in defaults and spread the caller's
 * fields last, so a test names only what matters to it. Two general helpers freeze values deeply
 * and list all orders of some items.
 */
import { ProductCatalog } from '../src/domains2/orders/catalog/ProductCatalog'
import { ProductSelection } from '../src/domains2/orders/ProductSelection'
import type {
  GroupNode,
  PriceRule,
  ProductCatalogInput,
  ProductNode,
  ProductSelection as Selection,
  SelectedProduct,
} from '../src/domains2/orders/types'

/** Small catalogs and baskets for the tests of the order domain. */
export const product = (
  id: string,
  price: number | undefined,
  fields: Partial<ProductNode> = {},
): ProductNode => ({
  id,
  name: id,
  price,
  tenantId: 100,
  isActive: true,
  unit: 'stk.',
  vatRatePerMille: 250,
  ...fields,
})

/** A product for use in groups, where it has the same price. */
export const part = (id: string, price: number, fields: Partial<ProductNode> = {}): ProductNode =>
  product(id, price, { isPartOfCompositeProduct: true, priceStructure: { priceInGroup: price }, ...fields })

/**
 * The group holds only references by id, so the products themselves have to be given to the
 * catalog as well.
 */
export const group = (
  id: string,
  productIds: string[],
  options: GroupNode['options'] = {},
  fields: Partial<GroupNode> = {},
): GroupNode => ({
  id,
  name: id,
  appearance: 'checklist',
  options,
  products: productIds.map((id_ref) => ({ id_ref })),
  ...fields,
})

/**
 * `as const` keeps the literal type, where a plain string would be widened and no longer fit a
 * fixed set of appearances.
 */
export const menuSize = {
  id: 'size',
  name: 'Menu Size',
  appearance: 'switches' as const,
  options: {
    defaultSelected: 0,
    options: [
      { id: 0, name: 'Mellem' },
      { id: 1, name: 'Stor' },
    ],
  },
}

/**
 * The id comes from the label, so two rules with the same label share an id.
 */
export const globalRule = (label: string, options: PriceRule['options'] = {}): PriceRule => ({
  id: `rule-${label}`,
  productSpecific: false,
  discountType: 'globalDiscountWithMax',
  orderingDatePattern: ['*-*-*'],
  options: { label, ...options },
})

/**
 * The products are cloned, so several catalogs can be made from one list without sharing objects.
 * A `products` entry in `input` would replace the clones.
 */
export const makeCatalog = (
  products: ProductNode[],
  input: Partial<ProductCatalogInput> = {},
): ProductCatalog =>
  new ProductCatalog({
    products: structuredClone(products),
    categories: [],
    selectedShopId: 'shop-1',
    pickupTimeZone: 'Europe/Copenhagen',
    userTimeZone: 'Europe/Copenhagen',
    currentDate: '2026-03-10',
    ...input,
  })

/** A basket item with all defaults; `chosen` replaces what is chosen in some groups. */
export const select = (
  catalog: ProductCatalog,
  productId: string,
  quantity = 1,
  chosen: Record<string, SelectedProduct[]> = {},
): Selection => {
  const selection = ProductSelection.createFromProduct(catalog.getProduct(productId, true))
  // Groups missing from `chosen` keep their defaults. An empty array isn't nullish, so it leaves a
  // group with nothing chosen.
  for (const entry of selection.groups)
    entry.selectedProducts = chosen[entry.groupId] ?? entry.selectedProducts
  return { ...selection, quantity }
}

/** Makes every write onto a value fail, however deep. */
export const deepFreeze = <T>(value: T, seen = new Set<unknown>()): T => {
  if (typeof value !== 'object' || value === null || seen.has(value)) return value
  // Marked before going deeper, so that a value which refers back to itself doesn't recurse
  // forever.
  seen.add(value)
  Object.values(value).forEach((inner) => deepFreeze(inner, seen))
  return Object.freeze(value)
}

/**
 * Leaves items out by position, not by value, so duplicates count separately: `[1, 1]` gives two
 * equal orders, three items give six, and an empty list gives one empty order.
 */
export const permutations = <T>(items: readonly T[]): T[][] =>
  items.length < 2
    ? [[...items]]
    : items.flatMap((first, index) =>
        permutations(items.filter((_, other) => other !== index)).map((rest) => [first, ...rest]),
      )
