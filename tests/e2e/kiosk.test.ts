/*
 * Plays customers at a kiosk of 1080 by 1920 pixels, and at the end one at a desktop. The kiosk
 * tests install a fake clock before the page loads, so minutes of idling pass in one
 * `fastForward`; where dishes are ordered, the sandbox gets the same time. `pickDishOnKiosk`
 * brings a page to one dish in the basket, from which three tests go on. They then check that the
 * kiosk asks, waits or starts over, and that nothing of the last customer stays behind.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, picture, visit } from './browser'
import { fillIn } from './contactData'
import { control } from './orderRoad'

const startUrl = '/?tenantId=100&kioskInit=true&channelAlias=kiosk&pplh=terminal&shopNumber=10001'
/**
 * The offset is written out, so this is the same instant on machines in any time zone.
 */
const noon = '2027-03-10T12:00:00+01:00'
/**
 * Passed to Playwright's waits as well as to `expect.poll`, as both read `timeout`.
 */
const patient = { timeout: 20_000 }

const categories = (page: Page) => page.locator('header nav').getByRole('button')
const addButton = (page: Page) => page.getByTestId(/^add-button-/).first()
const basket = (page: Page) => page.getByTestId('goToBasket')

/** Chooses a delivery method and opens the menu. */
async function goOnToDishes(page: Page) {
  await page.waitForURL('**/delivery-method', patient)
  // No method is tapped, so one has to be selected already when the page opens.
  await page.getByRole('button', { name: 'Næste' }).click(patient)
  await page.waitForURL('**/category/*', patient)
  await addButton(page).waitFor(patient)
}

async function pickDishOnKiosk(): Promise<Page> {
  const page = await visit({ size: 'kiosk' })
  // Sandbox and browser must agree on the time, and the browser's clock must be in place before
  // the page's scripts set their first timers.
  await page.request.post('/sandbox/control', { data: { clock: noon } })
  await page.clock.install({ time: noon })
  await page.goto(startUrl)
  await page.getByTestId('order').tap()
  // A kiosk has a fixed shop, so customers don't choose one.
  await goOnToDishes(page)
  await addButton(page).tap()
  await basket(page).waitFor(patient)
  return page
}

it('leads from the kiosk’s start to a dish in the basket, large enough to press standing', async () => {
  const page = await pickDishOnKiosk()
  const button = await addButton(page).boundingBox()
  // The shorter side counts: a button of 200 by 50 would fail.
  expect(Math.min(button!.width, button!.height)).toBeGreaterThanOrEqual(60)
  // A wider document would mean that the page can be pushed sideways.
  expect(await page.evaluate(() => document.documentElement.scrollWidth)).toBe(1080)

  await page
    .getByRole('button', { name: /Tilpas/ })
    .first()
    .tap()
  const dialog = page.getByRole('dialog')
  await dialog.getByRole('button', { name: /Læg i kurv/ }).waitFor(patient)
  // Once it has opened, all of it is on the screen.
  const lowestPoint = async () => {
    const box = await dialog.locator('.modal__box').boundingBox()
    return box!.y + box!.height
  }
  // Polled, because the dialog may still be moving when its button is first visible.
  await expect.poll(lowestPoint, patient).toBeLessThanOrEqual(1920)
  const box = await dialog.locator('.modal__box').boundingBox()
  expect(box!.y).toBeGreaterThanOrEqual(0)
  expect(box!.x + box!.width).toBeLessThanOrEqual(1080)
  await picture(page, 'kiosk-dialog')
  expectNoPageErrors()
})

