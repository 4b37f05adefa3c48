/*
 * Answers when a basket can be made and lets staff edit the capacity rules behind it. Requests
 * pass through shared readers that check products, days and shop, and the result goes to the
 * kitchen functions, which do the calculation. Rules come from two places: the seed's, which are
 * fixed here, and the world's, which can be added, replaced and deleted.
 */
import { randomUUID } from 'node:crypto'
import type { CapacityAnswer, CapacityRule } from '@/services/contracts'
import { bodyOf, page, refusal, routes, seedOf, staffOnly, tenantOf, worldOf, type Call } from '../http'
import { isFull, kitchenOf, pickupDates, pickupTimes } from '../kitchen'
import { shopsNow } from './startup'

/** Lists in the query have one JSON text for each record. */
function itemsIn(c: Call, name: string): { productId?: string; id?: string }[] {
  // A query such as products[]={"productId":"a"} gives one item. A single text that isn't JSON
  // refuses the whole request.
  const items = (c.req.queries(`${name}[]`) ?? []).map((text): { productId?: string; id?: string } => {
    try {
      return JSON.parse(text) as { productId?: string }
    } catch {
      throw refusal(400, 'invalid-products', { errorCode: 'InvalidDataError' })
    }
  })
  const known = new Set(seedOf(c).products.map(({ id }) => id))
  // Items name their product by productId or by id, and productId wins if both are there. The
  // first unknown product is sent back with the refusal.
  const unknown = items.find(({ productId, id }) => !known.has(productId ?? id ?? ''))
  if (unknown)
    throw refusal(400, 'ProductIsUndefinedError', { errorCode: 'ProductIsUndefinedError', data: unknown })
  return items
}

/** The day that a text names, whether it is a date or a point in time. */
function dayIn(c: Call, name: string): string {
  const text = c.req.query(name) ?? ''
  const { timeZone } = seedOf(c)
  const isDate = /^\d{4}-\d\d-\d\d$/.test(text)
  const moment = Date.parse(text)
  if (Number.isNaN(moment)) throw refusal(400, `invalid-${name}`, { errorCode: 'InvalidDataError' })
  // A plain date is returned as it is, because converting it from midnight UTC could move it to
  // the day before. A point in time becomes the day in the shop's time zone: 23:30 UTC on
  // 2027-03-10 is 2027-03-11 one hour further east. The Swedish locale writes dates as
  // year-month-day.
  return isDate ? text : new Date(moment).toLocaleDateString('sv-SE', { timeZone })
}

function kitchenAsked(c: Call, items: { productId?: string; id?: string }[]) {
  const shopId = c.req.query('shopId')
  const shop = shopsNow(c).find(({ id }) => id === shopId)
  // No shopId at all is allowed and passes on an undefined shop; only an id that matches no shop
  // is refused.
  if (shopId && !shop) throw refusal(404, 'shop-not-found', { errorCode: 'ShopUndefinedError' })
  return kitchenOf(worldOf(c), seedOf(c), shop, items)
}

/**
 * The order matters, since the first matching row gives the error. A limit of 0 is valid, but a
 * missing one becomes NaN and fails. A filter may be absent, but an empty list is refused.
 */
const ruleErrors: [isMissing: (rule: Partial<CapacityRule>) => boolean, errorCode: string][] = [
  [({ name }) => !name?.trim(), 'CapacityRulesInvalidInput'],
  [
    ({ dateFilter, weekDayFilter }) => !dateFilter?.length && !weekDayFilter,
    'CapacityRulesDateWeekdayUndefined',
  ],
  [({ capacityLimit }) => !(Number(capacityLimit) >= 0), 'CapacityRulesLimitUndefined'],
  [({ shopFilter }) => shopFilter?.length === 0, 'CapacityRulesShopUndefined'],
  [({ departmentFilter }) => departmentFilter?.length === 0, 'CapacityRulesDepartmentUndefined'],
  [({ productFilter }) => productFilter?.length === 0, 'CapacityRulesProductUndefined'],
]

