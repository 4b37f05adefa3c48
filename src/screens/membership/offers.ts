import { stripMembershipPercent } from '@/domains2/orders/pricing/priceRules'
import { vatRateService } from '@/domains2/orders/pricing/vat'
import type { SubscriptionDetails, SubscriptionPlan } from '@/services/contracts'
import type { MembershipPlan, TierName } from './planTiers'

/** The plans that a member can change to, and the plan of the next payment. */
export interface PlanOffers {
  /** Undefined if the member will change to an unknown plan. */
  planOnRenewal?: string
  /** The smaller plan that begins with the next payment. */
  pendingPlan?: SubscriptionPlan
  downgradesToPlan?: TierName
  upgradesToPlan?: TierName
  downgradePlans: TierName[]
  upgradePlans: TierName[]
}

interface Membership {
  details: SubscriptionDetails | undefined
  /** The plans that the billing service sells now. */
  plansList: readonly SubscriptionPlan[]
  membershipPlans: readonly MembershipPlan[]
}

export function planOffers({ details, plansList, membershipPlans }: Membership): PlanOffers {
  const activePlan = details?.subscriptionPlanName
  const pending = plansList.find(({ id }) => id === details?.switchToPlanID)
  const tier = membershipPlans.find(({ key }) => key === stripMembershipPercent(activePlan ?? ''))?.value
  // A plan must be shown by the client and sold by the billing service.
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

/** The monthly price including VAT. The billing service only has the price without it. */
export function grossPrice({ productPlanCharges }: SubscriptionPlan): number | undefined {
  const net = productPlanCharges?.[0]?.productPlanChargePricing?.[0]?.price
  return typeof net === 'number' ? net + vatRateService().calculateTotalVat(net, 25) : undefined
}
