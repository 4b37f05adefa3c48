/*
 * Fills a catalogue with Pimlo's pages and returns nothing; the result is what has been added to
 * the catalogue. `fillPages` runs one function each for the front page, the food pages and the
 * information pages, and all three pass page ids, titles, settings and then the elements in order.
 * References are plain strings and numbers: dishes by slug, pages by alias in a path or by id. A
 * changed slug, alias or id therefore has to be carried through by hand.
 */
import type { CateringCatalog } from '../catering/builder'
import {
  faq,
  footer,
  grid,
  header,
  infoSection,
  note,
  own,
  picture,
  promoMenu,
  textBlock,
} from '../catering/elements'

/**
 * `as const` keeps the type as this exact literal, where it would otherwise widen to `string`. It
 * is spread into pages 24 and 25, the two listed in the drop-down menu.
 */
const inMenu = { objType: 'DropDownMenuElement' } as const

/**
 * The front page has `isHomeCategory` in place of an alias. Its tiles link to aliases that `food`
 * sets later; the links are only strings, so they can be written before those pages exist.
 */
function home(catalog: CateringCatalog) {
  catalog.page(
    1,
    'Forside|Home',
    {
      isHomeCategory: true,
      metaDescription:
        'Brunch, reception og kager fra din Pimlo. Bestil i dag, og hent det, når du skal være vært.',
    },
    grid(
      'T2a',
      picture('vaertens-bord', {
        name: 'En god vært har tid til gæsterne',
        text: 'Bestil brunch, reception og kager. Hent det hele i din Pimlo.',
        to: '/reception/',
      }),
      picture('kagebord', { name: 'Kager med navn på', to: '/festkager/', place: 'below' }),
    ),
    infoSection('Hvad skal I fejre?', 'Vi har tænkt på det meste.', [
      { image: 'foedselsdagsbord', title: 'Fødselsdag', to: '/boerneparty/', centred: true },
      { image: 'barnedaab', title: 'Barnedåb', to: '/brunch/', centred: true },
      { image: 'reception-bord', title: 'Reception', to: '/reception/', centred: true },
      { image: 'sommeraften', title: 'Bare fredag', to: '/aftensmad/', centred: true },
    ]),
    own('Tid3/InspirationStrip'),
    header('Til weekenden|For the weekend', { text: 'Bestil torsdag, hent lørdag.' }),
    grid(
      'T6c',
      'weekendbrunch',
      'tapasbraet',
      'macarons',
      'byg-selv-tacos',
      'croissanter-og-syltetoej',
      'cremant-rose',
    ),
    promoMenu(
      'julebord',
      '/hoejtider/',
      {
        img: 'julefrokost-klassisk',
        title: 'Julefrokosten er tænkt ud',
        description: 'Sild, steg, medister og ris à l’amande. I skal kun finde nissehuerne.',
      },
      { img: 'ris-a-la-mande', title: 'Med én hel mandel', description: 'Mandelgaven finder I selv på.' },
    ),
    own('Tid3/LeafletSection', {
      title: '<h2>Ugens avis</h2>',
      description: '<p>Tilbud på mad, vin og kager i din Pimlo.</p>',
      imageUrl1: 'avis-forside.jpg',
      imageLink1: 'https://www.pimlo.example/leaflet',
      buttonLink: 'https://www.pimlo.example/leaflet.pdf',
    }),
    own('Tid3/MobileAppSection', { title: 'Pimlo i lommen' }),
  )
}

/**
 * Menu positions are shared out across this function: pages take 1, 2, 3, 5 and 6, and the
 * drop-down menu at the end takes 4.
 */
