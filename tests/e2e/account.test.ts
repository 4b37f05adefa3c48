/*
 * Plays signed-in customers through their account: changing data, switching users, deleting the
 * account, receipts, repeated orders, feedback, messages and a prize from a game. Tests sign in
 * through the login page, go on once the token is in the stored state, and then open pages by
 * address or by the device's menu. Failures are switched on in the sandbox before an action and
 * off again before the same action is repeated, which shows that nothing typed was lost. What was
 * really sent is read back from the sandbox or from the saved files. Two tests run with a fake
 * phone shell, where login and payment happen in an iframe.
 */
import { createHash } from 'node:crypto'
import { readFileSync } from 'node:fs'
import type { Download, Page } from 'playwright-core'
import { extractText, getDocumentProxy } from 'unpdf'
import { expect, it } from 'vitest'
import { shellScript } from '../../sandbox/fakeShell'
import { expectNoPageErrors, holdBack, origin, picture, visit, type Visit } from './browser'
import { aarhus, control, followedOrder, noon, sendOrder, walkToLastStep } from './orderRoad'
import { sentOrders } from './orders'

type Size = NonNullable<Visit['size']>

const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name })

/** One of the sandbox's ready customers, on the front page. */
async function signIn(
  tenantId: number,
  customer: string,
  { now, ...options }: Visit & { now?: string } = {},
): Promise<Page> {
  const page = await visit(options)
  if (now) {
    // Sandbox and browser get the same time before the login starts, so that both agree on what is
    // open or recent.
    await control(page, { clock: now })
    await page.clock.install({ time: now })
  }
  await logIn(page, tenantId, customer)
  return page
}

async function logIn(page: Page, tenantId: number, customer: string) {
  await page.goto(`/check-email?tenantId=${tenantId}`)
  // The address merely leads past the first form. Which customer is signed in depends on the
  // button chosen two steps later.
  await page.locator('input[type=email]').first().fill('bo.basic@sandbox.example')
  await page.keyboard.press('Enter')
  await page.getByTestId(`customer-${customer}`).click()
  await page.waitForURL(`${origin}/`)
  // Being back on the front page does not yet mean that the login is stored. Callers load other
  // pages straight afterwards, and those start from the stored state, so this waits until the
  // token is in it. An empty storage gives undefined, and the poll goes on.
  const token = () =>
    page.evaluate(
      () =>
        JSON.parse(localStorage.getItem('persistedState') ?? '{}').applicationUser?.persistedData
          .userIdpToken,
    )
  await expect.poll(token, { timeout: 15_000 }).toBeTruthy()
}

/** Opens a page of the customer's account, through the menu that the device has. */
async function openOwn(page: Page, size: Size, entry: RegExp) {
  // Every size other than "phone", also an undefined one, takes the button in the banner. That
  // button carries the customer's first name, so this way suits customers called Bo or Bodil.
  if (size === 'phone') await page.getByRole('navigation').getByRole('button', { name: 'Mere' }).click()
  else
    await page
      .getByRole('banner')
      .getByRole('button', { name: /^(Bo|Bodil)$/ })
      .click()
  await button(page, entry).click()
}

/**
 * The bytes may come as a Node Buffer and are copied into a plain Uint8Array, the form that the
 * PDF library takes. Merging the pages gives one string to search in, instead of one per page.
 */
const textOf = async (pdf: Uint8Array): Promise<string> =>
  (await extractText(await getDocumentProxy(new Uint8Array(pdf)), { mergePages: true })).text

const savedText = async (download: Download) => textOf(readFileSync(await download.path()))

