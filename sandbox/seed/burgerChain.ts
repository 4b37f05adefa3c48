/*
 * Builds the complete seed of a burger chain for tenant 6: its shops, catalog, discounts, vouchers
 * and punch card. Small local helpers register products in one shared `catalog` and pass ids on,
 * and the categories, price rules, upsell list and punch card refer to dishes by those ids. The
 * order therefore matters: choices come before the dishes that hold them, and dishes before
 * whatever lists them. The shops are made once when the module loads, while each call starts a new
 * catalog.
 */
import { CatalogBuilder, type Words } from './catalogBuilder'
import type { Seed, SeedShop, ShopHours } from './types'
import { voucherRule, vouchers } from './vouchers'

const timeZone = 'Europe/Copenhagen'

/**
 * Longitude comes before latitude. The position in the list decides a shop's number and id, so
 * inserting a place anywhere but at the end renumbers those after it.
 */
const places: [
  city: string,
  street: string,
  zip: string,
  longitude: number,
  latitude: number,
  hours: ShopHours,
][] = [
  ['Nørrebro', 'Nørrebrogade 88', '2200', 12.5503, 55.6938, 'usual'],
  ['Aalborg', 'Boulevarden 9', '9000', 9.9217, 57.0456, 'closesSoon'],
  ['Esbjerg', 'Kongensgade 35', '6700', 8.4519, 55.4664, 'closedNow'],
]

/**
 * Aalborg, at index 1, becomes shop 602 with an id ending in 0002. Every seed returned below
 * shares this one array, so changing a shop in one seed changes it in the others.
 */
const shops: SeedShop[] = places.map(([city, street, zip, longitude, latitude, hours], index) => ({
  id: `00000000-0000-0000-0006-${String(index + 1).padStart(12, '0')}`,
  shopName: `Zeffan ${city}`,
  shopNameAlias: city,
  shopNumber: 601 + index,
  shopAddress: { street, zip, city, country: 'DK' },
  shopCoordinates: [longitude, latitude],
  shopTimeZone: timeZone,
  shopPhone: '+45 70 00 00 06',
  shopTelephoneNumber: '+45 70 00 00 06',
  deliveryMethods: ['EAT_IN', 'PARKING_LOT'],
  offersHeatableFood: false,
  uvWebApiStoreId: 601 + index,
  hours,
  shopOptions: {
    tableServing: false,
    temporarilyClosedOptions: { closed: false, message: '' },
    paymentOptions: {
      prepaidOrdersEnabled: true,
      postpaidOrdersEnabled: false,
      shopPaymentOptionBypass: false,
    },
    deliveryMethods: [
      { ref: 'EAT_IN', ASAP: true },
      { ref: 'PARKING_LOT', ASAP: true },
    ],
    isSecretRestaurant: false,
    extraInfoBoxes: [],
  },
}))

