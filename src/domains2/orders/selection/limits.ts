/*
 * Decides how much may be chosen in groups and questions, words the limits for the customer, and
 * checks selections against them. Groups are counted by getGroupSum and their limits scaled by the
 * item's quantity where the group asks for it; texts and checks share that factor. validate goes
 * through the quantity, the questions and then the groups, and writes its warnings onto the
 * selection it is given. Mind the results: validateGroup and validateConfig return true for valid,
 * validate returns true for invalid.
 */
import { configurationOptions } from '@/domains2/orders/catalog/choices'
import { recordOrFail } from '@/domains2/libraries/assertions'
import type { Product } from '@/domains2/orders/catalog/ProductCatalog'
import type {
  ConfigurationSelection,
  GroupFields,
  GroupSelection,
  GroupWarning,
  NestedSelection,
  ProductConfiguration,
  ProductSelection,
} from '@/domains2/orders/types'

/**
 * Only the length of the product list matters here, so its entries can be of any type.
 */
type GroupLike = GroupFields & { products?: readonly unknown[] }
type ProductLike = Pick<Product, 'options' | 'minQuantity' | 'configurations'> & {
  groups?: readonly GroupLike[] | null
}
interface GroupOfSelection {
  group: GroupLike
  productSelection: NestedSelection
}

/**
 * 0, false and an empty text count as set. A maximum of 0 is therefore a real limit, not a missing
 * one.
 */
const isSet = <T>(value: T | null | undefined): value is T => value !== undefined && value !== null

const findSelectedGroup = ({ group, productSelection }: GroupOfSelection): GroupSelection | undefined =>
  productSelection.groups?.find(({ groupId }) => groupId === group.id)

/* ---------- How much may be chosen, and the texts that say so ---------- */

/** Limits may count for each unit of the basket item. */
const perUnitFactor = ({ group, productSelection: { quantity } }: GroupOfSelection): number =>
  group.options?.groupQuantityPerProductQuantity && quantity && quantity > 0 ? quantity : 1

const quantityText = (place: GroupOfSelection, limit: number, word: 'minimum' | 'maximum'): string => {
  const { minQuantity, maxQuantity, priceUnit } = place.group.options ?? {}
  // Equal limits leave just one possible number, so the word is dropped. With a minimum and
  // maximum of 2, counted per unit, an item with quantity 3 gives "Vælg 6 stk.".
  const start = minQuantity === maxQuantity ? 'Vælg' : `Vælg ${word}`
  return `${start} ${limit * perUnitFactor(place)} ${priceUnit || 'stk.'}`
}

export const getGroupMinimumQuantityInfo = (place: GroupOfSelection): string | undefined => {
  const { customWarningMinimum, minQuantity } = place.group.options ?? {}
  // A minimum of 0 gives no text, as nothing has to be chosen. A maximum of 0 does give one below.
  return customWarningMinimum || (minQuantity ? quantityText(place, minQuantity, 'minimum') : undefined)
}

export const getGroupMaximumQuantityInfo = (place: GroupOfSelection): string | undefined => {
  const { customWarningMaximum, maxQuantity } = place.group.options ?? {}
  return (
    customWarningMaximum || (isSet(maxQuantity) ? quantityText(place, maxQuantity, 'maximum') : undefined)
  )
}

/** The number of units chosen in a group, or of entries if the group doesn't count units. */
export const getGroupSum = ({
  product,
  group,
  selectedGroup,
}: {
  product: Pick<ProductLike, 'options'>
  group: GroupLike
  selectedGroup: Pick<GroupSelection, 'selectedProducts'>
}): number => {
  const { selectedProducts } = selectedGroup
  // Here a plain product id counts as one entry, but in the sum of units below it counts as 0. One
  // id and one choice with quantity 3 give 2 entries or 3 units.
  if (!product.options?.useProductsInGroup && !group.options?.countPerAmount) return selectedProducts.length
  return selectedProducts.reduce(
    (sum, entry) => sum + (typeof entry === 'string' ? 0 : (entry.quantity ?? 0)),
    0,
  )
}

type FulfilmentQuestion = GroupOfSelection & { product: Pick<ProductLike, 'options'> }

