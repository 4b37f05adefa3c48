import { computed, reactive, ref, shallowRef, watch } from 'vue'
import appconfig from '@/config/appconfig'
import { localStore } from '@/config/browserStorage'
import type { ProductSelection as Selection } from '@/domains2/orders/types'
import { copyObject } from '@/services/appUtils'
import { punchCardService, type PunchCardRule, type UserPunch } from '@/services/customer/punchCards'
import { reportFault } from '@/services/faults'
import { isRefusal } from '@/services/http/refusal'
import { oneTabAtATime } from '@/services/oneTabAtATime'
import {
  ADD_PRODUCT_SELECTION_TO_CART,
  mainTid6MutationTypes,
  SET_GLOBAL_INFO_DIALOG,
} from '@/store/mutation-types'
import { logKeptGift, newGift } from '@/store/newGift'
import { loadOrderDomain } from '@/store/orderDomain'
import { flushPersistedState, store } from '@/store/storeInstance'
import { collectWaitingGifts, keepGift } from '@/store/waitingGifts'
import { addTopic, endOldReminder } from '@/screens/home/topics'
import { openRedemption } from './redemption'

/** The customer's stars. A full card can be exchanged for a gift. */
export function usePunchCard() {
  const { getters, dispatch, commit } = store()
  const customer = getters.signedInCustomer
  const isSameCustomer = () => getters.signedInCustomer === customer
  const seenStarsKey = `punchCardStarsSeen.${customer ?? ''}`
  const redemption = openRedemption(customer)
  const punchCardRules = shallowRef<PunchCardRule[]>([])
  const userPunches = shallowRef<UserPunch[]>([])
  const isRedeeming = ref(false)
  const isGiftDialogOpen = ref(false)
  const isStarDialogOpen = ref(false)

  const punchCard = computed(() => punchCardRules.value[0])
  const punchLimit = computed(() => punchCard.value?.numberOfPunchesRequiredForGift ?? 0)
  const ownPunches = computed(
    () => userPunches.value.filter(({ punchCardRuleId }) => punchCardRuleId === punchCard.value?.id).length,
  )
  const stampedPunches = computed(() => Math.min(ownPunches.value, punchLimit.value))
  const emptyPunches = computed(() => Math.max(0, punchLimit.value - stampedPunches.value))
  const productIfKnown = (id: string) => {
    try {
      return getters.productCatalog?.getProduct(id, true)
    } catch {
      return undefined
    }
  }
  const isPunchCardGift = (productId: string) =>
    Boolean(productIfKnown(productId)?.options?.isPrize?.fromPunchCard)
  const giftInBasket = computed(() =>
    getters.cartProducts.some(({ productId }) => isPunchCardGift(productId)),
  )

  watch([punchLimit, emptyPunches], ([limit, missing]) => {
    if (limit > 0 && missing === 1) addTopic('punchCardIncomplete', store())
    if (limit > 0 && missing === 0) endOldReminder()
  })

  /** Says thank you for a star that has come since the last visit. */
  function greetNewStar() {
    const seen = localStore.read(seenStarsKey)
    if (seen !== undefined && stampedPunches.value > Number(seen)) isStarDialogOpen.value = true
    localStore.write(seenStarsKey, String(stampedPunches.value))
  }

  /** False: the customer has been signed out, so the stars are unknown. That must not be taken for an empty card. */
  async function readStars(): Promise<boolean> {
    const punches = await punchCardService.findPunchesForUser()
    if (!punches || !isSameCustomer()) return false
    userPunches.value = punches
    return true
  }

  async function loadPunchCardRules() {
    if (!appconfig.isBM6() || !getters.userLoggedIn) return
    const rules = await punchCardService.findAll()
    if (!(await readStars())) return
    punchCardRules.value = rules
    if (!punchCard.value) return
    greetNewStar()
    if (redemption.isSpent(ownPunches.value)) await oneTabAtATime('punchCard', giveMissedGift)
  }

  function createGift(giftId?: string) {
    const product = giftId === undefined ? undefined : productIfKnown(giftId)
    return product && newGift(product)
  }
  const giftOfCard = () => createGift(punchCard.value?.gifts?.[0]?.giftId)

  /** Makes a redeemed gift easy to find again, and starts a new card. */
  async function followUp(gift: Selection) {
    keepGift(gift).catch(reportFault)
    logKeptGift(gift)
    addTopic('punchCardComplete', store())
    commit(mainTid6MutationTypes.REMOVE_FIREBASE_SUBSCRIPTION, 'punchCardIncomplete')
    if (await readStars()) localStore.write(seenStarsKey, String(stampedPunches.value))
  }

  async function giveGift(gift: Selection) {
    await dispatch(ADD_PRODUCT_SELECTION_TO_CART, copyObject(gift))
    flushPersistedState()
    redemption.end()
    isGiftDialogOpen.value = true
    followUp(gift).catch(reportFault)
  }

  /** Gives the gift for a card whose exchange was never answered, unless another tab or device has done so. */
  async function giveMissedGift() {
    await loadOrderDomain()
    await collectWaitingGifts()
    if (!isSameCustomer() || !redemption.isSpent(ownPunches.value)) return
    const gift = giftOfCard()
    if (giftInBasket.value || (await redemption.isGiftOrdered(isPunchCardGift))) redemption.end()
    else if (gift && isSameCustomer()) await giveGift(gift)
  }

  /**
   * Exchanges the card first, and adds the gift only when that has succeeded. If the answer gets lost, or the browser repeats
   * the request and the second one is refused, the number of stars that are left tells whether it did.
   */
  async function redeem({ id }: PunchCardRule) {
    // The card may have been exchanged on another device since this page was opened.
    if (!(await readStars())) return
    if (redemption.isSpent(ownPunches.value)) return giveMissedGift()
    const gift = giftOfCard()
    if (!gift || emptyPunches.value > 0 || giftInBasket.value) return
    redemption.begin(ownPunches.value)
    try {
      const answer = await punchCardService.redeemGift({ punchCardId: id })
      // `answer` is undefined if the customer has been signed out. The card wasn't exchanged then.
      if (!answer) redemption.end()
      // If another customer has signed in meanwhile, the gift isn't theirs: its owner gets it at their next visit.
      else if (isSameCustomer()) await giveGift(gift)
    } catch (failure) {
      if (!(await readStars())) return
      if (redemption.isSpent(ownPunches.value)) return giveMissedGift()
      if (isRefusal(failure)) redemption.end()
      throw failure
    }
  }

  async function addGiftToBasket() {
    const card = punchCard.value
    if (!card || isRedeeming.value) return
    isRedeeming.value = true
    try {
      await loadOrderDomain()
      await oneTabAtATime('punchCard', () => redeem(card))
    } catch (failure) {
      void reportFault(failure)
      commit(SET_GLOBAL_INFO_DIALOG, 'common.errorWithTryAgainLater')
    } finally {
      isRedeeming.value = false
    }
  }

  return reactive({
    punchCard,
    punchLimit,
    stampedPunches,
    emptyPunches,
    giftInBasket,
    isRedeeming,
    isGiftDialogOpen,
    isStarDialogOpen,
    loadPunchCardRules,
    addGiftToBasket,
  })
}

export type PunchCardState = ReturnType<typeof usePunchCard>