it.each<Size>(['phone', 'desktop'])(
  'shows changed contact data everywhere, and keeps what could not be saved: %s',
  async (size) => {
    // Both sign-ins of this test pass the same random id, so the second visit can find what the
    // first one has saved.
    const world = crypto.randomUUID()
    const page = await signIn(100, 'basic', { size, world })
    const name = (text: string) => page.getByRole('banner').getByRole('button', { name: text, exact: true })
    await openOwn(page, size, /^Bo Berg/)
    const firstName = page.getByLabel('Navn *', { exact: true })
    const save = button(page, /^(Gem|Opdater)$/)
    // Nothing has been changed yet, so there is nothing to save.
    expect(await save.isDisabled()).toBe(true)
    await firstName.fill('Bodil')
    const phone = page.getByLabel(/^Telefon/)
    await phone.fill('+45 39405060')
    // Corrects the second digit. A further digit is rejected, because the number is complete.
    await phone.evaluate((input: HTMLInputElement) => input.setSelectionRange(2, 2))
    // The field shows 39 40 50 60 with the caret behind the 9. Backspace leaves the 3, the 0 makes
    // it 30, and the 7 would be a ninth digit.
    for (const key of ['Backspace', '0', '7']) await page.keyboard.press(key)
    expect(await phone.inputValue()).toBe('30 40 50 60')

    await control(page, { faults: [{ method: 'PUT', path: '/api/person', status: 500 }] })
    await save.click()
    await page.getByText('Dine ændringer kunne ikke gemmes').waitFor()
    await picture(page, `account-not-saved-${size}`)
    // After the refused save the form still holds the new name, while the banner must not show it
    // yet.
    expect([await firstName.inputValue(), await name('Bodil').count()]).toEqual(['Bodil', 0])
    await control(page, { faults: [] })
    // The same button is pressed again without typing anything, so this succeeds only with the
    // values that were kept.
    await save.click()
    await page.getByText('Ændringer gemt').waitFor()
    if (size === 'desktop') await page.getByRole('dialog').getByRole('button', { name: 'Luk' }).click()
    await name('Bodil').waitFor()
    // Shows that the name comes back after a fresh start and was not just held by the open page.
    await page.reload()
    await name('Bodil').waitFor()

    // Otherwise a dialog about the second device would appear.
    await control(page, { toggles: { fraudProtection: false } })
    const elsewhere = await signIn(100, 'basic', { world })
    await elsewhere.goto('/user-data')
    // Polled, because the field can be there before the customer's data has arrived.
    await expect.poll(() => elsewhere.getByLabel(/^Telefon/).inputValue()).toBe('30 40 50 60')

    await button(elsewhere, 'Rediger email').click()
    await elsewhere.locator('input[type=email]').fill('bodil@sandbox.example')
    await elsewhere.getByTestId('continue').click()
    await elsewhere.waitForURL(`${origin}/`)
    await openOwn(elsewhere, 'phone', /bodil@sandbox.example/)
    expect(await elsewhere.getByLabel(/^E-mail/).inputValue()).toBe('bodil@sandbox.example')
    expectNoPageErrors()
  },
)

it.each<Size>(['phone', 'desktop'])(
  'has the data of the next customer on pages that the one before has left open: %s',
  async (size) => {
    const page = await signIn(100, 'premium', { size })
    // Pages of one browser context share their storage, which is how a login on one page can reach
    // the two others.
    const [feedback, orders] = [await page.context().newPage(), await page.context().newPage()]
    await feedback.goto('/feedback')
    await orders.goto('/user-orders-list')
    // A pair that tells the customers apart: the address in the feedback form and the number of
    // receipts in the list, two for the first customer and three for the next.
    const shown = async () => [
      await feedback.getByLabel(/^E-mail/).inputValue(),
      await button(orders, 'Se kvittering').count(),
    ]
    await expect.poll(shown).toEqual(['petra.premium@sandbox.example', 2])
    await page.goto('/user-profile')
    await button(page, /^Log(out| ud)$/).click()
    await page.waitForURL(`${origin}/`)
    await logIn(page, 100, 'basic')
    // Neither of the two pages has been reloaded or navigated since the first customer's data was
    // seen on them.
    await expect.poll(shown).toEqual(['bo.basic@sandbox.example', 3])
    await picture(orders, `account-next-customer-${size}`)
  },
)

