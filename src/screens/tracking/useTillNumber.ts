import { isFailedCall } from '@/services/http/failedCall'
import { onBeforeUnmount } from 'vue'
import { useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import { TimeBox } from '@/domains2/libraries/timeBox'
import type { ErrorReply } from '@/services/contracts'
import { foreignOrderNumberService } from '@/services/repositories'
import { BusinessModelStoreTypes as types, CART_SET_SHOP_DATA } from '@/store/mutation-types'
import { keepsOrder } from '@/store/pendingOrder'
import { store } from '@/store/storeInstance'
import { useLeft } from '@/ui/useLeft'
import { useRepeatedQuestion } from './useRepeatedQuestion'

const askEveryMs = 5000
const firstResetCheckMs = 1000
const usualPatienceMs = 60_000

interface TillAnswer {
  /** Empty while the till has none. */
  number: string
  /** The restaurant has had plenty of time. */
  isOverdue: boolean
}

interface TillListeners {
  onAnswer?: (answer: TillAnswer) => void
  /** The server said why; a lost connection or somebody's page on the way says nothing, and asking goes on. */
  onRefusal?: (refusal: ErrorReply) => void
}

/**
 * Where the till numbers the orders, asks for the number until it is known, and forgets an order that nobody follows
 * any more.
 */
export function useTillNumber({ onAnswer, onRefusal }: TillListeners): { stopAsking: () => void } {
  const { getters, commit, dispatch } = store()
  const router = useRouter()
  const { tenantConfig } = appconfig
  const patienceMs = tenantConfig.timers?.clearOrderAfterMsInterval ?? usualPatienceMs

  let checking: ReturnType<typeof setInterval> | undefined
  let isNumberKnown = false
  const isLeft = useLeft()

  /** Not a number while the time of the order is unknown. */
  const ageMs = () => Date.now() - Date.parse(getters.lastOrderCreatedTime ?? '')

  async function forgetOldOrder() {
    if (keepsOrder(getters)) return
    clearInterval(checking)
    commit(types.SET_PENDING_ORDER, null)
    await dispatch(CART_SET_SHOP_DATA, { submitted: false })
    await router.push('/')
  }
  const keepChecking = () => void (checking ??= setInterval(forgetOldOrder, patienceMs))

  async function ask() {
    const orderNumber = getters.pendingOrder?.orderNumber
    if (!orderNumber) return
    // The customer may follow another order by the time the answer comes, or none.
    const isOutdated = () => isLeft() || isNumberKnown || getters.pendingOrder?.orderNumber !== orderNumber
    try {
      const queryData = { orderNumber, tenantId: tenantConfig.tenantId }
      const reply = await foreignOrderNumberService.findForeignOrderNumber({ queryData })
      if (!reply || isOutdated()) return
      const number = String(reply.data ?? '')
      if (number) {
        isNumberKnown = true
        question.stop()
        commit(types.SET_FOREIGN_ORDER_NUMBER, number)
        keepChecking()
      }
      onAnswer?.({ number, isOverdue: ageMs() >= patienceMs })
    } catch (failure) {
      if (isOutdated()) return
      keepChecking()
      const refusal = isFailedCall<ErrorReply>(failure) ? failure.response?.data : undefined
      if (refusal?.message) onRefusal?.(refusal)
    }
  }

  const question = useRepeatedQuestion({ ask, pauseMs: () => askEveryMs })
  let firstCheck: ReturnType<typeof setTimeout> | undefined
  if (tenantConfig.tillNumbersOrders) {
    if (!getters.lastOrderCreatedTime) {
      commit(types.SET_LAST_ORDER_CREATED_TIME, TimeBox.realNow().toISO().exec())
    }
    firstCheck = setTimeout(forgetOldOrder, firstResetCheckMs)
    question.start(askEveryMs)
  }
  onBeforeUnmount(() => {
    clearTimeout(firstCheck)
    clearInterval(checking)
  })

  return { stopAsking: question.stop }
}
