/*
 * Turns the answers and choices stored for a dish into pairs of question and readable text.
 * Configurations come first, then product groups, both sorted by position and matched to their
 * definitions by the helpers from guidance. An entry whose text comes out empty is dropped at the
 * end, so the functions here return an empty string for "nothing chosen".
 */
import { configurationOptions } from '@/domains2/orders/catalog/choices'
import { productIdOf } from '@/domains2/orders/selection/units'
import type {
  Product,
  ProductConfiguration,
  ProductSelection,
  SelectedProduct,
} from '@/domains2/orders/types'
import { groupName, optionName, productName } from '../productTexts'
import { isChecklist } from './answers'
import { sortedConfigurations, sortedGroups, type ShownQuestion } from './guidance'

interface ChosenText {
  question: string
  answer: string
}

/**
 * A choice is either a bare product id, which gives just the name, or an object with a quantity,
 * which gives "2 x" before the name. A quantity of 0 is left out.
 */
const choiceText = (entry: SelectedProduct, products: readonly Product[]): string => {
  const product = products.find(({ id }) => id === productIdOf(entry))
  const amount = typeof entry === 'object' ? entry.quantity : undefined
  return [amount && `${amount} x`, product && productName(product)].filter(Boolean).join(' ')
}

const answerText = (question: ProductConfiguration, { selectedValue }: ShownQuestion['entry']): string => {
  const options = configurationOptions(question) ?? []
  if (question.appearance === 'textarea') return String(selectedValue ?? '')
  // A question without options is a plain yes or no: its own name serves as the answer when it is
  // ticked.
  if (!options.length) return selectedValue === true ? (question.name ?? '') : ''
  // A checklist stores the indexes of its options, other questions the id of one option. The null
  // check keeps an unanswered question from matching an option without an id, as both would read
  // "undefined".
  const isChosen = isChecklist(question)
    ? (index: number) => Array.isArray(selectedValue) && selectedValue.includes(index)
    : (index: number) => selectedValue != null && String(options[index]?.id) === String(selectedValue)
  return options.flatMap((_, index) => (isChosen(index) ? optionName(question, index) : [])).join(', ')
}

/** Everything that a customer chose or wrote for a dish, in the order in which it was asked. */
export const chosenTexts = (product: Product, selection: ProductSelection): ChosenText[] =>
  [
    ...sortedConfigurations(product, selection).map(({ question, entry }) => ({
      question: question.name ?? '',
      answer: answerText(question, entry),
    })),
    ...sortedGroups(product, selection).map(({ group, entry }) => ({
      question: groupName(group),
      answer: entry.selectedProducts.map((chosen) => choiceText(chosen, group.products)).join(', '),
    })),
  ].filter(({ answer }) => answer)
