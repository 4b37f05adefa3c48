import { computed, onMounted, ref, shallowRef, type ComputedRef } from 'vue'
import appconfig from '@/config/appconfig'
import type { ClockTime } from '@/config/tenants/types'
import { appClock } from '@/domains2/libraries/appClock'
import { localDate } from '@/domains2/libraries/localDate'
import type { Holiday, Shop } from '@/services/contracts'
import { storeLocatorService } from '@/services/repositories/storeLocatorService'
import { FETCH_AND_CACHE_SHOPS } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { hoursText, usualWeek, weekOfShop } from './openingHours'

const twoDigits = (number: number): string => String(number).padStart(2, '0')
const clock = ({ hour, minute }: ClockTime): string => `${twoDigits(hour)}:${twoDigits(minute)}`

async function findHolidays(today: Date): Promise<Holiday[]> {
  const { ulvaneHolidays, featureToggles } = store().getters
  // They came with the first answers.
  if (featureToggles.useLandingpageEndpoint && ulvaneHolidays) return ulvaneHolidays
  try {
    const reply = await storeLocatorService.getHolidays(localDate(today), localDate(today, 6))
    return Array.isArray(reply?.data) ? reply.data : []
  } catch {
    return []
  }
}

/** When food can be collected in the coming days, a line each; no lines until it is known. */
export function useOpeningHours(): ComputedRef<string[]> {
  const { getters, dispatch } = store()
  const { cateringFrame, openingHoursShopName, defaultPickupStartTime, defaultPickupEndTime } =
    appconfig.tenantConfig
  const source = cateringFrame?.footerHours.of
  const holidays = shallowRef<Holiday[]>([])
  const shops = shallowRef<readonly Shop[]>([])
  const isKnown = ref(false)

  onMounted(async () => {
    const [found, list] = await Promise.all([
      findHolidays(appClock.getDate()),
      source === 'namedShop' ? dispatch(FETCH_AND_CACHE_SHOPS) : [],
    ])
    holidays.value = found
    shops.value = list
    isKnown.value = true
  })

  return computed(() => {
    if (!isKnown.value) return []
    const shop =
      source === 'chosenShop'
        ? getters.globalSelectedShop
        : shops.value.find(({ shopName }) => shopName === openingHoursShopName)
    const days = shop?.shopWorkingHours
      ? weekOfShop(shop, { holidays: holidays.value, otherShops: shops.value })
      : usualWeek(appClock.getDate(), {
          opens: clock(defaultPickupStartTime ?? { hour: 0, minute: 0 }),
          closes: clock(defaultPickupEndTime ?? { hour: 0, minute: 0 }),
          holidays: holidays.value,
        })
    return days.map(hoursText)
  })
}
