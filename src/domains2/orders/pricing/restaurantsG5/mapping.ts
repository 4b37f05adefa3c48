/*
 * Builds the trees of order lines that the pricing steps work on. A selection becomes a product
 * line with data from the catalog; answered questions and chosen groups hang below it, and the
 * products in a group go through the same mapping one level deeper. The root's id and menu flag
 * pass down unchanged, while the depth decides which price counts. Lines are new for each call,
 * but the options of a product line are shared through a cache and must not be written to.
 * Point-of-sale amounts are added to the finished trees in place.
 */
import { v4 as randomUuid } from 'uuid'
import { hasSingleAppearanceGroup } from '@/domains2/libraries/Utils'
import { isScopeAllowed } from '@/domains2/orders/catalog/productDiscount'
import { vatRateService } from '@/domains2/orders/pricing/vat'
import type { Product, ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type {
  ConfigurationSelection,
  GroupNode,
  GroupSelection,
  NestedSelection,
  OrderLineG5,
  OrderLineOptionsG5,
  ProductConfiguration,
} from '@/domains2/orders/types'
import { configurationOptions } from '@/domains2/orders/catalog/choices'

/**
 * Both functions are taken from the service once, when the module loads, and serve all calls.
 */
const { calculateTotalVat, getPricelistVatRatePerMille } = vatRateService()

/** The VAT inside a price, at a rate per mille. */
export const vatOfGrossAmount = (ratePerMille: number | undefined, amount: number): number =>
  calculateTotalVat(amount, getPricelistVatRatePerMille(ratePerMille ?? 0) ?? 0, true)

/** What all lines of a basket item share. */
interface Tree {
  catalog: ProductCatalog
  rootProductId: string
  /**
   * Found for the root product, so a product inside a group carries the flag of its menu and not
   * one of its own.
   */
  isMenu: boolean
}

/** A name for records that have none: a prefix and the last digits of the id, without zeros. */
export const fallbackName = (prefix: string, id: string): string => prefix + id.slice(-8).replaceAll('0', '')

const lineOptions = new WeakMap<Product, OrderLineOptionsG5>()

/** Cached for each product, which is safe because catalog objects never change. */
export const lineOptionsOf = (product: Product): OrderLineOptionsG5 => {
  let options = lineOptions.get(product)
  if (!options) {
    const { foreignIds, foreignNames, overrides, priceStructure } = product
    // The keys after the spread win over keys of the same name in product.options, even when they
    // are undefined. Each line of the product points to this one object, so a change through one
    // line would show on the others.
    options = {
      ...product.options,
      foreignIds: foreignIds ?? undefined,
      foreignNames,
      overrides,
      priceStructure,
    }
    lineOptions.set(product, options)
  }
  return options
}

/** Below the top level, products have their price for groups, if there is one. */
export const unitPriceOf = (product: Product, depth: number): number | undefined =>
  (depth > 0 && product.priceStructure?.priceInGroup) || product.price || undefined

const accountingOf = ({ options }: Product): unknown => {
  const accounting = options?.accounting
  // typeof null is 'object' as well, which is why Object.keys needs the fallback. An empty object
  // counts as no accounting.
  const isEmpty = typeof accounting === 'object' && !Object.keys(accounting ?? {}).length
  return accounting && !isEmpty ? accounting : undefined
}

export const createProductLineG5 = (
  product: Product,
  selection: NestedSelection,
  depth: number,
  tree: Tree,
): OrderLineG5 => {
  const { discount, vatCategoryId, vatCategoryName, vatRatePerMille } = product
  // With a price of 25 and a priceInGroup of 10, the product costs 25 at depth 0 and 10 inside a
  // group.
  const price = unitPriceOf(product, depth)
  const quantity = selection.quantity ?? 1
  // unitPriceOf gives undefined for a product that costs 0. Multiplying that would make the total
  // NaN, so it is set to 0 here.
  const totalPrice = price ? price * quantity : 0
  // The virtualId is new for each line, so two basket items of the same product stay apart. Family
  // discounts rely on this when they merge units again.
  const line: OrderLineG5 = {
    type: 'Product',
    virtualId: randomUuid(),
    productId: product.id,
    name: product.name || fallbackName('product', product.id),
    rootProductId: tree.rootProductId,
    productSelectionId: selection.productSelectionId,
    category: selection.category ?? null,
    isMenu: tree.isMenu,
    quantity,
    price,
    totalPrice,
    options: lineOptionsOf(product),
    unitType: product.unit,
    accounting: accountingOf(product),
    discount: discount && isScopeAllowed(discount, tree.isMenu) ? discount : undefined,
    applicableDiscounts: product.applicableDiscounts,
    vatRatePerMille,
    totalVat: vatOfGrossAmount(vatRatePerMille, totalPrice),
    generation: 5,
    subLines: [],
    // Set at the end of pricing. Declaring them here keeps all lines in one shape, which engines handle faster.
    totalPriceAccum: undefined,
    totalPriceBeforeAccum: undefined,
    aggregatedQuantity: undefined,
  }
  if (vatCategoryId) line.vatCategoryId = vatCategoryId
  if (vatCategoryName) line.vatCategoryName = vatCategoryName
  return line
}

/** Splits the options of a question into those chosen and the others. */
export const splitOptions = (question: ProductConfiguration, { selectedValue }: ConfigurationSelection) => {
  // The answer may be one value or a list, as text or as numbers: '1' and [1] both choose the
  // second option. Null or undefined chooses none.
  const chosen = new Set([selectedValue ?? []].flat().map(Number))
  const selectedOptions: NonNullable<OrderLineG5['selectedOptions']> = []
  const unselectedOptions: NonNullable<OrderLineG5['unselectedOptions']> = []
  // Options are copied, so that adding fields to them doesn't reach the catalog. Those not chosen
  // also get their index and question id, because their position in the shorter list no longer
  // tells which option they were.
  configurationOptions(question)?.forEach((option, optionIndex) => {
    if (chosen.has(optionIndex)) selectedOptions.push({ ...option })
    else unselectedOptions.push({ ...option, optionIndex, configId: question.id })
  })
  return { selectedOptions, unselectedOptions }
}

/**
 * An answer has no price, quantity or productId of its own; the chosen options are kept as data on
 * the line.
 */
export const createConfigLineG5 = (
  question: ProductConfiguration,
  answer: ConfigurationSelection,
): OrderLineG5 => ({
  type: 'Config',
  virtualId: randomUuid(),
  name: question.name || fallbackName('config', question.id),
  options: (question.options ?? undefined) as OrderLineOptionsG5 | undefined,
  ...splitOptions(question, answer),
  subLines: [],
  generation: 5,
})

/** The price of a group's default choice: the named one, else its first product. */
export const defaultGroupPrices = (product: Product, groupId: string): number => {
  const group = product.groups?.find(({ id }) => id === groupId)
  const choice = group?.products.find(({ id }) => id === group.options?.defaultSelected) ?? group?.products[0]
  // A price of 0 or none for groups falls back to the normal price. A group without products, or
  // an unknown group id, gives 0.
  return choice?.priceStructure?.priceInGroup || choice?.price || 0
}

/**
 * A group with neither name nor description whose id ends in 00a0b012 is called 'Groupab12'.
 */
export const groupNameOf = (group: GroupNode): string =>
  group.name || group.description || fallbackName('Group', group.id)

export const createGroupLineG5 = (
  product: Product,
  chosen: GroupSelection,
  depth: number,
  tree: Tree,
): OrderLineG5 => {
  const group = product.getGroup(chosen.groupId)
  // The group's includedInMenuPrice only decides whether a price is included; the amount comes
  // from the default choice. A value of 1 with a default choice at 12 puts 12 on the line, and the
  // family surcharge later subtracts that 12. If the default choice costs nothing, the group's
  // options stay as they are.
  const defaultPrice = group.options?.includedInMenuPrice ? defaultGroupPrices(product, group.id) : 0
  return {
    type: 'Aggregation',
    virtualId: randomUuid(),
    name: groupNameOf(group),
    options: defaultPrice
      ? { ...group.options, includedInMenuPrice: defaultPrice }
      : (group.options ?? undefined),
    subLines: (chosen.selectedProducts ?? []).flatMap((entry) =>
      mapNestedSelection(typeof entry === 'string' ? { productId: entry } : entry, depth + 1, tree),
    ),
    generation: 5,
    _source: { entity: 'group', id: group.id },
    totalPriceAccum: undefined,
    totalPriceBeforeAccum: undefined,
  }
}

/**
 * Maps one product and comes back through createGroupLineG5 for the products in its groups, so the
 * depth of the tree follows the selection.
 */
const mapNestedSelection = (
  selection: NestedSelection,
  depth: number,
  { catalog, ...root }: Omit<Tree, 'isMenu'> & { isMenu?: boolean },
): OrderLineG5[] => {
  const product = catalog.getProduct(selection.productId, true)
  // Returning here also drops any answers and groups selected under this choice.
  if (product.options?.isNoThanks) return []
  // The flag is missing only at the root. A false handed down must be kept, which || would not do:
  // it would judge a product in a group by its own groups.
  const tree: Tree = { catalog, ...root, isMenu: root.isMenu ?? hasSingleAppearanceGroup(product) }
  const line = createProductLineG5(product, selection, depth, tree)
  // Answers go in before groups, so they precede the choices among the sub-lines.
  for (const answer of selection.configurations ?? []) {
    line.subLines.push(createConfigLineG5(product.getConfig(answer.configurationId), answer))
  }
  for (const chosen of selection.groups ?? []) {
    line.subLines.push(createGroupLineG5(product, chosen, depth, tree))
  }
  return [line]
}

/** One basket item as a tree of lines. A "No thanks" choice gives no line. */
export const mapSelectionToLinesG5 = (selection: NestedSelection, catalog: ProductCatalog): OrderLineG5[] =>
  mapNestedSelection(selection, 0, { catalog, rootProductId: selection.productId })

/** The amount that the point of sale adds to a product, such as a deposit. */
export const posInclRule = (line: OrderLineG5) =>
  line.options?.foreignIds?.onlinePosRules?.cart?.find(({ inclPrice }) => Number(inclPrice))

/** Gives each product its point-of-sale amount as a sub-line. */
export const withPosInclPrices = (lines: OrderLineG5[]): OrderLineG5[] => {
  for (const line of lines) {
    // Sub-lines are visited before the new one is added, so the added line isn't visited itself.
    // Running this twice on the same tree would add the amounts twice.
    withPosInclPrices(line.subLines)
    // The first rule with an inclPrice other than 0 counts. '0' and text that isn't a number are
    // passed over, while '2.5' is added as 2.5.
    const rule = line.type === 'Product' ? posInclRule(line) : undefined
    if (!rule) continue
    const price = Number(rule.inclPrice)
    const { vatRatePerMille, vatCategoryId, vatCategoryName } = line
    // The amount takes the VAT rate and category of the product above it. The line has no
    // productId, so totalWithProductsBelow leaves it out.
    line.subLines.push({
      type: 'Product',
      name: rule.name ?? '',
      quantity: 1,
      price,
      totalPrice: price,
      totalPriceAccum: 0,
      subLines: [],
      generation: '',
      vatRatePerMille,
      vatCategoryId,
      vatCategoryName,
      totalVat: vatOfGrossAmount(vatRatePerMille, price),
    })
  }
  return lines
}
