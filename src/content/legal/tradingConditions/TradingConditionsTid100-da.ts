/*
 * Holds the Danish trading conditions for the web site, the app, the membership and the points
 * programme, and is also the source of wording for two sibling pages. Sections that recur stand in
 * shared, and page sets them between its own introduction, choice of law and membership sections.
 * TradingConditionsTid101-da and TradingConditionsTid102-da import from here, so an edit to an
 * exported text also reaches those pages wherever they use it.
 */
import type { LegalDocument, LegalSection } from '../legalDocument'
import { danishRestaurants } from './restaurants'

/**
 * Goes into the middle or the start of longer sentences, so it has no full stop of its own.
 * {companyNumber} has no dollar sign and therefore stays in the text as a marker when a template
 * literal takes this in.
 */
export const operator = 'Corvane Drift A/S, CVR-nr. {companyNumber}, Eksempelvej 1, 1000 København K'
export const readFirst = 'Læs betingelserne, før du handler første gang på [hjemmesiden](home).'

/**
 * With satisfies, the entries are checked as sections but keep their exact shape. A misspelt key
 * is a compile error, and body is known to exist, although a section may lack one, so other pages
 * can spread or slice it without a check. The order inside prices.body matters:
 * TradingConditionsTid101-da drops the first two paragraphs by position and keeps the cards and
 * the gift cards.
 */
export const shared = {
  ordering: {
    title: 'Bestilling og afhentning',
    body: [
      'Du kan bestille døgnet rundt. Når vi har modtaget din bestilling, får du en bekræftelse med dit ordrenummer på e-mail og SMS.',
      'Du henter selv maden i den restaurant, du har valgt, og skal have dit ordrenummer med.',
      'Maden bliver lavet til det aftalte tidspunkt. Henter du den ikke inden for 1 time efter det, kan vi blive nødt til at smide den ud.',
    ],
  },
  prices: {
    title: 'Priser og betaling',
    body: [
      'Beløbet trækkes på dit kort med det samme. Den pris, der står i din ordreoversigt, er den, der gælder.',
      'Alle priser er i danske kroner ({currency}) og inkluderer 25 % moms.',
      'Du kan betale med Dankort, Visa, Mastercard og MobilePay.',
      'Gavekort gælder i alle lande og i alle restauranter undtagen Corvane Feriebyen. De gælder i 3 år fra udstedelsen.',
    ],
  },
  complaints: {
    title: 'Klager, fortrydelse og reklamation',
    body: [
      'Er der noget galt med din ordre, så skriv til [{email}](email) eller ring på {phone}.',
      'Finder vi ikke en løsning, kan du klage til [ankenævnet for hotel, restaurant og turisme](complaintsBoard). Er du blevet syg af maden, kan du læse [fødevaremyndighedens vejledning](foodComplaints).',
      'Du kan ikke fortryde køb af mad og drikke. Købelovens almindelige regler om mangler gælder.',
      'Du kan også klage gennem [EU’s klageportal på nettet](complaintsEu). Skriv [{email}](email), når du bliver bedt om vores e-mailadresse.',
    ],
  },
  inspection: {
    title: 'Kontrolrapporter',
    body: [
      'Fødevaremyndigheden kontrollerer alle vores restauranter og giver dem en smiley. [Se alle kontrolrapporter for Corvane](inspection).',
    ],
  },
  privacy: {
    title: 'Personoplysninger og cookies',
    body: [
      'Vi behandler dine oplysninger efter databeskyttelsesreglerne. Læs mere i vores [persondatapolitik](privacy) og vores [cookiepolitik](cookies).',
    ],
  },
  reservations: {
    title: 'Forbehold',
    body: [
      'Vi tager forbehold for tastefejl, udsolgte varer og force majeure, herunder svigtende leverancer fra vores leverandører.',
    ],
  },
} satisfies Record<string, LegalSection>

/**
 * The introduction names sections 9 and 10 in its text, and nothing computes those numbers. They
 * fit because the membership stands ninth in this array and the points programme tenth, so adding,
 * removing or moving a section before them means changing that sentence too.
 */
const page: LegalDocument = {
  title: 'Handelsbetingelser',
  intro: [
    'Betingelserne gælder for køb på [Corvanes hjemmeside](home), i appen, for medlemskabet ZuzovovOROD og for pointprogrammet CorvanePOINT.',
    'De gælder fra den 9. februar 2023.',
  ],
  contents: 'Oversigt',
  sections: [
    {
      title: 'Indledning',
      body: [
        'Betingelserne gælder, når du bestiller på hjemmesiden eller i appen. For medlemmer af ZuzovovOROD (afsnit 9) og CorvanePOINT (afsnit 10) gælder desuden særlige betingelser.',
        `Restauranterne på listen har deres eget CVR-nummer. Alle andre drives af ${operator}.`,
        danishRestaurants,
        readFirst,
      ],
    },
    shared.ordering,
    shared.prices,
    shared.complaints,
    shared.inspection,
    shared.privacy,
    { title: 'Lovvalg', body: ['Dansk ret gælder, også de danske regler om lovvalg.'] },
    shared.reservations,
    {
      title: 'Betingelser for ZuzovovOROD',
      leadsToMembership: true,
      body: [
        `${operator} (»Corvane«), [{email}](email).`,
        'Corvane tilbyder mod betaling en løbende aftale om rabatter og fordele. Den findes som Premium og Basic, og medlemsbetingelserne gælder for begge.',
      ],
    },
    { title: 'Betingelser for CorvanePOINT', leadsToMembership: true },
  ],
  hasMembershipTerms: true,
}
export default page
