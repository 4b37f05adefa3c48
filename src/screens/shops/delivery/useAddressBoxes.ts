/*
 * Suggests addresses for a delivery and takes the customer on to the address form with the one
 * they pick. `findHere` and `findLast` run only when called, and each fills its own ref, so a slow
 * or missing answer to one does not hold up the other's box. The computed list follows these refs
 * and ends with an entry for a new address. `choose` puts the picked address into the store before
 * it changes the page.
 */
import { computed, shallowRef } from 'vue'
import { useRouter } from 'vue-router'
import appconfig from '@/config/appconfig'
import { useTexts } from '@/i18n'
import { reverseGeocodingService, type LocatedAddress } from '@/services/addressService'
import { deliveryProviderService } from '@/services/repositories'
import { ADD_TEMPORARY_ADDRESS } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'
import type { IconName } from '@/ui/icons'

interface FoundAddress {
  address: string
  doorFloor: string
  /** Why the address cannot be chosen. */
  message: string
}

/**
 * The id tells `choose` what was picked: 1 and 2 carry a real address, while 3 holds only a
 * caption in `address`.
 */
export interface AddressBox extends FoundAddress {
  id: 1 | 2 | 3
  icon: IconName
  heading: string
}

const texts = 'shopComponents.gt2.shoppingCart.userAddress'

/** The address service may return an address that is far away. That one isn't suggested. */
const isNear = (
  { x, y }: LocatedAddress,
  { latitude, longitude }: Record<'latitude' | 'longitude', number>,
) => Math.round(y) === Math.round(latitude) || Math.round(x) === Math.round(longitude)

/** Suggested addresses: the current position, and the address of the last delivery. */
export function useAddressBoxes() {
  const { getters, dispatch } = store()
  const router = useRouter()
  const { t } = useTexts()
  const here = shallowRef<FoundAddress>()
  const last = shallowRef<FoundAddress>()

  // Only an explicit `valid: false` counts as out of reach. Without a selected shop, or with an
  // empty answer, the address stays open to choice. A failed request is passed on to the caller.
  async function isOutOfReach(address: string): Promise<boolean> {
    const shopId = getters.globalSelectedShop?.id
    if (!shopId) return false
    return (await deliveryProviderService.getDistance({ shopId, address }))?.valid === false
  }

  async function findHere(): Promise<void> {
    const coords = (await appconfig.mobile.getCurrentPositionAsync())?.coords
    if (!coords) return
    const found = await reverseGeocodingService.getAddressFromLocation(coords.longitude, coords.latitude)
    if (!found.betegnelse || !isNear(found, coords)) return
    const box = { address: found.betegnelse, doorFloor: '', message: '' }
    // The address can be chosen until the courier service says that it is out of reach.
    here.value = box
    // A new object is assigned because a `shallowRef` does not notice a change to `message` inside
    // the old one.
    if (await isOutOfReach(box.address)) here.value = { ...box, message: 'out of reach' }
  }

  async function findLast(): Promise<void> {
    const { address = '', doorFloor = '' } = getters.deliveryDetails ?? {}
    if (!address) return
    // Unlike the current position, this box appears only after the courier service has answered.
    // If the request fails, `last` stays unset.
    const message = (await isOutOfReach(address)) ? t('shopComponents.deliveryAddressPicker.outOfRange') : ''
    last.value = { address, doorFloor, message }
  }

  async function choose({ id, address, doorFloor, message }: AddressBox): Promise<void> {
    if (message) return
    // For id 3 the payload is null, so that the caption of the box is not stored as an address.
    // The dispatch is awaited before the page changes, as `useDeliveryAddress` copies the
    // temporary address once, at its setup.
    await dispatch(ADD_TEMPORARY_ADDRESS, id === 3 ? null : { address, doorFloor, comments: '' })
    await router.push('/delivery-address')
  }

  const addressSelections = computed<AddressBox[]>(() => [
    ...(here.value
      ? [
          {
            id: 1 as const,
            icon: 'marker' as const,
            heading: t(`${texts}.currentGPSLocationBox.text`),
            ...here.value,
          },
        ]
      : []),
    ...(last.value
      ? [{ id: 2 as const, icon: 'home' as const, heading: t(`${texts}.lastAddressBox.text`), ...last.value }]
      : []),
    {
      id: 3,
      icon: 'plus',
      heading: '',
      address: t(`${texts}.newAddressBox.text`),
      doorFloor: '',
      message: '',
    },
  ])

  return { addressSelections, findHere, findLast, choose }
}
