import { roundToCents, withoutNoise } from '@/domains2/libraries/money'
import type { InvoiceLine } from '@/services/contracts'
import type { ReceiptLineG1 } from '@/domains2/orders/types'

/* What a host reads of an order: a dish, what was chosen for it, and amounts that add up. */

const tellsOf = ({ description }: InvoiceLine, { quantity, name }: InvoiceLine): boolean =>
  Array.isArray(description) && description.some(({ text }) => text === `${quantity} x ${name}`)

/** What was chosen with a dish and has a line of its own below it. */
function partsOf(lines: readonly InvoiceLine[], index: number): readonly InvoiceLine[] {
  const below = lines.slice(index + 1)
  const next = below.findIndex((part) => !tellsOf(lines[index]!, part))
  return next < 0 ? below : below.slice(0, next)
}

/**
 * The amount of each line, so that all of them make the order's total. What is chosen with a dish has lines of its own,
 * and the dish's line holds their amounts as well: there they are taken out.
 */
export function amountsOfLines(lines: readonly InvoiceLine[]): number[] {
  return lines.map((line, index) => {
    const total = line.totalPrice ?? 0
    const parts = partsOf(lines, index).reduce((sum, { totalPrice = 0 }) => sum + totalPrice, 0)
    const holdsParts = roundToCents(total - parts) >= roundToCents((line.price ?? 0) * (line.quantity ?? 0))
    return holdsParts ? withoutNoise(total - parts) : total
  })
}

export interface DishChoice {
  text: string
  productId?: string
  /** 0: costs nothing more. */
  amount: number
  /** Chosen inside something that was chosen. */
  isNested?: boolean
  /** The name of a group, above what was chosen in it. */
  isHeading?: boolean
  /** The catalog wants no priced line for it in the basket. */
  hidesPrice?: boolean
}

export interface OrderedDish {
  key: string
  /** Of the dish itself, whatever was chosen with it. */
  productId?: string
  name: string
  quantity?: number
  unit?: string
  /** For one, without what was chosen with it; none where the catalog doesn't want it shown. */
  price?: number
  /** Only a name above its choices, which have the quantities and the prices. */
  isSection: boolean
  total: number
  choices: DishChoice[]
}

/** The answer to a question, with its ticks named and what it adds to the price, once for the dish. */
function answerOf({ productConfigurations = [] }: ReceiptLineG1, text: string): DishChoice {
  const answers = productConfigurations
    .filter(({ name }) => name === text)
    .map(({ selectedOption }) => selectedOption)
  const options = answers.flatMap((answer) => answer ?? [])
  const ticks = options.map(({ name }) => name).join(', ')
  return {
    text: answers.some(Array.isArray) ? `${text}: ${ticks}` : text,
    amount: options.reduce((sum, { priceModifier }) => sum + Number(priceModifier?.value ?? 0), 0),
  }
}

/** "Greeting:" */
const isLeftOpen = ({ text }: DishChoice) => text.trimEnd().endsWith(':')

function choicesOf(line: ReceiptLineG1): DishChoice[] {
  // A section has no description, but the questions of a dish without a line of its own stand there.
  const choices =
    line.type === 'Section'
      ? (line.productConfigurations ?? []).map(({ name = '' }) => answerOf(line, name))
      : (line.description || []).map(({ text, productId, totalSublinePrice, depth }) => ({
          ...(totalSublinePrice == null ? answerOf(line, text) : { text, amount: totalSublinePrice }),
          productId: productId ?? undefined,
          isNested: depth > 0,
        }))
  return choices.filter((choice) => !isLeftOpen(choice))
}

/** What a bill says: each amount once, the dish's own and beside its choices what they add to it. */
export function billedLines(lines: readonly InvoiceLine[]) {
  const amounts = amountsOfLines(lines)
  return lines.map((line, index) => {
    const parts = partsOf(lines, index)
    const choices = choicesOf(line as ReceiptLineG1).map((choice) =>
      parts.some(({ quantity, name }) => choice.text === `${quantity} x ${name}`)
        ? { ...choice, amount: 0 }
        : choice,
    )
    const total = amounts[index] ?? 0
    // It has no amount of its own that could hold those of its answers.
    if (line.type === 'Section') return { ...line, amount: total, choices }
    const own = withoutNoise(choices.reduce((rest, { amount }) => rest - amount, total))
    const holdsChoices = roundToCents(own) >= roundToCents((line.price ?? 0) * (line.quantity ?? 0))
    return {
      ...line,
      amount: holdsChoices ? own : total,
      choices: holdsChoices ? choices : choices.map((choice) => ({ ...choice, amount: 0 })),
    }
  })
}

/** A dish that is sold beside the first one of its order line, as part of it. */
const asChoice = (line: ReceiptLineG1): DishChoice[] => [
  {
    text: line.quantity === undefined ? (line.name ?? '') : `${line.quantity} x ${line.name}`,
    productId: line.productId,
    amount: line.totalPrice ?? 0,
    isHeading: line.type === 'Section',
    hidesPrice: line.type !== 'Section' && line.options?.displayPriceInPresentation === false,
  },
  ...choicesOf(line).map((choice) => ({ ...choice, isNested: true })),
]

/** The dishes of an order, each with everything that was chosen for it; deposits and deliveries are none. */
export function orderedDishes(lines: readonly ReceiptLineG1[]): OrderedDish[] {
  const amounts = amountsOfLines(lines as readonly InvoiceLine[])
  const groups = new Map<number, number[]>()
  lines.forEach(({ type, orderIndex }, index) => {
    if (type === 'Product' || type === 'Section') {
      groups.set(orderIndex, [...(groups.get(orderIndex) ?? []), index])
    }
  })
  return [...groups].flatMap(([orderIndex, indexes]) => {
    const [first, ...others] = indexes.flatMap((index) => lines[index] ?? [])
    if (!first) return []
    const untold = others.filter(
      (line) => ![first, ...others].some((other) => tellsOf(other as InvoiceLine, line as InvoiceLine)),
    )
    const productId = first.absoluteRootProductId ?? first.productId
    const isSection = first.type === 'Section'
    const choices = choicesOf(first)
    const ofAnswers = isSection ? choices.reduce((sum, { amount }) => sum + amount, 0) : 0
    return {
      key: `${productId}_${orderIndex}`,
      productId,
      name: first.name ?? '',
      quantity: first.quantity,
      unit: first.unitType,
      price: first.options?.displayPriceInPresentation === false ? undefined : first.price,
      isSection,
      total: withoutNoise(indexes.reduce((sum, index) => sum + (amounts[index] ?? 0), ofAnswers)),
      choices: [...choices, ...untold.flatMap(asChoice)],
    }
  })
}
