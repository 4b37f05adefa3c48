/*
 * Takes catering orders from a filled basket through the customer's details and the payment to an
 * order number, first on the straight road and then with lost connections, closed tabs, late
 * answers and changed baskets. `fillBasket` and `completeOrder` bring a page to the point where a
 * test begins to differ, and `control` makes the sandbox server answer late, wrongly or at another
 * time. The tests compare the total shown on the page with what the payment page and the server
 * received. `sentOrders` reveals what really left the browser: a first try is a POST, and a
 * further try for the same order is a PATCH.
 */
import { expect, it } from 'vitest'
import { expectNoPageErrors, goOffline, holdBack, origin, picture } from './browser'
import {
  agree,
  brunch,
  button,
  closeNotice,
  completeOrder,
  control,
  expectOneOrder,
  fillBasket,
  hosts,
  lamb,
  noon,
  orderNumber,
  patient,
  payAtPickup,
  payByCard,
  payNow,
  roast,
  total,
} from './cateringRoad'
import { expectPayment, sentOrders } from './orders'

// Each row of `hosts` gives a screen size, a way to pay, the order and the total as the page
// writes it. That total must stay the same in the basket, at the information step and on the
// confirmation.
it.each(hosts)(
  'leads a host on a %s, who pays by %s, to an order number (%#)',
  async (size, way, host, sum) => {
    const name = `catering-${host.tenantId}-${size}`
    const page = await fillBasket({ ...host, size })
    expect(await total(page)).toBe(sum)
    await picture(page, `${name}-basket`)
    await completeOrder(page)
    expect(await total(page)).toBe(sum)
    await picture(page, `${name}-information`)

    if (way === 'card') {
      await payNow(page).click()
      await payByCard(page, host.shop, sum)
    } else {
      await payAtPickup(page).click()
    }
    const number = await orderNumber(page)
    expect(await total(page)).toBe(sum)
    await page.getByText(host.shop, { exact: true }).waitFor()
    await page.getByText('kl. 12:00').waitFor()
    expect(await page.locator('[aria-current=step]').innerText()).toBe('Afventer bekræftelse fra butikken')
    expect(await page.getByRole('dialog').count()).toBe(0)
    // The brand with tenant id 5 shows its confirmation without this line.
    expect(await page.getByText('TAK FOR DIN BESTILLING').count()).toBe(host.tenantId === 5 ? 0 : 1)
    await picture(page, `${name}-sent`)

    await expectOneOrder(page, host, way === 'card')
    // `parseInt` stops at the comma, so "1428,-" becomes 142800 cents. The totals in `hosts`
    // therefore have to be whole amounts.
    const stored = await page.request.get(`${origin}/api/orders/${number}`)
    // The shop has received the order, but not accepted it yet.
    expect(await stored.json()).toMatchObject({
      status: 'pending',
      paymentStatus: way === 'card' ? 'paymentAuthorized' : 'notPrepaid',
      totalAmountCents: parseInt(sum) * 100,
    })

    // Reloading the confirmation changes nothing, and the next basket becomes a new order.
    await page.reload()
    // The confirmation survives a reload with the same number, while the basket behind it is
    // already empty.
    expect(await orderNumber(page)).toBe(number)
    await page.goto('/checkout')
    await page.getByRole('heading', { level: 1, name: 'Kurven er tom' }).waitFor(patient)
    expectNoPageErrors()
  },
)

