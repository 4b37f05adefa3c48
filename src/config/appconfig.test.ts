/*
 * Loads the runtime context anew for each case, since it reads the window's globals and fixes most
 * of its values while its module is evaluated. Each test therefore sets globals, storage or
 * environment variables first and imports afterwards. The native app is imitated by a bridge
 * object with just the plugins that a test needs.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest'

/** Loads the runtime context as a page with these globals would. */
async function contextOf(globals: Partial<Window>) {
  // Has to come before the import; globals set later would not reach the values that are fixed at
  // load.
  Object.assign(window, globals)
  // Without the reset, the second import would return the module of the first, with its old
  // values.
  vi.resetModules()
  return (await import('./appconfig')).default
}

/**
 * A plugin that is not passed in is missing from the bridge.
 */
const shell = (platform: string, plugins: NativeBridge['Plugins'] = {}): NativeBridge => ({
  isNativePlatform: () => true,
  getPlatform: () => platform,
  Plugins: plugins,
})

beforeEach(() => localStorage.clear())
afterEach(() => {
  vi.unstubAllEnvs()
  // Removed rather than set to undefined, so that the next test starts from a page without them.
  for (const name of ['TENANT_ID', 'CHANNEL_ALIAS', 'LOADED_ENVIRONMENT', 'Capacitor'] as const)
    delete window[name]
})

// The same channel can lead to different templates: the kiosk is "gt3" for tenant 100 but the
// global default for tenant 2.
it.each([
  [100, 'mobileApp', 'gt2'],
  [100, 'kiosk', 'gt3'],
  [1, 'mobileBrowser', 'gtDemo'],
  [1, 'desktopBrowser', 'gt3'],
  [2, 'kiosk', 'defaultGlobalTemplate'],
  [3, undefined, 'defaultGlobalTemplate'],
  [6, undefined, 'gt2'],
])('tenant %i in channel %s has the template %s', async (TENANT_ID, CHANNEL_ALIAS, name) => {
  expect((await contextOf({ TENANT_ID, CHANNEL_ALIAS })).globalTemplateName).toBe(name)
})

it('takes the tenant’s own channel when the page has none', async () => {
  expect((await contextOf({ TENANT_ID: 6 })).channelAlias()).toBe('browser')
})

it('refuses an unknown channel, and forgets it so that the next load can start', async () => {
  localStorage.setItem('channel', 'tablet')
  window.history.replaceState(null, '', '/category/5?a=1&channelAlias=tablet')
  // The import itself rejects, because the context asks for the channel while it is being built.
  await expect(contextOf({ TENANT_ID: 100, CHANNEL_ALIAS: 'tablet' })).rejects.toMatchObject({
    errorCode: 'InvalidChannel tablet',
  })
  expect(localStorage.getItem('channel')).toBeNull()
  // Just channelAlias is taken out; the path and the other parameters stay.
  expect(window.location.href).toMatch(/\/category\/5\?a=1$/)
})

it('gives test keys and samples everything outside production', async () => {
  vi.stubEnv('VITE_RECAPTCHA_KEY', 'live')
  vi.stubEnv('VITE_RECAPTCHA_KEY_TEST', 'test')
  vi.stubEnv('VITE_MONITORING_HOST', 'apm.example')
  const test = await contextOf({ TENANT_ID: 100, LOADED_ENVIRONMENT: 't-env' })
  expect([test.isProdZone(), test.apmRumConfig.bm100?.transactionSampleRate]).toEqual([false, 1])
  expect(test.recaptcha.bm100?.['t-env']?.siteKey).toBe('test')
  // TENANT_ID is still 100 from the first load, as the globals are cleared after the test and not
  // between two loads.
  const live = await contextOf({ LOADED_ENVIRONMENT: 'p-env' })
  expect([live.isProdZone(), live.apmRumConfig.bm100?.transactionSampleRate]).toEqual([true, 0.05])
  expect(live.recaptcha.bm100?.['p-env']?.siteKey).toBe('live')
  // The live key is registered for "p-env" alone, although "q-env" belongs to the production zone
  // too.
  expect(live.recaptcha.bm100?.['q-env']).toBeUndefined()
})

describe('in the native app', () => {
  it('is in the environment of its backend, not of the shell’s own host', async () => {
    // The address of the backend decides, so the "a-env" in the global is ignored.
    vi.stubEnv('VITE_API_ORIGIN', 'https://t-api.example.com')
    const context = await contextOf({ Capacitor: shell('ios'), LOADED_ENVIRONMENT: 'a-env' })
    expect(context.loadedEnvironment()).toBe('t-env')
  })

  it('asks the shell for the app’s version once', async () => {
    const getInfo = vi.fn(async () => ({ version: '4.2.0' }))
    const context = await contextOf({ Capacitor: shell('android', { App: { getInfo } }) })
    expect([await context.getAppInfo(), await context.getAppInfo()]).toEqual([
      { version: '4.2.0' },
      { version: '4.2.0' },
    ])
    // The first call stores the answer in localStorage, and the second is served from there.
    expect(getInfo).toHaveBeenCalledTimes(1)
  })

  it('gives no position when the customer refuses', async () => {
    const Geolocation = {
      // "prompt" makes the code ask the customer; the "denied" that follows ends in null before
      // any position is requested.
      checkPermissions: async () => ({ location: 'prompt' }),
      requestPermissions: async () => ({ location: 'denied' }),
      getCurrentPosition: vi.fn(),
    }
    // The platform matters: permissions are checked on iOS and not on other platforms.
    const context = await contextOf({ Capacitor: shell('ios', { Geolocation }) })
    expect(await context.mobile.getCurrentPositionAsync()).toBeNull()
    expect(Geolocation.getCurrentPosition).not.toHaveBeenCalled()
  })
})
