import { computed, reactive, type ComputedRef } from 'vue'
import appconfig from '@/config/appconfig'

import { isSoldIn } from '@/domains2/orders/catalog/assortment'
import { categoryProductIds, isFavoritesCategory } from '@/domains2/orders/catalog/menu'
import type {
  Category,
  PricePair,
  Product,
  ProductCatalog,
  ProductSelection as Unit,
} from '@/domains2/orders/types'
import { isComposite, mainGroupOf } from '@/domains2/orders/selection/units'
import {
  canBePickedUp,
  isProductAllowedToProceed,
  remapProductGroupDefaultSelectedProduct,
  withoutInactive,
} from '@/services/appUtils'
import type { ProductTag } from '@/services/contracts'
import { store } from '@/store/storeInstance'
import { useFavoriteProductIds } from '@/ui/shopCategories'
import { priceOf } from '@/screens/catalog/prices'
import { tagFilter, tagsOfProducts } from './productTags'

/** The data of a tile that don't depend on the basket. */
export interface CatalogTileItem {
  product: Product
  productPrice: PricePair
  hasGroupsOrConfigurations: boolean
  /** The product's index on its page, including hidden products. */
  index: number
}

export interface CatalogSection {
  category: Category
  /** All products of the page that can be ordered. */
  offered: CatalogTileItem[]
  /** The products that have the chosen tags. */
  items: CatalogTileItem[]
  /** Undefined if the page can't be filtered by tags. */
  tags?: ProductTag[]
  selectedTags: ProductTag[]
}

const isMenu = ({ departmentId }: Product) => departmentId === 2

/** The product with only those choices that are still sold and fit the delivery method. */
function forDelivery(product: Product, deliveryChoice?: number): Product {
  if (!product.groups?.length) return product
  const { remappedGroups } = remapProductGroupDefaultSelectedProduct(
    product.groups.map(withoutInactive),
    deliveryChoice,
  )
  return Object.assign(Object.create(Object.getPrototypeOf(product)) as Product, product, {
    groups: remappedGroups,
  })
}

/** Whether there is anything to choose. For menus, in the main dish, or between sides or drinks. */
function asksSomething(product: Product): boolean {
  if (!isMenu(product)) return isComposite(product)
  const mainGroup = mainGroupOf(product)
  return (product.groups ?? []).some((group) =>
    group === mainGroup ? group.products.some(isComposite) : group.products.length > 1,
  )
}

/** The pages of the catalog with the products that can be ordered now. */
export function useCatalogSections(
  categories: () => readonly Category[],
  {
    isPreview,
    limit,
  }: { isPreview: boolean; /** How many dishes of each page are looked at. */ limit?: () => number },
): {
  /** Leaves out pages without products, but not those that are only empty because of the chosen tags. */
  sections: ComputedRef<CatalogSection[]>
  selectTags: (categoryName: string, tags: ProductTag[]) => void
} {
  const { getters } = store()
  const favorites = useFavoriteProductIds()
  const isNarrowed = appconfig.isBM100() && !isPreview

  const isSoldInShop = (product: Product) => isSoldIn(product, getters.globalSelectedShop?.id)
  const isOfferedNow = (product: Product, catalog: ProductCatalog) => {
    const shopId = getters.getShopData?.id ?? null
    const main = mainGroupOf(product)?.options?.defaultSelected
    const dish = main ? catalog.productMap[main] : undefined
    return [product, dish].every(
      (each) => !each || canBePickedUp(each, catalog, getters.cachedPickupRules, shopId),
    )
  }
  const isEnabled = (product: Product, catalog: ProductCatalog) => {
    const main = mainGroupOf(product)?.options?.defaultSelected
    return (
      isProductAllowedToProceed({ product }) &&
      (!main || catalog.productMap[main]?.isActive === true) &&
      isSoldInShop(product) &&
      (!isNarrowed || isOfferedNow(product, catalog))
    )
  }

  // Computed separately from tags and basket, because checking all pickup rules is slow.
  const offered = computed(() => {
    const catalog = getters.productCatalog
    if (!catalog) return []
    const deliveryChoice = getters.tenantSpecificData?.deliveryChoice as number | undefined
    const known = new Map<string, Omit<CatalogTileItem, 'index'> | undefined>()
    const itemOf = (id: string) => {
      const product = catalog.productMap[id]
      try {
        if (!product?.id || !isEnabled(product, catalog)) return undefined
        const shown = forDelivery(product, deliveryChoice)
        return {
          product: shown,
          productPrice: priceOf(shown, catalog),
          hasGroupsOrConfigurations: asksSomething(shown),
        }
      } catch (error) {
        // Leave out a product with malformed data, and show the others.
        console.warn(`Product ${id} can not be shown`, error)
        return undefined
      }
    }
    return categories().map((category) => {
      const ids = isFavoritesCategory(category) ? favorites.value : categoryProductIds(category)
      const items: CatalogTileItem[] = []
      const most = limit?.()
      for (const [index, id] of ids.entries()) {
        if (items.length === most) break
        if (!known.has(id)) known.set(id, itemOf(id))
        const item = known.get(id)
        if (item) items.push({ ...item, index })
      }
      // Only the products that are shown first determine the page's tags.
      const taggedIds = isFavoritesCategory(category)
        ? ids
        : categoryProductIds({
            elements: category.isQelCategory ? category.elements : category.elements.slice(0, 1),
          })
      return { category, taggedIds, items }
    })
  })

  // Pages with the same name share their chosen tags.
  const selectedTags = reactive(new Map<string, ProductTag[]>())
  const sections = computed(() => {
    const hasTags = Boolean(getters.featureToggles.productTagsFilter)
    const shown = offered.value.filter(({ items }) => items.length > 0)
    return shown.map(({ category, taggedIds, items }): CatalogSection => {
      const name = category.name ?? ''
      const selected = selectedTags.get(name) ?? []
      const isKept = hasTags ? tagFilter(getters.productAssignedTagsData, selected) : () => true
      return {
        category,
        offered: items,
        items: items.filter(({ product }) => isKept(product.id)),
        tags: hasTags
          ? tagsOfProducts(getters.productTagsData, getters.productAssignedTagsData, taggedIds)
          : undefined,
        selectedTags: selected,
      }
    })
  })

  return { sections, selectTags: (name, tags) => void selectedTags.set(name, tags) }
}

/** The basket's items, by product id. */
export function useBasketByProduct(): ComputedRef<ReadonlyMap<string, Unit[]>> {
  const { getters } = store()
  return computed(() => {
    const byProduct = new Map<string, Unit[]>()
    for (const unit of getters.selections) {
      const units = byProduct.get(unit.productId)
      if (units) units.push(unit)
      else byProduct.set(unit.productId, [unit])
    }
    return byProduct
  })
}
