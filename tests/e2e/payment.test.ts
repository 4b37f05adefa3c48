/*
 * Takes orders to payment and beyond while answers fail, come late or contradict what the client
 * believes, and while other tabs or browsers join in. Tests usually walk to a certain step with
 * the shared helpers, then set faults in the sandbox, then act on. The faults come after the walk
 * because the walk needs sound answers itself; an empty list ends them. The verdict comes from two
 * sides: what the page shows, and what sentOrders says the sandbox received. The page and the
 * sandbox have separate clocks, so a test that lets time pass may have to move both.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { shellScript } from '../../sandbox/fakeShell'
import { expectNoPageErrors, holdBack, picture, visit } from './browser'
import {
  aarhus,
  control,
  followedOrder,
  noon,
  openTab,
  sendOrder,
  ticket,
  walkToLastStep,
  walkToPayment,
} from './orderRoad'
import { sentOrders } from './orders'

/** The customer pays, and closes the page before it returns. */
async function payAndLeave(page: Page): Promise<string> {
  // The form is posted past the page, which stays on the payment page as if it never heard of the
  // result. With no redirects followed, the address that leads back to the client can be returned,
  // and a test may open it later or not at all.
  const paid = await page.request.post(page.url(), { form: { action: 'pay' }, maxRedirects: 0 })
  return paid.headers().location ?? ''
}

// Both answers leave the client ignorant: one has an error status, the other a body that isn't
// JSON. Each is tried with another chain.
it.each([
  ['fails', 100, { status: 500 }],
  ['is a page of a proxy', 6, { body: '<html>Please wait</html>' }],
])('opens no second payment while the answer about the first %s', async (_, tenantId, answer) => {
  const page = await visit({ position: aarhus })
  await walkToPayment(page, tenantId)
  // Without "times" the fault lasts until the empty list below, so asking again doesn't help the
  // client.
  await control(page, { faults: [{ method: 'GET', path: '/api/orders', ...answer }] })
  await payAndLeave(page)
  await page.goto('/checkout')
  await sendOrder(page)
  await page.getByRole('dialog').getByText('Vi kan ikke se, om din seneste betaling').waitFor()
  await picture(page, `may-be-paid-${tenantId}`)
  // Still one request: the second press sent neither a new order nor a change to the first.
  expect(await sentOrders(page)).toHaveLength(1)

  // The dialog has to go before the button can be pressed again. This time the question is
  // answered, and the same press leads to the paid order instead of a new one.
  await page.keyboard.press('Escape')
  await control(page, { faults: [] })
  await page.getByRole('button', { name: /^Næste/ }).click()
  await followedOrder(page)
  expect(await sentOrders(page)).toHaveLength(1)
})

it('follows an order that turns out to be paid when it is to be changed', async () => {
  const page = await visit({ position: aarhus })
  await walkToPayment(page, 100)
  // The payment page carries the order's id in its path. The made-up answer needs it to be about
  // this very order.
  const [, id] = /payment-page\/([^?]+)/.exec(page.url()) ?? []
  // The server doesn't know of the payment yet when the page starts and when the button is pressed.
  const late = { method: 'GET', path: '/api/orders', body: { id, extId: id, status: 'pending' }, times: 2 }
  await control(page, { faults: [late] })
  await payAndLeave(page)
  await page.goto('/checkout')
  await sendOrder(page)
  await followedOrder(page)
  // Believing the order unpaid, the client tries to change it. The 409 tells it otherwise, and it
  // must then follow the first order and not make another, which would show here as a second POST.
  expect(await sentOrders(page)).toMatchObject([{ method: 'POST' }, { method: 'PATCH', status: 409 }])
})

it('says that a burger restaurant has closed meanwhile, and offers no times there', async () => {
  const page = await visit({ position: aarhus })
  const shopOptions = { temporarilyClosedOptions: { closed: true, message: 'Lukket på grund af strømsvigt' } }
  await walkToLastStep(page, 6)
  // Set after the walk, so that the restaurant was still open when it was chosen. The reload makes
  // the client fetch it again.
  await control(page, { faults: [{ path: '/api/*shops/*', body: { shopOptions } }] })
  await page.reload()
  await page.getByText('Lukket på grund af strømsvigt').waitFor()
  await picture(page, 'burgers-closed')
  expect(await page.getByTestId('pickup-time').count()).toBe(0)
  await page.getByRole('button', { name: /^Næste/ }).click()
  // The button can be pressed, but no order may leave the client.
  expect(await sentOrders(page)).toEqual([])
})

it('keeps the restaurant and the way of burger customers who only look at the others', async () => {
  const page = await visit({ position: aarhus })
  await walkToLastStep(page, 6)
  await page.getByRole('button', { name: 'Skift restaurant' }).click()
  await page.locator('main li button').first().waitFor()
  // Going back without a choice must change nothing. The walk had pressed "Tag med", so that is
  // still the pressed one.
  await page.goBack()
  await page.getByText('Zeffan. Aarhus').waitFor()
  expect(await page.getByRole('button', { name: 'Tag med' }).getAttribute('aria-pressed')).toBe('true')
})

