import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import { dropFromAddress } from '@/router/dropFromAddress'
import { routerInstance } from '@/router/routerInstance'
import { reportFault } from '@/services/faults'
import type { AppStore } from '@/store/types'
import { hasBuiltInTexts } from './catalogs'
import { translator } from './index'
import { loadTranslations, wantsDynamicTexts } from './loadTranslations'
import { showLanguage, showStoredTexts, startLanguageRequest, storeTexts } from './localeSwitcher'
import { localizationApi, type LanguageEntry } from './localizationApi'
import type { TextTree } from './translator'

const languageParameter = 'languageCode'

function wantedLanguage(store: AppStore, isAdmin: boolean): string {
  return (
    (isAdmin && store.getters.lastLocaleAdmin) ||
    new URLSearchParams(window.location.search).get(languageParameter) ||
    // Written by the country switch just before it reloads the native app.
    localStore.read(languageParameter) ||
    store.getters.lastLocale ||
    appconfig.tenantConfig.locale
  )
}

const builtInLanguages = [100, 101, 102, 103].map((tenantId) => ({
  tenantId,
  languageCode: 'da',
  language: 'Dansk',
}))

/** If the list can't be loaded, the one of an earlier visit stays in use. A first visit gets the built-in one. */
async function fetchLanguages(store: AppStore): Promise<LanguageEntry[]> {
  const useCdn = Boolean(store.getters.featureToggles?.useApiCdnCaching)
  const group = appconfig.tenantConfig.tenantGroupSystemName
  const languages = await (group && !group.toLowerCase().includes('sandbox')
    ? localizationApi.getTenantGroupLanguages(group, useCdn)
    : localizationApi.getTenantLanguages(useCdn))
  if (Array.isArray(languages)) return languages
  const known = store.getters.allTenantLanguages
  return known.length > 0 ? known : builtInLanguages
}

const ofTenant = (languages: readonly LanguageEntry[]): LanguageEntry[] =>
  languages.filter((entry) => entry?.tenantId === appconfig.tenantId)

/** Fills the language menus from the list as it is known now. */
function offerLanguages({ getters, commit }: AppStore): void {
  for (const code of getters.tenantLocales) commit('REMOVE_LANGUAGE', code)
  commit('ADD_LANGUAGES', ofTenant(getters.allTenantLanguages))
}

/** Removes the language from the address. Otherwise a reload would undo a choice that the customer has made since. */
async function dropLanguageFromAddress(): Promise<void> {
  // Let the first navigation finish: it writes its own address, which still contains the parameter.
  await routerInstance()
    ?.isReady()
    .catch(() => undefined)
  await dropFromAddress(languageParameter)
}

/** The wanted language where the tenant speaks it, as far as that is known; else the tenant's own. */
function chooseLanguage(wanted: string, languages: readonly LanguageEntry[]): string {
  const own = ofTenant(languages)
  const isSpoken =
    own.length > 0 ? own.some(({ languageCode }) => languageCode === wanted) : hasBuiltInTexts(wanted)
  return isSpoken ? wanted : appconfig.tenantConfig.locale
}

let textsAreHere = (): void => undefined
const arrival = new Promise<void>((resolve) => (textsAreHere = resolve))

let askForTexts = (): void => undefined
const demand = new Promise<void>((resolve) => (askForTexts = resolve))

/** Waits for the texts of all pages; the front page's own travel with the start page. */
export function allTexts(): Promise<void> {
  askForTexts()
  return arrival
}

const frontPageTexts = (language: string): TextTree => {
  const { FRONT_PAGE_TEXTS: texts } = window
  return texts?.[language] ?? texts?.da ?? {}
}

async function start(store: AppStore, isAdmin: boolean, isFrontPage: boolean): Promise<void> {
  const { tenantConfig, tenantId } = appconfig
  const request = startLanguageRequest()
  const wanted = wantedLanguage(store, isAdmin)

  translator.setDynamicTexts(() => wantsDynamicTexts(store))
  translator.setFallbackLocale(tenantConfig.locale)
  showLanguage(tenantConfig.locale)
  // Returning visitors read the texts of their last visit until the new ones are here.
  if (showStoredTexts(store, wanted) || showStoredTexts(store, store.getters.lastLocale)) textsAreHere()

  async function show(language: string): Promise<void> {
    if (request.isNewest()) {
      store.commit('SET_LAST_LOCALE', language)
      store.commit('SET_LAST_LOCALE_ADMIN', tenantConfig.locale)
    }
    const texts = await loadTranslations(store, language, isAdmin, tenantId)
    if (request.isNewest()) store.commit('CLEAR_LOCALIZATION_CACHE')
    storeTexts(store, language, texts)
    offerLanguages(store)
    if (request.isNewest()) showLanguage(language)
    textsAreHere()
  }

  const language = chooseLanguage(wanted, store.getters.allTenantLanguages)
  if (!translator.hasTexts.value) {
    translator.setMessages(language, frontPageTexts(language))
    showLanguage(language)
  }
  // The front page has its own texts. Those of the other pages are loaded after it is drawn, so that they don't delay it.
  if (isFrontPage) await demand

  // The list seldom changes, so the texts are shown without waiting for it.
  const listRequest = fetchLanguages(store)
  localStore.remove(languageParameter)
  await show(language)
  const languages = await listRequest
  store.commit('ALL_TENANT_LANGUAGES', languages)
  offerLanguages(store)
  const spoken = chooseLanguage(wanted, languages)
  if (spoken !== language && request.isNewest()) await show(spoken)
  if (!appconfig.mobile.isMobileApp()) await dropLanguageFromAddress()
}

/**
 * Chooses the language of this page load, fetches its texts and shows them. On the front page, the texts are fetched only
 * once `allTexts` is called.
 */
export function bootstrapLanguage(store: AppStore, isAdmin = false, isFrontPage = false): Promise<void> {
  const starting = start(store, isAdmin, isFrontPage)
  // After a failure, the page is shown without texts, which is better than no page.
  starting.catch(textsAreHere)
  return starting
}

const firstRetryMs = 2000

/** Waits until there is a connection again, but not longer than `waitMs`. */
const nextChance = (waitMs: number) =>
  new Promise<void>((resolve) => {
    const timer = setTimeout(go, waitMs)
    function go() {
      clearTimeout(timer)
      window.removeEventListener('online', go)
      resolve()
    }
    window.addEventListener('online', go)
  })

/** Repeats `bootstrapLanguage` until it succeeds, for visits that begin without a connection. */
export async function bootstrapLanguageForSure(
  store: AppStore,
  isAdmin: boolean,
  isFrontPage: boolean,
): Promise<void> {
  for (let waitMs = firstRetryMs; ; waitMs *= 2) {
    try {
      return await bootstrapLanguage(store, isAdmin, isFrontPage)
    } catch (failure) {
      void reportFault(failure)
      await nextChance(waitMs)
    }
  }
}
