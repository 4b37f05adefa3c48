/*
 * Defines the cakes as a table from slug to dish, which the department list takes in under id 5.
 * An article number is 3000 plus 500 plus the place in the table, so the fourth cake,
 * bryllupskage, is 3504; add new cakes at the end to leave the existing numbers alone. Seven of
 * the eight are placed by slug on the celebration cakes page. The eighth, fastelavnsboller, has
 * `isActive: false` and stands in no grid, so it needs a place there too if the pages are to show
 * it.
 */
import type { Dishes } from '../../catering/builder'

/**
 * Cakes sold whole give their size in the text only: gulerodskage is 219 kroner for 12 people, or
 * 18.25 each, and a new size means checking the price by hand. bryllupskage has 14 `days` where
 * the others have 1 to 3. Its flower list mixes bare labels with one pair, because only the
 * peonies carry a number, 150.
 */
export const cakes: Dishes = {
  hindbaerdroem: {
    no: 3501,
    name: 'Hindbærdrøm|Raspberry dream',
    about:
      'Hvid chokolademousse, hindbærgelé og mandelbund. Til 10 personer.|White chocolate mousse, raspberry jelly and almond base. Serves 10.',
    kroner: 279,
    days: 3,
    kcal: 410,
    contains: 'gemn',
  },
  macarons: {
    no: 3502,
    name: 'Macarons, 24 stk.|Macarons, 24 pieces',
    about: 'Hindbær, pistacie, vanilje og mørk chokolade.|Raspberry, pistachio, vanilla and dark chocolate.',
    kroner: 199,
    per: 'pk.',
    days: 3,
    kcal: 80,
    contains: 'emn',
  },
  'petit-fours': {
    no: 3503,
    name: 'Små kager til kaffen|Little cakes for the coffee',
    about:
      'Fire små kager til hver: citron, chokolade, nød og bær.|Four little cakes each: lemon, chocolate, nut and berry.',
    kroner: 59,
    per: 'kuvert',
    from: 6,
    days: 2,
    kcal: 430,
    contains: 'gemn',
  },
  bryllupskage: {
    no: 3504,
    name: 'Bryllupskage i tre lag|Wedding cake in three tiers',
    about:
      'Vanilje og solbær med creme og friske blomster. Til 40 gæster.|Vanilla and blackcurrant with buttercream and fresh flowers. For 40 guests.',
    story: [
      'I kommer og smager to måneder før. Vi tegner kagen sammen, og bageren kører den selv ud i butikken på dagen.',
    ],
    kroner: 2495,
    days: 14,
    kcal: 460,
    contains: 'gem',
    ask: [
      {
        title: 'Blomster|Flowers',
        as: 'dropdown',
        of: ['Roser|Roses', 'Markblomster|Wild flowers', ['Pæoner|Peonies', 150]],
      },
      { title: 'Hilsen til bageren|A note to the baker', as: 'textarea', maxLength: 120 },
    ],
  },
  'citronfromage-i-glas': {
    no: 3505,
    name: 'Citronfromage i glas|Lemon mousse in glasses',
    about: 'Syrlig fromage med flødeskum og citronskal.|Tangy mousse with whipped cream and lemon zest.',
    kroner: 32,
    from: 6,
    days: 2,
    kcal: 260,
    contains: 'em',
  },
  gulerodskage: {
    no: 3506,
    name: 'Gulerodskage|Carrot cake',
    about:
      'Krydret og saftig med ostecreme og valnødder. Til 12 personer.|Spiced and moist with cream cheese and walnuts. Serves 12.',
    kroner: 219,
    days: 1,
    kcal: 400,
    contains: 'gemn',
  },
  chokoladelagkage: {
    no: 3507,
    name: 'Chokoladelagkage|Chocolate layer cake',
    about:
      'Fire lag chokolade og et tykt lag ganache. Til 12 personer.|Four layers of chocolate and a thick coat of ganache. Serves 12.',
    kroner: 299,
    days: 2,
    kcal: 480,
    contains: 'gem',
  },
  fastelavnsboller: {
    no: 3508,
    name: 'Fastelavnsboller|Carnival buns',
    about: 'Med creme og glasur. Kun i februar.|With custard and icing. In February only.',
    kroner: 28,
    from: 4,
    days: 1,
    kcal: 390,
    contains: 'gem',
    isActive: false,
  },
}
