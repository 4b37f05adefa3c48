/*
 * Brings baskets and orders read from storage back into a shape that later code can rely on,
 * changing the given state in place. Unusable parts are dropped or emptied one by one, so a
 * damaged item doesn't cost the customer the rest of the basket.
 */
import type { CartBasket, CartState } from './modules/cart/state'
import type { SentOrder } from './modules/cart/sentOrders'
import { isCheckoutStep } from './modules/cart/steps'
import type { GroupSelection, ProductSelection } from '@/domains2/orders/types'

/**
 * A value that isn't an array gives an empty list, and `[null, 3, {}]` becomes `[{}]`. The fields
 * of T remain unchecked.
 */
const listOf = <T extends object>(value: unknown): T[] =>
  Array.isArray(value) ? value.filter((entry): entry is T => typeof entry === 'object' && entry !== null) : []

const completeGroup = (group: GroupSelection): GroupSelection => ({
  ...group,
  selectedProducts: Array.isArray(group.selectedProducts) ? group.selectedProducts : [],
})

function repairBasket(basket: CartBasket): void {
  // Earlier versions stored the index of the step, which means something else for each brand.
  if (!isCheckoutStep(basket.checkoutStep)) basket.checkoutStep = null
  // Absent tags stay absent, whereas null or a lone string becomes an empty list.
  if (basket.cartOrderTags !== undefined) {
    const tags: unknown = basket.cartOrderTags
    basket.cartOrderTags = Array.isArray(tags) ? tags.filter((tag) => typeof tag === 'string') : []
  }
  // `listOf` comes first because destructuring a null entry would throw.
  basket.productSelections = listOf<ProductSelection>(basket.productSelections)
    .filter(({ productId }) => typeof productId === 'string')
    .map((selection) => ({
      ...selection,
      configurations: listOf(selection.configurations),
      groups: listOf<GroupSelection>(selection.groups).map(completeGroup),
    }))
}

export const usableOrders = (stored: unknown): SentOrder[] =>
  listOf<SentOrder>(stored).filter(({ id, since }) => typeof id === 'string' && typeof since === 'number')

/** Removes damaged items from stored baskets. An item without a product would break every screen. */
export function repairBaskets({ persistedData }: CartState): void {
  repairBasket(persistedData.newCartData)
  repairBasket(persistedData.editModeData)
  if (!Array.isArray(persistedData.targetGroupData)) persistedData.targetGroupData = null
  persistedData.sentOrders = usableOrders(persistedData.sentOrders)
}
