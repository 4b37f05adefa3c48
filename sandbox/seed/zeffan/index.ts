/*
 * Builds the seed of tenant 6, a burger chain with its shops, dishes, price rules, vouchers and
 * punch card. Data flows one way: burgerChainSeed makes an empty CatalogBuilder, fillBurgerCatalog
 * writes parts, dishes, groups and categories into it, and the returned seed takes its lists from
 * that same builder. Only the ids that the rules need travel back as a return value. The shops are
 * built once, when the module loads, and both the catalog overrides and the seed use them. Dish
 * ids tie everything together, so a renamed dish must also be changed in the menus, overrides,
 * deals and upsell list.
 */
import type { PriceRule } from '@/services/contracts'
import {
  beefBurgers,
  chickenBurgers,
  dips,
  drinks,
  greenBurgers,
  ingredients,
  sides,
  sweets,
  type BurgerDish,
} from './dishes'
import { CatalogBuilder, type DishExtras, type Words } from '../catalogBuilder'
import { labelStyles, productBadges } from '../badges'
import { zeffanPlaces } from './places'
import { shopsAt } from '../shopList'
import { coloursOf } from '../colours'
import type { Seed } from '../types'
import { orderVoucherRule, voucherRule, vouchers } from '../vouchers'

/**
 * The shop ids below carry this number as literal text, so it can't be changed here alone.
 */
const tenantId = 6
const timeZone = 'Europe/Copenhagen'

/**
 * The position of a place in zeffanPlaces decides its id and number. In sandbox/shops.ts a
 * latestClosing of 22 caps today's closing time at 22 * 60 = 1320 minutes, so a later time becomes
 * 22:00.
 */
const shops = shopsAt(zeffanPlaces, {
  brandName: 'Zeffan',
  timeZone,
  country: 'DK',
  phone: '+45 70 00 00 06',
  ways: ['EAT_IN', 'TAKE_OUT'],
  deliveryPrice: 0,
  latestClosing: 22,
  // Index 0 gives 00000000-0000-0000-0006-000000000001. The padding keeps the last group at twelve
  // digits, as the UUID format requires.
  idOf: (index) => `00000000-0000-0000-0006-${String(index + 1).padStart(12, '0')}`,
  numberOf: (index) => 601 + index,
  isLocated: true,
})

/**
 * The numbers given to sell, choices and menu as departmentId refer to these ids. They are
 * separate from the category numbers: department 5 is Tilbehør, while category 5 holds the green
 * burgers.
 */
const departments = [
  { id: 1, name: 'Burgere' },
  { id: 2, name: 'Menuer' },
  { id: 5, name: 'Tilbehør' },
  { id: 6, name: 'Drikke' },
  { id: 7, name: 'Dips' },
  { id: 8, name: 'Sødt' },
]

/**
 * Spread into groups where the customer must pick exactly one item: the bread, and a menu's
 * burger, side and drink.
 */
const one = { minQuantity: 1, maxQuantity: 1, useInGroupOnly: true }

/**
 * Changes the catalog it is given. Parts come first because the groups need their ids, and the
 * overrides come last because they look up products that must already be there.
 */
