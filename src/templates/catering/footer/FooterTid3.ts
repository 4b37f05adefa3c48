/*
 * Returns two columns of links followed by the opening hours, in the same order for any screen
 * width.
 */
import appconfig from '@/config/appconfig'
import { cookies, tradingConditions, type FooterColumn } from './columns'

/** Pimlo's footer, used if staff haven't designed one. */
export function columns(): FooterColumn[] {
  // Without outsideLinks the default keeps the reads below from throwing; those entries then have
  // no address and count as plain text.
  const { outsideLinks = {} } = appconfig.tenantConfig
  return [
    [
      { text: 'Kundeservice', address: outsideLinks.customerService },
      { text: 'Find din Pimlo', address: outsideLinks.findShop },
      { text: 'Privatlivspolitik', address: outsideLinks.privacyPolicy },
      ...cookies('/cookies'),
    ],
    [
      tradingConditions('/handelsbetingelser'),
      {
        text: 'Info om allergener',
        address: '/category/20?section=Allergener',
        page: ['Allergener', '/category/20'],
      },
      { text: 'Se informationer om din lokale Pimlo', address: outsideLinks.shopPages },
    ],
    'hours',
  ]
}
