/*
 * Builds the head of a catalog page from its category: title, canonical path, description,
 * keywords and structured data. `headOfPage` puts the breadcrumbs first and adds the questions
 * from the first FAQ element, if they can be read.
 */
import type { Category } from '@/domains2/orders/types'
import { getDocumentTitle, type PageHead } from '@/services/appUtils/head'
import { readFaqDocument } from '../faq'

type Described = Pick<
  Category,
  | 'extId'
  | 'name'
  | 'aliasPath'
  | 'isHomeCategory'
  | 'metaTitle'
  | 'metaKeywords'
  | 'metaDescription'
  | 'elements'
>

/**
 * An alias wins even on the home page.
 */
const canonicalPathOf = ({ aliasPath, isHomeCategory, extId }: Described): string => {
  if (aliasPath) return `/${aliasPath}/`
  return isHomeCategory ? '' : `/category/${extId}/`
}

const breadcrumbsOf = ({ name, extId, isHomeCategory }: Described): object => {
  const { origin } = window.location
  const home = { '@type': 'ListItem', position: 1, name: 'Home', item: `${origin}/` }
  // Search engines get the address with the id here, while the canonical path prefers the alias.
  const here = {
    '@type': 'ListItem',
    position: 2,
    name: name || 'Category',
    item: `${origin}/category/${extId}`,
  }
  return {
    '@context': 'https://schema.org',
    '@type': 'BreadcrumbList',
    itemListElement: isHomeCategory ? [home] : [home, here],
  }
}

/** The title and the data for search engines of a catalog page. */
export function headOfPage(category: Described | undefined): PageHead {
  // While there is no category, the head has a title and nothing else.
  if (!category) return { title: getDocumentTitle() }
  const { name, isHomeCategory, metaTitle, metaDescription, metaKeywords, elements } = category
  const faq = elements.find((element) => element.objType === 'FaqMarkup')
  // Stays undefined without an FAQ element or if its content is plain text.
  const faqDocument = faq && readFaqDocument(faq.content as string | undefined)
  return {
    title: metaTitle || getDocumentTitle(isHomeCategory ? undefined : name),
    canonicalPath: canonicalPathOf(category),
    description: metaDescription,
    keywords: metaKeywords,
    structuredData: [breadcrumbsOf(category), ...(faqDocument ? [faqDocument] : [])],
  }
}
