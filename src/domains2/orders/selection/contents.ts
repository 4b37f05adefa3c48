/*
 * Searches the products of a basket or order, including those chosen inside other products, and
 * adapts catalog data to an existing order. The nested searches rest on chosenIn, which flattens
 * the groups of an item into its choices. A choice is either a plain product id, where the search
 * ends, or a selection with groups of its own, which is searched in turn. Catalog data is returned
 * as a changed copy.
 */
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { checkTypesOrFail } from '@/domains2/libraries/assertions'
import { chosenIn } from './quantity'
import type {
  Department,
  NestedSelection,
  ProductCatalog,
  ProductCatalogData,
  ProductNode,
  ProductSelection,
} from '@/domains2/orders/types'

type Items = readonly NestedSelection[] | null | undefined

export interface ProductQuantity {
  productId: string
  quantity?: number
}

/** The items first, then what is chosen inside them, at any depth. */
export function getOrderProductIdsAndQuantity(items: Items): ProductQuantity[] {
  const roots = (items ?? []).map(({ productId, quantity }) => ({ productId, quantity }))
  // A plain id takes the quantity of the item around it, while a nested selection keeps its own,
  // not multiplied. Item A with quantity 2, choice B as an id and choice C with quantity 1 give A
  // 2, B 2, C 1. Products that occur twice stay separate entries.
  const chosen = (items ?? []).flatMap((item) =>
    chosenIn(item.groups).flatMap((product) =>
      typeof product === 'string'
        ? [{ productId: product, quantity: item.quantity }]
        : getOrderProductIdsAndQuantity([product]),
    ),
  )
  return [...roots, ...chosen]
}

export function getOrderDepartmentIds(items: Items, catalog?: ProductCatalog | null): number[] {
  // Thrown for an empty basket too, since the catalog is checked before the items.
  if (!catalog) throw AppErrors.ProductCatalogInvalid()
  const ids = getOrderProductIdsAndQuantity(items).map(
    ({ productId }) => catalog.getProduct(productId, true).departmentId,
  )
  // Products without a numeric department are dropped, and each department is listed once.
  return [...new Set(ids.filter((id) => typeof id === 'number'))]
}

/**
 * Stops at the first match, and passes a nested choice on as a list of one item.
 */
const holdsProduct = (items: Items, isWanted: (productId: string) => boolean): boolean =>
  (items ?? []).some(
    (item) =>
      isWanted(item.productId) ||
      chosenIn(item.groups).some((product) =>
        typeof product === 'string' ? isWanted(product) : holdsProduct([product], isWanted),
      ),
  )

export const isInTheDepartmentDeep = (
  items: Items,
  department?: Pick<Department, 'productIds'> | null,
): boolean => !!department && holdsProduct(items, (productId) => !!department.productIds?.includes(productId))

export function isInTheDepartment(
  order: { productSelections?: NestedSelection[] },
  department: Pick<Department, 'productIds'>,
): boolean {
  checkTypesOrFail.object.orFail(order, 'order isInTheDepartment')
  checkTypesOrFail.object.orFail(department, 'department isInTheDepartment')
  // Unlike the deep variant, which answers false for a missing department, this one checks both
  // arguments first.
  return isInTheDepartmentDeep(order.productSelections, department)
}

export const isProductInOrder = (items: Items, productId?: string | null): boolean =>
  !!productId && holdsProduct(items, (id) => id === productId)

export function hasHeatableProduct(
  items: readonly NestedSelection[],
  catalog?: ProductCatalog | null,
  includeInactive = false,
): boolean {
  if (!catalog) throw AppErrors.ProductCatalogInvalid()
  // Looks up the items themselves, not the choices in their groups.
  return items.some(({ productId }) => Boolean(catalog.getProduct(productId, includeInactive).heatable))
}

/** The catalog's data with the prices that an existing order was made at, for the products that it holds. */
export function getProductCatalogDataForEditingOrder<T extends Pick<ProductCatalogData, 'products'>>(
  catalogData: T,
  items: readonly ProductSelection[],
): T {
  const withOrderedPrices = (product: ProductNode): ProductNode => {
    // If the order holds the same product several times, the first item decides the prices.
    const item = items.find(({ productId }) => productId === product.id)
    if (!item) return product
    const groups = product.groups?.map((group) => {
      const chosen = item.groups?.find(({ groupId }) => groupId === group.id)
      // Only the group price is taken from the order; the other options stay those of the catalog.
      // Groups that the order doesn't hold, or holds without options, are unchanged.
      return chosen?.options
        ? { ...group, options: { ...group.options, groupPrice: chosen.options.groupPrice } }
        : group
    })
    // An ordered price of 0 or none leaves the catalog's price in place.
    return { ...product, price: item.price || product.price, ...(groups && { groups }) }
  }
  return { ...catalogData, products: catalogData.products.map(withOrderedPrices) }
}

/** The catalog's data, with all products of an existing order marked as active. */
export function withOrderedProductsActive<T extends Pick<ProductCatalogData, 'products'>>(
  catalogData: T,
  items: readonly ProductSelection[],
): T {
  // Includes the choices in groups, so that a dish inside an ordered menu becomes active as well.
  const ordered = new Set(getProductIdsFromProductSelections(items, true))
  const activated = (product: ProductNode): ProductNode => ({
    ...product,
    isActive: true,
    overrides: product.overrides?.filter(({ type }) => type !== 'isActiveOverride'),
  })
  const products = catalogData.products.map((product) =>
    ordered.has(product.id) ? activated(product) : product,
  )
  return { ...catalogData, products }
}

export const getProductIdsFromProductSelections = (
  selections: readonly NestedSelection[],
  includeGroupProducts = false,
): string[] =>
  selections.flatMap(({ productId, groups }) => [
    productId,
    ...(includeGroupProducts
      ? chosenIn(groups).flatMap((chosen) =>
          typeof chosen === 'string' ? chosen : getProductIdsFromProductSelections([chosen], true),
        )
      : []),
  ])

/** Every product id found anywhere in a value, the first occurrence of each. */
export const collectProductIds = (value: unknown): string[] => {
  const ids = new Set<string>()
  const collect = (inner: unknown): void => {
    // Plain values end the search. Nothing remembers which objects were visited, so the value must
    // not contain itself.
    if (typeof inner !== 'object' || inner === null) return
    const { productId } = inner as { productId?: unknown }
    if (!Array.isArray(inner) && typeof productId === 'string') ids.add(productId)
    Object.values(inner).forEach(collect)
  }
  collect(value)
  return [...ids]
}