it('sells a dish as its choices, and one whose price is that of a choice', async () => {
  const page = await fillBasket({ ...roast, size: 'desktop' })
  const add = () => button(page, 'Tilføj til kurv').click(patient)
  const toBasket = () =>
    page.getByRole('dialog').getByRole('button', { name: 'Gå til kurven' }).click(patient)
  const bar = page.locator('.order-bar')

  // Puts an empty list in place before the page's scripts run on each load, so that the events
  // read below come from this product page alone.
  await page.addInitScript(() => Object.assign(window, { dataLayer: [] }))
  await page.goto('/product/bland-selv-smoerrebroed/')
  await add()
  await bar.getByText('Du mangler at vælge antal').waitFor()
  await picture(page, 'as-choices-missing')
  for (const kind of ['rejer', 'rejer', 'rejer', 'kartoffel'])
    await button(page, `Tilføj Med ${kind}`).click()
  await button(page, 'Fjern Med rejer').click()
  // Before the dish is in the basket, only removed units are reported to the statistics: two, without VAT.
  const reports = await page.evaluate(
    () => (window as unknown as { dataLayer: { event?: string }[] }).dataLayer,
  )
  // The lists must have the same length, so a single match also proves that no `add_to_cart` was
  // reported. With the Danish VAT of 25 %, 83.2 is 104.
  expect(reports.filter(({ event }) => event?.endsWith('_cart'))).toMatchObject([
    { event: 'remove_from_cart', ecommerce: { value: 83.2 } },
  ])
  // These extras are chosen on the product page and have to come along to the basket and to the
  // confirmation.
  for (const tick of ['Servietter', 'Bestik']) await page.getByText(tick, { exact: true }).click()
  await bar.getByText('3 stk.: 171,-').waitFor()
  await add()
  await toBasket()
  await page.getByText('Til bordet: Servietter, Bestik').waitFor(patient)

  await page.goto('/product/steg-efter-eget-valg/')
  await button(page, /^Tilføj kuvert/).click(patient)
  await page.getByText('Flødekartofler', { exact: true }).click()
  // While the main choice is open, the bar can only name a lowest price. Choosing the meat turns
  // it into a fixed sum.
  await bar.getByText('fra 129,-').waitFor()
  await picture(page, 'main-choice-open')
  await page.getByText('Kalveculotte', { exact: true }).click()
  await bar.getByText('636,-').waitFor()
  await add()
  await toBasket()

  // The roast already in the basket is 1428, and with the two dishes of this test the total is
  // 2235.
  const sum = `${1428 + 171 + 636},-`
  await expect.poll(() => total(page), patient).toBe(sum)
  await picture(page, 'choices-basket')
  await completeOrder(page)
  await payNow(page).click()
  await payByCard(page, roast.shop, sum)
  await orderNumber(page)
  expect(await total(page)).toBe(sum)
  await page.getByText('Til bordet: Servietter, Bestik').waitFor()
  await picture(page, 'choices-sent')
  expectNoPageErrors()
})

it('takes day and time by Enter, and says what another shop may cost', async () => {
  const page = await fillBasket(lamb)
  await button(page, /^Gå til betaling/).click()
  await button(page, 'Vælg: Afhentningstidspunkt').click(patient)
  await button(page, /^Hvilken dag/).press('Enter')
  await page.getByText('Vælg afhentningstidspunkt senere').waitFor()
  // The last day that can be chosen, which is 31 March here, as the name of the button shows
  // afterwards.
  const day = page.locator('[role=gridcell] button:enabled').last()
  await day.waitFor(patient)
  await picture(page, 'catering-date')
  await day.press('Enter')
  await button(page, /^Hvilken dag.*31\. marts/).click(patient)
  // The focus stands on no day now.
  await day.waitFor(patient)
  // Enter must go on with the day already chosen, although no day has the focus. The times of that
  // day appear next.
  await page.keyboard.press('Enter')
  await page.getByRole('dialog').getByText('12:00', { exact: true }).click(patient)
  await page.keyboard.press('Enter')
  await page.getByRole('textbox', { name: 'For- og efternavn' }).waitFor()
  // Leaving the dialog at the customer's name must not undo the day and time chosen before it.
  await page.keyboard.press('Escape')
  await page.getByText('31. marts kl. 12:00').first().waitFor()

  await button(page, 'Rediger: Afhentningssted').click()
  await page.getByText('Hvis du skifter butik, vil produkter blive fjernet').waitFor()
  await picture(page, 'catering-shops')
})

