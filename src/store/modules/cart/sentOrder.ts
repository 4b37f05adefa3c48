import appconfig from '@/config/appconfig'
import { ObjectGenerations } from '@/domains2/orders/pricing/generations'
import { withoutOrderTags } from '@/domains2/orders/pricing/orderTags'
import { HEAT_BOX_DEPOSIT_LINE } from '@/domains2/orders/pricing/otherBrandsG1/OrderLine'
import { OrderHelperObject } from '@/domains2/orders/OrderHelperObject'
import { ProductSelection as ProductSelections } from '@/domains2/orders/ProductSelection'
import { isComposite } from '@/domains2/orders/selection/units'
import type { ProductCatalog, ProductSelection } from '@/domains2/orders/types'
import type { Getters } from '@/store/types'
import { deepCopy } from './contents'
import { usedDailyDiscount } from './discounts'
import { noGroupOrder } from './groupOrderMutations'
import type { OrderRecord } from './orderRecord'
import type { OrderToPay } from './ordersToPay'
import type { CartBasket, CartState, LastOrder } from './state'

export interface SentOrder {
  /** The server's external id; missing: the order of the basket. */
  orderId?: string
  /** Of an order that is paid in the shop: one that was paid now has left it with `ordersToPay`. */
  record?: OrderRecord & { id?: string }
  /** Likewise */
  dishes?: ProductSelection[]
  orderNumber?: string
  orderIsPrepaid?: boolean
  totalAmountCents?: number
  productCatalog?: ProductCatalog | null
  featureToggles?: Getters['featureToggles']
  applicationUserData?: Getters['applicationUserData']
}

/** The catalog may have changed since the customer went to pay: what it can't tell any more stays as it is. */
function whereKnown<T>(read: () => T, otherwise: T): T {
  try {
    return read()
  } catch (failure) {
    console.warn('The sent order could not be summed up from the catalog', failure)
    return otherwise
  }
}

export function recordSentOrder(state: CartState, sent: SentOrder) {
  const { persistedData } = state
  const basket = persistedData.newCartData
  const isSent = ({ id, orderNumber }: OrderToPay) =>
    id === (sent.orderId ?? basket.cartOrderId) || orderNumber === sent.orderNumber
  const paid = persistedData.ordersToPay.find(isSent)
  persistedData.ordersToPay = persistedData.ordersToPay.filter((order) => !isSent(order))
  // The customer may have begun another order since.
  if (sent.orderId && basket.cartOrderId !== sent.orderId && basket.productSelections.length) return
  // A payment page's return address can be opened again: the order's record must outlive that.
  const isNews = paid || sent.dishes || sent.orderNumber !== basket.lastOrderNumber
  if (sent.orderNumber && !isNews) return
  const record = sent.record ?? (paid && { ...paid.record, id: paid.id })
  const ordered = sent.dishes ?? paid?.dishes ?? basket.productSelections
  const left = leftDishes(basket.productSelections, ordered, sent.productCatalog)
  const summary = summariseOrder(state, { ...basket, productSelections: ordered }, sent, record?.orderLines)
  Object.assign(basket, {
    orderSent: true,
    orderIsPrepaid: sent.orderIsPrepaid ?? false,
    lastOrder: record && lastOrderOf(record, basket),
    lastOrderNumber: sent.orderNumber ?? false,
    ...summary,
    lastOrderIsHeated: basket.mustBeHeated,
    lastOrderTenantSpecificData: { ...basket.tenantSpecificData },
    productCategory: deepCopy(ordered),
  } satisfies Partial<CartBasket>)
  Object.assign(basket, {
    ...noGroupOrder(),
    productSelections: left,
    specialNotes: '',
    userConsent: false,
    mustBeHeated: false,
    pixelPurchaseFired: false,
    // A voucher counts for one order: the next basket must not promise its discount.
    vouchersRedeemed: [],
    cartOrderTags: withoutOrderTags(basket.cartOrderTags ?? [], 'Voucher,'),
    // The next basket is a new order and must not change this one on the server.
    cartOrderId: null,
  } satisfies Partial<CartBasket>)
  persistedData.zeroPaymentOrderNumber = null
  // Points are spent once, and a friend's code counts for one order.
  persistedData.corvanePoints = null
  persistedData.friendInviteCode = undefined
  // An employee's discount, too; the order's page has yet to tell that its token was used.
  const { employeeDiscountToken: token } = persistedData
  if (token) persistedData.employeeDiscountToken = { ...token, expiresAt: '' }
}

