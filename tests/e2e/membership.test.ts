/*
 * Takes memberships through joining, upgrading, pausing, cancelling and changing the card, and
 * compares what the page tells the customer with what the sandbox's billing has recorded. A test
 * either starts as a guest or signs in as one of the sandbox's ready customers, whose name is also
 * the key to their billing record. Double clicks, lost answers, reloads and abandoned payment
 * pages are there to provoke a second charge, so the whole list of charges is compared. The last
 * test reads the membership's QR code from a screenshot.
 */
import jsQR from 'jsqr'
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, origin, picture, visit, type Visit } from './browser'

/**
 * The part of the sandbox's billing record that these tests read. `membership` is optional, so
 * callers have to allow for a customer who has none.
 */
interface Billing {
  charges: { amount: number }[]
  /**
   * `switchTo` names the plan that takes over at the next charge, while `plan` stays the current
   * one until then. `nextChargeAt` is in milliseconds, as `day` hands it straight to `Date`.
   */
  membership?: { plan: string; status: string; switchTo?: string; nextChargeAt: number }
}

const control = (page: Page, command: object) =>
  page.request.post(`${origin}/sandbox/control`, { data: command })
/**
 * Asks the server anew at each call, so an earlier result doesn't follow later changes.
 */
const billing = async (page: Page, customer: string): Promise<Billing> =>
  (await page.request.get(`${origin}/sandbox/billing/${customer}`)).json()
/**
 * Keeps the amounts in recorded order. Comparing the list as a whole, such as with [129], also
 * fails on a second charge.
 */
const charged = async (page: Page, customer: string) =>
  (await billing(page, customer)).charges.map(({ amount }) => amount)
/**
 * `exact` applies to names given as text: 'Pause' doesn't match 'Ja, pause'. Playwright ignores it
 * for a regular expression.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
const day = (moment: number) =>
  new Date(moment).toLocaleDateString('da-DK', {
    day: 'numeric',
    month: 'long',
    year: 'numeric',
    // The browser's time zone. Around midnight, its date may differ from this machine's.
    timeZone: 'Europe/Copenhagen',
  })

/** One of the sandbox's ready customers, on the membership page. */
async function openAs(customer: string, size?: Visit['size']): Promise<Page> {
  const page = await visit({ size })
  await page.goto('/check-email?tenantId=100')
  await page.locator('input[type=email]').fill('bo.basic@sandbox.example')
  await page.keyboard.press('Enter')
  // The sandbox's login page offers a button for each ready customer. The choice here decides who
  // is signed in, not the email address above.
  await page.getByTestId(`customer-${customer}`).click()
  await page.waitForURL(`${origin}/`)
  // The login has to be finished before the next `goto`, which would otherwise cut it off.
  await page.getByTestId('order').waitFor()
  await page.goto('/subscription-plans')
  await page.getByRole('heading', { name: /^CORVANE/ }).waitFor()
  return page
}

