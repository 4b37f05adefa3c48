import { localStore } from '@/config/browserStorage'
import { lastingEntries } from '@/config/lastingEntries'
import type { ProductSelection } from '@/domains2/orders/types'
import { reportFault } from '@/services/faults'
import { oneTabAtATime } from '@/services/oneTabAtATime'
import { orderRepository } from '@/services/repositories'
import { sameAsNow } from '@/services/waits'
import { isValidGift } from './modules/cart/belongings'
import { ADD_TO_CART_SINGLE_ITEM, CHECK_RESTORED_GIFTS, REMOVE_FROM_CART_BULK } from './mutation-types'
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

const storedGifts = (key: string) => ({
  read: () => JSON.parse(localStore.read(key) ?? '[]') as ProductSelection[],
  write(gifts: ProductSelection[]): void {
    if (gifts.length) localStore.write(key, JSON.stringify(gifts))
    else localStore.remove(key)
  },
})
/** The customer's gifts that haven't been stored on the server yet. */
const giftsOnTheWay = () =>
  storedGifts(`${lastingEntries.giftsOnTheWay}.${store().getters.signedInCustomer ?? ''}`)
/**
 * Gifts that were ordered in this browser. The server may still list them, for example when the customer was signed out
 * before the order was paid.
 */
const ordered = storedGifts(lastingEntries.orderedGifts)

const endOnServer = (gifts: ProductSelection[]) => changeList((waiting) => without(waiting, gifts))

/** Stores on the server what isn't there yet. If that fails, the next visit tries again. */
async function bringToServer(): Promise<void> {
  const onTheWay = giftsOnTheWay()
  const gifts = onTheWay.read()
  if (!gifts.length) return
  await changeList((waiting) => [...waiting, ...without(gifts, waiting)])
  onTheWay.write(without(onTheWay.read(), gifts))
}

const isGift = ({ expiration }: ProductSelection) => Boolean(expiration)

/**
 * Ends the gifts of orders that were paid in this browser, but sent from another one. Only the server knows what was in
 * them.
 */
export async function endGiftsOrderedElsewhere(): Promise<void> {
  const { getters, commit } = store()
  if (!getters.userLoggedIn) return
  for (const { status, extId, orderNumber, dishes } of getters.sentOrders) {
    if (status !== 'placed' || !extId || dishes) continue
    const order = (await orderRepository.findOne(extId, false, false, undefined, true))?.data
    if (order?.orderNumber !== orderNumber) continue
    const productSelections = (order?.productSelections ?? []).filter(isGift)
    commit(REMOVE_FROM_CART_BULK, { productSelections })
    await endOrderedGifts(productSelections)
  }
}

async function findWaitingGifts(): Promise<ProductSelection[]> {
  const stored = await giftsOnServer()
  const waiting = [...stored, ...without(giftsOnTheWay().read(), stored)]
  store().commit(CHECK_RESTORED_GIFTS, waiting)
  return waiting
}

/** For customers whom a login leads back to their order, past the pages that call `collectWaitingGifts`. */
export async function checkRestoredGifts(): Promise<void> {
  if (store().getters.newOrder.restoredGifts?.length) await findWaitingGifts()
}

/** Adds the stored gifts to the basket if they are missing there. Returns the added ones. */
export async function collectWaitingGifts(): Promise<ProductSelection[]> {
  const { getters, dispatch } = store()
  if (!getters.userLoggedIn) return []
  await bringToServer().catch(reportFault)
  const collected: ProductSelection[] = []
  const waiting = await findWaitingGifts()
  if (waiting.length || getters.selections.some(isGift)) await endGiftsOrderedElsewhere().catch(reportFault)
  const uneaten = without(waiting, ordered.read())
  if (uneaten.length < waiting.length) endOnServer(ordered.read()).catch(reportFault)
  for (const gift of without(uneaten, getters.selections).filter(isValidGift)) {
    // The customer may be at the last step by now, and stays there.
    await dispatch(ADD_TO_CART_SINGLE_ITEM, gift)
    collected.push(gift)
  }
  return collected
}

export async function keepGift(gift: ProductSelection): Promise<void> {
  const onTheWay = giftsOnTheWay()
  onTheWay.write([...onTheWay.read(), gift])
  await bringToServer()
}

/** Removes ordered gifts from the server, because each can only be ordered once. */
export async function endOrderedGifts(dishes: readonly ProductSelection[]): Promise<void> {
  const gifts = dishes.filter(isGift)
  if (gifts.length === 0) return
  ordered.write([...ordered.read().filter(isValidGift), ...gifts])
  if (!store().getters.userLoggedIn) return
  const onTheWay = giftsOnTheWay()
  onTheWay.write(without(onTheWay.read(), gifts))
  await endOnServer(gifts)
}
