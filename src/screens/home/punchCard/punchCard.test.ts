/*
 * Checks that a full punch card is exchanged for one gift, even if answers get lost, pages are
 * left, or other tabs, devices and customers interfere. `openCard` runs `usePunchCard` against a
 * fake store, with `server` in place of the remote services. `steps` records redemptions and store
 * actions in the order in which they happen. `localStorage` is cleared only between tests, so a
 * second `openCard` within a test acts as a later visit that finds what the earlier one
 * remembered.
 */
import { flushPromises } from '@vue/test-utils'
import { AxiosError } from 'axios'
import { beforeEach, expect, it, vi } from 'vitest'
import { effectScope } from 'vue'
import { startAfresh } from '@/store/startAfresh'
import { collectWaitingGifts, endOrderedGifts, keepGift } from '@/store/waitingGifts'
import { fakeStore } from '../../../../tests/fakeStore'
import { usePunchCard } from './usePunchCard'

vi.hoisted(() => void (window.TENANT_ID = 6))
const steps: string[] = []
/**
 * One object stands behind three mocked services, so a test can change any answer in one place. It
 * is hoisted because the `vi.mock` factories need it before ordinary constants exist.
 */
const server = vi.hoisted(() => ({
  redeemGift: vi.fn(),
  findPunchesForUser: vi.fn(),
  findTempOrder: vi.fn(),
  createTempOrder: vi.fn(),
  getOrdersOfLastYear: vi.fn(),
}))
vi.mock('@/services/customer/punchCards', () => ({
  punchCardService: {
    ...server,
    findAll: async () => [
      { id: 'card', tenantId: 6, numberOfPunchesRequiredForGift: 6, gifts: [{ giftId: 'gift' }] },
    ],
  },
}))
vi.mock('@/services/repositories', () => ({ orderRepository: server, appUserRepository: server }))
vi.mock('@/store/orderDomain', () => ({ loadOrderDomain: async () => undefined }))
vi.mock('@/boot/reload', () => ({ reloadWhenReachable: vi.fn() }))
vi.mock('@/providers/LoggerProvider', () => ({ logEvent: async () => undefined }))

/** A simple version of the browser's `navigator.locks`. */
function oneAfterTheOther() {
  let last: Promise<unknown> = Promise.resolve()
  // Each request is chained to the one before, whatever its lock name, so two pieces of work can't
  // overlap. A rejection would also skip the work queued behind it, so this suits only work that
  // succeeds.
  return { request: (_name: string, work: () => Promise<unknown>) => (last = last.then(work)) }
}

const punches = (count: number, punchCardRuleId = 'card') => Array(count).fill({ punchCardRuleId })
const gift = {
  id: 'gift',
  options: { isPrize: { fromPunchCard: true }, expiration: 9e6 },
  groups: [],
  configurations: [],
}

/**
 * If `collected` is undefined, the stars could not be read. `getters` replaces single defaults,
 * for example to sign in another customer.
 */
async function openCard(collected: object[] | undefined, getters: object = {}) {
  const store = fakeStore({
    userLoggedIn: true,
    signedInCustomer: 'anna',
    cartProducts: [],
    selections: [],
    sentOrders: [],
    productCatalog: {
      getProduct: (id: string) => {
        // Lets a basket hold a product that the catalog doesn't know, such as 'old' in the first
        // test.
        if (id !== 'gift') throw new Error('unknown')
        return gift
      },
    },
    ...getters,
  })
  store.dispatch.mockImplementation(async (type) => void steps.push(type))
  server.findPunchesForUser.mockResolvedValue(collected)
  // The scope gives the composable an owner for its effects, as there is no component here.
  const card = effectScope().run(usePunchCard)!
  await card.loadPunchCardRules()
  return { card, store }
}

