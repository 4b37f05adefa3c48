import { onBeforeUnmount } from 'vue'
import { patience, within } from '@/services/waits'

interface RepeatedQuestion {
  /** Must not reject. */
  ask: () => Promise<unknown>
  /** The milliseconds between an answer, or the end of the wait for one, and the next question. */
  pauseMs: () => number
}

/**
 * Asks the server the same question until `stop` is called or the page is left. Asks again when no answer comes, and at
 * once when the phone is unlocked or online again: until then, its timers may have stood still and its requests failed.
 */
export function useRepeatedQuestion({ ask, pauseMs }: RepeatedQuestion) {
  let timer: ReturnType<typeof setTimeout> | undefined
  let isAsking = false
  let latest = 0

  const askAfter = (delayMs: number) => void (timer = setTimeout(() => void askNow(), delayMs))

  async function askNow() {
    clearTimeout(timer)
    const own = (latest += 1)
    await within(patience.answer, ask())
    if (isAsking && own === latest) askAfter(pauseMs())
  }

  const askWhenAwake = () => {
    if (isAsking && document.visibilityState === 'visible') void askNow()
  }
  window.addEventListener('online', askWhenAwake)
  document.addEventListener('visibilitychange', askWhenAwake)

  function stop() {
    isAsking = false
    clearTimeout(timer)
  }
  onBeforeUnmount(() => {
    stop()
    window.removeEventListener('online', askWhenAwake)
    document.removeEventListener('visibilitychange', askWhenAwake)
  })

  return {
    start(delayMs = 0) {
      isAsking = true
      askAfter(delayMs)
    },
    stop,
    isAsking: () => isAsking,
  }
}
