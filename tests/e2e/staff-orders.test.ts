/*
 * Runs the staff's work on orders from end to end against the sandbox server. A customer's order
 * is usually sent through the API before the staff sign in, then opened and changed in the pages,
 * and finally read back from the API to compare what was really stored. Faults, delays and the
 * clock are set by posts to the sandbox's control address, and a fault has to be lifted before a
 * step that needs a normal answer. The later tests watch where the token travels, and cover bulk
 * orders, shortcuts and signing out.
 */
import type { Page } from 'playwright-core'
import { expect, it } from 'vitest'
import { expectNoPageErrors, picture } from './browser'
import { fillBasket } from './orders'
import { prepareStaffPages, signIn, visitAsStaff } from './staff'

prepareStaffPages()

/**
 * Passed to polls that wait for a page to load its data, since Vitest's own limit for a poll is
 * one second.
 */
const patient = { timeout: 20_000 }
const clock = '2027-03-10T12:00:00+01:00'
const asTolvik = { headers: { 'x-tenant-id': '2' } }

interface Stored {
  shopId: string
  pickupDate: string
  totalAmountCents: number
  productSelections: { productId: string }[]
  customerDetails: { name: string }
}

/** A customer sends an order to the staff's shop. */
async function orderArrives(page: Page) {
  // Browser and server get the same moment, before the staff's pages load. The pickup day, 17
  // March, then lies a week ahead of the clock's 10 March, whatever the real date is.
  await page.clock.install({ time: clock })
  await page.request.post('/sandbox/control', { data: { clock } })
  const [shops, { products }] = await Promise.all(
    ['shops', 'product-catalog'].map(async (path) =>
      (await page.request.get(`/api/${path}?tenantId=2`)).json(),
    ),
  )
  // Two different dishes, so that one can be removed later and the order still has a dish. The
  // first one's id is returned to let tests check which dish remained.
  const dishes = products.slice(0, 2).map(({ id }: { id: string }, index: number) => ({
    productId: id,
    productSelectionId: `dish-${index}`,
    quantity: 12,
    groups: [],
    configurations: [],
  }))
  const order = {
    tenantId: 2,
    shopId: shops[0].id,
    pickupDate: '2027-03-17',
    pickupTime: '12:00',
    customerDetails: { name: 'Ida Holm', email: 'ida@sandbox.example', telephone: '20304050' },
    orderOptions: { deliveryChoice: 1 },
    productSelections: dishes,
    redeemedVouchers: ['voucher-ten'],
  }
  // The answer's extId is the key for what follows: it is the token for the correspondence and the
  // address for reading the order back.
  const answer = await page.request.post('/api/orders', { data: order, ...asTolvik })
  const { extId, orderNumber } = await answer.json()
  return {
    orderNumber,
    firstDish: dishes[0].productId,
    shops,
    write: (message: string) =>
      page.request.post(`/api/order-correspondence?token=${extId}`, {
        data: { message, sentBy: 'customer', userConsent: true },
        ...asTolvik,
      }),
    // Asks the server anew at every call, so that a test sees the state after its latest change
    // and not the order as it was sent.
    stored: async () => (await (await page.request.get(`/api/orders/${extId}`, asTolvik)).json()) as Stored,
  }
}

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click()

/** Opens a part of the order, changes it, and fills in the report. */
async function change(page: Page, part: string, make: () => Promise<unknown>) {
  // The steps follow the page's order: open the part, change it, save, then fill in the report
  // that asks for a name. The number of checkboxes in the report may differ, even be zero, so
  // whatever is there gets ticked. Waiting for the address at the end keeps the next change from
  // starting too early.
  await press(page, part)
  await make()
  await press(page, 'Gem ændringer')
  await page.getByLabel('Angiv dit navn').fill('Stine')
  for (const box of await page.getByRole('dialog').getByRole('checkbox').all()) await box.check()
  await press(page, 'Okay')
  await page.waitForURL('**/admin/orders**')
}

