import { HEAT_BOX_DEPOSIT } from '@/domains2/libraries/money'
import type { LegalDocument } from '../legalDocument'

/** Frequent questions about ordering from tenant 2. The demo shows them instead of terms. */
export const orderFaq: LegalDocument = {
  title: '',
  intro: [
    'Her er svar på de fleste spørgsmål om at bestille på {website}. Finder du ikke dit svar, så [skriv til kundeservice](email).',
  ],
  sections: [
    {
      title: 'Ordrebekræftelse:',
      body: [
        'Du får en e-mail med din ordre. Den er først endeligt bekræftet, når dit lokale hypermarked har godkendt den. Butikken svarer inden for 24 timer; bestiller du i weekenden, får du svar senest mandag.',
      ],
    },
    {
      title: 'Ændring og afbestilling:',
      body: [
        'Forbrugeraftaleloven giver normalt ingen fortrydelsesret på mad. Her kan du alligevel ændre eller afbestille indtil 8 dage før afhentningsdagen. Derefter kan intet ændres, og du betaler det fulde beløb.',
        'Kontakt den butik, du har bestilt i. Adresse og telefonnummer står på {website}.',
      ],
    },
    {
      title: 'Afhentning:',
      body: [
        'Bestil senest 6 dage før afhentningsdagen, fredagssmørrebrød dog senest tre dage før.',
        'Hent maden tidligst på den dag og det tidspunkt, der står på kvitteringen eller ordrebekræftelsen, i kundeservice i den butik, du valgte. Hav navn og ordrenummer klar.',
        'En ordre, der ikke er hentet kl. 20.00 på afhentningsdagen, bliver kasseret, og du betaler det fulde beløb.',
      ],
    },
    {
      title: 'Betaling:',
      body: [
        'Du betaler, når du henter maden i din butik: kontant, med mobilen eller med et af disse kort, udstedt i Norden:',
        ['Dankort', 'VISA/Dankort', 'VISA', 'Eurocard/MasterCard', 'Visa Electron'],
      ],
    },
    { title: 'Udsolgt:', body: ['Er en vare udsolgt, får du så vidt muligt en tilsvarende.'] },
    {
      title: 'Hjælp og kontakt:',
      body: [
        'Du kan altid få fat i os:',
        ['Ulvane-gruppen A/S', 'CVR 00000000', 'Eksempelvej 1', '8000 Aarhus C', '{email}', '{phone}'],
        'Er der noget galt med siden, eller har du en idé til den, så [skriv til kundeservice](email).',
      ],
    },
    {
      title: 'Priser:',
      body: [
        'Priserne er normalpriser i danske kroner med moms og afgifter. Vi tager forbehold for tastefejl, prisfejl og ændringer af moms og afgifter.',
      ],
    },
    {
      title: 'Klager:',
      body: [
        'Klag skriftligt: [skriv til kundeservice](email).',
        'Bliver vi ikke enige, kan du gå videre til Center for Klageløsning eller et ankenævn. Læs mere på [forbrugerportalen](consumerPortal).',
        'Bor du i et andet EU-land, kan du især bruge [EU’s platform for onlinetvister](complaintsEu). Opgiv da vores e-mailadresse: [{email}](email).',
      ],
    },
    {
      title: 'Persondata:',
      body: [
        'Det, du skriver, når du køber, behandler vi og eventuelle samarbejdspartnere efter dansk lov. Vi gemmer kun det, ordren kræver: din e-mail og varerne. Alt er fortroligt, bliver aldrig givet videre og gemmes i fem år efter dansk lov.',
        'Du kan skriftligt bede om at se, hvad vi har om dig: Ulvane-gruppen A/S, Eksempelvej 1, 8000 Aarhus C, att. {website}.',
      ],
    },
    {
      title: 'Depositum for termo- og varmekasser:',
      body: [
        `Pakker vi din ordre i termo- eller varmekasser, betaler du ${HEAT_BOX_DEPOSIT} kr. i depositum, når du henter den. Du får dem tilbage, når du afleverer kasserne, senest tre uger efter afhentningsdagen.`,
      ],
    },
  ],
}
