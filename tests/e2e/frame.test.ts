/*
 * Checks what surrounds the dishes while a customer scrolls and leaves: the category tabs, the
 * highlighted dish in the app, and the question that protects a filled basket. openCatalog()
 * brings each test to the menu of the first shop, with the toggles it asks for. Much of the page
 * moves or grows during scrolling, so the tests repeat an action and its measurement together
 * until the result holds.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { shellScript } from '../../sandbox/fakeShell'
import { expectNoPageErrors, picture, visit } from './browser'

/**
 * The toggles are sent before the first page loads, so the app starts with them.
 */
async function openCatalog(tenantId: number, toggles: Record<string, boolean> = {}): Promise<Page> {
  const page = await visit()
  const noon = '2027-03-10T12:00:00+01:00'
  await page.clock.install({ time: noon })
  await page.request.post('/sandbox/control', { data: { clock: noon, toggles } })
  await page.goto(`/shop-selection?tenantId=${tenantId}`)
  await page.getByRole('main').getByRole('listitem').first().getByRole('button').first().click()
  // The address after choosing a shop is left open; it matters only that the choice is done before
  // the next goto() leaves the page.
  await page.waitForURL((url) => url.pathname !== '/shop-selection')
  await page.goto('/category/1')
  await page.getByRole('heading', { level: 2 }).first().waitFor()
  return page
}

const patient = { timeout: 15_000 }
const tabs = (page: Page) => page.locator('header nav').getByRole('button')
/**
 * The text comes as it stands in the markup, with the spaces around it, so callers trim it.
 */
const markedTab = (page: Page) => page.locator('header nav [aria-current]').textContent()
/** How far a category's section is from the bar that stays on the screen. */
const distanceToBar = (page: Page, name: string) =>
  page.evaluate((category) => {
    const [bar] = document.getElementsByName('TopMenu-gt2')
    const [section] = document.getElementsByName(`ANCHOR_${category}`)
    // Zero means that the section starts right below the bar. With the section at 148 and the bar
    // ending at 150 the result is 2, which the test still accepts as below 3.
    return Math.abs(section!.getBoundingClientRect().top - bar!.getBoundingClientRect().bottom)
  }, name)

it.each([6, 100])('keeps tabs and page together for tenant %i', async (tenantId) => {
  const page = await openCatalog(tenantId)
  const names = (await tabs(page).allTextContents()).map((name) => name.trim())
  // With four or more names, the first, third and last tab are three different ones, so each check
  // below needs the mark to move.
  expect(names.length).toBeGreaterThan(3)
  const surface = await page
    .locator('.tile')
    .first()
    .evaluate((tile) => getComputedStyle(tile).backgroundImage)
  // The same line checks both cases: tenant 6 must have this picture behind its tiles, and tenant
  // 100 must not.
  expect(surface.includes('Surface1.png')).toBe(tenantId === 6)

  await tabs(page).nth(2).click()
  await expect.poll(() => distanceToBar(page, names[2]!), patient).toBeLessThan(3)
  expect((await markedTab(page))?.trim()).toBe(names[2])

  await page.keyboard.press('Home')
  await expect.poll(async () => (await markedTab(page))?.trim(), patient).toBe(names[0])
  // The page grows while it is scrolled down.
  const markedAtEnd = async () => {
    await page.evaluate(() => window.scrollTo(0, document.body.scrollHeight))
    return (await markedTab(page))?.trim()
  }
  await expect.poll(markedAtEnd, patient).toBe(names.at(-1))
  await picture(page, `tabs-${tenantId}`)
  expectNoPageErrors()
})

it('keeps the app’s highlight at the top, with the dish that has gone behind it', async () => {
  const page = await openCatalog(100, { productImageHighlightInApplication: true })
  // Takes effect from the next load. The goto() below changes the path and not just the part after
  // the #, so the page does load again.
  await page.addInitScript({ content: await shellScript('ios') })
  await page.goto('/#/category/1')
  const highlight = page.locator('.highlight').first()
  const listed = page.locator('.catalog__tile')
  await listed.nth(6).getByRole('heading').waitFor(patient)
  const first = await highlight.getByRole('heading').innerText()
  // One heading in all: the dish in the highlight is not listed a second time below.
  expect(await page.getByRole('heading', { name: first, exact: true }).count()).toBe(1)
  await picture(page, 'highlight-top')

  // Runs inside the page and lines up the lower edges. With the tile ending at 900 and the
  // highlight at 300, it scrolls down by 600; once they meet, the difference is 0 and the page
  // stays.
  const bringBehind = (tile: Element) =>
    window.scrollBy(
      0,
      tile.getBoundingClientRect().bottom -
        document.querySelector('.highlight')!.getBoundingClientRect().bottom,
    )
  // Read before scrolling, so that the expected name does not depend on what the highlight does
  // later.
  const fourth = await listed.nth(3).getByRole('heading').innerText()
  const highlighted = async () => {
    await listed.nth(3).evaluate(bringBehind)
    return highlight.getByRole('heading').innerText()
  }
  await expect.poll(highlighted, patient).toBe(fourth)
  // The highlight is still on the screen after the scrolling and has not left it at the top.
  expect((await highlight.boundingBox())!.y).toBeGreaterThan(0)
  await picture(page, 'highlight-scrolled')
  expectNoPageErrors()
})

it('asks before the basket is left, by keyboard too, and gives the focus back', async () => {
  const page = await openCatalog(100, { enableProtectOrderingFlow: true })
  // Dips need no choices.
  await tabs(page).filter({ hasText: 'Dips' }).click()
  // A section that encloses the one for dips would match too; the last match is then the inner
  // one.
  const dips = page
    .locator('section', { has: page.getByRole('heading', { name: 'Dips', exact: true }) })
    .last()
  await dips
    .getByTestId(/^add-button-/)
    .first()
    .click()

  // The menu bar comes back on the way up. Only at the top is it sure to stay: elsewhere the page may still be moving.
  const findUs = page.getByRole('button', { name: 'Find os' })
  // Gives the position before the step, so 0 means that the page was at the top already when the
  // try began. From 1000 on a screen 800 high, the tries give 1000, 200 and 0.
  const scrollUp = () =>
    page.evaluate(() => {
      const before = window.scrollY
      window.scrollBy(0, -window.innerHeight)
      return before
    })
  await expect.poll(scrollUp, patient).toBe(0)
  await page.locator('.menu-bar:not(.menu-bar--away)').waitFor()

  const question = page.getByRole('dialog')
  await findUs.focus()
  await page.keyboard.press('Enter')
  await question.getByText('Er du sikker på at du vil forlade kurven?').waitFor()
  // Wherever Tab leads, the focus has to stay inside the dialog, also after its last button.
  for (let press = 0; press < 5; press++) {
    await page.keyboard.press('Tab')
    expect(await question.evaluate((dialog) => dialog.contains(document.activeElement))).toBe(true)
  }
  await page.keyboard.press('Escape')
  // The focus can return once the dialog is gone, so that is awaited before looking at the button.
  await question.waitFor({ state: 'detached' })
  expect(await findUs.evaluate((button) => button === document.activeElement)).toBe(true)

  // The second time the question is answered with yes, and the customer does leave for the shops.
  await findUs.click()
  await question.getByRole('button', { name: 'Okay' }).click()
  await page.waitForURL('**/shop-selection')
  expectNoPageErrors()
})
