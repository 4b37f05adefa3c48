/*
 * Turns priced order lines into the lines that a receipt shows. The generation detected in the
 * input picks the path: generation 5 runs through the steps of buildReceiptLinesG5 and then the
 * view mapper, generation 4 ends in an error, and the rest goes to the G1 mapper. In generation 5
 * the nested lines below a product become one flat list of indented description entries. A single
 * list of VAT categories is shared by the lines of a receipt and grows as they are visited, so the
 * order of the visits decides the letters.
 */
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { ALPHABET, copyObject, isGroupOfType } from '@/domains2/libraries/Utils'
import { isMenuSize } from '@/domains2/libraries/lineNames'
import { ObjectGenerations } from '@/domains2/orders/pricing/generations'
import { type OrderLine } from '@/domains2/orders/pricing/otherBrandsG1/OrderLine'
import { retypeNpsLinesAsMeta } from '@/domains2/orders/pricing/tree'
import { mapToReceiptLinesG1 } from './linesG1'
import { mapReceiptLinesToViews, type TranslationContext } from './views'
import type {
  AnyOrderLine,
  OrderLineG5,
  ReceiptDescriptionLine,
  ReceiptLine,
  ReceiptLineG1,
  ReceiptLineView,
} from '@/domains2/orders/types'

/** The lines that baskets, receipts and earlier orders show. */
export function mapToReceiptLines(
  lines: readonly AnyOrderLine[] = [],
  { locale, messages }: Partial<TranslationContext> = {},
): (ReceiptLineG1 | ReceiptLineView)[] {
  const generation = ObjectGenerations.detectObjectGeneration(lines)
  if (generation === ObjectGenerations.Generation5) {
    // Both values are needed for a translation context. With just one of them, the views are made
    // without any context.
    const context = locale && messages ? { locale, messages } : undefined
    return mapReceiptLinesToViews(buildReceiptLinesG5(retypeNpsLinesAsMeta(lines as OrderLineG5[])), context)
  }
  if (generation === ObjectGenerations.Generation4) return mapToReceiptLinesG3()
  return mapToReceiptLinesG1(lines as OrderLine[])
}

export function mapToReceiptLinesG3(): never {
  throw new Error('Should never get here as G3 is phased out now.')
}

/**
 * A null or undefined input gives the number 0, not an empty array, so callers have to tell the
 * two apart. An empty array still gives an empty array.
 */
export const mapOrderLinesToOrderSummaryLines = (
  lines?: readonly AnyOrderLine[] | null,
): (ReceiptLineG1 | ReceiptLineView)[] | 0 =>
  lines ? mapToReceiptLines(lines).filter((line) => (line.type as string) !== 'Section') : 0

// Pruning

export enum PrunePredicateEnum {
  INCLUDE = 1,
  INCLUDE_AND_PRUNE_CHILDREN = 2,
  EXCLUDE_AND_FLATTEN_CHILDREN = 3,
  EXCLUDE_AND_PRUNE_CHILDREN = 4,
}

/** A copy without the lines that `decide` excludes. Their sub-lines move up in their place. */
export function prune(
  lines: readonly OrderLineG5[],
  decide: (line: OrderLineG5) => PrunePredicateEnum,
): OrderLineG5[] {
  return lines.flatMap((line) => {
    const pruneDecision = decide(line)
    // The sub-lines are pruned before the decision on their parent is applied. An excluded line
    // inside another excluded line therefore dissolves too, and its sub-lines rise to the nearest
    // ancestor that is kept.
    const subLines = prune(line.subLines ?? [], decide)
    if (pruneDecision === PrunePredicateEnum.INCLUDE) return [{ ...line, subLines }]
    if (pruneDecision === PrunePredicateEnum.EXCLUDE_AND_FLATTEN_CHILDREN) return subLines
    // Just the two decisions above are handled. INCLUDE_AND_PRUNE_CHILDREN and
    // EXCLUDE_AND_PRUNE_CHILDREN raise this error, so a `decide` function must not return them.
    throw AppErrors.CodingError().addData({ pruneDecision, orderLine: `${line.name} ${line.virtualId}` })
  })
}

// VAT references

type VatCategory = string | number

/** The letter of a VAT category on this receipt: A for the first one that occurs, B for the second. */
function vatLetter(
  categories: VatCategory[],
  { vatCategoryId = '' }: OrderLineG5,
  isRegistered = true,
): string {
  // An unregistered line takes up no letter. Its category may then be absent from the list, in
  // which case indexOf gives -1 and the result is an empty string. For registered lines with the
  // categories food, drink, food the letters are A, B, A.
  if (isRegistered && !categories.includes(vatCategoryId)) categories.push(vatCategoryId)
  return ALPHABET[categories.indexOf(vatCategoryId)] ?? ''
}

const vatCategoryOf = ({ vatCategoryId, vatCategoryName }: OrderLineG5) => ({
  ...(vatCategoryId && { vatCategoryId }),
  ...(vatCategoryName && { vatCategoryName }),
})

const hasVatCategory = (line: OrderLineG5): boolean =>
  !!line.vatCategoryId || line.subLines.some(hasVatCategory)

