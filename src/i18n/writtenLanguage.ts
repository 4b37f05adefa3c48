import { computed } from 'vue'
import { translator } from './index'

/** Maps the word for Monday to languages. Asking the browser for such names instead is slow on phones. */
const languagesByMonday: Record<string, string[] | undefined> = {
  mandag: ['da', 'no'],
  monday: ['en'],
  montag: ['de'],
  mánadagur: ['fo'],
}

/**
 * The language of the shown texts, which may differ from the chosen one: some countries get another one's texts. Use it
 * for words that come from the browser, such as names of days.
 */
export const writtenLanguage = computed(() => {
  const { locale, t } = translator
  const languages = languagesByMonday[t('common.days.day1').toLowerCase()] ?? [locale.value]
  return languages.includes(locale.value) ? locale.value : languages[0]!
})
