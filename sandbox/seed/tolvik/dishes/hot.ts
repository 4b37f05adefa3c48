/*
 * Describes the hot dishes and buffets of a catering menu as plain data, typed by the catering
 * builder. Most entries are finished dishes with a price and a lead text, but two are put together
 * by the customer through groups under choose, and both use the same potato group. The lasagne
 * instead puts a question under ask. Texts for the customer are mostly Danish and English in one
 * string, split by a bar, while story, faq and the option labels are Danish only.
 */
import type { ChoiceGroup, Dishes } from '../../catering/builder'

/**
 * Shared by the grand buffet and the roast of your choice, so an added or removed potato dish
 * changes both. With min and max at 1, exactly one must be chosen. Entries are positional: text,
 * amount, then a short name, so the 0 has to be written out for the short name to land in third
 * place. The zero amounts let the group fit both dishes, since neither price depends on which
 * potatoes are picked. The name 'stegte-kartofler' also stands among the buffet's pictures.
 */
const potatoes: ChoiceGroup = {
  title: 'Kartofler|Potatoes',
  as: 'radiobuttons',
  min: 1,
  max: 1,
  autoScrollEnabled: true,
  of: [
    ['Flødekartofler|Potato gratin', 0, 'floedekartofler'],
    ['Små stegte kartofler|Small roast potatoes', 0, 'stegte-kartofler'],
    ['Kartoffelsalat|Potato salad', 0, 'kartoffelsalat'],
  ],
}

/**
 * The buffet wants exactly three mains of five and two salads of three. In the roast of your
 * choice the amounts are whole prices: 129, 159 or 199, unlike the 45 on the buffet's beef. Its
 * kroner and the label 'fra 129,-' repeat the cheapest roast, so a new price for the ham must be
 * made in all three places. Its mainProductFromGroupId is the dish's key followed by -1, and the
 * roasts are the first group; renaming the key means changing that option too.
 */
