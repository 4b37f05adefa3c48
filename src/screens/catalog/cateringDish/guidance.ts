import { totalAmount } from '@/domains2/orders/selection/units'
import type {
  CatalogProductGroup,
  ConfigurationSelection,
  GroupSelection,
  Product,
  ProductConfiguration,
  ProductSelection,
} from '@/domains2/orders/types'

/* The order in which a dish asks its questions, and which of them wait for an earlier answer. */

export interface ShownGroup {
  group: CatalogProductGroup
  entry: GroupSelection
}
export interface ShownQuestion {
  question: ProductConfiguration
  entry: ConfigurationSelection
}

const positionOf = ({ options }: { options?: { position?: number } | null }): number =>
  parseInt(String(options?.position), 10) || 0

export const sortedGroups = (product: Product, { groups }: Pick<ProductSelection, 'groups'>): ShownGroup[] =>
  groups
    .flatMap((entry) => {
      const group = product.groups?.find(({ id }) => id === entry.groupId)
      return group && group.options?.isHidden !== true ? { group, entry } : []
    })
    .sort((a, b) => positionOf(a.group) - positionOf(b.group))

export const sortedConfigurations = (
  product: Product,
  { configurations }: Pick<ProductSelection, 'configurations'>,
): ShownQuestion[] =>
  configurations
    .flatMap((entry) => {
      const question = product.configurations?.find(({ id }) => id === entry.configurationId)
      return question ? { question, entry } : []
    })
    .sort((a, b) => positionOf(a.question) - positionOf(b.question))

export const isMandatory = ({ options }: Pick<CatalogProductGroup, 'options'>): boolean =>
  Boolean(options?.minQuantity)

/** What a customer is asked to choose in a group, for a number of guests. */
export function targetOf({ appearance, options }: CatalogProductGroup, quantity: number): number {
  const { minQuantity = 0, maxQuantity = Infinity, groupQuantityPerProductQuantity } = options ?? {}
  const perUnit = Math.max(quantity, 1)
  if (appearance !== 'amount') return minQuantity
  // The minimum grows with the number of guests, but may not become larger than what the group takes.
  return Math.min(minQuantity * perUnit, maxQuantity * (groupQuantityPerProductQuantity ? perUnit : 1))
}

const isFulfilled = ({ group, entry }: ShownGroup, quantity: number): boolean => {
  const { selectedProducts } = entry
  if (group.appearance === 'radiobuttons') return selectedProducts.length > 0
  const chosen = group.appearance === 'amount' ? totalAmount(selectedProducts) : selectedProducts.length
  return chosen >= targetOf(group, quantity)
}

export type Step = 'mandatory-group' | 'optional-group'

/** Which kind of step each group is. The first group from which something must be chosen is open from the start. */
export function stepKinds(shown: readonly ShownGroup[]): ReadonlyMap<string, Step> {
  const [first] = shown.filter(hasMinimum)
  return new Map(
    shown
      .filter((step) => step !== first)
      .map((step) => [step.group.id, hasMinimum(step) ? 'mandatory-group' : 'optional-group']),
  )
}

// A minimum of 0 counts, too: such a group is one of the steps, but the next one opens without a choice in it.
const hasMinimum = ({ group }: ShownGroup): boolean => typeof group.options?.minQuantity === 'number'

/**
 * The groups that the choices made so far open: what must be chosen one after the other, and everything else when all
 * of that is chosen. A group that takes a single kind leads on to the next one, but never opens the add-ons.
 */
export function openedSteps(shown: readonly ShownGroup[], quantity: number): string[] {
  const isAllChosen = shown
    .filter(({ group }) => isMandatory(group))
    .every((step) => step.group.appearance !== 'radiobuttons' && isFulfilled(step, quantity))
  let isReached = true
  return shown.flatMap((step) => {
    const isOpen = isAllChosen || (isReached && hasMinimum(step))
    if (isMandatory(step.group)) isReached = isFulfilled(step, quantity)
    return isOpen ? step.group.id : []
  })
}
