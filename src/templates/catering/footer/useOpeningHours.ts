import { computed, shallowRef, watch, type ComputedRef } from 'vue'
import appconfig from '@/config/appconfig'
import type { ClockTime } from '@/config/tenants/types'
import { localDate } from '@/domains2/libraries/localDate'
import { useNow } from '@/ui/useNow'
import type { Holiday, Shop } from '@/services/contracts'
import { reportFault } from '@/services/faults'
import { storeLocatorService } from '@/services/repositories/storeLocatorService'
import { FETCH_AND_CACHE_SHOPS } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { hoursText, usualWeek, weekOfShop } from './openingHours'

const twoDigits = (number: number): string => String(number).padStart(2, '0')
const clock = ({ hour, minute }: ClockTime): string => `${twoDigits(hour)}:${twoDigits(minute)}`

/** Undefined: they are those of the start-up data, which may still be on their way. */
async function findHolidays(today: Date, isFirstDay: boolean): Promise<Holiday[] | undefined> {
  const { ulvaneHolidays, featureToggles } = store().getters
  // The start-up data include the holidays of the first week.
  if (isFirstDay && featureToggles.useLandingpageEndpoint && ulvaneHolidays) return undefined
  try {
    const reply = await storeLocatorService.getHolidays(localDate(today), localDate(today, 6))
    return Array.isArray(reply?.data) ? reply.data : []
  } catch {
    return []
  }
}

/** The opening hours of the coming days, one text for each line. Empty until they have loaded. */
export function useOpeningHours(): ComputedRef<string[]> {
  const { getters, dispatch } = store()
  const { cateringFrame, openingHoursShopName, defaultPickupStartTime, defaultPickupEndTime } =
    appconfig.tenantConfig
  const source = cateringFrame?.footerHours.of
  const shownShop = (shops: readonly Shop[]) => {
    if (source !== 'chosenShop') return shops.find(({ shopName }) => shopName === openingHoursShopName)
    return shops.find(({ id }) => id === getters.globalSelectedShop?.id) ?? getters.globalSelectedShop
  }

  /** A shop's hours begin with the day of the request, so it must be loaded again each day. */
  async function findShops(today: string): Promise<readonly Shop[]> {
    const shops = source === 'namedShop' ? await dispatch(FETCH_AND_CACHE_SHOPS) : []
    if (!shownShop(shops)?.shopWorkingHours?.some(({ date }) => date < today)) return shops
    return dispatch(FETCH_AND_CACHE_SHOPS, { forceRefresh: true, cacheShops: false }).catch(() => shops)
  }

  // On kiosks and phones a page may stay open for days.
  const now = useNow(10_000)
  const week = shallowRef<{ from: Date; holidays?: Holiday[]; shops: readonly Shop[] }>()
  async function findWeek(today: string, dayBefore?: string) {
    const from = now.value
    const [holidays, shops] = await Promise.all([findHolidays(from, !dayBefore), findShops(today)])
    week.value = { from, holidays, shops }
  }
  watch(
    () => localDate(now.value),
    (today, dayBefore) => findWeek(today, dayBefore).catch(reportFault),
    { immediate: true },
  )

  return computed(() => {
    if (!week.value) return []
    const { from, holidays = getters.ulvaneHolidays ?? [], shops } = week.value
    const shopWorkingHours = shownShop(shops)?.shopWorkingHours?.filter(({ date }) => date >= localDate(from))
    const days = shopWorkingHours?.length
      ? weekOfShop({ shopWorkingHours }, { holidays, otherShops: source === 'namedShop' ? shops : [] })
      : usualWeek(from, {
          opens: clock(defaultPickupStartTime ?? { hour: 0, minute: 0 }),
          closes: clock(defaultPickupEndTime ?? { hour: 0, minute: 0 }),
          holidays,
        })
    return days.map(hoursText)
  })
}
