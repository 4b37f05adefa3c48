import { onBeforeUnmount } from 'vue'

/** What Enter means something else to: links, buttons, lists, and everything in a dialog. */
const ownEnter = 'a, button, select, textarea, [role="button"], .v-overlay-container'

/** Enter does what the screen's main button does; a key that is held down counts once. */
export function useEnterKey(press: () => unknown): void {
  function onKeydown(event: KeyboardEvent) {
    if (event.key !== 'Enter' || event.repeat || event.isComposing || event.defaultPrevented) return
    if (event.target instanceof Element && event.target.closest(ownEnter)) return
    press()
  }
  document.addEventListener('keydown', onKeydown)
  onBeforeUnmount(() => document.removeEventListener('keydown', onKeydown))
}
