/*
 * Tests the start-up steps without a browser: `pageAt` builds a page from an address, stored
 * entries and a tenant map, and each step gets it as an argument. A later load is played by giving
 * a new address the storage of an earlier page. Many tests check the storage as well as the
 * result, because what a step stores decides what the next load finds.
 */
import { describe, expect, it } from 'vitest'
import { memoryStorage } from './pageStorage'
import {
  betaMode,
  clientTraceId,
  detectChannel,
  detectTenant,
  kioskStartUrl,
  paymentHandle,
  rememberTranslationKeys,
  setShopNumber,
  switchTenant,
  type Page,
} from './steps'
import { parameter } from './address'
import { tenantMapData } from './tenantMapData'

type Stored = Record<string, string>

/**
 * Relative addresses get a host that names no brand, so the host has no say unless a case brings
 * its own. The storage is new for each page.
 */
function pageAt(address: string, stored: Stored = {}, map = tenantMapData): Page {
  const url = new URL(address, 'https://shop.example.com')
  const storage = memoryStorage()
  for (const [key, value] of Object.entries(stored)) storage.write(key, value)
  return { location: { href: url.href, pathname: url.pathname, search: url.search }, storage, map }
}

describe('parameter', () => {
  // The name must match as a whole, so `otherTenantId` doesn't answer for `tenantId`. A missing,
  // empty or wrongly encoded value gives an empty string instead of an error.
  it.each([
    ['?tenantId=5#x', 'tenantId', '5'],
    ['?a=1&shopName=R%C3%B8d+By&b=2', 'shopName', 'Rød By'],
    ['?otherTenantId=5', 'tenantId', ''],
    ['?tenantId=%E0%A4%A', 'tenantId', ''],
    ['?tenantId=', 'tenantId', ''],
  ])('reads from %s the value of %s', (address, name, value) => {
    expect(parameter(address, name)).toBe(value)
  })
})

describe('detectTenant', () => {
  // The order of precedence is stored name, host, parameter, and then tenant 100. A stored name
  // that nobody has still rules out the host, but not the parameter: `89` on a brand's host gives
  // 100, and with `tenantId=3` it gives 3. Brand names count in the host, not in the query or the
  // hash. Names such as `constructor` and `toString` are there because a plain lookup would find
  // them on every object.
  it.each<[string, string, Stored, number]>([
    ['nothing known', '/', {}, 100],
    ['a parameter', '/?tenantId=5', {}, 5],
    ['an unknown parameter', '/?tenantId=89', {}, 100],
    ['a parameter that names an inherited member', '/?tenantId=constructor', {}, 100],
    ['a host that names a brand', 'https://www.tolvik.dk/?tenantId=5', {}, 2],
    [
      'a host reached by a link of another brand',
      'https://tolvik.example.com/?utm_source=corvane#pimlo',
      {},
      2,
    ],
    ['a host in the domain of the chain', 'https://tolvik.corvane.example.com/', {}, 2],
    ['no host of a brand, reached by such a link', 'https://app.example.com/?tenantId=3&from=tolvik', {}, 3],
    ['a kiosk host of one country', 'https://orlunekiosk-gl.example.com/', {}, 101],
    [
      'a stored alias against host and parameter',
      'https://www.tolvik.dk/?tenantId=5',
      { tenant: 'corvaneGL' },
      101,
    ],
    ['a stored name that nobody has: the host is not asked', 'https://www.tolvik.dk/', { tenant: '89' }, 100],
    ['a stored name that nobody has, with a parameter', '/?tenantId=3', { tenant: '89' }, 3],
    ['a stored inherited member', '/', { tenant: 'toString' }, 100],
  ])('%s', (_, address, stored, tenantId) => {
    expect(detectTenant(pageAt(address, stored))).toBe(tenantId)
  })

  it('gives every tenant names of its own', () => {
    // A name shared by two tenants would make the lookup of a host or a stored alias ambiguous.
    const names = Object.values(tenantMapData.tenantsData).flatMap((row) => row.map)
    expect(new Set(names).size).toBe(names.length)
  })
})

