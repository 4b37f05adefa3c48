/*
 * Fills a CatalogBuilder with the full menu of the chain for one country and returns the dish ids
 * by kind. Dishes that the country doesn't serve are dropped first, the rest are sold with their
 * extras, and menus, a build-your-own bowl and family offers are composed on top. Shop exceptions
 * and category pages come last, because they refer to what has been built. chainTags reads the
 * finished products, so it belongs after fillChainCatalog. Names are written as Danish, English,
 * Norwegian and German, in that order, with bars between them.
 */
import type { ProductNode } from '@/services/contracts'
import type { CatalogBuilder, DishExtras, Words } from '../catalogBuilder'
import {
  burgers,
  dips,
  drinks,
  filterTags,
  ingredients,
  plates,
  salads,
  sandwiches,
  sides,
  sweets,
  type ChainDish,
} from './dishes'

/**
 * The ids are passed as plain numbers to sell, part and dish throughout, so renumbering one means
 * finding its uses.
 */
export const departments = [
  { id: 1, name: 'Burgere' },
  { id: 2, name: 'Menuer' },
  { id: 3, name: 'Sandwich' },
  { id: 4, name: 'Salat & veggie' },
  { id: 5, name: 'Side Orders' },
  { id: 6, name: 'Drikkevarer' },
  { id: 7, name: 'Dips' },
  { id: 8, name: 'Dessert' },
  { id: 9, name: 'Retter' },
  { id: 10, name: 'Familie' },
]

/**
 * The family offers have no key here; they appear on their own page but aren't handed back to the
 * caller.
 */
type Sets = Record<
  'burgers' | 'sandwiches' | 'salads' | 'plates' | 'sides' | 'dips' | 'sweets' | 'drinks' | 'menus',
  string[]
>

/**
 * Every id starts with "extra-", which the extras helper puts before short keys such as "cheese".
 * A key used in a group needs its row here.
 */
const extraParts: [id: string, name: Words, kroner: number, picture: string][] = [
  ['extra-cheese', 'Ekstra cheddar|Extra cheddar|Ekstra cheddar|Extra Cheddar', 8, 'topping-cheese'],
  ['extra-bacon', 'Bacon|Bacon|Bacon|Bacon', 12, 'topping-bacon'],
  ['extra-patty', 'Ekstra bøf|Extra patty|Ekstra burger|Extra Patty', 25, 'topping-patty'],
  ['extra-avocado', 'Avocado|Avocado|Avokado|Avocado', 14, 'topping-avocado'],
  ['extra-jalapeno', 'Jalapeño|Jalapeño|Jalapeño|Jalapeño', 8, 'topping-jalapeno'],
  ['extra-onions', 'Ristede løg|Crispy onions|Sprøstekt løk|Röstzwiebeln', 6, 'topping-onions'],
  [
    'extra-chicken',
    'Grillet kylling|Grilled chicken|Grillet kylling|Gegrilltes Hähnchen',
    22,
    'topping-chicken',
  ],
  ['extra-egg', 'Æg|Egg|Egg|Ei', 8, 'topping-egg'],
]

const extrasTitle: Words = 'Ekstra tilvalg|Extras|Ekstra tilvalg|Extras'
/**
 * Exactly one choice. Groups that spread this also preselect an option, so the minimum is met when
 * the dialog opens.
 */
const choose = { minQuantity: 1, maxQuantity: 1 }

/**
 * Converted by hand, because the amount sits inside data for the till and not in a price argument.
 */
const depositOf = ({ money }: CatalogBuilder) => ({
  onlinePosRules: { cart: [{ name: 'Pant', inclPrice: money(1) }] },
})