it('tells staff who has written, until they have read it', async () => {
  // The customer writes before the staff sign in, so the message is already waiting when the list
  // of orders first appears.
  const page = await visitAsStaff(2, { before: async (device) => (await orderArrives(device)).write('Hej!') })
  const messages = page.getByRole('button', { name: 'Messages' })
  await expect.poll(() => messages.innerText(), patient).toBe('1')
  await picture(page, 'staff-orders')
  // After a reload, the shop's details must be loaded again before its messages can be requested.
  await page.reload()
  await expect.poll(() => messages.innerText(), patient).toBe('1')
  await messages.click()
  await page.getByRole('link', { name: /^Order id/ }).click()
  await page.getByText('Hej!').waitFor()
  await press(page, 'Send faktura igen')
  await page.getByText('Faktura-e-mail sendt!').waitFor()
  // Both links lead away from the order's page, and goBack returns to it, so that the next link
  // can be found there.
  for (const [link, shown] of [
    ['Beskeder om ordren', page.locator('.thread').getByText('Hej!')],
    ['Faktura', page.getByTestId('vat')],
  ] as const) {
    await page.getByRole('link', { name: link, exact: true }).click()
    await shown.waitFor()
    await page.goBack()
  }
  await page.goBack()
  // With nothing left unread, the button no longer shows a count and must be disabled.
  await expect.poll(() => messages.isDisabled(), patient).toBe(true)
  expectNoPageErrors()
})

it('changes dishes, customer, day and shop of an order, and leaves the basket on the device alone', async () => {
  // Assigned inside the before callback, which visitAsStaff awaits before it signs in. The
  // variable is therefore set by the time the visit returns.
  let order!: Awaited<ReturnType<typeof orderArrives>>
  const page = await visitAsStaff(2, {
    before: async (device) => {
      order = await orderArrives(device)
    },
  })
  // Reads the basket from the persisted state in local storage, which is what would survive on the
  // device, and not from what the page displays.
  const basketHere = () =>
    page.evaluate(() => JSON.parse(localStorage.persistedState).cart.persistedData.newCartData)
  await fillBasket(page, order.firstDish)
  await page.goto('/')
  await expect.poll(async () => (await basketHere()).productSelections.length, patient).toBe(1)
  // Kept for the comparison at the end: editing the customer's order must leave this basket
  // exactly as it is here.
  const own = await basketHere()

  // The list of shops loads later than the order.
  await page.request.post('/sandbox/control', { data: { faults: [{ path: '/api/shops', delay: 1000 }] } })
  await page.goto('/admin/orders')
  await page.getByRole('link', { name: order.orderNumber }).click()
  let total = ''
  await change(page, 'Bestilling', async () => {
    // Takes the second of the two dishes, so the stored order must end up with firstDish alone.
    await page.getByRole('button', { name: 'Fjern', exact: true }).last().click()
    await press(page, 'Ja, slet!')
    // The delay has served its purpose once the dishes are on screen. The later changes run with
    // normal answers.
    await page.request.post('/sandbox/control', { data: { faults: [] } })
    // Read before saving, so that the amount staff saw can be compared with the amount the server
    // stored.
    total = await page.getByTestId('total').innerText()
    await picture(page, 'staff-dishes')
  })
  await change(page, 'Kunde', () => page.getByLabel('For- og efternavn').fill('Ida Bech'))
  await change(page, 'Dato', async () => {
    await page.getByRole('button', { name: /19\. marts/ }).click()
    await page.getByRole('combobox').first().click()
    await page.getByRole('option', { name: '13:00' }).click()
  })
  await picture(page, 'staff-order')
  await change(page, 'Butik', async () => {
    // Staff may still have the customers' checkout in the browser's history.
    await page.goto('/checkout/information')
    await page.waitForURL('**/checkout-admin')
    await page.getByRole('radio', { name: /Odense/ }).check()
  })

  const { shopId, pickupDate, productSelections, customerDetails, totalAmountCents } = await order.stored()
  // The total is written the Danish way. For example, "1.428,50" loses its thousands dot, becomes
  // "1428.50" and then 142850 cents. Rounding removes the small errors of floating-point
  // multiplication.
  expect(totalAmountCents).toBe(Math.round(parseFloat(total.replace('.', '').replace(',', '.')) * 100))
  expect(productSelections.map(({ productId }) => productId)).toEqual([order.firstDish])
  expect([customerDetails.name, pickupDate]).toEqual(['Ida Bech', '2027-03-19'])
  expect(order.shops.find(({ id }: { id: string }) => id === shopId).shopName).toContain('Odense')
  expect(await basketHere()).toEqual(own)
  expectNoPageErrors()
})

