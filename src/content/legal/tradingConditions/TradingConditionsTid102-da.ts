/*
 * Gives Danish conditions that use the shared sections of TradingConditionsTid100-da whole and in
 * the same order. Its own parts are the introduction, with another set of restaurants, the choice
 * of law, which here leaves out the Danish conflict rules, and a membership section without a
 * body.
 */
import type { LegalDocument } from '../legalDocument'
import { firstDanishRestaurants } from './restaurants'
import { operator, readFirst, shared } from './TradingConditionsTid100-da'

const page: LegalDocument = {
  title: 'Handelsbetingelser',
  intro: ['Betingelserne gælder for køb i [Corvanes webshop](home).', 'De gælder fra den 1. oktober 2014.'],
  contents: 'Oversigt',
  sections: [
    {
      title: 'Indledning',
      body: [
        'Betingelserne gælder, når du bestiller på hjemmesiden.',
        `Restauranterne på listen har deres eget CVR-nummer. Alle andre drives af ${operator}.`,
        firstDanishRestaurants,
        readFirst,
      ],
    },
    shared.ordering,
    shared.prices,
    shared.complaints,
    shared.inspection,
    shared.privacy,
    { title: 'Lovvalg', body: ['Dansk ret gælder, dog ikke de danske regler om lovvalg.'] },
    shared.reservations,
    { title: 'Betingelser for ZuzovovOROD', leadsToMembership: true },
  ],
  hasMembershipTerms: true,
}
export default page
