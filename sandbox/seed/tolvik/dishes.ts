/*
 * Describes a catering menu of open sandwiches, buffets and cakes as plain data, typed by the
 * catering builder. Three records of dishes are gathered into departments, the only export. Names
 * and descriptions hold Danish and English in one string, split by a bar with Danish first, while
 * the longer story and the list of what a dish holds are Danish only. Keys are written without
 * Danish letters: æ becomes ae and ø becomes oe.
 */
import type { Department, Dishes } from '../catering/builder'

/**
 * Numbers start with 21 in this record, 22 in the buffets and 23 in the cakes, so a new dish
 * should take the next free number in its own series. The sandwiches carry no per, unlike the
 * buffets, which are priced per kuvert.
 */
const openSandwiches: Dishes = {
  'rejer-og-aeg': {
    no: 2101,
    name: 'Rejer og æg|Prawns and egg',
    about:
      'Håndpillede rejer, æg og citronmayonnaise på smørristet franskbrød.|Hand-peeled prawns, egg and lemon mayonnaise on buttered toast.',
    kroner: 52,
    from: 6,
    days: 2,
    kcal: 340,
    contains: 'gemk',
  },
  'roastbeef-med-remoulade': {
    no: 2102,
    name: 'Roastbeef med remoulade|Roast beef with remoulade',
    about:
      'Rosa roastbeef, remoulade, ristede løg og friskrevet peberrod på rugbrød.|Pink roast beef, remoulade, crispy onions and fresh horseradish on rye.',
    kroner: 49,
    from: 6,
    days: 2,
    kcal: 380,
    contains: 'geu',
  },
  'kartoffel-og-purloeg': {
    no: 2103,
    name: 'Kartoffel og purløg|Potato and chives',
    about:
      'Nye danske kartofler, purløgscreme og sprøde løg på rugbrød.|New Danish potatoes, chive cream and crispy onions on rye.',
    kroner: 42,
    from: 6,
    days: 2,
    kcal: 310,
    contains: 'gem',
  },
}

/**
 * In the grand buffet min and max are both 3, so exactly three of the five mains must be chosen;
 * two or four do not fit. The potatoes take exactly one. Bread is a hidden group with a single
 * entry, so it comes along without a question to the customer. A choice is either a bare text or a
 * text with an amount, as with the beef and its 45.
 */
const buffets: Dishes = {
  'den-store-buffet': {
    no: 2201,
    name: 'Den store buffet|The grand buffet',
    about:
      'Tre retter, tre slags tilbehør og friskbagt brød. I sætter sammen.|Three mains, three sides and fresh bread. You put it together.',
    story: [
      'En buffet til hele familien, fra oldemor til de mindste. Vi steger, bager og skærer; I dækker bordet.',
      'Maden udleveres kold på fade, og varmevejledningen følger med.',
    ],
    holds: ['500 g mad pr. kuvert', 'Friskbagt brød og rørt smør', 'Fade og serveringsbestik til låns'],
    kroner: 189,
    per: 'kuvert',
    from: 10,
    days: 4,
    kcal: 980,
    contains: 'gemu',
    heats: true,
    choose: [
      {
        title: 'Vælg tre retter|Choose three mains',
        as: 'checklist',
        min: 3,
        max: 3,
        of: [
          'Langtidsstegt kalveculotte|Slow-roasted veal rump',
          'Glaseret skinke|Glazed ham',
          'Kylling med estragon|Chicken with tarragon',
          'Ovnbagt laks|Baked salmon',
          ['Helstegt oksemørbrad|Whole roast fillet of beef', 45],
        ],
      },
      {
        title: 'Kartofler|Potatoes',
        as: 'radiobuttons',
        min: 1,
        max: 1,
        of: [
          'Flødekartofler|Potato gratin',
          'Små stegte kartofler|Small roast potatoes',
          'Kartoffelsalat|Potato salad',
        ],
      },
      {
        title: 'Brød|Bread',
        as: 'single',
        isHidden: true,
        of: ['Friskbagt brød og smør|Fresh bread and butter'],
      },
    ],
  },
  'flaeskesteg-med-det-hele': {
    no: 2202,
    name: 'Flæskesteg med det hele|Roast pork with all the trimmings',
    about:
      'Sprød svær, rødkål, brunede kartofler og skysovs.|Crisp crackling, red cabbage, caramelised potatoes and gravy.',
    kroner: 119,
    per: 'kuvert',
    from: 4,
    days: 3,
    kcal: 890,
    contains: 'mc',
    heats: true,
  },
  tapasfad: {
    no: 2203,
    name: 'Tapasfad|Tapas platter',
    about:
      'Charcuteri, tre oste, oliven, pesto, kiks og brød.|Cured meats, three cheeses, olives, pesto, crackers and bread.',
    kroner: 129,
    per: 'kuvert',
    from: 4,
    days: 2,
    kcal: 720,
    contains: 'gmn',
  },
}

/**
 * Only the layer cake asks questions. The greeting may have 30 characters, and the hint 'Tillykke,
 * Ida' uses 13 of them. The size for 8 has no amount of its own, while 12 and 16 people carry 90
 * and 170. The coffee table is the one entry priced per kuvert, and the only one here with a from.
 */
const cakes: Dishes = {
  jordbaertaerte: {
    no: 2301,
    name: 'Jordbærtærte|Strawberry tart',
    about:
      'Mazarinbund, vaniljecreme og danske jordbær. Til 8 personer.|Almond base, vanilla cream and Danish strawberries. Serves 8.',
    kroner: 189,
    days: 2,
    kcal: 390,
    contains: 'gemn',
  },
  lagkage: {
    no: 2302,
    name: 'Fødselsdagslagkage|Birthday layer cake',
    about:
      'Tre lag, hindbær, creme og flødeskum. Vi skriver jeres hilsen.|Three layers, raspberries, custard and whipped cream. We write your greeting.',
    kroner: 259,
    days: 2,
    kcal: 420,
    contains: 'gem',
    ask: [
      { title: 'Hilsen på kagen|Greeting on the cake', as: 'textarea', maxLength: 30, hint: 'Tillykke, Ida' },
      {
        title: 'Størrelse|Size',
        as: 'radiobuttons',
        of: ['8 personer|Serves 8', ['12 personer|Serves 12', 90], ['16 personer|Serves 16', 170]],
      },
    ],
  },
  kransekagetop: {
    no: 2303,
    name: 'Kransekagetop|Marzipan ring cake',
    about:
      'Sprød udenpå og blød i midten, med takker af glasur.|Crisp outside and soft within, with zigzags of icing.',
    kroner: 149,
    days: 3,
    kcal: 460,
    contains: 'en',
  },
  kaffebord: {
    no: 2304,
    name: 'Kaffebord|Coffee table',
    about:
      'Boller, wienerbrød og to slags kage til hver.|Buns, pastries and two kinds of cake for each guest.',
    kroner: 69,
    per: 'kuvert',
    from: 8,
    days: 2,
    kcal: 640,
    contains: 'gemn',
  },
}

/**
 * A record of dishes reaches the menu only by being listed here. The ids match the second digit of
 * the dish numbers: department 2 holds 2201 to 2203.
 */
export const departments: Department[] = [
  { id: 1, name: 'Smørrebrød', dishes: openSandwiches },
  { id: 2, name: 'Buffet', dishes: buffets },
  { id: 3, name: 'Bager', dishes: cakes },
]