it('keeps what a colleague has changed meanwhile, and asks whoever is refused to sign in again', async () => {
  let order!: Awaited<ReturnType<typeof orderArrives>>
  // Both visits name the same world, because the colleague has to find the very order that the
  // first visit sent.
  const world = 'two-staff-members'
  const page = await visitAsStaff(2, {
    world,
    before: async (device) => {
      order = await orderArrives(device)
    },
  })
  const colleague = await visitAsStaff(2, {
    world,
    // Sets the clock but sends no order, or there would be a second one in the shop.
    before: (device) => device.clock.install({ time: clock }),
  })
  // Both open the customer's form before either of them saves. The colleague's form therefore
  // still holds the old e-mail address when it is saved later.
  for (const device of [page, colleague]) {
    await device.getByRole('link', { name: order.orderNumber }).click()
    await press(device, 'Kunde')
  }
  const save = async (device: Page, field: string, value: string) => {
    await device.getByLabel(field).fill(value)
    await press(device, 'Gem ændringer')
    await device.getByLabel('Angiv dit navn').fill('Stine')
    await press(device, 'Okay')
  }
  // The first change is saved, but its answer is lost.
  const lost = { method: 'PATCH', path: '/api/orders', status: 502, isDone: true, times: 1 }
  // The fault applies once, so the colleague's save afterwards gets its real answer.
  await page.request.post('/sandbox/control', { data: { faults: [lost] } })
  await save(page, 'E-mail', 'ida.bech@sandbox.example')
  await page.getByText('ændringen er måske gemt').waitFor()
  await picture(page, 'staff-unclear')
  await press(page, 'Okay')
  await page.waitForURL('**/admin/orders/**')
  // The colleague changes the name alone. Had the whole form been written back, the old e-mail
  // address would replace the new one, and the check below would fail.
  await save(colleague, 'For- og efternavn', 'Ida Bech')
  await colleague.waitForURL('**/admin/orders/**')
  const { customerDetails } = await order.stored()
  expect(customerDetails).toMatchObject({ name: 'Ida Bech', email: 'ida.bech@sandbox.example' })

  // The token runs out.
  const orderPage = page.url()
  await press(page, 'Kunde')
  await page.getByLabel('For- og efternavn').waitFor()
  const faults = [{ path: '/api/*', status: 401, body: { code: 401 } }]
  // From here on the API refuses every request with 401, so saving has to end at the login page
  // with a notice that the change was not stored.
  await page.request.post('/sandbox/control', { data: { faults } })
  await save(page, 'For- og efternavn', 'Ida Maria Bech')
  await page.waitForURL('**/admin/login')
  await page.getByRole('dialog').getByText('Ændringen er ikke gemt.').waitFor()
  await page.keyboard.press('Escape')
  // Must come before signing in, which would otherwise be refused as well.
  await page.request.post('/sandbox/control', { data: { faults: [] } })
  await signIn(page)
  // Signing in leads back to the order that was open, not to the list where a fresh sign-in ends.
  await page.waitForURL(orderPage)
  expectNoPageErrors()
})