export const getFreeQuantityFulfilled = ({
  group,
  product,
  productSelection,
}: FulfilmentQuestion): boolean => {
  const selectedGroup = findSelectedGroup({ group, productSelection })
  const { freeQuantity, countPerAmount } = group.options ?? {}
  const { quantity } = productSelection
  if (!selectedGroup || quantity === undefined || !freeQuantity) return false
  // Scaled by countPerAmount, not by the factor that the other limits use. A free quantity of 2 on
  // an item with quantity 3 needs 6 units, or 2 if the group doesn't count per amount.
  return getGroupSum({ product, group, selectedGroup }) >= freeQuantity * (countPerAmount ? quantity : 1)
}

export const getMaxQuantityFulfilled = ({
  group,
  product,
  productSelection,
}: FulfilmentQuestion): boolean => {
  const selectedGroup = findSelectedGroup({ group, productSelection })
  const maximum = group.options?.maxQuantity
  if (!selectedGroup || !isSet(maximum)) return false
  // True as soon as the maximum is reached, while groupWarning objects only when it is exceeded. A
  // full group is thus fulfilled and still valid.
  return (
    getGroupSum({ product, group, selectedGroup }) >= maximum * perUnitFactor({ group, productSelection })
  )
}

/* ---------- Validation: returns whether the selection is valid, and writes warnings onto it ---------- */

const groupWarning = (
  { group, product, productSelection }: FulfilmentQuestion,
  selectedGroup: GroupSelection,
): GroupWarning | undefined => {
  const { minQuantity, maxQuantity } = group.options ?? {}
  const chosen = getGroupSum({ product, group, selectedGroup })
  const place = { group, productSelection }
  const factor = perUnitFactor(place)
  // The minimum is checked first, so a group gets one warning at most.
  if (isSet(minQuantity) && chosen < minQuantity * factor) {
    return { type: 'invalidMinQuantity', warningMessage: getGroupMinimumQuantityInfo(place) }
  }
  if (isSet(maxQuantity) && chosen > maxQuantity * factor) {
    return { type: 'invalidMaxQuantity', warningMessage: getGroupMaximumQuantityInfo(place) }
  }
  return undefined
}

export const validateGroup = ({
  group,
  productSelection,
  product,
}: {
  group: GroupLike
  productSelection: NestedSelection & { warning?: string }
  product: Pick<ProductLike, 'options'>
}): boolean => {
  // A group with an empty product list can't be answered and passes. A group without any list is
  // still checked.
  if (group.products?.length === 0) return true
  const selectedGroup = findSelectedGroup({ group, productSelection })
  if (!selectedGroup) {
    // createFromProduct leaves out conditional groups that the default answer doesn't show, so
    // their absence is no fault.
    if (group.options?.showIfConfigurationOptionSelected) return true
    productSelection.warning = `Group ${group.name ?? group.id} is missing from product selection!`
    return false
  }
  const warning = groupWarning({ group, product, productSelection }, selectedGroup)
  // Written on each run, so that a warning disappears once the choice is corrected.
  selectedGroup.warning = warning?.warningMessage
  selectedGroup.warningObject = warning ?? {}
  return !warning
}

/**
 * An answer of false or an empty list counts as given, though countOf counts it as 0 options.
 */
const hasAnswer = ({ selectedValue }: ConfigurationSelection): boolean =>
  isSet(selectedValue) && selectedValue !== ''

/** How many options an answer names; it holds for every unit of the item. */
const countOf = ({ selectedValue }: ConfigurationSelection): number => {
  if (Array.isArray(selectedValue)) return selectedValue.length
  return isSet(selectedValue) && selectedValue !== '' && selectedValue !== false ? 1 : 0
}

/** Which limit of a question the customer has missed, if any. An item without quantity has no limits. */
const missedLimit = (
  question: ProductConfiguration,
  answer: ConfigurationSelection,
  quantity = NaN,
): 'minimum' | 'maximum' | undefined => {
  const { minQuantity, maxQuantity } = question.options ?? {}
  // Some screens ask a question for each unit. They store the answers as marks on their own copy of the options.
  const marked = (configurationOptions(question) ?? []).reduce(
    (sum, { selected, amount }) => sum + (selected ? 1 : (amount ?? 0)),
    0,
  )
  // Marks already cover all units, so only the stored answer is multiplied. Two options on an item
  // with quantity 3 count as 6, which just fits a maximum of 2 per unit.
  const count = marked || countOf(answer) * quantity
  // Without a quantity the limit is NaN, and comparisons with NaN are false, so neither limit is
  // missed.
  if (isSet(maxQuantity) && count > maxQuantity * quantity) return 'maximum'
  if (isSet(minQuantity) && count < minQuantity * quantity) return 'minimum'
  return undefined
}

