import type { DateTime } from 'luxon'
import type { TenantConfig } from '@/config/tenants/types'
import type { TimeBox } from '@/domains2/libraries/timeBox'
import type { Product, ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type { PickupDateTimeRule, ProductSelection } from '@/domains2/orders/types'

/** Functions of the order domain that these helpers need. They can't import it, because it is loaded later. */
export interface OrderRules {
  now(): TimeBox<DateTime>
  createFromProduct(product: Product): ProductSelection
  isSoldIn(product: Product, shopId: string | null): boolean
  canBePickedUp(question: {
    boxDate: TimeBox<DateTime>
    productSelections: ProductSelection[]
    tenantData: TenantConfig
    shopId: string | null
    pickupDateTimeRules: PickupDateTimeRule[]
    productCatalog: ProductCatalog
  }): boolean
  getLatestPickupTime(question: {
    boxDate: TimeBox<DateTime>
    tenantData: TenantConfig
    pickupDateTimeRules: PickupDateTimeRule[]
    // eslint-disable-next-line @typescript-eslint/no-explicit-any -- passed on unchanged from the store
    shopData: any
    includePastTimes: boolean
    ignoreOffset: boolean
    pickupTimeZone: string
  }): string | null
}

let provided: OrderRules | undefined

/** Called by the store, as soon as it has loaded the order domain. */
export const provideOrderRules = (rules: OrderRules): void => {
  provided = rules
}

export const orderRules = (): OrderRules => {
  if (!provided) throw new Error('The order domain has not been loaded')
  return provided
}
