/*
 * Reads and writes capacity rules over HTTP and asks the backend about the capacity left for a
 * basket. The rule methods work on one path with the staff token; findAll and insert take the
 * tenant from the app's configuration, while update takes it from the rule itself. The object
 * holds no state.
 */
import appconfig from '@/config/appconfig'
import type { NestedSelection } from '@/domains2/orders/types'
import type { CapacityAnswer, CapacityRule, ListReply } from '@/services/contracts'
import { apiClient, type Reply } from '@/services/http'
import { segment } from '@/services/http/path'
import { staff, tenantQuery, type Token } from './headers'
import { nameItem } from './pickupAvailabilityRepository'

const PATH = '/capacity-rules'
const EVERY_RECORD = '10000'

/** Limits for the number of orders that shops take. */
export const capacityRulesRepository = Object.freeze({
  // The spread order matters: filters can replace the default $limit, but the tenant comes last,
  // so a tenantId in the filters has no effect.
  findAll: async (
    token: Token,
    filters: Record<string, unknown> = {},
  ): Promise<ListReply<CapacityRule> | undefined> =>
    (
      await apiClient.get<ListReply<CapacityRule>>(PATH, {
        params: { $limit: EVERY_RECORD, ...filters, ...tenantQuery() },
        ...staff(token),
      })
    )?.data,
  insert(rule: CapacityRule, token: Token): Promise<Reply<unknown>> {
    // Copies named fields, so an extra property of the rule isn't sent, and a tenantId on the rule
    // gives way to the configured one.
    const body: CapacityRule = {
      name: rule.name,
      ...tenantQuery(),
      dateFilter: rule.dateFilter,
      capacityLimit: rule.capacityLimit,
      capacityType: rule.capacityType,
      weekDayFilter: rule.weekDayFilter,
      departmentFilter: rule.departmentFilter,
      productFilter: rule.productFilter,
      shopFilter: rule.shopFilter,
      createdByName: rule.createdByName,
      createdById: rule.createdById,
    }
    return apiClient.post(PATH, body, staff(token))
  },
  get: (id: string, token: Token): Promise<Reply<CapacityRule>> =>
    apiClient.get(`${PATH}/${segment(id)}`, staff(token)),
  update: (id: string, rule: CapacityRule, token: Token): Promise<Reply<unknown>> =>
    apiClient.put(`${PATH}/${segment(id)}?tenantId=${rule.tenantId}`, rule, staff(token)),
  delete: (id: string, token: Token): Promise<Reply<unknown>> =>
    apiClient.delete(`${PATH}/`, { params: { id }, ...staff(token) }),

  /** Returns which shops can't take another basket like this on any of the days. */
  async isCapacityLimitReached(
    dates: readonly Date[],
    basket: readonly NestedSelection[],
    token?: Token,
    perDate = false,
  ): Promise<CapacityAnswer[]> {
    // toISOString writes UTC and throws on an invalid date: midnight on 2 June at UTC+2 is sent as
    // 22:00 on 1 June.
    const params = {
      dates: dates.map((date) => date.toISOString()),
      productSelections: basket.map(nameItem),
      tenantId: appconfig.tenantId,
      perDate,
    }
    const options = { params, ...staff(token) }
    const answer = (await apiClient.get<CapacityAnswer[]>('/capacity-limit', options))?.data
    // A missing reply or a body that isn't a list becomes an empty list, so callers can loop over
    // the result without a check.
    return Array.isArray(answer) ? answer : []
  },
})
