import { onMounted, watch } from 'vue'
import type { RouteLocationRaw } from 'vue-router'

/** The front page goes by too fast to be read, so its alerts come along. */
const shopsWithAlerts = { path: '/shop-selection', state: { showsAlerts: true } }

/**
 * Carries out a tap that the start page's button took before the application was here. Call it after the page's own
 * `onMounted`: the tap leads on from a page that has done its start-up.
 */
export function useEarlyOrder(order: (shops: RouteLocationRaw) => unknown, mustWait = () => false): void {
  onMounted(() =>
    watch(
      mustWait,
      (waits) => {
        if (waits || !window.ORDER_TAPPED) return
        window.ORDER_TAPPED = false
        void order(shopsWithAlerts)
      },
      { immediate: true },
    ),
  )
}
