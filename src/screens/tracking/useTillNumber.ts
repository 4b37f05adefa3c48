import { watch } from 'vue'
import appconfig from '@/config/appconfig'
import type { ErrorReply } from '@/services/contracts'
import { isFailedCall } from '@/services/http/failedCall'
import { foreignOrderNumberService } from '@/services/repositories'
import { SET_FOREIGN_ORDER_NUMBER } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useLeft } from '@/ui/useLeft'
import { useRepeatedQuestion } from './useRepeatedQuestion'

const askEveryMs = 5000
const usualPatienceMs = 60_000

interface TillAnswer {
  /** Empty while the till has none. */
  number: string
  /** The till has taken longer than usual. */
  isOverdue: boolean
}

interface TillListeners {
  onAnswer?: (answer: TillAnswer) => void
  /** Called when the server gives a reason. Other failures, such as a lost connection, are not reported. */
  onRefusal?: (refusal: ErrorReply) => void
}

/** Empty while the till has none, and undefined without an answer. */
async function numberAtTill(orderNumber: string): Promise<string | undefined> {
  const queryData = { orderNumber, tenantId: appconfig.tenantId }
  const reply = await foreignOrderNumberService.findForeignOrderNumber({ queryData })
  return reply && String(reply.data ?? '')
}

/** Where the till numbers the orders, asks for the number of the followed order until it is known. */
export function useTillNumber({ onAnswer, onRefusal }: TillListeners): { stopAsking: () => void } {
  const { getters, commit } = store()
  const { tillNumbersOrders, timers } = appconfig.tenantConfig
  const isLeft = useLeft()

  async function ask() {
    const { orderNumber, since = 0 } = getters.followedOrder ?? {}
    if (!orderNumber) return
    // The customer may follow another order by the time the answer comes, or none.
    const isOutdated = () =>
      isLeft() || getters.foreignOrderNumber || getters.followedOrder?.orderNumber !== orderNumber
    try {
      const number = await numberAtTill(orderNumber)
      if (number === undefined || isOutdated()) return
      if (number) {
        question.stop()
        commit(SET_FOREIGN_ORDER_NUMBER, { orderNumber, foreignOrderNumber: number })
      }
      const patienceMs = timers?.clearOrderAfterMsInterval ?? usualPatienceMs
      onAnswer?.({ number, isOverdue: Date.now() - since >= patienceMs })
    } catch (failure) {
      const refusal = isFailedCall<ErrorReply>(failure) ? failure.response?.data : undefined
      if (refusal?.message && !isOutdated()) onRefusal?.(refusal)
    }
  }

  const question = useRepeatedQuestion({ ask, pauseMs: () => askEveryMs })
  if (tillNumbersOrders && !getters.foreignOrderNumber) question.start(askEveryMs)
  return { stopAsking: question.stop }
}

/** Asks for the numbers of the other orders on the page, too: their food may be ready first, or at the same time. */
export function useOtherTillNumbers(): void {
  const { getters, commit } = store()
  const unnumbered = () =>
    appconfig.tenantConfig.tillNumbersOrders
      ? getters.followedOrders
          .slice(1)
          .flatMap(({ orderNumber, foreignOrderNumber }) => (foreignOrderNumber ? [] : (orderNumber ?? [])))
      : []

  async function askFor(orderNumber: string) {
    const foreignOrderNumber = await numberAtTill(orderNumber).catch(() => undefined)
    if (foreignOrderNumber) commit(SET_FOREIGN_ORDER_NUMBER, { orderNumber, foreignOrderNumber })
  }
  const question = useRepeatedQuestion({
    ask: () => Promise.all(unnumbered().map(askFor)),
    pauseMs: () => askEveryMs,
  })
  watch(
    () => unnumbered().length > 0,
    (isAsking) => (isAsking ? question.start() : question.stop()),
    { immediate: true },
  )
}