it('takes a refused dish off the order at the table, too', async () => {
  const page = await visit({ position: aarhus })
  await walkToLastStep(page, 100, { shop: 'København', method: 'Spis i restaurant' })
  // With this time the order leads to the page that asks for the table, not straight to payment.
  await page.getByTestId('pickup-time').selectOption('ASAP')
  await sendOrder(page)
  await page.waitForURL('**/table-serving')
  const body = { errorCode: 'ProductIsUndefinedError', message: 'gone', data: { productId: 'fries' } }
  // Only the first attempt to order is refused, and the refusal names the dish that the walk put
  // into the basket.
  await control(page, { faults: [{ method: 'POST', path: '/api/orders', status: 400, body, times: 1 }] })
  await page.getByRole('button', { name: /betaling/i }).click()
  await page.getByRole('alert').getByText('Pommes frites').waitFor()
  await picture(page, 'table-refused')
  // The fries were the only dish, so the way on leads back to the menu.
  await page.getByRole('button', { name: 'Bestil mere' }).click()
  await page.waitForURL('**/category/**')
})

it('keeps the table of guests whose payment was cancelled, unless they come later after all', async () => {
  const page = await visit({ position: aarhus })
  await walkToLastStep(page, 100, { shop: 'København', method: 'Spis i restaurant' })
  await page.getByTestId('pickup-time').selectOption('ASAP')
  await sendOrder(page)
  await page.getByLabel('Indtast dit bordnummer').fill('12')
  await page.getByRole('button', { name: /betaling/i }).click()
  await page.getByTestId('cancel').click()
  await page.waitForURL('**/checkout')
  await sendOrder(page)
  // Nobody who comes back to pay has to name their table again.
  await expect.poll(() => page.getByLabel('Indtast dit bordnummer').inputValue()).toBe('12')
  await page.goBack()
  // A later time needs no table: the next press goes directly to payment.
  await page.getByTestId('pickup-time').selectOption({ index: 4 })
  await sendOrder(page)
  await page.getByTestId('pay').waitFor()
  const tables = (await sentOrders(page)).map(({ body }) => body.orderOptions.tableNumber)
  // The first order was sent before the cancelling, the second with the later time. The stored 12
  // must not travel along with the second.
  expect(tables).toEqual(['12', undefined])
})

it('promises app customers the time that the kitchen got, however long they take to pay', async () => {
  const page = await visit({ position: aarhus })
  // Must be registered before the walk loads its first page. The payment then opens in a frame
  // inside the client's page, which stays alive meanwhile.
  await page.context().addInitScript({ content: await shellScript('android') })
  await walkToLastStep(page, 100)
  await sendOrder(page)
  const payment = page.frameLocator('[data-testid="in-app-browser"] iframe')
  await payment.getByTestId('pay').waitFor()
  // Twenty minutes, not hours: the format is minutes and seconds.
  await page.clock.fastForward('20:00')
  await payment.getByTestId('pay').click()
  await followedOrder(page)
  const [order] = await sentOrders(page)
  const told = () =>
    page.evaluate(() => {
      const { cart } = JSON.parse(localStorage.getItem('persistedState') ?? '')
      // The record may not be there yet. It then gives undefined, and the poll asks again instead
      // of failing.
      return cart.persistedData.sentOrders[0]?.record?.pickupTime
    })
  await expect.poll(told).toBe(order?.body.pickupTime)
})

it.each([6, 100])(
  'sends the time that was pressed, however slowly an earlier order is asked about: %i',
  async (id) => {
    const page = await visit({ position: aarhus })
    await walkToPayment(page, id)
    await page.getByTestId('cancel').click()
    const time = page.getByTestId('pickup-time')
    await time.selectOption({ index: 2 })
    // Remembered as a value, because the same index can stand for another time once the list has
    // moved on.
    const pressed = await time.inputValue()
    const answer = await holdBack(page, '**/api/orders/*')
    // The wait starts before the press, or a quick request could slip by unseen. It is awaited
    // afterwards, so the clock moves only while the question is open.
    const asked = page.waitForRequest('**/api/orders/*')
    await sendOrder(page)
    await asked
    // runFor fires all timers on the way, so whatever the page does as minutes pass happens while
    // the answer is held back.
    await page.clock.runFor('14:00')
    await answer()
    await page.getByTestId('pay').waitFor()
    expect((await sentOrders(page)).at(-1)?.body.pickupTime).toBe(pressed)
  },
)

it('tells the number of the till, though the first question met trouble', async () => {
  const page = await visit({ position: aarhus })
  await walkToPayment(page, 100)
  // Only the first question about the number fails; a later one gets a proper answer.
  await control(page, {
    toggles: { enableErrorMessageOnPendingOrder: true },
    faults: [{ method: 'GET', path: '/api/foreignOrderNumber', status: 502, times: 1 }],
  })
  await page.getByTestId('pay').click()
  await followedOrder(page)
  await control(page, { advance: 10 })
  // Each jump lets the page's waiting timers come due. After the first the ticket says that the
  // restaurant hasn't confirmed, and after the second it must show a number all the same.
  await page.clock.fastForward(5500)
  await ticket(page).getByText('Restauranten har ikke bekræftet din ordre endnu').waitFor()
  await page.clock.fastForward(5500)
  expect(await ticket(page).locator('.ticket__number').innerText()).toMatch(/^\d+$/)
})

