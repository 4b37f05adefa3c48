/*
 * Supplies the dishes for New Year's Eve: three menus that pass through one helper, and a pack of
 * small cakes written out in full. The helper lays shared defaults under each dish, so a field
 * given by the dish wins, while the options of both are merged key by key.
 */
import type { CateringDish, Dishes } from '../../catering/builder'

/** Can be ordered from 1 December and collected on 31 December. */
const menu = (no: number, kroner: number, dish: Omit<CateringDish, 'no' | 'kroner'>): CateringDish => ({
  no,
  kroner,
  per: 'kuvert',
  from: 2,
  days: 5,
  heats: true,
  ...dish,
  options: { extraInfoBoxes: 'Hentes 31. december mellem kl. 9 og 14', ...dish.options },
})

/**
 * Menu 2701 ends up with from 2, days 5 and heats true, and its options hold both the collection
 * text and its own label, because the helper writes options after spreading the dish. Entry 2704
 * skips the helper, so it has days 3 and no from, heats or collection text. The tenant's New Year
 * pickup rules name the three menus by these keys, so a renamed key must change there too.
 */
export const newYear: Dishes = {
  'nytaarsmenu-tre-retter': menu(2701, 399, {
    name: 'Nytårsmenu, tre retter|New Year’s menu, three courses',
    about:
      'Hummersuppe, oksemørbrad med trøffelsauce og champagneis med bær.|Lobster soup, fillet of beef with truffle sauce and champagne ice with berries.',
    story: ['Alt er lavet og pakket i den rækkefølge, som det skal varmes i. I har tid til talen.'],
    kcal: 1340,
    contains: 'gemkw',
    choose: [
      {
        title: 'Forret|Starter',
        as: 'radiobuttons',
        min: 1,
        max: 1,
        of: [
          ['Hummersuppe|Lobster soup', 0, 'hummersuppe'],
          ['Røget laks med rogn|Smoked salmon with roe', 0, 'laks-med-rogn'],
        ],
      },
    ],
    options: { productLabelLongText: 'Bestil før 27. december' },
  }),
  'nytaarsmenu-groen': menu(2702, 329, {
    name: 'Grøn nytårsmenu|Green New Year’s menu',
    about:
      'Jordskokkesuppe, svampewellington og chokoladekage med kirsebær.|Jerusalem artichoke soup, mushroom Wellington and chocolate cake with cherries.',
    kcal: 1120,
    contains: 'gemn',
  }),
  nytaarstorsk: menu(2703, 249, {
    name: 'Nytårstorsk|New Year’s cod',
    about:
      'Kogt torsk med sennepssovs, rødbeder, æg og nye kartofler.|Poached cod with mustard sauce, beetroot, egg and potatoes.',
    kcal: 640,
    contains: 'femu',
  }),
  kransekagestykker: {
    no: 2704,
    name: 'Kransekage til midnat, 8 stk.|Marzipan cakes for midnight, 8 pieces',
    about: 'Små stykker med chokolade i begge ender.|Small pieces dipped in chocolate at both ends.',
    kroner: 119,
    per: 'pk.',
    days: 3,
    kcal: 240,
    contains: 'en',
  },
}
