/*
 * Checks how titles, meta elements, the canonical link and structured data get into the document's
 * head and out again. Each test starts with an empty head, but the module still remembers which
 * page described itself last, so a test that describes pages also has to forget them.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import {
  describePage,
  forgetPage,
  getDocumentTitle,
  load404Page,
  setLinkCanonicalAttribute,
  setMetaAttribute,
  setPageTitle,
} from './head'

const head = (selector: string) => [...document.head.querySelectorAll(selector)]

beforeEach(() => {
  document.head.innerHTML = ''
})

test('a named meta element and the canonical link exist once', () => {
  // The first link is spelled with a capital letter, because `rel` is compared in lower case. The
  // icon has no address, hence the null below, and must survive.
  document.head.innerHTML =
    '<link rel="Canonical" href="/a"><link rel="canonical" href="/b"><link rel="icon">'
  setMetaAttribute('description', 'one')
  setMetaAttribute('description', 'two')
  setLinkCanonicalAttribute('/c')
  expect(head('meta').map((element) => element.getAttribute('content'))).toEqual(['two'])
  expect(head('link').map((element) => element.getAttribute('href'))).toEqual([null, '/c'])
})

test('a page takes back what the one before said, and only its own words', () => {
  const [category, information] = [Symbol(), Symbol()]
  // The closing tag in the name must come back unchanged from the script's text and not end the
  // element early.
  const crumbs = { '@type': 'BreadcrumbList', name: '</script><b>' }
  describePage(
    { title: 'Tapas', canonicalPath: '/tapas/', description: 'Small', structuredData: [crumbs] },
    category,
  )
  expect(JSON.parse(head('script')[0]!.textContent)).toEqual(crumbs)

  describePage({ title: 'Vilkår', canonicalPath: '/handelsbetingelser' }, information)
  // The new page has described itself before the old one is forgotten. The symbols differ, so this
  // call must change nothing.
  forgetPage(category)
  expect(document.title).toBe('Vilkår')
  const canonical = `${window.location.origin}/handelsbetingelser`
  // A single element is left: the description and the script of the first page are gone, since the
  // second page has neither.
  expect(head('link, meta, script').map((element) => element.getAttribute('href'))).toEqual([canonical])
  forgetPage(information)
  expect(head('link, meta, script')).toEqual([])
  expect(document.title).toBe(getDocumentTitle())
})

test('the not-found page', () => {
  load404Page()
  expect(head('meta[name="robots"]')[0]?.getAttribute('content')).toBe('noindex')
  expect(head('meta[http-equiv="refresh"]')[0]?.getAttribute('content')).toBe(
    `0 url=${window.location.origin}/404.html`,
  )
})

test('titles of routes', () => {
  const catalog = {
    getProduct: (id: string) => ({ name: `Product ${id}` }),
    getCategories: () => [{ extId: 12, name: 'Burgers' }],
  } as unknown as ProductCatalog
  const titleOf = (path: string, name?: string, query = {}) =>
    setPageTitle({ path, name, query }, () => catalog)

  expect(titleOf('/')).toBe('Home')
  expect(titleOf('/category/12')).toBe('Burgers')
  // No category has this id, so the title of the step before stays in the document.
  expect(titleOf('/category/13')).toBeUndefined()
  expect(document.title).toBe('Burgers')
  // The edited product takes precedence over the category in the path.
  expect(titleOf('/category/12', '', { editProductId: '7' })).toBe('Product 7')
  expect(titleOf('/category/configuration/5')).toBe('Product 5')
  // The word admin anywhere in the path leaves the title alone.
  expect(titleOf('/checkout-admin')).toBeUndefined()
  expect(titleOf('/user-profile', 'userProfile')).toBe('User Profile')
})

test('titles of documents name the brand, and the environment while testing', () => {
  vi.stubGlobal('LOADED_ENVIRONMENT', 't-env')
  // The letter in front comes from the stubbed environment name. `\S+` stands for the tenant's
  // name, which depends on the configuration.
  expect(getDocumentTitle('Indkøbskurv')).toMatch(/^t-Indkøbskurv \S+ Holmfare$/)
  vi.stubGlobal('IS_PRODF', () => true)
  expect(getDocumentTitle()).toMatch(/^\S+ Holmfare$/)
  vi.unstubAllGlobals()
})
