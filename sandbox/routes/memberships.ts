/*
 * Answers the requests about a customer's membership, from choosing a provider to cancelling.
 * Joining runs in steps: set-provider stores the provider, initialize creates an agreement and
 * returns the address of its payment page, and update-plan or the webhook confirms what that page
 * handed out. Changing the payment method takes the same path with an agreement of purpose "card".
 * The handlers check the request and the current state, then leave the change itself to functions
 * such as confirm, pause and cancel, which work on the customer's billing.
 */
import type {
  CancelFeedback,
  PaymentChange,
  PaymentConfirmation,
  PlanSwitch,
  ProviderChoice,
  SubscriptionExistsResult,
  SubscriptionInitResult,
  SubscriptionStart,
  SwitchPlanReply,
} from '@/services/contracts'
import { accountDetails, billingOf, isPointsMember, signedInCustomer, type Customer } from '../customers'
import { bodyOf, originOf, refusal, routes, worldOf, type Call } from '../http'
import {
  agree,
  awaitsApproval,
  cancel,
  confirm,
  isMember,
  isPaying,
  pause,
  planRecords,
  planWithId,
  resume,
  switchPlan,
  type Agreement,
  type Billing,
  type Membership,
  type PlanWord,
} from '../memberships'
import { pdfOf } from '../pdf'

/**
 * The id at the end is what agreementOf in membershipPages.ts searches for.
 */
const pageOf = (c: Call, { id }: Agreement) => `${originOf(c)}/membership-page/${id}`

const isReturnAddress = (address: unknown): address is string =>
  typeof address === 'string' && /^(https?|[a-z]+):\/\//i.test(address)

/** Reads what every hosted payment page needs, and refuses requests that lack it. */
function hostedPageTerms(c: Call, body: Partial<SubscriptionStart | PaymentChange>) {
  // The checks run in a fixed order, so a request lacking several things is refused for the tenant
  // first, then the plan, then the addresses. urlCheckout is required but is not part of the
  // returned terms.
  const plan = planWithId(body.planId)
  const { tenantId, urlAccept, urlCancel, urlCheckout } = body
  if (!tenantId) throw refusal(400, 'tenant-missing')
  if (!plan) throw refusal(400, 'unknown-plan')
  if (!isReturnAddress(urlAccept) || !isReturnAddress(urlCancel) || !isReturnAddress(urlCheckout))
    throw refusal(400, 'return-addresses-missing')
  return { tenantId, createdAt: worldOf(c).now(), plan, urlAccept, urlCancel }
}

/**
 * Guards a state change: it returns the membership or refuses with 409. Callers that ignore the
 * result call it for the refusal alone, so it has to run before the change.
 */
function membershipOf(c: Call, customer: Customer, isAllowed: (billing: Billing) => boolean): Membership {
  const billing = billingOf(c, customer)
  if (!billing.membership || !isAllowed(billing)) throw refusal(409, 'not-possible-in-this-state')
  return billing.membership
}

async function startMembership(c: Call): Promise<SubscriptionInitResult> {
  const customer = signedInCustomer(c)
  const billing = billingOf(c, customer)
  const terms = hostedPageTerms(c, await bodyOf<SubscriptionStart>(c))
  // The provider comes from an earlier set-provider request, not from this body.
  if (!billing.provider) throw refusal(400, 'provider-not-set')
  // This comes after the terms are checked, so an incomplete request is refused even for a member.
  if (isMember(billing)) return { subscriptionExists: true }
  // The customer has already paid on the hosted page, but the payment is not confirmed yet.
  // Returning here avoids a second agreement, and the client is told to retry the activation
  // instead.
  if (billing.agreement?.purpose === 'join' && billing.agreement.authorization)
    return { activationRetry: true }
  const agreement = agree(billing, { ...terms, purpose: 'join', provider: billing.provider })
  return { paymentDetails: { hostedPaymentPageUrl: pageOf(c, agreement) } }
}

async function startPaymentChange(c: Call): Promise<SubscriptionInitResult> {
  const customer = signedInCustomer(c)
  const membership = membershipOf(c, customer, isMember)
  const body = await bodyOf<PaymentChange>(c)
  const terms = hostedPageTerms(c, body)
  // A payment change must name the plan the member already has; moving to another plan goes
  // through switchTo.
  if (terms.plan !== membership.plan) throw refusal(400, 'another-plan')
  // Without a named method the membership keeps its provider, and the customer just gives a new
  // card or number there.
  const provider =
    body.paymentMethod === 'mobilepay'
      ? 'upodiWithMobilePay'
      : body.paymentMethod === 'nets'
        ? 'upodiWithNets'
        : membership.provider
  // Makes the payment page add paymentMethod to the accept address.
  const isNewMethod = Boolean(body.paymentMethod)
  const agreement = agree(customer.billing, { ...terms, purpose: 'card', provider, isNewMethod })
  return { paymentDetails: { hostedPaymentPageUrl: pageOf(c, agreement) } }
}

