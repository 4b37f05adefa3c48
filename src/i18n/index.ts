/*
 * Creates the one translator that the app shares and offers its functions as exports, through
 * `useTexts` and as global properties for templates. All three lead to the same instance.
 */
import type { Plugin } from 'vue'
import { localStore } from '@/config/browserStorage'
import { createTranslator, type Translator } from './translator'

export type { TextTree, TextValue, TextValues, Translator } from './translator'
export { createTranslator, fillText } from './translator'

/**
 * Runs once, when the module is loaded, so a changed switch takes effect after a reload. Long keys
 * win if both are on.
 */
function readShowKeys(): 'long' | 'short' | false {
  if (localStore.read('showLongTranslationKeys') === 'true') return 'long'
  return localStore.read('showShortTranslationKeys') === 'true' && 'short'
}

/** The translator for all screens. `bootstrapLanguage` sets its language. */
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

/**
 * Gives templates the types of what `textsPlugin` installs, so the two must name the same
 * properties.
 */
declare module 'vue' {
  interface ComponentCustomProperties {
    $t: Translator['t']
    $tc: Translator['tc']
    $translate: Translator['translate']
  }
}
