import type { Directive } from 'vue'

const isTyping = (): boolean => Boolean(document.activeElement?.matches('input, textarea, select'))

/**
 * Puts the cursor into the field where a page begins, unless the customer is typing somewhere by then. The kit's own
 * "autofocus" waits a while, and comes again whenever the field scrolls into view.
 */
export const vFirstFocus: Directive<HTMLElement, boolean | undefined> = {
  mounted(element, { value: isWanted = true }) {
    if (isWanted && !isTyping()) element.querySelector('input')?.focus()
  },
}
