import appconfig from '@/config/appconfig'
import { Formats, TimeBox } from '@/domains2/libraries/timeBox'
import { getEarliestPickupDate } from '@/domains2/orders/pickup/rules'
import type { ProductSelection } from '@/domains2/orders/types'
import { store } from '@/store/storeInstance'
import { basketWith } from './basket'

/** "yyyy-MM-dd": the first day on which all of the basket can be ready; undefined while there is none, or no rules. */
export function earliestPickupDay(added?: ProductSelection): string | undefined {
  const { productCatalog, cachedPickupRules, getShopData } = store().getters
  const products = basketWith(added)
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
