import { sessionStore } from '@/config/browserStorage'
import { store } from '@/store/storeInstance'

/* Nobody knows whether an order has arrived, and sending it again might cook it twice: that outlives a reload. */

const key = 'unclearOrder'

const dishes = (): string[] =>
  store().getters.newOrder.productSelections.flatMap(({ productSelectionId: id }) => id ?? [])

/** Whoever found the order confirmed, and fills the next basket in the same tab, is asked nothing. */
export const isOrderUnclear = (): boolean => {
  const sent = sessionStore.read(key)?.split(' ') ?? []
  return dishes().some((id) => sent.includes(id))
}

export function rememberUnclearOrder(isUnclear: boolean): void {
  if (isUnclear) sessionStore.write(key, dishes().join(' '))
  else sessionStore.remove(key)
}
