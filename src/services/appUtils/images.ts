/*
 * Builds the addresses of pictures and static files from the tenant's configuration and the image
 * host in the store. A link is split into an optional folder key and a name, a missing link
 * becomes a filler, and root, folder and name are then joined and encoded. Product pictures take
 * this path through `imageLoader`, while miscellaneous pictures and icons are appended directly to
 * the site's root. Host and configuration are read at each call, so an address built before the
 * store is set has no host.
 */
import appconfig from '@/config/appconfig'
import { staticTenantOf } from '@/config/themes'
import { storeInstance } from '@/store/storeInstance'

export type ImageType = 'static' | 'dynamic'

/** Maps the keys that catalog and screens use to folders of the image host. */
const folders = {
  '123T144': '123T144',
  '41T48': '41T48',
  kiosk: 'KIOSK',
  '8T7': '8T7',
  '1T1': '1T1',
  '8T5': '8T5',
  '85T72': '85T72',
  '6T1': '6T1',
  '6T1_small': '6T1_small',
  '5T2': '5T2',
  '5T2_small': '5T2_small',
  misc: 'misc',
  cards: 'cards',
  icons: 'icons',
} as const

/**
 * The keys, not the folder names: the key kiosk stands for the folder KIOSK.
 */
export type ImageFolder = keyof typeof folders

/** Identifies the object in the message about a missing picture. */
interface PicturedObject {
  id?: string | number
  name?: string
  page?: string
}

interface PicturedProduct {
  id?: string
  name?: string
  imageLinks?: readonly string[] | null
  /**
   * Position in `imageLinks` of the main picture, 0 by default. A position past the end leads to
   * the filler.
   */
  options?: { imageIndexForS1?: number } | null
  UIHint?: { fullHeightImage?: boolean } | null
}

/**
 * Names no folder, so the folder asked for applies. It is a JPEG already and stays the same when
 * the extension is replaced.
 */
const FILLER = 'filler.jpg'

/**
 * Looks at own keys only, so a name such as 'constructor', which objects inherit, isn't taken for
 * a folder.
 */
const isFolder = (name?: string): name is ImageFolder => name !== undefined && Object.hasOwn(folders, name)

const cdnRoot = (): string => storeInstance()?.getters.imageCDNRoot ?? ''

// Root addresses

const tenantRoot = (type: ImageType): string => {
  // Just static pictures can come from the shared template; dynamic ones stay with the tenant,
  // such as /dynamic/tid2/images for tenant 2.
  const { useGlobalTemplateImagePath, tenantIdPathName } = appconfig.tenantConfig
  const shared = type === 'static' && useGlobalTemplateImagePath
  return `${cdnRoot()}/${type}/${shared ? appconfig.globalTemplateName : tenantIdPathName}/images`
}
/**
 * The catalog can belong to another tenant than the page: with `rootTenantId` 1, tenant 2 shows
 * pictures from tid1.
 */
const catalogOwnerRoot = (type: ImageType): string =>
  `${cdnRoot()}/${type}/tid${storeInstance()?.getters.rootTenantId}/images`

const siteRoot = (): string => {
  // The configured folder is joined to the host without a slash, so it has to begin with one.
  const { imageBmRootFolder } = appconfig.tenantConfig
  return imageBmRootFolder ? `${cdnRoot()}${imageBmRootFolder}` : tenantRoot('static')
}

// Links: a file name, or a folder key, "/" and a file name

const splitLink = (link: string): { folder?: ImageFolder; name: string } => {
  // Without a slash the index is -1, and `slice(0, -1)` would turn the name '8T5x' into the folder
  // '8T5'. The lower limit of 0 gives an empty text instead, which is no folder. A first segment
  // that isn't a known key stays part of the name.
  const slash = link.indexOf('/')
  const folder = link.slice(0, Math.max(slash, 0))
  return isFolder(folder) ? { folder, name: link.slice(slash + 1) } : { name: link }
}

