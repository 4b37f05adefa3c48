import { stripMembershipPercent } from '@/domains2/orders/pricing/priceRules'
import { vatRateService } from '@/domains2/orders/pricing/vat'
import type { SubscriptionDetails, SubscriptionPlan } from '@/services/contracts'
import type { MembershipPlan, TierName } from './planTiers'

/** Which plans a member may go to, and what the next payment is for. */
export interface PlanOffers {
  /** Missing while a switch is planned to a plan that is not known. */
  planOnRenewal?: string
  /** A smaller plan takes over at the next payment. */
  pendingPlan?: SubscriptionPlan
  downgradesToPlan?: TierName
  upgradesToPlan?: TierName
  downgradePlans: TierName[]
  upgradePlans: TierName[]
}

interface Membership {
  details: SubscriptionDetails | undefined
  /** What the billing service sells now. */
  plansList: readonly SubscriptionPlan[]
  membershipPlans: readonly MembershipPlan[]
}

export function planOffers({ details, plansList, membershipPlans }: Membership): PlanOffers {
  const activePlan = details?.subscriptionPlanName
  const pending = plansList.find(({ id }) => id === details?.switchToPlanID)
  const tier = membershipPlans.find(({ key }) => key === stripMembershipPercent(activePlan ?? ''))?.value
  // Nobody can go to a plan that isn't shown, or that the service doesn't sell.
  const isOffered = (name: TierName) =>
    membershipPlans.some(({ key }) => key === name) && plansList.some(({ fullName }) => fullName === name)
  const downgradePlans = (tier?.downgradesTo ?? []).filter(isOffered)
  const upgradePlans = (tier?.upgradesTo ?? []).filter(isOffered)

  if (details?.switchToPlanID && plansList.length === 0) return { downgradePlans: [], upgradePlans: [] }
  if (pending && tier?.downgradesTo.some((name) => name === pending.fullName))
    return { planOnRenewal: pending.fullName, pendingPlan: pending, downgradePlans: [], upgradePlans: [] }
  if (pending && pending.fullName !== activePlan)
    return { planOnRenewal: activePlan, downgradePlans: [], upgradePlans: [] }
  return {
    planOnRenewal: activePlan,
    downgradesToPlan: downgradePlans[0],
    upgradesToPlan: upgradePlans[0],
    downgradePlans,
    upgradePlans,
  }
}

/** What a plan costs a month; the billing service tells its price without VAT. */
export function grossPrice({ productPlanCharges }: SubscriptionPlan): number | undefined {
  const net = productPlanCharges?.[0]?.productPlanChargePricing?.[0]?.price
  return typeof net === 'number' ? net + vatRateService().calculateTotalVat(net, 25) : undefined
}
