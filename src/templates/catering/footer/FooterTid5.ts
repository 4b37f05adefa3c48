/*
 * Returns two columns that begin with a heading, followed by the opening hours, in the same order
 * for any screen width.
 */
import appconfig from '@/config/appconfig'
import { cookies, tradingConditions, type FooterColumn } from './columns'

/** Nelvo's footer, used if staff haven't designed one. */
export function columns(): FooterColumn[] {
  // The empty default lets a tenant without outsideLinks still get its columns, with those entries
  // as plain text.
  const { outsideLinks = {} } = appconfig.tenantConfig
  // The allergens' address carries a query that picks the section, while the path for the
  // statistics leaves it out.
  return [
    [
      { text: 'Kundeservice', address: outsideLinks.customerService, isHeading: true },
      { text: 'Find din Ulvane', address: outsideLinks.findShop },
      { text: 'Reklamationspolitik', address: outsideLinks.complaints },
      { text: 'Privatlivspolitik', address: outsideLinks.privacyPolicy },
      ...cookies('/cookies'),
    ],
    [
      { text: 'Information', isHeading: true },
      { text: 'Følg os på facebook', address: outsideLinks.facebook },
      tradingConditions('/handelsbetingelser/'),
      {
        text: 'Allergener',
        address: '/category/25?section=Allergener',
        page: ['Allergener', '/category/25/'],
      },
      { text: 'Smiley rapport', address: outsideLinks.inspectionReports },
    ],
    'hours',
  ]
}