describe('detectChannel', () => {
  // A phone's width with tenant 100; each case states just what differs.
  const device = { tenantId: 100, width: 400, isMobileApp: false }

  // On `/` the width overrules address and storage: 765 is still a phone, 766 a desktop.
  // Exceptions are a target group, a kiosk and the native app. On paths where the width doesn't
  // count, the address or the stored channel stands, even an unknown one such as `tv`.
  it.each<[string, string, Stored, Partial<typeof device>, string | undefined]>([
    ['the widest phone', '/', {}, { width: 765 }, 'mobileBrowser'],
    ['the narrowest desktop', '/', {}, { width: 766 }, 'desktopBrowser'],
    ['a channel in the address, against the width', '/?channelAlias=desktopBrowser', {}, {}, 'mobileBrowser'],
    [
      'a preview for a target group',
      '/?channelAlias=desktopBrowser&targetGroup=vip',
      {},
      {},
      'desktopBrowser',
    ],
    [
      'a path where the width does not count',
      '/checkout?channelAlias=desktopBrowser',
      {},
      {},
      'desktopBrowser',
    ],
    ['below a path with a wildcard', '/subscribe/basic', { channel: 'desktopBrowser' }, {}, 'mobileBrowser'],
    ['the wildcard path itself', '/subscribe', { channel: 'desktopBrowser' }, {}, 'desktopBrowser'],
    ['a new kiosk', '/?channelAlias=kiosk', {}, { width: 1080 }, 'kiosk'],
    ['a kiosk on any later load', '/', { channel: 'kiosk' }, { width: 1080 }, 'kiosk'],
    ['the native app, whatever else is said', '/?channelAlias=kiosk', {}, { isMobileApp: true }, 'mobileApp'],
    ['nothing known', '/checkout', {}, {}, undefined],
    [
      'a channel that does not exist, where the width cannot mend it',
      '/category/5?channelAlias=tv',
      {},
      {},
      'tv',
    ],
  ])('%s', (_, address, stored, differences, channel) => {
    const page = pageAt(address, stored)
    expect(detectChannel(page, { ...device, ...differences })).toBe(channel)
    // The result is also stored, since a later load may have nothing else to go by.
    expect(page.storage.read('channel')).toBe(channel)
  })

  it('keeps the stored channel for a width that a tenant leaves out', () => {
    // The one rule covers 1000 to 1100 pixels, so the device's 400 match nothing and the stored
    // channel remains.
    const breakPointRules = { 100: { kiosk: { lowerLimit: 1000, upperLimit: 1100 } } }
    const page = pageAt('/', { channel: 'desktopBrowser' }, { ...tenantMapData, breakPointRules })
    expect(detectChannel(page, device)).toBe('desktopBrowser')
  })
})

describe('a kiosk', () => {
  const startUrl = '/?tenantId=100&kioskInit=true&channelAlias=kiosk&pplh=terminal&shopNumber=10001'

  it('finds its start address, shop and payment handle again on every later load', () => {
    const first = pageAt(startUrl)
    kioskStartUrl(first)
    paymentHandle(first)
    // The later address names shop 7, which must not replace the 10001 of the start address.
    const later: Page = { ...pageAt('/category/1?shopNumber=7'), storage: first.storage }
    expect(kioskStartUrl(later)).toBe(first.location.href)
    expect(parameter(kioskStartUrl(later)!, 'shopNumber')).toBe('10001')
    expect(paymentHandle(later)).toBe('terminal')
  })

  it('takes unknown payment handles for payment on the web', () => {
    expect(paymentHandle(pageAt('/?pplh=card'))).toBe('web')
  })

  // An existing number is replaced in place, a missing one is appended, and a trailing `&` isn't
  // doubled.
  it.each([
    ['https://k.dk/?kioskInit=true&shopNumber=1&x=2', 'https://k.dk/?kioskInit=true&shopNumber=42&x=2'],
    ['https://k.dk/?kioskInit=true', 'https://k.dk/?kioskInit=true&shopNumber=42'],
    ['https://k.dk/?kioskInit=true&', 'https://k.dk/?kioskInit=true&shopNumber=42'],
  ])('writes a shop number into %s', (before, after) => {
    const { storage } = pageAt('/', { INITIAL_URL: before })
    // No return value means success; otherwise the result is a text that gives the reason.
    expect(setShopNumber(storage, { foreignShopId: { onlinePosShopId: '42' } })).toBeUndefined()
    expect(storage.read('INITIAL_URL')).toBe(after)
  })

  it('says why a shop number cannot be written', () => {
    const { storage } = pageAt('/')
    expect(setShopNumber(storage, {})).toContain('no foreignShopId.onlinePosShopId: {}')
    // Here the shop is complete, but no start address has been stored to write its number into.
    expect(setShopNumber(storage, { foreignShopId: { onlinePosShopId: 1 } })).toContain('kioskInit=true')
  })
})

