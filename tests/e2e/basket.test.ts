/*
 * Checks what customers can do in the basket: change amounts, redeem codes, buy pairs, accept an
 * offer and edit a dish. Each test starts from a basket written into the browser's storage rather
 * than one filled by clicking, with prices taken from the sandbox's catalog. The total is read
 * from the label of the button that leads on, so that button serves both as the sum to compare and
 * as the way to the next step. Toggles and faults are set through the sandbox's control address
 * before the step that they should affect.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, holdBack, origin, picture, visit } from './browser'

/**
 * A short form of a basket entry. Ids must exist in the tenant's catalog, since openBasket looks
 * up the price there.
 */
interface Item {
  productId: string
  quantity: number
  /** Adds the dish's first group without a choice, so that the dish can be edited. */
  isConfigured?: boolean
}

/** Opens the checkout as a customer who filled the basket on an earlier visit. */
async function openBasket(page: Page, tenantId: number, items: Item[]) {
  await page.goto(`/?tenantId=${tenantId}`)
  // The app has to be running before its page is left, because the saved basket is meant for the
  // page after it.
  await page.waitForFunction(() => window.APP_INITIALIZED)
  // Paths are passed with their question mark, so "/api/shops?" becomes "/api/shops?tenantId=100".
  const read = async (path: string) => (await page.request.get(`${origin}${path}tenantId=${tenantId}`)).json()
  const shops = await read('/api/shops?')
  const { products } = await read('/api/product-catalog?')
  const productSelections = items.map(({ productId, quantity, isConfigured }, index) => {
    const product = products.find(({ id }: { id: string }) => id === productId)
    // The group is present but nothing is chosen in it. A configured product without any groups in
    // the catalog would fail here.
    const groups = isConfigured ? [{ groupId: product.groups[0].id, selectedProducts: [] }] : []
    return {
      productSelectionId: `item-${index}`,
      productId,
      price: product.price,
      quantity,
      groups,
      configurations: [],
    }
  })
  const saved = {
    cart: { persistedData: { newCartData: { productSelections }, lastUpdateTime: new Date().toISOString() } },
    shop: { persistedData: { globalSelectedShop: (shops.data ?? shops)[0] } },
  }
  // The current page stores its own state when it is left, so write this one once, before the next page starts.
  await page.addInitScript((entry) => {
    // Init scripts run again at every load, also at a reload. Without this mark, a reload would
    // bring back the original basket: the first test would see 170 again instead of the 101 left
    // after its changes.
    if (sessionStorage.getItem('basket-filled')) return
    sessionStorage.setItem('basket-filled', 'yes')
    localStorage.setItem('persistedState', entry)
  }, JSON.stringify(saved))
  await page.goto('/checkout')
}

/**
 * A line is found by the heading inside it, so several lines of the same dish match together and
 * can be counted.
 */
const line = (page: Page, name: RegExp) =>
  page.getByRole('listitem').filter({ has: page.getByRole('heading', { name }) })
/**
 * Matches the beginning of the name, because the amount follows it in the same button.
 */
const mainAction = (page: Page, name: string) => page.getByRole('button', { name: new RegExp(`^${name}`) })
/**
 * Takes the first number of the label with its comma turned into a point: "62,10" gives 62.1. It
 * suits amounts without a thousands separator, and a label without a number makes it throw.
 */
const amountOn = async (page: Page, name: string) =>
  Number((await mainAction(page, name).innerText()).replace(',', '.').match(/[\d.]+/)![0])

