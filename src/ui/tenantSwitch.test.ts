/*
 * Checks switching between countries against a fake store, along the two paths that the switch can
 * take. Without `window.Capacitor` the code acts as a website, and the tests look at the address
 * given to a mocked `loadAddress`. After `startApp` it acts as a native Android app, and they look
 * at the browser storage and a mocked reload instead. Storage and globals are shared, so they are
 * reset before each test, while `signedIn` builds a new store for every case.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { loadAddress } from '@/services/links'
import { fakeStore } from '../../tests/fakeStore'
import { switchCountry } from './tenantSwitch'

// Vitest runs this before the imports, so the imported modules already find these globals while
// they load.
vi.hoisted(() => {
  window.TENANT_ID = 100
  window.CHANNEL_ALIAS = 'mobileBrowser'
})

// Only `loadAddress` is replaced. The real `safeAddress` still runs, so the `XX` case passes
// through it.
vi.mock('@/services/links', async (original) => ({ ...(await original<object>()), loadAddress: vi.fn() }))

const load = vi.mocked(loadAddress)
const startApp = () => {
  window.Capacitor = { isNativePlatform: () => true, getPlatform: () => 'android', Plugins: {} }
}

beforeEach(() => {
  load.mockClear()
  delete window.Capacitor
  window.LOADED_ENVIRONMENT = 'p-env'
  localStorage.clear()
})

const country = (iso: string, tenantId: number, url = `https://${iso}.example/menu`) => ({
  iso,
  name: iso,
  tenantId,
  url,
})
/**
 * Danish is listed for tenant 101 only, so of the expected addresses only Greenland's carries
 * `languageCode=da`.
 */
const signedIn = () =>
  fakeStore({
    applicationUserLoggedIn: true,
    lastLocale: 'da',
    allTenantLanguages: [{ tenantId: 101, languageCode: 'da', language: 'Dansk' }],
    countriesInfo: [
      country('DK', 100),
      country('GL', 101),
      country('NO', 103),
      country('XX', 104, 'javascript:alert("http://x")'),
      country('QQ', 6),
    ],
  })

it.each([
  ['GL', 'p-env', 'https://gl.example/menu?languageCode=da'],
  ['NO', 'p-env', 'https://no.example/menu'],
  ['NO', 't-env', 'https://t-no.example/menu'],
])('leads to %s in the environment %s', async (iso, environment, address) => {
  window.LOADED_ENVIRONMENT = environment
  const { store, dispatch } = signedIn()
  await switchCountry(iso, store)
  expect(load).toHaveBeenCalledWith(address)
  expect(dispatch).toHaveBeenCalledWith('SIGN_OUT')
})

// Each row stops at a different check: `DK` is the current tenant 100, `ZZ` isn't among the
// countries, and the address of `XX` doesn't begin with http, although it contains it.
it.each([['DK'], ['ZZ'], ['XX']])('keeps the customer signed in when %s leads nowhere', async (iso) => {
  const { store, dispatch } = signedIn()
  await switchCountry(iso, store)
  expect(load).not.toHaveBeenCalled()
  expect(dispatch).not.toHaveBeenCalled()
})

it('restarts the app in the other country with the customer’s answers about notifications', async () => {
  startApp()
  const reload = vi.spyOn(window.location, 'reload').mockImplementation(() => undefined)
  localStorage.setItem('notifications-permissionEnabled', 'false')
  localStorage.setItem('basket', 'x')
  // Both the query and the hash have to be gone after the switch, since a leftover `tenantId=100`
  // would name the former country.
  window.history.replaceState(null, '', '/?tenantId=100#/country-language-selection')
  const { store } = signedIn()
  await switchCountry('GL', store)
  expect(reload).toHaveBeenCalled()
  expect(window.location.href).toMatch(/\/\/[^/]+\/$/)
  // Compares the whole storage, so a surviving `basket` would fail. The dialog dates were never
  // stored and are therefore written as an empty text.
  expect({ ...localStorage }).toEqual({
    'notifications-permissionEnabled': 'false',
    'notifications-permissionDialogDates': '',
    tenant: '101',
    languageCode: 'da',
    hasAppDownloaded: '1',
  })
})

it('leaves the app with the order that its customer waits for, until that is over', async () => {
  startApp()
  const reload = vi.spyOn(window.location, 'reload').mockImplementation(() => undefined)
  const { store, getters, commit } = signedIn()
  localStorage.setItem('persistedState', 'order')
  getters.hasPendingOrder = true
  await switchCountry('GL', store)
  expect(commit).toHaveBeenCalledWith('SET_GLOBAL_INFO_DIALOG', expect.stringContaining('pendingOrder'))
  expect([localStorage.getItem('persistedState'), reload.mock.calls]).toEqual(['order', []])
  // The same store tries again, which shows that the refusal lasts only as long as the order.
  getters.hasPendingOrder = false
  await switchCountry('GL', store)
  expect(reload).toHaveBeenCalled()
})

it('refuses to turn the app into another brand’s, and changes nothing', async () => {
  startApp()
  const { store, dispatch } = signedIn()
  // The brand is compared before anything else happens in the app, so the rejection comes before
  // the sign-out.
  await expect(switchCountry('QQ', store)).rejects.toThrow('tenantGroupSystemName must be the same')
  expect(dispatch).not.toHaveBeenCalled()
})
