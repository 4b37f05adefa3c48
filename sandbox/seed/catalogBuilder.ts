/*
 * Turns short descriptions of dishes, groups and categories into the catalog records of one
 * tenant. `CatalogBuilder` gathers products, categories and texts as its methods are called:
 * `dish` and `part` push a product and return its id, which callers then hand to `group` or
 * `category`. Groups and configurations are returned instead of stored, and belong on the product
 * they are passed to. Texts for the four languages are kept beside the records, under the same
 * ids.
 */
import type { Language } from '@/i18n/build/catalogs'
import type { CategoryNode, GroupNode, ProductNode, TextTree } from '@/services/contracts'
import type {
  GroupAppearance,
  GroupEntryNode,
  GroupOptions,
  ProductConfiguration,
} from '@/domains2/orders/types'
import { factsOf, type Allergens } from './facts'

/** Danish, English, Norwegian and German, separated by "|". Norwegian defaults to Danish, and German to English. */
export type Words = string

export const languages: Language[] = ['da', 'en', 'no', 'de']

export function inLanguage(words: Words, language: Language): string {
  // Each default leans on an earlier one: `Brød|Bread` gives Brød in Norwegian and Bread in
  // German. Only a missing piece falls back, so `Brød||Brød` leaves both English and German empty.
  const [da = '', en = da, no = da, de = en] = words.split('|')
  return { da, en, no, de }[language]
}

/**
 * Fields a caller may set directly. Apart from `options`, `dish` spreads them last, so they
 * replace its defaults.
 */
type Details = Pick<
  ProductNode,
  | 'canBeInRootOfProductSelection'
  | 'configurations'
  | 'departmentId'
  | 'foreignIds'
  | 'groups'
  | 'heatable'
  | 'imageLinks'
  | 'isPartOfCompositeProduct'
  | 'minQuantity'
  | 'options'
  | 'priceStructure'
  | 'seoOptimizedName'
  | 'tags'
  | 'unit'
>

export interface DishExtras extends Partial<Details> {
  description?: Words
  /** Name of its file in `sandbox/pictures`, such as "burger-bacon". */
  picture?: string
  /**
   * When this is missing or 0, `dish` works out no facts and `contains` goes unused.
   */
  kcal?: number
  contains?: Allergens
}

interface GroupExtras {
  appearance: GroupAppearance
  options?: GroupOptions & { description?: string }
}

export interface CatalogOptions {
  tenantId: number
  language: Language
  /** Converts kroner to the tenant's currency. */
  money?: (kroner: number) => number
  /**
   * In thousandths, so the 250 that `dish` falls back on is 25 percent.
   */
  vatRatePerMille?: number
}

export const channels = ['kiosk', 'desktopBrowser', 'mobileBrowser', 'mobileApp', 'browser']

/** Collects a catalog: its records in the tenant's own language and their texts in all four. */
export class CatalogBuilder {
  readonly products: ProductNode[] = []
  readonly categories: CategoryNode[] = []
  /**
   * Nested by language, kind, id and then field, as in `texts.en.product.cola.name`.
   */
  readonly texts: Record<Language, Record<string, Record<string, TextTree>>> = {
    da: {},
    en: {},
    no: {},
    de: {},
  }
  readonly money: (kroner: number) => number

  constructor(private readonly options: CatalogOptions) {
    this.money = options.money ?? ((kroner) => kroner)
  }

  own = (words: Words): string => inLanguage(words, this.options.language)

  /**
   * Adds to an existing entry, so a second call with the same kind and id keeps the fields it
   * doesn't mention. Empty or undefined words are skipped, but the entry itself is still made,
   * which `group` relies on.
   */
  say(kind: string, id: string | number, fields: Record<string, Words | undefined>) {
    for (const language of languages) {
      const entry = ((this.texts[language][kind] ??= {})[String(id)] ??= {}) as Record<string, string>
      for (const [field, words] of Object.entries(fields)) {
        if (words) entry[field] = inLanguage(words, language)
      }
    }
  }

