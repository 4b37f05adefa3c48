import { createFromProduct } from '@/domains2/orders/selection/create'
import { canBePickedUp } from './rules'
import type { NestedSelection, PickupDateTimeRule, ProductCatalog } from '@/domains2/orders/types'

type PickupQuestion = Parameters<typeof canBePickedUp>[0]

/** The selections that can still be picked up on a date, with everything chosen in them. */
export const getSelectionsPickableOnDate = <S extends NestedSelection>({
  productSelections,
  productCatalog,
  date,
  tenantData,
  pickupDateTimeRules,
  shopId,
}: {
  productSelections: readonly S[]
  productCatalog: ProductCatalog
  date: PickupQuestion['boxDate']
  tenantData: PickupQuestion['tenantData']
  pickupDateTimeRules: PickupDateTimeRule[]
  shopId?: string | null
}): S[] => {
  const isPickable = (selection: NestedSelection) =>
    canBePickedUp({
      boxDate: date,
      productSelections: [selection],
      tenantData,
      pickupDateTimeRules,
      shopId,
      includeDisabled: true,
      productCatalog,
    })
  const isWhollyPickable = (selection: S) =>
    (selection.groups ?? [])
      .flatMap(({ selectedProducts }) => selectedProducts ?? [])
      .every((chosen) => isPickable(createFromProduct(productCatalog.getProduct(chosen)))) &&
    isPickable(selection)

  return productSelections.filter((selection) => {
    try {
      return isWhollyPickable(selection)
    } catch {
      // When a product has left the catalog, or its rule can't be read, only this selection is lost and not the others.
      return false
    }
  })
}
