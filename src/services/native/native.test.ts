/*
 * Runs `nativeShell` against an imitated bridge: loaded but not native, native with some plugins
 * lacking, and asked to open different addresses. `enterShell` must come first in each test, as it
 * sets the globals that are read anew at every call; they are deleted after each test.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { nativeShell } from '.'
import type { CordovaBridge, ShellPlugins } from './bridge'

const remove = vi.fn()
/**
 * `Share` and `SplashScreen` are left out, which lets the tests call functions whose plugin is
 * absent.
 */
const plugins = {
  PushNotifications: {
    checkPermissions: async () => ({ receive: 'prompt' }),
    addListener: vi.fn(() => Promise.resolve({ remove })),
  },
  Idfa: { getInfo: async () => ({ isAdTrackingLimited: false }) },
} as unknown as Partial<ShellPlugins>

const openWindow = vi.fn(() => ({ addEventListener: vi.fn(), close: vi.fn() }))
const enterShell = (isNative: boolean) => {
  window.Capacitor = {
    isNativePlatform: () => isNative,
    getPlatform: () => 'android',
    Plugins: plugins as NativeBridge['Plugins'],
  }
  // With `InAppBrowser` present, `onReady` queues its handler at once instead of waiting for the
  // "deviceready" event.
  window.cordova = { InAppBrowser: { open: openWindow } } as CordovaBridge
}

// Clears only the recorded calls; the window that it returns stays the same kind. Without this,
// calls from one test would count in the next.
beforeEach(() => openWindow.mockClear())
afterEach(() => {
  delete window.Capacitor
  delete window.cordova
})

test('nothing happens outside the native app, even where its bridge is loaded', async () => {
  enterShell(false)
  const ready = vi.fn()
  nativeShell.onReady(ready)
  const stop = await nativeShell.push.onReceived(vi.fn())
  // Even without a subscription a function comes back, and calling it does nothing.
  stop()
  await nativeShell.splashScreen.hide()
  expect(nativeShell.platform()).toBe('web')
  expect(await nativeShell.push.checkPermission()).toBeUndefined()
  expect(nativeShell.browser.open('https://a.dk')).toBeUndefined()
  expect(nativeShell.browser.openInSystem('https://a.dk')).toBe(false)
  // No answer counts as limited: undefined differs from false, so the result is true.
  expect(await nativeShell.tracking.isLimited()).toBe(true)
  expect(ready).not.toHaveBeenCalled()
  expect(openWindow).not.toHaveBeenCalled()
})

test('the shell answers, and a plugin that it lacks is passed over', async () => {
  enterShell(true)
  const ready = vi.fn()
  nativeShell.onReady(ready)
  const stop = await nativeShell.push.onReceived(vi.fn())
  stop()
  expect(remove).toHaveBeenCalledTimes(1)
  // The handler was queued as a microtask, so it has run by the time the awaits above are over.
  expect(ready).toHaveBeenCalledTimes(1)
  expect(nativeShell.platform()).toBe('android')
  expect(await nativeShell.push.checkPermission()).toBe('prompt')
  expect(await nativeShell.tracking.isLimited()).toBe(false)
  await expect(nativeShell.share('x')).resolves.toBeUndefined()
})

test('the in-app browser opens web addresses only', () => {
  enterShell(true)
  // This address has a scheme but not http or https, so it is turned down before the shell is
  // called.
  expect(nativeShell.browser.open('javascript:alert(1)')).toBeUndefined()
  expect(openWindow).not.toHaveBeenCalled()
  expect(nativeShell.browser.open('https://a.dk', 'toolbar=yes')).toBeDefined()
  expect(openWindow).toHaveBeenCalledWith('https://a.dk', '_blank', 'toolbar=yes')
})
