/*
 * Guards how much code a customer has to fetch. One test measures the home page of three tenants
 * in a browser against fixed limits, in compressed kilobytes and number of files. The other reads
 * the manifest of a finished build, which must exist beforehand, and follows its imports.
 */
import { readFileSync } from 'node:fs'
import { expect, it } from 'vitest'
import { visit } from './browser'
import { weighHomePage } from './weight'

it.each([100, 6, 2])('opens the home page of tenant %i without much to fetch', async (tenantId) => {
  const { scripts, styles, files } = await weighHomePage(await visit(), tenantId)
  expect(files.length).toBeGreaterThan(0)
  // Each file costs a slow phone a round trip.
  expect(files.length).toBeLessThanOrEqual(20)
  expect(scripts).toBeLessThan(215)
  expect(styles).toBeLessThan(25)
})

it('fetches no file of another brand for what both need', () => {
  const built = JSON.parse(readFileSync('.cache/build/.vite/manifest.json', 'utf8')) as Record<
    string,
    { name?: string; src?: string; imports?: string[] }
  >
  const fetchedFor = (screen: string): Set<string> => {
    // A set ignores a file it already holds, so imports that form a circle still come to an end.
    const files = new Set([screen])
    // The set grows while it is walked.
    for (const file of files) for (const imported of built[file]?.imports ?? []) files.add(imported)
    return files
  }
  const screensWith = (ownFile: string) =>
    Object.keys(built).filter(
      (key) => built[key]?.src && [...fetchedFor(key)].some((file) => built[file]?.name === ownFile),
    )
  const [catering, chains] = [screensWith('catering'), screensWith('home')]
  // These two show that the lists are filled; the filters below would pass on empty ones.
  expect(catering).toContain('src/screens/catalog/cateringPages/HomeWrapper.vue')
  expect(chains).toContain('src/screens/home/homeScreen.ts')
  expect(catering.filter((screen) => /-gt[23]/.test(screen))).toEqual([])
  expect(chains.filter((screen) => /catering/i.test(screen))).toEqual([])
})
