/*
 * Turns the server's product records into linked objects while a catalog is built. A Product
 * copies its record and wraps its groups, and each group asks the mapper for the products it
 * lists, so that groups can share one object. A reference to a product that is not registered yet
 * waits in the mapper and is filled in when registerProduct runs for its target. The mapper also
 * keeps the lookups by id, name and page, and the functions at the end search plain maps and
 * lists.
 */
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { checkTypesOrFail as types, recordOrFail } from '@/domains2/libraries/assertions'
import { DiscountCalculator } from './productDiscount'
import { readDecimal } from '@/domains2/libraries/money'
import type { Category } from './pages'
import type {
  DifferentiatedGroup,
  GroupEntryNode,
  GroupFields,
  GroupNode,
  ProductConfiguration,
  ProductFields,
  ProductNode,
  ProductReferenceNode,
} from '@/domains2/orders/types'

/** Keyed without a prototype, so that an id from an address never finds an inherited member. */
export const emptyMap = <T>(): Record<string, T> => Object.create(null) as Record<string, T>

/**
 * Ids that are not in the map are left out without an error, and a repeated id gives one entry.
 */
export const pick = <T>(map: Record<string, T>, ids: readonly string[]): Record<string, T> => {
  const found = emptyMap<T>()
  for (const id of ids) {
    const value = map[id]
    if (value) found[id] = value
  }
  return found
}

export interface ProductGroupDetails {
  productPriceInGroup?: number
  additionalDetails?: { upsellProduct?: boolean }
}

/* eslint-disable @typescript-eslint/no-unsafe-declaration-merging -- the constructors copy every field of the server's record */
export interface Product extends ProductFields {
  groups?: CatalogProductGroup[]
}

/** A catalog product. Of a reference whose target is missing, only `node` is set. */
export class Product {
  node!: ProductNode | ProductReferenceNode
  /** The groups as the server sent them. */
  groupMap!: Record<string, GroupNode>
  /** Only on products listed in groups: what each of these groups says about the product. */
  productGroupDetails?: Record<string, ProductGroupDetails>

  /**
   * A whole record is filled in and registered at once. A reference is filled in when its target
   * is known, which may be after the constructor has returned.
   */
  constructor(node: ProductNode | ProductReferenceNode, mapper: ProductMapper) {
    recordOrFail(node, 'productNode')
    recordOrFail(mapper, 'productMapper')
    if (node instanceof Product) throw new Error('Must be a coding error')
    // A reference may come without an id of its own; any other record must have one.
    if (!('id_ref' in node)) types.string.orFail(node.id, 'productNode.id')
    this.node = node

    if (node.id_ref) {
      // Runs at once when the target is registered, otherwise later. The reference does not
      // register itself, because its target already holds the id and a second one would be refused
      // as a duplicate.
      mapper.resolveProduct(node.id_ref, (target) => {
        this.init(target)
        // init has just copied the raw groups of the target. They are wrapped anew here, so the
        // reference has group objects of its own.
        if (target.groups?.length) this.wrapGroups(target.groups, mapper)
      })
      return
    }
    const whole = node as ProductNode
    this.init(whole)
    if (whole.groups) this.wrapGroups(whole.groups, mapper)
    // Comes last, because registering wakes the references that wait for this id. Products listed
    // in the groups have been built by then.
    mapper.registerProduct(this)
  }

  init(node: ProductNode): void {
    recordOrFail(node, 'productNode')
    types.string.orFail(node.id, 'productNode.id')
    // A shallow copy: nested objects such as configurations are still those of the record, so a
    // write onto them changes the record too.
    Object.assign(this, node)
    this.node = node
    this.groupMap = emptyMap()
    // When two groups have the same id, the last one wins.
    for (const group of node.groups ?? []) this.groupMap[group.id] = group
    delete (this as { id_ref?: string }).id_ref
  }

  /**
   * Needs init to have run, because each group reads the id of this product as its root.
   */
  private wrapGroups(groups: readonly GroupNode[], mapper: ProductMapper): void {
    this.groups = groups.map((group) => new CatalogProductGroup(group, mapper, this))
  }

  isComposite(): boolean {
    return Boolean(this.groups?.length || this.configurations?.length)
  }

  /**
   * Gives the group as the server sent it, not the wrapped one with Product objects in it.
   */
  getGroup(groupId: string): GroupNode {
    const group = this.groupMap[groupId]
    if (!group) {
      throw AppErrors.ConfigurationGroupNotFoundError()
        .addData('productId', this.node.id)
        .addData('groupId', groupId)
        .addData(
          'existing groupIds',
          (this.groups ?? []).map(({ id }) => id),
        )
    }
    return group
  }

  /**
   * Raises the same error as a missing group, so callers need to handle only one. The data tells
   * which of the two was asked for.
   */
  getConfig(configurationId: string): ProductConfiguration {
    types.string.orFail(configurationId, 'configurationId')
    const configuration = this.configurations?.find(({ id }) => id === configurationId)
    if (!configuration) {
      throw AppErrors.ConfigurationGroupNotFoundError()
        .addData('productId', this.node.id)
        .addData('configurationId', configurationId)
    }
    return configuration
  }

