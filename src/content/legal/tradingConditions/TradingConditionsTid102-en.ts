/*
 * Gives the English conditions for the page with firstDanishRestaurants, mixing whole sections
 * from TradingConditionsTid100-en with others that keep just the shared title. The points
 * programme has no section here, while the membership has one without a body.
 */
import type { LegalDocument } from '../legalDocument'
import { firstDanishRestaurants } from './restaurants'
import { operator, readFirst, shared } from './TradingConditionsTid100-en'

/**
 * The complaints section has five paragraphs: the request to check the order, the first three from
 * shared, and a sentence on the EU portal that takes the place of the fourth, which slice(0, 3)
 * cuts off. The ordering text is written out, so changes to shared.ordering.body don't show on
 * this page, while changes to prices, inspection and reservations do.
 */
const page: LegalDocument = {
  title: 'Terms of service',
  intro: [
    'These terms apply to purchases in the [Corvane web shop](home).',
    'They apply from 1 October 2014.',
  ],
  contents: 'Contents',
  sections: [
    {
      title: 'Introduction',
      body: [
        'These terms apply when you order on the web site.',
        `The restaurants on this list have registration numbers of their own. All others are run by ${operator}.`,
        firstDanishRestaurants,
        readFirst,
      ],
    },
    {
      title: shared.ordering.title,
      body: [
        'You can order at any hour. When we have received your order, you get a confirmation with your order number by email.',
        'You collect the food yourself from the restaurant that you chose, and bring your order number.',
        'Your food is made for the agreed time. If you do not collect it within 1 hour of that time, we may have to throw it away. You do not get your money back then.',
      ],
    },
    shared.prices,
    {
      title: shared.complaints.title,
      body: [
        'Please check your order when you collect it.',
        ...shared.complaints.body.slice(0, 3),
        'You can also complain through the EU’s online complaint portal. Give [{email}](email) when you are asked for our email address.',
      ],
    },
    shared.inspection,
    {
      title: shared.privacy.title,
      body: [...shared.privacy.body, 'We use your data mainly to deliver what you ordered.'],
    },
    { title: 'Choice of law', body: ['Danish law applies, but not the Danish rules on the choice of law.'] },
    shared.reservations,
    { title: 'Terms of ZuzovovOROD', leadsToMembership: true },
  ],
  hasMembershipTerms: true,
}
export default page
