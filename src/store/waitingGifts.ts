import { localStore } from '@/config/browserStorage'
import { appClock } from '@/domains2/libraries/appClock'
import type { ProductSelection } from '@/domains2/orders/types'
import { reportFault } from '@/services/faults'
import { oneTabAtATime } from '@/services/oneTabAtATime'
import { orderRepository } from '@/services/repositories'
import { sameAsNow } from '@/services/waits'
import { ADD_PRODUCT_SELECTION_TO_CART } from './mutation-types'
import { store } from './storeInstance'

/*
 * Gifts are stored on the server until they are ordered or expire, so that they return to the basket on another day or
 * another device.
 */

const without = (gifts: readonly ProductSelection[], others: readonly ProductSelection[]) =>
  gifts.filter((gift) => !others.some((other) => other.productSelectionId === gift.productSelectionId))

async function giftsOnServer(): Promise<ProductSelection[]> {
  const isSameCustomer = sameAsNow(() => store().getters.signedInCustomer)
  const answer = await orderRepository.findTempOrder()
  if (!answer || !isSameCustomer()) throw new Error('Nobody could say which gifts wait')
  return [answer.data?.auxiliaryProductSelection ?? []].flat()
}

/** The server only accepts the whole list, so load it first, and let only one tab change it at a time. */
const changeList = (change: (waiting: ProductSelection[]) => ProductSelection[]) =>
  oneTabAtATime('waitingGifts', async () => {
    const waiting = await giftsOnServer()
    const auxiliaryProductSelection = change(waiting)
    if (auxiliaryProductSelection.length === waiting.length) return
    await orderRepository.createTempOrder({
      productSelections: [],
      auxiliaryProductSelection,
      tempOrderOptions: {},
    })
  })

const storedGifts = (key: () => string) => ({
  read: () => JSON.parse(localStore.read(key()) ?? '[]') as ProductSelection[],
  write(gifts: ProductSelection[]): void {
    if (gifts.length) localStore.write(key(), JSON.stringify(gifts))
    else localStore.remove(key())
  },
})
/** Gifts that haven't been stored on the server yet. */
const onTheWay = storedGifts(() => `giftsOnTheWay.${store().getters.signedInCustomer ?? ''}`)
/**
 * Gifts that were ordered in this browser. The server may still list them, for example when the customer was signed out
 * before the order was paid.
 */
const ordered = storedGifts(() => 'giftsOrdered')

const isValid = ({ expiration }: ProductSelection) =>
  Boolean(expiration && expiration.expirationTime > appClock.realNowTimestamp())

const endOnServer = (gifts: ProductSelection[]) => changeList((waiting) => without(waiting, gifts))

async function bringToServer(gifts: ProductSelection[]): Promise<void> {
  if (!gifts.length) return
  await changeList((waiting) => [...waiting, ...without(gifts, waiting)])
  onTheWay.write(without(onTheWay.read(), gifts))
}

/** Adds the stored gifts to the basket if they are missing there. Returns the added ones. */
export async function collectWaitingGifts(): Promise<ProductSelection[]> {
  const { getters, dispatch } = store()
  if (!getters.userLoggedIn) return []
  await bringToServer(onTheWay.read()).catch(reportFault)
  const collected: ProductSelection[] = []
  const waiting = await giftsOnServer()
  const uneaten = without(waiting, ordered.read())
  if (uneaten.length < waiting.length) endOnServer(ordered.read()).catch(reportFault)
  for (const gift of without(uneaten, getters.selections).filter(isValid)) {
    await dispatch(ADD_PRODUCT_SELECTION_TO_CART, gift)
    collected.push(gift)
  }
  return collected
}

/** Stores a gift on the server. If that fails, the next visit tries again. */
export async function keepGift(gift: ProductSelection): Promise<void> {
  const gifts = [...onTheWay.read(), gift]
  onTheWay.write(gifts)
  await bringToServer(gifts)
}

/** Removes ordered gifts from the server, because each can only be ordered once. */
export async function endOrderedGifts(dishes: readonly ProductSelection[]): Promise<void> {
  const gifts = dishes.filter(({ expiration }) => expiration)
  if (gifts.length === 0) return
  ordered.write([...ordered.read().filter(isValid), ...gifts])
  if (!store().getters.userLoggedIn) return
  onTheWay.write(without(onTheWay.read(), gifts))
  await endOnServer(gifts)
}
