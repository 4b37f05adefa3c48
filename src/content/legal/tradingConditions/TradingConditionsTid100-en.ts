/*
 * Holds the English trading conditions for the web site, the app, the membership and the points
 * programme, and lends its wording to other English pages. The exported strings and the sections
 * in shared are defined first, because page reads them as soon as the module loads.
 * TradingConditionsTid101-en and TradingConditionsTid102-en reuse some sections whole and from
 * others take just the title or certain paragraphs, so check both before changing anything
 * exported here.
 */
import type { LegalDocument, LegalSection } from '../legalDocument'
import { danishRestaurants } from './restaurants'

/**
 * Callers add the punctuation: the introduction puts a full stop after it, the membership section
 * a short name in brackets.
 */
export const operator =
  'Corvane Drift A/S, company registration number {companyNumber}, Eksempelvej 1, 1000 Copenhagen K, Denmark'
/**
 * Closes the introduction of each page that imports it, after the restaurants.
 */
export const readFirst =
  'Please read these terms before you buy from [our web site](home) for the first time.'

/**
 * Two pages pick paragraphs by position. TradingConditionsTid101-en takes prices.body from index
 * 2, and TradingConditionsTid102-en takes the first three of complaints.body, so a paragraph
 * inserted near the top would shift what they show without a compile error. Sections used whole
 * are the same objects in several pages, so code that changed one in place would change it for the
 * others as well.
 */
export const shared = {
  ordering: {
    title: 'Ordering and collection',
    body: [
      'You can order at any hour. When we have received your order, you get a confirmation with your order number by email and text message.',
      'You collect the food yourself from the restaurant that you chose, and bring your order number.',
      'Your food is made for the agreed time. If you do not collect it within 1 hour of that time, we may have to throw it away.',
    ],
  },
  prices: {
    title: 'Prices and payment',
    body: [
      'Your card is charged at once. The price in your order summary is the price that applies.',
      'All prices are in Danish kroner ({currency}) and include 25% VAT.',
      'You can pay with Dankort, Visa, Mastercard and MobilePay.',
      'Gift cards are valid in all countries and in all restaurants but Corvane Feriebyen, for 3 years from the day of issue.',
    ],
  },
  complaints: {
    title: 'Complaints, withdrawal and faulty goods',
    body: [
      'If something is wrong with your order, write to [{email}](email) or call {phone}.',
      'If we cannot find a solution, you can complain to the [complaints board for hotels, restaurants and tourism](complaintsBoard). If the food has made you ill, read the [food authority’s guide](foodComplaints).',
      'You cannot withdraw from a purchase of food and drink. The general rules on faulty goods apply.',
      'You can also complain through the [EU’s online complaint portal](complaintsEu). Give [{email}](email) when you are asked for our email address.',
    ],
  },
  inspection: {
    title: 'Food inspection reports',
    body: [
      'The food authority inspects all our restaurants and gives them a smiley. [See all reports on Corvane](inspection).',
    ],
  },
  privacy: {
    title: 'Personal data and cookies',
    body: [
      'We handle your data under the data-protection rules. Read more in our [privacy policy](privacy) and our [cookie policy](cookies).',
    ],
  },
  reservations: {
    title: 'Reservations',
    body: [
      'We are not liable for typing errors, sold-out goods and force majeure, including deliveries that our suppliers fail to make.',
    ],
  },
} satisfies Record<string, LegalSection>

/**
 * The restaurants are a single entry in the body and must follow the sentence that speaks of "this
 * list". Sections 9 and 10 in the text above it are positions in this array. The last section has
 * a title and a flag but no body, so code that reads sections has to allow for a missing body.
 */
const page: LegalDocument = {
  title: 'Terms of service',
  intro: [
    'These terms apply to purchases on the Corvane web site, in the app, to the ZuzovovOROD membership and to the CorvanePOINT points programme.',
    'They apply from 9 February 2023.',
  ],
  contents: 'Contents',
  sections: [
    {
      title: 'Introduction',
      body: [
        'These terms apply when you order on the web site or in the app. Special terms apply as well to members of ZuzovovOROD (section 9) and CorvanePOINT (section 10).',
        `The restaurants on this list have registration numbers of their own. All others are run by ${operator}.`,
        danishRestaurants,
        readFirst,
      ],
    },
    shared.ordering,
    shared.prices,
    shared.complaints,
    shared.inspection,
    shared.privacy,
    { title: 'Choice of law', body: ['Danish law applies, including the Danish rules on conflicts of law.'] },
    shared.reservations,
    {
      title: 'Terms of ZuzovovOROD',
      leadsToMembership: true,
      body: [
        `${operator} (“Corvane”), [{email}](email).`,
        'Corvane offers, against payment, a subscription to discounts and benefits. It comes as Premium and as Basic, and the membership terms apply to both.',
      ],
    },
    { title: 'Terms of CorvanePOINT', leadsToMembership: true },
  ],
  hasMembershipTerms: true,
}
export default page
