import { t } from '@/i18n'
import { knownErrorText } from '@/i18n/knownErrors'
import { clientErrorLogger } from '@/services/logger'
import { productCatalogService } from '@/services/repositories/productCatalogService'
import type { Getters } from '@/store/types'

/** An error as it is handed in: an application error, a server's error body, or a text for the customer. */
export interface GlobalErrorPayload {
  errorCode?: string
  data?: unknown
  message?: string
  friendlyMessage?: string
  /** Replaces the shown text. */
  errorTextUserFriendly?: string
  /** Stands in front of the shown text. */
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

/** The text for the customer, or undefined when the error is none of theirs. */
export function shownErrorText(error: GlobalErrorPayload): string | undefined {
  if (error.errorCode) return knownErrorText(error.errorCode, error.data)
  return error.friendlyMessage || undefined
}

export function customErrorText(error: GlobalErrorPayload, text: string): string | null {
  if (error.errorTextUserFriendly) return error.errorTextUserFriendly
  return error.customMessage ? `${error.customMessage} ${text}` : null
}

const withoutNames = 'knownErrors.orderAssortmentRuleBrokenError'

/** Names of the products in the basket that can no longer be ordered; none when the catalog cannot tell. */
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
    // It may be a part of a menu.
    const names = getProductIdsFromProductSelections(getters.cartProducts, true)
      .map((productId) => catalog.productMap[productId])
      .filter((product) => product?.isActive === false)
      .map((product) => product?.name)
    return [...new Set(names)].join(',') || undefined
  } catch {
    return undefined
  }
}

/** Reports the error to the server, which nobody waits for, and completes what the customer is to read. */
export async function prepareGlobalError(reported: unknown, getters: Getters): Promise<GlobalErrorPayload> {
  void clientErrorLogger.postErrorToServer(reported)
  const error = (typeof reported === 'object' && reported ? reported : {}) as GlobalErrorPayload
  const isInactiveProduct = [error.errorCode, error.errorObject?.errorCode].includes('ProductIsInactive')
  if (!isInactiveProduct) return error
  const names = await inactiveProductNames(getters)
  // "Can no longer be purchased" needs a name in front of it.
  const text = names ? { customMessage: names } : { errorTextUserFriendly: t(withoutNames) }
  return { ...error, errorCode: 'ProductIsInactive', ...text }
}
