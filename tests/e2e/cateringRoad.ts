import type { Page } from 'playwright-core'
import { visit, type Visit } from './browser'

/* The way of a host through a catering brand's shop, for the tests of what may happen there. */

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
  /** At the car */
  isDriveIn?: boolean
  settings?: object
}

/** From a dish to the basket that holds it, for the third day that the kitchen offers. */
export async function fillBasket({ tenantId, dish, guests, shop, size, isDriveIn, settings }: Host) {
  const page = await visit({ size })
  await page.clock.install({ time: noon })
  await control(page, { clock: noon, ...settings })
  await page.goto(`/product/${dish}/?tenantId=${tenantId}`)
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
  await button(page, /^Gå til betaling/).waitFor(patient)
  return page
}

/** Answers what the order still needs. */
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
  await page.getByRole('checkbox').first().waitFor(patient)
  for (const box of await page.getByRole('checkbox').all()) await box.check()
}

export const payNow = (page: Page) => button(page, /^Afsend bestilling og betal/)
export const payAtPickup = (page: Page) => button(page, 'Betal ved afhentning')

export async function orderNumber(page: Page) {
  await page.waitForURL('**/checkout/step/2', patient)
  return page.getByTestId('order-number').innerText()
}