// Menu prices

/**
 * A menu's price includes its default choices, and more expensive choices show only the difference. So the included
 * amounts are moved from the choices to the menu's line.
 */
export function applyMenuPrices(lines: readonly OrderLineG5[]): OrderLineG5[] {
  return lines.map((line) => {
    // This call also lowers totalPrice on the nested lines it is given, so pass lines that may be
    // changed. The copies returned here are shallow and hold the same, already lowered, sub-lines.
    const totalSubtraction = takeCoveredAmount(line)
    if (!totalSubtraction) return { ...line }
    if (line.price != null) {
      throw AppErrors.createNewError('CannotUseMenuPricesForProductsWithTotalPrice').addData({
        line,
        totalSubtraction,
      })
    }
    return { ...line, price: totalSubtraction, usesMenuPrice: true }
  })
}

/**
 * Walks down the tree, handing each line the includedInMenuPrice of its direct parent as the cap.
 * With a cap of 20, a choice of 25 keeps 5 and gives 20 to the menu, while a choice of 15 keeps 0
 * and gives 15. The cap holds for each choice, not for the group as a whole. Below a choice that
 * was capped, the walk stops. The top line has no cap, so its own total stays as it is.
 */
function takeCoveredAmount(line: OrderLineG5, cap?: boolean | number): number {
  if (typeof cap === 'number' && cap && line.totalPrice != null) {
    const covered = Math.min(line.totalPrice, cap)
    line.totalPrice -= covered
    return covered
  }
  const ownCap = line.options?.includedInMenuPrice
  return line.subLines.reduce((sum, subLine) => sum + takeCoveredAmount(subLine, ownCap), 0)
}

// Receipt lines of generation 5

export function buildReceiptLinesG5(lines: readonly OrderLineG5[]): ReceiptLine[] {
  // The next steps write totalPrice and isAddon into nested lines, so they work on a copy instead
  // of the caller's lines.
  const ownCopy = copyObject(lines.filter(({ type }) => type !== 'Meta'))
  const priced = applyMenuPrices(ownCopy)
  // Must run before the pruning, because markAddons recognises add-ons by their Aggregation group,
  // and pruning removes those groups.
  priced.forEach(markAddons)
  const shown = prune(priced, ({ type }) =>
    type === 'Aggregation' ? PrunePredicateEnum.EXCLUDE_AND_FLATTEN_CHILDREN : PrunePredicateEnum.INCLUDE,
  )
  // One category anywhere in the tree is enough to show VAT on the whole receipt.
  const withVat = shown.some(hasVatCategory)
  const vatReferences: VatCategory[] = []
  return shown.map((line) => {
    // The product asks for its letter before its description does, so letters rise from top to
    // bottom. A line with a menu price shows no VAT of its own, and registering it could use up a
    // letter that appears nowhere.
    const vatReference = vatLetter(vatReferences, line, !line.usesMenuPrice)
    const description: ReceiptDescriptionLine[] = []
    appendReceiptDescriptionLines(line.subLines, description, 1, withVat, vatReferences)
    lessenVatOfCombined(line, description)
    const vat = withVat && !line.usesMenuPrice ? { vatReference, totalVat: line.totalVat } : {}
    return receiptLineOf(line, description, vat)
  })
}

/** Reduces the VAT of products sold together to match their combined price. */
function lessenVatOfCombined(line: OrderLineG5, description: ReceiptDescriptionLine[]) {
  // Products worth 110 apart and sold for 90 together have their VAT multiplied by 90 / 110, so 22
  // becomes 18. The entries must already be in the description. An original total of zero returns
  // early, which avoids a division by zero.
  const { totalPriceAccum, originalTotalPriceAccum } = line
  if (line.type !== 'CombinatorLine' || totalPriceAccum === undefined || !originalTotalPriceAccum) return
  for (const entry of description) {
    if (entry.totalVat) entry.totalVat *= totalPriceAccum / originalTotalPriceAccum
  }
}

/** Marks add-ons in the groups of the product and of the products chosen in it. */
function markAddons(line: OrderLineG5) {
  // Covers two levels: the groups of the product itself, and the groups of products chosen in
  // those groups. In each add-on group only the first line is flagged, and only if it is a
  // Product.
  const ofProduct = line.subLines
  const ofChosenProducts = ofProduct.flatMap((group) => group.subLines).flatMap((product) => product.subLines)
  for (const group of [...ofProduct, ...ofChosenProducts]) {
    const [addon] = group.subLines
    if (group.type === 'Aggregation' && isGroupOfType(group, 'addons') && addon?.type === 'Product') {
      addon.isAddon = true
    }
  }
}

/**
 * A discount on the line itself settles the question, whether or not it has a voucher pattern.
 * Sub-lines are asked only if the line has no discount.
 */
const needsVoucher = ({ discount, subLines }: OrderLineG5): boolean =>
  discount ? !!discount.voucherPattern?.length : subLines.some(needsVoucher)

const menuSizeOf = ({ subLines }: OrderLineG5) => subLines.find(isMenuSize)?.selectedOptions?.[0]?.name ?? ''