it('leads a guest to a Premium membership, and to a meal at its price', async () => {
  const page = await visit()
  await page.goto('/subscription-plans?tenantId=100')
  await picture(page, 'membership-plans')
  // The second click of a double click must not start a second membership. The single charge of
  // 129 at the end of the payment proves it.
  await button(page, 'VÆLG Premium').dblclick()
  await page.locator('input[type=email]').fill('mia.medlem@sandbox.example')
  await page.keyboard.press('Enter')
  await page.getByLabel('Fornavn').fill('Mia')
  await page.getByLabel('Efternavn').fill('Munk')
  await page.getByLabel('Telefon').fill('12345678')
  await page.getByLabel('Dag').click()
  // Only the day was clicked, yet day, month and year are typed in one go: 4, 5 and 1990. The form
  // itself has to move the focus on.
  await page.keyboard.type('451990')
  await page.getByRole('checkbox', { name: /^Jeg accepterer/ }).check()
  await button(page, 'Næste').click()
  await page.getByTestId('continue').click()
  await button(page, 'Betalingskort').dblclick()
  expect(await page.getByTestId('amount').innerText()).toBe('129,00 kr.')
  await page.getByTestId('pay').click()
  await page.getByText('Aktivering af abonnement er i gang').waitFor()
  // The reload comes while the membership is still being activated, so the page must find its way
  // to the thanks without what it had in memory.
  await page.reload()
  await page.getByText('Tak for din tilmelding!').waitFor()
  await picture(page, 'membership-thanks')
  expect(await charged(page, 'mia.medlem@sandbox.example')).toEqual([129])

  await button(page, 'Bestil').last().click()
  await page.locator('main li button').filter({ hasText: 'København' }).first().click()
  await button(page, /^Næste/).click()
  const fries = page.locator('[data-product="fries"]').first()
  await fries.getByRole('button', { name: /^(Tilføj|\+)/ }).click()
  // One portion is in the basket already, so counting from 1 to 4 adds four more and makes five.
  for (let count = 1; count < 5; count++) await fries.getByRole('button', { name: /^\+|^Tilføj/ }).click()
  await page.getByTestId('goToBasket').click()
  // 5 times 32 kr.: the first 100 kr. are free, and 40 % of the other 60 kr.
  await button(page, /^Betal.*36/).click()
  await picture(page, 'membership-basket')
  const decline = button(page, 'Nej tak, gå til betaling')
  const terms = page.getByRole('checkbox', { name: /handelsbetingelser/i })
  // An offer may come before the terms, or not at all. Waiting for whichever appears first is
  // needed because `isVisible` below answers at once.
  await decline.or(terms).first().waitFor()
  if (await decline.isVisible()) await decline.click()
  await terms.check()
  await button(page, /^Næste/).click()
  // The payment page must ask for the same 36 kr. as the basket: 160 less the free 100 leaves 60,
  // and 40 % off that takes away 24.
  expect(await page.getByTestId('amount').innerText()).toContain('36,00')
  await page.getByTestId('pay').click()
  await page.waitForURL('**/pending-order')
  expectNoPageErrors()
})

