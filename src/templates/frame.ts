import { onBeforeUnmount, ref, shallowRef, watch } from 'vue'
import { useRoute } from 'vue-router'
import { afterPaint } from '@/services/afterPaint'
import { store } from '@/store/storeInstance'
import { checkoutScreens } from './checkoutSteps'
import { decreaseStep } from './decreaseStep'
import { provideTemplateContext, type CheckoutScreens, type TemplateContext } from './context'
import { markPage } from './markPage'
import { fetchStepsAhead } from './stepsAhead'

/** Sets the title of the browser tab. In test environments it names the environment. */
export function setFrameTitle(title: string): void {
  const { envPrefix } = store().getters
  document.title = ['p', 'x'].includes(envPrefix) ? title : `${envPrefix}-${title}`
}

/** Sets up what the chains' and the demo's templates have in common. */
export function provideFrame(
  name: 'gt2' | 'gt3' | 'demo',
  ownScreens: CheckoutScreens = {},
): TemplateContext {
  markPage(name)
  const route = useRoute()

  const offset = shallowRef({ hasScrolled: false, currentY: 0 })
  let isFollowing = false
  async function followScrolling() {
    if (isFollowing) return
    isFollowing = true
    // Wait until the new page has been drawn and scrolled to its top.
    await afterPaint()
    isFollowing = false
    const logoRow = document.querySelector('.logo-wrapper')?.getBoundingClientRect().height ?? 0
    offset.value = { hasScrolled: window.scrollY > logoRow, currentY: window.scrollY }
  }
  document.addEventListener('scroll', followScrolling, { passive: true })
  onBeforeUnmount(() => document.removeEventListener('scroll', followScrolling))

  const isMenuBarHidden = ref(false)
  watch(
    () => route.name,
    () => (isMenuBarHidden.value = false),
  )
  const screens = { ...checkoutScreens, ...ownScreens }
  fetchStepsAhead(screens)
  return provideTemplateContext({
    offset,
    checkoutScreens: screens,
    decreaseStep,
    isMenuBarHidden,
  })
}
