/*
 * Each text pairs what the catalog holds with a translation key built from an id, and hands both
 * to translate. Missing catalog texts become empty strings, so translate is given a string in
 * either case.
 */
import { configurationOptions } from '@/domains2/orders/catalog/choices'
import type { CatalogProductGroup, Product, ProductConfiguration } from '@/domains2/orders/types'
import { t, translate } from '@/i18n'

/** Texts of the catalog in the customer's language. */

type Named = Pick<Product, 'id' | 'name'>

/**
 * A product with the id "burger" uses the key "product.burger.name".
 */
export const productName = ({ id, name }: Named): string => translate(name ?? '', `product.${id}.name`)

/**
 * A description can be one string or a list. Lists are joined with HTML line breaks, so the result
 * can contain markup.
 */
export const productDescription = ({ id, description }: Pick<Product, 'id' | 'description'>): string =>
  translate([description ?? ''].flat().join('<br>'), `product.${id}.description`)

export const groupName = ({ id, name }: Pick<CatalogProductGroup, 'id' | 'name'>): string =>
  translate(name ?? '', `productGroup.${id}.name`)

/**
 * Falls back to the group's name if the description is empty or not a string.
 */
export const groupQuestion = (group: Pick<CatalogProductGroup, 'id' | 'name' | 'options'>): string => {
  const description = group.options?.description
  return typeof description === 'string' && description
    ? translate(description, `productGroup.${group.id}.options.description`)
    : groupName(group)
}

/**
 * The index is part of the key, so it must be the option's position in the unfiltered list from
 * configurationOptions.
 */
export const optionName = (question: ProductConfiguration, index: number): string =>
  translate(
    configurationOptions(question)?.[index]?.name ?? '',
    `productConfiguration.${question.id}.options[${index}].name`,
  )

/** The text for free units, such as "Vælg 2 gratis". Empty if there are none. */
export const freeText = ({ options }: Pick<CatalogProductGroup, 'options'>): string =>
  (options?.freeQuantity ?? 0) > 0
    ? `${t('common.choose')} ${options!.freeQuantity} ${t('common.free').toLowerCase()}`
    : ''
