import type { Page } from 'playwright-core'
import { origin } from './browser'
import { fillIn } from './contactData'

export { fillIn }

/* Functions that order at the chains, for several test files. */

export const noon = '2030-06-03T12:00:00+02:00'
export const aarhus = { latitude: 56.15, longitude: 10.2 }

export const control = (page: Page, orders: object) =>
  page.request.post(`${origin}/sandbox/control`, { data: orders })

/** Another tab of the same customer. */
export async function openTab(page: Page, path: string): Promise<Page> {
  const tab = await page.context().newPage()
  await tab.clock.install({ time: noon })
  await tab.goto(path)
  return tab
}

const next = (page: Page) => page.getByRole('button', { name: /^Næste/ })

/** Goes from the front page to the button that sends the order, like a new customer with a phone. */
export async function walkToLastStep(
  page: Page,
  tenantId: number,
  {
    shop = 'Aarhus',
    method,
    isEmailKnown = false,
    look = async () => undefined,
  }: {
    shop?: string
    method?: string
    /** The burger chain asks customers who are signed in for no contact data. */
    isEmailKnown?: boolean
    /** Called on each screen before the customer goes on. */
    look?: (screen: string) => Promise<unknown>
  } = {},
) {
  await control(page, { clock: noon })
  await page.clock.install({ time: noon })
  await page.goto(`/?tenantId=${tenantId}`)
  await page.getByTestId('order').waitFor()
  await look('front page')
  await page.getByTestId('order').click()
  const shopRow = page.locator('main li button').filter({ hasText: shop }).first()
  await shopRow.waitFor()
  await look('shops')
  await shopRow.click()
  if (tenantId === 100) {
    await page.waitForURL('**/delivery-method')
    if (method) {
      const choice = page.getByRole('button', { name: method })
      await choice.waitFor()
      // Don't tap a preselected method, because that would clear it.
      if ((await choice.getAttribute('aria-pressed')) !== 'true') await choice.click()
    }
    await look('method')
    await next(page).click()
  }
  const fries = page.locator('[data-product="fries"]').first()
  await fries.getByRole('button', { name: /^(Tilføj|\+)/ }).click()
  await page.getByTestId('goToBasket').waitFor()
  await look('menu')
  await page.getByTestId('goToBasket').click()
  await page.getByRole('heading', { name: 'Din bestilling' }).waitFor()
  await look('basket')

  if (tenantId === 100) {
    await page.getByRole('button', { name: /^Betal/ }).click()
    const noThanks = page.getByRole('button', { name: 'Nej tak, gå til betaling' })
    await noThanks.waitFor()
    await look('offer')
    await noThanks.click()
  } else {
    await next(page).click()
  }
  if (!isEmailKnown) {
    await fillIn(page)
    await look('contact')
  }
  if (tenantId === 6) {
    if (!isEmailKnown) await next(page).click()
    await page.getByRole('button', { name: 'Tag med' }).click()
    await look('pickup')
  }
}

export async function sendOrder(page: Page) {
  await page.getByRole('checkbox', { name: /handelsbetingelser/i }).check()
  await next(page).click()
}

export async function walkToPayment(page: Page, tenantId: number) {
  await walkToLastStep(page, tenantId)
  await sendOrder(page)
  await page.getByTestId('pay').waitFor()
}

export const ticket = (page: Page) => page.locator('.ticket')
/** Returns the number on the page that follows the order. */
export async function followedOrder(page: Page) {
  await page.waitForURL('**/pending-order')
  await ticket(page).getByText('Aarhus', { exact: false }).first().waitFor()
  return page.locator('[data-gtm-order-number]').innerText()
}
