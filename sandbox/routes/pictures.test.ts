// @vitest-environment node
import sharp from 'sharp'
import { expect, test } from 'vitest'
import { app } from '../app'
import { offeredTenants, seedFor } from '../seed'

test.each(offeredTenants)('there is a picture of everything that shop %i names', async (tenantId) => {
  const { products, categories } = seedFor(tenantId)
  const pages = categories.map(({ elements }) => elements)
  // Turning the seed into one JSON text finds file names at any depth, without a list of the
  // fields that hold them.
  const named = JSON.stringify([products, pages]).matchAll(/"([^"]+\.(?:jpg|png))"/g)
  // Many entries may share a picture; the set requests it once.
  const links = new Set([...named].map(([, link = '']) => link))
  // Without this check, a pattern that finds nothing would let the test pass with no picture
  // requested.
  expect(links.size).toBeGreaterThan(0)
  // Collected instead of failing at the first, so that the result names all missing pictures
  // together.
  const missing = []
  for (const link of links) {
    const { status } = await app.request(`/cdn/dynamic/tid${tenantId}/images/${link}`)
    if (status !== 200) missing.push(link)
  }
  expect(missing).toEqual([])
})

// Photos are scaled by 1.2, or more if needed to reach a width of 320. So 400x250 becomes 480x300,
// and 80x50 is enlarged four times to 320x200.
test.each([
  ['tid2/images/8T5/lagkage.jpg?d=400x250', 480, 300],
  ['tid2/images/8T5/lagkage.jpg?d=80x50', 320, 200],
  ['tid2/images/8T5/kransekagetop.jpg?d=300x500', 360, 600],
  ['tid100/images/misc/background.jpg?d=800x1400', 800, 1400],
  ['tid6/images/8T5/fries_thumb.png', 800, 500],
])('%s measures %i by %i', async (path, width, height) => {
  const answer = await app.request(`/cdn/static/${path}`)
  const picture = sharp(await answer.arrayBuffer())
  expect(await picture.metadata()).toMatchObject({ width, height })
})

test('brands get a shared drawing in their own colours', async () => {
  const drawn = async (tenantId: number) =>
    (await app.request(`/cdn/static/tid${tenantId}/images/misc/eat-in.svg`)).text()
  expect(await drawn(6)).toContain(seedFor(6).colours.main)
  expect(await drawn(100)).toContain(seedFor(100).colours.main)
})

test('nobody gets a picture that there is not', async () => {
  // One letter more than the existing "lagkage": a name has to match in full.
  expect((await app.request('/cdn/static/tid2/images/8T5/lagkagen.jpg')).status).toBe(404)
})
