import { computed, ref, shallowRef, watch } from 'vue'
import type { BasketLine } from '@/domains2/orders/receipt/restaurantBasket'
import { useBasketLines } from '@/screens/checkout/useBasketLines'
import { reportFault } from '@/services/faults'
import { store } from '@/store/storeInstance'
import { useStillHere } from '@/ui/useLeft'
import { groupOrderService } from './groupOrder'

/** The group order's part of the basket step: the owner collects the friends' dishes, and guests send theirs. */
export function useGroupOrder() {
  const { getters } = store()
  const { lines } = useBasketLines()

  /** Undefined until the first answer. The owner must not pay before, because friends' dishes might be missing. */
  const areFriendsKnown = ref<boolean>()

  async function startPolling(isWanted: () => boolean) {
    try {
      return await groupOrderService.startGroupOrderPolling(
        (isKnown) => (areFriendsKnown.value = isKnown),
        isWanted,
      )
    } catch (failure) {
      void reportFault(failure)
      areFriendsKnown.value = false
      return undefined
    }
  }
  // The group order may be opened in another tab while the basket is shown here.
  watch(
    () => getters.isUserGroupOrderOwner && getters.groupOrderId,
    (_new, _old, onCleanup) => {
      let isWanted = true
      areFriendsKnown.value = undefined
      const polling = startPolling(() => isWanted)
      // Also called when the customer leaves the basket, maybe before polling has started.
      onCleanup(async () => {
        isWanted = false
        await groupOrderService.stopGroupOrderPolling(await polling)
      })
    },
    { immediate: true },
  )
  const isStillHere = useStillHere()
  const isAsking = ref(false)
  const isAwaitingFriends = computed(
    () => isAsking.value || (getters.isUserGroupOrderOwner && areFriendsKnown.value === undefined),
  )
  const areFriendsMissing = computed(() => getters.isUserGroupOrderOwner && areFriendsKnown.value === false)

  /** Loads the friends' dishes once more. If that fails, the owner decides whether to go on. */
  async function mayGoOn(): Promise<boolean> {
    if (!areFriendsMissing.value) return true
    isAsking.value = true
    try {
      return (await groupOrderService.areFriendsDishesIn(isStillHere)) && (await isStillHere())
    } finally {
      isAsking.value = false
    }
  }

  const isSendDialogOpen = ref(false)
  /** The dishes that were sent to the group order. They are no longer in the guest's basket. */
  const sentLines = shallowRef<BasketLine[]>()
  async function sendToGroup() {
    const sending = lines.value
    isAsking.value = true
    try {
      if (await groupOrderService.sendProductSelections(getters.cartProducts)) sentLines.value = sending
    } finally {
      isAsking.value = false
    }
  }

  return {
    isAwaitingFriends,
    areFriendsMissing,
    mayGoOn,
    isSendDialogOpen,
    sendToGroup,
    sentLines,
  }
}
