/*
 * Turns the orderable categories into tabs and keeps them in step with the sections on the page. A
 * category spy, fed with the category names, tells which section is active; from that follow the
 * active tab, its icon, the page title and the tracking events. In the other direction, choosing a
 * tab makes the spy scroll to its section. Names link tabs, spy and events, so a category is
 * looked up by its name throughout.
 */
import { computed, nextTick, watch } from 'vue'
import { useRoute } from 'vue-router'
import { categoryProductIds, isFavoritesCategory } from '@/domains2/orders/catalog/menu'
import type { Category } from '@/domains2/orders/types'
import { useTexts } from '@/i18n'
import { afterPaint } from '@/services/afterPaint'
import { getIconsImageUrl, pushGTMeCommerceData, pushGTMInternal } from '@/services/appUtils'
import { requireOrderDomain } from '@/store/orderDomain'
import { store } from '@/store/storeInstance'
import { useTemplateContext } from '@/templates/context'
import { useFavoriteProductIds, useOrderableCategories } from '@/ui/shopCategories'
import { useCategorySpy } from './categorySpy'
import type { CategoryTab } from './TopBarFrame.vue'

const favoriteIcons = { iconUrl: 'web-favorite.svg', inactiveIconUrl: 'web-favorite-inactive.svg' }
/**
 * Widens the category to a plain object, so that its icon fields can be read without a cast.
 * Nothing is checked at run time.
 */
const ownIcons = (category: object): Partial<typeof favoriteIcons> => category

/** The catalog's categories as tabs, connected with the sections on the page. */
export function useChainTabs(isHidden: () => boolean, reportedName = (name: string) => name) {
  const { getters } = store()
  const { offset, eventBus } = useTemplateContext()
  const { translate } = useTexts()
  const route = useRoute()
  const orderable = useOrderableCategories()
  const favorites = useFavoriteProductIds()

  // While the bar is hidden the list is empty, so there are no tabs, the spy gets no names and no
  // first category is reported.
  const categories = computed(() => (isHidden() ? [] : orderable.value))
  const names = computed(() => categories.value.map(({ name = '' }) => name))
  const spy = useCategorySpy(names, offset)
  // The bar is also shown on other screens.
  const isCatalogOpen = () => Boolean(route.params.categoryId)
  // Outside the catalog no tab is active, whatever section the spy saw last.
  const activeTab = computed(() => (isCatalogOpen() ? spy.active.value : undefined))
  const iconOf = (category: Category): string | undefined => {
    const icons = isFavoritesCategory(category) ? favoriteIcons : ownIcons(category)
    const file = category.name === activeTab.value ? icons.iconUrl : icons.inactiveIconUrl
    return file ? getIconsImageUrl(file) : undefined
  }
  const noticeOf = (category: Category): CategoryTab['notice'] => {
    const { id, showNotification, tooltipHeader, tooltipDescription } = category
    if (!showNotification) return undefined
    // The key is made from the category's id: for id 7 the title uses
    // 'categoryTooltip.7.tooltipHeader'. The category's own text is passed along, or an empty one
    // if it has none.
    const text = (own = '', key: string) => translate(own, `categoryTooltip.${id}.${key}`)
    return {
      title: text(tooltipHeader, 'tooltipHeader'),
      text: text(tooltipDescription, 'tooltipDescription'),
    }
  }
  const tabs = computed<CategoryTab[]>(() =>
    categories.value.map((category) => ({
      id: category.id ?? category.extId,
      name: category.name ?? '',
      label: translate(category.name ?? '', `category.${category.id}.name`),
      iconUrl: iconOf(category),
      isEyeCatcher: Boolean(category.isEyeCatcherActive),
      path: `/category/${category.extId}`,
      notice: noticeOf(category),
    })),
  )

  // Sends the category with its products and their prices to the tracking. It does nothing if the
  // name is unknown or the catalog isn't there yet.
  function reportListView(name: string) {
    const category = categories.value.find((entry) => entry.name === name)
    const catalog = getters.productCatalog
    if (!category || !catalog) return
    const { getProductBasePrices, priceNow } = requireOrderDomain()
    // The favorites category takes its products from the customer's favorites, any other from the
    // category itself.
    const ids = isFavoritesCategory(category) ? favorites.value : categoryProductIds(category)
    // Ids without a product in the catalog drop out here, so the sum below can rely on a price for
    // each entry.
    const products = ids.flatMap((id) => {
      const product = catalog.productMap[id]
      if (!product) return []
      return [
        { product, productPrice: { basePrice: priceNow(product, getProductBasePrices(product, catalog)) } },
      ]
    })
    // With prices of 50 and 70 the value is 120; without products it is 0, and the event is still
    // sent.
    const value = products.reduce((sum, { productPrice }) => sum + productPrice.basePrice, 0)
    pushGTMeCommerceData({ eventName: 'view_item_list', products, category, value })
  }
  function openTab(name: string) {
    reportListView(name)
    spy.scrollTo(name)
  }
  /** A tap on a category removes the filter, so that all its dishes are shown. Scrolling to it keeps the filter. */
  function chooseTab(name: string) {
    if (getters.featureToggles.productTagsFilter) eventBus.emit('activeCategoryChange', name)
    openTab(name)
  }

  // Runs when the active category changes, be it through scrolling or through a chosen tab.
  // Changes outside the catalog are ignored.
  watch(spy.active, (name) => {
    if (!name || !isCatalogOpen()) return
    pushGTMInternal('ProductCatalog', 'click', reportedName(name))
    if (getters.featureToggles.enableNavigationBar) eventBus.emit('resetScrollPosition')
  })
  // Watches the label and not the name, so the title also follows when only the translation
  // changes.
  watch(
    () => tabs.value.find(({ name }) => name === activeTab.value)?.label,
    (label) => {
      const namesPage = getters.featureToggles.enableShowPageTitle && !route.query.editProductId
      if (label && namesPage) document.title = label
    },
  )
  // Reports the first category when the catalog opens, also if it is open from the start. The
  // getter gives undefined outside the catalog, so leaving and coming back counts as a change and
  // is reported again.
  watch(
    () => (isCatalogOpen() ? names.value[0] : undefined),
    async (first) => {
      await afterPaint()
      if (first !== undefined) reportListView(first)
    },
    { immediate: true },
  )
  // Acts only when the favorites go from some to none, for example from ['a'] to []. If the active
  // category is still among the names, the customer was looking at something else and the page
  // stays where it is.
  watch(favorites, async (now, before) => {
    const isLastOneGone = now.length === 0 && before.length > 0
    const [first] = names.value
    if (!isLastOneGone || !first || names.value.includes(spy.active.value ?? '')) return
    // The customer looked at the page that has just gone.
    await nextTick()
    // By now Vue has drawn the page without the favorites, so the scrolling starts from the new
    // layout.
    openTab(first)
  })
  eventBus.on('productsRefreshed', spy.refresh)

  return { tabs, activeTab, chooseTab }
}
