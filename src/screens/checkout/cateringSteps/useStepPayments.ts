import { computed, shallowRef, watch } from 'vue'
import appconfig from '@/config/appconfig'
import { Formats, TimeBox } from '@/domains2/libraries/timeBox'
import { canPayAtPickup, paymentOptionsOfShop } from '@/screens/checkout/cateringRules/paymentWays'
import type { ShopPaymentOptions } from '@/services/contracts'
import { reportFault } from '@/services/faults'
import { shopOptionsRepository } from '@/services/repositories'
import { store } from '@/store/storeInstance'

/** Whether the pickup is too late for paying by card now: the bank's reservation of the amount would run out before. */
function isTooFarAhead(): boolean {
  const { featureToggles, getPickupData, shopTimeZone } = store().getters
  const days = Number(featureToggles.limitToLeadTime ?? 0)
  if (!days) return false
  const limit = TimeBox.now().convertTimezones(shopTimeZone).add({ days }).format(Formats.YYYY_MM_DD).exec()
  return (getPickupData.pickupDate ?? '') >= limit
}

function canPayNow({ shopPaymentOptionBypass, prepaidOrdersEnabled }: ShopPaymentOptions): boolean {
  if (appconfig.isBetaMode()) return true
  const isRefusedByShop = shopPaymentOptionBypass && !prepaidOrdersEnabled
  return !isRefusedByShop && !isTooFarAhead()
}

/** How an order can be paid at the end of the steps: now unless something speaks against it, else at pickup. */
export function useStepPayments() {
  const { getters } = store()
  const ofShop = shallowRef<ShopPaymentOptions>({})
  async function followShop(id: string | undefined) {
    ofShop.value = paymentOptionsOfShop()
    // The shop may have changed its mind since it was chosen.
    const options = await shopOptionsRepository.findOne('paymentOptions', id, getters.jwtToken)
    if (id === getters.getShopData.id) ofShop.value = options ?? {}
  }
  watch(
    () => getters.getShopData.id,
    (id) => followShop(id).catch(reportFault),
    { immediate: true },
  )

  const isPayNowOffered = computed(() => canPayNow(ofShop.value))
  const isPayAtPickupOffered = computed(() => !isPayNowOffered.value || canPayAtPickup(ofShop.value))
  return { isPayNowOffered, isPayAtPickupOffered }
}
