import { shallowRef } from 'vue'
import { provideOrderRules } from '@/services/appUtils/orderRules'
import { patience, within } from '@/services/waits'
import type { Getters } from './types'

type OrderDomain = typeof import('./orderDomainParts')
type CatalogDomain = typeof import('./catalogObject')

/** Code that is loaded on demand, and again after a failure. Getters that use it are updated when it arrives. */
function laterPart<Part>(fetch: () => Promise<Part>) {
  const arrived = shallowRef<Part>()
  let underWay: Promise<Part> | undefined
  const load = (): Promise<Part> =>
    (underWay ??= fetch().then(
      (part) => (arrived.value = part),
      (failure: unknown) => {
        underWay = undefined
        throw failure
      },
    ))
  return { load, arrived }
}

let arrival: Promise<unknown> = Promise.resolve()

/** Called when the store is created, which doesn't wait for the catalog. */
export const expectCatalog = (first: Promise<unknown>): void => {
  arrival = first
}

/** Resolves when the first request for the catalog has ended, also if it failed. */
export const catalogArrival = (): Promise<unknown> => arrival

const catalog = laterPart<CatalogDomain>(async () => {
  const [code] = await Promise.all([import('./catalogObject'), within(patience.page, arrival)])
  return code
})

/** Loads only the code, so that it is available later. */
export async function preloadOrderDomain(): Promise<OrderDomain> {
  const [code] = await Promise.all([import('./orderDomainParts'), import('./catalogObject')])
  provideOrderRules(code.rulesForHelpers)
  return code
}

const domain = laterPart<OrderDomain>(async () => {
  const [code] = await Promise.all([preloadOrderDomain(), catalog.load()])
  setTimeout(code.openTimeZones)
  return code
})

/**
 * Loads the catalog without prices of baskets and pickup times. Enough for pages that only show dishes. If the catalog is
 * late, it resolves without it, and the page is updated afterwards.
 */
export const openCatalog = catalog.load

export const catalogDomain = (): CatalogDomain | undefined => catalog.arrived.value

/**
 * Loads the catalog and the code for prices and pickup times. It happens after the front page has been drawn, and before any
 * other screen opens. If the catalog is late, it resolves without it: `productCatalog` is undefined until then, and getters
 * that read it are updated afterwards.
 */
export const openOrderDomain = domain.load

/** Like `openOrderDomain`, but also waits for a late catalog. */
export async function loadOrderDomain(): Promise<OrderDomain> {
  const [code] = await Promise.all([domain.load(), arrival])
  return code
}

/** Before another shop is selected. With dishes in the basket, the catalog is needed: it tells which of them the shop sells. */
export const openForShopChange = ({ cartProducts }: Pick<Getters, 'cartProducts'>): Promise<OrderDomain> =>
  cartProducts.length ? loadOrderDomain() : openOrderDomain()

export const orderDomain = (): OrderDomain | undefined => domain.arrived.value

/** For code that only runs on screens for which the order domain has been loaded. Throws if it is missing. */
export function requireOrderDomain(): OrderDomain {
  const code = orderDomain()
  if (!code) throw new Error('The order domain has not been loaded')
  return code
}
