import { appClock } from '@/domains2/libraries/appClock'
import type { ProductSelection } from '@/domains2/orders/types'
import { orderRepository } from '@/services/repositories'
import { ADD_PRODUCT_SELECTION_TO_CART } from './mutation-types'
import { store } from './storeInstance'

/*
 * A customer's gift waits on the server until it is ordered or its time is up, so that it finds its way back into
 * the basket on another day and another device.
 */

const giftsOnServer = async (): Promise<ProductSelection[]> =>
  [(await orderRepository.findTempOrder())?.data?.auxiliaryProductSelection ?? []].flat()

const keep = (auxiliaryProductSelection: ProductSelection[]) =>
  orderRepository.createTempOrder({ productSelections: [], auxiliaryProductSelection, tempOrderOptions: {} })

/** Puts the gifts that still wait into the basket, each once; answers with those that it put there. */
export async function collectWaitingGifts(): Promise<ProductSelection[]> {
  const { getters, dispatch } = store()
  if (!getters.userLoggedIn) return []
  const collected: ProductSelection[] = []
  for (const gift of await giftsOnServer()) {
    const isHere = getters.selections.some(
      ({ productSelectionId }) => productSelectionId === gift.productSelectionId,
    )
    const isValid = gift.expiration && gift.expiration.expirationTime > appClock.realNowTimestamp()
    if (isHere || !isValid) continue
    await dispatch(ADD_PRODUCT_SELECTION_TO_CART, gift)
    collected.push(gift)
  }
  return collected
}

/** The server holds one list of them: what waits there already stays in it. */
export const keepGift = async (gift: ProductSelection) =>
  keep([...(await giftsOnServer().catch(() => [])), gift])

/** A gift is eaten once. */
export async function endOrderedGifts(ordered: readonly ProductSelection[]): Promise<void> {
  const gifts = ordered.filter(({ expiration }) => expiration)
  if (!store().getters.userLoggedIn || gifts.length === 0) return
  const waiting = await giftsOnServer()
  const isOrdered = ({ productSelectionId }: ProductSelection) =>
    gifts.some((gift) => gift.productSelectionId === productSelectionId)
  if (waiting.some(isOrdered)) await keep(waiting.filter((gift) => !isOrdered(gift)))
}
