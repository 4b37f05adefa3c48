import { onBeforeUnmount } from 'vue'

/** Elements that react to Enter themselves. */
const ownEnter = 'a, button, select, textarea, [role="button"], .v-overlay-container'

/** Makes Enter press the screen's main button. Holding the key down counts once. */
export function useEnterKey(press: () => unknown): void {
  function onKeydown(event: KeyboardEvent) {
    if (event.key !== 'Enter' || event.repeat || event.isComposing || event.defaultPrevented) return
    if (event.target instanceof Element && event.target.closest(ownEnter)) return
    press()
  }
  document.addEventListener('keydown', onKeydown)
  onBeforeUnmount(() => document.removeEventListener('keydown', onKeydown))
}
