/*
 * Tells the store whether the footer is visible once a component has mounted, and shows it again
 * when the component unmounts or the window unloads.
 */
import { nextTick, onBeforeUnmount, onMounted, watch } from 'vue'
import { useRoute } from 'vue-router'
import { CHANGE_FOOTER_VISIBILITY } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

/** Shows or hides the footer for the current page only. */
export function useFooter({ hidesFooter = false } = {}): void {
  const route = useRoute()
  const showFooter = (isShown: boolean) => void store().dispatch(CHANGE_FOOTER_VISIBILITY, isShown)
  // Kept as one function because removeEventListener only removes the same reference that was
  // added.
  const showFooterAgain = () => showFooter(true)

  watch(
    () => route.fullPath,
    () => hidesFooter && showFooterAgain(),
  )
  onMounted(async () => {
    window.addEventListener('beforeunload', showFooterAgain)
    await nextTick()
    showFooter(!hidesFooter)
  })
  onBeforeUnmount(() => {
    window.removeEventListener('beforeunload', showFooterAgain)
    showFooterAgain()
  })
}