it('shows the charged amount everywhere: with a voucher, warm boxes, a drive-in and an employee card', async () => {
  const settings = { tenantSettings: { employeeDiscount: { active: true, percent: 20 } } }
  const page = await fillBasket({ ...roast, isDriveIn: true, settings })
  // The food is 1428 and the drive-in 29. Warm boxes add another 200, which makes 1657.
  expect(await total(page)).toBe('1457,-')
  await page.getByRole('checkbox', { name: /opvarmet/ }).check()
  expect(await total(page)).toBe('1657,-')

  await page.getByText('Har du en kampagnekode?').click()
  const code = page.getByRole('textbox', { name: 'Kampagnekode' })
  const enter = async (typed: string) => {
    await code.fill(typed)
    await code.press('Enter')
  }
  await enter('EXPIRED')
  const refusal = page.getByText('Den indtastede rabatkode er ikke gyldig.')
  await refusal.waitFor()
  // Being in the document isn't enough for the customer. The point just inside the lower left
  // corner must belong to the text itself, which fails if a bar covers it or if it lies outside
  // the screen.
  const isInSight = () =>
    refusal.evaluate((text) => {
      const { left, bottom } = text.getBoundingClientRect()
      return text.contains(document.elementFromPoint(left + 4, bottom - 4))
    })
  await expect.poll(isInSight, patient).toBe(true)
  // Has to be in place before the code is typed, or the answer could arrive before the busy button
  // is seen.
  const answer = await holdBack(page, '**/*voucherCode=ten*')
  await enter('ten')
  // Nobody goes on at the full price while their code is being checked.
  await page.locator('.main-action [aria-busy=true]').waitFor()
  answer()
  await page.getByText('Rabatkode ten er nu medregnet i ordren').waitFor()
  // Ten per cent is taken off the food only: 1657 - 142.80 = 1514.20. The drive-in and the warm
  // boxes keep their full price.
  expect(await total(page)).toBe('1514,20')
  await button(page, 'Fjern ten').click()
  expect(await total(page)).toBe('1657,-')
  // The employee card goes into the same field as a voucher, and its spaces are dropped before it
  // is sent. Twenty per cent of 1428 is 285.60, so 1657 becomes 1371.40.
  await enter('2931 0000 00001')
  await page.getByText('Medarbejderkort registreret').waitFor()
  expect(await total(page)).toBe('1371,40')
  await page.reload()
  await button(page, /^Gå til betaling/).waitFor(patient)
  expect(await total(page)).toBe('1371,40')

  await completeOrder(page)
  expect(await total(page)).toBe('1371,40')
  // Not every shop can heat. The order must not lose its warm food without asking.
  await button(page, 'Rediger: Afhentningssted').click()
  await page.getByText('Tolvik Lyngby', { exact: true }).click(patient)
  await button(page, 'Vælg').click()
  await page.getByRole('dialog').getByText('afhente maden kold?').waitFor()
  // After the refusal, the next "Vælg" closes the dialog without a question. The unchanged total
  // shows that the warm boxes are still there, and the payment page below still names Tolvik
  // Ishøj.
  await button(page, 'Nej').click()
  await button(page, 'Vælg').click()
  await page.getByRole('dialog').waitFor({ state: 'detached' })
  expect(await total(page)).toBe('1371,40')
  // Drive-in orders can't be paid at pickup.
  expect(await payAtPickup(page).count()).toBe(0)
  await payNow(page).click()
  await page.getByTestId('cancel').waitFor(patient)
  // The payment page writes a point for the thousands, which the shop's own pages leave out.
  await expectPayment(page, { amount: '1.371,40', shop: 'Tolvik Ishøj' })
  await page.getByTestId('cancel').click()

  // The second try costs the same, for the same customer.
  await button(page, /^Gå til betaling/).click(patient)
  expect(await total(page)).toBe('1371,40')
  await page.getByText('ida@sandbox.example').waitFor()
  await agree(page)
  // The order exists since the first try, so the second one is a PATCH. Its delay leaves time to
  // see the page locked.
  await control(page, { faults: [{ method: 'PATCH', path: '/api/orders', delay: 1500 }] })
  await payNow(page).click()
  // The order can't be edited while it is being sent.
  await page.locator('[inert]').getByText('Tolvik Ishøj').waitFor(patient)
  await page.getByTestId('pay').waitFor(patient)
  await expectPayment(page, { amount: '1.371,40', shop: 'Tolvik Ishøj' })
  // Changes of the basket in a second tab don't affect the confirmation.
  const other = await page.context().newPage()
  await other.clock.install({ time: noon })
  await other.goto('/checkout')
  await other.getByRole('checkbox', { name: /opvarmet/ }).uncheck(patient)
  // Both tabs share one storage. Paying only after the change has been written makes sure that the
  // confirmation is really tested against a changed basket.
  await other.waitForFunction(
    () =>
      !JSON.parse(localStorage.getItem('persistedState') ?? '').cart.persistedData.newCartData.mustBeHeated,
  )
  await page.getByTestId('pay').click()
  const number = await orderNumber(page)
  // The other tab must learn of the finished order by itself, and still know of it after a reload.
  await other.getByText('Kurven er tom').waitFor(patient)
  await other.reload()
  await other.getByText('Kurven er tom').waitFor(patient)
  await page.reload()
  expect(await orderNumber(page)).toBe(number)
  expect(await total(page)).toBe('1371,40')
  for (const text of ['Varmekasse tilvalgt', '20304050'])
    await page.getByText(text, { exact: true }).waitFor()
  await picture(page, 'catering-drive-in-sent')
  const sent = await sentOrders(page)
  // Two tries, but one order: the second changes the first. Both have to carry the card, the
  // heating and the drive-in, because either could be the one that is paid.
  expect(sent.map(({ method }) => method)).toEqual(['POST', 'PATCH'])
  for (const { body } of sent) {
    expect(body).toMatchObject({
      customerDetails: { employeeDiscountNumber: '2931000000001' },
      orderOptions: { mustBeHeated: true, deliveryChoice: 2, driveInDelivery: { price: 29 } },
    })
  }
})

