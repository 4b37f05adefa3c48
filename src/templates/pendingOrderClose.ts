import { onBeforeUnmount, reactive, watch } from 'vue'
import { useRouter } from 'vue-router'
import { appClock } from '@/domains2/libraries/appClock'
import { CART_SET_SHOP_DATA, mainTid6MutationTypes as types } from '@/store/mutation-types'
import { orderDomain } from '@/store/orderDomain'
import { store } from '@/store/storeInstance'

const clockMs = 500
const receiptMs = 200

export interface PendingOrderClose {
  /** The pickup time has come, in the shop's zone. */
  isExpired: boolean
  isAsking: boolean
  ask: () => void
  cancel: () => void
  /** Forgets the order and opens the home page. */
  accept: () => Promise<void>
}

/** How a customer leaves the order that the device follows. */
export function usePendingOrderClose(alsoForget: () => unknown): PendingOrderClose {
  const { getters, commit, dispatch } = store()
  const router = useRouter()

  const isOver = () =>
    !getters.pendingOrder ||
    orderDomain()?.isPickupTimeOver(
      getters.pendingOrder,
      getters.globalSelectedShop?.shopTimeZone || getters.serverData?.defaultTimeZone,
      appClock.getDate(),
    ) === true
  const close = reactive<PendingOrderClose>({
    isExpired: isOver(),
    isAsking: false,
    ask: () => void (close.isAsking = true),
    cancel: () => void (close.isAsking = false),
    async accept() {
      commit(types.SET_PENDING_ORDER, null)
      close.isAsking = false
      await dispatch(CART_SET_SHOP_DATA, { submitted: false })
      await alsoForget()
      await router.push('/')
    },
  })

  const look = () => void (close.isExpired = isOver())
  watch(() => getters.pendingOrder, look)
  const clock = setInterval(look, clockMs)
  onBeforeUnmount(() => clearInterval(clock))
  return close
}

/** Slides the receipt of the pending order up or down; a double tap counts once. */
export function usePendingReceiptToggle(): () => void {
  let waiting: ReturnType<typeof setTimeout> | undefined
  onBeforeUnmount(() => clearTimeout(waiting))
  return () => {
    document.getElementById('receipt-order-element')?.classList.replace('popup-move-down', 'popup-move-up')
    waiting ??= setTimeout(() => {
      waiting = undefined
      store().commit(types.TOGGLE_SHOW_PENDING_RECEIPT)
    }, receiptMs)
  }
}
