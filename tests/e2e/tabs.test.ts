/*
 * Plays out races between browser tabs that share one basket, and checks that they end with a
 * single order. Each test leads one page to a late step of the checkout, opens further tabs on the
 * same basket, and slows, delays or holds back something so that the tabs meet in a chosen order.
 * The outcome is read from the order number each tab shows, the dialogs, the recorded page loads
 * and the list of sent orders. Delays and recorders have to be in place before the click they are
 * meant for.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, holdBack, picture, visit } from './browser'
import * as catering from './cateringRoad'
import {
  aarhus,
  control,
  fillIn,
  followedOrder,
  noon,
  openTab,
  sendOrder,
  walkToLastStep,
  walkToPayment,
} from './orderRoad'
import { sentOrders } from './orders'

/* Two tabs of one customer, on a busy machine: what one does reaches the other late. */

/** The paths that the tab loads from here on. A page that stays loads nothing. */
function watchLoads(tab: Page): string[] {
  // The caller gets this same array at once and the listener keeps adding to it, so its content
  // depends on when a test looks.
  const loads: string[] = []
  tab.on('request', (request) => {
    if (request.isNavigationRequest()) loads.push(new URL(request.url()).pathname)
  })
  return loads
}

async function slowDown(tab: Page) {
  // The rate is a factor, so 6 makes the processor act six times slower. It holds for the tab of
  // this session, which is why callers slow each tab separately.
  const session = await tab.context().newCDPSession(tab)
  await session.send('Emulation.setCPUThrottlingRate', { rate: 6 })
}

async function openBasketTwice(tenantId: number): Promise<[Page, Page]> {
  const page = await visit({ position: aarhus })
  await walkToLastStep(page, tenantId)
  const other = await openTab(page, '/checkout')
  await fillIn(other)
  // Comes last, so that the walk through the steps still runs at full speed.
  await Promise.all([page, other].map(slowDown))
  return [page, other]
}

/** Both press at once; the faster one stands at the payment page afterwards, and the slower one has been told. */
async function sendTwice(tabs: [Page, Page]) {
  // The delay of 1500 ms widens the gap in which both presses can fall before an answer is back.
  await control(tabs[0], { faults: [{ method: 'POST', path: '/api/orders', delay: 1500 }] })
  await Promise.all(tabs.map(sendOrder))
  // `Promise.any` settles with the first tab to arrive and swallows the later timeout of the
  // other, which `Promise.race` or `Promise.all` would not treat as harmless.
  const first = await Promise.any(tabs.map((tab) => tab.waitForURL('**/payment-page/**').then(() => tab)))
  const second = first === tabs[0] ? tabs[1] : tabs[0]
  await second.getByRole('dialog').getByText('fra et andet vindue').waitFor()
  return { first, second }
}

it('makes one order of a basket that two tabs send at once, and leads both to it', async () => {
  const { first, second } = await sendTwice(await openBasketTwice(100))
  await picture(second, 'sent-elsewhere')
  const [ofFirst, ofSecond] = [watchLoads(first), watchLoads(second)]
  await first.getByTestId('pay').click()
  const number = await followedOrder(first)
  expect(await followedOrder(second)).toBe(number)
  await second.getByRole('dialog').waitFor({ state: 'detached' })
  // Loads under `/payment-page` are left out here, but they count in the total of two further
  // down.
  expect(ofFirst.filter((path) => !path.startsWith('/payment-page'))).toEqual(['/payment/accept'])
  // The slower tab has to reach the order without loading a page.
  expect(ofSecond).toEqual([])
  expect(await sentOrders(first)).toMatchObject([{ method: 'POST', status: 200 }])

  // Looking at it again changes nothing, also for the other tab.
  await second.reload()
  expect(await followedOrder(second)).toBe(number)
  expect(ofFirst).toHaveLength(2)
  expectNoPageErrors()
})

it('lets the customer pay in the slower tab after all, once', async () => {
  const { second } = await sendTwice(await openBasketTwice(100))
  // `sendTwice` returns while the dialog is still open in this tab, so it has to be closed before
  // the button behind it can be pressed.
  await second.keyboard.press('Escape')
  await second.getByRole('button', { name: /^Næste/ }).click()
  await second.getByTestId('pay').click()
  await followedOrder(second)
  // The order matters: one POST from the race, then a PATCH when the slower tab goes on. A second
  // POST would mean a second order.
  expect((await sentOrders(second)).map(({ method }) => method)).toEqual(['POST', 'PATCH'])
})

it('keeps an order that a loading tab overwrites without having seen it', async () => {
  const page = await visit({ position: aarhus })
  await walkToLastStep(page, 100)
  const other = await page.context().newPage()
  await other.clock.install({ time: noon })
  // Stands still between reading the storage and writing to it.
  await other.addInitScript(() => {
    // The first write of `persistedState` puts the native function back before it pauses, so the
    // tab stops once and later writes pass straight through.
    const write = Storage.prototype.setItem
    Storage.prototype.setItem = function (key, value) {
      if (key === 'persistedState') {
        Storage.prototype.setItem = write
        const pause = new XMLHttpRequest()
        // The `false` makes the request synchronous. It blocks the tab's scripts inside `setItem`
        // until the test releases the answer, which a promise could not do.
        pause.open('GET', '/version.json?pause', false)
        pause.send()
      }
      write.call(this, key, value)
    }
  })
  const goOn = await holdBack(other, '**/version.json?pause')
  // Starts listening before the navigation, since the request could otherwise have gone out
  // unnoticed.
  const isPaused = other.waitForRequest('**/version.json?pause')
  // The tab blocks itself while it loads, so waiting for the usual load event might never end.
  await other.goto('/checkout', { waitUntil: 'commit' })
  await isPaused
  await sendOrder(page)
  await page.getByTestId('pay').waitFor()
  goOn()
  // Runs in the tab that was blocked, whose scripts are free again only after the overwriting
  // write. What is found here has therefore outlived that write or been put back after it.
  await other.waitForFunction(() => localStorage.getItem('persistedState')?.includes('"toPay"'))
  await page.getByTestId('pay').click()
  const number = await followedOrder(page)
  expect(await followedOrder(other)).toBe(number)
})

