/*
 * Supplies the open sandwiches: ten kinds sold by the piece, a ready-made pack of ten and an entry
 * where customers mix their own. The ten kinds go through a helper that adds the shared minimum
 * and the days of notice; the other two are written out because they need questions, choices or
 * options that the helper's parameter type leaves out. Keys of the record are what the grids of
 * the pages use to place a dish, and texts hold Danish and English in one string, split by a bar.
 */
import type { CateringDish, Dishes } from '../../catering/builder'

/** Open sandwiches are sold from six of a kind. */
const piece = (
  no: number,
  kroner: number,
  dish: Pick<CateringDish, 'name' | 'about' | 'kcal' | 'contains'>,
) => ({
  no,
  kroner,
  from: 6,
  days: 2,
  ...dish,
})

/**
 * Prices of single pieces are repeated elsewhere as plain numbers and text, so a change here has
 * to be carried along by hand. The mixed entry lists potato at 42, roast beef at 49 and prawns at
 * 52, the same as pieces 2103, 2102 and 2101, and the third item of each choice is the key of that
 * piece. Its own 42 and the label "fra 42,-" follow the cheapest of the three. The front page says
 * "fra 39,-", which is the price of egg and tomato, the cheapest piece of all.
 */
export const openSandwiches: Dishes = {
  'rejer-og-aeg': piece(2101, 52, {
    name: 'Rejer og æg|Prawns and egg',
    about:
      'Håndpillede rejer, æg og citronmayonnaise på smørristet franskbrød.|Hand-peeled prawns, egg and lemon mayonnaise on buttered toast.',
    kcal: 340,
    contains: 'gemk',
  }),
  'roastbeef-med-remoulade': piece(2102, 49, {
    name: 'Roastbeef med remoulade|Roast beef with remoulade',
    about:
      'Rosa roastbeef, remoulade, ristede løg og friskrevet peberrod på rugbrød.|Pink roast beef, remoulade, crispy onions and fresh horseradish on rye.',
    kcal: 380,
    contains: 'geu',
  }),
  'kartoffel-og-purloeg': piece(2103, 42, {
    name: 'Kartoffel og purløg|Potato and chives',
    about:
      'Nye danske kartofler, purløgscreme og sprøde løg på rugbrød.|New Danish potatoes, chive cream and crispy onions on rye.',
    kcal: 310,
    contains: 'gem',
  }),
  'dyrlaegens-natmad': piece(2104, 46, {
    name: 'Dyrlægens natmad|The vet’s midnight snack',
    about:
      'Leverpostej, saltkød, sky, rødløg og karse på rugbrød.|Liver pâté, salt beef, aspic, red onion and cress on rye.',
    kcal: 410,
    contains: 'gm',
  }),
  'fiskefilet-med-remoulade': piece(2105, 49, {
    name: 'Fiskefilet med remoulade|Fried plaice with remoulade',
    about:
      'Smørstegt rødspætte, remoulade, citron og dild på rugbrød.|Plaice fried in butter, remoulade, lemon and dill on rye.',
    kcal: 430,
    contains: 'gefmu',
  }),
  stjerneskud: piece(2106, 79, {
    name: 'Stjerneskud|Shooting star',
    about:
      'Stegt og dampet rødspætte, rejer, stenbiderrogn og asparges. Et helt måltid.|Fried and steamed plaice, prawns, lumpfish roe and asparagus. A whole meal.',
    kcal: 560,
    contains: 'gefkm',
  }),
  'hoensesalat-med-bacon': piece(2107, 46, {
    name: 'Hønsesalat med bacon|Chicken salad with bacon',
    about:
      'Cremet hønsesalat med champignon, asparges og sprød bacon.|Creamy chicken salad with mushrooms, asparagus and crisp bacon.',
    kcal: 450,
    contains: 'gemu',
  }),
  'aeg-og-tomat': piece(2108, 39, {
    name: 'Æg og tomat|Egg and tomato',
    about:
      'Æg, tomat, mayonnaise og purløg på rugbrød. Uden kød.|Egg, tomato, mayonnaise and chives on rye. No meat.',
    kcal: 290,
    contains: 'ge',
  }),
  'roeget-laks-og-asparges': piece(2109, 55, {
    name: 'Røget laks og asparges|Smoked salmon and asparagus',
    about:
      'Koldrøget laks, grønne asparges og rygeostcreme på franskbrød.|Cold-smoked salmon, green asparagus and smoked cheese cream on white bread.',
    kcal: 330,
    contains: 'gfm',
  }),
  'gammel-ost-og-druer': piece(2110, 44, {
    name: 'Ost og vindruer|Cheese and grapes',
    about:
      'Lagret ost, vindruer, radiser og kiks på smurt rugbrød.|Aged cheese, grapes, radishes and a cracker on buttered rye.',
    kcal: 360,
    contains: 'gm',
  }),
  'ti-blandede': {
    no: 2111,
    name: 'Ti blandede stykker|Ten assorted pieces',
    about:
      'Kokkens valg af dagens smørrebrød. Sig til, hvis nogen ikke spiser kød.|The chef’s choice of the day. Tell us if someone doesn’t eat meat.',
    story: [
      'Ti stykker håndlavet smørrebrød med det, som er bedst den dag.',
      'Pakket i en æske, så hvert stykke står for sig selv.',
    ],
    kroner: 429,
    per: 'pk.',
    days: 2,
    kcal: 380,
    contains: 'gemfku',
    ask: [
      {
        title: 'Spiser alle kød?|Does everyone eat meat?',
        as: 'radiobuttons',
        of: ['Ja|Yes', 'Halvdelen uden kød|Half without meat', 'Ingen kød|No meat'],
      },
    ],
    options: { productLabelLongText: 'Nemmest' },
  },
  // Sold as its choices: they have the quantities and the prices.
  'bland-selv-smoerrebroed': {
    no: 2112,
    name: 'Bland selv smørrebrød|Pick your own open sandwiches',
    about: 'Så mange af hver slags, som I har lyst til.|As many of each kind as you like.',
    kroner: 42,
    days: 2,
    pictures: ['smoerrebroedsbord'],
    kcal: 340,
    contains: 'gemku',
    choose: [
      {
        title: 'Smørrebrød|Open sandwiches',
        as: 'amount',
        useInGroupOnly: false,
        displayPrices: true,
        hideAdditionalPrice: true,
        of: [
          ['Med kartoffel|With potato', 42, 'kartoffel-og-purloeg'],
          ['Med roastbeef|With roast beef', 49, 'roastbeef-med-remoulade'],
          ['Med rejer|With prawns', 52, 'rejer-og-aeg'],
        ],
      },
    ],
    ask: [
      {
        title: 'Til bordet|For the table',
        as: 'checklist',
        of: ['Servietter|Napkins', ['Bestik|Cutlery', 25]],
      },
    ],
    options: { noMainProduct: true, useProductsInGroup: true, priceLabel: 'fra 42,-' },
  },
}
