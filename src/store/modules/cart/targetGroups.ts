/*
 * Decides which marketing card a customer sees. Facts about the customer, channel and page become
 * boolean flags, and the expressions of target groups are evaluated against them by a small
 * parser. A group qualifies if it suits the shop and one of its expressions holds. Priority and
 * current page then pick one group, whose grid is headed by those of the qualified ad hoc groups.
 * An expression that can't be evaluated counts as false and is logged, so it doesn't stop the
 * choice.
 */
import { logEvent } from '@/providers/LoggerProvider'
import type { CustomerEvaluationFlags } from '@/domains2/orders/types'
import type { TargetGroup } from '@/services/contracts'
import type { CustomerEvaluationData } from './state'

export type MarketingCard = TargetGroup & { isPreview?: boolean }

const employeePlan = 'ZuzovovOROD Employee'
const premiumPlans = ['ZuzovovOROD Premium', 'ZuzovovOROD Premium 50%']

interface EvaluationInput {
  channel: string
  userData: { token?: string | null }
  subscriptionPlanName?: string
  reference?: { freeMeal?: unknown }
  showCorvanePointsInfo?: boolean
  page?: string
}

/**
 * Any plan name other than the employee one makes a member: "ZuzovovOROD Premium 50%" sets
 * isSubscribed, subscribed and subscribedPremium. The key showCorvanePointsInfo is left out if the
 * input lacks it. Case is ignored for the pages pendingOrder and productCatalog, but not for the
 * others.
 */
export function buildCustomerEvaluationFlags(input: EvaluationInput): CustomerEvaluationFlags {
  const { channel, userData, subscriptionPlanName: plan, reference, page } = input
  const isEmployee = plan === employeePlan
  const isMember = !!plan && !isEmployee
  return {
    guest: !userData.token,
    signedIn: !!userData.token,
    mobileApp: channel === 'mobileApp',
    mobileWeb: channel === 'mobileBrowser',
    desktopWeb: channel === 'desktopBrowser',
    kiosk: channel === 'kiosk',
    defaultProductCatalog: page === 'defaultProductCatalog',
    isSubscribed: isMember,
    subscribed: isMember,
    freeMeal: !!plan && !!reference?.freeMeal,
    isEmployee,
    subscribedBasic: plan === 'ZuzovovOROD Basic',
    subscribedPremium: !!plan && premiumPlans.includes(plan),
    ...('showCorvanePointsInfo' in input && { showCorvanePointsInfo: input.showCorvanePointsInfo }),
    home: page === 'home',
    subscriptionPlans: page === 'subscriptionPlans',
    pendingOrder: page?.toLowerCase() === 'pendingorder',
    productCatalog: page?.toLowerCase() === 'productcatalog',
  }
}

/**
 * The names that expressions may use. A new flag must be added here too, or expressions with it
 * are refused; the type check finds misspelt names, but not missing ones.
 */
export const customerEvaluationFlagNames = [
  'guest',
  'signedIn',
  'isSubscribed',
  'subscribed',
  'subscribedBasic',
  'subscribedPremium',
  'freeMeal',
  'mobileApp',
  'mobileWeb',
  'desktopWeb',
  'kiosk',
  'showCorvanePointsInfo',
  'defaultProductCatalog',
  'home',
  'subscriptionPlans',
  'pendingOrder',
  'productCatalog',
] as const satisfies readonly (keyof CustomerEvaluationFlags)[]

const isFlagName = (name: string): name is (typeof customerEvaluationFlagNames)[number] =>
  (customerEvaluationFlagNames as readonly string[]).includes(name)

/**
 * Evaluates an expression that staff wrote, such as "return kiosk && !guest", without running it as code.
 * Throws for anything but flag names, true, false, parentheses and the operators ! && || == != === !==.
 */
