/*
 * Builds the seed of a burger chain for one of five countries, from a table that gives each its
 * language, time zone, shops and money conversion. The menu is written once, in Danish kroner, and
 * goes through a CatalogBuilder that is given the country's language and converter. chainSeed
 * fills that builder first, then makes the shops, and finally joins both with price rules and
 * vouchers. The ids returned by fillCatalog are what the voucher rules and upsell list refer to,
 * so the catalogue has to be filled before the seed is put together.
 */
import type { DeliveryChoiceKey } from '@/domains2/libraries/enums'
import type { Language } from '@/i18n/build/catalogs'
import { CatalogBuilder, type Words } from './catalogBuilder'
import type { Seed, SeedShop, ShopHours } from './types'
import { voucherRule, vouchers } from './vouchers'

interface Country {
  alias: string
  brandName: string
  language: Language
  timeZone: string
  /**
   * Converts a Danish price to the country's own. Amounts that don't pass through the builder,
   * such as deposits, delivery and discounts, must be converted with it by hand.
   */
  money: (kroner: number) => number
  /**
   * Longitude comes before latitude, and the order of the shops matters: shopsOf picks opening
   * hours and ways of delivery by position.
   */
  places: [city: string, street: string, zip: string, longitude: number, latitude: number][]
}

const sameMoney = (kroner: number) => kroner

/**
 * Keyed by tenant id; a tenant that isn't here gets no seed from chainSeed.
 */
const countries: Record<number, Country> = {
  100: {
    alias: 'corvane',
    brandName: 'Corvane',
    language: 'da',
    timeZone: 'Europe/Copenhagen',
    money: sameMoney,
    places: [
      ['København', 'Vesterbrogade 20', '1620', 12.5575, 55.6735],
      ['Aarhus', 'Åboulevarden 31', '8000', 10.2079, 56.1566],
      ['Odense', 'Vestergade 44', '5000', 10.3837, 55.3963],
    ],
  },
  101: {
    alias: 'corvane-gl',
    brandName: 'Corvane Grønland',
    language: 'da',
    timeZone: 'America/Godthab',
    // Whole kroner: 69 becomes 77.28 and is rounded to 77.
    money: (kroner) => Math.round(kroner * 1.12),
    places: [['Nuuk', 'Imaneq 18', '3900', -51.7361, 64.1766]],
  },
  102: {
    alias: 'corvane-fo',
    brandName: 'Corvane Faroe Islands',
    language: 'da',
    timeZone: 'Atlantic/Faroe',
    // 69 becomes 73.14, rounded to 73.
    money: (kroner) => Math.round(kroner * 1.06),
    places: [['Tórshavn', 'Niels Finsens gøta 9', '100', -6.7712, 62.0107]],
  },
  103: {
    alias: 'corvane-no',
    brandName: 'Corvane Norway',
    language: 'no',
    timeZone: 'Europe/Oslo',
    // 69 becomes 110.4, rounded to 110.
    money: (kroner) => Math.round(kroner * 1.6),
    places: [
      ['Oslo', 'Karl Johans gate 12', '0154', 10.7461, 59.9119],
      ['Bergen', 'Torgallmenningen 3', '5014', 5.3242, 60.3925],
    ],
  },
  104: {
    alias: 'corvane-de',
    brandName: 'Corvane Germany',
    language: 'de',
    timeZone: 'Europe/Berlin',
    // Rounding before the division by 10 leaves one decimal: 79 gives 105.33, then 105, then 10.5.
    money: (kroner) => Math.round(kroner / 0.75) / 10,
    places: [['Hamburg', 'Mönckebergstraße 7', '20095', 10.0016, 53.5511]],
  },
}

/**
 * One array for all shops, which is why shopsOf spreads it into a new array for each shop.
 */
const allWays: DeliveryChoiceKey[] = ['EAT_IN', 'PARKING_LOT', 'TAKE_OUT', 'DELIVERY']
/**
 * Matched to shops by position, so a country with three shops shows all three states; a fourth
 * shop would fall back to the usual hours.
 */
