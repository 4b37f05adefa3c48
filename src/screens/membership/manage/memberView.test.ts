/*
 * Checks which parts of the member's page appear for which membership. Each table row changes a
 * standard member, who is active on Premium, pays by card and has the common toggles on. `shown`
 * works out the plan offers and the view from that and flattens the view into one text, so a row's
 * expected text also fixes which parts are absent. Two short tests at the end cover the card's
 * expiry and the price with VAT.
 */
import { expect, it } from 'vitest'
import type { SubscriptionDetails, SubscriptionPlan } from '@/services/contracts'
import { offeredPlans, tierNames, type TierName } from '../planTiers'
import { isCardAboutToExpire, memberView } from './memberView'
import { grossPrice, planOffers } from '../offers'

/**
 * Relies on the order of `tierNames`. Another order would give the plans below the wrong prices.
 */
const [basic, premium, exclusive] = tierNames
/**
 * The name doubles as the id, so a row can plan a change with `switchToPlanID: basic`.
 */
const plan = (fullName: TierName, price: number): SubscriptionPlan => ({
  id: fullName,
  fullName,
  productPlanCharges: [{ productPlanChargePricing: [{ price }] }],
})
const plansList = [plan(basic, 39.2), plan(premium, 103.2), plan(exclusive, 199.2)]

const allToggles = {
  enableSubscription: true,
  enableZuzovovORODExclusive: true,
  savingsStatistics: true,
  subscriptionInvoices: true,
  subscriptionPaymentUpdate: true,
  subscriptionUpgradeDowngrade: true,
}
/**
 * Expires more than five months after `now`, so the table's rows don't show 'card expires'.
 */
const card = { cardNumber: '************4242', expiryDate: '2030-06-20T00:00:00Z' }
const now = new Date(2030, 0, 1).getTime()

interface Given {
  status?: string
  /**
   * A plain string and not a `TierName`, because rows also use older names and the staff plan.
   */
  plan?: string
  details?: SubscriptionDetails
  toggles?: Record<string, boolean>
  provider?: string
  errors?: object
  isEmployee?: boolean
  isPointsMember?: boolean
  isMobilePayPending?: boolean
  /**
   * The plans on sale. An empty list stands for prices that couldn't be learned, and the row for
   * it expects neither upgrades nor downgrades.
   */
  sold?: SubscriptionPlan[]
  now?: number
}

/** Lists the parts of the member's page as a short text. */
function shown({ status = 'active', plan: name = premium, toggles = {}, ...given }: Given): string {
  const on = { ...allToggles, ...toggles }
  // The row's details are spread last, so `cardDetails: undefined` takes the standard card away.
  const details = { statusText: status, subscriptionPlanName: name, cardDetails: card, ...given.details }
  const membershipPlans = offeredPlans((key) => key, on)
  // `isSubscribed` is derived from the other two flags, so a row can't describe staff or a points
  // member who also counts as subscribed.
  const view = memberView({
    details,
    account: {
      errors: { ...given.errors },
      selectedSubscriptionProviderConfig: { providerName: given.provider ?? 'upodiWithNets' },
    },
    isSubscribed: !given.isEmployee && !given.isPointsMember,
    isEmployee: Boolean(given.isEmployee),
    isPointsMember: Boolean(given.isPointsMember),
    isMobilePayPending: given.isMobilePayPending,
    toggles: on,
    offers: planOffers({ details, plansList: given.sold ?? plansList, membershipPlans }),
    now: given.now ?? now,
  })
  // Keeps the second word: 'ZuzovovOROD Premium' and 'ZuzovovOROD Exclusive' become
  // 'Premium+Exclusive'.
  const short = (plans: TierName[]) => plans.map((entry) => entry.split(' ')[1]).join('+')
  // Absent parts are false, undefined or a length of 0, and the filter drops them. Staff therefore
  // end up with an empty text.
  return [
    view.hasSavings && 'savings',
    view.isEnding && 'ending',
    view.pointsOffer && `offer:${view.pointsOffer}`,
    view.isPaused && 'resume',
    view.hasNextPayment && 'payment',
    view.hasCardProblem && 'card problem',
    view.isCardExpiring && 'card expires',
    view.upgrades.length && `up:${short(view.upgrades)}`,
    ...view.options,
    view.downgrades.length && `down:${short(view.downgrades)}`,
  ]
    .filter(Boolean)
    .join(', ')
}