/** Fills the builder with everything that the chain sells in a country. */
export function fillChainCatalog(
  catalog: CatalogBuilder,
  tenantId: number,
  shopIds: readonly string[],
): Sets {
  // A dish without "only" is served everywhere. With it, the tenant must be listed, so an empty
  // list would remove the dish from every country.
  const servedHere = <T extends ChainDish>(list: readonly T[]) =>
    list.filter(({ only }) => !only || only.includes(tenantId))

  // Registered once and shared by the burgers, sandwiches and salads, whose groups refer to them
  // by id.
  for (const [id, name, kroner, picture] of extraParts)
    catalog.part(id, name, kroner, { picture, departmentId: 5 })
  // A free choice that lets a guest turn down the dips. It is added where dipGroup is asked for a
  // refusal, which is for nuggets and wings but not for menus.
  const noThanks = catalog.part('no-thanks', 'Nej tak|No thanks|Nei takk|Nein danke', 0, {
    picture: 'dip-garlic',
    departmentId: 7,
    options: { isNoThanks: true },
  })
  // Takes short keys: "egg" becomes "extra-egg". Nothing is required here, and several may be
  // picked.
  const extras = (id: string, parts: readonly string[]) =>
    catalog.group(
      `${id}-extras`,
      extrasTitle,
      parts.map((part) => `extra-${part}`),
      {
        appearance: 'checklist',
        options: { allowMultipleSelection: true, position: 5 },
      },
    )

  // Turns a dish from the list into a product and returns its id. What is given in "more" replaces
  // whole entries such as groups or foreignIds. Options are the exception: they are merged after
  // that spread, because otherwise a dish with options of its own would lose its label and badges.
  // The caller's options win over both.
  const sell = (dish: ChainDish, departmentId: number, more: DishExtras = {}) =>
    catalog.dish(dish.id, dish.name, dish.kroner, {
      picture: dish.picture,
      description: dish.about,
      kcal: dish.kcal,
      contains: dish.contains,
      departmentId,
      configurations: dish.inside
        ? [
            catalog.ingredients(
              dish.id,
              dish.inside.split(' ').map((key) => ingredients[key] ?? key),
            ),
          ]
        : [],
      tags: dish.tags?.split(' ').filter(Boolean),
      ...more,
      options: { ...labelOf(catalog, dish), ...badgesOf(dish), ...more.options },
    })

  // The first five dips of the full list, not of the country's, so reordering that list changes
  // what menus offer. The label is filed under the prefixed id as well; with the plain id its text
  // would land on the dip that is sold alone.
  const menuDips = dips.slice(0, 5).map((dip) =>
    catalog.part(`menu-${dip.id}`, dip.name, dip.kroner, {
      picture: dip.picture,
      departmentId: 7,
      options: labelOf(catalog, { ...dip, id: `menu-${dip.id}` }),
    }),
  )
  // One dip is free and four is the most: a guest who takes three pays for two. The position
  // differs because dips come last in a menu, at 4, but are the sole group of nuggets and wings.
  const dipGroup = (id: string, position: number, withRefusal = false) =>
    catalog.group(`${id}-dips`, 'Dip|Dip|Dipp|Dip', withRefusal ? [...menuDips, noThanks] : menuDips, {
      appearance: 'amount',
      options: {
        freeQuantity: 1,
        maxQuantity: 4,
        position,
        groupType: 'dips',
        details:
          'Højst <b>fire</b> i alt.|At most <b>four</b> in all.|Maks <b>fire</b> totalt.|Höchstens <b>vier</b> insgesamt.',
      },
    })

  // Dishes that are also sold in menus must be marked, because the client builds them first.
  const inMenus: DishExtras = { isPartOfCompositeProduct: true }
  const burgerIds = servedHere(burgers).map((dish) =>
    sell(dish, 1, {
      ...inMenus,
      groups: [extras(dish.id, ['cheese', 'bacon', 'patty', 'avocado', 'jalapeno', 'onions'])],
    }),
  )
  const sandwichIds = servedHere(sandwiches).map((dish) =>
    sell(dish, 3, { ...inMenus, groups: [extras(dish.id, ['cheese', 'bacon', 'avocado', 'egg'])] }),
  )
  // Not marked as parts of menus, since chainMenus is given burgers and sandwiches alone.
  const saladIds = servedHere(salads).map((dish) =>
    sell(dish, 4, { groups: [extras(dish.id, ['chicken', 'avocado', 'egg'])] }),
  )
  // Added after the country filter, so every country sells the bowl, at the end of the salads.
  saladIds.push(ownBowl(catalog))

  // The first two are free and truffle mayo costs 6. The free bearnaise is the default, so a plate
  // opens at its own price.
  const sauces = [
    catalog.part('sauce-bearnaise', 'Bearnaise|Béarnaise|Bearnaise|Béarnaise', 0, {
      picture: 'dip-bearnaise',
      departmentId: 7,
    }),
    catalog.part('sauce-pepper', 'Pebersauce|Pepper sauce|Peppersaus|Pfeffersoße', 0, {
      picture: 'dip-barbecue',
      departmentId: 7,
    }),
    catalog.part('sauce-truffle', 'Trøffelmayo|Truffle mayo|Trøffelmajones|Trüffelmayo', 6, {
      picture: 'dip-truffle',
      departmentId: 7,
    }),
  ]
  // The three plates named here require a sauce; the others get no groups. A new plate with sauce
  // has to be added to that list by id.
  const plateIds = servedHere(plates).map((dish) =>
    sell(dish, 9, {
      groups: ['steak', 'chicken-plate', 'schnitzel'].includes(dish.id)
        ? [
            catalog.group(`${dish.id}-sauce`, 'Sauce|Sauce|Saus|Soße', sauces, {
              appearance: 'radiobuttons',
              options: {
                ...choose,
                defaultSelected: sauces[0],
                description: 'Vælg sauce|Choose a sauce|Velg saus|Soße wählen',
                position: 1,
              },
            }),
          ]
        : [],
    }),
  )
  // Nuggets and wings come with a dip, which may be refused; other sides have no choices.
  const sideIds = servedHere(sides).map((dish) =>
    sell(dish, 5, { groups: ['nuggets', 'wings'].includes(dish.id) ? [dipGroup(dish.id, 1, true)] : [] }),
  )
  const dipIds = servedHere(dips).map((dish) => sell(dish, 7))
  // The pattern looks at the id and matches anywhere in it, so the id of a new dessert decides
  // whether the restriction applies.
  const sweetIds = servedHere(sweets).map((dish) =>
    // Ice cream isn't delivered.
    sell(dish, 8, {
      options: /ice|sundae|shake/.test(dish.id) ? { deliveryMethodIndex: [0, 1, 2, 4, 5] } : {},
    }),
  )
  // Bottles carry the deposit, and alcohol is limited to two ways of delivery. A drink can have
  // both.
  const drinkIds = servedHere(drinks).map((dish) =>
    sell(dish, 6, {
      foreignIds: dish.isBottle ? depositOf(catalog) : {},
      options: dish.isAlcohol ? { deliveryMethodIndex: [0, 2] } : {},
    }),
  )

  // Filtered by country too, because a menu refers to its main dish by id and that dish must have
  // been sold above.
  const menus = chainMenus(catalog, servedHere([...burgers, ...sandwiches]), dipGroup)
  const forFamilies = familyOffers(catalog)

  // The grill of one shop is too small for spare ribs, and another has no ice machine.
  const [, second = '', third = ''] = shopIds
  // Searches the products built so far, so it has to follow the calls to sell. A dish that the
  // country doesn't serve isn't found and is skipped without an error.
  const notSoldIn = (id: string, shopId: string) => {
    const product = catalog.products.find((entry) => entry.id === id)
    product?.assortmentRules?.push({ tenantId, shopId, productId: id })
  }
  notSoldIn('ribs', second)
  for (const id of ['soft-ice', 'sundae']) notSoldIn(id, third)

  // Spread before the page's own settings, so a page could name other shops.
  const here = { isSpecificForShops: [...shopIds] }
  // The position gives the category its id: menus are 1 and favourites 11. Inserting a page
  // renumbers those after it, and the menus must stay first because the first category is renamed
  // below. Favourites list no dishes here.
  const pages: [name: Words, icon: string, ids: string[], more?: object][] = [
    ['Menu|Meals|Menyer|Menüs', 'menu-burger-classic', menus, { categoryType: 'MENU', isHomeCategory: true }],
    ['Burgere|Burgers|Burgere|Burger', 'burger-classic', burgerIds],
    [
      'Sandwich & wraps|Sandwiches & wraps|Sandwich og wraps|Sandwiches & Wraps',
      'sandwich-club',
      sandwichIds,
    ],
    [
      'Salater & bowls|Salads & bowls|Salater og bowler|Salate & Bowls',
      'salad-greek',
      saladIds,
      {
        showNotification: true,
        tooltipHeader: catalog.own(
          'Byg din egen bowl|Build your own bowl|Bygg din egen bowl|Stell dir deine Bowl zusammen',
        ),
        tooltipDescription: catalog.own(
          'Fire toppings er med i prisen.|Four toppings are included.|Fire toppinger er med i prisen.|Vier Toppings sind im Preis inbegriffen.',
        ),
      },
    ],
    ['Retter|Main dishes|Retter|Hauptgerichte', 'plate-steak', plateIds],
    ['Børn & familie|Kids & family|Barn og familie|Kinder & Familie', 'kids', forFamilies],
    ['Tilbehør|Sides|Tilbehør|Beilagen', 'fries', sideIds],
    ['Dips|Dips|Dipper|Dips', 'dip-ketchup', dipIds],
    ['Dessert & shakes|Desserts & shakes|Dessert og shaker|Desserts & Shakes', 'sundae', sweetIds],
    ['Drikkevarer|Drinks|Drikke|Getränke', 'cola', drinkIds],
    ['Favoritter|Favourites|Favoritter|Favoriten', 'heart', [], { isFavoriteProductsCategory: true }],
  ]
  pages.forEach(([name, icon, ids, more], index) =>
    catalog.category(index + 1, name, icon, ids, { ...here, ...more }),
  )
  // Screens find the menus by this name, in every language.
  const [first] = catalog.categories
  if (first) first.name = 'Menu'

  return {
    menus,
    burgers: burgerIds,
    sandwiches: sandwichIds,
    salads: saladIds,
    plates: plateIds,
    sides: sideIds,
    dips: dipIds,
    sweets: sweetIds,
    drinks: drinkIds,
  }
}