beforeEach(() => {
  localStorage.clear()
  // Emptied in place, because the mocks hold on to this same array.
  steps.length = 0
  server.findTempOrder.mockReset().mockResolvedValue({ data: {} })
  server.createTempOrder.mockReset().mockResolvedValue(undefined)
  server.getOrdersOfLastYear.mockReset().mockResolvedValue({ data: [] })
  // `push` returns the new length, so the status is just a small number here. What counts is that
  // 'redeem' is noted at the moment of the call.
  server.redeemGift.mockReset().mockImplementation(async () => ({ status: steps.push('redeem') }))
})

it('counts the stars of its own card, up to a full one', async () => {
  // The three punches of the other rule don't count, which leaves four stars and two empty places
  // out of six.
  const { card } = await openCard([...punches(4), ...punches(3, 'other')])
  expect([card.stampedPunches, card.emptyPunches, card.giftInBasket]).toEqual([4, 2, false])
  // Eight punches are capped at six, so the empty places are 0 and not -2. The gift is found
  // although an unknown product comes before it.
  const full = await openCard(punches(8), { cartProducts: [{ productId: 'old' }, { productId: 'gift' }] })
  expect([full.card.stampedPunches, full.card.emptyPunches, full.card.giftInBasket]).toEqual([6, 0, true])
})

it('spends the card before there is a gift, and once for two taps', async () => {
  const { card } = await openCard(punches(6))
  // The second tap comes before the first has been answered.
  await Promise.all([card.addGiftToBasket(), card.addGiftToBasket()])
  expect(steps).toEqual(['redeem', 'ADD_PRODUCT_SELECTION_TO_CART'])
  expect(card.isGiftDialogOpen).toBe(true)
  expect(server.createTempOrder.mock.calls[0]?.[0].auxiliaryProductSelection).toMatchObject([
    { productId: 'gift', quantity: 1, forceNewInCart: true },
  ])
})

// Marked as reported, as the request layer does.
const failed = (response?: object) =>
  Object.assign(new AxiosError('', undefined, undefined, undefined, response as never), { isLogged: true })
const refused = failed({ status: 400 })
/**
 * An error without a response leaves open whether the server has carried out the request.
 */
const silence = failed()
const isGiven = ['ADD_PRODUCT_SELECTION_TO_CART']
it.each([
  ['refused, with all stars left', refused, 6, []],
  // Browsers repeat a request by themselves when the connection breaks, and the server refuses the second one.
  ['refused at its second sending, and its stars are gone', refused, 0, isGiven],
  ['not answered, with all stars left', silence, 6, []],
  ['not answered, and its stars are gone', silence, 0, isGiven],
])('gives a gift only for a card that is spent: %s', async (_, failure, left, expected) => {
  const { card } = await openCard(punches(6))
  server.redeemGift.mockImplementation(async () => {
    // The stars change together with the failure, so reading them again settles the matter: 0 is
    // less than the 6 remembered, so the card was spent, while 6 means that it was not.
    server.findPunchesForUser.mockResolvedValue(punches(left))
    throw failure
  })
  await card.addGiftToBasket()
  await flushPromises()
  expect([steps, card.isGiftDialogOpen]).toEqual([expected, expected.length > 0])
  // The gift is stored on the server as often as it is put in the basket: once or not at all.
  expect(server.createTempOrder).toHaveBeenCalledTimes(expected.length)
})

it('gives no second gift for a card that another device has spent since the page was opened', async () => {
  const { card } = await openCard(punches(6))
  // The page still shows six stars. They must be read again before the exchange, so not even
  // 'redeem' is recorded, and the card then shows six empty places.
  server.findPunchesForUser.mockResolvedValue([])
  await card.addGiftToBasket()
  expect([steps, card.emptyPunches, card.isRedeeming]).toEqual([[], 6, false])
})