async function ruleOf(c: Call, id: string): Promise<CapacityRule> {
  const body = await bodyOf<CapacityRule>(c)
  const error = ruleErrors.find(([isMissing]) => isMissing(body))?.[1]
  if (error) throw refusal(400, error, { errorCode: error })
  // The id, tenant and numeric limit come after the body, so they override whatever the client
  // sent for them.
  return { ...body, id, tenantId: tenantOf(c), capacityLimit: Number(body.capacityLimit) } as CapacityRule
}

/** Tells catering customers on which days, at which times and in which shops their basket can be made. */
export const kitchen = routes()
  .get('/available-pickup-dates', (c) => {
    if (!c.req.query('shopId')) throw refusal(400, 'ShopUndefinedError', { errorCode: 'ShopUndefinedError' })
    return c.json(
      pickupDates(kitchenAsked(c, itemsIn(c, 'products')), dayIn(c, 'fromDate'), dayIn(c, 'toDate')),
    )
  })
  .get('/available-pickup-time', (c) => {
    if (!c.req.query('shopId')) throw refusal(400, 'ShopUndefinedError', { errorCode: 'ShopUndefinedError' })
    return c.json(pickupTimes(kitchenAsked(c, itemsIn(c, 'products')), dayIn(c, 'date')))
  })
  .get('/product/earliest-pickup-date/:productId', (c) => {
    const productId = c.req.param('productId')
    if (!seedOf(c).products.some(({ id }) => id === productId)) {
      throw refusal(404, 'ProductIsUndefinedError', { errorCode: 'ProductIsUndefinedError' })
    }
    const from = dayIn(c, 'fromDate')
    // The search ends on the same month and day a year later: 2027-03-10 gives 2028-03-10.
    const lastDay = `${Number(from.slice(0, 4)) + 1}${from.slice(4)}`
    const [first] = pickupDates(kitchenAsked(c, [{ productId }]), from, lastDay)
    // Null tells the client that no day in that range is possible.
    return c.json(first ?? null)
  })
  .get('/capacity-limit', (c) => {
    const items = itemsIn(c, 'productSelections')
    // Keeps the first ten characters, so "2027-03-10T12:00" counts as 2027-03-10, with no change
    // of time zone.
    const days = (c.req.queries('dates[]') ?? []).map((moment) => moment.slice(0, 10))
    // Without this check every shop would count as full, because a test of every day in an empty
    // list is true.
    if (!days.length)
      throw refusal(400, 'CapacityRulesInvalidInput', { errorCode: 'CapacityRulesInvalidInput' })
    const answers = shopsNow(c).map((shop): CapacityAnswer => {
      const kitchen = kitchenOf(worldOf(c), seedOf(c), shop, items)
      // One day with room is enough for a shop to stay available.
      return { shopId: shop.id, isLimitReached: days.every((day) => isFull(kitchen, day)) }
    })
    return c.json(answers)
  })
  .get('/capacity-rules', (c) => {
    staffOnly(c)
    return c.json(page([...seedOf(c).capacityRules, ...worldOf(c).capacityRules.values()]))
  })
  .get('/capacity-rules/:id', (c) => {
    staffOnly(c)
    const rule = [...seedOf(c).capacityRules, ...worldOf(c).capacityRules.values()].find(
      ({ id }) => id === c.req.param('id'),
    )
    if (!rule) throw refusal(404, 'capacity-rule-not-found')
    return c.json(rule)
  })
  .post('/capacity-rules', async (c) => {
    staffOnly(c)
    const rule = await ruleOf(c, randomUUID())
    worldOf(c).capacityRules.set(rule.id ?? '', rule)
    return c.json(rule, 201)
  })
  .put('/capacity-rules/:id', async (c) => {
    staffOnly(c)
    const id = c.req.param('id')
    // Only rules kept in the world can be replaced. The id of a seed rule gets a 404 here,
    // although the list shows it.
    if (!worldOf(c).capacityRules.has(id)) throw refusal(404, 'capacity-rule-not-found')
    const rule = await ruleOf(c, id)
    worldOf(c).capacityRules.set(id, rule)
    return c.json(rule)
  })
  .delete('/capacity-rules', (c) => {
    staffOnly(c)
    // The map's delete returns false for an unknown id, so removal and check are one step.
    if (!worldOf(c).capacityRules.delete(c.req.query('id') ?? ''))
      throw refusal(404, 'capacity-rule-not-found')
    return c.json({})
  })
