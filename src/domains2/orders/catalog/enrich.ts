/*
 * Turns a shop's raw catalog data and price rules into the catalog that orders are made from.
 * Rules are narrowed to the shop and then to the date, put in order of precedence and indexed by
 * product, so that each product can take its discounts while overrides are applied to a copy of
 * it. Categories come after the products, because pages filled by tag look at the tags that the
 * products have by then. Hooks may change the plain data before `ProductCatalog` wraps it. The
 * frozen `productManager` also offers helpers that work out a single product's price, name and
 * units.
 */
import { appClock } from '@/domains2/libraries/appClock'
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { checkTypesOrFail as types, recordOrFail } from '@/domains2/libraries/assertions'
import { DateRuleType } from '@/domains2/libraries/enums'
import { deepClone } from '@/domains2/libraries/Utils'
import { ApmSpanType, apmDecorator } from '@/services/monitoring'
import { configurationOptions } from './choices'
import { readDecimal } from '@/domains2/libraries/money'
import { isDateNamed } from '@/domains2/libraries/dateFilters'
import { ProductCatalog } from './ProductCatalog'
import type {
  CategoryNode,
  PriceRule,
  ProductCatalogData,
  ProductCatalogInput,
  ProductConfiguration,
  ProductDiscount,
  ProductNode,
  ProductOptions,
  ProductOverride,
} from '@/domains2/orders/types'

export interface EnrichmentOptions {
  /** The active tags: overrides may be bound to them. */
  tags?: string[]
  /** Staff see the catalog without the shop's overrides. */
  isAdmin?: boolean
  /**
   * Compared with the rules' dates as text, so it must be written the same way as they are.
   * Without it no rule bound to the pickup date applies.
   */
  orderPickupDate?: string | null
  /**
   * Run in list order, each on the result of the one before.
   */
  productCatalogHooks?: ((data: ProductCatalogInput) => ProductCatalogInput)[]
}

const traced = <A extends unknown[], R>(apmLabel: string, run: (...args: A) => R) =>
  apmDecorator(run, { apmLabel, apmType: ApmSpanType.PURE_FUNCTION })

/* ---------- Price rules of the shop and the day ---------- */

const appliesInShop = ({ shopPattern }: PriceRule, shopId: string | null | undefined): boolean =>
  !shopId || !shopPattern || [shopId, '*', '*-*-*'].some((entry) => shopPattern.includes(entry))

/**
 * Text comparison gives the order of dates as long as both are written like "2026-07-01". Both
 * ends belong to the range: from "2026-07-01" to "2026-07-03", a pickup on the 3rd still counts.
 */
const isPickedUpInTime = (
  [first, last]: [string, string],
  pickupDate: string | null | undefined,
): boolean => {
  if (!pickupDate) return false
  // If a range ends before it starts, only its first day counts.
  return pickupDate === first || (first <= pickupDate && pickupDate <= last)
}

const rulesOfDate = traced(
  'ProductMgrCreateEnrichedProductCatalog_filteredRules',
  (rules: readonly PriceRule[], currentDate: string, orderPickupDate?: string | null): PriceRule[] => {
    // 1 Monday to 7 Sunday.
    const weekday = appClock.realNow().getDay() || 7
    return rules.filter(({ orderingDatePattern: dates, weekDay, dateRule }) => {
      // Weekdays count only for a rule without a list of dates. A rule that has neither list is
      // dropped.
      if (!Array.isArray(dates)) return Array.isArray(weekDay) && weekDay.includes(weekday)
      if (dateRule !== DateRuleType.pickupDate) return isDateNamed(currentDate, dates)
      // A pickup rule needs exactly two dates, the ends of its range; a list of any other length
      // matches nothing.
      return dates.length === 2 && isPickedUpInTime(dates as [string, string], orderPickupDate)
    })
  },
)

/**
 * The order matters because the first discount found for a product becomes its `discount`.
 */
const goesFirst = ({ dateRule, voucherPattern }: PriceRule): boolean =>
  dateRule === DateRuleType.paymentDate || (dateRule === DateRuleType.creationDate && !voucherPattern?.length)

/**
 * Two passes keep the given order within each half. A creation rule with a voucher, a payment rule
 * and a pickup rule come out as payment, creation, pickup.
 */
const inOrderOfPrecedence = (rules: readonly PriceRule[]): PriceRule[] => [
  ...rules.filter(goesFirst),
  ...rules.filter((rule) => !goesFirst(rule)),
]

const toProductDiscount = (rule: PriceRule): ProductDiscount => ({
  discountId: rule.id,
  discountValue: readDecimal(rule.discountValue),
  discountType: rule.discountType,
  voucherPattern: rule.voucherPattern,
  options: rule.options,
  productPattern: rule.productPattern,
})

