/*
 * Rewrites receipt texts in two steps. The selections are first paired with their catalog groups,
 * through `choicesOf` for a plain product or `menuChoices` for a menu. `describeChoices` then
 * spends each group's free quantity on the chosen products in order and edits the matching texts
 * in place. An edited text no longer equals the product's name, so a later entry for the same
 * product takes the next matching text.
 */
import type { CatalogProductGroup, Product, ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type { GroupSelection, NestedSelection } from '@/domains2/orders/types'
import { formatPriceZeroWithTotalPriceAndQuantity } from './priceTexts'

export interface DescribedLine {
  description?: { text: string }[] | '' | null
}

/**
 * The order of `chosen` matters: the first entries get the free units.
 */
interface Choices {
  group: CatalogProductGroup
  chosen: { productId: string; quantity: number }[]
}

/**
 * Tells in a receipt line which units of its groups are included in the price and what the others cost.
 * Changes the texts of the line itself and returns it.
 */
export const describeGroupSelections = <L extends DescribedLine>(
  catalog: ProductCatalog,
  selection: NestedSelection,
  line: L,
  excludedWords: readonly string[] = ['fravalgt'],
  isMenu = false,
): L => {
  const product = catalog.getProduct(selection.productId)
  const lists = isMenu ? menuChoices(product, selection) : choicesOf(product, selection.groups)
  // With a missing, null or empty description the edits have no text to work on, and the line
  // stays as it was.
  for (const choices of lists) describeChoices(catalog, choices, line.description || [], excludedWords)
  return line
}

const choicesOf = (product: Product, selections: readonly GroupSelection[] = []): Choices[] =>
  selections.flatMap(({ groupId, selectedProducts }) => {
    const chosen = selectedProducts.map((entry) =>
      typeof entry === 'string'
        ? { productId: entry, quantity: 1 }
        : { productId: entry.productId, quantity: entry.quantity ?? 1 },
    )
    // If no group has the selected id, the group that contains the first chosen product is used.
    // Selections without a group or without products are dropped.
    const group =
      product.groups?.find(({ id }) => id === groupId) ??
      product.groups?.find(({ products }) => products.some(({ id }) => id === chosen[0]?.productId))
    return group && chosen.length ? [{ group, chosen }] : []
  })

/** A menu's items stand in its "single" groups; their own groups hold the choices. */
const menuChoices = (menu: Product, selection: NestedSelection): Choices[] =>
  (menu.groups ?? [])
    .filter(({ appearance }) => appearance === 'single')
    .flatMap(({ id, products: [item] }) => {
      // A plain string holds no nested groups, so such an item has nothing to describe.
      const chosen = selection.groups?.find(({ groupId }) => groupId === id)?.selectedProducts[0]
      if (!item || !chosen || typeof chosen === 'string') return []
      return choicesOf(item, chosen.groups).filter(({ group }) => (group.options?.freeQuantity ?? 0) > 0)
    })

const describeChoices = (
  catalog: ProductCatalog,
  { group, chosen }: Choices,
  lines: { text: string }[],
  excludedWords: readonly string[],
): void => {
  // The price of the group's default product counts as paid already: with a default of 5 and a
  // chosen product of 8, each charged unit costs 3. Without a default the full group price is
  // charged.
  const includedPrice = priceInGroup(group.products.find(({ id }) => id === group.options?.defaultSelected))
  // This quantity is shared by the whole group. With 2 free units, one A and three B, A takes one,
  // B takes the other, and two B are charged.
  let free = group.options?.freeQuantity ?? 0

  for (const { productId, quantity } of chosen) {
    const product = catalog.getProduct(productId)
    const included = Math.min(free, quantity)
    const charged = quantity - included
    free -= included

    // An empty price text leaves the line unchanged, yet the units have already used up free
    // quantity above.
    const price = priceText(product, priceInGroup(product) - includedPrice, charged)
    if (!price) continue
    const line = lines.find(
      ({ text }) => names(text, product.name) && !excludedWords.some((word) => text.includes(word)),
    )
    if (!line) continue
    // Two charged units at 3 each, after one free, give "B (inkluderet)" and on the next line "2 x
    // B (+6,00)".
    if (!included) line.text = `${line.text} ${price}`
    else line.text = `${product.name} (inkluderet)${charged ? `\n${charged} x ${product.name} ${price}` : ''}`
  }
}

/** Compares whole names, so that "2 x Cola Zero" doesn't match "Cola". */
const names = (text: string, name = ''): boolean => text.replace(/^\s*\d+ x /, '').trim() === name.trim()

/**
 * A missing product, or a price that is no number, counts as 0.
 */
const priceInGroup = (product?: Product): number => Number(product?.getPriceInGroup()) || 0

const priceText = (product: Product, unitPrice: number, charged: number): string => {
  // Takes the first rule with a price other than zero. Its surcharge is told even when the product
  // costs no more than the default.
  const rule = product.foreignIds?.onlinePosRules?.cart?.find(({ inclPrice }) => inclPrice)
  const surcharge = rule
    ? `\n+${formatPriceZeroWithTotalPriceAndQuantity(rule.inclPrice)} (${rule.name ?? ''})`
    : ''
  return unitPrice > 0
    ? `(+${formatPriceZeroWithTotalPriceAndQuantity(unitPrice * charged)})${surcharge}`
    : surcharge
}
