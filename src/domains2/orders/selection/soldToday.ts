import { configurationOptions } from '@/domains2/orders/catalog/choices'
import type {
  ConfigurationSelection,
  GroupSelection,
  NestedSelection,
  Product,
} from '@/domains2/orders/types'
import { createFromProduct } from './create'
import { productIdOf } from './units'

const groupOf = ({ groups }: Product, { groupId }: GroupSelection) => groups?.find(({ id }) => id === groupId)
const questionOf = ({ configurations }: Product, { configurationId }: ConfigurationSelection) =>
  configurations?.find(({ id }) => id === configurationId)

const isAnswerTo = (one: ConfigurationSelection) => (other: ConfigurationSelection) =>
  one.configurationId === other.configurationId

/** What was chosen, also for the dish inside a menu, less what nobody asks any more. */
function askedToday<S extends NestedSelection>(selection: S, product: Product): S {
  const { configurations = [], groups = [] } = selection
  return {
    ...selection,
    configurations: configurations.filter((answer) => questionOf(product, answer)),
    groups: groups.flatMap((chosen) => {
      const group = groupOf(product, chosen)
      if (!group) return []
      const selectedProducts = chosen.selectedProducts.map((choice) => {
        const part = group.products.find(({ id }) => id === productIdOf(choice))
        return typeof choice === 'string' || !part ? choice : askedToday(choice, part)
      })
      return { ...chosen, selectedProducts }
    }),
  }
}

/** Whether all of it can still be chosen. */
function isOffered({ configurations = [], groups = [] }: NestedSelection, product: Product): boolean {
  const hasOption = (answer: ConfigurationSelection) => {
    const question = questionOf(product, answer)
    const options = (question && configurationOptions(question)) ?? []
    // A tick and a text name no option.
    const named = [answer.selectedValue].flat().filter((value) => typeof value === 'number')
    return (
      options.length === 0 || named.every((name) => options[name] ?? options.some(({ id }) => id === name))
    )
  }
  const hasParts = (chosen: GroupSelection) =>
    chosen.selectedProducts.every((choice) => {
      const part = groupOf(product, chosen)?.products.find(({ id }) => id === productIdOf(choice))
      return part && (typeof choice === 'string' || isOffered(choice, part))
    })
  return configurations.every(hasOption) && groups.every(hasParts)
}

/**
 * An earlier selection of a product as it is sold today: what was chosen stays, and what the product asks since then
 * gets its usual answer. The platform takes no order with a question left open. Undefined when a choice is not to be
 * had any more: nobody wants another one unasked.
 */
export function asSoldToday<S extends NestedSelection>(earlier: S, product: Product): S | undefined {
  const selection = askedToday(earlier, product)
  if (!isOffered(selection, product)) return undefined
  const { configurations: answers = [], groups: chosen = [] } = selection
  const usual = createFromProduct(product)
  const isAlwaysAsked = (groupId?: string) =>
    !product.groups?.find(({ id }) => id === groupId)?.options?.showIfConfigurationOptionSelected
  const isNew = (groupId?: string) => !chosen.some((group) => group.groupId === groupId)
  return {
    ...selection,
    // A basket that held a line of a paid order would count as that order in another tab.
    productSelectionId: usual.productSelectionId,
    configurations: usual.configurations.map((answer) => answers.find(isAnswerTo(answer)) ?? answer),
    groups: [
      ...chosen,
      ...(usual.groups ?? []).filter(({ groupId }) => isNew(groupId) && isAlwaysAsked(groupId)),
    ],
  }
}

/**
 * A dish that waits in a basket, with the usual answers to what it has begun to ask meanwhile; undefined when there is
 * nothing to add.
 */
export function withNewAnswers<S extends NestedSelection>(waiting: S, product: Product): S | undefined {
  const today = asSoldToday(waiting, product)
  const { configurations = [], groups = [] } = waiting
  const isNew =
    today?.configurations?.some((answer) => !configurations.some(isAnswerTo(answer))) ||
    today?.groups?.some(({ groupId }) => !groups.some((group) => group.groupId === groupId))
  return isNew ? { ...today!, productSelectionId: waiting.productSelectionId } : undefined
}
