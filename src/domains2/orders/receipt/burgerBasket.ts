/*
 * Turns the selections of a basket into display lines. Prices come from two runs over the whole
 * basket, without and with price rules, and are matched to the selections by position. Names,
 * sizes and parts come from generation 1 order lines that are built for each selection on its own,
 * reshaped so that group choices become parts, and then mapped to receipt lines. Surcharges and
 * removed ingredients are worked out by comparing those receipt lines with the catalog.
 */
import { formatPrice } from '@/domains2/libraries/Utils'
import { configurationOptions } from '@/domains2/orders/catalog/choices'
import { getTotalPrice } from '@/domains2/orders/pricing/totals'
import { mapToOrderLinesGen } from '@/domains2/orders/pricing/orderLines'
import { mapToReceiptLinesG1 } from './linesG1'
import { getProductBasePrices } from '@/domains2/orders/pricing/tilePrices'
import type {
  ConfigurationOption,
  OrderLine,
  OrderLineFields,
  OrderTag,
  Product,
  ProductCatalog,
  ProductConfiguration,
  ProductSelection,
  ReceiptLineG1,
} from '@/domains2/orders/types'

/** The basket of the burger chain: one line for each item, with added and removed ingredients. */

export interface BurgerBasketPart {
  /**
   * A choice from a group carries the group's name in front, such as "extras - bacon".
   */
  name: string
  quantity: number
  /** The surcharge, such as "(+5)". */
  addonPrice: string
  /** Names of ingredients that the customer removed. */
  leftOut: string[]
}

export interface BurgerBasketLine {
  selection: ProductSelection
  product: Product
  name: string
  quantity: number
  /** Price of one unit before discounts. */
  unitPrice: number
  /**
   * Total of this line with price rules switched off; discountedPrice is the same with them on.
   */
  basePrice: number
  discountedPrice: number
  /**
   * Lower case in brackets, such as "(stor)", or empty if the item has no menu size.
   */
  menuSize: string
  parts: BurgerBasketPart[]
  dealLabel: string
  isRemovable: boolean
  isEditable: boolean
}

interface BurgerBasket {
  selections: readonly ProductSelection[]
  catalog: ProductCatalog
  vouchers: string[]
  orderTags: readonly OrderTag[]
}

/**
 * The departmentId that makes a product count as a menu, with a size and included drinks.
 */
const MENUS = 2

export function burgerBasketLines(basket: BurgerBasket): BurgerBasketLine[] {
  const { selections, catalog } = basket
  // All selections go in together, because an offer such as two for one depends on the other
  // lines. With perLine the result has one total per selection, so its order must stay that of the
  // selections.
  const totals = (applyPriceRules: boolean) =>
    getTotalPrice(selections, catalog, { generation: 1, perLine: true, applyPriceRules })
  const [base, discounted] = [totals(false), totals(true)]
  return selections.map((selection, index) => {
    const product = catalog.getProduct(selection.productId, true)
    const receiptLines = receiptLinesOf(selection, basket)
    // Undefined if the selection gives no receipt line; the name then comes from the product, and
    // the size stays empty.
    const [first] = receiptLines
    const size = menuSize(first, catalog)
    const { isPrize, canBeRemovedFromBasket, editableOnCheckout } = product.options ?? {}
    // The unit price is the base price for the chosen size plus the modifier of that size: 100 +
    // 12 = 112 for a large menu.
    return {
      selection,
      product,
      name: first?.name ?? product.name ?? '',
      quantity: Math.trunc(selection.quantity ?? 0),
      unitPrice:
        getProductBasePrices(product, catalog, sizeIndex(product, selection)).basePrice +
        (size?.priceModifier?.value ?? 0),
      basePrice: base[index] ?? 0,
      discountedPrice: discounted[index] ?? 0,
      menuSize: size?.name ? `(${size.name.toLowerCase()})` : '',
      parts: partsOf(receiptLines, selection, catalog),
      dealLabel: dealLabel(product),
      isRemovable: !isPrize || Boolean(canBeRemovedFromBasket),
      // A prize is always a single unit.
      isEditable: editableOnCheckout !== false && !isPrize,
    }
  })
}

function receiptLinesOf(selection: ProductSelection, { catalog, vouchers, orderTags }: BurgerBasket) {
  const toLines = mapToOrderLinesGen(1)
  const lines = toLines(catalog, [selection], false, { vouchers }, orderTags) as OrderLine[]
  // Order discounts and the delivery fee aren't items.
  const items = lines.filter(({ type }) => type !== 'Discount' && type !== 'Delivery')
  return mapToReceiptLinesG1(items.map(withEveryChoice))
}

/** Receipts list some choices only in the description, which this basket doesn't show, so they are added as parts. */
function withEveryChoice(line: OrderLineFields): OrderLineFields {
  // Dissolves groups that sit directly under a product: their choices move up one level and take
  // the group's name. Other sub-lines stay as they are. The choices are copied, so the order lines
  // passed in keep their names.
  const subLines = (line.subLines ?? []).flatMap((subLine) =>
    line.type === 'Product' && subLine.type === 'Aggregation'
      ? (subLine.subLines ?? []).map((choice) => ({ ...choice, name: `${subLine.name} - ${choice.name}` }))
      : [subLine],
  )
  // A choice that the main price includes becomes an ordinary line at price 0, so it is listed,
  // but without a surcharge.
  const free = line.includedInMainPrice ? { includedInMainPrice: false, price: 0 } : {}
  return { ...line, ...free, subLines: subLines.map(withEveryChoice) }
}

