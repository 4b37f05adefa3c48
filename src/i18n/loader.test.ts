/*
 * Runs the language loading with the real store module, router and shared translator, while the
 * configuration, the HTTP clients, axios and the fault reports are replaced. `serve` decides what
 * the API answers, a test then starts, switches or loads a language, and `shownOk` or the store's
 * getters tell what came of it. The built-in texts are the real ones unless a test makes their
 * requests fail. The translator outlives a test, so `beforeEach` resets it together with the
 * address, the local storage and the mocks.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { createRouter, createWebHistory } from 'vue-router'
import { createStore } from 'vuex'
import { setRouterInstance } from '@/router/routerInstance'
import { localization } from '@/store/modules/localization'
import type { AppStore } from '@/store/types'
import { translator } from './index'
import * as catalogs from './catalogs'
import {
  applyRouteLocale,
  allTexts,
  bootstrapLanguage,
  bootstrapLanguageForSure,
  loadTranslations,
  switchLocale,
} from './loader'
import { mergeTexts } from './mergeTexts'
import type { TextTree } from './translator'
import { writtenLanguage } from './writtenLanguage'

/**
 * `vi.mock` calls are moved above the imports, so what their factories use must exist by then;
 * `vi.hoisted` takes care of that. The functions read `mocks` when they are called, which lets a
 * test change the business model or `isMobileApp` afterwards.
 */
const mocks = vi.hoisted(() => ({
  appconfig: {
    tenantId: 100,
    tenantConfig: {} as Record<string, unknown>,
    businessModel: 'bm2',
    getBusinessModelId: () => mocks.appconfig.businessModel,
    mobile: { isMobileApp: () => mocks.isMobileApp },
  },
  isMobileApp: false,
  apiGet: vi.fn(),
  cdnGet: vi.fn(),
  contentGet: vi.fn(),
}))
vi.mock('@/config/appconfig', () => ({ default: mocks.appconfig }))
// The API and the CDN have separate spies, so a test can tell which of them was asked.
// `withPlainFetch` just runs the request.
vi.mock('@/services/http', () => ({
  apiV2Client: { get: mocks.apiGet },
  cdnApiV2Client: { get: mocks.cdnGet },
  selectApiClient: (_useV2: boolean, useCdn: boolean) => ({ get: useCdn ? mocks.cdnGet : mocks.apiGet }),
  withPlainFetch: <T>(ask: () => T) => ask(),
}))
vi.mock('axios', () => ({ default: { create: () => ({ get: mocks.contentGet }) } }))

const reportFault = vi.hoisted(() => vi.fn())
vi.mock('@/services/faults', () => ({ reportFault }))
// With `spy: true` the real functions still run, but their calls are recorded and single ones can
// be made to fail.
vi.mock('./catalogs', { spy: true })
/**
 * A load first asks this for up to two files: the additions, and the fallback texts if the server
 * gave none. Failing both takes two queued rejections. The repeated request for the additions, two
 * seconds later, is no longer affected by them.
 */
const fetchBuiltIn = vi.mocked(catalogs.fetchCatalog)
/** Lets the next request for texts fail. */
const beOffline = () =>
  fetchBuiltIn.mockRejectedValueOnce(new Error('offline')).mockRejectedValueOnce(new Error('offline'))

const danish = { common: { ok: 'Ja tak' } }
const english = { common: { ok: 'Yes please' } }
/**
 * The names equal the codes, so this list can't be confused with the built-in one, which calls
 * Danish `Dansk`.
 */
const offered = ['da', 'en'].map((languageCode) => ({ languageCode, language: languageCode, tenantId: 100 }))

function makeStore(toggles: Record<string, unknown> = {}) {
  const contentUrls = { staticRoot: 'https://texts/static', catalogRoot: 'https://texts/catalog' }
  const state = {
    persistedData: { catalogs: {}, dynamicCatalogs: {}, languages: {}, allTenantLanguages: [] },
  }
  Object.assign(state.persistedData, { lastLocaleUsed: '', lastLocaleUsedAdmin: '' })
  // The real getters and mutations work on a cloned state, so nothing stored in one store shows up
  // in the next. The content URLs matter only for business model `bm100`.
  return createStore({
    modules: {
      localization: { ...localization, state: () => structuredClone(state) } as never,
      main: { getters: { featureToggles: () => toggles, serverData: () => ({ contentUrls }) } },
    },
  }) as unknown as AppStore
}

