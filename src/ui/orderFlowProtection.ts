import { reactive } from 'vue'
import appconfig, { channelEnum } from '@/config/appconfig'
import { routeNames, type RouteName } from '@/router/routeNames'
import { groupOrderRepository } from '@/services/repositories'
import { RESET_GROUP_ORDER_STATE, SET_REORDER_STATE } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

type Action = () => unknown

const isMobileChannel = (): boolean => {
  const channel = appconfig.channelAlias()
  return channel === channelEnum.mobileBrowser || channel === channelEnum.mobileApp
}

async function cancelGroupOrder() {
  const { getters, commit } = store()
  if (!getters.isUserGroupOrderOwner) return
  await groupOrderRepository.cancelGroupOrder(
    getters.applicationUserIdpToken,
    getters.groupOrderId,
    appconfig.tenantId,
    store(),
  )
  commit(RESET_GROUP_ORDER_STATE)
}

function mustAsk(target?: RouteName): boolean {
  const { getters } = store()
  const hasItems = getters.cartProducts.length > 0
  if (getters.isUserGroupOrderOwner && !hasItems) return true
  const leavesOrder = !isMobileChannel() || target === routeNames.shopSelection
  return leavesOrder && Boolean(getters.featureToggles.enableProtectOrderingFlow) && hasItems
}

export interface OrderFlowProtection {
  dialogOpened: boolean
  currentConfirmAction: Action | undefined
  /** Runs the action at once, or asks first when it would take the customer away from a basket in progress. */
  protectOrderFlow: (action: Action, target?: RouteName) => unknown
  closeConfirmDialog: () => void
}

/** Shown by `OrderFlowDialog`, which every screen that uses this renders once. */
export function useOrderFlowProtection(): OrderFlowProtection {
  const protection = reactive<OrderFlowProtection>({
    dialogOpened: false,
    currentConfirmAction: undefined,
    protectOrderFlow(action, target) {
      if (!mustAsk(target)) return action()
      protection.currentConfirmAction = () => {
        if (store().getters.cartProducts.length === 0) void cancelGroupOrder()
        store().commit(SET_REORDER_STATE)
        return action()
      }
      protection.dialogOpened = true
      return undefined
    },
    closeConfirmDialog() {
      protection.dialogOpened = false
    },
  })
  return protection
}
