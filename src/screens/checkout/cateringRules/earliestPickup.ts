import appconfig from '@/config/appconfig'
import { Formats, TimeBox } from '@/domains2/libraries/timeBox'
import { getEarliestPickupDate } from '@/domains2/orders/pickup/rules'
import type { ProductSelection } from '@/domains2/orders/types'
import { productName } from '@/screens/catalog/productTexts'
import { patience, within } from '@/services/waits'
import { FETCH_AND_CACHE_PICKUP_RULES } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { basketWith } from './basket'

let wait: Promise<unknown> | undefined

/**
 * Loads the shops' pickup rules and waits a moment for them. If the customer closes the calendar and opens it again while
 * the request is running, the wait doesn't start again.
 */
export function waitForRules(): Promise<unknown> {
  if (wait) return wait
  const rules = store()
    .dispatch(FETCH_AND_CACHE_PICKUP_RULES, { forceRefresh: true })
    .catch(() => undefined)
  void rules.then(() => (wait = undefined))
  return (wait = within(patience.page, rules))
}

/** "yyyy-MM-dd": the first day on which all of them can be ready; undefined while there is none, or no rules. */
function firstDayFor(products: ProductSelection[]): string | undefined {
  const { productCatalog, cachedPickupRules, getShopData } = store().getters
  if (!productCatalog || !products.length) return undefined
  return getEarliestPickupDate({
    boxFromDate: TimeBox.now(),
    products,
    tenantData: appconfig.tenantConfig,
    pickupDateTimeRules: cachedPickupRules,
    shopId: getShopData.id,
    includeDisabled: true,
    productCatalog,
  })
    ?.format(Formats.YYYY_MM_DD)
    .exec()
}

export const earliestPickupDay = (added?: ProductSelection): string | undefined =>
  firstDayFor(basketWith(added))

/** The names of two dishes that can be had on no common day; undefined while there is a day for the whole basket. */
export function dishesApart(added?: ProductSelection): { first: string; second: string } | undefined {
  const { productCatalog } = store().getters
  const dishes = basketWith(added)
  if (!productCatalog || earliestPickupDay(added)) return undefined
  const possible = dishes.filter((dish) => firstDayFor([dish]))
  for (const [place, dish] of possible.entries()) {
    const other = possible.slice(place + 1).find((next) => !firstDayFor([dish, next]))
    if (!other) continue
    const [first, second] = [dish, other].map(({ productId }) =>
      productName(productCatalog.getProduct(productId, true)),
    )
    return { first: first!, second: second! }
  }
  return undefined
}
