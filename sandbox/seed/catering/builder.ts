import type {
  CategoryElementNode,
  GroupAppearance,
  GroupNode,
  GroupOptions,
  ProductConfiguration,
  ProductOptions,
} from '@/domains2/orders/types'
import type { CategoryNode, ProductNode, TextTree } from '@/services/contracts'
import { CatalogBuilder, inLanguage, languages, type Words } from '../catalogBuilder'
import type { Allergens } from '../facts'
import { isDraft, questions, type PageElement, type Question } from './elements'

/** Something to choose inside a dish: its name, what it adds to the price, and its picture. */
export type Choice = Words | readonly [name: Words, kroner: number, picture?: string]

export interface ChoiceGroup extends Omit<GroupOptions, 'minQuantity' | 'maxQuantity' | 'freeQuantity'> {
  title: Words
  as: GroupAppearance
  of: readonly Choice[]
  min?: number
  max?: number
  free?: number
  large?: boolean
}

export interface Enquiry {
  title: Words
  as: NonNullable<ProductConfiguration['appearance']>
  of?: readonly (Words | readonly [name: Words, kroner: number])[]
  maxLength?: number
  hint?: string
}

/** A dish that is made to order. Texts are Danish and English, separated by "|". */
export interface CateringDish {
  /** The article number, from which the id is made. */
  no: number
  name: Words
  /** One line for the tile. */
  about: Words
  /** The long description, one entry for each paragraph. Defaults to `about`. */
  story?: readonly string[]
  /** The contents, one entry for each line. */
  holds?: readonly string[]
  /** The text in the basket, one entry for each line. */
  comesWith?: readonly string[]
  kroner: number
  /** Units that read the same for many, beside "kuvert" */
  per?: string
  /** The smallest quantity that can be ordered. */
  from?: number
  /** How many days before it is collected the dish has to be ordered. */
  days?: number
  pictures?: readonly string[]
  kcal?: number
  contains?: Allergens
  /** Handed out cold, with a guide to heating it. */
  heats?: boolean
  choose?: readonly ChoiceGroup[]
  ask?: readonly Enquiry[]
  faq?: readonly Question[]
  /** Shops by alias that don't make it. */
  notIn?: readonly string[]
  isActive?: boolean
  tall?: boolean
  options?: ProductOptions
}
export type Dishes = Record<string, CateringDish>

export interface Department {
  id: number
  name: string
  dishes: Dishes
}

interface Page extends Partial<CategoryNode> {
  alias?: string
}

export const idOfProduct = (no: number): string => `00000000-0000-0000-0000-${String(no).padStart(12, '0')}`

/** A brand's catalog: dishes by their key, which is their address as well, and pages that name them. */
export class CateringCatalog {
  readonly catalog: CatalogBuilder
  private readonly ids = new Map<string, string>()
  private readonly choices = new Map<string, string>()
  private lastChoice = 90_000

  constructor(
    private readonly tenantId: number,
    private readonly shopIds: Readonly<Record<string, string>>,
  ) {
    this.catalog = new CatalogBuilder({ tenantId, language: 'da' })
  }

  idOf(key: string): string {
    const id = this.ids.get(key)
    if (!id) throw new Error(`No dish is called "${key}"`)
    return id
  }

  sell({ id: departmentId, dishes }: Department) {
    for (const [key, dish] of Object.entries(dishes)) {
      this.ids.set(key, this.dish(key, dish, departmentId))
    }
  }

  private dish(key: string, dish: CateringDish, departmentId: number): string {
    const { no, name, about, days = 3, heats, tall, pictures = [key] } = dish
    const id = idOfProduct(no)
    this.catalog.dish(id, name, dish.kroner, {
      description: about,
      departmentId,
      kcal: dish.kcal,
      contains: dish.contains,
      unit: dish.per ?? 'stk.',
      minQuantity: dish.from ?? 1,
      heatable: heats,
      seoOptimizedName: key,
      imageLinks: pictures.map((picture) => `${picture}.jpg`),
      groups: dish.choose?.map((group, index) => this.group(`${key}-${index + 1}`, group, index, dish.per)),
      configurations: dish.ask?.map((enquiry, index) => this.enquiry(`${key}-ask-${index + 1}`, enquiry)),
      options: {
        // The number of full days between order and pickup.
        leadTime: days - 1,
        customLeadTimeMessage: `Bestil senest ${days} ${days === 1 ? 'dag' : 'dage'} før`,
        heatingInstructions: heats,
        ...(dish.comesWith && { displayProductionList: true }),
        ...dish.options,
      },
    })
    const record = this.catalog.products.at(-1) as ProductNode
    Object.assign(record, {
      isActive: dish.isActive !== false,
      descriptionShort: this.catalog.own(about),
      description: dish.story ? [...dish.story] : [this.catalog.own(about)],
      descriptionTitle: this.catalog.own(name),
      detailsArray: [
        ...(dish.holds ?? []).map((line) => `- ${line}`),
        ...(record.additionalInformation?.allergens
          ? [`Allergener: ${record.additionalInformation.allergens}`]
          : []),
      ],
      metaDescription: this.catalog.own(about),
      UIHint: dish.options?.noMainProduct
        ? { formatPresentationSectionHeader: true }
        : tall && { fullHeightImage: true },
      assortmentRules: dish.notIn?.map((alias) => ({
        tenantId: this.tenantId,
        shopId: this.shopIds[alias],
        productId: id,
      })),
    })
    if (dish.comesWith) {
      record.additionalInformation = { ...record.additionalInformation, productionList: [...dish.comesWith] }
    }
    if (dish.faq) {
      record.additionalInformation = {
        ...record.additionalInformation,
        faqMarkup: { content: questions(...dish.faq) },
      }
    }
    return id
  }

