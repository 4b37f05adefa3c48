/*
 * Helpers for lists of earlier orders: which lines are dishes, which picture stands for an order,
 * and which delivery choices a shop still offers for repeating one. They are plain functions of
 * their arguments and keep no state. Missing receipt lines, catalog or shop lead to an empty list
 * or undefined, not to an error.
 */
import { DeliveryChoice } from '@/domains2/libraries/enums'
import type { ProductCatalog } from '@/domains2/orders/types'
import type { DeliveryMethodOption } from '@/config/deliveryMethodOptions'
import { getBackImages } from '@/services/appUtils'
import type { Shop } from '@/services/contracts'
import type { UserOrder } from '@/services/customer/types'

type ReceiptLine = NonNullable<UserOrder['receiptLines']>[number]

/**
 * Lines without a product id are left out, so callers can rely on the id being there.
 */
export const productLines = ({ receiptLines }: UserOrder): ReceiptLine[] =>
  receiptLines?.filter(({ type, productId }) => type === 'Product' && productId) ?? []

/** The first picture of the ordered dishes, or undefined if none of them is in the catalog any more. */
export function orderImage(
  order: UserOrder,
  catalog: ProductCatalog | undefined,
  isKiosk = false,
): string | undefined {
  // Goes through the dishes in the order's sequence and skips those without a picture, so a later
  // dish can provide it.
  for (const { productId } of productLines(order)) {
    const product = catalog?.activeProductMap[productId!]
    if (product?.imageLinks?.length) return getBackImages(product, isKiosk)[0]
  }
  return undefined
}

/** The shop's delivery choices for which earlier orders can be repeated. */
export function reorderableChoices(
  shop: Pick<Shop, 'deliveryMethods' | 'shopOptions'> | null,
  options: readonly DeliveryMethodOption[],
  { isPhone, deliveryEnabled }: { isPhone: boolean; deliveryEnabled: boolean },
): number[] {
  const inTheRestaurant: DeliveryChoice[] = [DeliveryChoice.EAT_IN, DeliveryChoice.TAKE_OUT]
  // A drive-in with 0 booths, or without a number, counts as none.
  const hasBooths = shop?.shopOptions?.deliveryMethods?.some(
    ({ ref, numberOfBooths }) => ref === 'DRIVE_IN' && numberOfBooths,
  )
  const isOffered = ({ id }: DeliveryMethodOption) => {
    // Away from a phone only eating in and taking out remain, whatever the shop has in booths or
    // delivery.
    if (!isPhone) return inTheRestaurant.includes(id)
    if (id === DeliveryChoice.DRIVE_IN) return Boolean(hasBooths)
    return id !== DeliveryChoice.DELIVERY || deliveryEnabled
  }
  // The result follows the shop's sequence, not that of the options. A method without a matching
  // option yields an empty list, which flatMap drops.
  return (shop?.deliveryMethods ?? [])
    .flatMap((ref) => options.find((option) => option.ref === ref) ?? [])
    .filter(isOffered)
    .map(({ id }) => id)
}
