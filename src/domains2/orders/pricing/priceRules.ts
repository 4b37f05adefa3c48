import { DateTime } from 'luxon'
import { passesVoucherGate } from '@/domains2/orders/catalog/productDiscount'
import { isDateNamed } from '@/domains2/libraries/dateFilters'
import { isFirstMeal, readOrderTag } from './orderTags'
import type {
  OrderLineMappingOptions,
  PriceRule,
  PriceRuleOptions,
  PricingClock,
  PricingContext,
} from '@/domains2/orders/types'

/* ---------- Kinds of order discounts ---------- */

type LabelledRule = Pick<PriceRule, 'options'>

const FREE_MEAL_PREFIX = 'FreeMeal:'
const labelOf = (rule: LabelledRule): string => rule.options?.label ?? ''

export const isFreeMealRule = (rule: LabelledRule): boolean => labelOf(rule).startsWith(FREE_MEAL_PREFIX)

export const isCartDiscountRule = (rule: LabelledRule): boolean => labelOf(rule) === 'CartDiscount'

export const isPointsRule = (
  rule: LabelledRule,
  { corvanePoints }: Pick<OrderLineMappingOptions, 'corvanePoints'>,
): boolean => labelOf(rule) === 'CorvanePoints' && (corvanePoints?.totalPoints ?? 0) > 0

const toMillis = (moment: string | number | null | undefined): number =>
  typeof moment === 'number' ? moment : DateTime.fromISO(moment ?? '').toMillis()

export const isEmployeePlusRule = (
  rule: LabelledRule,
  { employeeDiscountToken }: Pick<OrderLineMappingOptions, 'employeeDiscountToken'>,
  now = Date.now(),
): boolean =>
  labelOf(rule) === 'ZuzovovOrodForEmployees' &&
  Boolean(employeeDiscountToken && employeeDiscountToken.token) &&
  toMillis((employeeDiscountToken || {}).expiresAt) > now

/** "Premium 50 %" and "Premium 50%" are the plan "Premium". */
export const stripMembershipPercent = (label: string): string => {
  const closedUp = label.replace(' %', '%')
  if (!closedUp.includes('%') || !closedUp.includes(' ')) return closedUp
  return closedUp.slice(0, closedUp.lastIndexOf(' '))
}

/** Returns NaN for a missing or unreadable date, so that every comparison with it is false. */
const referenceDate = (
  membership: string,
  { validUntil }: PriceRuleOptions,
  created?: string | null,
  switched?: string | null,
): number =>
  membership.includes('%')
    ? DateTime.fromISO(validUntil ?? '')
        .minus({ days: 1 })
        .toMillis()
    : toMillis(switched || created)

/** Whether a rule belongs to the customer's plan as of the day when that plan began. */
export const isMembershipRuleValid = (
  membershipLabel: string,
  rule: LabelledRule,
  subscriptionCreatedDate?: string | null,
  subscriptionSwitchedDate?: string | null,
): boolean => {
  const { options } = rule
  if (!membershipLabel || !options) return false
  // Names are compared first because that is fast, and most rules belong to other plans.
  if (!labelOf(rule).toLowerCase().includes(stripMembershipPercent(membershipLabel).toLowerCase()))
    return false
  const { validFrom, validUntil } = options
  const reference = referenceDate(membershipLabel, options, subscriptionCreatedDate, subscriptionSwitchedDate)
  return (!validFrom || reference > toMillis(validFrom)) && (!validUntil || reference < toMillis(validUntil))
}

export const priceRulePredicates = Object.freeze({
  isMembershipRuleValid,
  isCartDiscountRule,
  isEmployeePlusRule,
  isPointsRule,
  stripMembershipPercent,
})

/* ---------- Which rules apply in this shop, today ---------- */

const appliesInShop = ({ shopPattern }: PriceRule, shopId: string | null | undefined): boolean =>
  !shopId || !shopPattern || shopPattern.some((entry) => entry.includes(shopId) || entry.includes('*'))

const appliesOnDate = (
  { orderingDatePattern, weekDay }: PriceRule,
  currentDate: string,
  { weekday }: PricingClock,
): boolean => {
  if (Array.isArray(orderingDatePattern)) return isDateNamed(currentDate, orderingDatePattern)
  return Array.isArray(weekDay) && weekDay.includes(weekday)
}

/** Discounts on the whole order that shop and date allow, in catalog order. */
export const globalRulesOfShopAndDate = ({
  catalog,
  clock,
}: Pick<PricingContext, 'catalog' | 'clock'>): PriceRule[] =>
  catalog.priceRules.filter(
    (rule) =>
      rule.productSpecific === false &&
      appliesInShop(rule, catalog.selectedShopId) &&
      appliesOnDate(rule, catalog.currentDate ?? clock.today, clock),
  )

/** Some labels end in "_" and two letters for a group of shops. */
const withoutLabelSuffix = (rule: PriceRule): PriceRule => {
  const label = rule.options?.label
  return label?.at(-3) === '_' ? { ...rule, options: { ...rule.options, label: label.slice(0, -3) } } : rule
}

const isDateGiven = (date: string): boolean => !['', 'null', 'undefined'].includes(date)

export const priorityOf = (rule: { options?: { priority?: number } | null } | undefined): number =>
  rule?.options?.priority ?? 0

/** The rules whose conditions this customer and basket meet, in order of priority. */
export const keepMetRules = (
  rules: readonly PriceRule[],
  { options, orderTags, clock }: Pick<PricingContext, 'options' | 'orderTags' | 'clock'>,
): PriceRule[] => {
  const membership = readOrderTag('Membership', orderTags)
  const created = readOrderTag('SubscriptionCreatedDate', orderTags)
  const switched = readOrderTag('SubscriptionSwitchedDate', orderTags)
  const isMet = (rule: PriceRule) =>
    isPointsRule(rule, options) ||
    isEmployeePlusRule(rule, options, clock.now) ||
    isFreeMealRule(rule) ||
    isCartDiscountRule(rule) ||
    isMembershipRuleValid(membership, rule, created, isDateGiven(switched) ? switched : null)
  return rules
    .map(withoutLabelSuffix)
    .filter(isMet)
    .sort((a, b) => priorityOf(b) - priorityOf(a))
}

/** Leaves out rules that need a voucher which the customer lacks, and free first meals after the first one. */
export const openRules = (
  rules: readonly PriceRule[],
  { options, orderTags }: Pick<PricingContext, 'options' | 'orderTags'>,
): PriceRule[] => {
  const firstMeal = isFirstMeal(orderTags)
  return rules.filter(
    (rule) => passesVoucherGate(rule, options.vouchers) && (firstMeal || !isFreeMealRule(rule)),
  )
}
