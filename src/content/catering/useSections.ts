/*
 * Scrolls to the section named in the address whenever the address changes, and hides the footer
 * on request until the user moves on.
 */
import { nextTick, onBeforeUnmount, onMounted, watch } from 'vue'
import { useRoute } from 'vue-router'
import { CHANGE_FOOTER_VISIBILITY } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { scrollToSection } from '@/ui/pageSection'

/** For pages whose parts have addresses: "?section=Sporgsmal" leads to the element of that name. */
export function useSections({ hidesFooter = false } = {}): void {
  const route = useRoute()
  const showFooter = (isShown: boolean) => void store().dispatch(CHANGE_FOOTER_VISIBILITY, isShown)
  const showFooterAgain = () => showFooter(true)

  watch(
    () => route.fullPath,
    () => {
      if (hidesFooter) showFooterAgain()
      // The watcher runs before Vue updates the page, so the timer puts the scroll after that
      // update. The section is read when the timer fires.
      setTimeout(() => scrollToSection(route.query.section))
    },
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
