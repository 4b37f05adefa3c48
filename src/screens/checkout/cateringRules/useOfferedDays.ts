/*
 * Finds the days of a month on which the basket can be collected, along with the date helpers this
 * needs. showMonth limits the month to today and later, asks the server, turns the answers into
 * shop days and drops those closed to drive-in. A shared counter lets only the newest question
 * fill the state.
 */
import { onScopeDispose, ref, shallowRef } from 'vue'
import { Formats, TimeBox } from '@/domains2/libraries/timeBox'
import type { ProductSelection } from '@/domains2/orders/types'
import { pickupAvailabilityRepository } from '@/services/repositories'
import { askTogether } from '@/services/waits'
import { store } from '@/store/storeInstance'
import { basketWith, isDriveInClosed, isDriveInOrder } from './basket'

/** "yyyy-MM-dd" in the shop */
export const todayInShop = (): string =>
  TimeBox.now().convertTimezones(store().getters.shopTimeZone).format(Formats.YYYY_MM_DD).exec()

export const lastDayOf = (month: string): string => {
  const [year = 0, number = 1] = month.split('-').map(Number)
  // Date.UTC counts months from 0, so the number already points to the month after, and day 0
  // steps back to the last day before it: "2030-02" gives "2030-02-28".
  return `${month}-${new Date(Date.UTC(year, number, 0)).getUTCDate()}`
}

export const monthAfter = (month: string): string => {
  const [year = 0, number = 1] = month.split('-').map(Number)
  // Here the same offset is what's wanted, and December rolls over: "2030-12" gives "2031-01".
  return new Date(Date.UTC(year, number, 1)).toISOString().slice(0, 7)
}

/** Some answers name the day, others its beginning in the shop. */
export const dayInShop = (text: string): string =>
  text.length === 10
    ? text
    : TimeBox.fromISO(text).convertTimezones(store().getters.shopTimeZone).format(Formats.YYYY_MM_DD).exec()

/** The days of a month on which the chosen shop's kitchen can have the basket ready. */
export function useOfferedDays(added: () => ProductSelection | undefined = () => undefined) {
  const { getters } = store()
  const days = shallowRef<string[]>([])
  const isLoading = ref(false)
  const hasFailed = ref(false)

  /** Counts the requests: when customers page on quickly, answers for earlier months are ignored. */
  let asked = 0
  // Leaving the page outdates the open question too, so a late answer is dropped.
  onScopeDispose(() => (asked += 1))

  /** "yyyy-MM" */
  async function showMonth(month: string): Promise<void> {
    const question = (asked += 1)
    const today = todayInShop()
    // ISO dates compare as text. On 2030-06-15, June starts at the 15th and July at 2030-07-01.
    const fromDate = today > `${month}-01` ? today : `${month}-01`
    const { id: shopId } = getters.getShopData
    days.value = []
    hasFailed.value = false
    // For a past month fromDate is today, which lies in another month, so the kitchen isn't asked.
    if (!shopId || fromDate.slice(0, 7) !== month) return
    isLoading.value = true
    try {
      const wanted = {
        shopId,
        products: basketWith(added()),
        fromDate,
        toDate: lastDayOf(month),
        useQMVOption: isDriveInOrder(),
      }
      const offered = await askTogether(
        ['days', wanted],
        () => pickupAvailabilityRepository.getAvailablePickupDates(wanted, getters.jwtToken),
        () => question === asked,
      )
      // Converted first, because the drive-in check and the calendar work with plain days.
      if (question === asked) days.value = offered.map(dayInShop).filter((day) => !isDriveInClosed(day))
    } catch {
      // A failure of an outdated question says nothing about the month now shown.
      if (question === asked) hasFailed.value = true
    }
    if (question === asked) isLoading.value = false
  }

  return { days, isLoading, hasFailed, showMonth }
}
