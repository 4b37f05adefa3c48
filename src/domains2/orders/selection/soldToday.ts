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

/** The selection without answers to questions and groups that the product no longer has. */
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

/** Whether the product still offers everything that was chosen. */
function isOffered({ configurations = [], groups = [] }: NestedSelection, product: Product): boolean {
  const hasOption = (answer: ConfigurationSelection) => {
    const question = questionOf(product, answer)
    const options = (question && configurationOptions(question)) ?? []
    // Ticks and texts aren't ids of options.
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
 * Adapts an earlier selection to the product as it is sold today. Choices stay, and new questions get their default
 * answer, because the platform refuses orders with open questions. Returns undefined if a choice is no longer offered:
 * customers must choose another one themselves.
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
    // A new id: other tabs recognise sent orders by the ids of their selections.
    productSelectionId: usual.productSelectionId,
    configurations: usual.configurations.map((answer) => answers.find(isAnswerTo(answer)) ?? answer),
    groups: [
      ...chosen,
      ...(usual.groups ?? []).filter(({ groupId }) => isNew(groupId) && isAlwaysAsked(groupId)),
    ],
  }
}

/**
 * Adds default answers to a dish in the basket for questions that are new since it was added. Returns undefined if there
 * are none.
 */
export function withNewAnswers<S extends NestedSelection>(waiting: S, product: Product): S | undefined {
  const today = asSoldToday(waiting, product)
  const { configurations = [], groups = [] } = waiting
  const isNew =
    today?.configurations?.some((answer) => !configurations.some(isAnswerTo(answer))) ||
    today?.groups?.some(({ groupId }) => !groups.some((group) => group.groupId === groupId))
  return isNew ? { ...today!, productSelectionId: waiting.productSelectionId } : undefined
}
