import { DEPOSIT, ORDER_DISCOUNT } from '@/domains2/libraries/lineNames'
import { roundToCents, withoutNoise } from '@/domains2/libraries/money'
import { isFirstMeal } from '@/domains2/orders/pricing/orderTags'
import { isFreeMealRule } from '@/domains2/orders/pricing/priceRules'
import type { OrderLineG5, PriceRule, PricingContext } from '@/domains2/orders/types'

const DEFAULT_FREE_MEAL = 100

/* ---------- The lines that the order discount is calculated from ---------- */

type CountsTowardsBase = (line: OrderLineG5) => boolean

/** The paid units of a group with free units, in the order of its lines. */
const paidUnitsTotal = ({ options, subLines }: OrderLineG5): number => {
  let free = Number(options?.freeQuantity)
  return subLines.reduce((sum, { type, quantity = 1, price = 0 }) => {
    if (type !== 'Product') return sum
    const paid = Math.max(quantity - free, 0)
    free = Math.max(free - quantity, 0)
    return sum + paid * price
  }, 0)
}

/** The total of the sub-lines that count for the discount. */
const baseBelow = (parent: OrderLineG5, counts: CountsTowardsBase): number => {
  if (parent.type === 'CombinatorLine') return 0
  const hasFreeUnits = Boolean(parent.options?.freeQuantity)
  return parent.subLines.reduce(
    (sum, line) => {
      if (line.type === 'CombinatorLine') return sum + (line.totalPriceAccum ?? 0) * (line.quantity ?? 1)
      const below = baseBelow(line, counts)
      if (line.type !== 'Product' || hasFreeUnits || !counts(line)) return sum + below
      const times = line.name === DEPOSIT ? (parent.quantity ?? 1) : 1
      return sum + below + (line.totalPrice ?? 0) * times
    },
    hasFreeUnits ? paidUnitsTotal(parent) : 0,
  )
}

const baseOf = (line: OrderLineG5, counts: CountsTowardsBase): number => {
  const below = baseBelow(line, counts)
  if (line.type === 'CombinatorLine') return (line.totalPriceAccum ?? 0) * (line.quantity ?? 1)
  if (line.type !== 'Product') return below
  // A menu without a price of its own costs what its parts cost, for each unit.
  return line.price === undefined ? below * (line.quantity ?? 1) : below + (line.totalPrice ?? 0)
}

const discountBaseOf = (
  lines: readonly OrderLineG5[],
  keptRules: readonly PriceRule[],
  excludedNames: readonly string[],
): number => {
  const isDepositIncluded = keptRules.some(({ options }) => options?.pant_included)
  const counts: CountsTowardsBase = ({ name }) =>
    !excludedNames.includes(name) || (name === DEPOSIT && isDepositIncluded)
  return withoutNoise(lines.reduce((sum, line) => sum + baseOf(line, counts), 0))
}

/* ---------- Which rule gives how much ---------- */

interface Choice {
  rule?: PriceRule
  total: number
  /** The part of the discount that comes from the free meal. */
  freeMeal: number
  tags: string[]
  hasReachedDailyLimit: boolean
}

interface Terms {
  base: number
  isFirstMeal: boolean
  freeMealAmount: number
}

const discountOf = (
  rule: PriceRule,
  { base, isFirstMeal: firstMeal, freeMealAmount }: Terms,
  { options, clock }: Pick<PricingContext, 'options' | 'clock'>,
): Choice => {
  const { label = '', discountMax = 0, discountPct = 0, pointsCoefficient = 0 } = rule.options ?? {}
  const isDailyLimited = label.includes('ZuzovovOrod')
  const spent = (isDailyLimited && options.dailySpending?.[clock.today]) || 0
  if (isDailyLimited && discountMax && spent >= discountMax) {
    return { rule, total: 0, freeMeal: 0, tags: [label, 'DiscountCapped'], hasReachedDailyLimit: true }
  }

  const free = firstMeal ? freeMealAmount : 0
  const capped = discountMax ? Math.min(base, discountMax + free - spent) : base
  const discounted =
    label === 'CorvanePoints'
      ? roundToCents((options.corvanePoints?.totalPoints ?? 0) * pointsCoefficient)
      : capped
  return {
    rule,
    total: withoutNoise(Math.min((discounted - free) * discountPct + free, base)),
    freeMeal: Math.min(capped, free),
    tags: capped === base ? [label] : [label, 'DiscountCapped'],
    hasReachedDailyLimit: false,
  }
}

const NO_DISCOUNT: Choice = { total: 0, freeMeal: 0, tags: [], hasReachedDailyLimit: false }

/** The rule that saves most. A rule whose daily limit is reached only wins, and shows its message, if no other saves. */
const chooseRule = (choices: readonly Choice[]): Choice =>
  choices.reduce((best, choice) => {
    if (choice.hasReachedDailyLimit) return best.total > 0 ? best : choice
    return choice.total > best.total ? choice : best
  }, NO_DISCOUNT)

/** The discount lines of the whole order: the free first meal, and the rest of the best rule's discount. */
export const computeGlobalDiscountLines = (
  baseLines: readonly OrderLineG5[],
  keptRules: readonly PriceRule[],
  context: Pick<PricingContext, 'options' | 'orderTags' | 'clock' | 'excludedDiscountProductTypes'>,
): OrderLineG5[] => {
  const terms: Terms = {
    base: discountBaseOf(baseLines, keptRules, context.excludedDiscountProductTypes),
    isFirstMeal: isFirstMeal(context.orderTags),
    freeMealAmount: keptRules.find(isFreeMealRule)?.options?.discountMax || DEFAULT_FREE_MEAL,
  }
  const { rule, total, freeMeal, tags, hasReachedDailyLimit } = chooseRule(
    keptRules.filter((kept) => !isFreeMealRule(kept)).map((kept) => discountOf(kept, terms, context)),
  )

  const lines: OrderLineG5[] = []
  if (freeMeal) {
    lines.push({
      name: 'Gratis måltid',
      type: 'FreeMeal',
      subLines: [],
      totalPrice: -freeMeal,
      tags: ['FreeMeal'],
      generation: 5,
    })
  }
  const beyondFreeMeal = withoutNoise(total - freeMeal)
  // If the daily limit cancels the free meal, there is nothing to show.
  if (beyondFreeMeal || (hasReachedDailyLimit && !terms.isFirstMeal)) {
    lines.push({
      name: ORDER_DISCOUNT,
      type: 'Discount',
      subLines: [],
      totalPrice: 0 - beyondFreeMeal,
      tags,
      options: {
        onlinePosId: rule?.options?.onlinePosId ?? null,
        appliedPriceRule: rule && { id: rule.id, options: rule.options },
        hasReachedDailyLimit,
      },
      generation: 5,
    })
  }
  return lines
}
