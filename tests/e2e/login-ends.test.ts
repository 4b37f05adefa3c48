/*
 * Ends a customer's login at awkward moments and checks that they learn what was lost and get it
 * back by signing in again. `endLogin` makes the chosen paths answer 401 and the token request
 * fail, and returns a function that lifts both; call it before the next `signIn`, or the new login
 * is refused as well. `dishes` and the button's label are compared before and after, to show that
 * the order is the same. The last tests cover a logout in another tab and a membership whose
 * cancellation did not get through.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { picture, visit } from './browser'
import { aarhus, control, noon, openTab, sendOrder, walkToLastStep } from './orderRoad'

/**
 * The address is the same for all; who signs in is decided by the customer button on the next
 * screen. The page must already show the e-mail field, as nothing is opened here.
 */
async function signIn(page: Page, customer: string) {
  const field = page.locator('input[type=email]').first()
  await field.fill('bo.basic@sandbox.example')
  await field.press('Enter')
  await page.getByTestId(`customer-${customer}`).click()
}

/** The platform refuses the login at these paths, and the provider does not renew it. */
async function endLogin(page: Page, ...paths: string[]) {
  await control(page, {
    faults: paths.map((path) => ({ path, status: 401, body: { message: 'expired' } })),
  })
  // Without this the application could fetch a new token and repeat the request, and the login
  // would not end.
  await page.route('**/oauth/token', (route) =>
    route.fulfill({ status: 400, json: { error: 'invalid_grant' } }),
  )
  return async () => {
    await page.unroute('**/oauth/token')
    // This clears the whole list, so faults set for another purpose would be gone, too.
    await control(page, { faults: [] })
  }
}

const notice = (page: Page) => page.getByRole('dialog', { name: 'Du er blevet logget ud' })
const notSent = 'Din bestilling er ikke sendt.'
/**
 * Sorted, so that a gift which is put back later than the other dishes still compares as equal.
 */
const dishes = (page: Page) =>
  page.evaluate(() =>
    JSON.parse(localStorage.getItem('persistedState')!)
      .cart.persistedData.newCartData.productSelections.map(
        ({ productId }: { productId: string }) => productId,
      )
      .sort(),
  )

async function redeemBurger(page: Page) {
  await page.getByRole('button', { name: 'Indløs burger' }).click()
  await page.getByRole('button', { name: 'Tilføj mere til ordre' }).click()
}

it('tells a customer whose login has run out overnight that the free burger is missing, and keeps it for them', async () => {
  const page = await visit({ position: aarhus })
  await control(page, { clock: noon })
  await page.clock.install({ time: noon })
  await page.goto('/?tenantId=6')
  await signIn(page, 'punch')
  await redeemBurger(page)
  await page.getByTestId('order').click()
  await page.locator('main li button').filter({ hasText: 'Aarhus' }).first().click()
  const fries = page.locator('[data-product="fries"]').first()
  await fries.getByRole('button', { name: /^(Tilføj|\+)/ }).click()
  // The fries must be stored before the login ends, because the page is loaded anew after that.
  await expect.poll(() => dishes(page)).toEqual(['fries', 'gift-burger'])

  const renew = await endLogin(page, '/api/user-punch-cards', '/api/temp-orders')
  await page.goto('/')
  await notice(page).getByText('Gratis Zeffan Burger').waitFor()
  await notice(page).getByText('Pris nu: 30 kr.').waitFor()
  // No order was being sent, so this sentence would only alarm the customer.
  expect(await notice(page).getByText(notSent).count()).toBe(0)
  await picture(page, 'login-ended-burger')
  // The gift leaves the basket together with the login, while the paid dish stays.
  await expect.poll(() => dishes(page)).toEqual(['fries'])
  await renew()
  // The server could give the burger back as well.
  await control(page, { faults: [{ path: '/api/temp-orders', status: 500 }] })
  await notice(page).getByRole('button', { name: 'Log ind' }).click()
  await signIn(page, 'punch')
  await expect.poll(() => dishes(page)).toEqual(['fries', 'gift-burger'])
})

