import { cateringSeed } from '../catering'
import { departments } from './dishes'
import { fillPages } from './pages'
import { places } from './places'

/** The supermarket next door: brunch, receptions and cakes for a host who wants to see the guests. */
export const pimloSeed = () =>
  cateringSeed({
    tenantId: 3,
    alias: 'pimlo',
    brandName: 'Pimlo',
    phone: '+45 70 00 00 03',
    places,
    departments,
    fillPages,
    terms:
      '<h2>Handelsbetingelser</h2><p>Du køber maden af den Pimlo, som du henter den i. Priserne er med moms.</p>',
  })
