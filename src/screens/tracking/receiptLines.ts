import {
  getGlobalDiscountPriceRuleId,
  isDiscountLine,
  tagToLocalizedString,
  type DiscountPlace,
} from '@/domains2/orders/receipt/discountLabels'
import { vatRateService } from '@/domains2/orders/pricing/vat'
import { vatInside, type VatEntry } from '@/domains2/orders/receipt/vatInside'
import { hasVatReferences, nameOfCombined, withVatReferences } from '@/domains2/orders/receipt/views'
import type { OrderLineG5, ReceiptLineView } from '@/domains2/orders/types'
import type { Translator } from '@/i18n'
import { formatPriceZero } from '@/services/appUtils'
import { isOn } from '@/store/toggles'

/** A line of a receipt with translated texts, for the screen and for the PDF. */
export interface ReadableLine {
  name: string
  priceBefore?: string
  price: string
  highlight?: string
  /** Several dishes with a common price. */
  isCombined?: boolean
  details: { text: string; isInner?: boolean }[]
}

type Texts = Pick<Translator, 't' | 'translate'>
/** Its lines contain the name of the order's discount. */
type Order = { orderLines?: readonly unknown[] } | null | undefined

function nameOf(line: ReceiptLineView, order: Order, { t, translate }: Texts): string {
  if (line.type === 'CombinatorLine') return nameOfCombined(line, t)
  if (line.type === 'Delivery') return t('common.deliveryMethods.DELIVERY')
  if (!isDiscountLine(line)) return line.name
  const place = { receiptLine: line, pendingOrder: order } as DiscountPlace
  const label = tagToLocalizedString(line.tags?.[0] ?? '', place, t)
  return translate(label, `priceRule.${getGlobalDiscountPriceRuleId(place)}.displayLabel`) || line.name
}

/** The lines of the restaurant chain's receipt with the customer's choices. */
export function readableLines(lines: ReceiptLineView[], order: Order, texts: Texts): ReadableLine[] {
  const shown = hasVatReferences(lines) ? withVatReferences(lines) : lines
  return shown.map((line) => ({
    name: nameOf(line, order, texts),
    priceBefore: line.showPriceBefore ? formatPriceZero(line.totalPriceBefore) : undefined,
    price: formatPriceZero(line.totalPriceAccum),
    highlight: line.highlightDescription?.find(({ text }) => text)?.text,
    isCombined: line.type === 'CombinatorLine',
    details: (line.description ?? []).map(({ text, indent = 0 }) => ({ text, isInner: indent > 1 })),
  }))
}

interface PaidOrder {
  lines: readonly ReceiptLineView[]
  orderLines?: readonly unknown[]
  countryCode?: string
  paid: number
}

/** The VAT included in an order's price. */
export function vatOf({ lines, orderLines, countryCode, paid }: PaidOrder): VatEntry[] {
  const { getPricelistVatRate, getVatRate } = vatRateService()
  const { countryCode: knownCountry, vatRate } = getVatRate(countryCode)
  // The lines have their own rates, which are also right for countries that the table lacks.
  const isRateOfLines = isOn('usePriceLists') || !knownCountry
  const ofPriceList = isRateOfLines ? getPricelistVatRate(orderLines as OrderLineG5[]) : undefined
  return vatInside(lines, paid, ofPriceList ?? vatRate)
}
