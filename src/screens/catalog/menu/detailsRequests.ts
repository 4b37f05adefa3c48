import { shallowRef, type ShallowRef } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import type { ProductSelection } from '@/domains2/orders/types'
import { upgradeToMenu as menusOf } from '@/domains2/orders/selection/newUnits'
import { t } from '@/i18n'
import { afterAnswer } from '@/services/afterPaint'
import type { CatalogSection, CatalogTileItem } from './catalogSections'
import type { DetailsRequest } from '@/screens/catalog/dish/configuration'
import { newUnits, unitSettings } from '@/screens/catalog/newUnit'
import { productName } from '@/screens/catalog/productTexts'
import { markQuantity } from '@/screens/catalog/tileBasket'
import { ADD_GLOBAL_ERROR } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

const texts = 'shopComponents.gt2.shoppingCart_steps.shoppingCartStepPickupTime'

interface Surroundings {
  sections: () => readonly CatalogSection[]
  basketOf: (productId: string) => readonly ProductSelection[]
  onOpen?: () => void
}

/** State in the browser's history with which other screens open the dialog. The router adds `back`. */
interface HandedOver {
  configureProductId?: string
  unitToChange?: string
  back?: string | null
}

/** The state of the details dialog. */
export function useDetailsRequests({ sections, basketOf, onOpen }: Surroundings): {
  request: ShallowRef<DetailsRequest | undefined>
  openMenuDialog: (item: CatalogTileItem) => Promise<void>
  upgradeToMenu: (singles: readonly ProductSelection[], menu: CatalogTileItem) => void
  followRoute: () => void
  close: () => Promise<void>
} {
  const route = useRoute()
  const router = useRouter()
  const request = shallowRef<DetailsRequest>()

  const sectionOf = (item: CatalogTileItem) =>
    sections().find(({ offered }) => offered.some(({ product }) => product.id === item.product.id))
  const categoryOf = (item: CatalogTileItem) => {
    const { id, name } = sectionOf(item)?.category ?? {}
    return { id, name }
  }
  const findItem = (productId: unknown) =>
    sections()
      .flatMap(({ offered }) => offered)
      .find(({ product }) => product.id === productId)

  function open(item: CatalogTileItem, given: Omit<DetailsRequest, 'item' | 'category'>) {
    onOpen?.()
    markQuantity(basketOf(item.product.id).length)
    request.value = { item, category: categoryOf(item), ...given }
  }

  function configure(item: CatalogTileItem, more: Partial<DetailsRequest> = {}) {
    const held = basketOf(item.product.id)
    open(item, { productSelections: held.length ? held : newUnits(item.product, categoryOf(item)), ...more })
  }
  /** For customers who follow a promotion. Adds another unit, even if the dish is already in the basket. */
  function configureOneMore(item: CatalogTileItem) {
    const added = newUnits(item.product, categoryOf(item))
    open(item, {
      productSelections: [...basketOf(item.product.id), ...added],
      unitToChange: added[0]?.productSelectionId,
      isOwnPage: true,
    })
  }
  async function openMenuDialog(item: CatalogTileItem) {
    // Opening the dialog is slow, so let the button show the press first.
    await afterAnswer()
    configure(item)
  }

  function upgradeToMenu(singles: readonly ProductSelection[], menu: CatalogTileItem) {
    const category = categoryOf(menu)
    const upgraded = menusOf(singles, menu.product, unitSettings()).map((unit) => ({ ...unit, category }))
    open(menu, {
      productSelections: [...basketOf(menu.product.id), ...upgraded],
      singleToMenuUpgradeSelections: singles,
      isOwnPage: request.value?.isOwnPage,
    })
  }

  /** Says that the dish can no longer be ordered, only removed from the basket. */
  function refuse(productId: string) {
    const product = store().getters.productCatalog?.productMap[productId]
    const dishes = product ? productName(product) : ''
    const friendlyMessage = t(`${texts}.unserved`, { dishes })
    void store().dispatch(ADD_GLOBAL_ERROR, { friendlyMessage, skipLogging: true })
    return leavePage()
  }

  /** Opens the dialog if another screen has asked for it, to change a dish or to configure a promoted one. */
  function followRoute() {
    const { configureProductId, unitToChange } = (window.history.state ?? {}) as HandedOver
    const editedId = appconfig.isBM100() ? ([route.query.editProductId].flat()[0] ?? '') : ''
    const isInBasket = basketOf(editedId).length > 0
    const edited = findItem(editedId)
    const promoted = findItem(configureProductId)
    if (isInBasket && edited) configure(edited, { unitToChange, isOwnPage: true })
    else if (isInBasket) void refuse(editedId)
    else if (promoted) configureOneMore(promoted)
    // The customer has gone back from the dialog to another page of the catalog.
    else if (request.value?.isOwnPage) request.value = undefined
  }

  async function close() {
    const isOwnPage = request.value?.isOwnPage
    request.value = undefined
    if (isOwnPage) await leavePage()
  }

  async function leavePage() {
    const { editProductId, ...query } = route.query
    const { configureProductId: _opened, ...state } = (window.history.state ?? {}) as HandedOver
    // Customers who came from the basket to change a dish return to it.
    if (editProductId && state.back?.startsWith('/checkout')) return router.back()
    // Remove the request from the address, so that a reload doesn't open the dialog. Keep the scroll position.
    const top = window.scrollY
    if (editProductId) await router.replace({ path: route.path, query })
    else window.history.replaceState(state, '')
    window.scrollTo({ top, behavior: 'instant' })
  }

  return { request, openMenuDialog, upgradeToMenu, followRoute, close }
}
