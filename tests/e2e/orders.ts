/*
 * Reads back which orders the client has sent to the sandbox, and drives the restaurant chain's
 * basket to payment. expectPayment builds on sentOrders: it takes the newest order and looks its
 * shop up in the list of the same tenant. fillBasket only registers a script, so it has to be
 * called before the page loads. After that, checkOut opens the basket and sends the order, and
 * orderFromBasket adds the wait for the payment page.
 */
import type { Page } from 'playwright-core'
import { expect } from 'vitest'
import { origin } from './browser'

/** A request that makes or changes an order. */
export interface SentOrder {
  method: string
  status: number
  body: Record<string, unknown> & {
    tenantId: number
    shopId: string
    pickupTime: string
    customerDetails: Record<string, unknown>
    orderOptions: Record<string, unknown>
  }
}

export async function sentOrders(page: Page): Promise<SentOrder[]> {
  const requests = await page.request.get(`${origin}/sandbox/requests`, { params: { path: '/api/orders' } })
  // Questions about an order go to the same path. Without them, the length counts the attempts to
  // make or change an order, refused ones included.
  return ((await requests.json()) as SentOrder[]).filter(({ method }) => method !== 'GET')
}

/** Checks the amount and the shop on the payment page. Tests pass amounts that were worked out by hand. */
export async function expectPayment(page: Page, { amount, shop }: { amount: string; shop: string }) {
  // The start and the whitespace pin the whole number down: "89" matches neither "189 kr." nor
  // "895 kr.".
  expect(await page.getByTestId('amount').innerText()).toMatch(new RegExp(`^${amount}\\s`))
  // At least one order must have been sent, or reading the body throws.
  const { tenantId, shopId } = (await sentOrders(page)).at(-1)!.body
  const answer = await page.request.get(`${origin}/api/shops?tenantId=${tenantId}`)
  const shops = (await answer.json()) as { id: string; shopName: string }[]
  expect(shops.find(({ id }) => id === shopId)?.shopName).toBe(shop)
}

/** Puts a dish into the stored basket before the page starts. */
export const fillBasket = (page: Page, productId: string) =>
  page.addInitScript((id) => {
    // The script runs again at each load of the tab. The mark keeps a reload from overwriting what
    // the test has done to the basket since.
    if (sessionStorage.getItem('basket-filled')) return
    const state = JSON.parse(localStorage.getItem('persistedState') ?? 'null')
    const basket = state?.cart?.persistedData?.newCartData
    // No mark is set here, so the next load tries again once the client has stored a basket.
    if (!basket) return
    const dish = { productId: id, productSelectionId: 'one', quantity: 2, groups: [], configurations: [] }
    basket.productSelections = [dish]
    localStorage.setItem('persistedState', JSON.stringify(state))
    sessionStorage.setItem('basket-filled', 'true')
  }, productId)

/** Goes from the restaurant chain's basket to the last step, and sends the order. */
export async function checkOut(page: Page, action = 'Betal') {
  await page.goto('/checkout')
  await page.getByRole('button', { name: new RegExp(`^${action}`) }).click()
  const field = page.getByRole('textbox', { name: /^Navn/ })
  const noThanks = page.getByRole('button', { name: 'Nej tak, gå til betaling' })
  // Either the offer or the contact form comes next. isVisible doesn't wait, so one of them must
  // be on the screen before it is asked.
  await field.or(noThanks).first().waitFor()
  if (await noThanks.isVisible()) await noThanks.click()
  await field.fill('Ida Marie Holm')
  await page.getByRole('textbox', { name: /^E-mail/ }).fill('ida@sandbox.example')
  await page.getByRole('textbox', { name: /^Telefon/ }).fill('20304050')
  await page.getByRole('checkbox', { name: /handelsbetingelser/i }).check()
  await page.getByRole('button', { name: /^Næste/ }).click()
}

export async function orderFromBasket(page: Page) {
  await checkOut(page)
  await page.getByTestId('pay').waitFor()
}
