/*
 * Drives the membership screens in Danish, through a router in memory and a store whose server
 * replies each test chooses. A test sets the shared account, opens an address, presses buttons by
 * their labels and waits for words in the document. Server entries may be functions, so a test can
 * change the account at the very moment a request arrives, and let the reply and the account tell
 * different stories. Whatever open mounts is unmounted after the test, or earlier by a test that
 * plays a reload.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'
import { h, type Component } from 'vue'
import { createMemoryHistory, createRouter, RouterView } from 'vue-router'
import { createVuetify } from 'vuetify'
import type { Store } from 'vuex'
import { fetchCatalog } from '@/i18n/catalogs'
import { mergeTexts } from '@/i18n/mergeTexts'
import { isFailedCall } from '@/services/http/failedCall'
import { tellFailedPress } from '@/shell/failedPress'
import { forgetVisits, openTestStore, refuse } from '../../../tests/testStore'

/* Tests the real pages and the real store with a billing service that fails. */

const pages: Record<string, () => Promise<{ default: Component }>> = {
  '/': async () => ({ default: { render: () => null } }),
  '/check-email': async () => ({ default: { render: () => null } }),
  '/subscription-plans': () => import('./SubscriptionPlans.vue'),
  '/subscription-plan-cancel': () => import('./manage/SubscriptionCancel.vue'),
  '/subscription-cancel-feedback': () => import('./manage/SubscriptionCancelFeedback.vue'),
  '/subscription-plan-pause': () => import('./manage/SubscriptionPause.vue'),
  '/accept-corvanepoints-terms': () => import('./join/AcceptCorvanePointsTerms-gt2.vue'),
  '/switch-payment-method': () => import('./payment/SubscriptionPaymentMethod.vue'),
  '/initialize-subscription': () => import('./join/InitializeSubscription-gt2.vue'),
  '/subscription-finished': () => import('./payment/SubscriptionFinished-gt2.vue'),
}
const danish = mergeTexts(await fetchCatalog('additions_da'), await fetchCatalog('gt3_da'))
const toggles = {
  enableSubscription: true,
  enableCorvanePoints: true,
  savingsStatistics: true,
  subscriptionUpgradeDowngrade: true,
}
/**
 * The plan ids are the same words that accountWith and premium use as productPlanID, which is how
 * a membership finds its plan.
 */
const plans = ['Basic', 'Premium'].map((id) => ({ id, fullName: `ZuzovovOROD ${id}` }))
/**
 * The extra fields are spread last, so they replace the defaults: a test can move the member to
 * another plan or another payment date.
 */
const accountWith = (statusText: string, more = {}) => ({
  meta: {},
  consents: { acceptCorvanePointsTerms: false },
  subscriptionDetails: {
    statusText,
    productPlanID: 'Basic',
    subscriptionPlanName: 'ZuzovovOROD Basic',
    subscriptionPrice: 49,
    nextChargeDate: '2031-05-12T12:00:00Z',
    ...more,
  },
})
/**
 * Overrides for accountWith that put the member on the dearer plan.
 */
const premium = {
  productPlanID: 'Premium',
  subscriptionPlanName: 'ZuzovovOROD Premium',
  subscriptionPrice: 129,
}
/**
 * A server that never answers. Unlike a refusal, it leaves the page to give up by its own clock.
 */
const silence = () => new Promise(() => {})

const login = vi.fn()

/** The server's answer to the request for the account. */
let account: unknown
let close = () => {}

beforeEach(forgetVisits)
// The page goes first, while the fake timers are still in place: timers it clears on its way out
// belong to that clock.
afterEach(() => {
  close()
  vi.useRealTimers()
})

/**
 * Builds a store and a router, signs the customer in and mounts the page at the address. A null
 * token opens it signed out, and lastSeen is an older account that the device still remembers. The
 * caller's server entries replace the defaults of the same name.
 */
