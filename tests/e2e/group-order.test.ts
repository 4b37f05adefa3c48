/*
 * Walks whole orders through the browser: a group order shared by several visitors, deliveries to
 * a typed address, and links that carry a table or booth. A test clicks through the visible pages
 * and then compares texts, the payment or the cart that `saved` reads from localStorage. `control`
 * tells the sandbox which paths shall fail, lag or answer differently, until a later call takes
 * that back. In the group order the visitors are opened with one `world` value, and the id read
 * from the owner's storage lets the friends join.
 */
import type { Page } from 'playwright-core'
import { beforeAll, expect, it } from 'vitest'
import { expectNoPageErrors, origin, picture, visit } from './browser'
import { walkToLastStep } from './orderRoad'
import { checkOut, expectPayment, orderFromBasket, sentOrders } from './orders'

const control = (page: Page, orders: object) =>
  page.context().request.post(`${origin}/sandbox/control`, { data: orders })
const next = (page: Page) => page.getByRole('button', { name: 'Næste' })
/**
 * Runs inside the page. With nothing stored yet, the fields come out undefined instead of the read
 * failing, so a poll can simply ask again.
 */
const saved = (page: Page) =>
  page.evaluate(() => {
    const { cart, shop } = JSON.parse(localStorage.getItem('persistedState') ?? '{}')
    const { newCartData, deliveryDetails } = cart?.persistedData ?? {}
    return { ...newCartData, deliveryDetails, shopName: shop?.persistedData.globalSelectedShop?.shopName }
  })

async function chooseShop(page: Page, name: string) {
  await page.goto('/shop-selection?tenantId=100')
  await page.locator('main li button').filter({ hasText: name }).first().click()
  await page.waitForURL('**/delivery-method')
  // The address can change before the list is drawn, and callers click on this page next.
  await page.locator('main li button').first().waitFor()
}

/**
 * Ends by waiting for the button with the name Poul, so it suits accounts greeted by that name;
 * with another one it would time out.
 */
async function signIn(page: Page, email: string) {
  await page.goto('/check-email?tenantId=100')
  const field = page.locator('input[type=email]').first()
  await field.fill(email)
  await field.press('Enter')
  await page.getByTestId('continue').click()
  await page.getByRole('button', { name: 'Poul' }).waitFor()
}

/** Puts a dish that needs no choices into the basket. */
async function add(page: Page, category: string, dish: string) {
  // The label starts with either "Tilføj" or "+", followed by the dish. The dish goes into the
  // pattern unescaped, so a name with a dot or brackets would match differently.
  await page.locator('header nav button').filter({ hasText: category }).click()
  await page
    .getByRole('button', { name: new RegExp(`^(Tilføj|\\+) ${dish}`) })
    .last()
    .click()
  const held = async () =>
    (await saved(page)).productSelections.map(({ productId }: { productId: string }) => productId)
  // Exactly one entry must be stored, so this helper needs a basket that was empty before. The
  // owner can use it although Frida's fries are in the group basket, because those are not among
  // the owner's own selections.
  await expect.poll(held).toEqual([expect.any(String)])
}

// The first visit of a development server compiles the pages.
beforeAll(async () => {
  const page = await visit()
  await chooseShop(page, 'København V')
}, 90_000)

/** From the invitation to a basket with one dish in it. */
async function joinAs(page: Page, name: string, groupOrderId: string) {
  await page.goto(`/group-order?tenantId=100&groupOrderId=${groupOrderId}`)
  await page.getByLabel('Dit navn').fill(name)
  await page.getByRole('button', { name: 'Læg i gruppeordren' }).click()
  await page.waitForURL('**/category/*')
  await add(page, 'Tilbehør', 'Pommes frites')
  // This loads the application anew, so the basket has to come from storage. That works because
  // `add` has waited until the dish was stored.
  await page.goto('/checkout')
}

async function sendToFriends(page: Page) {
  await page.getByRole('button', { name: 'Tilføje' }).click()
  await page.getByRole('button', { name: 'Ja, send den' }).click()
}