it('ends at the membership terms, though they come after the page', async () => {
  const page = await visit()
  // The terms are held until release is called, so the jump to them happens while their place is
  // still empty.
  const release = await holdBack(page, '**/SubscriptionTermsTid100*')
  await page.goto('/terms-conditions?tenantId=100')
  await button(page, /Betingelser for ZuzovovOROD/).click()
  // The page must have scrolled before the terms come, otherwise the late arrival would not be
  // tested.
  await expect.poll(() => page.evaluate(() => window.scrollY)).toBeGreaterThan(0)
  release()
  const top = async () => (await page.locator('#subscription-terms h3').first().boundingBox())?.y
  // Measured from the top of the window. The arriving text moves everything around it, so the
  // heading has to be brought near the top again. While there is no position yet, the comparison
  // fails and the poll tries again.
  await expect.poll(top, { timeout: 15_000 }).toBeLessThan(200)
  await picture(page, 'membership-terms')
})

it('says that an account is deleted when it is', async () => {
  const page = await signIn(100, 'premium')
  // A customer who is already signed in is led from the login page to the front page.
  await page.goto('/check-email')
  await page.waitForURL(`${origin}/`)
  await page.goto('/user-data')
  await page.getByTestId('deleteAccount').click()
  // Set before the confirming click, so the first attempt to delete fails on the server.
  await control(page, { faults: [{ path: '/api/auth0-management', status: 500 }] })
  const dialog = page.getByRole('dialog').filter({ hasText: 'Er du sikker' })
  await dialog.getByText('sletter du også automatisk dit medlemskab').waitFor()
  await dialog.getByRole('button', { name: 'Ja' }).click()
  await page.getByText('ved ikke, om din konto er slettet').waitFor()
  await picture(page, 'account-not-deleted')
  await control(page, { faults: [] })
  // The dialog has stayed open after the failure, so the customer can confirm again in the same
  // place.
  await dialog.getByRole('button', { name: 'Ja' }).click()
  await page.waitForURL(`${origin}/`)
  await page.getByRole('banner').getByRole('button', { name: 'Log ind' }).waitFor()
})

// Prices include the tax, so 25% tax is a fifth of the total: 90,30 / 5 = 18,06 and 85,00 / 5 =
// 17,00. The first word of the first row serves later to find the dish in the basket.
it.each<[number, Size, string, string[]]>([
  [100, 'phone', 'basic', ['Classic burger 69,00', 'At betalt (DKK) 90,30', 'Moms udgør 25% 18,06']],
  [100, 'desktop', 'basic', ['Classic burger 69,00', 'At betalt (DKK) 90,30', 'Moms udgør 25% 18,06']],
  [6, 'phone', 'punch', ['Zeffan Burger 55,00', 'At betalt (DKK) 85,00', 'Moms udgør 25% 17,00']],
  [6, 'desktop', 'punch', ['Zeffan Burger 55,00', 'At betalt (DKK) 85,00', 'Moms udgør 25% 17,00']],
])(
  'finds an earlier order, its receipt, and has it again: %i, %s',
  async (tenantId, size, customer, rows) => {
    const page = await signIn(tenantId, customer, { size, now: noon })
    if (tenantId === 100) await openOwn(page, size, /^Dine ordrer/)
    else {
      await page.getByRole('link', { name: 'Mere' }).click()
      await button(page, 'Se dine ordrer').click()
    }
    const pdf = button(page, /^PDF/).first()
    // Waiting starts before the click, since a download that begins at once would otherwise be
    // missed.
    const [download] = await Promise.all([page.waitForEvent('download'), pdf.click()])
    expect(download.suggestedFilename()).toMatch(/^Receipt_Order_\w+\.pdf$/)
    const text = await savedText(download)
    for (const row of [...rows, 'CVR ', 'København']) expect(text).toContain(row)

    if (tenantId === 100 && size === 'desktop') {
      // The side menu has no address of its own, so it is closed after a reload.
      await page.goto('/user-orders-list')
    }
    await button(page, 'Se kvittering').first().click()
    await page.waitForURL('**/user-order-details/*')
    await page.reload()
    // The order's number is taken from the file name, as in Receipt_Order_AB12.pdf, which gives
    // AB12. Finding it on the reloaded page shows that the address alone leads to the same order.
    const [, orderNumber = ''] = /Receipt_Order_(\w+)/.exec(download.suggestedFilename()) ?? []
    await page.getByText(orderNumber, { exact: true }).waitFor()
    await picture(page, `account-receipt-${tenantId}-${size}`)
    // An order number that doesn't exist leads back to the list instead of leaving an empty
    // receipt.
    await page.goto('/user-order-details/unknown')
    await page.waitForURL('**/user-orders-list')

    await button(page, 'Se kvittering').first().click()
    await button(page, 'Bestil igen').last().click()
    await page.waitForURL('**/checkout')
    await page.getByText(rows[0]!.split(' ')[0]!).first().waitFor()
    expectNoPageErrors()
  },
)

