import { newMainProduct } from './create'

import type {
  CatalogProductGroup,
  ConfigurationSelection,
  GroupSelection,
  NestedSelection,
  Product,
  ProductSelection,
  SelectedProduct,
} from '@/domains2/orders/types'

/*
 * A unit is one basket item while its customer configures it. The functions named after a change write into the
 * unit that they are given; all others only read.
 */

/** Where a choice stands: in the unit itself, or in a product that was chosen in one of its groups. */
export interface Place {
  mainGroup?: Pick<CatalogProductGroup, 'id'>
  subProduct?: Product
}

export type Groups = Pick<Product, 'groups'>

export const productIdOf = (entry: SelectedProduct): string =>
  typeof entry === 'string' ? entry : entry.productId

/** The group that holds the main dish of a menu. */
export const mainGroupOf = (product?: Groups | null): CatalogProductGroup | undefined =>
  product?.groups?.find(({ appearance }) => appearance === 'single')

export const isComposite = ({
  groups,
  configurations,
}: {
  groups?: readonly unknown[] | null
  configurations?: readonly unknown[] | null
}): boolean => Boolean(groups?.length || configurations?.length)

/* ---------- Reading ---------- */

const entryOf = ({ groups }: NestedSelection, id?: string): GroupSelection | undefined =>
  groups?.find(({ groupId }) => groupId === id)

const holderOf = (unit: NestedSelection, { mainGroup, subProduct }: Place): NestedSelection | undefined => {
  if (!mainGroup || !subProduct) return unit
  const chosen = entryOf(unit, mainGroup.id)?.selectedProducts.find(
    (entry) => productIdOf(entry) === subProduct.id,
  )
  return typeof chosen === 'object' ? chosen : undefined
}

export const choicesOf = (
  unit: NestedSelection,
  group: Pick<CatalogProductGroup, 'id'>,
  place: Place = {},
): readonly SelectedProduct[] =>
  entryOf(holderOf(unit, place) ?? { productId: '' }, group.id)?.selectedProducts ?? []

export const answerOf = (
  unit: NestedSelection,
  configurationId: string,
  place: Place = {},
): ConfigurationSelection['selectedValue'] =>
  holderOf(unit, place)?.configurations?.find((answer) => answer.configurationId === configurationId)
    ?.selectedValue

/** The chosen options of a question that allows several. */
export const selectedOptionsOf = (unit: NestedSelection, configurationId: string, place?: Place): number[] =>
  [answerOf(unit, configurationId, place) ?? []].flat().map(Number)

export const amountOf = (choices: readonly SelectedProduct[], productId: string): number =>
  choices
    .filter((entry) => productIdOf(entry) === productId)
    .reduce((sum, entry) => sum + (typeof entry === 'string' ? 1 : (entry.quantity ?? 1)), 0)

export const totalAmount = (choices: readonly SelectedProduct[]): number =>
  choices.reduce((sum, entry) => sum + (typeof entry === 'string' ? 1 : (entry.quantity ?? 1)), 0)

/* ---------- Changes ---------- */

/** As `holderOf`; a choice that was a mere product id becomes one that can hold answers. */
function openHolder(unit: NestedSelection, place: Place): NestedSelection {
  const { mainGroup, subProduct } = place
  const found = holderOf(unit, place)
  if (found || !mainGroup || !subProduct) return found ?? unit
  const entry = openEntry(unit, mainGroup)
  const others = entry.selectedProducts.filter((chosen) => productIdOf(chosen) !== subProduct.id)
  entry.selectedProducts = [...others, newMainProduct(subProduct)]
  return holderOf(unit, place)!
}

function openEntry(holder: NestedSelection, { id }: Pick<CatalogProductGroup, 'id'>): GroupSelection {
  holder.groups ??= []
  if (!entryOf(holder, id)) holder.groups.push({ groupId: id, selectedProducts: [] })
  return entryOf(holder, id)!
}

export function changeChoices(
  unit: NestedSelection,
  group: Pick<CatalogProductGroup, 'id'>,
  choices: readonly SelectedProduct[],
  place: Place = {},
): void {
  openEntry(openHolder(unit, place), group).selectedProducts = [...choices]
}

