import { copyObject } from '@/domains2/libraries/Utils'
import { configurationOptions } from '@/domains2/orders/catalog/choices'
import type { ProductConfiguration, ProductSelection } from '@/domains2/orders/types'

/* Ticks belong to one working selection; the catalog's options and the selection's own entries stay as they are. */

/** The ticked options of each question that takes several, by their place in the list. */
export type Ticks = ReadonlyMap<string, readonly number[]>

/** Whether the question has no options, and is shown as a single checkbox with the question's own name. */
export const isChecklist = (question: ProductConfiguration): boolean =>
  question.appearance === 'checklist' ||
  (question.appearance === 'checkbox' && Boolean(configurationOptions(question)?.length))

export const ticksOf = (
  questions: readonly ProductConfiguration[],
  { configurations }: Pick<ProductSelection, 'configurations'>,
): Ticks =>
  new Map(
    questions.filter(isChecklist).map(({ id }) => {
      const answer = configurations.find((entry) => entry.configurationId === id)?.selectedValue
      return [id, typeof answer === 'number' ? [answer] : Array.isArray(answer) ? answer : []]
    }),
  )

/** The selection as it goes into the basket: a copy of its own, with the ticks as answers. */
export function withTicks(selection: ProductSelection, ticks: Ticks): ProductSelection {
  const copy = copyObject(selection)
  for (const answer of copy.configurations) {
    const ticked = ticks.get(answer.configurationId)
    if (ticked) answer.selectedValue = [...ticked]
  }
  return copy
}
