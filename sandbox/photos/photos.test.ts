// @vitest-environment node
import { expect, test } from 'vitest'
import { menus, nameOfPhoto, photoNamed } from './menus'
import { take } from './photo'
import { studios } from './studio'

test.each([2, 3, 5])('each picture of brand %i shows food, and the same food each time', (tenantId) => {
  const studio = studios[tenantId]!
  const seen = new Set<string>()
  for (const [name, photo] of Object.entries(menus[tenantId]!)) {
    // Each call starts a new Chance from the same name, so two shots must agree byte for byte.
    const shoot = () => take(name, photo, studio, 32, 20)
    const picture = shoot()
    // An empty table has few colours; food and china have many.
    const brightness = Array.from(picture)
    // The soft check lets the loop go on and name every dull picture. Spreading the bytes into
    // arguments works because there are only 32 * 20 * 3 = 1920.
    expect.soft(Math.max(...brightness) - Math.min(...brightness), name).toBeGreaterThan(90)
    seen.add(picture.join())
    if (seen.size === 1) expect(shoot()).toEqual(picture)
  }
  // Two equal pictures would share one entry in the set and make it smaller than the menu.
  expect(seen.size).toBe(Object.keys(menus[tenantId]!).length)
})

test.each([2, 3, 5])('brand %i has a picture for whatever the client names', (tenantId) => {
  for (const name of [
    'Tapas_ny-v3',
    'allergener',
    'lejlighedskager',
    'filler',
    `shop_${tenantId}-000000000004`,
  ]) {
    expect(photoNamed(tenantId, nameOfPhoto(tenantId, name) ?? ''), name).toBeDefined()
  }
})