it('gives one gift for two tabs in which the card is spent at once', async () => {
  // Both tabs load the full card before either of them exchanges it.
  const [first, second] = [await openCard(punches(6)), await openCard(punches(6))]
  server.redeemGift.mockImplementation(async () => {
    server.findPunchesForUser.mockResolvedValue([])
    return { status: steps.push('redeem') }
  })
  // With the lock, the second tab does its work only after the first has emptied the card.
  vi.stubGlobal('navigator', { locks: oneAfterTheOther() })
  await Promise.all([first.card.addGiftToBasket(), second.card.addGiftToBasket()])
  vi.unstubAllGlobals()
  expect(steps).toEqual(['redeem', ...isGiven])
})

const ordered = (createdAt: string) => ({ data: [{ createdAt, productSelections: [{ productId: 'gift' }] }] })
it.each<[string, [stars: object[] | undefined, customer: string][], string[]]>([
  [
    'gives the gift on the next visit, once',
    [
      [punches(0), 'anna'],
      [punches(0), 'anna'],
    ],
    isGiven,
  ],
  ['gives none while nobody can read the stars', [[undefined, 'anna']], []],
  [
    'gives none to another customer, and keeps the first one’s',
    [
      [[], 'bo'],
      [[], 'anna'],
    ],
    isGiven,
  ],
  [
    'gives none for stars that were still there later',
    [
      [punches(6), 'anna'],
      [[], 'anna'],
    ],
    [],
  ],
])('after a page that was left before the card was answered, %s', async (_name, visits, expected) => {
  // Only the date is faked. Real timers keep `flushPromises` working.
  vi.useFakeTimers({ toFake: ['Date'] })
  const { card } = await openCard(punches(6))
  // The request stays open for good, so only the remembered redemption can tell the later visits
  // about it.
  server.redeemGift.mockReturnValue(new Promise(() => undefined))
  void card.addGiftToBasket()
  await flushPromises()
  // One day later, far beyond the five minutes of `longestWorkMs`. Six stars then end the
  // redemption, so a later visit with none gives nothing. If the first visit already finds none,
  // `isSpent` compares the stars before the age, and the gift is still given.
  vi.setSystemTime(Date.now() + 86_400_000)
  for (const [stars, signedInCustomer] of visits) await openCard(stars, { signedInCustomer })
  vi.useRealTimers()
  expect(steps).toEqual(expected)
})

it.each([
  [
    'the card was exchanged without an answer',
    () => server.redeemGift.mockReturnValue(new Promise(() => {})),
  ],
  ['the gift could not be stored', () => server.createTempOrder.mockRejectedValueOnce(silence)],
])('gives the gift at its customer’s next login, though %s before they signed out', async (_, fail) => {
  // Makes the server remember: what is stored here is what the next `findTempOrder` returns.
  server.createTempOrder.mockImplementation(
    async (data) => void server.findTempOrder.mockResolvedValue({ data }),
  )
  const { card } = await openCard(punches(6))
  // Set only after the card has been opened, so that the failure hits the exchange and not the
  // loading.
  fail()
  void card.addGiftToBasket()
  await flushPromises()
  await startAfresh({ replace: vi.fn() } as never)
  const comeBack = async (signedInCustomer: string) => {
    // Only the actions of this login may count, not those from before it.
    steps.length = 0
    await openCard([], { signedInCustomer })
    await collectWaitingGifts()
    // The gift can return by either route: from the remembered redemption in `openCard`, or from
    // the stored gifts in `collectWaitingGifts`. The two dispatch different actions, which share
    // this prefix.
    return steps.some((step) => step.startsWith('ADD_'))
  }
  // The other customer comes first, which also shows that this visit doesn't use up the gift.
  expect([await comeBack('bo'), await comeBack('anna')]).toEqual([false, true])
})

it('gives no second gift when another device has spent the card, and its gift was ordered', async () => {
  const { card } = await openCard(punches(6))
  server.redeemGift.mockRejectedValue(failed({ status: 500 }))
  await card.addGiftToBasket()
  // The order is dated one second ahead, hence after the redemption began. The missing stars alone
  // would earn a gift, but `isGiftOrdered` finds it in this order.
  server.getOrdersOfLastYear.mockResolvedValue(ordered(new Date(Date.now() + 1000).toISOString()))
  await openCard([])
  expect(steps).toEqual([])
})

