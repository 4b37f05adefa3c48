import { v4 as randomUuid } from 'uuid'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { checkTypesOrFail as types } from '@/domains2/libraries/assertions'
import { ObjectGenerations } from './pricing/otherBrandsG1/OrderLine'
import { mapToOrderLinesG4 } from './pricing/olderG4'
import { OrderLineMappingsG5 } from './pricing/restaurantsG5/basket'
import { ProductCatalog } from './catalog/ProductCatalog'
import { mapBasketToLinesG1, mapSelectionToLinesG1 } from './pricing/otherBrandsG1/mapping'
import * as rules from './selection/limits'
import type { Product } from './catalog/ProductCatalog'
import type {
  AnyOrderLine,
  ConfigurationSelection,
  CreateSelectionOptions,
  GroupFields,
  GroupSelection,
  NestedSelection,
  OrderLine,
  OrderLineMappingOptions,
  OrderTag,
  ProductExpirationSetting,
  ProductSelection as Selection,
  SelectionExpiration,
} from './types'

export { configurationOptions } from './catalog/choices'

const isSet = <T>(value: T | null | undefined): value is T => value !== undefined && value !== null

/* ---------- A new selection, with all defaults ---------- */

const hasValues = (setting?: ProductExpirationSetting | null): setting is ProductExpirationSetting =>
  Object.values(setting ?? {}).some((value) => isSet(value) && value !== '')

/** When the item must leave the basket. Runs on the device's own clock: a support screen can't stretch it. */
const expirationOf = (
  { options }: Pick<Product, 'options'>,
  { createdAtTimestamp, expiration }: CreateSelectionOptions,
): SelectionExpiration | undefined => {
  if (options?.expiration) {
    return {
      expirationTime: (createdAtTimestamp ?? Date.now()) + Number(options.expiration),
      expirationReason: 'productDefinedExpiration',
    }
  }
  if (!expiration || !options?.type) return undefined
  const { tenantSettings, tenantConfig } = expiration
  const lifetime = Number((hasValues(tenantSettings) ? tenantSettings : tenantConfig)?.[options.type])
  if (!lifetime) return undefined
  return {
    expirationTime: (expiration.createdAtTimestamp ?? Date.now()) + lifetime,
    expirationReason: `tenantDefinedExpiration-${options.type}`,
  }
}

/** A conditional group exists only while the default answer to its question asks for it. */
const isShownByDefault = (product: Product, { options }: GroupFields): boolean => {
  const condition = options?.showIfConfigurationOptionSelected
  if (!condition) return true
  const parent = product.configurations?.find(({ id }) => id === condition.configurationId)
  if (!parent) throw AppErrors.ConditionalGroupMustHaveParent()
  const selected = parent.options?.defaultSelected
  if (!isSet(selected)) throw AppErrors.ConditionalGroupParentMustHaveSelected()
  if (!isSet(condition.optionIndex)) throw AppErrors.ConditionalGroupMustHaveParentIndex()
  return selected === condition.optionIndex
}

const defaultGroup = ({ id, options, appearance }: GroupFields): GroupSelection => ({
  id: randomUuid(),
  groupId: id,
  selectedProducts: options?.defaultSelected ? [options.defaultSelected] : [],
  // The basket must not hold the catalog's own record.
  options: options && { ...options },
  appearance,
})

const createFromProduct = (product: Product, settings: CreateSelectionOptions = {}): Selection => {
  const expiration = expirationOf(product, settings)
  return {
    productSelectionId: randomUuid(),
    productId: product.id,
    price: product.price,
    configurations: (product.configurations ?? []).map(({ id, options }): ConfigurationSelection => {
      const selectedValue = options?.defaultSelected ?? options?.defaultSelectedArray ?? undefined
      return {
        configurationId: id,
        selectedValue: Array.isArray(selectedValue) ? [...selectedValue] : selectedValue,
      }
    }),
    groups: (product.groups ?? []).filter((group) => isShownByDefault(product, group)).map(defaultGroup),
    // The quantity of a product sold as its choices is theirs.
    ...(!product.options?.useProductsInGroup && { quantity: 0 }),
    ...(expiration && { expiration }),
  }
}

const extractQuantityFromProductSelection = ({ quantity, groups }: NestedSelection): number =>
  quantity ??
  (groups ?? [])
    .flatMap(({ selectedProducts }) => selectedProducts)
    .reduce((sum, entry) => sum + (typeof entry === 'string' ? 0 : (entry.quantity ?? 0)), 0)

/* ---------- Order lines of the business model's generation ---------- */

const catalogClass: ReturnType<typeof types.instanceOf<ProductCatalog>> = types.instanceOf(ProductCatalog)

const refuseGeneration3 = (): never => {
  throw new Error('Should never get here as G3 is phased out now.')
}

export type OrderLineMapper = (
  catalog: ProductCatalog,
  selections: readonly NestedSelection[],
  heatboxes?: boolean,
  options?: OrderLineMappingOptions,
  orderTags?: readonly OrderTag[] | null,
  skipPosInclPrice?: boolean,
  excludedFamilyDiscountTypes?: readonly string[],
) => AnyOrderLine[]

