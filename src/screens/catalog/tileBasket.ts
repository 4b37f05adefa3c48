/*
 * Adds and removes a product straight from its catalog tile, and reports such events to the
 * statistics. The tile's current basket items decide the path: products with separate items get
 * their whole list rewritten, while a product with a single item just gets a new quantity. Items
 * from the props are copied before they are changed, because they belong to the caller.
 */
import { copyObject } from '@/domains2/libraries/Utils'
import { priceNow } from '@/domains2/orders/pricing/tilePrices'
import type { ProductSelection } from '@/domains2/orders/types'
import { sortGroups } from '@/domains2/orders/selection/units'
import { pushGTMeCommerceData } from '@/services/appUtils'
import {
  BusinessModelStoreTypes,
  REMOVE_FROM_CART,
  UPDATE_CART_PRODUCT_SELECTIONS_BY_PRODUCT_ID,
  UPDATE_CART_QUANTITY,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import appconfig from '@/config/appconfig'
import type { CatalogTileItem } from './menu/catalogSections'
import { getIncreaseDecreaseAmount, newUnit, newUnits, type CategoryReference } from './newUnit'

export interface TileProps {
  item: CatalogTileItem
  /** The product's items in the basket. */
  productSelections: readonly ProductSelection[]
  category: CategoryReference
}

/**
 * An item without a quantity adds nothing to the sum, and an empty list gives 0.
 */
export const quantityOf = (selections: readonly Pick<ProductSelection, 'quantity'>[]): number =>
  selections.reduce((sum, { quantity }) => sum + (quantity ?? 0), 0)

/** Reports to the statistics that a product was seen, opened, added or removed. */
export function reportProduct(
  eventName: string,
  { item, category }: Pick<TileProps, 'item' | 'category'>,
  quantity?: number,
): void {
  // The value is the price times the quantity, with one unit assumed if none is given: a price of
  // 60 reports 60, and with a quantity of 2 it reports 120.
  const { product } = item
  const basePrice = priceNow(product, item.productPrice)
  pushGTMeCommerceData({
    eventName,
    products: [{ product, productPrice: { basePrice }, quantity }],
    value: basePrice * (quantity ?? 1),
    category: { name: category.name },
  })
}

/** Remembers the quantity. The dialog and the tile animate what is added afterwards. */
export function markQuantity(quantity: number): void {
  if (!appconfig.tenantConfig.showAnimationOnQuantityIncrease) return
  store().commit(BusinessModelStoreTypes.QUANTITY_BEFORE_CHANGE, quantity)
}

/** Functions for adding and removing a product without opening its dialog. */
export function useTileBasket(props: TileProps) {
  const { dispatch } = store()
  // A function and not a constant, so the step follows the product that the props hold at the time
  // of the tap.
  const amount = () => getIncreaseDecreaseAmount(props.item.product)

  // Units with different choices must stay separate items.
  const isSeparate = () =>
    Boolean(props.item.product.options?.canHaveMultipleProductSelections) ||
    props.productSelections.length > 1

  // The list replaces what the basket holds for this product, so callers must pass the units to
  // keep as well as the new ones. The groups are sorted in place, which is why units from the
  // props have to be copies.
  async function replace(productSelections: ProductSelection[]) {
    const { product } = props.item
    for (const unit of productSelections) sortGroups(unit, product)
    await dispatch(UPDATE_CART_PRODUCT_SELECTIONS_BY_PRODUCT_ID, { productId: product.id, productSelections })
  }

  async function add() {
    const { product } = props.item
    const quantity = quantityOf(props.productSelections)
    // Must come before the dispatch, because it records the quantity from before the change.
    markQuantity(quantity)
    if (isSeparate()) {
      await replace([...copyObject(props.productSelections), ...newUnits(product, props.category)])
    } else if (quantity === 0) {
      // The first unit may have to start higher than one step: with a step of 1 and a new unit of
      // 2, the basket gets 2.
      const unit = newUnit(product, props.category)
      await replace([{ ...unit, quantity: Math.max(amount(), unit.quantity ?? 1) }])
    } else {
      await dispatch(UPDATE_CART_QUANTITY, { id: product.id, quantity: quantity + amount() })
    }
  }

  async function remove() {
    const { product } = props.item
    reportProduct('remove_from_cart', props, 1)
    const left = quantityOf(props.productSelections) - amount()
    // Falling below the minimum removes the product completely. With 3 in the basket, a step of 1
    // and a minimum of 3, 2 would be left, so all 3 go.
    if (left < Math.max(1, product.minQuantity ?? 1)) await dispatch(REMOVE_FROM_CART, product.id)
    else if (isSeparate()) await replace(withoutLast(props.productSelections, amount()))
    else await dispatch(UPDATE_CART_QUANTITY, { id: product.id, quantity: left })
  }

  return { add, remove }
}

/** Removes units from the end of a list. An entry may have several units. */
export function withoutLast<S extends Pick<ProductSelection, 'quantity'>>(
  list: readonly S[],
  count: number,
): S[] {
  // Works from the end on a copy. For quantities 2 and 3 and a count of 4, the last entry gives 3
  // and is dropped, then the first gives 1, and one entry with quantity 1 remains. A count above
  // the total ends with an empty list.
  const kept = copyObject(list) as S[]
  for (let left = count; left > 0 && kept.length > 0;) {
    const last = kept.at(-1)!
    // A missing or zero quantity is taken as one unit, so the loop makes progress with such an
    // entry too.
    const taken = Math.min(left, last.quantity || 1)
    last.quantity = (last.quantity || 1) - taken
    if (last.quantity <= 0) kept.pop()
    left -= taken
  }
  return kept
}
