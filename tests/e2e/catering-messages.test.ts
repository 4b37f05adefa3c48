/*
 * Follows an order after it was placed: a host writes to the shop from the order's own link, reads
 * the bill, and finds the letter closed once the day of pickup has come. The second test changes
 * the basket in another tab while the first tab is paying, and expects both tabs to say that the
 * change came too late. The helpers of cateringRoad place the orders, and `control` sets the
 * sandbox's clock and the answers that are to fail.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, picture } from './browser'
import {
  button,
  closeNotice,
  completeOrder,
  control,
  fillBasket,
  linksOfOrder,
  noon,
  orderNumber,
  patient,
  payAtPickup,
  payNow,
  roast,
} from './cateringRoad'

it('lets a host write to the shop until the day of pickup, and read the bill', async () => {
  const dish = { tenantId: 3, dish: 'weekendbrunch', guests: 10, shop: 'Pimlo Hellerup' }
  const page = await fillBasket(dish)
  await completeOrder(page)
  await payAtPickup(page).click()
  const number = await orderNumber(page)
  const links = await linksOfOrder(page, number)
  await page.goto(links.messages)
  await page.getByRole('heading', { name: `Ordrenummer. ${number}` }).waitFor(patient)

  const letter = page.getByRole('textbox', { name: 'Kommentarer til ordren' })
  const send = button(page, 'SENDE')
  await page.getByRole('checkbox').check()
  // The box is ticked, so only the letter can be at fault: one character between spaces is too
  // short, and the focus returns to the field. After that it is the other way round, with a good
  // letter and no tick.
  await letter.fill(' a ')
  await send.click()
  await page.locator('textarea:focus').waitFor()
  await letter.fill('Én gæst tåler ikke nødder.')
  await page.getByRole('checkbox').uncheck()
  await send.click()
  await page.locator('[type=checkbox]:focus').waitFor()
  await page.getByRole('checkbox').check()
  // A failed sending must leave the text in the field, so the host needn't type it again. Only the
  // sending that succeeds empties it.
  const sending = { method: 'POST', path: '/api/order-correspondence', status: 500 }
  await control(page, { faults: [sending] })
  await send.click()
  await closeNotice(page, 'Vi fik ikke noget klart svar')
  expect(await letter.inputValue()).toBe('Én gæst tåler ikke nødder.')
  await control(page, { faults: [] })
  await send.click()
  const thread = page.locator('.thread li')
  await thread.getByText('Én gæst tåler ikke nødder.').waitFor(patient)
  expect(await letter.inputValue()).toBe('')

  // The last part of the address is the token of the order, and with it the shop's answer can be
  // posted directly.
  const token = page.url().split('/').at(-1)
  const answer = { message: 'Tak, vi laver en tallerken uden.', sentBy: 'manager' }
  await page.request.post(`/api/order-correspondence?token=${token}`, { data: answer })
  await page.reload()
  await thread.first().getByText(answer.message).waitFor(patient)
  // The newest message stands first. Two in all, the host's and the shop's, also shows that the
  // failed attempt left nothing behind.
  expect(await thread.count()).toBe(2)
  await picture(page, 'catering-messages')

  await page.goto(links.invoice)
  expect(await page.getByTestId('total').innerText(patient)).toBe('1190,00 kr.')
  // The tax is contained in the total: 238 is a fifth of 1190, or 25 percent of the remaining 952.
  expect(await page.getByTestId('vat').innerText()).toBe('238,00 kr.')
  await picture(page, 'catering-invoice')
  await page.goBack()

  // The day in the shop's time zone counts, not the customer's.
  await control(page, { clock: '2027-03-15T00:30:00+01:00' })
  await page.clock.setFixedTime('2027-03-15T00:30:00+01:00')
  await page.reload()
  await page.getByText('OBS! Efter ordren er afhentet').waitFor(patient)
  expect(await letter.isDisabled()).toBe(true)
  expect(await send.count()).toBe(0)
  expectNoPageErrors()
})

it.each([
  [
    'allergy',
    'Din kommentar er ikke med',
    async (tab: Page) => {
      await tab.getByText('Tilføj kommentar').click(patient)
      await tab.getByRole('textbox', { name: /^Har du nogle allergier/ }).fill('Én gæst tåler ikke nødder.')
    },
  ],
  [
    'thirteenth guest',
    'Dine seneste ændringer er ikke med',
    (tab: Page) => button(tab, 'Tilføj kuverter').click(patient),
  ],
])('leads hosts to the shop whose %s came when the order had gone', async (_, text, change) => {
  const page = await fillBasket(roast)
  await completeOrder(page)
  await payNow(page).click()
  await page.getByTestId('pay').waitFor(patient)
  // A page of the same context shares `localStorage`, so this tab opens with the same basket as
  // the one that is paying.
  const other = await page.context().newPage()
  await other.clock.install({ time: noon })
  await other.goto('/checkout')
  const stored = () => other.evaluate(() => JSON.stringify(JSON.parse(localStorage.persistedState).cart))
  const before = await stored()
  await change(other)
  // The change must have reached the storage before the payment goes through, or there would be
  // nothing to tell about.
  await expect.poll(stored).not.toBe(before)

  await page.getByTestId('pay').click()
  const number = await orderNumber(page)
  // The other tab isn't reloaded, so it has to learn by itself that the order has gone.
  for (const tab of [page, other]) {
    const notice = tab.getByRole('dialog')
    await notice.getByText(`${text} i bestilling ${number}`).waitFor(patient)
    await notice.getByRole('button', { name: 'Skriv en besked til os' }).click()
    await tab.getByRole('heading', { name: `Ordrenummer. ${number}` }).waitFor(patient)
    expect(await tab.getByRole('textbox', { name: 'Kommentarer til ordren' }).isEnabled()).toBe(true)
  }
  expectNoPageErrors()
})
