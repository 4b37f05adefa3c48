/*
 * Turns raw catalog data into linked products and pages and answers lookups on them. The
 * constructor hands the new object to fill, which either copies the fields of a stored catalog or
 * has one ProductMapper build the products, then the pages, and takes over its maps. After that
 * the methods only read: product lookups choose between the map of all products and the map of
 * active ones, and the page searches walk the elements of the built pages. Catalogs made from the
 * same cache entry share their products, pages and departments, so a change to one of these shows
 * in all of them.
 */
import { createTransientReleaseToggles } from '@/config/releaseToggles'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { checkTypesOrFail as types, recordOrFail } from '@/domains2/libraries/assertions'
import { slugify } from '@/domains2/libraries/Utils'
import { ApmSpanType, apmDecorator } from '@/services/monitoring'
import { Category } from './pages'
import { CatalogObjectCache } from './cache'
import {
  ProductMapper,
  emptyMap,
  findCategory,
  findHomePageCategory,
  findIdByName,
  pick,
  type Product,
} from './Product'
import type { Department, PriceRule, ProductCatalogInput, ProductNode } from '@/domains2/orders/types'

export { CatalogProductGroup, Product, ProductMapper } from './Product'

const catalogObjects = new CatalogObjectCache<ProductCatalog>()

/**
 * One shop's catalog for one date and delivery method. Read-only: a change of its inputs makes a new object.
 * Keep it out of reactive state, which would wrap thousands of products. It takes over the data that it is given: pass a
 * copy if the data are used elsewhere.
 */
export class ProductCatalog {
  /**
   * Keyed by product id. The map must not inherit members, otherwise an id such as 'constructor'
   * would find something that is no product.
   */
  productMap = emptyMap<Product>()
  activeProductMap = emptyMap<Product>()
  productNameMap = emptyMap<string>()
  productSeoOptimizedNameToIdMap = emptyMap<string>()
  categoryMap = emptyMap<Category>()
  departments: Department[] = []
  /** Product id to the ids of the products whose groups list it. */
  correspondingRootProducts = emptyMap<string[]>()
  priceRules: PriceRule[] = []
  selectedShopId?: string | null
  pickupTimeZone?: string
  userTimeZone?: string
  currentDate?: string
  instancedFromCache = false

  constructor(input: ProductCatalogInput) {
    // fillTraced and the helpers are constants set further down, so no catalog can be made while
    // this module is still loading.
    fillTraced(this, input)
  }

  getAllProducts(withDisabled = false): Product[] {
    return Object.values(withDisabled ? this.productMap : this.activeProductMap)
  }

  /**
   * With the default, inactive products are left out here, whereas the department's productIds
   * counts them.
   */
  getAllProductsByDepartment(departmentId: number, withDisabled = false): Product[] {
    return this.getAllProducts(withDisabled).filter((product) => product.departmentId === departmentId)
  }

  getProducts(ids: readonly string[], includeInactive = false): Record<string, Product> {
    return pick(includeInactive ? this.productMap : this.activeProductMap, ids)
  }

  getProduct(idOrSelection: string | { productId: string }, includeInactive = false): Product {
    const id = typeof idOrSelection === 'string' ? idOrSelection : idOrSelection?.productId
    // The optional chaining above lets a missing selection reach this check, which names the
    // field, instead of failing on the property access.
    types.string.orFail(id, 'productId')
    const product = (includeInactive ? this.productMap : this.activeProductMap)[id]
    if (!product) throw AppErrors.ProductIsUndefinedError().addData('productId', id)
    // Callers may rely on the id, so an entry that has none is refused with an error that carries
    // its raw node.
    if (!product.id) throw AppErrors.ProductReferenceError().addData('product', product.node)
    return product
  }

  getProductByName(name: string, includeInactive = false): Product {
    return this.getProduct(findIdByName(this.productNameMap, name), includeInactive)
  }

  getProductBySeoOptimizedName(name: string, includeInactive = false): Product {
    return this.getProduct(findIdByName(this.productSeoOptimizedNameToIdMap, name), includeInactive)
  }