async function switchTo(c: Call): Promise<SwitchPlanReply> {
  const customer = signedInCustomer(c)
  const membership = membershipOf(c, customer, isPaying)
  const { config } = await bodyOf<{ config: PlanSwitch }>(c)
  const plan = planWithId(config?.toPlanId)
  // A missing config ends here too, because the optional chaining turns it into an unknown plan.
  if (!plan || config?.prorate !== true) throw refusal(400, 'unknown-plan')
  // A plan's rank is its position in planRecords, so that list must run from the lowest plan to
  // the highest. Going from position 0 to position 1 is an upgrade, since 1 > 0.
  const rank = (word: PlanWord) => planRecords.findIndex(({ fullName }) => fullName.endsWith(word))
  const isUpgrade = rank(plan) > rank(membership.plan)
  // Must come before the direction check, where an equal rank would pass as a downgrade. A switch
  // that is already planned is refused as well.
  if (plan === membership.plan || plan === membership.switchTo) throw refusal(409, 'already-on-this-plan')
  // The client states the direction it showed to the customer, and a mismatch is refused before
  // anything changes.
  if (config.type !== (isUpgrade ? 'UPGRADE' : 'DOWNGRADE')) throw refusal(400, 'wrong-direction')
  const charged = switchPlan(customer.billing, membership, plan, worldOf(c).now())
  // A switch that charges nothing still needs an invoice in the reply, so it gets the ID "none"
  // and the amount 0.
  const ID = charged?.id ?? 'none'
  return {
    switchPlanInvoice: {
      ID,
      TotalAmount: charged?.amount ?? 0,
      InvoiceLines: [{ InvoiceID: ID, Title: `ZuzovovOROD ${plan}` }],
    },
  }
}

const invoicesOf = (c: Call) => {
  // Earlier charges come first. Both the list and the single receipt read from here, so they agree
  // on which ids exist.
  const { earlierCharges, charges } = billingOf(c, signedInCustomer(c))
  return [...earlierCharges, ...charges]
}

/** What a member has saved on orders; the free meal doesn't count. */
function savings(c: Call): number {
  const customer = signedInCustomer(c)
  const { membership } = billingOf(c, customer)
  // Without a membership the right side is undefined, so a request passes only if it sends no
  // subscriptionId.
  if (c.req.query('subscriptionId') !== membership?.id) throw refusal(400, 'unknown-membership')
  const world = worldOf(c)
  // Without a timeSpan the cutoff becomes minus infinity and no order is too old. A span of 30
  // reaches back 2,592,000,000 ms.
  const days = Number(c.req.query('timeSpan') ?? Infinity)
  // Discount lines are subtracted, so a line with totalPrice -25 adds 25 to the savings; other
  // lines add 0.
  const saved = [...world.orders.values()]
    .filter(
      ({ customer: email, confirmedAt = 0 }) =>
        email === customer.email && confirmedAt > world.now() - days * 86_400_000,
    )
    .flatMap(({ orderLines }) => orderLines as { type?: string; totalPrice?: number }[])
    .reduce((sum, { type, totalPrice = 0 }) => sum - (type === 'Discount' ? totalPrice : 0), 0)
  // Customers with such an id whose membership is older than 80 days get a fixed extra: 185
  // without a time span, 62 with one.
  const before =
    customer.id.startsWith('customer-') && membership && membership.createdAt < world.now() - 80 * 86_400_000
  // Rounds to two decimals: 12.344 + 62 gives 74.344, which becomes 74.34.
  return Math.round((saved + (before ? (days === Infinity ? 185 : 62) : 0)) * 100) / 100
}

