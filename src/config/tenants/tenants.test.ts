/*
 * Checks the tenant records and what the provider makes of them: which record an id resolves to,
 * how records of one family may differ, which features are off, and what is returned where there
 * is no group or zone data. Most cases go through the provider with an id; the family comparison
 * reads the raw record table, so defaults can't hide a difference there.
 */
import { describe, expect, it } from 'vitest'
import { REQUIRED_TENANT_KEYS, tenantDataProvider, tenantRecordTable } from '.'
import type { TenantRecord } from './types'

const tenant = (id: number) => tenantDataProvider(id).getTenantData()
/**
 * Takes the keys of both records, so a key that only one of them has counts as a difference.
 * Values are compared as JSON: an undefined value equals a missing key, and the order of keys
 * inside nested objects matters.
 */
const differences = (a: TenantRecord, b: TenantRecord) =>
  [...new Set([...Object.keys(a), ...Object.keys(b)])].filter(
    (key) => JSON.stringify(a[key as keyof TenantRecord]) !== JSON.stringify(b[key as keyof TenantRecord]),
  )

describe('getTenantData', () => {
  it.each([
    [6, { tenantId: 6, tenantName: 'Zeffan.', locale: 'da' }],
    [4, { tenantName: 'Brenlo', locale: 'en', vat: 0, smsVerificationLimit: 99999999 }],
    [85, { tenantId: 85, tenantIdPathName: 'bm100', tenantName: 'Corvane', isDemoTenant: true }],
    [89, { tenantId: 89, businessModelId: 'bm6' }],
    [200, { tenantId: 200, businessModelId: 'bm200', imageBmRootFolder: '/static/bm200/images' }],
    [600, { tenantName: 'Brakmoor', businessModelId: 'bm600' }],
    [1_000_000, { tenantId: 100, tenantIdPathName: 'bm100', tenantGroupSystemName: 'corvaneGroup' }],
  ])('resolves tenant %i', (id, expected) => {
    expect(tenant(id)).toMatchObject(expected)
  })

  it.each([999_999, Number.NaN])('refuses tenant %s, naming what is missing', (id) => {
    expect(() => tenant(id)).toThrow(
      `Tenant ${id} data in domains are lacking these configs: ${REQUIRED_TENANT_KEYS.join(', ')}`,
    )
  })

  it('gives each test tenant a record of its own', () => {
    // The function is matched by type because equality compares functions by reference, and two
    // calls need not return the same one.
    expect(tenant(84)).toEqual({ ...tenant(84), isFeatureDisabled: expect.any(Function) })
    expect(tenant(84).timers).not.toBe(tenant(84).timers)
  })
})

// Both sides are sorted because the differences come in the order of the records' keys, which
// carries no meaning here.
it('lets records of one family differ only where they should', () => {
  const { 2: catering, bm2, 6: burgers, bm6, 100: chain, 101: greenland, 300: sandbox } = tenantRecordTable
  const family = ['tenantIdPathName', 'imageRootFolder', 'isDemoTenant', 'tenantGroupSystemName']
  expect(differences(catering!, bm2!).sort()).toEqual([...family].sort())
  expect(differences(burgers!, bm6!).sort()).toEqual([...family].sort())
  expect(differences(chain!, sandbox!).sort()).toEqual(
    [
      ...['tenantId', 'tenantIdPathName', 'imageRootFolder', 'tenantGroupSystemName', 'orderNumberLength'],
      ...['predefinedGlobalDiscountsMap', 'predefinedProductDiscountsMap'],
    ].sort(),
  )
  expect(greenland).not.toHaveProperty('customAsapTime')
})

it('gives each shop a refresh marker of its own', () => {
  const markers = Object.values(tenant(100).shopRefreshTokens!)
  expect(markers).toContainEqual(expect.stringMatching(/^[\da-f]{8}(-[\da-f]{4}){3}-[\da-f]{12}$/))
  expect(new Set(markers).size).toBe(markers.length)
})

// Every plain object inherits `constructor`, so that row fails if the lookup takes an inherited
// name for a configured area.
it.each([
  [6, 'pendingOrderScreen', 'showDeliveryMethod', true],
  [100, 'pendingOrderScreen', 'showDeliveryMethod', false],
  [100, 'constructor', 'showDeliveryMethod', false],
  [4, 'catalog', 'appendTemplate', false],
])('tenant %i has %s/%s switched off: %s', (id, area, feature, disabled) => {
  expect(tenant(id).isFeatureDisabled(area, feature)).toBe(disabled)
})

it('knows phone lengths for the chain’s countries only, and no zone for test tenants', () => {
  expect(tenantDataProvider(104).getTenantGroupData()?.phoneNumber.maxLengthMap).toEqual({ DK: 11, GL: 22 })
  for (const id of [109, 85, 1_000_001]) expect(tenantDataProvider(id).getTenantGroupData()).toBeNull()
  expect(tenantDataProvider(4).getDefaultTimezone()?.timezone).toBe('Europe/Copenhagen')
  expect(tenantDataProvider(81).getDefaultTimezone()).toBeNull()
})