it('takes one order and one payment, whatever happens on the way', async () => {
  const page = await fillBasket(roast)
  await completeOrder(page)
  // The page is cut off only now, when the order is ready to be sent. Both ways to pay must then
  // say that nothing was sent, and the server's list must agree.
  await goOffline(page)
  for (const way of [payAtPickup(page), payNow(page)]) {
    await way.click()
    await closeNotice(page, 'Ingen forbindelse: din bestilling er ikke sendt.')
  }
  await page.context().setOffline(false)
  expect(await sentOrders(page)).toHaveLength(0)
  // Addresses to which a payment returns, opened without a payment of this customer. They must
  // lead back to the basket and not confirm anything.
  for (const address of ['zero?orderNumber=TO0000666', 'accept']) {
    await page.goto(`/payment/${address}`)
    await button(page, /^Gå til betaling/).waitFor(patient)
  }
  // An unknown payment.
  await page.goto('/payment/accept?paymentid=1&orderId=2')
  await button(page, 'Tilbage til din bestilling').click(patient)
  await button(page, /^Gå til betaling/).click()
  await agree(page)
  // The five clicks run within one script, closer together than separate clicks from the test
  // could be. They must still send a single order.
  await payNow(page).evaluate((element) => {
    for (let tap = 0; tap < 5; tap += 1) (element as HTMLElement).click()
  })
  await page.getByTestId('pay').waitFor(patient)
  expect(await sentOrders(page)).toHaveLength(1)

  // Going back from the payment page and trying again changes the order that was already sent, and
  // doesn't create a second one.
  await page.goBack()
  await button(page, /^Gå til betaling/).click(patient)
  await agree(page)
  await payNow(page).click()
  await page.getByTestId('pay').waitFor(patient)
  const bothTries = ['POST', 'PATCH']
  expect((await sentOrders(page)).map(({ method }) => method)).toEqual(bothTries)

  // The customer pays and closes the page before it returns. Then the basket is changed.
  const paid = await page.request.post(page.url(), { form: { action: 'pay' }, maxRedirects: 0 })
  const back = paid.headers().location ?? ''
  // As long as orders can't be read, the page can't tell whether the last payment went through. It
  // must then refuse to send anything, even for payment at pickup.
  await control(page, { faults: [{ path: '/api/orders', method: 'GET', status: 500 }] })
  await page.goto('/checkout')
  await button(page, 'Tilføj kuverter').click(patient)
  await button(page, /^Gå til betaling | 1547,-/).click()
  await agree(page)
  await payAtPickup(page).click(patient)
  await closeNotice(page, 'Vi kan ikke se, om din seneste betaling')
  await control(page, { faults: [] })
  // Now the paid order can be found, and the customer gets its number instead of a second order. A
  // guest costs 119, so the order holds 12 guests for 1428, and not the 13 for 1547 from the
  // changed basket.
  await payAtPickup(page).click()
  const number = await orderNumber(page)
  await closeNotice(page, 'Dine seneste ændringer er ikke med')
  await page.getByText('12 kuverter').waitFor()
  expect(await total(page)).toBe('1428,-')

  // The return address can be opened again, for example from the browser's history.
  const saved = async () =>
    ((await (await page.request.get('/sandbox/requests?path=/api/payments')).json()) as unknown[]).length
  await page.goto(back)
  expect(await orderNumber(page)).toBe(number)
  // Counted after the first return, which may still have something to save. The second return must
  // add no request about payments.
  const before = await saved()
  await page.goto(back)
  expect(await orderNumber(page)).toBe(number)
  expect(await saved()).toBe(before)
  expect((await sentOrders(page)).map(({ method }) => method)).toEqual(bothTries)
  expectNoPageErrors()
})

