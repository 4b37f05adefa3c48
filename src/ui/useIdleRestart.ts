import { onBeforeUnmount, onMounted, reactive, type Ref } from 'vue'
import { appClock } from '@/domains2/libraries/appClock'

interface IdleRestartOptions {
  /** Whoever moves in here is there. */
  element: Readonly<Ref<HTMLElement | null>>
  onExpire: () => unknown
  idleMs?: number
  countdownSeconds?: number
}

export interface IdleRestart {
  isAsking: boolean
  /** Whole seconds before the kiosk starts over; none while nobody is asked. */
  secondsLeft: number | undefined
  stay: () => void
}

const activity = ['mousemove', 'pointerdown', 'keydown', 'scroll']

/** On a kiosk: asks after a while without a touch whether the customer is still there, then starts over. */
export function useIdleRestart({
  element,
  onExpire,
  idleMs = 60_000,
  countdownSeconds = 10,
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
  const restart = reactive<IdleRestart>({ isAsking: false, secondsLeft: undefined, stay })

  onMounted(() => {
    for (const event of activity)
      element.value?.addEventListener(event, stay, { capture: true, passive: true })
    stay()
  })
  onBeforeUnmount(() => {
    stop()
    for (const event of activity) element.value?.removeEventListener(event, stay, { capture: true })
  })
  return restart
}
