/*
 * Polls the app's clock into a ref that templates can follow, and stops when the component using
 * it unmounts.
 */
import { onBeforeUnmount, ref, type Ref } from 'vue'
import { appClock } from '@/domains2/libraries/appClock'

/** The current time, updated at intervals. */
export function useNow(tickMs = 500): Readonly<Ref<Date>> {
  const now = ref(appClock.getDate())
  const clock = setInterval(() => (now.value = appClock.getDate()), tickMs)
  onBeforeUnmount(() => clearInterval(clock))
  return now
}
