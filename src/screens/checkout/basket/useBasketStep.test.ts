/*
 * Mounts useBasketStep in an empty component with a fake store, and judges it mainly by the
 * mutations it commits. The group order service, the upsell loader and the waits for painting are
 * mocked, so each test decides when and how they answer. The tests cover going on to the next
 * step, polling for friends' dishes, the total of a repeated order and the loading state of the
 * membership discount.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { defineComponent, h, nextTick, reactive } from 'vue'
import { setStoreInstance, store } from '@/store/storeInstance'
import type { AppStore } from '@/store/types'
import { useBasketStep } from './useBasketStep'

// Only the burger chain has baskets that contain nothing but gifts.
vi.hoisted(() => (window.TENANT_ID = 6))
vi.mock('vue-router', () => ({ useRoute: () => ({ name: 'checkoutCart' }), useRouter: () => ({}) }))
vi.mock('@/services/afterPaint', () => ({ afterAnswer: vi.fn(), afterPaint: async () => {} }))
/**
 * Hoisted, because vi.mock is moved above the imports and its factory needs this function by then.
 */
const fetchUpsellDialog = vi.hoisted(() => vi.fn(async () => true))
vi.mock('./upsell', () => ({ fetchUpsellDialog, sendFeedback: vi.fn() }))
const group = vi.hoisted(() => ({
  startGroupOrderPolling: vi.fn(),
  stopGroupOrderPolling: vi.fn(),
  areFriendsDishesIn: vi.fn(),
}))
vi.mock('./groupOrder', () => ({ groupOrderService: group }))

const commit = vi.fn()
const dispatch = vi.fn()
const basket = {
  getCurrentStep: 0,
  totalPrice: 50,
  cartProducts: [{ productId: 'burger' }],
  upsellRulesProducts: {},
  recommendedProducts: [],
  featureToggles: {},
  tenantSettings: {},
}

/**
 * The getters are reactive so that a test can change the store after mounting and have the step
 * respond. The step is assigned during mount, which runs setup at once, and is therefore ready on
 * return.
 */
function openStep(getters: object) {
  setStoreInstance({ getters: reactive({ ...basket, ...getters }), commit, dispatch } as unknown as AppStore)
  let step!: ReturnType<typeof useBasketStep>
  const screen = mount(
    defineComponent(() => {
      step = useBasketStep()
      return () => h('div')
    }),
  )
  return { step, screen }
}
const committed = () => commit.mock.calls.map(([type]) => type)

// mockReset also removes implementations, such as the commit that moves the step and the dispatch
// that never settles. fetchUpsellDialog is not reset here.
beforeEach(() => {
  commit.mockReset()
  dispatch.mockReset()
  group.stopGroupOrderPolling.mockClear()
})

// Each row gives the getters that differ from the plain basket and the mutations expected from one
// press. The offer row stops after opening the dialog. With the modal state already set, the same
// basket goes straight on.
it.each([
  ['goes on', {}, ['CART_INCREASE_STEP']],
  ['stays when the next step is already there', { getCurrentStep: 1 }, []],
  ['sends a guest’s dishes to the group instead', { groupOrderId: 'g' }, []],
  [
    'offers what goes well with the order first',
    { featureToggles: { crossSellRules: true }, upsellRulesProducts: { dip: [], cola: [] } },
    ['SET_UPSELL_MODAL_STATE'],
  ],
  [
    'makes its offer once',
    {
      featureToggles: { crossSellRules: true },
      upsellRulesProducts: { dip: [] },
      upsellModalOpenState: true,
    },
    ['CART_INCREASE_STEP'],
  ],
  [
    'serves no gifts alone where the tenant says so',
    { totalPrice: 0, tenantSettings: { disableZeroBasketOrders: { isDisabled: true, errorText: 'No' } } },
    [],
  ],
])('%s', async (_, getters, expected) => {
  await openStep(getters).step.goToNextStep()
  expect(committed()).toEqual(expected)
  const refusals = dispatch.mock.calls.filter(([type]) => type === 'ADD_GLOBAL_ERROR')
  // Only the row about gifts sets a total price, and it alone must show an error.
  expect(refusals).toHaveLength('totalPrice' in getters ? 1 : 0)
})

