/*
 * Drives the menu pages of several brands in a real browser and checks prices, choices, scrolling
 * and clicks as a customer meets them. Each test opens a page in a sandbox world of its own, then
 * passes through `openCatalog`, which sets the clocks, stores a chosen shop and lands on the first
 * category. From there the tests find dishes by product id and read prices from the labels of
 * buttons, so a price is checked as the customer sees it. Faults for the sandbox server have to be
 * posted before `openCatalog`, because that is where the menu is first loaded.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, origin, picture, visit } from './browser'

/** Opens the menu of the first shop, as a customer who chose it on an earlier visit. */
async function openCatalog(page: Page, tenantId: number) {
  // The server's clock and the page's clock are set to the same moment, both before the first
  // load, so that opening hours and dates don't depend on the day on which the tests run.
  await page.request.post(`${origin}/sandbox/control`, { data: { clock: '2030-06-03T12:00:00+02:00' } })
  await page.clock.install({ time: new Date('2030-06-03T12:00:00+02:00') })
  const shops = await (await page.request.get(`${origin}/api/shops?tenantId=${tenantId}`)).json()
  await page.goto(`/?tenantId=${tenantId}`)
  // The first load names the tenant in its address, which `/category/1` below doesn't. Only when
  // the app has started is the page sent on.
  await page.waitForFunction(() => window.APP_INITIALIZED)
  // The answer may be a plain list or a list inside `data`. The basket's last update, 10:00 UTC,
  // is 12:00 at +02:00 and thus the very moment of the clock, so the stored basket has no age.
  const saved = {
    shop: { persistedData: { globalSelectedShop: (shops.data ?? shops)[0] } },
    cart: { persistedData: { lastUpdateTime: '2030-06-03T10:00:00.000Z' } },
  }
  // An init script runs before the page's own scripts, so the app finds the shop in its storage
  // when it starts.
  await page.addInitScript((entry) => {
    // The script runs again on later loads in this tab. Without this mark it would overwrite what
    // the app has stored since, such as the basket.
    if (sessionStorage.getItem('shop-chosen')) return
    sessionStorage.setItem('shop-chosen', 'yes')
    localStorage.setItem('persistedState', entry)
  }, JSON.stringify(saved))
  await page.goto('/category/1')
}

/**
 * A dish can stand on the page more than once, which is why some tests add `first()`.
 */
const tile = (page: Page, productId: string) => page.locator(`[data-product="${productId}"]`)
const dialog = (page: Page) => page.getByRole('dialog')
const confirmation = (page: Page) => dialog(page).getByRole('button', { name: /^Læg i kurv/ })
/**
 * Takes the first number in the text, with a decimal comma: "121,-" gives 121 and "12,50" gives
 * 12.5. The text must hold a number, or this throws, and no other number may stand before the
 * amount.
 */
const amountIn = (text: string) => Number(text.replace(',', '.').match(/\d+(\.\d+)?/)![0])
const price = async (page: Page) => amountIn(await confirmation(page).innerText())

/** The total on the basket's page. */
async function priceOfBasket(page: Page) {
  await page.getByTestId('goToBasket').click()
  return amountIn(await page.getByRole('button', { name: /^Betal/ }).innerText())
}

/**
 * `hasText` matches any part of the label, whatever its case. With several units in the dialog,
 * the first match belongs to the uppermost one.
 */
const choose = (page: Page, text: string) =>
  dialog(page).locator('label').filter({ hasText: text }).first().click()

