/** Whether, when and until when a basket can be collected in a shop. */
export {
  getDepartmentIds,
  getFilteredRules,
  getProductIds,
  type PickupItem,
  type PickupShop,
  type PickupTenant,
} from './basics'
export { canBePickedUp, getEarliestPickupDate, maxLeadDay } from './dates'
export { getEarliestPickupTime, getLatestPickupTime, mergeAndIntersectPickupRanges } from './periods'
export {
  canBePickedUpAtShopOpeningHours,
  canBePickedUpAtTime,
  openingHoursTest,
  pickupTest,
  type MomentTest,
} from './times'