it('changes single dishes, and one eager tap too many skips no step', async () => {
  const page = await visit()
  await openBasket(page, 100, [
    { productId: 'classic', quantity: 2, isConfigured: true },
    { productId: 'fries', quantity: 1 },
  ])
  const burgers = line(page, /Classic burger/)
  await burgers.waitFor()
  // Two burgers at 69 and fries at 32.
  const [whole, one] = [170, 101]
  expect(await amountOn(page, 'Betal')).toBe(whole)
  await picture(page, 'basket-100')
  // Vuetify's font size for buttons. Without its styles it would be another one.
  const more = page.getByRole('button', { name: 'Bestil mere' })
  expect(await more.evaluate((button) => getComputedStyle(button).fontSize)).toBe('14px')

  await burgers
    .getByRole('button', { name: /^(Fjern|−) .*Classic/ })
    .last()
    .click()
  await expect.poll(() => amountOn(page, 'Betal')).toBe(one)
  await burgers.getByRole('button', { name: /^(Tilføj|\+) .*Classic/ }).click()
  // Adding a configured burger gives a second line instead of raising the first one's quantity,
  // while the total returns to 170.
  await expect.poll(() => burgers.count()).toBe(2)
  expect(await amountOn(page, 'Betal')).toBe(whole)
  await burgers
    .last()
    .getByRole('button', { name: /^Fjern/ })
    .first()
    .click()
  // Taking the last one of a line away has to be confirmed.
  await page.getByRole('button', { name: 'Okay' }).click()
  await expect.poll(() => burgers.count()).toBe(1)

  await page.reload()
  await burgers.waitFor()
  // The reload must keep the changed basket, not the one the test began with.
  expect(await amountOn(page, 'Betal')).toBe(one)

  await mainAction(page, 'Betal').dblclick()
  await page.getByRole('heading', { name: 'Kontaktoplysninger' }).waitFor()
  // The second tap of the double click could land on the next step's button. It would submit the
  // empty contact form and bring up this message.
  expect(await page.getByText('Feltet er påkrævet').count()).toBe(0)
  expectNoPageErrors()
})

it('says why a code is refused, and takes a good one off the price', async () => {
  const page = await visit()
  await openBasket(page, 100, [{ productId: 'classic', quantity: 1 }])
  await mainAction(page, 'Betal').waitFor()
  expect(await amountOn(page, 'Betal')).toBe(69)
  await page.getByRole('button', { name: 'Har du en rabatkode?' }).click()
  const field = page.getByRole('textbox', { name: 'Har du en rabatkode?' })
  // The field stays usable after a refusal, so the next code simply replaces the old one.
  const redeem = async (code: string) => {
    await field.fill(code)
    await field.press('Enter')
  }
  await redeem('EXPIRED')
  await page.getByText('EXPIRED: Værdikoden er udløbet!').waitFor()
  // A refused code leaves the price as it was.
  expect(await amountOn(page, 'Betal')).toBe(69)
  // Holds back the answer for this one code, which keeps the button in its waiting state long
  // enough to be seen.
  const answer = await holdBack(page, '**/*voucherCode=TEN*')
  await redeem('TEN')
  // Nobody goes on at the full price while their code is being checked.
  await page.locator('.main-action [aria-busy=true]').waitFor()
  answer()
  await page.getByText('Værdikoden er aktiv!').waitFor()
  // A tenth of 69 is 6.90, which leaves 62.10.
  expect(await amountOn(page, 'Betal')).toBe(62.1)
})

it('keeps an employee card of the burger chain to itself, and asks for other codes', async () => {
  const page = await visit({ size: 'desktop' })
  await openBasket(page, 6, [{ productId: 'fries', quantity: 2 }])
  const field = page.getByRole('textbox', { name: 'Kampagnekode' })
  await field.waitFor()
  // Collects the codes that the page asks the server about. Listening starts before the first code
  // is typed, so an empty list shows that the card number was never sent.
  const asked: string[] = []
  page.on('request', (request) => {
    if (request.url().includes('vouchers'))
      asked.push(new URL(request.url()).searchParams.get('voucherCode') ?? '')
  })
  await field.fill('2931 123 456 789')
  await field.press('Enter')
  await page.getByText('Medarbejderkort registreret').waitFor()
  // An emptied field takes the registered card back, again without a request.
  await field.fill('')
  await field.press('Enter')
  await expect.poll(() => page.getByText('Medarbejderkort registreret').count()).toBe(0)
  expect(asked).toEqual([])
  // Phones add a blank when they complete a word.
  await field.fill('FRIES ')
  await field.press('Enter')
  await page.getByText('Værdikoden er aktiv!').waitFor()
  // The code is asked for once and without its trailing blank.
  expect(asked).toEqual(['FRIES'])
  // Twice 30, at half the price.
  expect(await amountOn(page, 'Næste')).toBe(30)
  await picture(page, 'basket-6')
})

