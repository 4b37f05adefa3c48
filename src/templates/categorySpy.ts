import { onBeforeUnmount, ref, watch, type Ref } from 'vue'
import { afterPaint } from '@/services/afterPaint'
import type { ScrollOffset } from '@/templates/context'
import { gentle } from '@/ui/motion'

/** Without scroll events for this long, the page has stopped. */
const restMs = 150

const anchorOf = (name: string): HTMLElement | undefined => document.getElementsByName(`ANCHOR_${name}`)[0]

/** The height of the part of the top bar that doesn't scroll away. On kiosks it is enlarged. */
function barHeight(): number {
  const bar = document.getElementsByName('TopMenu-gt2')[0]
  if (!bar?.offsetHeight) return 0
  const zoom = bar.getBoundingClientRect().height / bar.offsetHeight
  return (bar.offsetHeight + (parseFloat(getComputedStyle(bar).top) || 0)) * zoom
}

export interface CategorySpy {
  /** The category that the customer looks at. */
  readonly active: Readonly<Ref<string | undefined>>
  scrollTo: (name: string) => void
  /** Call this when sections were added, removed or resized. */
  refresh: () => void
}

/**
 * Connects tabs and page: scrolling marks the tab of the section below the bar, and a tap on a tab scrolls to its
 * section. Positions are always measured anew, because products and pictures that load late move the sections.
 */
export function useCategorySpy(
  names: Ref<readonly string[]>,
  offset: Readonly<Ref<ScrollOffset>>,
): CategorySpy {
  const active = ref<string>()
  // A tapped tab stays marked until the customer scrolls, even if the page is too short for its section to reach the bar.
  let tapped: string | undefined
  /** A tapped tab whose section isn't on the page yet. */
  let awaited: string | undefined
  let isAtRest = false
  let rest: ReturnType<typeof setTimeout> | undefined

  const distance = (name: string) => {
    const anchor = anchorOf(name)
    return anchor && anchor.getBoundingClientRect().top - barHeight()
  }

  function findActive(): string | undefined {
    // Most screens have no categories. Avoid measuring there, because it is slow.
    if (!names.value.length) return undefined
    const shown = names.value.filter(anchorOf)
    const isAtEnd =
      window.scrollY > 0 && window.scrollY + window.innerHeight >= document.documentElement.scrollHeight - 2
    const reached = isAtEnd ? shown : shown.filter((name) => distance(name)! <= 8)
    return reached.at(-1) ?? names.value[0]
  }

  function waitForRest() {
    clearTimeout(rest)
    rest = setTimeout(() => {
      // Sections above may have grown while the page was scrolling, so the distance is measured again.
      const left = tapped ? distance(tapped) : undefined
      const before = window.scrollY
      if (left && Math.abs(left) > 2) window.scrollBy({ top: left, behavior: 'instant' })
      isAtRest = window.scrollY === before
      if (!isAtRest) waitForRest()
    }, restMs)
  }

  function refresh() {
    if (awaited) return anchorOf(awaited) && scrollTo(awaited)
    if (tapped && names.value.includes(tapped)) return
    active.value = findActive()
  }

  /** Measures only after the page has been drawn. */
  async function refreshSoon() {
    if (!names.value.includes(active.value ?? '')) active.value = names.value[0]
    await afterPaint()
    refresh()
  }

  function scrollTo(name: string) {
    const left = distance(name)
    active.value = name
    awaited = left === undefined ? name : undefined
    if (left === undefined) return
    tapped = name
    isAtRest = false
    window.scrollBy({ top: left, behavior: gentle() })
    waitForRest()
  }

  watch(offset, () => {
    if (tapped && !isAtRest) return waitForRest()
    tapped = undefined
    refresh()
  })
  watch(
    names,
    () => {
      tapped = undefined
      void refreshSoon()
    },
    { immediate: true },
  )
  /** Stops scrolling to a section when the customer touches the page. */
  function letGo() {
    clearTimeout(rest)
    awaited = undefined
    isAtRest = true
  }
  const touches = ['pointerdown', 'wheel', 'keydown']
  for (const type of touches) window.addEventListener(type, letGo, { passive: true })
  onBeforeUnmount(() => {
    letGo()
    for (const type of touches) window.removeEventListener(type, letGo)
  })

  return { active, scrollTo, refresh: refreshSoon }
}
