import type { Plugin } from 'vue'
import { createTranslator, type Translator } from './translator'

export type { TextTree, TextValue, TextValues, Translator } from './translator'
export { createTranslator, fillText } from './translator'

function readShowKeys(): 'long' | 'short' | false {
  try {
    if (localStorage.getItem('showLongTranslationKeys') === 'true') return 'long'
    if (localStorage.getItem('showShortTranslationKeys') === 'true') return 'short'
  } catch {
    // Storage may be closed to us, as in private windows.
  }
  return false
}

/** The one translator that every screen reads; the start-up sets its languages from the tenant's record. */
export const translator: Translator = createTranslator({ locale: 'da', showKeys: readShowKeys() })

export const { t, tc, translate } = translator

export function useTexts() {
  const { t, tc, translate, locale } = translator
  return { t, tc, translate, locale }
}

export const textsPlugin: Plugin = {
  install(app) {
    app.config.globalProperties.$t = translator.t
    app.config.globalProperties.$tc = translator.tc
    app.config.globalProperties.$translate = translator.translate
  },
}

declare module 'vue' {
  interface ComponentCustomProperties {
    $t: Translator['t']
    $tc: Translator['tc']
    $translate: Translator['translate']
  }
}
