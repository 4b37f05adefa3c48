/*
 * Turns the server's category records into page objects whose tiles hold real products, and
 * provides the operations of the staff page editor. A `Category` wraps its elements by type, asks
 * the mapper for the product behind each reference and finally registers itself with the mapper.
 * It keeps the server form beside the shown elements. Edits change both lists in place and find an
 * element by its index, so the two must stay in the same order.
 */
import { AppErrors } from '@/domains2/libraries/AppErrors'
import { menuOrder } from './menu'
import type { ProductCatalog, ProductMapper } from './ProductCatalog'
import { recordOrFail } from '@/domains2/libraries/assertions'
import type {
  CategoryElement,
  CategoryElementNode,
  CategoryFields,
  CategoryNode,
  DeviceFlags,
  GridBlockElementNode,
  GridItem,
  GridItemNode,
  GroupEntryNode,
  SectionHeaderElementNode,
} from '@/domains2/orders/types'

/** Elements that the screens draw as the server sends them. */
export const PASS_THROUGH_ELEMENT_TYPES: readonly string[] = Object.freeze([
  'PromoMenu',
  'InfoSection',
  'TenantSpecificComponent',
  'StaticInfoBlock',
  'ProductCatalogList',
  'DropDownMenuElementReference',
  'FooterDefinition',
  'EmptySlot',
  'FaqMarkup',
])

/* eslint-disable @typescript-eslint/no-unsafe-declaration-merging -- the constructors copy every field of the server's record */
export interface SectionHeaderElement extends SectionHeaderElementNode {
  node: SectionHeaderElementNode
}
export class SectionHeaderElement {
  constructor(node: SectionHeaderElementNode) {
    // Copies the fields one level deep; nested values are shared with the node.
    Object.assign(this, node)
    this.node = node
  }
}

export interface GridBlockElement extends DeviceFlags {
  objType: 'GridBlockElement'
  disabled?: boolean
  template?: string
  editingState?: boolean
}
export class GridBlockElement {
  node: GridBlockElementNode
  items: GridItem[]

  constructor(node: GridBlockElementNode, mapper: ProductMapper) {
    Object.assign(this, node)
    this.node = node
    // Must follow the copy above, which brings in the bare references of the node. The mapped list
    // is a new array, so edits of the shown items leave the node's items alone.
    this.items = (node.items ?? []).map((item) =>
      isReadyToShow(item) ? item : mapper.getProductObject(item as GroupEntryNode),
    )
  }
}

export interface Category extends CategoryFields {
  /** Set by the store on kiosk pages that it rebuilt with the page builder. */
  isQelCategory: boolean
}

/** A catalog page: a named, ordered list of typed elements. */
export class Category {
  categoryNode: CategoryNode
  options: { skipCategoryRegister?: boolean }
  elements: CategoryElement[]
  /** The page in the server's form; the page editor keeps it in step with `elements`. */
  rawObject: Omit<CategoryNode, 'id'> & { elements?: CategoryElementNode[] }

  constructor(
    categoryNode: CategoryNode,
    mapper: ProductMapper,
    options: { skipCategoryRegister?: boolean } = {},
  ) {
    // Both checks come before anything is copied, so a bad call fails with the name of the
    // argument.
    recordOrFail(categoryNode, 'categoryNode')
    recordOrFail(mapper, 'mapper')
    Object.assign(this, categoryNode)
    this.categoryNode = categoryNode
    this.options = options
    this.isQelCategory = false
    // Replaces the unwrapped elements that `Object.assign` has just copied.
    this.elements = wrapElements(categoryNode.elements, mapper)
    // Takes the `id` out of the server form. The rest is copied one level deep, so
    // `rawObject.elements` is the same array as in `categoryNode`, and edits of the raw form show
    // there too.
    const { id: _id, ...rawObject } = categoryNode
    this.rawObject = rawObject as Category['rawObject']
    // Comes last, so that the mapper receives a finished page.
    if (!options.skipCategoryRegister) mapper.registerCategory(this)
  }
}
/* eslint-enable @typescript-eslint/no-unsafe-declaration-merging */

/**
 * True for pictures, empty slots and catalog objects. `instanceof Product` would need an import of the file that
 * imports this one, so a method tells the objects apart.
 */
const isReadyToShow = (item: GridItemNode | GridItem): item is GridItem =>
  'isComposite' in item ||
  ('objType' in item && (item.objType === 'InfoBlock' || item.objType === 'EmptySlot'))

