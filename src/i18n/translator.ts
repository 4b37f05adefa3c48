import { computed, readonly, shallowRef, type ComputedRef, type Ref } from 'vue'

/** A tree of texts: the leaves are texts; the tenant's own texts may also hold lists of such trees. */
export interface TextTree {
  [key: string]: TextNode
}
export type TextNode = string | TextTree | TextNode[]
export type TextValue = string | number | null | undefined
export type TextValues = Record<string, TextValue> | readonly TextValue[]

export interface TranslatorOptions {
  locale: string
  fallbackLocale?: string
  /** Whether the tenant's own translations of its catalog data are shown. */
  wantsDynamicTexts?: () => boolean
  /** Returns what to show for a key without a text. */
  onMissing?: (key: string) => string
  /** Shows translators the keys instead of the texts. */
  showKeys?: 'long' | 'short' | false
}

export interface Translator {
  readonly locale: Readonly<Ref<string>>
  readonly fallbackLocale: Readonly<Ref<string>>
  /** False until the first texts are installed: show a skeleton, not a button without words. */
  readonly hasTexts: ComputedRef<boolean>
  setLocale(locale: string): void
  setFallbackLocale(locale: string): void
  setDynamicTexts(wanted: () => boolean): void
  /** Replaces all texts of a language. */
  setMessages(locale: string, messages: TextTree): void
  getMessages(locale: string): TextTree | undefined
  t(key: string, values?: TextValues): string
  tc(key: string, count: number, values?: TextValues): string
  translate(defaultText: string | null | undefined, key: string): string
  /** The text in the current language, without filling in values or falling back to another language. */
  rawText(key: string): string | undefined
  hasText(key: string): boolean
}

/** Shows staff which text is missing. Customers see an empty text. */
function markMissingText(key: string): string {
  return isStaffAddress() ? `!${lastSegment(key)}!` : ''
}

function isStaffAddress(): boolean {
  return typeof window !== 'undefined' && window.location.href.includes('/admin')
}

function lastSegment(key: string): string {
  return key.slice(key.lastIndexOf('.') + 1)
}

function findText(messages: TextTree | undefined, key: string): string | undefined {
  // Servers sometimes send `null` instead of a branch.
  let node: TextNode | null | undefined = messages
  for (const segment of key.replace(/\[(\d+)\]/g, '.$1').split('.')) {
    if (typeof node !== 'object' || node === null || !Object.hasOwn(node, segment)) return undefined
    node = (node as TextTree)[segment]
  }
  return typeof node === 'string' ? node : undefined
}

/**
 * Replaces `{name}` and `{0}` by their values, or by nothing if there is no value. `{{ name }}` ignores upper and lower
 * case, and is left as it is if there is no value.
 */
export function fillText(text: string, values: TextValues): string {
  const byName = new Map(Object.entries(values).map(([name, value]) => [name, String(value ?? '')]))
  const byLowerName = new Map([...byName].map(([name, value]) => [name.toLowerCase(), value]))
  return text.replace(/\{\{ ?([\w.]+) ?\}\}|\{(\w+)\}/g, (placeholder, double?: string, single?: string) =>
    double === undefined
      ? (byName.get(single ?? '') ?? '')
      : (byLowerName.get(double.toLowerCase()) ?? placeholder),
  )
}

/** Plural texts have the form "one | many" or "none | one | many". */
function choosePlural(text: string, count: number): string {
  const forms = text.split('|').map((form) => form.trim())
  if (forms.length === 1) return forms[0] ?? ''
  const index = forms.length === 2 ? (count === 1 ? 0 : 1) : Math.min(Math.max(count, 0), 2)
  return forms[index] ?? ''
}

export function createTranslator(options: TranslatorOptions): Translator {
  const locale = shallowRef(options.locale)
  const fallbackLocale = shallowRef(options.fallbackLocale ?? options.locale)
  const messages = shallowRef<Record<string, TextTree>>({})
  const wantsDynamicTexts = shallowRef(options.wantsDynamicTexts ?? (() => false))
  const onMissing = options.onMissing ?? markMissingText
  const { showKeys = false } = options

  const keyInPlace = (key: string) => (showKeys === 'long' ? key : lastSegment(key))
  const rawText = (key: string) => findText(messages.value[locale.value], key)
  const lookUp = (key: string) => rawText(key) ?? findText(messages.value[fallbackLocale.value], key)

  function t(key: string, values?: TextValues): string {
    if (showKeys) return keyInPlace(key)
    const text = lookUp(key)
    if (text === undefined) return onMissing(key)
    return values ? fillText(text, values) : text
  }

  function tc(key: string, count: number, values: TextValues = { n: count, count }): string {
    if (showKeys) return keyInPlace(key)
    const text = lookUp(key)
    return text === undefined ? onMissing(key) : fillText(choosePlural(text, count), values)
  }

  function translate(defaultText: string | null | undefined, key: string): string {
    if (showKeys) return keyInPlace(key)
    return (wantsDynamicTexts.value() ? rawText(key) : undefined) ?? defaultText ?? ''
  }

  return {
    locale: readonly(locale),
    fallbackLocale: readonly(fallbackLocale),
    hasTexts: computed(() =>
      [locale.value, fallbackLocale.value].some((code) => Object.keys(messages.value[code] ?? {}).length > 0),
    ),
    setLocale: (code) => void (locale.value = code),
    setFallbackLocale: (code) => void (fallbackLocale.value = code),
    setDynamicTexts: (wanted) => void (wantsDynamicTexts.value = wanted),
    setMessages: (code, tree) => void (messages.value = { ...messages.value, [code]: tree }),
    getMessages: (code) => messages.value[code],
    t,
    tc,
    translate,
    rawText,
    hasText: (key) => rawText(key) !== undefined,
  }
}
