/*
 * Signs customers in and out in a real browser and judges the result by the token in localStorage,
 * the address and the requests that the sandbox has recorded. Each test opens its own page, and
 * commands to the sandbox go out before the step they should affect. The email form leads to a
 * login page whose `continue` button completes the sign-in; the token appears some time after that
 * click, so it is polled for. The later tests start a login in the middle of an order and check
 * that the customer returns to the same place with the order intact.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { shellScript } from '../../sandbox/fakeShell'
import { visit } from './browser'
import { aarhus, followedOrder, noon, sendOrder, walkToLastStep, walkToPayment } from './orderRoad'

/**
 * The address is relative, so it relies on a base URL in the browser context. Playwright doesn't
 * throw on an error status, so a rejected command shows only in the steps that follow.
 */
const control = (page: Page, command: object) => page.request.post('/sandbox/control', { data: command })

/** The sign-in as it is kept for the next visit. */
const tokenOf = (page: Page): Promise<string | null | undefined> =>
  page.evaluate(
    () =>
      JSON.parse(localStorage.getItem('persistedState') ?? '{}').applicationUser?.persistedData.userIdpToken,
  )

/**
 * Enter submits the form, and the function returns without waiting for the next page. Callers go
 * on with a click on `continue`, which waits for the button by itself.
 */
async function typeEmail(page: Page) {
  const field = page.locator('input[type=email]').first()
  await field.fill('bo.basic@sandbox.example')
  await field.press('Enter')
}

/** Keeps a request waiting until the test lets it through. */
async function holdBack(page: Page, address: string) {
  // The promise's executor runs at once and replaces this placeholder, so the function that is
  // returned is already the one that lets the request through.
  let answer = (): void => undefined
  const isAnswered = new Promise<void>((resolve) => (answer = resolve))
  // Listening starts before the route is set and isn't awaited here: the request comes only after
  // the caller's next click, so awaiting it would block the test.
  const isAsked = page.waitForRequest(address)
  // Matching requests share one promise. They all wait until `answer` is called, and later ones
  // pass straight through.
  await page.route(address, (route) => isAnswered.then(() => route.continue()))
  return { isAsked, answer }
}

it.each([
  ['TavrinIdp', '/?tenantId=100', '/check-email'],
  ['Auth0', '/?tenantId=100', '/check-email'],
  ['Gigya', '/?tenantId=6', '/check-email'],
])(
  'signs a customer in with %s, keeps them signed in, and lets them sign out of every tab',
  async (idpProvider, brand, entry) => {
    const page = await visit()
    // The provider is chosen before the first load, so the shop has no chance to start with
    // another one.
    await control(page, { idpProvider })
    await page.goto(brand)
    await page.waitForFunction(() => window.APP_INITIALIZED)
    // This address names no tenant. The shop must still know it from the visit before.
    await page.goto(entry)
    await typeEmail(page)
    await page.getByTestId('continue').click()
    await expect.poll(() => tokenOf(page), { timeout: 15_000 }).toBeTruthy()
    // Neither code nor token stays in the address.
    await expect.poll(() => new URL(page.url()).search).not.toMatch(/code=|state=|token=/)
    // A fresh load drops everything in memory, so a token that is still there was really kept.
    await page.reload()
    await page.waitForFunction(() => window.APP_INITIALIZED)
    expect(await tokenOf(page)).toBeTruthy()

    await page.goto('/user-profile')
    // A page of the same context shares localStorage with the first, as a second tab does.
    const other = await page.context().newPage()
    await other.goto('/user-profile')
    const signOut = (tab: Page) => tab.getByRole('button', { name: /^Log(out| ud)$/ })
    // The other tab must show its button before the sign-out. Waiting for `hidden` also succeeds
    // for a button that was never there, and would then prove nothing.
    await signOut(other).waitFor()
    await signOut(page).click()
    // Only null will do. A missing `applicationUser` would give undefined, so the stored state
    // must remain, with its token cleared.
    await expect.poll(() => tokenOf(page), { timeout: 15_000 }).toBe(null)
    await signOut(other).waitFor({ state: 'hidden' })
    await page.waitForURL((url) => url.pathname === '/')
  },
)

