import appconfig from '@/config/appconfig'
import type { Product } from '@/domains2/orders/types'
import { getImageFolder, imageLoaderNew } from '@/services/appUtils'

interface Size {
  width: number
  height: number
}

/** The address of a product's first picture for a size; nothing for a product without pictures. */
export function pictureOf(
  product: Product,
  folder = '8T5',
): ((size: Size) => string | undefined) | undefined {
  const imageLink = product.imageLinks?.[0]
  if (!imageLink) return undefined
  const bmId = appconfig.getBusinessModelId()
  const folderName = getImageFolder({ bmId, imgUrl: imageLink, bmFolderMap: { bm2: folder } })
  return (size) => imageLoaderNew({ ...size, folderName, imageLink, object: product, type: 'dynamic' })
}
