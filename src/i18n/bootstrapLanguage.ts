import appconfig from '@/config/appconfig'
import { routerInstance } from '@/router/routerInstance'
import type { AppStore } from '@/store/types'
import { translator } from './index'
import { loadTranslations, wantsDynamicTexts } from './loadTranslations'
import { showLanguage, showStoredTexts, startLanguageRequest, storeTexts } from './localeSwitcher'
import { localizationApi, type LanguageEntry } from './localizationApi'

const languageParameter = 'languageCode'

const builtInLanguages: LanguageEntry[] = [100, 101, 102, 103].map((tenantId) => ({
  tenantId,
  languageCode: 'da',
  language: 'Dansk',
}))

/** Written by the country switch just before it reloads the native app. */
const handedOverLanguage = {
  read: () => {
    try {
      return localStorage.getItem(languageParameter)
    } catch {
      return null
    }
  },
  remove: () => {
    try {
      localStorage.removeItem(languageParameter)
    } catch {
      // Nothing could be stored either.
    }
  },
}

function wantedLanguage(store: AppStore, isAdmin: boolean): string {
  return (
    (isAdmin && store.getters.lastLocaleAdmin) ||
    new URLSearchParams(window.location.search).get(languageParameter) ||
    handedOverLanguage.read() ||
    store.getters.lastLocale ||
    appconfig.tenantConfig.locale
  )
}

async function fetchLanguages(store: AppStore): Promise<LanguageEntry[]> {
  const useCdn = Boolean(store.getters.featureToggles?.useApiCdnCaching)
  const group = appconfig.tenantConfig.tenantGroupSystemName
  const languages = await (group && !group.toLowerCase().includes('sandbox')
    ? localizationApi.getTenantGroupLanguages(group, useCdn)
    : localizationApi.getTenantLanguages(useCdn))
  return Array.isArray(languages) ? languages : builtInLanguages
}

/** Without this, a reload would undo the language that the customer has chosen since. */
async function dropLanguageFromAddress(): Promise<void> {
  // The first navigation writes its own address, with the parameter in it: let it finish.
  await routerInstance()
    ?.isReady()
    .catch(() => undefined)
  const { pathname, search, hash } = window.location
  const others = search
    .slice(1)
    .split('&')
    .filter((part) => part !== '' && !new URLSearchParams(part).has(languageParameter))
  const query = others.length > 0 ? `?${others.join('&')}` : ''
  // In place: a second entry for the same page would swallow the customer's first "back".
  window.history.replaceState(window.history.state, '', pathname + query + hash)
}

/** Chooses the language of this page load, fetches its texts and shows them. */
export async function bootstrapLanguage(store: AppStore, isAdmin = false): Promise<void> {
  const { tenantConfig, tenantId } = appconfig
  const request = startLanguageRequest()
  const wanted = wantedLanguage(store, isAdmin)

  translator.setDynamicTexts(() => wantsDynamicTexts(store))
  translator.setFallbackLocale(tenantConfig.locale)
  showLanguage(tenantConfig.locale)
  // Returning visitors read the texts of their last visit until the new ones are here.
  if (!showStoredTexts(store, wanted)) showStoredTexts(store, store.getters.lastLocale)

  const languages = await fetchLanguages(store)
  const ownLanguages = languages.filter((entry) => entry?.tenantId === tenantId)
  const isOffered = ownLanguages.some((entry) => entry.languageCode === wanted)
  const language = isOffered ? wanted : tenantConfig.locale
  if (request.isNewest()) {
    store.commit('SET_LAST_LOCALE', language)
    store.commit('SET_LAST_LOCALE_ADMIN', tenantConfig.locale)
  }
  handedOverLanguage.remove()

  const texts = await loadTranslations(store, language, isAdmin, tenantId)
  if (request.isNewest()) {
    store.commit('CLEAR_LOCALIZATION_CACHE')
    storeTexts(store, language, texts)
    showLanguage(language)
  } else {
    storeTexts(store, language, texts)
  }
  store.commit('ALL_TENANT_LANGUAGES', languages)
  store.commit('ADD_LANGUAGES', ownLanguages)
  if (!appconfig.mobile.isMobileApp()) await dropLanguageFromAddress()
}
