/*
 * Runs the start watch and the reload loop on fake timers against a small copy of the page's
 * markup. `fetch` is replaced to play a server that is away and returns, and the tests count how
 * often the page is left. The async timer calls also let the promises between two timers settle.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { offerReload, watchStart, whenReachable } from './reload'

const buttonIsShown = () => !document.getElementById('reloadAppWrapper')!.hidden

beforeEach(() => {
  vi.useFakeTimers()
  // One test sets this flag, and left in place it would silence the watch in the others.
  delete window.APP_INITIALIZED
  document.body.innerHTML =
    '<div id="app"></div><div id="reloadAppWrapper" hidden><p id="reloadAppMessage"></p></div>'
})
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it.each([
  ['mobileBrowser', 5_000, false],
  [undefined, 5_000, false],
  ['kiosk', 60_000, true],
])(
  'offers a reload in %s after %i ms; a kiosk reloads once its line is back',
  async (channel, wait, reloads) => {
    const reload = vi.spyOn(window.location, 'reload').mockImplementation(() => {})
    // The kiosk asks at 60 s and fails, asks again at 65 s and succeeds, then sets no further
    // timer: one reload. The browsers never ask.
    const ask = vi.fn().mockRejectedValueOnce(new TypeError('offline')).mockResolvedValue({ ok: true })
    vi.stubGlobal('fetch', ask)
    watchStart(channel)
    vi.advanceTimersByTime(wait - 1)
    expect(buttonIsShown()).toBe(false)
    await vi.advanceTimersByTimeAsync(1)
    expect(buttonIsShown()).toBe(true)
    expect(reload).not.toHaveBeenCalled()
    await vi.advanceTimersByTimeAsync(60_000)
    expect(reload).toHaveBeenCalledTimes(reloads ? 1 : 0)
  },
)

it('shows the offer on phones whose splash screen still stands', () => {
  const hide = vi.fn()
  vi.stubGlobal('Capacitor', { Plugins: { SplashScreen: { hide } } })
  watchStart('mobileApp')
  vi.advanceTimersByTime(5_000)
  expect(hide).toHaveBeenCalledOnce()
})

it('calls a page that still loads slow, and only one that failed a failure', () => {
  const message = () => document.getElementById('reloadAppMessage')!.textContent
  watchStart('mobileBrowser')
  vi.advanceTimersByTime(5_000)
  expect(message()).toMatch('taking a long time')
  // The empty `#app` counts as nothing drawn, so the failure replaces the milder message.
  offerReload()
  expect(message()).toMatch('could not start')
  // The wrapper is already visible, so this second watch must not turn the message back to slow.
  watchStart('mobileBrowser')
  vi.advanceTimersByTime(5_000)
  expect(message()).toMatch('could not start')
})

it('leaves a started application alone', () => {
  watchStart('mobileBrowser')
  window.APP_INITIALIZED = true
  vi.advanceTimersByTime(60_000)
  expect(buttonIsShown()).toBe(false)
})

it('lets a customer finish what they began while the server was away', async () => {
  vi.stubGlobal('fetch', vi.fn().mockResolvedValueOnce({ ok: false }).mockResolvedValue({ ok: true }))
  const leave = vi.fn()
  let isFree = true
  void whenReachable(leave, () => isFree)
  // The first question fails at once, and the next try is due at 5 s, when the customer is already
  // busy.
  await vi.advanceTimersByTimeAsync(1_000)
  isFree = false
  await vi.advanceTimersByTimeAsync(60_000)
  expect(leave).not.toHaveBeenCalled()
  isFree = true
  // Tries are 5 s apart, so this span holds exactly one.
  await vi.advanceTimersByTimeAsync(5_000)
  expect(leave).toHaveBeenCalledOnce()
})
