import { computed, onBeforeUnmount, ref } from 'vue'
import { useRouter } from 'vue-router'
import { store } from '@/store/storeInstance'
import { groupOrderService } from './groupOrder'

const homeAfterMs = 3000

/** What the basket step does for friends who order together: the owner gathers the dishes, the others send theirs. */
export function useGroupOrder() {
  const { getters } = store()
  const router = useRouter()

  /** Undefined until the first answer: an owner who paid before it would leave the friends hungry. */
  const areFriendsKnown = ref<boolean>()
  const polling = groupOrderService.startGroupOrderPolling((isKnown) => (areFriendsKnown.value = isKnown))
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
  const isSent = ref(false)
  let isGone = false
  let leaving: number | undefined
  async function sendToGroup() {
    isSent.value = await groupOrderService.sendProductSelections(getters.cartProducts)
    if (isSent.value && !isGone) leaving = window.setTimeout(() => void router.push('/'), homeAfterMs)
  }

  onBeforeUnmount(async () => {
    isGone = true
    window.clearTimeout(leaving)
    // The first poll may still be under way when the customer leaves.
    await groupOrderService.stopGroupOrderPolling(await polling)
  })

  return {
    isAwaitingFriends,
    areFriendsMissing,
    mayGoOn,
    isSendDialogOpen,
    sendToGroup,
    isSent,
  }
}
