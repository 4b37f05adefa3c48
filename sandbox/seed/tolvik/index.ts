/*
 * Assembles the complete seed of this tenant by handing its identity, shops, departments, page
 * builder, ordering limits and settings to the shared catering seed. It is exported as a function,
 * so nothing is put together until a caller asks, and each call runs the assembly anew.
 */
import { cateringSeed } from '../catering'
import { limit, onlyOn, closed } from '../catering/rules'
import { departments } from './dishes'
import { fillPages } from './pages'
import { places } from './places'

/** The largest range of the catering brands. */
export const tolvikSeed = () =>
  cateringSeed({
    tenantId: 2,
    alias: 'tolvik',
    brandName: 'Tolvik',
    phone: '+45 70 00 00 02',
    places,
    departments,
    fillPages,
    // Receives two lookups, by dish key and by shop alias, so the rules need no ids. In the date
    // patterns a star stands for any value: "*-12-31" is New Year's Eve of any year and "*-05-*"
    // the whole of May.
    limits(product, shop) {
      // Looked up once, because two pickup rules use the same three menus. Since map also passes
      // the index and the array, a second parameter added to product would silently receive 0, 1
      // and 2.
      const menus = ['nytaarsmenu-tre-retter', 'nytaarsmenu-groen', 'nytaarstorsk'].map(product)
      return {
        pickup: [
          onlyOn('new-year-menus', 'Nytårsmenuer', ['*-12-31'], menus),
          closed('new-year-sold-out', 'Udsolgt', ['*-12-31'], { products: menus, shops: [shop('Lyngby')] }),
          onlyOn(
            'strawberries',
            'Danske jordbær',
            ['*-05-*', '*-06-*', '*-07-*', '*-08-*', '*-12-*'],
            [product('jordbaertaerte')],
          ),
        ],
        capacity: [
          limit('new-years-eve-randers', 'Nytårsaften', ['*-12-31'], 0, [shop('Randers')]),
          limit('confirmations', 'Konfirmationer', ['*-05-*'], 40, [shop('Odense')]),
        ],
      }
    },
    tenantSettings: {
      externalLinks: [
        { title: 'Tolvik.example', url: 'https://www.tolvik.example' },
        { title: 'Tilbudsavis', url: 'https://www.tolvik.example/leaflet' },
      ],
      driveInDelivery: {
        name: 'Drive-in',
        price: 29,
        startTime: '11:00',
        additionalInfo: 'Bliv siddende i bilen, så kommer vi ud med maden.',
      },
    },
    toggles: { driveInEnabled: true },
    terms:
      '<h2>Handelsbetingelser</h2><p>Du køber maden af det Tolvik, som du henter den i. Priserne er med moms.</p>',
  })