/** Answers the second API: the language list and, per language, its texts. */
function serve(texts: Record<string, unknown>, languages: unknown = offered) {
  const answer = async (path: string, config?: { params?: { languageCode: string } }) => {
    // Any path but `/localization` gets the language list. A language without an entry in `texts`
    // counts as a failed request: after `serve({ da: danish })`, asking for `en` throws,
    // `localizationApi` turns that into an empty object, and `loadTranslations` goes on to its
    // fallback.
    const reply = path === '/localization' ? texts[config?.params?.languageCode ?? ''] : languages
    if (reply === undefined) throw new Error('down')
    // Awaiting the reply lets a test pass a promise from `later` and so decide when the answer
    // arrives.
    return { data: await reply }
  }
  mocks.apiGet.mockImplementation(answer)
  mocks.cdnGet.mockImplementation(answer)
}

/**
 * The promise runs its callback at once, so `resolve` is already the real one when it is returned.
 */
function later<T>() {
  let resolve: (value: T) => void = () => undefined
  const promise = new Promise<T>((done) => (resolve = done))
  return { promise, resolve }
}

const shownOk = () => translator.t('common.ok')

beforeEach(() => {
  vi.clearAllMocks()
  Object.assign(mocks.appconfig, { tenantId: 100, businessModel: 'bm2', tenantConfig: { locale: 'da' } })
  mocks.isMobileApp = false
  localStorage.clear()
  window.history.replaceState(null, '', '/')
  // `installTexts` remembers what it installed, even across tests, and skips texts that the
  // translator still holds. New empty messages make that comparison fail, so the same `danish`
  // object is installed again in the next test.
  for (const code of ['da', 'en', 'no', 'de']) translator.setMessages(code, {})
  translator.setLocale('da')
  serve({ da: danish, en: english })
})