it.each<[number, Size, string]>([
  [100, 'phone', 'basic'],
  [6, 'desktop', 'punch'],
])('has an earlier order again, and pays for it: %i, %s', async (tenantId, size, customer) => {
  const page = await signIn(tenantId, customer, { size, now: noon })
  // Answers the requests for shops with an error whose body is HTML, not JSON. Repeating the order
  // then has to end in a message, and the button must still work after the route is removed.
  await page.route(/\/api\/.*shops/, (route) => route.fulfill({ status: 500, body: '<html>' }))
  await page.goto('/user-orders-list')
  await button(page, 'Se kvittering').first().click()
  await button(page, 'Bestil igen').last().click()
  await page.getByRole('dialog').getByText('Der opstod en uventet fejl').waitFor()
  await page.keyboard.press('Escape')
  await page.unrouteAll()
  await button(page, 'Bestil igen').last().click()
  await page.waitForURL('**/checkout')
  // The two tenants name the button that leaves the basket differently.
  await button(page, tenantId === 100 ? /^Betal/ : /^Næste/).click()
  await sendOrder(page)
  await page.getByTestId('pay').click()
  await page.waitForURL('**/pending-order')
  const [order] = await sentOrders(page)
  // The sent order must be marked as a repetition, and its value must not differ from that of the
  // earlier one.
  expect(order).toMatchObject({ body: { orderOptions: { isReorder: true, reorderValueDifference: 0 } } })

  await button(page, 'Giv os feedback').click()
  await page.waitForURL('**/feedback')
})

const inAppBrowser = (page: Page) => page.frameLocator('[data-testid=in-app-browser] iframe')

