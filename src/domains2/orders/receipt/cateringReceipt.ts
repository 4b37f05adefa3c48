import { roundToCents, withoutNoise } from '@/domains2/libraries/money'
import type { InvoiceLine } from '@/services/contracts'
import type { ReceiptLineG1 } from '@/domains2/orders/types'

/* The dishes of a catering order with their choices, and with amounts that add up to the total. */

const tellsOf = ({ description }: InvoiceLine, { quantity, name }: InvoiceLine): boolean =>
  Array.isArray(description) && description.some(({ text }) => text === `${quantity} x ${name}`)

/** The choices of a dish that have their own lines below it. */
function partsOf(lines: readonly InvoiceLine[], index: number): readonly InvoiceLine[] {
  const below = lines.slice(index + 1)
  const next = below.findIndex((part) => !tellsOf(lines[index]!, part))
  return next < 0 ? below : below.slice(0, next)
}

/**
 * The amount of each line, such that they add up to the order's total. The line of a dish includes what its choices
 * cost, but they have lines of their own too, so they are subtracted from the dish.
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
  /** The surcharge; 0 if there is none. */
  amount: number
  /** A choice that belongs to another choice. */
  isNested?: boolean
  /** The name of a group, shown above its choices. */
  isHeading?: boolean
  /** The catalog says that the basket shows no price for it. */
  hidesPrice?: boolean
}

export interface OrderedDish {
  key: string
  /** The id of the dish, not of a choice. */
  productId?: string
  name: string
  quantity?: number
  unit?: string
  /** The price of one, without its choices. Missing if the catalog says not to show it. */
  price?: number
  /** The dish is only a heading: quantities and prices belong to its choices. */
  isSection: boolean
  total: number
  choices: DishChoice[]
}

/** The answer to a question, with the names of the ticked options and their surcharge, which counts once per dish. */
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

/** Unanswered questions end in a colon, such as "Greeting:". */
const isLeftOpen = ({ text }: DishChoice) => text.trimEnd().endsWith(':')

function choicesOf(line: ReceiptLineG1): DishChoice[] {
  // For sections, the answers are in the configuration instead of the description.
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

/** The lines of a bill, with the surcharges shown beside the choices and subtracted from the dish. */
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
    // A section has no amount of its own from which surcharges could be subtracted.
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

/** Shows a further dish of the same order line as a choice of the first one. */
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

/** The dishes of an order with their choices. Leaves out deposits and delivery fees. */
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
