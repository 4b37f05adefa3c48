import { isOrderDiscount } from '@/domains2/libraries/lineNames'
import type { AnyOrderLine, PriceRuleOptions } from '@/domains2/orders/types'

/*
 * Lines of a discount have tags: short codes for the rule that gave it. This file translates them for customers.
 */

type Texts = (key: string, values?: Record<string, string | number>) => string

interface DiscountedLine {
  name?: string
  options?: { appliedPriceRule?: { id?: string; options?: PriceRuleOptions | null } | null } | null
}

export interface DiscountPlace {
  receiptLine?: { tags?: readonly string[] } | null
  orderLine?: DiscountedLine | null
  /** Used to find the rule if the line itself isn't known. */
  pendingOrder?: { orderLines?: readonly DiscountedLine[] } | null
}

const texts = 'shopComponents.gt2.shoppingCart.orderDiscount'

export const getDiscountLineFromOrder = ({ pendingOrder }: DiscountPlace): DiscountedLine | undefined =>
  pendingOrder?.orderLines?.find(isOrderDiscount)

const appliedRule = (place: DiscountPlace) =>
  (place.orderLine ?? getDiscountLineFromOrder(place))?.options?.appliedPriceRule

/** The rule of the general basket discount; its name may have been translated by the tenant. */
export function getGlobalDiscountPriceRuleId(place: DiscountPlace): string {
  const rule = appliedRule(place)
  return (rule?.options?.label === 'CartDiscount' && rule.id) || ''
}

export function getGlobalDiscountDisplayLabel(place: DiscountPlace): string {
  const label = appliedRule(place)?.options?.displayLabel
  return typeof label === 'string' ? label : ''
}

export const extractlabelFromTag = ({ receiptLine }: DiscountPlace): string | false =>
  receiptLine ? (receiptLine.tags?.[0] ?? false) : ''

export const extractDiscountMessageFromTag = ({
  receiptLine,
}: DiscountPlace): readonly string[] | false | '' =>
  receiptLine ? (receiptLine.tags?.slice(1) ?? false) : ''

export const isDiscountLine = ({ type }: { type?: AnyOrderLine['type'] }): boolean =>
  type === 'FreeMeal' || type === 'Discount'

const labelKeys: Record<string, string> = {
  ZuzovovOrodForEmployees: 'zuzovovOrodForEmployees',
  CorvanePoints: 'corvanePoints',
  ZuzovovOrodBasic: 'zuzovovOrodBasic',
  ZuzovovOrodExclusive: 'zuzovovOrodExclusive',
  ZuzovovOrodPremium: 'zuzovovOrodPremium',
  'Total Discount': 'totalDiscount',
  FreeMeal: 'freeMeal',
}

/** Message and usual limit of a discount that has reached its limit. */
const cappedMessages: Record<string, [key: string, limit: number]> = {
  ZuzovovOrodForEmployees: ['zuzovovOrodForEmployeesMessage', 500],
  ZuzovovOrodBasic: ['zuzovovOrodBasicMessage', 150],
  ZuzovovOrodExclusive: ['zuzovovOrodExclusiveMessage', 750],
  ZuzovovOrodPremium: ['zuzovovOrodPremiumMessage', 750],
  CorvanePoints: ['corvanePointsMessage', 300],
  CartDiscount: ['cartDiscountMessage', 1000],
}

function cappedMessage(place: DiscountPlace, t: Texts): string {
  const label = extractlabelFromTag(place) || ''
  const known = Object.hasOwn(cappedMessages, label) ? cappedMessages[label] : undefined
  if (known) {
    const [key, usualLimit] = known
    const discountMaximum = place.orderLine?.options?.appliedPriceRule?.options?.discountMax ?? usualLimit
    return t(`${texts}.${key}`, { discountMaximum })
  }
  const freeMeal = 'FreeMeal:'
  return label.startsWith(freeMeal)
    ? `${label.slice(freeMeal.length)} price rule applied`
    : t(`${texts}.discountCapped`)
}

/** The text for a tag, or undefined if customers shouldn't see it. */
export function tagToLocalizedString(tag: string, place: DiscountPlace, t: Texts): string | undefined {
  if (tag === 'Delivery') return 'Delivery'
  if (tag === 'Voucher') return 'Campaign code'
  if (tag === 'DiscountCapped') return cappedMessage(place, t)
  if (tag === 'CartDiscount') return getGlobalDiscountDisplayLabel(place) || t(`${texts}.cartDiscount`)
  return Object.hasOwn(labelKeys, tag) ? t(`${texts}.${labelKeys[tag]}`) : undefined
}
