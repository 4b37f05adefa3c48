/*
 * Plays a customer of tenant 1 who orders in English, from the front page through basket, contact
 * data, terms and payment to the receipt, and then closes the order. walkToMenu() sets the clocks
 * and chooses the shop; the long test does the rest in one session, so each step builds on the
 * state that the one before it left. Beside the screen it follows what the page pushes to its
 * dataLayer. A short second test looks at the frame on a desktop.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, origin, picture, visit } from './browser'
import { control, noon, ticket } from './orderRoad'

const next = (page: Page) => page.getByRole('button', { name: /^Next/ })

/**
 * The long test has already opened a page when it calls this. The goto() loads the app afresh, so
 * it starts with the new clock and toggle.
 */
async function walkToMenu(page: Page) {
  await control(page, { clock: noon, toggles: { enableProtectOrderingFlow: true } })
  await page.clock.install({ time: noon })
  await page.goto('/?tenantId=1')
  await page.getByTestId('order').click()
  await page.getByRole('button', { name: /Harbour/ }).click()
  await page.getByRole('button', { name: 'Collect in restaurant' }).click()
  await next(page).click()
  await page.waitForURL('**/category/*')
}

it('lets future customers of the platform order on a phone, from the front page to the order number', async () => {
  const page = await visit()
  const reports: unknown[] = []
  // The binding and the script below must be in place before the first goto(), or the first page
  // would go unreported.
  await page.exposeFunction('report', (entry: unknown) => reports.push(entry))
  // Runs at every page load, before the scripts of the page. The array starts anew each time,
  // while the list in the test keeps growing. The replaced push() passes on the page_location and
  // stores nothing.
  await page.addInitScript('window.dataLayer = []; dataLayer.push = (entry) => report(entry.page_location)')
  // A link to the menu names no shop.
  await page.goto('/category/1?tenantId=1')
  await page.waitForURL(`${origin}/`)
  await walkToMenu(page)
  // Two of one product with different choices are two lines, each with its own number.
  const club = page.locator('[data-product="club"]').first()
  await club.getByRole('button', { name: /^(Add|\+)/ }).click()
  await page.getByTestId('goToBasket').click()
  await page.getByRole('heading', { name: 'Your order' }).waitFor()
  await page.getByRole('button', { name: 'Add 1 x Club sandwich' }).click()
  // The amount 130,- stands for two sandwiches. It may be shown in several places, so a count
  // above zero is enough here, while after the removal below it has to be gone everywhere.
  await expect.poll(() => page.getByText('130,-').count()).toBeGreaterThan(0)
  await picture(page, 'demo-basket')
  // This name does not match the button "Remove 1 x Club sandwich", because the text must occur in
  // one piece.
  await page.getByRole('button', { name: 'Remove Club sandwich' }).first().click()
  await expect.poll(() => page.locator('main li').filter({ hasText: 'Club sandwich' }).count()).toBe(1)
  await page.getByRole('button', { name: 'Add 1 x Club sandwich' }).click()
  await expect.poll(() => page.getByText('130,-').count()).toBeGreaterThan(0)
  await page.getByRole('button', { name: 'Remove 1 x Club sandwich' }).first().click()
  await expect.poll(() => page.getByText('130,-').count()).toBe(0)
  await next(page).click()

  await page.getByRole('textbox', { name: /^Name/ }).fill('Ida Marie Holm')
  await page.getByRole('textbox', { name: /^Email/ }).fill('ida@sandbox.example')
  // Seven digits, one too few, to bring up the message.
  await page.getByRole('textbox', { name: /^Phone/ }).fill('1234567')
  await next(page).click()
  await page.getByText('Please enter an eight-digit number').waitFor()
  await page.getByRole('textbox', { name: /^Phone/ }).fill('12345678')
  await picture(page, 'demo-contact')
  await next(page).click()

  await page.getByRole('button', { name: 'Read the terms and conditions' }).click()
  await page.getByText('PLEASE READ THE CONDITIONS CAREFULLY').waitFor()
  // count() reads once and does not wait, so the text of the terms has to be on the screen before
  // it.
  expect(await next(page).count()).toBe(0)
  await page.getByRole('main').getByRole('button', { name: 'Back' }).click()
  await page.getByRole('button', { name: 'Read the terms and conditions' }).click()
  await page.getByText('PLEASE READ THE CONDITIONS CAREFULLY').waitFor()
  // The first return used the button of the page, this one uses the browser's history. Both must
  // lead back to the step with the pickup time.
  await page.goBack()
  expect(await page.getByTestId('pickup-time').inputValue()).toBe('ASAP')
  await page.getByRole('checkbox').check()
  await picture(page, 'demo-time')
  await next(page).click()
  await page.getByTestId('pay').waitFor()
  // The list is read while the payment page is open, before paying leads on. Just the last two
  // reports are compared, so the earlier pages can change theirs.
  expect(reports.slice(-2)).toEqual([2, 'Bestilling'])
  await page.getByTestId('pay').click()
  await page.waitForURL('**/pending-order')
  await expect
    .poll(
      async () => {
        // Each try moves the page's clock on by a second and fires the timers that fall due. At
        // one try per 500 ms for 15 seconds, that makes about 30 extra seconds for the page.
        await page.clock.runFor(1000)
        return ticket(page).innerText()
      },
      { timeout: 15_000, interval: 500 },
    )
    .toMatch(/Order number\s+\d+\s/)
  await picture(page, 'demo-order')
  await page.getByRole('button', { name: 'See receipt' }).click()
  await page.getByText('Total paid').last().waitFor()
  expect(await page.getByText('something went wrong').count()).toBe(0)

  // The order can be closed, and afterwards the checkout offers a way on.
  await page.getByRole('button', { name: 'Close' }).click()
  await page.getByRole('button', { name: 'Yes' }).click()
  await page.getByTestId('order').waitFor()
  await page.goto('/checkout')
  await page.getByText('Thank you for your order').waitFor()
  await page.getByRole('button', { name: 'Go to the home page' }).click()
  await page.getByTestId('order').waitFor()
  // The toggle has to change before the next goto(), so that the page loads with it. The same
  // address now shows an empty basket instead of the thanks.
  await control(page, { toggles: { dynamicLocalization: false } })
  await page.goto('/checkout')
  await page.getByText('Select items to start your order').waitFor()
  await page.getByText('Use the bar at the top to explore our menu').waitFor()
  await page.getByRole('heading', { level: 1, name: 'Your order' }).waitFor()
  await picture(page, 'demo-empty')
  // The languages are offered also where the dishes have only one.
  await page.getByRole('button', { name: /: English$/ }).click()
  await page.getByText('Dansk').waitFor()
  expectNoPageErrors()
}, 120_000)

it('shows the frame that the record names for desktops', async () => {
  const page = await visit({ size: 'desktop' })
  await page.goto('/?tenantId=1')
  await page.getByTestId('order').waitFor()
  // count() does not wait, hence the wait for the order button first.
  expect(await page.locator('.frame-gt3').count()).toBe(1)
})
