import { orderRepository } from '@/services/repositories'
import type { EditedOrder } from '@/store/modules/cart/state'
import type { CheckoutStepName } from '@/store/modules/cart/steps'
import { ENABLE_ORDER_EDIT_MODE, ENABLE_USER_EDIT_MODE } from '@/store/mutation-types'
import { isSame } from '@/store/stateTree'
import { store } from '@/store/storeInstance'

/** The parts of an order that staff can change. Parts that weren't changed here are replaced by a colleague's version. */
const partsOf = ({ customerDetails, orderOptions, ...order }: Omit<EditedOrder, 'extId'>) => ({
  dishes: order.productSelections,
  notes: order.specialNotes || undefined,
  shopId: order.shopId,
  pickup: { pickupDate: order.pickupDate, pickupTime: order.pickupTime },
  mustBeHeated: Boolean(orderOptions?.mustBeHeated),
  handover: {
    deliveryChoice: orderOptions?.deliveryChoice,
    driveInDelivery: orderOptions?.driveInDelivery ?? undefined,
  },
  name: customerDetails?.name,
  email: customerDetails?.email,
  telephone: customerDetails?.telephone,
})
type Parts = ReturnType<typeof partsOf>

const orderOf = (latest: EditedOrder, parts: Parts): EditedOrder => {
  const { dishes, notes, shopId, pickup, mustBeHeated, handover, ...customerDetails } = parts
  return {
    ...latest,
    ...pickup,
    shopId,
    specialNotes: notes,
    productSelections: dishes,
    customerDetails,
    orderOptions: { ...latest.orderOptions, ...handover, mustBeHeated },
  }
}

export function mergeChanges(loaded: EditedOrder, own: EditedOrder, latest: EditedOrder) {
  const [before, ours, theirs] = [loaded, own, latest].map(partsOf) as [Parts, Parts, Parts]
  const isOwn = (name: keyof Parts) => !isSame(ours[name], before[name])
  const names = Object.keys(before) as (keyof Parts)[]
  const merged = Object.fromEntries(names.map((name) => [name, (isOwn(name) ? ours : theirs)[name]])) as Parts
  return {
    order: orderOf(latest, merged),
    isContested: names.some(
      (name) => isOwn(name) && !isSame(theirs[name], before[name]) && !isSame(theirs[name], ours[name]),
    ),
  }
}

function orderHere(extId: string): EditedOrder {
  const { getters } = store()
  const { pickupDate, pickupTime } = getters.getPickupData
  const { name, email, tel: telephone } = getters.getUserData
  return {
    extId,
    productSelections: getters.cartProducts,
    specialNotes: getters.getSpecialNotes,
    shopId: getters.getShopData.id,
    pickupDate: pickupDate ?? undefined,
    pickupTime: pickupTime ?? undefined,
    customerDetails: { name, email, telephone },
    orderOptions: { ...getters.tenantSpecificData, mustBeHeated: getters.mustBeHeated },
  }
}

/**
 * contested: a colleague has changed the same part. Staff must be told before they overwrite it.
 * ended: the change was discarded, or the staff member signed out, while the order was being loaded.
 */
type Takeover = 'ready' | 'contested' | 'ended'

/** Loads the order again and keeps what a colleague has changed since it was opened here. */
export async function takeOverOtherChanges(): Promise<Takeover> {
  const { getters, commit } = store()
  const loaded = getters.orderEditOriginalOrder
  if (!loaded) return 'ended'
  const stored = (await orderRepository.findOne(loaded.extId))?.data ?? {}
  // From here on the getters tell of this device's own basket, which is not to become the customer's order.
  if (getters.orderEditOriginalOrder !== loaded) return 'ended'
  const known = Object.entries(stored).filter(([, value]) => value !== null)
  const latest = orderOf(loaded, partsOf({ ...loaded, ...Object.fromEntries(known) }))
  const { order, isContested } = mergeChanges(loaded, orderHere(loaded.extId), latest)

  const { shopName, shopAddress, ...shop } = getters.getShopData
  const step = getters.orderEditType as CheckoutStepName
  commit(ENABLE_ORDER_EDIT_MODE, {
    order: latest,
    changed: order,
    shop: { ...shop, id: order.shopId ?? '', name: shopName, address: shopAddress },
    editType: step,
    checkoutStep: step,
  })
  const { name, email, telephone: tel } = order.customerDetails ?? {}
  commit(ENABLE_USER_EDIT_MODE, { email, name, tel })
  return isContested ? 'contested' : 'ready'
}
