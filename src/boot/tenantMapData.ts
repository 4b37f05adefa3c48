/*
 * Builds the constant table behind the tenant map: who the tenants are, which host leads to which
 * of them, and which trackers they may load with which ids. Small helpers expand lists of tenant
 * ids into records, so that tenants of one kind share a single entry in the source. Host rules
 * yield a tenant name, and that name has to appear among the aliases of a row in tenantsData, or
 * the address leads to no tenant. Tables with a "default" entry use it for tenants without their
 * own; thirdPartyScriptRules has none, so a tenant missing there loads no scripts.
 */
import { hostWords as words, tracking } from '@/config/env'
import { tenantGroupMembers } from '@/config/tenantGroups'
import type { SellingTenantId } from '@/config/tenants/records'
import type { TenantMap, TenantRow, ThirdPartyScript, ZonedId } from './tenantMap'

const chain = tenantGroupMembers('corvaneGroup')
const burgerTests = [86, 87, 88, 89]
const sandboxes = [81, 82, 83, 84, 85, 90, 91, 92, 93, 94, 95, 96, 97, 98, 99]
/**
 * These ids get rows built by country, so they belong to the same group as the sellers 100 to 104.
 */
const laterTests = [200, 300, 400, 401, 500, 501, 502, 503, 600, 700, 800, 900]

/**
 * Calls the function once per id and uses the id as key. Object keys are strings, so 81 is found
 * under "81"; if an id occurs twice, the last one counts.
 */
const each = <T>(ids: number[], value: (id: number) => T): Record<string, T> =>
  Object.fromEntries(ids.map((id) => [id, value(id)]))

/**
 * Appends the id itself to the aliases, which is what lets a stored "100" be resolved like a name.
 * The group is left out altogether when there is none, rather than set to undefined.
 */
const row = (
  tid: number,
  businessModelId: string,
  map: string[],
  tenantGroupSystemName?: string,
): TenantRow => ({
  tid,
  businessModelId,
  ...(tenantGroupSystemName && { tenantGroupSystemName }),
  map: [...map, String(tid)],
})
/**
 * country(200, "tenant-200") answers to "tenant-200", "tenant200" and "200".
 */
const country = (tid: number, ...names: string[]) =>
  row(tid, 'bm100', [...names, `tenant${tid}`], 'corvaneGroup')

/**
 * The Record type demands a row for each selling tenant, so a new id in SellingTenantId does not
 * compile until it has one here. Aliases are compared with their exact case.
 */
const sellers: Record<SellingTenantId, TenantRow> = {
  1: { tid: 1, businessModelId: 'bm100', map: ['1', 'demo'] },
  2: row(2, 'bm2', ['tolvik', 'tenant2']),
  3: row(3, 'bm2', ['pimlo', 'pimloe', 'pimlø', 'tenant3']),
  5: row(5, 'bm2', ['ulvane', 'nelvo', 'tenant5']),
  6: row(6, 'bm6', ['zeffan', 'tenant6']),
  100: country(100, 'corvane', words.corvaneDomain),
  101: country(101, 'corvaneGL', 'corvane-gl'),
  102: country(102, 'corvaneFO', 'corvane-fo'),
  103: country(103, 'corvaneNO', 'corvane-no'),
  104: country(104, 'corvaneDE', 'corvane-de'),
}

/**
 * Each code serves three host rules. "FO" gives the kiosk word with "-fo", the corvane word with
 * "-fo" and the domain word with ".fo", all leading to "corvaneFO" and so to tenant 102.
 */
const otherCountries = ['FO', 'NO', 'DE'].map((code) => ({
  code: code.toLowerCase(),
  name: `corvane${code}`,
}))

/** Words in a host's name, and the tenant that they lead to. The first that fits wins, so the general ones come last. */
const hostRules: [word: string, tenantName: string][] = [
  [words.tolvik, 'tolvik'],
  [words.pimloOe, 'pimlo'],
  [words.pimlo, 'pimlo'],
  [words.nelvo, 'ulvane'],
  [words.zeffanApp, 'zeffan'],
  [words.zeffanWeb, 'zeffan'],
  [`${words.corvane}-gl`, 'corvaneGL'],
  [`${words.corvaneDomain}.gl`, 'corvaneGL'],
  [`${words.kiosk}-gl`, 'corvaneGL'],
  ...otherCountries.map(({ code, name }): [string, string] => [`${words.kiosk}-${code}`, name]),
  [words.kiosk, 'corvane'],
  ...otherCountries.flatMap(({ code, name }): [string, string][] => [
    [`${words.corvane}-${code}`, name],
    [`${words.corvaneDomain}.${code}`, name],
  ]),
  [words.corvane, 'corvane'],
]

