import { computed, onBeforeUnmount, reactive, ref, watch } from 'vue'
import { useRouter } from 'vue-router'
import { appClock } from '@/domains2/libraries/appClock'
import { CART_SET_SHOP_DATA, CLOSE_ORDER, mainTid6MutationTypes as types } from '@/store/mutation-types'
import { orderDomain } from '@/store/orderDomain'
import { store } from '@/store/storeInstance'

const clockMs = 500
const receiptMs = 200

/** How a customer leaves the order that the device follows. */
export function usePendingOrderClose(alsoForget?: () => unknown) {
  const { getters, commit, dispatch } = store()
  const router = useRouter()

  const isOver = () =>
    !getters.pendingOrder ||
    orderDomain()?.isPickupTimeOver(
      getters.pendingOrder,
      getters.globalSelectedShop?.shopTimeZone || getters.serverData?.defaultTimeZone,
      appClock.getDate(),
    ) === true
  const isExpired = ref(isOver())
  const isAsking = ref(false)
  const closesAtOnce = ref(false)

  /** Closes the order and opens the home page, which leads on to an earlier order that is not over yet. */
  async function accept() {
    commit(CLOSE_ORDER, getters.pendingOrder?.orderNumber)
    isAsking.value = false
    await dispatch(CART_SET_SHOP_DATA, { submitted: false })
    await alsoForget?.()
    await router.push('/')
  }
  const ask = () => void (isAsking.value = true)
  function close() {
    if (!closesAtOnce.value) return ask()
    closesAtOnce.value = false
    void accept()
  }

  const look = () => void (isExpired.value = isOver())
  watch(() => getters.pendingOrder, look)
  const clock = setInterval(look, clockMs)
  onBeforeUnmount(() => clearInterval(clock))
  return reactive({
    /** The pickup time has come, in the shop's zone. */
    isExpired,
    /** The close button asks nothing: for testers, who tap the logo first. */
    closesAtOnce,
    ask,
    close,
    /** What the dialog takes that asks. */
    dialog: computed(() => ({
      modalComponentShown: isAsking.value,
      orderExpired: isExpired.value,
      onAccept: accept,
      onCancel: () => void (isAsking.value = false),
    })),
  })
}

export type PendingOrderClose = ReturnType<typeof usePendingOrderClose>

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
