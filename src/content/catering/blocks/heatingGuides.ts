import appconfig from '@/config/appconfig'
import type { Product, ProductCatalog } from '@/domains2/orders/types'
import { downloadFile } from '@/services/appUtils/files'
import { guideFileName, savedGuideName } from '@/services/heatingGuide'
import { nativeShell } from '@/services/native'
import { FILE_MIME_TYPES } from '@/services/native/fileHelper'
import { fileStaticRepository } from '@/services/repositories'

type Guided = Pick<Product, 'id' | 'name'>

export interface GuideChoice {
  /** These dishes in this order, instead of all that have a guide. */
  productIds?: readonly string[]
  /** Customers may still have a dish at home that is no longer sold. */
  withInactive?: boolean
}

const byName = ({ name: a = '' }: Guided, { name: b = '' }: Guided) => (a < b ? -1 : a > b ? 1 : 0)

/** The dishes that come with a guide to heating them. */
export function heatingProducts(
  catalog: Pick<ProductCatalog, 'getAllProducts' | 'activeProductMap'> | undefined,
  { productIds, withInactive }: GuideChoice,
): Product[] {
  if (!catalog) return []
  if (productIds) return productIds.flatMap((id) => catalog.activeProductMap[id] ?? [])
  return catalog
    .getAllProducts(withInactive)
    .filter(({ options }) => options?.heatingInstructions)
    .sort(byName)
}

const viewer = 'location=no,closebuttoncaption=Close,toolbar=yes,enableViewportScale=yes'

/** Saves the guide; the native app shows it instead. */
export async function fetchGuide(dish: Guided): Promise<void> {
  const { tenantId } = appconfig
  const fileName = guideFileName(dish)
  if (nativeShell.isNative()) {
    const address = fileStaticRepository.addressOf(fileName, tenantId)
    // Android's browser inside the app shows no documents of this kind.
    const isShown = nativeShell.platform() === 'ios' && nativeShell.browser.open(address, viewer)
    if (isShown || nativeShell.browser.openInSystem(address)) return
  }
  const file = await fileStaticRepository.downloadFile(fileName, tenantId)
  if (file) downloadFile(file.data, savedGuideName(dish), FILE_MIME_TYPES.pdf)
}
