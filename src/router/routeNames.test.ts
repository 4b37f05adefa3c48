/*
 * Pins the lookups to the names that routes carry instead of their keys, and to their exact case
 * except where a template ignores it. The name `constructor`, which every plain object inherits,
 * must yield neither a screen id nor a hidden menu.
 */
import { expect, it } from 'vitest'
import { getScreenId, isAdminRoute, isHideMenuRoute, routeNames } from './routeNames'

it('tells staff routes by the names that routes carry', () => {
  expect(routeNames.adminOrderStatistics).toBe('adminOrderStatistics2')
  expect(isAdminRoute('adminOrderStatistics2')).toBe(true)
  expect(isAdminRoute('adminOrderStatistics')).toBe(false)
  expect(isAdminRoute('adminLogin')).toBe(true)
  expect(isAdminRoute('shops')).toBe(false)
  expect(isAdminRoute(undefined)).toBe(false)
})

it.each([
  ['UserData', 'S0c'],
  ['userData', 'S0'],
  ['handelsbetingelser', ''],
  ['constructor', ''],
])('gives %s the screen id "%s"', (name, id) => expect(getScreenId(name)).toBe(id))

// The gt3 list holds `PendingOrder`, which `pendingorder` matches only because that template
// ignores case; gt2 compares exactly.
it.each([
  ['pendingorder', 'gt3', true],
  ['pendingorder', 'gt2', false],
  ['checkoutCart', 'gt3', false],
  ['invoices', 'defaultGlobalTemplate', true],
  ['Home', 'defaultGlobalTemplate', false],
  ['Home', 'constructor', false],
])('on %s the template %s hides its menu: %s', (name, template, hidden) =>
  expect(isHideMenuRoute(name, template)).toBe(hidden),
)
