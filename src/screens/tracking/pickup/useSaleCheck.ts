/*
 * Looks at the pending order every second until its pickup is near, then asks the monitoring
 * service about it a single time. The ref is false until that answer comes, and stays false for
 * tenants without this check.
 */
import { onBeforeUnmount, ref, type Ref } from 'vue'
import appconfig from '@/config/appconfig'
import { appClock } from '@/domains2/libraries/appClock'
import { millisecondsToMinutes } from '@/domains2/libraries/Utils'
import { hasSaleArrived, millisecondsToPickup, monitoringAlarmId } from '@/domains2/orders/orderTracking'
import { monitoringAlarmService } from '@/services/repositories'
import { store } from '@/store/storeInstance'

const tickMs = 1000
const minutesBefore = 10

/** Checks once, shortly before the pickup, whether the restaurant has received the order. True if it may not have. */
export function useSaleCheck(): Ref<boolean> {
  const isInDoubt = ref(false)
  if (!appconfig.tenantConfig.checksArrivalOfSale) return isInDoubt
  const { getters } = store()

  async function check(orderNumber: string) {
    try {
      const id = monitoringAlarmId(orderNumber, appconfig.envPrefix())
      isInDoubt.value = !hasSaleArrived(await monitoringAlarmService.findByOrderNumber({ orderNumber: id }))
    } catch {
      // Without an answer, the arrival isn't confirmed, so a failure counts as doubt.
      isInDoubt.value = true
    }
  }

  const trigger = setInterval(() => {
    const order = getters.pendingOrder
    // With 12 minutes left it waits, with 10 or after the pickup time it checks. A NaN keeps it
    // waiting.
    if (!order || !(millisecondsToMinutes(millisecondsToPickup(order, appClock.getDate())) <= minutesBefore))
      return
    // Stopped before the request, or the next tick would send another one.
    clearInterval(trigger)
    void check(order.orderNumber)
  }, tickMs)
  onBeforeUnmount(() => clearInterval(trigger))
  return isInDoubt
}
