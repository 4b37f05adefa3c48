/*
 * Supplies the platters, each written out in full because their minimum, notice and unit differ
 * too much for one set of defaults. Four are priced per cover and have a minimum of 4 or 6; the
 * vegetable and fruit platters are priced per piece, have no minimum, and say in an info text how
 * many people they serve.
 */
import type { Dishes } from '../../catering/builder'

/**
 * The name in notIn is the alias of a shop in the list of places, not its city, which for that
 * shop reads "Aalborg SV"; renaming the alias there means renaming it here. Days of notice go from
 * 1 for vegetables and fruit to 3 for fish. The fruit platter leaves out contains altogether, so
 * code that reads this field has to cope with its absence. Extras for the tapas platter are chosen
 * by amount, with 10 as the maximum.
 */
export const platters: Dishes = {
  tapasfad: {
    no: 2201,
    name: 'Tapasfad|Tapas platter',
    about:
      'Charcuteri, tre oste, oliven, pesto og frisk brød.|Cured meats, three cheeses, olives, pesto and fresh bread.',
    holds: [
      'Serranoskinke og salami',
      'Brie, blåskimmel og lagret ost',
      'Oliven, mandler og vindruer',
      'Nybagt flute',
    ],
    kroner: 129,
    per: 'kuvert',
    from: 4,
    days: 2,
    kcal: 720,
    contains: 'gmn',
    choose: [
      {
        title: 'Ekstra til fadet|Extras for the platter',
        as: 'amount',
        countPerAmount: true,
        max: 10,
        displayPrices: true,
        of: [
          ['Hjemmelavet pesto|Home-made pesto', 25, 'pesto'],
          ['Soltørrede tomater|Sun-dried tomatoes', 25, 'soltoerrede-tomater'],
          ['En flute mere|Another baguette', 18, 'flute'],
        ],
      },
    ],
    options: { productLabelShortText: 'Populær' },
  },
  ostefad: {
    no: 2202,
    name: 'Ostefad|Cheese platter',
    about:
      'Fem oste, kiks, figner, nødder og sød kompot.|Five cheeses, crackers, figs, nuts and sweet compote.',
    kroner: 99,
    per: 'kuvert',
    from: 4,
    days: 2,
    kcal: 640,
    contains: 'gmn',
  },
  fiskefad: {
    no: 2203,
    name: 'Fiskefad|Fish platter',
    about:
      'Røget laks, rejer, marinerede sild, rogn og citron.|Smoked salmon, prawns, marinated herring, roe and lemon.',
    kroner: 149,
    per: 'kuvert',
    from: 6,
    days: 3,
    kcal: 480,
    contains: 'fkeu',
    notIn: ['Aalborg'],
  },
  paalaegsfad: {
    no: 2204,
    name: 'Pålægsfad til frokosten|Cold cuts for lunch',
    about:
      'Roastbeef, skinke, spegepølse, æg, tomat og alt tilbehøret.|Roast beef, ham, salami, egg, tomato and all that belongs.',
    kroner: 79,
    per: 'kuvert',
    from: 6,
    days: 2,
    kcal: 520,
    contains: 'emu',
  },
  groentfad: {
    no: 2205,
    name: 'Grønt fad med dip|Vegetables with dips',
    about:
      'Gulerødder, agurk, radiser, peberfrugt og to slags dip.|Carrots, cucumber, radishes, peppers and two dips.',
    kroner: 249,
    per: 'stk.',
    days: 1,
    kcal: 120,
    contains: 'mc',
    options: { extraInfoBoxes: 'Rækker til 10 personer' },
  },
  frugtfad: {
    no: 2206,
    name: 'Frugtfad|Fruit platter',
    about:
      'Melon, ananas, bær, kiwi og druer, skåret samme morgen.|Melon, pineapple, berries, kiwi and grapes, cut the same morning.',
    kroner: 269,
    per: 'stk.',
    days: 1,
    kcal: 110,
    options: { extraInfoBoxes: 'Rækker til 10 personer' },
  },
}