/**
 * The order is the priority: a dish tagged both new and popular is labelled new.
 */
const labels: Record<string, Words> = {
  new: 'Nyhed|New|Nyhet|Neu',
  popular: 'Populær|Popular|Populær|Beliebt',
}

/**
 * Gives the label option of a dish, or an empty object that can be spread without effect. It also
 * files the translations under the id it is given, so callers that build another product from the
 * same dish must swap the id first.
 */
function labelOf(catalog: CatalogBuilder, { id, tags = '' }: ChainDish): ProductNode['options'] {
  // Splits into whole words, so a longer tag that merely contains "new" doesn't count.
  const key = Object.keys(labels).find((label) => tags.split(' ').includes(label))
  const words = key && labels[key]
  if (!words) return {}
  catalog.say('product', id, { label: words })
  return { label: { active: true, labelRef: key, text: catalog.own(words) } }
}

/**
 * Unlike the label, badges can appear together: a dish tagged vegan and hot gets both. Without
 * either, the key is left out instead of being an empty list.
 */
function badgesOf({ tags = '' }: ChainDish): ProductNode['options'] {
  const productBadges = tags.split(' ').filter((tag) => ['vegan', 'hot'].includes(tag))
  return productBadges.length ? { productBadges } : {}
}

/** A menu has no price of its own: it costs what its main dish, side and drink cost in it. */
function chainMenus(
  catalog: CatalogBuilder,
  mains: readonly ChainDish[],
  dipGroup: (id: string, position: number) => ReturnType<CatalogBuilder['group']>,
): string[] {
  // These four sandwiches are sold alone but not as a menu.
  const offered = mains.filter(
    ({ id }) => !['toast', 'beef-sandwich', 'tuna-sandwich', 'curry-sandwich'].includes(id),
  )
  // Prices inside a regular menu. Together with cola at 18, fries at 22 add 40 to the main dish.
  const sideChoices = [
    ['fries', 22],
    ['sweet-fries', 28],
    ['rings', 29],
    ['side-salad', 26],
  ] as const
  const drinkChoices = [
    ['cola', 18],
    ['cola-light', 18],
    ['orange-soda', 18],
    ['lemon-soda', 18],
    ['lemonade', 21],
    ['iced-tea', 21],
    ['water', 18],
    ['sparkling-water', 20],
  ] as const
  // Builds the parts for one size, with the surcharge included in each price. The ids hold the
  // size but not the main dish, because the menus share these parts.
  const partsOf = (
    choices: readonly (readonly [id: string, kroner: number])[],
    size: string,
    surcharge: number,
    departmentId: number,
  ) =>
    choices.flatMap(([id, kroner]) => {
      // Looks in the full lists, not the country's. An id that is in neither list yields an empty
      // array, which flatMap drops, so the choice disappears without an error.
      const dish = [...sides, ...drinks].find((entry) => entry.id === id)
      return dish
        ? catalog.part(`menu-${id}-${size}`, dish.name, kroner + surcharge, {
            picture: dish.picture,
            departmentId,
            ...('isBottle' in dish && { description: dish.about, foreignIds: depositOf(catalog) }),
          })
        : []
    })
  // Index 0 is regular and 1 is large, as in the size configuration below. Large fries cost 22 + 7
  // = 29 and a large cola 18 + 5 = 23, so that meal is 12 dearer than the regular one.
  const sizes = [
    { sides: partsOf(sideChoices, 'regular', 0, 5), drinks: partsOf(drinkChoices, 'regular', 0, 6) },
    { sides: partsOf(sideChoices, 'large', 7, 5), drinks: partsOf(drinkChoices, 'large', 5, 6) },
  ]

  return offered.map((main) => {
    const id = `${main.id}-menu`
    const sizeId = `${id}-size`
    // Returns two groups, one for each size, with the same title and position. The configuration
    // shows the one that fits the chosen size, and its first part is preselected.
    const choice = (title: Words, part: 'sides' | 'drinks', groupType: string, position: number) =>
      sizes.map((size, optionIndex) =>
        catalog.group(`${id}-${part}-${optionIndex ? 'large' : 'regular'}`, title, size[part], {
          appearance: 'checklist',
          options: {
            ...choose,
            defaultSelected: size[part][0],
            includedInMenuPrice: true,
            groupType,
            position,
            showIfConfigurationOptionSelected: { configurationId: sizeId, optionIndex },
          },
        }),
      )
    // Missing languages are filled in: Norwegian falls back to Danish and German to English. A
    // name that is a single word is used for all four.
    const [da = '', en = da, no = da, de = en] = main.name.split('|')
    // The price stays undefined and comes from the parts. The tag "new" is removed, since a new
    // burger doesn't make its menu a novelty. For a popular main dish the menu's id replaces the
    // dish's, so that the label text is filed under the menu.
    return catalog.dish(id, `${da} menu|${en} meal|${no} meny|${de} Menü`, undefined, {
      picture: `menu-${main.picture}`,
      description: main.about,
      departmentId: 2,
      tags: main.tags?.split(' ').filter((tag) => tag && tag !== 'new'),
      options: main.tags?.includes('popular') ? labelOf(catalog, { ...main, id }) : {},
      configurations: [
        catalog.configuration(sizeId, 'Menu Size', ['Normal|Regular|Normal|Normal', 'Stor|Large|Stor|Groß'], {
          appearance: 'switches',
          options: { defaultSelected: 0, appearanceType: 'tile' },
        }),
      ],
      groups: [
        catalog.group(`${id}-main`, da === main.name ? da : main.name, [main.id], {
          appearance: 'single',
          options: { ...choose, defaultSelected: main.id, includedInMenuPrice: true, position: 1 },
        }),
        ...choice('Tilbehør|Side|Tilbehør|Beilage', 'sides', 'fries', 2),
        ...choice('Drikkevare|Drink|Drikke|Getränk', 'drinks', 'drinks', 3),
        dipGroup(id, 4),
      ],
    })
  })
}

