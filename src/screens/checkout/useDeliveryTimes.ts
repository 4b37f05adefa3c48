import { computed, ref, shallowRef } from 'vue'
import appconfig from '@/config/appconfig'
import { getDeliveryChoiceKey } from '@/domains2/libraries/enums'
import {
  clockTimeOf,
  initialPickupTime,
  minimumLeadMinutes,
  pickupTimeChoices,
} from '@/domains2/orders/pickup/slots'
import { useTexts } from '@/i18n'
import type { DeliveryQuote, DeliveryTimePair } from '@/services/contracts'
import { deliveryProviderService } from '@/services/repositories'
import {
  ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION,
  ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS,
} from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { usePickupTimes } from './usePickupTimes'
import { useShopClosure } from './useShopClosure'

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

  const isQuoteMissing = ref(false)
  /** Text of what is wrong with the address, if anything. */
  const addressFault = ref<string>()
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
        leadMinutes: minimumLeadMinutes(appconfig.getBusinessModelId(), getters.totalPrice),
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
    reloadShop,
  } = useShopClosure({ closedText: () => t(closedKey), jwtToken })

  /** An address from the profile or from an earlier order has no price yet, or that of another restaurant. */
  async function takeOverPrice({ valid, price }: DeliveryQuote) {
    const { deliveryDetails } = getters
    if (!valid || deliveryDetails?.price === price) return
    await dispatch(ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS, { ...deliveryDetails, price })
    await dispatch(ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION)
  }

  /** Without an answer there are no delivery times; everything else goes on. */
  async function askForDeliveryTimes() {
    if (deliveryMethod.value !== 'DELIVERY') return
    const { id: shopId } = times.selectedShop.value
    const { address } = getters.deliveryDetails ?? {}
    if (!address) addressFault.value = 'shopComponents.gt3.shoppingCart.userAddress.chooseMethod'
    try {
      const quote = shopId && address && (await deliveryProviderService.getDistance({ shopId, address }))
      isQuoteMissing.value = !quote
      if (!quote) return
      quotedTimes.value = quote.times
      if (!quote.valid) addressFault.value = 'shopComponents.deliveryAddressPicker.outOfRange'
      await takeOverPrice(quote)
    } catch {
      isQuoteMissing.value = true
    }
  }

  return {
    ...times,
    deliveryMethod,
    isQuoteMissing,
    addressFault,
    shopClosureDescription,
    updatedGlobalSelectedShop,
    askForDeliveryTimes,
    reloadShop,
  }
}
