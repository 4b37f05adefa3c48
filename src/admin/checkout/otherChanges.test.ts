/*
 * Checks how an order being changed here is combined with what a colleague has saved in the
 * meantime. The table calls mergeChanges directly with three versions: as loaded, as changed here
 * and as changed by the colleague. The second test goes through the store and a fake server, to
 * end the change at the moment the order is being fetched.
 */
import { expect, it } from 'vitest'
import { openTestStore } from '../../../tests/testStore'
import type { EditedOrder } from '@/store/modules/cart/state'
import { mergeChanges } from './otherChanges'

const dish = (productId: string) => ({
  productId,
  productSelectionId: productId,
  quantity: 1,
  configurations: [],
  groups: [],
})
/**
 * The common starting point. Both sides of each row are laid over it, so a field that a row
 * doesn't name counts as unchanged.
 */
const loaded = {
  extId: 'order',
  paymentStatus: 'prepaid',
  shopId: 'aarhus',
  pickupDate: '2027-03-17',
  pickupTime: '12:00',
  productSelections: [dish('roast')],
  customerDetails: { name: 'Ida', email: 'ida@sandbox.example', telephone: '20304050' },
  orderOptions: { deliveryChoice: 1, paymentLinkThroughEmail: true },
} satisfies EditedOrder

// Columns: what the colleague changed, what was changed here, and whether the two collide. Equal
// changes to the same part don't collide.
it.each<[string, Partial<EditedOrder>, Partial<EditedOrder>, boolean]>([
  ['another part', { pickupDate: '2027-03-19' }, { customerDetails: { name: 'Ida Holm' } }, false],
  ['the same part', { productSelections: [dish('cake')] }, { productSelections: [dish('lamb')] }, true],
  ['the same part alike', { shopId: 'odense' }, { shopId: 'odense' }, false],
  // Day and time count as one change.
  ['the same day', { pickupDate: '2027-03-19' }, { pickupTime: '13:00' }, true],
])('keeps what a colleague has changed meanwhile: %s', (_what, theirs, ours, isContested) => {
  // Merged field by field. With a plain spread, a new name alone would drop email and telephone,
  // which would then count as changed here.
  const customerDetails = { ...loaded.customerDetails, ...ours.customerDetails }
  const merged = mergeChanges(loaded, { ...loaded, ...ours, customerDetails }, { ...loaded, ...theirs })
  expect(merged.isContested).toBe(isContested)
  // In a collision the version from here wins the whole part. In the last row that means 13:00 on
  // the 17th, not on the colleague's 19th, so their fields aren't expected.
  const expected = isContested ? ours : { ...theirs, ...ours, customerDetails }
  expect(merged.order).toMatchObject({ paymentStatus: 'prepaid', ...expected })
})

it('puts no basket of the device into an order whose change has ended while it was looked up', async () => {
  let end = () => {}
  // The server calls end() before it answers, which puts the event between request and answer. For
  // the first takeover it does nothing.
  const { store } = await openTestStore({ server: { 'get /orders/order': () => (end(), loaded) } })
  const { takeOverOtherChanges } = await import('./otherChanges')
  const open = () =>
    store.commit('ENABLE_ORDER_EDIT_MODE', {
      order: loaded,
      shop: { id: 'aarhus' },
      editType: 'stepPickupData',
      checkoutStep: 'stepPickupData',
    })
  open()
  expect(await takeOverOtherChanges()).toBe('ready')
  // From now on the staff member is signed out while the order is on its way. The takeover has to
  // notice this after the answer arrives and must not switch edit mode on again.
  end = () => store.commit('ADMIN_REMOVE_JWT_TOKEN')
  expect(await takeOverOtherChanges()).toBe('ended')
  expect(store.getters.orderEditMode).toBe(false)
})