  /** A product sold on its own. */
  dish(id: string, name: Words, kroner: number | undefined, extras: DishExtras = {}): string {
    const { description, picture = 'dish', kcal, contains, options, ...more } = extras
    this.say('product', id, { name, description })
    // An undefined amount stays undefined and gives no `priceStructure`, whereas 0 is a real price
    // and gets one.
    const price = kroner === undefined ? undefined : this.money(kroner)
    const isSweet = [6, 8].includes(extras.departmentId ?? 1)
    const facts = kcal ? factsOf(this.options.language, kcal, contains ?? '', isSweet) : undefined
    // `more` comes last, so what the caller passes wins. That includes an explicit undefined,
    // which replaces a default such as the empty `groups`.
    this.products.push({
      id,
      tenantId: this.options.tenantId,
      name: this.own(name),
      description: description && this.own(description),
      price,
      priceStructure: price === undefined ? undefined : { priceInGroup: price, defaultPrice: price },
      isActive: true,
      canBeInRootOfProductSelection: true,
      departmentId: 1,
      unit: 'stk.',
      vatRatePerMille: this.options.vatRatePerMille ?? 250,
      minQuantity: 1,
      imageLinks: [`8T5/${picture}.png`, `kiosk/${picture}.png`],
      additionalInformation: facts,
      tags: [],
      groups: [],
      configurations: [],
      overrides: [],
      assortmentRules: [],
      options: { ...options },
      foreignIds: {},
      ...more,
    })
    // The catering builder fetches the new record as the last of `products`, so nothing may be
    // pushed after it in this method.
    return id
  }

  /** A choice inside a menu or dish. It has its own record, so that the dish sold alone keeps its price. */
  part(id: string, name: Words, surcharge: number, extras: DishExtras = {}): string {
    // The two flags follow `extras`, so no caller can turn a part back into a dish that is sold
    // alone.
    return this.dish(id, name, surcharge, {
      ...extras,
      isPartOfCompositeProduct: true,
      canBeInRootOfProductSelection: false,
    })
  }

  group(
    id: string,
    name: Words,
    productIds: readonly string[],
    { appearance, options }: GroupExtras,
  ): GroupNode {
    // `description` and `details` hold several languages in one string, so they are taken out here
    // and put back in the tenant's language alone.
    const { description, details, ...more } = options ?? {}
    const textsIn = (language: Language) => ({
      ...(description && { description: inLanguage(description, language) }),
      ...(details && { details: inLanguage(details, language) }),
    })
    this.say('productGroup', id, { name })
    if (description || details) {
      for (const language of languages) {
        // The call to `say` above has made this entry and must stay first; without it the cast
        // would hide an undefined and the next line would throw.
        const entry = this.texts[language].productGroup?.[id] as TextTree
        entry.options = textsIn(language)
      }
    }
    const products: GroupEntryNode[] = productIds.map((id_ref) => ({ id_ref }))
    const described = textsIn(this.options.language)
    return { id, name: this.own(name), appearance, products, options: { ...more, ...described } }
  }

  configuration(
    id: string,
    name: string,
    choices: readonly Words[],
    more: Pick<ProductConfiguration, 'appearance'> & {
      options?: ProductConfiguration['options']
      /** What each choice adds to the price. */
      surcharges?: readonly number[]
    },
  ): ProductConfiguration {
    // Replaces the whole entry, unlike `say`. Texts are matched to choices by position, which is
    // also the `id` each choice gets below, so both lists must keep the same order.
    for (const language of languages) {
      ;(this.texts[language].productConfiguration ??= {})[id] = {
        options: choices.map((choice) => ({ name: inLanguage(choice, language) })),
      }
    }
    const options = choices.map((choice, index) => {
      // A missing surcharge counts as 0, and 0 spreads nothing: `[0, 5]` gives only the second
      // choice a `priceModifier`.
      const value = this.money(more.surcharges?.[index] ?? 0)
      return { id: index, name: this.own(choice), ...(value && { priceModifier: { value } }) }
    })
    return { id, name, appearance: more.appearance, options: { ...more.options, options } }
  }

  /** Standard ingredients, each of which the customer may leave out. */
  ingredients(id: string, contents: readonly Words[]): ProductConfiguration {
    // `configuration` puts its name on the record as it stands, so it is translated before the
    // call.
    return this.configuration(`${id}-inside`, this.own('Indhold|Ingredients|Innhold|Zutaten'), contents, {
      appearance: 'checklist',
      options: { defaultSelectedArray: contents.map((_, index) => index) },
    })
  }

  category(
    extId: number,
    name: Words,
    icon: string,
    productIds: readonly string[],
    more: Partial<CategoryNode> = {},
  ) {
    this.say('category', extId, { name })
    // Both arrays are copied, so categories don't share `channels`, and later changes to the
    // caller's list have no effect here.
    this.categories.push({
      id: extId,
      extId,
      name: this.own(name),
      objType: 'Category',
      isActive: true,
      channels: [...channels],
      menuPosition: String(extId),
      iconUrl: `images/icons/category-${icon}.png`,
      inactiveIconUrl: `images/icons/category-${icon}-inactive.png`,
      elements: [{ objType: 'ProductCatalogList', props: { products: [...productIds] } }],
      ...more,
    })
  }
}