it('tells members of every change what the billing service has recorded', async () => {
  const page = await openAs('premium')
  await button(page, 'Opgradér').click()
  await page.getByRole('dialog').getByText('249,00 kr. om måneden').waitFor()
  await page.getByRole('dialog').getByRole('button', { name: 'Opgradér' }).dblclick()
  const told = await page.getByText(/trækker vi automatisk/).innerText()
  // There must be exactly one charge in spite of the double click. Without any, `amount` becomes 0
  // and the comparison with the page's text fails.
  const [amount = 0, ...more] = await charged(page, 'premium')
  expect(more).toEqual([])
  // The expected text is built from the recorded charge, in Danish notation: 120 becomes '120,00'.
  expect(told).toContain(`(${amount.toFixed(2).replace('.', ',')} kr.)`)
  await button(page, 'Okay').click()
  await page.getByRole('heading', { name: 'ZuzovovOROD Exclusive' }).waitFor()

  await button(page, 'Skift til ZuzovovOROD Basic').click()
  await button(page, 'Ja').click()
  const { membership } = await billing(page, 'premium')
  // This date is used again after the pause and the cancellation. Neither may move the end of the
  // period that is already paid.
  const next = day(membership!.nextChargeAt)
  await page.getByText(`${next} trækkes 49,00 kr. for ZuzovovOROD Basic`).waitFor()
  // A downgrade is only noted for later: the current plan stays until the next charge.
  expect(membership).toMatchObject({ plan: 'Exclusive', switchTo: 'Basic' })

  await button(page, 'Sæt abonnement på pause').click()
  await button(page, 'Pause').click()
  await button(page, 'Ja, pause').dblclick()
  await page.getByRole('heading', { name: /sat på pause/ }).waitFor()
  expect((await billing(page, 'premium')).membership?.status).toBe('paused')
  // `advance` counts seconds, so this is 40 days, longer than a month between payments. A paused
  // membership must not be charged in that time.
  await control(page, { advance: 40 * 86_400 })
  expect(await charged(page, 'premium')).toHaveLength(1)
  // Turns the clock back by the same 40 days, so that the dates below still agree with `next`.
  await control(page, { advance: -40 * 86_400 })

  await page.locator('main').getByRole('button', { name: 'Tilbage' }).click()
  await button(page, 'Start abonnement').click()
  await page.getByText('Næste betaling').waitFor()
  expect((await billing(page, 'premium')).membership?.status).toBe('active')

  await button(page, 'Se kvitteringer').click()
  // The wait for the download starts together with the click, so that a quick download isn't
  // missed.
  const [download] = await Promise.all([
    page.waitForEvent('download'),
    page.getByRole('button', { name: /^PDF/ }).first().click(),
  ])
  expect(download.suggestedFilename()).toMatch(/^kvittering-[\d-]+\.pdf$/)
  expect(await page.getByRole('button', { name: /^PDF/ }).count()).toBe(4)
  await page.goBack()

  await button(page, 'Opsig abonnement').click()
  await button(page, 'Opsig').click()
  // The cancellation now fails at the server. The page must say that it couldn't confirm the
  // change, and the membership must stay active.
  await control(page, { faults: [{ path: '/api/subscriptions', status: 500 }] })
  await button(page, 'Ja, Opsig').click()
  await page.getByText('Vi kunne ikke bekræfte ændringen').waitFor()
  expect((await billing(page, 'premium')).membership?.status).toBe('active')
  // The fault has to go before the customer checks again, or the second attempt would fail as
  // well.
  await control(page, { faults: [] })
  await button(page, 'Tjek igen').click()
  await button(page, 'Opsig').click()
  await button(page, 'Ja, Opsig').click()
  await page.getByRole('heading', { name: /er nu opsagt/ }).waitFor()
  await page.getByText(`frem til ${next}`).waitFor()
  expect((await billing(page, 'premium')).membership).toMatchObject({ status: 'pendingEnding' })

  await button(page, 'FÆRDIG').click()
  await page.getByRole('checkbox').first().check()
  await button(page, 'FÆRDIG').click()
  await page.getByText(`kan benytte dine fordele indtil ${next}`).waitFor()
  expectNoPageErrors()
})

it('makes one membership and one payment of every way around the payment page', async () => {
  const page = await openAs('failed')
  // Goes from the list of plans to the payment page. Both steps are double-clicked, so each pass
  // also tests that one choice makes one payment.
  const choose = async () => {
    await button(page, 'VÆLG Basic').dblclick()
    await button(page, 'Betalingskort').dblclick()
    await page.getByTestId('pay').waitFor()
  }
  // Either button may come first here. The wait makes sure that the page is ready before `choose`
  // starts clicking.
  await button(page, 'Tilmeld').or(button(page, 'VÆLG Basic')).first().waitFor()
  await choose()
  // The address of the first payment is kept, to open it again after another one has been paid.
  const abandoned = page.url()
  await page.goBack()
  await button(page, 'Betalingskort').click()
  await page.getByTestId('cancel').click()
  await page.waitForURL('**/subscription-plans')
  await choose()
  await page.getByTestId('decline').click()
  await page.getByRole('alert').waitFor()
  // The customer pays, and closes the page before it returns.
  await page.getByTestId('pay-and-stay').click()
  await page.getByText('You may close this page').waitFor()
  await page.goto(abandoned)
  await page.getByText('This payment is closed').waitFor()
  await page.getByTestId('to-shop').click()
  await page.waitForURL('**/subscription-plans')
  // The customer never returned from paying, so the charge is polled for. Of all the payments
  // begun, only one may be charged.
  await expect.poll(() => charged(page, 'failed'), { timeout: 10_000 }).toEqual([49])
  await page.reload()
  await page.getByRole('heading', { name: 'ZuzovovOROD Basic' }).waitFor()
  // These are addresses that belong to the way back from a payment. Opening them by hand must not
  // buy anything again.
  for (const address of [
    'initialize-subscription',
    'subscription-payment-done',
    'subscription-finished?paymentid=1',
  ])
    await page.goto(`/${address}`)
  await page.getByText('Tak for din tilmelding!').waitFor()
  expect(await charged(page, 'failed')).toEqual([49])

  // The upgrade is made, and its answer lost.
  await page.goto('/subscription-plans')
  await control(page, { faults: [{ path: '/api/subscriptions/switch-plan', status: 502, isDone: true }] })
  await button(page, 'Få 40% med ZuzovovOROD Premium').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Opgradér' }).click()
  await page.getByText('Du har nu ZuzovovOROD Premium').waitFor()
  // The first payment and one upgrade make two charges. A third would mean that the upgrade was
  // repeated after its lost answer.
  expect(await charged(page, 'failed')).toHaveLength(2)
})

