/*
 * Builds a selection of one piece from a product and, in a separate call, logs a selection;
 * neither function commits anything to the store.
 */
import appconfig from '@/config/appconfig'
import { ProductSelection } from '@/domains2/orders/ProductSelection'
import type { ProductSelection as Selection } from '@/domains2/orders/types'
import type { Product } from '@/domains2/orders/catalog/ProductCatalog'
import { logEvent } from '@/providers/LoggerProvider'
import { store } from './storeInstance'

/** Creates a gift as a separate item with an expiry time. */
export function newGift(product: Product): Selection {
  // The store's settings are read anew on each call, and are undefined here while it has none.
  const gift = ProductSelection.createFromProduct(product, {
    expiration: {
      tenantSettings: store().getters.tenantSettings?.productSelectionExpiration,
      tenantConfig: appconfig.tenantConfig.productSelectionExpiration,
    },
  })
  ProductSelection.ChangeQuantity(gift, product, 1)
  gift.forceNewInCart = true
  return gift
}

/**
 * Returns without waiting, and a rejected log call is dropped, so logging can't hold up the
 * caller.
 */
export const logKeptGift = (gift: Selection): void =>
  void logEvent({
    message: 'TempOrder has been created',
    eventName: 'createTempOrder',
    eventCategory: 'TempOrderCreated',
    eventDomain: 'TempOrders',
    data: { auxiliaryProductSelection: [gift] },
  }).catch(() => undefined)
