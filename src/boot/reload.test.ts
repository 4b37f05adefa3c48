import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { watchStart } from './reload'

const buttonIsShown = () => !document.getElementById('reloadAppWrapper')!.hidden

beforeEach(() => {
  vi.useFakeTimers()
  delete window.APP_INITIALIZED
  document.body.innerHTML = '<div id="reloadAppWrapper" hidden></div>'
})
afterEach(() => vi.useRealTimers())

it.each([
  ['mobileBrowser', 5_000, false],
  [undefined, 5_000, false],
  ['kiosk', 60_000, true],
])('offers a reload in %s after %i ms', (channel, wait, reloads) => {
  const reload = vi.fn()
  watchStart(channel, reload)
  vi.advanceTimersByTime(wait - 1)
  expect(buttonIsShown()).toBe(false)
  vi.advanceTimersByTime(1)
  expect(buttonIsShown()).toBe(true)
  expect(reload).toHaveBeenCalledTimes(reloads ? 1 : 0)
})

it('leaves a started application alone', () => {
  watchStart('mobileBrowser')
  window.APP_INITIALIZED = true
  vi.advanceTimersByTime(60_000)
  expect(buttonIsShown()).toBe(false)
})
