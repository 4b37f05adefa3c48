import { onMounted, onScopeDispose } from 'vue'
import { isNavigationFailure, NavigationFailureType, useRouter } from 'vue-router'

/** Some sections have names that end in a slash, but links leave it out. */
function findSection(wanted: string): HTMLElement | undefined {
  const name = wanted.replace(/\/$/, '')
  return [name, `${name}/`].flatMap(
    (spelling) => document.getElementsByName(spelling)[0] ?? document.getElementById(spelling) ?? [],
  )[0]
}

/**
 * Keeps scrolling to a section until the customer scrolls or presses something. On a slow connection the section appears
 * late, and content above it moves it. Returns a function that stops it.
 */
function followSection(name: string): () => void {
  const listening = new AbortController()
  let frame = 0
  const parts = new MutationObserver(scrollSoon)
  const size = new ResizeObserver(scrollSoon)

  function stop() {
    listening.abort()
    cancelAnimationFrame(frame)
    parts.disconnect()
    size.disconnect()
  }
  const stopAt = (...types: string[]) =>
    types.forEach((type) =>
      window.addEventListener(type, stop, { capture: true, passive: true, signal: listening.signal }),
    )
  function scroll() {
    const part = findSection(name)
    if (!part) return
    part.scrollIntoView()
    // Only now, because customers may answer the cookie question while they wait for the section.
    stopAt('pointerdown', 'keydown', 'click')
  }
  // In the next frame, after the router has scrolled the new page to its top.
  function scrollSoon() {
    cancelAnimationFrame(frame)
    frame = requestAnimationFrame(scroll)
  }

  stopAt('wheel', 'touchmove')
  parts.observe(document.body, { childList: true, subtree: true })
  size.observe(document.body)
  scrollSoon()
  return stop
}

/** Returns a function that scrolls to a section by name or id. Called without a name, it stops scrolling. */
export function useSectionScroll(): (section?: unknown) => void {
  let stop: (() => void) | undefined
  onScopeDispose(() => stop?.())
  return (section) => {
    stop?.()
    const [name] = [section].flat()
    stop = typeof name === 'string' && name ? followSection(name) : undefined
  }
}

/** For pages whose parts have addresses: "?section=Sporgsmal" leads to the element of that name. */
export function usePageAnchor(): void {
  const router = useRouter()
  const scrollToSection = useSectionScroll()
  const wanted = () => router.currentRoute.value.query.section
  // When customers go back, the router restores their scroll position.
  const arrive = () => scrollToSection(window.history.state?.scroll ? undefined : wanted())

  onMounted(arrive)
  onScopeDispose(
    router.afterEach((_to, _from, failure) => {
      if (!failure) arrive()
      // A link to the current address scrolls there again.
      else if (isNavigationFailure(failure, NavigationFailureType.duplicated)) scrollToSection(wanted())
    }),
  )
}