it('follows the paid order, though another tab has begun anew', async () => {
  const page = await visit({ position: aarhus })
  await walkToPayment(page, 100)
  // The tab shares the stored state of the first one, and opening the list there starts a new
  // choice before the payment returns.
  const other = await openTab(page, '/shop-selection')
  await other.locator('main li button').first().waitFor()
  await page.goto(await payAndLeave(page))
  expect(await followedOrder(page)).toMatch(/^CO\d{7}$/)
  const [order] = await sentOrders(page)
  expect(order?.status).toBe(200)
  expectNoPageErrors()
})

it.each([
  [100, 'phone'],
  [6, 'desktop'],
] as const)(
  'follows in tenant %i its own order and the one that another browser has paid, and names them both',
  async (tenantId, size) => {
    // Both visits get the same world, and the tenant in its name keeps the two runs of this test
    // apart.
    const world = `paid-elsewhere-${tenantId}`
    const page = await visit({ position: aarhus, world, size })
    await walkToPayment(page, tenantId)
    await page.getByTestId('pay').click()
    const own = await followedOrder(page)
    const elsewhere = await visit({ position: aarhus, world })
    await walkToLastStep(elsewhere, tenantId)
    await elsewhere.getByTestId('pickup-time').selectOption({ index: 4 })
    await sendOrder(elsewhere)
    await elsewhere.getByTestId('pay').waitFor()

    // The address where the other browser's payment would return is opened here, in a browser that
    // has not sent that order itself.
    await page.goto(await payAndLeave(elsewhere))
    const other = page.locator('.fact').filter({ hasText: 'Du har en ordre mere' })
    await other.getByText(' kl. ').waitFor()
    expect(await other.innerText()).toMatch(/Ordrenummer (CO)?\d+/)
    await picture(page, `paid-elsewhere-${tenantId}`)
    // The own order is fetched first.
    expect(await followedOrder(page)).toBe(own)
    await page.reload()
    expect(await followedOrder(page)).toBe(own)

    // One hour later the own order can be closed. The other one then takes its place, which the
    // poll sees as a changed number.
    await page.clock.fastForward('01:00:00')
    await page.getByRole('button', { name: 'Luk' }).click()
    await page.getByRole('button', { name: 'Ja' }).click()
    await expect.poll(() => followedOrder(page)).not.toBe(own)
    await page.getByRole('button', { name: /kvittering/i }).click()
    await page
      .locator('.receipt')
      .getByText(/fritter|frites/i)
      .first()
      .waitFor()
    await picture(page, `receipt-from-elsewhere-${tenantId}`)
    expectNoPageErrors()
  },
)

it('calls no free burger expired that the kitchen may have, and tells the order’s number once somebody can say', async () => {
  const page = await visit({ position: aarhus })
  // The walk helper isn't used, since this customer signs in and redeems a burger first. Both
  // clocks are therefore set by hand.
  await control(page, { clock: noon })
  await page.clock.install({ time: noon })
  await page.goto('/?tenantId=6')
  await page.getByPlaceholder('Indtast e-mail').fill('pia@example.com')
  await page.getByRole('button', { name: 'Fortsæt' }).click()
  await page.getByTestId('customer-punch').click()
  await page.getByRole('button', { name: 'Indløs burger' }).click()
  await page.getByRole('button', { name: 'Tilføj mere til ordre' }).click()
  await page.getByTestId('order').click()
  await page.locator('main li button').filter({ hasText: 'Aarhus' }).first().click()
  await page.getByTestId('goToBasket').click()
  const next = page.getByRole('button', { name: /^Næste/ })
  await next.click()
  await page.getByRole('button', { name: 'Tag med' }).click()

  // The order is carried out although its answer is an error, so the client can't know that the
  // kitchen has it.
  const lostAnswer = { method: 'POST', path: '/api/orders', isDone: true, status: 500, times: 1 }
  // The second fault bars the other way to find out, the list of the customer's orders.
  await control(page, { faults: [lostAnswer, { path: '/api/v2/orders/getUserOrders', status: 500 }] })
  await sendOrder(page)
  const warning = page.getByRole('dialog').getByText('Vi har måske modtaget din bestilling')
  await warning.waitFor()
  await page.keyboard.press('Escape')
  await next.click()
  await warning.waitFor()
  // The 500 is the lost answer. The 400 is the sandbox's own refusal of the repeated order, and it
  // must bring up the same warning, not talk of an expired burger.
  expect((await sentOrders(page)).map(({ status }) => status)).toEqual([500, 400])
  await page.keyboard.press('Escape')
  await control(page, { faults: [] })
  await next.click()
  await followedOrder(page)
  // With the list of orders back, the third press finds the order without sending anything.
  expect(await sentOrders(page)).toHaveLength(2)
})
