import type { CartBasket, CartState } from './modules/cart/state'
import type { SentOrder } from './modules/cart/sentOrders'
import { isCheckoutStep } from './modules/cart/steps'
import type { GroupSelection, ProductSelection } from '@/domains2/orders/types'

const listOf = <T extends object>(value: unknown): T[] =>
  Array.isArray(value) ? value.filter((entry): entry is T => typeof entry === 'object' && entry !== null) : []

const completeGroup = (group: GroupSelection): GroupSelection => ({
  ...group,
  selectedProducts: Array.isArray(group.selectedProducts) ? group.selectedProducts : [],
})

function repairBasket(basket: CartBasket): void {
  // It may be stored as a place in a list of steps, which each brand has its own of.
  if (!isCheckoutStep(basket.checkoutStep)) basket.checkoutStep = null
  if (basket.cartOrderTags !== undefined) {
    const tags: unknown = basket.cartOrderTags
    basket.cartOrderTags = Array.isArray(tags) ? tags.filter((tag) => typeof tag === 'string') : []
  }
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

/** A stored basket may be damaged: items that name no product would stop every screen. */
export function repairBaskets({ persistedData }: CartState): void {
  repairBasket(persistedData.newCartData)
  repairBasket(persistedData.editModeData)
  if (!Array.isArray(persistedData.targetGroupData)) persistedData.targetGroupData = null
  persistedData.sentOrders = usableOrders(persistedData.sentOrders)
}
