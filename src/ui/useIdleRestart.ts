import { onBeforeUnmount, onMounted, reactive, type Ref } from 'vue'
import { appClock } from '@/domains2/libraries/appClock'

interface IdleRestartOptions {
  /** Movements and presses inside this element count as activity. */
  element: Readonly<Ref<HTMLElement | null>>
  onExpire: () => unknown
  idleMs?: number
  countdownSeconds?: number
  /** If false, the time starts with the first call of `stay`. */
  startsAtOnce?: boolean
  /** Matches the question whether the customer is still there. Touching it doesn't count as activity. */
  questionSelector?: string
}

export interface IdleRestart {
  isAsking: boolean
  /** Whole seconds before the kiosk restarts. Undefined until the question is shown. */
  secondsLeft: number | undefined
  stay: () => void
  /** Stops the time until the next activity. */
  stop: () => void
}

const activity = ['mousemove', 'pointerdown', 'keydown', 'scroll']

/** Restarts an abandoned kiosk. First it asks whether the customer is still there. */
export function useIdleRestart({
  element,
  onExpire,
  idleMs = 60_000,
  countdownSeconds = 10,
  startsAtOnce = true,
  questionSelector,
}: IdleRestartOptions): IdleRestart {
  let idle: ReturnType<typeof setTimeout> | undefined
  let countdown: ReturnType<typeof setInterval> | undefined

  function stop() {
    clearTimeout(idle)
    clearInterval(countdown)
    restart.isAsking = false
    restart.secondsLeft = undefined
  }
  function stay() {
    watchActivity()
    stop()
    idle = setTimeout(ask, idleMs)
  }
  function ask() {
    const deadline = appClock.realNowTimestamp() + countdownSeconds * 1000
    restart.isAsking = true
    restart.secondsLeft = countdownSeconds
    countdown = setInterval(() => {
      const left = Math.ceil((deadline - appClock.realNowTimestamp()) / 1000)
      if (left > 0) return (restart.secondsLeft = left)
      stop()
      return onExpire()
    }, 100)
  }
  function onActivity({ target }: Event) {
    const isAnswer = questionSelector && target instanceof Element && target.closest(questionSelector)
    if (!isAnswer) stay()
  }
  /** Can be called again: the browser adds the same listener only once. */
  function watchActivity() {
    for (const event of activity)
      element.value?.addEventListener(event, onActivity, { capture: true, passive: true })
  }
  const restart = reactive<IdleRestart>({ isAsking: false, secondsLeft: undefined, stay, stop })

  onMounted(() => {
    if (startsAtOnce) stay()
  })
  onBeforeUnmount(() => {
    stop()
    for (const event of activity) element.value?.removeEventListener(event, onActivity, { capture: true })
  })
  return restart
}
