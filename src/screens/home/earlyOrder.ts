import { onMounted, watch } from 'vue'
import type { HistoryState } from 'vue-router'

/**
 * Carries out a tap that the start page's button took before the application was here. Call it after the page's own
 * `onMounted`: the tap leads on from a page that has done its start-up.
 */
export function useEarlyOrder(order: (state: HistoryState) => unknown, mustWait = () => false): void {
  onMounted(() =>
    watch(
      mustWait,
      (waits) => {
        if (waits || !window.ORDER_TAPPED) return
        window.ORDER_TAPPED = false
        // The front page goes by too fast to be read, so its alerts come along.
        void order({ showsAlerts: true })
      },
      { immediate: true },
    ),
  )
}