  getName(): string | undefined {
    return this.name
  }

  /** The unit price after the product's own discount, unless that one needs a voucher. */
  getPrice(): number | undefined {
    return this.discounted(this.price)
  }

  getPriceInGroup({ applyDiscount = true }: { applyDiscount?: boolean } = {}): number | undefined {
    const { priceStructure } = this
    if (!priceStructure) return this.getPrice()
    // Only null and undefined move on to the next price, so a group price of 0 counts. The last
    // step turns null into undefined.
    const price = priceStructure.priceInGroup ?? priceStructure.defaultPrice ?? undefined
    return applyDiscount ? this.discounted(price) : price
  }

  private discounted(price: number | undefined): number | undefined {
    if (this.discount?.voucherPattern?.length) return price
    // Computed for a single unit, whatever quantity the basket holds.
    return DiscountCalculator.compute({ price, quantity: 1, discount: this.discount }).price
  }
}

export interface CatalogProductGroup extends GroupFields {
  /** Set by `differentiateUpsellGroups`. */
  differentiatedGroup?: DifferentiatedGroup
}

/** The choices of a menu, the add-ons of a product or the parts of a composite product. */
export class CatalogProductGroup {
  products: Product[]

  constructor(groupNode: GroupNode, mapper: ProductMapper, rootProduct: Product) {
    recordOrFail(groupNode, 'groupNode')
    recordOrFail(mapper, 'productMapper')
    recordOrFail(rootProduct, 'rootProduct')
    // Must come before products is set, since the record has raw entries under the same name that
    // would overwrite the objects.
    Object.assign(this, groupNode)
    this.products = (groupNode.products ?? []).map((entry) =>
      this.addProduct(entry, groupNode.id, mapper, rootProduct.id),
    )
  }

  private addProduct(entry: GroupEntryNode, groupId: string, mapper: ProductMapper, rootId: string): Product {
    // A reference is filed under the id it points to, so a product and the references to it share
    // one list of roots.
    mapper.registerCorrespondingRootProductRelationship((entry.id ?? entry.id_ref) as string, rootId)
    const product = mapper.getProductObject(entry)
    product.productGroupDetails ??= {}
    const details = (product.productGroupDetails[groupId] ??= {})
    const price = readDecimal(entry.productPriceInGroup)
    // NaN means that the entry names no readable price, and the product keeps its own. A price of
    // 0 is a number and is taken.
    if (!Number.isNaN(price)) {
      // The product is shared by all groups that list it: the group built last decides.
      product.price = price
      // Keeps the price for each group apart. If one group says 5 and a later one 7, product.price
      // is 7 but the details still hold 5 and 7.
      details.productPriceInGroup = price
    }
    if (entry.additionalDetails) details.additionalDetails = entry.additionalDetails
    return product
  }
}
/* eslint-enable @typescript-eslint/no-unsafe-declaration-merging */

type MapperMaps = Pick<
  ProductMapper,
  | 'productMap'
  | 'productNameMap'
  | 'productSeoOptimizedNameToIdMap'
  | 'categoryMap'
  | 'correspondingRootProducts'
>

/** Links products, references to them and pages while a catalog is built. */
export class ProductMapper {
  productMap = emptyMap<Product>()
  /**
   * Maps a name in lower case to an id. Of products with the same name the one registered last is
   * found; productNameDuplicateMap keeps them all.
   */
  productNameMap = emptyMap<string>()
  productNameDuplicateMap = emptyMap<string[]>()
  productSeoOptimizedNameToIdMap = emptyMap<string>()
  categoryMap = emptyMap<Category>()
  /** Callbacks that wait for a product to register. */
  initSubscriberMap = emptyMap<((node: ProductNode) => void)[]>()
  correspondingRootProducts = emptyMap<string[]>()
  /**
   * Holds objects by their own id or the id they refer to, including references that are still
   * waiting and have no entry in productMap.
   */
  productCache = emptyMap<Product>()

  constructor(maps?: MapperMaps) {
    // The maps are taken over and not copied, so what this mapper registers also appears for
    // whoever passed them in.
    if (maps) Object.assign(this, maps)
  }

  /** The one product object for the node's id, or for the id that it refers to. */
  getProductObject(node: GroupEntryNode): Product {
    const key = ('id' in node && node.id !== undefined ? node.id : node.id_ref) as string
    // A mapper made from a finished catalog starts without objects of its own.
    const known = this.productCache[key] ?? this.productMap[key]
    // A known object without an id is a reference that still waits. It will do for another
    // reference, but a record with an id must get a new object, whose registration then fills in
    // the waiting one.
    if (known && (known.id || !node.id)) return known
    return (this.productCache[key] = new Product(node, this))
  }

  /**
   * The callback gets the record and not the product object, and may run before this method
   * returns.
   */
  resolveProduct(id: string, callback: (node: ProductNode) => void): void {
    const product = this.productMap[id]
    if (product) callback(product.node as ProductNode)
    else (this.initSubscriberMap[id] ??= []).push(callback)
  }

