import type { GroupSelection, NestedSelection, SelectedProduct } from '@/domains2/orders/types'

export const chosenIn = (groups: readonly GroupSelection[] | undefined): SelectedProduct[] =>
  (groups ?? []).flatMap(({ selectedProducts }) => selectedProducts ?? [])

/** All units of a basket, with those chosen in the groups of its items. */
export const getTotalProductSelectionsQuantity = (selections?: readonly NestedSelection[] | null): number =>
  (selections ?? []).reduce(
    (total, { quantity, groups }) =>
      chosenIn(groups).reduce(
        (units, chosen) => units + ((typeof chosen === 'object' && chosen?.quantity) || 0),
        total + (quantity ?? 0),
      ),
    0,
  )

/** Products that are sold as the choices in their groups have no quantity of their own: the choices' are added up. */
export const extractQuantityFromProductSelection = ({ quantity, groups }: NestedSelection): number =>
  quantity ??
  (groups ?? [])
    .flatMap(({ selectedProducts }) => selectedProducts)
    .reduce((sum, entry) => sum + (typeof entry === 'string' ? 0 : (entry.quantity ?? 0)), 0)
