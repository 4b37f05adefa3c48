import { computed, onScopeDispose, ref, shallowRef, watch } from 'vue'
import appconfig, { channelEnum } from '@/config/appconfig'
import { firstPickupDays } from '@/domains2/orders/pickup/firstDays'
import { searchCateringShops } from '@/domains2/orders/shops/search'
import type { ProductSelection } from '@/domains2/orders/types'
import type { Shop } from '@/services/contracts'
import { capacityRulesRepository } from '@/services/repositories'
import { FETCH_AND_CACHE_PICKUP_RULES, FETCH_AND_CACHE_SHOPS } from '@/store/mutation-types'
import { askTogether } from '@/services/waits'
import { store } from '@/store/storeInstance'
import { useLeft } from '@/ui/useLeft'
import { basketWith } from './basket'

/** How many days one request asks about. */
const daysAhead = 5

/** The shops of a catering brand, and which of them can't take the basket. */
export function usePickupShops(added: () => ProductSelection | undefined = () => undefined) {
  const { getters, dispatch } = store()
  const { tenantConfig } = appconfig

  const all = shallowRef<Shop[]>([])
  const isLoading = ref(false)
  const hasFailed = ref(false)
  const search = ref('')
  const unavailable = shallowRef<ReadonlySet<string>>(new Set())

  const byName = computed(() => {
    const own = appconfig.channelAlias() === channelEnum.kiosk ? getters.globalSelectedShop?.id : undefined
    return [...all.value].sort(
      (a, b) => Number(b.id === own) - Number(a.id === own) || a.shopName.localeCompare(b.shopName),
    )
  })
  const shops = computed(() => searchCateringShops(byName.value, search.value, tenantConfig.tenantName))

  /** Counts the requests, so that an answer for an earlier basket, or after the page was left, is ignored. */
  let asked = 0
  onScopeDispose(() => (asked += 1))

  async function findUnavailable() {
    const products = basketWith(added())
    const question = (asked += 1)
    const { productCatalog, featureToggles } = getters
    if (!featureToggles.shopCheckoutDeactivateByRules || !productCatalog || !products.length) {
      unavailable.value = new Set()
      return
    }
    const pickupDateTimeRules = await dispatch(FETCH_AND_CACHE_PICKUP_RULES, { forceRefresh: true })
    const kitchen = {
      products,
      pickupDateTimeRules,
      tenantData: tenantConfig,
      productCatalog,
      includeDisabled: true,
    }
    // Asks about the first days on which the food can be ready, not the next ones: some dishes take a week to make.
    const days = firstPickupDays(kitchen, daysAhead)
    const answers = days.length
      ? await capacityRulesRepository.isCapacityLimitReached(days, products, getters.jwtToken)
      : []
    if (question !== asked) return
    const full = new Set(answers.filter(({ isLimitReached }) => isLimitReached).map(({ shopId }) => shopId))
    const isUnable = ({ id }: Shop) =>
      full.has(id) || firstPickupDays({ ...kitchen, shopId: id }, 1).length === 0
    unavailable.value = new Set(all.value.filter(isUnable).map(({ id }) => id))
  }

  const isLeft = useLeft()
  async function load() {
    isLoading.value = true
    hasFailed.value = false
    try {
      all.value = await askTogether(
        'shops',
        () => dispatch(FETCH_AND_CACHE_SHOPS, { forceRefresh: true }),
        () => !isLeft(),
      )
    } catch {
      // The page says so, and offers another try.
      hasFailed.value = true
    } finally {
      isLoading.value = false
    }
  }
  void load()

  // Without an answer every shop can be chosen: the server checks the order once more.
  watch([all, added], () => findUnavailable().catch(() => undefined))

  const canTakeOrder = (shopId: string | undefined): boolean => !unavailable.value.has(shopId ?? '')
  return { shops, all, search, isLoading, hasFailed, load, canTakeOrder }
}
