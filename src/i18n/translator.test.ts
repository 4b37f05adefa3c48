/*
 * Tests translators made directly with `createTranslator`, without a store or a server.
 * `danishShop` gives each test a new one, with Danish as the first language and English texts that
 * lack some entries on purpose, since the fallback tests rely on these gaps. The address is shared
 * by the tests and is reset after each.
 */
import { afterEach, describe, expect, it } from 'vitest'
import { computed } from 'vue'
import { createTranslator } from './translator'

function danishShop(options = {}) {
  const translator = createTranslator({ locale: 'da', ...options })
  translator.setMessages('da', {
    common: { ok: 'Ok', empty: '', only: 'Kun dansk', 'email*': 'E-mail', '404': 'Væk' },
    product: { '7': { name: 'Pommes' } },
    productConfiguration: { '5': { options: [{ name: 'Stor' }] } },
  })
  translator.setMessages('en', {
    common: { ok: 'OK', empty: '', distance: 'more than {0} km', hello: 'Hi {name}, {{ Amount }} {{left}}' },
    files: { count: 'no file | {n} file | {n} files', pair: 'one | many' },
  })
  return translator
}

describe('translator', () => {
  // An `/admin` address makes missing texts show their names, which would upset the tests that
  // expect an empty string.
  afterEach(() => window.history.replaceState(null, '', '/'))

  it('changes what is shown when the language changes, and falls back to the first language', () => {
    const { t, setLocale } = danishShop()
    const shown = computed(() => [t('common.ok'), t('common.only'), t('common.empty'), t('common.email*')])
    expect(shown.value).toEqual(['Ok', 'Kun dansk', '', 'E-mail'])
    setLocale('en')
    // `only` has no English text and falls back to Danish. `empty` is an existing text, so it
    // isn't treated as missing.
    expect(shown.value).toEqual(['OK', 'Kun dansk', '', 'E-mail'])
    expect(t('common.404')).toBe('Væk')
  })

  it('shows nothing for a missing text to customers, its name to staff', () => {
    const { t } = danishShop()
    // Neither a branch, an inherited property nor a property of a string counts as a text.
    expect([t('common.gone'), t('common'), t('common.constructor'), t('common.ok.length')]).toEqual([
      '',
      '',
      '',
      '',
    ])
    window.history.replaceState(null, '', '/admin/orders')
    expect(t('common.gone')).toBe('!gone!')
  })

  it('fills placeholders, and leaves the text alone without values', () => {
    const { t, setLocale } = danishShop()
    setLocale('en')
    expect(t('common.distance')).toBe('more than {0} km')
    expect(t('common.distance', [50])).toBe('more than 50 km')
    // The value is inserted literally: `$&` has no special meaning and its `{0}` isn't filled
    // again. `{{ Amount }}` matches `amount` despite case and spaces.
    expect(t('common.hello', { name: '$& {0}', amount: 5 })).toBe('Hi $& {0}, 5 {{left}}')
    expect(t('common.hello', {})).toBe('Hi , {{ Amount }} {{left}}')
  })

  it('chooses the plural form by count', () => {
    const { tc, setLocale } = danishShop()
    setLocale('en')
    expect([0, 1, 5].map((count) => tc('files.count', count))).toEqual(['no file', '1 file', '5 files'])
    // With two forms, only 1 takes the first.
    expect([0, 1, 2].map((count) => tc('files.pair', count))).toEqual(['many', 'one', 'many'])
  })

  it("shows the tenant's own texts only when they are wanted and exist in the current language", () => {
    const { translate, setDynamicTexts, setLocale } = danishShop()
    expect(translate('Fries', 'product.7.name')).toBe('Fries')
    setDynamicTexts(() => true)
    expect(translate('Fries', 'product.7.name')).toBe('Pommes')
    expect(translate('Large', 'productConfiguration.5.options[0].name')).toBe('Stor')
    setLocale('en')
    // Danish has this name, but `translate` prefers the given text to another language's.
    expect(translate('Fries', 'product.7.name')).toBe('Fries')
  })

  it('shows keys to translators', () => {
    expect(danishShop({ showKeys: 'long' }).t('common.ok')).toBe('common.ok')
    expect(danishShop({ showKeys: 'short' }).translate('x', 'common.ok')).toBe('ok')
  })

  it('knows when there are no texts yet', () => {
    const translator = createTranslator({ locale: 'da' })
    expect(translator.hasTexts.value).toBe(false)
    translator.setMessages('da', { a: 'b' })
    expect(translator.hasTexts.value).toBe(true)
  })
})
