import type { CateringCatalog } from '../catering/builder'
import {
  faq,
  footer,
  grid,
  header,
  infoSection,
  own,
  picture,
  promoMenu,
  textBlock,
} from '../catering/elements'

export function fillPages(catalog: CateringCatalog) {
  catalog.page(
    1,
    'Forside|Home',
    { isHomeCategory: true },
    grid(
      'T2a',
      picture('pimlo-reception', {
        name: 'En god vært har tid til gæsterne',
        text: 'Bestil brunch, reception og kager. Hent det hele i din Pimlo.',
        to: '/reception/',
      }),
      picture('pimlo-kager', { name: 'Kager', to: '/festkager/', place: 'below' }),
    ),
    own('Tid3/InspirationStrip'),
    header('Til weekenden|For the weekend'),
    grid('T3c', 'weekendbrunch', 'tapasbraet', 'macarons'),
    infoSection('Anledningen', 'Hvad skal I fejre?', [
      { image: 'pimlo-foedselsdag', title: 'Fødselsdag', to: '/festkager/', centred: true },
      { image: 'pimlo-barnedaab', title: 'Barnedåb', to: '/brunch/', centred: true },
    ]),
    promoMenu('pimlo-vin', '/reception/', {
      img: 'sliders',
      title: 'Tre små burgere',
      description: 'Den ret, som aldrig er for stor.',
    }),
  )
  catalog.page(
    20,
    'Information|Information',
    { alias: 'information', isInfoCategory: true },
    own('Tid3/Inspiration'),
  )
  catalog.page(
    21,
    'Brunch|Brunch',
    { alias: 'brunch', menuPosition: 1 },
    header('Brunch, som I selv skulle have fundet på|Brunch you wish you had thought of', {
      image: 'pimlo-brunch',
    }),
    grid('T3b', 'bagelbuffet', 'yoghurtbar', 'weekendbrunch'),
  )
  catalog.page(
    22,
    'Reception|Receptions',
    { alias: 'reception', menuPosition: 2 },
    header('Små bidder til store dage|Small bites for great days'),
    grid('T3a', 'seks-slags-til-glasset', 'tapasbraet', 'sliders'),
    faq(['Kan I levere?', 'Nej, du henter maden i den Pimlo, som du vælger.']),
  )
  catalog.page(
    23,
    'Festkager|Celebration cakes',
    { alias: 'festkager', menuPosition: 3 },
    header('Kager med navn på|Cakes with a name on'),
    grid('T4b', 'hindbaerdroem', 'kagemand', 'macarons', 'petit-fours'),
    textBlock('<p>Har I en idé til en kage? Tal med bageren i jeres Pimlo.</p>'),
  )
  catalog.page(
    90,
    'Footer',
    {},
    footer(
      [
        ['Kundeservice', 'https://www.pimlo.example/customer-service'],
        ['Find din Pimlo', 'https://www.pimlo.example/find-us'],
        ['Cookies', '/cookies'],
      ],
      [
        ['Handelsbetingelser', '/handelsbetingelser'],
        ['Info om allergener', '/category/20/?section=Allergener/'],
      ],
      'hours',
    ),
  )
}