async function open(
  address: string,
  server: Record<string, unknown> = {},
  lastSeen?: object,
  token: string | null = 'token',
) {
  const { store, calls } = await openTestStore({
    toggles,
    idp: {
      handleIdentityProviderCallback: async () => {},
      // The login can't be renewed, so a refused token stays refused.
      refreshIdpToken: async () => ({ error: 'invalid_grant' }),
      redirectToIdentityProviderLogin: login,
    },
    server: {
      'get /subscriptions/exists': { userIsSubscriptionCustomer: true },
      'get /subscriptions/details': () => account,
      'get /subscriptions/plans': plans,
      ...server,
    },
  })
  const { textsPlugin, translator } = await import('@/i18n')
  translator.setMessages('da', danish)
  translator.setLocale('da')
  store.commit('SET_USER_IDP_TOKEN', token)
  store.commit('PERSON_DATA_SET', { dateOfBirth: '1990-05-03' })
  store.commit('SET_SUBSCRIPTION_DATA', { id: 'Basic', type: 'ZuzovovOROD Basic' })
  // The old account is in the store before the page is mounted, together with the mark that it has
  // to be read again.
  if (lastSeen) {
    store.commit('GATHER_USER_DATA', lastSeen)
    store.commit('CUSTOMER_INITIALIZATION_REQUIRED', true)
  }
  const { routeNames } = await import('@/router/routeNames')
  const routes = Object.entries(pages).map(([path, component]) => ({
    path,
    name: path === '/subscription-finished' ? routeNames.SubscriptionFinished : undefined,
    component,
  }))
  const router = createRouter({ history: createMemoryHistory(), routes })
  ;(await import('@/router/routerInstance')).setRouterInstance(router)
  // The navigation and the import finish on real timers, before the clock is replaced.
  await Promise.all([router.push(address), import('./manage/Membership.vue')])
  // The fake clock runs along with real time, so waiting still works, and a test can also jump
  // ahead. Date is not replaced: a jump of 15 seconds doesn't make a time kept in localStorage any
  // older.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'], shouldAdvanceTime: true })
  const page = mount(() => h(RouterView), {
    attachTo: document.body,
    global: {
      plugins: [router, textsPlugin, createVuetify()],
      stubs: { ScannerCode: true },
      config: {
        // Failed calls are told to the member as in the app. Any other error is thrown on, so that
        // a mistake in a page isn't swallowed here.
        errorHandler(failure, _page, place) {
          if (!isFailedCall(failure)) throw failure
          tellFailedPress(failure, place, store)
        },
      },
    },
  })
  close = () => page.unmount()
  // Counts calls whose name matches exactly, and only those of this store: after a reload, the
  // count starts from zero.
  return { store, router, sent: (call: string) => calls().filter((made) => made === call).length }
}

/**
 * Reads the whole body, so dialogs outside the page's own element are included. Runs of white
 * space become one space, so expectations don't depend on the markup's line breaks.
 */
const text = () => document.body.textContent.replace(/\s+/g, ' ')
/**
 * Repeats the check until it no longer throws, for at most eight seconds.
 */
const until = <T>(check: () => T) => vi.waitFor(check, { timeout: 8000 })
const shows = (words: string) => until(() => expect(text()).toContain(words))
/**
 * Presses the buttons one after the other, and waits for each to appear and be enabled.
 */
async function press(...labels: string[]) {
  for (const label of labels)
    await until(() => {
      // An open dialog hides the page behind it, so a label that is on both is looked for in the
      // dialog.
      const front = document.querySelector('.modal') ?? document
      const buttons = [...front.querySelectorAll<HTMLElement>('button:not([disabled])')]
      // If no button has the label, the call on undefined throws, and that makes the wait try
      // again.
      buttons.find((button) => button.textContent.trim() === label)!.click()
    })
}

/**
 * The two kinds of not knowing: the account couldn't be read, or a change was sent and its outcome
 * couldn't be confirmed.
 */
const unread = 'Vi kunne ikke hente din konto'
const unconfirmed = 'Vi kunne ikke bekræfte ændringen'

it('calls nobody no member before the account says so', async () => {
  // The placeholder is replaced at once, because a promise runs its executor while it is being
  // constructed.
  let answer = (_account: unknown) => {}
  account = new Promise((resolve) => (answer = resolve))
  await open('/subscription-plans')
  await shows('Vælg det medlemskab')
  // Checked while the account is still on its way: the plans may be offered by then, but nothing
  // may be claimed about the customer.
  expect(text()).not.toContain('endnu ikke')
  answer(accountWith('ended'))
  await shows('Du er endnu ikke ZuzovovOROD medlem')
})

it('says that the bank is late to who has paid, not that they are no member', async () => {
  account = accountWith('draft')
  // Has to be in storage before the page opens. It tells that this browser has just paid, which
  // the draft on the account doesn't show.
  localStorage.setItem('membershipPaymentAwaited', `paid ${Date.now()}`)
  await open('/subscription-plans')
  await shows('Vi venter på det sidste svar fra din bank')
  expect(text()).not.toContain('endnu ikke')
})

it('leads who signs in after paying back to a payment that the backend does not have yet: they could have paid again', async () => {
  const address = '/subscription-finished?paymentid=p&authorization=a&tenantId=100&customerId=c&planId=b'
  const { router } = await open(
    address,
    { 'post /subscriptions/webhooks/nets': refuse(502) },
    undefined,
    null,
  )
  await press('Log ind')
  await until(() => expect(router.currentRoute.value.path).toBe('/check-email'))
  // The whole address has to survive the detour, since its query holds the payment that is still
  // to be registered.
  expect(router.options.history.state.returnTo).toBe(address)
})

