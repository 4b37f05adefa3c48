/*
 * Holds what the details dialog is open for. The ways to open it end in `open`, which sets
 * `request` for a tile, its category and the units to edit; `close` clears it. `openFromRoute`
 * reads a wish from the query or the history state, and `close` removes that wish again.
 */
import { shallowRef, type ShallowRef } from 'vue'
import { useRoute, useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import type { ProductSelection } from '@/domains2/orders/types'
import { upgradeToMenu as menusOf } from '@/domains2/orders/units'
import type { CatalogSection, CatalogTileItem } from './catalogSections'
import type { DetailsRequest } from './configuration'
import { newUnit, unitSettings } from './newUnit'
import { markQuantity } from './tileBasket'

interface Surroundings {
  sections: () => readonly CatalogSection[]
  basketOf: (productId: string) => readonly ProductSelection[]
  onOpen?: () => void
}

/** What the details dialog is open for. */
export function useDetailsRequests({ sections, basketOf, onOpen }: Surroundings): {
  request: ShallowRef<DetailsRequest | undefined>
  openMenuDialog: (item: CatalogTileItem, selections?: readonly ProductSelection[]) => void
  upgradeToMenu: (singles: readonly ProductSelection[], menu: CatalogTileItem) => void
  openFromRoute: () => void
  close: () => Promise<void>
} {
  const route = useRoute()
  const router = useRouter()
  const request = shallowRef<DetailsRequest>()

  // A product offered in several sections counts for the first, which also decides the category of
  // its units.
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
    // `given` holds the units, and for an upgrade also the single products that it replaces.
    request.value = { item, category: categoryOf(item), ...given }
  }

  function openMenuDialog(item: CatalogTileItem) {
    const held = basketOf(item.product.id)
    // Units already in the basket are edited; otherwise the dialog starts with one new unit.
    open(item, { productSelections: held.length ? held : [newUnit(item.product, categoryOf(item))] })
  }

  function upgradeToMenu(singles: readonly ProductSelection[], menu: CatalogTileItem) {
    const category = categoryOf(menu)
    // The new menus get the menu's category, not that of the single products.
    const upgraded = menusOf(singles, menu.product, unitSettings()).map((unit) => ({ ...unit, category }))
    open(menu, {
      productSelections: [...basketOf(menu.product.id), ...upgraded],
      singleToMenuUpgradeSelections: singles,
    })
  }

  /** Other screens lead here to change what is in the basket, or to configure a product that they advertise. */
  function openFromRoute() {
    // Editing comes before configuring, but only if the basket still holds the product. Otherwise
    // the wish in the history state gets its turn.
    const edited = appconfig.isBM100() ? findItem(route.query.editProductId) : undefined
    if (edited && basketOf(edited.product.id).length > 0) return openMenuDialog(edited)
    const wanted = findItem(
      (window.history.state as { configureProductId?: string } | null)?.configureProductId,
    )
    if (wanted) openMenuDialog(wanted)
  }

  async function close() {
    // Cleared before the navigation, so the dialog needn't wait for it.
    request.value = undefined
    const { editProductId, ...query } = route.query
    const { configureProductId, ...state } = (window.history.state ?? {}) as Record<string, unknown>
    // A dialog opened from a tile left nothing in the address or the state, so no navigation is
    // needed.
    if (!editProductId && !configureProductId) return
    // The dialog must not come back with a reload, and the page stays where it is.
    const top = window.scrollY
    if (editProductId) await router.replace({ path: route.path, query })
    else window.history.replaceState(state, '')
    // "instant" overrides smooth scrolling from the styles, which would show the page moving.
    window.scrollTo({ top, behavior: 'instant' })
  }

  return { request, openMenuDialog, upgradeToMenu, openFromRoute, close }
}
