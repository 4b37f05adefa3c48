import { onBeforeUnmount, watch } from 'vue'
import appconfig from '@/config/appconfig'
import { store } from '@/store/storeInstance'
import { useTemplateContext } from '@/templates/context'

// Shared by all visits to the catalog; 0 means that the next position says nothing about the direction.
let remembered = 0

/** Less is a trembling finger, and the way to the basket stands on the bar: it must not move away from the tap. */
const scrolledPixels = 24

/** Slides the bottom menu bar away while the customer scrolls down, and back when they scroll up. */
export function useHidingMenuBar(): { showMenuBar: () => void } {
  const { eventBus, isMenuBarHidden, offset } = useTemplateContext()
  const showMenuBar = () => void (isMenuBarHidden.value = false)
  if (!appconfig.isBM100() || !store().getters.featureToggles.enableNavigationBar) return { showMenuBar }

  function follow() {
    const { currentY } = offset.value
    if (remembered !== 0) {
      if (Math.abs(currentY - remembered) < scrolledPixels) return
      isMenuBarHidden.value = currentY > remembered
    }
    remembered = currentY
  }
  const stopListening = eventBus.on('resetScrollPosition', () => (remembered = 0))
  watch(offset, follow)
  onBeforeUnmount(() => {
    stopListening()
    showMenuBar()
  })
  return { showMenuBar }
}
