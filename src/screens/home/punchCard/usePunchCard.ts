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

const seenStarsKey = 'punchCardStarsSeen'

/** The stars of a card that is being spent, by customer: the page may be left before the answer comes. */
const spending = {
  key: 'punchCardSpending',
  customer: () => store().getters.personData?.email ?? '',
  begin: (stars: number) => localStore.write(spending.key, `${stars} ${spending.customer()}`),
  end: () => localStore.remove(spending.key),
  /** The answer never came, and these are fewer than there were. */
  isMissed(stars: number): boolean {
    const [before, customer] = localStore.read(spending.key)?.split(' ') ?? []
    return before !== undefined && customer === spending.customer() && stars < Number(before)
  },
}

/** The customer's stars: a full card buys a gift. */
export function usePunchCard() {
  const { getters, dispatch, commit } = store()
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
  const giftInBasket = computed(() =>
    getters.cartProducts.some(({ productId }) => productIfKnown(productId)?.options?.isPrize?.fromPunchCard),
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

  async function loadPunchCardRules() {
    if (!appconfig.isBM6() || !getters.userLoggedIn) return
    punchCardRules.value = await punchCardService.findAll()
    userPunches.value = await punchCardService.findPunchesForUser()
    if (!punchCard.value) return
    greetNewStar()
    if (spending.isMissed(ownPunches.value)) await oneTabAtATime('punchCard', giveMissedGift)
  }

  function createGift(giftId: string) {
    const product = productIfKnown(giftId)
    return product && newGift(product)
  }

  /** Makes a redeemed gift easy to find again, and starts a new card. */
  async function followUp(gift: Selection) {
    keepGift(gift).catch(reportFault)
    logKeptGift(gift)
    addTopic('punchCardComplete', store())
    commit(mainTid6MutationTypes.REMOVE_FIREBASE_SUBSCRIPTION, 'punchCardIncomplete')
    userPunches.value = await punchCardService.findPunchesForUser()
    localStore.write(seenStarsKey, String(stampedPunches.value))
  }

  async function giveGift(gift: Selection) {
    await dispatch(ADD_PRODUCT_SELECTION_TO_CART, copyObject(gift))
    flushPersistedState()
    spending.end()
    isGiftDialogOpen.value = true
    followUp(gift).catch(reportFault)
  }

  /** The card was spent, and its customer had left before the gift was there; another tab may have given it. */
  async function giveMissedGift() {
    await loadOrderDomain()
    await collectWaitingGifts()
    if (!spending.isMissed(ownPunches.value)) return
    const gift = punchCard.value?.gifts?.[0] && createGift(punchCard.value.gifts[0].giftId)
    if (giftInBasket.value) spending.end()
    else if (gift) await giveGift(gift)
  }

  /**
   * Whether the card is spent now, and its gift still to be given. An answer may be lost on its way, and the browser
   * may send the request again by itself, which is refused then: the stars that are left tell, whatever was answered.
   */
  async function spend({ id }: PunchCardRule): Promise<boolean> {
    // Another device may have spent it since the page was opened.
    userPunches.value = await punchCardService.findPunchesForUser()
    if (emptyPunches.value > 0) return false
    const before = ownPunches.value
    spending.begin(before)
    try {
      // Without an answer the customer has been signed out.
      return Boolean(await punchCardService.redeemGift({ punchCardId: id }))
    } catch (failure) {
      userPunches.value = await punchCardService.findPunchesForUser()
      if (ownPunches.value >= before) {
        if (isRefusal(failure)) spending.end()
        throw failure
      }
      await giveMissedGift()
      return false
    }
  }

  /** The card is spent before there is a gift: a refused card gives nothing. */
  async function addGiftToBasket() {
    const card = punchCard.value
    if (!card || isRedeeming.value) return
    isRedeeming.value = true
    try {
      await loadOrderDomain()
      const gift = card.gifts?.[0] && createGift(card.gifts[0].giftId)
      if (!gift || !(await spend(card))) return
      await giveGift(gift)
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
