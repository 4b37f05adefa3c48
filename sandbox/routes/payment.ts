/*
 * Plays the bank's payment window for orders held in the world. GET shows the amount, and the
 * forms post the pressed button back to the same address as `action`. Paying gives the order an
 * authorization, confirms it and sends the browser to the shop's accept address; declining shows
 * the page again, and cancelling goes to the cancel address. The embedded route authorises and
 * confirms in the same way, but answers with JSON instead of a redirect.
 */
import { randomUUID } from 'node:crypto'
import { html } from 'hono/html'
import { routes, worldOf, type Call } from '../http'
import { confirmOrder, type OrderEntry } from '../orders'
import { document } from '../pages/layout'
import { seedFor } from '../seed'

/**
 * Keyed by tenant. A tenant that is not listed pays in DKK.
 */
const currencies: Record<number, string> = { 103: 'NOK', 104: 'EUR' }

/**
 * The id in the path and the `paymentId` in the query must belong to the same order. The forms
 * have no address of their own, so they post with the query intact and pass this check again.
 */
function orderOf(c: Call): OrderEntry | undefined {
  const order = worldOf(c).orders.get(c.req.param('extId') ?? '')
  return order?.paymentId === c.req.query('paymentId') ? order : undefined
}

/**
 * Adds the values to the query of an address that the order brought along. Parameters already
 * there stay, unless one has the same name, which is replaced. A missing address, or one that is
 * not http or https, gives undefined, which `leave` turns into a 400.
 */
const returnAddress = (
  base: string | null | undefined,
  values: Record<string, string>,
): string | undefined => {
  if (!base || !/^https?:\/\//i.test(base)) return undefined
  const url = new URL(base)
  for (const [key, value] of Object.entries(values)) url.searchParams.set(key, value)
  return url.href
}

function paymentPage(order: OrderEntry, notice = '') {
  const { submission, orderNumber, totalAmountCents } = order
  const seed = seedFor(submission.tenantId)
  const currency = currencies[seed.tenantId] ?? 'DKK'
  // Amounts are kept in hundredths: 12550 is shown as 125.50 in the tenant's currency, written the
  // Danish way whatever the currency is.
  const amount = new Intl.NumberFormat('da-DK', { style: 'currency', currency }).format(
    totalAmountCents / 100,
  )
  return document(
    `Payment - ${seed.brandName}`,
    seed,
    html`<div class="card">
        <h1>${seed.brandName}</h1>
        <p>Order ${orderNumber}</p>
        <div class="amount" data-testid="amount">${amount}</div>
        ${notice && html`<div class="notice" role="alert">${notice}</div>`}
        <form method="post">
          <label
            >Card number<input value="4111 1111 1111 1111" inputmode="numeric" autocomplete="off"
          /></label>
          <button class="main" name="action" value="pay" data-testid="pay">Pay ${amount}</button>
          <button class="quiet" name="action" value="cancel" data-testid="cancel">Cancel</button>
        </form>
      </div>
      <h2>Or let it go wrong</h2>
      <form method="post">
        <button name="action" value="decline" data-testid="decline">
          Decline<small>The bank says no</small>
        </button>
        <button name="action" value="hang" data-testid="hang">
          Hang<small>The bank never answers</small>
        </button>
        <button name="action" value="pay-older" data-testid="pay-older">
          Pay, older return<small>Comes back with a transaction id only</small>
        </button>
      </form>`,
  )
}

/**
 * The first authorization is kept on the order, so paying twice returns the same one. It is a UUID
 * without dashes, 32 hexadecimal digits.
 */
const authorise = (order: OrderEntry) => (order.authorization ??= randomUUID().replaceAll('-', ''))

export const payment = routes()
  .get('/:extId', (c) => {
    const order = orderOf(c)
    return order ? c.html(paymentPage(order)) : c.text('There is no such payment', 404)
  })
  .post('/:extId', async (c) => {
    const order = orderOf(c)
    if (!order) return c.text('There is no such payment', 404)
    const { prepaidUrlAccept, prepaidUrlCancel } = order.submission
    const { action } = await c.req.parseBody()
    // This promise never settles, so the browser keeps waiting. The order stays unconfirmed.
    if (action === 'hang') return new Promise<Response>(() => {})
    if (action === 'decline')
      return c.html(paymentPage(order, 'The card was declined. Try again, or cancel.'))
    if (action === 'cancel') return leave(c, returnAddress(prepaidUrlCancel, {}))
    // `pay`, `pay-older` and values not handled above end up here. The order is confirmed before
    // the redirect, so that the shop's return page finds it confirmed.
    const authorization = authorise(order)
    confirmOrder(worldOf(c), order)
    const values: Record<string, string> =
      action === 'pay-older'
        ? { txnid: authorization }
        : { paymentid: order.paymentId, orderId: order.extId, authorization }
    return leave(c, returnAddress(prepaidUrlAccept, values))
  })
  // The embedded form pays without leaving the shop.
  .post('/embedded/:paymentId', (c) => {
    const world = worldOf(c)
    // Orders are stored under `extId`, so finding one by its payment id means going through the
    // values.
    const order = [...world.orders.values()].find((entry) => entry.paymentId === c.req.param('paymentId'))
    if (!order) return c.json({ message: 'There is no such payment' }, 404)
    const authorization = authorise(order)
    confirmOrder(world, order)
    return c.json({ paymentId: order.paymentId, authorization })
  })

/**
 * Declared below the routes that use it, which works because handlers run after the module has
 * loaded.
 */
const leave = (c: Call, address: string | undefined) =>
  address ? c.redirect(address) : c.text('The order names no address to return to', 400)