it('sells two-for-one dishes in pairs only', async () => {
  const page = await visit()
  await openBasket(page, 6, [{ productId: 'halloumi', quantity: 1 }])
  // Since it was put into the basket, the dish has got a choice of bread.
  await page.getByText('Brød - Brioche').waitFor()
  // One piece is below the minimum of two, so the button shows the reason instead of leading on.
  await mainAction(page, 'Næste').click()
  await page.getByText('Dette valg består som mimimum af to burgere').waitFor()
  await page.keyboard.press('Escape')
  await page.getByRole('button', { name: /^(Tilføj|\+) .*Halloumiburger/ }).click()
  // Two for the price of one.
  await expect.poll(() => amountOn(page, 'Næste')).toBe(72)
  await picture(page, 'two-for-one')
  // With a pair in the basket, the same button now opens the contact step.
  await mainAction(page, 'Næste').click()
  await page.getByRole('textbox', { name: /^E-mail/ }).waitFor()
})

it('offers a little more once, adds it with one tap, and leads on to the order', async () => {
  const page = await visit()
  // The offer depends on this toggle, which is set before the basket page is loaded.
  await page.request.post('/sandbox/control', { data: { toggles: { recommendationEngine: true } } })
  await openBasket(page, 100, [{ productId: 'classic', quantity: 1 }])
  await mainAction(page, 'Betal').waitFor()
  // Read before the offer opens, as the starting point for the sum checked in the dialog.
  const before = await amountOn(page, 'Betal')
  await mainAction(page, 'Betal').click()

  const dialog = page.getByRole('dialog', { name: 'Inden du går' })
  const offer = dialog.getByRole('button', { name: /Aioli/ })
  const price = Number((await offer.innerText()).replace(',', '.').match(/[\d.]+/)![0])
  await offer.click()
  // An accepted offer disappears, so it can't be taken twice.
  await expect.poll(() => offer.count()).toBe(0)
  expect(await page.locator('[data-gtm-order-total-price]').innerText()).toContain(String(before + price))
  await picture(page, 'upsell-100')

  await dialog.getByRole('button', { name: 'Gå til betaling' }).click()
  // The dialog leads straight to the contact step and doesn't return to the basket first.
  await page.getByRole('heading', { name: 'Kontaktoplysninger' }).waitFor()
  const sent = await page.request.get('/sandbox/requests?path=/api/v2/recommendation-engine/feedback')
  // The list must have exactly one entry, so the accepted dish is reported a single time.
  expect(await sent.json()).toMatchObject([{ body: { picks: [{ itemNumber: 'aioli' }] } }])
  expectNoPageErrors()
})

it('leads back to the basket from a change, and keeps it while the catalog does not arrive', async () => {
  const page = await visit()
  await openBasket(page, 100, [{ productId: 'classic', quantity: 1, isConfigured: true }])
  const dialog = page.getByRole('dialog')
  const edit = page.getByRole('button', { name: /^Rediger/ })
  await edit.click()
  await dialog.getByText('Bacon').waitFor()
  // Going back closes the dialog but stays in the basket, where the dish can be edited again.
  await page.goBack()
  await edit.click()
  await dialog.getByText('Bacon').click()
  // The second tap hits the page behind the dialog.
  await dialog.getByRole('button', { name: /^Læg i kurv/ }).dblclick()
  await line(page, /Classic/)
    .getByText('Bacon')
    .waitFor()

  const faults = [{ path: '/api/product-catalog', status: 500 }]
  await page.request.post('/sandbox/control', { data: { faults } })
  // The page starts anew while the catalog fails. Once it is available again, the retry must show
  // the dish with its bacon, so the failure may not empty or simplify the saved basket.
  await page.reload()
  const retry = page.getByRole('button', { name: 'Prøv igen' })
  await retry.waitFor()
  await page.request.post('/sandbox/control', { data: { faults: [] } })
  await retry.click()
  await line(page, /Classic/)
    .getByText('Bacon')
    .waitFor()
})
