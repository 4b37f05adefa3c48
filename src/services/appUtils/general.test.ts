/*
 * Checks small helpers for asynchronous work, records, sessions, texts, allowed origins and the
 * native app. The asynchronous group runs on fake timers, so a pause ends only when a test
 * advances the clock. The native group puts a fake shell on `window.Capacitor` before each test
 * and deletes it afterwards; its plugins are mocks that record what the helpers pass on.
 */
import { afterEach, beforeEach, describe, expect, it, test, vi } from 'vitest'
import { delay, forEachAsync, retry } from './asynchronous'
import { addQueryString, formatCurrency, hexToRGB, translateUnit } from './formatting'
import { isDomainMatch } from '../origins'
import { pushNotificationSubscription, subscribeToUniversalLinks } from './links'
import { escapeRegExp, isObjectOrArray, mapObject } from './records'
import { flowSetting, getActiveVersion, getSessionKey } from './session'

describe('asynchronous work', () => {
  beforeEach(() => void vi.useFakeTimers())
  afterEach(() => void vi.useRealTimers())

  it('is tried again after a pause, four times at most, and not after silence', async () => {
    // The two queued rejections are used up first, and the third call answers with its argument.
    // 200 ms of fake time have to cover both pauses.
    const operation = vi
      .fn(async (value: number) => value)
      .mockRejectedValueOnce('a')
      .mockRejectedValueOnce('b')
    const answer = retry(operation)(7)
    await vi.advanceTimersByTimeAsync(200)
    expect(await answer).toBe(7)

    const failing = vi.fn().mockRejectedValue(new Error('no'))
    // The expectation is attached before the clock moves. Otherwise the promise would reject with
    // no handler in place, and Vitest would report an unhandled rejection.
    const failure = expect(retry(failing)()).rejects.toThrow('no')
    await vi.runAllTimersAsync()
    await failure
    // The first try is included in the four calls.
    expect(failing).toHaveBeenCalledTimes(4)

    // Rejects after a fake minute. Unlike the quick failures above, it must not lead to a second
    // call.
    const silent = vi.fn(() => delay(60_000, new Error('silence'), true))
    const silence = expect(retry(silent)()).rejects.toThrow('silence')
    await vi.runAllTimersAsync()
    await silence
    expect(silent).toHaveBeenCalledOnce()
  })

  it('is delayed, and rejected only on demand', async () => {
    // The text 'yes' is truthy and still fulfils the promise: only the value true rejects it.
    const answers = Promise.allSettled([delay(10, 1), delay(10, 2, 'yes'), delay(10, 3, true)])
    await vi.runAllTimersAsync()
    expect((await answers).map(({ status }) => status)).toEqual(['fulfilled', 'fulfilled', 'rejected'])
  })

  it('goes through a list one by one', async () => {
    const steps: string[] = []
    // Not awaited here, because the inner delays wait for the fake clock. If the entries
    // overlapped, 'start 2' would come before 'end 1'.
    const walk = forEachAsync([1, 2], async (entry) => {
      steps.push(`start ${entry}`)
      await delay(10)
      steps.push(`end ${entry}`)
    })
    await vi.runAllTimersAsync()
    await walk
    expect(steps).toEqual(['start 1', 'end 1', 'start 2', 'end 2'])
  })
})

test('records', () => {
  // For each listed key the value that isn't 0 wins, whichever object holds it. The key c is
  // dropped because it isn't listed.
  expect(mapObject({ a: 1, b: 0, c: 3 }, { a: 0, b: 2 }, ['a', 'b'])).toEqual({ a: 1, b: 2 })
  const cycle: Record<string, unknown> = {}
  cycle.self = cycle
  expect([[], {}, new Error('x')].every(isObjectOrArray)).toBe(true)
  // An object that contains itself can't be written as JSON and is turned down, although a plain
  // object and an Error pass.
  expect(['{}', 1, null, undefined, () => 1, cycle].some(isObjectOrArray)).toBe(false)
  // Without escaping, the backslash at the end would turn the closing `$` into a literal
  // character, and `[b]` would be a character class.
  expect(new RegExp(`^${escapeRegExp('a.*[b]\\')}$`).test('a.*[b]\\')).toBe(true)
})

