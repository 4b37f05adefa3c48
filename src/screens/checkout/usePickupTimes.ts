import { computed, ref, shallowRef, watch } from 'vue'
import appconfig from '@/config/appconfig'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { TimeBox } from '@/domains2/libraries/timeBox'
import {
  canBePickedUp as isServedOnDay,
  canBePickedUpAtTime,
  openingHoursTest,
  pickupTest,
  type MomentTest,
} from '@/domains2/orders/pickup/rules'
import {
  ASAP,
  clockTimeOf,
  initialPickupTime,
  pickupTimesOfDay,
  slotWindow,
  type PickupTimeChoice,
  type SlotTest,
} from '@/domains2/orders/pickup/slots'
import { findUnserved } from '@/domains2/orders/pickup/unserved'
import { getProductIdsFromProductSelections } from '@/domains2/orders/selection/contents'
import type { ProductSelection } from '@/domains2/orders/types'
import { canBePickedUp } from '@/services/appUtils'
import { asapPickup } from '@/store/modules/cart/orderRequest'
import { ADD_DELIVERY_TIME, CART_SET_PICKUP_DATA, SET_ASAP_PICKUP } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import { useShopClock } from './useShopClock'

const usualAsapMinutes = 5

interface PickupTimesOptions {
  /** Additional minutes between the last pickup time and closing time. */
  extraClosingMargin?: number
  /** Use the shop's opening hours for the times, if the feature toggle is on. */
  mayUseOpeningHours?: boolean
  toChoices(times: string[], now: string, isOpen: boolean): PickupTimeChoice[]
  choosesFirst?(choices: PickupTimeChoice[], stored: string | null): string | null
  /** The order is on its way: the clock no longer moves the time that the customer has pressed. */
  isHeld?(): boolean
}

interface CollectOptions {
  includePastTimes?: boolean
  dishes?: readonly ProductSelection[]
}

