import { computed } from 'vue'
import { translator } from './index'

const aMonday = new Date('2024-01-01T12:00:00Z')
const mondayIn = (language: string): string =>
  new Intl.DateTimeFormat(language, { weekday: 'long', timeZone: 'UTC' }).format(aMonday).toLowerCase()

/**
 * The language in which the shown texts are written: the catalogs of some countries hold those of another. Whatever
 * the browser words itself, such as the names of days, has to follow it.
 */
export const writtenLanguage = computed(() => {
  const { locale, t } = translator
  const monday = t('common.days.day1').toLowerCase()
  return [locale.value, 'en', 'da'].find((code) => mondayIn(code) === monday) ?? locale.value
})
