import { cateringSeed } from '../catering'
import { departments } from './dishes'
import { fillPages } from './pages'
import { places } from './places'

/** The delicatessen of the old department store: few dishes, made with care. */
export const nelvoSeed = () =>
  cateringSeed({
    tenantId: 5,
    alias: 'nelvo',
    brandName: 'Nelvo',
    phone: '+45 70 00 00 05',
    places,
    departments,
    fillPages,
    // Its shops sell different dishes: one is chosen before anything is shown.
    toggles: { hideMenuForGlobalShopSelection: true },
    terms:
      '<h2>Handelsbetingelser</h2><p>Du køber maden af det Nelvo, som du henter den i. Priserne er med moms.</p>',
  })
