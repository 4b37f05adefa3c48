/*
 * Runs the checkout in a browser against the sandbox, from a filled basket to the payment page,
 * and compares what the customer sees with the orders that sentOrders() reports. The tests share
 * one path: fillBasket() sets the clocks and fills the basket, toCheckout() opens the form,
 * fillIn() completes it and next() finds the button that sends it. Around that path they try
 * repeated taps, a cancelled payment, lost connections, refused orders and times that run out. The
 * sandbox and the browser start from the same moment, because the expected pickup times follow
 * from it.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, goOffline, origin, picture, visit } from './browser'
import { expectPayment, sentOrders } from './orders'

/**
 * Three minutes past twelve, so the first time on offer is 12:15, which the first test expects in
 * the order.
 */
const noon = '2030-06-03T12:03:00+02:00'

const control = (page: Page, command: object) =>
  page.request.post(`${origin}/sandbox/control`, { data: command })

/** Chooses the first shop and puts one dish into the basket. */
async function fillBasket(page: Page, tenantId: number, shop: string) {
  // The offers before the checkout have their own test.
  await control(page, { clock: noon, toggles: { crossSellRules: false } })
  // The clock is installed before the first page loads, so that the scripts of the page read this
  // time from their start.
  await page.clock.install({ time: new Date(noon) })
  await page.goto(`/?tenantId=${tenantId}`)
  // The next address names no tenant, so the app has to finish starting with this one first.
  await page.waitForFunction(() => window.APP_INITIALIZED)
  await page.goto('/shop-selection')
  await page.getByText(shop).first().click()
  // Tenant 100 has one more question between shop and menu; the tests with tenant 6 go on without
  // it.
  if (tenantId === 100) {
    await page.getByText('Afhent i restaurant').click()
    await page.getByRole('button', { name: 'Næste' }).click()
  }
  await page
    .getByRole('button', { name: /^(Tilføj|\+)/ })
    .first()
    .click()
  await page.getByTestId('goToBasket').click()
}

const toCheckout = (page: Page) => page.locator('.main-action button').click()
/**
 * Gives the locator and does not click, unlike toCheckout(), because the tests press this button
 * in several ways.
 */
const next = (page: Page) => page.locator('[data-gtm-checkout-next-button]')
const atPayment = (page: Page) => page.waitForURL(/payment-page/)
const pickupTime = (page: Page) => page.locator('select')
const terms = (page: Page) => page.getByRole('checkbox', { name: /^Jeg accepterer/ })

async function fillIn(page: Page) {
  await page.getByLabel('Navn').fill('Anna Maria Jensen')
  await page.getByLabel('E-mail').fill('anna@sandbox.example')
  await page.getByLabel('Telefon').fill('12345678')
  await terms(page).check()
}

it('makes one order of five quick taps, and changes it when the customer comes back', async () => {
  const page = await visit()
  await fillBasket(page, 100, 'København')
  await toCheckout(page)
  await fillIn(page)
  await picture(page, 'checkout-single-page')
  // All five clicks happen in one go inside the page, so no answer from the server can come
  // between them. Five clicks from Playwright would each wait for the button to be ready.
  await next(page).evaluate((button: HTMLElement) => {
    for (let taps = 0; taps < 5; taps += 1) button.click()
  })
  await atPayment(page)
  // A menu costs what its parts cost: the burger 69, fries 22, cola 18.
  await expectPayment(page, { amount: '109,00', shop: 'Corvane København' })
  // With arrays, toMatchObject() compares the length too, so a second order would fail here. The
  // phone number was typed without spaces and is expected in pairs.
  expect(await sentOrders(page)).toMatchObject([
    {
      method: 'POST',
      body: {
        pickupTime: '12:15',
        orderOptions: { deliveryChoice: 2 },
        customerDetails: {
          name: 'Anna Maria Jensen',
          email: 'anna@sandbox.example',
          telephone: '12 34 56 78',
        },
      },
    },
  ])

  // After cancelling the payment, everything is as before, and the same order is changed.
  await page.getByTestId('cancel').click()
  await page.waitForURL(/\/checkout/)
  // check() does nothing to a box that is ticked already, so this line works whether or not the
  // consent was kept.
  await terms(page).check()
  await next(page).click()
  await atPayment(page)
  expect((await sentOrders(page)).map(({ method }) => method)).toEqual(['POST', 'PATCH'])
  expectNoPageErrors()
})

