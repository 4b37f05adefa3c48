import type { NestedSelection, Product } from '@/domains2/orders/types'
import { createFromProduct } from './create'

/**
 * An earlier selection of a product as it is sold today: what was chosen stays, and what the product asks since then
 * gets its usual answer. The platform takes no order with a question left open.
 */
export function asSoldToday<S extends NestedSelection>(selection: S, product: Product): S {
  const { configurations: answers = [], groups: chosen = [] } = selection
  const usual = createFromProduct(product)
  const isAlwaysAsked = (groupId?: string) =>
    !product.groups?.find(({ id }) => id === groupId)?.options?.showIfConfigurationOptionSelected
  const isNew = (groupId?: string) => !chosen.some((group) => group.groupId === groupId)
  return {
    ...selection,
    // A basket that held a line of a paid order would count as that order in another tab.
    productSelectionId: usual.productSelectionId,
    configurations: usual.configurations.map(
      (answer) => answers.find(({ configurationId }) => configurationId === answer.configurationId) ?? answer,
    ),
    groups: [
      ...chosen.filter(({ groupId }) => product.groups?.some(({ id }) => id === groupId)),
      ...(usual.groups ?? []).filter(({ groupId }) => isNew(groupId) && isAlwaysAsked(groupId)),
    ],
  }
}
