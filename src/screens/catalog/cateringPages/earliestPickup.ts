import { inject, onMounted, provide, shallowRef, type InjectionKey } from 'vue'
import appconfig from '@/config/appconfig'
import type { PickupDateTimeRule, Product } from '@/domains2/orders/types'
import { translator } from '@/i18n'
import { afterPaint } from '@/services/afterPaint'
import { FETCH_AND_CACHE_PICKUP_RULES } from '@/store/mutation-types'
import { orderDomain } from '@/store/orderDomain'
import { store } from '@/store/storeInstance'

/** The first day on which a dish can be collected, as text; nothing while nobody knows. */
type EarliestPickup = (product: Product) => string | undefined

const key: InjectionKey<EarliestPickup> = Symbol('earliestPickup')

/** Dishes that need the same time and fall under the same rules share their day. */
const kindOf = ({ id, departmentId, options }: Product, rules: readonly PickupDateTimeRule[]): string =>
  JSON.stringify([
    departmentId,
    options?.leadTime,
    options?.leadTimeThreshold,
    options?.leadTimesShopSpecificEnabled && options.leadTimesShopSpecific,
    rules.some(({ productFilter }) => productFilter?.includes(id)) && id,
  ])

/** For the page: works the days out once the shops' rules are here, for each kind of dish only once. */
export function provideEarliestPickup(): void {
  const { getters, dispatch } = store()
  const cached = getters.cachedPickupRules
  const rules = shallowRef<PickupDateTimeRule[] | undefined>(cached.length > 0 ? cached : undefined)
  onMounted(async () => {
    // The dishes can be looked at without.
    await afterPaint()
    // The request layer reports a failure; the dishes show everything else.
    rules.value = await dispatch(FETCH_AND_CACHE_PICKUP_RULES, {}).catch(() => rules.value)
  })

  let known = new Map<string, string | undefined>()
  let knownFor: unknown[] = []

  provide(key, (product) => {
    const { productCatalog, globalSelectedShop } = getters
    const pickupDateTimeRules = rules.value
    // The first page opens before there is any way to work the days out.
    const firstPickupDayName = orderDomain()?.firstPickupDayName
    if (!productCatalog || !pickupDateTimeRules || !firstPickupDayName) return undefined
    const asked = [productCatalog, pickupDateTimeRules, globalSelectedShop?.id, translator.locale.value]
    if (asked.some((value, index) => value !== knownFor[index])) {
      known = new Map()
      knownFor = asked
    }
    const kind = kindOf(product, pickupDateTimeRules)
    if (!known.has(kind)) {
      const question = {
        products: [product],
        tenantData: appconfig.tenantConfig,
        pickupDateTimeRules,
        shopId: globalSelectedShop?.id,
        includeDisabled: true,
        productCatalog,
      }
      known.set(kind, firstPickupDayName(question, translator.locale.value))
    }
    return known.get(kind)
  })
}

export const useEarliestPickup = (): EarliestPickup => inject(key, () => () => undefined, true)
