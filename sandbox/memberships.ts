import { randomUUID } from 'node:crypto'
import { DateTime } from 'luxon'
import type { PaymentProviderName, SubscriptionDetails, SubscriptionPlan } from '@/services/contracts'
import type { World } from './world'

/*
 * The billing service behind the paid membership: plans, states, monthly charges, and the agreements that customers
 * make on a payment provider's page. Time passes with the world's clock; what has come due happens when somebody looks.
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

/** What a customer agrees to on the provider's page. */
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
  /** When the provider tells the billing service by itself. */
  settlesAt?: number
  isSlow?: boolean
  failsLater?: boolean
}

/** A customer's account at the billing service. */
export interface Billing {
  provider?: PaymentProviderName
  membership?: Membership
  agreement?: Agreement
  /** Somebody who tried has an account, even when nothing came of it. */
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

/** Begun in MobilePay, and not approved yet. */
export const awaitsApproval = ({ purpose, provider, authorization }: Agreement) =>
  purpose === 'join' && provider === 'upodiWithMobilePay' && !authorization

/** Lets everything happen that has come due. */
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
  // An earlier page that is still open somewhere cannot be paid any more.
  billing.hasAccount = true
  billing.agreement = { id: randomUUID().replaceAll('-', ''), ...terms }
  return billing.agreement
}

/** Takes what the provider's page handed to the browser; anything else is no payment. */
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
    // The browser may be faster than the provider's own message, unless the bank takes its time.
    if (!agreement.isSlow) agreement.settlesAt = now
    return true
  }
  delete billing.agreement
  if (!membership) return false
  membership.provider = agreement.provider
  membership.cardExpiresAt = now + 1100 * day
  delete membership.cardIsRefused
  // What the old card owed is paid with the new one.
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

/** An upgrade counts and costs at once, for the rest of the month; a downgrade waits for the next one. */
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
  // A first attempt is known as a draft until it is paid.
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

/** The places in a membership's life that somebody may want to start from. */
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

/** Moments in the table above are days from now. */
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
