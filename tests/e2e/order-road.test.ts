/*
 * Walks customers from the front page through payment to their order number, and checks the result
 * against the orders and payments that the sandbox has recorded. Shared helpers take the page to
 * the last step or to the payment page; the tests then pay, decline, go back, lose the connection
 * or open a second tab. The browser and the sandbox keep separate clocks, so a test that waits for
 * the till has to move both. What matters throughout is that one purchase leaves one order, and
 * that a paid order can be found again.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, origin, picture, visit } from './browser'
import {
  aarhus,
  control,
  fillIn,
  followedOrder,
  noon,
  sendOrder,
  ticket,
  walkToLastStep,
  walkToPayment,
} from './orderRoad'
import { expectPayment, sentOrders } from './orders'

/**
 * The sandbox's filter also lets longer paths through: asking for `/api/payments` returns the
 * requests to `/api/payments/save`.
 */
const savedPayments = async (page: Page): Promise<unknown[]> =>
  (await page.request.get(`${origin}/sandbox/requests?path=/api/payments&method=POST`)).json()

/** The till takes some seconds to give an order its number. */
async function waitForTill(page: Page) {
  // Two clocks have to move: the sandbox's, so that the till has given its number, and then the
  // browser's, so that the page's timers run and fetch it. The page's clock must be installed
  // beforehand.
  await control(page, { advance: 10 })
  await page.clock.fastForward(6000)
  return page.locator('.ticket__number').innerText()
}

it.each([
  [100, '32,00', { customerDetails: { name: 'Ida Marie Holm', telephone: '20 30 40 50' } }],
  [6, '30,00', { customerDetails: { email: 'ida@sandbox.example' }, integrationType: 'hosted' }],
])('leads a customer of tenant %s from the front page to an order number', async (tenantId, amount, own) => {
  const page = await visit({ position: aarhus })
  await walkToPayment(page, tenantId)
  await expectPayment(page, { amount, shop: `${tenantId === 6 ? 'Zeffan' : 'Corvane'} Aarhus` })
  await page.getByTestId('pay').click()
  const orderNumber = await followedOrder(page)
  // Tenant 100 shows a number from the till. For tenant 6 it is the end of the order number:
  // 'XX0000666' would give '0666'.
  const number = tenantId === 100 ? await waitForTill(page) : orderNumber.slice(-4)
  await ticket(page).getByText(number, { exact: true }).waitFor()
  await ticket(page)
    .getByText(/^\d+ min$/)
    .waitFor()
  await page
    .getByText(/^(Pommes frites|Fritter)$/)
    .first()
    .waitFor()
  await picture(page, `order-${tenantId}`)
  expect(await page.title()).toContain('Tak for din bestilling')

  // Everything after the first order lands in `more`, which must be empty: one walk makes one
  // order.
  const [order, ...more] = await sentOrders(page)
  expect(more).toEqual([])
  expect(order).toMatchObject({
    method: 'POST',
    status: 200,
    body: {
      tenantId,
      pickupDate: '2030-06-03',
      pickupTime: expect.stringMatching(/^12:\d\d/),
      productSelections: [{ productId: 'fries', quantity: 1 }],
      orderOptions: { deliveryChoice: 2 },
      isPrepaid: true,
      prepaidUrlAccept: `${origin}/payment/accept`,
      prepaidUrlCancel: `${origin}/payment/cancel`,
      channel: 'mobileBrowser',
      ...own,
    },
  })
  // `toMatchObject` ignores further fields in an object but not further entries in an array, so
  // exactly one payment may have been saved.
  expect(await savedPayments(page)).toMatchObject([
    {
      method: 'POST',
      path: '/api/payments/save',
      body: { data: { order: { reference: expect.any(String) }, authorization: expect.any(String) } },
    },
  ])

  await page.getByRole('button', { name: 'Se kvittering' }).click()
  const receipt = page.locator('#receipt-order-element')
  await receipt.getByText('Betalt i alt').waitFor()
  expect(amount).toContain(await receipt.locator('.receipt__row--total .price').innerText())

  // Going back opens the payment page, where the order can't be paid again.
  await page.goBack()
  await page.getByTestId('cancel').click()
  expect(await followedOrder(page)).toBe(orderNumber)
  // Neither going back nor cancelling the old payment page may save the payment a second time.
  expect(await savedPayments(page)).toHaveLength(1)
  expectNoPageErrors()
})

it('asks at the payment what the deal of the day has promised', async () => {
  const page = await visit({ position: aarhus })
  async function takeDeal() {
    await page
      .locator('[data-product="zeffan"]')
      .first()
      .getByRole('button', { name: /^(Tilføj|\+)/ })
      .click()
    // The basket must show the deal's price before the walk goes on. Otherwise the order could be
    // sent without the burger.
    await page.getByTestId('goToBasket').filter({ hasText: '85' }).waitFor()
  }
  // `look` is called with the name of a screen on the way. The deal is taken on the menu only; for
  // other screens the callback does nothing.
  await walkToLastStep(page, 6, { look: async (screen) => screen === 'menu' && takeDeal() })
  await sendOrder(page)
  // Fries 30, and Monday's burger for 55 in place of 75.
  await expectPayment(page, { amount: '85,00', shop: 'Zeffan Aarhus' })
})