it('cooks for as many guests as the basket shows, however slow the kitchen answers about the last change', async () => {
  const page = await fillBasket(roast)
  await completeOrder(page)
  const changeTo20 = async (faults: object[]) => {
    await page.goto('/checkout')
    await page.getByRole('link', { name: 'Flæskesteg med det hele' }).click(patient)
    // The basket that is being left has such a field, too.
    await button(page, 'Gå til kurven').waitFor(patient)
    const quantity = page.getByRole('textbox', { name: /^Antal/ })
    await control(page, { faults })
    // Holds the kitchen's answer until the order button has been pressed, so the order has to wait
    // for it. It must be set up before the quantity is changed, which is what causes the request.
    const answer = await holdBack(page, '**/available-pickup-dates*')
    await quantity.fill('20')
    await quantity.press('Enter')
    await page.getByRole('link', { name: /^Kurv/ }).click()
    // The basket shows the new total, 20 times 119, before the kitchen has agreed.
    await expect.poll(() => total(page)).toBe('2380,-')
    await button(page, /^Gå til betaling/).click()
    await agree(page)
    await payAtPickup(page).click()
    answer()
  }
  // An empty list means that no day is possible for 20 guests. The basket returns to 12 guests for
  // 1428, and no order may have been sent.
  await changeTo20([{ path: '/api/available-pickup-dates', body: [] }])
  await closeNotice(page, 'Kurven er, som den var før.')
  expect([await total(page), await sentOrders(page)]).toEqual(['1428,-', []])
  // With no fault left, the same steps lead to an order for 20 guests, although the button was
  // pressed before the answer came.
  await changeTo20([])
  await orderNumber(page)
  await expectOneOrder(page, { ...roast, guests: 20 }, false)
  expect(await total(page)).toBe('2380,-')
  expectNoPageErrors()
})

it('takes an order where staff were signed in until their token ran out', async () => {
  const page = await fillBasket(brunch)
  // Changes the stored state and not the page's memory, so the reload is needed for the app to
  // start with the useless token. The order must then go through as for any other customer.
  await page.evaluate(() => {
    const state = JSON.parse(localStorage.persistedState)
    state.admin.persistedData.jwtToken = 'run.out.long-ago'
    localStorage.persistedState = JSON.stringify(state)
  })
  await page.reload()
  await completeOrder(page)
  await payAtPickup(page).click()
  await orderNumber(page)
  await expectOneOrder(page, brunch, false)
})

it('forgets for whom the food is after the visit, and not when it goes on in another tab', async () => {
  const page = await fillBasket(brunch)
  await completeOrder(page)
  const openTab = async () => {
    const tab = await page.context().newPage()
    await tab.clock.install({ time: noon })
    await tab.goto('/checkout/information?tenantId=3')
    // Waits for either outcome, the empty form or the known name, so that the same steps serve
    // both cases.
    await tab.getByText('Udfyld dine informationer').or(tab.getByText('Ida Marie Holm')).waitFor(patient)
    return tab
  }
  const second = await openTab()
  await page.reload()
  for (const tab of [page, second]) await tab.getByText('Ida Marie Holm').waitFor(patient)
  // The browser context and its storage outlive the pages. If the name is gone afterwards, it is
  // because the app tied it to the open tabs.
  await page.close()
  await second.close()
  const later = await openTab()
  await later.getByText('Udfyld dine informationer').waitFor()
  expect(await later.getByText('Ida Marie Holm').count()).toBe(0)
})

