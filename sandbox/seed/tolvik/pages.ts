/*
 * Fills the catalog with the tenant's pages and its two drop-down menus. One exported function
 * passes the same catalog to four builders, which add to it in turn. Three kinds of reference tie
 * the content together: grids name dishes by key, menus name pages by number, and links use a
 * page's alias. All of them are typed by hand, so renaming or renumbering means searching for the
 * old value.
 */
import type { CateringCatalog } from '../catering/builder'
import { faq, footer, gap, grid, header, note, own, picture, textBlock } from '../catering/elements'
import { home } from './home'

/**
 * Spread into pages 10 to 13 and 30 to 32, the seven that are listed in the drop-down menus. Pages
 * 14, 15 and 16 have a menuPosition instead. The const assertion keeps the value as a literal
 * type; without it the property would widen to string.
 */
const inMenu = { objType: 'DropDownMenuElement' } as const

function food(catalog: CateringCatalog) {
  // Eleven dishes and a closing note make twelve entries. The mixed entry,
  // "bland-selv-smoerrebroed", is not among them; it stands on the confirmation page.
  catalog.page(
    10,
    'Smørrebrød|Open sandwiches',
    { ...inMenu, alias: 'smoerrebroed', metaDescription: 'Håndlavet smørrebrød, smurt samme morgen.' },
    header('Smørrebrød, smurt samme morgen|Open sandwiches, made the same morning', {
      text: 'Mindst seks stykker af hver slags. Eller lad kokken vælge.',
    }),
    grid(
      'T12a',
      'ti-blandede',
      'rejer-og-aeg',
      'roastbeef-med-remoulade',
      'kartoffel-og-purloeg',
      'stjerneskud',
      'fiskefilet-med-remoulade',
      'dyrlaegens-natmad',
      'hoensesalat-med-bacon',
      'roeget-laks-og-asparges',
      'aeg-og-tomat',
      'gammel-ost-og-druer',
      note('Hvor mange stykker?', 'Regn med tre til en frokost og to, hvis der er kage bagefter.'),
    ),
  )
  catalog.page(
    11,
    'Fade|Platters',
    { ...inMenu, alias: 'fade', metaDescription: 'Tapas, ost, fisk og frugt på fade til mange.' },
    header('Fade til midten af bordet|Platters for the middle of the table'),
    grid('T6b', 'tapasfad', 'ostefad', 'fiskefad', 'paalaegsfad', 'groentfad', 'frugtfad'),
  )
  // The first tile is a picture with disabled added after the spread, so that this value wins over
  // whatever the picture itself may set. Deleting that one property switches the tile on again and
  // keeps its place in the grid. The questions below the grid are pairs, question first and answer
  // second.
  catalog.page(
    12,
    'Buffet og varme retter|Buffets and hot dishes',
    { ...inMenu, alias: 'buffet', metaDescription: 'Buffet, flæskesteg og kalvesteg til alle ved bordet.' },
    header('Mad til alle ved bordet|Food for everyone at the table', {
      image: 'buffetbord',
      text: 'Vi laver maden færdig. I varmer den, når gæsterne er kommet.',
      buttons: [{ title: 'Læs om opvarmning', href: '/information/' }],
    }),
    grid(
      'T9a',
      // Staff have switched it off until summer.
      { ...picture('buffetbord', { name: 'Sommerbuffet' }), disabled: true },
      'den-store-buffet',
      'flaeskesteg-med-det-hele',
      'kalvesteg',
      'tarteletter',
      'frikadeller-og-kartoffelsalat',
      'lasagne',
      'laks-i-fad',
      'groen-buffet',
      picture('varmekasse', {
        name: 'Vil I have maden varm?',
        text: 'Flere af vores butikker kan.',
        to: '/shops',
        place: 'bottom',
      }),
    ),
    faq(
      ['Hvor længe kan maden stå fremme?', 'Kold mad kan stå i to timer, varm mad i tre.'],
      [
        'Kan vi få maden leveret varm?',
        'I de butikker, som har varmekasser. De står på listen, når I vælger butik.',
      ],
      ['Kan vi ændre antallet?', 'Ja, indtil seks dage før I henter maden.'],
    ),
  )
  catalog.page(
    13,
    'Salater og tilbehør|Salads and sides',
    { ...inMenu, alias: 'tilbehoer' },
    header('Det, som alle tager mere af|What everyone takes more of'),
    grid(
      'T6c',
      'kartoffelsalat',
      'spidskaalssalat',
      'tomat-og-mozzarella',
      'pastasalat',
      'floedekartofler',
      'broedkurv',
    ),
  )
  // The anchor on the header is the target of "Kager til festen" in the occasions menu, which
  // gives page 14 together with "festkager". Change the two together, or the menu entry no longer
  // matches the header.
  catalog.page(
    14,
    'Kager|Cakes',
    {
      alias: 'kager',
      menuPosition: 2,
      metaDescription: 'Lagkager, tærter og kransekage fra Tolviks egen bager.',
    },
    header('Fra vores egen bager|From our own baker', { anchor: 'festkager' }),
    grid(
      'T7a',
      'lagkage',
      'jordbaertaerte',
      'othellolagkage',
      'droemmekage',
      'citronmaane',
      'kransekagetop',
      'kaffebord',
    ),
    textBlock(
      '<p>Er der nogen, som ikke tåler nødder eller mælk? <b>Skriv det</b>, når I bestiller, så ringer bageren.</p>',
      {
        colour: '#dce8e8',
      },
    ),
  )
  catalog.page(
    15,
    'Møder|Meetings',
    { alias: 'moeder', menuPosition: 3 },
    header('Mad til folk, som arbejder|Food for people at work'),
    grid('T5a', 'morgenbord-til-moedet', 'sandwich-til-alle', 'wraps-paa-fad', 'frokostboks', 'fredagskage'),
    textBlock('<p>Fast frokost hver uge?</p>', {
      title: 'Vi sender fakturaen, hvor I vil have den',
      image: 'moedebord',
      to: '/information/',
    }),
  )
  // The collection hours in the header are also written in the defaults of the New Year menus, so
  // new hours have to be entered in both places.
  catalog.page(
    16,
    'Nytår|New Year',
    { alias: 'nytaar', menuPosition: 5, metaDescription: 'Nytårsmenuer fra Tolvik. Hentes 31. december.' },
    header('Nytårsaften fra vores køkken|New Year’s Eve from our kitchen', {
      text: 'Hentes 31. december mellem kl. 9 og 14. I nogle butikker er der udsolgt.',
    }),
    grid('T4a', 'nytaarsmenu-tre-retter', 'nytaarsmenu-groen', 'nytaarstorsk', 'kransekagestykker'),
  )
}

