import appconfig from '@/config/appconfig'
import { copyObject } from '@/domains2/libraries/Utils'
import { OrderHelperObject } from '@/domains2/orders/OrderHelperObject'
import { paidReceiptLines } from '@/domains2/orders/receipt/burgerReceipt'
import type { SelectedShop } from '@/domains2/orders/shops/shop'
import type { OrderLine } from '@/domains2/orders/types'
import { translator } from '@/i18n'
import type { Order } from '@/services/contracts'
import type { PendingOrderRecord } from '@/store/pendingOrder'
import type { Getters } from '@/store/types'

/** What the device tells of an order while its customer follows it. */
export type OrderRecord = Omit<PendingOrderRecord, 'orderNumber'>
type Lines = PendingOrderRecord['orderLines']

/** An order stands, even when the catalog can no longer tell everything about it. */
function whereKnown<T>(read: () => T, otherwise: T): T {
  try {
    return read()
  } catch (failure) {
    console.warn('Something about the order is not known any more', failure)
    return otherwise
  }
}

/** The texts in the form that receipts are made with. */
export const receiptTexts = () => {
  const locale = translator.locale.value
  return { locale, messages: { [locale]: translator.getMessages(locale) } }
}

const receiptLinesOf = (lines: Lines, getters: Getters): PendingOrderRecord['receiptLines'] =>
  whereKnown(
    () =>
      appconfig.isBM100()
        ? OrderHelperObject.mapToReceiptLines(lines, receiptTexts())
        : paidReceiptLines(lines as OrderLine[], getters.productCatalog ?? null, [
            ...getters.vouchersRedeemed,
          ]),
    [],
  )

function shopFields({ chosenShop }: Getters) {
  const shop: Partial<SelectedShop> = chosenShop
  return {
    shopName: shop.shopName,
    shopAddress: shop.shopAddress,
    shopCoordinates: shop.shopCoordinates,
    shopPhone: shop.shopTelephoneNumber ?? shop.shopPhone,
    shopCountryCode: shop.shopCountryCode,
    shopTimeZone: shop.shopTimeZone,
  }
}

/** Taken when the order is sent: what the customer is told later is what the kitchen was told then. */
export function recordOfOrder(
  getters: Getters,
  { pickupDate, pickupTime }: Pick<Order, 'pickupDate' | 'pickupTime'>,
): OrderRecord {
  const orderLines = whereKnown(() => copyObject(getters.orderLines), []) as Lines
  return {
    pickupDate,
    pickupTime,
    isAsap: getters.isAsapPickup,
    deliveryChoice: getters.newOrder.tenantSpecificData.deliveryChoice,
    ...shopFields(getters),
    receiptLines: receiptLinesOf(orderLines, getters),
    discount: getters.discount.promoCode || null,
    orderLines,
  }
}