describe('an account that cannot be read', () => {
  // Each row is an address, an answer that holds no usable account, and words that show the page
  // working again. An empty object is such an answer too: it arrives without an error, but says
  // nothing about a membership.
  it.each<[string, unknown, string]>([
    ['/initialize-subscription', refuse(500), 'Næste betaling'],
    ['/initialize-subscription', {}, 'Næste betaling'],
    ['/accept-corvanepoints-terms', refuse(500), 'Saml point'],
    ['/subscription-plans', refuse(500), 'Næste betaling'],
    ['/subscription-plan-cancel', refuse(500), 'Opsig abonnement'],
  ])('is an error with another try at %s: %j', async (address, answer, afterwards) => {
    account = answer
    await open(address)
    await shows(unread)
    // These words would offer points, deny the membership or call it cancelled, and an account
    // that wasn't read is no ground for any of them.
    expect(text()).not.toMatch(/Saml point|endnu ikke|opsagt/)
    // Set before the press, because the new try reads the account at once.
    account = accountWith('active')
    await press('Prøv igen')
    await shows(afterwards)
  })

  it('is shown when it comes after all', async () => {
    let answer = (_account: unknown) => {}
    account = new Promise((resolve) => (answer = resolve))
    await open('/subscription-plan-cancel')
    // Longer than the page waits for the account, while the request itself stays open.
    await vi.advanceTimersByTimeAsync(15_000)
    await shows(unread)
    answer(accountWith('active'))
    // Nobody has pressed anything: the late answer alone replaces the error.
    await shows('Opsig abonnement')
  })

  it.each([
    ['it fails just then', refuse(500), 0],
    ['its customer has joined meanwhile', accountWith('active'), 0],
    ['but is when it shows no member', accountWith('ended'), 1],
  ])('is not deleted for a no to the points: %s', async (_, atTheEnd, deletions) => {
    // The question comes up because the account shows no member at first. The rows differ in what
    // a second reading finds after the member has agreed.
    account = accountWith('ended')
    const { store } = await open('/accept-corvanepoints-terms')
    await press('Fortsæt')
    await shows('Vil du slette den?')
    // Changed while the question is open, so a deletion that relied on the first reading would be
    // noticed.
    account = atTheEnd
    const deleted = vi.fn()
    ;(store as unknown as Store<unknown>).subscribeAction(
      ({ type }) => type === 'PERSON_DELETE_ACCOUNT' && deleted(),
    )
    await press('Okay')
    // The question closes in all three cases, so its end is the moment to count the deletions,
    // also where none is expected.
    await until(() => expect(text()).not.toContain('Vil du slette den?'))
    expect(deleted).toHaveBeenCalledTimes(deletions)
  })
})

