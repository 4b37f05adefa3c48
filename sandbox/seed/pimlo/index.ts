/*
 * Assembles the Pimlo seed by handing its dishes, places, pages and limits to the shared catering
 * seed. Each call makes a new options object but passes the same `places` and `departments`, so a
 * change made to those would show in later calls.
 */
import { cateringSeed } from '../catering'
import { limit, onlyOn } from '../catering/rules'
import { departments } from './dishes'
import { fillPages } from './pages'
import { places } from './places'

/** Brunch, receptions and cakes. */
export const pimloSeed = () =>
  cateringSeed({
    tenantId: 3,
    alias: 'pimlo',
    brandName: 'Pimlo',
    phone: '+45 70 00 00 03',
    places,
    departments,
    fillPages,
    // Date patterns read as year-month-day, so '*-12-30,31' means 30 and 31 December in any year.
    // `product` takes a dish slug and `shop` a town, and both must match the dish and place data.
    limits: (product, shop) => ({
      pickup: [
        onlyOn('christmas-lunch', 'Julefrokost', ['*-11-*', '*-12-*'], [product('julefrokost-klassisk')]),
        onlyOn('easter-lunch', 'Påskefrokost', ['*-03-*', '*-04-*'], [product('paaskefrokost')]),
        onlyOn('new-year', 'Nytår', ['*-12-30,31'], [product('nytaarsaften-for-to')]),
      ],
      capacity: [limit('bornholm-summer', 'Folkemødet', ['*-06-*'], 20, [shop('Rønne')])],
    }),
    tenantSettings: { externalLinks: [{ title: 'Pimlo.example', url: 'https://www.pimlo.example' }] },
    terms:
      '<h2>Handelsbetingelser</h2><p>Du køber maden af den Pimlo, som du henter den i. Priserne er med moms.</p>',
  })
