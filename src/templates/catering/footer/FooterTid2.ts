/*
 * Builds two columns of links from the tenant's outside addresses and the application's own paths,
 * and places the opening hours beside them according to the width of the screen.
 */
import appconfig from '@/config/appconfig'
import type { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import { cookies, tradingConditions, type FooterColumn } from './columns'

/** Tolvik's footer, used if staff haven't designed one. */
export function columns(catalog: ProductCatalog | undefined, isWide: boolean): FooterColumn[] {
  const { outsideLinks = {} } = appconfig.tenantConfig
  const information = catalog?.getCategories().find(({ objType }) => objType === 'Info')
  // An Info page with extId 12 gives /category/12. Without a catalog, or without such a page in
  // it, the path falls back to /category/70.
  const heatingGuides = `/category/${information?.extId ?? 70}`
  const links: FooterColumn[] = [
    [
      { text: 'Kundeservice', address: outsideLinks.customerService },
      { text: 'Find din Tolvik', address: outsideLinks.findShop },
      { text: 'Privatlivspolitik', address: outsideLinks.privacyPolicy },
      tradingConditions('/handelsbetingelser/'),
      ...cookies('/cookies/'),
    ],
    [
      { text: 'Afhentning via TolvikToGo', address: outsideLinks.pickupHelp },
      { text: 'Info om allergener', address: outsideLinks.allergens, opensInPlace: true },
      { text: 'Varmevejledninger', address: heatingGuides, page: ['Varmevejledninger', `${heatingGuides}/`] },
      { text: 'Se kontrolrapport', address: '/shops', page: ['Se kontrolrapport', '/shops'] },
      { text: 'Om os', address: '/category/70' },
    ],
  ]
  // The hours come last on a wide screen but first on a narrow one, where footer.test.ts expects
  // them at index 0.
  return isWide ? [...links, 'hours'] : ['hours', ...links]
}