/**
 * Channels that are not named get no entry, and without an entry nothing is loaded. An empty list,
 * as for tenant 2 in the kiosk, has the same effect.
 */
const inChannels = (scripts: ThirdPartyScript[], ...channels: string[]) =>
  Object.fromEntries(channels.map((channel) => [channel, scripts]))
/**
 * "default" is the key that loadThirdPartyScript uses when the page has no channel.
 */
const onTheWeb = ['default', 'mobileBrowser', 'desktopBrowser']

const tagManager: ThirdPartyScript[] = ['GOOGLE_TAG_MANAGER']
const withConsent: ThirdPartyScript[] = [...tagManager, 'COOKIES_INFORMATION']
const cateringScripts: ThirdPartyScript[] = [...tagManager, 'FACEBOOK_PIXEL', 'COOKIES_INFORMATION']
const burgerScripts: ThirdPartyScript[] = [...tagManager, 'FACEBOOK_PIXEL', 'FACEBOOK_SDK']

/**
 * For tenants whose test environments report to the same container as production.
 */
const sameInBothZones = (id: string): ZonedId => ({ prod: id, nonProd: id })

/**
 * Later spreads replace earlier entries with the same key, so an id that stands in two lists takes
 * the rules of the last one. The freeze covers just the outer object; the nested records stay
 * writable at run time, and Readonly does not guard them either. In breakPointRules the ranges
 * must not overlap, because the first one that contains the width is taken.
 */
export const tenantMapData: Readonly<TenantMap> = Object.freeze<TenantMap>({
  allowedEnvironments: ['a-env', 'b-env', 'd-env', 'e-env', 'f-env', 'g-env', 't-env'],
  allowedChannelChangeRules: { '*': ['/', '/shop-selection', '/check-email', '/subscribe/**'] },
  breakPointRules: {
    '*': {
      mobileBrowser: { lowerLimit: 0, upperLimit: 765 },
      desktopBrowser: { lowerLimit: 766, upperLimit: 9999999 },
    },
  },
  thirdPartyScriptRules: {
    2: { ...inChannels([...cateringScripts, 'DYNATRACE'], ...onTheWeb, 'mobileApp'), kiosk: [] },
    ...each([3, 5], () => inChannels(cateringScripts, ...onTheWeb, 'mobileApp')),
    6: inChannels(burgerScripts, ...onTheWeb, 'mobile', 'mobileApp'),
    ...each(burgerTests, () => inChannels(burgerScripts, 'default', 'mobile')),
    ...each([...sandboxes, ...laterTests], () => ({
      ...inChannels(withConsent, ...onTheWeb),
      ...inChannels(tagManager, 'mobileApp', 'kiosk'),
    })),
    ...each(chain, () => inChannels(tagManager, ...onTheWeb, 'mobileApp', 'kiosk')),
  },
  GTM: {
    2: sameInBothZones(tracking.tagManager.tolvik),
    3: sameInBothZones(tracking.tagManager.pimlo),
    5: sameInBothZones(tracking.tagManager.nelvo),
    ...each([6, ...burgerTests], () => sameInBothZones(tracking.tagManager.zeffan)),
    ...each([...sandboxes, ...chain, ...laterTests], () => ({
      prod: tracking.tagManager.shared,
      nonProd: tracking.tagManager.sharedTest,
    })),
    default: false,
  },
  hotJarId: {
    100: { prod: tracking.sessionRecording.corvane, nonProd: tracking.sessionRecording.corvaneTest },
    default: tracking.sessionRecording.other,
  },
  urlTenantMapping: hostRules.map(([urlSubString, tenantName]) => ({ urlSubString, tenantName })),
  FB_PIXEL: { 100: tracking.pixel.corvane, default: false },
  FB_SDK_APP_ID: { 100: tracking.socialApp.corvane, default: false },
  UA: { 100: tracking.analyticsCorvane, default: false },
  tenantsData: {
    ...sellers,
    ...each(sandboxes, (id) => row(id, 'bm100', [`demo-${id}`, `demo${id}`, `tenant${id}`], 'tavrinSandbox')),
    ...each([86, 87, 88], (id) => row(id, 'bm6', [`demo${id}`, `tenant${id}`])),
    ...each(laterTests, (id) => country(id, `tenant-${id}`)),
  },
  tenantTitle: {
    1: 'Pantrel',
    ...each([...sandboxes, ...burgerTests, ...chain, ...laterTests], () => ''),
    default: 'Holmfare',
  },
  tenantBodyBackgroundColor: {
    '#000000': [100, 101, 102, 103, 81, 82, 83, 84, 85],
    '#218c74': [400, 401],
    '#FF8732': [500, 501, 502, 503],
  },
})
