/*
 * Builds, for each tenant, the list of ways to receive an order. Three tables are combined: the
 * texts and pictures of each choice, the point-of-sale numbers of a region, and the choices a
 * tenant offers. `options` joins them into one list, and `forTenants` repeats that for tenants
 * with equal settings. Everything is worked out once, when the module loads, and a tenant without
 * an entry yields undefined.
 */
import type { CateringTenantId, SellingTenantId } from '@/config/tenants/records'
import { DeliveryChoice, type DeliveryChoiceKey } from '@/domains2/libraries/enums'

export interface DeliveryMethodOption {
  id: DeliveryChoice
  title: string
  description?: string
  ref: DeliveryChoiceKey
  image: string
  imageDisabled?: string
  onlinePosId?: number
}

type Look = Pick<DeliveryMethodOption, 'title' | 'description' | 'image' | 'imageDisabled'>
/**
 * Partial, because a region needs numbers only for the choices its tenants offer.
 */
type OnlinePosIds = Partial<Record<DeliveryChoiceKey, number>>

/**
 * The full `Record` makes the compiler demand a look for every choice key.
 */
const looks: Record<DeliveryChoiceKey, Look> = {
  EAT_IN: { title: 'Spis i restaurant', description: 'Henvend dig ved udleveringen', image: 'eat-in.svg' },
  PARKING_LOT: {
    title: 'Afhent på P-plads',
    description: 'Parkér foran restauranten',
    image: 'parking-pickup.svg',
  },
  TAKE_OUT: {
    title: 'Afhent i restaurant',
    description: 'Henvend dig til personalet',
    image: 'take-out.svg',
  },
  DELIVERY: { title: 'Levering', image: 'delivery.svg', imageDisabled: 'delivery-disabled.svg' },
  DRIVE_IN: { title: 'Drive-in', image: 'drive-in.svg', imageDisabled: 'drive-in-disabled.svg' },
  DRIVE_THROUGH: { title: 'Drive-through', image: 'drive-in.svg', imageDisabled: 'drive-in-disabled.svg' },
}

/**
 * Drive-in and drive-through share a number here, so `onlinePosId` alone can't tell which of them
 * was chosen.
 */
const commonIds: OnlinePosIds = {
  EAT_IN: 456743,
  PARKING_LOT: 6782083,
  TAKE_OUT: 456744,
  DELIVERY: 14447088,
  DRIVE_IN: 23508514,
  DRIVE_THROUGH: 23508514,
}
const greenlandIds: OnlinePosIds = {
  EAT_IN: 23188721,
  PARKING_LOT: 23188723,
  TAKE_OUT: 23188727,
  DELIVERY: 23188719,
}
const norwayIds: OnlinePosIds = {
  EAT_IN: 24279107,
  PARKING_LOT: 24279109,
  TAKE_OUT: 24279113,
  DELIVERY: 24279105,
}
const germanyIds: OnlinePosIds = {
  EAT_IN: 25503929,
  PARKING_LOT: 25503925,
  TAKE_OUT: 25503931,
  DELIVERY: 25503923,
}

/**
 * The order within these lists is the order of the finished options.
 */
const restaurant: DeliveryChoiceKey[] = ['EAT_IN', 'TAKE_OUT']
const withParking: DeliveryChoiceKey[] = ['EAT_IN', 'PARKING_LOT']
const withDelivery: DeliveryChoiceKey[] = ['EAT_IN', 'PARKING_LOT', 'TAKE_OUT', 'DELIVERY']
/**
 * Builds on `withDelivery`, so a change there also reaches `everything` and the tenants using
 * either list.
 */
const withDriveIn: DeliveryChoiceKey[] = [...withDelivery, 'DRIVE_IN']
const everything: DeliveryChoiceKey[] = [...withDriveIn, 'DRIVE_THROUGH']

/**
 * A choice without a number gets no `onlinePosId` property at all, rather than one set to
 * undefined. Without `ids`, that holds for the whole list.
 */
const options = (refs: DeliveryChoiceKey[], ids: OnlinePosIds = {}): DeliveryMethodOption[] =>
  refs.map((ref) => ({
    id: DeliveryChoice[ref],
    ref,
    ...looks[ref],
    ...(ids[ref] === undefined ? {} : { onlinePosId: ids[ref] }),
  }))

/**
 * `options` runs once per tenant, so tenants don't share arrays or option objects. For example,
 * ids 81 and 82 become two keys with equal but separate lists.
 */
const forTenants = (tenantIds: number[], refs: DeliveryChoiceKey[], ids?: OnlinePosIds) =>
  Object.fromEntries(tenantIds.map((id) => [id, options(refs, ids)]))

/** Catering brands are missing here: their orders are always picked up. */
const ofChains: Record<Exclude<SellingTenantId, CateringTenantId>, DeliveryMethodOption[]> = {
  1: options(withDelivery),
  6: options(withParking),
  100: options(everything, commonIds),
  101: options(withDelivery, greenlandIds),
  102: options(withDriveIn, commonIds),
  103: options(withDelivery, norwayIds),
  104: options(withDelivery, germanyIds),
}

/** How each tenant can serve an order, in the order in which it is offered. */
export const deliveryMethodOptionsByTenant: Readonly<Partial<Record<number, DeliveryMethodOption[]>>> =
  Object.freeze({
    ...ofChains,
    ...forTenants([81, 82, 83, 84, 85, 400, 401, 500, 501, 503], withDriveIn, commonIds),
    ...forTenants(
      [90, 91, 92, 93, 94, 95, 96, 97, 98, 99, 200, 300, 600, 700, 800, 900],
      restaurant,
      commonIds,
    ),
  })
