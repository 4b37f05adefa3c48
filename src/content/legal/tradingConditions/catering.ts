/*
 * Composes the Danish trading conditions and privacy notice of a catering brand from fixed wording
 * and a small record of brand texts. cateringTerms is the way in: it picks the record by tenant
 * id, and documentOf passes it to the section builders, whose arrays are joined in reading order.
 * The builders only read the record and keep no state. Brand texts are set into Danish sentences,
 * so each has to fit its place in grammar and punctuation.
 */
import type { CateringTenantId } from '@/config/tenants/records'
import { HEAT_BOX_DEPOSIT } from '@/domains2/libraries/money'
import type { LegalDocument, LegalSection } from '../legalDocument'
import { orderFaq } from './orderFaq'

/** What differs between the conditions of the catering brands. */
interface Brand {
  title: string
  /**
   * Comes before all other sections; without it the document starts with "Generelt".
   */
  intro?: LegalSection
  /** How soon the shop confirms an order. */
  reply: string
  /** Until when an order can be changed or cancelled. */
  limit: string
  /**
   * Ends the paragraphs on cancelling and on changing an order, so it has to be a full sentence
   * with its own full stop.
   */
  shop: string
  /**
   * Continues "Har du spørgsmål, så" and gets its full stop from there, so it must not end with
   * one.
   */
  questions: string
  /**
   * Without it the document has neither the pick-up rules nor the deposit for heat boxes.
   */
  collecting?: LegalSection[]
  /**
   * Without it the section "Betaling" remains, with its title and an empty body.
   */
  prices?: readonly string[]
  /**
   * Added right after a full stop with nothing between, so the text has to bring its own leading
   * space.
   */
  cardSite?: string
  complainTo: string
  responsible: string
  /**
   * Goes in as one list below "Vi bruger dem til:", so each item has to complete that phrase.
   */
  purposes: readonly string[]
  data: readonly string[]
  source: string
  rights: string
}

/**
 * The limit stands in two sections, so cancelling and changing share one deadline. For tenant 2 it
 * reads "Du kan afbestille indtil seks dage før afhentningsdagen." The asterisk in the list
 * belongs to the paragraph below it, so keep or remove the two together.
 */
const ordering = ({ reply, limit, shop, questions }: Brand): LegalSection[] => [
  {
    title: 'Generelt',
    body: [
      'Når du bruger siden eller bestiller her, accepterer du disse betingelser. Vi kan ændre dem uden varsel; de betingelser, du ser og accepterer, når du bestiller, gælder for din ordre.',
      `Har du spørgsmål, så ${questions}.`,
    ],
  },
  {
    title: 'Når du har bestilt',
    body: [
      `Du får en e-mail om din ordre med det samme. Ordren er først endeligt bekræftet, når din lokale butik har godkendt den. ${reply}`,
      'Se efter, at alt er rigtigt: tastefejl er dit ansvar. Du skal være fyldt 18 år for at bestille.',
    ],
  },
  {
    title: 'Fortrydelsesret',
    body: [
      'Forbrugerloven giver ikke fortrydelsesret på mad. Det samme gælder:',
      [
        'varer, der hurtigt bliver dårlige',
        'varer, der er lavet til dig',
        'varer, hvis forsegling er brudt',
        'planter og blomster*',
      ],
      '* Planter, der er gået ud, når du henter dem, bytter vi.',
      `Du kan afbestille indtil ${limit}. Derefter betaler du det fulde beløb. ${shop}`,
    ],
  },
  { title: 'Ændringer i ordren', body: [`Du kan ændre din ordre indtil ${limit}. ${shop}`] },
]

/**
 * The days are fixed text for all brands, whatever their limit. With pick-up on the 20th, the card
 * is charged on the 14th; if that fails, links follow on the 15th and the 18th, and an order still
 * unpaid on the 19th is paid when it is collected. Without the default for cardSite, the template
 * would print "undefined" for brands that have none.
 */
const paying = ({ prices, cardSite = '' }: Brand): LegalSection[] => [
  { title: 'Betaling', body: prices ?? [] },
  { title: 'Betalingsmidler', body: ['Du kan betale med mobilen og med betalingskort udstedt i Norden.'] },
  {
    title: 'Betaling med kort eller mobil',
    body: [
      'Vi trækker beløbet 6 dage før afhentning. Lykkes det ikke, får du et betalingslink på e-mail 5 dage og igen 2 dage før afhentningsdagen. Er ordren ikke betalt dagen før, betaler du, når du henter den. Vi laver maden under alle omstændigheder.',
      'Kortudstederens betingelser gælder også. Har du spørgsmål, så [skriv til kundeservice](email).',
    ],
  },
  {
    title: 'Sikkerhed',
    body: [
      `Kun betalingsudbyderen behandler og kan læse dine betalingsoplysninger. Du kan gemme dit kort hos udbyderen og slette det igen i betalingsvinduet.${cardSite}`,
    ],
  },
]

