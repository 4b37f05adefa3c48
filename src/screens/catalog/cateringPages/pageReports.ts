/*
 * Reports page views, lists of dishes and chosen dishes to the statistics. `usePageReports`
 * watches the page and calls `reportList` once a grid is visible. That stores the position of each
 * dish in the browser, where `reportSelectedItem` looks it up later, so a list has to be reported
 * before a choice can have an index.
 */
import { nextTick, onBeforeUnmount, onMounted, onUpdated, watch } from 'vue'
import { useRoute, type RouteLocationNormalizedLoaded } from 'vue-router'
import { localStore } from '@/config/browserStorage'
import type { Category, GridItem, MenuReferenceNode, Product, ProductCatalog } from '@/domains2/orders/types'
import { findRouteCategory } from '@/router/retailGuards'
import {
  calculateCategoryTotal,
  generateGTMList,
  pushGTMeCommerceDataUV,
  pushGTMInternal,
} from '@/services/appUtils'
import { store } from '@/store/storeInstance'

/* Reports to the statistics which dishes customers see and choose. */

/** Stores the position of each dish in the last list. */
const listKey = 'productIndexes'

/**
 * A price of 0 counts as no price, so such items are neither reported nor given a position.
 */
const isPriced = (item: GridItem): item is Product => 'price' in item && Boolean(item.price)

/**
 * Positions run on through all grids of the page: if the first has three priced dishes, the second
 * starts at index 3.
 */
const pricedProducts = ({ elements }: Category): Product[] =>
  elements
    .flatMap((element) => (element.objType === 'GridBlockElement' ? (element.items as GridItem[]) : []))
    .filter(isPriced)

/** The menu list that links to the page, and the page's name in it. */
function menuEntryOf({ extId }: Category, catalog: ProductCatalog | undefined) {
  // The first menu that refers to the page wins if several do.
  for (const { objType, name: menu, elements } of catalog?.getCategories() ?? []) {
    if (objType !== 'DropdownMenu') continue
    const entry = elements.find(
      (element) => element.objType === 'DropDownMenuElementReference' && element.extId === extId,
    )
    if (entry) return { menu, name: (entry as MenuReferenceNode).name }
  }
  return undefined
}

function reportList(category: Category): void {
  const products = pricedProducts(category)
  // Replaces the previous list, so positions are those of the page reported last.
  localStore.write(listKey, JSON.stringify(products.map(({ id }, index) => ({ id, index }))))

  const found = menuEntryOf(category, store().getters.productCatalog)
  const items = products.map((product, index) => ({
    product: { ...analyticsOf(product), index },
    productPrice: { basePrice: product.price },
  }))
  pushGTMeCommerceDataUV({
    eventName: 'view_item_list',
    products: items,
    category,
    list: generateGTMList(
      category.isHomeCategory ? 'frontpage' : 'Category',
      [found?.menu],
      found?.name ?? category.name,
    ),
    value: calculateCategoryTotal(items),
    isVatIncluded: false,
  })
}

const analyticsOf = ({ id, name, price, discount }: Product) => ({ id, name, price, discount })

/** Reports that a customer opens a dish from a page. */
export function reportSelectedItem(product: Product, route: RouteLocationNormalizedLoaded): void {
  const catalog = store().getters.productCatalog
  // If the address belongs to no category, the first category that contains the dish stands in.
  const category =
    findRouteCategory(route, catalog?.getCategories() ?? []) ??
    catalog?.getAllCategoriesOfProduct(product.id)[0]
  pushGTMeCommerceDataUV({
    eventName: 'select_item',
    products: [{ product: { ...analyticsOf(product), index: indexInList(product.id) } }],
    value: Number(product.price),
    category,
    list: category?.name,
    isVatIncluded: false,
  })
}

function indexInList(productId: string): number | undefined {
  // Unreadable JSON in the store must not stop the report; the dish then goes without an index,
  // like one that isn't in the list.
  try {
    const list = JSON.parse(localStore.read(listKey) ?? '[]') as { id: string; index: number }[]
    return list.find(({ id }) => id === productId)?.index
  } catch {
    return undefined
  }
}

/** Whether at least `threshold` percent of the element are visible. */
function isElementInViewport(element: Element, threshold = 10): boolean {
  const { top, bottom, height } = element.getBoundingClientRect()
  // Elements that aren't laid out have no height, and the share would divide by it.
  if (height === 0) return false
  const share = (hidden: number) => Math.floor(100 - (100 * hidden) / height)
  // Checks the parts above and below the window separately. With a height of 200 and a top of
  // -190, 190 are hidden and 5 percent remain, which is under 10. A negative hidden part below
  // gives more than 100 and passes.
  return share(Math.max(0, -top)) >= threshold && share(bottom - window.innerHeight) >= threshold
}

/** Reports each page, and once for each address its list of dishes as soon as one of them is visible. */
export function usePageReports(category: () => Category | undefined): void {
  const route = useRoute()
  let isListReported = false

  function checkList() {
    const shown = category()
    if (isListReported || !shown) return
    const grids = [...document.getElementsByClassName('GridBlockElement')]
    if (!grids.some((grid) => isElementInViewport(grid))) return
    // Set before reporting, so that further scrolling and updates don't repeat the list.
    isListReported = true
    reportList(shown)
  }

  watch(
    category,
    (shown) => {
      if (!shown) return
      const pageType = shown.isHomeCategory ? 'front_page' : 'category_page'
      pushGTMInternal('page_view', shown.name, route.path, pageType)
    },
    { immediate: true },
  )
  watch(
    () => route.fullPath,
    () => {
      isListReported = false
      // Waits for the DOM to be updated, or the grids of the previous page could be measured.
      void nextTick(checkList)
    },
  )
  onMounted(() => {
    window.addEventListener('scroll', checkList, { passive: true })
    checkList()
  })
  // Grids may appear after mounting without any scrolling.
  onUpdated(checkList)
  onBeforeUnmount(() => window.removeEventListener('scroll', checkList))
}
