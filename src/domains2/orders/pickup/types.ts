/** When an order can be collected. */

/** Times of day, "HH:mm:ss". */
export interface PickupRange {
  pickupRangeFrom: string | null
  pickupRangeTo: string | null
}

export interface PickupDateTimeRule {
  id?: string
  tenantId?: number
  name?: string
  dateFilter?: string | string[] | null
  weekDayFilter?: string | null
  shopFilter?: string[] | null
  productFilter?: string[] | null
  departmentFilter?: number[] | null
  /** true: the rule says when pickup is allowed; false: when it is not. */
  isWhitelist: boolean
  isActive?: boolean
  pickupRanges?: PickupRange[] | null
  createdById?: string
  createdByName?: string
}
