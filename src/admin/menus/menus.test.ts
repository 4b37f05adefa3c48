/*
 * Runs the flat and the grouped menu on the real tenant configuration, with plain functions in
 * place of toggles and permissions. The counts and titles expected here therefore change with the
 * tenant data and the list of pages.
 */
import { expect, it } from 'vitest'
import { tenantDataProvider } from '@/config/tenants'
import { flatMenu, shownMenu } from './flatMenu'
import { flattened, groupedMenu } from './groupedMenu'

/**
 * Toggles are on only if they are named in the list, so by default all are off.
 */
const reader = (tenantId: number, toggles: string[] = []) => ({
  tenant: tenantDataProvider(tenantId).getTenantData(),
  isOn: (toggle: string) => toggles.includes(toggle),
})
/**
 * Opens each URL, so that permissions play no part in the result.
 */
const everything = () => true
const titles = (items: { title: string }[]) => items.map(({ title }) => title)

it.each([
  [2, 38],
  [6, 34],
  [100, 35],
])('shows tenant %i %i pages while no toggle is on', (tenantId, count) => {
  const menu = flatMenu(reader(tenantId), everything)
  expect(menu).toHaveLength(count)
  expect(titles(menu).includes('Synchronizations')).toBe(tenantId === 100)
})

it('sorts capitals first, and a title before those that begin with it', () => {
  const menu = titles(flatMenu(reader(2, ['qel', 'globalVersions', 'marketingCards']), everything))
  // sort() without a comparator goes by UTF-16 code units, which puts capitals before small
  // letters. It sorts in place, hence the copy.
  expect(menu).toEqual([...menu].sort())
  // The first title ends in a space and is the beginning of the second, so the two must be
  // neighbours.
  expect(menu.indexOf('Order Control Panel ')).toBe(menu.indexOf('Order Control Panel Qel') - 1)
})

it('cuts the live menu down to what the tenant wants there', () => {
  const asked = reader(100, ['marketingCards'])
  const menu = flatMenu(asked, everything)
  const live = shownMenu(menu, { tenant: asked.tenant, environment: 'p', isBeta: false })
  expect(titles(live).join()).toBe(
    'Audit log,Catalog pages,Cross-sell rules,Feature toggle,Localization settings,Marketing cards,' +
      'Pickup datetime rules,Price rules,Product Availability,Products,S3 Cloud,Shop Settings,Shops,' +
      'Subscriptions fraud protection,Synchronizations,Target groups,Tenant Settings,Terms & Conditions,Vouchers',
  )
  expect(live.find(({ title }) => title === 'Shop Settings')?.url).toBe('/admin/qel/shopSettings')
  // toBe, not toEqual: in beta mode the same array comes back, not a copy.
  expect(shownMenu(menu, { tenant: asked.tenant, environment: 'p', isBeta: true })).toBe(menu)
  // The menu was built for tenant 100, but the tenant passed here decides what is left of it.
  expect(shownMenu(menu, { tenant: reader(6).tenant, environment: 'p', isBeta: false })).toEqual([])
})

it('hides what a token does not open', () => {
  expect(titles(flatMenu(reader(2), (url) => url === '/admin/products'))).toEqual(['Products'])
})

it('groups the same pages, and hands them on with the icon of their group', () => {
  const asked = reader(2, ['globalVersions', 'displayMealCounterPage'])
  // Copies the tenant, so that the disabled path doesn't leak into the configuration other tests
  // read.
  const shops = { ...asked, tenant: { ...asked.tenant, disabledAdminMenuPaths: ['shops'] } }
  const items = flattened(groupedMenu(shops))
  expect(items[0]).toMatchObject({ title: 'Home', url: '/admin/' })
  expect(items.find(({ title }) => title === 'Global Versions Qel')?.icon).toBe('settings')
  expect(items.at(-1)?.title).toBe('Meal counter page')
  expect(titles(items)).not.toContain('Shops')
  // The disabled path hides the page from the groups above, yet not from the flat menu.
  expect(titles(flatMenu(shops, everything))).toContain('Shops')
})