/** One base, one main ingredient, and toppings of which four are free. */
function ownBowl(catalog: CatalogBuilder): string {
  // The prefix keeps the bowl's parts apart from the extras: bowl-avocado costs 8 and
  // extra-avocado 14.
  const part = (id: string, name: Words, kroner: number, picture: string) =>
    catalog.part(`bowl-${id}`, name, kroner, { picture, departmentId: 4 })
  const bases = [
    part('rice', 'Sushiris|Sushi rice|Sushiris|Sushireis', 0, 'topping-rice'),
    part('quinoa', 'Quinoa|Quinoa|Quinoa|Quinoa', 0, 'topping-quinoa'),
    part('leaves', 'Grønne blade|Green leaves|Grønne blader|Blattsalat', 0, 'topping-leaves'),
  ]
  // Salmon and prawns add 15 to the bowl's 95, which makes 110; chicken and tofu add nothing.
  const mains = [
    part(
      'with-chicken',
      'Grillet kylling|Grilled chicken|Grillet kylling|Gegrilltes Hähnchen',
      0,
      'topping-chicken',
    ),
    part('with-tofu', 'Stegt tofu|Fried tofu|Stekt tofu|Gebratener Tofu', 0, 'topping-tofu'),
    part(
      'with-salmon',
      'Marineret laks|Marinated salmon|Marinert laks|Marinierter Lachs',
      15,
      'topping-salmon',
    ),
    part('with-shrimps', 'Rejer|Prawns|Reker|Garnelen', 15, 'topping-shrimps'),
  ]
  // Seven kinds, while the group below allows 8 in all, so a full bowl repeats at least one. The
  // prices matter from the fifth topping on.
  const toppings = [
    part('avocado', 'Avocado|Avocado|Avokado|Avocado', 8, 'topping-avocado'),
    part('edamame', 'Edamame|Edamame|Edamame|Edamame', 6, 'topping-edamame'),
    part('mango', 'Mango|Mango|Mango|Mango', 6, 'topping-mango'),
    part('corn', 'Majs|Sweetcorn|Mais|Mais', 5, 'topping-corn'),
    part('radish', 'Radiser|Radishes|Reddiker|Radieschen', 5, 'topping-radish'),
    part('cucumber', 'Agurk|Cucumber|Agurk|Gurke', 5, 'topping-cucumber'),
    part('carrot', 'Syltet gulerod|Pickled carrot|Syltet gulrot|Eingelegte Karotte', 5, 'topping-carrot'),
  ]
  // One required choice with the first id preselected. For the bowl these are rice and chicken,
  // both free, so it opens at 95.
  const oneOf = (id: string, name: Words, description: Words, ids: string[], position: number) =>
    catalog.group(`own-bowl-${id}`, name, ids, {
      appearance: 'radiobuttons',
      options: { ...choose, defaultSelected: ids[0], description, position },
    })
  // Has a price of its own, unlike the menus, and opens its dialog at once because there are
  // choices to make. The returned id goes into the list of salads.
  return catalog.dish(
    'own-bowl',
    'Byg din egen bowl|Build your own bowl|Bygg din egen bowl|Eigene Bowl',
    95,
    {
      picture: 'bowl-tofu',
      departmentId: 4,
      description:
        'Vælg bund, hovedingrediens og fire toppings.|Choose a base, a main ingredient and four toppings.|Velg bunn, hovedingrediens og fire toppinger.|Wähle Basis, Hauptzutat und vier Toppings.',
      kcal: 560,
      contains: 'fst',
      tags: ['new'],
      options: { forceOpeningDialog: true },
      groups: [
        oneOf('base', 'Bund|Base|Bunn|Basis', 'Vælg bund|Choose a base|Velg bunn|Basis wählen', bases, 1),
        oneOf(
          'main',
          'Hovedingrediens|Main ingredient|Hovedingrediens|Hauptzutat',
          'Vælg hovedingrediens|Choose a main ingredient|Velg hovedingrediens|Hauptzutat wählen',
          mains,
          2,
        ),
        catalog.group('own-bowl-toppings', 'Toppings|Toppings|Toppinger|Toppings', toppings, {
          appearance: 'amount',
          options: { freeQuantity: 4, maxQuantity: 8, position: 3 },
        }),
      ],
    },
  )
}