it('holds up no order for an offer that cannot be fetched, and skips no step for a second tap', async () => {
  fetchUpsellDialog.mockResolvedValue(false)
  const getters = {
    getCurrentStep: 0,
    featureToggles: { crossSellRules: true },
    upsellRulesProducts: { dip: [] },
  }
  const { step } = openStep(getters)
  const { getters: live } = store()
  // Moves the step as the real store would. Both presses start at step 0 and wait for the dialog.
  // The first to resume raises the step to 1, and the second then finds it changed and stops.
  commit.mockImplementation(
    (type) => type === 'CART_INCREASE_STEP' && Object.assign(live, { getCurrentStep: 1 }),
  )
  await Promise.all([step.goToNextStep(), step.goToNextStep()])
  expect(committed()).toEqual(['SET_UPSELL_MODAL_STATE', 'CART_INCREASE_STEP'])
  // The value false was set for good, not once, so later tests need the default back.
  fetchUpsellDialog.mockResolvedValue(true)
})

it('lets the owner of a group pay once the friends’ dishes are in, or without them on purpose', async () => {
  const { step } = openStep({ groupOrderId: 'g', isUserGroupOrderOwner: true })
  await step.goToNextStep()
  expect(committed()).toEqual([])
  // The first argument of the polling call is the callback for answers. The test calls it in place
  // of the server.
  const [hear] = group.startGroupOrderPolling.mock.lastCall!
  hear(false)
  group.areFriendsDishesIn.mockResolvedValueOnce(false).mockResolvedValueOnce(true)
  await step.goToNextStep()
  expect(committed()).toEqual([])
  await step.goToNextStep()
  hear(true)
  await step.goToNextStep()
  // The mocked commit leaves the current step at 0, so the owner can press again after going on.
  // One entry is for the press that followed the failed check, the other for the press after the
  // friends' dishes were reported in.
  expect(committed()).toEqual(['CART_INCREASE_STEP', 'CART_INCREASE_STEP'])
})

it('asks for the friends’ dishes when the group order is opened while the basket is shown', async () => {
  const { step } = openStep({})
  // Opening the step already starts a poll. Clearing it ensures that the callback used below comes
  // from the change of the getters.
  group.startGroupOrderPolling.mockClear()
  Object.assign(store().getters, { groupOrderId: 'g', isUserGroupOrderOwner: true })
  await nextTick()
  expect(step.group.isAwaitingFriends.value).toBe(true)
  group.startGroupOrderPolling.mock.lastCall?.[0](true)
  expect(step.group.isAwaitingFriends.value).toBe(false)
})

// The handle arrives only after the unmount. Stopping must wait for it, because there is nothing
// to stop before, and must then still happen.
it('stops asking for friends’ orders, even when the customer leaves before the first answer', async () => {
  let answer!: (handle: number) => void
  group.startGroupOrderPolling.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  openStep({}).screen.unmount()
  expect(group.stopGroupOrderPolling).not.toHaveBeenCalled()
  answer(7)
  await flushPromises()
  expect(group.stopGroupOrderPolling).toHaveBeenCalledWith(7)
})

// The first opening has no kept total and stores 50. The second has 50 already, so its new total
// of 80 must not replace it. Neither customer is a member, which shows that the total is kept
// without a membership request too.
it('keeps what a repeated order cost at first, whoever the customer is', async () => {
  openStep({ isReorderState: true, originalPreviousOrderTotal: 0 })
  await flushPromises()
  openStep({ isReorderState: true, originalPreviousOrderTotal: 50, totalPrice: 80 })
  await flushPromises()
  expect(commit.mock.calls).toEqual([['SET_PREVIOUS_ORDER_TOTAL', 50]])
})

/**
 * The discount is refreshed only for a customer who is logged in, has a membership and has the
 * feature switched on, so all three are needed.
 */
const member = {
  applicationUserLoggedIn: true,
  isSubscribed: true,
  featureToggles: { enableSubscription: true },
}
it('lets a member go on while the membership service is silent', async () => {
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  // A promise that never settles stands for the silent service. Only the time limit can end the
  // loading state, and it must do so within 4000 ms.
  dispatch.mockReturnValue(new Promise(() => {}))
  const { step } = openStep(member)
  expect(step.totalDiscountLoading.value).toBe(true)
  await vi.advanceTimersByTimeAsync(4000)
  expect(step.totalDiscountLoading.value).toBe(false)
})

it('shows the price again when the membership could not be asked', async () => {
  const failure = new Error('offline')
  // Only the first dispatch, the one that reads the account, is rejected. The later one that
  // reports the error goes through.
  dispatch.mockRejectedValueOnce(failure)
  const { step } = openStep(member)
  expect(step.totalDiscountLoading.value).toBe(true)
  await flushPromises()
  expect(step.totalDiscountLoading.value).toBe(false)
  expect(dispatch).toHaveBeenLastCalledWith('ADD_GLOBAL_ERROR', failure)
})