async function logInWithApp(page: Page, customer: string) {
  // In the shell the route stands behind the hash, unlike the plain paths of the other tests.
  await page.goto('/?tenantId=100#/check-email')
  await page.locator('input[type=email]').fill('bo.basic@sandbox.example')
  await page.keyboard.press('Enter')
  // The login page opens in an iframe that plays the in-app browser, so its buttons can't be found
  // on the page itself.
  await inAppBrowser(page).getByTestId(`customer-${customer}`).click()
  await page.getByTestId('in-app-browser').waitFor({ state: 'detached' })
  // The menu closes when the login's answer leaves the address.
  await page.waitForURL(/#\/$/)
}

it('hands receipts and messages to the phone shell', async () => {
  const page = await visit()
  // Init scripts run before the page's own scripts, so this has to be added before the first
  // navigation. The app then finds the shell from its start.
  await page.addInitScript({ content: await shellScript('ios') })
  // On a slow machine, the question about messages would cover the menu.
  await page.addInitScript(() => localStorage.setItem('notifications-permissionEnabled', 'false'))
  await logInWithApp(page, 'points')
  await openOwn(page, 'phone', /^Dine ordrer/)

  // The fake shell records the calls made to it. This picks those that wrote a file, with path and
  // content.
  const written = () =>
    page.evaluate(() =>
      window
        .fakeShell!.calls.filter(({ method }) => method === 'writeFile')
        .map(({ options }) => options as { path: string; data: string }),
    )
  const pdf = button(page, /^PDF/).first()
  await page.evaluate(() => {
    // Replaces the file viewer by one that reports an error at once. The app must tell the
    // customer, although the file itself has been written.
    window.cordova!.plugins!.fileOpener2!.open = (_uri, _type, answer) => answer.error('no viewer')
  })
  await pdf.click()
  const failure = page.getByRole('dialog').filter({ hasText: 'Der opstod en uventet fejl' })
  await failure.getByRole('button', { name: 'Luk' }).click()
  const [file] = await written()
  expect(file!.path).toMatch(/^order-invoices\/Receipt_Order_\w+\.pdf$/)
  // The content has a prefix that ends at the comma, and the part behind it is the PDF in base64.
  expect(await textOf(Buffer.from(file!.data.split(',')[1]!, 'base64'))).toContain('At betalt (DKK) 129,00')

  await page.evaluate(() =>
    window.fakeShell!.emit('PushNotifications', 'pushNotificationReceived', {
      id: 'm1',
      title: 'Pommes i dag',
      body: 'To for en.',
    }),
  )
  // The incoming message causes a request to the sandbox. The list of messages is opened only
  // after that request has been counted.
  await expect
    .poll(async () =>
      (await page.request.get(`${origin}/sandbox/requests?path=/api/v2/user-notifications`)).json(),
    )
    .toHaveLength(1)
  // A changed hash switches the route without loading the page again, so the shell and its
  // recorded calls remain.
  await page.evaluate(() => (window.location.hash = '#/notifications'))
  await button(page, 'Pommes i dag').click()
  await page.getByText('To for en.').waitFor()
  await picture(page, 'account-notifications')

  await page.evaluate(() => (window.location.hash = '#/friend-invite'))
  await button(page, 'Del din kode').click()
  const shared = () =>
    page.evaluate(() => window.fakeShell!.calls.find(({ plugin }) => plugin === 'Share')?.options)
  // The text must contain a code beginning with VEN and, anywhere after it, the invitation
  // parameter. The pattern [^]* also runs across line breaks, which a dot would not. Before
  // anything is shared there are no options, and the poll tries again.
  await expect.poll(shared).toMatchObject({ text: expect.stringMatching(/VEN\w+[^]*friend_invite=true/) })
})

it('shows the message that opens the app while an order is followed', async () => {
  const page = await visit({ position: aarhus })
  await page.addInitScript({ content: await shellScript('ios') })
  await page.addInitScript(() => localStorage.setItem('notifications-permissionEnabled', 'false'))
  // The clocks are set before the login, so the order is placed and followed at a fixed noon.
  await control(page, { clock: noon })
  await page.clock.install({ time: noon })
  await logInWithApp(page, 'basic')
  await walkToLastStep(page, 100, { isEmailKnown: true })
  await sendOrder(page)
  await inAppBrowser(page).getByTestId('pay').click()
  await followedOrder(page)

  // Added this late, the script takes effect at the next page load. The tap on the message is then
  // reported while the app is starting, as when the message itself opens it.
  await page.addInitScript(() => {
    const data = { _title: 'Din ordre er klar', _body: 'Hent den ved disken.' }
    const tap = { notification: { id: 'm1', data } }
    window.fakeShell!.emit('PushNotifications', 'pushNotificationActionPerformed', tap)
  })
  await page.goto('/?tenantId=100')
  // The order is still being followed, yet the tapped message decides which page appears.
  await page.waitForURL('**/notifications?id=m1')
  await page.getByText('Hent den ved disken.').waitFor()
})

const sha256 = (data: Buffer) => createHash('sha256').update(data).digest('hex')

/**
 * The index sets the step between neighbouring bytes, so the pictures differ in content as well as
 * in name. Index 2 gives 0, 9, 18 and so on.
 */
const pictureFile = (index: number, mimeType = 'image/png') => ({
  name: `ret ${index}.png`,
  mimeType,
  // Contains every byte, to notice changes by text encodings or line ends.
  buffer: Buffer.from(Array.from({ length: 3000 }, (_, place) => (place * (index + 7)) % 256)),
})

it.each<[number, Size]>([
  [100, 'phone'],
  [100, 'desktop'],
  [6, 'phone'],
  [6, 'desktop'],
])('brings feedback with its pictures to the customer service: %i, %s', async (tenantId, size) => {
  // Here the form lies in the side menu. Closing it leads back to that menu, while the other cases
  // change the address.
  const isInMenu = tenantId === 100 && size === 'desktop'
  const page = await signIn(tenantId, tenantId === 100 ? 'basic' : 'punch', { size })
  if (tenantId === 100) await openOwn(page, size, /^Giv os feedback/)
  else await page.goto('/feedback')
  await page.getByLabel(/^E-mail/).fill('bo@sandbox.example')
  await page.getByLabel(/^Vælg restaurant/).click()
  await page.getByRole('option').first().click()
  await page.getByLabel(/^Besked/).fill('Tak for mad.\nPomfritterne var kolde.')
  await page.getByRole('checkbox').check()

  const files = page.locator('input[type=file]')
  const five = [1, 2, 3, 4, 5].map((index) => pictureFile(index))
  await files.setInputFiles(five)
  // Chooses the same five again together with a sixth. The limit must be mentioned and the count
  // must stay at five, and the list checked at the end holds just the first five.
  await files.setInputFiles([...five, pictureFile(6)])
  await page.getByRole('status').getByText('Upload op til 5 filer').waitFor()
  await page.getByText('(5 Uploads)').waitFor()
  await picture(page, `account-feedback-${tenantId}-${size}`)

  // The server's English reason has to reach the customer as a Danish sentence.
  const refused = { data: { validationResult: { message: ['Message is required!'] } } }
  await control(page, { faults: [{ path: '/api/feedback*', status: 400, body: refused }] })
  const send = page.getByRole('button', { name: 'Send', exact: true })
  await send.click()
  await page.getByText('Meddelelsen er påkrævet!').waitFor()
  // A refused message stays in its field, and the second click sends it without typing it again.
  expect(await page.getByLabel(/^Besked/).inputValue()).toContain('kolde')
  await control(page, { faults: [] })
  await send.click()
  await page.getByRole('heading', { name: 'TAK FOR TILBAGEMELDINGEN' }).waitFor()

  const [feedback, ...more] = await (await page.request.get(`${origin}/sandbox/feedback`)).json()
  // Exactly one feedback has arrived, so the refused attempt has left none behind.
  expect(more).toEqual([])
  // Size and checksum are compared with the chosen files, so a single altered byte in an upload
  // fails the test.
  const sent = five.map(({ name, buffer }) => ({
    filename: name,
    size: buffer.length,
    sha256: sha256(buffer),
  }))
  expect(feedback).toMatchObject({ message: 'Tak for mad.\nPomfritterne var kolde.', attachments: sent })
  await page.getByRole('button', { name: 'Luk' }).last().click()
  if (isInMenu) await button(page, /^Dine ordrer/).waitFor()
  else await page.waitForURL(tenantId === 100 ? '**/user-profile' : `${origin}/`)
  expectNoPageErrors()
})

it('puts what was won in the game into the basket', async () => {
  const page = await signIn(6, 'punch')
  await button(page, 'Spil og vind').click()
  // The game runs in its own frame, and closing it there must bring the surrounding page back to
  // the front page.
  const game = page.frameLocator('iframe')
  await game.getByTestId('box-2').click()
  await game.getByText('You win fries').waitFor()
  await game.getByTestId('close-game').click()
  await page.waitForURL(`${origin}/`)
  // Loads the checkout as a new page, so the prize has to outlast the page on which it was won.
  await page.goto('/checkout')
  await page.getByText('Vundne fritter').waitFor()
})
