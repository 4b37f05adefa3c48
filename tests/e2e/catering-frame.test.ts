/*
 * Tries out what surrounds the food in the shop: the menu, the lists of the bar, the search, the
 * footer, the kiosk's question about an abandoned basket and the calm of a page while it loads.
 * Except in the last test, which starts from a basket filled by cateringRoad, the browser's clock
 * and the sandbox's clock are both set to the same noon before the first page is opened, so that
 * dates reckoned on either side agree. Where a check reads the page at once, without waiting, an
 * earlier step has waited for a sign that the page is ready.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, picture, visit, type Visit } from './browser'
import { brunch, fillBasket as fillCateringBasket } from './cateringRoad'
import { fillBasket } from './orders'

/**
 * A Wednesday, in Danish winter time. The test of the footer relies on it: Onsdag is today there,
 * and the holiday on the 12th falls on Fredag.
 */
const noon = '2027-03-10T12:00:00+01:00'
const patient = { timeout: 20_000 }
const pathOf = (page: Page) => new URL(page.url()).pathname
const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true })

/**
 * The clock is installed before `goto`, so the page's own scripts see noon from their first line
 * on. The page is handed over once `main` has a link, which tells that there is something to tap.
 */
async function open(tenantId: number, size?: Visit['size']): Promise<Page> {
  const page = await visit({ size })
  await page.clock.install({ time: noon })
  await page.request.post('/sandbox/control', { data: { clock: noon } })
  await page.goto(`/?tenantId=${tenantId}`)
  // Tenant 5 asks for a shop first, so its first button has to be pressed before the wait for a
  // link.
  if (tenantId === 5) await page.getByRole('main').getByRole('button').first().click(patient)
  await page.getByRole('main').getByRole('link').first().waitFor(patient)
  return page
}

it.each([2, 3, 5])('leads tenant %i’s customers to a dish in three taps of the thumb', async (tenantId) => {
  const page = await open(tenantId)
  const menu = press(page, 'Menu')
  // The distance is measured from the top of the screen, so the button must sit low, where the
  // thumb is. For a button that can't be seen the box is null, and reading `y` fails the test as
  // well.
  expect((await menu.boundingBox())!.y).toBeGreaterThan(700)
  await menu.tap()
  const sheet = page.getByRole('dialog', { name: 'Menu' })
  await picture(page, `menu-${tenantId}`)
  await sheet.getByRole('navigation').getByRole('link').nth(1).tap()
  // The sheet must have left the document before the next tap, or it could still cover the dishes.
  await sheet.waitFor({ state: 'detached' })
  await page.locator('main a[href^="/product/"]').first().tap(patient)
  await page.waitForURL('**/product/*/')
  expectNoPageErrors()
})

it('opens the lists of the bar by mouse, by keyboard and by touch', async () => {
  const page = await open(2, 'desktop')
  const entry = page.getByRole('banner').getByRole('navigation').getByRole('button').first()
  const lines = page.locator('.category-list').getByRole('link')

  await entry.hover(patient)
  await lines.first().waitFor()
  // Hovering has opened the list already, and the click that follows must not close it again.
  // `isVisible` answers at once, so a list that closed would not get time to reopen.
  await entry.click()
  expect(await lines.first().isVisible()).toBe(true)
  await page.mouse.move(600, 700)
  await lines.first().waitFor({ state: 'hidden' })

  // With the keyboard, the list opens by pressing Enter, not just by moving past it.
  await entry.focus()
  // Going away and coming back gives the entry its focus through the keyboard, and the list must
  // still be closed then.
  await page.keyboard.press('Tab')
  await page.keyboard.press('Shift+Tab')
  expect(await lines.first().isVisible()).toBe(false)
  await page.keyboard.press('Enter')
  await lines.first().waitFor()
  await page.keyboard.press('ArrowDown')
  await page.keyboard.press('Enter')
  await page.waitForURL((url) => url.pathname !== '/')
  await lines.first().waitFor({ state: 'hidden' })

  const before = page.url()
  // The click is sent straight to the entry without moving the mouse there, so the list can't owe
  // its opening to hovering.
  await entry.dispatchEvent('click', { pointerType: 'touch' })
  await lines.nth(1).click()
  await page.waitForURL((url) => url.href !== before)
  expectNoPageErrors()
})

it('finds dishes and pages while the customer types', async () => {
  const page = await open(3)
  await press(page, 'Søg').tap()
  const dialog = page.getByRole('dialog', { name: 'Søg' })
  const field = dialog.getByRole('searchbox')
  await field.fill('ingen ret hedder sådan')
  await dialog.getByText('Det fandt vi ikke.').waitFor()
  // Capitals must find both Weekendbrunch and Brunch, so case doesn't matter and a match may lie
  // inside a word.
  await field.fill('BRUNCH')
  await dialog.getByRole('link', { name: 'Weekendbrunch' }).waitFor()
  await picture(page, 'search-3')
  // Without `exact`, the name would fit the link to Weekendbrunch too, and a tap needs a single
  // match.
  await dialog.getByRole('link', { name: 'Brunch', exact: true }).tap()
  await page.waitForURL('**/brunch/')
  await dialog.waitFor({ state: 'detached' })
  expectNoPageErrors()
})