export const validateConfig = ({
  config,
  productSelection,
  product,
}: {
  config: { id?: string; configurationId?: string }
  productSelection: NestedSelection
  product: Pick<ProductLike, 'configurations'>
}): boolean => {
  // Accepts a question, which has an id, or an answer, which has a configurationId.
  const id = config.id ?? config.configurationId
  const answer = productSelection.configurations?.find(({ configurationId }) => configurationId === id)
  const question = product.configurations?.find((entry) => entry.id === id)
  if (!answer || !question) return false
  if (!configurationOptions(question)?.length) return true
  // Applies the same limits as validate, but writes no warning onto the answer.
  return hasAnswer(answer) && !missedLimit(question, answer, productSelection.quantity)
}

const configurationWarning = (
  question: ProductConfiguration,
  answer: ConfigurationSelection,
  quantity?: number,
): string | undefined => {
  const { minQuantity, maxQuantity, customWarning } = question.options ?? {}
  // The custom text is used only for a missing answer. A missed limit has its own text.
  if (!hasAnswer(answer)) return customWarning || 'Vælg kagemand eller kagekone'
  const limit = missedLimit(question, answer, quantity)
  // Names the limit for one unit, not multiplied by the quantity.
  return limit && `Vælg ${limit} ${limit === 'minimum' ? minQuantity : maxQuantity} stk.`
}

/** True when the selection is INVALID. Give it copies: it writes warnings onto the selection. */
export const validate = (product: ProductLike, selection: ProductSelection): boolean => {
  recordOrFail(product, 'product')
  recordOrFail(selection, 'selection')
  // A minimum of 0 or none becomes 1, so an item with quantity 0 is invalid. An item without a
  // quantity passes, as its units are counted in its groups.
  const minimum = product.minQuantity || 1
  const { quantity, configurations, groups = [] } = selection
  const isTooFew = quantity !== undefined && quantity < minimum
  selection.warning = isTooFew ? `Vælg minimum ${minimum} stk.` : undefined
  let isInvalid = isTooFew

  product.configurations?.forEach((question, index) => {
    // A question without options is a single checkbox, which may stay empty.
    if (!configurationOptions(question)?.length) return
    // Matched by position, not by id as in validateConfig. The answers have to be in the order of
    // the product's questions, as createFromProduct creates them.
    const answer = configurations[index]
    recordOrFail(answer, 'configurations')
    const warning = configurationWarning(question, answer, quantity)
    answer.warning = warning
    if (warning) isInvalid = true
  })

  if (!product.groups) return isInvalid
  // A group that occurs twice makes the selection invalid, because findSelectedGroup would see
  // only the first of them.
  if (new Set(groups.map(({ groupId }) => groupId)).size < groups.length) isInvalid = true
  // The first fault found is the one shown: later groups keep their warnings.
  return (
    isInvalid ||
    !product.groups.every((group) => validateGroup({ group, productSelection: selection, product }))
  )
}

/** The selection, or true when it fell below its minimum and was set to 0. */
export const changeQuantity = <S extends NestedSelection>(
  selection: S,
  product: Pick<ProductLike, 'minQuantity'>,
  newQuantity: number,
): S | true => {
  const minimum = product.minQuantity ?? 0
  // An increase goes straight to the minimum: with a minimum of 4, going from 0 to 1 gives 4.
  if (newQuantity > (selection.quantity ?? 0)) {
    selection.quantity = Math.max(newQuantity, minimum)
    return selection
  }
  // A decrease below the minimum empties the item: with a minimum of 4, going from 4 to 3 gives 0
  // and returns true. With a minimum of 1 or less, the new quantity is stored as it is and the
  // selection is returned.
  const isBelowMinimum = newQuantity < minimum && minimum > 1
  selection.quantity = isBelowMinimum ? 0 : newQuantity
  return isBelowMinimum || selection
}