// Follows one price through the dialog: 109 at the start, 121 as a large menu, 127 with sweet
// potato fries, 136 with a second dip and 245 with a second, plain menu. The basket must show the
// same last amount.
it('configures a menu with the right price at every step, unit by unit', async () => {
  const page = await visit()
  await openCatalog(page, 100)
  const menu = tile(page, 'classic-menu')
  await menu.getByRole('button', { name: /^(Tilføj|\+)/ }).click()
  const customise = menu.getByRole('button', { name: /^Tilpas/ })
  await customise.click()
  await confirmation(page).waitFor()
  // The burger 69, fries 22, cola 18.
  const start = 109
  expect(await price(page)).toBe(start)

  // Leaving without confirming changes nothing.
  await dialog(page).getByRole('button', { name: /^Stor/ }).click()
  // The label changes a moment after the click, so the price is polled wherever it should change.
  await expect.poll(() => price(page)).toBeGreaterThan(start)
  await page.keyboard.press('Escape')
  await dialog(page).waitFor({ state: 'hidden' })
  await customise.click()
  // Escape has thrown away the large size, and the dialog opens at 109 again. Brand 6 does the
  // opposite, as a later test shows.
  await expect.poll(() => price(page)).toBe(start)

  const size = dialog(page).getByRole('button', { name: /^Stor/ })
  expect(amountIn(await size.innerText())).toBe(12)
  await size.click()
  await expect.poll(() => price(page)).toBe(121)
  // Large fries are 29, large sweet potato fries 35.
  await choose(page, 'Søde kartoffelfritter')
  // The fries of the large menu cost 29 and these 35, so only the difference of 6 is added: 121 +
  // 6 = 127.
  await expect.poll(() => price(page)).toBe(127)
  await choose(page, 'Appelsinvand')
  await dialog(page).getByRole('button', { name: /Aioli/ }).click()
  // The first dip is free, the second costs 9.
  expect(await price(page)).toBe(127)
  await dialog(page)
    .getByRole('button', { name: /Chilimayo/ })
    .click()
  const configured = 136
  await expect.poll(() => price(page)).toBe(configured)
  await dialog(page)
    .getByRole('button', { name: /Classic burger Populær Tilpas/ })
    .click()
  // Pickled cucumber is part of the burger, so this click removes it. Leaving something out
  // doesn't lower the price.
  await choose(page, 'Syltet agurk')
  await picture(page, 'configured-menu')
  expect(await price(page)).toBe(configured)

  await dialog(page)
    .getByRole('button', { name: /^(Tilføj|\+) Classic burger menu/ })
    .click()
  await expect.poll(() => price(page)).toBe(configured + start)
  await confirmation(page).click()
  await dialog(page).waitFor({ state: 'hidden' })

  // The two units are still two different ones.
  await customise.click()
  const sizes = dialog(page).getByRole('button', { name: /^Stor/ })
  // `evaluateAll` doesn't wait for elements, so the count has to be right first. The order then
  // tells the units apart: the first is large, the second is not.
  await expect.poll(() => sizes.count()).toBe(2)
  expect(await sizes.evaluateAll((all) => all.map((each) => each.ariaPressed))).toEqual(['true', 'false'])
  await dialog(page).getByText('Syltet agurk (fravalgt)').first().waitFor()
  await page.keyboard.press('Escape')
  await dialog(page).waitFor({ state: 'hidden' })
  expect(await priceOfBasket(page)).toBe(configured + start)
  expectNoPageErrors()
})

it('shows a required choice that is missing', async () => {
  const page = await visit()
  await openCatalog(page, 100)
  const nuggets = tile(page, 'nuggets')
  await nuggets.scrollIntoViewIfNeeded()
  await nuggets.getByRole('button', { name: /^(Tilføj|\+)/ }).click()
  await nuggets.getByRole('button', { name: /^Tilpas/ }).click()
  // Confirming without the required choice must not close the dialog but show the open question as
  // an alert.
  await confirmation(page).click()
  const question = dialog(page).getByRole('alert')
  await question.waitFor()
  // The alert may be far down in the dialog, so it has to be scrolled into view. The phone is 844
  // pixels high, and a top edge above 700 leaves room to read the question.
  await expect
    .poll(() => question.evaluate((element) => element.getBoundingClientRect().top))
    .toBeLessThan(700)
  await choose(page, 'Nej tak')
  await question.waitFor({ state: 'detached' })
  await confirmation(page).click()
  await dialog(page).waitFor({ state: 'hidden' })

  // The phone's back button closes the dialog, not the menu below it.
  await page.getByTestId('goToBasket').click()
  await page.waitForURL('**/checkout')
  await page.locator('[data-gtm-back-button]').click()
  await nuggets.getByRole('button', { name: /^Tilpas/ }).click()
  await confirmation(page).waitFor()
  // The visit to the basket and back has left older entries in the history. Going back must use up
  // only the dialog's own step, so the path still has to be that of a category.
  await page.goBack()
  await dialog(page).waitFor({ state: 'hidden' })
  await expect.poll(() => new URL(page.url()).pathname).toMatch('/category/')
  await nuggets.waitFor()
  expectNoPageErrors()
})

it('keeps what the burger chain’s customers changed, however they leave', async () => {
  const page = await visit()
  await openCatalog(page, 6)
  const menu = tile(page, 'zeffan-menu')
  await menu.getByRole('button', { name: /^(Tilføj|\+)/ }).click()
  await menu.getByRole('button', { name: /^Tilpas/ }).click()
  await confirmation(page).waitFor()
  const start = await price(page)
  await choose(page, 'Løgringe')
  await expect.poll(() => price(page)).toBeGreaterThan(start)
  const changed = await price(page)
  await page.keyboard.press('Escape')
  await dialog(page).waitFor({ state: 'hidden' })
  // For this brand, the first number on the basket button is the amount. It equals the changed
  // price although the dialog was left by Escape and never confirmed.
  expect(amountIn(await page.getByTestId('goToBasket').innerText())).toBe(changed)
  expectNoPageErrors()
})

