/*
 * Works out a brand's catalogue for the current local time of the caller's world. Unless the
 * client does the discounting, price rules are narrowed to those that hold on that day and in that
 * shop, then attached to the products they name. The seed stays unchanged, so moving the clock
 * affects the next answer.
 */
import { DateTime } from 'luxon'
import type { PriceRule, ProductNode, RawProductCatalog } from '@/services/contracts'
import type { ProductDiscount } from '@/domains2/orders/types'
import type { Seed } from './seed'
import type { World } from './world'

const isAlways = (pattern: string) => pattern === '*-*-*'

/**
 * Each part of year-month-day is a star or a comma list: "*-12-24,25" holds on 24 and 25 December
 * of every year. A missing part reads as 0, which no date has.
 */
function matchesDate(pattern: string, day: DateTime): boolean {
  if (isAlways(pattern)) return true
  const [year, month, date] = pattern.split('-')
  const holds = (part: string | undefined, value: number) =>
    part === '*' || (part ?? '').split(',').map(Number).includes(value)
  return holds(year, day.year) && holds(month, day.month) && holds(date, day.day)
}

/**
 * Date patterns win over weekDay, even when their list is empty. A rule with neither never
 * applies.
 */
function appliesOn(rule: PriceRule, day: DateTime): boolean {
  if (rule.orderingDatePattern) return rule.orderingDatePattern.some((pattern) => matchesDate(pattern, day))
  return rule.weekDay?.includes(day.weekday) ?? false
}

const appliesInShop = (rule: PriceRule, shopId: string | undefined) =>
  !shopId ||
  !rule.shopPattern ||
  rule.shopPattern.some((entry) => entry.includes('*') || entry.includes(shopId))

const needsVoucher = (rule: PriceRule) => (rule.voucherPattern?.length ? 1 : 0)

const discountOf = (rule: PriceRule): ProductDiscount => ({
  discountId: rule.id,
  discountType: rule.discountType,
  discountValue: rule.discountValue == null ? undefined : Number(rule.discountValue),
  voucherPattern: rule.voucherPattern,
  productPattern: rule.productPattern,
  options: rule.options,
})

/** For these tenants the client applies price rules to the products. All others get products with their discounts. */
export const discountsInClient = (tenantId: number) => [2, 3, 5, 6].includes(tenantId)

function withDiscounts(product: ProductNode, rules: PriceRule[]): ProductNode {
  const applicableDiscounts = rules
    .filter((rule) => rule.productPattern?.includes(product.id))
    .map(discountOf)
  return { ...product, applicableDiscounts, discount: applicableDiscounts[0] }
}

export function catalogNow(world: World, seed: Seed, shopId?: string): RawProductCatalog {
  const { products, categories, departments, tenantId, priceRules, timeZone } = seed
  if (discountsInClient(tenantId)) return { products, categories, departments }
  const today = world.localTime(timeZone)
  // The sort puts rules without a voucher first, because withDiscounts takes the first match as
  // the product's main discount.
  const rules = priceRules
    .filter((rule) => rule.productSpecific && appliesOn(rule, today) && appliesInShop(rule, shopId))
    .sort((a, b) => needsVoucher(a) - needsVoucher(b))
  return { products: products.map((product) => withDiscounts(product, rules)), categories, departments }
}
