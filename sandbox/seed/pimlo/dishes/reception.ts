/*
 * Defines the reception dishes, id 2 in the department list, and the bites offered by the dish of
 * six kinds. The bites stand in a list of their own, which has to come before the table because
 * the table reads it while the module loads. The reception page places all six dishes by slug in
 * two grids of three, and tapasbraet is used on the front page and the Bornholm page as well.
 */
import type { Choice, Dishes } from '../../catering/builder'

/**
 * The annotation keeps each entry a `Choice`; without it TypeScript would infer arrays of strings
 * and numbers with no fixed places. Eight kinds stand against a required six, so at most two can
 * be removed before the choice can't be met. Only the prawn cocktail has a number other than 0.
 */
const bites: Choice[] = [
  ['Laksetatar på sprødt brød|Salmon tartare on crisp bread', 0, 'laksetatar'],
  ['Kylling i sprød kurv|Chicken in a crisp cup', 0, 'kyllingekurv'],
  ['Tomat og mozzarella|Tomato and mozzarella', 0, 'tomatspyd'],
  ['Serrano og melon|Serrano and melon', 0, 'serrano-melon'],
  ['Gedeost og honning|Goat cheese and honey', 0, 'gedeost'],
  ['Roastbeef og peberrod|Roast beef and horseradish', 0, 'roastbeefrulle'],
  ['Rejer i glas|Prawn cocktail', 8, 'rejeglas'],
  ['Chokoladetrøffel|Chocolate truffle', 0, 'troeffel'],
]

/**
 * `from: 10` and the label 'Til 10 eller flere' state the same minimum, so change them together;
 * the smallest order is 10 covers at 139, or 1390 kroner before extras. The extras of tapasbraet
 * have no `min`, so none has to be taken, and their `max` of 3 equals the length of the list, so
 * all can be.
 */
export const reception: Dishes = {
  'seks-slags-til-glasset': {
    no: 3201,
    name: 'Seks slags til glasset|Six bites for a toast',
    about:
      'Seks små mundfulde til hver gæst. I vælger dem, eller vi gør.|Six small bites for each guest. You choose them, or we do.',
    kroner: 139,
    per: 'kuvert',
    from: 10,
    days: 3,
    kcal: 610,
    contains: 'gemfn',
    choose: [
      {
        title: 'Vælg seks slags|Choose six kinds',
        as: 'checklist',
        min: 6,
        max: 6,
        subProductRandomChoice: true,
        of: bites,
      },
    ],
    faq: [
      ['Hvor længe rækker seks slags?', 'Til et par timer. Skal I ikke have andet, så tag ni.'],
      ['Kan de stå fremme?', 'Ja, i to timer. Vi pakker dem, så halvdelen kan blive i køleskabet.'],
    ],
    options: { productLabelLongText: 'Til 10 eller flere' },
  },
  tapasbraet: {
    no: 3202,
    name: 'Tapasbræt|Tapas board',
    about:
      'Serrano, salami, manchego, oliven, mandler og frisk brød.|Serrano, salami, manchego, olives, almonds and fresh bread.',
    kroner: 109,
    per: 'kuvert',
    from: 2,
    days: 1,
    kcal: 740,
    contains: 'gmn',
    choose: [
      {
        title: 'Tag mere med|Take more',
        as: 'checklist',
        free: 1,
        max: 3,
        hideAdditionalPrice: false,
        of: [
          ['Hummus|Hummus', 15, 'hummus'],
          ['Aioli|Aioli', 15, 'aioli'],
          ['Marinerede artiskokker|Marinated artichokes', 25, 'artiskokker'],
        ],
      },
    ],
  },
  sliders: {
    no: 3203,
    name: 'Tre små burgere|Three little burgers',
    about:
      'Okse, kylling og halloumi i små briocheboller.|Beef, chicken and halloumi in little brioche buns.',
    kroner: 85,
    per: 'kuvert',
    from: 8,
    days: 2,
    kcal: 720,
    contains: 'gemt',
    heats: true,
  },
  'mini-smoerrebroed': {
    no: 3204,
    name: 'Små håndmadder|Little open sandwiches',
    about:
      'Tre små til hver: rejer, roastbeef og ost. Ingen kniv og gaffel.|Three small ones each: prawns, roast beef and cheese. No knife or fork.',
    kroner: 72,
    per: 'kuvert',
    from: 8,
    days: 2,
    kcal: 430,
    contains: 'gemku',
  },
  'snacks-til-bobler': {
    no: 3205,
    name: 'Snacks til bobler|Snacks for bubbles',
    about:
      'Ristede mandler, oliven, ostepinde og chips af rødder.|Toasted almonds, olives, cheese straws and root crisps.',
    kroner: 45,
    per: 'kuvert',
    from: 6,
    days: 1,
    kcal: 380,
    contains: 'gmn',
  },
  gazpacho: {
    no: 3206,
    name: 'Kold suppe i små glas|Chilled soup in little glasses',
    about:
      'Tomat, agurk og et drys basilikum. Serveres iskold.|Tomato, cucumber and a little basil. Serve ice cold.',
    kroner: 25,
    from: 10,
    days: 1,
    kcal: 70,
    contains: 'c',
    notIn: ['Viborg'],
  },
}
