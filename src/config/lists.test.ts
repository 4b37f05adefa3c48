/*
 * Pins down the delivery options of sample tenants and the order of the time zones.
 */
import { expect, it } from 'vitest'
import { deliveryMethodOptionsByTenant } from './deliveryMethodOptions'
import { timeZoneNames } from './timeZones'

// The last column is the number of the DELIVERY option. It is undefined for tenant 1, which has no
// numbers, and for 95, which offers no delivery. Tenants 2 and 502 have no list.
it.each([
  [100, ['EAT_IN', 'PARKING_LOT', 'TAKE_OUT', 'DELIVERY', 'DRIVE_IN', 'DRIVE_THROUGH'], 14447088],
  [101, ['EAT_IN', 'PARKING_LOT', 'TAKE_OUT', 'DELIVERY'], 23188719],
  [1, ['EAT_IN', 'PARKING_LOT', 'TAKE_OUT', 'DELIVERY'], undefined],
  [6, ['EAT_IN', 'PARKING_LOT'], undefined],
  [95, ['EAT_IN', 'TAKE_OUT'], undefined],
  [2, undefined, undefined],
  [502, undefined, undefined],
])('tenant %i serves orders by %j', (tenantId, refs, deliveryId) => {
  const options = deliveryMethodOptionsByTenant[tenantId]
  expect(options?.map((option) => option.ref)).toEqual(refs)
  expect(options?.find((option) => option.ref === 'DELIVERY')?.onlinePosId).toBe(deliveryId)
})

it('lists each time zone once, in the order of the source', () => {
  expect(new Set(timeZoneNames).size).toBe(timeZoneNames.length)
  // Checks a pair of neighbours, which sorting by name would separate.
  expect(timeZoneNames[timeZoneNames.indexOf('Europe/Copenhagen') + 1]).toBe('Atlantic/Faroe')
  expect(timeZoneNames.at(-1)).toBe('America/Caracas')
})
