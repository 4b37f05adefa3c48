import { onBeforeUnmount, onMounted, reactive, type Ref } from 'vue'
import { appClock } from '@/domains2/libraries/appClock'

interface IdleRestartOptions {
  /** Whoever moves in here is there. */
  element: Readonly<Ref<HTMLElement | null>>
  onExpire: () => unknown
  idleMs?: number
  countdownSeconds?: number
  /** False waits for the first call of `stay`. */
  startsAtOnce?: boolean
  /** What is touched inside of this is an answer, and no sign of going on. */
  questionSelector?: string
}

export interface IdleRestart {
  isAsking: boolean
  /** Whole seconds before the kiosk starts over; none while nobody is asked. */
  secondsLeft: number | undefined
  stay: () => void
  /** Nobody is waited for, until something moves. */
  stop: () => void
}

const activity = ['mousemove', 'pointerdown', 'keydown', 'scroll']

/** On a kiosk: asks after a while without a touch whether the customer is still there, then starts over. */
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
  /** Listeners that are there already are not added again. */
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