it('confirms a payment in peace, whatever other tabs find out meanwhile', async () => {
  const page = await visit({ position: aarhus })
  await walkToPayment(page, 6)
  const others = await Promise.all([1, 2, 3].map(() => openTab(page, '/checkout')))
  await Promise.all([page, ...others].map(slowDown))
  const loads = watchLoads(page)
  await control(page, { faults: [{ method: 'POST', path: '/api/*payments/*', delay: 2000 }] })
  await page.getByTestId('pay').click()
  await page.waitForURL('**/payment/accept**')
  // Each of them asks the server at its start, and learns of the payment before the page that waits for it.
  await Promise.all(others.map((tab) => tab.reload()))
  const numbers = await Promise.all([page, ...others].map(followedOrder))
  expect(new Set(numbers).size).toBe(1)
  // The slash at the end of the prefix keeps `/payment-page` out of the comparison.
  expect(loads.filter((path) => path.startsWith('/payment/'))).toEqual(['/payment/accept'])
  expect(await sentOrders(page)).toHaveLength(1)
})

it('leaves the card form open while another tab offers later times', async () => {
  const page = await visit({ position: aarhus, size: 'desktop' })
  await control(page, { toggles: { embeddedPaymentEnabled: true } })
  await walkToLastStep(page, 6)
  const other = await openTab(page, '/checkout')
  const time = other.getByLabel(/^Hvornår/)
  await time.waitFor()
  await page.waitForFunction(() => 'Dibs' in window)
  await sendOrder(page)
  const pay = page.getByTestId('pay')
  await pay.waitFor()
  // Not awaited yet: the listener has to be there before the other tab's clock moves. A `storage`
  // event reaches the other documents, not the one that wrote.
  const hasHeard = page.evaluate(
    () =>
      new Promise((resolve) =>
        window.addEventListener('storage', ({ newValue }) => {
          // Times compare as text: "12:45" comes after "12:30", while an entry without a pickup
          // time gives an empty text, which never does.
          const time = /"pickupTime":"([^"]*)/.exec(newValue ?? '')?.[1] ?? ''
          if (time > '12:30') setTimeout(resolve, 300)
        }),
      ),
  )
  await other.clock.fastForward(30 * 60_000)
  await hasHeard
  // A form that had closed would fail here after five seconds instead of using up the whole test's
  // time.
  await pay.click({ timeout: 5000 })
  await followedOrder(page)
})

it('lets nobody change an order that is on its way to the kitchen, in no tab and on no page', async () => {
  const page = await catering.fillBasket(catering.roast)
  await catering.completeOrder(page)
  const other = await page.context().newPage()
  await other.clock.install({ time: catering.noon })
  await other.goto('/checkout')
  await other.getByTestId('total').waitFor(catering.patient)
  // Keeps the order unanswered until `answer()` is called, so everything in between happens while
  // it is on its way.
  const answer = await holdBack(page, '**/api/orders')
  await catering.payAtPickup(page).click()
  for (const tab of [page, other]) {
    await tab.clock.fastForward(1500)
    await tab.getByRole('dialog').getByText('Din bestilling bliver sendt').waitFor()
    // Escape must not close this dialog; the count of one in each tab further down proves it.
    await tab.keyboard.press('Escape')
  }
  const { pathname } = new URL(page.url())
  await page.evaluate(() => history.back())
  // Nothing is expected to change, so there is no event to wait for, just a short time in which a
  // wrong change could show.
  await Promise.all([page, other].map((tab) => tab.waitForTimeout(300)))
  expect([await page.getByRole('dialog').count(), await other.getByRole('dialog').count()]).toEqual([1, 1])
  expect(new URL(page.url()).pathname).toBe(pathname)
  await picture(page, 'order-on-its-way')
  answer()
  await catering.orderNumber(page)
  await other.getByRole('dialog').getByText('fra et andet vindue').waitFor(catering.patient)
  expect(await page.getByRole('dialog').count()).toBe(0)
  expectNoPageErrors()
})

it('cooks an order once that two tabs send to be paid at pickup', async () => {
  const page = await catering.fillBasket({
    tenantId: 3,
    dish: 'weekendbrunch',
    guests: 10,
    shop: 'Pimlo Hellerup',
  })
  await catering.completeOrder(page)
  const other = await page.context().newPage()
  await other.clock.install({ time: catering.noon })
  await other.goto(page.url())
  await catering.agree(other)
  const tabs = [page, other]
  await Promise.all(tabs.map(slowDown))
  await control(page, { faults: [{ method: 'POST', path: '/api/orders', delay: 1500 }] })
  // At once: a press that waits for its page to come to rest may come after the other tab's order.
  await Promise.all(tabs.map((tab) => catering.payAtPickup(tab).dispatchEvent('click')))
  // The winner is the tab that shows an order number first; the other one must then report the
  // order and an empty basket.
  const thanks = await Promise.any(tabs.map((tab) => catering.orderNumber(tab).then(() => tab)))
  const second = thanks === page ? other : page
  await second.getByRole('dialog').getByText('fra et andet vindue').waitFor(catering.patient)
  await second.getByText('Kurven er tom').waitFor(catering.patient)
  await picture(second, 'ordered-elsewhere')
  expect(await sentOrders(page)).toHaveLength(1)
  expectNoPageErrors()
})
