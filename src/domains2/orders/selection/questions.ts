import {
  answerOf,
  changeChoices,
  choicesOf,
  isGroupAsked,
  mainGroupOf,
  productIdOf,
  type Groups,
  type Place,
} from './units'
import type {
  CatalogProductGroup,
  NestedSelection,
  Product,
  ProductConfiguration,
  SelectedProduct,
} from '@/domains2/orders/types'

/** The choices that customers see for a dish, limited to what the shop can serve now. */

/* ---------- Choices that must be made ---------- */

/** Returns the group without the products that the shop can't serve now. */
export type Offer = (group: CatalogProductGroup) => CatalogProductGroup

/**
 * Removes choices that the shop can't serve now, and returns their ids. Only a group that needs exactly one choice gets
 * another one instead: add-ons cost money and are never chosen for the customer.
 */
export function settleChoices(unit: NestedSelection, product: Product, offer: Offer): string[] {
  const mainGroup = mainGroupOf(product)
  const dish = chosenMainProduct(unit, product)
  const isBread = ({ appearance }: CatalogProductGroup) => appearance === 'radiobuttons'
  // In a menu, a group shown as a list is the choice of one side dish or drink. Customers may have left it open.
  const isCompanion = (group: CatalogProductGroup) =>
    product.departmentId === 2 &&
    group.appearance === 'checklist' &&
    !group.options?.allowMultipleSelection &&
    choicesOf(unit, group).length > 0
  const ownGroups = (product.groups ?? []).filter((group) => group !== mainGroup && isGroupAsked(group, unit))
  return [
    ...ownGroups.flatMap((group) =>
      settleGroup(unit, group, product, offer, isBread(group) || isCompanion(group)),
    ),
    ...(dish?.groups ?? []).flatMap((group) =>
      settleGroup(unit, group, dish!, offer, isBread(group), { mainGroup, subProduct: dish }),
    ),
  ]
}

function settleGroup(
  unit: NestedSelection,
  group: CatalogProductGroup,
  owner: Product,
  offer: Offer,
  needsOne: boolean,
  place?: Place,
): string[] {
  const { products, options } = offer(group)
  const isIn = (list: readonly Product[], choice: SelectedProduct) =>
    list.some(({ id }) => id === productIdOf(choice))
  // A double portion of an ingredient is stored in a group that doesn't list the ingredient.
  const isExtraPortion = (choice: SelectedProduct) =>
    !isIn(group.products, choice) &&
    (owner.configurations ?? []).some((question) =>
      question.options?.options?.some(({ productId }) => productId === productIdOf(choice)),
    )
  const chosen = choicesOf(unit, group, place)
  const kept = chosen.filter((choice) => isIn(products, choice) || isExtraPortion(choice))
  const usual = products.find(({ id }) => id === options?.defaultSelected) ?? products[0]
  const another = needsOne && usual && !kept.some((choice) => isIn(products, choice)) ? [usual.id] : []
  if (another.length || kept.length < chosen.length) {
    changeChoices(unit, group, [...another, ...kept], place)
  }
  return chosen.filter((choice) => !kept.includes(choice)).map(productIdOf)
}

/** The dish inside a menu. */
export function chosenMainProduct(unit: NestedSelection, product: Groups): Product | undefined {
  const mainGroup = mainGroupOf(product)
  if (!mainGroup) return undefined
  const [chosen] = choicesOf(unit, mainGroup)
  return mainGroup.products.find(({ id }) => chosen && id === productIdOf(chosen)) ?? mainGroup.products[0]
}

const breadQuestion = 'Vælg brødtype'

/** False if the dish needs a choice of bread, none is chosen and the shop has some. */
export function isBreadChosen(unit: NestedSelection | undefined, product: Product, offer: Offer): boolean {
  if (!unit) return true
  const subProduct = chosenMainProduct(unit, product)
  const group = (subProduct ?? product).groups?.find(({ options }) => options?.description === breadQuestion)
  if (!group || !offer(group).products.length) return true
  const place = subProduct && { mainGroup: mainGroupOf(product), subProduct }
  return choicesOf(unit, group, place).length > 0
}

/* ---------- The groups and questions on a configuration screen ---------- */

export interface ShownGroups {
  /** Quick choices at the top. */
  tiles: CatalogProductGroup[]
  sections: CatalogProductGroup[]
}

const isOnTop = ({ options }: { options?: { appearanceType?: string } | null }) =>
  options?.appearanceType === 'tile'

/** The visible groups of a menu in their order. With a delivery choice, only the groups meant for it. */
export function shownGroups(product: Product, unit: NestedSelection, deliveryChoice?: number): ShownGroups {
  const isMeantForDelivery = ({ options }: CatalogProductGroup) => {
    const { deliveryMethodIndex } = options?.showIfConfigurationOptionSelected ?? {}
    return (
      deliveryChoice === undefined || !deliveryMethodIndex || deliveryMethodIndex.includes(deliveryChoice)
    )
  }
  const visible = (product.groups ?? []).filter(({ options }) => options?.isHidden !== true)
  const positionOf = ({ options }: CatalogProductGroup) => {
    const position = parseInt(String(options?.position), 10)
    return Number.isNaN(position) ? Infinity : position
  }
  return {
    tiles: visible.filter(isOnTop),
    sections: visible
      .filter((group) => !isOnTop(group) && group.options?.showToCustomer !== false)
      .filter((group) => isGroupAsked(group, unit) && isMeantForDelivery(group))
      .filter((group) => group.appearance !== 'single' || product.options?.showGroupConfigs !== false)
      // Groups without a position are at Infinity. Two of them give NaN here, and must keep the catalog's order.
      .sort((a, b) => positionOf(a) - positionOf(b) || 0),
  }
}

/** The questions at the top of the screen, such as a menu's size. */
export const tileQuestions = ({ configurations }: Pick<Product, 'configurations'>): ProductConfiguration[] =>
  (configurations ?? []).filter(
    (question) => isOnTop(question) && (question.options?.options?.length ?? 0) > 1,
  )

/** The answers to these questions that differ from the default. */
export const unusualAnswers = (
  product: Pick<Product, 'configurations'>,
  unit: NestedSelection,
): { question: ProductConfiguration; option: number }[] =>
  tileQuestions(product).flatMap((question) => {
    const usual = Number(question.options?.defaultSelected ?? 0)
    const option = Number(answerOf(unit, question.id) ?? usual)
    return option === usual ? [] : { question, option }
  })

/* ---------- What choices cost ---------- */

export const priceInGroup = (product: Product): number => Number(product.getPriceInGroup()) || 0

/** How much more a choice costs than the default one, which is included in the price. */
export function surchargeOf(product: Product, { products, options }: CatalogProductGroup): number {
  const included = products.find(({ id }) => id === options?.defaultSelected)
  return priceInGroup(product) - (included ? priceInGroup(included) : 0)
}