export const memberships = routes()
  .get('/subscriptions/exists', (c) => {
    const customer = signedInCustomer(c)
    const { agreement, hasAccount } = billingOf(c, customer)
    // The test for undefined also lets TypeScript treat the agreement as present where redirectUrl
    // is built. That address leads back to the unfinished payment page.
    const pending = agreement !== undefined && awaitsApproval(agreement)
    return c.json<SubscriptionExistsResult>({
      isEmployee: customer.isEmployee,
      userIsSubscriptionCustomer: hasAccount,
      isCorvanePointsMember: isPointsMember(customer),
      pending,
      redirectUrl: pending ? pageOf(c, agreement) : '',
    })
  })
  .get('/subscriptions/details', (c) => c.json(accountDetails(c, signedInCustomer(c))))
  .get('/subscriptions/plans', (c) => c.json(planRecords))
  .get('/subscriptions/plans/:id', (c) => {
    const plan = planRecords.find(({ id }) => id === c.req.param('id'))
    if (!plan) throw refusal(404, 'unknown-plan')
    return c.json(plan)
  })
  .post('/subscriptions/set-provider', async (c) => {
    const { providerName, countryCode, tenantId } = await bodyOf<ProviderChoice>(c)
    // The anchored pattern admits two provider names, and a missing name is tested as an empty
    // string.
    if (!tenantId || !countryCode || !/^upodiWith(Nets|MobilePay)$/.test(providerName ?? ''))
      throw refusal(400, 'unknown-provider')
    signedInCustomer(c).billing.provider = providerName
    return c.json({})
  })
  .post('/subscriptions/initialize', async (c) => c.json(await startMembership(c)))
  .put('/subscriptions/initialize/update', async (c) => c.json(await startPaymentChange(c)))
  .post('/subscriptions/update-plan', async (c) => {
    const handed = await bodyOf<PaymentConfirmation>(c)
    // confirm decides whether the handed values belong to this customer's agreement; a false
    // result becomes 402.
    if (!confirm(billingOf(c, signedInCustomer(c)), worldOf(c).now(), handed))
      throw refusal(402, 'no-such-payment')
    return c.json({})
  })
  // Sent without a login, after the payment page has led the browser back.
  .post('/subscriptions/webhooks/nets', async (c) => {
    const { customerId, planId } = c.req.query()
    const { paymentId } = await bodyOf<PaymentConfirmation>(c)
    const customer = [...worldOf(c).customers.values()].find(({ id }) => id === customerId)
    if (!customer || !planWithId(planId)) throw refusal(400, 'unknown-customer')
    // With a membership and no open agreement there is nothing left to confirm, so a repeated call
    // succeeds without reaching confirm.
    const { agreement } = billingOf(c, customer)
    // The client may send this twice.
    if (!agreement && customer.billing.membership) return c.json({})
    // Here the authorization travels in a header and the payment id in the body, so they are
    // joined into the shape that confirm takes.
    const handed = { authorization: c.req.header('authorization'), paymentId }
    if (!confirm(customer.billing, worldOf(c).now(), handed)) throw refusal(402, 'no-such-payment')
    return c.json({})
  })
  .get('/subscriptions/invoices', (c) =>
    c.json(
      invoicesOf(c).map(({ id, at }) => ({
        id,
        invoiceDate: new Date(at).toISOString(),
      })),
    ),
  )
  .get('/subscriptions/Invoices/:id', (c) => {
    // Searches just the signed-in customer's charges, so an id that belongs to someone else gives
    // 404.
    const charge = invoicesOf(c).find(({ id }) => id === c.req.param('id'))
    if (!charge) throw refusal(404, 'unknown-invoice')
    // The day is in UTC, so a charge shortly after local midnight can carry the day before.
    const date = new Date(charge.at).toISOString().slice(0, 10)
    return c.body(
      pdfOf([[`Kvittering ${date}`, 20], charge.title, `${charge.amount.toFixed(2).replace('.', ',')} kr.`]),
      200,
      {
        'content-type': 'application/pdf',
        'content-disposition': `attachment; filename="kvittering-${date}.pdf"`,
      },
    )
  })
  .post('/subscriptions/state', (c) => {
    const customer = signedInCustomer(c)
    const type = c.req.query('type')
    if (type === 'pause') {
      membershipOf(c, customer, isPaying)
      pause(customer.billing)
    } else if (type === 'resume') {
      // Only a paused membership can be resumed, whereas pausing asks for a paying one.
      membershipOf(c, customer, ({ membership }) => membership?.status === 'paused')
      resume(customer.billing, worldOf(c).now())
    } else throw refusal(400, 'unknown-state')
    return c.json({})
  })
  .post('/subscriptions/cancel', async (c) => {
    const customer = signedInCustomer(c)
    const { subscriptionConfig } = await bodyOf<{ subscriptionConfig: { canceloption: number } }>(c)
    if (subscriptionConfig?.canceloption !== 2) throw refusal(400, 'unknown-cancel-option')
    // A paused member may cancel too, although isPaying alone would not be enough for that.
    membershipOf(c, customer, (billing) => isPaying(billing) || billing.membership?.status === 'paused')
    cancel(customer.billing, worldOf(c).now())
    // Read after cancel, so that the reply shows the new state.
    return c.json(accountDetails(c, customer))
  })
  .post('/subscriptions/switch-plan', async (c) => c.json(await switchTo(c)))
  .get('/savings-statistics', (c) => c.json({ sum: savings(c) }))
  .post('/subscription-cancel-feedback', async (c) => {
    // The feedback is checked for completeness and then dropped; nothing is stored.
    const { tenantId, type, reasons, languageCode } = await bodyOf<CancelFeedback>(c)
    if (!tenantId || type !== 'job' || !reasons || !languageCode) throw refusal(400, 'incomplete-feedback')
    return c.json({})
  })

export const scannerCodes = routes().post('/generate-qr-code', async (c) => {
  const { id } = signedInCustomer(c)
  if (!(await bodyOf(c)).tenantId) throw refusal(400, 'tenant-missing')
  // Joins the last six characters of the customer id to 17 characters of a new UUID, so each
  // request gets another code for the same customer.
  return c.json({ qrCodeID: `${id.slice(-6)}-${crypto.randomUUID().slice(0, 17)}` })
})
