/*
 * Publishes the time of the app's clock in a ref, which a timer renews until the component is
 * unmounted.
 */
import { onBeforeUnmount, ref, type Ref } from 'vue'
import { appClock } from '@/domains2/libraries/appClock'

const tickMs = 500

/** The current moment, for countdowns. */
export function useNow(): Readonly<Ref<Date>> {
  const now = ref(appClock.getDate())
  const clock = setInterval(() => (now.value = appClock.getDate()), tickMs)
  onBeforeUnmount(() => clearInterval(clock))
  return now
}