function occasions(catalog: CateringCatalog) {
  catalog.page(
    30,
    'Børnefødselsdag|Children’s birthdays',
    { ...inMenu, alias: 'boernefoedselsdag' },
    header('Ti børn, nul rester|Ten children, no leftovers'),
    grid('T3b', 'pastasalat', 'frikadeller-og-kartoffelsalat', 'lagkage'),
    grid('T3c', 'frugtfad', 'groentfad', 'droemmekage'),
  )
  // The last grid is the only one that names "bland-selv-smoerrebroed" and "steg-efter-eget-valg";
  // without it these two dishes stand on no page built here.
  catalog.page(
    31,
    'Konfirmation|Confirmations',
    { ...inMenu, alias: 'konfirmation' },
    header('Festens bord fra ende til anden|The party table from end to end'),
    grid('T3a', 'den-store-buffet', 'tarteletter', 'othellolagkage'),
    grid('T4b', 'kalvesteg', 'laks-i-fad', 'kransekagetop', 'broedkurv'),
    grid('T2a', 'bland-selv-smoerrebroed', 'steg-efter-eget-valg'),
  )
  // The choice of dishes is made by hand and not worked out from their contains field, so a dish
  // whose recipe changes has to be moved in or out here. The gap at the end fills the eighth place
  // after seven dishes.
  catalog.page(
    32,
    'Uden kød|No meat',
    { ...inMenu, alias: 'uden-koed' },
    header('Også til dem, som spiser kød|For meat eaters as well'),
    grid(
      'T0',
      'groen-buffet',
      'aeg-og-tomat',
      'kartoffel-og-purloeg',
      'ostefad',
      'tomat-og-mozzarella',
      'groentfad',
      'spidskaalssalat',
      gap(),
    ),
  )
  // Entries pair a label with a page number. The labels repeat the Danish half of the page names,
  // so a renamed page keeps its old label here until that is changed as well. The 1 given to this
  // menu and the 4 given to the next fill the holes between the menu positions 2, 3 and 5 of the
  // single pages.
  catalog.menu(40, 'Mad|Food', 1, [
    ['Smørrebrød', 10],
    ['Fade', 11],
    ['Buffet og varme retter', 12],
    ['Salater og tilbehør', 13],
  ])
  // The third item of the last entry names an anchor within the page, which lets the cake page be
  // listed here although it also has a menu position of its own.
  catalog.menu(41, 'Anledning|Occasion', 4, [
    ['Børnefødselsdag', 30],
    ['Konfirmation', 31],
    ['Uden kød', 32],
    ['Kager til festen', 14, 'festkager'],
  ])
}

function information(catalog: CateringCatalog) {
  // Linked to in two ways: by the alias, as "/information/", from the front page, the food pages
  // and the footer, and by its number, as "/category/70/", from the footer alone. Changing either
  // one breaks a different set of links.
  catalog.page(
    70,
    'Om Tolviks køkken|About Tolvik’s kitchen',
    { alias: 'information', isInfoCategory: true },
    own('Tid2/Inspiration'),
    own('Tid2/TradingConditions'),
  )
  // The footer is registered as a page too, with empty settings: no alias, menu position or
  // description.
  catalog.page(
    90,
    'Footer',
    {},
    footer(
      [
        ['Kundeservice', 'https://www.tolvik.example/customer-service'],
        ['Find din Tolvik', 'https://www.tolvik.example/find-us'],
        ['Privatlivspolitik', 'https://www.ulvane-group.example/privacy'],
        ['Handelsbetingelser', '/handelsbetingelser/'],
        ['Cookies', '/cookies/'],
      ],
      [
        ['Varmevejledninger', '/category/70/?section=Varmevejledninger'],
        ['Se kontrolrapport', '/shops'],
        ['Om os', '/information/'],
      ],
      'hours',
    ),
  )
}

export function fillPages(catalog: CateringCatalog) {
  // Pages are added before the menus that list them: page 14 comes from the food builder, and the
  // occasions builder, which runs after it, adds its own three pages before it makes the menus.
  // Keep this order when moving a call.
  home(catalog)
  food(catalog)
  occasions(catalog)
  information(catalog)
}