it('sells nothing to a guest who looked at a plan, and only logs in later', async () => {
  const page = await visit()
  await page.goto('/subscription-plans?tenantId=100')
  await button(page, 'VÆLG Basic').click()
  await page.locator('input[type=email]').waitFor()
  // The guest leaves the login in the middle. The plan chosen above must not come back when they
  // log in from elsewhere.
  await page.goto('/user-orders-list')
  await page.locator('main').getByRole('button', { name: 'Log ind' }).click()
  await page.locator('input[type=email]').fill('bo.basic@sandbox.example')
  await page.keyboard.press('Enter')
  await page.getByTestId('customer-failed').click()
  await page.getByTestId('order').waitFor()
  // Ending on the front page shows that the login didn't go on to pay for the forgotten plan.
  expect(new URL(page.url()).pathname).toBe('/')
})

it('joins inside the phone app, after closing the payment page once', async () => {
  const page = await visit()
  // The shell's own entrance: the browser inside it must not start a second shop when it comes back.
  await page.goto('/sandbox/app?tenantId=100&platform=ios')
  await page.waitForFunction(() => window.APP_INITIALIZED)
  const inApp = page.getByTestId('in-app-browser')
  // Locators are looked up at each use, so this one can be made before the in-app browser opens,
  // and it serves the login and both payments.
  const pageInApp = page.frameLocator('[data-testid=in-app-browser] iframe')
  await page.goto('/#/check-email')
  await page.locator('input[type=email]').fill('bo.basic@sandbox.example')
  await page.keyboard.press('Enter')
  await pageInApp.getByTestId('customer-failed').click()
  await button(page, 'Finn').waitFor()
  await button(page, 'Medlemskab').click()
  const choose = async () => {
    await button(page, 'VÆLG Basic').click()
    await button(page, 'Betalingskort').click()
    await pageInApp.getByTestId('pay').waitFor()
  }
  await choose()
  // Closing the payment page must leave the shop usable, so the same choice is made once more.
  await inApp.getByRole('button', { name: 'Done' }).click()
  await choose()
  await pageInApp.getByTestId('pay').click()
  await page.getByText('Tak for din tilmelding!').waitFor()
  expect(await inApp.count()).toBe(0)
  // The closed attempt costs nothing: only the payment that was completed is charged.
  expect(await charged(page, 'failed')).toEqual([49])
})

it('tells a member of every state where they stand', async () => {
  const page = await openAs('expired')
  const main = page.locator('main')
  // Each row pairs a state in the sandbox with a text that only has to appear somewhere in the
  // main part of the page.
  for (const [situation, text] of [
    ['active', 'Næste betaling'],
    ['renewing', 'Næste betaling'],
    ['grace', 'Vi oplever problemer med dit betalingskort'],
    ['paused', 'Start dit abonnement igen'],
    ['switching', 'kr. for ZuzovovOROD Basic'],
    ['ending', 'Dit abonnement er afmeldt'],
    ['expired', 'Vælg det medlemskab, der passer dig'],
    ['cardExpires', 'OBS! Dit betalingskort udløber'],
  ]) {
    // The signed-in customer stays the same throughout. Only their record changes, and the reload
    // makes the page ask for it.
    await control(page, { membership: { customer: 'expired', situation } })
    await page.reload()
    await main.getByText(text!).first().waitFor()
    await picture(page, `membership-state-${situation}`)
  }
  expectNoPageErrors()
})

