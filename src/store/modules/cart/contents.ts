import appconfig, { channelEnum } from '@/config/appconfig'
import type { ProductSelection, SelectedProduct } from '@/domains2/orders/types'
import { currentBasket, type CartState } from './state'

/** A deep copy. Unlike a copy through JSON, it keeps fields whose value is undefined. */
export function deepCopy<T>(value: T): T {
  if (Array.isArray(value)) return value.map(deepCopy) as T
  if (value === null || typeof value !== 'object') return value
  return Object.fromEntries(Object.entries(value).map(([key, entry]) => [key, deepCopy(entry)])) as T
}

const showsNewestFirst = () =>
  ([channelEnum.kiosk, channelEnum.desktopBrowser] as string[]).includes(appconfig.channelAlias())

/** Updates the selection if it is already in the basket, or else adds it. The channel decides where. */
export function insertSelection(state: CartState, added: ProductSelection) {
  const basket = currentBasket(state)
  const list = basket.productSelections
  const selection = deepCopy(added)
  const held =
    list.find(
      (item) =>
        item.productSelectionId !== undefined && item.productSelectionId === selection.productSelectionId,
    ) ??
    (selection.forceNewInCart === true
      ? undefined
      : list.find((item) => item.productId === selection.productId))

  if (held) Object.assign(held, selection)
  else if (showsNewestFirst()) list.unshift(selection)
  else if (!basket.groupOrderId) list.push(selection)
  else insertBeforeFriends(state, selection)
}

/** In a group order, the owner's own selections come before the friends'. */
function insertBeforeFriends(state: CartState, selection: ProductSelection) {
  const { productSelections, groupOrderFriendsOrderData = [] } = state.persistedData.newCartData
  const ofFriends = groupOrderFriendsOrderData.flatMap((order) => order.productSelections).length
  const position = groupOrderFriendsOrderData.length
    ? Math.abs(productSelections.length - ofFriends)
    : productSelections.length
  productSelections.splice(position, 0, selection)
}

export function insertSelections(state: CartState, added: ProductSelection[]) {
  const basket = currentBasket(state)
  const selections = deepCopy(added)
  if (basket.groupOrderId) {
    const { newCartData } = state.persistedData
    newCartData.productSelections = [...newCartData.productSelections, ...selections]
  } else {
    basket.productSelections = showsNewestFirst()
      ? [...selections, ...basket.productSelections]
      : [...basket.productSelections, ...selections]
  }
}

/** Removes a chosen sub-product from the first group that contains it, in every selection of the root product. */
export function removeSubProduct(
  selections: ProductSelection[],
  { rootId, productId }: { rootId: string; productId: string },
) {
  const isRemoved = (chosen: SelectedProduct) =>
    (typeof chosen === 'string' ? chosen : chosen.productId) === productId
  for (const selection of selections.filter((item) => item.productId === rootId)) {
    const group = selection.groups?.find((candidate) => candidate.selectedProducts.some(isRemoved))
    if (group) {
      group.selectedProducts = group.selectedProducts.filter((chosen) => !isRemoved(chosen))
    }
  }
}
