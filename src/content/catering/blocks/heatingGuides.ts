import appconfig from '@/config/appconfig'
import type { Product, ProductCatalog } from '@/domains2/orders/types'
import { downloadFile } from '@/services/appUtils/files'
import { reportFault } from '@/services/faults'
import { guideFileName, savedGuideName } from '@/services/heatingGuide'
import { nativeShell } from '@/services/native'
import { FILE_MIME_TYPES } from '@/services/native/fileHelper'
import { fileStaticRepository } from '@/services/repositories'
import { patience, within } from '@/services/waits'
import { SET_GLOBAL_INFO_DIALOG } from '@/store/mutation-types'
import { store } from '@/store/storeInstance'

type Guided = Pick<Product, 'id' | 'name'>

export interface GuideChoice {
  /** These dishes in this order, instead of all that have a guide. */
  productIds?: readonly string[]
  /** Includes dishes that are no longer sold, because customers may still have them at home. */
  withInactive?: boolean
}

const byName = ({ name: a = '' }: Guided, { name: b = '' }: Guided) => (a < b ? -1 : a > b ? 1 : 0)

/** The dishes that have heating instructions. */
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

/**
 * The guide as a file. Without one, its customer is told: the request has failed, or something else came in its place,
 * such as a network's login page.
 */
export async function downloadGuide(dish: Guided): Promise<Blob | undefined> {
  // The request layer has reported a failure.
  const asked = fileStaticRepository.downloadFile(guideFileName(dish), appconfig.tenantId)
  const file = await within(patience.list, asked).catch(() => undefined)
  // PDF files have this mark somewhere in their first kilobyte.
  if (file && (await file.data.slice(0, 1024).text()).includes('%PDF-')) return file.data
  if (file) void reportFault(new Error(`${file.fileName} is no PDF`))
  store().commit(SET_GLOBAL_INFO_DIALOG, 'common.errorWithTryAgainLater')
  return undefined
}

const viewer = 'location=no,closebuttoncaption=Close,toolbar=yes,enableViewportScale=yes'

/** Saves the guide; the native app shows it instead. */
export async function fetchGuide(dish: Guided): Promise<void> {
  if (nativeShell.isNative()) {
    const address = fileStaticRepository.addressOf(guideFileName(dish), appconfig.tenantId)
    // The in-app browser of Android can't show PDF files.
    const isShown = nativeShell.platform() === 'ios' && nativeShell.browser.open(address, viewer)
    if (isShown || nativeShell.browser.openInSystem(address)) return
  }
  const guide = await downloadGuide(dish)
  if (guide) downloadFile(guide, savedGuideName(dish), FILE_MIME_TYPES.pdf)
}
