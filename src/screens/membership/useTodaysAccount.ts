import { computed, reactive, ref } from 'vue'
import { delay } from '@/services/appUtils/asynchronous'
import type { SubscriptionDetails } from '@/services/contracts'
import { reportFault } from '@/services/faults'
import { isEnded } from '@/services/http/refusal'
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

/** unknown: the account doesn't show the change, but it may still come. */
export type Outcome = 'done' | 'failed' | 'unknown'

export interface Change {
  /** Resolves with true only if the answer's content shows the change. */
  send: () => Promise<boolean>
  isShown: (membership: SubscriptionDetails) => boolean
  /** Whether the server may still be making this change for another tab, or for this one before it was reloaded. */
  isUnderWay?: () => boolean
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
  /** The number of requests that the server may still be carrying out. */
  let underWay = 0

  const membership = computed(() => getters.subscriptionDetails)

  async function outcomeOf({ isShown, isUnderWay }: Change): Promise<Outcome> {
    if (!(await readAccount())) return 'unknown'
    if (membership.value && isShown(membership.value)) return 'done'
    return underWay || isUnderWay?.() ? 'unknown' : 'failed'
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
    if (open) return void (await check(open))
    const reading = store().dispatch(GATHER_USER_DATA)
    state.value = (await inTime(reading, false)) ? 'read' : 'unread'
    // An answer that comes later still counts.
    if ((await reading) && state.value === 'unread') state.value = 'read'
  }

  async function lookAgain(change: Change) {
    await delay(secondLookMs)
    if (isLeft() || open !== change) return
    if ((await outcomeOf(change)) === 'done' && open === change) settle(change, 'done')
  }

  async function carryOut(change: Change): Promise<Outcome> {
    let hasEnded = false
    underWay += 1
    try {
      if (await change.send()) return settle(change, 'done')
    } catch (failure) {
      void reportFault(failure)
      hasEnded = isEnded(failure)
    } finally {
      underWay -= 1
    }
    let outcome = await outcomeOf(change)
    if (outcome === 'failed' && hasEnded) {
      // The account may show a change a little late.
      await delay(secondLookMs)
      outcome = await outcomeOf(change)
    }
    if (outcome === 'failed' && !hasEnded) outcome = 'unknown'
    if (outcome === 'unknown') void lookAgain(change)
    return settle(change, outcome)
  }

  /** Called when the customer no longer waits for the answer to a change. It still counts when it comes. */
  const stopWaiting = () => void (open && settle(open, 'unknown'))

  /** Sends a change. "unknown" comes after `patience.answer` at the latest, and the outcome may follow it. */
  async function make(change: Change): Promise<Outcome> {
    open = change
    const outcome = await inTime(carryOut(change), undefined)
    return outcome ?? settle(change, 'unknown')
  }

  return reactive({
    state,
    membership,
    /** True once the account has been loaded. Always true for guests. */
    isKnown: computed(() => state.value === 'read' || !getters.applicationUserLoggedIn),
    read,
    check,
    make,
    stopWaiting,
  })
}

export type TodaysAccount = ReturnType<typeof useTodaysAccount>
