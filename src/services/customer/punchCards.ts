/*
 * Maintains the rules of punch cards, and reads and spends what customers have collected on them.
 * Rules and cards have separate paths; `byStaff` and `byCustomer` add the tenant query and the
 * token that fits the caller, while `findAll` passes no token. A punch points to its rule through
 * `punchCardRuleId`.
 */
import appconfig from '@/config/appconfig'
import { apiClient } from '@/services/http'
import { segment } from '@/services/http/path'
import { customer, staff, tenantQuery } from '@/services/repositories/headers'
import { store } from '@/store/storeInstance'

/** The words on a card; the shop's own texts stand in for those that are missing. */
export interface PunchCardTexts {
  incompletePunchCardTitle?: string
  incompletePunchCardDescription?: string
  completePunchCardTitle?: string
  completePunchCardDescription?: string
  redeemBurgerButton?: string
  burgerInBasketButton?: string
  shopMoreButton?: string
  goToBasketButton?: string
  freeBurgerRedeemedTitle?: string
  freeBurgerRedeemedText?: string
}

export interface PunchCardRule {
  id: string
  tenantId: number
  /** The size of the card. */
  numberOfPunchesRequiredForGift: number
  maxNumberOfPunches?: number
  gifts?: { giftId: string }[]
  giftIds?: string[]
  productPattern?: string
  options?: PunchCardTexts
  isActive?: boolean
}

export interface UserPunch {
  punchCardRuleId: string
}

const rules = '/punch-card-rules'
const cards = '/user-punch-cards'

/**
 * A function, not a constant, so that each call reads the token that the store holds at that
 * moment.
 */
const byStaff = () => ({ params: tenantQuery(), ...staff(store().getters.jwtToken) })
const byCustomer = () => ({
  params: tenantQuery(),
  ...customer(store().getters.userIdpToken),
})

export const punchCardService = Object.freeze({
  // No answer gives an empty list, which callers can't tell from a tenant without rules; a
  // rejected call still rejects.
  findAll: async (): Promise<PunchCardRule[]> =>
    (await apiClient.get<PunchCardRule[]>(rules, { params: tenantQuery() }))?.data ?? [],
  // Only the fields named here are sent: `gifts`, for one, is dropped. The tenant comes from the
  // configuration.
  insert: ({
    maxNumberOfPunches,
    numberOfPunchesRequiredForGift,
    giftIds,
    productPattern,
    options,
    isActive,
  }: Omit<PunchCardRule, 'id' | 'tenantId'>) =>
    apiClient.post(
      rules,
      {
        tenantId: appconfig.tenantId,
        maxNumberOfPunches,
        numberOfPunchesRequiredForGift,
        giftIds,
        productPattern,
        options,
        isActive,
      },
      staff(store().getters.jwtToken),
    ),
  get: (id: string) => apiClient.get<PunchCardRule>(`${rules}/${segment(id)}`, byStaff()),
  // Sends the whole rule, under the rule's own tenant instead of the configured one that `insert`
  // uses.
  update: (id: string, rule: PunchCardRule) =>
    apiClient.put(`${rules}/${segment(id)}`, rule, {
      params: { tenantId: rule.tenantId },
      ...staff(store().getters.jwtToken),
    }),
  delete: (id: string) => apiClient.delete(`${rules}/${segment(id)}`, byStaff()),

  /** Undefined when the customer has been signed out: that says nothing about their stars. */
  findPunchesForUser: async (): Promise<UserPunch[] | undefined> => {
    const answer = await apiClient.get<UserPunch[]>(cards, byCustomer())
    // An empty list passes and means no stars. Other data, such as null or an object, throw, so
    // that they aren't taken for an empty card.
    if (answer && !Array.isArray(answer.data)) throw new Error('The answer lists no stars')
    return answer?.data
  },
  /** Spends a full card. */
  redeemGift: ({ punchCardId }: { punchCardId: string }) =>
    apiClient.patch(`${cards}/${segment(punchCardId)}`, {}, byCustomer()),
})
