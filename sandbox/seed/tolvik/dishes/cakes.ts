/*
 * Describes the cakes of a catering menu as plain data, typed by the catering builder. Each entry
 * is keyed by a name without Danish letters, so å becomes aa, and has Danish and English texts
 * split by a bar. Questions to the customer sit under ask, and one of them is shared between
 * cakes.
 */
import type { Dishes, Enquiry } from '../../catering/builder'

/**
 * The layer cake and the Othello cake point to this same object, so a new limit or hint applies to
 * both. A cake that needs a different limit needs an enquiry of its own.
 */
const greeting: Enquiry = {
  title: 'Hilsen på kagen|Greeting on the cake',
  as: 'textarea',
  maxLength: 30,
  hint: 'Tillykke, Ida',
}

/**
 * Numbers run from 2501 to 2507 in the order of the entries. In the layer cake's size question the
 * first answer is a bare text without an amount, and the other two carry 90 and 170. The
 * decoration question is a checkbox, so it has a title but no list of answers.
 */
export const cakes: Dishes = {
  lagkage: {
    no: 2501,
    name: 'Fødselsdagslagkage|Birthday layer cake',
    about:
      'Tre lag, hindbær, creme og flødeskum. Vi skriver jeres hilsen.|Three layers, raspberries, custard and whipped cream. We write your greeting.',
    kroner: 259,
    days: 2,
    kcal: 420,
    contains: 'gem',
    ask: [
      greeting,
      {
        title: 'Størrelse|Size',
        as: 'radiobuttons',
        of: ['8 personer|Serves 8', ['12 personer|Serves 12', 90], ['16 personer|Serves 16', 170]],
      },
    ],
    options: { productLabelShortText: 'Populær' },
  },
  jordbaertaerte: {
    no: 2502,
    name: 'Jordbærtærte|Strawberry tart',
    about:
      'Mazarinbund, vaniljecreme og danske jordbær. Til 8 personer.|Almond base, vanilla cream and Danish strawberries. Serves 8.',
    kroner: 189,
    days: 2,
    kcal: 390,
    contains: 'gemn',
  },
  othellolagkage: {
    no: 2503,
    name: 'Othellolagkage|Othello cake',
    about:
      'Makronbund, vaniljecreme, chokolade og marcipan. Til 12 personer.|Macaroon base, vanilla cream, chocolate and marzipan. Serves 12.',
    kroner: 329,
    days: 3,
    kcal: 460,
    contains: 'gemn',
    ask: [greeting],
  },
  droemmekage: {
    no: 2504,
    name: 'Drømmekage fra Brovst|Dream cake from Brovst',
    about:
      'Luftig kage med et tykt lag kokos og brun farin. Til 16 personer.|Airy cake under a thick layer of coconut and brown sugar. Serves 16.',
    kroner: 199,
    per: 'stk.',
    days: 1,
    kcal: 340,
    contains: 'gem',
  },
  kransekagetop: {
    no: 2505,
    name: 'Kransekagetop|Marzipan ring cake',
    about:
      'Sprød udenpå og blød i midten, med takker af glasur.|Crisp outside and soft within, with zigzags of icing.',
    kroner: 249,
    days: 3,
    kcal: 460,
    contains: 'en',
    ask: [{ title: 'Pynt|Decoration', as: 'checkbox' }],
  },
  citronmaane: {
    no: 2506,
    name: 'Citronmåne til deling|Lemon half-moon to share',
    about:
      'Saftig citronkage med glasur, i en størrelse til hele kontoret.|Moist lemon cake with icing, in a size for the whole office.',
    kroner: 129,
    days: 1,
    kcal: 330,
    contains: 'gem',
  },
  kaffebord: {
    no: 2507,
    name: 'Sønderjysk kaffebord|Southern Jutland coffee table',
    about:
      'Boller, wienerbrød, tre bløde og to hårde kager til hver.|Buns, pastries, three soft and two crisp cakes for each guest.',
    kroner: 89,
    per: 'kuvert',
    from: 8,
    days: 3,
    kcal: 840,
    contains: 'gemn',
  },
}