const options = 'changePaymentCard, seeInvoices, pause, cancel'

// In the expected texts, 'up' and 'down' list the plans above and below the member's own. Both
// vanish when a change is already planned, when switching is off, and for MobilePay unless its own
// toggles are on. A paused member loses them too, along with the next payment, and gets 'resume'
// instead of 'pause'.
it.each<[string, Given, string]>([
  ['Premium', {}, `savings, payment, up:Exclusive, ${options}, down:Basic`],
  ['Basic', { plan: basic }, `savings, payment, up:Premium+Exclusive, ${options}`],
  ['Exclusive', { plan: exclusive }, `savings, payment, ${options}, down:Premium+Basic`],
  ['an older name', { plan: `${premium} 40 %` }, `savings, payment, up:Exclusive, ${options}, down:Basic`],
  ['renewing', { status: 'renewing' }, `savings, payment, up:Exclusive, ${options}, down:Basic`],
  [
    'grace',
    { status: 'grace', errors: { card: 1 } },
    `savings, payment, card problem, up:Exclusive, ${options}, down:Basic`,
  ],
  ['paused', { status: 'paused' }, 'savings, resume, changePaymentCard, seeInvoices, cancel'],
  ['cancelled with time left', { status: 'pendingEnding' }, 'savings, ending, seeInvoices'],
  ['a smaller plan next time', { details: { switchToPlanID: basic } }, `savings, payment, ${options}`],
  ['staff', { isEmployee: true, plan: 'ZuzovovOROD Employee' }, ''],
  ['points', { isPointsMember: true, status: 'ended' }, 'offer:join'],
  ['points, payment open', { isPointsMember: true, isMobilePayPending: true }, 'offer:mobilePay'],
  [
    'two plans',
    { toggles: { enableZuzovovORODExclusive: false } },
    `savings, payment, ${options}, down:Basic`,
  ],
  [
    'two plans, Basic',
    { plan: basic, toggles: { enableZuzovovORODExclusive: false } },
    `savings, payment, up:Premium, ${options}`,
  ],
  [
    'a plan that is not sold',
    { plan: basic, sold: plansList.slice(0, 2) },
    `savings, payment, up:Premium, ${options}`,
  ],
  ['an unknown price list', { sold: [] }, `savings, payment, ${options}`],
  ['no switching', { toggles: { subscriptionUpgradeDowngrade: false } }, `savings, payment, ${options}`],
  [
    'MobilePay',
    { provider: 'upodiWithMobilePay', details: { cardDetails: undefined } },
    'savings, payment, seeInvoices, pause, cancel',
  ],
  [
    'MobilePay with switching',
    {
      provider: 'upodiWithMobilePay',
      details: { cardDetails: undefined },
      toggles: { mobilePaySubscriptionUpgradeDowngrade: true, enableSwitchSubscriptionPaymentMethod: true },
    },
    'savings, payment, up:Exclusive, changePaymentMethod, seeInvoices, pause, cancel, down:Basic',
  ],
  [
    'nothing switched on',
    { toggles: Object.fromEntries(Object.keys(allToggles).map((name) => [name, false])) },
    'payment, pause, cancel',
  ],
  [
    'no pauses',
    { toggles: { removeSubscriptionPauseForZuzovovOrodMembers: true } },
    'savings, payment, up:Exclusive, changePaymentCard, seeInvoices, cancel, down:Basic',
  ],
])('shows a member what they can do: %s', (_name, given, expected) => expect(shown(given)).toBe(expected))

// Months count from 0, so the card expires on 20 June at 12:00. On 5 June at 10:00 that is fifteen
// days and two hours away and the warning already shows, so whole days count and not hours. On 4
// June it is still off, and on 25 June, after the expiry, it stays on.
it('warns of an expiring card from the fifteenth day before on', () => {
  const expiry = new Date(2030, 5, 20, 12).toISOString()
  const on = (day: number) => isCardAboutToExpire(expiry, new Date(2030, 5, day, 10).getTime())
  expect([on(4), on(5), on(25)]).toEqual([false, true, true])
})

// 103.2 plus 25 % is 129. The comparison is approximate because decimal fractions aren't exact in
// floating point.
it('tells the price of the next plan with VAT', () =>
  expect(grossPrice(plan(premium, 103.2))).toBeCloseTo(129))
