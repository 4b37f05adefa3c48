/*
 * Orders from the page of a single dish: sets the number, makes the choices, picks shop and day in
 * the drawer, and checks price and messages on the way. open() loads the dish at a fixed time, and
 * small locators such as press() and sum() find the parts of the page. basketOf() reads the basket
 * that the page keeps in localStorage. The tests use it to send a real order to the sandbox and to
 * open a dish again from the basket.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, picture, visit, type Visit } from './browser'

const noon = '2027-03-10T12:00:00+01:00'
const patient = { timeout: 20_000 }

/**
 * Both clocks are set before the dish loads, because the days on offer depend on the date. The
 * heading is awaited here, so callers can act at once.
 */
async function open(tenantId: number, dish: string, size?: Visit['size']): Promise<Page> {
  const page = await visit({ size })
  await page.clock.install({ time: noon })
  await page.request.post('/sandbox/control', { data: { clock: noon } })
  await page.goto(`/product/${dish}/?tenantId=${tenantId}`)
  await page.getByRole('heading', { level: 1 }).waitFor(patient)
  return page
}

/**
 * Gives the first match, since a name can occur more than once on the page. The caller decides
 * between tap(), which needs a touch screen, and click().
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).first()
const guests = (page: Page) => page.getByRole('textbox', { name: /^Antal/ })
const choose = (page: Page, name: string) => page.getByText(name, { exact: true }).click()
/**
 * The whole text has to match, so a sum that merely contains the expected one does not count.
 */
const sum = (page: Page, text: string) => page.locator('.order-bar').getByText(text, { exact: true })

/**
 * fill() sets the text without pressing keys, so Enter follows to confirm the number.
 */
async function orderFor(page: Page, quantity: number) {
  await guests(page).fill(String(quantity))
  await guests(page).press('Enter')
}

/** Chooses a shop and the first possible day in the drawer. */
async function chooseShopAndDay(page: Page, shop: string) {
  const drawer = page.getByRole('dialog')
  await drawer.getByText(shop).click(patient)
  await press(page, 'Vælg').click()
  // The two selectors cover two kinds of calendar markup. Days that can not be chosen are disabled
  // and are passed over.
  await drawer
    .locator('.v-date-picker-month__day-btn:enabled, [role=gridcell] button:enabled')
    .first()
    .click()
  await press(page, 'Næste').click()
}

/**
 * Just the parts of the saved basket that the tests read. The cast in basketOf() checks nothing
 * when it runs.
 */
interface Basket {
  productSelections: { productSelectionId: string; quantity: number }[]
  pickupDate: string
  shopData: { id: string }
}
const basketOf = (page: Page) =>
  page.evaluate(() => {
    // Without a saved state, the text 'null' parses to null and the result is undefined. The page
    // may save a little later than it draws, so the tests poll until the basket has what they
    // expect.
    const state = JSON.parse(localStorage.getItem('persistedState') ?? 'null')
    return state?.cart.persistedData.newCartData as Basket
  })

