import { onMounted, watch } from 'vue'
import type { HistoryState } from 'vue-router'

/**
 * Carries out a tap on the start page's order button from before the application had loaded. Call it after the page's own
 * `onMounted`, because the page must have finished its start.
 */
export function useEarlyOrder(order: (state: HistoryState) => unknown, mustWait = () => false): void {
  onMounted(() =>
    watch(
      mustWait,
      (waits) => {
        if (waits || !window.ORDER_TAPPED) return
        window.ORDER_TAPPED = false
        // The front page is left at once, so the next page shows its notices.
        void order({ showsAlerts: true })
      },
      { immediate: true },
    ),
  )
}
