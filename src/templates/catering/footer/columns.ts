import appconfig from '@/config/appconfig'
import type { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type { Category, FooterDefinitionNode } from '@/domains2/orders/types'

export interface FooterLink {
  text: string
  /** A path of the application or the address of another site. Entries without one are plain text. */
  address?: string
  isHeading?: boolean
  /** Shown instead of the text. */
  picture?: string
  /** The page's name and path for the statistics. */
  page?: readonly [name: string, path: string]
  /** Opens another site in the same tab. */
  opensInPlace?: boolean
}
export type FooterColumn = readonly FooterLink[] | 'hours'

export const cookies = (path: string): FooterLink[] =>
  // The native app sets no cookies.
  appconfig.mobile.isMobileApp() ? [] : [{ text: 'Cookies', address: path, page: ['Cookies', '/cookies'] }]

export const tradingConditions = (path: string): FooterLink => ({
  text: 'Handelsbetingelser',
  address: path,
  page: ['Handelsbetingelser', '/handelsbetingelser'],
})

const isDefinition = (element: { objType: string } | undefined): element is FooterDefinitionNode =>
  element?.objType === 'FooterDefinition'

export const footerPage = (catalog: ProductCatalog | undefined): Category | undefined =>
  catalog?.getCategories().find(({ name }) => name === 'Footer')

/** The columns that staff have designed, or undefined if there are none. */
export function catalogColumns(page: Category | undefined, isWide: boolean): FooterColumn[] | undefined {
  const element = page?.elements[0]
  if (!isDefinition(element)) return undefined
  const columns = (isWide ? element.desktopColumns : element.mobileColumns) ?? []
  return columns.flatMap((column): FooterColumn[] => {
    if (!Array.isArray(column)) return column.showOpeningHoursColumn ? ['hours'] : []
    return [
      column.flatMap(({ name, link, header }): FooterLink[] => [
        ...(name ? [{ text: name, address: link }] : []),
        ...(header ? [{ text: header, address: link, isHeading: true }] : []),
      ]),
    ]
  })
}
