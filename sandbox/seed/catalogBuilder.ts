import type { Language } from '@/i18n/build/catalogs'
import type { CategoryNode, GroupNode, ProductNode, TextTree } from '@/services/contracts'
import type {
  GroupAppearance,
  GroupEntryNode,
  GroupOptions,
  ProductConfiguration,
} from '@/domains2/orders/types'

/** Danish and English at least; Norwegian falls back to Danish, German to English. */
export interface Words {
  da: string
  en: string
  no?: string
  de?: string
}

export type DishExtras = Partial<Omit<ProductNode, 'id' | 'id_ref' | 'name' | 'description' | 'price'>> & {
  description?: Words
  /** Drawing of the dish, such as "burger" or "drink". */
  picture?: string
}

interface GroupExtras {
  appearance: GroupAppearance
  options?: GroupOptions & { description?: string }
}

const languages: Language[] = ['da', 'en', 'no', 'de']

const inLanguage = (words: Words, language: Language): string =>
  words[language] ?? (language === 'no' ? words.da : words.en)

/** Collects a catalog: its records in the tenant's own language and their texts in all four. */
export class CatalogBuilder {
  readonly products: ProductNode[] = []
  readonly categories: CategoryNode[] = []
  readonly texts: Record<Language, Record<string, Record<string, TextTree>>> = {
    da: {},
    en: {},
    no: {},
    de: {},
  }

  constructor(
    private readonly tenantId: number,
    private readonly language: Language,
    /** From kroner to the tenant's currency. */
    private readonly money: (kroner: number) => number = (kroner) => kroner,
  ) {}

  private say(kind: string, id: string | number, fields: Record<string, Words | undefined>) {
    for (const language of languages) {
      const entry: Record<string, string> = {}
      for (const [field, words] of Object.entries(fields))
        if (words) entry[field] = inLanguage(words, language)
      ;(this.texts[language][kind] ??= {})[String(id)] = entry
    }
  }

  /** A product sold on its own; its id is also the name of its picture. */
  dish(id: string, name: Words, kroner: number, extras: DishExtras = {}): string {
    const { description, picture = 'dish', ...more } = extras
    this.say('product', id, { name, description })
    this.products.push({
      id,
      tenantId: this.tenantId,
      name: inLanguage(name, this.language),
      description: description && inLanguage(description, this.language),
      price: this.money(kroner),
      priceStructure: { priceInGroup: this.money(kroner), defaultPrice: this.money(kroner) },
      isActive: true,
      canBeInRootOfProductSelection: true,
      departmentId: 1,
      unit: 'stk.',
      vatRatePerMille: 250,
      minQuantity: 1,
      imageLinks: [`8T5/${picture}-${id}.png`, `8T7/${picture}-${id}.png`, `KIOSK/${picture}-${id}.png`],
      tags: [],
      groups: [],
      configurations: [],
      overrides: [],
      assortmentRules: [],
      options: {},
      foreignIds: {},
      ...more,
    })
    return id
  }

  /** A choice inside a menu or dish. It has its own record, so that the dish sold alone keeps its price. */
  part(id: string, name: Words, surcharge: number, extras: DishExtras = {}): string {
    return this.dish(id, name, surcharge, {
      ...extras,
      isPartOfCompositeProduct: true,
      canBeInRootOfProductSelection: false,
    })
  }

  group(id: string, name: Words, productIds: string[], { appearance, options }: GroupExtras): GroupNode {
    this.say('productGroup', id, { name })
    const products: GroupEntryNode[] = productIds.map((id_ref) => ({ id_ref }))
    return { id, name: inLanguage(name, this.language), appearance, products, options: { ...options } }
  }

  configuration(
    id: string,
    name: string,
    choices: Words[],
    more: Pick<ProductConfiguration, 'appearance'> & { options?: ProductConfiguration['options'] },
  ): ProductConfiguration {
    for (const language of languages) {
      ;(this.texts[language].productConfiguration ??= {})[id] = {
        options: choices.map((choice) => ({ name: inLanguage(choice, language) })),
      }
    }
    const options = choices.map((choice, index) => ({ id: index, name: inLanguage(choice, this.language) }))
    return { id, name, appearance: more.appearance, options: { ...more.options, options } }
  }

  category(extId: number, name: Words, productIds: string[], more: Partial<CategoryNode> = {}) {
    this.say('category', extId, { name })
    this.categories.push({
      id: extId,
      extId,
      name: inLanguage(name, this.language),
      objType: 'Category',
      isActive: true,
      channels: ['kiosk', 'desktopBrowser', 'mobileBrowser', 'mobileApp', 'browser'],
      menuPosition: String(extId),
      elements: [{ objType: 'ProductCatalogList', props: { products: productIds } }],
      ...more,
    })
  }
}