// Frida hands her dishes in on time, Lars after the order has gone out. Bo has no browser: he
// exists as a single request.
it('gathers friends’ dishes in one basket, which the owner pays for; who comes too late orders alone', async () => {
  const world = crypto.randomUUID()
  const owner = await visit({ world })
  await control(owner, { toggles: { corvaneShare: true } })
  await signIn(owner, 'poul.points@sandbox.example')
  await chooseShop(owner, 'København V')
  await owner.getByRole('button', { name: 'Start en gruppeordre' }).click()
  await next(owner).click()
  await owner.getByRole('img', { name: 'Del linket' }).waitFor()
  await picture(owner, 'group-invitation')
  // The id is awaited first, because the next line reads storage once and would carry on with
  // undefined.
  await expect.poll(async () => (await saved(owner)).groupOrderId).toBeTruthy()
  const { groupOrderId } = await saved(owner)
  await next(owner).click()
  await owner.waitForURL('**/category/*')
  // The owner can open the basket without having chosen a dish.
  await owner.getByTestId('goToBasket').click()
  await owner.getByText('Dine venner har ikke tilføjet noget endnu').waitFor()
  await picture(owner, 'group-basket-empty')

  const friend = await visit({ world })
  await joinAs(friend, 'Frida', groupOrderId)
  // Back from the chat that holds the invitation
  await friend.goto(`/group-order?groupOrderId=${groupOrderId}`)
  await friend.waitForURL('**/checkout')
  await friend.getByRole('button', { name: /^(Tilføj|\+) .*Pommes/ }).click()
  await friend.getByText('2 x Pommes frites').waitFor()
  await sendToFriends(friend)
  await friend.getByRole('heading', { name: 'Ordren er afsendt' }).waitFor()
  await friend.getByText('2 x Pommes frites', { exact: true }).waitFor()
  // The page returns to the start without a click, so the picture has to be taken before that.
  await picture(friend, 'group-part-sent')
  await friend.waitForURL(`${origin}/`)

  // Nothing reloads the owner's page here: Frida's part must appear on its own.
  await owner.getByText('Frida').waitFor()
  await owner.getByRole('button', { name: 'Bestil mere' }).click()
  await add(owner, 'Drikkevarer', 'Cola')
  await owner.getByTestId('goToBasket').click()
  // The owner's cola is 28, the friend's fries are 2 × 32: 184 of the owner's 640 points pay for both.
  await owner.getByText('Du har 456 point til en værdi af 228 kr.').waitFor()
  await picture(owner, 'group-basket')

  // The failure must show as a note in the basket and not as a dialog. Once the fault is lifted,
  // the note has to go without a reload.
  await control(owner, { faults: [{ path: `/api/v2/group-orders/${groupOrderId}`, status: 502 }] })
  await owner.getByText('Vi kan ikke hente dine venners retter lige nu').waitFor()
  await picture(owner, 'group-basket-offline')
  expect(await owner.getByRole('dialog').count()).toBe(0)
  await control(owner, { faults: [] })
  await owner.getByText('Vi kan ikke hente dine venners retter lige nu').waitFor({ state: 'detached' })

  const late = await visit({ world })
  // Lars has to join while the group order is still open; he sends his part after the owner has
  // ordered.
  await joinAs(late, 'Lars', groupOrderId)
  // Bo hands his dishes in while the kitchen is already getting the order.
  await control(owner, { faults: [{ method: 'POST', path: '/api/orders', delay: 2000 }] })
  // The wait starts before the checkout, as the request may leave during it and would then be
  // missed.
  const sending = owner.waitForRequest(
    (request) => request.url().includes('/api/orders') && request.method() === 'POST',
  )
  await checkOut(owner, 'Afslut')
  await sending
  const dish = { productId: 'rings', quantity: 1, productSelectionId: 'bo', groups: [], configurations: [] }
  const data = { tenantId: 100, productSelections: [dish], userData: { name: 'Bo' } }
  await owner.request.put(`${origin}/api/v2/group-orders/${groupOrderId}`, { data })
  await owner.waitForURL('**/pending-order')
  await owner.getByText('De sidste retter fra Bo kom for sent').waitFor()
  await picture(owner, 'group-free-too-late')
  // The two participants are the owner and Frida. Bo came too late and Lars never sent his part,
  // so neither counts.
  expect((await sentOrders(owner)).at(-1)?.body.orderOptions).toMatchObject({
    isGroupOrder: true,
    numberOfParticipants: 2,
  })
  await sendToFriends(late)
  await late.getByText('Gruppeordren er allerede sendt').waitFor()
  await picture(late, 'group-too-late')
  // After the refusal Lars still has his basket and orders it alone: one portion of fries for 32.
  await orderFromBasket(late)
  await expectPayment(late, { amount: '32,00', shop: 'Corvane København' })
  expectNoPageErrors()
}, 180_000)