const hoursInOrder: ShopHours[] = ['usual', 'closesSoon', 'closedNow']

/**
 * Derives everything about a shop from its row in the table and its position there. Apart from the
 * hours, shops differ in that the second one offers take-away alone and has no table serving.
 */
function shopsOf(tenantId: number, { places, timeZone, money, brandName }: Country): SeedShop[] {
  return places.map(([city, street, zip, longitude, latitude], index) => {
    // Tenant 100 counts from 1, the others from their tenant id: the second shop of tenant 103 is
    // 10302. The shop's id pads this number to twelve digits, and its shop number adds 10000,
    // giving 20302.
    const number = tenantId === 100 ? index + 1 : tenantId * 100 + index + 1
    // True for Aarhus and Bergen; countries with a single shop have none like this.
    const takeAwayOnly = index === 1
    const deliveryMethods = takeAwayOnly ? (['TAKE_OUT'] as const) : allWays
    return {
      id: `00000000-0000-0000-0000-${String(number).padStart(12, '0')}`,
      shopName: `${brandName.split(' ')[0]} ${city}`,
      shopNameAlias: city,
      shopNumber: 10000 + number,
      foreignShopId: { onlinePosShopId: 10000 + number },
      shopAddress: { street, zip, city, country: places === countries[104]?.places ? 'DE' : 'DK' },
      shopCoordinates: [longitude, latitude],
      shopTimeZone: timeZone,
      shopPhone: '+45 70 00 01 00',
      shopTelephoneNumber: '+45 70 00 01 00',
      deliveryMethods: [...deliveryMethods],
      offersHeatableFood: false,
      uvWebApiStoreId: null,
      hours: hoursInOrder[index] ?? 'usual',
      shopOptions: {
        tableServing: !takeAwayOnly,
        temporarilyClosedOptions: { closed: false, message: '' },
        paymentOptions: {
          prepaidOrdersEnabled: true,
          postpaidOrdersEnabled: false,
          shopPaymentOptionBypass: false,
        },
        deliveryMethods: deliveryMethods.map((ref) => ({
          ref,
          ASAP: true,
          ...(ref === 'DELIVERY' && { prices: { standard: money(39) } }),
        })),
        recommendationEngineEnabled: true,
        isSecretRestaurant: false,
        extraInfoBoxes: [],
      },
    }
  })
}

/**
 * The ids are repeated as departmentId in fillCatalog, so change them in both places.
 */
const departments = [
  { id: 1, name: 'Burgere' },
  { id: 2, name: 'Menuer' },
  { id: 5, name: 'Tilbehør' },
  { id: 6, name: 'Drikkevarer' },
  { id: 7, name: 'Dips' },
]

/**
 * The position is what counts: 0 is regular and 1 is large, and forSize shows its groups by that
 * index.
 */
const sizes: Words[] = [
  { da: 'Normal', en: 'Regular', de: 'Normal' },
  { da: 'Stor', en: 'Large', de: 'Groß' },
]

/**
 * Adds dishes, menu parts and categories to the builder and returns the ids of the dishes by kind.
 * Prices given to dish and part are Danish kroner; money is needed here just for the deposit.
 */
