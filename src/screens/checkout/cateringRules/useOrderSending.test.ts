import { mount } from '@vue/test-utils'
import { beforeEach, expect, it } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { forgetVisits, openTestStore, testCatalog } from '../../../../tests/testStore'

beforeEach(forgetVisits)

const page = { render: () => null }

it.each([
  ['payNow', true],
  ['payNow', false],
  ['payAtPickup', true],
  ['payAtPickup', false],
] as const)('%s asks for warm food only in a shop that can heat it: %s', async (pay, offersHeatableFood) => {
  const { store, requests } = await openTestStore({
    tenantId: 3,
    server: {
      'get /product-catalog': {
        ...testCatalog,
        products: testCatalog.products.map((product) => ({ ...product, unit: 'stk.', heatable: true })),
      },
      'post /orders': { extId: 'x1', orderNumber: 'PI1' },
    },
  })
  const dish = { productSelectionId: 's', productId: 'burger', quantity: 2, groups: [], configurations: [] }
  store.commit('ADD_TO_CART', { productSelection: dish })
  store.commit('MUST_BE_HEATED', true)
  store.commit('CART_SET_SHOP_DATA', { id: 'a', offersHeatableFood })

  const { useOrderSending } = await import('./useOrderSending')
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/:page*', component: page }],
  })
  let sending!: ReturnType<typeof useOrderSending>
  mount({ setup: () => ((sending = useOrderSending()), () => null) }, { global: { plugins: [router] } })
  await sending[pay]()
  const sent = requests.find(({ call }) => call === 'post /orders')
  expect(JSON.parse(sent?.config.data).orderOptions.mustBeHeated).toBe(offersHeatableFood)
})