describe('a stop', () => {
  // The address, the request, the button on the page and the button in its dialog, in the order in
  // which a test uses them.
  const cancel = ['/subscription-plan-cancel', 'post /subscriptions/cancel', 'Opsig', 'Ja, Opsig'] as const
  const pause = ['/subscription-plan-pause', 'post /subscriptions/state', 'Pause', 'Ja, pause'] as const
  // The date is the nextChargeDate that accountWith sets, 12 May 2031, so these words also prove
  // that the end of the paid time is told.
  const cancelled = 'frem til 12. maj 2031'

  it('is offered to a member whom the device last saw without a membership', async () => {
    account = accountWith('active')
    await open('/subscription-plan-cancel', {}, accountWith('expired'))
    // The remembered account is expired. The page must not draw its conclusion from that before
    // the fresh one has arrived.
    expect(text()).not.toContain('opsagt')
    await shows('Opsig abonnement')
  })

  it('is not taken for done because the login ends: its page stays, and asks to sign in', async () => {
    account = accountWith('active')
    const { store, router } = await open(cancel[0])
    await shows('Opsig abonnement')
    // Spied on only after the page has opened, so that its own navigation doesn't count.
    const push = vi.spyOn(router, 'push')
    await store.dispatch('SIGN_OUT', { isForced: true })
    await shows('Du er ikke logget ind')
    expect(push).not.toHaveBeenCalled()
  })

  it('is offered to a member whose login ends late: their account says whether they are one', async () => {
    let answer = (_account: unknown) => {}
    account = new Promise((resolve) => (answer = resolve))
    const { store, router } = await open(cancel[0], {}, undefined, null)
    await shows('Du er ikke logget ind')
    const push = vi.spyOn(router, 'push')
    // Has the shape of a token with three parts, of which the middle one names the customer.
    store.commit('SET_USER_IDP_TOKEN', `x.${btoa('{"sub":"bo"}')}.x`)
    // For a second there is a login but no account yet. A page that took this for having no
    // membership would leave here.
    await vi.advanceTimersByTimeAsync(1000)
    answer(accountWith('active'))
    await shows('Opsig abonnement')
    expect(push).not.toHaveBeenCalled()
  })

  it('promises no more days to a member whose last one has passed', async () => {
    // The day of the next payment lies in the past, so a promise of time until then would be
    // false.
    account = accountWith('expired', { nextChargeDate: '2021-05-12T12:00:00Z' })
    await open('/subscription-plan-cancel')
    await shows('er nu opsagt')
    expect(text()).not.toContain('frem til')
  })

  // Each row gives the stop, the reply, the account from then on, and the words expected. A reply
  // that shows the cancellation is enough even if the account can't be read afterwards, and a lost
  // reply is made good by the account. After a 504 an unchanged account proves nothing, because
  // the server behind the proxy may still be at work.
  it.each<[string, typeof cancel | typeof pause, unknown, unknown, string]>([
    ['cancelled', cancel, accountWith('pendingEnding'), refuse(500), cancelled],
    ['cancelled, and the answer lost', cancel, refuse(502), accountWith('pendingEnding'), cancelled],
    ['an answer that is no account', cancel, { status: 404 }, accountWith('active'), unconfirmed],
    ['nothing gets through', cancel, refuse(500), refuse(500), unconfirmed],
    ['a proxy gives up', cancel, refuse(504), accountWith('active'), unconfirmed],
    ['paused', pause, {}, accountWith('paused'), 'er nu sat på pause'],
    ['paused, and the answer lost', pause, refuse(502), accountWith('paused'), 'er nu sat på pause'],
    ['answered, and not paused', pause, { status: 404 }, accountWith('active'), unconfirmed],
    ['a proxy gives up on a pause', pause, refuse(504), accountWith('active'), unconfirmed],
  ])(
    'is told as the account shows it: %s',
    async (_, [address, call, ...buttons], answer, afterwards, told) => {
      account = accountWith('active')
      // The comma expression first changes the account and then returns the reply, so no reading
      // between the two can see the old state.
      const { store } = await open(address, { [call]: () => ((account = afterwards), answer) })
      await press(...buttons)
      await shows(told)
      // A member who has cancelled or paused still counts as subscribed, and so does one whose
      // change is unclear.
      expect(store.getters.isSubscribed).toBe(true)
    },
  )

  // Here the account can be read and still shows an active membership, so the failure is certain
  // and the member may try again from the same question.
  it('that was refused four times leaves its question open', async () => {
    account = accountWith('active')
    const { store, sent } = await open(cancel[0], { [cancel[1]]: refuse(500) })
    await press('Opsig', 'Ja, Opsig')
    await until(() => expect(store.getters.globalErrorMessage).toContain('Prøv venligst igen om'))
    // The first request and three repeats.
    expect(sent(cancel[1])).toBe(4)
    expect(text()).toContain('Er du sikker')
  })

  it.each([
    ['goes back', () => press('Tilbage')],
    ['waits', () => vi.advanceTimersByTimeAsync(20_000)],
  ])('that meets silence holds no member who %s, and counts when its answer comes', async (_, act) => {
    account = accountWith('active')
    // Stays undefined until the request arrives, which lets the test wait for that moment before
    // it acts.
    let answer: ((reply: unknown) => void) | undefined
    await open(cancel[0], { [cancel[1]]: () => new Promise((resolve) => (answer = resolve)) })
    await press('Opsig', 'Ja, Opsig')
    await until(() => expect(answer).toBeDefined())
    // Either the member gives up or the page does. Both must end in the same message.
    await act()
    await shows(unconfirmed)
    await until(() => expect(text()).not.toContain('Er du sikker'))
    // The account was never changed in this test, so the cancellation can only be known from this
    // late reply.
    answer!(accountWith('pendingEnding'))
    await shows(cancelled)
  })
})

