// @vitest-environment jsdom
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { fakeStore } from '../../../../tests/fakeStore'
import { awaitedPayment } from '../awaitedPayment'
import { useActivation, type Activation } from './useActivation'

const service = vi.hoisted(() => ({
  subscriptionExists: vi.fn(),
  saveNetsPayment: vi.fn(),
  getDetails: vi.fn(),
}))
const route = vi.hoisted(() => ({ path: '/subscription-finished', query: {} as Record<string, string> }))
const replace = vi.hoisted(() => vi.fn())
vi.mock('vue-router', () => ({ useRoute: () => route, useRouter: () => ({ replace }) }))
vi.mock('@/services/customer/subscriptions', () => ({
  subscriptionService: service,
  subscriptionDetailsRepository: service,
}))

beforeEach(() => {
  vi.useFakeTimers()
  localStorage.clear()
  for (const call of Object.values(service)) call.mockReset()
})
afterEach(() => void vi.useRealTimers())

function open(query = {}) {
  route.query = query
  const { dispatch } = fakeStore({ applicationUserIdpToken: 'token' })
  let activation!: ReturnType<typeof useActivation>
  const page = mount({ setup: () => ((activation = useActivation()), () => null) })
  return { page, dispatch, state: () => activation.state.value }
}

// The request layer has reported it.
const offline = () => Object.assign(new Error('offline'), { isLogged: true })

/** One answer for each ask; the last one holds. */
function answer(...states: (string | Error | undefined)[]) {
  let asks = 0
  const current = () => states[Math.min(asks, states.length - 1)]
  service.subscriptionExists.mockImplementation(async () => {
    if (current() instanceof Error) {
      asks += 1
      throw current()
    }
    const isApproving = current() === 'approving'
    return { userIsSubscriptionCustomer: current() !== undefined, pending: isApproving }
  })
  service.getDetails.mockImplementation(async () => {
    const statusText = current() === 'approving' ? 'draft' : current()
    asks += 1
    return { subscriptionDetails: { statusText, subscriptionPlanName: 'ZuzovovOROD Premium' } }
  })
}

it.each<[string, (string | Error | undefined)[], boolean, number, Activation]>([
  ['finds a member at the first ask', ['active'], true, 5, 'confirmed'],
  [
    'waits for the sixth ask',
    [undefined, undefined, undefined, undefined, undefined, 'active'],
    true,
    30,
    'confirmed',
  ],
  ['gives up after it', [undefined], true, 30, 'unknown'],
  ['still waits before it', [undefined], true, 29, 'working'],
  ['does not thank a former member whose payment failed', ['ended'], true, 30, 'unknown'],
  ['thanks for a payment that the bank is checking', ['draft'], true, 5, 'awaited'],
  ['does not thank while the customer is still in MobilePay', ['approving'], true, 29, 'working'],
  ['confirms it later', ['draft', 'draft', 'active'], true, 15, 'confirmed'],
  ['takes back what the bank refused', ['draft', undefined], true, 35, 'unknown'],
  ['does not thank for a draft that nobody went to pay', ['draft'], false, 30, 'unknown'],
  ['counts no silence as a no', [offline()], true, 55, 'working'],
  ['but ends it', [offline()], true, 60, 'unknown'],
])('%s', async (_name, states, hasPaid, seconds, expected) => {
  if (hasPaid) awaitedPayment.remember()
  answer(...states)
  const { state, dispatch } = open()
  await vi.advanceTimersByTimeAsync(seconds * 1000)
  expect(state()).toBe(expected)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(dispatch.mock.calls.filter(([type]) => type === 'GATHER_USER_DATA').length).toBeLessThan(2)
})

it('hands the payment on until somebody has taken it, and stops with its page', async () => {
  answer(undefined)
  service.saveNetsPayment.mockRejectedValueOnce(offline())
  const { page } = open({ paymentid: '1', authorization: 'a' })
  await vi.advanceTimersByTimeAsync(12_000)
  expect(service.saveNetsPayment.mock.calls).toEqual([[route.query], [route.query]])
  expect(replace.mock.calls).toEqual([[{ path: '/subscription-finished' }]])
  page.unmount()
  const asked = service.getDetails.mock.calls.length
  await vi.advanceTimersByTimeAsync(30_000)
  expect(service.getDetails).toHaveBeenCalledTimes(asked)
})

it('counts a new member once, however often they come back to the page', async () => {
  const trackEvent = vi.fn()
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, Plugins: { Attribution: { trackEvent } } })
  awaitedPayment.remember()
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