/**
 * Where the extension starts, or the length if there is none. A dot counts only after the last
 * slash: in 'v1.2/plain' the dot is at 2 and the slash at 4, so the result is 10.
 */
const beforeExtension = (name: string): number => {
  const dot = name.lastIndexOf('.')
  return dot > name.lastIndexOf('/') ? dot : name.length
}

const asJpeg = (name: string): string => `${name.slice(0, beforeExtension(name))}.jpg`

/**
 * Never throws for a missing link: it warns with the object's id and name, logs an error that
 * carries the folder, and lets the screen go on with the filler.
 */
const orFiller = (link: unknown, folder: string | undefined, object?: PicturedObject | null): string => {
  if (typeof link === 'string' && link) return link
  const owner = object ? ` for object: ${object.id}, name "${object.name}"` : ''
  console.warn(`Image ${link} not found${owner}`)
  console.error(new Error(folder))
  return FILLER
}

/** If the link contains a folder, that one is used instead of `wanted`. */
const urlOf = (root: string, wanted: string | undefined, link: string, keepFormat: boolean): string => {
  const { folder = wanted, name } = splitLink(link)
  // An undefined or empty folder leaves out the whole segment, slash included.
  const place = folder ? `${folders[folder as ImageFolder]}/` : ''
  // `encodeURI` also encodes percent signs, so links must come in unencoded: '%20' would become
  // '%2520'.
  return encodeURI(`${root}/${place}${keepFormat ? name : asJpeg(name)}`)
}

/**
 * Unless `allowOriginalFormat` is set, the extension is replaced: x.png is requested as x.jpg.
 * `ofCatalogOwner` switches to the root of the tenant that owns the catalog.
 */
export const imageLoader = (
  folderName: string | null | undefined,
  imageLink: string | null | undefined,
  object?: PicturedObject | null,
  type: ImageType = 'static',
  allowOriginalFormat = false,
  ofCatalogOwner = false,
): string => {
  const folder = folderName ?? undefined
  const root = ofCatalogOwner ? catalogOwnerRoot(type) : tenantRoot(type)
  return urlOf(root, folder, orFiller(imageLink, folder, object), allowOriginalFormat)
}

export interface ImageSize {
  width?: number
  height?: number
}

export interface ImageRequest extends ImageSize {
  folderName?: string | null
  imageLink?: string | null
  object?: PicturedObject | null
  type?: ImageType
  allowOriginalFormat?: boolean
}

/** Like `imageLoader`. If a size is given, the image host scales the picture. */
export const imageLoaderNew = ({
  folderName,
  imageLink,
  object,
  type = 'static',
  allowOriginalFormat = false,
  width,
  height,
}: ImageRequest): string => {
  const url = imageLoader(folderName, imageLink, object, type, allowOriginalFormat)
  // A size of 0 counts as given. The query is appended after encoding, and a missing side becomes
  // 0: a width of 320 alone gives ?d=320x0.
  const isSized = typeof width === 'number' || typeof height === 'number'
  return isSized ? `${url}?d=${width ?? 0}x${height ?? 0}` : url
}

/** The folder of a catalog picture. Empty if the link contains it. */
export const getImageFolder = ({
  bmId,
  imgUrl,
  bmFolderMap = {},
}: {
  bmId: string
  imgUrl: string
  bmFolderMap?: Record<string, string>
}): string | undefined => {
  const parts = imgUrl.split('/')
  if (parts.length === 2 && isFolder(parts[0])) return ''
  // An unexpected link is only reported, and the map still decides: with two parts the error names
  // the unknown folder, with more the whole link. The result is undefined if the map lacks `bmId`.
  if (parts.length > 1) console.error(new Error(parts.length === 2 ? parts[0] : imgUrl))
  return bmFolderMap[bmId]
}

