// @vitest-environment node
import { beforeEach, expect, test } from 'vitest'
import { app } from './app'
import { seedFor } from './seed'

const shops = seedFor(2).shops
const shopId = shops[0]!.id
const openSandwich = '00000000-0000-0000-0000-000000002101'
const newYearMenu = '00000000-0000-0000-0000-000000002701'
/**
 * The path lacks `/api`, because `call` puts that in front.
 */
const guide = (id: string) => `/file-static/heating_instructions_${id}.pdf`

/**
 * Each test gets a new name before it starts, so orders and clock settings from one test can't
 * reach another.
 */
let world = ''
/**
 * Sends the request straight to the app, without a server or a port. `headers` is spread last, so
 * a test can replace the tenant or the world.
 */
async function call(method: string, path: string, body?: unknown, headers = {}) {
  const response = await app.request(`http://localhost/api${path}`, {
    method,
    headers: { 'x-tenant-id': '2', 'x-sandbox-world': world, ...headers },
    body: body === undefined ? undefined : JSON.stringify(body),
  })
  return response
}
/**
 * The control route lies outside `/api`, so this can't go through `call`, and has to name the
 * world itself.
 */
const travelTo = (clock: string) =>
  app.request('http://localhost/sandbox/control', {
    method: 'POST',
    headers: { 'x-sandbox-world': world },
    body: JSON.stringify({ clock }),
  })
/**
 * Returns the error code, or else the message, when the answer is a refusal. That lets a test
 * compare either outcome with `toEqual` or `toBe`.
 */
const ask = async (path: string, query: Record<string, string> = {}) => {
  const response = await call('GET', `${path}?${new URLSearchParams(query)}`)
  const body = await response.json()
  return response.ok ? body : (body.errorCode ?? body.message)
}
/**
 * Only the part of the query that names shop and goods; the tests add the dates. The product is
 * JSON text inside a single query value.
 */
const basket = (productId = openSandwich) => ({
  shopId,
  'products[]': JSON.stringify({ productId, quantity: 6 }),
})

beforeEach(async () => {
  world = crypto.randomUUID()
  // A Monday at noon in Danish summer time, two days before Constitution Day and in the week that
  // ends with Whitsun.
  await travelTo('2030-06-03T12:00:00+02:00')
})

test('a basket can be collected when the kitchen is ready and the shop is open', async () => {
  // Ordered two days before, Constitution Day not counted, and a long Whitsun.
  const days = { ...basket(), fromDate: '2030-06-03T10:00:00.000Z', toDate: '2030-06-12' }
  // The 4th and the 6th are the two days of notice, as the 5th isn't counted. The 9th and 10th are
  // Whit Sunday and Whit Monday.
  expect(await ask('/available-pickup-dates', days)).toEqual([
    '2030-06-06',
    '2030-06-07',
    '2030-06-08',
    '2030-06-11',
    '2030-06-12',
  ])
  const times = await ask('/available-pickup-time', { ...basket(), date: '2030-06-07' })
  // Half-hour steps from 9:00 to 20:00 with both ends included: 11 hours make 22 steps, and so 23
  // times.
  expect([times.length, times[0], times.at(-1)]).toEqual([
    23,
    { hour: 9, minute: 0 },
    { hour: 20, minute: 0 },
  ])
  // A closed day gives an empty list, not an error.
  expect(await ask('/available-pickup-time', { ...basket(), date: '2030-06-09' })).toEqual([])

  const first = (id: string) => ask(`/product/earliest-pickup-date/${id}`, { shopId, fromDate: '2030-06-03' })
  expect([await first(openSandwich), await first(newYearMenu)]).toEqual(['2030-06-06', '2030-12-31'])
})

