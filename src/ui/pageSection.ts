import { onMounted, onScopeDispose } from 'vue'
import { isNavigationFailure, NavigationFailureType, useRouter } from 'vue-router'

/** Some names end in a slash and are linked without it. */
function findSection(wanted: string): HTMLElement | undefined {
  const name = wanted.replace(/\/$/, '')
  return [name, `${name}/`].flatMap(
    (spelling) => document.getElementsByName(spelling)[0] ?? document.getElementById(spelling) ?? [],
  )[0]
}

/**
 * Keeps a part of the page at the top of the view until the customer takes over. On a slow line the part comes late,
 * and so does what stands above it, or below it and gives the room to scroll that far. Returns the way to stop.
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
    // Not before: whoever answers the cookie question while they wait still wants to arrive.
    stopAt('pointerdown', 'keydown', 'click')
  }
  // With the next picture, when the router has put the new page at its top.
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

/** Gives a page the way to one of its parts, by name or id; anything but a name ends the way that was begun. */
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
  // Customers who come back find the place that they left.
  const arrive = () => scrollToSection(window.history.state?.scroll ? undefined : wanted())

  onMounted(arrive)
  onScopeDispose(
    router.afterEach((_to, _from, failure) => {
      if (!failure) arrive()
      // The link to where one is already leads there once more.
      else if (isNavigationFailure(failure, NavigationFailureType.duplicated)) scrollToSection(wanted())
    }),
  )
}
