import { computed, reactive, ref } from 'vue'
import { delay } from '@/services/appUtils/asynchronous'
import type { SubscriptionDetails } from '@/services/contracts'
import { reportFault } from '@/services/faults'
import { patience, within } from '@/services/waits'
import { GATHER_USER_DATA } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useLeft } from '@/ui/useLeft'

const secondLookMs = 3000

/** Nobody is kept waiting for a silent server; the work goes on all the same. */
export const inTime = <T>(work: Promise<T>, otherwise: T): Promise<T> =>
  within(patience.answer, work, otherwise)

/** False: the store holds no more than what this device saw last. */
export const readAccount = (): Promise<boolean> => inTime(store().dispatch(GATHER_USER_DATA), false)

export type Outcome = 'done' | 'failed' | 'unknown'

export interface Change {
  /** True: the answer itself shows the change. That there is an answer shows nothing. */
  send: () => Promise<boolean>
  isShown: (membership: SubscriptionDetails) => boolean
  /** Runs when the change is seen, which may be long after it was sent. */
  onShown?: () => void
}

/**
 * What a page may say of a membership: nothing before the server has been asked, and of a change only what the
 * account shows afterwards.
 */
export function useTodaysAccount() {
  const { getters } = store()
  const isLeft = useLeft()
  const state = ref<'reading' | 'read' | 'unread' | 'unconfirmed'>('reading')
  /** Sent, and nobody knows yet what has become of it. */
  let open: Change | undefined

  const membership = computed(() => getters.subscriptionDetails)

  async function outcomeOf({ isShown }: Change): Promise<Outcome> {
    if (!(await readAccount())) return 'unknown'
    return membership.value && isShown(membership.value) ? 'done' : 'failed'
  }

  function settle(change: Change, outcome: Outcome): Outcome {
    open = outcome === 'unknown' ? change : undefined
    state.value = open ? 'unconfirmed' : 'read'
    if (outcome === 'done') change.onShown?.()
    return outcome
  }

  /** Whether an earlier try has had its way. */
  const check = async (change: Change) => settle(change, await outcomeOf(change))

  async function read(): Promise<void> {
    state.value = 'reading'
    if (open) await check(open)
    else state.value = (await readAccount()) ? 'read' : 'unread'
  }

  async function lookAgain(change: Change) {
    await delay(secondLookMs)
    if (isLeft() || open !== change) return
    if ((await outcomeOf(change)) === 'done' && open === change) settle(change, 'done')
  }

  async function make(change: Change): Promise<Outcome> {
    open = change
    let isAnswered = true
    try {
      if (await change.send()) return settle(change, 'done')
    } catch (failure) {
      void reportFault(failure)
      isAnswered = false
    }
    const seen = await outcomeOf(change)
    // What the server has taken without a word against it may only be late.
    const outcome = seen === 'failed' && isAnswered ? 'unknown' : seen
    if (outcome === 'unknown') void lookAgain(change)
    return settle(change, outcome)
  }

  return reactive({
    state,
    membership,
    /** Guests have no account to wait for. */
    isKnown: computed(() => state.value === 'read' || !getters.applicationUserLoggedIn),
    read,
    check,
    make,
    /** For whoever does not wait any longer for the answer to a change. */
    stopWaiting: () => void (open && settle(open, 'unknown')),
  })
}

export type TodaysAccount = ReturnType<typeof useTodaysAccount>