it('finds the membership of who loads the page anew right after signing in', async () => {
  const page = await visit()
  await page.goto('/?tenantId=100')
  await page.waitForFunction(() => window.APP_INITIALIZED)
  // Only the first lookup of the membership is held, for 20 seconds. The page is left while that
  // one is pending, and the lookup after the new load is answered normally.
  await control(page, { faults: [{ path: '/api/subscriptions/exists', delay: 20_000, times: 1 }] })
  await page.goto('/check-email')
  await typeEmail(page)
  await page.getByTestId('continue').click()
  // The token must be stored before the page is left. Otherwise the test would interrupt the login
  // itself, not just the lookup after it.
  await expect.poll(() => tokenOf(page), { timeout: 15_000 }).toBeTruthy()
  await page.goto('/shop-selection')
  const plan = () =>
    page.evaluate(
      () =>
        JSON.parse(localStorage.getItem('persistedState')!).applicationUser.persistedData.customerDetails
          ?.subscriptionDetails.subscriptionPlanName,
    )
  // The plan is undefined until the customer's details are stored, so the poll goes on until the
  // second lookup has delivered them.
  await expect.poll(plan, { timeout: 20_000 }).toBe('ZuzovovOROD Basic')
})

it('signs a customer in inside the phone app', async () => {
  const page = await visit()
  // The script has to be registered before `goto`, because init scripts run ahead of the page's
  // own scripts.
  await page.addInitScript({ content: await shellScript('ios') })
  await page.goto('/#/check-email')
  await typeEmail(page)
  // In the app, the login page opens in a frame on top of the shop, so the button is looked for
  // inside that frame.
  await page.frameLocator('[data-testid=in-app-browser] iframe').getByTestId('continue').click()
  await expect.poll(() => tokenOf(page), { timeout: 15_000 }).toBeTruthy()
  // `count` looks once and doesn't wait: the in-app browser must be gone by the time the token is
  // found.
  expect(await page.getByTestId('in-app-browser').count()).toBe(0)
})

it.each([
  ['/?code=planted&state=planted', 100],
  ['/?id_token=x.eyJzdWIiOiJldmlsIn0.x', 6],
])('takes no login that this browser did not start: %s', async (address, tenantId) => {
  const page = await visit()
  await page.goto(`/?tenantId=${tenantId}`)
  await page.waitForFunction(() => window.APP_INITIALIZED)
  await page.goto(address)
  await page.waitForFunction(() => window.APP_INITIALIZED)
  // There is no event to wait for when nothing should happen. The fixed second gives a wrongly
  // accepted login time to show.
  await page.waitForTimeout(1000)
  expect(await tokenOf(page)).toBeFalsy()
  // The stored state alone could miss an attempt, so no registration may have reached the server
  // either.
  const asked = await page.request.get('/sandbox/requests', {
    params: { path: '/api/app-users', method: 'POST' },
  })
  expect(await asked.json()).toEqual([])
})

it('leads whoever signs in from the checkout back to their order', async () => {
  const page = await visit({ position: aarhus })
  await walkToLastStep(page, 100)
  await page.getByRole('button', { name: 'Log ind' }).click()
  await page.waitForURL('**/check-email')
  await typeEmail(page)
  await page.getByTestId('continue').click()
  await page.waitForURL('**/checkout')
  // The total must lie from 20 to 29 kr. A guest of this tenant pays 32,00 at the end of the walk
  // in the order tests, so this shows both a kept basket and a price that changed with the login.
  await page.getByRole('button', { name: /^(Betal|Næste) 2[0-9],/ }).waitFor()
})

it('leads whoever signs in for the points of their order back to its number', async () => {
  const page = await visit({ position: aarhus })
  await control(page, { toggles: { corvanePointsUpsellForGuestsFeature: true } })
  await walkToPayment(page, 100)
  await page.getByTestId('pay').click()
  // The number is read before the login, as the later checks compare with it.
  const orderNumber = await followedOrder(page)
  await page.getByRole('button', { name: 'Log in / Tilmeld' }).click()
  await page.waitForURL('**/check-email')
  // The number is also there after going back.
  await page.goBack()
  expect(await followedOrder(page)).toBe(orderNumber)
  await page.getByRole('button', { name: 'Log in / Tilmeld' }).click()
  await typeEmail(page)
  await page.getByTestId('continue').click()
  expect(await followedOrder(page)).toBe(orderNumber)
  expect(await tokenOf(page)).toBeTruthy()
  // The server must have been told which order the points belong to, so the registration has to
  // carry the same number.
  const registered = await page.request.get('/sandbox/requests', {
    params: { path: '/api/app-users', method: 'POST' },
  })
  expect((await registered.json())[0]).toMatchObject({ path: '/api/app-users', body: { orderNumber } })
})