function fillCatalog(catalog: CatalogBuilder, money: Country['money']) {
  const burgers = [
    catalog.dish('classic', { da: 'Classic burger', en: 'Classic burger' }, 69, {
      picture: 'burger',
      description: {
        da: 'Oksekød, cheddar, syltede agurker og husets dressing i brioche.',
        en: 'Beef, cheddar, pickles and our own dressing in brioche.',
        de: 'Rindfleisch, Cheddar, Gewürzgurken und unsere Haussoße im Briochebrötchen.',
      },
    }),
    catalog.dish('bacon', { da: 'Baconburger', en: 'Bacon burger' }, 79, {
      picture: 'burger',
      description: {
        da: 'Sprød bacon, karamelliserede løg og røget mayo.',
        en: 'Crisp bacon, caramelised onions and smoked mayo.',
        de: 'Knuspriger Speck, karamellisierte Zwiebeln und Rauchmayonnaise.',
      },
    }),
    catalog.dish('garden', { da: 'Havens burger', en: 'Garden burger', de: 'Gartenburger' }, 72, {
      picture: 'burger',
      description: {
        da: 'Kikærtebøf, avocado, rødløg og urtecreme. Vegansk.',
        en: 'Chickpea patty, avocado, red onion and herb cream. Vegan.',
        de: 'Kichererbsenbratling, Avocado, rote Zwiebeln und Kräutercreme. Vegan.',
      },
    }),
  ]
  // These names are shared by the dish and its menu parts, so both read the same in every
  // language.
  const fries: Words = { da: 'Pommes frites', en: 'Fries', no: 'Pommes frites', de: 'Pommes' }
  const sweetFries: Words = {
    da: 'Søde kartoffelfritter',
    en: 'Sweet potato fries',
    no: 'Søtpotetfries',
    de: 'Süßkartoffelpommes',
  }
  const cola: Words = { da: 'Cola', en: 'Cola' }
  const lemonade: Words = {
    da: 'Hyldeblomstsaft',
    en: 'Elderflower cordial',
    no: 'Hylleblomstsaft',
    de: 'Holunderschorle',
  }
  const water: Words = { da: 'Kildevand', en: 'Spring water', no: 'Kildevann', de: 'Mineralwasser' }
  // Nested in the data for the till, so it is converted here. Cola and water carry it, also as
  // menu parts; the cordial doesn't.
  const deposit = { onlinePosRules: { cart: [{ name: 'Pant', inclPrice: money(1) }] } }

  const sides = [
    catalog.dish('fries', fries, 32, { picture: 'fries', departmentId: 5 }),
    catalog.dish('sweet-fries', sweetFries, 38, { picture: 'fries', departmentId: 5 }),
  ]
  const drinks = [
    catalog.dish('cola', cola, 28, { picture: 'drink', departmentId: 6, foreignIds: deposit }),
    catalog.dish('lemonade', lemonade, 28, { picture: 'drink', departmentId: 6 }),
    catalog.dish('water', water, 22, { picture: 'drink', departmentId: 6, foreignIds: deposit }),
  ]
  const dips = [
    catalog.dish('aioli', { da: 'Aioli', en: 'Aioli' }, 9, { picture: 'dip', departmentId: 7 }),
    catalog.dish('chili-mayo', { da: 'Chilimayo', en: 'Chilli mayo', de: 'Chilimayo' }, 9, {
      picture: 'dip',
      departmentId: 7,
    }),
  ]

  // Makes the sides and drinks of one menu size. Each size needs parts of its own because a part
  // has one price: sweet potato fries cost 6 in a regular menu and 6 + 7 = 13 in a large one. The
  // size in the id keeps the two apart.
  const partsOfSize = (size: 'regular' | 'large', surcharge: number) => ({
    fries: [
      catalog.part(`menu-fries-${size}`, fries, surcharge, { picture: 'fries', departmentId: 5 }),
      catalog.part(`menu-sweet-fries-${size}`, sweetFries, surcharge + 6, {
        picture: 'fries',
        departmentId: 5,
      }),
    ],
    drinks: [
      catalog.part(`menu-cola-${size}`, cola, surcharge, {
        picture: 'drink',
        departmentId: 6,
        foreignIds: deposit,
      }),
      catalog.part(`menu-lemonade-${size}`, lemonade, surcharge, { picture: 'drink', departmentId: 6 }),
    ],
  })
  // Built once, outside menu, so that both menus refer to the same parts instead of registering
  // the same ids twice.
  const regular = partsOfSize('regular', 0)
  const large = partsOfSize('large', 7)
  // Separate from the dips sold alone, hence the menu- prefix; the price of 9 is the same.
  const menuDips = [
    catalog.part('menu-aioli', { da: 'Aioli', en: 'Aioli' }, 9, { picture: 'dip', departmentId: 7 }),
    catalog.part('menu-chili-mayo', { da: 'Chilimayo', en: 'Chilli mayo' }, 9, {
      picture: 'dip',
      departmentId: 7,
    }),
  ]

  // Builds one meal around a burger. All ids start with the burger's: classic gives classic-menu,
  // classic-menu-size and classic-menu-extra-cheese, so the meals can't clash.
  const menu = (burger: string, name: Words, kroner: number) => {
    const id = `${burger}-menu`
    const sizeId = `${id}-size`
    // Made anew for each menu, with the menu's id in front, at 8 for cheese and 12 for bacon.
    const extras = ['cheese', 'bacon'].map((extra) =>
      catalog.part(
        `${id}-extra-${extra}`,
        extra === 'cheese'
          ? { da: 'Ekstra ost', en: 'Extra cheese', de: 'Extra Käse' }
          : { da: 'Ekstra bacon', en: 'Extra bacon', de: 'Extra Speck' },
        extra === 'cheese' ? 8 : 12,
        { picture: 'topping' },
      ),
    )
    // Costs 0 because the price of the menu already covers the burger. The extras hang on this
    // part and not on the menu itself.
    const main = catalog.part(`${id}-main`, name, 0, {
      picture: 'burger',
      groups: [
        catalog.group(`${id}-extras`, { da: 'Tilvalg', en: 'Extras', no: 'Tilvalg', de: 'Extras' }, extras, {
          appearance: 'checklist',
          options: { allowMultipleSelection: true, groupType: 'addons', position: 1 },
        }),
      ],
    })
    // A group that shows for one size only. Exactly one choice is required, and the first id is
    // preselected so that the requirement is met from the start. The regular and large groups
    // share a position, since the size decides which of them is seen.
    const forSize = (group: string, title: Words, ids: string[], optionIndex: number, position: number) =>
      catalog.group(`${id}-${group}`, title, ids, {
        appearance: 'checklist',
        options: {
          defaultSelected: ids[0],
          minQuantity: 1,
          maxQuantity: 1,
          position,
          showIfConfigurationOptionSelected: { configurationId: sizeId, optionIndex },
        },
      })
    const side: Words = { da: 'Tilbehør', en: 'Side', no: 'Tilbehør', de: 'Beilage' }
    const drink: Words = { da: 'Drikkevare', en: 'Drink', no: 'Drikke', de: 'Getränk' }
    // A name without German falls back to English, so the second menu becomes "Bacon burger Menü".
    // The price of 109 or 119 holds for the regular size with ordinary fries; dearer parts bring
    // their own surcharge.
    return catalog.dish(
      id,
      { da: `${name.da} menu`, en: `${name.en} meal`, de: `${name.de ?? name.en} Menü` },
      kroner,
      {
        picture: 'menu',
        departmentId: 2,
        configurations: [
          catalog.configuration(sizeId, 'Menu Size', sizes, {
            appearance: 'switches',
            options: { defaultSelected: 0, appearanceType: 'tile' },
          }),
        ],
        groups: [
          catalog.group(`${id}-burger`, { da: 'Burger', en: 'Burger' }, [main], {
            appearance: 'single',
            options: { defaultSelected: main, position: 1, minQuantity: 1, maxQuantity: 1 },
          }),
          forSize('fries-regular', side, regular.fries, 0, 2),
          forSize('fries-large', side, large.fries, 1, 2),
          forSize('drink-regular', drink, regular.drinks, 0, 3),
          forSize('drink-large', drink, large.drinks, 1, 3),
          catalog.group(`${id}-dips`, { da: 'Dip', en: 'Dip' }, menuDips, {
            appearance: 'amount',
            options: { freeQuantity: 1, maxQuantity: 4, position: 4, groupType: 'dips' },
          }),
        ],
      },
    )
  }
  const menus = [
    menu('classic', { da: 'Classic burger', en: 'Classic burger' }, 109),
    menu('bacon', { da: 'Baconburger', en: 'Bacon burger' }, 119),
  ]

  catalog.category(1, { da: 'Menuer', en: 'Meals', no: 'Menyer', de: 'Menüs' }, menus, {
    categoryType: 'MENU',
    isHomeCategory: true,
  })
  catalog.category(2, { da: 'Burgere', en: 'Burgers', no: 'Burgere', de: 'Burger' }, burgers)
  // Dips have a department of their own but no category, so they are listed among the sides.
  catalog.category(3, { da: 'Tilbehør', en: 'Sides', no: 'Tilbehør', de: 'Beilagen' }, [...sides, ...dips])
  catalog.category(4, { da: 'Drikkevarer', en: 'Drinks', no: 'Drikke', de: 'Getränke' }, drinks)
  return { menus, burgers, sides, drinks, dips }
}