function receiptLineOf(
  line: OrderLineG5,
  description: ReceiptDescriptionLine[],
  vat: Pick<ReceiptLine, 'vatReference' | 'totalVat'>,
): ReceiptLine {
  const { type, name, totalPrice, totalPriceAccum, quantity, tags } = line
  const common = { objectType: 'ReceiptLine', generation: 5, name, totalPrice } as const
  const menuPrice = line.usesMenuPrice ? { usesMenuPrice: true } : {}
  switch (type) {
    case 'Product':
      return {
        ...common,
        ...menuPrice,
        ...vat,
        ...vatCategoryOf(line),
        type,
        totalPriceAccum,
        ...(line.totalPriceBeforeAccum && { totalPriceBefore: line.totalPriceBeforeAccum }),
        price: line.price,
        ...(line.priceBefore && { priceBefore: line.priceBefore }),
        quantity,
        showPriceBefore:
          !!line.totalPriceBeforeAccum && needsVoucher(line) && line.totalPrice !== line.totalPriceBefore,
        description,
        menuSize: menuSizeOf(line),
        productId: line.productId,
        vatRatePerMille: line.vatRatePerMille,
      }
    // The VAT argument is not used here, since the amounts stand on the product entries in the
    // description. The label of the first product's discount, if there is one, replaces the name
    // taken from `common`.
    case 'CombinatorLine': {
      const label = line.subLines.find((subLine) => subLine.type === 'Product')?.discount?.options?.label
      return {
        ...common,
        ...menuPrice,
        type,
        name: label || name,
        tags: [],
        totalPriceAccum,
        quantity,
        description,
      }
    }
    // These lines have no accumulated total of their own here, so totalPrice fills both fields.
    // Code that sums totalPriceAccum thus includes them.
    case 'FreeMeal':
    case 'Discount':
    case 'Delivery':
      return { ...common, type, totalPriceAccum: totalPrice, tags }
    case 'ReturnableItem':
      throw new Error('Not implemented')
    default:
      throw new Error(`Not implemented for: ${type}`)
  }
}

/** Adds one description entry for each line below a receipt line. */
export function appendReceiptDescriptionLines(
  lines: readonly OrderLineG5[],
  out: ReceiptDescriptionLine[],
  indent = 1,
  withVat = false,
  vatReferences: VatCategory[] = [],
): void {
  // Goes depth first, so each entry is followed by those of its sub-lines, one step further in. A
  // CombinatorLine ends the descent.
  for (const line of lines) {
    out.push(...describe(line, indent, withVat, vatReferences))
    if (line.type !== 'CombinatorLine') {
      appendReceiptDescriptionLines(line.subLines, out, indent + 1, withVat, vatReferences)
    }
  }
}

function describe(
  line: OrderLineG5,
  indent: number,
  withVat: boolean,
  vatReferences: VatCategory[],
): ReceiptDescriptionLine[] {
  const { type, name: text, totalPrice, quantity, price, vatRatePerMille = 0, totalVat = 0 } = line
  switch (type) {
    // The letter is requested even when VAT is hidden, but then it is left out of the entry. With
    // VAT shown, a totalVat of 3 and an aggregatedQuantity of 2 give 6.
    case 'Product': {
      const vatReference = vatLetter(vatReferences, line)
      return [
        {
          type,
          text,
          indent,
          ...(totalPrice !== undefined && { totalPrice }),
          ...(quantity !== undefined && { quantity }),
          ...(price !== undefined && { price }),
          productId: line.productId,
          isAddon: line.isAddon,
          ...vatCategoryOf(line),
          // The amounts are for one unit of the parent line.
          ...(withVat && {
            vatRatePerMille,
            vatReference,
            totalVat: totalVat * (line.aggregatedQuantity ?? 1),
          }),
        },
      ]
    }
    case 'CombinatorLine':
      return [
        {
          type: 'Product',
          text,
          indent: 0,
          totalPrice: line.totalPriceAccum,
          price: totalPrice,
          quantity,
          includePriceToken: true,
          productIds: line.productIds,
        },
      ]
    // Lists the options that were not selected, one entry for each. A line without unselected
    // options adds nothing.
    case 'Config':
      // Left out, because the menu's name already contains the size.
      return text.includes('Menu')
        ? []
        : (line.unselectedOptions ?? []).map(({ name = '', optionIndex, configId }) => ({
            type: 'UnselectedOption',
            text: name,
            indent,
            isUnselectedOption: true,
            optionIndex,
            configId,
          }))
    case 'ReturnableItem':
      return [{ type, text, indent: 0 }]
    case 'Discount':
      return [{ type, text, indent, isDiscount: true }]
    case 'Voucher': {
      const voucher = line.values?.[0]
      if (voucher?.type !== 'Voucher') throw new Error('ShouldNeverHappen')
      return [{ type, text: voucher.voucherName, voucherId: voucher.voucherId, indent }]
    }
    default:
      // Aggregation lines would end up here, so they have to be flattened before the description
      // is built.
      throw new Error('ShouldNeverHappen')
  }
}
