/*
 * Flattens G1 order lines into receipt lines and prints such lines as text in columns. The mapper
 * walks each top line recursively and leaves the texts and prices to OrderLine.getReceiptLine. The
 * printer needs only the finished receipt lines.
 */
import { formatPrice } from '@/domains2/libraries/Utils'
import { withoutNoise } from '@/domains2/libraries/money'
import { OrderLine } from '@/domains2/orders/pricing/otherBrandsG1/OrderLine'
import type { OrderLineFields, ReceiptLineG1 } from '@/domains2/orders/types'

/** One line for each product. Its choices are in the description. */
export function mapToReceiptLinesG1(lines: readonly (OrderLine | OrderLineFields)[]): ReceiptLineG1[] {
  return lines.flatMap((top, orderIndex) => {
    const shown: ReceiptLineG1[] = []
    // A top line is visited as if inside an aggregation, so a top Aggregation can be shown as a
    // heading, unless its first sub-line has the same name. An Aggregation directly below a
    // product is hidden, and its sub-lines are not visited.
    const visit = (line: OrderLine | OrderLineFields, isInAggregation: boolean, groupStart: boolean) => {
      if (line.type === 'Config' || line.type === 'Discount') return
      const subLines = line.subLines ?? []
      const isAggregation = line.type === 'Aggregation'
      const isChoiceOfProduct = isAggregation && !isInAggregation
      const isHidden =
        isChoiceOfProduct ||
        (isAggregation && line.name === subLines[0]?.name) ||
        (line.type === 'Product' && line.includedInMainPrice)
      if (!isHidden) {
        const orderLine = line instanceof OrderLine ? line : new OrderLine(line)
        shown.push(
          orderLine.getReceiptLine({ groupStart, orderIndex, absoluteRootProductId: top.rootProductId }),
        )
      }
      if (isChoiceOfProduct) return
      // Sub-lines inherit groupStart only from a hidden parent. If the heading is shown, it is the
      // start of the group and they are not.
      for (const subLine of subLines) visit(subLine, isAggregation, groupStart && !!isHidden)
    }
    visit(top, true, true)
    return shown
  })
}

const NAME_COLUMN = 5
const AMOUNT_COLUMN = 55
/**
 * The lower bound matters because `repeat` throws on a negative count, which a long name or price
 * text could cause.
 */
const blanks = (count: number) => ' '.repeat(Math.max(0, Math.min(count, 45)))

/** The receipt as text of fixed width. */
export function printReceipt(lines: readonly ReceiptLineG1[]): string {
  const indent = blanks(NAME_COLUMN)
  const printed = lines.map((line) => {
    const { type, name = '', price, totalPrice, unitType, quantity, description } = line
    if (type === 'Section') return `${indent}${name}\n`
    if (price === undefined || totalPrice === undefined || unitType === undefined) return ''
    // A quantity of 2 is followed by four blanks, so that the name starts in column 5, in line
    // with the indented rows.
    const amount = String(quantity ?? '')
    const unitPrice = `${indent}á ${formatPrice(price)} pr. ${unitType}`
    const details = (description || []).map(({ depth, text }) => `\n${indent}${blanks(2 * depth)}${text}`)
    return [
      `${amount}${blanks(NAME_COLUMN - amount.length)}${name}\n`,
      `${unitPrice}${blanks(AMOUNT_COLUMN - unitPrice.length)}${formatPrice(totalPrice)}\n`,
      ...(details.length ? [...details, '\n\n'] : []),
    ].join('')
  })
  const total = withoutNoise(lines.reduce((sum, line) => sum + (line.totalPrice ?? 0), 0))
  return `${printed.join('')}${indent}i alt${blanks(45)}${formatPrice(total)}\n`
}
