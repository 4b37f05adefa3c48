/*
 * Registers the front page with the catalog in a single call, passing its elements in the order in
 * which they are written. Plain strings in a grid are dish keys, while pictures and notes are
 * tiles with their own text and link. The links rest on the page aliases set in the pages module:
 * renaming the alias "kager", for example, breaks two links to "/kager/" here.
 */
import type { CateringCatalog } from '../catering/builder'
import { grid, header, infoSection, note, picture, promoMenu } from '../catering/elements'

export function home(catalog: CateringCatalog) {
  // Texts on this page repeat facts that live in the dish data and are not derived from it. "Fra
  // 39,-" matches the cheapest open sandwich, the eight pieces in the promotion match the pack of
  // dish 2704, and the phone number in the last note is typed apart from the seed's phone field.
  // The two img values of the promotion are the keys of New Year dishes, so they change when those
  // keys do.
  catalog.page(
    1,
    'Forside|Home',
    {
      isHomeCategory: true,
      metaDescription:
        'Bestil buffet, smørrebrød og kager fra køkkenet i dit Tolvik, og hent det, når gæsterne kommer.',
    },
    grid(
      'T1a',
      picture('festbord', {
        name: 'Inviter. Vi laver maden.',
        text: 'Buffet, smørrebrød og kager fra køkkenet i dit Tolvik.',
        to: '/buffet/',
        ratio: '5T2',
      }),
    ),
    header('Mest bestilt lige nu|Most ordered right now'),
    grid(
      'T5b',
      picture('smoerrebroedsbord', {
        name: 'Smørrebrød, smurt samme morgen',
        to: '/smoerrebroed/',
        price: 'fra 39,-',
      }),
      'lagkage',
      'tapasfad',
      'flaeskesteg-med-det-hele',
      picture('bagerens-bord', { name: 'Bageren står op klokken fire', to: '/kager/', place: 'below' }),
    ),
    infoSection(
      'Sådan gør I',
      'Tre skridt, og så er der mad på bordet.',
      [
        {
          image: 'vaelg-maden',
          title: 'Vælg maden',
          text: 'Senest to dage før for det meste.',
          to: '/buffet/',
        },
        {
          image: 'hent-maden',
          title: 'Hent den kold',
          text: 'Varmevejledningen følger med.',
          to: '/information/',
        },
        {
          image: 'server-maden',
          title: 'Server den',
          text: 'I låner fade og bestik af os.',
          to: '/information/',
        },
      ],
      { button: ['Se alle varme retter', '/buffet/'] },
    ),
    header('Til kaffen|For the coffee', { text: 'Kager, som kan skæres i mange stykker.', to: '/kager/' }),
    grid(
      'T3d',
      'droemmekage',
      'jordbaertaerte',
      'othellolagkage',
      'citronmaane',
      'kransekagetop',
      'kaffebord',
      'fredagskage',
    ),
    promoMenu(
      'nytaarsbord',
      '/nytaar/',
      {
        img: 'nytaarsmenu-tre-retter',
        title: 'Nytår uden opvask',
        description: 'Tre retter, som kun skal varmes. Vi lukker for bestillinger, når køkkenet er fuldt.',
      },
      {
        img: 'kransekagestykker',
        title: 'Og kransekage til klokken tolv',
        description: 'Otte små stykker med chokolade i enderne.',
      },
    ),
    grid(
      'T2a',
      picture('moedebord', { name: 'Frokost til mødet, klar klokken 11', to: '/moeder/' }),
      note(
        'Er I flere end 60?',
        'Så laver vi en plan sammen.\n\nRing til os på 70 00 00 02, eller kig forbi køkkenet.',
        '/information/',
      ),
    ),
  )
}
