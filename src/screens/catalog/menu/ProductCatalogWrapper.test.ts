/*
 * Checks where the menu page sends a customer whose shop disappears from the store. A memory
 * router has just the two pages involved, and the shop is taken away once on each of them.
 */
import { flushPromises, shallowMount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { routeNames } from '@/router/routeNames'
import { fakeStore } from '../../../../tests/fakeStore'
import ProductCatalogWrapper from './ProductCatalogWrapper-gt2.vue'

vi.hoisted(() => void (window.TENANT_ID = 100))

it('leads to the shops whoever has lost theirs, but not whoever is on the way there already', async () => {
  const page = { template: '<i />' }
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/category/1', name: routeNames.productCatalog, component: page },
      { path: '/shop-selection', name: routeNames.shopSelection, component: page },
    ],
  })
  await router.push('/category/1')
  const { getters } = fakeStore({
    globalSelectedShop: { id: 'shop' },
    cartProducts: [],
    productCatalogPure: { products: [] },
  })
  // Mounted on its own rather than in a router view, so changing the route doesn't remove the menu
  // and it still reacts to the store.
  const menu = shallowMount(ProductCatalogWrapper, { global: { plugins: [router] } })

  // The menu is removed a moment after the next page has appeared.
  await router.push('/shop-selection?token=staff')
  // A second navigation to the shops would drop the query, so the token in the address shows that
  // none took place.
  getters.globalSelectedShop = null
  await flushPromises()
  expect(router.currentRoute.value.fullPath).toBe('/shop-selection?token=staff')

  getters.globalSelectedShop = { id: 'shop' }
  await router.push('/category/1')
  getters.globalSelectedShop = null
  await flushPromises()
  expect(router.currentRoute.value.fullPath).toBe('/shop-selection')
  menu.unmount()
})
