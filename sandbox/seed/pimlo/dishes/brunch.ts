/*
 * Defines the brunch dishes as a table from slug to dish, with no logic of its own. The department
 * list imports the table under id 1, which is why the numbers start at 3101. Pages name dishes by
 * slug, so a renamed key must be renamed in the grids too: all six stand on the brunch page, and
 * two of them on the front page as well.
 */
import type { Dishes } from '../../catering/builder'

/**
 * `from` is the smallest number sold, so weekendbrunch starts at 4 covers of 119 kroner, or 476 in
 * all. The croissants are sold by the pack and have no `from`; the pack size, 8, is told only in
 * `extraInfoBoxes`, and `kcal` 310 fits one croissant. Only weekendbrunch and pandekagetaarn set
 * `heats`; the others leave it out instead of setting it to false.
 */
export const brunch: Dishes = {
  weekendbrunch: {
    no: 3101,
    name: 'Weekendbrunch|Weekend brunch',
    about:
      'Spejlæg, små pølser, skyr, pandekager med blåbær, jordbær og rundstykker.|Fried eggs, small sausages, skyr, pancakes with blueberries, strawberries and rolls.',
    story: [
      'Alt til en lang formiddag. Det varme er pakket for sig, så det kan i ovnen, mens kaffen løber igennem.',
    ],
    kroner: 119,
    per: 'kuvert',
    from: 4,
    days: 2,
    kcal: 860,
    contains: 'gemn',
    heats: true,
    choose: [
      {
        title: 'Noget at drikke|Something to drink',
        as: 'amount',
        max: 12,
        countPerAmount: true,
        displayPrices: true,
        of: [
          ['Friskpresset appelsinjuice, 1 l|Fresh orange juice, 1 l', 45, 'appelsinjuice'],
          ['Æblemost fra Fejø, 1 l|Apple juice from Fejø, 1 l', 39, 'aeblemost'],
        ],
      },
    ],
    options: { productLabelShortText: 'Populær' },
  },
  bagelbuffet: {
    no: 3102,
    name: 'Bagels til alle|Bagels for all',
    about:
      'Bagels, røget laks, flødeost, kylling og sprød salat. Saml selv.|Bagels, smoked salmon, cream cheese, chicken and crisp salad. Build your own.',
    kroner: 95,
    per: 'kuvert',
    from: 6,
    days: 2,
    kcal: 690,
    contains: 'gmft',
  },
  skyrbar: {
    no: 3103,
    name: 'Skyrbar med bær|Skyr bar with berries',
    about:
      'Skyr, granola, honning og friske bær i små glas.|Skyr, granola, honey and fresh berries in small glasses.',
    kroner: 35,
    from: 8,
    days: 1,
    kcal: 260,
    contains: 'mn',
  },
  pandekagetaarn: {
    no: 3104,
    name: 'Pandekager med blåbær|Pancakes with blueberries',
    about: 'Tykke pandekager, ahornsirup og en skål bær.|Thick pancakes, maple syrup and a bowl of berries.',
    kroner: 49,
    per: 'kuvert',
    from: 4,
    days: 1,
    kcal: 420,
    contains: 'gem',
    heats: true,
  },
  'croissanter-og-syltetoej': {
    no: 3105,
    name: 'Croissanter og syltetøj|Croissants and jam',
    about:
      'Smørcroissanter, som vi bager færdig samme morgen, og tre slags syltetøj.|Butter croissants, baked the same morning, and three kinds of jam.',
    kroner: 129,
    per: 'pk.',
    days: 1,
    kcal: 310,
    contains: 'gm',
    options: { extraInfoBoxes: '8 croissanter i en æske' },
  },
  'groen-brunch': {
    no: 3106,
    name: 'Grøn brunch|Green brunch',
    about:
      'Avocado, bagte tomater, svampe, hummus, frugt og surdejsbrød.|Avocado, baked tomatoes, mushrooms, hummus, fruit and sourdough.',
    kroner: 115,
    per: 'kuvert',
    from: 4,
    days: 2,
    kcal: 680,
    contains: 'gt',
    options: { productLabelShortText: 'Uden kød' },
  },
}
