/*
 * Checks the front page of two brands, 6 and 100: how soon the order button can be used, what an
 * early tap does, and how customers log in, sign up or redeem a gift. The sandbox is told to delay
 * or fail chosen paths, so slow texts, late promotions and a refused redemption can be played
 * through. `orderEarly` holds the scripts back and taps before they run; it opens the page without
 * a brand in the address, so a visit with a `tenantId` has to come first.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, holdBack, picture, visit, type Visit } from './browser'

const control = (page: Page, command: object) => page.request.post('/sandbox/control', { data: command })
const order = (page: Page) => page.getByTestId('order')
/**
 * Gives the product ids in the order they are stored. It needs a stored cart and throws without
 * one.
 */
const basket = (page: Page): Promise<string[]> =>
  page.evaluate(() =>
    JSON.parse(localStorage.getItem('persistedState')!).cart.persistedData.newCartData.productSelections.map(
      ({ productId }: { productId: string }) => productId,
    ),
  )

it.each<[number, NonNullable<Visit['size']>]>([
  [6, 'phone'],
  [6, 'desktop'],
  [100, 'phone'],
  [100, 'desktop'],
])('shows a newcomer of brand %i on a %s the way to a meal without scrolling', async (tenantId, size) => {
  const page = await visit({ size })
  // Promotions that load late must not delay the order button.
  await control(page, { faults: [{ path: '/api/target-groups', delay: 20_000 }] })
  await page.goto(`/?tenantId=${tenantId}`)
  await order(page).waitFor()
  const box = (await order(page).boundingBox())!
  // The box is measured from the top of the viewport, so its lower edge must lie within the
  // height: a button at 700 that is 60 high needs at least 760.
  expect(box.y + box.height).toBeLessThanOrEqual(page.viewportSize()!.height)
  await picture(page, `home-${tenantId}-${size}`)
  await order(page).click()
  await page.waitForURL('**/shop-selection')
  expectNoPageErrors()
})

it.each([6, 100])('has the shops of brand %i before the tap that leads to them', async (tenantId) => {
  const page = await visit()
  // The question mark has to follow the name directly, so `/shops?tenantId=6` counts, but the
  // address of the page `/shop-selection` does not.
  const isAboutShops = (address: string) => /\/(shops|pickup-date-time-rules)\?/.test(address)
  // The waits begin before the page is opened and are awaited afterwards; otherwise a quick answer
  // could slip by.
  const answers = Promise.all(
    ['/shops', '/pickup-date-time-rules'].map((path) =>
      page.waitForResponse((answer) => new URL(answer.url()).pathname.endsWith(path)),
    ),
  )
  await page.goto(`/?tenantId=${tenantId}`)
  await answers
  const questions: string[] = []
  // Listening starts once both answers are in, so the list holds just what is asked because of the
  // tap. It must stay empty.
  page.on('request', (request) => isAboutShops(request.url()) && questions.push(request.url()))
  await order(page).click()
  await page.locator('.shop').first().waitFor()
  expect(questions).toEqual([])
})

/** Opens the front page once more, and taps before the application has come. */
async function orderEarly(page: Page) {
  const letThrough = await holdBack(page, '**/assets/*.js')
  // With its scripts held back the page may not finish loading, so waiting for more than the first
  // response could block here.
  await page.goto('/', { waitUntil: 'commit' })
  await page.getByRole('link', { name: 'Bestil' }).click()
  letThrough()
}

it.each([100, 6])(
  'takes the order of brand %i while its application is still on the way, and tells what is urgent',
  async (tenantId) => {
    const page = await visit()
    await page.goto(`/?tenantId=${tenantId}`)
    await order(page).waitFor()
    // The message is set after the first visit, so the second one has to fetch it and cannot show
    // what it knew before.
    await control(page, { tenantSettings: { alertMessages: [{ message: 'Vi har travlt i aften' }] } })
    await orderEarly(page)
    await page.locator('.shop').first().waitFor()
    expect(await page.getByRole('alert').allInnerTexts()).toEqual(['Vi har travlt i aften'])
    await picture(page, `home-${tenantId}-early`)
    // The visit to the front page must be reported even though the customer left it before the
    // application ran.
    expect(await page.evaluate(() => window.dataLayer)).toContainEqual(
      expect.objectContaining({ event: 'Landing page' }),
    )
    await page.goBack()
    await order(page).waitFor()
    expectNoPageErrors()
  },
)

