/*
 * Builds the head data of a dish's page: title, canonical path, description, keywords and
 * structured data. The breadcrumb trail is always the first structured entry, and a FAQ document
 * follows if one can be read from the product's additional information.
 */
import type { Category, Product } from '@/domains2/orders/types'
import { getDocumentTitle, type PageHead } from '@/services/appUtils/head'
import { readFaqDocument } from '../faq'

function breadcrumbsOf(
  { name, seoOptimizedName }: Product,
  category?: Pick<Category, 'extId' | 'name'>,
): object {
  // The trail needs absolute addresses, so this must run where window exists.
  const { origin } = window.location
  const steps = [
    { name: 'Home', item: `${origin}/` },
    ...(category
      ? [{ name: category.name || 'Category', item: `${origin}/category/${category.extId}` }]
      : []),
    { name: name || 'Product', item: `${origin}/product/${seoOptimizedName}/` },
  ]
  // Positions start at 1: the dish is third with a category and second without one.
  return {
    '@context': 'https://schema.org',
    '@type': 'BreadcrumbList',
    itemListElement: steps.map((step, index) => ({ '@type': 'ListItem', position: index + 1, ...step })),
  }
}

/** What a dish's page tells search engines and the browser's tab. */
export function headOfDish(product: Product, category?: Pick<Category, 'extId' | 'name'>): PageHead {
  const { name, options, seoOptimizedName, metaDescription, metaKeywords, additionalInformation } = product
  const faqDocument = readFaqDocument(additionalInformation?.faqMarkup?.content)
  // An empty title override falls back to the name.
  return {
    title: getDocumentTitle(options?.productTitleOverride || name),
    canonicalPath: `/product/${seoOptimizedName}/`,
    description: metaDescription,
    keywords: metaKeywords,
    structuredData: [breadcrumbsOf(product, category), ...(faqDocument ? [faqDocument] : [])],
  }
}
