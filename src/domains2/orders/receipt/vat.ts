import type { ReceiptLineView } from '@/domains2/orders/types'

const marked = (text: string, vatReference: string | undefined) =>
  vatReference ? `${text} (${vatReference})` : text

export const hasVatReferences = (lines: readonly ReceiptLineView[]): boolean =>
  lines.some((line) => line.vatReference || line.description?.some((entry) => entry.vatReference))

/** Receipt lines whose names carry the letter of their VAT rate, which the table below them explains. */
export const withVatReferences = (lines: readonly ReceiptLineView[]): ReceiptLineView[] =>
  lines.map((line) => ({
    ...line,
    name: marked(line.name, line.vatReference),
    description: line.description?.map((entry) => ({
      ...entry,
      text: marked(entry.text, entry.vatReference),
    })),
  }))
