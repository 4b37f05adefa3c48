import type { OrderTag, Voucher } from '@/domains2/orders/types'

const membershipTagNames = [
  'Membership',
  'ProductId',
  'CustomerId',
  'CustomerRelationId',
  'FirstMeal',
  'Otp',
  'SubscriptionCreatedDate',
  'SubscriptionSwitchedDate',
] as const
type MembershipTagName = (typeof membershipTagNames)[number]

/** The tags that come from a membership. They are always replaced together. */
const producedByMembership: readonly MembershipTagName[] = [
  'Membership',
  'ProductId',
  'CustomerId',
  'FirstMeal',
  'SubscriptionCreatedDate',
  'SubscriptionSwitchedDate',
]

const productIdOfPlan: Record<string, number | undefined> = {
  Employee: 6843954,
  Basic: 6807487,
  Premium: 6807489,
  Exclusive: 6807490,
}

const inactiveStates: unknown[] = ['cancelled', 'paused', 'draft']

export const orderTag = (name: string, value: unknown): OrderTag => `(${name}, ${String(value)})`

function membershipTag(name: MembershipTagName, value: unknown): OrderTag {
  if (!membershipTagNames.includes(name)) throw new Error('No such tag')
  return orderTag(name, value)
}

/** The tags without those whose text starts with one of the keys. */
export const withoutOrderTags = (tags: readonly OrderTag[], ...keys: string[]): OrderTag[] =>
  tags.filter((tag) => tag && !keys.some((key) => tag.startsWith(`(${key}`)))

export const withoutMembershipTags = (tags: readonly OrderTag[]): OrderTag[] =>
  withoutOrderTags(tags, ...producedByMembership)

interface Membership {
  statusText?: string
  subscriptionPlanName?: string
  reference?: { freeMeal?: unknown } | null
  createdDate?: unknown
  meta?: { subscription?: { planSwitchDate?: unknown } | null } | null
}

/**
 * The tags that say which membership the customer has.
 * Until the account has been fetched, only the staff plan is certain.
 */
export function buildMembershipOrderTags(
  details: Membership | null | undefined,
  includeAllPlans: boolean,
): OrderTag[] {
  if (!details || inactiveStates.includes(details.statusText)) return []
  const plan = details.subscriptionPlanName?.split('ZuzovovOROD ')[1]
  if (!includeAllPlans && plan !== 'Employee') return []
  return [
    membershipTag('Membership', plan),
    membershipTag('ProductId', plan && productIdOfPlan[plan]),
    membershipTag('CustomerId', 1),
    membershipTag('FirstMeal', details.reference ? details.reference.freeMeal : false),
    membershipTag('SubscriptionCreatedDate', details.createdDate),
    membershipTag('SubscriptionSwitchedDate', details.meta?.subscription?.planSwitchDate),
  ]
}

/* ---------- Reading ---------- */

/** The value of the first tag whose key starts with `key`, or an empty text. */
export const readOrderTag = (key: string, tags: readonly OrderTag[] | null | undefined): string =>
  tags
    ?.find((tag) => tag.startsWith(key, 1))
    ?.slice(key.length + 3, -1)
    .trim() ?? ''

const wholeNumber = (text: string | undefined): number => (/^\d+$/.test(text ?? '') ? Number(text) : NaN)

/** The redeemed voucher. Uses that aren't a whole number count as none left. */
export const readVoucher = (tags: readonly OrderTag[] | null | undefined): Voucher | undefined => {
  const value = readOrderTag('Voucher', tags)
  if (!value) return undefined
  const [code = '', voucherId = '', voucherName = '', uses, posId] = value
    .split(',')
    .map((part) => part.trim())
  return {
    code,
    voucherId,
    voucherName,
    usesPerTransaction: wholeNumber(uses),
    onlinePosProductId: Number.isNaN(wholeNumber(posId)) ? null : wholeNumber(posId),
  }
}

export const isFirstMeal = (tags: readonly OrderTag[]): boolean => readOrderTag('FirstMeal', tags) === 'true'
