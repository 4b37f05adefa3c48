/*
 * Holds a range of dishes as plain data: three records keyed by dish, joined at the end into the
 * exported list of departments. Names and descriptions carry Danish and English in one string,
 * split by a bar, so a text needs both halves in that order. The letters in `contains` match the
 * keys of the allergen table in facts.ts. Pages and rules refer to a dish by its key, so renaming
 * a key means changing those references too.
 */
import type { Department, Dishes } from '../catering/builder'

/**
 * Both groups of the dinner for two have a minimum and maximum of 1, so a customer picks exactly
 * one starter and one main. The turbot carries 60 where the other mains carry 0. With `from` at 2,
 * the smallest order of lamb is 2 × 169 = 338 kroner.
 */
const dinners: Dishes = {
  'middag-for-to': {
    no: 5101,
    name: 'Middag for to|Dinner for two',
    about:
      'Tre retter efter sæsonen, klar på tyve minutter.|Three seasonal courses, ready in twenty minutes.',
    kroner: 449,
    per: 'menu',
    days: 2,
    kcal: 1100,
    contains: 'gemf',
    heats: true,
    choose: [
      {
        title: 'Forret|Starter',
        as: 'radiobuttons',
        min: 1,
        max: 1,
        of: [
          ['Rimmet torsk med agurk|Cured cod with cucumber', 0, 'rimmet-torsk'],
          ['Bagt selleri med hasselnød|Baked celeriac with hazelnut', 0, 'bagt-selleri'],
        ],
      },
      {
        title: 'Hovedret|Main',
        as: 'radiobuttons',
        min: 1,
        max: 1,
        of: [
          ['Kalv med ramsløg|Veal with wild garlic', 0, 'kalv'],
          ['Pighvar med nye ærter|Turbot with new peas', 60, 'pighvar'],
          ['Svampe og byg|Mushrooms and barley', 0, 'svampe-byg'],
        ],
      },
    ],
  },
  'braiseret-lam': {
    no: 5102,
    name: 'Braiseret lam med rodfrugter|Braised lamb with roots',
    about:
      'Otte timer i ovnen med timian, hvidløg og økologisk rødvin.|Eight hours in the oven with thyme, garlic and organic red wine.',
    kroner: 169,
    per: 'kuvert',
    from: 2,
    days: 3,
    kcal: 780,
    contains: 'cw',
    heats: true,
  },
  'stegt-blomkaal': {
    no: 5103,
    name: 'Helstegt blomkål|Whole roast cauliflower',
    about: 'Med brunet smør, kapers og ristede mandler.|With brown butter, capers and toasted almonds.',
    kroner: 119,
    per: 'kuvert',
    from: 2,
    days: 2,
    kcal: 520,
    contains: 'mn',
    heats: true,
  },
}

/**
 * `per` and `from` are optional: the salmon and the loaf leave both out, while the salad starts at
 * four covers, 4 × 49 = 196 kroner. The keys avoid Danish letters, as in groen-salat, though the
 * texts keep them.
 */
const deli: Dishes = {
  'fem-danske-oste': {
    no: 5201,
    name: 'Fem danske oste|Five Danish cheeses',
    about:
      'Modnet i vores egen kælder, med æblekompot og knækbrød.|Ripened in our own cellar, with apple compote and crispbread.',
    kroner: 145,
    per: 'kuvert',
    from: 2,
    days: 1,
    kcal: 640,
    contains: 'gm',
  },
  'varmroeget-laks': {
    no: 5202,
    name: 'Varmrøget laks, hel side|Hot-smoked salmon, whole side',
    about:
      'Røget over bøgetræ, med dild og sennepscreme. Til 8 personer.|Smoked over beech, with dill and mustard cream. Serves 8.',
    kroner: 398,
    days: 2,
    kcal: 420,
    contains: 'fmu',
  },
  'groen-salat': {
    no: 5203,
    name: 'Havens salat|Garden salad',
    about:
      'Sprøde blade, ærter, radiser og urter fra Lammefjorden.|Crisp leaves, peas, radishes and herbs from Lammefjorden.',
    kroner: 49,
    per: 'kuvert',
    from: 4,
    days: 1,
    kcal: 140,
    contains: 'u',
  },
  surdejsbroed: {
    no: 5204,
    name: 'Surdejsbrød|Sourdough loaf',
    about:
      'Ølandshvede, hævet i to døgn og bagt på sten.|Öland wheat, raised for two days and baked on stone.',
    kroner: 48,
    days: 1,
    kcal: 240,
    contains: 'g',
  },
}

/**
 * Numbers run in blocks, 51 for dinners, 52 for the deli and 53 here, so a new cake continues from
 * 5304.
 */
const sweets: Dishes = {
  citrontaerte: {
    no: 5301,
    name: 'Citrontærte|Lemon tart',
    about:
      'Syrlig creme, brændt marengs og mørdej med smør. Til 8 personer.|Sharp curd, scorched meringue and butter pastry. Serves 8.',
    kroner: 219,
    days: 2,
    kcal: 380,
    contains: 'gem',
  },
  chokoladekage: {
    no: 5302,
    name: 'Mørk chokoladekage|Dark chocolate cake',
    about: '72 % chokolade og flagesalt. Næsten uden mel.|72% chocolate and flaked salt. Hardly any flour.',
    kroner: 239,
    days: 2,
    kcal: 450,
    contains: 'emn',
  },
  'fyldte-chokolader': {
    no: 5303,
    name: 'Fyldte chokolader, 16 stk.|Filled chocolates, 16 pieces',
    about: 'Havtorn, salmiak, brombær og karamel.|Sea buckthorn, salmiak, blackberry and caramel.',
    kroner: 165,
    per: 'æske',
    days: 1,
    kcal: 60,
    contains: 'mns',
  },
}

/**
 * A record reaches importers only through this list. The department names are Danish alone,
 * without an English half.
 */
export const departments: Department[] = [
  { id: 1, name: 'Køkken', dishes: dinners },
  { id: 2, name: 'Delikatesse', dishes: deli },
  { id: 3, name: 'Konditori', dishes: sweets },
]
