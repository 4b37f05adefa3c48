import { localStore } from '@/config/browserStorage'
import { appClock } from '@/domains2/libraries/appClock'
import type { ProductSelection } from '@/domains2/orders/types'
import { reportFault } from '@/services/faults'
import { decodeJwtPayload } from '@/services/idp/tokens'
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

/** Gifts that haven't been stored on the server yet. */
const onTheWay = {
  key: () => `giftsOnTheWay.${decodeJwtPayload(store().getters.userIdpToken).sub ?? ''}`,
  read: () => JSON.parse(localStore.read(onTheWay.key()) ?? '[]') as ProductSelection[],
  write(gifts: ProductSelection[]): void {
    if (gifts.length) localStore.write(onTheWay.key(), JSON.stringify(gifts))
    else localStore.remove(onTheWay.key())
  },
}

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
  for (const gift of await giftsOnServer()) {
    const isHere = without([gift], getters.selections).length === 0
    const isValid = gift.expiration && gift.expiration.expirationTime > appClock.realNowTimestamp()
    if (isHere || !isValid) continue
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
export async function endOrderedGifts(ordered: readonly ProductSelection[]): Promise<void> {
  const gifts = ordered.filter(({ expiration }) => expiration)
  if (!store().getters.userLoggedIn || gifts.length === 0) return
  onTheWay.write(without(onTheWay.read(), gifts))
  await changeList((waiting) => without(waiting, gifts))
}
