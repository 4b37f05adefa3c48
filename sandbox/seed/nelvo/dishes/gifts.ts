/*
 * Describes the gifts as plain data, using more of the optional fields than a simple dish needs:
 * choices, a free text from the customer, a story and labels. The labels are only words; the dates
 * on which a product can be collected are set by rules in the brand's index file.
 */
import type { Dishes } from '../../catering/builder'

/**
 * The hamper takes exactly one bottle, and its age restriction covers the whole product, even with
 * apple juice. The New Year’s menu is looked up by its key in the rules, and its note about 31
 * December must agree with the date there. Company gifts start at 20, so at 20 × 395 = 7900
 * kroner.
 */
export const gifts: Dishes = {
  'kurv-til-vaerten': {
    no: 5501,
    name: 'Kurv til værten|A hamper for the host',
    about:
      'Ost, pølse, knækbrød, chokolade og en flaske, som du vælger.|Cheese, sausage, crispbread, chocolate and a bottle of your choice.',
    kroner: 495,
    per: 'stk.',
    days: 2,
    contains: 'gmnw',
    choose: [
      {
        title: 'Flasken|The bottle',
        as: 'radiobuttons',
        min: 1,
        max: 1,
        of: [
          ['Riesling|Riesling', 0, 'riesling'],
          ['Pinot noir|Pinot noir', 40, 'pinot-noir'],
          ['Æblemost|Apple juice', 0, 'aeblemost'],
        ],
      },
    ],
    ask: [
      { title: 'Kort til kurven|Card for the hamper', as: 'textarea', maxLength: 90, hint: 'Tak for sidst' },
    ],
    options: { ageRestriction: true },
  },
  'nytaarsmenu-fire-retter': {
    no: 5502,
    name: 'Nytårsmenu, fire retter|New Year’s menu, four courses',
    about:
      'Rogn og blinis, kammusling, okse med trøffel og mørk chokolade.|Roe and blinis, scallop, beef with truffle and dark chocolate.',
    story: ['Alt er nummereret. Det sværeste er at åbne æsken.'],
    kroner: 749,
    per: 'kuvert',
    from: 2,
    days: 6,
    kcal: 1490,
    contains: 'gemfkw',
    heats: true,
    options: {
      productLabelLongText: 'Kun få tilbage',
      extraInfoBoxes: 'Hentes 31. december mellem kl. 10 og 15',
    },
  },
  'glasur-til-midnat': {
    no: 5503,
    name: 'Kransekagekonfekt|Marzipan confectionery',
    about:
      'Tolv små stykker med nougat og mørk chokolade.|Twelve small pieces with nougat and dark chocolate.',
    kroner: 145,
    per: 'pk.',
    days: 2,
    kcal: 130,
    contains: 'en',
  },
  'gaver-til-firmaet': {
    no: 5504,
    name: 'Gaver til firmaet|Gifts for the company',
    about:
      'Fra 20 kurve og op. Vi pakker dem, og I skriver hilsenen.|From twenty hampers up. We pack them, you write the greeting.',
    kroner: 395,
    per: 'stk.',
    from: 20,
    days: 10,
    contains: 'gmn',
    options: { advertisement: 'https://www.nelvo.example/company-gifts', priceLabel: 'Fra 395,-' },
  },
}