/** An index from product to discounts: searching all rules for each product is too slow for a whole catalog. */
const discountsByProduct = (rules: readonly PriceRule[]): Map<string, ProductDiscount[]> => {
  const byProduct = new Map<string, ProductDiscount[]>()
  // Rules are read in order of precedence, so each product's list ends up in that order too. All
  // products of a rule share one discount object, so a change to it would show on each of them.
  for (const rule of rules) {
    const discount = toProductDiscount(rule)
    // The set keeps a rule that names a product twice from giving it the same discount twice. A
    // rule without a pattern yields an empty set and adds nothing.
    for (const productId of new Set(rule.productPattern)) {
      const discounts = byProduct.get(productId)
      if (discounts) discounts.push(discount)
      else byProduct.set(productId, [discount])
    }
  }
  return byProduct
}

/* ---------- Overrides ---------- */

const present = (values: Record<string, unknown>, ...keys: string[]) =>
  Object.fromEntries(keys.filter((key) => values[key]).map((key) => [key, values[key]]))

/** The fields that an override replaces. */
const overriddenFields = (
  { type, valuesToOverride: values }: ProductOverride,
  baseOptions: ProductOptions | null | undefined,
): Partial<ProductNode> => {
  switch (type) {
    case 'nameOverride':
      return { name: values.name as string }
    case 'priceOverride':
      // Values that are missing here are left out of the result, so an override without a
      // `priceStructure` leaves the product's own in place.
      return present(values, 'price', 'priceStructure')
    case 'isActiveOverride':
      return { isActive: values.isActive as boolean }
    case 'foreignValuesOverride': {
      const replaced = present(values, 'foreignIds', 'foreignNames')
      const { foreignIds } = replaced as Pick<ProductNode, 'foreignIds'>
      // The ids are also kept inside `options`, so both places must change together. The spread
      // builds a new object and leaves the options of the source product alone.
      return foreignIds ? { ...replaced, options: { ...baseOptions, foreignIds } } : replaced
    }
    case 'imageOverride':
      return { imageLinks: [values.link as string] }
    case 'descriptionOverride':
      return { description: values.description as string }
    default:
      return {}
  }
}

/** A new product with the values of the shop and of the active tags; the highest priority wins. */
const applyProductOverrides = (
  product: ProductNode,
  {
    shopId,
    activeTags = [],
    isAdmin = false,
  }: { shopId?: string | null; activeTags?: string[]; isAdmin?: boolean },
): ProductNode => {
  // Either a matching shop or one active tag is enough. An override bound to neither applies to
  // nobody.
  const isMeant = ({ shopIds, tags }: ProductOverride) =>
    shopIds?.includes(shopId as string) || tags?.some((tag) => activeTags.includes(tag))
  const overrides = isAdmin ? [] : (product.overrides ?? []).filter(isMeant)
  // Later fields overwrite earlier ones, so sorting upwards lets the highest priority win: of two
  // names with priorities 1 and 5, the second stays. A missing priority counts as 0, and equal
  // ones keep their list order. `filter` has already made a new array, so the product's own list
  // isn't reordered.
  const fields = overrides
    .sort((a, b) => (a.priority ?? 0) - (b.priority ?? 0))
    .map((override) => overriddenFields(override, product.options))
  // The copy is shallow, with nested data such as groups still shared with the source. `tags` is a
  // fresh array, which lets `enrichProducts` push to it without touching the source.
  return Object.assign({}, product, ...fields, { tags: [...(product.tags ?? []), ...activeTags] })
}

/* ---------- Products and pages ---------- */

/** A plain discount that every customer gets. */
const isDeal = ({ voucherPattern, options }: ProductDiscount): boolean =>
  !voucherPattern?.length && Boolean(options) && (options?.giftDiscount ?? null) === null

const enrichProducts = traced(
  'ProductMgrCreateEnrichedProductCatalog_productsArray',
  (
    products: readonly ProductNode[],
    rules: readonly PriceRule[],
    shopId: string | null | undefined,
    { tags = [], isAdmin = false }: EnrichmentOptions,
  ): ProductNode[] => {
    const discounts = discountsByProduct(inOrderOfPrecedence(rules))
    return products.map((node) => {
      const product = applyProductOverrides(node, { shopId, activeTags: tags, isAdmin })
      product.applicableDiscounts = discounts.get(product.id) ?? []
      // Only the discount of highest precedence decides on the "deal" tag; the others are just
      // listed in `applicableDiscounts`.
      const [first] = product.applicableDiscounts
      if (first) {
        product.discount = first
        if (isDeal(first)) product.tags?.push('deal')
      }
      return product
    })
  },
)

const fillCategories = traced(
  'ProductMgrCreateEnrichedProductCatalog_categories',
  (categories: readonly CategoryNode[], products: readonly ProductNode[]): CategoryNode[] =>
    categories.map((node) => {
      // Elements are replaced on the copy, so the page that was passed in keeps its own.
      const category = deepClone(node)
      const { fillWithProductsFromTags: wanted } = category
      if (!Array.isArray(wanted)) return category
      // One shared tag is enough, and the ids keep the order of the catalog.
      const ids = products.filter(({ tags }) => tags?.some((tag) => wanted.includes(tag))).map(({ id }) => id)
      // If no product matches, the page keeps the elements it came with.
      if (ids.length) category.elements = [{ objType: 'ProductCatalogList', props: { products: ids } }]
      return category
    }),
)

