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
      // A product that left the catalog, or a rule that can't be read, is no reason to lose the others.
      return false
    }
  })
}
