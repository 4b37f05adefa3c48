import { computed, reactive, ref } from 'vue'
import appconfig from '@/config/appconfig'
import { isComposite } from '@/domains2/orders/selection/units'
import { oneMoreUnit } from '@/domains2/orders/selection/newUnits'
import { removalOf } from '@/domains2/orders/receipt/restaurantBasket'
import type { OrderLineG5, Product, ProductSelection, ReceiptLineView } from '@/domains2/orders/types'
import { getPantValue, pushGTMeCommerceData } from '@/services/appUtils'
import {
  ADD_PRODUCT_SELECTION_TO_CART,
  REMOVE_FROM_CART_BY_PRODUCT_SELECTION_ID,
  UPDATE_CART_QUANTITY_BY_ID,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { focusNewPage } from '@/ui/pageFocus'

export interface BasketLineHost {
  receiptLine: Pick<ReceiptLineView, 'totalPriceAccum' | 'description'>
  orderLine: OrderLineG5
  /** Missing for products sold together at a family price. */
  productSelection?: ProductSelection
  product?: Product
  /** Where the product stands in the catalog, for statistics. */
  findCategory?: (productId?: string) => { name?: string } | undefined
}

const texts = 'shopComponents.gt2.shoppingCart_steps.shoppingCartStepCheckoutInit'

/** Functions for changing and removing a line of the basket. `host` is called for each change. */
export function useBasketLine(host: () => BasketLineHost) {
  const { getters, dispatch } = store()
  const isBM100 = appconfig.isBM100()

  const removingItem = ref(false)
  const confirmation = reactive({
    dialogOpened: false,
    dialogText: '',
    removeItemFromBasket: false,
    removeItemFromQuantity: false,
  })
  let currentConfirmAction: () => unknown = () => undefined

  function report(eventName: 'add_to_cart' | 'remove_from_cart', units: number, value: number) {
    const { product, orderLine, findCategory } = host()
    pushGTMeCommerceData({
      eventName,
      products: product ? [{ product, productPrice: { basePrice: value / units }, quantity: units }] : [],
      value,
      category: findCategory?.(orderLine.productId),
    })
  }

  async function removeFromCart() {
    const { orderLine, receiptLine } = host()
    const units = orderLine.quantity || 1
    removingItem.value = true
    report('remove_from_cart', units, (receiptLine.totalPriceAccum ?? 0) - getPantValue(receiptLine, units))
    // Show that the line is being removed before the prices are calculated, which is slow.
    await new Promise((resolve) => setTimeout(resolve, 0))
    const { removed, reduced } = removalOf(orderLine, getters.cartProducts)
    await Promise.all([
      ...removed.map((id) => dispatch(REMOVE_FROM_CART_BY_PRODUCT_SELECTION_ID, id)),
      ...reduced.map((change) => dispatch(UPDATE_CART_QUANTITY_BY_ID, change)),
    ])
    removingItem.value = false
    // The focused button is gone with its line.
    void focusNewPage()
  }

  /** For the restaurant chain, asks before a line is removed. */
  function protectRemoveItem(action: () => unknown, text: string, fromBasket = false, fromQuantity = false) {
    if (!isBM100 || !getters.featureToggles.enableProtectOrderingFlow) return action()
    currentConfirmAction = action
    Object.assign(confirmation, {
      dialogOpened: true,
      dialogText: text,
      removeItemFromBasket: fromBasket,
      removeItemFromQuantity: fromQuantity,
    })
    return undefined
  }

  async function raiseOrSet(quantity: number, isIncrease: boolean) {
    const { productSelection, product, receiptLine, orderLine } = host()
    if (!productSelection) return
    // Add another unit of a configured dish as a separate line, so that each can be changed.
    if (isIncrease && isComposite(productSelection) && product) {
      const expiration = {
        tenantSettings: getters.tenantSettings?.productSelectionExpiration,
        tenantConfig: appconfig.tenantConfig.productSelectionExpiration,
      }
      await dispatch(ADD_PRODUCT_SELECTION_TO_CART, oneMoreUnit(productSelection, product, { expiration }))
    } else {
      const { productSelectionId } = productSelection
      await dispatch(UPDATE_CART_QUANTITY_BY_ID, { productSelectionId, quantity })
    }
    const unitPrice = (receiptLine.totalPriceAccum ?? 0) / (orderLine.quantity || 1)
    report(isIncrease ? 'add_to_cart' : 'remove_from_cart', 1, unitPrice - getPantValue(receiptLine, 1))
  }

  async function changeQuantity(wanted: number | string, isIncrease = false) {
    const quantity = Number(wanted) || 0
    if (quantity > 0) await raiseOrSet(quantity, isIncrease)
    else await protectRemoveItem(removeFromCart, `${texts}.removeItemQuantity`, false, true)
  }

  return {
    removingItem,
    changeQuantity,
    removeFromCart,
    protectRemoveItem,
    confirmation,
    /** For the confirmation dialog. */
    confirm: () => currentConfirmAction(),
    closeConfirmDialog: () => (confirmation.dialogOpened = false),
    hasConfigurationOrGroup: computed(() => {
      const { productSelection } = host()
      return Boolean(productSelection && isComposite(productSelection))
    }),
  }
}

/** The priced lines of the basket, for the statistics. Without them, the product's own price is reported. */
export interface PricedBasket {
  orderLines?: readonly OrderLineG5[]
  receiptLines?: readonly ReceiptLineView[]
}

/**
 * For screens that offer a product without showing its line: adds one more of it to the customer's own, wherever the
 * receipt shows them. False when the customer has none yet.
 */
export function useOneMore(basket: () => PricedBasket) {
  const { getters } = store()
  let raised: BasketLineHost
  const { changeQuantity } = useBasketLine(() => raised)

  return async function addOneMore(product: Product): Promise<boolean> {
    const ofFriends = new Set(
      getters.groupOrderFriendsOrderData
        ?.flatMap(({ productSelections }) => productSelections)
        .map(({ productSelectionId }) => productSelectionId),
    )
    const productSelection = getters.selections.find(
      ({ productId, productSelectionId }) => productId === product.id && !ofFriends.has(productSelectionId),
    )
    if (!productSelection) return false
    const { quantity = 1 } = productSelection
    const isLine = ({ productId }: { productId?: string }) => productId === product.id
    const { orderLines, receiptLines } = basket()
    raised = {
      product,
      productSelection,
      orderLine: orderLines?.find(isLine) ?? ({ productId: product.id, quantity } as OrderLineG5),
      receiptLine: receiptLines?.find(isLine) ?? {
        totalPriceAccum: (product.price ?? 0) * quantity,
        description: [],
      },
    }
    await changeQuantity(quantity + 1, true)
    return true
  }
}
