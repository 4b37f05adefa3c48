/*
 * Keeps the words of a placeholder screen in the code and picks a set by the current locale.
 */
import { computed } from 'vue'
import { useTexts } from '@/i18n'

const words = {
  da: {
    title: 'Siden er her ikke endnu',
    text: 'Vi er i gang med at dække op. Kig forbi igen om lidt.',
    back: 'Gå tilbage',
    home: 'Til forsiden',
    site: 'Besøg vores hjemmeside',
  },
  en: {
    title: 'This page is not here yet',
    text: 'We are still setting the table. Please look in again soon.',
    back: 'Go back',
    home: 'To the front page',
    site: 'Visit our web site',
  },
}

/** What a place says whose screen is still to come. */
export function useNotHereYetWords() {
  const { locale } = useTexts()
  // Norwegian shares the Danish words, and every other locale gets English. Being computed, the
  // result follows a change of language.
  return computed(() => (['da', 'no'].includes(locale.value) ? words.da : words.en))
}
