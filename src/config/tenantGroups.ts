/*
 * Maps each tenant group to its member ids and answers whether a tenant belongs to one. Object
 * keys are strings, so tenantGroupMembers turns them into numbers before isInTenantGroup compares.
 */
import type { CountryTenantId } from './tenants/records'

export interface TenantGroupOptions {
  countryVisibilityForChannels?: readonly string[]
}

const plainMembers = (...ids: number[]): Record<string, TenantGroupOptions> =>
  Object.fromEntries(ids.map((id) => [id, {}]))

/**
 * A country tenant without an entry fails the satisfies check; the cast afterwards widens the keys
 * to plain strings.
 */
export const tenantGroups = {
  corvaneGroup: {
    100: {},
    101: {},
    102: { countryVisibilityForChannels: ['kiosk'] },
    103: {},
    104: {},
  } satisfies Record<CountryTenantId, TenantGroupOptions> as Record<string, TenantGroupOptions>,
  tavrinSandbox: plainMembers(
    ...[81, 82, 83, 84, 85, 90, 91, 92, 93, 94, 95, 96, 97, 98],
    ...[200, 300, 400, 401, 402, 500, 501, 502, 503, 600, 700, 800, 900],
  ),
}

export type TenantGroupName = keyof typeof tenantGroups

export const tenantGroupMembers = (group: TenantGroupName): number[] =>
  Object.keys(tenantGroups[group]).map(Number)

export const isInTenantGroup = (group: TenantGroupName, tenantId: number): boolean =>
  tenantGroupMembers(group).includes(tenantId)
