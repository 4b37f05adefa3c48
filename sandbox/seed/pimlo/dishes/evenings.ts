/*
 * Defines the dinner dishes as a table from slug to dish, which the department list takes in under
 * id 3. Three are priced by the cover and start at 4; the other three are sold by the piece and
 * have no `from`. All six are placed by slug on the dinner page, and the tacos stand on the front
 * page and the green salad on the Bornholm page too.
 */
import type { Dishes } from '../../catering/builder'

/**
 * For the large trays, `kroner` buys the whole tray but `kcal` fits one portion. The paella is 549
 * for 6 people, or 91.50 each, which lies among the cover prices of 89 to 109, and its 640 is in
 * line with their 690 to 780. If a tray changes size, the price and the text change but `kcal`
 * stays.
 */
export const evenings: Dishes = {
  'byg-selv-tacos': {
    no: 3301,
    name: 'Byg selv-tacos|Build-your-own tacos',
    about:
      'Bløde tortillas, pulled pork, majs, avocado, lime og tre slags salsa.|Soft tortillas, pulled pork, corn, avocado, lime and three salsas.',
    kroner: 99,
    per: 'kuvert',
    from: 4,
    days: 2,
    kcal: 780,
    contains: 'gm',
    heats: true,
    ask: [
      {
        title: 'Hvor stærkt?|How hot?',
        as: 'radiobuttons',
        of: ['Mildt|Mild', 'Mellem|Medium', 'Stærkt|Hot'],
      },
    ],
  },
  'simregryde-med-kylling': {
    no: 3302,
    name: 'Simregryde med kylling|Slow-cooked chicken',
    about:
      'Kylling, rodfrugter og estragon i flødesauce med ris.|Chicken, root vegetables and tarragon in cream sauce with rice.',
    kroner: 89,
    per: 'kuvert',
    from: 4,
    days: 2,
    kcal: 690,
    contains: 'mc',
    heats: true,
  },
  'boeuf-bourguignon': {
    no: 3303,
    name: 'Boeuf bourguignon|Boeuf bourguignon',
    about:
      'Okse, perleløg og svampe i rødvin. Endnu bedre dagen efter.|Beef, pearl onions and mushrooms in red wine. Even better the day after.',
    kroner: 109,
    per: 'kuvert',
    from: 4,
    days: 3,
    kcal: 720,
    contains: 'cw',
    heats: true,
  },
  'paella-til-bordet': {
    no: 3304,
    name: 'Paella til bordet|Paella for the table',
    about:
      'Ris med safran, rejer, muslinger, kylling og citron. Til 6 personer.|Saffron rice with prawns, mussels, chicken and lemon. Serves 6.',
    kroner: 549,
    per: 'stk.',
    days: 3,
    kcal: 640,
    contains: 'fk',
    heats: true,
    notIn: ['Viborg', 'Horsens'],
    options: {
      productVideoShow: true,
      productVideoText: 'Se, hvordan den samles',
      productVideoAvailable: 'tid3-paella-til-bordet',
    },
  },
  'vegetarisk-moussaka': {
    no: 3305,
    name: 'Moussaka med linser|Moussaka with lentils',
    about:
      'Aubergine, linser, tomat og et lag bechamel. Til 6 personer.|Aubergine, lentils, tomato and a layer of béchamel. Serves 6.',
    kroner: 379,
    per: 'stk.',
    days: 2,
    kcal: 510,
    contains: 'gem',
    heats: true,
  },
  'stor-groen-salat': {
    no: 3306,
    name: 'Stor grøn salat|Large green salad',
    about:
      'Sprød salat, ærter, avocado, granatæble og en dressing, som smager af noget.|Crisp leaves, peas, avocado, pomegranate and a dressing with something to say.',
    kroner: 119,
    per: 'stk.',
    days: 1,
    kcal: 150,
    contains: 'u',
  },
}