it('leaves the gift to its customer when another one has signed in before the answer', async () => {
  const { card, store } = await openCard(punches(6))
  server.redeemGift.mockImplementation(async () => {
    // The customer changes while the request is under way, so the answer arrives in the wrong
    // basket's session.
    store.getters.signedInCustomer = 'bo'
    return { status: 200 }
  })
  await card.addGiftToBasket()
  expect(steps).toEqual([])
  // Signs the first customer in again, whose redemption is still remembered.
  await openCard([])
  expect(steps).toEqual(isGiven)
})

it('keeps a gift beside those that wait already, on the next visit when nobody can say which', async () => {
  const waiting = { productSelectionId: 'won' }
  const added = { productSelectionId: 'new' }
  fakeStore({ userLoggedIn: true, selections: [], sentOrders: [] })
  // While the waiting gifts can't be read, storing the new one would overwrite them. So `keepGift`
  // must reject without writing.
  server.findTempOrder.mockRejectedValueOnce(silence)
  await expect(keepGift(added as never)).rejects.toBe(silence)
  expect(server.createTempOrder).not.toHaveBeenCalled()
  server.findTempOrder.mockResolvedValue({ data: { auxiliaryProductSelection: waiting } })
  await collectWaitingGifts()
  // The second call must not store the gift again: one write with both gifts is expected.
  await collectWaitingGifts()
  const kept = server.createTempOrder.mock.calls.map(([order]) => order.auxiliaryProductSelection)
  expect(kept).toEqual([[waiting, added]])
})

it('brings waiting gifts back once, and ends those that were ordered', async () => {
  const waiting = (productSelectionId: string, inMs: number) => ({
    productSelectionId,
    productId: 'gift',
    expiration: { expirationTime: Date.now() + inMs },
  })
  // One gift is already in the basket, one has expired, and only the third may be added.
  const gifts = [waiting('here', 9e6), waiting('late', -1), waiting('new', 9e6)]
  server.findTempOrder.mockResolvedValue({ data: { auxiliaryProductSelection: gifts } })
  const { dispatch } = fakeStore({ userLoggedIn: true, selections: [gifts[0]], sentOrders: [] })
  await collectWaitingGifts()
  expect(dispatch.mock.calls).toEqual([['ADD_TO_CART_SINGLE_ITEM', gifts[2]]])

  await endOrderedGifts([gifts[2]] as never)
  await flushPromises()
  // Only the ordered gift is taken off the list. The other two are written back, even the expired
  // one.
  expect(server.createTempOrder.mock.calls[0]?.[0].auxiliaryProductSelection).toEqual(gifts.slice(0, 2))
})

it.each([
  ['', async () => undefined],
  [', though they have pressed "Log out" since', () => startAfresh({ replace: vi.fn() } as never)],
])('brings no gift back that was ordered after its customer had been signed out%s', async (_, leave) => {
  const gift = {
    productSelectionId: 'eaten',
    productId: 'gift',
    expiration: { expirationTime: Date.now() + 9e6 },
  }
  fakeStore({ userLoggedIn: false })
  // Nobody is signed in, so the end of the gift has to be remembered on the device until the next
  // login, even through `startAfresh`. That login then empties the server's list instead of
  // filling the basket.
  await endOrderedGifts([gift] as never)
  await leave()
  server.findTempOrder.mockResolvedValue({ data: { auxiliaryProductSelection: gift } })
  const { dispatch } = fakeStore({ userLoggedIn: true, selections: [], sentOrders: [] })
  await collectWaitingGifts()
  await flushPromises()
  expect(dispatch).not.toHaveBeenCalled()
  expect(server.createTempOrder.mock.calls[0]?.[0].auxiliaryProductSelection).toEqual([])
})