it('delivers to an address found while typing, not beyond reach, and remembers it', async () => {
  const page = await visit()
  await chooseShop(page, 'København V')
  await page.getByRole('button', { name: 'Levering' }).click()
  await next(page).click()
  await page.getByRole('button', { name: 'Vælge en ny adresse' }).click()
  // A locator is looked up at each use, so this one also finds the field on the page opened
  // further down.
  const address = page.getByLabel('Adresse *')

  // Typing key by key lets the suggestions appear as they would for a customer.
  await address.pressSequentially('Havnevej 3')
  await page.getByRole('option', { name: 'Skagen' }).click()
  await next(page).click()
  await page.getByText('Out of delivery range.').waitFor()
  await page.keyboard.press('Escape')

  // `pressSequentially` adds to what is in the field, so the first address has to be cleared.
  await address.fill('')
  await address.pressSequentially('Vester 7')
  await page.getByRole('option', { name: 'Vesterbrogade 7' }).click()
  await page.getByLabel('Etage og dør').fill('3. tv')
  await next(page).click()
  await page.waitForURL('**/category/*')
  await expect
    .poll(() => saved(page))
    .toMatchObject({
      deliveryDetails: { doorFloor: '3. tv', price: 39 },
      cartOrderTags: ['(Delivery, 39)'],
    })

  await page.goto('/address-selection')
  await page.getByRole('button', { name: 'Sidste ordre' }).click()
  // `\s` also accepts a non-breaking space between street and number.
  expect(await address.inputValue()).toMatch(/^Vesterbrogade\s7/)

  await page.goto('/category/1')
  await add(page, 'Tilbehør', 'Pommes frites')
  await orderFromBasket(page)
  // Fries 32, the courier 39.
  await expectPayment(page, { amount: '71,00', shop: 'Corvane København' })
  expectNoPageErrors()
})

it('asks for the address of a delivery at the checkout, too, and shows it there', async () => {
  const page = await visit()
  // The walk begins with pickup, so the change to delivery happens at the checkout, with dishes
  // already in the basket.
  await walkToLastStep(page, 100, { shop: 'København', method: 'Afhent i restaurant' })
  const method = page.getByTestId('chosen-method')
  await method.click()
  await page.getByRole('button', { name: 'Levering' }).click()
  await next(page).click()
  await page.waitForURL('**/address-selection')
  // Leaves the address step unfinished on purpose: the method is now delivery, but no address is
  // known.
  await page.goto('/checkout')
  await page.getByText('Vælg leveringsadresse').waitFor()
  await picture(page, 'delivery-without-address')

  // A button of this name stands on the checkout and on the address page, so one locator serves
  // both clicks.
  const newAddress = page.getByRole('button', { name: 'Vælge en ny adresse' })
  await newAddress.click()
  await page.waitForURL('**/address-selection')
  await newAddress.click()
  // The whole address is filled in at once and no suggestion is picked; that must be enough, too.
  await page.getByLabel('Adresse *').fill('Vesterbrogade 7')
  await next(page).click()
  await page.waitForURL('**/category/*')
  // The delivery price has gone up since.
  const times = [{ pickup: '12:20', delivery: '12:35 - 12:50' }]
  const body = { valid: true, price: 59, startTime: '10:00', times }
  await control(page, { faults: [{ path: '/api/delivery-provider', body }] })
  await page.getByTestId('goToBasket').click()
  // The courier now costs 59, which with 32 for the basket makes 91.
  await next(page).getByText('91,00').waitFor()
  await method.getByText('Vesterbrogade 7').waitFor()
  await page.getByTestId('pickup-time').waitFor()

  // The couriers' times may not come at once.
  const faults = [{ method: 'POST', path: '/api/delivery-provider', status: 500, times: 1 }]
  await control(page, { faults })
  await page.reload()
  await page.getByRole('button', { name: 'Prøv igen' }).click()
  await page.getByTestId('pickup-time').waitFor()
  expectNoPageErrors()
})

// The last column is the part of the stored cart that the link must have filled in.
it.each([
  ['a table', '/eat-in-details-via-qr-code?deliveryMethod=0&tableNumber=12', { tableNumber: '12' }],
  ['a booth', '/drive-in-details-via-qr-code?deliveryMethod=4&boothNumber=3', { boothNumber: '3' }],
])('leads from the code on %s to the menu there, on a phone that was never here', async (_, path, place) => {
  const page = await visit()
  const answer = await page.request.get(`${origin}/api/shops?tenantId=100`)
  const shop = (await answer.json()).find(({ shopName }: { shopName: string }) => /Herning/.test(shopName))
  await page.goto(`${path}&shopId=${shop.id}&tenantId=100`)
  // The booth's page asks for a confirmation, while the table's link goes straight on to the menu.
  if ('boothNumber' in place) await next(page).click()
  await page.waitForURL('**/category/*')
  await expect.poll(async () => (await saved(page)).shopName).toBe(shop.shopName)
  const { qrCodeTableServingData, tenantSpecificData } = await saved(page)
  // Table and booth are stored in different places. Spreading an undefined one adds nothing, so
  // one check serves both rows.
  expect({ ...qrCodeTableServingData, ...tenantSpecificData.driveInBoothNumberConfig }).toMatchObject(place)

  await add(page, 'Tilbehør', 'Pommes frites')
  await orderFromBasket(page)
  await expectPayment(page, { amount: '32,00', shop: shop.shopName })
  expectNoPageErrors()
})
