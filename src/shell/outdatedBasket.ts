import { t } from '@/i18n'
import { ADD_GLOBAL_ERROR, CART_EMPTY, REMOVE_FROM_CART_BULK } from '@/store/mutation-types'
import { orderDomain } from '@/store/orderDomain'
import type { AppStore } from '@/store/types'

interface CatalogError {
  errorCode?: string
  data?: { productId?: unknown }
}

/** The basket holds what the catalog no longer knows, and can't be priced. */
export const isAboutOutdatedBasket = ({ errorCode = '' }: CatalogError): boolean =>
  ['ConfigurationGroupNotFoundError', 'ProductIsUndefinedError'].includes(errorCode)

const removed = new Set<unknown>()

/** A dish that is sold out leaves alone; the basket is emptied only where nobody can tell what is wrong with it. */
export function clearOutdatedBasket({ data }: CatalogError, { getters, commit, dispatch }: AppStore): void {
  const id = data?.productId
  const idsOf = orderDomain()?.getProductIdsFromProductSelections
  // A menu can't be made without one of its parts either.
  const productSelections =
    typeof id === 'string' && idsOf
      ? getters.cartProducts.filter((selection) => idsOf([selection], true).includes(id))
      : []
  if (productSelections.length > 0) {
    removed.add(id)
    commit(REMOVE_FROM_CART_BULK, { productSelections })
    // What has left the basket, which may be sold out only in part.
    const dishes = new Set(productSelections.map(({ productId }) => productId))
    const names = [...dishes].flatMap((dish) => getters.productCatalog?.productMap[dish]?.name ?? [])
    const text = t('knownErrors.orderAssortmentRuleBrokenError')
    void dispatch(ADD_GLOBAL_ERROR, { friendlyMessage: [names.join(', '), text].filter(Boolean).join(': ') })
    return
  }
  // Several parts of a screen run into the same dish.
  if (removed.has(id)) return
  void dispatch(ADD_GLOBAL_ERROR, {
    friendlyMessage:
      'Din kurv er blevet tømt, da vi fandt nogle produkter i din kurv, som ikke længere findes.',
  })
  void dispatch(CART_EMPTY)
}