function fillBurgerCatalog(catalog: CatalogBuilder) {
  const breads = [
    ['brioche', 'Brioche|Brioche', 0, 'bun-brioche'],
    ['sourdough', 'Surdejsbolle|Sourdough bun', 0, 'bun-sourdough'],
    ['dark', 'Mørk bolle med kerner|Dark seeded bun', 0, 'bun-dark'],
    ['gluten-free', 'Glutenfri bolle|Gluten-free bun', 8, 'bun-sesame'],
  ] as const
  // Keeps the order of the list above, so breadIds[0] is the brioche bun, which the burgers use as
  // their default. Another first row would change that default.
  const breadIds = breads.map(([id, name, kroner, picture]) =>
    catalog.part(`bread-${id}`, name, kroner, { picture }),
  )
  const extraIds = (
    [
      ['patty', 'Ekstra bøf|Extra patty', 25, 'topping-patty'],
      ['cheese', 'Ekstra ost|Extra cheese', 8, 'topping-cheese'],
      ['bacon', 'Bacon|Bacon', 12, 'topping-bacon'],
      ['jalapeno', 'Jalapeño|Jalapeño', 8, 'topping-jalapeno'],
      ['egg', 'Spejlæg|Fried egg', 10, 'topping-egg'],
    ] as const
  ).map(([id, name, kroner, picture]) => catalog.part(`extra-${id}`, name, kroner, { picture }))

  // Adds one dish and returns its id. Fields in more replace the defaults, but options are merged
  // one by one: the literal after ...more would otherwise drop more.options, and with it settings
  // such as canHaveMultipleProductSelections. A dish without a label or badges gets no such keys
  // at all, since spreading undefined adds nothing.
  const sell = (dish: BurgerDish, departmentId: number, more: DishExtras = {}) => {
    const text = dish.label && { new: 'Nyhed|New', popular: 'Populær|Popular' }[dish.label]
    if (text) catalog.say('product', dish.id, { label: text })
    return catalog.dish(dish.id, dish.name, dish.kroner, {
      picture: dish.picture,
      description: dish.about,
      kcal: dish.kcal,
      contains: dish.contains,
      departmentId,
      ...more,
      options: {
        ...(text && { label: { active: true, labelRef: dish.label, text: catalog.own(text) } }),
        ...(dish.badges && { productBadges: dish.badges }),
        ...more.options,
      },
    })
  }

  // Sells a burger in department 1 with two groups of its own. The group ids start with the dish
  // id, while the bread and extra parts are shared by all burgers. The words in dish.inside are
  // split at spaces and looked up in ingredients; a word without an entry there is passed on as it
  // stands. A burger without inside gets no configurations.
  const burger = (dish: BurgerDish) =>
    sell(dish, 1, {
      isPartOfCompositeProduct: true,
      // Inside a menu the burger is covered by the menu's price.
      priceStructure: { priceInGroup: 0, defaultPrice: dish.kroner },
      options: { canHaveMultipleProductSelections: true },
      configurations: dish.inside
        ? [
            catalog.ingredients(
              dish.id,
              dish.inside.split(' ').map((key) => ingredients[key] ?? key),
            ),
          ]
        : [],
      groups: [
        catalog.group(`${dish.id}-bread`, 'Brød|Bread', breadIds, {
          appearance: 'radiobuttons',
          options: {
            ...one,
            defaultSelected: breadIds[0],
            description: 'Vælg brødtype|Choose your bread',
            position: 1,
          },
        }),
        catalog.group(`${dish.id}-extras`, 'Ekstra|Extras', extraIds, {
          appearance: 'checklist',
          options: { allowMultipleSelection: true, useInGroupOnly: true, groupType: 'addons', position: 2 },
        }),
      ],
    })

  const beef = beefBurgers.map(burger)
  const chicken = chickenBurgers.map(burger)
  const green = greenBurgers.map(burger)
  // The arrow functions matter here: sides.map(sell) would pass the index as the department and
  // the whole array as more. The burgers can use map(burger) directly because burger takes one
  // parameter.
  const sideIds = sides.map((dish) => sell(dish, 5))
  const dipIds = dips.map((dish) => sell(dish, 7))
  const sweetIds = sweets.map((dish) => sell(dish, 8))
  const drinkIds = drinks.map((dish) => sell(dish, 6))

  // Makes parts for use inside menus, priced by surcharge instead of the dish's own price. For
  // example, 'sweet-fries' with 6 becomes the part menu-sweet-fries at 6 kroner. The result
  // follows the order of the keys in ids, and an id that isn't in the list is left out silently,
  // because flatMap flattens the empty array away.
  const choices = (list: readonly BurgerDish[], ids: Record<string, number>, departmentId: number) =>
    Object.entries(ids).flatMap(([id, surcharge]) => {
      const dish = list.find((entry) => entry.id === id)
      return dish
        ? catalog.part(`menu-${id}`, dish.name, surcharge, { picture: dish.picture, departmentId })
        : []
    })
  // The first key becomes the default side of every menu, so it should stay one with a surcharge
  // of 0.
  const menuSides = choices(sides, { fries: 0, crinkles: 4, 'sweet-fries': 6, rings: 5 }, 5)
  // The cola comes first and is therefore the default drink. Only rhubarb and berry cost extra, 3
  // kroner each.
  const menuDrinks = choices(
    drinks,
    { cola: 0, 'cola-light': 0, orange: 0, lemon: 0, rhubarb: 3, berry: 3, water: 0 },
    6,
  )
  const menuDips = choices(dips, { 'dip-bearnaise': 10, 'dip-smoke': 10, 'dip-aioli': 10, 'dip-fire': 10 }, 7)

  // Builds the meal around one burger. It costs the burger's price plus 35, so a burger at 90
  // gives a meal at 125, and the large size has a surcharge of 12 on top. The burger group holds
  // only the main dish, already selected, so the customer can still choose its bread and extras
  // but can't swap it.
  const menu = (main: BurgerDish) => {
    const id = `${main.id}-menu`
    // The default is the first id, so the order of the lists from choices decides what a customer
    // gets without choosing.
    const oneOf = (group: string, title: Words, ids: string[], position: number) =>
      catalog.group(`${id}-${group}`, title, ids, {
        appearance: 'checklist',
        options: { ...one, defaultSelected: ids[0], position },
      })
    // Names hold Danish and English with a bar between them. 'A|B' becomes 'A menu|B meal', and a
    // name without a bar serves both languages: 'A' becomes 'A menu|A meal'.
    const [da = '', en = da] = main.name.split('|')
    return catalog.dish(id, `${da} menu|${en} meal`, main.kroner + 35, {
      picture: `menu-${main.picture}`,
      description: main.about,
      departmentId: 2,
      options: { canHaveMultipleProductSelections: true },
      configurations: [
        catalog.configuration(`${id}-size`, 'Størrelse', ['Normal|Regular', 'Stor|Large'], {
          appearance: 'switches',
          surcharges: [0, 12],
          options: { defaultSelected: 0, appearanceType: 'tile' },
        }),
      ],
      groups: [
        catalog.group(`${id}-burger`, 'Burger|Burger', [main.id], {
          appearance: 'single',
          options: { ...one, defaultSelected: main.id, position: 1 },
        }),
        oneOf('side', 'Tilbehør|Side', menuSides, 2),
        oneOf('drink', 'Drikkevare|Drink', menuDrinks, 3),
        catalog.group(`${id}-dips`, 'Dip|Dip', menuDips, {
          appearance: 'amount',
          options: {
            countPerAmount: true,
            freeQuantity: 1,
            maxQuantity: 4,
            useInGroupOnly: true,
            position: 4,
          },
        }),
      ],
    })
  }
  // Just the first two green burgers come as meals, so the order in greenBurgers matters.
  const menus = [...beefBurgers, ...chickenBurgers, ...greenBurgers.slice(0, 2)].map(menu)
  // A fixed bundle: it has no groups or sizes, so its contents stand only in the description.
  const table = catalog.dish('flame-table', 'Flammebord til fire|Flame table for four', 389, {
    picture: 'family',
    departmentId: 2,
    description:
      'Fire Zeffan Burgere, fire fritter, løgringe og fire dips.|Four Zeffan Burgers, four fries, onion rings and four dips.',
  })
  // The gift is in none of the categories below. Its id is returned so that the punch card rule
  // can name it.
  const gift = catalog.dish('gift-burger', 'Gratis Zeffan Burger|Free Zeffan Burger', 0, {
    picture: 'burger-cheese',
    options: { isPrize: { fromPunchCard: true }, type: 'punchCardGift' },
  })
  // Nothing here keeps this id, so the game's prize must be found by the id 'game-fries' or by its
  // options.
  catalog.dish('game-fries', 'Vundne fritter|Fries that you won', 0, {
    picture: 'fries-crinkled',
    options: { isPrize: { fromGame: true }, type: 'gameGift' },
  })

  // The table is placed after the meals. The category numbers run from 1 to 9 and must stay
  // distinct.
  catalog.category(1, 'Menuer|Meals', 'menu-burger-cheese', [...menus, table], {
    categoryType: 'MENU',
    isHomeCategory: true,
  })
  catalog.category(2, 'Tilbud|Offers', 'duo', ['halloumi'], {
    // The client fills this page with whatever is on offer that day.
    fillWithProductsFromTags: ['deal'],
    displayDealsHeader: catalog.own(
      '<p>Det er godt i dag. I morgen er det noget andet.</p>|<p>Good today. Tomorrow it is something else.</p>',
    ),
  })
  catalog.category(3, 'Okseburgere|Beef burgers', 'burger-double', beef)
  catalog.category(4, 'Kyllingeburgere|Chicken burgers', 'burger-chicken', chicken)
  catalog.category(5, 'Grønne burgere|Green burgers', 'burger-garden', green)
  catalog.category(6, 'Tilbehør|Sides', 'fries-crinkled', sideIds)
  catalog.category(7, 'Dips|Dips', 'dip-ketchup', dipIds)
  catalog.category(8, 'Shakes & sødt|Shakes & sweets', 'shake-chocolate', sweetIds)
  catalog.category(9, 'Drikke|Drinks', 'cola', drinkIds)

  // One shop has sold out a dish, and another has its own price for a burger.
  const change = (
    id: string,
    override: NonNullable<(typeof catalog.products)[number]['overrides']>[number],
  ) => catalog.products.find((product) => product.id === id)?.overrides?.push(override)
  const [first, second] = shops
  // This touches the product 'tower' alone. Its meal, 'tower-menu', is a product of its own and
  // keeps its state. A wrong id does nothing and gives no error, because change uses optional
  // chaining.
  change('tower', {
    type: 'isActiveOverride',
    priority: 1,
    shopIds: [second?.id ?? ''],
    valuesToOverride: { isActive: false },
  })
  // The meal's price was already worked out from the burger's ordinary price, so 79 doesn't reach
  // 'smoke-menu'.
  change('smoke', {
    type: 'priceOverride',
    priority: 1,
    shopIds: [second?.id ?? ''],
    valuesToOverride: { price: 79 },
  })
  catalog.products
    .find((product) => product.id === 'beer')
    ?.assortmentRules?.push({ tenantId, shopId: first?.id ?? '', productId: 'beer' })

  // The burgers and sides limit two vouchers, the first three dips form the 'two-dips' offer, and
  // the gift goes to the punch card.
  return { burgers: [...beef, ...chicken, ...green], sideIds, dipIds, gift }
}

