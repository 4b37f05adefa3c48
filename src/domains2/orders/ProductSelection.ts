/*
 * Gathers what can be done with a basket item in one class and leaves the work to the selection
 * and pricing modules. An instance keeps one item with its generation and root product, and maps
 * it by that generation or directly as generation 1. The static members work on items that are
 * passed in: many are the imported functions themselves, others adapt the order of arguments or
 * the result.
 */
import { checkTypesOrFail as types } from '@/domains2/libraries/assertions'
import { ProductCatalog } from './catalog/ProductCatalog'
import { ObjectGenerations } from './pricing/generations'
import { linesOfSelection, mapToOrderLines, mapToOrderLinesGen } from './pricing/orderLines'
import { mapSelectionToLinesG1 } from './pricing/otherBrandsG1/mapping'
import { hasHeatableProduct } from './selection/contents'
import { createFromProduct } from './selection/create'
import * as rules from './selection/limits'
import { extractQuantityFromProductSelection } from './selection/quantity'
import type { Product } from './catalog/ProductCatalog'
import type { AnyOrderLine, NestedSelection, OrderLine, OrderTag } from './types'

const catalogClass: ReturnType<typeof types.instanceOf<ProductCatalog>> = types.instanceOf(ProductCatalog)

/** The operations on basket items under one name; an instance maps a single item to order lines. */
export class ProductSelection {
  constructor(
    readonly selectionRoot: NestedSelection,
    readonly generation = 1,
    readonly rootProductId?: string,
  ) {}

  /**
   * The generation given to the constructor goes along, so callers cannot count on generation 1
   * lines here.
   */
  mapToOrderLines(
    catalog: ProductCatalog,
    includeInactive = false,
    useGroupPrice = false,
    orderTags: readonly OrderTag[] = [],
  ): AnyOrderLine[] {
    const { selectionRoot, generation, rootProductId } = this
    const place = { catalog, includeInactive, useGroupPrice, rootProductId }
    return linesOfSelection(selectionRoot, generation, place, orderTags)
  }

  /**
   * Maps as generation 1 whatever generation the instance holds, and takes no order tags.
   */
  mapToOrderLinesG1(catalog: ProductCatalog, includeInactive = false, useGroupPrice = false): OrderLine[] {
    const { selectionRoot, rootProductId } = this
    return mapSelectionToLinesG1(selectionRoot, { catalog, includeInactive, useGroupPrice, rootProductId })
  }

  /**
   * Held as function values that do not go through this, so callers may destructure them or pass
   * them on.
   */
  static createFromProduct = createFromProduct
  static extractQuantityFromProductSelection = extractQuantityFromProductSelection

  static hasHeatableProduct(
    catalog: ProductCatalog,
    selections: readonly NestedSelection[],
    includeInactive = false,
  ): boolean {
    // The imported function takes the selections first, whereas the class takes the catalog first.
    return hasHeatableProduct(selections, catalog, includeInactive)
  }

  static mapToOrderLines = mapToOrderLines
  static mapToOrderLinesGen = mapToOrderLinesGen

  /**
   * Returns a mapping function, not lines: the business model gives the generation, and the
   * generation gives the mapper. For bm100 that is generation 5, without an id generation 1.
   */
  static mapToOrderLinesGx(businessModelId?: string): ReturnType<typeof mapToOrderLinesGen> {
    return mapToOrderLinesGen(ObjectGenerations.getGenerationByBMId(businessModelId))
  }

  static mapToOrderLine(
    catalog: ProductCatalog,
    selection: NestedSelection,
    useGroupPrice = false,
    _orderTags: readonly OrderTag[] = [],
    rootProductId?: string,
  ): OrderLine | undefined {
    // Checked before any mapping, so a wrong argument fails here under its own name.
    catalogClass.orFail(catalog, 'productCatalog')
    types.object.orFail(selection, 'selection')
    // Hands back the first line only, or undefined when the item maps to no line.
    return mapSelectionToLinesG1(selection, { catalog, useGroupPrice, rootProductId })[0]
  }

  static getGroupMinimumQuantityInfo = rules.getGroupMinimumQuantityInfo
  static getGroupMaximumQuantityInfo = rules.getGroupMaximumQuantityInfo
  static getGroupSum = rules.getGroupSum
  static getFreeQuantityFulfilled = rules.getFreeQuantityFulfilled
  static getMaxQuantityFulfilled = rules.getMaxQuantityFulfilled
  static validateGroup = rules.validateGroup
  static validateConfig = rules.validateConfig
  /**
   * True means that something is wrong; the warnings are written onto the selection itself.
   */
  static validate = rules.validate
  static changeQuantity = rules.changeQuantity

  /** The class offers both names: `changeQuantity` hands back the selection, this one says whether it fell to 0. */
  static ChangeQuantity(
    selection: NestedSelection,
    product: Pick<Product, 'minQuantity'>,
    newQuantity: number,
  ): boolean {
    // The strict comparison matters: a selection handed back is truthy too and would read as
    // removed.
    return rules.changeQuantity(selection, product, newQuantity) === true
  }
}
