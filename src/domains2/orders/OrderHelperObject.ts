/*
 * Gathers functions from the catalog, pricing, selection, pickup, receipt and date modules behind
 * two exported objects, without adding rules or state of its own. Callers of the larger object
 * reach the same functions that the modules export, so a change in a module shows up here
 * unchanged. That object is frozen, so its members cannot be replaced at run time. The smaller one
 * carries just what the OrderRules type asks for, so that its users need not import the domain. A
 * few receipt functions are passed straight through as named exports and are not members of either
 * object.
 */
import { TimeBox } from '@/domains2/libraries/timeBox'
import type { OrderRules } from '@/services/appUtils/orderRules'
import { isSoldIn } from './catalog/assortment'
import {
  _accumulatePrices,
  _applyDiscountsForOrderLines,
  _fixPricesForProductsWithFreeAdditions,
  findTotalCostForAddition,
} from './pricing/olderG4Totals'
import {
  getProductIdsFromProductSelections,
  getOrderDepartmentIds,
  getOrderProductIdsAndQuantity,
  getProductCatalogDataForEditingOrder,
  hasHeatableProduct,
  isInTheDepartment,
  isInTheDepartmentDeep,
  isProductInOrder,
} from './selection/contents'
import {
  getTotalGlobalDiscount,
  getTotalPrice,
  getTotalPriceCents,
  getTotalPriceWithDiscount,
  getTotalPriceWithoutDiscount,
  getTotalQuantity,
  getTotalQuantityForOneOrderLine,
} from './pricing/totals'
import { getTotalProductSelectionsQuantity } from './selection/quantity'
import {
  capitalize,
  formatPickupDate,
  formatPickupTime,
  getForeignOrderNumber,
  getLocaleDate,
  getOrderItemKey,
  getVerbosePickupDateTime,
  parseLocaleDate,
  shortOrderNumber,
} from './orderTexts'
import {
  assortmentRuleValidation,
  validateOrderBasicDataOrFail,
  validateOrderOrFail,
} from './orderValidation'
import {
  canBePickedUp,
  canBePickedUpAtShopOpeningHours,
  canBePickedUpAtTime,
  getDepartmentIds,
  getEarliestPickupDate,
  getEarliestPickupTime,
  getFilteredRules,
  getLatestPickupTime,
  getProductIds,
  maxLeadDay,
} from './pickup/rules'
import { ProductSelection } from './ProductSelection'
import { mapOrderLinesToOrderSummaryLines, mapToReceiptLines, mapToReceiptLinesG3 } from './receipt/lines'
import { calculateDiscountsForReceiptLines } from './pricing/otherBrandsG1/discounts'
import { mapToReceiptLinesG1, printReceipt } from './receipt/linesG1'
import {
  allowedWeekDays,
  getQMVUnavailableDates,
  getUnavailableDates,
  parseWildcardDates,
} from '@/domains2/libraries/wildcardDates'

export {
  appendReceiptDescriptionLines,
  applyMenuPrices,
  buildReceiptLinesG5,
  prune,
  PrunePredicateEnum,
} from './receipt/lines'

/** The order-level functions of the domain under one name, for screens and store modules. */
export const OrderHelperObject = Object.freeze({
  validateOrderBasicDataOrFail,
  validateOrderOrFail,
  getTotalPrice,
  getTotalGlobalDiscount,
  getTotalPriceCents,
  hasHeatableProduct,
  maxLeadDay,
  allowedWeekDays,
  canBePickedUpAtTime,
  canBePickedUpAtShopOpeningHours,
  canBePickedUp,
  getEarliestPickupDate,
  getEarliestPickupTime,
  getLatestPickupTime,
  parseWildcardDates,
  getUnavailableDates,
  getQMVUnavailableDates,
  getOrderProductIdsAndQuantity,
  getOrderDepartmentIds,
  isInTheDepartment,
  isInTheDepartmentDeep,
  isProductInOrder,
  assortmentRuleValidation,
  getProductIds,
  getDepartmentIds,
  getFilteredRules,
  mapOrderLinesToOrderSummaryLines,
  printReceipt,
  mapToReceiptLines,
  mapToReceiptLinesG3,
  mapToReceiptLinesG1,
  _applyDiscountsForOrderLines,
  _accumulatePrices,
  _fixPricesForProductsWithFreeAdditions,
  findTotalCostForAddition,
  getProductIdsFromProductSelections,
  getTotalQuantity,
  getTotalQuantityForOneOrderLine,
  getTotalPriceWithoutDiscount,
  getTotalPriceWithDiscount,
  calculateDiscountsForReceiptLines,
  shortOrderNumber,
  formatPickupDate,
  formatPickupTime,
  getVerbosePickupDateTime,
  capitalize,
  parseLocaleDate,
  getLocaleDate,
  getTotalProductSelectionsQuantity,
  getForeignOrderNumber,
  getOrderItemKey,
  getProductCatalogDataForEditingOrder,
})

/** For helpers that stand below the domain: the store hands them on once it has loaded the domain. */
export const rulesForHelpers: OrderRules = {
  now: TimeBox.realNow,
  // The arrow calls the method on its class, so "this" inside it is still ProductSelection;
  // handing over the bare function would lose that. It also reads the class when a helper calls
  // it, not while this module loads, and passes on the product alone. The clock entry above needs
  // no such wrapper, since realNow is an arrow function that does not use "this"; it returns a box
  // that reads the device's time on each run, not the time of appClock.
  createFromProduct: (product) => ProductSelection.createFromProduct(product),
  isSoldIn,
  canBePickedUp,
  getLatestPickupTime,
}
