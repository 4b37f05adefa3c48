// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { awaitedPayment } from '@/services/customer/awaitedPayment'
import { fakeStore } from '../../../../tests/fakeStore'
import { useActivation, type Activation } from './useActivation'

/**
 * One object serves as both the service and the details repository. It is hoisted because Vitest
 * moves the vi.mock calls, whose factories need it, above the imports.
 */
const service = vi.hoisted(() => ({
  subscriptionExists: vi.fn(),
  saveNetsPayment: vi.fn(),
  getDetails: vi.fn(),
}))
const route = vi.hoisted(() => ({ path: '/subscription-finished', query: {} as Record<string, string> }))
const dropFromAddress = vi.hoisted(() => vi.fn())
vi.mock('vue-router', () => ({ useRoute: () => route }))
vi.mock('@/router/dropFromAddress', () => ({ dropFromAddress }))
vi.mock('@/services/customer/subscriptions', () => ({
  subscriptionService: service,
  subscriptionDetailsRepository: service,
}))

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  for (const call of [...Object.values(service), dropFromAddress]) call.mockReset()
})
afterEach(() => void vi.useRealTimers())

/**
 * The component exists because onBeforeUnmount needs a running setup. state is read anew at each
 * call, whereas isPaid stays as setup found it. A signed-out customer needs null: undefined would
 * bring back the default token.
 */
function open(query = {}, token: string | null = 'token') {
  route.query = query
  const { dispatch, getters } = fakeStore({ applicationUserIdpToken: token })
  let activation!: ReturnType<typeof useActivation>
  const page = mount({ setup: () => ((activation = useActivation()), () => null) })
  return { page, dispatch, getters, isPaid: activation.isPaid, state: () => activation.state.value }
}

// The request layer has reported it.
const offline = () => Object.assign(new Error('offline'), { isLogged: true })

/** One answer for each ask; the last one holds. */
function answer(...states: (string | Error | undefined)[]) {
  // An ask calls subscriptionExists first and then getDetails, which moves this shared count on,
  // so both halves of one reply describe the same state.
  let asks = 0
  const current = () => states[Math.min(asks, states.length - 1)]
  service.subscriptionExists.mockImplementation(async () => {
    if (current() instanceof Error) {
      asks += 1
      throw current()
    }
    // With the stage approving, this pending flag keeps a draft from counting as paid; a draft
    // without it shows that the customer has approved.
    const isApproving = current() === 'approving'
    return { userIsSubscriptionCustomer: current() !== undefined, pending: isApproving }
  })
  service.getDetails.mockImplementation(async () => {
    const statusText = current() === 'approving' ? 'draft' : current()
    asks += 1
    return { subscriptionDetails: { statusText, subscriptionPlanName: 'ZuzovovOROD Premium' } }
  })
}

const { remember, endApproval } = awaitedPayment
/** What has happened on this device when the page opens. */
const before = {
  nothing: () => {},
  card: () => remember('begun'),
  paid: () => remember('paid'),
  mobilePay: () => remember('approving'),
  // Without the end of the approval, a draft that isn't pending would count as paid.
  mobilePayCancelled: () => [remember('approving'), endApproval()],
}

