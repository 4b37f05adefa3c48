export { allTexts, bootstrapLanguage, bootstrapLanguageForSure } from './bootstrapLanguage'
export { loadTranslations, type TranslationCatalogs } from './loadTranslations'
export { applyRouteLocale, switchLocale, type LocaleChoice } from './localeSwitcher'
export { localizationApi, type LanguageEntry } from './localizationApi'