it('changes the card when the customer asked for it, and never because of a link', async () => {
  const page = await openAs('grace')
  await page.getByText('Vi oplever problemer med dit betalingskort').waitFor()
  // The parameters imitate a return from changing the card, though the customer has begun no such
  // change here.
  await page.goto('/subscription-plans?authorization=planted&paymentid=planted')
  await page.getByText('Vi har ikke gemt en ny betalingsmetode').waitFor()
  await button(page, 'Nej').click()
  // The refusal on the page isn't enough: the request that would change the card must not have
  // been sent at all.
  const sent = await page.request.get(`${origin}/sandbox/requests?path=/api/subscriptions/update-plan`)
  expect(await sent.json()).toEqual([])

  await button(page, 'Skift betalingsmetode').first().click()
  await button(page, 'Betalingskort').click()
  // Two failures in a row are answered with 500 and the third attempt goes through, so the page
  // has to try again by itself.
  await control(page, { faults: [{ path: '/api/subscriptions/update-plan', status: 500, times: 2 }] })
  await page.getByTestId('pay').click()
  await page.waitForURL(`${origin}/subscription-plans`)
  await page.getByText('Næste betaling').first().waitFor()
  expect(await page.getByText('Vi oplever problemer').count()).toBe(0)
  expect((await billing(page, 'grace')).membership?.status).toBe('active')
  // The overdue payment is charged to the new card.
  expect(await charged(page, 'grace')).toEqual([129])
})

it('shows a code that a scanner reads', async () => {
  const page = await openAs('basic')
  for (const path of ['/subscription-plans', '/subscription-qr-code']) {
    await page.goto(path)
    const code = page.locator('#auth-code')
    // Takes a new screenshot at each call, so polling it follows the code as it changes on the
    // screen.
    const read = async () => readCode(page, await code.screenshot())
    await expect.poll(read).toBeTruthy()
    // The listener is set before the click, as the answer could otherwise arrive before anyone
    // waits for it.
    const issued = page.waitForResponse('**/generate-qr-code*')
    await button(page, 'Opdater QR-koden').click()
    const { qrCodeID } = await (await issued).json()
    // The old code may stay on the screen for a moment after the answer, hence the poll for the
    // new one.
    await expect.poll(read).toBe(qrCodeID)
    await picture(page, `membership${path.replace('/', '-')}`)
  }
})

/** Reads the code in a picture of the screen, as a camera would. */
async function readCode(page: Page, screenshot: Buffer): Promise<string | undefined> {
  // The browser decodes the PNG, which saves the test an image library. The picture travels as
  // base64 because arguments are serialised on their way into the page.
  const { pixels, width, height } = await page.evaluate(async (png) => {
    const image = await createImageBitmap(await (await fetch(`data:image/png;base64,${png}`)).blob())
    const canvas = new OffscreenCanvas(image.width, image.height)
    const context = canvas.getContext('2d')!
    context.drawImage(image, 0, 0)
    const { data } = context.getImageData(0, 0, image.width, image.height)
    // The pixels return as a plain array with four numbers each, for red, green, blue and alpha:
    // 200 by 200 pixels give 160,000 numbers.
    return { pixels: [...data], width: image.width, height: image.height }
  }, screenshot.toString('base64'))
  // jsQR needs the clamped array back. It gives null when it finds no code, which becomes
  // undefined here and keeps a poll going.
  return jsQR(new Uint8ClampedArray(pixels), width, height)?.data
}