  registerProduct(product: Product): void {
    const { id } = product
    types.string.orFail(id, 'productId')
    // Checked before any map is changed, so a refused duplicate leaves no trace in them.
    if (this.productMap[id]) throw AppErrors.ProductIsDuplicatedError(id)
    const name = (product.name ?? '').toLowerCase()
    this.productMap[id] = product
    this.productNameMap[name] = id
    if (product.seoOptimizedName !== undefined) {
      this.productSeoOptimizedNameToIdMap[product.seoOptimizedName] = id
    }
    ;(this.productNameDuplicateMap[name] ??= []).push(id)
    // The list is taken out before the callbacks run. The product is in productMap by now, so a
    // callback that asks for the same id is answered at once instead of waiting again.
    const waiting = this.initSubscriberMap[id]
    delete this.initSubscriberMap[id]
    waiting?.forEach((callback) => callback(product.node as ProductNode))
  }

  registerCorrespondingRootProductRelationship(productId: string, rootProductId: string): void {
    types.string.orFail(productId, 'productId')
    types.string.orFail(rootProductId, 'rootProductId')
    ;(this.correspondingRootProducts[productId] ??= []).push(rootProductId)
  }

  /**
   * A product may be listed in several groups of one root, so repeats are dropped first: ['a',
   * 'a'] gives 'a', ['a', 'b'] throws, and a product in no group gives undefined.
   */
  getCorrespondingRootProduct(productId: string): string | undefined {
    const roots = new Set(this.correspondingRootProducts[productId])
    if (roots.size > 1) throw AppErrors.ProductBelongsToMultipleRootProducts().addData('productId', productId)
    return [...roots][0]
  }

  registerCategory(category: Category): void {
    if (this.categoryMap[category.extId]) {
      throw AppErrors.CategoryIsDuplicatedError().addData('categoryId', category.extId)
    }
    this.categoryMap[category.extId] = category
  }

  getCategory(extId: string | number): Category {
    return findCategory(this.categoryMap, extId)
  }

  removeCategory(extId: string | number): void {
    // Looks the page up only for its error: delete alone would pass over an unknown id in silence.
    findCategory(this.categoryMap, extId)
    delete this.categoryMap[extId]
  }

  getProduct(id: string): Product {
    const product = this.productMap[id]
    if (!product) throw AppErrors.ProductIsUndefinedError().addData('productId', id)
    return product
  }

  /**
   * Unlike getProduct, leaves unknown ids out instead of throwing.
   */
  getProducts(ids: readonly string[]): Record<string, Product> {
    return pick(this.productMap, ids)
  }

  getProductIdByName(name?: string): string {
    return findIdByName(this.productNameMap, name)
  }

  getProductIdBySeoOptimizedName(name?: string): string {
    return findIdByName(this.productSeoOptimizedNameToIdMap, name)
  }

  /**
   * Names that differ only in upper and lower case count as the same, because the map is keyed in
   * lower case.
   */
  getDuplicateProducts(): { name: string; ids: string[] }[] {
    return Object.entries(this.productNameDuplicateMap)
      .filter(([, ids]) => ids.length > 1)
      .map(([name, ids]) => ({ name, ids }))
  }

  getHomePageCategory(place: { shopId?: string | null; channel?: string } = {}): Category | undefined {
    return findHomePageCategory(Object.values(this.categoryMap), place)
  }

  /**
   * Ids that were referred to but have not been registered. What remains after the whole catalog
   * is read points to products that are not in it.
   */
  getPendingSubscriptions(): string[] {
    return Object.keys(this.initSubscriberMap)
  }
}

export const findCategory = (map: Record<string, Category>, extId: string | number): Category => {
  const category = map[extId]
  if (!category) throw AppErrors.CategoryIsUndefinedError().addData('categoryId', extId)
  return category
}

/**
 * The name is put in lower case before the search, so the keys of the map must be in lower case to
 * be found.
 */
export const findIdByName = (map: Record<string, string>, name: string | undefined): string => {
  const key = (name ?? '').toLowerCase()
  const id = map[key]
  if (id === undefined) throw AppErrors.ProductIsUndefinedError().addData('name', key)
  return id
}

/** The home page for a shop and channel: the channel's own pages go first, then any home page. */
export const findHomePageCategory = (
  categories: readonly Category[],
  { shopId, channel }: { shopId?: string | null; channel?: string },
): Category | undefined => {
  const home = categories.filter(({ isHomeCategory }) => isHomeCategory === true)
  // A page without such a list does not match, so a page open to all channels is not among the
  // channel's own.
  const lists = (list: unknown, value: unknown) => Array.isArray(list) && list.includes(value)
  const forChannel = home.filter((category) => lists(category.isSpecificForChannels, channel))
  const pool = forChannel.length ? forChannel : home
  // The shop narrows only the pool chosen by channel. A page that lists the shop but not the
  // channel is passed over once the channel has a page of its own.
  const kept = shopId ? pool.filter((category) => lists(category.isSpecificForShops, shopId)) : pool
  // If the channel's only page is for shop B and shop A asks, kept is empty and the channel's page
  // is still used. The result is undefined only when there is no home page at all.
  return kept[0] ?? forChannel[0] ?? home[0]
}
