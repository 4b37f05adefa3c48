/*
 * Decides what the member's page shows, from the subscription, the account, the feature toggles
 * and the plan offers. The result starts as a view without anything to act on, and three early
 * returns hand that view on, nearly unchanged, to points members, ending memberships and
 * employees. Whoever is left is an ordinary member, for whom payment, pause, cancellation and plan
 * changes are added. Nothing is stored or sent here, and a test can pass its own time.
 */
import type { MembershipMeta, SubscriptionDetails } from '@/services/contracts'
import type { Getters } from '@/store/types'
import type { TierName } from '../planTiers'
import type { PlanOffers } from '../offers'

export type MemberOption = 'changePaymentMethod' | 'changePaymentCard' | 'seeInvoices' | 'pause' | 'cancel'

/** The parts of the member's page, from top to bottom. */
export interface MemberView {
  hasSavings: boolean
  /** The membership is cancelled, but hasn't ended yet. */
  isEnding: boolean
  /** Customers with points are offered the membership, or reminded to finish paying for it. */
  pointsOffer?: 'join' | 'mobilePay'
  isPaused: boolean
  hasNextPayment: boolean
  hasCardProblem: boolean
  isCardExpiring: boolean
  upgrades: TierName[]
  options: MemberOption[]
  downgrades: TierName[]
}

interface Member {
  details?: SubscriptionDetails
  account?: MembershipMeta
  isSubscribed: boolean
  isEmployee: boolean
  /** The customer has points, but no membership. */
  isPointsMember: boolean
  isMobilePayPending?: boolean
  toggles: Getters['featureToggles']
  offers: PlanOffers
  now?: number
}

const warningDays = 15

/** Whether the card expires within the next days. */
export function isCardAboutToExpire(expiryDate: string | undefined, now = Date.now()): boolean {
  // Without a date there is nothing to warn of. An unreadable date ends the same way, since a
  // comparison with NaN is false.
  if (!expiryDate) return false
  const day = new Date(expiryDate)
  // The Date constructor rolls a day below one back into the month before: for 10 March 2027, day
  // -5 becomes 23 February. Warnings start at local midnight of that day, and a card that has
  // already expired still gets one.
  return new Date(day.getFullYear(), day.getMonth(), day.getDate() - warningDays).getTime() < now
}

export function memberView(member: Member): MemberView {
  const { details, account, isSubscribed, isEmployee, isPointsMember, toggles, offers } = member
  const status = details?.statusText
  const isPaused = status === 'paused'
  const isEnding = status === 'pendingEnding'
  const nothing: MemberView = {
    hasSavings: isSubscribed && !isEmployee && Boolean(toggles.savingsStatistics),
    isEnding,
    isPaused: false,
    hasNextPayment: false,
    hasCardProblem: false,
    isCardExpiring: false,
    upgrades: [],
    options: [],
    downgrades: [],
  }
  const invoices: MemberOption[] = toggles.subscriptionInvoices ? ['seeInvoices'] : []
  // This must come before the check for an ending membership: a points member whose old membership
  // is ending gets the offer, and isEnding is set back to false.
  if (isPointsMember)
    return { ...nothing, isEnding: false, pointsOffer: member.isMobilePayPending ? 'mobilePay' : 'join' }
  // A membership that ends can't be paused, cancelled or switched any more, but its invoices stay
  // within reach.
  if (isEnding) return { ...nothing, options: invoices }
  if (isEmployee) return nothing

  const paysByMobile = account?.selectedSubscriptionProviderConfig?.providerName === 'upodiWithMobilePay'
  const canSwitch =
    Boolean(toggles.subscriptionUpgradeDowngrade) &&
    !isPaused &&
    (!paysByMobile || Boolean(toggles.mobilePaySubscriptionUpgradeDowngrade))
  // Without the third plan, there is only one plan above or below.
  const shown = (nearest: TierName | undefined, all: TierName[]) => {
    // A paused member gets no plans in either direction, and who pays by mobile needs a second
    // toggle.
    if (!canSwitch || !nearest) return []
    return toggles.enableZuzovovORODExclusive ? all : [nearest]
  }
  // At most one way to change the payment is offered. The switch of method wins over the new card,
  // which also needs a card number on the account.
  const payment: MemberOption[] = toggles.enableSwitchSubscriptionPaymentMethod
    ? ['changePaymentMethod']
    : toggles.subscriptionPaymentUpdate && details?.cardDetails?.cardNumber
      ? ['changePaymentCard']
      : []
  const mayPause = !isPaused && !toggles.removeSubscriptionPauseForZuzovovOrodMembers
  return {
    ...nothing,
    isPaused,
    hasNextPayment: !isPaused,
    hasCardProblem: Object.keys(account?.errors ?? {}).length > 0,
    isCardExpiring:
      Boolean(toggles.subscriptionPaymentUpdate) &&
      isCardAboutToExpire(details?.cardDetails?.expiryDate, member.now),
    upgrades: shown(offers.upgradesToPlan, offers.upgradePlans),
    options: [...payment, ...invoices, ...(mayPause ? (['pause'] as const) : []), 'cancel'],
    downgrades: shown(offers.downgradesToPlan, offers.downgradePlans),
  }
}