export const mainProductImage = (product: PicturedProduct, size: ImageSize = {}): string => {
  const wanted = product.UIHint?.fullHeightImage ? '8T7' : '8T5'
  const imageLink = product.imageLinks?.[product.options?.imageIndexForS1 ?? 0]
  // On a kiosk its own folder replaces both formats, even for a full-height product. A folder in
  // the link still beats this choice in `urlOf`.
  const folderName = isKiosk() ? 'kiosk' : wanted
  return imageLoaderNew({ ...size, folderName, imageLink, object: product, type: 'dynamic' })
}

const isKiosk = (): boolean => appconfig.channelAlias() === 'kiosk'

/** All pictures of a product. Kiosks can ask for their own ones, which then come first. */
export const getBackImages = (product: PicturedProduct, kioskImages = false, quoted = false): string[] => {
  // Both conditions are needed. Asking for kiosk pictures on another channel changes the order
  // below, but still gives thumbnails.
  const fullSize = isKiosk() && kioskImages
  // Without `kioskImages` the folders 1T1 and 8T5 come first; with it the comparison is turned
  // round and the others do.
  const isFirst = ({ folder }: { folder: ImageFolder }) =>
    (folder === '1T1' || folder === '8T5') !== kioskImages
  const pictures = (product.imageLinks ?? []).map((link) => {
    const { folder = fullSize ? 'kiosk' : '8T5', name } = splitLink(link)
    return { folder, name }
  })
  // Filtering twice keeps the order of the links within each group.
  return [...pictures.filter(isFirst), ...pictures.filter((picture) => !isFirst(picture))].map(
    ({ folder, name }) => {
      const end = beforeExtension(name)
      // The name a.png becomes a_thumb.png. An empty name stays empty, so that `imageLoader`
      // notices the missing picture; with the suffix it would pass for a real file.
      const file = fullSize || !name ? name : `${name.slice(0, end)}_thumb${name.slice(end)}`
      const url = imageLoader(folder, file, product, 'dynamic', true, true)
      return quoted ? `"${url}"` : url
    },
  )
}

/**
 * Keeps the extension, so x.svg stays an SVG.
 */
export const getMiscImageUrl = (fileName: string): string => encodeURI(`${siteRoot()}/misc/${fileName}`)

/**
 * The root already leads to the images, so a path that starts with images/icons/ loses that part
 * and isn't doubled.
 */
export const getIconsImageUrl = (path: string): string =>
  encodeURI(`${siteRoot()}/icons/${path.replace('images/icons/', '')}`)

/**
 * A tenant on the shared template uses the template's folder, whoever the owner is.
 */
const assetFolder = (owner: string): string =>
  appconfig.tenantConfig.useGlobalTemplateImagePath ? appconfig.globalTemplateName : owner

/** The folder of the application's own files. In the native app it is relative to the start page. */
export const getStaticPath = (): string =>
  `${appconfig.mobile.isMobileApp() ? '' : '/'}static/${assetFolder(`tid${staticTenantOf(appconfig.tenantId)}`)}/`

export const getAwsStaticPath = (): string => {
  const { businessModelId, imageBmRootFolder } = appconfig.tenantConfig
  // Tenants with a configured root folder share files under their business model's id. The
  // tenant's own id is used otherwise, without the mapping of `staticTenantOf`.
  const owner = imageBmRootFolder ? businessModelId : `tid${appconfig.tenantId}`
  return `${cdnRoot()}/static/${assetFolder(owner)}/`
}

/** The size of an element on the screen, for requesting a picture that fits. */
export const getImageDomSize = ({
  imageDom,
  sizeMultiplier = 1,
}: {
  imageDom: Element
  sizeMultiplier?: number
}): { width: number; height: number } => {
  // Measured as drawn, CSS transforms included; an element that isn't displayed gives 0. Rounding
  // up comes before multiplying: a width of 100.2 with a multiplier of 2 gives 202, not 201.
  const { width, height } = imageDom.getBoundingClientRect()
  return {
    width: Math.ceil(width || 0) * sizeMultiplier,
    height: Math.ceil(height || 0) * sizeMultiplier,
  }
}
