/*
 * Fills the catalog with the brand's pages. The one exported function passes the same catalog to
 * three helpers, which add the home page, the food pages with their menu, and the information
 * pages with the footer. Pages are tied together by plain values: menus use page numbers, links
 * use aliases and grids use dish keys, so a change to one of these must be followed through the
 * others.
 */
import type { CateringCatalog } from '../catering/builder'
import {
  faq,
  footer,
  gap,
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
 * Marks the pages that are reached through the Delicatessen menu; they carry no menu position of
 * their own.
 */
const inMenu = { objType: 'DropDownMenuElement' } as const

/**
 * The links point to aliases set further down, such as /middag/ and /fisk/. A grid mixes dish keys
 * with elements such as pictures, and outside T0 the digit in its layout name equals the number of
 * entries: T3b takes three.
 */
function home(catalog: CateringCatalog) {
  catalog.page(
    1,
    'Forside|Home',
    {
      isHomeCategory: true,
      metaDescription:
        'Middag, fisk, ost og konditori fra Nelvos eget køkken. Bestil, og hent i stormagasinet.',
    },
    grid(
      'T1a',
      picture('saesonens-bord', {
        name: 'Sæsonen på bordet',
        text: 'Vi køber ind om morgenen og laver mad resten af dagen.',
        to: '/middag/',
        ratio: '5T2',
      }),
    ),
    header('Fra køkkenet lige nu|From the kitchen right now'),
    grid('T3b', 'braiseret-lam', 'torsk-med-brunet-smoer', 'middag-for-to'),
    infoSection(
      'Det laver vi selv',
      ['Vi røger over bøgetræ.', 'Vi bager på sten.', 'Vi lagrer ostene under gaden.'],
      [
        { image: 'roegeriet', title: 'Røgeriet', to: '/fisk/' },
        { image: 'bageriet', title: 'Bageriet', to: '/disken/' },
        { image: 'ostekaelderen', title: 'Ostekælderen', to: '/disken/' },
      ],
      { button: ['Om råvarerne', '/information/'] },
    ),
    own('Tid5/InspirationStrip'),
    header('Lidt sødt|A little sweet'),
    grid('T3c', 'citrontaerte', 'figentaerte', 'fyldte-chokolader'),
    promoMenu('vinkaelder', '/vin/', {
      img: 'fem-danske-oste',
      title: 'Fem danske oste',
      description: 'Og den vin, der hører til. Spørg i kælderen.',
    }),
    grid('T2a', picture('gavebord', { name: 'Kom med noget godt', to: '/gaver/' }), 'kurv-til-vaerten'),
  )
}

/**
 * Positions 1 to 5 are shared between pages and the menu: dinner has 1, the Delicatessen menu 2,
 * patisserie 3, wine 4 and gifts 5. A new top entry has to fit into that row.
 */
function food(catalog: CateringCatalog) {
  catalog.page(
    21,
    'Middag|Dinner',
    { alias: 'middag', menuPosition: 1, metaDescription: 'Middag fra Nelvos køkken, klar på tyve minutter.' },
    header('Middag, som vi selv ville spise den|Dinner the way we would eat it', { image: 'middagsbord' }),
    grid(
      'T6b',
      'middag-for-to',
      'braiseret-lam',
      'confiteret-and',
      'stegt-blomkaal',
      'tatar-med-sennep',
      'gratineret-jordskok',
    ),
    faq(
      ['Kan retterne fryses?', 'De braiserede kan. Fisk og grønt er bedst samme dag.'],
      ['Hvornår skifter menuen?', 'Den første i hver måned.'],
    ),
  )
  catalog.page(
    22,
    'Fisk og skaldyr|Fish and shellfish',
    { ...inMenu, alias: 'fisk' },
    header('Landet i går|Landed yesterday'),
    grid(
      'T5a',
      'skaldyrsfad',
      'varmroeget-laks',
      'torsk-med-brunet-smoer',
      'sild-tre-slags',
      'stenbiderrogn',
    ),
  )
  // Eight dishes and the note make up the nine entries of T9a, so removing the note also calls for
  // another layout.
  catalog.page(
    23,
    'Fra disken|From the counter',
    { ...inMenu, alias: 'disken', metaDescription: 'Ost, charcuteri, salater og brød fra Nelvos disk.' },
    header('Fra disken|From the counter', { image: 'disken' }),
    grid(
      'T9a',
      'fem-danske-oste',
      'husets-charcuteri',
      'pate-med-pistacie',
      'groen-salat',
      'bagte-roedbeder',
      'asparges-med-aeg',
      'surdejsbroed',
      'knaekbroed-med-froe',
      note(
        'Smag først',
        'Kom forbi disken i stuen.\n\nVi skærer en skive af det, som du er nysgerrig efter.',
      ),
    ),
  )
  catalog.page(
    24,
    'Konditori|Patisserie',
    {
      alias: 'konditori',
      menuPosition: 3,
      metaDescription: 'Tærter, kager og fyldte chokolader fra Nelvos konditori.',
    },
    header('Lidt sødt, ikke for sødt|A little sweet, never too sweet'),
    grid(
      'T6c',
      'citrontaerte',
      'chokoladekage',
      'gateau-marcel',
      'figentaerte',
      'brombaer-og-skyr',
      'fyldte-chokolader',
    ),
    textBlock('<p>Chokoladen rører vi om torsdagen. <i>Fredag er udvalget størst.</i></p>', {
      colour: '#e6e6d4',
    }),
  )
  // The heading promises seven bottles and the grid lists the seven from the wine file; a new
  // bottle changes the heading, the grid and the layout.
  catalog.page(
    26,
    'Vin|Wine',
    { alias: 'vin', menuPosition: 4 },
    header('Syv flasker, som vi selv tager hjem|Seven bottles that we take home ourselves'),
    grid('T7a', 'barolo', 'riesling', 'pinot-noir', 'solaris', 'chablis', 'syrah', 'cremant'),
  )
  // The 400 in the heading is plain text. The limit itself stands in the brand's index file, and
  // the two have to be changed together.
  catalog.page(
    27,
    'Gaver|Gifts',
    { alias: 'gaver', menuPosition: 5 },
    header('At komme med|To bring along'),
    grid('T4b', 'kurv-til-vaerten', 'glasur-til-midnat', 'gaver-til-firmaet', 'fyldte-chokolader'),
    header('Nytårsaften|New Year’s Eve', { text: 'Vi laver 400 menuer. Så er der ikke flere.' }),
    grid('T3a', 'nytaarsmenu-fire-retter', 'cremant', 'glasur-til-midnat'),
  )
  // The dishes here also stand on the dinner or counter page; a key may be used on several pages.
  catalog.page(
    28,
    'Grønt|Greens',
    { ...inMenu, alias: 'groent' },
    header('Når haven bestemmer|When the garden decides'),
    grid('T4a', 'stegt-blomkaal', 'asparges-med-aeg', 'bagte-roedbeder', 'groen-salat'),
    grid('T0', 'gratineret-jordskok', 'surdejsbroed', gap()),
  )
  // Each pair holds a label and a page number, and the order of the pairs is separate from the
  // order in which the pages were added.
  catalog.menu(40, 'Delikatesse|Delicatessen', 2, [
    ['Fra disken', 23],
    ['Fisk og skaldyr', 22],
    ['Grønt', 28],
  ])
}

function information(catalog: CateringCatalog) {
  // The footer links to sections of this page by its number, /category/25/, so renumbering it
  // breaks those links.
  catalog.page(
    25,
    'Information|Information',
    { alias: 'information', isInfoCategory: true },
    own('Tid5/Inspiration'),
  )
  // No page links to this one, because its text belongs to another brand.
  catalog.page(30, 'Vinguide|Wine guide', { alias: 'vinguide' }, own('Tid5/WineSelling'))
  catalog.page(29, 'Betingelser|Conditions', { alias: 'betingelser' }, own('Tid5/Handelsbetingelser'))
  // The footer is itself stored as a page, with no alias and no menu settings.
  catalog.page(
    90,
    'Footer',
    {},
    footer(
      [
        ['Kundeservice', 'https://www.nelvo.example/customer-service'],
        ['Find din Ulvane', 'https://www.nelvo.example/find-us'],
        ['Reklamationspolitik', 'https://www.nelvo.example/terms'],
        ['Privatlivspolitik', 'https://www.ulvane-group.example/privacy'],
        ['Cookies', '/cookies'],
      ],
      [
        ['Handelsbetingelser', '/handelsbetingelser/'],
        ['Allergener', '/category/25/?section=Allergener'],
        ['Varmevejledninger', '/category/25/?section=Varmevejledninger/'],
      ],
      'hours',
    ),
  )
}

/**
 * Page and menu numbers share no value across the three helpers: 1, 21 to 30, 40 and 90 are taken.
 */
export function fillPages(catalog: CateringCatalog) {
  home(catalog)
  food(catalog)
  information(catalog)
}
