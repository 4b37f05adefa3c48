/*
 * Stores the texts and names of languages, and remembers the language last used, separately for
 * customers and for the admin side. Ordinary and dynamic catalogs are two maps with the same keys,
 * so one locale can have an entry in each. Getters that take an argument return a function, and
 * the catalog ones answer an unknown locale with an empty tree. Clearing the cache drops what was
 * loaded but not the choice of language.
 */
import { markRaw } from 'vue'
import type { LanguageEntry } from '@/i18n/loader'
import type { TextTree } from '@/i18n'
import {
  ADD_CATALOG,
  ADD_LANGUAGE,
  ADD_LANGUAGES,
  ALL_TENANT_LANGUAGES,
  CLEAR_LOCALIZATION_CACHE,
  REMOVE_CATALOG,
  REMOVE_LANGUAGE,
  SET_DYNAMIC_CATALOG,
  SET_LAST_LOCALE,
  SET_LAST_LOCALE_ADMIN,
} from '@/store/mutation-types'

type Catalogs = Record<string, TextTree>
type LanguageNames = Record<string, LanguageEntry['language']>

interface LocalizationState {
  persistedData: {
    catalogs: Catalogs
    lastLocaleUsed: string
    lastLocaleUsedAdmin: string
    allTenantLanguages: LanguageEntry[]
    languages: LanguageNames
    dynamicCatalogs: Catalogs
  }
}

/** Text catalogs by language, and which language was last in use. */
export const localization = {
  state: (): LocalizationState => ({
    persistedData: {
      catalogs: {},
      lastLocaleUsed: '',
      lastLocaleUsedAdmin: '',
      allTenantLanguages: [],
      languages: {},
      dynamicCatalogs: {},
    },
  }),
  getters: {
    catalogs: (state: LocalizationState): Catalogs => state.persistedData.catalogs,
    dynamicCatalogs: (state: LocalizationState): Catalogs => state.persistedData.dynamicCatalogs,
    languages: (state: LocalizationState): LanguageNames => state.persistedData.languages,
    allTenantLanguages: (state: LocalizationState): LanguageEntry[] => state.persistedData.allTenantLanguages,
    // Callers can look up texts in the result without a check, but they can't tell a missing
    // catalog from an empty one.
    specificCatalog:
      (state: LocalizationState) =>
      (locale: string): TextTree =>
        state.persistedData.catalogs[locale] ?? {},
    dynamicCatalog:
      (state: LocalizationState) =>
      (locale: string): TextTree =>
        state.persistedData.dynamicCatalogs[locale] ?? {},
    // Unlike the catalogs, an unknown code gives undefined here.
    specificLanguage:
      (state: LocalizationState) =>
      (code: string): LanguageEntry['language'] | undefined =>
        state.persistedData.languages[code],
    // Derived from the keys of languages, not from allTenantLanguages. The fallback gives an empty
    // list if the map is missing.
    tenantLocales: (state: LocalizationState): string[] => Object.keys(state.persistedData.languages ?? {}),
    lastLocale: (state: LocalizationState): string => state.persistedData.lastLocaleUsed,
    lastLocaleAdmin: (state: LocalizationState): string => state.persistedData.lastLocaleUsedAdmin,
  },
  // Catalogs are never changed, only replaced, so just the map around them is reactive.
  mutations: {
    [ADD_CATALOG](state: LocalizationState, [locale, catalog]: [string, TextTree]): void {
      // markRaw keeps Vue from wrapping the whole text tree in proxies. Setting the key still
      // notifies readers of the map, but a change inside the catalog would go unnoticed.
      state.persistedData.catalogs[locale] = markRaw(catalog)
    },
    [REMOVE_CATALOG](state: LocalizationState, locale: string): void {
      delete state.persistedData.catalogs[locale]
    },
    [SET_DYNAMIC_CATALOG](state: LocalizationState, [locale, catalog]: [string, TextTree]): void {
      // Builds a new map, so code that watches the map by reference sees the change too. The
      // catalogs of other locales are carried over.
      state.persistedData.dynamicCatalogs = {
        ...state.persistedData.dynamicCatalogs,
        [locale]: markRaw(catalog),
      }
    },
    [ADD_LANGUAGE](state: LocalizationState, [code, language]: [string, LanguageEntry['language']]): void {
      state.persistedData.languages[code] = language
    },
    [ADD_LANGUAGES](
      state: LocalizationState,
      languages: readonly Pick<LanguageEntry, 'languageCode' | 'language'>[],
    ): void {
      // Adds to the languages that are already there. If a code occurs twice, the later entry
      // wins.
      for (const { languageCode, language } of languages)
        state.persistedData.languages[languageCode] = language
    },
    [REMOVE_LANGUAGE](state: LocalizationState, code: string): void {
      delete state.persistedData.languages[code]
    },
    [ALL_TENANT_LANGUAGES](state: LocalizationState, languages: LanguageEntry[]): void {
      // Replaces the whole list, whereas ADD_LANGUAGES merges into the map of names.
      state.persistedData.allTenantLanguages = languages
    },
    // Leaves both last used locales and allTenantLanguages in place, so the catalogs can be loaded
    // again for the same language.
    [CLEAR_LOCALIZATION_CACHE](state: LocalizationState): void {
      state.persistedData.catalogs = {}
      state.persistedData.languages = {}
      state.persistedData.dynamicCatalogs = {}
    },
    [SET_LAST_LOCALE](state: LocalizationState, locale: string): void {
      state.persistedData.lastLocaleUsed = locale
    },
    [SET_LAST_LOCALE_ADMIN](state: LocalizationState, locale: string): void {
      state.persistedData.lastLocaleUsedAdmin = locale
    },
  },
}
