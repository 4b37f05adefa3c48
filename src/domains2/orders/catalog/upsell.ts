import type { ProductCatalog } from './ProductCatalog'
import type { Product } from '@/domains2/orders/types'

/** Maps a product id to the departments that it is offered with. An empty list means all departments. */
export type UpsellCandidates = Readonly<Record<string, readonly (number | string)[]>>

export interface UpsellSituation {
  catalog: ProductCatalog
  /** What is in the basket. */
  productIds: readonly string[]
  shopId?: string | null
  channel: string
  deliveryChoice?: number
}

/** The candidates that the shop sells for this delivery method and that aren't in the basket yet. */
export function offerBesideBasket(
  candidates: UpsellCandidates,
  { catalog, productIds, shopId, channel, deliveryChoice }: UpsellSituation,
): Product[] {
  const departments = productIds.map((id) => String(catalog.productMap[id]?.departmentId))
  const suitsBasket = (id: string, suited: readonly (number | string)[] = []) =>
    !productIds.includes(id) &&
    (suited.length === 0 || suited.some((department) => departments.includes(String(department))))

  const isSold = (id: string) => {
    const pages = catalog.getAllCategoriesOfProduct(id)
    return (
      pages.some(
        ({ isSpecificForShops: shops }) => Array.isArray(shops) && shops.includes(shopId as string),
      ) && pages.some(({ channels }) => !channels || channels.includes(channel))
    )
  }
  const suitsDelivery = ({ options }: Product) => {
    const choices = options?.deliveryMethodIndex
    return !choices || choices.includes(deliveryChoice as number)
  }

  return (
    Object.entries(candidates)
      .filter(([id, suited]) => suitsBasket(id, suited) && isSold(id))
      // The rule may name a product that is no longer sold.
      .flatMap(([id]) => catalog.activeProductMap[id] ?? [])
      .filter(suitsDelivery)
  )
}

/** `count` different entries of the list, chosen at random. */
export function pickAtRandom<T>(list: readonly T[], count: number): T[] {
  const rest = [...list]
  const draw = () => rest.splice(Math.floor(Math.random() * rest.length), 1)
  return Array.from({ length: Math.min(count, rest.length) }, draw).flat()
}

/** Whether there is anything to offer beside the basket. Two items of the same product count twice. */
export function lacksOfferedProducts(
  selections: readonly { productId: string }[],
  offeredIds: readonly string[],
): boolean {
  return selections.filter(({ productId }) => offeredIds.includes(productId)).length < offeredIds.length
}