it('ends reordering and shows the popup before an early tap leads on', async () => {
  const page = await visit()
  await page.goto('/?tenantId=100')
  await order(page).waitFor()
  const promoPopups = [{ channels: ['mobileBrowser'], isActive: true, title: 'Hent vores app' }]
  await control(page, { tenantSettings: { promoPopups } })
  // Runs before the page's own scripts in each document loaded from now on, so the reorder is
  // already stored when the early tap comes.
  await page.addInitScript(() => {
    const cart = { persistedData: { isReorder: true } }
    localStorage.setItem('persistedState', JSON.stringify({ cart }))
  })
  await orderEarly(page)
  await page.getByRole('dialog', { name: 'Hent vores app' }).getByRole('button').click()
  await page.waitForURL('**/shop-selection')
  // Waits for the stored text to change, since the state may be written after the page has
  // switched.
  await page.waitForFunction(() => localStorage.getItem('persistedState')!.includes('"isReorder":false'))
})

it('lets a burger customer log in and turn a full card into one gift', async () => {
  const page = await visit()
  await page.goto('/?tenantId=6')
  const promise = await page.getByText(/^Log ind, og saml stjerner/).innerText()
  await page.getByPlaceholder('Indtast e-mail').fill('pia@example.com')
  await page.getByRole('button', { name: 'Fortsæt' }).click()
  await page.getByTestId('customer-punch').click()
  const card = await page.getByRole('heading', { name: /^Du har samlet/ }).innerText()
  // The number of stars promised before the login must be the one on the card: "10 stjerner" in
  // the heading has to occur in the promise.
  expect(promise).toContain(/\d+ stjerner/.exec(card)![0])

  // Just the first attempt fails. It must leave the basket empty, and after a reload the second
  // must succeed.
  await control(page, { faults: [{ method: 'PATCH', path: '/api/user-punch-cards', status: 500, times: 1 }] })
  const redeem = page.getByRole('button', { name: 'Indløs burger' })
  await redeem.click()
  await page.getByText('Der opstod en uventet fejl').waitFor()
  expect(await basket(page)).toEqual([])
  await page.reload()

  await redeem.click()
  await page.getByRole('heading', { name: 'Gratis burger indløst' }).waitFor()
  await page.getByRole('button', { name: 'Tilføj mere til ordre' }).click()
  // The reload shows that the gift was stored and that the card still counts as redeemed, with one
  // burger in the basket and not two.
  await page.reload()
  await page.getByRole('button', { name: 'Burger indløst' }).waitFor()
  expect(await basket(page)).toEqual(['gift-burger'])
})

it('signs a new customer up, and greets them by name', async () => {
  const page = await visit()
  await page.goto('/?tenantId=100')
  await page.getByRole('button', { name: 'Log ind' }).click()
  await page.getByLabel('E-mail').fill('ny.kunde@example.com')
  await page.getByLabel('E-mail').press('Enter')
  await page.getByLabel('Fornavn').fill('Ingrid')
  await page.getByLabel('Efternavn').fill('Holm')
  await page.getByLabel('Telefon').fill('12345678')
  // A complete field moves the focus to the next one.
  await page.getByLabel('Dag').click()
  // No day or month of two digits starts with 4 or 5, so "4" completes the day and "5" the month.
  // That leaves "1990" for the year.
  await page.keyboard.type('451990')
  await page.getByRole('checkbox', { name: /^Jeg accepterer/ }).check()
  await page.getByRole('button', { name: 'Næste' }).click()
  await page.getByTestId('continue').click()
  await page.getByRole('button', { name: 'Ingrid' }).waitFor()
  // The brand came in with the address and must be gone from it by now.
  expect(new URL(page.url()).search).toBe('')
  expectNoPageErrors()
})

it.each([
  [100, '/content'],
  [6, '/api/v2/localization'],
])(
  'shows newcomers of brand %i no button without a word, however long its texts take',
  async (tenantId, path) => {
    const page = await visit()
    // The two brands take their texts from different paths. With that path held up for 30 seconds,
    // the button must already have its word.
    await control(page, { faults: [{ path, delay: 30_000 }] })
    await page.goto(`/?tenantId=${tenantId}`)
    await order(page).waitFor()
    expect(await order(page).innerText()).toBe('Bestil')
  },
)