it('starts over for the next customer when a basket is left behind', async () => {
  const page = await pickDishOnKiosk()
  const question = page.getByRole('dialog', { name: 'ER DU HER STADIGVÆK?' })
  // 91 idle seconds bring up the question. It can be used twice because the answer in between
  // starts the waiting time again.
  const waitIdly = async () => {
    await page.clock.fastForward('01:31')
    await question.waitFor(patient)
  }
  await waitIdly()
  await question.getByRole('button', { name: 'Jeg er her!' }).tap(patient)
  await question.waitFor({ state: 'detached' })
  expect(await basket(page).isVisible()).toBe(true)

  await waitIdly()
  // Left unanswered for another 21 seconds, the question ends in a restart. The `kioskInit` in the
  // address tells the start page from the menu.
  await page.clock.fastForward('00:21')
  await page.waitForURL((url) => url.searchParams.has('kioskInit'), patient)
  await page.getByTestId('order').tap()
  await goOnToDishes(page)
  expect(await basket(page).count()).toBe(0)
  expectNoPageErrors()
})

it('finds a payment that was not confirmed, and leads back to the number from the receipt and from the feedback', async () => {
  const page = await pickDishOnKiosk()
  await control(page, { toggles: { feedbackEnabled: true } })
  await basket(page).tap()
  await page.getByRole('button', { name: /^Betal/ }).tap()
  await page.getByRole('button', { name: 'Nej tak, gå til betaling' }).tap(patient)
  await fillIn(page)
  await page.getByRole('checkbox', { name: /handelsbetingelser/i }).check()
  await page.getByRole('button', { name: /^Næste/ }).tap()
  await page.getByTestId('pay').waitFor(patient)
  // Set once the pay button is there, so the steps before it work. With payments and orders both
  // failing, the page cannot find out what became of the payment.
  await control(page, {
    faults: [
      { path: '/api/payments*', status: 500 },
      { path: '/api/orders*', status: 500 },
    ],
  })
  await page.getByTestId('pay').tap()
  const retry = page.getByRole('button', { name: 'Prøv igen' })
  await retry.waitFor(patient)
  // The kitchen may have the order: nobody is told that it is cancelled.
  await page.clock.fastForward('01:31')
  const question = page.getByRole('dialog', { name: 'ER DU HER STADIGVÆK?' })
  // The question may announce that the screen starts over, but must not speak of a cancelled
  // order.
  await question.getByText(/^Skærmen starter forfra om \d+ sekunder, hvis du ikke trykker/).waitFor(patient)
  await picture(page, 'kiosk-unconfirmed')
  await question.getByRole('button', { name: 'Jeg er her!' }).tap()
  // Once the paths answer again, "Prøv igen" must find the payment already made and lead on to the
  // order without paying twice.
  await control(page, { faults: [] })
  await retry.tap()
  await page.waitForURL('**/pending-order', patient)
  // Both sides have to move on: the sandbox by `advance`, the page by its own clock, whose timers
  // let it notice the change.
  await control(page, { advance: 10 })
  await page.clock.fastForward(5500)
  const number = page.locator('.ticket__number')
  await number.getByText(/^\d+$/).waitFor(patient)

  const close = page.getByRole('button', { name: 'Luk' })
  const back = page.getByRole('button', { name: 'Tilbage' })
  for (const name of ['Se kvittering', 'Giv os feedback']) {
    await page.getByRole('button', { name }).tap()
    await back.waitFor(patient)
    // A close button would restart the kiosk.
    expect(await close.count()).toBe(0)
    // The last word names the picture, as in `kiosk-kvittering` and `kiosk-feedback`.
    await picture(page, `kiosk-${name.split(' ').at(-1)}`)
    await back.tap()
    await close.waitFor(patient)
    await number.getByText(/^\d+$/).waitFor(patient)
  }
  expectNoPageErrors()
})

it('speaks its own language again when somebody has only looked', async () => {
  const page = await visit({ size: 'kiosk' })
  await page.clock.install({ time: noon })
  await page.goto(startUrl)
  await page.getByRole('button', { name: 'Dansk' }).tap()
  await page.getByText('English', { exact: true }).tap()
  await page.getByText('Welcome to').waitFor(patient)
  // With nothing in the basket nobody is asked: the same 91 seconds bring back the Danish start.
  await page.clock.fastForward('01:31')
  await page.getByText('Velkommen til').waitFor(patient)
})

