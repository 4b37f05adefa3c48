/*
 * Applies changes to the basket that currentBasket picks from the state: the order being edited or
 * the new one. Selections are addressed either by productId, which several of them may share, or
 * by productSelectionId, and an id that isn't found changes nothing. The mutations don't restart
 * the checkout or record the time; the actions that commit them do so where needed. Removals and
 * edits go through the two helpers at the end, while insertion is left to insertSelection and
 * insertSelections.
 */
import { checkTypesOrFail } from '@/domains2/libraries/assertions'
import type { ProductSelection } from '@/domains2/orders/types'
import { insertSelection, insertSelections, removeSubProduct } from './contents'
import {
  currentBasket,
  purgedBasket,
  type CartState,
  type TenantSpecificData,
  type TenantSpecificEntry,
} from './state'

/** Changes of the current basket's content. */
export const basketMutations = {
  ADD_TO_CART(state: CartState, payload: { productSelection: ProductSelection | ProductSelection[] }): void {
    const added = Array.isArray(payload.productSelection)
      ? payload.productSelection
      : [payload.productSelection]
    // Only a warning: the selections are still added.
    if (added.length > 1) {
      console.warn(
        'Adding multiple product selections to cart one by one causes big performance issues when rendering DOM. Please consider using ADD_TO_CART_BULK mutation instead!',
      )
    }
    for (const selection of added) {
      // Check and insertion alternate, so when the third selection fails, the first two are
      // already in the basket.
      checkTypesOrFail.object.orFail(selection)
      insertSelection(state, selection)
    }
  },
  ADD_TO_CART_BULK(
    state: CartState,
    payload: { productSelections: ProductSelection[]; isGroupOrderSelections?: boolean },
  ): void {
    insertSelections(state, payload.productSelections)
  },
  REMOVE_FROM_CART(state: CartState, { id }: { id: string }): void {
    // Takes out each selection of the product, however it was put together.
    keepSelections(state, (selection) => selection.productId !== id)
  },
  REMOVE_FROM_CART_BULK(
    state: CartState,
    { productSelections }: { productSelections: ProductSelection[] },
  ): void {
    // Compares selections, not products: another selection of the same product stays.
    const ids = new Set(productSelections.map((selection) => selection.productSelectionId))
    keepSelections(state, (selection) => !ids.has(selection.productSelectionId))
  },
  REMOVE_FROM_CART_BY_PRODUCT_SELECTION_ID(
    state: CartState,
    { productSelectionId }: { productSelectionId: string },
  ): void {
    keepSelections(state, (selection) => selection.productSelectionId !== productSelectionId)
  },
  // Has the same effect on the basket as the mutation above. The difference lies in the actions:
  // the one of this name doesn't restart the checkout.
  REMOVE_FROM_CART_WITHOUT_CHECKOUT_RESET(
    state: CartState,
    { productSelectionId }: { productSelectionId: string },
  ): void {
    keepSelections(state, (selection) => selection.productSelectionId !== productSelectionId)
  },
  REMOVE_FROM_CART_SUB_PRODUCT(
    state: CartState,
    { product }: { product: { rootId: string; productId: string } },
  ): void {
    // The result isn't used, so removeSubProduct has to change this very array.
    removeSubProduct(currentBasket(state).productSelections, product)
  },
  UPDATE_CART_QUANTITY(state: CartState, { id, quantity }: { id: string; quantity: number }): void {
    // Reaches only the first selection of the product. The quantity is stored as given: 0 doesn't
    // remove the selection.
    updateProduct(state, id, { quantity })
  },
  UPDATE_CART_QUANTITY_BY_ID(
    state: CartState,
    { productSelectionId, quantity }: { productSelectionId: string; quantity: number },
  ): void {
    const selection = currentBasket(state).productSelections.find(
      (candidate) => candidate.productSelectionId === productSelectionId,
    )
    if (selection) selection.quantity = quantity
  },
  UPDATE_CART_NAME(state: CartState, { id, name }: { id: string; name: string }): void {
    updateProduct(state, id, { name })
  },
  UPDATE_CART_SUBORDERLINES(
    state: CartState,
    { id, subOrderLines }: { id: string; subOrderLines: unknown[] },
  ): void {
    updateProduct(state, id, { subOrderLines })
  },
  CART_EMPTY(state: CartState): void {
    state.persistedData.corvanePoints = null
    // Only the dishes go; notes, tags and vouchers stay in the basket. PURGE_CART replaces the
    // basket as a whole.
    currentBasket(state).productSelections = []
    // Dishes that are added from now on belong to a new order.
    if (!state.persistedData.orderEditMode)
      Object.assign(state.persistedData.newCartData, { cartOrderId: null, leftBehind: undefined })
  },
  PURGE_CART(state: CartState): void {
    const { persistedData } = state
    persistedData.corvanePoints = null
    persistedData.friendInviteCode = undefined
    // Only the basket in use is replaced: purging while an order is edited keeps the customer's
    // own new basket. References to the old basket are stale afterwards.
    persistedData[persistedData.orderEditMode ? 'editModeData' : 'newCartData'] = purgedBasket()
  },
  UPDATE_SPECIAL_NOTES(state: CartState, notes: string): void {
    currentBasket(state).specialNotes = notes
  },
  UPDATE_USER_CONSENT(state: CartState, consent: boolean): void {
    currentBasket(state).userConsent = consent
  },
  MUST_BE_HEATED(state: CartState, mustBeHeated: boolean): void {
    currentBasket(state).mustBeHeated = mustBeHeated
  },
  SET_ASAP_PICKUP(state: CartState, asapPickup: boolean): void {
    currentBasket(state).asapPickup = asapPickup
  },
  SET_CART_ORDER_TAGS(state: CartState, orderTags?: readonly string[] | null): void {
    // Copied, so later changes to the caller's array don't reach the state. Null or undefined
    // clears the tags.
    currentBasket(state).cartOrderTags = [...(orderTags ?? [])]
  },
  ADD_VOUCHER_TO_ORDER(state: CartState, voucherId: string): void {
    const basket = currentBasket(state)
    // Adding "a" to ["a", "b"] gives ["b", "a"]: no voucher is listed twice, and a repeated one
    // moves to the end.
    const others = (basket.vouchersRedeemed ?? []).filter((id) => id !== voucherId)
    // Put the latest one last, because its order tag replaces the others'.
    basket.vouchersRedeemed = [...others, voucherId]
  },
  CLEAR_VOUCHERS_FROM_ORDER(state: CartState): void {
    const basket = currentBasket(state)
    // Spares the state a write when there is nothing to clear.
    if (basket.vouchersRedeemed?.length) basket.vouchersRedeemed = []
  },
  SET_TENANT_SPECIFIC_DATA(state: CartState, { key, value }: TenantSpecificEntry): void {
    const basket = currentBasket(state)
    // Takes the old entry out first, so the key moves to the end: setting a to 3 in { a: 1, b: 2 }
    // gives { b: 2, a: 3 }.
    const { [key]: _replaced, ...others } = basket.tenantSpecificData
    basket.tenantSpecificData = { ...others, [key]: value }
  },
  DELETE_TENANT_SPECIFIC_DATA(state: CartState): void {
    currentBasket(state).tenantSpecificData = {}
  },
  REMOVE_FROM_TENANT_SPECIFIC_DATA(state: CartState, key: keyof TenantSpecificData): void {
    const basket = currentBasket(state)
    const { [key]: _removed, ...others } = basket.tenantSpecificData
    basket.tenantSpecificData = others
  },
}

/**
 * Assigns a new array, so one read from the basket earlier no longer shows its content.
 */
function keepSelections(state: CartState, isKept: (selection: ProductSelection) => boolean) {
  const basket = currentBasket(state)
  basket.productSelections = basket.productSelections.filter(isKept)
}

function updateProduct(state: CartState, productId: string, changes: Record<string, unknown>) {
  // Stops at the first match, and only the given fields are overwritten.
  const selection = currentBasket(state).productSelections.find((item) => item.productId === productId)
  if (selection) Object.assign(selection, changes)
}
