import appconfig from '@/config/appconfig'
import { copyObject } from '@/domains2/libraries/Utils'
import { OrderHelperObject } from '@/domains2/orders/OrderHelperObject'
import { HEAT_BOX_DEPOSIT_LINE } from '@/domains2/orders/pricing/otherBrandsG1/OrderLine'
import { paidReceiptLines } from '@/domains2/orders/receipt/burgerReceipt'
import type { SelectedShop } from '@/domains2/orders/shops/shop'
import type {
  OrderLine,
  OrderLineMappingOptions,
  ProductCatalog,
  ProductSelection,
} from '@/domains2/orders/types'
import { translator } from '@/i18n'
import type { PendingOrderRecord } from '@/store/pendingOrder'
import type { Getters } from '@/store/types'
import { deepCopy } from './contents'
import { discountsOfCustomer, generation, linesOfBasket } from './prices'
import type { CartBasket, CartReceiptLine, TenantSpecificData } from './state'

/** What the page "/pending-order" shows of an order. */
export type OrderRecord = Omit<PendingOrderRecord, 'orderNumber'>
type Lines = NonNullable<OrderRecord['orderLines']>

/** An order's prices and products. Amounts are missing if the catalog couldn't calculate them. */
export interface OrderBill {
  price?: number
  /** With deposit and drive-in */
  total?: number
  productIds: string[]
  /** By product: fewer of a dish can't be ordered. */
  minimums?: Record<string, number | undefined>
  receiptLines: CartReceiptLine[]
  isHeated: boolean
  options: TenantSpecificData
}

/** The content of an order when it was sent. Confirmations show this, because the basket may have changed since. */
export interface OrderContents {
  dishes: ProductSelection[]
  record: OrderRecord
  bill: OrderBill
  /** Only kept if the confirmation shows it. */
  telephone?: string
  /** What the kitchen is told. It may name an allergy, so it is only kept until the shop has the order. */
  notes?: string
}

/** Returns `otherwise` if reading fails, because a missing dish in the catalog must not prevent recording the order. */
function whereKnown<T>(read: () => T, otherwise: T): T {
  try {
    return read()
  } catch (failure) {
    console.warn('Something about the order is not known any more', failure)
    return otherwise
  }
}

export const catalogIfAny = (getters: Getters): ProductCatalog | null =>
  whereKnown(() => getters.productCatalog ?? null, null)

/** The translator in the format that receipts need. */
export const receiptTexts = () => {
  const locale = translator.locale.value
  return { locale, messages: { [locale]: translator.getMessages(locale) } }
}

/** The shop's fields that the order's page shows. */
export const placeOf = (shop: Partial<SelectedShop>) => ({
  shopName: shop.shopName,
  shopAddress: shop.shopAddress,
  shopCoordinates: deepCopy(shop.shopCoordinates),
  shopPhone: shop.shopTelephoneNumber ?? shop.shopPhone,
  shopCountryCode: shop.shopCountryCode,
  shopTimeZone: shop.shopTimeZone,
})

/** Copies the order's data, so that later changes of the basket don't affect them. */
export function holdOrder(getters: Getters) {
  const basket = deepCopy(getters.newOrder)
  // Catering customers who collect by car check in with their phone number.
  const showsTelephone = getters.featureToggles.newCheckoutFlow && basket.tenantSpecificData.driveInDelivery
  return {
    basket,
    catalog: catalogIfAny(getters),
    discounts: deepCopy(discountsOfCustomer(getters)),
    promoCode: getters.discount.promoCode,
    telephone: showsTelephone ? basket.customerDetails?.telephone : undefined,
    place: placeOf(getters.chosenShop),
  }
}

type HeldOrder = ReturnType<typeof holdOrder>

/** The order's lines in the form that the brand's receipt uses. */
export const receiptLinesOf = (
  lines: Lines,
  catalog: ProductCatalog | null,
  vouchers: string[] = [],
): OrderRecord['receiptLines'] =>
  whereKnown(
    () =>
      appconfig.isBM100()
        ? OrderHelperObject.mapToReceiptLines(lines, receiptTexts())
        : paidReceiptLines(lines as OrderLine[], catalog, vouchers),
    [],
  )

function recordOf({ basket, catalog, discounts, promoCode, place }: HeldOrder): OrderRecord {
  const lines = whereKnown(() => copyObject(linesOfBasket(catalog, basket, discounts)), []) as Lines
  return {
    pickupDate: basket.pickupDate,
    pickupTime: basket.pickupTime,
    isAsap: basket.asapPickup ?? false,
    deliveryChoice: basket.tenantSpecificData.deliveryChoice,
    ...place,
    receiptLines: receiptLinesOf(lines, catalog, basket.vouchersRedeemed),
    discount: promoCode || null,
    orderLines: lines,
  }
}

function billOf({ basket, catalog: productCatalog, discounts }: HeldOrder, lines: Lines): OrderBill {
  const { productSelections, mustBeHeated, tenantSpecificData, cartOrderTags: orderTags = [] } = basket
  const totalPrice = (includeReturnableItems: boolean, options: OrderLineMappingOptions) => {
    const terms = { includeReturnableItems, options, orderTags, generation: generation() }
    return productSelections.length
      ? whereKnown(() => OrderHelperObject.getTotalPrice(productSelections, productCatalog, terms), undefined)
      : undefined
  }
  return {
    price: totalPrice(false, discounts),
    total: totalPrice(mustBeHeated, { vouchers: discounts.vouchers, ...tenantSpecificData }),
    productIds: whereKnown(
      () => OrderHelperObject.getProductIds({ productSelections, includeDisabled: false, productCatalog }),
      productSelections.map(({ productId }) => productId),
    ),
    minimums: Object.fromEntries(
      productSelections.map(({ productId }) => [
        productId,
        productCatalog?.productMap[productId]?.minQuantity,
      ]),
    ),
    receiptLines: whereKnown(
      () => OrderHelperObject.mapToReceiptLines(mustBeHeated ? [...lines, HEAT_BOX_DEPOSIT_LINE] : lines),
      [],
    ),
    isHeated: mustBeHeated,
    options: tenantSpecificData,
  }
}

/** `changes`: where the order that was sent differs from the basket. */
export function contentsOf(held: HeldOrder, changes: Partial<CartBasket>): OrderContents {
  const order = { ...held, basket: { ...held.basket, ...changes } }
  const record = recordOf(order)
  const bill = billOf(order, record.orderLines ?? [])
  const { productSelections: dishes, specialNotes = '' } = order.basket
  return { dishes, record, bill, telephone: held.telephone, notes: specialNotes.trim() }
}
