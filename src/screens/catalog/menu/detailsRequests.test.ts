/*
 * Checks which request useDetailsRequests holds after a press on a dish, and after arriving at an
 * address that asks to edit one. The helper prepares the store, one section and a router with
 * in-memory history, goes to the address, mounts a throwaway component and calls followRoute once.
 * The cases then work with the parts it returns.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import type { ProductSelection } from '@/domains2/orders/types'
import { translator } from '@/i18n'
import { newUnit } from '@/screens/catalog/newUnit'
import { makeCatalog, product } from '../../../../tests/catalogFixture'
import { fakeStore } from '../../../../tests/fakeStore'
import type { CatalogSection, CatalogTileItem } from './catalogSections'
import { useDetailsRequests } from './detailsRequests'

vi.hoisted(() => void (window.TENANT_ID = 100))

const pair = { discount: { discountType: 'twoForOne' } }
const productCatalog = makeCatalog([
  product('burger', 50),
  product('pair', 50, pair as never),
  product('old', 50, { isActive: false }),
])

async function openMenu(address: string, basket: readonly ProductSelection[] = []) {
  const { dispatch } = fakeStore({ productCatalog, cartProducts: basket })
  // The dish 'old' is in the catalog but not offered here, so a request to edit it finds no item,
  // while its name can still be looked up.
  const offered = ['burger', 'pair'].map(
    (id) => ({ product: productCatalog.getProduct(id) }) as CatalogTileItem,
  )
  const sections = [{ category: { id: 1 }, offered } as unknown as CatalogSection]
  const basketOf = (id: string) => basket.filter(({ productId }) => productId === id)
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/category/1', component: {} }],
  })
  // Must be finished before followRoute runs, because that reads the query of the current route.
  await router.push(address)
  let details!: ReturnType<typeof useDetailsRequests>
  // The composable injects the route and the router, so it has to be called inside a component's
  // setup. Its result is carried out through the outer variable.
  const setup = () => void (details = useDetailsRequests({ sections: () => sections, basketOf }))
  mount({ setup, template: '<i />' }, { global: { plugins: [router] } })
  details.followRoute()
  return { details, offered, dispatch, router }
}

it.each([
  [0, 1],
  [1, 2],
])('begins dish %i with as many units as one press adds: %i', async (place, units) => {
  const { details, offered } = await openMenu('/category/1')
  await details.openMenuDialog(offered[place]!)
  // The basket is empty, so the request consists of new units: one for the burger, two for the
  // dish with the twoForOne discount.
  expect(details.request.value?.productSelections).toHaveLength(units)
})

it('names a dish of the basket that has left the menu, in place of the dialog that would change it', async () => {
  const texts = { shoppingCartStepPickupTime: { unserved: 'Udsolgt: {dishes}' } }
  translator.setMessages('da', { shopComponents: { gt2: { shoppingCart_steps: texts } } })
  const basket = ['burger', 'old'].map((id) => newUnit(productCatalog.getProduct(id, true)))
  const { details, dispatch, router } = await openMenu('/category/1?editProductId=old', basket)
  // Nothing returned by followRoute can be awaited, so this lets the replacement of the address
  // finish before it is compared.
  await flushPromises()
  expect(details.request.value).toBeUndefined()
  const friendlyMessage = 'Udsolgt: old'
  expect(dispatch).toHaveBeenCalledWith('ADD_GLOBAL_ERROR', expect.objectContaining({ friendlyMessage }))
  expect(router.currentRoute.value.fullPath).toBe('/category/1')
})