describe('switchTenant', () => {
  const here = { tenantId: 100, environment: 'd-env', isMobileApp: false }

  // In a browser, a test environment allows the switch and production doesn't. In the app the
  // group decides instead: 100 to 101 works even in production, while 100 to 81 fails even in a
  // test environment. Two tenants without a group, such as 6 and 2, count as belonging together.
  it.each<[string, string, Stored, Partial<typeof here>, boolean]>([
    ['a test environment', '/?tenantId=5', {}, {}, true],
    ['production', '/?tenantId=5', {}, { environment: 'p-env' }, false],
    ['the tenant already stored', '/?tenantId=5', { tenant: '5' }, { tenantId: 5 }, false],
    ['an unknown tenant', '/?tenantId=999999', {}, {}, false],
    ['together with a reset, which would ask again for ever', '/?tenantId=5&resetAppNow', {}, {}, false],
    ['the app, within the group', '/?tenantId=101', {}, { isMobileApp: true, environment: 'p-env' }, true],
    ['the app, both without a group', '/?tenantId=2', {}, { isMobileApp: true, tenantId: 6 }, true],
    ['the app, into another group', '/?tenantId=81', {}, { isMobileApp: true }, false],
  ])('%s', (_, address, stored, differences, reloads) => {
    const page = pageAt(address, stored)
    expect(switchTenant(page, { ...here, ...differences, session: memoryStorage() })).toBe(reloads)
    // The new tenant is stored exactly when a reload is asked for; otherwise the old entry stays
    // untouched.
    expect(page.storage.read('tenant')).toBe(reloads ? parameter(address, 'tenantId') : stored.tenant)
  })

  it('notes the tenant before, for the sign-out that follows', () => {
    const session = memoryStorage()
    switchTenant(pageAt('/?tenantId=5'), { ...here, session })
    // Nothing was stored before, and the missing tenant is noted as the text `null`, so the entry
    // exists all the same.
    expect(session.read('tenantIsChanged')).toBe('null')
  })

  it('does not reload a page whose storage is refused: it would never end', () => {
    const page = pageAt('/?tenantId=5')
    // A refused write returns false. The next load would find the old tenant and ask for the
    // switch again.
    page.storage.write = () => false
    expect(switchTenant(page, { ...here, session: memoryStorage() })).toBe(false)
  })
})

it('keeps a device id once drawn', () => {
  const storage = memoryStorage()
  const id = clientTraceId(storage)
  expect(id).toMatch(/^[A-Z0-9]{8}$/)
  // The second call must read the stored id, as a newly drawn one would almost certainly differ.
  expect(clientTraceId(storage)).toBe(id)
})

it('keeps beta mode once set, and for one load when only asked for', () => {
  const set = pageAt('/?setBetaMode=1')
  betaMode(set)
  // The new address doesn't mention beta mode, so the answer can come from the shared storage
  // alone.
  expect(betaMode({ ...pageAt('/'), storage: set.storage }).on).toBe(true)
  const once = pageAt('/?betaMode=1')
  expect(betaMode(once).on).toBe(true)
  expect(betaMode({ ...pageAt('/'), storage: once.storage }).on).toBe(false)
  // The stored value `2` turns on the outline as well as the mode.
  expect(betaMode(pageAt('/', { betaMode: '2' }))).toEqual({ on: true, outlined: true })
})

it('shows keys in place of texts in test environments only, short ones first', () => {
  const address = '/?showShortTranslationKeys=true&showLongTranslationKeys=true'
  const keysIn = (environment: string) => {
    const page = pageAt(address)
    rememberTranslationKeys(page, environment)
    return ['showShortTranslationKeys', 'showLongTranslationKeys'].map((key) => page.storage.read(key))
  }
  // Both are asked for, but the short keys win and the long ones are stored as `false`.
  expect(keysIn('d-env')).toEqual(['true', 'false'])
  // In this environment neither switch is written at all, not even as `false`.
  expect(keysIn('q-env')).toEqual([undefined, undefined])
})
