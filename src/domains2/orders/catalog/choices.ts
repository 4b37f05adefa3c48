/*
 * Reads the options of a question and looks into a menu's groups for the main product. A group
 * with the appearance 'single' holds that product as its first entry, and the helper object
 * answers further questions about the product's own groups and configurations.
 */
import type { CatalogProductGroup, Product } from './ProductCatalog'
import type { ConfigurationOption, ProductConfiguration } from './types'

/** A question's options: some kinds of question carry them as a bare list. */
export const configurationOptions = ({
  options,
}: ProductConfiguration): ConfigurationOption[] | undefined => {
  // Both shapes are accepted, a bare list and an object with the list inside; anything else gives
  // undefined, not an empty list.
  const list: unknown = Array.isArray(options) ? options : options?.options
  return Array.isArray(list) ? (list as ConfigurationOption[]) : undefined
}

/* ---------- The main product of a menu ---------- */

const isMainProductGroup = ({ appearance }: Pick<CatalogProductGroup, 'appearance'>): boolean =>
  appearance === 'single'

const getSubProduct = (group: CatalogProductGroup): Product | null =>
  isMainProductGroup(group) ? (group.products[0] ?? null) : null

/**
 * Throws where getSubProduct gives null, so the helpers built on it may be called only for a group
 * that has a main product.
 */
const subProductOrFail = (group: CatalogProductGroup): Product => {
  const product = getSubProduct(group)
  if (!product) throw new Error(`Group ${group.id} holds no main product`)
  return product
}

const groupsWith =
  (appearance: CatalogProductGroup['appearance']) =>
  (group: CatalogProductGroup): CatalogProductGroup[] =>
    (subProductOrFail(group).groups ?? []).filter((inner) => inner.appearance === appearance)

export const productGroupAppearanceHelper = Object.freeze({
  isMainProductGroup,
  getSubProduct,
  getFreeQuantity: ({ options }: CatalogProductGroup): number | undefined => options?.freeQuantity,
  // Despite the name this is a count: 0 stands for none.
  hasSubProductGroups: (group: CatalogProductGroup): number => subProductOrFail(group).groups?.length ?? 0,
  hasSubProductConfigurations: (group: CatalogProductGroup): number =>
    subProductOrFail(group).configurations?.length ?? 0,
  getCheckBoxConfigurations: (group: CatalogProductGroup): ProductConfiguration[] =>
    (subProductOrFail(group).configurations ?? []).filter(({ appearance }) => appearance === 'checklist'),
  getCheckboxGroups: groupsWith('checklist'),
  getRadioButtonGroups: groupsWith('radiobuttons'),
  getAmountGroups: groupsWith('amount'),
})