type EnrichmentArguments = [
  data: ProductCatalogData,
  priceRules: PriceRule[],
  shopId: string | null | undefined,
  pickupTimeZone: string,
  userTimeZone: string,
  currentDate: string,
  options?: EnrichmentOptions,
]

const _createEnrichedProductCatalogData = (...args: EnrichmentArguments): ProductCatalogInput => {
  const [data, priceRules, shopId, pickupTimeZone, userTimeZone, currentDate, options = {}] = args
  console.warn('ERROR - THIS FUNCTION SHOULD NOT BE USED ON FRONTEND!')
  if (!types.array(priceRules)) {
    throw AppErrors.CodingError('Expected an array').addData('priceRules', priceRules)
  }
  // A missing entry would otherwise fail in `appliesInShop`, where the rule is destructured, with
  // a far less telling error.
  if (!priceRules.every(Boolean)) {
    throw AppErrors.CodingError('Somehow an undefined filter was passed in here')
  }

  const rulesOfShop = priceRules.filter((rule) => appliesInShop(rule, shopId))
  const rules = rulesOfDate(rulesOfShop, currentDate, options.orderPickupDate)
  const products = enrichProducts(data.products, rules, shopId, options)
  // `priceRules` goes out as it came in, not narrowed to shop or date. The narrowed rules live on
  // as discounts of the products.
  return {
    categories: fillCategories(data.categories, products),
    products,
    departments: data.departments,
    priceRules,
    selectedShopId: shopId,
    pickupTimeZone,
    userTimeZone,
    currentDate,
  }
}

/** The catalog of a shop and a pickup date with the shop's own values and the discounts of the day. */
const createEnrichedProductCatalog = traced(
  'ProductMgrCreateEnrichedProductCatalog',
  (...args: EnrichmentArguments): ProductCatalog => {
    const hooks = args[6]?.productCatalogHooks ?? []
    const data = _createEnrichedProductCatalogData(...args)
    // With hooks f and g the catalog is built from g(f(data)); without hooks the data goes in as
    // it is.
    return new ProductCatalog(hooks.reduce((changed, hook) => hook(changed), data))
  },
)

/* ---------- Helpers for single products ---------- */

interface ProductWithAmounts {
  price?: number
  groups?:
    | {
        options?: { useInGroupOnly?: boolean } | null
        products?: { price?: number; options?: ProductOptions | null }[]
      }[]
    | null
}

/**
 * Adds the chosen parts to the product's own price. With a price of 50, a part of 10 with amount 1
 * and a part of 5 with amount 0, the result is 60. A part without an amount counts as not chosen,
 * and missing prices count as 0.
 */
const getFullPrice = ({ price, groups }: ProductWithAmounts): number =>
  (groups ?? [])
    .filter(({ options }) => !options?.useInGroupOnly)
    .flatMap(({ products }) => products ?? [])
    .filter(({ options }) => Number(options?.amount) > 0)
    .reduce((sum, chosen) => sum + (chosen.price ?? 0), price ?? 0)

const answerText = (question: ProductConfiguration): string | undefined => {
  const { name, appearance, selected, text } = question as ProductConfiguration & {
    selected?: unknown
    text?: string
  }
  if (appearance === 'radiobuttons' || appearance === 'switches') {
    const option = configurationOptions(question)?.find(({ id }) => id === selected)
    // Undefined when nothing is selected or the id is unknown; `getProductName` then drops the
    // answer.
    return option && `${name}: ${option.name}`
  }
  // A text question shows up even when unanswered, with empty quotes. The word "undefined" is
  // treated as no answer.
  if (appearance === 'textarea') return `${name}: '${!text || text === 'undefined' ? '' : text}'`
  return undefined
}

/**
 * A product "Burger" whose question "Size" is answered with "Large" becomes "Burger - Size:
 * Large". Without answers the name is returned unchanged.
 */
const getProductName = (
  product: { configurations?: ProductConfiguration[] | null },
  name: string,
): string => {
  recordOrFail(product, 'product')
  const answers = (product.configurations ?? []).map(answerText).filter(Boolean)
  return answers.length ? `${name} - ${answers.join(', ')}` : name
}

const possibleUnits = [
  ...['stk.', '2 stk.', '3 stk.', '4 stk.', 'kuvert', '100 g.', 'net', 'menu', 'pose', 'billet'],
  ...['skiver', 'blade', 'gram', 'pynt', 'båd', 'kg.', 'fustage', '½ kg', 'kasse', 'pakke'],
]

export const productManager = Object.freeze({
  createEnrichedProductCatalog,
  _createEnrichedProductCatalogData,
  applyProductOverrides,
  getFullPrice,
  getProductName,
  // Hands out a copy, as freezing `productManager` doesn't protect the list itself.
  getPossibleProductUnits: (): string[] => [...possibleUnits],
})
