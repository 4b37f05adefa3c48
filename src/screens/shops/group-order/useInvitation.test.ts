/*
 * Mounts the invitation composable in an empty component and holds back the catalog's answer, so
 * that each case can decide what happens while the guest waits. It then checks that joining the
 * group order and emptying the basket happen together, and only when the guest reaches the menu.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { defineComponent } from 'vue'
import { expect, it, vi } from 'vitest'
import { openOrderDomain } from '@/store/orderDomain'
import { fakeStore } from '../../../../tests/fakeStore'
import { useInvitation } from './useInvitation'

// Hoisted above the imports, so the tenant is set before the imported modules are evaluated.
vi.hoisted(() => (window.TENANT_ID = 100))
const replace = vi.hoisted(() => vi.fn())
/**
 * Must match the composable's pattern, including the 4 that opens the third group and the a that
 * opens the fourth. Otherwise the invitation is refused before it is validated.
 */
const groupOrderId = '123e4567-e89b-42d3-a456-426614174000'
vi.mock('vue-router', () => ({
  useRoute: () => ({ query: { groupOrderId } }),
  useRouter: () => ({ replace }),
  onBeforeRouteUpdate: vi.fn(),
}))
vi.mock('@/services/phoneChannels', () => ({ isOnPhone: () => true }))
vi.mock('@/services/repositories', () => ({
  groupOrderRepository: { validateGroupOrderInvitation: async () => ({ shopId: 'shop', deliveryMethod: 0 }) },
}))
const joinGroupOrder = vi.hoisted(() => vi.fn())
vi.mock('@/store/groupOrder/groupOrderService', () => ({ groupOrderService: { joinGroupOrder } }))
vi.mock('../firstCategory', () => ({ startOfFreshMenu: () => '/category/1' }))

const getProductCatalogData = vi.hoisted(() => vi.fn())
vi.mock('@/services/repositories/productCatalogService', () => ({
  productCatalogService: { getProductCatalogData },
}))

const catalog = { products: [], categories: [] }

// The last column is the address passed to replace. Undefined means that no navigation may happen
// at all.
it.each([
  ['takes a guest to the menu', catalog, false, '/category/1'],
  ['leaves alone who has gone back to their own basket', catalog, true, undefined],
  ['leaves a guest their own basket if the menu is lost', undefined, false, '/'],
])('%s', async (_name, answer, isLeft, expected) => {
  replace.mockReset()
  joinGroupOrder.mockReset()
  // A logged-in guest skips the form for name and email, so the catalog is requested without a
  // call to join.
  const { dispatch } = fakeStore({
    featureToggles: { corvaneShare: true, useNewProductCatalog: true },
    applicationUserLoggedIn: true,
    newOrder: { productSelections: [] },
    cartProducts: [],
  })
  let arrive!: (answer: unknown) => void
  getProductCatalogData.mockReturnValue(new Promise((resolve) => (arrive = resolve)))
  // The list must contain the invitation's shop, or the composable gives up before it asks for the
  // catalog.
  dispatch.mockImplementation(async (type) =>
    type === 'FETCH_AND_CACHE_SHOPS' ? [{ id: 'shop' }] : undefined,
  )
  const page = mount(defineComponent({ setup: () => void useInvitation(), render: () => null }))
  // Leaving earlier would test something else: the composable would stop after the validation and
  // never send the request.
  await vi.waitFor(() => expect(getProductCatalogData).toHaveBeenCalled())
  // Unmounting disposes the scope, which raises the counter of opened invitations and makes the
  // pending answer outdated.
  if (isLeft) page.unmount()
  arrive(answer)
  await openOrderDomain()
  await flushPromises()
  expect(replace.mock.calls).toEqual(expected ? [[expected]] : [])
  const isJoined = expected === '/category/1'
  expect(joinGroupOrder.mock.calls).toEqual(isJoined ? [[groupOrderId]] : [])
  expect(dispatch.mock.calls.some(([type]) => type === 'CART_EMPTY')).toBe(isJoined)
})
