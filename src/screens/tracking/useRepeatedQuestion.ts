import { onBeforeUnmount } from 'vue'
import { patience, within } from '@/services/waits'

interface RepeatedQuestion {
  /** Handles its own failures. */
  ask: () => Promise<unknown>
  /** From the answer, or from the end of the wait for it, to the next question; in milliseconds. */
  pauseMs: () => number
}

/**
 * Asks the server the same question until `stop` is called or the page is left. A question that nothing answers is
 * asked again. A locked phone sleeps through its timers, and a tunnel swallows requests: then it is asked at once
 * when the phone wakes up or is online again.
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
