/*
 * Answers questions about products and selections for ordering again, for add-on lists and for
 * price tiles. Prices come by two routes: `getProductPriceMap` uses a product's own price or else
 * the order line of a given selection, while `getProductBasePrices` adds up the default choices of
 * a menu. The upsell part differs from the rest in that it writes its result onto the catalog
 * groups it is given. The two frozen helper objects at the end of their sections bundle functions
 * for callers.
 */
import { attributionEventTokens } from '@/config/env'
import { productHasSingleAppearanceGroup } from '@/domains2/libraries/Utils'
import { isNumber, readDecimal } from '@/domains2/libraries/money'
import { canBePickedUp } from './pickup/rules'
import { ProductSelection } from './ProductSelection'
import type { CatalogProductGroup, Product, ProductCatalog } from './catalog/ProductCatalog'
import type {
  NestedSelection,
  OrderLineG5,
  PickupDateTimeRule,
  PricePair,
  ProductConfiguration,
  ProductDiscount,
} from './types'

/* ---------- "No thanks" ---------- */

/** Stands at the end of add-on lists. */
export const NO_THANKS_PRODUCT = Object.freeze({
  id: '999999',
  name: 'No thanks',
  imageLinks: ['123T144/nej-tak-v1-cropped.png', '123T144/nej-tak-v1-cropped_thumb.png'],
})

/**
 * An undefined `isActive` counts as active here. The mark is the option `isNoThanks`, which the
 * constant above doesn't carry, so this recognises catalog products and not that constant.
 */
export const isNoThanksProduct = ({
  id,
  isActive,
  options,
}: Pick<Partial<Product>, 'id' | 'isActive' | 'options'>): boolean =>
  Boolean(id && isActive !== false && options?.isNoThanks)

export const findNoThanksProduct = ({
  products,
}: Pick<CatalogProductGroup, 'products'>): Product | undefined => products.find(isNoThanksProduct)

/* ---------- Ordering again ---------- */

type PickupQuestion = Parameters<typeof canBePickedUp>[0]

/** The selections that can still be picked up on a date, with everything chosen in them. */
export const getSelectionsPickableOnDate = <S extends NestedSelection>({
  productSelections,
  productCatalog,
  date,
  tenantData,
  pickupDateTimeRules,
  shopId,
}: {
  productSelections: readonly S[]
  productCatalog: ProductCatalog
  date: PickupQuestion['boxDate']
  tenantData: PickupQuestion['tenantData']
  pickupDateTimeRules: PickupDateTimeRule[]
  shopId?: string | null
}): S[] => {
  // Asks about one selection at a time, so that the answer for one can't depend on the others in
  // the list.
  const isPickable = (selection: NestedSelection) =>
    canBePickedUp({
      boxDate: date,
      productSelections: [selection],
      tenantData,
      pickupDateTimeRules,
      shopId,
      includeDisabled: true,
      productCatalog,
    })
  // Each product chosen in the selection's groups is looked up in the catalog and judged as a
  // fresh selection of its own, then the selection itself is judged. With nothing chosen, `every`
  // is true and the last check decides.
  const isWhollyPickable = (selection: S) =>
    (selection.groups ?? [])
      .flatMap(({ selectedProducts }) => selectedProducts ?? [])
      .every((chosen) => isPickable(ProductSelection.createFromProduct(productCatalog.getProduct(chosen)))) &&
    isPickable(selection)

  // The `try` sits inside the filter so that an error drops one selection. The kept ones are the
  // same objects in their old order.
  return productSelections.filter((selection) => {
    try {
      return isWhollyPickable(selection)
    } catch {
      // A product that left the catalog, or a rule that can't be read, is no reason to lose the others.
      return false
    }
  })
}

/** Every product id found anywhere in a value, the first occurrence of each. */
export const collectProductIds = (value: unknown): string[] => {
  // A Set keeps insertion order, which puts an object's own id before the ids nested in it.
  // Visited objects aren't remembered, so the value must be free of cycles.
  const ids = new Set<string>()
  const collect = (inner: unknown): void => {
    if (typeof inner !== 'object' || inner === null) return
    const { productId } = inner as { productId?: unknown }
    if (!Array.isArray(inner) && typeof productId === 'string') ids.add(productId)
    Object.values(inner).forEach(collect)
  }
  collect(value)
  return [...ids]
}

/* ---------- Upsell products of a group ---------- */

export interface UpsellPlace {
  catalog: ProductCatalog
  canBePickedUp: (product: Product) => boolean
  /** The newer design of add-ons needs no "No thanks" tile. */
  hasNewAddonsDesign: boolean
}