test.each([
  [
    '/available-pickup-dates',
    { ...basket('gone'), fromDate: '2030-06-03', toDate: '2030-06-04' },
    'ProductIsUndefinedError',
  ],
  ['/available-pickup-dates', { ...basket(), fromDate: 'soon', toDate: '2030-06-04' }, 'InvalidDataError'],
  ['/available-pickup-dates', { fromDate: '2030-06-03', toDate: '2030-06-04' }, 'ShopUndefinedError'],
  ['/available-pickup-time', { ...basket(), shopId: 'nowhere', date: '2030-06-07' }, 'ShopUndefinedError'],
  ['/product/earliest-pickup-date/gone', { fromDate: '2030-06-03' }, 'ProductIsUndefinedError'],
  ['/capacity-limit', {}, 'CapacityRulesInvalidInput'],
  [guide('00000000-0000-0000-0000-000000002501'), {}, 'FileNotFoundError'],
])('%s with %j answers %s', async (path, query, error) => {
  expect(await ask(path, query)).toBe(error)
})

test('a shop that is full is told before, and takes no order', async () => {
  // Danish winter time, hence one hour from UTC and not two.
  await travelTo('2030-12-10T12:00:00+01:00')
  const randers = shops.find(({ shopNameAlias }) => shopNameAlias === 'Randers')!.id
  // The date is sent as an instant; 11:00 UTC is noon in Denmark, still on the 31st.
  const limits: { shopId: string; isLimitReached: boolean }[] = await ask('/capacity-limit', {
    'dates[]': '2030-12-31T11:00:00.000Z',
    'productSelections[]': JSON.stringify({ productId: openSandwich }),
  })
  // Comparing the whole list also shows that no other shop is full that day.
  expect(limits.filter((entry) => entry.isLimitReached).map((entry) => entry.shopId)).toEqual([randers])

  // Used twice with only the shop changed, so the refusal below can be put down to the shop and
  // not to the rest of the order.
  const order = {
    tenantId: 2,
    shopId: randers,
    pickupDate: '2030-12-31',
    pickupTime: '10:00',
    customerDetails: { name: 'Ida Holm', email: 'ida@sandbox.example', telephone: '20 30 40 50' },
    productSelections: [{ productId: openSandwich, quantity: 6, groups: [], configurations: [] }],
  }
  const refused = await call('POST', '/orders', order)
  expect((await refused.json()).errorCode).toBe('OrderCapacityLimitReachedError')

  // The `extId` of the answer is what later finds both the invoice and the correspondence.
  const taken = await (await call('POST', '/orders', { ...order, shopId })).json()
  const [invoice] = await ask('/invoices', { orderId: taken.extId })
  expect(await ask(`/invoices/${invoice.extId}`, { sendEmail: '1' })).toMatchObject({
    emailSent: true,
    snapshot: {
      orderData: { orderNumber: taken.orderNumber, pickupDateTime: '31.12.2030 kl. 10:00' },
      shopData: { name: 'Tolvik Rødovre' },
    },
  })

  const write = (message: object) => call('POST', `/order-correspondence?token=${taken.extId}`, message)
  // A message without the customer's consent is refused.
  expect((await write({ message: 'Uden nødder', sentBy: 'customer' })).status).toBe(400)
  await write({ message: 'Uden nødder', sentBy: 'customer', userConsent: true })
  // `toMatchObject` compares the length of arrays too, so this also shows that the refused message
  // wasn't kept.
  expect(await ask('/order-correspondence', { token: taken.extId })).toMatchObject([
    { message: 'Uden nødder' },
  ])
})

test('a dish that is handed out cold comes with a guide', async () => {
  const file = await call('GET', guide('00000000-0000-0000-0000-000000002302'))
  // Latin-1 turns each byte into one character, so a binary file can be searched as text and the
  // Danish letters still match.
  const text = Buffer.from(await file.arrayBuffer()).toString('latin1')
  expect(file.headers.get('content-type')).toBe('application/pdf')
  // `[^]*` also runs across line breaks, which `.` wouldn't. The pattern ties the dish's name
  // between the header and the very end of the file.
  expect(text).toMatch(/^%PDF-1\.4[^]*Flæskesteg med det hele[^]*%%EOF$/)
})