/* ---------- Size of a menu ---------- */

const sizeQuestion = ({ departmentId, configurations }: Product): ProductConfiguration | undefined =>
  departmentId === MENUS
    ? configurations?.find((question) => question.options?.isSizeConfiguration)
    : undefined

/** Returns -1 if the product has only one size. */
function sizeIndex(product: Product, selection: ProductSelection): number {
  // Outside of menus there is no question, so no answer matches and the result is -1. A
  // selectedValue that isn't a number, such as the array of a checklist, gives -1 as well.
  const question = sizeQuestion(product)
  const answer = selection.configurations.find(({ configurationId }) => configurationId === question?.id)
  return typeof answer?.selectedValue === 'number' ? answer.selectedValue : -1
}

/**
 * Reads the size from the first configuration of the receipt line, so the size has to be the first
 * question of a menu.
 */
const menuSize = (
  first: ReceiptLineG1 | undefined,
  { productMap }: ProductCatalog,
): ConfigurationOption | undefined =>
  productMap[first?.absoluteRootProductId ?? '']?.departmentId === MENUS
    ? [first?.productConfigurations[0]?.selectedOption].flat()[0]
    : undefined

/* ---------- Choices and removed ingredients ---------- */

function partsOf(
  receiptLines: readonly ReceiptLineG1[],
  selection: ProductSelection,
  catalog: ProductCatalog,
): BurgerBasketPart[] {
  // The first receipt line is the item itself, which has no surcharge. It is dropped from the
  // parts unless ingredients were left out, since the basket line already shows its name.
  return receiptLines
    .filter(({ type }) => type === 'Product')
    .map((line) => ({
      name: line.name ?? '',
      quantity: line.quantity ?? 1,
      addonPrice: line === receiptLines[0] ? '' : addonPrice(line, selection, catalog),
      leftOut: leftOutOf(line, catalog),
    }))
    .filter((part, index) => index > 0 || part.name !== receiptLines[0]?.name || part.leftOut.length > 0)
}

const plus = (price: number) => (price ? `(+${formatPrice(price)})` : '')

/** For a more expensive drink in a menu, customers pay the difference to the included one. */
function addonPrice(
  line: ReceiptLineG1,
  selection: ProductSelection,
  { productMap }: ProductCatalog,
): string {
  const price = line.price ?? 0
  const root = productMap[line.rootProductId ?? '']
  // Also covers the included choices, whose price was set to 0 before.
  if (price <= 0) return ''
  if (root?.departmentId !== MENUS) return plus(price)
  const size = sizeIndex(root, selection)
  // The same drink can be offered for several sizes, so the group must match the size as well as
  // the product. With size -1, a group without a size condition doesn't match, and the full price
  // is shown.
  const group = root.groups?.find(
    ({ options, products }) =>
      options?.showIfConfigurationOptionSelected?.optionIndex === size &&
      products.some(({ id }) => id === line.productId),
  )
  if (!group) return plus(price)
  const included = group.options?.defaultSelected
  // No surcharge if the group names no included product or if the customer kept it.
  if (!included || included === line.productId) return ''
  const priceInGroup = (id?: string) => Number(productMap[id ?? '']?.getPriceInGroup()) || 0
  // A shake at 15 in place of an included cola at 8 gives "(+7)"; equal prices give an empty text.
  return plus(Math.abs(priceInGroup(line.productId) - priceInGroup(included)))
}

/** Default options that the customer removed. */
function leftOutOf(
  { productId, productConfigurations }: ReceiptLineG1,
  { productMap }: ProductCatalog,
): string[] {
  const question = productMap[productId ?? '']?.configurations?.find(
    ({ options }) => options?.defaultSelectedArray,
  )
  const answer = productConfigurations.find(({ name }) => name === question?.name)
  if (!question || !answer) return []
  // Both sides are compared by the same key. The id 0 is valid, which is why this uses ?? and not
  // ||.
  const idOf = (option: ConfigurationOption) => option.txtId ?? option.id ?? option.name
  // The answer may be one option, several or none; flat brings all three into one list.
  const chosen = new Set([answer.selectedOption ?? []].flat().map(idOf))
  return (configurationOptions(question) ?? [])
    .filter((option) => !chosen.has(idOf(option)))
    .map(({ name = '' }) => name.toLowerCase())
}

/* ---------- Offers ---------- */

const dealNames: Record<string, string> = {
  twoForOne: '2 for 1',
  simpleDiscountFixedAmount: 'deal',
  percentDiscount: 'deal',
  bulkDiscount: '2 for 20',
}

export function dealLabel({ discount, options }: Pick<Product, 'discount' | 'options'>): string {
  // A discount that needs no voucher decides the label before any prize does, and a type without a
  // name gives an empty text. Discounts with a voucher pattern and gift discounts fall through to
  // the prize check.
  if (discount && !discount.voucherPattern?.length && !discount.options?.giftDiscount) {
    return dealNames[discount.discountType] ?? ''
  }
  if (options?.isPrize?.fromGame) return 'præmie'
  return options?.isPrize?.fromPunchCard ? 'gratis' : ''
}
