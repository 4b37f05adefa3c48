/*
 * Makes the contents of two documents: the guide that goes with a product, as lines for a PDF, and
 * the invoice of an order. Both are worked out from their arguments and the brand's seed, and
 * nothing is stored. An invoice's lines pass through `billed`, which closes the gap between the
 * list prices and the amount charged.
 */
import { DateTime } from 'luxon'
import { roundToCents } from '@/domains2/libraries/money'
import { amountsOfLines } from '@/domains2/orders/receipt/cateringReceipt'
import type { InvoiceLine, OrderInvoice, ProductNode } from '@/services/contracts'
import { refusal } from './http'
import type { OrderEntry } from './orders'
import type { PdfLine } from './pdf'
import { seedFor } from './seed'

/**
 * The unit alone decides: whatever is sold by `fl.` gets the guide for wine, everything else the
 * one for heating.
 */
const isWine = ({ unit }: ProductNode) => unit === 'fl.'

/** How to heat a dish, or how to pour a wine. */
export function guideTo(product: ProductNode, brandName: string): PdfLine[] {
  // The PDF's font has only Latin-1 characters.
  const name = (product.name ?? '').replaceAll('’', "'")
  const steps = isWine(product)
    ? [
        'Læg flasken køligt en time, før gæsterne kommer.',
        'Åbn den et kvarter før den første skænkes.',
        'Hvidvin og bobler smager bedst ved 8 grader, rødvin ved 16.',
        'Skænk en tredjedel af glasset, og lad resten vente.',
      ]
    : [
        'Tag maden ud af køleskabet en halv time før.',
        'Tænd ovnen på 160 grader, almindelig varme.',
        'Sæt fadet midt i ovnen med låg eller folie over i 35 minutter.',
        'Tag låget af, og giv maden 10 minutter mere.',
        'Maden er klar, når den er 75 grader i midten.',
        'Lad den hvile i 5 minutter, før den serveres.',
      ]
  // The steps are numbered from their position, so one can be added or moved above without
  // renumbering.
  return [
    [brandName, 12],
    [name, 26],
    [isWine(product) ? 'Sådan serverer du vinen' : 'Sådan varmer du maden', 17],
    '',
    ...steps.map((step, index) => `${index + 1}.  ${step}`),
    '',
    'Rester kan gemmes i køleskab i to dage.',
  ]
}

/** Adds the discounts as lines, so that the bill adds up to what was charged. */
function billed({ receiptLines, totalAmountCents }: OrderEntry): InvoiceLine[] {
  const lines = receiptLines as InvoiceLine[]
  // The lines are summed in whole currency units, while the order's total is in cents and is
  // divided by 100 below.
  const sum = amountsOfLines(lines).reduce((total, amount) => total + amount, 0)
  // Negative when less was charged than the lines add up to: lines of 300 and 50 with a total of
  // 31500 cents give 315 - 350 = -35. Rounding removes floating-point remains, which would
  // otherwise show up as a tiny discount.
  const discount = roundToCents(totalAmountCents / 100 - sum)
  return discount ? [...lines, { type: 'Discount', name: 'Rabat', totalPrice: discount }] : lines
}

/** The bill of an order that counts; its id is the order's own. */
export function invoiceOf(order: OrderEntry): OrderInvoice {
  const { submission, orderNumber, confirmedAt } = order
  // An order that isn't confirmed has no invoice yet. The check also guarantees a time for the
  // invoice date below.
  if (confirmedAt === undefined) throw refusal(404, 'invoice-not-found')
  const { brandName, timeZone, shops } = seedFor(submission.tenantId)
  // A shop that the seed doesn't know leaves the name and address blank instead of failing.
  const { shopName = '', shopAddress = {} } = shops.find(({ id }) => id === submission.shopId) ?? {}
  const { name = '', email = '', telephone = '' } = submission.customerDetails ?? {}
  const { street = '', zip = '', city = '' } = shopAddress
  // Dates are printed in the brand's time zone. Confirmed at 22:30 UTC on 3 June, an order in
  // Copenhagen is dated 04.06, since it is past midnight there.
  const date = (text: string) => DateTime.fromISO(text, { zone: timeZone }).toFormat('dd.MM.yyyy')
  // Both numbers come from the digits of the order number. Digits 123456 give the invoice number
  // `F123456` and, from the last four, 70000 + 3456 = 73456.
  return {
    extId: order.id,
    snapshot: {
      invoiceData: {
        invoiceNumber: `F${orderNumber.replace(/\D/g, '')}`,
        invoiceDate: date(new Date(confirmedAt).toISOString()),
      },
      orderData: {
        orderNumber,
        drummelOrderNumber: String(70_000 + (Number(orderNumber.replace(/\D/g, '')) % 10_000)),
        pickupDateTime: `${date(submission.pickupDate ?? '')} kl. ${submission.pickupTime?.slice(0, 5)}`,
        receiptLines: billed(order),
        customerNotes: submission.specialNotes ?? '',
        temperatureInfo: submission.orderOptions.mustBeHeated
          ? 'Maden udleveres varm'
          : 'Maden udleveres kold',
      },
      shopData: { name: shopName, address: { street, zip, city } },
      customerData: { name, email, telephone },
      paymentData: submission.isPrepaid
        ? { paymentStatus: 'Betalt', paymentInfo: 'Betalt med kort ved bestillingen' }
        : { paymentStatus: 'Betales i butikken', paymentInfo: 'Beløbet betales, når maden hentes' },
      footerText: `<p>Tak, fordi du bestilte hos <b>${brandName}</b>.</p>`,
    },
  }
}
