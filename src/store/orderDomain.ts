import { shallowRef } from 'vue'

type OrderDomain = typeof import('./orderDomainParts')

const loaded = shallowRef<OrderDomain>()
let loading: Promise<OrderDomain> | undefined

let catalogArrival: Promise<unknown> = Promise.resolve()

/** Called by the store's start, which does not wait for its catalog. */
export const expectCatalog = (arrival: Promise<unknown>): void => {
  catalogArrival = arrival
}

/** Only the code, so that it is here when it is needed. */
export const preloadOrderDomain = (): Promise<OrderDomain> => import('./orderDomainParts')

/**
 * The catalog and everything that works out prices and times. The front page does without: it is fetched right
 * after it, and before any other screen opens. Until then there is no catalog, and whoever reads one is told of it
 * once it is here.
 */
export function loadOrderDomain(): Promise<OrderDomain> {
  loading ??= Promise.all([preloadOrderDomain(), catalogArrival]).then(
    ([domain]) => {
      setTimeout(domain.openTimeZones)
      return (loaded.value = domain)
    },
    (failure: unknown) => {
      loading = undefined
      throw failure
    },
  )
  return loading
}

export const orderDomain = (): OrderDomain | undefined => loaded.value

/** For what only happens on screens that have the order domain. */
export function requireOrderDomain(): OrderDomain {
  if (!loaded.value) throw new Error('The order domain has not been loaded')
  return loaded.value
}
