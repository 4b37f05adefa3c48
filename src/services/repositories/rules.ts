/*
 * Builds the requests that list, read, create, change and delete price rules, pickup time rules
 * and target groups. The methods share no state: each merges in the tenant and, where it takes a
 * token, adds the headers from `staff`, then hands the request to one of the HTTP clients. The
 * list reads and the target group methods unwrap `data` and give undefined when there is no reply,
 * while the other rule methods return the whole reply. Nothing is caught here, so a failed call
 * rejects to the caller.
 */
import type { ListReply, PickupDateTimeRule, PriceRule, TargetGroup } from '@/services/contracts'
import { apiClient, apiV2Client, cdnApiClient, type Reply } from '@/services/http'
import { segment } from '@/services/http/path'
import { staff, tenantQuery, type Token } from './headers'

type Answer = Promise<Reply<unknown>>
type Query = Record<string, unknown>

/**
 * Asks for the whole list in one request, since no method here follows up with a second page.
 */
const EVERY_RECORD = '10000'

/**
 * Names the rule's own tenant, which need not be the current one: a `tenantId` of 7 gives
 * `?tenantId=7`, and a missing one gives `?tenantId=`. Because of `??`, an id of 0 is kept.
 */
const ofTenant = (rule: { tenantId?: number }): string => `?tenantId=${rule.tenantId ?? ''}`

/** Discounts and vouchers. */
export const priceRulesService = Object.freeze({
  async findAll(query: Query = {}, useCachedRoute = false): Promise<ListReply<PriceRule> | undefined> {
    const client = useCachedRoute ? cdnApiClient : apiClient
    // The order of the spreads decides who wins. A caller can replace the limit, so `{ $limit: 50
    // }` sends 50, but can't replace a key that `tenantQuery` supplies.
    const params = { $limit: EVERY_RECORD, ...query, ...tenantQuery() }
    return (await client.get<ListReply<PriceRule>>('/price-rules', { params }))?.data
  },
  insert(rule: PriceRule, token: Token): Answer {
    // Copies the fields one by one, so anything else on the object, such as an id from a copied
    // rule, stays behind. A new field of `PriceRule` has to be added here too, or it is lost on
    // insert; `update` sends the whole object.
    const body: PriceRule = {
      tenantId: rule.tenantId,
      orderingDatePattern: rule.orderingDatePattern,
      weekDay: rule.weekDay,
      shopPattern: rule.shopPattern,
      productPattern: rule.productPattern,
      discountType: rule.discountType,
      discountValue: rule.discountValue,
      voucherPattern: rule.voucherPattern,
      productSpecific: rule.productSpecific,
      customerPattern: rule.customerPattern,
      options: rule.options,
      dateRule: rule.dateRule,
    }
    return apiClient.post('/price-rules', body, staff(token))
  },
  delete: (ruleId: string, token: Token): Answer =>
    apiClient.delete(`/price-rules/${segment(ruleId)}`, staff(token)),
  get: (ruleId: string, token: Token): Promise<Reply<PriceRule>> =>
    apiClient.get(`/price-rules/${segment(ruleId)}`, staff(token)),
  update: (ruleId: string, rule: PriceRule, token: Token): Answer =>
    apiClient.put(`/price-rules/${segment(ruleId)}${ofTenant(rule)}`, rule, staff(token)),
})

/** Rules for pickup times. They are read from the v2 API and written to the primary one. */
export const pickupDateTimeRulesService = Object.freeze({
  async findAll(): Promise<ListReply<PickupDateTimeRule> | undefined> {
    const options = { params: { $limit: EVERY_RECORD, ...tenantQuery() } }
    return (await apiV2Client.get<ListReply<PickupDateTimeRule>>('/pickup-date-time-rules', options))?.data
  },
  insert(rule: PickupDateTimeRule, token: Token): Answer {
    // As with price rules, only the fields listed here reach the server on insert, while `update`
    // and `partialUpdate` pass on what they are given.
    const body: PickupDateTimeRule = {
      tenantId: rule.tenantId,
      dateFilter: rule.dateFilter,
      weekDayFilter: rule.weekDayFilter,
      shopFilter: rule.shopFilter,
      departmentFilter: rule.departmentFilter,
      productFilter: rule.productFilter,
      pickupRanges: rule.pickupRanges,
      name: rule.name,
      createdById: rule.createdById,
      createdByName: rule.createdByName,
      isWhitelist: rule.isWhitelist,
      isActive: rule.isActive,
    }
    return apiClient.post('/pickup-date-time-rules', body, staff(token))
  },
  // The id travels as the query parameter `id` here, not as a part of the path.
  delete: (ruleId: string, token: Token): Answer =>
    apiClient.delete('/pickup-date-time-rules/', { params: { id: ruleId }, ...staff(token) }),
  get: (ruleId: string, token: Token): Promise<Reply<PickupDateTimeRule>> =>
    apiClient.get(`/pickup-date-time-rules/${segment(ruleId)}`, staff(token)),
  // The tenant in the query is taken from `changes`, so a change without `tenantId` sends
  // `?tenantId=`.
  partialUpdate: (ruleId: string, changes: Partial<PickupDateTimeRule>, token: Token): Answer =>
    apiClient.patch(`/pickup-date-time-rules/${segment(ruleId)}${ofTenant(changes)}`, changes, staff(token)),
  update: (ruleId: string, rule: PickupDateTimeRule, token: Token): Answer =>
    apiClient.put(`/pickup-date-time-rules/${segment(ruleId)}${ofTenant(rule)}`, rule, staff(token)),
})

const TARGET_GROUPS = 'target-groups'

/** Groups of customers and the marketing card for each. */
export const targetGroupService = Object.freeze({
  // The filters are spread last, so a filter with the same key replaces the tenant's value, the
  // reverse of the price rules' `findAll`.
  getAll: async (filters: Query, token: Token): Promise<TargetGroup[] | undefined> =>
    (
      await apiClient.get<TargetGroup[]>(TARGET_GROUPS, {
        params: { ...tenantQuery(), ...filters },
        ...staff(token),
      })
    )?.data,
  getOne: async (id: string, token: Token): Promise<TargetGroup | undefined> =>
    (
      await apiClient.get<TargetGroup>(`${TARGET_GROUPS}/${segment(id)}`, {
        params: tenantQuery(),
        ...staff(token),
      })
    )?.data,
  // Values of the group win over those of `tenantQuery`, which only fill in keys that the group
  // lacks. `update` merges in the same order.
  create: async (group: Partial<TargetGroup>, token: Token): Promise<unknown> =>
    (await apiClient.post(TARGET_GROUPS, { ...tenantQuery(), ...group }, staff(token)))?.data,
  update: async (id: string, group: Partial<TargetGroup>, token: Token): Promise<unknown> =>
    (await apiClient.put(`${TARGET_GROUPS}/${segment(id)}`, { ...tenantQuery(), ...group }, staff(token)))
      ?.data,
  delete: async (id: string, token: Token): Promise<unknown> =>
    (await apiClient.delete(`${TARGET_GROUPS}/${segment(id)}`, { params: tenantQuery(), ...staff(token) }))
      ?.data,
})
