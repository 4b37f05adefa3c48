import { ref, watch } from 'vue'
import { store } from '@/store/storeInstance'
import { askKitchen } from '../kitchen'
import type { WorkingDish } from './useWorkingDish'

/** Finds out at once whether the dish can be had on the day that the customer has chosen before. */
export function useDateCheck(dish: WorkingDish) {
  const { getters } = store()
  const isDayImpossible = ref(false)
  watch(
    () => [dish.product.value.id, getters.getShopData.id, getters.getPickupData.pickupDate],
    async (_asked, _before, onCleanup) => {
      let isOutdated = false
      onCleanup(() => (isOutdated = true))
      isDayImpossible.value = false
      const quantity = Math.max(dish.quantity.value, dish.product.value.minQuantity ?? 1)
      const answer = await askKitchen({ ...dish.complete.value, quantity })
      if (!isOutdated) isDayImpossible.value = answer === 'no'
    },
    { immediate: true },
  )
  return isDayImpossible
}