describe('a login that has run out', () => {
  const cancel = ['/subscription-plan-cancel', 'post /subscriptions/cancel', 'Opsig', 'Ja, Opsig'] as const
  const pause = ['/subscription-plan-pause', 'post /subscriptions/state', 'Pause', 'Ja, pause'] as const
  // The page and its dialog use the same label, which is why the test below counts the open
  // dialogs before each press.
  const upgrade = ['/subscription-plans', 'post /subscriptions/switch-plan', 'Opgradér', 'Opgradér'] as const
  // Has no buttons: coming back from the payment page with this query is what sends the request.
  const newCard = [
    '/subscription-plans?authorization=a&paymentid=p',
    'post /subscriptions/update-plan',
  ] as const
  const panel = '/subscription-plans'

  // The columns are the message of the refusal, the refresh token, the change, and where the
  // member is to land after signing in. A cancellation occurs with two places to return to,
  // because it can also be opened from within the plans page.
  it.each([
    ['expired', 'refresh', cancel, cancel[0]],
    ['expired', null, cancel, cancel[0]],
    ['user-logged-out', 'refresh', cancel, cancel[0]],
    ['expired', 'refresh', cancel, panel],
    ['user-logged-out', 'refresh', cancel, panel],
    ['expired', 'refresh', pause, pause[0]],
    ['expired', 'refresh', upgrade, upgrade[0]],
    ['expired', 'refresh', newCard, newCard[0]],
  ])(
    'is told to whoever has asked for a change, and leads back: "%s", %s, %j, %s',
    async (message, refreshToken, [address, call, ...buttons], returnTo) => {
      const load = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
      // Marks a card change as begun just now. Without it, coming back with a payment sends no
      // update, as the test of a card that wasn't taken shows.
      localStorage.setItem('membershipPaymentChange', `${Date.now()} {}`)
      account = accountWith('active')
      const { store, router } = await open(address, { [call]: refuse(401, { message }) })
      const push = vi.spyOn(router, 'push')
      store.commit('SET_USER_REFRESH_TOKEN', refreshToken)
      // Set where the place to return to differs from the address, which tells the page that it
      // was opened from the plans.
      store.commit('SHOW_SUBSCRIPTION_SUB_FLOW', returnTo !== address)
      for (const [index, button] of buttons.entries()) {
        // No dialog may be open at the first press and one must be at the second. Otherwise the
        // second press could hit the page's own button again.
        await until(() => expect(document.querySelectorAll('.modal')).toHaveLength(index))
        await press(button)
      }
      await until(() => expect(router.currentRoute.value.path).toBe('/check-email'))
      // Leaves time for a second redirect, which the expectations below would then catch.
      await vi.advanceTimersByTimeAsync(5000)
      expect(store.getters.globalInfoDialog).toBe('common.signedOut.notDone')
      // Matches one single navigation: two would make the arrays differ in length.
      expect(push.mock.calls).toMatchObject([[{ state: { returnTo } }]])
      // A refused login means that the upgrade wasn't made. If its mark stayed, the next try would
      // be taken for a repeated one.
      expect(localStorage.getItem('membershipUpgrade')).toBeNull()
      // The member is told first, and isn't sent straight to the login page by either way of
      // leaving.
      expect([...login.mock.calls, ...load.mock.calls]).toEqual([])
    },
  )
})

it('asks whoever signs in in another tab nothing that the member before them was asked', async () => {
  const tokenOf = (sub: string) => `h.${btoa(JSON.stringify({ sub }))}.s`
  account = accountWith('active')
  const { store } = await open('/subscription-plan-cancel', {}, undefined, tokenOf('petra'))
  await press('Opsig')
  await shows('Er du sikker')
  // The token changes without a sign-out in between, so the question has to be tied to the
  // customer and not to the login's end.
  store.commit('SET_USER_IDP_TOKEN', tokenOf('emil'))
  await until(() => expect(text()).not.toContain('Er du sikker'))
})

it('asks nobody for a second letter because the first one got no answer', async () => {
  account = accountWith('pendingEnding')
  const call = 'post /subscription-cancel-feedback'
  const { router, sent } = await open('/subscription-cancel-feedback', { [call]: silence })
  // The form needs a reason before it can be sent, and the click is repeated until the checkbox
  // exists.
  await until(() => document.querySelector<HTMLElement>('input[type=checkbox]')!.click())
  await press('FÆRDIG')
  await until(() => expect(sent(call)).toBe(1))
  await vi.advanceTimersByTimeAsync(15_000)
  // The page goes on without an answer, so the member isn't asked to send the same letter twice.
  await until(() => expect(router.currentRoute.value.path).toBe('/subscription-plans'))
})

it('does not know what became of a letter after a proxy’s error', async () => {
  account = accountWith('pendingEnding')
  const { store, router } = await open('/subscription-cancel-feedback', {
    'post /subscription-cancel-feedback': refuse(502),
  })
  await until(() => document.querySelector<HTMLElement>('input[type=checkbox]')!.click())
  await press('FÆRDIG')
  await until(() => expect(store.getters.globalInfoDialog).toBe('common.changeUnclear'))
  // The page neither goes on as if the letter had arrived nor calls it failed.
  expect(router.currentRoute.value.path).toBe('/subscription-cancel-feedback')
})

