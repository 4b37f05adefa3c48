/*
 * Picks one of two built-in sets of words, Danish or English, as a computed value that follows the
 * current locale.
 */
import { computed } from 'vue'
import { useTexts } from '@/i18n'

const words = {
  da: {
    title: 'Siden findes ikke',
    text: 'Adressen er måske skrevet forkert, eller siden er flyttet.',
    back: 'Gå tilbage',
    home: 'Til forsiden',
    site: 'Besøg vores hjemmeside',
  },
  en: {
    title: 'This page does not exist',
    text: 'The address may be misspelt, or the page has moved.',
    back: 'Go back',
    home: 'To the front page',
    site: 'Visit our web site',
  },
}

/** The texts of the page for unknown addresses. */
export function useNotFoundWords() {
  const { locale } = useTexts()
  // Norwegian readers get the Danish words. Any other locale, such as 'de', falls back to English.
  return computed(() => (['da', 'no'].includes(locale.value) ? words.da : words.en))
}
