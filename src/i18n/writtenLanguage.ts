import { computed } from 'vue'
import { translator } from './index'

/** By the name of a Monday: the browser's own lists of names take long to open on a phone. */
const languagesByMonday: Record<string, string[] | undefined> = {
  mandag: ['da', 'no'],
  monday: ['en'],
  montag: ['de'],
  mánadagur: ['fo'],
}

/**
 * The language in which the shown texts are written: the catalogs of some countries hold those of another. Whatever
 * the browser words itself, such as the names of days, has to follow it.
 */
export const writtenLanguage = computed(() => {
  const { locale, t } = translator
  const languages = languagesByMonday[t('common.days.day1').toLowerCase()] ?? [locale.value]
  return languages.includes(locale.value) ? locale.value : languages[0]!
})