describe('the member’s page', () => {
  // The member pays 129 at present, so the 49,00 kr. expected below can only come from this price:
  // 39.2 and a quarter more make 49.
  const price = { ...plans[0], productPlanCharges: [{ productPlanChargePricing: [{ price: 39.2 }] }] }

  // Each row lets one source fail, and gives what is left of the sentence about the next payment:
  // the amount goes first, and without the list of plans the name goes too.
  it.each<[string, Record<string, unknown>, string]>([
    [
      'the next plan’s own price',
      { 'get /subscriptions/plans/Basic': price },
      'trækkes 49,00 kr. for ZuzovovOROD Basic',
    ],
    ['no price', { 'get /subscriptions/plans/Basic': refuse(500) }, '2031 – ZuzovovOROD Basic'],
    ['no list of plans', { 'get /subscriptions/plans': refuse(500) }, '2031 – igennem'],
    ['silent savings', { 'get /savings-statistics/': silence }, '2031 – ZuzovovOROD Basic'],
  ])('has its way out with %s', async (_, server, nextPayment) => {
    // On the dearer plan, with a switch to the smaller one ahead, so that the next payment is for
    // another plan than the present one.
    account = accountWith('active', { ...premium, switchToPlanID: 'Basic' })
    await open('/subscription-plans', { 'get /savings-statistics/': { sum: 185 }, ...server })
    await shows(nextPayment)
    // Whatever else is missing, the way to cancel must be on the page.
    expect(text()).toContain('Opsig abonnement')
    // If the savings haven't loaded, the page must not say that the membership is unused.
    expect(text()).not.toContain('endnu ikke benyttet')
  })

  it.each([
    ['no account can be read', refuse(500), {}],
    ['a proxy gives up', accountWith('paused'), refuse(504)],
  ])('says of a resume that it could not be confirmed, and reads again: %s', async (_, then, answer) => {
    account = accountWith('paused')
    await open('/subscription-plans', { 'post /subscriptions/state': () => ((account = then), answer) })
    await press('Start abonnement')
    await shows(unconfirmed)
    // The offer to start again is gone while the outcome is unknown, so a paused account isn't
    // presented as certain.
    expect(text()).not.toContain('Start dit abonnement igen')
    account = accountWith('active')
    // The page looks again by itself within these three seconds. Nobody presses anything.
    await vi.advanceTimersByTimeAsync(3000)
    await shows('Næste betaling')
  })

  const upgraded = accountWith('active', premium)
  // The notice for an upgrade whose amount isn't known. It still has to say that the difference in
  // price is charged.
  const unnamed = 'Du har nu ZuzovovOROD Premium. Vi trækker automatisk merprisen'
  // Each row is a reply, the account after it and what the member is told. An upgraded account is
  // enough to announce the charge, while its amount needs the invoice in the reply. An unchanged
  // account makes a 500 a certain failure, but not a 504.
  it.each<[string, unknown, unknown, string]>([
    ['with its amount', { switchPlanInvoice: { TotalAmount: 48 } }, upgraded, '(48,00 kr.)'],
    ['whose answer got lost', refuse(502), upgraded, unnamed],
    ['whose answer names no amount', {}, upgraded, unnamed],
    ['that was not made', refuse(500), accountWith('active'), 'vi kunne ikke ændre dit abonnement'],
    ['of which nothing is known', refuse(502), refuse(500), unconfirmed],
    ['on which a proxy gives up', refuse(504), accountWith('active'), unconfirmed],
  ])('tells of an upgrade %s, and makes it once', async (_, answer, afterwards, told) => {
    account = accountWith('active')
    const call = 'post /subscriptions/switch-plan'
    const { sent } = await open('/subscription-plans', { [call]: () => ((account = afterwards), answer) })
    await press('Opgradér')
    // Waits for the question, because the next press has the same label as the one before.
    await shows('Opgradére til')
    await press('Opgradér')
    await shows(told)
    // Compares the object itself: the rows that already end upgraded share it, and the others get
    // a second look. The upgrade has been made by then, so both buttons have to find it in the
    // account instead of sending it again.
    if (afterwards !== upgraded) {
      account = upgraded
      await press(told === unconfirmed ? 'Tjek igen' : 'Prøv igen')
      // The retried change has no reply of its own, so the amount stays unknown.
      await shows(unnamed)
    }
    // A second request could charge the member twice.
    expect(sent(call)).toBe(1)
  })

  it('knows nothing of an upgrade until its answer comes, however late, and sends no second one', async () => {
    account = accountWith('active')
    const call = 'post /subscriptions/switch-plan'
    let answer = (_reply: unknown) => {}
    const { sent } = await open('/subscription-plans', {
      [call]: () => new Promise((resolve) => (answer = resolve)),
    })
    await press('Opgradér')
    await shows('Opgradére til')
    await press('Opgradér')
    await until(() => expect(sent(call)).toBe(1))
    await vi.advanceTimersByTimeAsync(15_000)
    await shows(unconfirmed)
    await press('Tjek igen')
    // The message goes away while the page looks again, and its return shows that the second look
    // ended without an answer as well.
    await until(() => expect(text()).not.toContain(unconfirmed))
    await shows(unconfirmed)
    account = upgraded
    answer({ switchPlanInvoice: { TotalAmount: 48 } })
    await shows('(48,00 kr.)')
    // The reply holds just the invoice, so the new price shows that the account was read again
    // after it.
    await shows('129,00 kr. for ZuzovovOROD Premium')
    expect(sent(call)).toBe(1)
  })

  it('sends no second upgrade for a member who reloads during a silent one, until it can no longer come', async () => {
    account = accountWith('active')
    const call = 'post /subscriptions/switch-plan'
    // Opens the page anew and asks for the upgrade as a member would. The function it returns
    // counts the requests since that opening.
    const upgrade = async () => {
      const { sent } = await open('/subscription-plans', { [call]: silence })
      await press('Opgradér')
      await shows('Opgradére til')
      await press('Opgradér')
      return () => sent(call)
    }
    const first = await upgrade()
    await until(() => expect(first()).toBe(1))
    close()
    const second = await upgrade()
    await shows(unconfirmed)
    // The mark in localStorage outlives the page, so the second visit checks the account instead
    // of sending.
    expect(second()).toBe(0)
    close()
    const begunAt = Date.now()
    // Jumping the timers wouldn't age the mark, as Date is real here. After a minute the mark
    // still counts for a check, but the upgrade no longer counts as under way, so an unchanged
    // account lets the request go out again.
    vi.spyOn(Date, 'now').mockReturnValue(begunAt + 60_000)
    const third = await upgrade()
    await until(() => expect(third()).toBe(1))
    vi.mocked(Date.now).mockRestore()
  })

  it('names the charge of an upgrade to whoever reloads meanwhile, until they have read it', async () => {
    account = accountWith('active')
    const call = 'post /subscriptions/switch-plan'
    // The upgrade is made at once, but its answer never arrives, so after the reload the mark and
    // the account are all there is to go by.
    const { sent } = await open('/subscription-plans', { [call]: () => ((account = upgraded), silence()) })
    await press('Opgradér')
    await shows('Opgradére til')
    await press('Opgradér')
    await until(() => expect(sent(call)).toBe(1))
    const reload = async () => {
      close()
      await open('/subscription-plans')
      // Waits until the page is complete, so that a missing notice afterwards isn't just one that
      // hasn't appeared yet.
      await shows('Næste betaling')
    }
    await reload()
    await shows(unnamed)
    // Confirming the notice removes the mark, and that is why the next reload is silent.
    await press('Okay')
    await reload()
    expect(text()).not.toContain(unnamed)
  })

  it('has the savings of the next member, who signs in in another tab', async () => {
    account = accountWith('active')
    let sum = 185
    // A function, so the sum is looked up at each request and the change below takes effect.
    const { store } = await open('/subscription-plans', { 'get /savings-statistics/': () => ({ sum }) })
    await shows('185')
    sum = 42
    await store.dispatch('SIGN_OUT')
    store.commit('SET_USER_IDP_TOKEN', `h.${btoa('{"sub":"bo"}')}.s`)
    store.commit('GATHER_USER_DATA', accountWith('active'))
    store.commit('CUSTOMER_INITIALIZATION_REQUIRED', true)
    await shows('42')
  })

  it('says that it has not taken a new card, and offers the change again', async () => {
    account = accountWith('active')
    // The address looks like a return from the payment page, but this browser has no mark of a
    // change that was begun.
    const { sent } = await open('/subscription-plans?authorization=a&paymentid=p')
    await shows('Vi har ikke gemt en ny betalingsmetode')
    await press('Ja')
    // The yes starts a new change of card. The payment in the address is never sent on.
    await until(() => expect(sent('put /subscriptions/initialize/update')).toBe(1))
    expect(sent('post /subscriptions/update-plan')).toBe(0)
  })
})

