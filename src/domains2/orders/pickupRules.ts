/** Whether, when and until when a basket can be collected in a shop. */
export {
  getDepartmentIds,
  getFilteredRules,
  getProductIds,
  type PickupItem,
  type PickupShop,
  type PickupTenant,
} from './pickupRulesBasics'
export { canBePickedUp, getEarliestPickupDate, maxLeadDay } from './pickupRulesDates'
export {
  getEarliestPickupTime,
  getLatestPickupTime,
  mergeAndIntersectPickupRanges,
} from './pickupRulesPeriods'
export { canBePickedUpAtShopOpeningHours, canBePickedUpAtTime } from './pickupRulesTimes'
