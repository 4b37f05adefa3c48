import { shallowRef } from 'vue'

type OrderDomain = typeof import('./orderDomainParts')

const loaded = shallowRef<OrderDomain>()
let loading: Promise<OrderDomain> | undefined

/**
 * The catalog and everything that works out prices and times. The front page does without: it is fetched right
 * after it, and before any other screen opens. Until then there is no catalog, and whoever reads one is told of it
 * once it is here.
 */
export function loadOrderDomain(): Promise<OrderDomain> {
  loading ??= import('./orderDomainParts').then(
    (domain) => (loaded.value = domain),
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
