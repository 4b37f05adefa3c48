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

export function fillPages(catalog: CateringCatalog) {
  catalog.page(
    1,
    'Forside|Home',
    { isHomeCategory: true },
    grid(
      'T1a',
      picture('tolvik-festbord', {
        name: 'Inviter. Vi laver maden.',
        text: 'Buffet, smørrebrød og kager fra køkkenet i dit Tolvik.',
        to: '/buffet/',
        ratio: '5T2',
      }),
    ),
    header('Mest bestilt i denne måned|Most ordered this month'),
    grid(
      'T3a',
      picture('tolvik-smoerrebroed', { name: 'Smørrebrød', to: '/smoerrebroed/' }),
      'tapasfad',
      'lagkage',
    ),
    infoSection(
      'Sådan gør du',
      'Vælg maden, vælg dit Tolvik, og hent den, når du skal bruge den.',
      [
        { image: 'tolvik-vaelg', title: 'Vælg maden', text: 'Senest to dage før', to: '/buffet/' },
        {
          image: 'tolvik-hent',
          title: 'Hent den kold',
          text: 'Varmevejledning følger med',
          to: '/information/',
        },
        { image: 'tolvik-server', title: 'Server den', text: 'Vi låner jer fadene', to: '/information/' },
      ],
      { button: ['Se hele udvalget', '/buffet/'] },
    ),
    promoMenu(
      'tolvik-nytaar',
      '/buffet/',
      { img: 'tapasfad', title: 'Nem fredag', description: 'Tapas til fire, klar fra klokken 12.' },
      { img: 'kaffebord', title: 'Kaffe til kontoret', description: 'Boller og kage til mødet.' },
    ),
  )
  catalog.page(
    10,
    'Smørrebrød|Open sandwiches',
    { alias: 'smoerrebroed', menuPosition: 1, metaDescription: 'Håndlavet smørrebrød fra Tolvik.' },
    header('Smørrebrød, smurt samme morgen|Open sandwiches, made the same morning', {
      text: 'Mindst seks stykker af hver slags.',
      image: 'tolvik-smoerrebroed',
    }),
    grid('T3c', 'rejer-og-aeg', 'roastbeef-med-remoulade', 'kartoffel-og-purloeg'),
  )
  catalog.page(
    11,
    'Buffet|Buffets',
    { alias: 'buffet', menuPosition: 2 },
    header('Buffet til alle ved bordet|A buffet for everyone at the table'),
    grid(
      'T4a',
      'den-store-buffet',
      'flaeskesteg-med-det-hele',
      'tapasfad',
      note('Er I flere end 60?', 'Ring til os, så laver vi en plan.'),
    ),
    faq(['Hvor længe kan maden stå?', 'Kold mad kan stå fremme i to timer.']),
  )
  catalog.page(
    12,
    'Kager|Cakes',
    { alias: 'kager', menuPosition: 3 },
    header('Kager fra vores egen bager|Cakes from our own baker'),
    grid('T5a', 'jordbaertaerte', 'lagkage', 'kransekagetop', 'kaffebord', gap()),
    textBlock('<p>Vi bager hver morgen fra klokken fire.</p>'),
  )
  catalog.page(
    70,
    'Information|Information',
    { alias: 'information', isInfoCategory: true },
    own('Tid2/Inspiration'),
  )
  catalog.page(
    90,
    'Footer',
    {},
    footer(
      [
        ['Kundeservice', 'https://www.tolvik.example/customer-service'],
        ['Handelsbetingelser', '/handelsbetingelser/'],
        ['Cookies', '/cookies/'],
      ],
      [
        ['Varmevejledninger', '/category/70/?section=Varmevejledninger'],
        ['Se kontrolrapport', '/shops'],
      ],
      'hours',
    ),
  )
}