const complaining = ({ complainTo }: Brand): LegalSection[] => [
  { title: 'Udsolgt', body: ['Mangler en vare, får du en tilsvarende.'] },
  {
    title: 'Klager',
    body: [
      `Kontakt først butikken, der lavede maden. ${complainTo}`,
      'Bliver vi ikke enige, kan du klage til Center for Klageløsning gennem [klageportalen](consumerPortal). Bor du i et andet EU-land, kan du bruge [EU’s platform for onlinetvister](complaintsEu). Opgiv da vores adresse: {email}.',
    ],
  },
]

const right = (title: string, text: string): LegalSection => ({ title, body: [text] })

/**
 * Five brand texts go in here: responsible, purposes, data, source and rights. The rest, such as
 * the contact details and storage times, is the same for all brands. The two storage times start
 * at different points: 72 months run from the purchase, 60 days from the pick-up. Under
 * "Retsgrundlag" the double brackets are needed, as the outer array is the body and the inner one
 * a single list in it.
 */
const personalData = (brand: Brand): LegalSection[] => [
  { title: 'Hvem har ansvaret for dine oplysninger?', body: [brand.responsible] },
  {
    title: 'Kontakt',
    body: [
      'Ulvane-gruppen A/S, CVR 00000000',
      'Eksempelvej 1, 8000 Aarhus C',
      '[Portal for persondata](privacyHelp) eller [e-mail om persondata](privacyEmail)',
      'Telefon {phone}',
    ],
  },
  { title: 'Det bruger vi dine oplysninger til', body: ['Vi bruger dem til:', brand.purposes] },
  {
    title: 'Retsgrundlag',
    body: [
      [
        'aftalen med dig (databeskyttelsesforordningen, artikel 6, stk. 1, litra b)',
        'vores pligter efter loven (artikel 6, stk. 1, litra c)',
        'vores berettigede interesser (artikel 6, stk. 1, litra f)',
      ],
    ],
  },
  { title: 'De oplysninger har vi', body: ['Vi behandler:', brand.data] },
  {
    title: 'Hvem får dem?',
    body: [
      'Vi giver dem kun videre til:',
      ['databehandlere i gruppen', 'dem, der driver vores servere', 'leverandører', 'rådgivere'],
    ],
  },
  {
    title: 'Uden for EU og EØS',
    body: [
      'To leverandører af it-support kan som databehandlere få adgang til oplysninger:',
      [
        'Leverandør A i Indien, på EU-Kommissionens standardkontrakt',
        'Leverandør B i USA, på EU-Kommissionens standardkontrakt',
      ],
    ],
  },
  { title: 'Hvor kommer de fra?', body: [brand.source] },
  {
    title: 'Så længe gemmer vi dem',
    body: [
      'Oplysninger om ordre og betaling gemmer vi i 72 måneder fra købet af hensyn til bogføringen. Alle andre, også bestillingssedler på papir, sletter vi 60 dage efter afhentning.',
    ],
  },
  { title: 'Profilering', body: ['Vi laver ingen profiler af dig.'] },
  { title: 'Cookies', body: ['[Læs om vores cookies](cookiePage)'] },
  { title: 'Dine rettigheder', body: [brand.rights] },
  right('Indsigt', 'Du kan få at vide, hvad vi har om dig.'),
  right('Berigtigelse', 'Du kan få rettet det, der er forkert.'),
  right('Sletning', 'Du kan få oplysninger slettet, medmindre vi har pligt til at gemme dem.'),
  right('Begrænsning', 'Du kan begrænse vores brug af dem. Så kan du måske ikke længere bruge webshoppen.'),
  right('Indsigelse', 'Du kan gøre indsigelse mod vores brug af dem.'),
  right(
    'Dataportabilitet',
    'Du kan få dine oplysninger med dig. Læs vejledningen hos [Datatilsynet](dataProtection).',
  ),
  right('Klage til Datatilsynet', 'Du kan klage til [Datatilsynet](dataProtection).'),
]

/**
 * The four builders give 4, 4, 2 and 19 sections, 29 in all. Tenants 2 and 3 add two on pick-up
 * and deposit and reach 31; tenant 5 adds its introduction and reaches 30. An absent optional part
 * adds nothing, not even an empty section.
 */
const documentOf = (brand: Brand): LegalDocument => ({
  title: brand.title,
  sections: [
    ...(brand.intro ? [brand.intro] : []),
    ...ordering(brand),
    ...(brand.collecting ?? []),
    ...paying(brand),
    ...complaining(brand),
    ...personalData(brand),
  ],
})

/**
 * The deadline follows "ikke er hentet" directly, so it brings its own preposition or time, as in
 * "kl. 18.00 på afhentningsdagen". The deposit is read from HEAT_BOX_DEPOSIT, so the amount in the
 * text follows that constant.
 */
