import { expect, it } from 'vitest'
import { visit } from './browser'
import { weighHomePage } from './weight'

it('opens the home page without much to fetch', async () => {
  const { scripts, styles, files } = await weighHomePage(await visit(), 100)
  expect(files.length).toBeGreaterThan(0)
  // `npm run bench` tells how far the page is from what we aim at.
  expect(scripts).toBeLessThan(300)
  expect(styles).toBeLessThan(40)
})