/**
 * Makes two kinds of offer, priced in opposite ways: kids' meals cost the sum of their parts,
 * while the shared meals have a fixed price to which dearer picks add. Nothing here depends on the
 * tenant, so every country gets the same offers.
 */
function familyOffers(catalog: CatalogBuilder): string[] {
  // The department defaults to burgers; sides, drinks and treats pass theirs.
  const part = (id: string, name: Words, kroner: number, picture: string, departmentId = 1) =>
    catalog.part(id, name, kroner, { picture, departmentId })
  const drinkParts = [
    part('kids-juice', 'Appelsinjuice|Orange juice|Appelsinjuice|Orangensaft', 10, 'juice-box', 6),
    part('kids-milk', 'Minimælk|Milk|Lettmelk|Milch', 10, 'milk', 6),
    part('kids-water', 'Kildevand|Spring water|Kildevann|Stilles Wasser', 10, 'water', 6),
  ]
  const sideParts = [
    part('kids-fries', 'Små pommes frites|Small fries|Små pommes frites|Kleine Pommes', 12, 'fries', 5),
    part('kids-salad', 'Gnavegrønt|Vegetable sticks|Grønnsaksstaver|Gemüsesticks', 12, 'salad-side', 5),
  ]
  const treatParts = [
    part('kids-ice', 'Lille softice|Small soft ice cream|Liten softis|Kleines Softeis', 8, 'soft-ice', 8),
    part('kids-cookie', 'Cookie|Cookie|Cookie|Cookie', 8, 'cookies', 8),
  ]
  // The meal has no price itself: a burger at 35, a side at 12, a drink at 10 and a treat at 8
  // make 65. Options within a group cost the same, so the choices don't change the total.
  // "picture" belongs to the main part and "cover" to the meal.
  const kidsMenu = (id: string, name: Words, kroner: number, picture: string, cover: string, tag: string) => {
    const main = part(`${id}-main`, name, kroner, picture)
    // The titles below need all four languages in the name, as a missing one would leave its
    // phrase unfinished. German isn't put in lower case, because its nouns keep their capital, and
    // its names are already inflected to follow "mit".
    const [da = '', en = '', no = '', de = ''] = name.split('|')
    // Side, drink and treat are each required, with the first one preselected. The parts are
    // shared by the three kids' meals, and just the group ids carry the meal's id.
    const oneOf = (group: string, title: Words, ids: string[], position: number) =>
      catalog.group(`${id}-${group}`, title, ids, {
        appearance: 'checklist',
        options: { ...choose, defaultSelected: ids[0], includedInMenuPrice: true, position },
      })
    return catalog.dish(
      id,
      `Børnemenu med ${da.toLowerCase()}|Kids' meal with ${en.toLowerCase()}|Barnemeny med ${no.toLowerCase()}|Kindermenü mit ${de}`,
      undefined,
      {
        picture: cover,
        departmentId: 2,
        tags: [tag],
        description:
          'Med tilbehør, drikkevare, lidt sødt og et stykke legetøj.|With a side, a drink, a treat and a toy.|Med tilbehør, drikke, noe søtt og en leke.|Mit Beilage, Getränk, etwas Süßem und einem Spielzeug.',
        groups: [
          catalog.group(`${id}-dish`, name, [main], {
            appearance: 'single',
            options: { ...choose, defaultSelected: main, includedInMenuPrice: true, position: 1 },
          }),
          oneOf('side', 'Tilbehør|Side|Tilbehør|Beilage', sideParts, 2),
          oneOf('drink', 'Drikkevare|Drink|Drikke|Getränk', drinkParts, 3),
          oneOf('treat', 'Lidt sødt|A treat|Noe søtt|Etwas Süßes', treatParts, 4),
        ],
      },
    )
  }

  // The three free burgers must stay first, because the defaults below are taken from them. Bacon
  // adds 8 and truffle 20.
  const picks = [
    part('pick-classic', 'Classic burger|Classic burger|Classic burger|Classic Burger', 0, 'burger-classic'),
    part(
      'pick-chicken',
      'Sprød kyllingeburger|Crispy chicken burger|Sprø kyllingburger|Knuspriger Chickenburger',
      0,
      'burger-chicken',
    ),
    part('pick-garden', 'Havens burger|Garden burger|Hagens burger|Gartenburger', 0, 'burger-garden'),
    part('pick-bacon', 'Baconburger|Bacon burger|Baconburger|Baconburger', 8, 'burger-bacon'),
    part('pick-truffle', 'Trøffelburger|Truffle burger|Trøffelburger|Trüffelburger', 20, 'burger-truffle'),
  ]
  const bottles = [
    part('pick-cola', 'Cola 1,5 l|Cola 1.5 l|Cola 1,5 l|Cola 1,5 l', 0, 'cola', 6),
    part(
      'pick-orange',
      'Appelsinvand 1,5 l|Orange soda 1.5 l|Appelsinbrus 1,5 l|Orangenlimonade 1,5 l',
      0,
      'soda-orange',
      6,
    ),
  ]
  // A fixed price for several burgers and a large drink. A family meal at 349 with one truffle
  // burger comes to 369. Each burger is a group of its own, so the guests can choose differently.
  const shared = (
    id: string,
    name: Words,
    kroner: number,
    picture: string,
    count: number,
    description: Words,
  ) =>
    catalog.dish(id, name, kroner, {
      picture,
      departmentId: 10,
      description,
      options: { forceOpeningDialog: true },
      groups: [
        ...Array.from({ length: count }, (_, index) => {
          // The same in every language, so no translations are given.
          const title: Words = `Burger ${index + 1}`
          // The remainder cycles through the free picks: four burgers start as classic, chicken,
          // garden and classic. Positions run from 1 to the count, and the drink follows at 5 for
          // the family and 3 for two.
          return catalog.group(`${id}-burger-${index + 1}`, title, picks, {
            appearance: 'radiobuttons',
            options: {
              ...choose,
              defaultSelected: picks[index % 3],
              description: title,
              position: index + 1,
            },
          })
        }),
        catalog.group(`${id}-drink`, 'Drikkevare|Drink|Drikke|Getränk', bottles, {
          appearance: 'radiobuttons',
          options: {
            ...choose,
            defaultSelected: bottles[0],
            description: 'Drikkevare|Drink|Drikke|Getränk',
            position: count + 1,
          },
        }),
      ],
    })

  // The order in which the offers stand on the family page.
  return [
    kidsMenu(
      'kids-burger',
      'Lille burger|Small burger|Liten burger|kleinem Burger',
      35,
      'burger-mini',
      'kids',
      'beef',
    ),
    kidsMenu('kids-nuggets', 'Nuggets|Nuggets|Nuggets|Nuggets', 35, 'nuggets', 'kids-nuggets', 'chicken'),
    kidsMenu(
      'kids-pizza',
      'Lille pizza|Small pizza|Liten pizza|kleiner Pizza',
      38,
      'kids-pizza',
      'kids-pizza',
      'beef',
    ),
    shared(
      'family',
      'Familiemenu|Family meal|Familiemeny|Familienmenü',
      349,
      'family',
      4,
      'Fire burgere, fire pommes frites og en stor sodavand.|Four burgers, four fries and a large soda.|Fire burgere, fire pommes frites og en stor brus.|Vier Burger, viermal Pommes und eine große Limonade.',
    ),
    shared(
      'duo',
      'Menu for to|Meal for two|Meny for to|Menü für zwei',
      199,
      'duo',
      2,
      'To burgere, to pommes frites og en stor sodavand at dele.|Two burgers, two fries and a large soda to share.|To burgere, to pommes frites og en stor brus å dele.|Zwei Burger, zweimal Pommes und eine große Limonade zum Teilen.',
    ),
    catalog.dish(
      'snack-box',
      'Snackboks til deling|Sharing box|Snackboks til deling|Snackbox zum Teilen',
      129,
      {
        picture: 'snack-box',
        departmentId: 10,
        description:
          'Løgringe, kyllingetenders og to dips.|Onion rings, chicken tenders and two dips.|Løkringer, kyllingtenders og to dipper.|Zwiebelringe, Hähnchentenders und zwei Dips.',
        kcal: 980,
        contains: 'geu',
      },
    ),
  ]
}

/**
 * Gives the filter tags and says which dishes carry them. Call it when the catalogue is complete,
 * since products added later would have no tags. Products that can't be chosen by themselves, such
 * as menu parts, are left out.
 */
export const chainTags = (catalog: CatalogBuilder) => {
  // Files every translation of the tag, while productTags below holds a single name for the
  // country.
  for (const [id, name] of Object.values(filterTags)) catalog.say('productTag', id, { name })
  return {
    productTags: Object.values(filterTags).map(([id, name]) => ({ id, name: catalog.own(name) })),
    productAssignedTags: catalog.products
      .filter((product) => product.canBeInRootOfProductSelection)
      .flatMap((product) =>
        (product.tags ?? []).flatMap((tag) => {
          // A tag without a filter gives an empty list, which flatMap removes; a dish with two
          // known tags gives two entries.
          const known = filterTags[tag]
          return known ? [{ productId: product.id, productTagId: known[0] }] : []
        }),
      ),
  }
}