const mapToOrderLines = (
  catalog: ProductCatalog,
  selections: readonly NestedSelection[],
  heatboxes = false,
  options: OrderLineMappingOptions = {},
  generation = 1,
  orderTags: readonly OrderTag[] = [],
  withExtras = false,
): AnyOrderLine[] => {
  types.boolean.orFail(heatboxes, 'heatboxes')
  types.object.orFail(options, 'options')
  types.number.orFail(generation, 'generation')
  catalogClass.orFail(catalog, 'productCatalog')
  types.array.of.object.orFail(selections, 'selections')
  if (generation === 1) return mapBasketToLinesG1(catalog, selections, { heatboxes, options, withExtras })
  return selections.flatMap((selection) =>
    new ProductSelection(selection, generation).mapToOrderLines(catalog, false, false, orderTags),
  )
}

const mapToOrderLinesGen =
  (generation: number): OrderLineMapper =>
  (
    catalog,
    selections,
    heatboxes = false,
    options = {},
    orderTags = [],
    skipPosInclPrice = false,
    excludedFamilyDiscountTypes = [],
  ) => {
    const tags = orderTags ?? []
    if (generation === 5) {
      return OrderLineMappingsG5(
        catalog,
        selections,
        options,
        tags,
        skipPosInclPrice,
        excludedFamilyDiscountTypes,
      )
    }
    if (generation === 4) return mapToOrderLinesG4(catalog, selections, tags)
    if (generation === 3) return refuseGeneration3()
    return mapToOrderLines(catalog, selections, heatboxes, options, 1, tags, true)
  }

/** Operations on basket items; an instance maps a single item to order lines. */
export class ProductSelection {
  constructor(
    readonly selectionRoot: NestedSelection,
    readonly generation = 1,
    readonly rootProductId?: string,
  ) {}

  mapToOrderLines(
    catalog: ProductCatalog,
    includeInactive = false,
    useGroupPrice = false,
    orderTags: readonly OrderTag[] = [],
  ): AnyOrderLine[] {
    switch (this.generation) {
      case 1:
        return this.mapToOrderLinesG1(catalog, includeInactive, useGroupPrice)
      case 3:
        return refuseGeneration3()
      case 4:
        return mapToOrderLinesG4(catalog, [this.selectionRoot], orderTags)
      case 5:
        return OrderLineMappingsG5(catalog, [this.selectionRoot], {}, orderTags)
      default:
        throw new Error('NotImplemented')
    }
  }

  mapToOrderLinesG1(catalog: ProductCatalog, includeInactive = false, useGroupPrice = false): OrderLine[] {
    const { selectionRoot, rootProductId } = this
    return mapSelectionToLinesG1(selectionRoot, { catalog, includeInactive, useGroupPrice, rootProductId })
  }

  static createFromProduct = createFromProduct
  static extractQuantityFromProductSelection = extractQuantityFromProductSelection

  static hasHeatableProduct(
    catalog: ProductCatalog,
    selections: readonly NestedSelection[],
    includeInactive = false,
  ): boolean {
    return selections.some(({ productId }) =>
      Boolean(catalog.getProduct(productId, includeInactive).heatable),
    )
  }

  static mapToOrderLines = mapToOrderLines
  static mapToOrderLinesGen = mapToOrderLinesGen

  static mapToOrderLinesGx(businessModelId?: string): OrderLineMapper {
    return mapToOrderLinesGen(ObjectGenerations.getGenerationByBMId(businessModelId))
  }

  static mapToOrderLine(
    catalog: ProductCatalog,
    selection: NestedSelection,
    useGroupPrice = false,
    _orderTags: readonly OrderTag[] = [],
    rootProductId?: string,
  ): OrderLine | undefined {
    catalogClass.orFail(catalog, 'productCatalog')
    types.object.orFail(selection, 'selection')
    return mapSelectionToLinesG1(selection, { catalog, useGroupPrice, rootProductId })[0]
  }

  static getGroupMinimumQuantityInfo = rules.getGroupMinimumQuantityInfo
  static getGroupMaximumQuantityInfo = rules.getGroupMaximumQuantityInfo
  static getGroupSum = rules.getGroupSum
  static getFreeQuantityFulfilled = rules.getFreeQuantityFulfilled
  static getMaxQuantityFulfilled = rules.getMaxQuantityFulfilled
  static validateGroup = rules.validateGroup
  static validateConfig = rules.validateConfig
  static validate = rules.validate
  static changeQuantity = rules.changeQuantity

  /** As `changeQuantity`, but says only whether the item fell to 0. */
  static ChangeQuantity(
    selection: NestedSelection,
    product: Pick<Product, 'minQuantity'>,
    newQuantity: number,
  ): boolean {
    return rules.changeQuantity(selection, product, newQuantity) === true
  }
}