/**
 * The catalog is asked only if the group has a `productId`.
 */
const isNestedMenu = ({ productId }: CatalogProductGroup, { catalog }: UpsellPlace): boolean =>
  Boolean(productId) && productHasSingleAppearanceGroup(catalog, productId as string)

const differentiateGroup = (
  group: CatalogProductGroup,
  { canBePickedUp: isPickable, hasNewAddonsDesign }: UpsellPlace,
): void => {
  // The mark is stored per group id, so one product can be an upsell in one group and an ordinary
  // choice in another.
  const isUpsell = ({ productGroupDetails }: Product) =>
    Boolean(productGroupDetails?.[group.id]?.additionalDetails?.upsellProduct)
  // This looks at the unfiltered products: a group whose upsell products can't be picked up now is
  // still split, with an empty upsell list.
  if (group.options?.groupType === 'addons' || !group.products.some(isUpsell)) return

  const offered = group.products.filter(
    (product) => product.isActive && isPickable(product) && !isNoThanksProduct(product),
  )
  const upsell = offered.filter(isUpsell)
  const others = offered.filter((product) => !isUpsell(product))
  // `list` is one of the two arrays, not a copy, so the push below changes what is stored. With
  // big as upsell and small as the other, the tile follows big; without an offered upsell it
  // follows small. If both lists are empty, no tile is added.
  const list = upsell.length ? upsell : others
  if (list.length && !hasNewAddonsDesign) list.push(NO_THANKS_PRODUCT as unknown as Product)
  // The spread copies the group's fields and replaces `products` in the copy; the group's own
  // product list stays as it was.
  group.differentiatedGroup = { ...group, products: { upsell, default: others } }
}

/** Splits the groups of a product that hold upsell products; the result is `differentiatedGroup` on each. */
export const differentiateUpsellGroups = (product: Pick<Product, 'groups'>, place: UpsellPlace): void => {
  for (const group of product.groups ?? []) {
    // A group that is a nested menu isn't split itself. If it holds exactly one product, the
    // groups of that product are handled instead; with none or several it is left alone.
    if (!isNestedMenu(group, place)) differentiateGroup(group, place)
    else if (group.products.length === 1) differentiateUpsellGroups(group.products[0] as Product, place)
  }
}

/* ---------- Prices of product tiles ---------- */

/** What a discount takes off an amount. */
const discountOf = (discount: ProductDiscount | null | undefined, amount: number): number => {
  // A value that doesn't read as a number takes nothing off, and neither does an unknown discount
  // type. Ten percent of 50 gives 5; a fixed amount is returned without comparing it to the price,
  // which is left to the caller.
  const value = readDecimal(discount?.discountValue)
  if (!isNumber(value)) return 0
  if (discount?.discountType === 'simpleDiscountFixedAmount') return value
  return discount?.discountType === 'percentDiscount' ? (amount * value) / 100 : 0
}

const priceOfSelection = (product: Product, lines: readonly OrderLineG5[]): PricePair => {
  const line = lines.find(({ productId }) => productId === product.id)
  // Failing loudly keeps a menu without a selection from showing up with a price of 0.
  if (!line) throw new Error(`No selection gives a price for product ${product.id}`)
  const discountPrice = line.totalPriceAccum ?? 0
  // If the line has no total before discounts, both prices are the same.
  return { basePrice: line.totalPriceBeforeAccum ?? discountPrice, discountPrice }
}

/** Regular price and price after discount by product id; menus take theirs from the given selections. */
export const getProductPriceMap = (
  products: readonly Product[],
  selections: readonly NestedSelection[],
  catalog: ProductCatalog,
  excludedFamilyDiscountTypes: readonly string[] = ['familyDiscount'],
): Record<string, PricePair> => {
  // The lines are worked out once for all products, before the loop that looks them up.
  const toLines = ProductSelection.mapToOrderLinesGen(5)
  const lines = toLines(
    catalog,
    selections,
    false,
    {},
    [],
    true,
    excludedFamilyDiscountTypes,
  ) as OrderLineG5[]
  return Object.fromEntries(
    products.map((product) => {
      const { id, price, discount } = product
      // A price of 0 counts as no price, so such a product also needs a selection.
      if (!price) return [id, priceOfSelection(product, lines)]
      // A discount with the scope `group` doesn't lower the tile's price. One larger than the
      // price is not applied: 60 off 50 leaves 50, while 20 off gives 30.
      const reduction = discount?.options?.discountScope === 'group' ? 0 : discountOf(discount, price)
      return [id, { basePrice: price, discountPrice: reduction > price ? price : price - reduction }]
    }),
  )
}