it('leaves the cursor to customers who type as soon as they see a field', async () => {
  const page = await visit()
  await fillBasket(page, 100, 'København')
  await toCheckout(page)
  const field = (label: string) => page.getByLabel(label)
  // The test has not touched the field, so the page itself must have put the cursor there.
  await expect.poll(() => field('Navn').evaluate((input) => input === document.activeElement)).toBe(true)
  await page.reload()
  await field('E-mail').focus()
  // Twenty characters at 20 ms take about 0.4 seconds. If the page moved the cursor to the name
  // meanwhile, part of the address would end up there.
  await page.keyboard.type('anna@sandbox.example', { delay: 20 })
  expect([await field('Navn').inputValue(), await field('E-mail').inputValue()]).toEqual([
    '',
    'anna@sandbox.example',
  ])
})

it('says what went wrong, keeps what was typed, and goes on from there', async () => {
  const page = await visit()
  await fillBasket(page, 100, 'København')
  await toCheckout(page)
  await next(page).click()
  await page.getByText('Feltet er påkrævet').waitFor()
  await fillIn(page)

  // The first of two failures in a row: no connection, then a refusal by the server. The form is
  // not filled in again after either.
  await goOffline(page)
  await next(page).click()
  await page.getByRole('dialog').getByText('Ingen forbindelse').waitFor()
  await page.keyboard.press('Escape')
  await page.context().setOffline(false)

  const refusal = { errorCode: 'OrderPickupTimeInvalidError', message: 'no-room' }
  // The fault counts for one POST, so the later attempt in this test can reach the payment.
  await control(page, {
    faults: [{ method: 'POST', path: '/api/orders', status: 400, body: refusal, times: 1 }],
  })
  await next(page).click()
  await page.getByRole('dialog').getByText('Du kan ikke bestille på dette tidspunkt').waitFor()
  await page.keyboard.press('Escape')
  // The message comes with the answer, the next time once the other tabs know that the sending has ended.
  await expect.poll(() => pickupTime(page).inputValue()).toBe('12:20')
  expect(await page.getByLabel('Navn').inputValue()).toBe('Anna Maria Jensen')

  // A chosen time that has passed is not sent.
  await pickupTime(page).selectOption('12:30')
  // This is 20 minutes, from 12:03 to about 12:23. At 12:03 the first time was 12:15, twelve
  // minutes ahead; 12:30 is now too near, and 12:35 is the next.
  await page.clock.fastForward('20:00')
  await page.getByText('12:30 er ikke muligt længere').waitFor()
  await next(page).click()
  await atPayment(page)
  // The refused attempt may be in the list as well, so the last order is the one to look at.
  expect((await sentOrders(page)).at(-1)?.body.pickupTime).toBe('12:35')
  expectNoPageErrors()
})

it('names the dish that has sold out since the menu was opened, and goes on once it is changed', async () => {
  const page = await visit()
  await fillBasket(page, 100, 'København')
  await toCheckout(page)
  await fillIn(page)
  const refusal = { errorCode: 'OrderPickupDateInvalidErrorForBM100', message: 'sold-out' }
  const noCola = { dateFilter: '*-*-*', productFilter: ['menu-cola-regular'], isActive: true }
  // Set after the form is filled in, so the dish could still be ordered when it went into the
  // basket. The second fault has no limit on its times, unlike the first.
  await control(page, {
    faults: [
      { method: 'POST', path: '/api/orders', status: 400, body: refusal, times: 1 },
      { path: '/api/v2/pickup-date-time-rules', body: { data: [noCola] } },
    ],
  })
  await next(page).click()
  await page.getByText('Kan ikke bestilles lige nu: Classic burger menu (Cola).').waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('main').getByRole('button', { name: 'Gå til kurv' }).click()
  await page.getByRole('button', { name: /^Rediger/ }).click()
  await page.locator('[data-gtm-add-to-cart-configurable-item]').click()
  await toCheckout(page)
  await pickupTime(page).waitFor()
  expectNoPageErrors()
})

it('leads a burger customer by Enter, who holds it down, and back by the back button', async () => {
  const page = await visit()
  await fillBasket(page, 6, 'Nørrebro')
  await toCheckout(page)
  await page.getByLabel('E-mail').fill('anna@sandbox.example')
  await page.keyboard.press('Enter')
  await page.getByRole('button', { name: 'Tag med' }).click()
  await page.goBack()
  expect(await page.getByLabel('E-mail').inputValue()).toBe('anna@sandbox.example')
  await next(page).click()
  await terms(page).check()
  await picture(page, 'checkout-burgers')
  // Without a release in between, Playwright marks each further down() as a repeat: one press and
  // nine repeats, from which one order may come.
  for (let repeats = 0; repeats < 10; repeats += 1) await page.keyboard.down('Enter')
  await atPayment(page)
  await expectPayment(page, { amount: '110,00', shop: 'Zeffan Nørrebro' })
  expect(await sentOrders(page)).toHaveLength(1)

  await page.getByTestId('pay').click()
  await page.waitForURL(/pending-order/)
  expectNoPageErrors()
})
