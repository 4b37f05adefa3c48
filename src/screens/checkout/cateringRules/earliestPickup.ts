import appconfig from '@/config/appconfig'
import { Formats, TimeBox } from '@/domains2/libraries/timeBox'
import { getEarliestPickupDate } from '@/domains2/orders/pickup/rules'
import type { ProductSelection } from '@/domains2/orders/types'
import { t } from '@/i18n'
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

/** "Kan tidligst bestilles til onsdag d. 12. marts" */
export function earliestPickupText(): string {
  const day = earliestPickupDay()
  if (!day) return ''
  const box = TimeBox.fromISO(day)
  const dayName = t(`common.days.day${box.weekday().exec()}`)
  return t('helper.i18nHelper.earliestPickupText', {
    dayShortName: dayName.charAt(0).toLowerCase() + dayName.slice(1),
    date: `${box.day().exec()}. ${t(`common.months.month${box.month().exec()}`)}`,
  })
}