export const findKeyInListMap = <T>(value: T, mapOfLists: Record<string, readonly T[]>): string | null =>
  Object.keys(mapOfLists).find((key) => mapOfLists[key]?.includes(value)) ?? null

/** Whether a conditional group counts for the given option, or by default. */
const isGroupCounted = (
  { options }: CatalogProductGroup,
  { configurations }: Product,
  optionIndex: number,
): boolean => {
  const condition = options?.showIfConfigurationOptionSelected
  if (!condition) return true
  // -1 means that no option was asked for. Otherwise the index alone decides, whichever
  // configuration the condition names.
  if (optionIndex !== -1) return optionIndex === condition.optionIndex
  const parent = configurations?.find(({ id }) => id === condition.configurationId)
  // Without a choice the configuration's default decides, and a condition that names an unknown
  // configuration doesn't hide the group.
  return !parent || parent.options?.defaultSelected === condition.optionIndex
}

/** Regular price and price after discount of a product as its default choices make it. */
export const getProductBasePrices = (
  product: Product,
  catalog: ProductCatalog,
  optionIndex = -1,
): PricePair => {
  // A default that is unset or not among the active products adds 0 instead of stopping the sum.
  const priceOfDefault = (selected: string | null | undefined): number =>
    selected && catalog.activeProductMap[selected]
      ? (catalog.getProduct(selected, true).getPriceInGroup({ applyDiscount: false }) ?? 0)
      : 0
  // For a menu with a burger at 45 and drinks at 20 and 30 for sizes 0 and 1, the default size 0
  // gives 65 and `optionIndex` 1 gives 75.
  const basePrice =
    product.price ||
    (product.groups ?? [])
      .filter((group) => isGroupCounted(group, product, optionIndex))
      .reduce((sum, { options }) => sum + priceOfDefault(options?.defaultSelected), 0)
  // The discount is taken from the sum, not from the single choices, which were priced without
  // discounts.
  return { basePrice, discountPrice: basePrice - discountOf(product.discount, basePrice) }
}

/** Tokens that the attribution account assigns to the events reported to it. */
export const ATTRIBUTION_EVENT_TOKENS = attributionEventTokens

/** A points member whose last order cost at least this much is offered the membership. */
export const MEMBERSHIP_UPSELL_PRICE_THRESHOLD = 165

export const productPriceMapHelper = Object.freeze({
  getProductPriceMap,
  findKeyInListMap,
  ATTRIBUTION_EVENT_TOKENS,
  MEMBERSHIP_UPSELL_PRICE_THRESHOLD,
})

/* ---------- The main product of a menu ---------- */

const isMainProductGroup = ({ appearance }: Pick<CatalogProductGroup, 'appearance'>): boolean =>
  appearance === 'single'

const getSubProduct = (group: CatalogProductGroup): Product | null =>
  isMainProductGroup(group) ? (group.products[0] ?? null) : null

/**
 * For callers that can't go on without a main product: a group that isn't `single`, or is empty,
 * throws instead of giving null.
 */
const subProductOrFail = (group: CatalogProductGroup): Product => {
  const product = getSubProduct(group)
  if (!product) throw new Error(`Group ${group.id} holds no main product`)
  return product
}

/**
 * Takes the appearance first and returns the function that callers use, so the three lookups below
 * share one body.
 */
const groupsWith =
  (appearance: CatalogProductGroup['appearance']) =>
  (group: CatalogProductGroup): CatalogProductGroup[] =>
    (subProductOrFail(group).groups ?? []).filter((inner) => inner.appearance === appearance)

export const productGroupAppearanceHelper = Object.freeze({
  isMainProductGroup,
  getSubProduct,
  getFreeQuantity: ({ options }: CatalogProductGroup): number | undefined => options?.freeQuantity,
  // Despite its name this returns a count, so it works as a condition but not in a comparison with
  // `true`.
  hasSubProductGroups: (group: CatalogProductGroup): number => subProductOrFail(group).groups?.length ?? 0,
  hasSubProductConfigurations: (group: CatalogProductGroup): number =>
    subProductOrFail(group).configurations?.length ?? 0,
  getCheckBoxConfigurations: (group: CatalogProductGroup): ProductConfiguration[] =>
    (subProductOrFail(group).configurations ?? []).filter(({ appearance }) => appearance === 'checklist'),
  getCheckboxGroups: groupsWith('checklist'),
  getRadioButtonGroups: groupsWith('radiobuttons'),
  getAmountGroups: groupsWith('amount'),
})
