import { t } from '@/i18n'
import { ADD_GLOBAL_ERROR, CART_EMPTY, REMOVE_FROM_CART_BULK } from '@/store/mutation-types'
import { orderDomain } from '@/store/orderDomain'
import type { AppStore } from '@/store/types'

interface CatalogError {
  errorCode?: string
  data?: { productId?: unknown }
}

/** True if the error means that the basket has products or choices which are no longer in the catalog. */
export const isAboutOutdatedBasket = ({ errorCode = '' }: CatalogError): boolean =>
  ['ConfigurationGroupNotFoundError', 'ProductIsUndefinedError'].includes(errorCode)

const removed = new Set<unknown>()

/** Removes the dish that the error names. Empties the whole basket only if the error doesn't name one. */
export function clearOutdatedBasket({ data }: CatalogError, { getters, commit, dispatch }: AppStore): void {
  const id = data?.productId
  const idsOf = orderDomain()?.getProductIdsFromProductSelections
  // Menus that contain the dish are removed too.
  const productSelections =
    typeof id === 'string' && idsOf
      ? getters.cartProducts.filter((selection) => idsOf([selection], true).includes(id))
      : []
  if (productSelections.length > 0) {
    removed.add(id)
    commit(REMOVE_FROM_CART_BULK, { productSelections })
    // Names the removed items, although only a part of them may be sold out.
    const dishes = new Set(productSelections.map(({ productId }) => productId))
    const names = [...dishes].flatMap((dish) => getters.productCatalog?.productMap[dish]?.name ?? [])
    const text = t('knownErrors.orderAssortmentRuleBrokenError')
    void dispatch(ADD_GLOBAL_ERROR, { friendlyMessage: [names.join(', '), text].filter(Boolean).join(': ') })
    return
  }
  // Several components report the same dish.
  if (removed.has(id)) return
  void dispatch(ADD_GLOBAL_ERROR, {
    friendlyMessage:
      'Din kurv er blevet tømt, da vi fandt nogle produkter i din kurv, som ikke længere findes.',
  })
  void dispatch(CART_EMPTY)
}