const wrapElement = (node: CategoryElementNode, mapper: ProductMapper): CategoryElement => {
  if (node.objType === 'SectionHeaderElement') return new SectionHeaderElement(node)
  if (node.objType === 'GridBlockElement') return new GridBlockElement(node, mapper)
  // The node itself is returned, not a copy, so such an element is one object shared by `elements`
  // and the server form.
  if (PASS_THROUGH_ELEMENT_TYPES.includes(node.objType)) return node
  // A single unknown element stops the whole page from being built.
  throw AppErrors.CodingError('Should never happen: ').addData('node', node)
}

/**
 * Anything but an array, such as a missing value, gives a page without elements.
 */
const wrapElements = (nodes: unknown, mapper: ProductMapper): CategoryElement[] =>
  Array.isArray(nodes) ? nodes.map((node: CategoryElementNode) => wrapElement(node, mapper)) : []

/* ---------- Edits of the staff page editor; every list is changed in place ---------- */

export interface PageEditData {
  /**
   * Index of the element within the page. Numbers may arrive as text here and in the next two
   * fields, so the operations convert them before use.
   */
  section?: number | string
  itemIndex?: number | string
  position?: number | string
  isRawObjectAction?: boolean
  id?: string
  productData?: unknown
  imageUrl?: string
  name?: string
  description?: string | string[]
  routerLink?: string
  content?: string
}
type List = unknown[]
type ListAction<Data = PageEditData> = (list: List, data: Data, objType?: string) => void
type EditablePage = { elements: unknown[]; rawObject: { elements?: unknown[] } }

/**
 * A plain truth test would refuse index 0, the first entry.
 */
const isGiven = (value: unknown) => value !== undefined && value !== null

const removeCatalogItem: ListAction = (list, data) => {
  if (!isGiven(data.itemIndex)) throw new Error('Invalid Data')
  list.splice(Number(data.itemIndex), 1)
}

const moveCatalogItem: ListAction = (list, data) => {
  if (!isGiven(data.itemIndex) || !isGiven(data.position)) throw new Error('Invalid Data')
  // Keeps the target within the list: below 0 becomes the first place, beyond the end the last.
  const to = Math.min(Math.max(Number(data.position), 0), list.length - 1)
  // The inner `splice` is an argument and runs first, so the target counts in the shortened list.
  // Moving index 0 of a, b, c, d to 1 first leaves b, c, d and then gives b, a, c, d.
  list.splice(to, 0, ...list.splice(Number(data.itemIndex), 1))
}

const append = (list: List, data: PageEditData, entry: unknown) => {
  list.push(entry)
  // Adding at the end and then moving reuses the limits of `moveCatalogItem`. Without a position
  // the entry stays last.
  if (isGiven(data.position)) moveCatalogItem(list, { itemIndex: list.length - 1, position: data.position })
}

const edit = (list: List, data: PageEditData, changes: object) => {
  // A missing section, or one that has no element, leaves the list unchanged without an error.
  if (!isGiven(data.section)) return
  const section = Number(data.section)
  const element = list[section]
  if (!element) return
  // Every key in `changes` is assigned, even with an undefined value, so callers pass just the
  // fields that they mean to replace.
  Object.assign(element, changes)
  // Compared as numbers, so position "1" for section 1 causes no move.
  if (isGiven(data.position) && Number(data.position) !== section) {
    moveCatalogItem(list, { itemIndex: section, position: data.position })
  }
}

/**
 * Leaves out empty texts, so a new header has no key for a field that wasn't filled in.
 */
const given = (data: PageEditData, ...keys: ('description' | 'routerLink')[]) =>
  Object.fromEntries(keys.filter((key) => data[key]).map((key) => [key, data[key]]))

/**
 * Grids keep their entries in `items`, product lists keep theirs in `props.products`. The result
 * is the live list, so actions change the element itself.
 */
const listOfSection = (element: unknown, objType: string): List | undefined => {
  const lists = element as { items?: List; props?: { products?: List } } | undefined
  return objType === 'GridBlockElement' ? lists?.items : lists?.props?.products
}

/** Text `extId` of the first active page of a channel and shop. */
const getFirstActiveCategoryId = (
  categories: readonly Category[],
  channel: string,
  shopId?: string | null,
): string => {
  // `filter` returns a new array, so sorting leaves the caller's list as it was. Without a shop,
  // pages bound to certain shops drop out.
  const [first] = categories
    .filter(
      ({ isActive, channels, isSpecificForShops }) =>
        isActive === true &&
        channels?.includes(channel) &&
        (!Array.isArray(isSpecificForShops) || isSpecificForShops.includes(shopId as string)),
    )
    .sort((a, b) => menuOrder(a) - menuOrder(b))
  if (!first) throw AppErrors.CategoryIsUndefinedError().addData('channel', channel)
  return String(first.extId)
}