/** What came into the basket after the order was sent, here or in another tab, is still to be ordered. */
const leftDishes = (
  basket: ProductSelection[],
  ordered: ProductSelection[],
  catalog: ProductCatalog | null | undefined,
): ProductSelection[] =>
  basket.flatMap((dish) => {
    const sent = ordered.find(({ productSelectionId: id }) => id === dish.productSelectionId)
    if (!sent) return dish
    // More of a dish that is made for a number of guests changes that dish, and makes no second one.
    const minimum = catalog?.productMap[dish.productId]?.minQuantity || 1
    const quantity = (dish.quantity ?? 1) - (sent.quantity ?? 1)
    return isComposite(dish) || quantity < minimum ? [] : { ...dish, quantity }
  })

const lastOrderOf = (record: Partial<OrderRecord> & { id?: string }, basket: CartBasket): LastOrder => {
  const { id, pickupDate, pickupTime, deliveryChoice, shopName, shopAddress } = record
  const { telephone } = basket.customerDetails ?? {}
  return { id, pickupDate, pickupTime, deliveryChoice, shopName, shopAddress, telephone }
}

function summariseOrder(
  { persistedData }: CartState,
  basket: CartBasket,
  sent: SentOrder,
  /** The customer may have changed the basket after the payment page was opened. */
  sentLines: OrderRecord['orderLines'],
) {
  const { productCatalog, totalAmountCents = 0 } = sent
  const { productSelections, mustBeHeated, tenantSpecificData, cartOrderTags = [] } = basket
  const vouchers = basket.vouchersRedeemed ?? []
  const dailySpending = usedDailyDiscount(sent.featureToggles, sent.applicationUserData)
  const generation = ObjectGenerations.getGenerationByBMId(appconfig.getBusinessModelId())
  const paid = totalAmountCents / 100

  const totalPrice = (includeReturnableItems: boolean, options: Record<string, unknown>) =>
    whereKnown(
      () =>
        productSelections.length === 0
          ? paid
          : OrderHelperObject.getTotalPrice(productSelections, productCatalog, {
              includeReturnableItems,
              options,
              orderTags: cartOrderTags,
              generation,
            }),
      paid,
    )
  const expected = totalPrice(mustBeHeated, { vouchers, ...tenantSpecificData })

  return {
    lastOrderPrice: totalPrice(false, {
      vouchers,
      employeeDiscountToken: persistedData.employeeDiscountToken,
      corvanePoints: persistedData.corvanePoints,
      dailySpending,
    }),
    // What was charged goes before what the basket expected.
    lastOrderPriceWithReturnableItems: paid || expected,
    isOrderChanged: expected === 0 || Math.round(expected * 100) !== Math.round(totalAmountCents),
    lastOrderProductIds: whereKnown(
      () => OrderHelperObject.getProductIds({ productSelections, includeDisabled: false, productCatalog }),
      productSelections.map(({ productId }) => productId),
    ),
    lastOrderReceiptLines: whereKnown(() => {
      const mapToOrderLines = ProductSelections.mapToOrderLinesGen(generation)
      const options = { vouchers, ...tenantSpecificData, dailySpending }
      return OrderHelperObject.mapToReceiptLines(
        sentLines?.length
          ? [...sentLines, ...(mustBeHeated ? [HEAT_BOX_DEPOSIT_LINE] : [])]
          : mapToOrderLines(productCatalog!, productSelections, mustBeHeated, options, cartOrderTags),
      )
    }, []),
  }
}
