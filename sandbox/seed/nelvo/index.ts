/*
 * Hands the brand's shops, dishes, pages and rules to the shared catering seed, which does the
 * building. The rules find products by key and shops by alias, so both must match the data files.
 */
import { cateringSeed } from '../catering'
import { closed, closedWeekdays, limit, onlyOn } from '../catering/rules'
import { departments } from './dishes'
import { fillPages } from './pages'
import { places } from './places'

/** A small, expensive range of dishes. */
export const nelvoSeed = () =>
  cateringSeed({
    tenantId: 5,
    alias: 'nelvo',
    brandName: 'Nelvo',
    phone: '+45 70 00 00 05',
    places,
    departments,
    fillPages,
    // Weekdays count from Monday as 1, so '1,2,3,4,7' leaves Friday and Saturday for shellfish.
    // The four shops without Sunday are those that share the closed week in places.ts. The New
    // Year’s menu is limited to 31 December, and Aarhus is closed for it on that date.
    limits(product, shop) {
      const withoutSunday = ['Østerbro', 'Lyngby', 'Odense', 'Aalborg'].map(shop)
      const newYear = [product('nytaarsmenu-fire-retter')]
      return {
        pickup: [
          closedWeekdays('sundays', 'Søndagslukket', '7', { shops: withoutSunday }),
          closedWeekdays('shellfish', 'Skaldyr fredag og lørdag', '1,2,3,4,7', {
            products: [product('skaldyrsfad')],
          }),
          onlyOn('new-year', 'Nytårsmenu', ['*-12-31'], newYear),
          closed('new-year-sold-out', 'Udsolgt', ['*-12-31'], { products: newYear, shops: [shop('Aarhus')] }),
          onlyOn(
            'roe',
            'Stenbiderrogn',
            ['*-01-*', '*-02-*', '*-03-*', '*-04-*'],
            [product('stenbiderrogn')],
          ),
        ],
        capacity: [limit('new-years-eve', 'Nytårsaften', ['*-12-31'], 400, [shop('Kongens Nytorv')])],
      }
    },
    // Only this brand gives the employee discount in the shop.
    tenantSettings: { employeeDiscount: { active: true, percent: 15 } },
    terms:
      '<h2>Handelsbetingelser</h2><p>Du køber maden af det Nelvo, som du henter den i. Priserne er med moms.</p>',
  })
