import { sessionStore } from '@/config/browserStorage'

// Keeps texts that customers have typed when the application reloads the page by itself.

const key = 'typedText'
const longestWaitMs = 20_000
const lookMs = 200

type Field = HTMLInputElement | HTMLTextAreaElement
interface Kept {
  path: string
  texts: [name: string, text: string][]
}

/** Fields are found by their label, because their ids change with each visit. */
function fieldsByName(): Map<string, Field> {
  const kinds = ['text', 'email', 'tel', 'number', 'search'].map((type) => `input[type=${type}]`)
  const fields = document.querySelectorAll<Field>([...kinds, 'textarea'].join())
  const named = new Map<string, Field>()
  for (const field of fields) {
    const name = field.labels?.[0]?.textContent?.trim() || field.ariaLabel || field.placeholder
    // If two fields have the same label, only the first one is kept.
    if (name && !field.readOnly && !named.has(name)) named.set(name, field)
  }
  return named
}

export function keepTypedText(): void {
  const texts = [...fieldsByName()].map(([name, { value }]) => [name, value]).filter(([, text]) => text)
  if (texts.length) sessionStore.write(key, JSON.stringify({ path: window.location.pathname, texts }))
}

/** Fills in the kept texts when their fields appear. */
export function restoreTypedText(): void {
  const kept = JSON.parse(sessionStore.read(key) ?? 'null') as Kept | null
  if (!kept) return
  sessionStore.remove(key)
  const missing = new Map(kept.texts)
  const fill = () => {
    if (window.location.pathname !== kept.path) return
    const fields = fieldsByName()
    for (const [name, text] of missing) {
      const field = fields.get(name)
      if (!field) continue
      missing.delete(name)
      if (field.value === text) continue
      field.value = text
      field.dispatchEvent(new Event('input', { bubbles: true }))
      field.dispatchEvent(new Event('change', { bubbles: true }))
    }
  }
  const looking = setInterval(fill, lookMs)
  setTimeout(clearInterval, longestWaitMs, looking)
}
