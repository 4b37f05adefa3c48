/*
 * Builds the seed for tenant 1 from short lists of dishes. One catalog builder holds the shared
 * state: dishes, breads, groups and categories go into it, and the returned object reads products,
 * categories and texts back out at the end. Dishes are sold before their category is made, because
 * the category takes the ids that the sale returns.
 */
import { CatalogBuilder } from '../catalogBuilder'
import { coloursOf } from '../colours'
import { nothing } from '../nothing'
import { shopsAt, type Place } from '../shopList'
import type { Seed } from '../types'
import { bowls, drinks, sandwiches, sweets, type DemoDish } from './dishes'

const tenantId = 1
const timeZone = 'Europe/Copenhagen'

const places: Place[] = [
  { alias: 'Harbour', street: 'Havnegade 12', zip: '1058', city: 'København K', at: [12.5903, 55.6786] },
  { alias: 'Station', street: 'Banegårdspladsen 4', zip: '8000', city: 'Aarhus C', at: [10.2048, 56.1503] },
  {
    alias: 'Old Town',
    street: 'Vestergade 20',
    zip: '5000',
    city: 'Odense C',
    at: [10.3844, 55.3959],
    hours: 'opensLater',
  },
  {
    alias: 'Canal',
    street: 'Kanalstrædet 3',
    zip: '9000',
    city: 'Aalborg',
    at: [9.9217, 57.0488],
    hours: 'closedToday',
  },
]

const shops = shopsAt(places, {
  brandName: 'Demo',
  timeZone,
  country: 'DK',
  phone: '+45 70 00 00 01',
  ways: ['EAT_IN', 'TAKE_OUT'],
  deliveryPrice: 0,
  // Index 0 gives an id ending in 000000000001; padding to 12 digits keeps the shape of a UUID.
  idOf: (index) => `00000000-0000-0000-0001-${String(index + 1).padStart(12, '0')}`,
  numberOf: (index) => 101 + index,
})

/**
 * The calls to `sell` below repeat these ids as plain numbers, so change both together.
 */
const departments = [
  { id: 1, name: 'Food' },
  { id: 6, name: 'Drinks' },
  { id: 8, name: 'Sweet' },
]

/** The demo is for companies that may want to use the platform, so its menu is small and has no particular style. */
export function demoSeed(): Seed {
  const catalog = new CatalogBuilder({ tenantId, language: 'en' })
  // departmentId comes last in the spread, so it wins over a field of that name in the dish.
  const sell = (dishes: readonly DemoDish[], departmentId: number) =>
    dishes.map(({ id, name, kroner, about, ...dish }) =>
      catalog.dish(id, name, kroner, { ...dish, description: about, departmentId }),
    )

  // 'dark|Rugbrød|Rye bread' becomes the id bread-dark, the picture bun-dark and the name
  // 'Rugbrød|Rye bread'.
  const breads = (['sourdough|Surdejsbrød|Sourdough', 'dark|Rugbrød|Rye bread'] as const).map((bread) => {
    const [id = '', ...names] = bread.split('|')
    return catalog.part(`bread-${id}`, names.join('|'), 0, { picture: `bun-${id}` })
  })
  const sandwichIds = sell(sandwiches, 1)
  // A minimum and maximum of 1 make the bread an exact single choice, with sourdough, the first in
  // the list, preselected.
  for (const product of catalog.products.filter(({ id }) => ['club', 'tuna'].includes(id))) {
    product.groups = [
      catalog.group(`${product.id}-bread`, 'Brød|Bread', breads, {
        appearance: 'radiobuttons',
        options: {
          minQuantity: 1,
          maxQuantity: 1,
          useInGroupOnly: true,
          defaultSelected: breads[0],
          position: 1,
        },
      }),
    ]
    // The spread keeps options that the dish already had.
    product.options = { ...product.options, canHaveMultipleProductSelections: true }
  }
  catalog.category(1, 'Sandwich|Sandwiches', 'sandwich-club', sandwichIds)
  catalog.category(2, 'Bowls og salater|Bowls & salads', 'bowl-salmon', sell(bowls, 1))
  catalog.category(3, 'Sødt|Sweet', 'brownie', sell(sweets, 8))
  catalog.category(4, 'Drikke|Drinks', 'soda-lemon', sell(drinks, 6))

  // The defaults go first so that the fields below replace them.
  return {
    ...nothing(),
    tenantId,
    alias: 'demo',
    brandName: 'Demo',
    timeZone,
    colours: coloursOf(tenantId),
    products: catalog.products,
    categories: catalog.categories,
    departments,
    shops,
    catalogTexts: catalog.texts,
    // Visitors of the demo try the languages and have no account.
    toggles: { dynamicLocalization: true, favoriteRestaurants: false, enableMenuWithoutUserInfo: true },
  }
}
