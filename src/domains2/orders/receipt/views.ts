/*
 * Turns receipt lines into views with Danish or translated texts, and sums up their VAT. The
 * mapping builds one text lookup from the context and hands it to the helpers that word names,
 * unit prices and description entries. The VAT summary and the VAT letters work on the finished
 * views, so the mapping has to run first. Input lines are copied, not changed.
 */
import { formatPriceZero as formatPriceTwoDecimals } from '@/domains2/libraries/Utils'
import { DEPOSIT } from '@/domains2/libraries/lineNames'
import type {
  ReceiptDescriptionLine,
  ReceiptDisplayEntry,
  ReceiptLine,
  ReceiptLineView,
  VatSummaryEntry,
} from '@/domains2/orders/types'

export interface TranslationContext {
  /**
   * Has to be a key of the catalogs below; otherwise the texts stored on the lines are shown.
   */
  locale: string
  /** Message catalogs by locale. */
  messages: Record<string, unknown>
}

/**
 * Looked up by a discount's first tag, or by its name if it has no tags. A label that isn't listed
 * is shown as it is.
 */
const DISCOUNT_DISPLAY_NAMES: Record<string, string | undefined> = {
  ZuzovovOrodForEmployees: 'Medarbejderrabat',
  ZuzovovOrodBasic: 'ZuzovovOROD rabat',
  ZuzovovOrodExclusive: 'ZuzovovOROD rabat',
  ZuzovovOrodPremium: 'ZuzovovOROD rabat',
  CartDiscount: 'Rabat',
}

type Texts = (key: string, fallback: string) => string

/** Reads a dotted path such as "product.12.name" or "options[0].name"; an empty text counts as missing. */
function textsOf(context?: TranslationContext): Texts {
  const catalog = context?.messages[context.locale]
  return (key, fallback) => {
    // "options[2].name" becomes the steps options, 2 and name. A step that is missing makes the
    // rest undefined, so the lookup ends in the fallback instead of an error.
    const text = key
      .split(/[.[\]]+/)
      .reduce<unknown>((node, part) => (node as Record<string, unknown> | undefined)?.[part], catalog)
    return typeof text === 'string' && text ? text : fallback
  }
}

type Named = Partial<Pick<ReceiptDescriptionLine, 'text' | 'optionIndex' | 'configId' | 'productIds'>> &
  Partial<Pick<ReceiptLine, 'name' | 'productId' | 'quantity' | 'totalPrice'>>

/**
 * The first rule that fits wins: deposit, single product, option, several products. The stored
 * text is the fallback in each.
 */
function translatedName(entry: Named, texts: Texts): string {
  const text = entry.text ?? entry.name ?? ''
  if (text === DEPOSIT) return texts('common.pant', text)
  if (entry.productId) return texts(`product.${entry.productId}.name`, text)
  // Compared with undefined because 0 is the index of the first option.
  if (entry.optionIndex !== undefined) {
    return texts(`productConfiguration.${entry.configId}.options[${entry.optionIndex}].name`, text)
  }
  // An empty fallback reveals a missing translation. If one of two products has none, the whole
  // stored text is used, so a name is never half translated.
  const names = (entry.productIds ?? []).map((id) => texts(`product.${id}.name`, ''))
  return names.length && names.every(Boolean) ? names.join(' & ') : text
}

/**
 * Stands in for the lookup where the stored text has to stay as it is.
 */
const untranslated: Texts = (_, fallback) => fallback

/**
 * Two units with a total price give "2 x", the name and the price as "(+…)". A quantity of 1 and a
 * total price of 0 are left out.
 */
function displayName(entry: Named, texts: Texts, withPrice = false): string {
  const { quantity = 1, totalPrice } = entry
  const times = quantity === 1 ? '' : `${quantity} x `
  const price = withPrice && totalPrice ? ` (+${formatPriceTwoDecimals(totalPrice)})` : ''
  return `${times}${translatedName(entry, texts)}${price}`
}

/** The name of dishes sold together, without the price in it, because screens show the price separately. */
export const nameOfCombined = (
  { name, totalPrice }: Pick<ReceiptLineView, 'name' | 'totalPrice'>,
  t: (key: string) => string,
): string =>
  name.replace(` (+${formatPriceTwoDecimals(totalPrice)})`, '') ||
  // A staff text. Some servers don't send those to customers.
  t('admin.priceRules.priceRulesForm.types.familyDiscount') ||
  t('common.offer')

/** Receipt lines with translated texts. */
export function mapReceiptLinesToViews(
  lines: readonly ReceiptLine[],
  context?: TranslationContext | null,
): ReceiptLineView[] {
  const texts = textsOf(context ?? undefined)
  return lines.map((line) => {
    const entries = line.description ?? []
    const vouchers = entries.filter(({ type }) => type === 'Voucher')
    const others = entries.filter(({ type }) => type !== 'Voucher').map((entry) => displayEntry(entry, texts))
    // A combined line keeps its stored name and gets its price appended. nameOfCombined cuts off
    // exactly this suffix, so both have to format the price alike.
    const isCombined = line.type === 'CombinatorLine'
    return {
      ...line,
      objectType: 'ReceiptLineView',
      name: isCombined ? displayName(line, untranslated, true) : displayName(withDiscountName(line), texts),
      description: isCombined ? others : [...unitPrice(line, texts), ...others],
      highlightDescription: vouchers
        .filter(({ text }, index) => vouchers.findIndex((voucher) => voucher.text === text) === index)
        .map((entry) => displayEntry(entry, texts)),
    }
  })
}

