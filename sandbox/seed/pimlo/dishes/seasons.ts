/*
 * Defines the holiday menus as a table from slug to dish, which the department list takes in under
 * id 6. Three of the four are also named by slug in the brand's pickup limits, which tie them to
 * their season; ris-a-la-mande has no such limit.
 */
import type { Dishes } from '../../catering/builder'

/**
 * Dates shown to the customer are copies of the pickup limits: 'November og december' for months
 * 11 and 12, and 'Hentes 30. eller 31. december' for days 30 and 31. Changing one side leaves the
 * other behind. In the same way, the 5 `days` of the Christmas lunch are repeated in the note on
 * the holidays page.
 */
export const seasons: Dishes = {
  paaskefrokost: {
    no: 3601,
    name: 'Påskefrokost|Easter lunch',
    about:
      'Tre slags sild, æg med rejer, lammekølle, ost og en hel del snaps til.|Three kinds of herring, eggs with prawns, leg of lamb, cheese, and the schnapps is up to you.',
    kroner: 229,
    per: 'kuvert',
    from: 6,
    days: 4,
    kcal: 1180,
    contains: 'gemfku',
    heats: true,
  },
  'julefrokost-klassisk': {
    no: 3602,
    name: 'Julefrokosten|Christmas lunch',
    about:
      'Sild, fiskefilet, ribbensteg, medister, rødkål og ris à l’amande.|Herring, fried fish, roast pork, sausage, red cabbage and rice pudding with cherries.',
    kroner: 249,
    per: 'kuvert',
    from: 8,
    days: 5,
    kcal: 1460,
    contains: 'gemfnu',
    heats: true,
    options: { productLabelLongText: 'November og december' },
  },
  'ris-a-la-mande': {
    no: 3603,
    name: 'Ris à l’amande|Rice pudding with almonds',
    about:
      'Med varm kirsebærsauce og én hel mandel. Til 8 personer.|With warm cherry sauce and one whole almond. Serves 8.',
    kroner: 189,
    per: 'stk.',
    days: 2,
    kcal: 380,
    contains: 'mn',
  },
  'nytaarsaften-for-to': {
    no: 3604,
    name: 'Nytårsaften for to|New Year’s Eve for two',
    about:
      'Hummerbisque, kalvemørbrad og chokoladefondant. Klar på en halv time.|Lobster bisque, veal tenderloin and chocolate fondant. Ready in half an hour.',
    kroner: 699,
    per: 'menu',
    days: 6,
    kcal: 1290,
    contains: 'gemk',
    heats: true,
    options: { extraInfoBoxes: 'Hentes 30. eller 31. december' },
  },
}