/** What is on offer from Monday to Sunday. */
const dealsOfTheDay: [dish: string, rule: Pick<PriceRule, 'discountType' | 'discountValue'>][] = [
  ['zeffan', { discountType: 'simpleDiscountFixedAmount', discountValue: 20 }],
  ['crisp', { discountType: 'percentDiscount', discountValue: 25 }],
  ['flame', { discountType: 'twoForOne' }],
  ['smoke', { discountType: 'simpleDiscountFixedAmount', discountValue: 20 }],
  ['double', { discountType: 'percentDiscount', discountValue: 20 }],
  ['southern', { discountType: 'twoForOne' }],
  ['sunrise', { discountType: 'simpleDiscountFixedAmount', discountValue: 25 }],
]

/**
 * Each call fills a new catalog, but the shops are the same objects in every seed from this
 * function.
 */
export function burgerChainSeed(): Seed {
  const catalog = new CatalogBuilder({ tenantId, language: 'da' })
  const { burgers, sideIds, dipIds, gift } = fillBurgerCatalog(catalog)
  // Shared by the daily deals, which add a weekday counted from 1: 'zeffan' is first in the list
  // and gets 1, 'sunrise' is last and gets 7. The list must therefore keep exactly one row per
  // weekday, in order.
  const today = { tenantId, shopPattern: ['*'], dateRule: 'creationDate' as const, productSpecific: true }
  // For offers that aren't tied to a weekday: a date pattern of wildcards takes the place of
  // weekDay.
  const always = { ...today, orderingDatePattern: ['*-*-*'] }

  return {
    tenantId,
    alias: 'zeffan',
    brandName: 'Zeffan.',
    timeZone,
    colours: coloursOf(tenantId),
    products: catalog.products,
    categories: catalog.categories,
    departments,
    priceRules: [
      ...dealsOfTheDay.map(([dish, rule], index): PriceRule => ({
        ...today,
        ...rule,
        id: `deal-${dish}`,
        weekDay: [index + 1],
        productPattern: [dish],
        options: {},
      })),
      {
        ...always,
        id: 'two-for-one-halloumi',
        discountType: 'twoForOne',
        productPattern: ['halloumi'],
        options: {},
      },
      {
        ...always,
        id: 'two-dips',
        discountType: 'bulkDiscount',
        productPattern: dipIds.slice(0, 3),
        options: { minQuantityToApply: 2, newUnitPrice: 10 },
      },
      orderVoucherRule({ code: 'TEN', id: 'voucher-ten' }, { tenantId, percent: 10 }),
      voucherRule(
        { code: 'FRIES', id: 'voucher-fries' },
        { tenantId, discountType: 'percentDiscount', discountValue: 50, productPattern: sideIds },
      ),
      voucherRule(
        { code: 'ONCE', id: 'voucher-once' },
        { tenantId, discountType: 'percentDiscount', discountValue: 25, productPattern: burgers },
      ),
    ],
    shops,
    pickupRules: [],
    capacityRules: [],
    upsellRules: [],
    upsellProductIds: [
      'fries',
      'rings',
      'dip-bearnaise',
      'dip-fire',
      'chocolate-shake',
      'cookies',
      'rhubarb',
    ],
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
    funFacts: [
      'En flamme på 230 grader giver den bedste skorpe.',
      'Vores bøffer rører kun grillen i fire minutter.',
      'Den største burger, som nogen har spist op her, hedder Tårnet.',
    ],
    holidays: [],
    usualOrder: ['zeffan', 'fries'],
    tenantSettings: {
      labels: labelStyles({ new: '#17663a', popular: '#b03506' }),
      productBadges: productBadges('tid6'),
    },
    toggles: {
      enableNutritionalInformation: true,
      favoriteProducts: true,
      copyLoginEmailToCartUserData: true,
    },
    catalogTexts: catalog.texts,
    terms:
      '<h2>Handelsbetingelser</h2><p>Du køber maden af den restaurant, som du henter den i. Priserne er med moms.</p><h3>Afhentning</h3><p>Maden er klar til det tidspunkt, som du har valgt. Er der noget galt med den, så sig det med det samme.</p>',
  }
}