it('ends pages with the hours of the coming days, and leads on to terms and cookies', async () => {
  const page = await visit({ size: 'desktop' })
  await page.clock.install({ time: noon })
  const holidays = [{ date: '2027-03-12', name: 'Helligdag' }]
  await page.request.post('/sandbox/control', {
    data: { clock: noon, faults: [{ path: '*/drummel-api/holidays', body: holidays }] },
  })
  await page.goto('/?tenantId=3')
  const footer = page.getByRole('contentinfo')
  await footer.getByText('Onsdag - 07:00 - 21:00').waitFor(patient)
  await footer.getByText('Fredag - Lukket - Helligdag').waitFor()
  await footer.scrollIntoViewIfNeeded()
  await picture(page, 'footer-3')

  const canonical = () => page.locator('link[rel=canonical]').getAttribute('href')
  // The attribute is read as it is written, without a slash at its end, which is why the address
  // expected below adds one.
  const home = await canonical()
  await footer.getByRole('link', { name: 'Handelsbetingelser' }).click()
  await page.waitForURL('**/handelsbetingelser*')
  await expect.poll(() => page.title()).toContain('Handelsbetingelser Pimlo')
  expect(await canonical()).toBe(`${home}/handelsbetingelser/`)
  await press(page, 'Læs mere her').click()
  await page.getByRole('dialog').getByRole('heading', { name: 'Fortrydelsesret' }).waitFor(patient)
  await page.keyboard.press('Escape')
  await page.goBack()
  await expect.poll(canonical).toBe(home)

  await footer.getByRole('link', { name: 'Cookies' }).click()
  await page.getByRole('link', { name: 'Definér cookies' }).click()
  await page.waitForURL('**/cookies/configuration')
  expectNoPageErrors()
})

it('asks whether an abandoned basket is still wanted, then frees the kiosk for the next customer', async () => {
  const page = await visit({ size: 'kiosk' })
  await page.clock.install({ time: noon })
  await page.request.post('/sandbox/control', { data: { clock: noon } })
  await page.goto('/?tenantId=2&kioskInit=true&channelAlias=kiosk&pplh=terminal&shopNumber=201')
  const basket = page.getByRole('link', { name: /^Kurv/ })
  await basket.waitFor(patient)

  const catalog = await (await page.request.get('/api/product-catalog?tenantId=2')).json()
  await fillBasket(page, catalog.products[0].id)
  await page.goto('/handelsbetingelser')
  // `basket` fits the link whatever follows the word Kurv, while `filled` also needs the 2. The
  // difference shows at the end whether the basket was emptied.
  const filled = page.getByRole('link', { name: 'Kurv 2' })
  await filled.waitFor(patient)

  // The code that detects an abandoned kiosk is loaded after the page.
  await page.waitForLoadState('networkidle')
  const question = page.getByRole('dialog', { name: 'Vil du afbryde din bestilling?' })
  // Moves the page's clock on by 91 seconds, so its timers fall due without the test waiting that
  // long. The digits at the end of the question are its countdown.
  await page.clock.fastForward('01:31')
  await question.getByText(/^Din kurv bliver tømt og du sendes til forsiden\. \d+$/).waitFor(patient)
  await picture(page, 'kiosk-question')
  await question.getByRole('button', { name: 'Nej' }).tap()
  await question.waitFor({ state: 'detached' })
  expect(await filled.isVisible()).toBe(true)

  // Answering Nej only puts the question off: another 91 seconds without a touch must bring it
  // back.
  await page.clock.fastForward('01:31')
  await question.waitFor(patient)
  // The mark lives as long as this document does. When it is gone and the app has started, the
  // page was really loaded anew, which a mere change of route would not show.
  await page.evaluate(() => Object.assign(window, { isOfLastCustomer: true }))
  await page.clock.fastForward('00:21')
  await page.waitForFunction(() => window.APP_INITIALIZED && !('isOfLastCustomer' in window))
  expect(pathOf(page)).toBe('/')
  await basket.waitFor(patient)
  // `count` doesn't wait, so the link to the basket had to appear first; on a page still blank,
  // zero would prove nothing.
  expect(await filled.count()).toBe(0)
  expectNoPageErrors()
})

it('keeps the page in its place for a host who comes back with a shop and a day', async () => {
  const page = await fillCateringBasket({ ...brunch, size: 'desktop' })
  // An init script runs before the scripts of the next page, so the observer is there when the
  // first parts start to move.
  await page.addInitScript(() => {
    const shifts: number[] = []
    Object.assign(window, { shifts })
    new PerformanceObserver((list) =>
      shifts.push(...list.getEntries().map((entry) => (entry as unknown as { value: number }).value)),
    ).observe({ type: 'layout-shift', buffered: true })
  })
  await page.goto('/')
  await page.getByRole('banner').getByText('Højtider').waitFor(patient)
  await page
    .getByRole('banner')
    .getByText(/-03-2027$/)
    .waitFor(patient)
  await page.getByRole('contentinfo').getByText('Onsdag').waitFor(patient)
  // The shifts are added up only after the texts of the banner and the hours in the footer have
  // come, since those are what could push the page about.
  const moved = await page.evaluate(() =>
    (window as unknown as { shifts: number[] }).shifts.reduce((sum, shift) => sum + shift, 0),
  )
  expect(moved).toBeLessThan(0.05)
})
