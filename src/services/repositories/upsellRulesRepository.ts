/*
 * Manages upsell rules and fetches their results, all through the v2 API or its cached
 * counterpart. The list and the results are read without a token, whereas reading, creating,
 * changing or deleting a single rule needs one. Those two reads unwrap `data`; the rest return the
 * whole reply.
 */
import appconfig from '@/config/appconfig'
import type { ListReply, UpsellResult } from '@/services/contracts'
import { apiV2Client, cdnApiV2Client, type Reply } from '@/services/http'
import { segment } from '@/services/http/path'
import { staff, tenantQuery, type Token } from './headers'

export interface UpsellRule {
  id?: string | number
  tenantId?: number
}

// The API's own spelling.
const PATH = '/upsale-rules'

/**
 * Turns a numeric id into text before it becomes a path segment: 12 gives `/upsale-rules/12`.
 */
const rulePath = (ruleId: string | number) => `${PATH}/${segment(String(ruleId))}`

/** Rules for products that are offered with a basket. */
export const upsellRulesRepository = Object.freeze({
  async findAll(
    query: Record<string, unknown> = {},
    useCachedRoute = false,
  ): Promise<ListReply<UpsellRule> | undefined> {
    const client = useCachedRoute ? cdnApiV2Client : apiV2Client
    // A caller's `$limit` replaces the default, but the tenant is spread last and can't be
    // overridden.
    const params = { $limit: '10000', ...query, ...tenantQuery() }
    return (await client.get<ListReply<UpsellRule>>(PATH, { params }))?.data
  },
  /** Also sets the current tenant's id on the caller's object. */
  insert(rule: UpsellRule, token: Token): Promise<Reply<unknown>> {
    rule.tenantId = appconfig.tenantId
    return apiV2Client.post(PATH, rule, staff(token))
  },
  delete: (ruleId: string | number, token: Token): Promise<Reply<unknown>> =>
    apiV2Client.delete(rulePath(ruleId), staff(token)),
  get: (ruleId: string | number, token: Token): Promise<Reply<UpsellRule>> =>
    apiV2Client.get(rulePath(ruleId), staff(token)),
  // Sends a PATCH, with the tenant taken from the rule and not from the configuration. Unlike
  // `insert`, it leaves the caller's object untouched.
  update: (ruleId: string | number, rule: UpsellRule, token: Token): Promise<Reply<unknown>> =>
    apiV2Client.patch(`${rulePath(ruleId)}?tenantId=${rule.tenantId ?? ''}`, rule, staff(token)),
  /** The products to offer in a shop on a day. */
  async getUpsellList(query: { shop?: string; date?: string } = {}): Promise<UpsellResult | undefined> {
    const params = { ...query, ...tenantQuery() }
    return (await apiV2Client.get<UpsellResult>(`${PATH}/results/upsell`, { params }))?.data
  },
})
