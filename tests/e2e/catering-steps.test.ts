/*
 * Takes baskets through three numbered steps, contact, time of pickup and confirmation, and checks
 * both what the host sees and which orders the sandbox received. `start` fills the basket, `goOn`
 * moves to a step and waits for its address, and `walkToLastStep` joins these into the whole way,
 * so each step can count on the one before being complete. The tests then disturb that way with
 * missing entries, a cancelled payment, an expired voucher, a full kitchen and a refused dish.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, picture, type Visit } from './browser'
import {
  agree,
  brunch,
  button,
  closeNotice,
  control,
  expectOneOrder,
  fillBasket,
  hosts,
  lamb,
  patient,
  payAtPickup,
  payByCard,
  roast,
  total,
} from './cateringRoad'
import { expectPayment, sentOrders } from './orders'

/* The catering brands' checkout in steps, which is used while `newCheckoutFlow` is off. */

const start = (host: typeof roast, size?: Visit['size']) =>
  fillBasket({ ...host, size, settings: { toggles: { newCheckoutFlow: false } } })

const payNow = (page: Page) => button(page, /^Betal nu/)
const atStep = (page: Page, step: number) => page.waitForURL(`**/checkout/step/${step}`, patient)
/**
 * `step` is the one to arrive at, not the one being left.
 */
async function goOn(page: Page, step: number) {
  // The calendar has a next month, too.
  await button(page, /^Næste(?! måned)/).click()
  await atStep(page, step)
}

async function fillContact(page: Page) {
  const email = 'ida@sandbox.example'
  const fields = { 'For- og efternavn': 'Ida Marie Holm', 'E-mail': email, Mobilnummer: '20304050' }
  for (const [label, value] of Object.entries(fields))
    await page.getByLabel(label, { exact: true }).fill(value)
  const repeated = page.getByLabel('Gentag email')
  // Not each form asks for the address twice. `isVisible` doesn't wait, but by now the other
  // fields of the same form have been filled, so it is there if it is coming.
  if (await repeated.isVisible()) await repeated.fill(email)
}
async function walkToLastStep(page: Page) {
  await goOn(page, 1)
  await fillContact(page)
  await goOn(page, 2)
  await page.getByText('12:00', { exact: true }).click(patient)
  await goOn(page, 3)
  // The address changes before the content has to be there, so the total is awaited as the sign
  // that the last step can be used.
  await page.getByTestId('total').waitFor(patient)
}

async function thanked(page: Page): Promise<string> {
  await page.getByRole('heading', { name: 'Tak for din bestilling' }).waitFor(patient)
  return page.getByTestId('order-number').innerText()
}

it.each(hosts)('leads a host on a %s, who pays by %s, step by step (%#)', async (size, way, host, sum) => {
  const name = `steps-${host.tenantId}-${size}`
  const page = await start(host, size)
  expect(await total(page)).toBe(sum)
  await page.getByText('Kan tidligst bestilles til').waitFor(patient)
  expect(await page.getByText('udleveres maden kold').count()).toBe(1)
  // Only tenant 3 promises a heating guide with the food; for the others the text must be missing
  // altogether.
  expect(await page.getByText('den vedlagte varmevejledning').count()).toBe(host.tenantId === 3 ? 1 : 0)
  await picture(page, `${name}-basket`)
  await walkToLastStep(page)
  expect(await total(page)).toBe(sum)
  await page.getByText(host.shop, { exact: true }).waitFor()
  await agree(page)
  await picture(page, `${name}-confirm`)

  // Five clicks in one go, inside the page, leave no pause in which an answer from the server
  // could come between them. `expectOneOrder` checks at the end that they made a single order.
  await (way === 'card' ? payNow : payAtPickup)(page).evaluate((element) => {
    for (let tap = 0; tap < 5; tap += 1) (element as HTMLElement).click()
  })
  if (way === 'card') await payByCard(page, host.shop, sum)
  expect(await thanked(page)).toMatch(/^[A-Z]{2}\d{7}$/)
  await picture(page, `${name}-sent`)

  // A finished order can't be sent again.
  await page.goBack()
  await page.goto('/checkout')
  await page.getByText('Kurven er tom').waitFor(patient)
  await expectOneOrder(page, host, way === 'card')
  expectNoPageErrors()
})

