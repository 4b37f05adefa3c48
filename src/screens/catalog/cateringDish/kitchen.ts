import type { ProductSelection } from '@/domains2/orders/types'
import { pickupAvailabilityRepository } from '@/services/repositories'
import { store } from '@/store/storeInstance'

/** Silence is no refusal: nothing is said about the day. */
export type KitchenAnswer = 'yes' | 'no' | 'unknown'

/** Whether the chosen shop can have the basket ready on the chosen day, with this line as it is now. */
export async function askKitchen(line: ProductSelection): Promise<KitchenAnswer> {
  const { orderEditMode, getShopData, getPickupData, cartProducts, jwtToken } = store().getters
  const { pickupDate: day } = getPickupData
  const { id: shopId } = getShopData
  if (orderEditMode || !day || !shopId) return 'yes'

  const isLine = ({ productSelectionId }: ProductSelection) => productSelectionId === line.productSelectionId
  const products = cartProducts.some(isLine)
    ? cartProducts.map((item) => (isLine(item) ? line : item))
    : [...cartProducts, line]
  try {
    const question = { shopId, products, fromDate: day, toDate: day }
    const days = await pickupAvailabilityRepository.getAvailablePickupDates(question, jwtToken)
    return days.length > 0 ? 'yes' : 'no'
  } catch {
    return 'unknown'
  }
}
