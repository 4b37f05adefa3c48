import { shallowRef } from 'vue'
import { provideOrderRules } from '@/services/appUtils/orderRules'
import { patience, within } from '@/services/waits'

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

/** Called by the store's start, which does not wait for its catalog. */
export const expectCatalog = (first: Promise<unknown>): void => {
  arrival = first
}

/** Ends when the start's question for the catalog has been answered, or has failed. */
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
 * Enough for pages that show dishes, and neither sum up a basket nor offer times. They open without a catalog that is
 * late, and show it once it has come.
 */
export const openCatalog = catalog.load

export const catalogDomain = (): CatalogDomain | undefined => catalog.arrived.value

/**
 * Everything that works out prices and times, with the catalog unless that is late. The front page does without: it is
 * fetched right after it, and before any other screen opens. Until then there is no catalog; getters that read it
 * follow its arrival.
 */
export const openOrderDomain = domain.load

/** For work that needs the dishes: waits for a late catalog, too. */
export async function loadOrderDomain(): Promise<OrderDomain> {
  const [code] = await Promise.all([domain.load(), arrival])
  return code
}

export const orderDomain = (): OrderDomain | undefined => domain.arrived.value

/** For code that only runs on screens for which the order domain has been loaded. Throws if it is missing. */
export function requireOrderDomain(): OrderDomain {
  const code = orderDomain()
  if (!code) throw new Error('The order domain has not been loaded')
  return code
}