/** Also on the smallest phones, where a month hardly fits. */
async function daysStandBelowTheirNames(page: Page) {
  const usual = page.viewportSize()!
  await page.setViewportSize({ width: 320, height: 568 })
  await button(page, /^Hvilken dag/).click()
  // Gives the left edge of each cell, row by row. The first row holds the names of the days, and
  // the others must stand at the same edges, which fails when a narrow screen squeezes one row
  // differently.
  const columns = await page
    .getByRole('grid')
    .evaluate((month) =>
      [...month.children].map((week) =>
        [...week.children].map((day) => Math.round(day.getBoundingClientRect().left)),
      ),
    )
  for (const week of columns) expect(columns[0]).toEqual(week)
  // Pressing the chosen day doesn't clear it.
  await page.locator('[role=gridcell][class*=selected] button').click()
  await page.getByText('12:00', { exact: true }).waitFor(patient)
  // The caller goes on with its own size of screen.
  await page.setViewportSize(usual)
}

it('leads to whatever is missing, and opens what the customer agrees to', async () => {
  const page = await start(roast)
  await goOn(page, 1)
  const next = button(page, /^Næste/)
  // Waits until the element that has the focus is also the one with this label, so it shows where
  // a refused press has led the customer.
  const focused = (name: string) => page.locator(':focus').and(page.getByLabel(name)).waitFor(patient)
  await page.getByLabel('For- og efternavn').fill('Ida')
  // Mail and telephone are both missing, and the focus must go to the first of them.
  await next.click()
  await page.getByText('Påkrævet').first().waitFor()
  await focused('E-mail')
  await fillContact(page)
  await goOn(page, 2)
  await page.getByText('12:00', { exact: true }).waitFor(patient)
  await daysStandBelowTheirNames(page)
  await next.click()
  // The day is chosen but no time is, so the focus lands among the times.
  await focused('09:00')
  await page.getByText('12:00', { exact: true }).click()
  await goOn(page, 3)

  await payAtPickup(page).click(patient)
  await focused('Jeg accepterer')
  await button(page, 'handelsbetingelser').click()
  await page
    .getByRole('dialog')
    .getByRole('heading', { name: /^Handelsbetingelser/ })
    .waitFor(patient)
  await picture(page, 'steps-terms')
  await button(page, 'Accepter').click()
  await button(page, 'privatlivspolitikken').click()
  await page.getByRole('dialog').getByRole('heading', { name: /GDPR/ }).waitFor(patient)
  await page.keyboard.press('Escape')
  await payAtPickup(page).click()
  // Accepter in the terms has ticked the first box, as the focus now passes it by. Closing the
  // privacy policy with Escape agrees to nothing, so the second box is still open.
  await focused('Jeg giver samtykke')
  // None of the presses above may have sent an order while something was missing.
  expect(await sentOrders(page)).toEqual([])
})

it.each([
  ['voucher', 'TEN', '1416,80', { redeemedVouchers: ['voucher-ten'] }, {}],
  ["employee's card", '2931 0000 00001', '1349,20', {}, { employeeDiscountNumber: '2931000000001' }],
])('keeps wishes, deposit and %s through back, reload and a broken payment', async (...rows) => {
  const [, code, sum, ofOrder, ofCustomer] = rows
  const page = await start(lamb)
  await page.getByRole('checkbox').check()
  await page.getByLabel('Tilføj kommentar').fill('Ingen nødder')
  await walkToLastStep(page)
  await page.getByText('Har du en kampagnekode?').click()
  // The card's number is typed with spaces, but the order must carry it without them.
  await page.getByLabel('Kampagnekode').fill(code)
  await page.getByLabel('Kampagnekode').press('Enter')
  // 1352 less a tenth, or less 15 of 100, and 200 for the boxes.
  await expect.poll(() => total(page)).toBe(sum)

  await button(page, 'Tilbage').click()
  await atStep(page, 2)
  await page.goBack()
  await page.getByRole('heading', { name: 'Dine informationer' }).waitFor()
  await page.goForward()
  await atStep(page, 1)
  await goOn(page, 2)
  await goOn(page, 3)
  await page.reload()
  await expect.poll(() => total(page), patient).toBe(sum)
  await agree(page)
  await payNow(page).click()
  await page.getByTestId('cancel').click(patient)
  await atStep(page, 3)
  await expect.poll(() => total(page), patient).toBe(sum)
  // Agreed to again, as after the reload, because a new attempt at paying starts here.
  await agree(page)
  await payNow(page).click()
  await page.getByTestId('pay').waitFor(patient)
  // The payment page writes a point after the thousands, so 1416,80 becomes 1.416,80.
  await expectPayment(page, { amount: sum.replace(/^1/, '1.'), shop: lamb.shop })
  // The customer pays, and closes the page before it returns.
  await page.request.post(page.url(), { form: { action: 'pay' }, maxRedirects: 0 })
  await page.goto('/checkout/step/3')
  await thanked(page)
  const body = {
    ...ofOrder,
    specialNotes: 'Ingen nødder',
    customerDetails: { name: 'Ida Marie Holm', ...ofCustomer },
    orderOptions: { mustBeHeated: true },
  }
  // The first attempt creates the order and the second changes that same one. Further fields in a
  // request are ignored, but a third request would fail the comparison.
  expect(await sentOrders(page)).toMatchObject([
    { method: 'POST', body },
    { method: 'PATCH', body },
  ])
})

