// @vitest-environment node
import { expect, test } from 'vitest'
import { menus } from './menus'
import { take } from './photo'
import { studios } from './studio'

test.each([2, 3, 5])('each picture of brand %i shows food, and the same food each time', (tenantId) => {
  const studio = studios[tenantId]!
  const seen = new Set<string>()
  for (const [name, photo] of Object.entries(menus[tenantId]!)) {
    const shoot = () => take(name, photo, studio, 32, 20)
    const picture = shoot()
    // An empty table has few colours; food and china have many.
    const brightness = Array.from(picture)
    expect.soft(Math.max(...brightness) - Math.min(...brightness), name).toBeGreaterThan(90)
    seen.add(picture.join())
    if (seen.size === 1) expect(shoot()).toEqual(picture)
  }
  expect(seen.size).toBe(Object.keys(menus[tenantId]!).length)
})
