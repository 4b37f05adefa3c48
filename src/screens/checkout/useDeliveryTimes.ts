import { computed, ref, shallowRef, watch } from 'vue'
import appconfig from '@/config/appconfig'
import { getDeliveryChoiceKey } from '@/domains2/libraries/enums'
import {
  clockTimeOf,
  initialPickupTime,
  isTooSoon,
  minimumLeadMinutes,
  pickupTimeChoices,
} from '@/domains2/orders/pickup/slots'
import { useTexts } from '@/i18n'
import type { DeliveryQuote, DeliveryTimePair } from '@/services/contracts'
import { reportFault } from '@/services/faults'
import { deliveryProviderService } from '@/services/repositories'
import {
  ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION,
  ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS,
  FETCH_AND_CACHE_PICKUP_RULES,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { usePickupTimes } from './usePickupTimes'
import { useShopClosure } from './useShopClosure'

/** Why no courier's time can be offered: nobody could say, or the food has no address, or none that is in reach. */
export type DeliveryProblem = 'noAnswer' | 'noAddress' | 'outOfReach'

interface DeliveryTimesOptions {
  /** Text of "as soon as possible" where the shops have none of their own. */
  asapKey: string
  /** Text for a shop that has closed without saying why. */
  closedKey: string
  mayUseOpeningHours?: boolean
  /** Every open shop takes orders for "as soon as possible", and customers start with it. */
  prefersAsap?: boolean
  jwtToken?: string
  isHeld?(): boolean
}

/** The restaurant chain's times: what is possible depends on how the food gets to the customer. */
export function useDeliveryTimes({
  asapKey,
  closedKey,
  mayUseOpeningHours,
  prefersAsap,
  jwtToken,
  isHeld,
}: DeliveryTimesOptions) {
  const { getters, dispatch } = store()
  const { t, translate } = useTexts()
  const { tenantConfig } = appconfig

  const deliveryMethod = computed(() => getDeliveryChoiceKey(getters.tenantSpecificData.deliveryChoice))
  const deliveryMethodWithOptions = computed(() =>
    getters.globalSelectedShop?.shopOptions?.deliveryMethods?.find(({ ref }) => ref === deliveryMethod.value),
  )
  const asapMessage = computed(() => {
    const { ref, ASAPmessage } = deliveryMethodWithOptions.value ?? {}
    if (!tenantConfig.configurableASAP) return t(asapKey)
    const shopId = getters.globalSelectedShop?.id
    return (
      translate(ASAPmessage, `shop.${shopId}.shopOptions.deliveryMethods.${ref}.ASAPmessage`) || t(asapKey)
    )
  })

  const leadMinutes = () => minimumLeadMinutes(appconfig.getBusinessModelId(), getters.totalPrice)
  const isAsking = ref(false)
  const deliveryProblem = ref<DeliveryProblem>()
  const quotedTimes = shallowRef<DeliveryTimePair[]>([])
  const times = usePickupTimes({
    mayUseOpeningHours,
    isHeld,
    toChoices: (allowed, now, isOpen) =>
      pickupTimeChoices({
        times: allowed,
        method: deliveryMethod.value,
        now: clockTimeOf(now),
        start: tenantConfig.defaultPickupStartTime ?? { hour: 0, minute: 0 },
        leadMinutes: leadMinutes(),
        asapText: asapMessage.value,
        takesAsap:
          isOpen &&
          Boolean(
            prefersAsap ||
            (deliveryMethodWithOptions.value?.ASAP && deliveryMethodWithOptions.value.ASAPmessage),
          ),
        delivery: deliveryMethodWithOptions.value,
        deliveryTimes: quotedTimes.value,
      }),
    choosesFirst: (choices, stored) =>
      initialPickupTime(choices, stored, {
        prefersAsap,
        // On its own page of the checkout, the drive-through has a choice like every other way.
        method: mayUseOpeningHours ? deliveryMethod.value : undefined,
        isAtTable: mayUseOpeningHours && getters.qrCodeTableServingData.isQrCodeTableServing,
      }),
  })

  const {
    updatedShop: updatedGlobalSelectedShop,
    closure: shopClosureDescription,
    reloadShop: askForShop,
  } = useShopClosure({ closedText: () => t(closedKey), jwtToken })

  /** Its kitchen may have run out of a dish since the menu was opened. */
  const reloadShop = () =>
    Promise.all([
      askForShop(),
      dispatch(FETCH_AND_CACHE_PICKUP_RULES, { forceRefresh: true }).catch(reportFault),
    ])

  /** The address may come from an earlier order, or from the profile: its price is the one that is quoted now. */
  async function takeQuote({ valid, price, times: quoted }: DeliveryQuote) {
    if (!valid) return void (deliveryProblem.value = 'outOfReach')
    if (price !== getters.deliveryDetails?.price) {
      await dispatch(ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS, { ...getters.deliveryDetails, price })
    }
    // Who came too late for a friend's order pays for bringing it from here on.
    await dispatch(ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION)
    quotedTimes.value = quoted
  }

  /** Without an answer there are no delivery times; everything else goes on. */
  async function askForDeliveryTimes() {
    deliveryProblem.value = undefined
    if (deliveryMethod.value !== 'DELIVERY') return
    const { id: shopId } = times.selectedShop.value
    const { address } = getters.deliveryDetails ?? {}
    if (!address) return void (deliveryProblem.value = 'noAddress')
    isAsking.value = true
    try {
      const quote = shopId && (await deliveryProviderService.getDistance({ shopId, address }))
      if (quote) await takeQuote(quote)
      else deliveryProblem.value = 'noAnswer'
    } catch {
      deliveryProblem.value = 'noAnswer'
    }
    isAsking.value = false
  }
  /** The couriers name their next times only: whoever comes back after an hour needs later ones. */
  watch(times.clock, ({ time }) => {
    const isOver = ({ pickup }: DeliveryTimePair) => isTooSoon(pickup, clockTimeOf(time), leadMinutes())
    if (isAsking.value || isHeld?.() || !quotedTimes.value.length) return
    if (quotedTimes.value.every(isOver)) void askForDeliveryTimes()
  })

  return {
    ...times,
    deliveryMethod,
    deliveryProblem,
    isAsking,
    shopClosureDescription,
    updatedGlobalSelectedShop,
    askForDeliveryTimes,
    reloadShop,
  }
}
