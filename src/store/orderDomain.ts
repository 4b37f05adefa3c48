import { shallowRef } from 'vue'
import { provideOrderRules } from '@/services/appUtils/orderRules'

type OrderDomain = typeof import('./orderDomainParts')
type CatalogDomain = typeof import('./catalogObject')

/** Fetched once, and again after a failure. Getters that read it follow its arrival. */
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

let catalogArrival: Promise<unknown> = Promise.resolve()

/** Called by the store's start, which does not wait for its catalog. */
export const expectCatalog = (arrival: Promise<unknown>): void => {
  catalogArrival = arrival
}

const catalog = laterPart<CatalogDomain>(async () => {
  const [code] = await Promise.all([import('./catalogObject'), catalogArrival])
  return code
})

/** Only the code, so that it is here when it is needed. */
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

/** Enough for pages that show dishes, and neither sum up a basket nor offer times. */
export const loadCatalog = catalog.load

export const catalogDomain = (): CatalogDomain | undefined => catalog.arrived.value

/**
 * The catalog and everything that works out prices and times. The front page does without: it is fetched right
 * after it, and before any other screen opens. Until then there is no catalog, and whoever reads one is told of it
 * once it is here.
 */
export const loadOrderDomain = domain.load

export const orderDomain = (): OrderDomain | undefined => domain.arrived.value

/** For what only happens on screens that have the order domain. */
export function requireOrderDomain(): OrderDomain {
  const code = orderDomain()
  if (!code) throw new Error('The order domain has not been loaded')
  return code
}