  /** Dishes that offer the same choice at the same price share one product. */
  private choice(choice: Choice, unit = 'stk.'): string {
    const [name, kroner, picture] = typeof choice === 'string' ? [choice, 0] : choice
    const key = `${name} ${kroner} ${unit}`
    let id = this.choices.get(key)
    if (!id) {
      this.lastChoice += 1
      id = idOfProduct(this.lastChoice)
      this.choices.set(key, id)
      const imageLinks = picture ? [`${picture}.jpg`] : []
      this.catalog.part(id, name, kroner, { imageLinks, unit, seoOptimizedName: `choice-${this.lastChoice}` })
    }
    return id
  }

  private group(id: string, group: ChoiceGroup, position: number, per?: string): GroupNode {
    const { title, as: appearance, of, min, max, free, large, ...options } = group
    // These choices are priced per person, like the dish.
    const ids = of.map((choice) => this.choice(choice, appearance === 'amount' ? undefined : per))
    return {
      ...this.catalog.group(id, title, ids, {
        appearance,
        options: {
          useInGroupOnly: true,
          ...(min !== undefined && { minQuantity: min }),
          ...(max !== undefined && { maxQuantity: max }),
          ...(free !== undefined && { freeQuantity: free }),
          ...(appearance === 'single' && { defaultSelected: ids[0] }),
          position: position + 1,
          ...options,
        },
      }),
      UIHint: large ? { gridSize: 'double' } : undefined,
    }
  }

  private enquiry(
    id: string,
    { title, as: appearance, of = [], maxLength, hint }: Enquiry,
  ): ProductConfiguration {
    const words = of.map((option) => (typeof option === 'string' ? option : option[0]))
    const surcharges = of.map((option) => (typeof option === 'string' ? 0 : option[1]))
    const name = this.catalog.own(title)
    if (appearance === 'textarea') return { id, name, appearance, options: { maxLength, description: hint } }
    if (appearance === 'checkbox') return { id, name, appearance }
    const question = this.catalog.configuration(id, name, words, { appearance, surcharges })
    // Where one answer is picked from a list, the platform sends the bare list.
    if (appearance !== 'switches' && appearance !== 'checklist') {
      return Object.assign(question, { options: question.options?.options ?? [] })
    }
    return {
      ...question,
      options: { ...question.options, ...(appearance === 'checklist' && { defaultSelectedArray: [] }) },
    }
  }

  /** A page of the shop. Its dishes are named by their keys. */
  page(extId: number, name: Words, { alias, ...more }: Page, ...elements: PageElement[]) {
    this.catalog.say('category', extId, { name })
    this.catalog.categories.push({
      id: extId,
      extId,
      name: inLanguage(name, 'da'),
      objType: 'Category',
      isActive: true,
      aliasPath: alias,
      ...more,
      elements: elements.map((element, section) => this.element(extId, section, element)),
    })
  }

  private element(page: number, section: number, element: PageElement): CategoryElementNode {
    if (isDraft(element)) {
      const { entries, ...node } = element
      const items = entries.map((entry) => (typeof entry === 'string' ? { id_ref: this.idOf(entry) } : entry))
      return { ...node, items }
    }
    if (element.objType !== 'SectionHeaderElement' || !element.name) return element
    for (const language of languages) {
      const texts = this.catalog.texts[language].category?.[page] as { elements?: TextTree }
      ;(texts.elements ??= {})[section] = { name: inLanguage(element.name, language) }
    }
    return { ...element, name: this.catalog.own(element.name) }
  }

  /** An entry of the menu that opens a list of pages. */
  menu(
    extId: number,
    name: Words,
    menuPosition: number,
    pages: readonly (readonly [Words, number, string?])[],
  ) {
    const elements = pages.map(([title, page, section]) => ({
      objType: 'DropDownMenuElementReference' as const,
      name: inLanguage(title, 'da'),
      extId: page,
      section,
    }))
    this.page(extId, name, { objType: 'DropdownMenu', menuPosition }, ...elements)
  }
}
