import { cateringSeed } from '../catering'
import { departments } from './dishes'
import { fillPages } from './pages'
import { places } from './places'

/** The hypermarket's kitchen: generous food for whoever is coming. */
export const tolvikSeed = () =>
  cateringSeed({
    tenantId: 2,
    alias: 'tolvik',
    brandName: 'Tolvik',
    phone: '+45 70 00 00 02',
    places,
    departments,
    fillPages,
    terms:
      '<h2>Handelsbetingelser</h2><p>Du køber maden af det Tolvik, som du henter den i. Priserne er med moms.</p>',
  })
