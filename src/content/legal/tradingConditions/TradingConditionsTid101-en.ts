/*
 * Gives the English conditions for the restaurants in Greenland, built from parts of
 * TradingConditionsTid100-en and from text of its own. Where a body is written out here, an edit
 * to shared doesn't reach it; the titles, the reservations and the spread paragraphs do follow.
 */
import type { LegalDocument } from '../legalDocument'
import { greenlandRestaurants } from './restaurants'
import { readFirst, shared } from './TradingConditionsTid100-en'

/**
 * The prices section ends up with four paragraphs: two written here, then the cards and the gift
 * cards, which slice(2) takes from the four in shared. Spreading copies the entries into a new
 * array, so the sentence added under privacy doesn't end up on the other pages.
 */
const page: LegalDocument = {
  title: 'Terms of service',
  intro: ['These terms apply to purchases in the [Corvane web shop](home).', 'They apply from 13 July 2022.'],
  contents: 'Contents',
  sections: [
    {
      title: 'Introduction',
      body: [
        'These terms apply when you order food from our restaurants in Greenland on the web site. It belongs to Corvane Kalaallit Nunaat ApS, company registration number 00000200, Eksempelvej 2, 3900 Nuuk.',
        greenlandRestaurants,
        readFirst,
      ],
    },
    {
      title: shared.ordering.title,
      body: [
        'You can order at any hour. When we have received your order, you get a confirmation with your order number by email.',
        'You collect the food yourself from the restaurant, and bring your order number.',
        'Your food is made for the agreed time. If you do not collect it within 1 hour of that time, we may have to throw it away. You do not get your money back then.',
      ],
    },
    {
      title: shared.prices.title,
      body: [
        'Your card is charged at once. The price in your order summary is the price that applies.',
        'All prices are in Danish kroner ({currency}).',
        ...shared.prices.body.slice(2),
      ],
    },
    {
      title: shared.complaints.title,
      body: [
        'Please check your order when you collect it. If something is wrong, write to [{email}](email) or call {phone}.',
        'If we cannot find a solution, you can use [Greenland’s complaint form for consumers](complaintsGreenland). If the food has made you ill, read the [food authority’s guide](foodComplaints).',
        'You cannot withdraw from a purchase of food and drink. The general rules on faulty goods apply.',
      ],
    },
    {
      title: shared.privacy.title,
      body: [...shared.privacy.body, 'We use your data mainly to deliver what you ordered.'],
    },
    { title: 'Choice of law', body: ['The law of Greenland applies.'] },
    shared.reservations,
  ],
}
/**
 * TradingConditionsTid103-en passes on this same default export, so a change to this page shows
 * there too.
 */
export default page