export const categoryElementOperations = Object.freeze({
  /** Runs the action on the items of one element, and on their server form when the data ask for it. */
  applyToSectionItems(category: EditablePage, action: ListAction, data: PageEditData): void {
    const section = Number(data.section)
    const element = category.elements[section] as { objType?: string } | undefined
    // Other elements have no list of entries to act on.
    if (element?.objType !== 'GridBlockElement' && element?.objType !== 'ProductCatalogList') return
    const items = listOfSection(element, element.objType)
    if (items) action(items, data, element.objType)
    // A product list from the server is the same object in both forms, so its server form has
    // already changed, and a second run would apply the action twice. A grid has its own item list
    // and needs that run.
    if (element.objType !== 'GridBlockElement' || !data.isRawObjectAction) return
    // The page shows the product itself, its server form only a reference to it.
    const { isRawObjectAction: _done, ...rawData } = data
    // Uses the same index as for the shown element, which is right as long as both lists have
    // their elements in the same order.
    const rawItems = listOfSection(category.rawObject.elements?.[section], element.objType)
    if (rawItems) action(rawItems, rawData, element.objType)
  },
  // For actions on the elements themselves, such as adding a header. Running them on both lists
  // keeps the indexes equal, which `applyToSectionItems` depends on.
  applyToSectionLists<Data>(category: EditablePage, action: ListAction<Data>, data: Data): void {
    action(category.elements, data)
    if (category.rawObject.elements) action(category.rawObject.elements, data)
  },
  removeCatalogItem,
  moveCatalogItem,
  addCatalogProductItem(list: List, data: PageEditData, objType?: string): void {
    // Grid items are objects that refer to a product, while product lists hold the bare ids.
    const reference = objType === 'GridBlockElement' ? { id_ref: data.id } : data.id
    append(list, data, data.isRawObjectAction ? data.productData : reference)
  },
  addCatalogImageItem(list: List, data: PageEditData): void {
    append(list, data, { objType: 'InfoBlock', imageLink: data.imageUrl })
  },
  replaceCatalogList(list: List, entries: List): void {
    // Swaps the contents and keeps the array, so whoever holds the list sees the new entries.
    list.splice(0, list.length, ...entries)
  },
  addSectionHeader(list: List, data: PageEditData): void {
    const optional = given(data, 'description', 'routerLink')
    append(list, data, { objType: 'SectionHeaderElement', name: data.name, ...optional })
  },
  addImageSectionHeader(list: List, data: PageEditData): void {
    const optional = given(data, 'routerLink')
    append(list, data, { objType: 'SectionHeaderElement', imageLink: data.imageUrl, ...optional })
  },
  editSectionHeader(list: List, data: PageEditData): void {
    const { name, description, routerLink } = data
    // All three fields are replaced together, so one that is absent from the data is cleared.
    edit(list, data, { name, description, routerLink })
  },
  addStaticInfoBlock(list: List, data: PageEditData): void {
    append(list, data, { objType: 'StaticInfoBlock', description: data.description, plainText: true })
  },
  editStaticInfoBlock(list: List, data: PageEditData): void {
    edit(list, data, { description: data.description })
  },
  addFaqMarkup(list: List, data: PageEditData): void {
    append(list, data, { objType: 'FaqMarkup', content: data.content })
  },
  editFaqMarkup(list: List, data: PageEditData): void {
    edit(list, data, { content: data.content })
  },
  mapElementsForKiosk: (elementNodes: CategoryElementNode[], catalog: ProductCatalog): CategoryElement[] =>
    wrapElements(elementNodes, catalog.mapper),
  getFirstActiveCategoryId,
  /** A kiosk page that has only product lists. `pageRows.ts` arranges their products in rows. */
  isKioskProductListCategory: (
    category: { channels?: string[]; elements: readonly unknown[] },
    channel?: string,
  ): boolean =>
    Boolean(category.channels?.includes('kiosk')) &&
    channel?.toLowerCase() === 'kiosk' &&
    category.elements.every((element) => {
      const { props, objType } = element as { props?: object; objType?: string }
      // `every` is true for an empty list, so a kiosk page without elements passes as well.
      return Boolean(props) && objType === 'ProductCatalogList'
    }),
})