it('leads a host through a buffet for 25, and into an order that the kitchen takes', async () => {
  const page = await open(2, 'den-store-buffet')
  await press(page, 'Tilføj til kurv').tap()
  await page.getByText('Du mangler at vælge antal').first().waitFor()
  await orderFor(page, 25)
  // 25 guests at 189 make 4725. The three main dishes below add 45 per guest, 25 times 234 or
  // 5850, and the side dishes leave the sum as it is.
  await sum(page, 'i alt 4725,-').waitFor()

  // The missing choice is shown, and the later sections stay closed.
  const potatoes = page.locator('section', { has: page.getByRole('heading', { name: 'Kartofler' }) })
  await press(page, 'Tilføj til kurv').tap()
  await page.getByRole('heading', { name: 'Vælg tre retter' }).waitFor()
  // The position counts from the top of the screen, so a small value shows that the page has
  // scrolled to the missing choice.
  await expect.poll(async () => (await page.getByText('Glaseret skinke').boundingBox())!.y).toBeLessThan(400)
  await potatoes.getByText('Åbner, når I har valgt ovenfor').waitFor()
  await picture(page, 'dish-missing')
  for (const main of ['Glaseret skinke', 'Ovnbagt laks', 'Helstegt oksemørbrad']) await choose(page, main)
  await sum(page, 'i alt 5850,-').waitFor()
  // Nothing is pressed here: the third main dish completes its section, and the page moves on to
  // the potatoes by itself.
  await expect.poll(async () => (await potatoes.boundingBox())!.y, patient).toBeLessThan(200)
  await choose(page, 'Flødekartofler')
  await choose(page, 'Spidskål med æble')
  await choose(page, 'Pastasalat med pesto')
  await picture(page, 'dish-complete')
  await press(page, 'Tilføj til kurv').tap()
  await chooseShopAndDay(page, 'Tolvik Esbjerg')

  const added = page.getByRole('dialog', { name: 'Varen blev lagt i kurven' })
  await added.getByText('5850,-').waitFor(patient)
  await added.getByText('Glaseret skinke, Ovnbagt laks, Helstegt oksemørbrad').waitFor()
  await picture(page, 'dish-added')
  expectNoPageErrors()

  await expect.poll(async () => (await basketOf(page)).productSelections.length).toBe(1)
  const { productSelections, pickupDate, shopData } = await basketOf(page)
  // Sends the saved selections, day and shop straight to the server, without the checkout. This
  // shows that the page stores them in a form that the server accepts.
  const answer = await page.request.post('/api/orders?tenantId=2', {
    data: {
      tenantId: 2,
      productSelections,
      pickupDate,
      pickupTime: '12:00',
      shopId: shopData.id,
      customerDetails: { name: 'Ida Holm', email: 'ida@sandbox.example', telephone: '20304050' },
      userConsent: true,
      orderOptions: { deliveryChoice: 1 },
    },
  })
  // The text of the answer serves as the message, so a failure shows the reason that the server
  // gave.
  expect(answer.status(), await answer.text()).toBe(200)
})

it('keeps what is written on a cake, follows its changes, and tells what the shop or the day can not give', async () => {
  const page = await open(2, 'foedselsdagslagkage', 'desktop')
  await orderFor(page, 1)
  await page.getByRole('textbox', { name: 'Hilsen på kagen' }).fill('Tillykke, kære Ida')
  await choose(page, '12 personer')
  await sum(page, 'i alt 349,-').waitFor()
  await press(page, 'Tilføj til kurv').click()
  await chooseShopAndDay(page, 'Tolvik Aalborg')
  await page.getByRole('dialog').getByText('Tillykke, kære Ida').waitFor(patient)
  await press(page, 'Bestil mere').click()
  // After the order the page is ready for another one, with its number back at zero.
  expect(await guests(page).inputValue()).toBe('0')

  await expect.poll(async () => (await basketOf(page)).productSelections.length).toBe(1)
  const { productSelectionId } = (await basketOf(page)).productSelections[0]!
  // With the id of a selection, the address opens the dish as it lies in the basket, so the sum is
  // there without choosing again.
  await page.goto(`/product/foedselsdagslagkage/?productSelectionId=${productSelectionId}`)
  await sum(page, 'i alt 349,-').waitFor(patient)
  await press(page, 'Tilføj stk.').click()
  // The plus button changes the basket directly; nothing is added to the basket a second time.
  await expect.poll(async () => (await basketOf(page)).productSelections[0]!.quantity).toBe(2)

  // The shop and day chosen for the cake still apply, and the next two dishes are measured against
  // them: this one by the shop, the other by the date.
  await page.goto('/product/fiskefad/')
  await page.getByText('Produktet sælges ikke i denne butik').waitFor(patient)
  await picture(page, 'dish-not-here')
  await page.goto('/product/jordbaertaerte/')
  await page.getByText('kan ikke bestilles til den valgte afhentningsdato').waitFor(patient)
  await picture(page, 'dish-not-then')
  expectNoPageErrors()
})