describe('a new card', () => {
  const returned = 'authorization=a&paymentid=p'
  const cards = { old: { cardNumber: '************1111' }, new: { cardNumber: '************4242' } }
  const withCard = (cardDetails: object) => accountWith('active', { cardDetails })
  const call = 'post /subscriptions/update-plan'

  // Returns from the payment page with the request for the new card left open. The account keeps
  // the old card until the test calls answer.
  async function comeBack(address: string) {
    // The mark holds the old card, which gives the page something to compare the account's card
    // with.
    localStorage.setItem('membershipPaymentChange', `${Date.now()} ${JSON.stringify(cards.old)}`)
    account = withCard(cards.old)
    let answer = (_reply: unknown) => {}
    let isTaken = false
    const toggle = { value: true }
    const { router, sent } = await open(`${address}?${returned}`, {
      'get /feature-toggles': { enableSubscription: toggle, enableSwitchSubscriptionPaymentMethod: toggle },
      // The backend takes each payment once.
      [call]: () => (isTaken ? refuse(402) : new Promise((resolve) => (answer = resolve))),
    })
    await until(() => expect(sent(call)).toBe(1))
    // The order matters: the account has the new card and the payment is used up before the reply
    // goes out, so whatever the page does on hearing it meets the final state.
    return { router, answer: () => ((account = withCard(cards.new)), (isTaken = true), answer({})) }
  }

  it('counts when its answer comes late', async () => {
    const { router, answer } = await comeBack('/subscription-plans')
    await vi.advanceTimersByTimeAsync(15_000)
    await shows(unconfirmed)
    // Until the answer comes, the old card is still the one to show.
    await shows('1111')
    answer()
    await shows('4242')
    expect(text()).not.toContain(unconfirmed)
    // The payment has left the address, so a reload can't send it a second time.
    expect(router.currentRoute.value.fullPath).toBe('/subscription-plans')
  })

  it('holds no member who goes on to order, and is there when they come back', async () => {
    const { router, answer } = await comeBack('/switch-payment-method')
    await router.push('/')
    answer()
    await vi.advanceTimersByTimeAsync(1000)
    // The late answer must not pull the member back from where they have gone.
    expect(router.currentRoute.value.path).toBe('/')
    router.back()
    await shows('4242')
    // Sending the payment again would be refused now, and the page must not take that for a card
    // that wasn't saved.
    expect(text()).not.toContain('Vi har ikke gemt')
    expect(router.currentRoute.value.fullPath).toBe('/subscription-plans')
  })
})