it('opens the restaurants at the first tap after a login that is still being answered', async () => {
  const page = await visit()
  // Their page is fetched only at the tap.
  await page.addInitScript(() =>
    Object.defineProperty(navigator, 'connection', { value: { saveData: true } }),
  )
  await page.goto('/?tenantId=100')
  await page.waitForFunction(() => window.APP_INITIALIZED)
  await page.goto('/check-email')
  await typeEmail(page)
  // Both holds are set before the click that starts the login. A route that is added later would
  // miss a request already sent.
  const login = await holdBack(page, '**/oauth/token')
  const shops = await holdBack(page, '**/assets/shops-*.js')
  await page.getByTestId('continue').click()
  await login.isAsked
  await page.getByTestId('order').click()
  await shops.isAsked
  // The login is answered first, while the page of restaurants is still on its way. The token must
  // be stored in between, and the pending tap must still lead to the restaurants.
  login.answer()
  await expect.poll(() => tokenOf(page), { timeout: 15_000 }).toBeTruthy()
  shops.answer()
  await page.waitForURL('**/shop-selection')
  await page.goBack()
  // Going back must not reveal an address that still carries the parameters of the login.
  expect(new URL(page.url()).search).toBe('')
})

it('takes nobody from the menu whose login has run out, and leads them from the payment button to a login and back', async () => {
  const page = await visit({ position: aarhus })
  const signIn = async () => {
    await typeEmail(page)
    await page.getByTestId('continue').click()
    await expect.poll(() => tokenOf(page), { timeout: 15_000 }).toBeTruthy()
  }
  await page.goto('/?tenantId=6')
  await page.waitForFunction(() => window.APP_INITIALIZED)
  await page.goto('/check-email')
  await signIn()
  // The login’s own requests must be answered before it runs out, and the stars are asked for last.
  await page.getByText('Saml 6 stjerner').waitFor()
  // Leaving the shop stops its scripts, so none of them can notice the change of time before the
  // walk begins.
  await page.goto('about:blank')
  // Years later, by the clock of the order: the login has run out, which is heard of only in the menu.
  await control(page, {
    faults: ['/api/user-punch-cards', '/api/temp-orders'].map((path) => ({ path, delay: 3000 })),
  })
  await walkToLastStep(page, 6, { isEmailKnown: true })
  // The token is still stored at the last step, so the expired login comes to light at the payment
  // button and not earlier.
  expect(await tokenOf(page)).toBeTruthy()
  await sendOrder(page)
  await page.getByText('Du er blevet logget ud.').waitFor()
  await page.waitForURL('**/check-email')
  // The delays are lifted before the second login, which has to work at normal speed.
  await control(page, { faults: [] })
  await page
    .getByRole('button', { name: /Luk|OK/i })
    .first()
    .click()
  await signIn()
  await page.waitForURL('**/checkout')
  await page.getByText('bo.basic@sandbox.example').waitFor()
  await sendOrder(page)
  await page.getByTestId('pay').waitFor()
})

it.each(['phone', 'desktop'] as const)('leads who signs in from the menu back to it: %s', async (size) => {
  const page = await visit({ position: aarhus, size })
  // The sandbox and the browser get the same time, as each has a clock of its own.
  await control(page, { clock: noon })
  await page.clock.install({ time: noon })
  await page.goto('/?tenantId=100')
  await page.getByTestId('order').click()
  await page.locator('main li button').filter({ hasText: 'Aarhus' }).first().click()
  await page.waitForURL('**/delivery-method')
  await page.getByRole('button', { name: /^Næste/ }).click()
  const fries = page.locator('[data-product="fries"]').first()
  await fries.getByRole('button', { name: /^(Tilføj|\+)/ }).click()
  // The address is kept as it is now, because the login must lead back to exactly this one.
  const menu = page.url()
  await page.getByRole('button', { name: 'Log ind' }).first().click()
  // On a desktop, a dialog has to be confirmed before the login opens. On a phone, waiting for it
  // would fail.
  if (size === 'desktop') await page.getByRole('dialog').getByRole('button', { name: 'OK' }).click()
  await page.waitForURL('**/check-email')
  await typeEmail(page)
  await page.getByTestId('continue').click()
  await page.waitForURL(menu)
  // `exact` matters for so short a name: otherwise a button that merely contains these two letters
  // would match.
  await page.getByRole('button', { name: 'Bo', exact: true }).waitFor()
})
