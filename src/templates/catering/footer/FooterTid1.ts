import { tenantDataProvider } from '@/config/tenants'
import type { FooterColumn } from './columns'

const hypermarkets = 2

/** The demo has no shops of its own, so it shows tenant 2's footer. */
export function columns(): FooterColumn[] {
  const { outsideLinks = {}, imageRootFolder } = tenantDataProvider(hypermarkets).getTenantData()
  return [
    [
      { text: 'Tolvik', picture: `${imageRootFolder}/logo.svg` },
      { text: 'Tolvik Hypermarked har åbent' },
      { text: 'alle dage kl. 7.00 - 22.00' },
    ],
    [
      { text: 'Kundeservice', address: outsideLinks.customerService },
      { text: 'Se kontrolrapport', address: '/shops' },
      { text: 'Find din Tolvik', address: outsideLinks.findShop },
    ],
  ]
}
