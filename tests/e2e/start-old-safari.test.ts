/*
 * Walks through a restaurant order and a catering order in a browser that is made to lack what old
 * Safari lacks. Missing functions can be imitated that way but syntax cannot, so the remaining
 * cases search the built files for notations that such a browser fails to read.
 */
import { readdirSync, readFileSync } from 'node:fs'
import { expect, it } from 'vitest'
import { expectNoPageErrors, picture, visit } from './browser'
import { completeOrder, fillBasket, orderNumber, payByCard, payNow, roast } from './cateringRoad'
import { aarhus, followedOrder, walkToPayment } from './orderRoad'

it('takes an order of a chain in a browser as old as Safari 15.4', async () => {
  const page = await visit({ position: aarhus, isOldSafari: true })
  await walkToPayment(page, 100)
  await page.getByTestId('pay').click()
  expect(await followedOrder(page)).toMatch(/\d/)
  // Confirms that the imitation was in force, since a current Chromium does have Object.groupBy.
  expect(await page.evaluate(() => 'groupBy' in Object)).toBe(false)
  expectNoPageErrors()
})

it('takes a catering order there', async () => {
  const page = await fillBasket({ ...roast, isOldSafari: true })
  await completeOrder(page)
  await picture(page, 'old-safari-catering')
  // The mere presence of the inert attribute switches an element off, whatever its value, so
  // inert="false" would block it.
  expect(await page.locator('[inert=false]').count()).toBe(0)
  await payNow(page).click()
  await payByCard(page, roast.shop, '1428,-')
  expect(await orderNumber(page)).toMatch(/\d/)
  expectNoPageErrors()
})

// Chromium can't be made to forget a way of writing.
it.each([
  ['a look-behind', 'js', /\(\?<[=!]/],
  ['a static block', 'js', /[{};]static\s*\{/],
  ['a range in a media query', 'js', /matchMedia\([^)]*[<>]/],
  ['a range or a bare "not" in a media query', 'css', /@media[^{]*([<>]|not ?\()/],
  ['a nested rule', 'css', /[{};]&/],
  ['a text colour that is mixed', 'css', /[{;]color:color-mix/],
])('is built without %s, which that browser cannot read', (_what, ending, pattern) => {
  const files = readdirSync('.cache/build/assets').filter((file) => file.endsWith(`.${ending}`))
  const paths = ['.cache/build/index.html', ...files.map((file) => `.cache/build/assets/${file}`)]
  // Comparing the list of paths, not a count, makes a failure name the files concerned.
  expect(paths.filter((path) => pattern.test(readFileSync(path, 'utf8')))).toEqual([])
})
