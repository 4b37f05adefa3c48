import { jsPDF } from 'jspdf'
import appconfig from '@/config/appconfig'
import type { Translator } from '@/i18n'
import { writtenLanguage } from '@/i18n/writtenLanguage'
import { formatPriceZero } from '@/services/appUtils'
import type { UserOrder } from '@/services/customer/types'
import { pickupDateOf, receiptOf } from './pastReceipt'

/*
 * The receipt as a PDF with real text, which can be searched and copied. For bookkeeping it must have the seller, the
 * goods, the date, the price and the VAT.
 */

const margin = 56
const small = 9
const normal = 11
const large = 18
const texts = 'shopComponents.gt3.pendingOrder.pendingOrderReceipt'

/** The PDF's font only has Latin-1 characters, and a single other one makes the whole line unreadable. */
export const printable = (text: string): string =>
  text
    .replace(/\s+/g, ' ')
    .replace(/[^\u0020-\u007e\u00a0-\u00ff–—‘’“”€…•]/gu, (sign) =>
      sign.normalize('NFKD').replace(/[^\u0020-\u007e\u00a0-\u00ff]/gu, ''),
    )

interface Style {
  size?: number
  bold?: boolean
  /** The amount is crossed out. */
  isStruck?: boolean
  indent?: number
}

/** Writes lines from top to bottom, and adds pages when necessary. */
function createWriter() {
  const document = new jsPDF({ unit: 'pt', format: 'a4' })
  const { width, height } = document.internal.pageSize
  const right = width - margin
  let y = margin

  const makeRoom = (needed: number) => {
    if (y + needed <= height - margin) return
    document.addPage()
    y = margin
  }
  /** Writes a text, which may take several lines, with an amount at the end of the first one. */
  function write(text: string, amount = '', { size = normal, bold, isStruck, indent = 0 }: Style = {}) {
    document.setFont('helvetica', bold ? 'bold' : 'normal').setFontSize(size)
    const room = right - margin - indent - (amount ? document.getTextWidth(amount) + 16 : 0)
    const lines: string[] = document.splitTextToSize(printable(text), room)
    lines.forEach((line, index) => {
      makeRoom(size * 1.4)
      y += size * 1.4
      document.text(line, margin + indent, y)
      if (index > 0 || !amount) return
      document.text(amount, right, y, { align: 'right' })
      const middle = y - size / 3
      if (isStruck) document.line(right - document.getTextWidth(amount), middle, right, middle)
    })
  }
  return {
    document,
    write,
    skip: (distance = normal) => void (y += distance),
    rule() {
      makeRoom(16)
      y += 8
      document.setDrawColor(180).line(margin, y, right, y)
      y += 2
    },
  }
}

export function receiptPdf(order: UserOrder, { t, translate }: Pick<Translator, 't' | 'translate'>): Blob {
  const receipt = receiptOf(order, { t, translate })
  const { tenantName, vat, currency } = appconfig.tenantConfig
  const companyNumber = typeof vat === 'object' ? vat.cvr : undefined
  const { document, write, skip, rule } = createWriter()
  const title = `${t(`${texts}.receipt`)} ${order.orderNumber ?? ''}`
  document.setProperties({ title, author: tenantName }).setLanguage(writtenLanguage.value as 'da')

  write(t(`${texts}.receipt`), '', { size: large, bold: true })
  skip()
  write(order.shopName ?? tenantName, '', { bold: true })
  for (const row of receipt.address) write(row)
  if (companyNumber) write(`CVR ${companyNumber}`)
  skip()
  // Only amounts are aligned to the right.
  const writeFact = (key: string, value?: string) => value && write(`${t(key)}: ${value}`)
  writeFact('shopComponents.gt2.pendingOrder.pendingOrderReceipt.orderText', order.orderNumber)
  writeFact(`${texts}.numberAtRestaurant`, receipt.foreignOrderNumber)
  writeFact('common.date', receipt.pickup || pickupDateOf(order))
  write(receipt.deliveryMethod || (order.deliveryMethod ?? ''))
  if (receipt.foreignOrderNumber === '') write(t('shopComponents.gt3.pendingOrder.orderFailed'))
  else write(t(`${texts}.orderPaid`))

  skip()
  rule()
  for (const line of receipt.lines) {
    write(line.name, line.price)
    if (line.priceBefore) write('', line.priceBefore, { size: small, isStruck: true })
    if (line.highlight) write(line.highlight, '', { size: small })
    for (const { text, isInner } of line.details) write(text, '', { size: small, indent: isInner ? 24 : 12 })
  }
  rule()
  write(`${t(`${texts}.toPay`)} (${currency})`, receipt.paid, { bold: true })
  for (const { name, reference, percent, totalVat } of receipt.vat) {
    const label = reference ? `${name || t(`${texts}.vat`)} (${reference})` : t(`${texts}.vat`)
    write(`${label} ${percent}%`, formatPriceZero(totalVat))
  }
  if (order.discount) {
    skip()
    write(t(`${texts}.discountMessage`))
  }
  return document.output('blob')
}