it('keeps the filter of a category while the customer scrolls, until they choose the category anew', async () => {
  const page = await visit()
  // A malformed rule only hides its own dish, not whole categories.
  const rule = { isActive: true, productFilter: ['classic-menu'], dateFilter: [5] }
  const fault = { path: '/api/v2/pickup-date-time-rules', body: { data: [rule] } }
  await page.request.post(`${origin}/sandbox/control`, { data: { faults: [fault] } })
  await openCatalog(page, 100)
  await page.locator('.tab').first().waitFor()
  const filter = page.locator('.tags').first().locator('.chip')
  await filter.nth(1).click()
  // A function, so that each poll reads the attribute anew.
  const isChosen = () => filter.nth(1).getAttribute('aria-pressed')

  // The later pages follow the first one.
  await page.waitForFunction(() => document.documentElement.scrollHeight > 5000)
  // Scrolls down, then up to the very top again. Nothing should happen to the filter, so there is
  // no event to wait for, and the short pause gives a wrong reaction time to show.
  for (const direction of [1, -1]) {
    await page.mouse.wheel(0, direction * 5000)
    await page.waitForFunction((way) => (way > 0 ? scrollY > 500 : scrollY === 0), direction)
    await page.waitForTimeout(300)
  }
  expect(await isChosen()).toBe('true')
  await page.locator('.tab').first().click()
  await expect.poll(isChosen).toBe('false')
})

it.each([6, 100])('counts each of three quick clicks on a plus of brand %i', async (tenantId) => {
  const page = await visit({ size: 'desktop' })
  await openCatalog(page, tenantId)
  const plus = tile(page, 'fries')
    .first()
    .getByRole('button', { name: /^(Tilføj|\+)/ })
  await plus.scrollIntoViewIfNeeded()
  // The pages above it are still being drawn.
  await page.waitForTimeout(1000)
  const { x, y } = (await plus.boundingBox())!
  // Raw mouse events at a fixed point don't wait for the button to be found and at rest, as a
  // locator's click would. Three clicks take about 360 ms, during which the tile may already
  // redraw itself.
  await page.mouse.move(x + 22, y + 22)
  for (let click = 0; click < 3; click++) {
    await page.mouse.down()
    await page.waitForTimeout(60)
    await page.mouse.up()
    await page.waitForTimeout(60)
  }
  await expect.poll(() => tile(page, 'fries').first().locator('.quantity__number').innerText()).toBe('3')
})

it('counts a second tap for the dish on which the way to the basket appears, and leads back to it from the front page', async () => {
  const page = await visit()
  await openCatalog(page, 100)
  const menu = tile(page, 'classic-menu')
  const add = menu.getByRole('button', { name: /^(Tilføj|\+)/ })
  // Measured before the page is moved. On the phone `foot` is 844 - 64 - 40 = 740. A button whose
  // top is at 300 gets a margin of 740 - 300 - 22 = 418, which puts its middle, 22 pixels below
  // the top, at 740.
  const plus = (await add.boundingBox())!
  // Moves the plus button to where the wide button will appear.
  const foot = page.viewportSize()!.height - 64 - 40
  await page.evaluate((pixels) => (document.body.style.marginTop = `${pixels}px`), foot - plus.y - 22)
  await page.touchscreen.tap(plus.x + 22, foot)
  await page.getByTestId('goToBasket').waitFor()
  // The same point now lies on the button that leads to the basket. The tap must still count as a
  // second dish, and not open the basket.
  await page.touchscreen.tap(plus.x + 22, foot)
  await expect.poll(() => page.getByTestId('goToBasket').innerText()).toMatch(/^2/)

  await page.getByRole('button', { name: 'Hjem' }).click()
  await page.getByTestId('order').click()
  await page.getByRole('heading', { name: 'Din bestilling' }).waitFor()
  expectNoPageErrors()
})

it('opens the menu at the category that a link names', async () => {
  const page = await visit()
  await openCatalog(page, 6)
  await tile(page, 'fries').first().waitFor({ state: 'attached' })
  await page.goto('/category/7')
  const heading = page.getByRole('heading', { name: 'Dips', level: 2 })
  // Gives undefined until the heading exists, which the poll treats as not yet there.
  const top = async () => (await heading.boundingBox())?.y
  await expect.poll(top, { timeout: 20_000 }).toBeLessThan(200)
  // Being near the top of the screen is not enough: the page must have scrolled past the
  // categories before this one.
  expect(await page.evaluate(() => window.scrollY)).toBeGreaterThan(1000)
})