export function burgerChainSeed(): Seed {
  const tenantId = 6
  const catalog = new CatalogBuilder(tenantId, 'da')

  // Gives each burger its own bread records, with ids built from the caller's: `zeffan` yields
  // `zeffan-bread-1`, `zeffan-bread-2` and the group `zeffan-bread`. Two calls with the same id
  // would collide.
  const bread = (id: string) => {
    // The English name hangs on the position: index 0 is Brioche and any later one Sourdough bun,
    // so a third bread needs more than a new entry in the list.
    const breads = (['Brioche', 'Surdejsbolle'] as const).map((name, index) =>
      catalog.part(`${id}-bread-${index + 1}`, { da: name, en: index ? 'Sourdough bun' : 'Brioche' }, 0, {
        picture: 'bun',
      }),
    )
    // Exactly one bread has to be picked, and the first is preselected, so the group starts out
    // with a valid answer.
    return catalog.group(`${id}-bread`, { da: 'Brød', en: 'Bread' }, breads, {
      appearance: 'radiobuttons',
      options: {
        description: 'Vælg brødtype',
        defaultSelected: breads[0],
        minQuantity: 1,
        maxQuantity: 1,
        useInGroupOnly: true,
        position: 1,
      },
    })
  }
  // Preselects every ingredient by its index, so three contents give `[0, 1, 2]` and the customer
  // takes away what is unwanted.
  const inside = (id: string, contents: Words[]) =>
    catalog.configuration(`${id}-inside`, 'Indhold', contents, {
      appearance: 'checklist',
      options: { defaultSelectedArray: contents.map((_, index) => index) },
    })
  const salad: Words = { da: 'Salat', en: 'Lettuce' }
  const onion: Words = { da: 'Løg', en: 'Onion' }
  const pickle: Words = { da: 'Syltet agurk', en: 'Pickles' }

  // `bread(id)` runs while the arguments are evaluated, so the breads are registered before the
  // burger that refers to them.
  const burger = (id: string, name: Words, kroner: number, description: Words) =>
    catalog.dish(id, name, kroner, {
      picture: 'burger',
      description,
      groups: [bread(id)],
      configurations: [inside(id, [salad, onion, pickle])],
      options: { canHaveMultipleProductSelections: true },
    })
  const burgers = [
    burger('zeffan', { da: 'Zeffan Burger', en: 'Zeffan Burger' }, 75, {
      da: 'To tynde bøffer, smeltet ost og løg fra panden.',
      en: 'Two thin patties, melted cheese and onions from the pan.',
    }),
    burger('flame', { da: 'Flammeburger', en: 'Flame burger' }, 79, {
      da: 'Grillet oksekød, jalapeño og chilimayo. Stærk.',
      en: 'Grilled beef, jalapeño and chilli mayo. Hot.',
    }),
    burger('halloumi', { da: 'Halloumiburger', en: 'Halloumi burger' }, 72, {
      da: 'Stegt halloumi, peberfrugt og mynteyoghurt.',
      en: 'Fried halloumi, peppers and mint yoghurt.',
    }),
  ]
  // Department ids used for dishes have to appear under `departments` in the returned seed: 5 for
  // sides, 6 for drinks and 7 for dips.
  const sides = [
    catalog.dish('fries', { da: 'Fritter', en: 'Fries' }, 30, { picture: 'fries', departmentId: 5 }),
    catalog.dish('rings', { da: 'Løgringe', en: 'Onion rings' }, 35, { picture: 'rings', departmentId: 5 }),
  ]
  const dips = [
    catalog.dish('dip-bearnaise', { da: 'Bearnaisemayo', en: 'Béarnaise mayo' }, 8, {
      picture: 'dip',
      departmentId: 7,
    }),
    catalog.dish('dip-smoke', { da: 'Røget ketchup', en: 'Smoked ketchup' }, 8, {
      picture: 'dip',
      departmentId: 7,
    }),
  ]
  const drinks = [
    catalog.dish('cola', { da: 'Cola', en: 'Cola' }, 25, { picture: 'drink', departmentId: 6 }),
    catalog.dish('rhubarb', { da: 'Rabarbersodavand', en: 'Rhubarb soda' }, 28, {
      picture: 'drink',
      departmentId: 6,
    }),
  ]
  // A record of its own at 0 kroner, so the burger sold for 75 keeps its price. No category lists
  // it; the punch card rule is what refers to it.
  const gift = catalog.dish('gift-burger', { da: 'Gratis Zeffan Burger', en: 'Free Zeffan Burger' }, 0, {
    picture: 'burger',
    options: { isPrize: { fromPunchCard: true }, type: 'punchCardGift' },
  })

  // The price of such a choice is its surcharge alone, 0 unless given. The department follows from
  // the picture, so a drink with any picture but `drink` would land among the sides.
  const menuChoice = (id: string, name: Words, picture: string, surcharge = 0) =>
    catalog.part(id, name, surcharge, { picture, departmentId: picture === 'drink' ? 6 : 5 })
  // Both meals offer these same records, so a surcharge changed here changes in both. The first
  // entry is the one preselected.
  const menuSides = [
    menuChoice('menu-fries', { da: 'Fritter', en: 'Fries' }, 'fries'),
    menuChoice('menu-rings', { da: 'Løgringe', en: 'Onion rings' }, 'rings', 5),
  ]
  const menuDrinks = [
    menuChoice('menu-cola', { da: 'Cola', en: 'Cola' }, 'drink'),
    menuChoice('menu-rhubarb', { da: 'Rabarbersodavand', en: 'Rhubarb soda' }, 'drink', 3),
  ]
  // Builds a meal from three groups, placed as burger, side and drink. For `zeffan` the meal is
  // `zeffan-menu` and its burger `zeffan-menu-main`, which keeps them apart from the burger sold
  // alone.
  const menu = (of: string, name: Words, kroner: number) => {
    const id = `${of}-menu`
    // The burger adds 0 because the meal's own price covers it, 110 for Zeffan. It is made anew
    // for each meal, since it carries its own bread and ingredients.
    const main = catalog.part(`${id}-main`, name, 0, {
      picture: 'burger',
      groups: [bread(`${id}-main`)],
      configurations: [inside(`${id}-main`, [salad, onion, pickle])],
    })
    // `ids` must not be empty, as its first entry becomes the default. Limits of 1 and 1 hold the
    // checklist to a single answer.
    const one = (group: string, title: Words, ids: string[], position: number) =>
      catalog.group(`${id}-${group}`, title, ids, {
        appearance: 'checklist',
        options: { defaultSelected: ids[0], minQuantity: 1, maxQuantity: 1, useInGroupOnly: true, position },
      })
    return catalog.dish(id, { da: `${name.da} menu`, en: `${name.en} meal` }, kroner, {
      picture: 'menu',
      departmentId: 2,
      options: { canHaveMultipleProductSelections: true },
      groups: [
        catalog.group(`${id}-burger`, { da: 'Burger', en: 'Burger' }, [main], {
          appearance: 'single',
          options: {
            defaultSelected: main,
            minQuantity: 1,
            maxQuantity: 1,
            useInGroupOnly: true,
            position: 1,
          },
        }),
        one('side', { da: 'Tilbehør', en: 'Side' }, menuSides, 2),
        one('drink', { da: 'Drikkevare', en: 'Drink' }, menuDrinks, 3),
      ],
    })
  }
  const menus = [
    menu('zeffan', { da: 'Zeffan Burger', en: 'Zeffan Burger' }, 110),
    menu('flame', { da: 'Flammeburger', en: 'Flame burger' }, 115),
  ]

  catalog.category(1, { da: 'Menuer', en: 'Meals' }, menus, { categoryType: 'MENU', isHomeCategory: true })
  catalog.category(2, { da: 'Burgere', en: 'Burgers' }, burgers)
  catalog.category(3, { da: 'Tilbehør', en: 'Sides' }, [...sides, ...dips])
  catalog.category(4, { da: 'Drikke', en: 'Drinks' }, drinks)

  // Wildcards match every shop and date. It is spread first in the rule below, so a field written
  // after it wins.
  const always = {
    tenantId,
    shopPattern: ['*'],
    orderingDatePattern: ['*-*-*'],
    dateRule: 'creationDate' as const,
  }
  // Ids written out by hand, such as `halloumi` in the price rule and `fries` in `usualOrder`, are
  // plain strings that nothing here checks, so renaming a dish means renaming them too.
  return {
    tenantId,
    alias: 'zeffan',
    brandName: 'Zeffan.',
    timeZone,
    colours: { main: '#1f4d36', paper: '#fbf3e2', ink: '#1d2a21' },
    products: catalog.products,
    categories: catalog.categories,
    departments: [
      { id: 1, name: 'Burgere' },
      { id: 2, name: 'Menuer' },
      { id: 5, name: 'Tilbehør' },
      { id: 6, name: 'Drikke' },
      { id: 7, name: 'Dips' },
    ],
    priceRules: [
      {
        ...always,
        id: 'two-for-one-halloumi',
        productSpecific: true,
        discountType: 'twoForOne',
        productPattern: ['halloumi'],
        options: {},
      },
      voucherRule(
        { code: 'TEN', id: 'voucher-ten' },
        {
          tenantId,
          discountType: 'percentDiscount',
          discountValue: 10,
          productPattern: [...menus, ...burgers],
        },
      ),
      voucherRule(
        { code: 'FRIES', id: 'voucher-fries' },
        { tenantId, discountType: 'percentDiscount', discountValue: 50, productPattern: sides },
      ),
    ],
    shops,
    pickupRules: [],
    upsellRules: [],
    upsellProductIds: [...dips, ...sides],
    vouchers: vouchers(shops),
    productTags: [],
    productAssignedTags: [],
    targetGroups: [],
    punchCardRules: [
      {
        id: 'punch-card',
        tenantId,
        numberOfPunchesRequiredForGift: 6,
        maxNumberOfPunches: 6,
        gifts: [{ giftId: gift }],
        giftIds: [gift],
        productPattern: '*',
        options: {},
        isActive: true,
      },
    ],
    funFacts: ['En flamme på 230 grader giver den bedste skorpe.'],
    holidays: [],
    usualOrder: ['zeffan', 'fries'],
    tenantSettings: {},
    toggles: {},
    catalogTexts: catalog.texts,
    terms:
      '<h2>Handelsbetingelser</h2><p>Du køber maden af den restaurant, som du henter den i. Priserne er med moms.</p>',
  }
}
