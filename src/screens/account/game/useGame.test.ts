/*
 * Checks how the game composable reacts to window messages and which address it gives the game.
 * play() mounts a bare component around useGame with a fake store, and say() dispatches a message
 * event as the game's frame would send it. The outcome is read from three places: the basket
 * dispatches of the fake store, the router's push and the error reports. The mocks are shared by
 * the tests of the module, so their calls are cleared before each one.
 */
import { mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { defineComponent, h, ref } from 'vue'
import { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import { keepGift } from '@/store/waitingGifts'
import { fakeStore } from '../../../../tests/fakeStore'
import { gameAddress, useGame } from './useGame'

const push = vi.hoisted(() => vi.fn())
const report = vi.hoisted(() => vi.fn())
// Hoisted, so that the tenant is set before the imported modules are evaluated.
vi.hoisted(() => void (window.TENANT_ID = 6))
vi.mock('vue-router', () => ({ useRouter: () => ({ push, replace: vi.fn() }) }))
vi.mock('@/services/logger', () => ({ clientErrorLogger: { postErrorToServer: report } }))
vi.mock('@/providers/LoggerProvider', () => ({ logEvent: vi.fn(async () => undefined) }))
vi.mock('@/store/waitingGifts', () => ({ keepGift: vi.fn(async () => undefined) }))
// mockClear forgets the calls but keeps the implementations. keepGift must go on returning a
// promise, as useGame calls catch on its result.
beforeEach(() => [push, report, vi.mocked(keepGift)].forEach((mock) => mock.mockClear()))

/**
 * The one product is inactive, so a prize is found here only if the lookup also accepts products
 * that are not for sale.
 */
const productCatalog = new ProductCatalog({
  products: [{ id: 'prize', name: 'Fries', isActive: false, price: 0, unit: 'stk.' }],
  categories: [],
  pickupTimeZone: 'Europe/Copenhagen',
  currentDate: '2026-03-10',
})

function play() {
  const gameUrl = 'https://game.example/box?lang=da'
  const fake = fakeStore({ productCatalog, tenantSettings: { gameSettings: { gameUrl } } })
  // The test window plays the part of the game's window, so a message with the source window
  // passes the check of the sender.
  const frame = ref({ contentWindow: window } as unknown as HTMLIFrameElement)
  const page = mount(defineComponent({ setup: () => (useGame(frame), () => h('div')) }))
  const say = async (message: unknown, from: Partial<MessageEventInit> = {}) => {
    // A string is sent as it stands, which lets a test send something that is not JSON.
    const data = typeof message === 'string' ? message : JSON.stringify(message)
    const event = { data, source: window, origin: 'https://game.example', ...from }
    window.dispatchEvent(new MessageEvent('message', event))
    // The listener works asynchronously and nobody can await it. A timer runs after the pending
    // promise steps, so the prize has been handled when say() resolves.
    await new Promise((resolve) => setTimeout(resolve))
  }
  const prizes = () => fake.dispatch.mock.calls.filter(([type]) => type === 'ADD_PRODUCT_SELECTION_TO_CART')
  return { say, prizes, page }
}
const won = (value: string, winner = true) => ({
  type: 'leadfamly-campaign',
  action: 'game-state',
  data: { winner, bulkPrize: { value } },
})

it('puts a prize into the basket, also one that is not for sale, and keeps it on the server', async () => {
  const { say, prizes, page } = play()
  await say(won('prize'))
  expect(prizes()).toMatchObject([
    [expect.anything(), { productId: 'prize', quantity: 1, forceNewInCart: true, addedByGame: true }],
  ])
  expect(keepGift).toHaveBeenCalledTimes(1)
  await say({ type: 'leadfamly-campaign', action: 'close-game' })
  expect(push).toHaveBeenCalledWith('/')
  page.unmount()
  // After unmounting, the listener must be gone: the count stays at the one prize from before.
  await say(won('prize'))
  expect(prizes()).toHaveLength(1)
})

// The number at the end of a row is how many errors are reported. Foreign senders, other services
// and lost games are normal and stay silent, while a wrong origin, an unknown prize or broken JSON
// is reported.
it.each<[string, unknown, Partial<MessageEventInit>, number]>([
  ['another window', won('prize'), { source: null }, 0],
  ['another page in the frame', won('prize'), { origin: 'https://evil.example' }, 1],
  ['another service', { ...won('prize'), type: 'webpack' }, {}, 0],
  ['a game that was lost', won('prize', false), {}, 0],
  ['a prize that nobody knows', won('car'), {}, 1],
  ['no message at all', 'hello', {}, 1],
])('takes nothing from %s', async (_, message, from, reports) => {
  const { say, prizes, page } = play()
  await say(message, from)
  expect([prizes().length, report.mock.calls.length]).toEqual([0, reports])
  page.unmount()
})

it('tells the game who plays', () => {
  // The existing lang parameter stays, and the id is encoded: its & becomes %26 and so can't start
  // a parameter of its own.
  expect(gameAddress('https://game.example/box?lang=da', 'a|1&x')).toBe(
    'https://game.example/box?lang=da&userId=a%7C1%26x',
  )
  expect([gameAddress('', 'a'), gameAddress('javascript:alert(1)', 'a')]).toEqual([undefined, undefined])
})
