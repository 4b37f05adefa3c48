import { onScopeDispose, reactive, ref } from 'vue'
import { onBeforeRouteUpdate, useRoute, useRouter, type RouteLocationRaw } from 'vue-router'
import appconfig from '@/config/appconfig'
import type { GroupOrderInvitation } from '@/services/contracts'
import { groupOrderService } from '@/store/groupOrder/groupOrderService'
import { isOnPhone } from '@/services/phoneChannels'
import { groupOrderRepository } from '@/services/repositories'
import { sameAsNow } from '@/services/waits'
import {
  ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION,
  CART_EMPTY,
  FETCH_AND_CACHE_PICKUP_RULES,
  FETCH_AND_CACHE_SHOPS,
  SET_GLOBAL_INFO_DIALOG,
  USER_DATA_PERSIST_TOGGLE,
  USER_DATA_SET,
} from '@/store/mutation-types'
import { fetchForShop } from '@/store/selectShop'
import { store } from '@/store/storeInstance'
import { useStillHere } from '@/ui/useLeft'
import { startOfFreshMenu } from '../firstCategory'

const texts = 'shopComponents.gt2.shoppingCart.groupOrder'
const uuid = /^[\da-f]{8}-[\da-f]{4}-[1-5][\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/i

interface Invitation extends GroupOrderInvitation {
  id: string
}

/** Opens the menu of the restaurant to which a friend's invitation belongs. */
export function useInvitation() {
  const { getters, commit, dispatch } = store()
  const route = useRoute()
  const router = useRouter()

  const isStillHere = useStillHere()
  const form = reactive({ userName: '', email: '', registerCheckbox: false })
  /** Set once the guest is asked who they are. */
  const invitation = ref<Invitation>()
  const isLoading = ref(false)
  /** Counts opened invitations. Answers for earlier ones, or after the guest has left the page, are ignored. */
  let opened = 0
  onScopeDispose(() => (opened += 1))

  async function refuse(text?: string) {
    if (text) commit(SET_GLOBAL_INFO_DIALOG, `${texts}.${text}`)
    await router.replace('/')
  }

  /** Empties the guest's basket, which belongs to another order, and loads the restaurant's catalog. */
  async function prepareCatalog(
    { id, shopId, deliveryMethod }: Invitation,
    isWanted: () => boolean,
  ): Promise<RouteLocationRaw | undefined> {
    const { useNewShopsData } = getters.featureToggles
    const [shops] = await Promise.all([
      dispatch(FETCH_AND_CACHE_SHOPS),
      useNewShopsData ? undefined : dispatch(FETCH_AND_CACHE_PICKUP_RULES, {}),
    ])
    const shop = shops.find((entry) => entry.id === shopId)
    if (!shop) return undefined
    const select = await fetchForShop(shop, Number(deliveryMethod), store())
    if (!(await isStillHere()) || !isWanted()) return undefined
    await dispatch(CART_EMPTY)
    await select()
    groupOrderService.joinGroupOrder(id)
    // Again, because guests don't pay for the delivery.
    await dispatch(ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION)
    return startOfFreshMenu()
  }

  async function enter(accepted: Invitation, leave: (menu: RouteLocationRaw) => unknown) {
    const isWanted = sameAsNow(() => opened)
    const menu = await prepareCatalog(accepted, isWanted)
    if (!isWanted() || !(await isStillHere())) return
    if (menu) await leave(menu)
    else await refuse('generalGroupOrderError')
  }

  async function open(groupOrderId: unknown) {
    invitation.value = undefined
    opened += 1
    const isWanted = sameAsNow(() => opened)
    if (typeof groupOrderId !== 'string' || !uuid.test(groupOrderId)) return refuse('invalidOrderId')
    if (!getters.featureToggles.corvaneShare || !isOnPhone()) return refuse('featureNotAvailable')
    // Owners may test their own link, and guests may open theirs again to return to their dishes.
    const isInBasket = getters.isUserGroupOrderOwner || getters.newOrder.productSelections.length > 0
    if (getters.groupOrderId === groupOrderId && isInBasket) return router.replace('/checkout')
    const answer = await groupOrderRepository.validateGroupOrderInvitation(
      groupOrderId,
      appconfig.tenantId,
      store(),
    )
    if (!isWanted()) return
    if (!answer) return refuse()
    const accepted = { ...answer, id: groupOrderId }
    if (getters.applicationUserLoggedIn) await enter(accepted, (menu) => router.replace(menu))
    else invitation.value = accepted
  }
  function openOrLeave(groupOrderId: unknown) {
    const opening = open(groupOrderId)
    const isWanted = sameAsNow(() => opened)
    return opening.catch(async () => {
      if (isWanted()) await refuse('generalGroupOrderError')
    })
  }
  void openOrLeave(route.query.groupOrderId)
  // In the native app, another invitation can be opened while this page is open.
  onBeforeRouteUpdate((to) => void openOrLeave(to.query.groupOrderId))

  function signIn(menu: RouteLocationRaw) {
    // Passed as state, because analytics read the address.
    const state = { email: form.email, returnTo: router.resolve(menu).path }
    return router.push({ path: '/check-email', state })
  }

  const isComplete = () => form.registerCheckbox || form.userName.trim().length > 1

  async function join() {
    if (!invitation.value || isLoading.value || !isComplete()) return
    isLoading.value = true
    try {
      if (form.registerCheckbox) return await enter(invitation.value, signIn)
      // Persist the name, so that the owner still sees it after the guest has reloaded the page.
      if (!getters.getUserDataIsPersisted) await dispatch(USER_DATA_PERSIST_TOGGLE, true)
      await dispatch(USER_DATA_SET, { name: form.userName, email: form.email })
      await enter(invitation.value, (menu) => router.push(menu))
    } finally {
      isLoading.value = false
    }
  }

  return { form, invitation, isLoading, isComplete, join }
}
