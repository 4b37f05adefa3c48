/*
 * Checks how a member's change of payment method begins and how the return from the provider is
 * settled. openPage mounts a bare component to get the function that starts a change, and routerAt
 * puts a memory router at the address that finishPaymentChange then reads. A return counts only if
 * a change was begun: some cases run the start, others write the membershipPaymentChange entry to
 * localStorage instead. The store has to be installed with fakeStore before these helpers are
 * used.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter, type Router } from 'vue-router'
import { setRouterInstance } from '@/router/routerInstance'
import { store } from '@/store/storeInstance'
import { fakeStore } from '../../../tests/fakeStore'
import { finishPaymentChange, usePaymentChange } from './paymentChange'

const service = vi.hoisted(() => ({
  initializeUpdateSubscription: vi.fn(),
  updateSubscriptionPlan: vi.fn(),
}))
vi.mock('@/services/customer/subscriptions', () => ({ subscriptionService: service }))

beforeEach(() => {
  // An entry left by an earlier case would make the planted link look expected.
  localStorage.clear()
  sessionStorage.clear()
  service.updateSubscriptionPlan.mockReset().mockResolvedValue({})
})

const card = 'authorization=a&paymentid=p'
const member = { applicationUserLoggedIn: true, applicationUserIdpToken: 'token' }
const hostedPage = { paymentDetails: { hostedPaymentPageUrl: 'https://pay.example/' } }

const signIn = (signedInCustomer: string) => Object.assign(store().getters, { signedInCustomer })

function openPage(router: Router) {
  let start!: ReturnType<typeof usePaymentChange>
  const page = mount(
    { setup: () => ((start = usePaymentChange()), () => null) },
    { global: { plugins: [router] } },
  )
  return { page, start }
}

async function routerAt(address: string) {
  const routes = ['/', '/shop-selection', '/switch-payment-method'].map((path) => ({ path, component: {} }))
  const router = createRouter({ history: createMemoryHistory(), routes })
  // Awaited, so that the answer is already in the current route when finishPaymentChange runs.
  await router.push(address)
  setRouterInstance(router)
  return router
}

// The last column counts the calls to the backend. The second and the fourth row have the same
// address; just the entry in localStorage decides whether the card is sent. The mobilepay return
// brings no paymentid and is settled without a call.
it.each([
  ['a new card', card, true, 'changed', 1],
  ['another way to pay', `${card}&paymentMethod=nets`, true, 'changed', 1],
  ['one that the provider has settled itself', 'paymentMethod=mobilepay', true, 'changed', 0],
  ['a link that somebody planted', `${card}&paymentMethod=nets`, false, 'notTaken', 0],
])('takes up %s', async (_, answer, isExpected, outcome, calls) => {
  fakeStore(member)
  if (isExpected) localStorage.setItem('membershipPaymentChange', String(Date.now()))
  const router = await routerAt(`/switch-payment-method?from=menu&${answer}`)
  expect(await finishPaymentChange(router)).toBe(outcome)
  expect(service.updateSubscriptionPlan).toHaveBeenCalledTimes(calls)
  // The answer leaves the address even if it isn't taken, while from stays.
  expect(router.currentRoute.value.fullPath).toBe('/switch-payment-method?from=menu')
})

it.each([
  ['though its answer got lost', '2029', true],
  ['not when the account still has the old one', '2027', false],
])('counts a new card that the backend has taken: %s', async (_, expiryDate, isTaken) => {
  const { getters, dispatch } = fakeStore({
    ...member,
    subscriptionDetails: { cardDetails: { expiryDate: '2027' } },
  })
  // Acts as the reload of the account after the refusal. The entry holds the earlier card, 2027:
  // if the account now shows 2029, the card was taken and the error is dropped; if it still shows
  // 2027, the error reaches the caller.
  dispatch.mockImplementation(
    async () => void (getters.subscriptionDetails = { cardDetails: { expiryDate } }),
  )
  service.updateSubscriptionPlan.mockRejectedValue(new Error('such a payment is taken once'))
  localStorage.setItem('membershipPaymentChange', `${Date.now()} ${JSON.stringify({ expiryDate: '2027' })}`)
  const finished = finishPaymentChange(await routerAt(`/switch-payment-method?${card}`))
  if (isTaken) expect(await finished).toBe('changed')
  else await expect(finished).rejects.toThrow('taken once')
})

it.each([
  ['before their return', false],
  ['before its answer', true],
])('keeps a new card for the next login of a member who was signed out %s', async (_, isMember) => {
  // The reload signs the member out and empties the account. An empty account also differs from
  // the stored 2027 card, but it must not pass for a new one.
  const { getters, commit, dispatch } = fakeStore({
    ...member,
    applicationUserLoggedIn: isMember,
    subscriptionDetails: { cardDetails: { expiryDate: '2027' } },
  })
  // The account of a guest is empty.
  dispatch.mockImplementation(
    async () =>
      void Object.assign(getters, { applicationUserLoggedIn: false, subscriptionDetails: undefined }),
  )
  service.updateSubscriptionPlan.mockRejectedValue(new Error('the bank is silent'))
  localStorage.setItem('membershipPaymentChange', `${Date.now()} ${JSON.stringify({ expiryDate: '2027' })}`)
  const address = `/switch-payment-method?${card}`
  const router = await routerAt(address)
  // Stubbed so that a redirect can't change the address, which the second attempt reads again.
  const push = vi.spyOn(router, 'push').mockResolvedValue(undefined)
  expect(await finishPaymentChange(router)).toBe('nothing')
  expect(router.currentRoute.value.fullPath).toBe(address)
  if (!isMember) {
    expect(commit).toHaveBeenCalledWith('SET_GLOBAL_INFO_DIALOG', 'common.signedOut.notDone')
    expect(push).toHaveBeenCalledWith(expect.objectContaining({ state: { returnTo: address } }))
  }
  // The outcome nothing must leave the entry and the address intact, as the same payment is taken
  // up after the login.
  Object.assign(getters, member)
  service.updateSubscriptionPlan.mockResolvedValue({})
  expect(await finishPaymentChange(router)).toBe('changed')
})

// meanwhile runs between the start and the return with the card. back is a return without an
// answer: it cancels the change, but not once sessionStorage is empty, as in a tab that didn't
// begin it. After 3,600,000 ms the change is too old, and it counts only for petra, who began it.
it.each([
  ['the cancel', 'notTaken', (back: () => Promise<unknown>) => back()],
  ['an hour', 'notTaken', () => vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 3_600_000)],
  [
    'a look at the page in another tab',
    'changed',
    (back: () => Promise<unknown>) => (sessionStorage.clear(), back()),
  ],
  ['another login', 'changed', () => signIn('petra')],
  ['the login of another customer', 'notTaken', () => signIn('emil')],
])('answers a return after %s with "%s"', async (_, outcome, meanwhile) => {
  fakeStore(member)
  signIn('petra')
  vi.spyOn(window.location, 'replace').mockImplementation(() => {})
  service.initializeUpdateSubscription.mockResolvedValue(hostedPage)
  const router = await routerAt('/switch-payment-method')
  await openPage(router).start(null, () => undefined)
  await meanwhile(() => finishPaymentChange(router))
  await router.push(`/switch-payment-method?${card}`)
  expect(await finishPaymentChange(router)).toBe(outcome)
  expect(service.updateSubscriptionPlan).toHaveBeenCalledTimes(outcome === 'changed' ? 1 : 0)
})

it.each([
  ['the order that the customer has begun', '/shop-selection', '/shop-selection'],
  ['the membership instead of the front page, which could lose the new card', '/', '/subscription-plans'],
])('returns from the provider to %s', async (_, from, to) => {
  fakeStore(member)
  vi.spyOn(window.location, 'replace').mockImplementation(() => {})
  service.initializeUpdateSubscription.mockResolvedValue(hostedPage)
  await openPage(await routerAt(from)).start(null, () => undefined)
  // The return address is the path on which the change began, except that the front page becomes
  // /subscription-plans.
  expect(service.initializeUpdateSubscription.mock.lastCall?.[1].urlAccept).toBe(window.location.origin + to)
})

it('takes nobody to the provider who has left the page for something else', async () => {
  fakeStore(member)
  const replace = vi.spyOn(window.location, 'replace').mockImplementation(() => {})
  const router = await routerAt('/switch-payment-method')
  // The first round shows that an open page does go to the provider. The second unmounts between
  // request and reply, so the count must stay at 1.
  for (const leaves of [false, true]) {
    let answer = (_reply: unknown) => {}
    service.initializeUpdateSubscription.mockReturnValue(new Promise((resolve) => (answer = resolve)))
    const { page, start } = openPage(router)
    const started = start(null, () => undefined)
    if (leaves) page.unmount()
    answer(hostedPage)
    await started
    expect(replace).toHaveBeenCalledTimes(1)
  }
})

it('takes up a new card in the phone app, whose browser tells of its end while it closes', async () => {
  fakeStore(member)
  const page: Record<string, (event: { url: string }) => void> = {}
  // close calls the exit listener at once, so the exit arrives before close returns.
  const open = () => ({
    addEventListener: (event: string, listener: () => void) => (page[event] = listener),
    close: () => page.exit?.({ url: '' }),
  })
  vi.stubGlobal('cordova', { InAppBrowser: { open } })
  vi.stubGlobal('Capacitor', { isNativePlatform: () => true, getPlatform: () => 'ios', Plugins: {} })
  service.initializeUpdateSubscription.mockResolvedValue(hostedPage)
  const router = await routerAt('/switch-payment-method')
  const outcomes: string[] = []
  await openPage(router).start(null, async () => outcomes.push(await finishPaymentChange(router)))
  const [[, { urlAccept }]] = service.initializeUpdateSubscription.mock.calls as [
    [string, { urlAccept: string }],
  ]
  // The browser reaches the accept address with the card. The list must hold exactly one outcome:
  // an exit taken for a cancel would show up in it. The listener gives nothing to await, hence
  // waitFor.
  page.loadstart?.({ url: `${urlAccept}?${card}` })
  await vi.waitFor(() => expect(outcomes).toEqual(['changed']))
  vi.unstubAllGlobals()
})
