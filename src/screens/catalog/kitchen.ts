import { copyObject } from '@/domains2/libraries/Utils'
import type { ProductSelection } from '@/domains2/orders/types'
import { pickupAvailabilityRepository } from '@/services/repositories'
import { sameAsNow } from '@/services/waits'
import {
  ADD_PRODUCT_SELECTION_TO_CART,
  REMOVE_FROM_CART_BY_PRODUCT_SELECTION_ID,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

type LineId = ProductSelection['productSelectionId']

interface Question {
  /** The line as it is put back when the kitchen refuses the change; undefined for a dish that is new in the basket. */
  before: ProductSelection | undefined
  answer: Promise<boolean>
}
/** By the line of the basket that the kitchen is being asked about. */
const questions = new Map<LineId, Question>()

export const lineInBasket = (id: LineId): ProductSelection | undefined =>
  store().getters.cartProducts.find(({ productSelectionId }) => productSelectionId === id)

/** "unknown" when the kitchen didn't answer. That is no refusal, so the customer isn't told that the day is impossible. */
type KitchenAnswer = 'yes' | 'no' | 'unknown'

/** Whether the chosen shop can have the basket ready on the chosen day, with this line as it is now. */
export async function askKitchen(line: ProductSelection): Promise<KitchenAnswer> {
  const { orderEditMode, getShopData, getPickupData, cartProducts, jwtToken } = store().getters
  const { pickupDate: day } = getPickupData
  const { id: shopId } = getShopData
  if (orderEditMode || !day || !shopId) return 'yes'

  const { productSelectionId: id } = line
  // Dishes about which the kitchen is still being asked go in as they were before: if one of them is refused, this one isn't.
  const products = cartProducts.flatMap((item) => {
    const question = questions.get(item.productSelectionId)
    if (item.productSelectionId === id) return line
    return question ? (question.before ?? []) : item
  })
  if (!lineInBasket(id)) products.push(line)
  try {
    const question = { shopId, products, fromDate: day, toDate: day }
    const days = await pickupAvailabilityRepository.getAvailablePickupDates(question, jwtToken)
    return days.length > 0 ? 'yes' : 'no'
  } catch {
    return 'unknown'
  }
}

async function settle(id: LineId, question: Question): Promise<boolean> {
  const { getters, dispatch } = store()
  for (;;) {
    const line = lineInBasket(id)
    if (!line) return true
    const asked = copyObject(line)
    const isSameLine = sameAsNow(() => JSON.stringify(lineInBasket(id)))
    const isSamePickup = sameAsNow(
      () => getters.getShopData.id,
      () => getters.getPickupData.pickupDate,
    )
    const answer = await askKitchen(asked)
    // If the customer has chosen another day since, that day was offered for the basket including this line.
    if (answer === 'unknown' || !isSamePickup() || getters.isOrderOnItsWay) return true
    if (answer === 'yes') question.before = asked
    if (!isSameLine()) continue
    if (answer === 'yes') return true
    if (question.before) await dispatch(ADD_PRODUCT_SELECTION_TO_CART, question.before)
    else await dispatch(REMOVE_FROM_CART_BY_PRODUCT_SELECTION_ID, id)
    return false
  }
}

/**
 * Adds a line to the basket, or changes it, at once; the kitchen is asked meanwhile. False: it can't have that ready on
 * the chosen day, and the basket is as it was. Without an answer the line stays: the platform checks every order again.
 */
export function putIntoBasket(line: ProductSelection): Promise<boolean> {
  const { productSelectionId: id } = line
  const before = lineInBasket(id)
  const question = questions.get(id) ?? {
    before: before && copyObject(before),
    answer: Promise.resolve(true),
  }
  void store().dispatch(ADD_PRODUCT_SELECTION_TO_CART, line)
  if (!questions.has(id)) {
    questions.set(id, question)
    question.answer = settle(id, question).finally(() => questions.delete(id))
  }
  return question.answer
}

/** Waits for the kitchen's answers. False: it has refused something, and the basket is not what the host has ordered. */
export async function settleBasket(): Promise<boolean> {
  const answers = await Promise.all(Array.from(questions.values(), ({ answer }) => answer))
  return !answers.includes(false)
}
