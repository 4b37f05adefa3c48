import { v4 as randomUuid } from 'uuid'
import { copyObject } from '@/domains2/libraries/Utils'
import { createFromProduct, newMainProduct } from './create'
import { changeQuantity } from './limits'
import { isComposite, mainGroupOf, productIdOf } from './units'
import type {
  CreateSelectionOptions,
  NestedSelection,
  Product,
  ProductSelection,
  SelectedProduct,
} from '@/domains2/orders/types'

/** One unit of a product or menu with its default choices. */
export function createUnit(product: Product, settings?: CreateSelectionOptions): ProductSelection {
  const unit = createFromProduct(product, settings)
  changeQuantity(unit, product, 1)
  const mainGroup = mainGroupOf(product)
  const entry = unit.groups.find(({ groupId }) => groupId === mainGroup?.id)
  const main = mainGroup?.products.find(({ id }) => id === productIdOf(entry?.selectedProducts[0] ?? ''))
  if (entry && main) entry.selectedProducts = [newMainProduct(main)]
  return unit
}

/** Another unit with the same choices, which can be changed separately. */
export function oneMoreUnit(
  selection: ProductSelection,
  product: Product,
  settings: CreateSelectionOptions,
): ProductSelection {
  const unit = createFromProduct(product, settings)
  changeQuantity(unit, product, 1)
  const { groups, configurations } = copyObject({
    groups: selection.groups,
    configurations: selection.configurations,
  })
  return { ...unit, groups, configurations, forceNewInCart: true }
}

/** A product that is chosen in a group; one with questions of its own starts with their defaults. */
export function createChoice(product: Product): SelectedProduct {
  if (!isComposite(product)) return product.id
  // A quantity of 0, as new basket items have it, would make the choice free.
  const { quantity: _none, ...choice } = createFromProduct(product)
  return choice
}

/** Turns each unit of a single dish into a menu that has the dish as configured. */
export const upgradeToMenu = (
  singles: readonly NestedSelection[],
  menu: Product,
  settings?: CreateSelectionOptions,
): ProductSelection[] =>
  singles.flatMap(({ productId, groups, configurations, quantity = 1 }) =>
    Array.from({ length: quantity }, () => {
      const unit = createUnit(menu, settings)
      const entry = unit.groups.find(({ selectedProducts }) =>
        selectedProducts.some((chosen) => productIdOf(chosen) === productId),
      )
      if (entry) {
        const dish = copyObject({ groups, configurations })
        entry.selectedProducts = [{ productId, ...dish, quantity: 1 }]
      }
      return unit
    }),
  )

/** Splits an item with several units into single ones, which can be changed separately. */
export const separateUnits = (
  selections: readonly ProductSelection[],
  product: Product,
): ProductSelection[] =>
  selections.flatMap((selection) => {
    const { quantity = 1 } = selection
    if (!isComposite(product) || quantity <= 1 || (product.minQuantity ?? 1) > 1) return copyObject(selection)
    return Array.from({ length: quantity }, (_, index) => ({
      ...copyObject(selection),
      quantity: 1,
      ...(index > 0 && { productSelectionId: randomUuid() }),
    }))
  })
