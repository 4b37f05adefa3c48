import { t } from '@/i18n'
import { knownErrorText } from '@/i18n/knownErrors'
import { clientErrorLogger } from '@/services/logger'
import { productCatalogService } from '@/services/repositories/productCatalogService'
import type { Getters } from '@/store/types'

/** An application error, the body of a failed request, or a text for the customer. */
export interface GlobalErrorPayload {
  errorCode?: string
  data?: unknown
  message?: string
  friendlyMessage?: string
  /** Replaces the shown text. */
  errorTextUserFriendly?: string
  /** Shown before the text. */
  customMessage?: string
  /** 401 leads to the login. */
  code?: number | string
  /** Where to go once the error is closed. */
  redirectPath?: string
  skipLogging?: boolean
  suppressUserWarning?: boolean
  /** Added by the report to the server. */
  errorObject?: { errorCode?: string }
  href?: string
  msg?: string
}

/** The text for the customer, or undefined if the error shouldn't be shown. */
export function shownErrorText(error: GlobalErrorPayload): string | undefined {
  if (error.errorCode) return knownErrorText(error.errorCode, error.data)
  return error.friendlyMessage || undefined
}

export function customErrorText(error: GlobalErrorPayload, text: string): string | null {
  if (error.errorTextUserFriendly) return error.errorTextUserFriendly
  return error.customMessage ? `${error.customMessage} ${text}` : null
}

const withoutNames = 'knownErrors.orderAssortmentRuleBrokenError'

/** The names of products in the basket that can no longer be ordered, or undefined if the catalog doesn't know them. */
async function inactiveProductNames(getters: Getters): Promise<string | undefined> {
  try {
    const useV2 = Boolean(getters.featureToggles.useNewProductCatalog)
    const data = await productCatalogService.getProductCatalogData(null, useV2)
    if (!data) return undefined
    const [{ ProductCatalog }, { getProductIdsFromProductSelections }] = await Promise.all([
      import('@/domains2/orders/catalog/ProductCatalog'),
      import('@/domains2/orders/selection/contents'),
    ])
    const catalog = new ProductCatalog(data)
    // Includes parts of menus.
    const names = getProductIdsFromProductSelections(getters.cartProducts, true)
      .map((productId) => catalog.productMap[productId])
      .filter((product) => product?.isActive === false)
      .map((product) => product?.name)
    return [...new Set(names)].join(',') || undefined
  } catch {
    return undefined
  }
}

/** Sends the error to the server without waiting, and adds the text for the customer. */
export async function prepareGlobalError(reported: unknown, getters: Getters): Promise<GlobalErrorPayload> {
  void clientErrorLogger.postErrorToServer(reported)
  const error = (typeof reported === 'object' && reported ? reported : {}) as GlobalErrorPayload
  const isInactiveProduct = [error.errorCode, error.errorObject?.errorCode].includes('ProductIsInactive')
  if (!isInactiveProduct) return error
  const names = await inactiveProductNames(getters)
  // The usual text begins with the names of the products.
  const text = names ? { customMessage: names } : { errorTextUserFriendly: t(withoutNames) }
  return { ...error, errorCode: 'ProductIsInactive', ...text }
}
