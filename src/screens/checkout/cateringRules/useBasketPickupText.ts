/*
 * Words the pickup day for the basket: the chosen day, or else the earliest one possible. A
 * watcher on the dishes, the shop and the visibility asks the server about each product, takes the
 * latest of the days and writes its text into a ref. Requests are numbered, so that only the
 * newest may write.
 */
import { computed, ref, watch, type ComputedRef } from 'vue'
import { appClock } from '@/domains2/libraries/appClock'
import { TimeBox } from '@/domains2/libraries/timeBox'
import { t } from '@/i18n'
import { productStatisticsRepository } from '@/services/repositories'
import { store } from '@/store/storeInstance'
import { dayText } from './pickupText'
import { dayInShop } from './useOfferedDays'

const texts = 'shopComponents.defaultGlobalTemplate'

/** "Kan tidligst bestilles til onsdag d. 12. marts" */
function translateDay(day: string): string {
  const box = TimeBox.fromISO(day)
  const dayName = t(`common.days.day${box.weekday().exec()}`)
  return t('helper.i18nHelper.earliestPickupText', {
    dayShortName: dayName.charAt(0).toLowerCase() + dayName.slice(1),
    date: `${box.day().exec()}. ${t(`common.months.month${box.month().exec()}`)}`,
  })
}

/** The basket waits for its slowest dish. */
async function askForEarliestDay(): Promise<string | null | undefined> {
  const { cartProducts, getShopData } = store().getters
  // A product that is in the basket on several lines is asked about once.
  const questions = [...new Set(cartProducts.map(({ productId }) => productId))].map((productId) =>
    productStatisticsRepository.getEarliestPickupDate({
      productId,
      fromDate: appClock.getDate(),
      shopId: getShopData.id,
    }),
  )
  const days = (await Promise.all(questions)).map((day) => day && dayInShop(day))
  // One dish without a possible day rules out the whole basket. Otherwise the latest day counts;
  // "yyyy-MM-dd" sorts by date as plain text, so 2030-06-03 and 2030-06-12 give the 12th.
  return days.includes(null) ? null : days.sort().at(-1)
}

/** The first day that is possible; empty while the kitchen is asked. */
export function useEarliestPickupText(isWanted = () => true): ComputedRef<string | undefined> {
  const { getters } = store()
  const earliestPickupText = ref('')
  const isEarliestShown = computed(() => isWanted() && !getters.featureToggles.hideFirstAvailableDate)

  let asked = 0
  async function getEarliestPickupText() {
    // The number goes up before the early return below, so an emptied basket also outdates a
    // question still under way.
    const question = (asked += 1)
    earliestPickupText.value = ''
    if (!isEarliestShown.value || !getters.cartProducts.length) return
    // A failed request ends like a missing day, with the error text.
    const day = await askForEarliestDay().catch(() => null)
    // The basket may have changed since.
    if (question !== asked) return
    earliestPickupText.value = day ? translateDay(day) : t(`${texts}.productDetails.earliestPickupTextError`)
  }
  // Joined to one string, since a new array would count as a change every time. A different
  // quantity of the same dishes doesn't ask again.
  const dishes = () => getters.cartProducts.map(({ productId }) => productId).join()
  watch([dishes, isEarliestShown, () => getters.getShopData.id], getEarliestPickupText, { immediate: true })

  return computed(() => (isEarliestShown.value ? earliestPickupText.value : undefined))
}

/** The chosen day, or before there is one the first that is possible. */
export function useBasketPickupText(): ComputedRef<string | undefined> {
  const { getters } = store()
  // Once a day is chosen nothing is asked; when it is taken back, the watcher starts a question.
  const earliestPickupText = useEarliestPickupText(() => !getters.getPickupData.pickupDate)
  return computed(() => {
    const { pickupDate } = getters.getPickupData
    if (!pickupDate) return earliestPickupText.value
    return `${t(`${texts}.shoppingCart_steps.shoppingCartStepCheckoutInit.selectedDate`)}${dayText(pickupDate)}`
  })
}
