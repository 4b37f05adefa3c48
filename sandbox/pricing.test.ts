/*
 * Runs whole orders through the client's store, with the sandbox app answering its requests in the
 * same process, and checks what they cost. Each row names a basket, its circumstances and the
 * expected total. The basket text is turned into configured dishes, the store is given shop,
 * pickup, customer, delivery and code in that order, and then payment is started. Both the total
 * that the client shows and the amount on the order in the sandbox must equal the row's figure.
 */
import type { InternalAxiosRequestConfig } from 'axios'
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { forgetVisits, openTestStore, refuse } from '../tests/testStore'
import { configurationOptions } from '@/domains2/orders/catalog/choices'
import { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import { createUnit } from '@/domains2/orders/selection/newUnits'
import {
  changeAnswer,
  changeChoices,
  changeMainOption,
  choicesOf,
  mainGroupOf,
} from '@/domains2/orders/selection/units'
import type { CatalogProductGroup, ProductConfiguration, ProductSelection } from '@/domains2/orders/types'
import type { AppStore } from '@/store/types'
import { app } from './app'
import { customerNamed, identityToken, readyCustomers } from './customers'
import { seedFor } from './seed'
import { shopNow } from './shops'
import { worldNamed, type World } from './world'

/*
 * Totals worked out by hand from the shops' price rules. The sandbox uses the client's pricing functions, so comparing
 * the two would not find a fault in them.
 */

const [monday, wednesday, friday] = ['2030-06-03', '2030-06-05', '2030-06-07'] as const

/**
 * What differs from a plain order. With nothing set, it is a Wednesday order by someone not signed
 * in, without a code or delivery.
 */
interface Circumstances {
  /**
   * Sets the clock, and also the pickup date except for tenant 2, which has a fixed one.
   */
  day?: string
  /**
   * Redeemed last, once the basket and the delivery are in place.
   */
  code?: string
  /** One of the sandbox's ready customers. */
  customer?: string
  /**
   * Has an effect only together with a customer who has a membership.
   */
  isFirstMeal?: boolean
  /**
   * Hands over the whole point count that the store has for the customer, so it needs one who is
   * signed in.
   */
  paysWithPoints?: boolean
  /**
   * Takes precedence over isDriveIn when the delivery choice is made.
   */
  isDelivered?: boolean
  isHeated?: boolean
  /**
   * Changes the delivery choice only for tenant 2, but copies the drive-in setting into the order
   * for any tenant.
   */
  isDriveIn?: boolean
}

/** In the basket, commas separate dishes, and a plus adds a choice to a dish. */
type Row = [rule: string, basket: string, circumstances: Circumstances, total: number]

/**
 * Rows for tenant 100. The totals are left as sums so that each term can be traced to a dish or
 * rule. With TEN, 0.9 * 140 is 126 and the deposit of 2 is added untouched, giving 128. Some
 * discounts stop at a ceiling: ten burgers cost 690, but half is taken off 600 only, leaving 390.
 */
const chain: Row[] = [
  ['bottles have a deposit', '2 x fries, 2 x water', {}, 2 * 32 + 2 * (22 + 1)],
  ['every burger has its add-ons', '2 x classic + extra-cheese + extra-bacon', {}, 2 * (69 + 8 + 12)],
  [
    'a menu costs its parts, and the cheapest dip is free',
    'classic-menu + Stor + menu-water-large + 2 x menu-aioli + 1 x menu-truffle-mayo',
    {},
    69 + (22 + 7) + (18 + 5 + 1) + (9 + 14),
  ],
  ['the dish of the day has 35 off', '2 x schnitzel + sauce-truffle', {}, 2 * (139 - 35 + 6)],
  ['two for 82, and a third', 'barbecue + extra-bacon, 2 x barbecue', {}, 82 + 12 + 82],
  [
    'four burgers for 249, and three dips for 20',
    'chicken, fish, halloumi, garden, aioli, remoulade, honey-mustard, fries',
    {},
    249 + 20 + 32,
  ],
  ['10 % off an order, not off its deposit', '3 x fries, 2 x water', { code: 'TEN' }, 0.9 * (96 + 44) + 2],
  ['half off one side', '3 x fries', { code: 'FRIES' }, 32 / 2 + 2 * 32],
  ['a member of Basic has 30 % off 150', '3 x classic', { customer: 'basic' }, 3 * 69 - 0.3 * 150],
  ['no member has more off two for 82', '2 x barbecue, 2 x fries', { customer: 'premium' }, 82 + 0.6 * 64],
  [
    'a member pays the whole delivery',
    '5 x fries',
    { customer: 'premium', isDelivered: true },
    0.6 * 160 + 39,
  ],
  [
    '100 of the first meal are free',
    '5 x fries',
    { customer: 'premium', isFirstMeal: true },
    0.6 * (160 - 100),
  ],
  ['an employee has half off 600', '10 x classic', { customer: 'employee' }, 10 * 69 - 0.5 * 600],
  ['two points are a krone', '5 x classic', { customer: 'points', paysWithPoints: true }, 5 * 69 - 640 / 2],
]

/**
 * Rows for tenant 6, where the day matters. On Wednesday four flame burgers cost two, yet the
 * bacon is still paid: 79 + 12 + 79 = 170. On Friday the 20 % covers the extras too: 0.8 * 107 =
 * 85.60.
 */
const burgers: Row[] = [
  ['every burger has its extras', '2 x zeffan + bread-gluten-free + extra-bacon', {}, 2 * (75 + 8 + 12)],
  [
    'a menu costs 35 more than its burger, a large one 12 more; one dip is free',
    'zeffan-menu + Stor + extra-bacon + menu-crinkles + menu-rhubarb + 3 x menu-dip-aioli',
    {},
    75 + 35 + 12 + 12 + 4 + 3 + 2 * 10,
  ],
  [
    'every second burger of the day may be free',
    'flame + extra-bacon, flame, flame, flame',
    {},
    79 + 12 + 79,
  ],
  [
    'the burger of the day may have 20 off',
    'zeffan, zeffan + extra-bacon',
    { day: monday },
    2 * (75 - 20) + 12,
  ],
  [
    'the burger of the day may have 20 % off, with its extras',
    'double + extra-bacon',
    { day: friday },
    0.8 * (95 + 12),
  ],
  ['the burger of the day costs the same in a menu', 'zeffan-menu', { day: monday }, 75 + 35],
  ['dips are 10 from two of a kind', '3 x dip-aioli, dip-smoke', {}, 3 * 10 + 12],
  ['half off all sides', '2 x fries, rings', { code: 'FRIES' }, (2 * 30 + 35) / 2],
  ['25 % off a burger', 'crisp + extra-bacon, fries', { code: 'ONCE' }, 0.75 * (76 + 12) + 30],
  ['10 % off dishes, not off extras', 'zeffan + extra-bacon, fries', { code: 'TEN' }, 0.9 * (75 + 30) + 12],
]

/**
 * These are full names, since a choice is found only by an exact match.
 */
const sides = 'Flødekartofler + Spidskål med æble + Pastasalat med pesto'
const buffet = `10 x den-store-buffet + Glaseret skinke + Ovnbagt laks + Kylling med estragon + ${sides}`
/**
 * The same buffet with its third choice swapped. The name must match the text above exactly, or
 * replace returns the buffet unchanged.
 */
const beefBuffet = buffet.replace('Kylling med estragon', 'Helstegt oksemørbrad')
const tapas = '4 x tapasfad + 2 x Hjemmelavet pesto'

/**
 * Rows for tenant 2. With TEN, each of ten guests pays 0.9 * 189 + 45 = 215.10, and 200 and 29 are
 * added in full, which makes 2380. The employee's 20 % is the rate that the test puts in the
 * world's settings.
 */
const catering: Row[] = [
  ['extras cost by the piece', tapas, {}, 4 * 129 + 2 * 25],
  ['a dearer choice costs more for each guest', beefBuffet, {}, 10 * (189 + 45)],
  ['the warm boxes have a deposit', buffet, { isHeated: true, isDriveIn: true }, 10 * 189 + 200 + 29],
  [
    '10 % off dishes, and off nothing else',
    beefBuffet,
    { code: 'TEN', isHeated: true, isDriveIn: true },
    10 * (0.9 * 189 + 45) + 200 + 29,
  ],
  ['25 % off a dish with its extras', tapas, { code: 'ONCE' }, 0.75 * (4 * 129 + 2 * 25)],
  ['an employee has 20 % off dishes', tapas, { code: '2931000000001' }, 0.8 * 4 * 129 + 2 * 25],
  ['a size costs more once a line', '2 x foedselsdagslagkage + 12 personer', {}, 2 * 259 + 90],
  [
    'the chosen roast gives the price',
    '6 x steg-efter-eget-valg + Kalveculotte + Flødekartofler',
    {},
    6 * 159,
  ],
  [
    'some are sold as their choices',
    'bland-selv-smoerrebroed + 3 x Med kartoffel + 2 x Med roastbeef + Bestik',
    {},
    3 * 42 + 2 * 49 + 25,
  ],
]

/**
 * Compares the whole word with the id, the name and the SEO name, so a basket can use whichever
 * reads best. The comparison is strict, so an id that is a number does not match.
 */
const isCalled =
  (word: string) =>
  ({ id, name, seoOptimizedName }: { id?: unknown; name?: string; seoOptimizedName?: string | null }) =>
    [id, name, seoOptimizedName].includes(word)

/** "2 x fries" */
const amountIn = (text: string): [word: string, amount?: number] => {
  // Text without a leading number does not match, and the empty array then leaves the whole text
  // as the word.
  const [, amount, word = text] = /^(\d+) x (.*)/.exec(text) ?? []
  // No amount stays undefined instead of 1, because a choice without a number is passed on
  // differently from one with it.
  return [word, amount ? Number(amount) : undefined]
}

/** Configures the dish like its page does. */
function configure(catalog: ProductCatalog, text: string): ProductSelection {
  const [dish = '', ...wishes] = text.split(' + ')
  const [called, quantity = 1] = amountIn(dish)
  // Leaves out products that exist only as parts of others, so that a name shared with such a part
  // finds the dish itself.
  const soldAlone = catalog.products.filter((each) => each.canBeInRootOfProductSelection)
  const product = soldAlone.find(isCalled(called))!
  const unit = createUnit(product)
  // A product sold as its choices gets no quantity of its own. There the numbers belong to the
  // choices, as in 3 x Med kartoffel.
  unit.quantity = product.options?.useProductsInGroup ? undefined : quantity
  const mainGroup = mainGroupOf(product)
  // The first product of the main group is taken as the one inside the dish, and choices that
  // belong to it are stored under this place.
  const inDish = { mainGroup, subProduct: mainGroup?.products[0] }
  for (const wish of wishes) {
    const [word, amount] = amountIn(wish)
    const offers = ({ products }: CatalogProductGroup) => products.some(isCalled(word))
    // The dish's own groups come first. Only when none of them offers the word are the groups of
    // the product inside it searched.
    const own = product.groups?.find(offers)
    const group = own ?? inDish.subProduct?.groups?.find(offers)
    if (group) {
      const place = own ? {} : inDish
      const { id } = group.products.find(isCalled(word))!
      // A group that allows one choice starts afresh, so the wish replaces what was there. Other
      // groups keep their choices: for classic + extra-cheese + extra-bacon, the second wish
      // passes on both.
      const others = group.options?.maxQuantity === 1 ? [] : choicesOf(unit, group, place)
      const choice = amount ? { productId: id, quantity: amount } : id
      changeChoices(unit, group, [...others, choice], place)
    } else {
      // No group offers the word, so it must be an answer to one of the dish's questions, such as
      // a size.
      const answers = (question: ProductConfiguration) => configurationOptions(question) ?? []
      const question = product.configurations!.find((each) => answers(each).some(isCalled(word)))!
      const index = answers(question).findIndex(isCalled(word))
      // A checklist takes a list of positions, other questions a single one.
      if (question.appearance === 'checklist') changeAnswer(unit, question.id, [index])
      else changeMainOption(unit, product, question.id, index)
    }
  }
  return unit
}

/** The requests that this test needs. */
const calls = [
  'get /monitoring',
  'get /feature-toggles',
  'get /price-rules',
  'get /product-catalog',
  'get /subscriptions/exists',
  'get /subscriptions/details',
  'get /vouchers-verify',
  'post /orders',
]

/** Starts the client's store with the sandbox as its server. */
async function openClient(tenantId: number, world: World) {
  // Turns an axios request into a call to the sandbox app. The header ties it to this row's world,
  // which the test also reads directly.
  const ask = async ({ baseURL, method = '', url, params, headers, data }: InternalAxiosRequestConfig) => {
    // The base is there only so that a relative address can be parsed. Just the path is kept, and
    // the query is built from params.
    const { pathname } = new URL(`${baseURL}${url}`, 'http://localhost')
    const answer = await app.request(`${pathname}?${new URLSearchParams(params as Record<string, string>)}`, {
      method: method.toUpperCase(),
      headers: { ...(headers as Record<string, string>), 'x-sandbox-world': world.name },
      body: data as string,
    })
    // Read before the status is checked, because a refusal passes on its body too. Error answers
    // must therefore also be JSON.
    const body: unknown = await answer.json()
    return answer.ok ? body : refuse(answer.status, body)
  }
  // One function serves all the calls, as it reads the method and address from the request itself.
  const { store } = await openTestStore({
    tenantId,
    server: Object.fromEntries(calls.map((call) => [call, ask])),
  })
  return store
}

/**
 * The membership is changed in the world before the store gathers the user's data, and the token
 * is committed first so that the gathering happens as this customer.
 */
async function signIn({ commit, dispatch }: AppStore, world: World, key: string, isFirstMeal = false) {
  const { email } = readyCustomers.find((ready) => ready.key === key)!
  const { membership } = customerNamed(world, email).billing
  // Also written when false, so a member gets the free meal only in rows that ask for it.
  if (membership) membership.hasFreeMeal = isFirstMeal
  commit('SET_USER_IDP_TOKEN', identityToken(world, email))
  await dispatch('GATHER_USER_DATA')
}

/**
 * Tenant 2 redeems codes through a different function from the other two. The modules are imported
 * at the time of the call, after the store has been opened.
 */
async function redeem(code: string, tenantId: number) {
  const { applyCode } = await import('@/screens/checkout/cateringRules/discountCode')
  const { redeemCodeFromBasket } = await import('@/screens/checkout/basket/redeemCode')
  await (tenantId === 2 ? applyCode(code) : redeemCodeFromBasket(code))
}

/**
 * Numbers the worlds so that each row gets its own name. The test reads the first order in its
 * world, so rows must not share one.
 */
let worlds = 0

beforeEach(forgetVisits)

/**
 * Puts the tenant in front, where the test's title and parameters expect it.
 */
const rowsOf = (tenantId: number, rows: Row[]) => rows.map((row) => [tenantId, ...row] as const)

it.each([...rowsOf(100, chain), ...rowsOf(6, burgers), ...rowsOf(2, catering)])(
  'tenant %i: %s',
  async (tenantId, _, basket, more, total) => {
    const { day = wednesday, customer, code } = more
    // Only Date is faked, so real timers keep running while the test awaits. Noon in a fixed
    // offset gives the same day on any machine.
    vi.useFakeTimers({ toFake: ['Date'], now: Date.parse(`${day}T12:00:00+02:00`) })
    // Registered before anything can fail, so the real clock returns even after a failed row.
    onTestFinished(() => void vi.useRealTimers())
    const world = worldNamed(`prices-${(worlds += 1)}`)
    // Set before the client starts.
    world.tenantSettings = { employeeDiscount: { active: true, percent: 20 } }
    const store = await openClient(tenantId, world)
    const { commit, dispatch, getters } = store

    const seed = seedFor(tenantId)
    const shop = shopNow(world, seed.shops[0]!)
    const isCatering = tenantId === 2
    commit('SET_GLOBAL_SELECTED_SHOP', shop)
    commit('CART_SET_SHOP_DATA', { id: shop.id, offersHeatableFood: true })
    // Tenant 2 always picks up two weeks after the default Wednesday, the others on the day of the
    // order.
    commit('CART_SET_PICKUP_DATA', { pickupDate: isCatering ? '2030-06-19' : day, pickupTime: '13:00' })
    commit('USER_DATA_SET', { name: 'Ida Holm', email: 'ida@sandbox.example', tel: '20304050' })
    if (customer) await signIn(store, world, customer, more.isFirstMeal)

    const catalog = new ProductCatalog(seed)
    commit('ADD_TO_CART_BULK', {
      productSelections: basket.split(', ').map((dish) => configure(catalog, dish)),
    })
    // Delivery gives 3, tenant 2 without drive-in gives 1, and everything else gives 2.
    const method = more.isDelivered ? 3 : isCatering && !more.isDriveIn ? 1 : 2
    commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: method })
    if (more.isDelivered) commit('ADD_DELIVERY_ADDRESS_AND_FLOOR', { address: 'Torvet 1, 8000 Aarhus C' })
    // Comes after the delivery choice, which must already be in the store when the tags are worked
    // out.
    await dispatch('ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION')
    if (more.isDriveIn) {
      const value = getters.tenantSettings?.driveInDelivery
      commit('SET_TENANT_SPECIFIC_DATA', { key: 'driveInDelivery', value })
    }
    if (more.isHeated) commit('MUST_BE_HEATED', true)
    if (more.paysWithPoints) commit('SET_CORVANE_POINTS', { totalPoints: getters.corvanePointsCount })
    // The code comes after everything else that can change the price.
    if (code) await redeem(code, tenantId)

    const { useOrderSum } = await import('@/screens/checkout/cateringRules/orderSum')
    // Tenant 2 has its own calculation of the total, while the others use the store's getter. It
    // is read before payment starts.
    const shown = isCatering ? useOrderSum().value.total : getters.totalPrice
    await dispatch('CART_INITIALIZE_PAYMENT', {})
    // The world is new, so its first order is the one just placed.
    const [order] = [...world.orders.values()]
    // Comparing text with two decimals hides rounding noise in sums such as 82 + 0.6 * 64, which
    // becomes 120.40. With both amounts in one object, a failure shows them side by side.
    expect({ shown: shown.toFixed(2), charged: (order!.totalAmountCents / 100).toFixed(2) }).toEqual({
      shown: total.toFixed(2),
      charged: total.toFixed(2),
    })
  },
)
