import { computed, reactive, ref } from 'vue'
import { delay } from '@/services/appUtils/asynchronous'
import type { SubscriptionDetails } from '@/services/contracts'
import { reportFault } from '@/services/faults'
import { patience, within } from '@/services/waits'
import { GATHER_USER_DATA } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useLeft } from '@/ui/useLeft'

const secondLookMs = 3000

/** Limits the wait for an answer. The work itself continues. */
export const inTime = <T>(work: Promise<T>, otherwise: T): Promise<T> =>
  within(patience.answer, work, otherwise)

/** Loads the account. Returns false if that failed, so that the store may have old data. */
export const readAccount = (): Promise<boolean> => inTime(store().dispatch(GATHER_USER_DATA), false)

export type Outcome = 'done' | 'failed' | 'unknown'

export interface Change {
  /** Resolves with true only if the answer's content shows the change. */
  send: () => Promise<boolean>
  isShown: (membership: SubscriptionDetails) => boolean
  /** Called when the account shows the change, which may be long after it was sent. */
  onShown?: () => void
}

/**
 * The account for pages that show or change a membership. Nothing is shown before it has been loaded, and a change only
 * counts once the account shows it.
 */
export function useTodaysAccount() {
  const { getters } = store()
  const isLeft = useLeft()
  const state = ref<'reading' | 'read' | 'unread' | 'unconfirmed'>('reading')
  /** A change that was sent, and whose result is unknown. */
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

  /** Checks whether an earlier attempt has succeeded. */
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
    // The server has accepted the request, so the account may just not show the change yet.
    const outcome = seen === 'failed' && isAnswered ? 'unknown' : seen
    if (outcome === 'unknown') void lookAgain(change)
    return settle(change, outcome)
  }

  return reactive({
    state,
    membership,
    /** True once the account has been loaded. Always true for guests. */
    isKnown: computed(() => state.value === 'read' || !getters.applicationUserLoggedIn),
    read,
    check,
    make,
    /** Called when the customer no longer waits for the answer to a change. */
    stopWaiting: () => void (open && settle(open, 'unknown')),
  })
}

export type TodaysAccount = ReturnType<typeof useTodaysAccount>
