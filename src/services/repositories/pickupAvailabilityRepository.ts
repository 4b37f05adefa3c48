import appconfig from '@/config/appconfig'
import type { NestedSelection } from '@/domains2/orders/types'
import type { PickupTimeOffer } from '@/services/contracts'
import { apiClient } from '@/services/http'
import { staff, type Token } from './headers'

interface Question {
  shopId: string
  products: readonly NestedSelection[]
}

/** The kitchen only needs the products and their quantities, not the choices. */
export const nameItem = ({ productSelectionId, productId, quantity }: NestedSelection) => ({
  productSelectionId,
  productId,
  quantity,
})

async function ask<T>(path: string, { products, ...others }: Question, token: Token): Promise<T[]> {
  const params = { tenantId: appconfig.tenantId, ...others, products: products.map(nameItem) }
  const options = { params, ...staff(token) }
  const answer = (await apiClient.get<T[]>(path, options))?.data
  if (Array.isArray(answer)) return answer
  // Not a list: probably a proxy's error page.
  if (answer) throw new Error('The kitchen gave no list')
  return []
}

/** When a shop's kitchen can have a basket ready. */
export const pickupAvailabilityRepository = Object.freeze({
  /** The days from one "yyyy-MM-dd" to another, both included, on which it can. */
  getAvailablePickupDates: (
    question: Question & { fromDate: string; toDate: string; useQMVOption?: boolean },
    token?: Token,
  ): Promise<string[]> => ask('/available-pickup-dates', question, token),
  /** The times of such a day. */
  getAvailablePickupTime: (
    question: Question & { date: string },
    token?: Token,
  ): Promise<PickupTimeOffer[]> => ask('/available-pickup-time', question, token),
})
