import { onBeforeUnmount, watch } from 'vue'
import appconfig from '@/config/appconfig'
import { store } from '@/store/storeInstance'
import { useTemplateContext } from '@/templates/context'

// The last scroll position, kept between visits to the catalog. 0 means that there is none to compare with.
let remembered = 0

/** Ignores small movements, because the basket button above the bar must not move away during a tap. */
const scrolledPixels = 24

/** Hides the lower menu bar while the customer scrolls down, and shows it again when they scroll up. */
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
