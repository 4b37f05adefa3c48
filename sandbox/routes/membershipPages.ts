/*
 * Lets the browser decide how the payment for a membership agreement ends. Both routes find the
 * agreement by the id in the address, and both show the closed page once it carries an
 * authorization. A POST reads which button was pressed: cancel and decline set no authorization,
 * while the other buttons write an authorization and a settling time onto the agreement itself.
 * The browser then goes back to the agreement's accept address with the payment values in the
 * query, unless the customer chose to stay.
 */
import { randomUUID } from 'node:crypto'
import { html } from 'hono/html'
import { billingOf, type Customer } from '../customers'
import { routes, worldOf, type Call } from '../http'
import { awaitsApproval, monthlyPrice, type Agreement } from '../memberships'
import { document } from '../pages/layout'
import { seedFor } from '../seed'

/** The payment providers' own pages, where customers agree to pay every month or give a new card. */

interface Found {
  agreement: Agreement
  customer: Customer
}

/**
 * Scans the customers of this world for the one whose agreement has the id in the address. The
 * agreement is then read through billingOf, so the result is undefined if that gives none.
 */
function agreementOf(c: Call): Found | undefined {
  const customer = [...worldOf(c).customers.values()].find(
    ({ billing }) => billing.agreement?.id === c.req.param('id'),
  )
  const agreement = customer && billingOf(c, customer).agreement
  return agreement && { agreement, customer }
}

/**
 * Milliseconds, added to the world's clock to get settlesAt.
 */
const usualDelay = 4000
const slowDelay = 45_000

const frame = (title: string, body: ReturnType<typeof html>) => document(title, seedFor(100), body)

/** Shown when a customer returns to a payment page that has been used. */
const closedPage = () =>
  frame(
    'Payment',
    html`<div class="card">
      <h1>This payment is closed</h1>
      <p>You are not charged again.</p>
      <a class="button" href="/subscription-plans" data-testid="to-shop">Back to Corvane</a>
    </div>`,
  )

/**
 * The input has no name, so its number is not submitted; the POST handler reads just the action.
 * Parts guarded by && render as nothing when the condition is false or the notice is empty.
 */
function agreementPage({ agreement }: Found, notice = '') {
  const { provider, purpose, plan } = agreement
  const isMobilePay = provider === 'upodiWithMobilePay'
  const title = isMobilePay ? 'MobilePay' : 'Card payment'
  const verb = purpose === 'join' ? `Pay for ZuzovovOROD ${plan}` : 'Save'
  // The action doubles as the test id and must match the strings that the POST handler compares.
  const go = (action: string, label: string, about: string) =>
    html`<button name="action" value="${action}" data-testid="${action}">
      ${label}<small>${about}</small>
    </button>`
  return frame(
    title,
    html`<div class="card">
        <h1>${title}</h1>
        <p>
          ${purpose === 'join' ? `ZuzovovOROD ${plan}, every month until you cancel` : 'Change how you pay'}
        </p>
        ${purpose === 'join' && html`<div class="amount" data-testid="amount">${monthlyPrice[plan]},00 kr.</div>`}
        ${notice && html`<div class="notice" role="alert">${notice}</div>`}
        <form method="post">
          <label
            >${isMobilePay ? 'Phone number' : 'Card number'}<input
              value="${isMobilePay ? '20 12 34 56' : '4111 1111 1111 4242'}"
              inputmode="numeric"
              autocomplete="off"
          /></label>
          <button class="main" name="action" value="pay" data-testid="pay">${verb}</button>
          <button class="quiet" name="action" value="cancel" data-testid="cancel">Cancel</button>
        </form>
      </div>
      <h2>Or let it go wrong</h2>
      <form method="post">
        ${go('decline', 'Decline', 'The bank says no')}
        ${go('pay-slowly', 'Pay, slowly', 'The bank takes 45 seconds')}
        ${go('pay-and-stay', 'Pay, and close the page', 'Nobody comes back to the shop')}
        ${go('pay-in-vain', 'Pay in vain', 'It looks paid, and the bank refuses it later')}
      </form>`,
  )
}

export const membershipPages = routes()
  .get('/:id', (c) => {
    const found = agreementOf(c)
    return c.html(found && !found.agreement.authorization ? agreementPage(found) : closedPage())
  })
  .post('/:id', async (c) => {
    const found = agreementOf(c)
    // A form may still be open in another tab after payment, so the POST repeats the check and
    // keeps the first authorization.
    if (!found || found.agreement.authorization) return c.html(closedPage())
    const { agreement, customer } = found
    const { action } = await c.req.parseBody()
    if (action === 'cancel') {
      // MobilePay reports that the customer cancelled. A cancelled card payment leaves a draft.
      if (awaitsApproval(agreement)) delete customer.billing.agreement
      return c.redirect(agreement.urlCancel)
    }
    // Nothing on the agreement has changed yet, so the same address accepts another try.
    if (action === 'decline')
      return c.html(agreementPage(found, 'The card was declined. Try again, or cancel.'))

    // From here on the page counts as used. This also covers pay-and-stay, which returns before
    // the redirect.
    agreement.authorization = randomUUID().replaceAll('-', '')
    agreement.isSlow = action === 'pay-slowly' || action === 'pay-in-vain'
    agreement.failsLater = action === 'pay-in-vain'
    // At clock 1,000,000 a normal payment settles at 1,004,000 and a slow one at 1,045,000.
    agreement.settlesAt = worldOf(c).now() + (agreement.isSlow ? slowDelay : usualDelay)
    if (action === 'pay-and-stay')
      return c.html(
        frame(
          'Paid',
          html`<div class="card">
            <h1>Paid</h1>
            <p>You may close this page.</p>
          </div>`,
        ),
      )

    const back = new URL(agreement.urlAccept)
    const isMobilePay = agreement.provider === 'upodiWithMobilePay'
    const values: Record<string, string> =
      agreement.purpose === 'join' && isMobilePay
        ? {}
        : { paymentid: agreement.id, authorization: agreement.authorization }
    // The webhook in memberships.ts reads customerId and planId from its query to find the
    // customer without a login.
    if (agreement.purpose === 'join' && !isMobilePay)
      Object.assign(values, {
        tenantId: String(agreement.tenantId),
        customerId: customer.id,
        planId: `plan-${agreement.plan.toLowerCase()}`,
      })
    if (agreement.isNewMethod) values.paymentMethod = isMobilePay ? 'mobilepay' : 'nets'
    // Using set keeps other query values of the accept address and replaces those with the same
    // name.
    for (const [name, value] of Object.entries(values)) back.searchParams.set(name, value)
    return c.redirect(back.href)
  })
