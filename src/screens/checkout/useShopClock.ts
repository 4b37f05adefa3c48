/*
 * Reads the time every two seconds but replaces the clock's value only when the minute or the date
 * differs, so watchers aren't woken by each check. It must be called during a component's setup,
 * because unmounting stops the interval and the listener.
 */
import { onBeforeUnmount, readonly, shallowRef, watch, type Ref } from 'vue'
import { Formats, TimeBox } from '@/domains2/libraries/timeBox'

export interface ShopTime {
  /** "yyyy-MM-dd" */
  date: string
  /** "HH:mm" */
  time: string
}

const checkEveryMs = 2000

/** Date and time in the shop's time zone. Updated each minute, when the phone wakes up, and on request. */
export function useShopClock(zone: Readonly<Ref<string>>): {
  clock: Readonly<Ref<ShopTime>>
  lookAtClock: () => void
} {
  const read = (): ShopTime => {
    const there = TimeBox.now().convertTimezones(zone.value)
    return { date: there.format(Formats.YYYY_MM_DD).exec(), time: there.format(Formats.HH_mm).exec() }
  }
  const clock = shallowRef(read())
  const tick = () => {
    const now = read()
    // The date counts too: after exactly 24 hours of sleep, the time would look unchanged.
    if (now.time !== clock.value.time || now.date !== clock.value.date) clock.value = now
  }
  watch(zone, tick)
  const timer = window.setInterval(tick, checkEveryMs)
  document.addEventListener('visibilitychange', tick)
  onBeforeUnmount(() => {
    window.clearInterval(timer)
    document.removeEventListener('visibilitychange', tick)
  })
  return { clock: readonly(clock), lookAtClock: tick }
}
