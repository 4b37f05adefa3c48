import { priceInGroup } from '@/domains2/orders/selection/questions'
import { changeAmount, productIdOf, totalAmount } from '@/domains2/orders/selection/units'
import type { CatalogProductGroup, Product, SelectedProduct } from '@/domains2/orders/types'
import { formatIntPrice } from '@/services/appUtils'
import { targetOf } from './guidance'

/* What a tap does to the choices of a group, and what a choice adds to the price. */

type Choices = readonly SelectedProduct[]

/** Ticks a product or takes the tick away; undefined: the group is full. */
export function toggleChoice(
  choices: Choices,
  productId: string,
  maximum = Infinity,
): SelectedProduct[] | undefined {
  const others = choices.filter((entry) => productIdOf(entry) !== productId)
  if (others.length < choices.length) return others
  if (maximum === 1) return [productId]
  return choices.length < maximum ? [...choices, productId] : undefined
}

const drawOne = <T>(from: readonly T[]): T | undefined => from[Math.floor(Math.random() * from.length)]

/** Adds random choices until the group has as many as it asks for. If it has them already, all of them are drawn anew. */
export function drawChoices(
  group: CatalogProductGroup,
  choices: Choices,
  quantity: number,
): SelectedProduct[] {
  const offered = sortedProducts(group).map(({ id }) => id)
  const isAmount = group.appearance === 'amount'
  const count = isAmount ? totalAmount : (drawn: Choices) => drawn.length
  const target = group.appearance === 'radiobuttons' ? 1 : targetOf(group, quantity)

  let drawn: SelectedProduct[] = count(choices) < target ? [...choices] : []
  while (count(drawn) < target) {
    const id = drawOne(isAmount ? offered : offered.filter((each) => !drawn.map(productIdOf).includes(each)))
    const more = id && (isAmount ? changeAmount(drawn, id, 1) : toggleChoice(drawn, id, maximumOf(group)))
    if (!more || count(more) <= count(drawn)) return drawn
    drawn = more
  }
  return drawn
}

export const maximumOf = ({ options }: CatalogProductGroup): number => options?.maxQuantity ?? Infinity

/** Sorted by the positions that the group's options give to some products; the others follow in the catalog's order. */
export function sortedProducts({ products, options }: CatalogProductGroup): Product[] {
  const positions = options?.subProductPositions ?? {}
  const positionOf = ({ name = '' }: Product) => positions[name] || Infinity
  return products
    .filter(({ id, isActive }) => id && isActive !== false)
    .sort((a, b) => positionOf(a) - positionOf(b) || 0)
}

/* ---------- Prices ---------- */

/** What the order will charge for the product in this group. */
const priceOf = (product: Product, { id }: CatalogProductGroup): number =>
  product.productGroupDetails?.[id]?.productPriceInGroup ?? priceInGroup(product)

export function priceTextOf(product: Product, group: CatalogProductGroup): string {
  const label = product.options?.priceLabel
  if (!label) return priceOf(product, group) ? formatIntPrice(priceOf(product, group)) : ''
  return /^\d+$/.test(label) ? `${label},-` : label
}

/** "189,- pr. kuvert": for products that are chosen as the dish itself, so that their price isn't a surcharge. */
export const mainPriceText = ({ price, unit = '' }: Product): string => `${formatIntPrice(price)} pr. ${unit}`

/** Whether a choice is among the group's free ones. Counts them in the same order as the receipt does. */
export function isIncluded(
  productId: string,
  { options }: CatalogProductGroup,
  choices: Choices,
  quantity: number,
): boolean {
  const { freeQuantity = 0, countPerAmount } = options ?? {}
  const place = choices.findIndex((entry) => productIdOf(entry) === productId)
  if (place === -1) return false
  if (!countPerAmount) return place < freeQuantity
  return totalAmount(choices.slice(0, place + 1)) <= freeQuantity * Math.max(quantity, 1)
}

/** "+ 45,- pr. stk.", where choosing the product, or one more of it, costs something. */
export function surchargeText(
  product: Product,
  group: CatalogProductGroup,
  choices: Choices,
  { quantity, isFreeQuantityUsed }: { quantity: number; isFreeQuantityUsed: boolean },
): string {
  const { freeQuantity, maxQuantity, groupPrice, hideAdditionalPrice } = group.options ?? {}
  const isAllIncluded = Boolean(freeQuantity) && freeQuantity === maxQuantity
  const isStillFree = Boolean(freeQuantity) && !isFreeQuantityUsed
  const price = priceTextOf(product, group)
  if (!price || hideAdditionalPrice || groupPrice || isAllIncluded || isStillFree) return ''
  if (isIncluded(product.id, group, choices, quantity)) return ''
  return `+ ${price} pr. ${product.unit ?? ''}`.trim()
}