/** Adds or removes one unit. "No thanks" removes all other choices, and is itself removed by a second tap. */
export function changeAmount(
  choices: readonly SelectedProduct[],
  productId: string,
  step: 1 | -1,
  isNoThanks: (productId: string) => boolean = () => false,
): NestedSelection[] {
  const amount = amountOf(choices, productId)
  if (isNoThanks(productId)) return amount || step < 0 ? [] : [{ productId, quantity: 1 }]
  const ids = [...new Set([...choices.map(productIdOf), productId])]
  return ids
    .filter((id) => !isNoThanks(id))
    .map((id) => ({
      productId: id,
      quantity: amountOf(choices, id) + (id === productId ? step : 0),
    }))
    .filter(({ quantity }) => quantity > 0)
}

export function changeAnswer(
  unit: NestedSelection,
  configurationId: string,
  selectedValue: ConfigurationSelection['selectedValue'],
  place: Place = {},
): void {
  const holder = openHolder(unit, place)
  holder.configurations ??= []
  const answer = holder.configurations.find((entry) => entry.configurationId === configurationId)
  if (answer) answer.selectedValue = selectedValue
  else holder.configurations.push({ configurationId, selectedValue })
}

/** Whether the group is shown, given the answers so far. */
export function isGroupAsked(
  { options }: Pick<CatalogProductGroup, 'options'>,
  unit: NestedSelection,
): boolean {
  const condition = options?.showIfConfigurationOptionSelected
  return !condition || answerOf(unit, condition.configurationId) === condition.optionIndex
}

/** Picks an option that decides which groups there are, such as the size of a menu. */
export function changeMainOption(
  unit: ProductSelection,
  product: Product,
  configurationId: string,
  optionIndex: number,
): void {
  changeAnswer(unit, configurationId, optionIndex)
  const asked = (product.groups ?? []).filter((group) => isGroupAsked(group, unit))
  const isAsked = ({ groupId }: GroupSelection) => asked.some(({ id }) => id === groupId)
  const leaving = unit.groups.filter((entry) => !isAsked(entry))
  unit.groups = asked.map(
    (group) =>
      entryOf(unit, group.id) ?? {
        groupId: group.id,
        selectedProducts: carriedChoices(group, leaving, product) ?? defaultChoices(group),
        options: group.options && { ...group.options },
      },
  )
}

const defaultChoices = ({ options }: CatalogProductGroup): string[] =>
  options?.defaultSelected ? [options.defaultSelected] : []

/**
 * Choices from a group that is no longer shown, if this group offers them too. Drinks may have a different product for
 * each size, so names are compared.
 */
function carriedChoices(
  group: CatalogProductGroup,
  leaving: readonly GroupSelection[],
  product: Groups,
): SelectedProduct[] | undefined {
  const known = (product.groups ?? []).flatMap(({ products }) => products)
  const offered = (id: string) => {
    const name = known.find((each) => each.id === id)?.name
    const { products } = group
    return products.find((each) => each.id === id) ?? products.find((each) => each.name === name)
  }
  const choices = leaving.find(
    ({ selectedProducts }) =>
      selectedProducts.length > 0 && selectedProducts.every((chosen) => offered(productIdOf(chosen))),
  )?.selectedProducts
  return choices?.map((chosen) => {
    const productId = offered(productIdOf(chosen))!.id
    return group.appearance === 'amount' && typeof chosen === 'object'
      ? { productId, quantity: chosen.quantity }
      : productId
  })
}

/** Puts the groups of a unit in the order in which the kitchen and the receipt list them. */
export function sortGroups(unit: ProductSelection, { groups = [] }: Groups): void {
  const positionOf = ({ groupId }: GroupSelection) =>
    Number(groups.find(({ id }) => id === groupId)?.options?.position) || 0
  unit.groups = [...unit.groups].sort((a, b) => {
    const [first, second] = [positionOf(a), positionOf(b)]
    return first && second ? first - second : 0
  })
}
