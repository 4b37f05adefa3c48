/*
 * Gives the Danish conditions for the restaurants in Greenland, which have a company of their own
 * and fewer sections than TradingConditionsTid100-da. It borrows titles and unchanged paragraphs
 * from there and writes out what differs. The operator text is not imported, since the
 * introduction names the other company itself.
 */
import type { LegalDocument } from '../legalDocument'
import { greenlandRestaurants } from './restaurants'
import { readFirst, shared } from './TradingConditionsTid100-da'

/**
 * Titles come from shared even where the body is new, so the headings stay the same on both pages.
 * slice(2) skips the paragraphs on charging and on VAT, which are replaced by the two lines above
 * it, the second without a VAT rate. The sections on inspection, membership and points are left
 * out, and so is hasMembershipTerms.
 */
const page: LegalDocument = {
  title: 'Handelsbetingelser',
  intro: ['Betingelserne gælder for køb i [Corvanes webshop](home).', 'De gælder fra den 13. juli 2022.'],
  contents: 'Oversigt',
  sections: [
    {
      title: 'Indledning',
      body: [
        'Betingelserne gælder, når du på hjemmesiden bestiller mad i vores restauranter i Grønland. Hjemmesiden ejes af Corvane Kalaallit Nunaat ApS, CVR-nr. 00000200, Eksempelvej 2, 3900 Nuuk.',
        greenlandRestaurants,
        readFirst,
      ],
    },
    {
      title: shared.ordering.title,
      body: [
        'Du kan bestille døgnet rundt. Når vi har modtaget din bestilling, får du en bekræftelse med dit ordrenummer på e-mail.',
        'Du henter selv maden i restauranten og skal have dit ordrenummer med.',
        'Maden bliver lavet til det aftalte tidspunkt. Henter du den ikke inden for 1 time efter det, kan vi blive nødt til at smide den ud. Du får ikke pengene tilbage.',
      ],
    },
    {
      title: shared.prices.title,
      body: [
        'Beløbet trækkes på dit kort med det samme. Den pris, der står i din ordreoversigt, er den, der gælder.',
        'Alle priser er i danske kroner ({currency}).',
        ...shared.prices.body.slice(2),
      ],
    },
    {
      title: shared.complaints.title,
      body: [
        'Tjek din ordre, når du henter den. Er der noget galt, så skriv til [{email}](email) eller ring på {phone}.',
        'Finder vi ikke en løsning, kan du bruge [Grønlands klageformular for forbrugere](complaintsGreenland). Er du blevet syg af maden, kan du læse [fødevaremyndighedens vejledning](foodComplaints).',
        'Du kan ikke fortryde køb af mad og drikke. De almindelige regler om mangler gælder.',
      ],
    },
    {
      title: shared.privacy.title,
      body: [
        ...shared.privacy.body,
        'Vi bruger først og fremmest dine oplysninger til at levere det, du har bestilt.',
      ],
    },
    { title: 'Lovvalg', body: ['Grønlandsk ret gælder.'] },
    shared.reservations,
  ],
}
export default page
