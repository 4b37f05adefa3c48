/*
 * Turns a stored order into the texts of a receipt, ready to be shown or printed. receiptOf picks
 * one of two ways by the generation of the business model: from generation 5 the lines come from
 * mapped receipt views, and below it burgerLines combines the order's own lines with its receipt
 * lines. The amount paid is taken from the order and not added up from the lines; burgerLines uses
 * it to find the discount, and vatOf receives it for the VAT. Dates and times go through the two
 * pickup helpers, which give empty texts for missing values.
 */
import appconfig from '@/config/appconfig'
import { getDeliveryChoiceKey } from '@/domains2/libraries/enums'
import { withoutNoise } from '@/domains2/libraries/money'
import { OrderHelperObject } from '@/domains2/orders/OrderHelperObject'
import { formatPickupTime } from '@/domains2/orders/orderTexts'
import { ObjectGenerations } from '@/domains2/orders/pricing/generations'
import type { VatEntry } from '@/domains2/orders/receipt/vatInside'
import { isDriveThrough } from '@/domains2/orders/shops/serving'
import type { OrderLine, ReceiptLineG1, ReceiptLineView } from '@/domains2/orders/types'
import type { Translator } from '@/i18n'
import { writtenLanguage } from '@/i18n/writtenLanguage'
import { formatPriceZero } from '@/services/appUtils'
import type { UserOrder } from '@/services/customer/types'
import { receiptTexts } from '@/store/modules/cart/orderRecord'
import { readableLines, vatOf, type ReadableLine } from '@/screens/tracking/receiptLines'

/** The receipt of an earlier order, the same on the screen and as a PDF. */
export interface PastReceipt {
  /** Empty for drive-through orders, which are collected at once. */
  pickup: string
  /** Empty if the order never reached the restaurant's till. */
  foreignOrderNumber?: string
  lines: ReadableLine[]
  /**
   * Already formatted, like the prices of the lines.
   */
  paid: string
  vat: VatEntry[]
  deliveryMethod: string
  address: string[]
}

type Texts = Pick<Translator, 't' | 'translate'>

/**
 * Only the first ten characters count, the day itself: '2026-03-11T12:00:00Z' is read as
 * 2026-03-11, so the time and zone behind it have no influence on the day.
 */
export const pickupDateOf = ({ pickupDate }: UserOrder, format = 'd MMMM yyyy'): string => {
  if (!pickupDate) return ''
  const pickup = { pickupDate: pickupDate.slice(0, 10), pickupTime: '' }
  return OrderHelperObject.getLocaleDate(pickup, writtenLanguage.value, format, 'dateOnly')
}

/**
 * Takes a bare time as well as a full timestamp: '18:30' has no T and stays whole, while of
 * '2026-03-11T18:30' the part after the T is used.
 */
const pickupTimeOf = ({ pickupTime }: UserOrder): string =>
  formatPickupTime(pickupTime?.split('T').at(-1) ?? '')

/**
 * One line for each dish of the burger chain's order, including the price of its choices. Order discounts are listed below.
 */
function burgerLines(order: UserOrder, paid: number, { t }: Texts): ReadableLine[] {
  const orderLines = (order.orderLines ?? []) as OrderLine[]
  const receiptLines = (order.receiptLines ?? []) as unknown as ReceiptLineG1[]
  // One price for each order line, at the same index. The lookups below depend on that.
  const prices = OrderHelperObject.getTotalPrice(orderLines, null, { isOrderLines: true, perLine: true })
  const sold = orderLines.flatMap(({ type, name = '', quantity = 1 }, index) => {
    // Discounts are skipped inside the loop and not filtered out before it, because index must
    // keep pointing into the full list: both orderIndex and prices count from there.
    if (type === 'Discount') return []
    // The first receipt line of an order line is the dish itself, and the rest are its parts.
    const [dish, ...parts] = receiptLines.filter(({ orderIndex }) => orderIndex === index)
    // The parts are listed only if the dish has no description. They get depth 0 and so are never
    // indented; a description's entries are from depth 2 on.
    const details = dish?.description || parts.map((part) => ({ text: part.name ?? '', depth: 0 }))
    return {
      name: quantity === 1 ? name : `${quantity} x ${name}`,
      price: formatPriceZero(prices[index]),
      details: details.map(({ text, depth }) => ({ text, isInner: depth > 1 })),
    }
  })
  // What was paid minus the sum of the lines, such as 140 - (87 + 60) = -7. Decimal fractions may
  // leave a tiny remainder in such a sum, which would otherwise show up as a discount.
  const discount = withoutNoise(paid - prices.reduce((sum, price) => sum + price, 0))
  if (!discount) return sold
  return [...sold, { name: t('common.discount'), price: formatPriceZero(discount), details: [] }]
}

export function receiptOf(order: UserOrder, texts: Texts): PastReceipt {
  const { t } = texts
  // The total is stored in hundredths. An order without one counts as 0.
  const paid = (order.totalAmountCents ?? 0) / 100
  const { Generation5, getGenerationByBMId, detectObjectGeneration } = ObjectGenerations
  const isG5 = getGenerationByBMId(appconfig.getBusinessModelId()) >= 5
  // Very old orders have lines in a format that is no longer supported.
  const isReadable = isG5 && detectObjectGeneration(order.orderLines) === Generation5
  // For an order that can't be read this way the list is empty, and the calls below that take it
  // get no views.
  const views = isReadable
    ? (OrderHelperObject.mapToReceiptLines(order.orderLines, receiptTexts()) as ReceiptLineView[])
    : []
  // May be undefined, as an order need not have options.
  const choice = order.orderOptions?.deliveryChoice
  const { street, zip, city, country: countryCode } = order.shopAddress ?? {}
  // Joined with the time below. If one of the two is empty, the other stands alone without the
  // dash.
  const date = pickupDateOf(order, 'd. MMMM yyyy')
  return {
    pickup: isDriveThrough(choice) ? '' : [date, pickupTimeOf(order)].filter(Boolean).join(' - '),
    foreignOrderNumber: order.foreignOrderNumber,
    lines: isG5 ? readableLines(views, order, texts) : burgerLines(order, paid, texts),
    paid: formatPriceZero(paid),
    vat: vatOf({
      lines: views,
      orderLines: order.orderLines,
      countryCode: countryCode ?? appconfig.tenantConfig.countryIsoCode,
      paid,
    }),
    deliveryMethod: t(`common.deliveryMethods.${getDeliveryChoiceKey(choice)}`),
    address: [street, [city, zip].filter(Boolean).join(' ')].filter((row) => row !== undefined),
  }
}
