import type { Directive } from 'vue'

const isTyping = (): boolean => Boolean(document.activeElement?.matches('input, textarea, select'))

/**
 * Focuses the first field of a page, unless the customer is typing in another one. Vuetify's `autofocus` is slower, and
 * focuses the field again whenever it scrolls into view.
 */
export const vFirstFocus: Directive<HTMLElement, boolean | undefined> = {
  mounted(element, { value: isWanted = true }) {
    if (isWanted && !isTyping()) element.querySelector('input')?.focus()
  },
}
