/*
 * Places a paid order as a customer whose browser blocks all cookies, once for each of four kinds
 * of shop. A table pairs every shop with its host and with the function that leads to the payment
 * page. The common part then notes the order number there, pays, and expects the same number on
 * the page that follows. The clocks are fixed inside the walks, before the shop is opened.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, origin, picture, visit } from './browser'
import * as catering from './cateringRoad'
import { aarhus, control, noon, walkToPayment } from './orderRoad'
import { sentOrders } from './orders'

async function orderCatering(page: Page) {
  await page.clock.install({ time: catering.noon })
  await control(page, { clock: catering.noon })
  await page.goto('/')
  // The dish is found by its link, and the walk goes on from the dish's own page.
  await page.locator(`a[href*="${catering.roast.dish}"]`).first().click()
  await catering.takeDish(page, catering.roast)
  await catering.completeOrder(page)
  await catering.payNow(page).click()
}

async function orderDemo(page: Page) {
  // A locator is looked up anew at each use, so this one finds the button of whichever step is
  // showing.
  const next = page.getByRole('button', { name: /^Next/ })
  await control(page, { clock: noon })
  await page.clock.install({ time: noon })
  await page.goto('/?tenantId=1')
  await page.getByTestId('order').click()
  await page.getByRole('button', { name: /Harbour/ }).click()
  await page.getByRole('button', { name: 'Collect in restaurant' }).click()
  await next.click()
  await page.locator('[data-product="club"]').first().getByRole('button', { name: /^Add/ }).click()
  await page.getByTestId('goToBasket').click()
  await next.click()
  await page.getByRole('textbox', { name: /^Name/ }).fill('Ida Marie Holm')
  await page.getByRole('textbox', { name: /^Email/ }).fill('ida@sandbox.example')
  await page.getByRole('textbox', { name: /^Phone/ }).fill('12345678')
  await next.click()
  await page.getByRole('checkbox').check()
  await next.click()
}

it.each([
  ['the restaurant chain', 'corvane.localhost', (page: Page) => walkToPayment(page, 100)],
  ['the burger chain', 'app.zeffan-burgers.localhost', (page: Page) => walkToPayment(page, 6)],
  ['a catering brand', 'tolvik.localhost', orderCatering],
  ['the demo', 'localhost', orderDemo],
])('takes orders for %s from customers who block all cookies, and tells their number', async (...road) => {
  const [brand, host, order] = road
  // The payment leads back to a page that remembers nothing: the host alone tells whose shop it is.
  const at = origin.replace('localhost', host)
  const page = await visit({ blocksCookies: true, position: aarhus, at })
  await order(page)
  await page.getByTestId('pay').waitFor()
  // Read before paying, because the click leaves this page. "Order AB12" gives "AB12".
  const orderNumber = (await page.getByText(/^Order /).innerText()).replace('Order ', '')
  await page.getByTestId('pay').click()
  // Waits for any page outside the payment, as the shops may return to different addresses.
  await page.waitForURL((url) => !url.pathname.startsWith('/payment-page'))
  await page.getByText(orderNumber).first().waitFor()
  await picture(page, `blocked-cookies-${brand.replaceAll(' ', '-')}`)
  // Exactly one order, so coming back from the payment has not sent it a second time.
  expect(await sentOrders(page)).toHaveLength(1)
  expectNoPageErrors()
})
