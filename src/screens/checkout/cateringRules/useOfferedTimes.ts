/*
 * Loads the pickup times that a shop offers for the basket on one day, and holds them as state for
 * a screen. showDay calls askForTimes, which fetches the offers and has offeredTimes turn them
 * into a list. Each showDay takes a new number, and its answer is kept only while that number is
 * still the latest.
 */
import { computed, onScopeDispose, ref, shallowRef } from 'vue'
import { dayPartsOf, offeredTimes } from '@/domains2/orders/pickup/offeredTimes'
import type { PickupTimeOffer } from '@/services/contracts'
import { pickupAvailabilityRepository } from '@/services/repositories'
import { askTogether } from '@/services/waits'
import { store } from '@/store/storeInstance'
import { isDriveInOrder } from './basket'

/** The chosen shop's times for the basket on a day. Throws when they can't be loaded. */
export async function askForTimes(date: string, isWaiting = () => false): Promise<string[]> {
  const { getShopData, cartProducts: products, jwtToken, tenantSettings } = store().getters
  const { id: shopId } = getShopData
  if (!shopId) return []
  const wanted = { shopId, products, date }
  const offers: PickupTimeOffer[] = await askTogether(
    ['times', wanted],
    () => pickupAvailabilityRepository.getAvailablePickupTime(wanted, jwtToken),
    isWaiting,
  )
  return offeredTimes(offers, {
    driveInFrom: isDriveInOrder() ? tenantSettings?.driveInDelivery?.startTime : undefined,
  })
}

/** The times of the day that the customer looks at, grouped for reading. */
export function useOfferedTimes() {
  const times = shallowRef<string[]>([])
  const dayParts = computed(() => dayPartsOf(times.value))
  const isLoading = ref(false)
  const hasFailed = ref(false)

  // Raised by each showDay and once more when the scope ends, so an answer that arrives after
  // either no longer matches and changes nothing.
  let asked = 0
  onScopeDispose(() => (asked += 1))

  async function showDay(date: string | null | undefined): Promise<void> {
    const question = (asked += 1)
    times.value = []
    hasFailed.value = false
    isLoading.value = Boolean(date)
    // Without a day the list stays empty and isLoading is already false. The number has been
    // raised before this return, so a late answer for the former day is dropped too.
    if (!date) return
    try {
      const offered = await askForTimes(date, () => question === asked)
      if (question === asked) times.value = offered
    } catch {
      if (question === asked) hasFailed.value = true
    }
    if (question === asked) isLoading.value = false
  }

  return { times, dayParts, isLoading, hasFailed, showDay }
}