it('leaves a host’s code, name and unpaid order to nobody else', async () => {
  const page = await visit({ size: 'kiosk' })
  await page.request.post('/sandbox/control', { data: { clock: noon } })
  await page.clock.install({ time: noon })
  await page.goto('/?tenantId=2&kioskInit=true&channelAlias=kiosk&shopNumber=201')
  await page.getByText('Mest bestilt lige nu').waitFor(patient)
  await page.goto('/product/flaeskesteg-med-det-hele/')
  const guests = page.getByRole('textbox', { name: /^Antal/ })
  await guests.fill('12', patient)
  await guests.press('Enter')
  await page.getByRole('button', { name: 'Tilføj til kurv' }).first().tap()
  // Counting starts at zero, so this is the third day that can be chosen.
  await page.locator('[role=gridcell] button:enabled').nth(2).tap(patient)
  await page.getByRole('button', { name: 'Næste', exact: true }).tap()
  await page.getByRole('dialog').getByRole('button', { name: 'Gå til kurven' }).tap(patient)
  await page.getByText('Har du en kampagnekode?').tap(patient)
  await page.getByRole('textbox', { name: 'Kampagnekode' }).fill('ten')
  await page.keyboard.press('Enter')
  await page.getByText('Rabatkode ten er nu medregnet i ordren').waitFor(patient)
  // A mark that the application doesn't know: if it is gone later, the whole session storage was
  // emptied and not just known keys.
  await page.evaluate(() => sessionStorage.setItem('ofThisCustomer', '1'))

  await page.clock.fastForward('01:31')
  await page.getByText('Vil du afbryde din bestilling?').waitFor(patient)
  // The wait for the load begins together with the jump in time, since the restart could otherwise
  // be over before anyone listens.
  const [started] = await Promise.all([page.waitForEvent('load', patient), page.clock.fastForward('00:21')])
  const left = await started.evaluate(() => JSON.stringify([{ ...localStorage }, { ...sessionStorage }]))
  // State stored as text inside text has escaped quotes, so backslashes may stand before the
  // closing one. The quotes keep words such as "content" from matching.
  expect(left).not.toMatch(/"ten\\*"|ofThisCustomer/)
  // The kiosk's shop is selected.
  await expect
    .poll(() => page.evaluate(() => localStorage.getItem('persistedState')), patient)
    .toContain('Tolvik Rødovre')
  expectNoPageErrors()
})

it('leads desktop customers through the categories and back', async () => {
  const page = await visit({ size: 'desktop' })
  await page.request.post('/sandbox/control', { data: { clock: noon } })
  await page.goto('/?tenantId=100')
  await page.getByTestId('order').click()
  await page.getByRole('main').getByRole('listitem').first().getByRole('button').first().click(patient)
  expect(await page.locator('[data-gtm-change-restaurant=true]').innerText(patient)).toBe('Skift restaurant')
  await goOnToDishes(page)

  const marked = () => page.locator('header nav [aria-current]').textContent()
  const third = categories(page).nth(2)
  const name = (await third.textContent())!.trim()
  await third.click()
  const heading = page.getByRole('heading', { name, exact: true, level: 2 })
  // Undefined while the heading has no box. The comparison then fails and the poll tries again.
  const top = async () => (await heading.boundingBox())?.y
  await expect.poll(top, patient).toBeLessThan(140)
  expect((await marked())?.trim()).toBe(name)
  const reported = expect.objectContaining({ event: 'ProductCatalog', page_location: 'Sandwich_& wraps' })
  expect(await page.evaluate(() => window.dataLayer)).toContainEqual(reported)
  // Choosing a category must leave a step in the history, so going back marks another one and
  // stays in the menu.
  await page.goBack()
  await expect.poll(marked, patient).not.toContain(name)

  await page.evaluate(() => window.scrollTo(0, 0))
  await page.getByRole('button', { name: 'Mere' }).click()
  await page.getByRole('dialog').getByText('Du er ikke logget ind.').waitFor(patient)
  await page.keyboard.press('Escape')
  // An open dialog would catch the next click.
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  await page.getByRole('button', { name: 'Tilbage' }).click()
  await page.waitForURL('**/delivery-method', patient)
  expectNoPageErrors()
})
