import { getDeliveryChoiceKey } from '@/domains2/libraries/enums'
import type { RawProductCatalog } from '@/services/contracts'
import { productCatalogService } from '@/services/repositories/productCatalogService'
import type { Getters } from './types'

/**
 * Fetches the catalog of a shop and delivery method where each has its own, and nothing elsewhere. The order doesn't change:
 * pass the catalog to `refreshProductCatalog` together with the choice to which it belongs.
 */
export async function fetchShopCatalog(
  { featureToggles }: Pick<Getters, 'featureToggles'>,
  shopId: string | undefined,
  deliveryChoice?: number,
): Promise<RawProductCatalog | undefined> {
  const { useNewProductCatalog, useApiCdnCaching } = featureToggles ?? {}
  if (!useNewProductCatalog) return undefined
  const catalog = await productCatalogService.getProductCatalogData(
    null,
    true,
    Boolean(useApiCdnCaching),
    shopId,
    getDeliveryChoiceKey(deliveryChoice),
  )
  if (!catalog) throw new Error("The shop's catalog did not arrive")
  return catalog
}
