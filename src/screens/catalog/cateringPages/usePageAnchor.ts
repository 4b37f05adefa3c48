import { nextTick, onBeforeUnmount, onMounted, watch } from 'vue'
import { useRoute } from 'vue-router'
import { scrollToSection } from '@/ui/pageSection'

const tries = 5
const betweenMs = 150

/** Scrolls to the part of the page that the address names, until everything above it has its height. */
export function usePageAnchor(): void {
  const route = useRoute()
  const timers = new Set<ReturnType<typeof setTimeout>>()

  const scrollIn = (ms: number) => timers.add(setTimeout(() => scrollToSection(route.query.section), ms))

  onMounted(async () => {
    // Customers who come back find the place that they left.
    if ((window.history.state as { scroll?: unknown } | null)?.scroll) return
    await nextTick()
    for (let attempt = 1; attempt <= tries; attempt += 1) scrollIn(attempt * betweenMs)
  })
  watch(
    () => route.fullPath,
    async () => {
      await nextTick()
      scrollIn(0)
    },
  )
  onBeforeUnmount(() => timers.forEach(clearTimeout))
}