describe('language at the start', () => {
  // Each row gives the wishes present at the start and the language that must win. A wish that
  // isn't offered doesn't pass the turn to the next one: with `no` in the address and `en` from
  // the last visit, the tenant's `da` is shown. On staff pages the address doesn't count against
  // the last staff visit.
  it.each([
    ['the address', { url: '/?a=1&languageCode=en&b=x%20y#top' }, 'en'],
    ['the country switch', { handedOver: 'en' }, 'en'],
    ['the last visit', { last: 'en' }, 'en'],
    ['the tenant, when the wish is not offered', { url: '/?languageCode=no', last: 'en' }, 'da'],
    ['the tenant, when nothing is wished', {}, 'da'],
    [
      'the last staff visit on staff pages',
      { url: '/?languageCode=da', lastAdmin: 'en', isAdmin: true },
      'en',
    ],
  ])('follows %s', async (_, wish: Record<string, string | boolean>, expected) => {
    const store = makeStore()
    const router = createRouter({ history: createWebHistory(), routes: [{ path: '/', component: {} }] })
    setRouterInstance(router)
    // The query has to be in the router's current route too, not just in the address bar, because
    // both are checked for leftovers below.
    await router.push(String(wish.url ?? '/'))
    if (wish.handedOver) localStorage.setItem('languageCode', String(wish.handedOver))
    if (wish.last) store.commit('SET_LAST_LOCALE', String(wish.last))
    if (wish.lastAdmin) store.commit('SET_LAST_LOCALE_ADMIN', String(wish.lastAdmin))
    await bootstrapLanguage(store, Boolean(wish.isAdmin))
    expect(translator.locale.value).toBe(expected)
    expect(shownOk()).toBe(expected === 'en' ? 'Yes please' : 'Ja tak')
    expect([store.getters.lastLocale, store.getters.lastLocaleAdmin]).toEqual([expected, 'da'])
    // The country switch hands its language over for one start only. If it stayed stored, it would
    // be taken for a new wish on the next visit.
    expect(localStorage.getItem('languageCode')).toBeNull()
    // The router writes its own copy into the history when it leaves the page.
    expect(window.location.href + router.currentRoute.value.fullPath).not.toContain('languageCode')
    // The other parameters and the hash must survive the removal. The query is written anew, which
    // is why `x%20y` comes back as `x+y`.
    if (String(wish.url).includes('#')) expect(window.location.href).toMatch(/\/\?a=1&b=x\+y#top$/)
  })

  it('leaves the address alone in the native app', async () => {
    mocks.isMobileApp = true
    window.history.replaceState(null, '', '/?languageCode=en')
    await bootstrapLanguage(makeStore())
    expect(window.location.search).toBe('?languageCode=en')
  })

  // The group's name is part of the path, so its space and `&` must be encoded. `mySandBox` is
  // asked for like a tenant without a group, and the CDN toggle changes the client but not the
  // path.
  it.each([
    ['Chain & Co', {}, mocks.apiGet, '/localization/tenantGroup/Chain%20%26%20Co'],
    ['mySandBox', {}, mocks.apiGet, '/localization/tenant'],
    [undefined, { useApiCdnCaching: true }, mocks.cdnGet, '/localization/tenant'],
  ])('asks for the languages of the group %s', async (tenantGroupSystemName, toggles, get, path) => {
    mocks.appconfig.tenantConfig = { locale: 'da', tenantGroupSystemName }
    await bootstrapLanguage(makeStore(toggles))
    expect(get).toHaveBeenCalledWith(path, { timeout: 10_000 })
  })

  it('keeps the choice and the list of the last visit when the list cannot be had', async () => {
    // This request succeeds but brings a page instead of a list, so checking for errors alone
    // wouldn't be enough.
    serve({ da: danish, en: english }, '<html>')
    const store = makeStore()
    store.commit('SET_LAST_LOCALE', 'en')
    store.commit('ALL_TENANT_LANGUAGES', offered)
    await bootstrapLanguage(store)
    expect([translator.locale.value, store.getters.lastLocale]).toEqual(['en', 'en'])
    expect(store.getters.languages).toEqual({ da: 'da', en: 'en' })

    // Without an earlier visit, the built-in list is used.
    const newcomer = makeStore()
    await bootstrapLanguage(newcomer)
    expect([translator.locale.value, newcomer.getters.languages]).toEqual(['da', { da: 'Dansk' }])
  })

  it('shows texts and the last list while the new one is still on its way, and another language when it says so', async () => {
    const list = later<object[]>()
    serve({ da: danish, en: english }, list.promise)
    window.history.replaceState(null, '', '/?languageCode=en')
    const store = makeStore()
    store.commit('ALL_TENANT_LANGUAGES', offered)
    const start = bootstrapLanguage(store)
    // The list is still pending here, so seeing the English text proves that the texts don't wait
    // for it.
    await vi.waitFor(() => expect(shownOk()).toBe('Yes please'))
    expect(store.getters.tenantLocales).toEqual(['da', 'en'])
    // Only `da` is left in the new list. English, though already on display, is no longer offered
    // and must give way to the tenant's language.
    list.resolve(offered.slice(0, 1))
    await start
    expect([shownOk(), store.getters.tenantLocales]).toEqual(['Ja tak', ['da']])
  })

  it('shows the texts of the last visit until the new ones are here, and keeps only the new ones', async () => {
    const texts = later<TextTree>()
    serve({ da: texts.promise })
    const store = makeStore()
    store.commit('SET_LAST_LOCALE', 'da')
    store.commit('ADD_CATALOG', ['da', { common: { ok: 'Gammel' } }])
    store.commit('ADD_CATALOG', ['en', english])
    const start = bootstrapLanguage(store)
    // Nothing is awaited since the start, so the stored text has to be shown synchronously, before
    // the first request is answered.
    expect(shownOk()).toBe('Gammel')
    texts.resolve(danish)
    await start
    expect(shownOk()).toBe('Ja tak')
    // The English texts of the earlier visit are dropped once the new Danish ones are stored.
    expect(Object.keys(store.getters.catalogs)).toEqual(['da'])
  })

  it('rejects when no texts arrive, keeps what is stored, and lets the page open', async () => {
    serve({})
    beOffline()
    const store = makeStore()
    store.commit('ADD_CATALOG', ['en', english])
    await expect(bootstrapLanguage(store)).rejects.toThrow()
    // Old texts may be dropped only after new ones have arrived; otherwise a failed start would
    // also lose what the next visit could show.
    expect(store.getters.catalogs).toEqual({ en: english })
    // Has no expectation of its own: the test would time out here if `allTexts` stayed pending
    // after a failed start.
    await allTexts()
  })

  it('brings the words of a visit that began without a connection', async () => {
    serve({})
    beOffline()
    const start = bootstrapLanguageForSure(makeStore(), false, false)
    // The reported fault marks the end of the first attempt. The server's answer is changed before
    // the `online` event, so that the attempt it sets off finds the Danish texts.
    await vi.waitFor(() => expect(reportFault).toHaveBeenCalled())
    expect(shownOk()).toBeFalsy()
    serve({ da: danish })
    window.dispatchEvent(new Event('online'))
    await start
    expect(shownOk()).toBe('Ja tak')
  })
})

describe('text sources', () => {
  const load = (store = makeStore(), isAdmin = false) => loadTranslations(store, 'da', isAdmin)

  // Only the first row is a failed request. The others arrive as good replies and are refused by
  // `asTexts`, since neither a string nor an array is a text tree.
  it.each([
    ['an error', undefined],
    ['an HTML page', '<!doctype html>'],
    ['an empty body', ''],
    ['a list', []],
  ])('give the built-in texts after %s', async (_, reply) => {
    serve({ da: reply })
    const { staticText, catalog } = await load()
    expect(mergeTexts(staticText, catalog)).toHaveProperty('common.cancel', 'Fortryd')
    expect(staticText).toHaveProperty('shopComponents.gt2.menuBar.yourOrder', 'Din ordre')
    // Customers get the file `gt3_da`; the staff texts are in `gt3-full_da`.
    expect(staticText).not.toHaveProperty('admin')
  })

  it('keep the words that a server lacks, and take its own before ours', async () => {
    // The served texts are accepted, so no fallback is loaded and `back` and `yourOrder` can only
    // come from the additions. They are the base of the merge, so the served `Læg i` wins.
    serve({ da: { common: { add: 'Læg i', ok: 'Ja tak' } } })
    const { staticText } = await load()
    expect(staticText).toMatchObject({ common: { add: 'Læg i', ok: 'Ja tak', back: 'Tilbage' } })
    expect(staticText).toHaveProperty('shopComponents.gt2.menuBar.yourOrder', 'Din ordre')
  })

  it('are whole although one of their files was lost on its way', async () => {
    vi.useFakeTimers()
    // The server answers this load, so the additions are the only file requested and the one that
    // gets lost. Advancing the clock by the 2000 ms pause starts the second attempt.
    fetchBuiltIn.mockRejectedValueOnce(new Error('lost'))
    const loading = load()
    await vi.advanceTimersByTimeAsync(2000)
    vi.useRealTimers()
    expect((await loading).staticText).toHaveProperty('common.newVersion')
  })

  it('are Danish where a language has none built in', async () => {
    serve({})
    expect((await loadTranslations(makeStore(), 'fo')).staticText).toHaveProperty('common.cancel', 'Fortryd')
  })

  it('prefer the texts of the last visit to the built-in ones, but never customer texts for staff', async () => {
    serve({})
    const store = makeStore()
    store.commit('ADD_CATALOG', ['da', danish])
    store.commit('SET_DYNAMIC_CATALOG', ['da', { product: {} }])
    // The additions are merged in as well, so the result holds more than the stored texts and
    // can't be compared for equality.
    expect(await load(store)).toMatchObject({ staticText: danish, catalog: { product: {} } })
    // The stored texts have no `admin` branch, so staff get the built-in file first. The stored
    // ones would be used only if that failed.
    expect((await load(store, true)).staticText).toHaveProperty('admin')
  })

  it("take the tenant's own texts along when they are wanted", async () => {
    mocks.appconfig.tenantConfig = { locale: 'da', enableDynamicLocalization: true }
    const served = { staticText: danish, catalog: { product: { 7: { name: 'Pommes' } } } }
    serve({ da: served })
    expect(await load()).toMatchObject(served)
    const params = { languageCode: 'da', component: 'staticText|catalog', isAdmin: false, tenantId: 100 }
    expect(mocks.apiGet).toHaveBeenCalledWith('/localization', { params, timeout: 3000 })
    serve({ da: danish })
    // Without the catalog, the reply is the static texts themselves rather than an object with two
    // parts. The toggle, when set, overrules the tenant's configuration, which still says `true`.
    expect((await load(makeStore({ dynamicLocalization: false }))).catalog).toEqual({})
  })

  it('are files of the content host for the restaurant chain; one failure fails both', async () => {
    Object.assign(mocks.appconfig, {
      businessModel: 'bm100',
      tenantConfig: { locale: 'da', enableDynamicLocalization: true },
    })
    const files: Record<string, unknown> = {
      'https://texts/static/gt3/da/file/': danish,
      'https://texts/static/gt3-full/da/file/': { admin: {} },
      'https://texts/catalog/tid100-catalog/da/file/': { product: {} },
    }
    // Looks the file up at each call, so deleting an entry later makes that file come back without
    // data.
    mocks.contentGet.mockImplementation(async (url: string) => ({ data: files[url] }))
    expect(await load()).toMatchObject({ staticText: danish, catalog: { product: {} } })
    expect((await load(makeStore(), true)).staticText).toHaveProperty('admin')
    delete files['https://texts/catalog/tid100-catalog/da/file/']
    // The static file still loads, but the missing catalog file rejects the `Promise.all`, and the
    // built-in texts replace both.
    expect((await load()).staticText).toHaveProperty('common.cancel')
  })
})

describe('language switch', () => {
  it('says in which language the page is written, which may be that of another country', async () => {
    mocks.appconfig.tenantConfig = { locale: 'de' }
    const days = (day1: string) => ({ common: { days: { day1 } } })
    // The texts served for `de` are in fact English, as the weekday tells. The locale stays `de`,
    // while the `lang` attribute has to name the language that is really on the page.
    serve({ de: days('Monday'), no: days('Mandag') }, [])
    const store = makeStore()
    await bootstrapLanguage(store)
    expect([translator.locale.value, writtenLanguage.value]).toEqual(['de', 'en'])
    expect(document.documentElement.lang).toBe('en')
    await switchLocale({ locale: 'no', store })
    expect(writtenLanguage.value).toBe('no')
  })

  it('loads, shows and remembers the language; a failure changes nothing', async () => {
    const store = makeStore()
    await bootstrapLanguage(store)
    await switchLocale({ locale: 'en', store })
    expect([shownOk(), store.getters.lastLocale, document.documentElement.lang]).toEqual([
      'Yes please',
      'en',
      'en',
    ])
    beOffline()
    await expect(switchLocale({ locale: 'fo', store, adminRoute: true })).rejects.toThrow()
    // `switchLocale` shows and remembers a language only after its texts have loaded, so the
    // rejected switch to `fo` leaves both untouched.
    expect([shownOk(), store.getters.lastLocaleAdmin]).toEqual(['Yes please', 'da'])
  })

  it('needs no request when both kinds of texts are stored', async () => {
    const store = makeStore()
    store.commit('ADD_CATALOG', ['en', english])
    store.commit('SET_DYNAMIC_CATALOG', ['en', { common: { ok: 'Own' } }])
    await switchLocale({ locale: 'en', store, adminRoute: true })
    expect(mocks.apiGet).not.toHaveBeenCalled()
    // The tenant's own text lies over the static one, so `Own` replaces `Yes please`.
    expect([shownOk(), store.getters.lastLocaleAdmin]).toEqual(['Own', 'en'])
  })

  it('follows the newest choice, whatever comes back last', async () => {
    const [slowStart, slowEnglish] = [later<TextTree>(), later<TextTree>()]
    serve({ da: slowStart.promise, en: slowEnglish.promise, no: { common: { ok: 'Ja takk' } } })
    const store = makeStore()
    const start = bootstrapLanguage(store)
    const first = switchLocale({ locale: 'en', store })
    // This is the third request and the first to finish. The English texts arrive after it: they
    // are stored for later use, but `isNewest` is false by then, so they are neither shown nor
    // remembered.
    await switchLocale({ locale: 'no', store })
    slowEnglish.resolve(english)
    slowStart.resolve(danish)
    await Promise.all([start, first])
    expect([shownOk(), store.getters.lastLocale]).toEqual(['Ja takk', 'no'])
    expect(Object.keys(store.getters.catalogs).sort()).toEqual(['da', 'en', 'no'])
  })

  it('lets the start finish when a switch made meanwhile fails', async () => {
    const slowStart = later<TextTree>()
    serve({ da: slowStart.promise })
    const store = makeStore()
    const start = bootstrapLanguage(store)
    beOffline()
    // The failed switch gives its place back, which makes the start the newest request again.
    // Otherwise its texts would arrive and never be shown.
    await expect(switchLocale({ locale: 'fo', store })).rejects.toThrow()
    slowStart.resolve(danish)
    await start
    expect(shownOk()).toBe('Ja tak')
  })
})

describe('language of a route', () => {
  it('is that of customers or of staff, and stays when nothing is stored for it', async () => {
    const store = makeStore()
    await bootstrapLanguage(store)
    await switchLocale({ locale: 'en', store })
    // Any route name containing `admin` uses the staff language, still `da` here, because the
    // switch above changed only that of the customers.
    await applyRouteLocale(store, 'adminOrders')
    expect(shownOk()).toBe('Ja tak')
    await applyRouteLocale(store, 'checkout')
    expect(shownOk()).toBe('Yes please')

    store.commit('CLEAR_LOCALIZATION_CACHE')
    await applyRouteLocale(store, 'adminOrders')
    await applyRouteLocale(store, undefined)
    expect(shownOk()).toBe('Yes please')
  })
})

// Each value sits in an array of its own because `it.each` spreads a row into arguments; `[[]]`
// therefore passes an empty array.
it.each([[null], [7], [[]]])(
  'loses no other text to %j in place of some, served now or on an earlier visit',
  async (odd) => {
    const served = { common: odd, product: { 7: odd, 8: { options: [odd, { name: 'Stor' }] } } } as unknown
    const shown = () =>
      ['common.ok', 'product.7.name', 'product.8.options[0].name', 'product.8.options[1].name'].map((key) =>
        translator.t(key),
      )
    translator.setMessages('da', mergeTexts(danish, served as TextTree))
    // `common` is a branch in the base, so the odd value can't replace it and `Ja tak` stays.
    // `product` is new and taken over whole, with its odd parts showing nothing, while the second
    // option keeps its name.
    expect(shown()).toEqual(['Ja tak', '', '', 'Stor'])

    const store = makeStore()
    store.commit('ADD_CATALOG', ['da', served as TextTree])
    store.commit('SET_LAST_LOCALE', 'da')
    await applyRouteLocale(store, 'checkout')
    // Stored texts are installed without the Danish base, so `common.ok` is now empty too.
    expect(shown()).toEqual(['', '', '', 'Stor'])
  },
)

// `JSON.parse` makes `__proto__` an ordinary key of the object, whereas a literal would set the
// prototype. A merge that copied it would give `merged` an inherited `x`.
it('merging texts changes neither source and takes no prototype keys', () => {
  const [base, over] = [
    { a: { b: '1', c: '2' } },
    JSON.parse('{"a":{"b":"3"},"__proto__":{"x":"y"}}') as TextTree,
  ]
  const merged = mergeTexts(base, over)
  expect(merged).toEqual({ a: { b: '3', c: '2' } })
  expect(merged.x).toBeUndefined()
  expect(base.a.b).toBe('1')
})
