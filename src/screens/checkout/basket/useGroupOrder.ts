import { computed, onBeforeUnmount, ref, shallowRef } from 'vue'
import type { BasketLine } from '@/domains2/orders/receipt/restaurantBasket'
import { useBasketLines } from '@/screens/checkout/useBasketLines'
import { store } from '@/store/storeInstance'
import { groupOrderService } from './groupOrder'

/** What the basket step does for friends who order together: the owner gathers the dishes, the others send theirs. */
export function useGroupOrder() {
  const { getters } = store()
  const { lines } = useBasketLines()

  /** Undefined until the first answer: an owner who paid before it would leave the friends hungry. */
  const areFriendsKnown = ref<boolean>()
  let isBasketOpen = true
  const polling = groupOrderService.startGroupOrderPolling(
    (isKnown) => (areFriendsKnown.value = isKnown),
    () => isBasketOpen,
  )
  const isAsking = ref(false)
  const isAwaitingFriends = computed(
    () => isAsking.value || (getters.isUserGroupOrderOwner && areFriendsKnown.value === undefined),
  )
  const areFriendsMissing = computed(() => getters.isUserGroupOrderOwner && areFriendsKnown.value === false)

  /** Asks once more; the owner decides when nobody can say. */
  async function mayGoOn(): Promise<boolean> {
    if (!areFriendsMissing.value) return true
    isAsking.value = true
    try {
      return await groupOrderService.areFriendsDishesIn()
    } finally {
      isAsking.value = false
    }
  }

  const isSendDialogOpen = ref(false)
  /** What has arrived in the friend's order, which the basket no longer holds. */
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

  onBeforeUnmount(async () => {
    isBasketOpen = false
    // The first poll may still be under way when the customer leaves.
    await groupOrderService.stopGroupOrderPolling(await polling)
  })

  return {
    isAwaitingFriends,
    areFriendsMissing,
    mayGoOn,
    isSendDialogOpen,
    sendToGroup,
    sentLines,
  }
}