test('session', () => {
  flowSetting.set('admin')
  expect([flowSetting.isFlow('admin'), flowSetting.isFlow('shop')]).toEqual([true, false])
  flowSetting.remove()
  expect(flowSetting.get()).toBeUndefined()
  // The device's id is the key, unless it is 'unknown', empty or missing; then the first argument
  // is.
  expect(
    [{ uuid: 'device' }, { uuid: 'unknown' }, { uuid: '' }, null].map((data) => getSessionKey('trace', data)),
  ).toEqual(['device', 'trace', 'trace', 'trace'])
  // Two versions are active, and the first in the list counts. With no active version or no list
  // the answer is 1, not the id of some inactive version.
  const versions = [{ id: 4 }, { id: 7, isActive: true }, { id: 9, isActive: true }]
  expect([getActiveVersion(versions), getActiveVersion([{ id: 4 }]), getActiveVersion()]).toEqual([7, 1, 1])
})

test('small texts', () => {
  // The sum is 0.30000000000000004 in floating point and has to be rounded. A second amount is
  // added to the first: 100 + 25 gives 125,00.
  expect([formatCurrency(0.1 + 0.2), formatCurrency(100, 25), formatCurrency(-5)]).toEqual([
    '0,30',
    '125,00',
    '-5,00',
  ])
  // Zero takes the plural, as in Danish; 'stk' has no other form.
  expect([translateUnit('kuvert', 1), translateUnit('kuvert', 0), translateUnit('stk', 2)]).toEqual([
    'kuvert',
    'kuverter',
    'stk',
  ])
  expect([addQueryString('/x', { d: '3x2' }), addQueryString('/x')]).toEqual(['/x?d=3x2', '/x'])
  // The pairs ff, 80 and 00 give 255, 128 and 0. The leading # is optional and the opacity
  // defaults to 1; a wrong length or a digit that isn't hexadecimal gives null.
  expect([hexToRGB('#ff8000', 0.9), hexToRGB('123456'), hexToRGB('#12345'), hexToRGB('#12zz56')]).toEqual([
    'rgba(255, 128, 0, 0.9)',
    'rgba(18, 52, 86, 1)',
    null,
    null,
  ])
})

test('origins that are let in', () => {
  // Entries are separated by semicolons. The path of an entry plays no part in the comparison, but
  // its port does.
  const allowed = 'https://a.dk/back;https://b.dk:81'
  expect(isDomainMatch(allowed, 'https://a.dk')).toBe(true)
  expect(isDomainMatch(allowed, 'https://b.dk:81')).toBe(true)
  // They differ from the entries in port, in scheme and in host. The third merely ends with an
  // allowed host, so comparing the ends of the texts would not do.
  const others = ['https://b.dk', 'http://a.dk', 'https://evil-a.dk', '']
  expect(others.some((origin) => isDomainMatch(allowed, origin))).toBe(false)
  // The list ';' consists of two empty entries, which must not match an empty origin.
  expect([undefined, '', ';'].some((list) => isDomainMatch(list, ''))).toBe(false)
})

describe('in the native app', () => {
  const subscribeTo = vi.fn(async () => ({ message: 'done' }))
  const unsubscribeFrom = vi.fn(async () => ({ message: 'done' }))
  let open: (event: { url?: string }) => void

  beforeEach(() => {
    vi.spyOn(console, 'info').mockImplementation(() => {})
    window.Capacitor = {
      isNativePlatform: () => true,
      getPlatform: () => 'ios',
      Plugins: {
        FCM: { subscribeTo, unsubscribeFrom },
        App: { addListener: (_event, listener) => ((open = listener), { remove() {} }) },
      },
    }
  })
  afterEach(() => void delete window.Capacitor)

  it('only the value true ends a push topic', () => {
    pushNotificationSubscription({ topic: 'a', unsubscribe: 'true' })
    pushNotificationSubscription({ topic: 'b', unsubscribe: true })
    // The promises aren't awaited, so both calls have to reach the plugin synchronously.
    expect(subscribeTo.mock.calls).toEqual([[{ topic: 'a' }]])
    expect(unsubscribeFrom.mock.calls).toEqual([[{ topic: 'b' }]])
  })

  it('addresses that open the app lead to their path', () => {
    const push = vi.fn()
    const onOpen = vi.fn()
    // Has to come before the first `open`, which gets its value when the helper adds its listener.
    subscribeToUniversalLinks({ push }, onOpen)
    open({})
    open({ url: 'https://a.dk' })
    open({ url: 'https://a.dk/shop-selection?selectedShopId=5&x=1&x=2#y' })
    // An event without an address is dropped before the callback. An address without a path
    // reaches the callback but not the router. Of the two values of x the first is kept, and the
    // fragment is left out.
    expect(onOpen.mock.calls.map(([, path]) => path)).toEqual(['', '/shop-selection'])
    expect(push.mock.calls).toEqual([[{ path: '/shop-selection', query: { selectedShopId: '5', x: '1' } }]])
  })
})