it('keeps the staff token in the one header that is for it', async () => {
  const page = await visitAsStaff(2)
  const tokenHere = () =>
    page.evaluate(() => JSON.parse(localStorage.persistedState).admin.persistedData.jwtToken)
  // The token reaches local storage some time after the page has opened. Reading it at once could
  // give nothing, and a search for nothing proves nothing.
  await expect.poll(tokenHere, patient).toBeTruthy()
  const token = (await tokenHere()) as string
  const strangers: string[] = []
  page.on('request', (request) => {
    // Requests to other origins are examined here in the browser. Those to the page's own server
    // are examined further down, from the sandbox's record.
    const isOurs = new URL(request.url()).origin === new URL(page.url()).origin
    if (!isOurs && JSON.stringify([request.url(), request.headers()]).includes(token))
      strangers.push(request.url())
  })
  // Failed requests are logged with all their data.
  await page.request.post('/sandbox/control', {
    data: { faults: [{ path: '/api/orders', status: 500 }] },
  })
  await page.reload()
  const requests = async () => {
    const answer = await page.request.get('/sandbox/requests')
    return (await answer.json()) as { path: string; headers: Record<string, string> }[]
  }
  await expect
    .poll(async () => (await requests()).some(({ path }) => path === '/api/clientlogging'), patient)
    .toBe(true)
  // The customers' start page is opened in the same browser, where the token is still stored, to
  // show that it is not written into the document.
  await page.goto('/')
  await page.locator('main a[href^="/product/"]').first().waitFor()
  expect(await page.content()).not.toContain(token)

  for (const { headers, ...told } of await requests()) {
    // The authorization header is taken out first because the token belongs there. The path, the
    // remaining headers and whatever else was recorded must not contain it.
    const { authorization: _own, ...others } = headers
    expect(JSON.stringify([told, others])).not.toContain(token)
  }
  expect(strangers).toEqual([])
})

it('takes many orders at once, and counts their dishes', async () => {
  const page = await visitAsStaff(2)
  await page.getByRole('link', { name: 'NY ORDRE' }).click()
  await page.getByLabel('Vælg produkter').first().click()
  // The name is remembered because the dish counter lists its rows by dish.
  const dish = page.getByRole('option').nth(2)
  const name = await dish.innerText()
  await dish.click()
  await page.getByLabel('Navn').fill('Firma')
  await page.getByLabel('Telefon').fill('20304050')
  await page.getByLabel('E-mail').fill('firma@sandbox.example')
  await page.getByLabel('Antal ordrer').fill('3')
  await press(page, 'Føj til listen')
  await press(page, 'Send alle')
  await expect.poll(() => page.getByRole('link', { name: /Firma/ }).count(), patient).toBe(3)
  await press(page, 'Måltæller')
  // The test enters no quantity, so the form's own amount counts: ten of the dish in each of three
  // orders make 30.
  await page.getByRole('row', { name: `${name} 30` }).waitFor()
  expectNoPageErrors()
})

it('keeps shortcuts to the pages that staff open most, and always a way out', async () => {
  const page = await visitAsStaff(2)
  await page.goto('/admin')
  await page.getByLabel('Page').first().click()
  await page.getByRole('option', { name: 'Quick ordering' }).click()
  await press(page, 'Add shortcut')
  await page.getByRole('button', { name: 'Change Quick ordering' }).click()
  await page.getByLabel('Name').fill('Telephone orders')
  await press(page, 'Save shortcut')
  await page.getByRole('link', { name: 'Telephone orders' }).waitFor()
  // After the reload, the shortcut must come from storage and still lead to its page under the new
  // name.
  await page.reload()
  await page.getByRole('link', { name: 'Telephone orders' }).click()
  await page.getByRole('heading', { name: 'Opret ny ordre' }).waitFor()
  await page.goBack()
  await press(page, 'Remove Telephone orders')
  await expect.poll(() => page.getByRole('link', { name: 'Telephone orders' }).count(), patient).toBe(0)

  // The staff member's details can't be loaded.
  await page.request.post('/sandbox/control', {
    data: { faults: [{ path: '/api/shop-admin/logged', status: 500 }] },
  })
  // The header has to offer the way out even when it knows nothing about the person who is signed
  // in.
  await page.reload()
  await press(page, 'Tolvik')
  await picture(page, 'staff-sign-out')
  await page.getByRole('button', { name: /^log ud$/i }).click()
  await page.waitForURL('**/admin/login')
})