function food(catalog: CateringCatalog) {
  catalog.page(
    21,
    'Brunch|Brunch',
    {
      alias: 'brunch',
      menuPosition: 1,
      metaDescription: 'Brunch til fire eller fyrre. Hent den i din Pimlo.',
    },
    header('Brunch, der tager hele formiddagen|Brunch that takes all morning', {
      image: 'brunchbord',
      text: ['Det kolde er klar til bordet.', 'Det varme skal i ovnen, mens kaffen løber igennem.'],
    }),
    grid(
      'T6b',
      'weekendbrunch',
      'bagelbuffet',
      'groen-brunch',
      'skyrbar',
      'pandekagetaarn',
      'croissanter-og-syltetoej',
    ),
  )
  // The answer about six and nine kinds covers the same ground as the questions on the dish
  // itself, so keep the two in step.
  catalog.page(
    22,
    'Reception|Receptions',
    {
      alias: 'reception',
      menuPosition: 2,
      metaDescription: 'Små bidder til skålen: canapeer, tapas og små burgere.',
    },
    header('Små bidder til store dage|Small bites for great days'),
    grid('T3a', 'seks-slags-til-glasset', 'sliders', 'mini-smoerrebroed'),
    grid('T3b', 'snacks-til-bobler', 'gazpacho', 'tapasbraet'),
    faq(
      [
        'Kan I levere?',
        'Nej, du henter maden i den Pimlo, som du vælger. Der er plads til kasserne i en almindelig bil.',
      ],
      ['Hvor meget skal vi bestille?', 'Seks slags rækker til to timer, ni slags til en hel aften.'],
    ),
  )
  // A grid can mix dish slugs with built elements: here six slugs come first, then a picture that
  // leads to the wine page.
  catalog.page(
    23,
    'Aftensmad|Dinner',
    { alias: 'aftensmad', menuPosition: 3 },
    header('Når I er mange en tirsdag|When there are many of you on a Tuesday'),
    grid(
      'T7a',
      'byg-selv-tacos',
      'simregryde-med-kylling',
      'boeuf-bourguignon',
      'vegetarisk-moussaka',
      'stor-groen-salat',
      'paella-til-bordet',
      picture('vin-og-ost', {
        name: 'Og et glas til',
        text: 'Vi har valgt vinen.',
        to: '/vin/',
        place: 'below',
      }),
    ),
  )
  // This page and the next have no `menuPosition`, because the menu that holds them has the
  // position instead.
  catalog.page(
    24,
    'Festkager|Celebration cakes',
    { ...inMenu, alias: 'festkager', metaDescription: 'Bryllupskager, macarons og små kager til kaffen.' },
    header('Kager med navn på|Cakes with a name on', { text: 'Vores bagere skriver pænt.' }),
    grid('T5a', 'bryllupskage', 'hindbaerdroem', 'gulerodskage', 'chokoladelagkage', 'petit-fours'),
    grid('T2a', 'macarons', 'citronfromage-i-glas'),
    textBlock('<p>Har I en idé til en kage? <b>Tal med bageren</b> i jeres Pimlo.</p>', {
      colour: '#f3dfe4',
    }),
  )
  // The alias spells ø as oe, and the birthday tile on the front page links to that spelling, so
  // the title can change without touching the link.
  catalog.page(
    25,
    'Børneparty|Children’s parties',
    { ...inMenu, alias: 'boerneparty' },
    header('Mad i børnehøjde|Food at children’s height'),
    grid('T5b', 'kagemand', 'mini-pizzaer', 'frugtspyd', 'cupcakes', 'poelsehorn'),
  )
  // The help block links to the alias of page 20, which `information` adds after this function has
  // run.
  catalog.page(
    26,
    'Vin og bobler|Wine and bubbles',
    { alias: 'vin', menuPosition: 5 },
    header('Vin, som passer til maden|Wine that suits the food'),
    grid(
      'T3d',
      'cremant-rose',
      'hvidvin-fra-loire',
      'roedvin-fra-rhone',
      'vinkasse-blandet',
      'hyldeblomst-og-brus',
    ),
    textBlock('<p>Vil I have hjælp?</p>', {
      title: 'Skriv, hvad I skal spise, så vælger vores vinfolk',
      image: 'vin-og-ost',
      to: '/information/',
    }),
  )
  // The two deadlines are one string, parted by a blank line. The Christmas promotion on the front
  // page links to this alias.
  catalog.page(
    27,
    'Højtider|Holidays',
    { alias: 'hoejtider', menuPosition: 6 },
    header('Når hele familien kommer|When the whole family comes'),
    grid('T4b', 'julefrokost-klassisk', 'paaskefrokost', 'ris-a-la-mande', 'nytaarsaften-for-to'),
    grid(
      'T1a',
      note('Hvornår skal I bestille?', 'Julefrokost: fem dage før.\n\nNytår: senest den 26. december.'),
    ),
  )
  // The pairs hold the ids of two pages added above, so renumbering either page means changing it
  // here too. The labels are separate from the page titles.
  catalog.menu(40, 'Kager og fest|Cakes and parties', 4, [
    ['Festkager', 24],
    ['Børneparty', 25],
  ])
}

/**
 * Page 20 is reached in two ways: by alias from the wine page, and by id from two footer links
 * that add a section. Changing either one means updating those links.
 */
function information(catalog: CateringCatalog) {
  catalog.page(
    20,
    'Information|Information',
    { alias: 'information', isInfoCategory: true },
    own('Tid3/Inspiration'),
  )
  // These dishes come from three departments, yet the grid gives only slugs, so a slug has to be
  // unique across all the tables. All three have `days: 1` and no `notIn`.
  catalog.page(
    28,
    'Pimlo på Bornholm|Pimlo on Bornholm',
    { alias: 'bornholm', isInfoCategory: true },
    header('Sommer på øen|Summer on the island', { image: 'sommeraften' }),
    grid('T0', 'tapasbraet', 'stor-groen-salat', 'hvidvin-fra-loire'),
    own('Tid3/Handelsbetingelser'),
  )
  // The footer is stored as a page with empty settings, so it gets no alias, menu position or
  // category flag here.
  catalog.page(
    90,
    'Footer',
    {},
    footer(
      [
        ['Kundeservice', 'https://www.pimlo.example/customer-service'],
        ['Find din Pimlo', 'https://www.pimlo.example/find-us'],
        ['Privatlivspolitik', 'https://www.ulvane-group.example/privacy'],
        ['Cookies', '/cookies'],
      ],
      [
        ['Handelsbetingelser', '/handelsbetingelser'],
        ['Info om allergener', '/category/20/?section=Allergener/'],
        ['Varmevejledninger', '/category/20/?section=Varmevejledninger/'],
      ],
      'hours',
    ),
  )
}

/**
 * All three calls add to the same catalogue, and no id is used twice: 1, 20 to 28, 40 and 90 are
 * taken, so a new page or menu needs another.
 */
export function fillPages(catalog: CateringCatalog) {
  home(catalog)
  food(catalog)
  information(catalog)
}