export const hot: Dishes = {
  'den-store-buffet': {
    no: 2301,
    name: 'Den store buffet|The grand buffet',
    about:
      'Tre retter, kartofler, salat og friskbagt brød. I sætter sammen.|Three mains, potatoes, salad and fresh bread. You put it together.',
    story: [
      'En buffet til hele familien, fra oldemor til de mindste. Vi steger, bager og skærer; I dækker bordet.',
      'Maden hentes kold på fade, og varmevejledningen følger med.',
    ],
    holds: ['500 g mad pr. kuvert', 'Friskbagt brød og rørt smør', 'Fade og serveringsbestik til låns'],
    kroner: 189,
    per: 'kuvert',
    from: 10,
    days: 4,
    pictures: ['den-store-buffet', 'kalveculotte', 'stegte-kartofler'],
    kcal: 980,
    contains: 'gemu',
    heats: true,
    choose: [
      {
        title: 'Vælg tre retter|Choose three mains',
        as: 'checklist',
        min: 3,
        max: 3,
        large: true,
        autoScrollEnabled: true,
        of: [
          ['Langtidsstegt kalveculotte|Slow-roasted veal rump', 0, 'kalveculotte'],
          ['Glaseret skinke|Glazed ham', 0, 'glaseret-skinke'],
          ['Kylling med estragon|Chicken with tarragon', 0, 'kylling-med-estragon'],
          ['Ovnbagt laks|Baked salmon', 0, 'ovnbagt-laks'],
          ['Helstegt oksemørbrad|Whole roast fillet of beef', 45, 'oksemoerbrad'],
        ],
      },
      potatoes,
      {
        title: 'Vælg to salater|Choose two salads',
        as: 'checklist',
        min: 2,
        max: 2,
        of: [
          ['Spidskål med æble|Pointed cabbage with apple', 0, 'spidskaalssalat'],
          ['Pastasalat med pesto|Pasta salad with pesto', 0, 'pastasalat'],
          ['Kold kartoffelsalat|Cold potato salad', 0, 'kartoffelsalat'],
        ],
      },
      {
        title: 'Brød|Bread',
        as: 'single',
        isHidden: true,
        of: ['Friskbagt brød og smør|Fresh bread and butter'],
      },
    ],
    faq: [
      ['Kan vi låne fade?', 'Ja, fade og bestik følger med. De leveres tilbage inden syv dage.'],
      [
        'Er der nok til de sultne?',
        'Vi regner med 500 g mad pr. kuvert. Børn under 12 spiser for det halve.',
      ],
    ],
    options: { stepByStepSubproductSelection: true, productLabelLongText: 'Til 10 eller flere' },
  },
  'flaeskesteg-med-det-hele': {
    no: 2302,
    name: 'Flæskesteg med det hele|Roast pork with all the trimmings',
    about:
      'Sprød svær, rødkål, brunede kartofler og skysovs.|Crisp crackling, red cabbage, caramelised potatoes and gravy.',
    kroner: 119,
    per: 'kuvert',
    from: 4,
    days: 3,
    kcal: 890,
    contains: 'mc',
    heats: true,
    options: {
      productVideoShow: true,
      productVideoText: 'Se, hvordan sværen bliver sprød',
      productVideoAvailable: 'tid2-flaeskesteg-med-det-hele',
    },
  },
  kalvesteg: {
    no: 2303,
    name: 'Kalvesteg stegt som vildt|Veal roasted like game',
    about:
      'Flødesovs, waldorfsalat, ribsgelé og hvide kartofler.|Cream sauce, Waldorf salad, redcurrant jelly and boiled potatoes.',
    kroner: 149,
    per: 'kuvert',
    from: 6,
    days: 3,
    kcal: 760,
    contains: 'mnc',
    heats: true,
  },
  tarteletter: {
    no: 2304,
    name: 'Tarteletter med høns i asparges|Vol-au-vents with chicken and asparagus',
    about:
      'To sprøde tarteletter til hver med cremet fyld og persille.|Two crisp cases each with a creamy filling and parsley.',
    kroner: 69,
    per: 'kuvert',
    from: 4,
    days: 2,
    kcal: 580,
    contains: 'gm',
    heats: true,
  },
  'frikadeller-og-kartoffelsalat': {
    no: 2305,
    name: 'Frikadeller og kartoffelsalat|Danish meatballs and potato salad',
    about:
      'Tre frikadeller til hver, kold kartoffelsalat og syltede agurker.|Three meatballs each, cold potato salad and pickled cucumber.',
    kroner: 79,
    per: 'kuvert',
    from: 4,
    days: 2,
    kcal: 690,
    contains: 'gemu',
    heats: true,
  },
  lasagne: {
    no: 2306,
    name: 'Lasagne til hele bordet|Lasagne for the whole table',
    about:
      'Kødsovs, som har simret i seks timer, og masser af ost. Til 8 personer.|Meat sauce that simmered for six hours, and plenty of cheese. Serves 8.',
    kroner: 449,
    per: 'stk.',
    days: 2,
    kcal: 620,
    contains: 'gem',
    heats: true,
    ask: [
      {
        title: 'Fyld|Filling',
        as: 'dropdown',
        of: ['Okse|Beef', 'Spinat og ricotta|Spinach and ricotta', ['Laks|Salmon', 40]],
      },
    ],
  },
  'laks-i-fad': {
    no: 2307,
    name: 'Hel side laks|A whole side of salmon',
    about:
      'Bagt med citron og dild, med kold agurkesauce. Til 8 personer.|Baked with lemon and dill, with cold cucumber sauce. Serves 8.',
    kroner: 549,
    per: 'stk.',
    days: 3,
    kcal: 430,
    contains: 'fm',
  },
  'groen-buffet': {
    no: 2308,
    name: 'Grøn buffet|Green buffet',
    about:
      'Falafler, bagt blomkål, linsesalat, hummus og fladbrød.|Falafels, baked cauliflower, lentil salad, hummus and flatbread.',
    kroner: 149,
    per: 'kuvert',
    from: 6,
    days: 3,
    kcal: 710,
    contains: 'gst',
    heats: true,
    options: { productLabelShortText: 'Uden kød' },
  },
  // Sold as its choices: the chosen roast sets the price.
  'steg-efter-eget-valg': {
    no: 2309,
    name: 'Steg efter eget valg|The roast of your choice',
    about: 'I vælger stegen og kartoflerne.|You choose the roast and the potatoes.',
    comesWith: ['Skysovs', 'Årstidens grønt'],
    kroner: 129,
    per: 'kuvert',
    from: 4,
    days: 3,
    pictures: ['kalveculotte'],
    kcal: 780,
    contains: 'mc',
    choose: [
      {
        title: 'Steg|Roast',
        as: 'radiobuttons',
        min: 1,
        max: 1,
        of: [
          ['Skinkesteg|Roast ham', 129, 'glaseret-skinke'],
          ['Kalveculotte|Veal rump', 159, 'kalveculotte'],
          ['Oksemørbrad|Fillet of beef', 199, 'oksemoerbrad'],
        ],
      },
      potatoes,
    ],
    options: { mainProductFromGroupId: 'steg-efter-eget-valg-1', priceLabel: 'fra 129,-' },
  },
}