// The last column lists dishes that are gone when the customer returns; the one before it is the
// loss that the notice must name.
it.each<[string, number, string, string, string[]]>([
  ['gift', 6, 'punch', 'Gratis Zeffan Burger', []],
  ['without a gift eaten meanwhile', 6, 'punch', 'Gratis Zeffan Burger', ['gift-burger']],
  ['points', 100, 'points', 'din rabat på 32 kr.', []],
  ['member’s price', 100, 'basic', 'din rabat på 9,60 kr.', []],
])(
  'leads a customer who signs in again at the payment button back to the same order: %s',
  async (_, tenantId, customer, missing, eaten) => {
    const page = await visit({ position: aarhus })
    await control(page, { clock: noon })
    await page.clock.install({ time: noon })
    await page.goto(`/check-email?tenantId=${tenantId}`)
    await signIn(page, customer)
    // Either way the login is complete before the walk begins: the burger can be redeemed, or the
    // customer's name is shown.
    if (customer === 'punch') await redeemBurger(page)
    else await page.getByRole('button', { name: /^(Bo|Poul)$/ }).waitFor()
    await walkToLastStep(page, tenantId, { isEmailKnown: true })
    const button = page.getByRole('button', { name: /^(Betal|Næste)/ })
    await button.waitFor()
    const ordered: string[] = await dishes(page)
    // What must be there again afterwards: the dishes without those eaten meanwhile, and the label
    // of the button, so that a different text or sum would fail. A gift costs nothing, so the
    // label is expected to stay the same without it.
    const before = [ordered.filter((dish) => !eaten.includes(dish)), await button.innerText()]

    // The login ends just before sending, so the steps up to the button run as a signed-in
    // customer and the order itself is refused.
    const renew = await endLogin(page, '/api/orders')
    await sendOrder(page)
    await notice(page).getByText(missing).waitFor()
    await notice(page).getByText(notSent).waitFor()
    await picture(page, `login-ended-${customer}`)
    await renew()
    // The order of another device has taken it off the server's list.
    if (eaten.length) await page.route('**/api/temp-orders*', (route) => route.fulfill({ json: {} }))
    await notice(page).getByRole('button', { name: 'Log ind' }).click()
    await signIn(page, customer)
    await page.waitForURL('**/checkout')
    await button.waitFor()
    await picture(page, `login-ended-${customer}-back`)
    // Polled as a pair, since the dishes and the discount may return one after the other.
    await expect.poll(async () => [await dishes(page), await button.innerText()]).toEqual(before)
  },
)

it('shows an empty basket to a customer who had only a gift in it, and has logged out in another tab', async () => {
  const page = await visit({ position: aarhus })
  await control(page, { clock: noon })
  await page.clock.install({ time: noon })
  await page.goto('/?tenantId=6')
  await signIn(page, 'punch')
  await redeemBurger(page)
  await page.getByTestId('order').click()
  await page.locator('main li button').filter({ hasText: 'Aarhus' }).first().click()
  await page.getByTestId('goToBasket').click()
  const next = page.getByRole('button', { name: /^Næste/ })
  await next.click()
  await page.getByRole('button', { name: 'Tag med' }).waitFor()

  // The logout happens in a second tab, and the first one is not reloaded: it has to notice by
  // itself.
  const other = await openTab(page, '/user-profile')
  await other.getByRole('button', { name: /^Log(out| ud)$/ }).click()
  // A customer who is logged out has to give an e-mail address before going on.
  await page.getByRole('textbox', { name: /^E-mail/ }).fill('pia@sandbox.example')
  await next.click()
  await page.getByRole('button', { name: 'Tag med' }).waitFor()
  await next.click()
  // The gift was all there was, so the order has nothing left and must not be sent.
  await page.getByText('Din kurv er tom').waitFor()
  await page.getByRole('button', { name: 'Bestil mere' }).click()
  await page.waitForURL('**/category/**')
})

it.each(['phone', 'desktop'] as const)(
  'says that a membership was not cancelled, and leads back to it: %s',
  async (size) => {
    const page = await visit({ size })
    // The exact name matters: "Opsig" would otherwise also match "Opsig abonnement" and "Ja,
    // Opsig".
    const button = (name: string) => page.getByRole('button', { name, exact: true })
    await page.goto('/check-email?tenantId=100')
    await signIn(page, 'premium')
    await button('Petra').first().click()
    await page.getByRole('button', { name: /ZuzovovOROD Premium/ }).click()
    await button('Opsig abonnement').click()
    await button('Opsig').click()
    // Set right before the last confirmation, so that it is the cancellation itself that gets
    // refused.
    const renew = await endLogin(page, '/api/subscriptions/cancel')
    await button('Ja, Opsig').click()
    await page.waitForURL('**/check-email')
    await page.getByRole('dialog').getByText('Det, du trykkede på sidst, er ikke sket').waitFor()
    await picture(page, `not-cancelled-${size}`)
    await renew()
    // The message has to be closed before the login form beneath it is used.
    await page.keyboard.press('Escape')
    await signIn(page, 'premium')
    // On computers, the pages of the membership lie in a panel, which has closed.
    await page.waitForURL(size === 'phone' ? '**/subscription-plan-cancel' : '**/subscription-plans')
    await button(size === 'phone' ? 'Opsig' : 'Opsig abonnement').waitFor()
  },
)