it('lets a shop decide how it is paid, and proposes another day when the kitchen has no room left', async () => {
  const page = await start(brunch)
  await walkToLastStep(page)
  const paymentOptions = { shopPaymentOptionBypass: true, postpaidOrdersEnabled: true }
  const ofShop = { path: '/api/shop-options/*', body: { paymentOptions } }
  await control(page, { faults: [ofShop] })
  // The shop's options are asked for again only when the page loads anew.
  await page.reload({ waitUntil: 'networkidle' })
  await agree(page)
  await button(page, 'Bestil').waitFor()
  // Counted after Bestil has appeared, since `count` would also find nothing on a page that isn't
  // ready.
  expect(await button(page, /^Betal/).count()).toBe(0)

  await page.getByText('Har du en kampagnekode?').click()
  await page.getByLabel('Kampagnekode').fill('TEN')
  await page.getByLabel('Kampagnekode').press('Enter')
  await page.getByText('Rabatkode TEN').waitFor()
  const hasExpired = {
    method: 'POST',
    path: '/api/orders',
    status: 400,
    body: { message: 'expired-voucher' },
  }
  // The list is given in full each time, with `ofShop` in it, so the shop's way of paying stays in
  // force while other answers come and go.
  await control(page, { faults: [ofShop, hasExpired] })
  await button(page, 'Bestil').click()
  await page.getByText('Værdikoden er udløbet!').waitFor(patient)
  await page.keyboard.press('Escape')
  await page.getByText('Rabatkode TEN').waitFor({ state: 'detached' })
  // With the expired voucher gone, the full price is back and the host may order without it.
  expect(await total(page)).toBe('1190,-')

  const full = { errorCode: 'OrderCapacityLimitReachedError', message: 'full' }
  const isFull = { method: 'POST', path: '/api/orders', status: 400, body: full }
  // The order is refused for lack of room, and no times are offered either, so the host has to
  // choose anew.
  await control(page, { faults: [ofShop, isFull, { path: '/api/available-pickup-time', body: [] }] })
  await button(page, 'Bestil').click()
  await closeNotice(page, 'ikke mulighed for at modtage din ordre')
  await button(page, 'Vælg: Afhentning').waitFor(patient)
  // Times must be on offer again before the button leads back to the second step, or 12:00 could
  // not be picked there.
  await control(page, { faults: [ofShop] })
  await button(page, 'Vælg: Afhentning').click()
  await atStep(page, 2)
  await page.getByText('12:00', { exact: true }).click(patient)
  await picture(page, 'steps-other-day')
  await goOn(page, 3)
  await agree(page)
  await button(page, 'Bestil').click()
  await thanked(page)
})

it('says why the basket is empty when the only dish was refused', async () => {
  const page = await start(brunch)
  await walkToLastStep(page)
  await agree(page)
  // The refusal has to name a dish that is really in the basket, so its id is taken from the
  // stored cart.
  const productId = await page.evaluate(
    () =>
      JSON.parse(localStorage.persistedState).cart.persistedData.newCartData.productSelections[0].productId,
  )
  const body = { errorCode: 'ProductIsUndefinedError', data: { productId } }
  await control(page, { faults: [{ method: 'POST', path: '/api/orders', status: 400, body }] })
  await payAtPickup(page).click()
  await page.waitForURL('**/checkout', patient)
  // The notice still names the dish, although it has been taken out and the basket is empty.
  await closeNotice(page, 'Weekendbrunch: ')
  await page.getByText('Kurven er tom').waitFor()
})
