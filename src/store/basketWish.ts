import { sameAsNow } from '@/services/waits'
import { store } from './storeInstance'

/**
 * Call it when the customer asks for dishes that are to replace their basket. The function that it returns tells whether a
 * late answer may still do that: not once they have chosen another shop, put something into the basket, or signed out.
 * `subjects` are what else must stay the same, such as the page.
 */
export function basketWish(...subjects: (() => unknown)[]): () => boolean {
  const { getters } = store()
  const isSame = sameAsNow(
    () => getters.globalSelectedShop?.id,
    () => getters.signedInCustomer,
    ...subjects,
  )
  const dishes = () => getters.selections.map((dish) => JSON.stringify(dish))
  const before = new Set(dishes())
  // Dishes may leave the basket by themselves, for example when they are sold out.
  return () => isSame() && dishes().every((dish) => before.has(dish))
}
