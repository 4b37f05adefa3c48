import { onScopeDispose, reactive } from 'vue'
import { useRouter } from 'vue-router'
import appconfig, { channelEnum } from '@/config/appconfig'
import { routeNames, type RouteName } from '@/router/routeNames'
import { SET_REORDER_STATE } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

type Action = () => unknown

const isMobileChannel = (): boolean => {
  const channel = appconfig.channelAlias()
  return channel === channelEnum.mobileBrowser || channel === channelEnum.mobileApp
}

async function cancelGroupOrder() {
  if (!store().getters.isUserGroupOrderOwner) return
  const { groupOrderService } = await import('@/store/groupOrder/groupOrderService')
  groupOrderService.cancelGroupOrder()
}

const hasItems = (): boolean => {
  const { cartProducts, groupOrderFriendsOrderData } = store().getters
  return cartProducts.length > 0 || groupOrderFriendsOrderData.length > 0
}

/** Where "order now" leads. With a filled basket it is the checkout, because the list of restaurants empties the basket. */
export const orderPath = (): string => (hasItems() ? '/checkout' : '/shop-selection')

function mustAsk(target?: RouteName): boolean {
  // Owners of a group order may always open the basket, where they see what their friends have added.
  if (target === routeNames.checkoutCart) return false
  const { getters } = store()
  if (getters.isGroupOrderOpen && !hasItems()) return true
  const leavesOrder = !isMobileChannel() || target === routeNames.shopSelection
  return leavesOrder && Boolean(getters.featureToggles.enableProtectOrderingFlow) && hasItems()
}

export interface OrderFlowProtection {
  dialogOpened: boolean
  /** The action leads to the restaurant chain's list, or orders something else instead. Elsewhere the dishes stay. */
  emptiesBasket: boolean
  currentConfirmAction: Action | undefined
  /** Runs the action at once, or asks first when it would take the customer away from a basket in progress. */
  protectOrderFlow: (action: Action, target?: RouteName) => unknown
  closeConfirmDialog: () => void
}

/** Every screen that uses this must contain an `OrderFlowDialog`, which shows the question. */
export function useOrderFlowProtection(): OrderFlowProtection {
  const protection = reactive<OrderFlowProtection>({
    dialogOpened: false,
    emptiesBasket: false,
    currentConfirmAction: undefined,
    protectOrderFlow(action, target) {
      if (!mustAsk(target)) return action()
      protection.currentConfirmAction = () => {
        if (!hasItems()) void cancelGroupOrder()
        store().commit(SET_REORDER_STATE)
        return action()
      }
      protection.emptiesBasket = appconfig.isBM100() && target === routeNames.shopSelection && hasItems()
      protection.dialogOpened = true
      return undefined
    },
    closeConfirmDialog() {
      protection.dialogOpened = false
    },
  })
  return protection
}

/** Also asks before the browser's back button opens the list of restaurants, which would empty the basket. */
export function protectFromBrowserBack(protection: OrderFlowProtection): void {
  const router = useRouter()
  const stop = router.beforeEach(({ name, fullPath }) => {
    // The browser's buttons change the address before the guards run.
    const isByBrowser = router.options.history.location === fullPath
    if (name !== routeNames.shopSelection || !isByBrowser || !mustAsk(name)) return true
    protection.protectOrderFlow(() => router.push(fullPath), name)
    return false
  })
  onScopeDispose(stop)
}
