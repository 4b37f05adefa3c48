import { randomUUID } from 'node:crypto'
import { DateTime } from 'luxon'
import type { PaymentProviderName, SubscriptionDetails, SubscriptionPlan } from '@/services/contracts'
import type { World } from './world'

/*
 * The billing service behind the paid membership: plans, states, monthly charges, and the agreements that customers
 * make on a payment provider's page. There is no timer: `settle` catches up with what is due whenever a request comes.
 */

export type PlanWord = 'Basic' | 'Premium' | 'Exclusive'
export type Status =
  'active' | 'renewing' | 'grace' | 'expired' | 'cancelled' | 'draft' | 'pendingEnding' | 'ended' | 'paused'

export const monthlyPrice: Record<PlanWord, number> = { Basic: 49, Premium: 129, Exclusive: 249 }
export const planWords = Object.keys(monthlyPrice) as PlanWord[]
const netOf = (gross: number) => Math.round((gross / 1.25) * 100) / 100

const idOfPlan = (plan: PlanWord) => `plan-${plan.toLowerCase()}`
export const planWithId = (id: unknown): PlanWord | undefined =>
  planWords.find((word) => idOfPlan(word) === id)
export const planRecords: SubscriptionPlan[] = planWords.map((word) => ({
  id: idOfPlan(word),
  fullName: `ZuzovovOROD ${word}`,
  productPlanCharges: [{ productPlanChargePricing: [{ price: netOf(monthlyPrice[word]) }] }],
}))

export interface Charge {
  id: string
  at: number
  amount: number
  title: string
}

export interface Membership {
  id: string
  plan: PlanWord
  status: Status
  provider: PaymentProviderName
  createdAt: number
  nextChargeAt: number
  switchTo?: PlanWord
  switchedAt?: number
  cardExpiresAt: number
  /** The bank refuses this card. */
  cardIsRefused?: boolean
  hasFreeMeal: boolean
}

/** An agreement that a customer makes on the payment provider's page. */
export interface Agreement {
  id: string
  /** The country whose shop sent the customer. */
  tenantId: number
  createdAt: number
  purpose: 'join' | 'card'
  plan: PlanWord
  provider: PaymentProviderName
  urlAccept: string
  urlCancel: string
  /** The customer wants to pay another way, not just with another card. */
  isNewMethod?: boolean
  authorization?: string
  /** When the payment provider notifies the billing service. */
  settlesAt?: number
  isSlow?: boolean
  failsLater?: boolean
}

/** A customer's account at the billing service. */
export interface Billing {
  provider?: PaymentProviderName
  membership?: Membership
  agreement?: Agreement
  /** Also true for customers who began to join but didn't finish. */
  hasAccount: boolean
  charges: Charge[]
  /** Paid before this world began. */
  earlierCharges: Charge[]
}

export const newBilling = (): Billing => ({ hasAccount: false, charges: [], earlierCharges: [] })

const day = 86_400_000
const dunningDays = 7
/** How long MobilePay waits for an approval. */
const approvalTime = 15 * 60_000
const monthAfter = (moment: number) => DateTime.fromMillis(moment).plus({ months: 1 }).toMillis()
const paying: Status[] = ['active', 'renewing', 'grace']
const over: Status[] = ['draft', 'ended', 'cancelled', 'expired']

/** The states that count as a membership, whether or not it costs anything now. */
export const isMember = ({ membership }: Billing) =>
  membership !== undefined && !over.includes(membership.status)
/** Who gets the member's prices. */
export const hasMemberPrices = (billing: Billing) =>
  isMember(billing) && billing.membership?.status !== 'paused'
export const isPaying = ({ membership }: Billing) =>
  membership !== undefined && paying.includes(membership.status)

function charge(billing: Billing, at: number, amount: number, plan: PlanWord): Charge {
  const entry = { id: randomUUID(), at, amount, title: `ZuzovovOROD ${plan}` }
  billing.charges.push(entry)
  return entry
}

function renew(billing: Billing, membership: Membership) {
  const due = membership.nextChargeAt
  if (membership.status === 'pendingEnding') {
    membership.status = 'ended'
    return
  }
  if (membership.cardIsRefused || membership.cardExpiresAt <= due) {
    membership.status = membership.status === 'grace' ? 'expired' : 'grace'
    membership.nextChargeAt = due + dunningDays * day
    return
  }
  membership.plan = membership.switchTo ?? membership.plan
  delete membership.switchTo
  membership.status = 'active'
  membership.nextChargeAt = monthAfter(due)
  charge(billing, due, monthlyPrice[membership.plan], membership.plan)
}

function activate(billing: Billing, { plan, provider, failsLater }: Agreement, now: number) {
  delete billing.agreement
  if (failsLater) return
  const isFirst = billing.membership === undefined
  billing.membership = {
    id: `membership-${randomUUID().slice(0, 8)}`,
    plan,
    provider,
    status: 'active',
    createdAt: now,
    nextChargeAt: monthAfter(now),
    cardExpiresAt: now + 900 * day,
    hasFreeMeal: isFirst,
  }
  charge(billing, now, monthlyPrice[plan], plan)
}

/** Whether the customer still has to approve the agreement in MobilePay. */
export const awaitsApproval = ({ purpose, provider, authorization }: Agreement) =>
  purpose === 'join' && provider === 'upodiWithMobilePay' && !authorization

/** Carries out everything that is due by now, such as monthly charges. */
export function settle(billing: Billing, now: number): Billing {
  const { agreement } = billing
  if (agreement && awaitsApproval(agreement) && agreement.createdAt + approvalTime <= now)
    delete billing.agreement
  if (agreement?.purpose === 'join' && agreement.settlesAt !== undefined && agreement.settlesAt <= now)
    activate(billing, agreement, agreement.settlesAt)
  const { membership } = billing
  while (
    membership &&
    membership.nextChargeAt <= now &&
    (paying.includes(membership.status) || membership.status === 'pendingEnding')
  )
    renew(billing, membership)
  return billing
}

