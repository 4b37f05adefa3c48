import { flushPromises, mount } from '@vue/test-utils'
import { defineComponent } from 'vue'
import { expect, it, vi } from 'vitest'
import { fakeStore } from '../../../../tests/fakeStore'
import { useInvitation } from './useInvitation'

vi.hoisted(() => (window.TENANT_ID = 100))
const replace = vi.hoisted(() => vi.fn())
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

it.each([
  ['takes a guest to the menu', false],
  ['leaves alone who has gone back to their own basket', true],
])('%s', async (_name, isLeft) => {
  replace.mockReset()
  joinGroupOrder.mockReset()
  const { dispatch } = fakeStore({
    featureToggles: { corvaneShare: true },
    applicationUserLoggedIn: true,
    newOrder: { productSelections: [] },
  })
  let answer!: (shops: object[]) => void
  const shops = new Promise((resolve) => (answer = resolve))
  dispatch.mockImplementation(async (type) => (type === 'FETCH_AND_CACHE_SHOPS' ? shops : undefined))
  const page = mount(defineComponent({ setup: () => void useInvitation(), render: () => null }))
  await flushPromises()
  if (isLeft) page.unmount()
  answer([{ id: 'shop' }])
  await flushPromises()
  expect(replace.mock.calls).toEqual(isLeft ? [] : [['/category/1']])
  expect(joinGroupOrder.mock.calls).toEqual(isLeft ? [] : [[groupOrderId]])
  expect(dispatch.mock.calls.some(([type]) => type === 'CART_EMPTY')).toBe(!isLeft)
})
