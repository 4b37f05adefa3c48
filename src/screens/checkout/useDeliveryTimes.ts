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

/** The reason why there are no delivery times. */
export type DeliveryProblem = 'noAnswer' | 'noAddress' | 'outOfReach'

interface DeliveryTimesOptions {
  /** The text key for "as soon as possible", used if the shop has no text of its own. */
  asapKey: string
  /** The text key for a closed shop that gives no reason. */
  closedKey: string
  mayUseOpeningHours?: boolean
  /** "As soon as possible" is preselected, and possible in every open shop. */
  prefersAsap?: boolean
  jwtToken?: string
  isHeld?(): boolean
}

/** The restaurant chain's times, which depend on the delivery method. */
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
        // On the separate page for the time, the drive-through offers a choice like other delivery methods.
        method: mayUseOpeningHours ? deliveryMethod.value : undefined,
        isAtTable: mayUseOpeningHours && getters.qrCodeTableServingData.isQrCodeTableServing,
      }),
  })

  const {
    updatedShop: updatedGlobalSelectedShop,
    closure: shopClosureDescription,
    reloadShop: askForShop,
  } = useShopClosure({ closedText: () => t(closedKey), jwtToken })

  /** Loads the shop and its rules again, because dishes may have sold out since the menu was opened. */
  const reloadShop = () =>
    Promise.all([
      askForShop(),
      dispatch(FETCH_AND_CACHE_PICKUP_RULES, { forceRefresh: true }).catch(reportFault),
    ])

  /** Stores the current delivery price, because an address from an earlier order or the profile may have an old one. */
  async function takeQuote({ valid, price, times: quoted }: DeliveryQuote) {
    if (!valid) return void (deliveryProblem.value = 'outOfReach')
    if (price !== getters.deliveryDetails?.price) {
      await dispatch(ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS, { ...getters.deliveryDetails, price })
    }
    // Guests who came too late for a group order now pay for their own delivery.
    await dispatch(ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION)
    quotedTimes.value = quoted
  }

  /** Loads the delivery times. After a failure, only these are missing. */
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
  /** The courier service only returns the next times, so load new ones when these have passed. */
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
