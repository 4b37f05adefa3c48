/*
 * Supplies the salads and other side dishes, all priced per piece with one day's notice and with
 * neither a minimum nor choices.
 */
import type { Dishes } from '../../catering/builder'

/**
 * How much a piece holds is told only in the about text, as 1 kg or a number of people, so a new
 * size means editing both the Danish and the English half. The potato gratin is the one side
 * marked heats. The page for sides lists all six keys by hand, and some also stand on the pages
 * for birthdays, confirmations and meatless food: a new dish appears on none of them until its key
 * is added to a grid.
 */
export const sides: Dishes = {
  kartoffelsalat: {
    no: 2401,
    name: 'Kold kartoffelsalat|Cold potato salad',
    about: 'Med purløg, radiser og en syrlig creme. 1 kg.|With chives, radishes and a tangy cream. 1 kg.',
    kroner: 69,
    per: 'stk.',
    days: 1,
    kcal: 160,
    contains: 'emu',
  },
  spidskaalssalat: {
    no: 2402,
    name: 'Spidskål med æble|Pointed cabbage with apple',
    about:
      'Sprød kål, æble, gulerod og en let dressing. 1 kg.|Crisp cabbage, apple, carrot and a light dressing. 1 kg.',
    kroner: 65,
    per: 'stk.',
    days: 1,
    kcal: 90,
    contains: 'mu',
  },
  'tomat-og-mozzarella': {
    no: 2403,
    name: 'Tomat og mozzarella|Tomato and mozzarella',
    about:
      'Modne tomater, mozzarella, basilikum og olivenolie. 1 kg.|Ripe tomatoes, mozzarella, basil and olive oil. 1 kg.',
    kroner: 89,
    per: 'stk.',
    days: 1,
    kcal: 180,
    contains: 'm',
  },
  pastasalat: {
    no: 2404,
    name: 'Pastasalat med kylling|Pasta salad with chicken',
    about:
      'Pasta, kylling, ærter og karrydressing. Børnene spiser den også.|Pasta, chicken, peas and curry dressing. The children eat it too.',
    kroner: 79,
    per: 'stk.',
    days: 1,
    kcal: 240,
    contains: 'gemu',
  },
  floedekartofler: {
    no: 2405,
    name: 'Flødekartofler|Potato gratin',
    about:
      'Tynde kartofler, fløde, løg og et gyldent låg. Til 6 personer.|Thin potatoes, cream, onion and a golden lid. Serves 6.',
    kroner: 109,
    per: 'stk.',
    days: 1,
    kcal: 310,
    contains: 'm',
    heats: true,
  },
  broedkurv: {
    no: 2406,
    name: 'Brødkurv|Bread basket',
    about:
      'Surdejsbrød, flute og rundstykker med rørt smør. Til 10 personer.|Sourdough, baguette and rolls with whipped butter. Serves 10.',
    kroner: 139,
    per: 'stk.',
    days: 1,
    kcal: 290,
    contains: 'gm',
  },
}
