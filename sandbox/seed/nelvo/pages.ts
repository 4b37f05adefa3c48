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
      'T1a',
      picture('nelvo-saeson', {
        name: 'Sæsonen på bordet',
        text: 'Vi køber ind om morgenen og laver mad resten af dagen.',
        to: '/middag/',
        ratio: '5T2',
      }),
    ),
    header('Fra køkkenet lige nu|From the kitchen right now'),
    grid('T3b', 'braiseret-lam', 'stegt-blomkaal', 'middag-for-to'),
    own('Tid5/InspirationStrip'),
    infoSection(
      'Håndværk',
      ['Vi røger selv.', 'Vi bager selv.', 'Vi lagrer vores egne oste.'],
      [
        { image: 'nelvo-roegeri', title: 'Røgeriet', to: '/delikatesse/' },
        { image: 'nelvo-bageri', title: 'Bageriet', to: '/konditori/' },
        { image: 'nelvo-ostekaelder', title: 'Ostekælderen', to: '/delikatesse/' },
      ],
      { button: ['Om råvarerne', '/information/'] },
    ),
    promoMenu('nelvo-vin', '/delikatesse/', {
      img: 'fem-danske-oste',
      title: 'Fem danske oste',
      description: 'Og den vin, der hører til.',
    }),
  )
  catalog.page(
    21,
    'Middag|Dinner',
    { alias: 'middag', menuPosition: 1 },
    header('Middag, som vi selv ville spise den|Dinner the way we would eat it'),
    grid('T3a', 'middag-for-to', 'braiseret-lam', 'stegt-blomkaal'),
  )
  catalog.page(
    22,
    'Delikatesse|Delicatessen',
    { alias: 'delikatesse', menuPosition: 2 },
    header('Fra disken|From the counter', { image: 'nelvo-disk' }),
    grid('T4b', 'fem-danske-oste', 'varmroeget-laks', 'groen-salat', 'surdejsbroed'),
    faq(['Er råvarerne økologiske?', 'Det meste. På hver ret står, hvad der ikke er.']),
  )
  catalog.page(
    23,
    'Konditori|Patisserie',
    { alias: 'konditori', menuPosition: 3 },
    header('Lidt sødt, ikke for sødt|A little sweet, never too sweet'),
    grid('T3c', 'citrontaerte', 'chokoladekage', 'fyldte-chokolader'),
    textBlock('<p>Chokoladen rører vi om torsdagen. Fredag er udvalget størst.</p>'),
  )
  catalog.page(
    25,
    'Information|Information',
    { alias: 'information', isInfoCategory: true },
    own('Tid5/Inspiration'),
  )
  catalog.page(
    90,
    'Footer',
    {},
    footer(
      [
        ['Kundeservice', 'https://www.nelvo.example/customer-service'],
        ['Reklamationspolitik', 'https://www.nelvo.example/complaints'],
        ['Cookies', '/cookies'],
      ],
      [
        ['Handelsbetingelser', '/handelsbetingelser/'],
        ['Allergener', '/category/25/?section=Allergener'],
      ],
      'hours',
    ),
  )
}
