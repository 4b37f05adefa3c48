/*
 * Turns one selection into an order line, with its group choices and configuration answers below
 * or beside the main product. A nested choice goes through the same mapping again, with group
 * prices switched on. The result of mapping a selection has at most one line: a single line is
 * returned as it is, and several are wrapped in an aggregation. The catalog supplies names, prices
 * and units; the selection supplies just ids, quantities and answers.
 */
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { checkTypesOrFail as types } from '@/domains2/libraries/assertions'

import { configurationOptions } from '@/domains2/orders/catalog/choices'

import { readDecimal } from '@/domains2/libraries/money'

import { OrderLine, OrderLineType } from './OrderLine'
import type { Product, ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type {
  ConfigurationOption,
  ConfigurationSelection,
  GroupNode,
  GroupSelection,
  NestedSelection,
  OrderLineFields,
  ProductConfiguration,
  SelectedProduct,
} from '@/domains2/orders/types'

export interface LineContext {
  catalog: ProductCatalog
  includeInactive?: boolean
  /** The selection is a choice in a group, where products may have another price. */
  useGroupPrice?: boolean
  /**
   * The context is copied into nested selections, so this stays the id of the outermost product.
   */
  rootProductId?: string
}

/* ---------- Answers to configuration questions ---------- */

const optionById = (
  { id: productId }: Product,
  question: ProductConfiguration,
  selectedValue: unknown,
): ConfigurationOption => {
  const options = configurationOptions(question)
  types.array.of.object.orFail(options, 'configurations.options')
  // A missing answer counts as id 0. This is how an unanswered switch finds the option to show.
  const id = parseInt(String(selectedValue ?? 0), 10)
  // Matches by id, not by position, and an unknown id is an error rather than an empty line.
  const option = (options as ConfigurationOption[]).find((entry) => entry.id === id)
  if (!option) throw AppErrors.ConfigurationGroupNotFoundError().addData({ productId, option: id })
  return option
}

/** The options that an answer names, for their price modifiers. */
const selectedOptions = (question: ProductConfiguration, { selectedValue }: ConfigurationSelection) => {
  const options = configurationOptions(question)
  if (selectedValue === undefined || selectedValue === null || !options) return undefined
  // Here the answer holds positions: [0, 2] picks the first and the third option. The options are
  // copied so that the line doesn't share objects with the catalog.
  if (Array.isArray(selectedValue)) {
    return options.filter((_, index) => selectedValue.includes(index)).map((option) => ({ ...option }))
  }
  const option = options[Number(selectedValue)]
  return option && { ...option }
}

const isOneOfOptions = (question: ProductConfiguration) =>
  question.appearance === 'switches' ||
  question.appearance === 'radiobuttons' ||
  question.appearance === 'dropdown'

const configurationLine = (product: Product, answer: ConfigurationSelection): OrderLine[] => {
  const question = product.getConfig(answer.configurationId)
  const { name = '', appearance } = question
  const { selectedValue } = answer
  // The default covers appearances whose answers are positions. Questions with one option out of
  // several pass in the option they looked up by id.
  const line = (text: string, selectedOption = selectedOptions(question, answer)) => [
    new OrderLine({ type: OrderLineType.Config, name: text, selectedOption }),
  ]

  if (isOneOfOptions(question)) {
    const isAnswered = selectedValue !== undefined && selectedValue !== null
    // An unanswered switch still gets a line, showing its option with id 0. Unanswered radio
    // buttons and dropdowns give none.
    if (appearance !== 'switches' && !isAnswered) return []
    // Look the option up once, so that name and surcharge belong together: an option's id may differ from its index.
    const option = optionById(product, question, selectedValue)
    // Passing undefined triggers the default, which is undefined too for a missing answer, so an
    // unanswered switch adds no surcharge.
    return line(`${name}: ${option.name ?? ''}`, isAnswered ? { ...option } : undefined)
  }
  if (appearance === 'textarea') return line(`${name}: ${String(selectedValue ?? '')}`)
  // The line carries just the question's name. What was ticked is in the selected options, where
  // an empty list means nothing was.
  if (appearance === 'checklist') return line(name)
  if (appearance === 'checkbox')
    return configurationOptions(question)?.length || selectedValue ? line(name) : []
  throw AppErrors.CodingError('Unknown configuration appearance').addData('appearance', appearance)
}

/* ---------- Choices in groups ---------- */

const isNested = (entry: SelectedProduct): entry is NestedSelection =>
  typeof entry === 'object' && Boolean(entry.groups?.length || entry.configurations?.length)

/** A price set by this group comes before the price that the product has in all groups. */
const priceInGroup = (product: Product, group: GroupNode): number | undefined => {
  // Checked first, so a product that isn't set up for groups stops the mapping instead of being
  // sold without a price.
  if (!product.priceStructure) {
    throw AppErrors.CodingError('A product without price structure cannot be chosen in a group').addData(
      'productId',
      product.id,
    )
  }
  const entry = group.products?.find(({ id_ref }) => id_ref === product.id)
  const listed = readDecimal(entry?.productPriceInGroup)
  // Only an unreadable price falls back to the general one. A listed price of 0 is a real price
  // and is kept.
  return Number.isNaN(listed) ? (product.priceStructure.priceInGroup ?? undefined) : listed
}

/** A line whose units are only partly free is split in two. */
const withFreeUnits = (line: OrderLineFields, units: number, free: number): OrderLineFields[] => {
  // With 5 units and 2 free, the result is an included line of 2 and a paid line of 3. The free
  // number may be negative here, because the caller keeps subtracting after it is used up.
  if (free <= 0) return [line]
  if (units <= free) return [{ ...line, includedInMainPrice: true }]
  return [
    { ...line, includedInMainPrice: true, quantity: free },
    { ...line, quantity: units - free },
  ]
}

const choiceLine = (
  entry: SelectedProduct,
  group: GroupNode,
  product: Product,
  selection: NestedSelection,
  { catalog }: LineContext,
): OrderLineFields => {
  // A choice is either a bare product id or an object that may bring its own quantity.
  const { productId, quantity } =
    typeof entry === 'string' ? { productId: entry, quantity: undefined } : entry
  types.string.orFail(productId, 'productId')
  const choice = catalog.getProduct(productId)
  // Looked up before the free case below, so a choice without a price structure fails even in a
  // group where everything is free.
  const price = priceInGroup(choice, group)
  const line = { productId: choice.id, rootProductId: product.id, name: choice.name ?? '' }
  const { freeQuantity, maxQuantity } = group.options ?? {}
  // If all the choices that the group allows are free, there is nothing to charge, and the choice
  // becomes a configuration line without a price.
  if (freeQuantity && freeQuantity === maxQuantity) return { ...line, type: OrderLineType.Config, quantity }
  return {
    ...line,
    type: OrderLineType.Product,
    options: group.options,
    price,
    unitType: choice.unit || group.unit || product.unit,
    ean: group.ean || choice.ean,
    plu: group.plu || choice.plu,
    quantity: quantity ?? selection.quantity,
  }
}

const choiceLines = (
  group: GroupNode,
  { selectedProducts }: GroupSelection,
  product: Product,
  selection: NestedSelection,
  context: LineContext,
): OrderLine[] => {
  // The list must hold either ids or objects throughout; a mixture is refused.
  const areTexts = types.array.of.string(selectedProducts)
  if (!areTexts && !types.array.of.object(selectedProducts)) {
    throw AppErrors.CodingError('Expected array of numbers or objects').addData(
      'selectedProducts',
      selectedProducts,
    )
  }
  const { countPerAmount = false, freeQuantity } = group.options ?? {}
  // With countPerAmount the free number grows with the order: 1 free unit and a selection of 3
  // give 3 free units.
  const perAmount = countPerAmount && selection.quantity ? selection.quantity : 1
  let free = freeQuantity ? parseInt(String(freeQuantity), 10) * perAmount : 0

  return selectedProducts.flatMap((entry) => {
    if (isNested(entry)) {
      // A nested choice without a quantity takes that of the surrounding selection.
      const nested = { ...entry, quantity: entry.quantity ?? selection.quantity }
      // Inactive products are refused inside groups, even if the outer selection allows them.
      // Nested choices return here and don't use up free units.
      return mapSelectionToLinesG1(nested, { ...context, includeInactive: false, useGroupPrice: true }).slice(
        0,
        1,
      )
    }
    const line = choiceLine(entry, group, product, selection, context)
    if (line.type === OrderLineType.Config) return new OrderLine(line)
    // Without countPerAmount a choice uses up one free unit, whatever its quantity.
    const units = countPerAmount ? (line.quantity ?? 0) : 1
    const lines = withFreeUnits(line, units, free).map((fields) => new OrderLine(fields))
    // Free units go to the choices in the order they were selected. With 2 free and three single
    // choices, the first two are included and the third is paid.
    free -= units
    return lines
  })
}

/** One line for what was chosen in a group: the choice itself, or a node that holds several. */
const groupLine = (
  product: Product,
  chosen: GroupSelection,
  selection: NestedSelection,
  context: LineContext,
): OrderLine[] => {
  const group = product.getGroup(chosen.groupId)
  const lines = choiceLines(group, chosen, product, selection, context)
  const [first] = lines
  // Nothing was chosen in the group, so it leaves no empty container behind.
  if (!first) return []
  const groupName = group.name ?? ''
  // A single choice needs no container. The group's name is put in front of it if there was
  // something to choose from, as in "Side dish - Salad".
  if (lines.length === 1 && !product.options?.noMainProduct) {
    if ((group.products?.length ?? 0) > 1 && groupName.trim()) first.name = `${groupName} - ${first.name}`
    return [first]
  }
  if (first.type !== 'Config' && first.type !== 'Product' && first.type !== 'Aggregation') {
    throw AppErrors.CodingError('Should not happen')
  }
  // The first line decides the type of the container, so a group of free choices becomes a
  // configuration that holds configurations.
  const type = first.type === OrderLineType.Config ? OrderLineType.Config : OrderLineType.Aggregation
  return [new OrderLine({ name: groupName, type, rootProductId: product.id, subLines: lines })]
}

/* ---------- One selection ---------- */

/** The product that carries the price: the selection's own, one chosen in a group, or none. */
const mainProduct = (
  product: Product,
  selection: NestedSelection,
  catalog: ProductCatalog,
): Product | undefined => {
  // With a group named here, the price comes from the product chosen in that group, and exactly
  // one choice is required.
  const groupId = product.options?.mainProductFromGroupId
  if (!groupId) return product.options?.noMainProduct ? undefined : product
  if (!selection.groups) throw AppErrors.MainProductMissingError().addData('rootProduct', product.id)
  const selected = selection.groups.find((group) => group.groupId === groupId)?.selectedProducts
  const only = selected?.length === 1 ? selected[0] : undefined
  if (!only) throw AppErrors.CodingError().addData('selectedProducts', selected)
  return catalog.getProduct(only)
}

export const mapSelectionToLinesG1 = (selection: NestedSelection, context: LineContext): OrderLine[] => {
  const { catalog, includeInactive = false, useGroupPrice = false, rootProductId } = context
  const product = catalog.getProduct(selection.productId, includeInactive)
  const { quantity, addedByGame, voucherId } = selection

  // The group that supplies the main product is left out, or that product would appear a second
  // time as a choice.
  const chosenGroups = (selection.groups ?? []).filter(
    ({ groupId }) => groupId !== product.options?.mainProductFromGroupId,
  )
  const linesOfGroups = (inMainLine: boolean) =>
    chosenGroups
      .filter(({ groupId }) => Boolean(product.getGroup(groupId).options?.useInGroupOnly) === inMainLine)
      .flatMap((chosen) => groupLine(product, chosen, selection, context))
  const inGroupLines = linesOfGroups(true)
  const siblingLines = linesOfGroups(false)
  const configurationLines = (selection.configurations ?? []).flatMap((answer) =>
    configurationLine(product, answer),
  )

  const lines: OrderLine[] = []
  // The main product supplies name, codes, unit and price, while options and discount come from
  // the selected product. In a group the group price is used, and the main line gets no discount.
  const main = mainProduct(product, selection, catalog)
  if (main) {
    types.string.orFail(main.unit, 'unitType')
    lines.push(
      new OrderLine({
        type: OrderLineType.Product,
        productId: main.id,
        rootProductId,
        quantity,
        discount: useGroupPrice ? undefined : product.discount,
        voucherId,
        name: main.name ?? '',
        options: product.options,
        ean: main.ean,
        plu: main.plu,
        addedByGame,
        price: useGroupPrice ? (main.priceStructure?.priceInGroup ?? undefined) : main.price,
        unitType: main.unit,
        subLines: [...configurationLines, ...inGroupLines],
      }),
    )
  }
  // A container whose group has no name is replaced by its sub lines, so that no blank level
  // appears.
  for (const line of siblingLines) lines.push(...(line.name ? [line] : line.subLines))

  // One line stands by itself, but a product with noMainProduct is wrapped even around a single
  // line, as its own name would otherwise be lost. An empty result stays empty.
  if (lines.length < 2 && !(product.options?.noMainProduct && lines.length)) return lines
  return [
    new OrderLine({
      type: OrderLineType.Aggregation,
      name: product.name ?? '',
      discount: product.discount,
      quantity,
      options: product.options,
      addedByGame,
      rootProductId: rootProductId ?? product.id,
      // If there is a main line, it already holds the answers. Adding them here would charge them twice.
      subLines: main ? lines : [...lines, ...configurationLines],
    }),
  ]
}