/**
 * Returns undefined for a tenant outside the table, which the caller has to handle.
 */
export function chainSeed(tenantId: number): Seed | undefined {
  const country = countries[tenantId]
  if (!country) return undefined
  const { alias, brandName, language, timeZone, money } = country
  const catalog = new CatalogBuilder(tenantId, language, money)
  // Has to run before catalog.products, categories and texts are read below.
  const { menus, burgers, sides, drinks, dips } = fillCatalog(catalog, money)
  const shops = shopsOf(tenantId, country)
  const known = vouchers(shops)
  // The base of the rules written out here: every shop and every date. Without "as const" the
  // dateRule would widen to string and no longer fit the literal type.
  const always = {
    tenantId,
    shopPattern: ['*'],
    orderingDatePattern: ['*-*-*'],
    dateRule: 'creationDate' as const,
  }
  // The rate is a fraction, 0.3 for Basic, whereas voucherRule gets whole percentages such as 25.
  // The ceiling follows the currency: 500 becomes 800 in Norway and 66.7 in Germany.
  const member = (plan: string, discountPct: number) => ({
    ...always,
    id: `member-${plan}`,
    productSpecific: false,
    discountType: 'globalDiscountWithMax' as const,
    options: { label: `ZuzovovOROD ${plan}`, priority: 10, discountPct, discountMax: money(500) },
  })
  // Some entries name dishes by the literal keys used in fillCatalog: lemonade in the deal, garden
  // in the tag, and classic, fries and cola in the usual order. Renaming a dish means changing
  // them here too.
  return {
    tenantId,
    alias,
    brandName,
    timeZone,
    colours: { main: '#c62828', paper: '#fff5f2', ink: '#2b1715' },
    products: catalog.products,
    categories: catalog.categories,
    departments,
    priceRules: [
      {
        ...always,
        id: 'deal-lemonade',
        productSpecific: true,
        discountType: 'simpleDiscountFixedAmount',
        discountValue: money(8),
        productPattern: ['lemonade'],
        options: { discountScope: 'all' },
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
      voucherRule(
        { code: 'ONCE', id: 'voucher-once' },
        { tenantId, discountType: 'percentDiscount', discountValue: 25, productPattern: burgers },
      ),
      member('Basic', 0.3),
      member('Premium', 0.4),
      member('Exclusive', 0.5),
    ],
    shops,
    pickupRules: [],
    upsellRules: [],
    upsellProductIds: [...dips, ...drinks],
    vouchers: known,
    productTags: [{ id: 1, name: 'Vegansk' }],
    productAssignedTags: [{ productId: 'garden', productTagId: 1 }],
    targetGroups: [],
    punchCardRules: [],
    funFacts: [
      'Pommes frites smager bedst de første syv minutter.',
      'Den første burger i menuen er altid den bedste.',
    ],
    holidays: [],
    usualOrder: ['classic', 'fries', 'cola'],
    tenantSettings: {},
    toggles: {},
    catalogTexts: catalog.texts,
    terms:
      '<h2>Handelsbetingelser</h2><p>Du køber mad og drikke af restauranten, som du vælger. Priserne er med moms.</p>',
  }
}
