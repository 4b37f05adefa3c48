import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { visit, type Visit } from './browser'
import { expectPayment, sentOrders } from './orders'

/* Functions that order at a catering brand, for several test files. */

/** A Wednesday */
export const noon = '2027-03-10T12:00:00+01:00'
export const patient = { timeout: 20_000 }

export const control = (page: Page, orders: object) => page.request.post('/sandbox/control', { data: orders })
export const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true })
export const total = (page: Page) => page.getByTestId('total').innerText()

interface Host {
  tenantId: number
  dish: string
  guests: number
  shop: string
  size?: Visit['size']
  isOldSafari?: boolean
  /** At the car */
  isDriveIn?: boolean
  settings?: object
}

export const roast = {
  tenantId: 2,
  dish: 'flaeskesteg-med-det-hele',
  guests: 12,
  shop: 'Tolvik Ishøj',
}
export const brunch = { tenantId: 3, dish: 'weekendbrunch', guests: 10, shop: 'Pimlo Hellerup' }
export const lamb = {
  tenantId: 5,
  dish: 'braiseret-lam-med-rodfrugter',
  guests: 8,
  shop: 'Nelvo Kongens Nytorv',
}

/** Every brand, on both kinds of screen and paid in both ways; the last is what the food costs. */
export const hosts = [
  ['phone', 'card', roast, '1428,-'],
  ['desktop', 'pickup', roast, '1428,-'],
  ['phone', 'pickup', brunch, '1190,-'],
  ['desktop', 'card', brunch, '1190,-'],
  ['phone', 'card', lamb, '1352,-'],
  ['desktop', 'pickup', lamb, '1352,-'],
] as const

/** Puts a dish into the basket, for the third day that the kitchen offers. */
export async function fillBasket({ settings, ...host }: Host) {
  const page = await visit(host)
  await page.clock.install({ time: noon })
  await control(page, { clock: noon, ...settings })
  await page.goto(`/product/${host.dish}/?tenantId=${host.tenantId}`)
  return takeDish(page, host)
}

/** On the dish's page */
export async function takeDish(page: Page, { tenantId, guests, shop, isDriveIn }: Host) {
  const isAskedFirst = tenantId === 5
  if (isAskedFirst) await page.locator('.shop-card').filter({ hasText: shop }).click(patient)
  const quantity = page.getByRole('textbox', { name: /^Antal/ })
  await quantity.fill(String(guests), patient)
  await quantity.press('Enter')
  await button(page, 'Tilføj til kurv').first().click()
  const drawer = page.getByRole('dialog')
  if (!isAskedFirst) {
    await drawer.getByText(shop, { exact: true }).click(patient)
    if (isDriveIn) await drawer.getByText(/drive-in/).click()
    await button(page, 'Vælg').click()
  }
  await drawer.locator('[role=gridcell] button:enabled').nth(2).click(patient)
  await button(page, 'Næste').click()
  await page.getByRole('dialog').getByRole('button', { name: 'Gå til kurven' }).click(patient)
  await page.getByTestId('total').waitFor(patient)
  return page
}

/** Fills in everything that the order still needs. */
export async function completeOrder(page: Page) {
  await button(page, /^Gå til betaling/).click()
  await button(page, 'Vælg: Afhentningstidspunkt').click(patient)
  await page.getByRole('dialog').getByText('12:00', { exact: true }).click(patient)
  await button(page, 'Næste').click()
  await page.getByRole('textbox', { name: 'For- og efternavn' }).fill('Ida Marie Holm')
  await page.getByRole('textbox', { name: 'Mobilnummer' }).fill('20304050')
  await page.getByRole('textbox', { name: 'E-mail' }).fill('ida@sandbox.example')
  await button(page, 'Vælg').click()
  await agree(page)
}

export async function agree(page: Page) {
  // Wait for the next page, because the basket has a checkbox too, for warm food.
  await button(page, /^(Afsend bestilling|Betal |Bestil$)/)
    .first()
    .waitFor(patient)
  for (const box of await page.getByRole('checkbox').all()) await box.check()
}

export async function closeNotice(page: Page, text: string) {
  await page.getByRole('dialog').getByText(text).waitFor(patient)
  await page.keyboard.press('Escape')
}

export const payNow = (page: Page) => button(page, /^Afsend bestilling og betal/)
export const payAtPickup = (page: Page) => button(page, 'Betal ved afhentning')

export async function orderNumber(page: Page) {
  await page.waitForURL('**/checkout/step/2', patient)
  return page.getByTestId('order-number').innerText()
}

/** The links in the shop's e-mails about an order. */
export async function linksOfOrder(page: Page, number: string) {
  const { extId } = (await (await page.request.get(`/api/orders/${number}`)).json()) as { extId: string }
  return { messages: `/order-messages/${extId}`, invoice: `/invoices/${extId}` }
}

/** Checks that the payment page has the same amount as the basket, and pays. */
export async function payByCard(page: Page, shop: string, sum: string) {
  await page.getByTestId('pay').waitFor(patient)
  await expectPayment(page, { amount: sum.replace(/^(\d)(\d{3}),-$/, '$1.$2,00'), shop })
  await page.getByTestId('pay').click()
}

/** The platform has received one order, for what the host chose and typed. */
export async function expectOneOrder(page: Page, { tenantId, guests }: Host, isPrepaid: boolean) {
  const [order, ...more] = await sentOrders(page)
  expect(more).toEqual([])
  expect(order).toMatchObject({
    method: 'POST',
    status: 200,
    body: {
      tenantId,
      pickupDate: expect.stringMatching(/^2027-03-1\d$/),
      pickupTime: '12:00',
      productSelections: [{ quantity: guests }],
      customerDetails: { name: 'Ida Marie Holm', email: 'ida@sandbox.example', telephone: '20304050' },
      userConsent: true,
      isPrepaid,
    },
  })
}