  getProductBySeoNameOrName(name: string, includeInactive = false): Product {
    // Any error of the first search leads to the second, also the one for an inactive product. If
    // both fail, the caller sees the error of the second.
    try {
      return this.getProductBySeoOptimizedName(name, includeInactive)
    } catch {
      return this.getProductByName(name, includeInactive)
    }
  }

  getProductName(id: string, includeInactive = false): string | undefined {
    return this.getProduct(id, includeInactive).name
  }

  // Not `async`: callers expect an unknown product to throw at once instead of rejecting the promise.
  getProductAsync(idOrSelection: string | { productId: string }, includeInactive = false): Promise<Product> {
    return Promise.resolve(this.getProduct(idOrSelection, includeInactive))
  }

  getProductByNameAsync(name: string, includeInactive = false): Promise<Product> {
    return Promise.resolve(this.getProductByName(name, includeInactive))
  }

  getProductBySeoOptimizedNameAsync(name: string, includeInactive = false): Promise<Product> {
    return Promise.resolve(this.getProductBySeoOptimizedName(name, includeInactive))
  }

  getProductBySeoNameOrNameAsync(name: string, includeInactive = false): Promise<Product> {
    return Promise.resolve(this.getProductBySeoNameOrName(name, includeInactive))
  }

  getCategories(): Category[] {
    // An object lists whole-number keys in ascending order, so pages 70, 5 and 12 come out as 5,
    // 12, 70, whatever the order of the input.
    return Object.values(this.categoryMap)
  }

  getCategory(extId: string | number): Category {
    return findCategory(this.categoryMap, extId)
  }

  updateCategory(..._ignored: unknown[]): never {
    throw AppErrors.createNewError('Product catalog object is read only, please recreate new one')
  }

  getHomePageCategory(place: { shopId?: string | null; channel?: string } = {}): Category | undefined {
    return findHomePageCategory(this.getCategories(), place)
  }

  getDepartments(): Department[] {
    return this.departments
  }

  getDepartmentsWithCallback(callback: (departments: Department[]) => void): void {
    callback(this.departments)
  }

  getDepartmentsAsync(): Promise<Department[]> {
    return Promise.resolve(this.departments)
  }

  getDepartment(id: number): Department | undefined {
    return this.departments.find((department) => department.id === id)
  }

  getPickupTimeZone(): string | undefined {
    return this.pickupTimeZone
  }

  /**
   * Gives the first page in page order that shows the product as a tile; a page that merely lists
   * its id does not count.
   */
  getCategoryFromProduct(product: { id: string }): Category | undefined {
    return this.productPages().find((category) =>
      category.elements.some((element) => itemsHold(element, product.id)),
    )
  }

  getAllCategoriesOfProduct(productId: string): Category[] {
    return this.productPages().filter((category) =>
      category.elements.some((element) => itemsHold(element, productId) || listHolds(element, productId)),
    )
  }

  /**
   * Limits both searches to two kinds of page; a 'DropdownMenu' page, for one, is passed over even
   * if it holds the product.
   */
  private productPages(): Category[] {
    return this.getCategories().filter(
      ({ objType }) => objType === 'Category' || objType === 'DropDownMenuElement',
    )
  }

  isInstancedFromCache(): boolean {
    return this.instancedFromCache
  }

  get categories(): Category[] {
    return this.getCategories()
  }

  /** Disabled pages are never built, so these are the same. */
  get categoriesWithDisabled(): Category[] {
    return this.getCategories()
  }

  get products(): Product[] {
    return this.getAllProducts()
  }

  get productsWithDisabled(): Product[] {
    return this.getAllProducts(true)
  }

  /** Wraps page elements that are made after the catalog. */
  get mapper(): ProductMapper {
    const {
      productMap,
      productNameMap,
      productSeoOptimizedNameToIdMap,
      categoryMap,
      correspondingRootProducts,
    } = this
    return new ProductMapper({
      productMap,
      productNameMap,
      productSeoOptimizedNameToIdMap,
      categoryMap,
      correspondingRootProducts,
    })
  }
}

const itemsHold = (element: object, productId: string): boolean => {
  const { items } = element as { items?: { id?: string; node?: { id_ref?: string } }[] }
  // An item's own id decides if there is one; the reference in its node is read only when the id
  // is empty or missing. An element without an items array holds nothing.
  return (
    Array.isArray(items) &&
    items.some((item) => (item.id ? item.id === productId : item.node?.id_ref === productId))
  )
}

