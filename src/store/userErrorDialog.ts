/*
 * Translates an error code into the key of a text and commits that key for the global info dialog.
 * The caller hands in the commit function, and learns from the returned boolean whether it still
 * has to deal with the error itself.
 */
import { SET_GLOBAL_INFO_DIALOG } from '@/store/mutation-types'
import type { Commit } from '@/store/types'

const root = 'shopComponents.defaultGlobalTemplate.'

const dialogKeys: Record<string, string> = {
  'favorite-restaurants-feature-is-disabled': 'favoriteRestaurant.error.featureDisabled',
  'maximum-allowed-favorite-restaurants-count-exceeded':
    'favoriteRestaurant.error.maximumAllowedCountExceeded',
  'this-restaurant-is-already-favorite': 'favoriteRestaurant.error.restaurantIsAlreadyFavorite',
  'user-orders-loading-error': 'userOrders.error.userOrdersLoadingError',
  'product-with-given-id-does-not-exist': 'favouriteProduct.errors.notExist',
  'maximum-allowed-favorite-products-count-exceeded': 'favouriteProduct.errors.maximumAllowedProducts',
  'this-product-is-already-favorite': 'favouriteProduct.errors.alreadyFavourite',
  'there-is-no-favorite-products': 'favouriteProduct.errors.favouriteProductsEmpty',
  'this-product-is-not-favorite': 'favouriteProduct.errors.notFavouriteProduct',
}

/** Shows why changing favourites or loading orders failed. Returns false for other error codes, which have no text. */
export function showUserErrorDialog(errorCode: string | undefined, commit: Commit): boolean {
  // Object.hasOwn ignores inherited names, so a code such as 'constructor' isn't mistaken for a
  // known one.
  if (!errorCode || !Object.hasOwn(dialogKeys, errorCode)) return false
  // For example, 'user-orders-loading-error' commits
  // 'shopComponents.defaultGlobalTemplate.userOrders.error.userOrdersLoadingError'.
  commit(SET_GLOBAL_INFO_DIALOG, `${root}${dialogKeys[errorCode]}`)
  return true
}