function withDiscountName(line: ReceiptLine): ReceiptLine {
  // The new name is still only a fallback for translatedName: a product id on the line takes
  // precedence.
  if (line.type !== 'Discount') return line
  const label = line.tags?.[0] ?? line.name
  return { ...line, name: line.name === 'CartDiscount' ? 'Rabat' : (DISCOUNT_DISPLAY_NAMES[label] ?? label) }
}

function unitPrice(line: ReceiptLine, texts: Texts): ReceiptDisplayEntry[] {
  const { price, quantity = 1, usesMenuPrice, totalPriceBefore = 0, description = [] } = line
  // A single unit needs no unit price, as it would repeat the total, unless the line uses the menu
  // price.
  if (!price || (quantity <= 1 && !usesMenuPrice)) return []
  const ofEntries = description.reduce((sum, entry) => sum + (entry.totalPrice ?? 0), 0)
  // A negative price is limited to what remains after the entries. With a price of -10, a total
  // before of 50 and entries of 55, the result is max(-10, -5) = -5.
  const shown = price > 0 ? price : Math.max(price, totalPriceBefore - ofEntries)
  const text = `${texts('common.each', 'á')} ${formatPriceTwoDecimals(shown)}`
  return [{ text, textRaw: 'á', type: 'Info', format: 'bold' }]
}

const detailFields = [
  'quantity',
  'price',
  'totalVat',
  'vatCategoryId',
  'vatCategoryName',
  'vatReference',
  'vatRatePerMille',
] as const

function displayEntry(entry: ReceiptDescriptionLine, texts: Texts): ReceiptDisplayEntry {
  // Fields that are 0 or empty are left out. A category id of 0 is lost here too, but
  // groupVatByCategory puts 0 back as its default.
  const details = Object.fromEntries(detailFields.filter((key) => entry[key]).map((key) => [key, entry[key]]))
  const { text, indent } = entry
  switch (entry.type) {
    case 'Product': {
      const upgrade = entry.isAddon ? texts('utilityComponents.addons.upgradedTo', '') : ''
      return {
        text: [upgrade, displayName(entry, texts, true)].filter(Boolean).join(' '),
        textRaw: text,
        indent,
        ...details,
        productId: entry.productId,
        productIds: entry.productIds,
      }
    }
    case 'UnselectedOption': {
      // Raw and shown text are the same here, whereas a product keeps its stored text as the raw
      // one.
      const excluded = `- ${translatedName(entry, texts)} (${texts('common.excluded', 'fravalgt')})`
      return { text: excluded, textRaw: excluded, indent, ...details }
    }
    case 'ReturnableItem':
    case 'Discount':
    case 'Voucher':
      return { ...entry }
    default:
      // One entry of another type stops the mapping of all lines.
      throw new Error('ShouldNeverHappen')
  }
}

/** The totals of each VAT category, in the order in which the categories first appear. */
export function groupVatByCategory(views: readonly ReceiptLineView[]): VatSummaryEntry[] {
  const summary = new Map<string | number, VatSummaryEntry>()
  // A line with the menu price leaves its own VAT out and counts only its entries, so that the VAT
  // isn't added twice. Highlighted vouchers aren't part of the sum.
  const contributions = views.flatMap((view) => [...(view.usesMenuPrice ? [] : [view]), ...view.description])
  for (const { totalVat, vatCategoryId = 0, ...line } of contributions) {
    if (!totalVat) continue
    // Name, reference and rate come from the first contribution of a category; later ones only add
    // VAT. Contributions of 25 and 10 give a total of 35 and both amounts in the list.
    const entry = summary.get(vatCategoryId) ?? {
      vatCategoryId,
      vatCategoryName: line.vatCategoryName ?? '',
      vatReference: line.vatReference ?? '',
      vatRatePerMille: line.vatRatePerMille ?? 0,
      totalVat: 0,
      vats: [],
    }
    entry.totalVat += totalVat
    entry.vats.push({ totalVat })
    summary.set(vatCategoryId, entry)
  }
  return [...summary.values()]
}

const marked = (text: string, vatReference: string | undefined) =>
  vatReference ? `${text} (${vatReference})` : text

export const hasVatReferences = (lines: readonly ReceiptLineView[]): boolean =>
  lines.some((line) => line.vatReference || line.description?.some((entry) => entry.vatReference))

/** Adds the letters of the VAT rates to the names. The table below the lines explains the letters. */
export const withVatReferences = (lines: readonly ReceiptLineView[]): ReceiptLineView[] =>
  lines.map((line) => ({
    ...line,
    name: marked(line.name, line.vatReference),
    description: line.description?.map((entry) => ({
      ...entry,
      text: marked(entry.text, entry.vatReference),
    })),
  }))

export const receiptLineViews = Object.freeze({ mapReceiptLinesToViews, groupVatByCategory })