it('leads a newcomer back to their plan whose registration takes longer than its page waits', async () => {
  const { store, router } = await open('/initialize-subscription')
  // The login ends while the page is open, and the page itself has to notice.
  store.commit('REMOVE_USER_IDP_TOKEN')
  await until(() => expect(router.currentRoute.value.fullPath).toBe('/check-email?flow=subscription'))
  // The place to return to is kept in the history's state, so the address shows nothing but the
  // flow.
  expect(router.options.history.state).toMatchObject({ returnTo: '/initialize-subscription' })
})

it('opens the payment page of a slow billing service late, and only once', async () => {
  // A customer with points who has never had a membership: the details are removed altogether, not
  // left with an empty status.
  account = { ...accountWith(''), subscriptionDetails: undefined }
  const call = 'post /subscriptions/initialize'
  // Keeps the test in its document, and records which pages would have been opened.
  const opened = vi.spyOn(window.location, 'replace').mockImplementation(() => {})
  let answer = (_reply: unknown) => {}
  const { router, sent } = await open('/initialize-subscription', {
    'get /subscriptions/exists': { userIsSubscriptionCustomer: false, isCorvanePointsMember: true },
    [call]: () => new Promise((resolve) => (answer = resolve)),
  })
  await until(() => expect(sent(call)).toBe(1))
  // Longer than the page waits, after which the member goes back and chooses the plan again.
  await vi.advanceTimersByTimeAsync(20_000)
  await router.push('/subscription-plans')
  await press('VÆLG')
  await shows('Indlæser')
  // Gives a second request time to go out, if the new choice were to send one.
  await vi.advanceTimersByTimeAsync(1000)
  answer({ paymentDetails: { hostedPaymentPageUrl: 'https://pay.example/' } })
  // The answer to the first request serves the second choice, and it opens the payment page once.
  await until(() => expect(opened.mock.calls).toEqual([['https://pay.example/']]))
  expect(sent(call)).toBe(1)
})

it.each([
  ['a first try', false, 'Du har ikke betalt noget'],
  ['a try while another payment may be at the bank', true, 'Har du betalt, begynder dit medlemskab'],
])('says what is known of the money when a start fails: %s', async (_, hasTried, told) => {
  // A draft is the trace of an earlier try, whose payment may still be on its way.
  account = hasTried ? accountWith('draft') : { ...accountWith(''), subscriptionDetails: undefined }
  await open('/initialize-subscription', {
    'get /subscriptions/exists': { userIsSubscriptionCustomer: hasTried, isCorvanePointsMember: true },
    'post /subscriptions/set-provider': refuse(500),
  })
  // After a first try it is certain that nothing was paid. With a draft that can't be known, so
  // the words only say what follows if it was.
  await shows(`Vi kunne ikke starte dit medlemskab. ${told}`)
})
