/*
 * Checks what `headOfPage` makes of a catalog page: its one canonical path, its title, and the
 * breadcrumbs and questions for search engines. The cases vary the same small page.
 */
import { expect, it } from 'vitest'
import type { CategoryElement } from '@/domains2/orders/types'
import { headOfPage } from './pageHead'

const faq = (content: string): CategoryElement => ({ objType: 'FaqMarkup', content })
const page = { extId: 42, name: 'Buffet', elements: [] }
const { origin } = window.location

// Without an alias, the path falls back to the external id; the home page gets an empty path.
it.each([
  [{ ...page }, '/category/42/'],
  [{ ...page, aliasPath: 'buffet' }, '/buffet/'],
  [{ ...page, isHomeCategory: true }, ''],
])('names the one address of %o', (category, canonicalPath) => {
  expect(headOfPage(category).canonicalPath).toBe(canonicalPath)
})

it('tells search engines the way to the page and its questions', () => {
  const { title, structuredData } = headOfPage({
    ...page,
    aliasPath: 'buffet',
    elements: [faq('<p>{"mainEntity":[]}</p>')],
  })
  expect(title).toContain('Buffet')
  // The breadcrumb keeps the address with the id, although this page has an alias.
  expect(structuredData).toEqual([
    {
      '@context': 'https://schema.org',
      '@type': 'BreadcrumbList',
      itemListElement: [
        { '@type': 'ListItem', position: 1, name: 'Home', item: `${origin}/` },
        { '@type': 'ListItem', position: 2, name: 'Buffet', item: `${origin}/category/42` },
      ],
    },
    { mainEntity: [] },
  ])
  // Plain text isn't structured data.
  expect(headOfPage({ ...page, elements: [faq('Just words')] }).structuredData).toHaveLength(1)
  // A title of its own replaces the name completely.
  expect(headOfPage({ ...page, metaTitle: 'Fest' }).title).toBe('Fest')
})
