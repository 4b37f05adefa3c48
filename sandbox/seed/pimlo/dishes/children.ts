/*
 * Defines food for children's parties as a table from slug to dish, which the department list
 * takes in under id 4, so the numbers begin at 3401. All five slugs stand in one grid on the
 * children's party page, and a changed key must be changed there as well. Dishes counted by guest
 * or by piece have a `from` of 6, while the packs and the kagemand have none.
 */
import type { Dishes } from '../../catering/builder'

/**
 * `pictures` has one name for each figure the customer can pick, so a third figure would need a
 * third picture to keep the pairing. A pack's `kroner` covers the whole pack: 99 for twelve
 * poelsehorn is 8.25 each, while `kcal` 180 fits a single one. frugtspyd leaves out `contains`
 * instead of giving an empty string.
 */
export const children: Dishes = {
  kagemand: {
    no: 3401,
    name: 'Kagemand eller kagekone|Cake man or cake lady',
    about:
      'Brunsviger med glasur, slik og flag. Fødselaren skærer halsen.|Soft brown sugar cake with icing, sweets and flags. The birthday child cuts the first piece.',
    kroner: 229,
    days: 2,
    pictures: ['kagemand', 'kagekone'],
    kcal: 520,
    contains: 'gm',
    ask: [
      {
        title: 'Hvem skal det være?|Who shall it be?',
        as: 'switches',
        of: ['Kagemand|Cake man', 'Kagekone|Cake lady'],
      },
      { title: 'Navn i glasur|Name in icing', as: 'textarea', maxLength: 12, hint: 'Alma' },
      {
        title: 'Slik på kagen|Sweets on the cake',
        as: 'checklist',
        of: ['Lakrids|Liquorice', 'Vingummi|Wine gums', 'Skumfiduser|Marshmallows'],
      },
    ],
    options: { productLabelShortText: 'Populær' },
  },
  'mini-pizzaer': {
    no: 3402,
    name: 'Små pizzaer|Little pizzas',
    about:
      'To til hvert barn: én med ost og én med skinke.|Two for each child: one with cheese and one with ham.',
    kroner: 45,
    per: 'kuvert',
    from: 6,
    days: 1,
    kcal: 410,
    contains: 'gm',
    heats: true,
  },
  poelsehorn: {
    no: 3403,
    name: 'Pølsehorn|Sausage rolls',
    about:
      'Tolv pølsehorn med ketchup. De forsvinder først.|Twelve sausage rolls with ketchup. The first to go.',
    kroner: 99,
    per: 'pk.',
    days: 1,
    kcal: 180,
    contains: 'gemu',
    heats: true,
  },
  frugtspyd: {
    no: 3404,
    name: 'Frugt på pind|Fruit on sticks',
    about:
      'Jordbær, melon og vindruer. Uden tandstikker, der kan stikke.|Strawberries, melon and grapes. On sticks that don’t prick.',
    kroner: 22,
    from: 6,
    days: 1,
    kcal: 60,
  },
  cupcakes: {
    no: 3405,
    name: 'Cupcakes med krymmel|Cupcakes with sprinkles',
    about: 'Tolv vaniljecupcakes med lyserød creme.|Twelve vanilla cupcakes with pink cream.',
    kroner: 229,
    per: 'pk.',
    days: 2,
    kcal: 330,
    contains: 'gem',
  },
}
