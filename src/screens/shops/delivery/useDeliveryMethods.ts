/*
 * Derives the delivery methods a shop offers from the tenant's known options, the shop's own keys
 * and the feature toggles, and adds the icon that fits the device. The list is computed, so a
 * method changes its icon when the shared refs or the selected shop change. The courier request
 * fills those refs: a quote sets the price, the start time and whether deliveries run now, while a
 * failed request disables delivery. Until a quote arrives, the description is null.
 */
import { computed, ref } from 'vue'
import appconfig, { channelEnum } from '@/config/appconfig'
import { deliveryMethodOptionsByTenant, type DeliveryMethodOption } from '@/config/deliveryMethodOptions'
import type { DeliveryChoiceKey } from '@/domains2/libraries/enums'
import { Formats, TimeBox } from '@/domains2/libraries/timeBox'
import { createComponentShop } from '@/domains2/orders/shops/shop'
import { getShopTimingStatus } from '@/domains2/orders/shops/opening'
import { useTexts } from '@/i18n'
import { deliveryProviderService } from '@/services/repositories'
import { store } from '@/store/storeInstance'

/** A delivery method with its current state in the selected shop. */
export interface OfferedDeliveryMethod extends DeliveryMethodOption {
  /** File of the icon to show. */
  href: string
  /**
   * The inactive icon on a desktop, but the ordinary small icon on a phone, which has no separate
   * inactive one.
   */
  imageDisabled: string
}

const images: Record<DeliveryChoiceKey, { desktop: string; desktopDisabled: string; phone: string }> = {
  DELIVERY: {
    desktop: 'delivery.svg',
    desktopDisabled: 'delivery-disabled.svg',
    phone: 'delivery-small.svg',
  },
  PARKING_LOT: {
    desktop: 'parking-pickup.svg',
    desktopDisabled: 'parking-pickup-inactive.svg',
    phone: 'pickup-at-parking-small.svg',
  },
  EAT_IN: {
    desktop: 'eat-in.svg',
    desktopDisabled: 'eat-in-inactive.svg',
    phone: 'eat-in-the-restaurant-small.svg',
  },
  TAKE_OUT: {
    desktop: 'take-out.svg',
    desktopDisabled: 'take-out-inactive.svg',
    phone: 'pick-up-in-the-restaurant-small.svg',
  },
  DRIVE_IN: {
    desktop: 'drive-in-desktop-icon.svg',
    desktopDisabled: 'drive-in-inactive.svg',
    phone: 'drive-mobile-icon.svg',
  },
  DRIVE_THROUGH: {
    desktop: 'drive-through-desktop-icon.svg',
    desktopDisabled: 'drive-through-inactive.svg',
    phone: 'drive-mobile-icon.svg',
  },
}

/** The selected shop's delivery methods, and when and at what price it delivers. */
export function useDeliveryMethods() {
  const { getters } = store()
  const { translate } = useTexts()
  const isDesktop = appconfig.channelAlias() === channelEnum.desktopBrowser

  // Stays null until a quote arrives, and also if the request fails or gives no quote.
  const deliveryStartsFrom = ref<string | null>(null)
  const deliveryMinumumPrice = ref(0)
  // Set when the courier request fails and not reset here, so delivery stays unavailable for as
  // long as this instance is used.
  const deliveryDisabled = ref(false)
  const isDelivering = ref(false)

  const selectedShop = computed(() => getters.chosenShop)
  // The parameter hides Vue's ref inside this function. The result is undefined if the shop has no
  // options for the method.
  const optionOf = (ref: DeliveryChoiceKey) =>
    getters.getShopData.shopOptions?.deliveryMethods?.find((option) => option.ref === ref)

  // Depends on the opening hours and not on the courier request: a closed shop still lists its
  // drive-in, but as unavailable.
  const isDriveInUnavailable = (method: DeliveryChoiceKey) =>
    method === 'DRIVE_IN' && !getShopTimingStatus(selectedShop.value).isOpen
  const isDeliveryUnavailable = ({ ref }: Pick<DeliveryMethodOption, 'ref'>) =>
    ref === 'DELIVERY' && deliveryDisabled.value

  // Does nothing unless the filtered list contains delivery, so shops without it cause no request.
  // A failed request doesn't reject the promise. It sets the flag instead, and the watcher in
  // useDeliveryMethodStep then drops delivery if it was chosen.
  async function askForDelivery() {
    const { globalSelectedShop: shop } = getters
    if (!shop || !methods.value.some(({ ref }) => ref === 'DELIVERY')) return
    const address = createComponentShop(shop).shopAddress.replace(/\s+/g, ' ').trim()
    try {
      const quote = await deliveryProviderService.getDistance({ shopId: shop.id, address })
      if (!quote) return
      // The shop's time zone counts, not the customer's, because the quote and the closing time
      // are compared with this value as text.
      const now = TimeBox.now().convertTimezones(shop.shopTimeZone).format(Formats.HH_mm).exec()
      const { closingTime } = optionOf('DELIVERY') ?? {}
      deliveryStartsFrom.value = quote.startTime
      deliveryMinumumPrice.value = quote.price
      // Both limits are exclusive. With a start of 10:00 and a closing time of 21:00, 20:30 counts
      // as delivering, but 10:00 and 21:00 don't. Without a closing time only the start counts.
      isDelivering.value = quote.startTime < now && (!closingTime || now < closingTime)
    } catch {
      deliveryDisabled.value = true
    }
  }

  const methods = computed<OfferedDeliveryMethod[]>(() => {
    const known = deliveryMethodOptionsByTenant[appconfig.tenantId] ?? []
    // The shop's order is kept, which matters because the first method may be preselected. A
    // drive-in without a number of booths is dropped, since Number(undefined) is NaN and NaN > 0
    // is false. Keys that the tenant doesn't know disappear in the flatMap.
    return (selectedShop.value.deliveryMethods ?? [])
      .filter((key) => key !== 'DRIVE_IN' || Number(optionOf(key)?.numberOfBooths) > 0)
      .filter((key) => key !== 'DELIVERY' || getters.featureToggles.deliveryEnabled)
      .flatMap((key) => known.find(({ ref }) => ref === key) ?? [])
      .map((method) => {
        const { desktop, desktopDisabled, phone } = images[method.ref]
        const imageDisabled = isDesktop ? desktopDisabled : phone
        const isUnavailable = isDriveInUnavailable(method.ref) || isDeliveryUnavailable(method)
        // For a disabled delivery a desktop gets delivery-disabled.svg, while a phone gets
        // delivery-small.svg whether delivery is available or not.
        return { ...method, imageDisabled, href: isUnavailable || !isDesktop ? imageDisabled : desktop }
      })
  })

  // Keyed by ref, though the translation key uses the id. An empty override counts as none, so the
  // translated title is used.
  const getDeliveryMethodTitles = (methods: readonly DeliveryMethodOption[]): Record<string, string> =>
    Object.fromEntries(
      methods.map(({ id, ref, title }) => [
        ref,
        optionOf(ref)?.titleOverride || translate(title, `deliveryMethods.${id}.title`),
      ]),
    )

  /** The price while the shop delivers, or else the time at which deliveries start. */
  const deliveryDescription = computed(() =>
    isDelivering.value ? deliveryMinumumPrice.value.toFixed(2).replace('.', ',') : deliveryStartsFrom.value,
  )

  return {
    methods,
    askForDelivery,
    getDeliveryMethodTitles,
    deliveryDescription,
    deliveryDisabled,
    isDriveInUnavailable,
    isDeliveryUnavailable,
  }
}
