import { toRaw } from 'vue'
import type { AppStore } from '@/store/types'
import { translator } from './index'
import { loadTranslations, type TranslationCatalogs } from './loadTranslations'
import { isEmptyTree, mergeTexts } from './mergeTexts'
import type { TextTree } from './translator'
import { writtenLanguage } from './writtenLanguage'

let newestRequest = 0
let requestCount = 0

/**
 * Several languages may be loading at once. The last one requested is shown, even if the texts of an earlier one arrive
 * later. If that request fails, the one before it counts again.
 */
export function startLanguageRequest() {
  const previous = newestRequest
  const own = ++requestCount
  newestRequest = own
  return {
    isNewest: () => newestRequest === own,
    giveBack: () => {
      if (newestRequest === own) newestRequest = previous
    },
  }
}

export function showLanguage(locale: string): void {
  translator.setLocale(locale)
  const root = document.documentElement
  // Setting even the same value makes the browser recalculate all styles, and this runs on every navigation.
  if (root.lang !== writtenLanguage.value) root.lang = writtenLanguage.value
}

const installed = new Map<string, { staticText: TextTree; catalog: TextTree; messages: TextTree }>()

/** Installs the merged texts. Skips texts that are installed already, because this runs on every navigation. */
function installTexts(locale: string, texts: TranslationCatalogs): void {
  const [staticText, catalog] = [toRaw(texts.staticText), toRaw(texts.catalog)]
  const last = installed.get(locale)
  const isUnchanged = last?.staticText === staticText && last.catalog === catalog
  if (isUnchanged && translator.getMessages(locale) === last.messages) return
  const messages = isEmptyTree(catalog) ? staticText : mergeTexts(staticText, catalog)
  installed.set(locale, { staticText, catalog, messages })
  translator.setMessages(locale, messages)
}

export function storeTexts(store: AppStore, locale: string, texts: TranslationCatalogs): void {
  store.commit('ADD_CATALOG', [locale, texts.staticText])
  store.commit('SET_DYNAMIC_CATALOG', [locale, texts.catalog])
  installTexts(locale, texts)
}

function storedTexts(store: AppStore, locale: string): TranslationCatalogs {
  return {
    staticText: store.getters.specificCatalog(locale) as TextTree,
    catalog: store.getters.dynamicCatalog(locale) as TextTree,
  }
}

/** Shows the stored texts of a language. Returns false if there are none. */
export function showStoredTexts(store: AppStore, locale: string): boolean {
  const texts = storedTexts(store, locale)
  if (isEmptyTree(texts.staticText) && isEmptyTree(texts.catalog)) return false
  installTexts(locale, texts)
  showLanguage(locale)
  return true
}

export interface LocaleChoice {
  locale: string
  store: AppStore
  adminRoute?: boolean
  tenantId?: number
}

export async function switchLocale({
  locale,
  store,
  adminRoute = false,
  tenantId,
}: LocaleChoice): Promise<void> {
  const request = startLanguageRequest()
  const texts = storedTexts(store, locale)
  if (isEmptyTree(texts.staticText) || isEmptyTree(texts.catalog)) {
    try {
      storeTexts(store, locale, await loadTranslations(store, locale, adminRoute, tenantId))
    } catch (error) {
      request.giveBack()
      throw error
    }
    if (!request.isNewest()) return
  } else if (isEmptyTree(translator.getMessages(locale))) {
    installTexts(locale, texts)
  }
  showLanguage(locale)
  store.commit(adminRoute ? 'SET_LAST_LOCALE_ADMIN' : 'SET_LAST_LOCALE', locale)
}

function isStaffRouteName(routeName: unknown): boolean {
  return typeof routeName === 'string' && routeName.includes('admin')
}

/** Customers' and staff's pages each have their own language. Shows the one for the route. */
export async function applyRouteLocale(store: AppStore, routeName: unknown): Promise<void> {
  showStoredTexts(
    store,
    isStaffRouteName(routeName) ? store.getters.lastLocaleAdmin : store.getters.lastLocale,
  )
}