const listHolds = (element: object, productId: string): boolean => {
  const { props } = element as { props?: { products?: unknown } }
  return Array.isArray(props?.products) && props.products.includes(productId)
}

const activeOnly = (products: Record<string, Product>): Record<string, Product> => {
  const active = emptyMap<Product>()
  for (const id in products) {
    const product = products[id]
    // A missing isActive counts as inactive.
    if (product?.isActive === true) active[id] = product
  }
  return active
}

/** Parts of menus are built first, because the groups of other products refer to them. */
const partsFirst = (products: readonly ProductNode[]): ProductNode[] => [
  ...products.filter((product) => product.isPartOfCompositeProduct === true),
  ...products.filter((product) => product.isPartOfCompositeProduct !== true),
]

/**
 * Collects the ids in one pass and writes them onto the given department objects. With a and b
 * both in department 2, it gets ['a', 'b']; a department without products gets an empty list.
 * Products without a department gather under undefined, which no numeric id matches.
 */
const withProductIds = (departments: readonly Department[], products: readonly ProductNode[]) => {
  const idsByDepartment = new Map<unknown, string[]>()
  for (const { id, departmentId } of products) {
    const ids = idsByDepartment.get(departmentId)
    if (ids) ids.push(id)
    else idsByDepartment.set(departmentId, [id])
  }
  return departments.map((department) =>
    Object.assign(department, { productIds: idsByDepartment.get(department.id) ?? [] }),
  )
}

const isObjectCacheOn = (tenantId = 0): boolean =>
  createTransientReleaseToggles('production', tenantId).enableProductCatalogObjectInMemoryCaching()

const fill = (catalog: ProductCatalog, input: ProductCatalogInput): void => {
  recordOrFail(input, 'productCatalogData')
  const first = input.products?.[0]
  // The tenant is read from the first product, so an empty product list neither reads nor fills
  // the cache.
  const cacheKey = first && isObjectCacheOn(first.tenantId) ? input.productCatalogCacheKey : undefined

  const cached = cacheKey && catalogObjects.get(cacheKey)
  // A hit ignores the rest of the input, dates and selected shop included, so the key has to
  // differ whenever any of that differs. The flag comes after the stored fields because the stored
  // object carries false.
  if (cached) {
    Object.assign(catalog, cached, {
      activeProductMap: activeOnly(cached.productMap),
      instancedFromCache: true,
    })
    return
  }

  types.array.orFail(input.products, 'productCatalogData.products')
  types.array.orFail(input.categories, 'productCatalogData.categories')

  const mapper = new ProductMapper()
  // Written onto the input products before the mapper receives them: 'Rød Pølse' becomes
  // 'roed-poelse'.
  for (const product of input.products) product.seoOptimizedName = slugify(product.name)
  for (const product of partsFirst(input.products)) mapper.getProductObject(product)
  for (const category of input.categories) {
    // The new object is not kept here: it enters the mapper's categoryMap by itself, and a
    // repeated extId throws.
    if (!category.disabled) new Category(category, mapper)
  }

  catalog.productMap = mapper.productMap
  catalog.productNameMap = mapper.productNameMap
  catalog.productSeoOptimizedNameToIdMap = mapper.productSeoOptimizedNameToIdMap
  catalog.categoryMap = mapper.categoryMap
  catalog.correspondingRootProducts = mapper.correspondingRootProducts
  catalog.departments = withProductIds(input.departments ?? [], input.products)
  catalog.priceRules = input.priceRules ?? []
  catalog.selectedShopId = input.selectedShopId
  catalog.pickupTimeZone = input.pickupTimeZone
  catalog.userTimeZone = input.userTimeZone
  catalog.currentDate = input.currentDate
  catalog.activeProductMap = activeOnly(mapper.productMap)

  // Stored last, so a build that throws leaves no half-filled catalog behind.
  if (cacheKey) catalogObjects.set(cacheKey, catalog)
}

const fillTraced = apmDecorator(fill, {
  apmLabel: 'ProductCatalogConstructor',
  apmType: ApmSpanType.PURE_FUNCTION,
})
