/*
 * Picks the pricing for a basket by its generation number and passes on the arguments which that
 * pricing takes. There are two ways in: mapToOrderLines checks its arguments and takes the
 * generation as one of them, while mapToOrderLinesGen fixes the generation first and returns a
 * mapper. Generation 1 ends up in mapBasketToLinesG1 either way.
 */
import { checkTypesOrFail as types } from '@/domains2/libraries/assertions'
import { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import { mapToOrderLinesG4 } from './olderG4'
import { mapBasketToLinesG1 } from './otherBrandsG1/basket'
import { mapSelectionToLinesG1, type LineContext } from './otherBrandsG1/mapping'
import { OrderLineMappingsG5 } from './restaurantsG5/basket'
import type {
  AnyOrderLine,
  NestedSelection,
  OrderLineMappingOptions,
  OrderTag,
} from '@/domains2/orders/types'

/** Turns a basket into priced order lines, in the generation of the brand's business model. */

const catalogClass: ReturnType<typeof types.instanceOf<ProductCatalog>> = types.instanceOf(ProductCatalog)

const refuseGeneration3 = (): never => {
  throw new Error('Should never get here as G3 is phased out now.')
}

/** The lines of a single basket item. */
export function linesOfSelection(
  selection: NestedSelection,
  generation: number,
  place: LineContext,
  orderTags: readonly OrderTag[] = [],
): AnyOrderLine[] {
  switch (generation) {
    case 1:
      return mapSelectionToLinesG1(selection, place)
    case 3:
      return refuseGeneration3()
    case 4:
      return mapToOrderLinesG4(place.catalog, [selection], orderTags)
    case 5:
      // The options are empty here, so vouchers and promo codes of the order don't reach a single
      // item.
      return OrderLineMappingsG5(place.catalog, [selection], {}, orderTags)
    default:
      throw new Error('NotImplemented')
  }
}

/**
 * One signature for every generation, though each reads only a part of it: the last two arguments
 * matter to generation 5 alone, and generation 4 ignores the heat boxes and the options.
 */
export type OrderLineMapper = (
  catalog: ProductCatalog,
  selections: readonly NestedSelection[],
  heatboxes?: boolean,
  options?: OrderLineMappingOptions,
  orderTags?: readonly OrderTag[] | null,
  skipPosInclPrice?: boolean,
  excludedFamilyDiscountTypes?: readonly string[],
) => AnyOrderLine[]

export const mapToOrderLines = (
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
  // Generation 1 maps the basket as a whole, with heat boxes and options, but without the order
  // tags.
  if (generation === 1) return mapBasketToLinesG1(catalog, selections, { heatboxes, options, withExtras })
  // Each selection is mapped as a basket of its own, so generation 4 works out its membership
  // discount per item. The mapper from mapToOrderLinesGen passes all selections at once and gets
  // one discount line at most.
  return selections.flatMap((selection) => linesOfSelection(selection, generation, { catalog }, orderTags))
}

export const mapToOrderLinesGen =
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
    // Any other number is priced as generation 1, whereas linesOfSelection throws for a generation
    // it doesn't know. The final true turns on withExtras, which is off by default in
    // mapToOrderLines.
    return mapToOrderLines(catalog, selections, heatboxes, options, 1, tags, true)
  }