const collecting = (deadline: string): LegalSection[] => [
  {
    title: 'Afhentning',
    body: [
      'Hent maden tidligst på den dag og det tidspunkt, der står på kvitteringen, i den butik, du valgte. Gå til kundeservice, og sig dit navn og ordrenummer.',
      `En ordre, der ikke er hentet ${deadline}, bliver kasseret, og du betaler for den.`,
    ],
  },
  {
    title: 'Depositum for termo- og varmekasser',
    body: [
      `Depositum er ${HEAT_BOX_DEPOSIT} kr. pr. ordre. Du får det tilbage, når du afleverer kasserne rene og hele i kundeservice og viser følgesedlen, senest tre uger efter afhentningsdagen.`,
    ],
  },
]

/**
 * Texts that tenants 2 and 3 have in common. It isn't a full Brand, as title, reply and limit are
 * missing; the compiler checks that once it is spread into brands. An edit here changes both
 * documents, while tenant 5 has its own wording for all of these keys.
 */
const shopAndWeb = {
  shop: 'Kontakt butikken, som du finder [her](findShop).',
  questions: 'se [vores side](website), eller [skriv til os](email)',
  complainTo: 'Du kan også klage skriftligt: [skriv til os](email).',
  responsible: 'Ulvane-gruppen er dataansvarlig for oplysninger på [vores side](website).',
  purposes: [
    'at lave og udlevere din ordre',
    'at tage imod betaling',
    'at svare dig',
    'at behandle bestillingssedler på papir',
    'at overholde loven',
  ],
  data: ['navn', 'e-mail og telefon', 'ordren', 'betalingen'],
  source: 'Fra dig: fra webshoppen eller fra bestillingssedler i butikken.',
  rights: 'Brug [portalen](privacyHelp), ring til os, eller spørg i den butik, hvor du bestilte.',
}
const prices = [
  'Priserne er normalpriser i danske kroner med moms og afgifter. Vi tager forbehold for tastefejl og for ændringer af moms og afgifter.',
]
/**
 * Matches the day on which paying() says the card is charged. That day is written out there, so a
 * new value here doesn't move it.
 */
const sixDays = 'seks dage før afhentningsdagen'

/**
 * The Record type demands an entry for each CateringTenantId, so a new id doesn't compile until
 * its texts are here. The spread comes first, so a key written below it would win over the common
 * text. collecting() runs while this object is built, which is why it and the constants above must
 * be defined earlier in the module.
 */
const brands: Readonly<Record<CateringTenantId, Brand>> = {
  2: {
    ...shopAndWeb,
    title: 'Handelsbetingelser for TolvikToGo',
    reply: 'Det sker inden for én arbejdsdag.',
    limit: sixDays,
    collecting: collecting('på afhentningsdagen'),
    prices,
  },
  3: {
    ...shopAndWeb,
    title: 'Handelsbetingelser',
    reply: 'Det sker inden for én arbejdsdag.',
    limit: sixDays,
    collecting: collecting('kl. 18.00 på afhentningsdagen'),
  },
  5: {
    title: 'Handelsbetingelser',
    intro: {
      title: 'Spørgsmål?',
      body: [
        'Du finder svar på de fleste spørgsmål på siden. Ellers [skriv til os](customerService).',
        'Her er betingelserne for at handle hos os:',
      ],
    },
    reply: 'Det sker inden for 24 timer. Bestiller du om lørdagen, får du svar senest mandag.',
    limit: 'to til fire dage før afhentningsdagen, alt efter retten',
    shop: 'Kontakt det stormagasin, du valgte; du finder det [her](website).',
    questions: '[skriv til os](customerService)',
    prices,
    cardSite: ' Læs mere på [vores side](website).',
    complainTo:
      'Du kan også klage skriftligt: brug [formularen](customerService), eller [send en e-mail](email).',
    responsible: 'Ulvane-gruppen er dataansvarlig.',
    purposes: [
      'at lave og udlevere din ordre',
      'at tage imod betaling',
      'at svare dig',
      'at overholde loven',
    ],
    data: ['navn, adresse, e-mail og telefon', 'ordren', 'betalingen'],
    source: 'Fra dig, når du bruger webshoppen.',
    rights: 'Brug [portalen](privacyHelp).',
  },
}

export const DEMO_ID = 1

/** The trading conditions of a catering brand with its privacy notice, or undefined for other tenants. */
export const cateringTerms = (tenantId: number): LegalDocument | undefined => {
  // Id 1 has no entry in brands and would get undefined from the lookup below, so it is handled
  // first. Each call returns the same orderFaq object, whereas documentOf makes a new document.
  if (tenantId === DEMO_ID) return orderFaq
  // Without the test, an id such as 4 would pass undefined to documentOf, which would throw on
  // brand.title. The compiler doesn't narrow a number by in, hence the cast, which holds because
  // the test has just succeeded.
  return tenantId in brands ? documentOf(brands[tenantId as CateringTenantId]) : undefined
}
