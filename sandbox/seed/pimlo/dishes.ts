/*
 * Holds a menu of brunch, reception and cake dishes as plain data and exports it as one list of
 * departments. The dish tables come first because the list at the bottom reads them while the
 * module loads. Each table maps a slug to a dish, whose name and description put Danish before the
 * bar and English after it. Article numbers follow the department: 3000, plus a hundred times its
 * id, plus the place in the table, so the second reception dish is 3202.
 */
import type { Department, Dishes } from '../catering/builder'

/**
 * The slug is the object key, so a table can't hold two dishes under one slug. The drinks are
 * taken by amount rather than ticked, with a `max` of 12, and each one is a triple of label,
 * number and short name.
 */
const brunch: Dishes = {
  weekendbrunch: {
    no: 3101,
    name: 'Weekendbrunch|Weekend brunch',
    about:
      'Røræg, små pølser, skyr med bær, ost, pandekager og rundstykker.|Scrambled eggs, small sausages, skyr with berries, cheese, pancakes and rolls.',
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
        of: [
          ['Friskpresset appelsinjuice, 1 l|Fresh orange juice, 1 l', 45, 'appelsinjuice'],
          ['Æblemost fra Fejø, 1 l|Apple juice from Fejø, 1 l', 39, 'aeblemost'],
        ],
      },
    ],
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
  yoghurtbar: {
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
}

/**
 * Six bites sets both `min` and `max` to 6, so the checklist asks for exactly six of its eight
 * kinds. Dropping three kinds would leave five and make the choice impossible to complete; go
 * below six only by lowering both bounds, the name and the title as well.
 */
const reception: Dishes = {
  'seks-slags-til-glasset': {
    no: 3201,
    name: 'Seks slags til glasset|Six bites for a toast',
    about:
      'Små munde fulde: laks, kylling, tomat, ost, skinke og noget sødt.|Small bites: salmon, chicken, tomato, cheese, ham and something sweet.',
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
        of: [
          ['Laksetatar på sprødt brød|Salmon tartare on crisp bread', 0, 'laksetatar'],
          ['Kylling i sprød kurv|Chicken in a crisp cup', 0, 'kyllingekurv'],
          ['Tomat og mozzarella|Tomato and mozzarella', 0, 'tomatspyd'],
          ['Serrano og melon|Serrano and melon', 0, 'serrano-melon'],
          ['Gedeost og honning|Goat cheese and honey', 0, 'gedeost'],
          ['Roastbeef og peberrod|Roast beef and horseradish', 0, 'roastbeefrulle'],
          ['Rejer i glas|Prawn cocktail', 8, 'rejeglas'],
          ['Chokoladetrøffel|Chocolate truffle', 0, 'troeffel'],
        ],
      },
    ],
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
}

/**
 * `kcal` fits one portion, not the item sold: the macaron box holds 24 pieces and lists 80, which
 * spread over the box would be little more than 3 each. Questions under `ask` use bare labels,
 * unlike the triples under `choose`.
 */
const cakes: Dishes = {
  hindbaerdroem: {
    no: 3301,
    name: 'Hindbærdrøm|Raspberry dream',
    about:
      'Hvid chokolademousse, hindbærgelé og mandelbund. Til 10 personer.|White chocolate mousse, raspberry jelly and almond base. Serves 10.',
    kroner: 279,
    days: 3,
    kcal: 410,
    contains: 'gemn',
  },
  kagemand: {
    no: 3302,
    name: 'Kagemand eller kagekone|Cake man or cake lady',
    about:
      'Brunsviger med glasur, slik og flag. Halsen skæres af fødselaren.|Soft brown sugar cake with icing, sweets and flags. The birthday child cuts the first piece.',
    kroner: 229,
    days: 2,
    kcal: 520,
    contains: 'gm',
    ask: [
      {
        title: 'Hvem skal det være?|Who shall it be?',
        as: 'switches',
        of: ['Kagemand|Cake man', 'Kagekone|Cake lady'],
      },
      { title: 'Navn i glasur|Name in icing', as: 'textarea', maxLength: 12, hint: 'Alma' },
    ],
  },
  macarons: {
    no: 3303,
    name: 'Macarons, 24 stk.|Macarons, 24 pieces',
    about: 'Hindbær, pistacie, vanilje og mørk chokolade.|Raspberry, pistachio, vanilla and dark chocolate.',
    kroner: 199,
    per: 'æske',
    days: 3,
    kcal: 80,
    contains: 'emn',
  },
  'petit-fours': {
    no: 3304,
    name: 'Små kager til kaffen|Little cakes for the coffee',
    about:
      'Fire små kager til hver: citron, chokolade, nød og bær.|Four little cakes each: lemon, chocolate, nut and berry.',
    kroner: 59,
    per: 'kuvert',
    from: 6,
    days: 2,
    kcal: 430,
    contains: 'gemn',
  },
}

/**
 * Ids are written out, not taken from the position, so the array can be reordered without changing
 * them. A new department needs an unused id and article numbers in the matching hundred, as id 2
 * goes with 3201 to 3203.
 */
export const departments: Department[] = [
  { id: 1, name: 'Brunch', dishes: brunch },
  { id: 2, name: 'Reception', dishes: reception },
  { id: 3, name: 'Kager', dishes: cakes },
]