// The number is when the state is read, in seconds. Asks come every 5 seconds, the first at 5, so
// the sixth miss falls at 30 and the twelfth silence at 60. A draft at 5 is no miss; the six
// misses after it run from 10 to 35.
it.each<[string, (string | Error | undefined)[], keyof typeof before, number, Activation]>([
  ['finds a member at the first ask', ['active'], 'paid', 5, 'confirmed'],
  [
    'waits for the sixth ask',
    [undefined, undefined, undefined, undefined, undefined, 'active'],
    'paid',
    30,
    'confirmed',
  ],
  ['gives up after it', [undefined], 'paid', 30, 'unknown'],
  ['still waits before it', [undefined], 'paid', 29, 'working'],
  ['does not thank a former member whose payment failed', ['ended'], 'paid', 30, 'unknown'],
  ['thanks for a payment that the bank is checking', ['draft'], 'paid', 5, 'awaited'],
  ['does not thank while the customer is still in MobilePay', ['approving'], 'mobilePay', 29, 'working'],
  ['thanks once they have approved', ['approving', 'draft'], 'mobilePay', 10, 'awaited'],
  ['does not thank after a cancel in MobilePay', ['draft'], 'mobilePayCancelled', 30, 'unknown'],
  ['does not thank after a cancel on the card page', ['draft'], 'card', 30, 'unknown'],
  ['confirms it later', ['draft', 'draft', 'active'], 'paid', 15, 'confirmed'],
  ['takes back what the bank refused', ['draft', undefined], 'paid', 35, 'unknown'],
  ['does not thank for a draft that nobody went to pay', ['draft'], 'nothing', 30, 'unknown'],
  ['counts no silence as a no', [offline()], 'paid', 55, 'working'],
  ['but ends it', [offline()], 'paid', 60, 'unknown'],
])('%s', async (_name, states, earlier, seconds, expected) => {
  before[earlier]()
  answer(...states)
  const { state, dispatch } = open()
  await vi.advanceTimersByTimeAsync(seconds * 1000)
  expect(state()).toBe(expected)
  // Confirming must also end the asking: another minute may not load the user data again. Cases
  // without a membership load none, hence fewer than two.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(dispatch.mock.calls.filter(([type]) => type === 'GATHER_USER_DATA').length).toBeLessThan(2)
})

it('thanks for a card payment that the backend has taken, while the bank takes its time', async () => {
  before.card()
  answer('draft')
  // The save starts with the page and turns begun into paid before the first ask, so the draft
  // counts.
  service.saveNetsPayment.mockResolvedValue(true)
  const { state } = open({ paymentid: '1', authorization: 'a' })
  await vi.advanceTimersByTimeAsync(5_000)
  expect(state()).toBe('awaited')
})

it('asks who has paid to sign in where the bank has led them, and goes on once they have', async () => {
  answer('active')
  service.saveNetsPayment.mockResolvedValue(true)
  const { state, isPaid, getters } = open({ paymentid: '1', authorization: 'a' }, null)
  // Twelve ticks without a token use up no patience, because ask returns before it counts. The
  // token is read at each tick, so the one at 65 seconds goes on by itself.
  await vi.advanceTimersByTimeAsync(60_000)
  expect([state(), isPaid, service.saveNetsPayment.mock.calls.length]).toEqual(['signedOut', true, 1])
  getters.applicationUserIdpToken = 'token'
  await vi.advanceTimersByTimeAsync(5_000)
  expect(state()).toBe('confirmed')
})

it('hands the payment on until somebody has taken it, and stops with its page', async () => {
  answer(undefined)
  // The failed save is tried again at the next tick, at 5 seconds, but not a third time at 10. The
  // address loses the payment only after the save that worked.
  service.saveNetsPayment.mockRejectedValueOnce(offline())
  const { page } = open({ paymentid: '1', authorization: 'a' })
  await vi.advanceTimersByTimeAsync(12_000)
  expect(service.saveNetsPayment.mock.calls).toEqual([[route.query], [route.query]])
  expect(dropFromAddress.mock.calls).toEqual([['paymentid', 'authorization']])
  page.unmount()
  // Two misses don't end the wait, so only the unmount can have stopped it.
  const asked = service.getDetails.mock.calls.length
  await vi.advanceTimersByTimeAsync(30_000)
  expect(service.getDetails).toHaveBeenCalledTimes(asked)
})

it('counts a new member once, however often they come back to the page', async () => {
  const trackEvent = vi.fn()
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, Plugins: { Attribution: { trackEvent } } })
  // Set once for both visits: the first confirmation forgets the stage, and without a stage the
  // second reports nothing.
  before.card()
  answer('active')
  for (const _visit of [1, 2]) {
    const { page, state } = open()
    await vi.advanceTimersByTimeAsync(5_000)
    expect(state()).toBe('confirmed')
    page.unmount()
  }
  expect(trackEvent).toHaveBeenCalledOnce()
  vi.unstubAllGlobals()
})
