import { sessionStore } from '@/config/browserStorage'

/* Nobody knows whether an order has arrived, and sending it again might cook it twice: that outlives a reload. */

const key = 'unclearOrder'

export const isOrderUnclear = (): boolean => sessionStore.read(key) !== undefined

export function rememberUnclearOrder(isUnclear: boolean): void {
  if (isUnclear) sessionStore.write(key, '1')
  else sessionStore.remove(key)
}
