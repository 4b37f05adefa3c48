/*
 * Holds the texts, pictures and link anchors of the catering pages about food, as plain data with
 * one exported constant per page. Constants in the middle carry wording that several pages share;
 * pages spread them into their own sections and then add or replace what differs. The catalog's
 * table of built-in blocks hands every page to the same component, together with the id of the
 * brand that speaks. Nested arrays and objects are shared by reference, so code that changed one
 * in place could alter several pages.
 */
import type { LegalParagraph } from '@/content/legal/legalDocument'
import type { IconName } from '@/ui/icons'
import type { GuideChoice } from './heatingGuides'

export interface OrderingStep {
  icon: IconName
  title: string
  text: string
}

interface Section {
  /** The section's name in links. */
  anchor?: string
  title: string
}

/** The sections of a brand's page about its food, in the order in which they are shown. */
export interface InspirationPage {
  banner: { picture: string; title?: string }
  ordering?: Section & { lead?: string; steps: readonly OrderingStep[]; menuButton?: string }
  /**
   * Besides the banner, this is the one section that a page must have. The choice takes three
   * forms below: empty for Tid2, withInactive for Tid3 and Tid5, and a list of product ids for the
   * wine page.
   */
  guides: Section & { text: readonly string[]; button: string; choice: GuideChoice; isColoured?: boolean }
  shops?: Section & { text: readonly string[] }
  allergens?: Section & { picture: string; text: readonly LegalParagraph[] }
  celebration?: { picture: string; title: string; text: string }
  /** Shows frequent questions and the trading conditions. */
  hasAnswers?: boolean
  places?: Section
  /** Reported to the statistics as a page of information. */
  isCounted?: boolean
}

/**
 * The annotation checks each icon against IconName. pimloOrdering holds this very array, while
 * Tid5 maps it to a new one.
 */
const steps: OrderingStep[] = [
  { icon: 'food', title: 'Vælg maden', text: 'Sammensæt retter og tilbehør, som I bedst kan lide det.' },
  { icon: 'shop', title: 'Vælg butik og tid', text: 'Du bestemmer, hvor og hvornår du henter.' },
  { icon: 'receipt', title: 'Bestil og betal', text: 'Du får en bekræftelse på e-mail.' },
  { icon: 'bag', title: 'Tag maden med hjem', text: 'Varm den, dæk bordet, og nyd selskabet.' },
]

const heating = {
  title: 'Varmevejledninger',
  text: [
    'Maden smager bedst, når du henter den kold og selv varmer den. Det er nemt: følg vejledningen trin for trin. Du kan printe den her på forhånd, og den følger også med maden.',
  ],
}

/**
 * Has no anchor, so a page that wants links to this section adds its own: Tid3 does, the wine page
 * doesn't.
 */
const pimloOrdering = {
  title: 'Sådan bestiller du',
  lead: 'Fire trin, så er der mad til hele selskabet.',
  steps,
}

const pimloShops = {
  title: 'Find din Pimlo',
  text: [
    'Kold udlevering: maden er klar, og du skal kun varme den.',
    'Varm udlevering: maden er varm og klar til at servere.',
  ],
}

const pimloAllergens = {
  title: 'Allergener',
  picture: 'allergener.jpg',
  text: [
    'Spørg personalet i din butik, hvis du eller dine gæster ikke tåler alt. Du finder butikken [her](findShop).',
    'Vi holder råvarerne adskilt, men kan ikke love, at maden er helt fri for allergener.',
  ],
}

const celebration = {
  picture: 'lejlighedskager.jpg',
  title: 'Kager til dagen',
  text: 'Butikkens egen bager laver kagen, som du vil have den.',
}

const seeMenus = 'Se alle vores menuer her'

/** Dishes that are recommended with wine, by the last digits of their ids. */
const wineDishes = ['405', '410', '409', '201', '202', '203', '204'].map(
  (end) => `00000000-0000-0000-0000-${end.padStart(12, '0')}`,
)

export const InspirationTid2: InspirationPage = {
  banner: { picture: 'tolvik-festbord.jpg' },
  guides: { ...heating, anchor: 'Varmevejledninger', button: 'Hent', choice: {} },
  isCounted: true,
}

/**
 * The guides' text must stand after the spread to replace the one from heating; before it, the
 * shared text would win. The slash is part of an anchor, so 'Varmevejledninger/' differs from
 * Tid2's 'Varmevejledninger'.
 */
export const InspirationTid3: InspirationPage = {
  banner: { picture: 'pimlo-information.jpg' },
  ordering: { ...pimloOrdering, anchor: 'Bestille/', menuButton: seeMenus },
  guides: {
    ...heating,
    text: [
      'Bestil maden kold, og varm den efter den enkle vejledning. Den følger med maden og står i bekræftelsen på e-mail.',
    ],
    anchor: 'Varmevejledninger/',
    button: 'Hent',
    choice: { withInactive: true },
  },
  shops: { ...pimloShops, anchor: 'FindPimlo/' },
  allergens: { ...pimloAllergens, anchor: 'Allergener/' },
  celebration,
  hasAnswers: true,
  places: { anchor: 'Lokationer/', title: 'Her kan du bestille' },
  isCounted: true,
}

/**
 * Only the step with the icon 'shop' is copied and given a new text; it keeps its title, and the
 * other three stay the shared objects. If that icon changed in steps, the text about Sundays would
 * no longer be put in.
 */
export const InspirationTid5: InspirationPage = {
  banner: { picture: 'Banner_Info.jpg', title: 'Fra vores køkken til jeres bord' },
  ordering: {
    title: 'Sådan bestiller du',
    steps: steps.map((step) =>
      step.icon === 'shop'
        ? { ...step, text: 'Om søndagen kan du kun hente på Kongens Nytorv og i Aarhus.' }
        : step,
    ),
  },
  guides: {
    title: 'Tilberedning',
    text: [
      'Her er vejledningerne til den menu, du har bestilt.',
      'Er du i tvivl om, hvad du fik, så se på ordrebekræftelsen eller sedlen fra afhentningen.',
      'Rigtig god appetit.',
    ],
    anchor: 'Varmevejledninger/',
    button: 'Hent',
    choice: { withInactive: true },
  },
  allergens: {
    anchor: 'Allergener',
    title: 'Allergener',
    picture: 'Allergener.jpg',
    text: [
      'Spørg personalet, hvis du eller dine gæster ikke tåler alt.',
      'Vi holder råvarerne adskilt, men kan ikke love, at maden er helt fri for allergener.',
    ],
  },
  hasAnswers: true,
  isCounted: true,
}

/**
 * The key in catalogBlocks begins with Tid5, but the speaker there is brand 3, which fits the
 * Pimlo texts used here. wineDishes pads each ending to the twelve digits of an id's last group,
 * so '405' gives 00000000-0000-0000-0000-000000000405.
 */
export const WineSellingTid5: InspirationPage = {
  banner: { picture: 'vin_279.jpg', title: 'GOD MAD. GOD VIN. GODT SELSKAB.' },
  ordering: { ...pimloOrdering, menuButton: seeMenus },
  guides: { ...heating, button: 'Læs', choice: { productIds: wineDishes }, isColoured: true },
  shops: pimloShops,
  allergens: { ...pimloAllergens, anchor: 'Allergener' },
  celebration,
  hasAnswers: true,
}
