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

/** What a dish asks its customer, as the shop can serve it now. */

/* ---------- Choices that must be made ---------- */

/** The group as the shop can serve it now. */
export type Offer = (group: CatalogProductGroup) => CatalogProductGroup

/**
 * Takes out of a unit what the shop can't serve now, and returns the ids of it. Only a group that needs exactly one
 * choice gets another: add-ons cost money, so nobody has one that they did not choose.
 */
export function settleChoices(unit: NestedSelection, product: Product, offer: Offer): string[] {
  const mainGroup = mainGroupOf(product)
  const dish = chosenMainProduct(unit, product)
  const isBread = ({ appearance }: CatalogProductGroup) => appearance === 'radiobuttons'
  // In a menu, a list is a choice of one side or drink; without one, its customer has left it open.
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
  // A double portion of what is in the dish stands among the choices of a group that doesn't list it.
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

/** False while a dish that comes in different breads has none, and the shop has one to give. */
export function isBreadChosen(unit: NestedSelection | undefined, product: Product, offer: Offer): boolean {
  if (!unit) return true
  const subProduct = chosenMainProduct(unit, product)
  const group = (subProduct ?? product).groups?.find(({ options }) => options?.description === breadQuestion)
  if (!group || !offer(group).products.length) return true
  const place = subProduct && { mainGroup: mainGroupOf(product), subProduct }
  return choicesOf(unit, group, place).length > 0
}

/* ---------- What a configuration screen asks ---------- */

export interface ShownGroups {
  /** Quick choices at the top. */
  tiles: CatalogProductGroup[]
  sections: CatalogProductGroup[]
}

const isOnTop = ({ options }: { options?: { appearanceType?: string } | null }) =>
  options?.appearanceType === 'tile'

/** The groups of a menu that its customer sees, in their order; with a delivery choice, only those meant for it. */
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
      // Two groups without a position keep the catalog's order: Infinity less Infinity is no number.
      .sort((a, b) => positionOf(a) - positionOf(b) || 0),
  }
}

/** The questions that stand at the top, such as a menu's size. */
export const tileQuestions = ({ configurations }: Pick<Product, 'configurations'>): ProductConfiguration[] =>
  (configurations ?? []).filter(
    (question) => isOnTop(question) && (question.options?.options?.length ?? 0) > 1,
  )

/** How those questions were answered, where the answer is not the usual one. */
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

/** What a choice costs more than the one that is in the price already. */
export function surchargeOf(product: Product, { products, options }: CatalogProductGroup): number {
  const included = products.find(({ id }) => id === options?.defaultSelected)
  return priceInGroup(product) - (included ? priceInGroup(included) : 0)
}