/** Today's possible pickup times and the chosen one. Both are updated as time passes. */
export function usePickupTimes(options: PickupTimesOptions) {
  const { getters, commit, dispatch } = store()
  const { tenantConfig } = appconfig

  const selectedShop = computed(() => getters.chosenShop)
  const zone = computed(() => selectedShop.value.shopTimeZone || getters.shopTimeZone || '')
  const { clock, lookAtClock } = useShopClock(zone)

  const closingOffset = computed(() => {
    const minutes = getters.tenantSettings?.customClosingOffsetTimeMinutes
    // If the caller sets a margin, the setting is ignored.
    const mayDiffer = !options.extraClosingMargin && getters.featureToggles.useCustomClosingTimeOffset
    const isOn = mayDiffer && typeof minutes === 'number'
    return isOn && minutes >= 0 ? minutes : undefined
  })

  const pickup = ({ includePastTimes = true, dishes = getters.cartProducts }: CollectOptions = {}) => ({
    productSelections: dishes,
    tenantData: tenantConfig,
    shopData: { ...selectedShop.value, shopTimeZone: zone.value },
    pickupDateTimeRules: getters.cachedPickupRules,
    productCatalog: getters.productCatalog,
    includePastTimes,
    ignoreOffset: !includePastTimes,
  })
  const isCollectable = (boxDate: TimeBox, options?: CollectOptions) =>
    canBePickedUpAtTime({ boxDate, ...pickup(options) })

  function isInOpeningHours(): MomentTest {
    const { openingTime, closingTime } = getters.globalSelectedShop ?? {}
    if (!openingTime || !closingTime) return () => false
    return openingHoursTest({
      tenantData: tenantConfig,
      shopOpeningTime: openingTime,
      shopClosingTime: closingTime,
    })
  }

  /** Both the time shown to the customer and the one sent to the server must be within the opening hours. */
  function canBeHadAtOnce() {
    const isConfigured = Boolean(getters.featureToggles.useCustomClosingTimeOffset)
    const minutes = (isConfigured && getters.tenantSettings?.customAsapTime) || usualAsapMinutes
    const sent = asapPickup(getters, { withSeconds: false })
    return (
      isCollectable(TimeBox.now().add({ minutes })) &&
      isCollectable(TimeBox.fromDateTimeString(sent.pickupDate ?? '', sent.pickupTime ?? '', zone.value))
    )
  }
  const canKeep = (date: string, time: string) =>
    time === ASAP ? canBeHadAtOnce() : isCollectable(TimeBox.fromDateTimeString(date, time, zone.value))

  /** Today's times that pass the test. */
  function slotsWhere(canCollect: SlotTest): string[] {
    const { date, time: now } = clock.value
    const { extraClosingMargin } = options
    return pickupTimesOfDay(
      { date, zone: zone.value },
      slotWindow(tenantConfig, clockTimeOf(now), { closingOffset: closingOffset.value, extraClosingMargin }),
      canCollect,
    )
  }

  const isOpenToday = () =>
    isServedOnDay({
      boxDate: TimeBox.now(),
      productSelections: [],
      tenantData: tenantConfig,
      shopId: selectedShop.value.id,
      pickupDateTimeRules: getters.cachedPickupRules,
      productCatalog: getters.productCatalog,
    })

  /** The parts of a dish that aren't available today. The platform checks each of them too. */
  const missingIn = (dish: ProductSelection): string[] => {
    const { productCatalog: catalog, cachedPickupRules } = getters
    if (!appconfig.isBM100() || !catalog) return []
    return getProductIdsFromProductSelections([dish], true).filter((id) => {
      const product = catalog.productMap[id]
      return product && !canBePickedUp(product, catalog, cachedPickupRules, selectedShop.value.id ?? null)
    })
  }

  /** Computed separately from `choices`, which change more often. */
  const slots = computed(() => {
    const isServed = pickupTest(pickup())
    if (!options.mayUseOpeningHours || !getters.featureToggles.useShopOpeningHours)
      return slotsWhere(isServed)
    const isOpen = isInOpeningHours()
    // The dishes' rules apply to the time of the pickup, not to the time when the kitchen begins.
    return slotsWhere((moment, minutesBefore) => isOpen(moment) && (minutesBefore > 0 || isServed(moment)))
  })

  const refused = shallowRef<readonly string[]>([])
  const isReady = ref(false)
  const isHeld = computed(() => isReady.value && Boolean(options.isHeld?.()))
  const choices = computed<PickupTimeChoice[]>((before) => {
    if (isHeld.value && before) return before
    if (!getters.productCatalog || getters.cartProducts.some((dish) => missingIn(dish).length)) return []
    const { date, time: now } = clock.value
    const isPossible = (value: string) =>
      !refused.value.includes(`${date} ${value}`) && (value !== ASAP || canBeHadAtOnce())
    return options
      .toChoices(slots.value, now, isCollectable(TimeBox.now(), { includePastTimes: false }))
      .filter(({ value }) => isPossible(value))
  })

  /** The dishes that are the reason why there are no times. */
  const unserved = computed(() =>
    choices.value.length || !getters.productCatalog
      ? []
      : findUnserved(getters.cartProducts, {
          missingIn,
          hasTimeFor: (dishes) => isOpenToday() && slotsWhere(pickupTest(pickup({ dishes }))).length > 0,
        }),
  )

  const pickupTime = ref<string | null>(null)
  const isOwnChoice = ref(false)
  /** The customer's former choice, if it isn't possible any more. A message names it. */
  const replacedTime = ref<string | null>(null)

  let dayOfTime = clock.value.date

  function storePickupTime() {
    dayOfTime = clock.value.date
    const choice = choices.value.find(({ value }) => value === pickupTime.value)
    if (choice && getters.tenantSpecificData.deliveryChoice === DeliveryChoice.DELIVERY) {
      void dispatch(ADD_DELIVERY_TIME, choice.text)
    }
    void dispatch(CART_SET_PICKUP_DATA, { pickupDate: clock.value.date, pickupTime: pickupTime.value })
    commit(SET_ASAP_PICKUP, pickupTime.value === ASAP)
  }

  function chooseFirst(stored: string | null = null) {
    pickupTime.value = (options.choosesFirst ?? initialPickupTime)(choices.value, stored)
    storePickupTime()
  }
  /** Restores the choice from the basket. After an unpaid order, "as soon as possible" was replaced by a time. */
  function restorePickupTime() {
    const { pickupDate, pickupTime: stored } = getters.getPickupData
    const isOfToday = pickupDate === clock.value.date
    const time = getters.newOrder.cartOrderId && getters.isAsapPickup ? ASAP : (stored?.slice(0, 5) ?? null)
    chooseFirst(isOfToday ? time : null)
  }
  function choosePickupTime(value: string) {
    isOwnChoice.value = true
    replacedTime.value = null
    pickupTime.value = value
    storePickupTime()
  }

  const isOffered = (time?: string | null) => choices.value.some(({ value }) => value === time)
  /** The time that was chosen in another tab. Take it over, or both tabs would overwrite each other endlessly. */
  function timeOfOtherTab() {
    const { pickupDate, pickupTime: stored } = getters.getPickupData
    const isNews = pickupDate === clock.value.date && stored !== pickupTime.value
    return isNews && isOffered(stored) ? stored : undefined
  }

  /** A time that was chosen yesterday doesn't count for today. */
  const isStillPossible = () =>
    isOffered(pickupTime.value) && (pickupTime.value === ASAP || dayOfTime === clock.value.date)
  /** Replaces a time that isn't possible any more by the next one. */
  function followChoices() {
    if (!isReady.value || isHeld.value) return
    if (isStillPossible()) {
      pickupTime.value = timeOfOtherTab() ?? pickupTime.value
      return storePickupTime()
    }
    replacedTime.value = isOwnChoice.value ? pickupTime.value : null
    isOwnChoice.value = false
    chooseFirst()
  }
  // Don't calculate times before the screen is ready.
  watch([() => isReady.value && choices.value, () => clock.value.date, isHeld], followChoices)

  /** Called when the server or the shop can't accept the chosen time. */
  function refusePickupTime() {
    if (!pickupTime.value) return
    isOwnChoice.value = true
    refused.value = [...refused.value, `${clock.value.date} ${pickupTime.value}`]
  }

  /**
   * Call this when the order is sent, because time has passed since the page was drawn. Returns false if there is no time, or
   * if the customer's choice has just been replaced, which they must see first.
   */
  function confirmPickupTime(): boolean {
    const before = replacedTime.value
    lookAtClock()
    followChoices()
    if (pickupTime.value === null || replacedTime.value !== before) return false
    if (canKeep(clock.value.date, pickupTime.value)) return true
    refusePickupTime()
    return false
  }

  return {
    selectedShop,
    clock,
    choices,
    pickupTime,
    replacedTime,
    unserved,
    choosePickupTime,
    storePickupTime,
    confirmPickupTime,
    refusePickupTime,
    open() {
      isReady.value = true
      restorePickupTime()
    },
  }
}

export type PickupTimes = ReturnType<typeof usePickupTimes>