export function agree(billing: Billing, terms: Omit<Agreement, 'id'>): Agreement {
  // Replaces an earlier agreement, so that its payment page no longer works.
  billing.hasAccount = true
  billing.agreement = { id: randomUUID().replaceAll('-', ''), ...terms }
  return billing.agreement
}

/** Accepts a payment only with the authorization that the provider's page gave to the browser. */
export function confirm(
  billing: Billing,
  now: number,
  handed: { authorization?: unknown; paymentId?: unknown },
) {
  const { agreement, membership } = billing
  const isHanded =
    agreement?.authorization !== undefined &&
    agreement.authorization === handed.authorization &&
    agreement.id === handed.paymentId
  if (!isHanded) return false
  if (agreement.purpose === 'join') {
    // The browser has returned before the provider's message: settle now, unless a slow bank is being simulated.
    if (!agreement.isSlow) agreement.settlesAt = now
    return true
  }
  delete billing.agreement
  if (!membership) return false
  membership.provider = agreement.provider
  membership.cardExpiresAt = now + 1100 * day
  delete membership.cardIsRefused
  // A payment that failed with the old card is tried again with the new one.
  if (membership.status === 'grace') membership.nextChargeAt = now
  return true
}

export function pause({ membership }: Billing) {
  if (membership) membership.status = 'paused'
}

export function resume({ membership }: Billing, now: number) {
  if (!membership) return
  membership.status = 'active'
  membership.nextChargeAt = Math.max(membership.nextChargeAt, now)
}

export function cancel({ membership }: Billing, now: number) {
  if (!membership) return
  membership.status = 'pendingEnding'
  membership.nextChargeAt = Math.max(membership.nextChargeAt, now)
  delete membership.switchTo
}

/** An upgrade starts at once and is charged for the rest of the month. A downgrade starts with the next month. */
export function switchPlan(
  billing: Billing,
  membership: Membership,
  plan: PlanWord,
  now: number,
): Charge | undefined {
  const difference = monthlyPrice[plan] - monthlyPrice[membership.plan]
  if (difference < 0) {
    membership.switchTo = plan
    return undefined
  }
  const rest = Math.min(1, Math.max(0, (membership.nextChargeAt - now) / (30 * day)))
  membership.plan = plan
  membership.switchedAt = now
  delete membership.switchTo
  return charge(billing, now, Math.round(difference * rest * 100) / 100, plan)
}

const isoTime = (moment: number) => new Date(moment).toISOString()

export function membershipRecord({ membership, agreement }: Billing): SubscriptionDetails | undefined {
  // Until the first payment, the membership is a draft.
  if (!membership)
    return (
      agreement && {
        id: agreement.id,
        statusText: 'draft',
        status: 2,
        subscriptionPlanName: `ZuzovovOROD ${agreement.plan}`,
      }
    )
  const { plan, status, switchTo, nextChargeAt, createdAt, cardExpiresAt, provider, hasFreeMeal } = membership
  const codes: Partial<Record<Status, number>> = { expired: 3, ended: 3, cancelled: 50, paused: 0 }
  return {
    id: membership.id,
    statusText: status,
    status: codes[status] ?? 1,
    subscriptionPlanName: `ZuzovovOROD ${plan}`,
    productPlanID: idOfPlan(plan),
    ...(switchTo && { switchToPlanID: idOfPlan(switchTo) }),
    subscriptionPrice: monthlyPrice[plan],
    createdDate: isoTime(createdAt),
    activationDate: isoTime(createdAt),
    nextChargeDate: isoTime(nextChargeAt),
    ...((status === 'pendingEnding' || over.includes(status)) && { endDate: isoTime(nextChargeAt) }),
    ...(provider === 'upodiWithNets' && {
      cardDetails: { cardNumber: '************4242', expiryDate: isoTime(cardExpiresAt) },
    }),
    reference: { freeMeal: hasFreeMeal },
  }
}

export const chargesBefore = ({ id, createdAt, plan }: Membership): Charge[] =>
  [0, 1, 2].map((month) => ({
    id: `${id}-${month}`,
    at: DateTime.fromMillis(createdAt).plus({ months: month }).toMillis(),
    amount: monthlyPrice[plan],
    title: `ZuzovovOROD ${plan}`,
  }))

/** Memberships in different states, for tests and for trying things out. */
export const situations = {
  active: {},
  renewing: { status: 'renewing', nextChargeAt: 0.1 },
  grace: { status: 'grace', nextChargeAt: 4, cardIsRefused: true },
  paused: { status: 'paused' },
  switching: { switchTo: 'Basic' },
  ending: { status: 'pendingEnding' },
  expired: { status: 'expired', nextChargeAt: -20 },
  cardExpires: { cardExpiresAt: 8 },
} as const satisfies Record<string, Partial<Membership>>
export type Situation = keyof typeof situations

/** Turns the days in the table above into moments, counted from now. */
export function membershipIn(world: World, plan: PlanWord, situation: Situation = 'active'): Membership {
  const { nextChargeAt = 12, cardExpiresAt = 700, ...rest }: Partial<Membership> = situations[situation]
  const now = world.now()
  return {
    id: `membership-${randomUUID().slice(0, 8)}`,
    plan,
    status: 'active',
    provider: 'upodiWithNets',
    createdAt: now - 90 * day,
    hasFreeMeal: false,
    ...rest,
    nextChargeAt: now + nextChargeAt * day,
    cardExpiresAt: now + cardExpiresAt * day,
  }
}
