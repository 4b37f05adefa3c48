import type { RouteLocationNormalizedLoaded } from 'vue-router'
import appconfig from '@/config/appconfig'
import type { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'

const addToHead = (tag: 'meta' | 'link', attributes: Record<string, string>): void => {
  const element = document.createElement(tag)
  for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, value)
  document.head.append(element)
}

const removeFromHead = (tag: 'meta' | 'link', attribute: string, value: string): void => {
  for (const element of document.querySelectorAll(tag)) {
    if (element.getAttribute(attribute)?.toLowerCase() === value) element.remove()
  }
}

export const setMetaAttribute = (name: string, content: string): void => {
  removeFromHead('meta', 'name', name)
  addToHead('meta', { name, content })
}

export const setLinkCanonicalAttribute = (url: string): void => {
  removeFromHead('link', 'rel', 'canonical')
  addToHead('link', { rel: 'canonical', href: url })
}

/** A page's data for browsers, search engines and link previews. */
export interface PageHead {
  /** The whole title: see `getDocumentTitle`. */
  title: string
  /** The page's canonical path. Empty for the home page. */
  canonicalPath?: string
  description?: string
  keywords?: string
  /** Records in the vocabulary of schema.org. */
  structuredData?: readonly object[]
}

const ownMark = 'data-page-head'
let describer: symbol | undefined

/** Replaces the last page's data. Pass the same `owner` to `forgetPage` to remove them. */
export const describePage = (head: PageHead, owner: symbol): void => {
  clearPageHead()
  describer = owner
  const { title, canonicalPath, description, keywords, structuredData = [] } = head
  document.title = title
  if (canonicalPath !== undefined) setLinkCanonicalAttribute(window.location.origin + canonicalPath)
  if (description) setMetaAttribute('description', description)
  if (keywords) setMetaAttribute('keywords', keywords)
  for (const record of structuredData) {
    const script = Object.assign(document.createElement('script'), { type: 'application/ld+json' })
    script.setAttribute(ownMark, '')
    script.textContent = JSON.stringify(record)
    document.head.append(script)
  }
}

const clearPageHead = (): void => {
  removeFromHead('link', 'rel', 'canonical')
  removeFromHead('meta', 'name', 'description')
  removeFromHead('meta', 'name', 'keywords')
  for (const script of document.head.querySelectorAll(`script[${ownMark}]`)) script.remove()
}

/** Removes the page's data, unless the next page has already set its own. */
export const forgetPage = (owner: symbol): void => {
  if (describer !== owner) return
  clearPageHead()
  describer = undefined
  document.title = getDocumentTitle()
}

/** Whether the current page has set its own title. */
export const isPageDescribed = (): boolean => describer !== undefined

/** Opens the web server's not-found page, and tells search engines not to index this one. */
export const load404Page = (): void => {
  const base = appconfig.mobile.isMobileApp() ? appconfig.getBaseUrl() : window.location.origin
  setMetaAttribute('robots', 'noindex')
  addToHead('meta', {
    'http-equiv': 'refresh',
    content: `0 url=${base}${base.endsWith('/') ? '' : '/'}404.html`,
  })
}

type TitledRoute = Pick<RouteLocationNormalizedLoaded, 'path' | 'name' | 'query'>

/** Sets the document's title for the route. Throws if the route's product isn't in the catalog. */
export const setPageTitle = (route: TitledRoute, catalogNow: () => ProductCatalog): string | undefined => {
  if (!route.path || route.path.includes('admin')) return undefined
  const title = routeTitle(route, catalogNow)
  if (title !== undefined) document.title = title
  return title
}

const routeTitle = (
  { path, name, query }: TitledRoute,
  catalogNow: () => ProductCatalog,
): string | undefined => {
  if (path === '/') return 'Home'
  const [, first, second, third] = path.split('/')
  const editedId = [query?.editProductId].flat()[0]
  if (editedId) return catalogNow().getProduct(editedId, true).name
  if (first && second && third && path.includes('configuration'))
    return catalogNow().getProduct(third, true).name
  if (path.includes('category')) {
    const id = parseInt(second ?? '', 10)
    return catalogNow()
      .getCategories()
      .find(({ extId }) => extId === id)?.name
  }
  return splitCamelCase(String(name ?? ''))
}

const splitCamelCase = (text: string): string =>
  text
    .split(/(?=[A-Z])/)
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ')

const TITLE_TAIL = 'Holmfare'
const shorterTitleTails: Record<number, string> = { 3: 'Holm' }

/** The page's name and the brand, with the environment's letter in front on test environments. */
export const getDocumentTitle = (pageText?: string): string => {
  const { tenantId, tenantName } = appconfig.tenantConfig
  const title = `${pageText ? `${pageText} ` : ''}${tenantName} ${shorterTitleTails[tenantId] ?? TITLE_TAIL}`
  const isLive =
    appconfig.isProductionEnvironment() ||
    !appconfig.loadedEnvironment() ||
    (appconfig.isBM100() && appconfig.envPrefix() === 'p')
  return isLive ? title : `${appconfig.envPrefix()}-${title}`
}