it('keeps the basket until it is paid, and then never loses the order', async () => {
  const page = await visit({ position: aarhus })
  await walkToPayment(page, 100)
  await page.getByTestId('decline').click()
  await page.getByRole('alert').waitFor()
  // Cancelling after a declined card has to lead back to the checkout, with the basket still
  // filled.
  await page.getByTestId('cancel').click()
  await page.waitForURL('**/checkout')
  const next = page.getByRole('button', { name: /^Næste/ })

  // Made-up addresses
  for (const address of ['zero?orderNumber=XX0000666', 'accept?paymentid=1&orderId=2', 'accept', 'free']) {
    // None of these may pass for a paid order. Each must end at a button to go on or to try again.
    await page.goto(`/payment/${address}`)
    await page.getByRole('button', { name: /^(Næste|Prøv igen)/ }).waitFor()
  }
  await page.goto('/checkout')
  // The checkout was loaded anew, so the customer's details are filled in again before the terms
  // are accepted.
  await fillIn(page)
  await page.getByRole('checkbox', { name: /handelsbetingelser/i }).check()
  await next.click()
  await page.getByTestId('pay').waitFor()

  // The customer pays, closes the page before it returns, and later opens the front page.
  await page.request.post(page.url(), { form: { action: 'pay' }, maxRedirects: 0 })
  // The new tab shares the stored state of the old one, so it can still know of the order.
  const again = await page.context().newPage()
  await page.close()
  await again.clock.install({ time: noon })
  await again.goto('/')
  const orderNumber = await followedOrder(again)
  const orders = await sentOrders(again)
  // The second pass through the checkout must change the order that exists (PATCH) rather than
  // make another one.
  expect(orders.map(({ method }) => method)).toEqual(['POST', 'PATCH'])

  // The number must appear even after a lost connection, a locked phone and a restart.
  await again.context().setOffline(true)
  // Twenty seconds of the browser's time pass without a connection, so timers that run out in
  // between can't reach the server.
  await again.clock.fastForward(20_000)
  await again.context().setOffline(false)
  const number = await waitForTill(again)
  expect(number).toMatch(/^\d+$/)
  await again.goto('/category/1')
  expect(await followedOrder(again)).toBe(orderNumber)
  // The till's number must be the same after the restart, not a newly given one.
  expect(await waitForTill(again)).toBe(number)
  await again.getByText('Afhent i restaurant').first().waitFor()
  expectNoPageErrors()
})

it('asks again when nobody can confirm the payment, without charging twice', async () => {
  const page = await visit({ position: aarhus })
  await walkToPayment(page, 6)
  // Both ways to learn of the payment are cut: saving it, and asking for the order.
  await control(page, {
    faults: [
      { path: '/api/payments', offline: true },
      { method: 'GET', path: '/api/orders', offline: true },
    ],
  })
  await page.getByTestId('pay').click()
  const retry = page.getByRole('button', { name: 'Prøv igen' })
  await retry.waitFor()
  await picture(page, 'payment-not-confirmed')
  // The question must survive a reload, since the customer may do just that when a payment seems
  // stuck.
  await page.reload()
  await retry.waitFor()
  await control(page, { faults: [] })
  await retry.click()
  await followedOrder(page)
  // Trying again must finish the order that was sent, so there is still only one.
  expect(await sentOrders(page)).toHaveLength(1)
})

it('tells every open tab of a paid order, and of its end', async () => {
  const page = await visit({ position: aarhus })
  await walkToPayment(page, 100)
  const other = await page.context().newPage()
  // The new tab gets the same noon as the first, so both agree on which times can be ordered.
  await other.clock.install({ time: noon })
  await other.goto('/category/1')
  const add = other.getByRole('button', { name: /^Tilføj/ }).first()
  await add.click()
  // Wait until the other tab has stored the order. A real customer needs longer to pay.
  await other.waitForFunction(
    () =>
      JSON.parse(localStorage.getItem('persistedState') ?? '{}').cart.persistedData.newCartData
        .productSelections.length === 2,
  )

  await page.getByTestId('pay').click()
  const orderNumber = await followedOrder(page)
  // The dish that was added in the other tab is still in the basket.
  const basket = other.getByTestId('goToBasket')
  // Two dishes were stored and one of them is paid, so one is left.
  await expect.poll(() => basket.innerText()).toContain('1')
  await basket.click()
  // While an order is being followed, the basket's button leads to that order, in the other tab
  // too.
  expect(await followedOrder(other)).toBe(orderNumber)
  await page.reload()
  expect(await followedOrder(page)).toBe(orderNumber)

  await other.getByRole('button', { name: 'Luk' }).click()
  await other.getByRole('button', { name: 'Ja' }).click()
  // The order was closed in the other tab, and this one must leave it without a click of its own.
  await page.waitForURL(`${origin}/`)
  await page.goto('/checkout')
  await page.getByRole('heading', { name: 'Din bestilling' }).waitFor()
  // Only the dish from the other tab is still to be paid, at 109,00. The paid one must not return
  // to the basket.
  await page.getByRole('button', { name: /^Betal\D+109,00/ }).waitFor()
  expect(await sentOrders(page)).toHaveLength(1)
  expectNoPageErrors()
})

it('keeps no burger customer from paying while the pickup rules are silent', async () => {
  const page = await visit({ position: aarhus })
  await walkToLastStep(page, 6, {
    async look(screen) {
      // The rules are held for two minutes from the menu on. The reload at the basket then drops
      // any that were already loaded, so the page has to go on without them.
      if (screen === 'menu')
        await control(page, { faults: [{ path: '/api/v2/pickup-date-time-rules', delay: 120_000 }] })
      if (screen === 'basket') await page.reload()
    },
  })
  await sendOrder(page)
  await page.getByTestId('pay').waitFor()
})