it('takes the payment inside the page where the brand wants it so', async () => {
  const page = await fillBasket({
    ...brunch,
    size: 'desktop',
    settings: { toggles: { embeddedPaymentEnabled: true } },
  })
  await completeOrder(page)
  // The payment form comes from a script of its own, which has to be loaded before the button is
  // pressed.
  await page.waitForFunction(() => 'Dibs' in window)
  await payNow(page).click()
  const form = page.locator('#dibs-complete-checkout')
  await form.getByRole('button').waitFor(patient)
  await picture(page, 'catering-embedded')
  // The embedded payment form still has the old amount.
  const other = await page.context().newPage()
  await other.clock.install({ time: noon })
  await other.goto('/checkout')
  await button(other, 'Tilføj kuverter').click(patient)
  // The change in the other tab reaches this page, whose button now names 1309. Pressing it again
  // has to renew the form, or the customer would pay the old amount.
  await payNow(page).filter({ hasText: '1309,-' }).click(patient)
  await form.getByRole('button').click(patient)
  await orderNumber(page)
  expect(await total(page)).toBe('1309,-')
  // The list must hold exactly two orders: the first one, and the one for the new amount.
  expect(await sentOrders(page)).toMatchObject(Array(2).fill({ body: { integrationType: 'embedded' } }))
})

it('asks for no payment where there is nothing to pay', async () => {
  // A discount on the whole food leaves nothing here, since this basket has neither a drive-in nor
  // warm boxes to pay for.
  const settings = { tenantSettings: { employeeDiscount: { active: true, percent: 100 } } }
  const page = await fillBasket({ ...roast, settings })
  await page.getByText('Har du en kampagnekode?').click()
  await page.getByRole('textbox', { name: 'Kampagnekode' }).fill('2931000000001')
  await page.keyboard.press('Enter')
  await page.getByText('Medarbejderkort registreret').waitFor()
  expect(await total(page)).toBe('0,-')
  await completeOrder(page)
  // An order that is paid at pickup goes to the kitchen at once.
  await control(page, {
    faults: [{ method: 'POST', path: '/api/orders', status: 500, isDone: true, times: 1 }],
  })
  // The fault applies to one request only. After the first error the customer is told that the
  // order may have arrived, and the second press leads to the order number.
  await payNow(page).click()
  await closeNotice(page, 'Vi har måske modtaget din bestilling.')
  await payNow(page).click()
  await orderNumber(page)
  expect(await total(page)).toBe('0,-')
})

it('warns before an order is sent twice, and asks anew for a day that the shop can not keep', async () => {
  let page = await fillBasket(brunch)
  await completeOrder(page)
  const unclear = 'Vi har måske modtaget din bestilling.'
  const sending = { method: 'POST', path: '/api/orders', isDone: true }
  // The first order is answered five seconds late, which leaves time to close the tab. Those after
  // it get an error, so it stays unclear whether they arrived.
  await control(page, {
    faults: [
      { ...sending, delay: 5000, times: 1 },
      { ...sending, status: 500 },
    ],
  })
  // Customers who close the tab while waiting are warned in the next one.
  await payAtPickup(page).click()
  // The tab may only be closed once the order has reached the server, or there would be nothing to
  // warn about.
  await expect.poll(async () => (await sentOrders(page)).length, patient).toBe(1)
  // The address is read while the page is still open, and the new tab continues from it in the
  // same context, with the same storage.
  const [closed, address] = [page, page.url()]
  page = await closed.context().newPage()
  await closed.close()
  await page.clock.install({ time: noon })
  await page.goto(address)
  // The warning stands there before anything is pressed, so it comes from what the closed tab has
  // stored.
  await page.getByText(unclear).waitFor(patient)
  await agree(page)
  await payAtPickup(page).click()
  await closeNotice(page, unclear)
  await picture(page, 'catering-unclear')
  await page.reload()
  await page.getByText(unclear).waitFor(patient)
  // Six days later the pickup day has passed. After a seventh, the basket itself would be emptied.
  await control(page, { faults: [], clock: '2027-03-16T12:00:00+01:00' })
  // Server and page have to move on together. The reload then makes the app look at the stored
  // pickup time anew.
  await page.clock.setFixedTime('2027-03-16T12:00:00+01:00')
  await page.reload()
  await button(page, 'Vælg: Afhentningstidspunkt').waitFor(patient)
  await payAtPickup(page).click()
  // Matches only if this very button has the focus: pressing pay leads the customer to what is
  // missing.
  await button(page, 'Vælg: Afhentningstidspunkt').and(page.locator(':focus')).waitFor()
})