export function evaluateExpression(expression: string, flags: Partial<CustomerEvaluationFlags>): boolean {
  const [, keyword, formula = ''] = /^\s*(return\b)?([\s\S]*?);?\s*$/.exec(expression) ?? []
  // Longer operators come first, so that "!==" isn't split. The final \S keeps any other character
  // as a token, which is refused later instead of being skipped.
  const tokens = formula.match(/&&|\|\||[!=]==?|[!()]|[A-Za-z_$][\w$]*|\S/g) ?? []
  let position = 0
  // Consumes the next token if it is one of those wanted. Otherwise the position stays, so the
  // caller can try something else.
  const takes = (...wanted: string[]) => {
    const token = tokens[position]
    if (token === undefined || !wanted.includes(token)) return undefined
    position += 1
    return token
  }
  const either = (): boolean => {
    let value = both()
    // The right side is parsed before the `||` of this line. The other way round, a true value
    // would skip the call and leave its tokens unread.
    while (takes('||')) value = both() || value
    return value
  }
  const both = (): boolean => {
    let value = comparison()
    while (takes('&&')) value = comparison() && value
    return value
  }
  // Works from left to right, so `a == b == c` compares the first result with c. With home and
  // guest both false, `home != guest` finds them equal, but the operator doesn't start with "=",
  // which gives false.
  const comparison = (): boolean => {
    let value = operand()
    for (let operator; (operator = takes('==', '===', '!=', '!=='));) {
      value = (value === operand()) === operator.startsWith('=')
    }
    return value
  }
  const operand = (): boolean => {
    // Applies to the next operand alone: `!home == guest` means `(!home) == guest`.
    if (takes('!')) return !operand()
    if (takes('(')) {
      const value = either()
      if (!takes(')')) throw new SyntaxError('Missing ) in expression')
      return value
    }
    const name = tokens[position]
    position += 1
    if (name === 'true' || name === 'false') return name === 'true'
    if (name === undefined) throw new SyntaxError('Unexpected end of expression')
    if (!isFlagName(name)) throw new ReferenceError(`${name} is not defined`)
    return flags[name] ?? false
  }

  const value = either()
  if (position < tokens.length) throw new SyntaxError(`Unexpected ${tokens[position]}`)
  // An expression without `return` yields false, but its errors have been thrown by now.
  return keyword !== undefined && value
}

function holds(expression: string, flags: CustomerEvaluationData): boolean {
  try {
    return evaluateExpression(expression, flags)
  } catch (failure) {
    const { name, message } = failure as Error
    logEvent({
      message: '|TARGETING GROUPS| *Frontend*: Expression validation failed',
      eventName: 'TargetingGroupExpressionFailed',
      eventCategory: 'TargetingGroups',
      eventDomain: 'TargetingGroups',
      data: { message, name },
    }).catch(() => undefined)
    return false
  }
}

interface CardChoice {
  targetGroups: TargetGroup[]
  flags: CustomerEvaluationData | null
  shopId?: string
  previewedGroup?: string | null
}

/** The marketing card for this customer and page. If they are in several groups, the priority decides. */
export function chooseMarketingCard({
  targetGroups,
  flags,
  shopId,
  previewedGroup,
}: CardChoice): MarketingCard | undefined {
  // A preview skips the checks of shop and expressions, needs no flags and gets no ad hoc rows.
  const preview = targetGroups.find((group) => previewedGroup && String(group.id) === previewedGroup)
  if (preview) return { ...preview, isPreview: true }
  if (!flags) return undefined

  const qualifies = (group: TargetGroup) => {
    const shops = group.options?.shops
    // A group without shops suits every shop, and an unknown shop excludes no group.
    const isForShop = !shops?.length || !shopId || shops.includes(shopId)
    return isForShop && (group.expressions ?? []).some((expression) => holds(expression, flags))
  }
  const qualified = targetGroups.filter(qualifies)
  const isAdHoc = (group: TargetGroup) => group.name === 'Ad Hoc Target Group'
  const adHocGrid = qualified.filter(isAdHoc).flatMap((group) => group.options?.grid ?? [])
  // filter returns a new array, so sorting leaves the caller's order alone. Groups of equal
  // priority keep their order, and a missing priority counts as 0.
  const candidates = qualified
    .filter((group) => !isAdHoc(group))
    .sort((a, b) => (b.priority ?? 0) - (a.priority ?? 0))

  const page = flags.currentPage?.toLowerCase()
  // On a known page, the text of an expression must contain the page's name, whatever the result
  // of that expression. If no candidate does, there is no card, not even the most important one.
  const chosen = page
    ? candidates.find((group) =>
        group.expressions?.some((expression) => expression.toLowerCase().includes(page)),
      )
    : candidates[0]
  return (
    chosen && {
      ...chosen,
      options: { ...chosen.options, grid: [...adHocGrid, ...(chosen.options?.grid ?? [])] },
    }
  )
}
