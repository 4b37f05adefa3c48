// @vitest-environment jsdom
import { flushPromises } from '@vue/test-utils'
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { computed, createApp, h, nextTick, shallowRef } from 'vue'
import { createMemoryHistory, createRouter } from 'vue-router'
import type { ProductOptions } from '@/domains2/orders/types'
import { group, part, product } from '../../../../tests/catalogFixture'
import { forgetVisits, openTestStore, refuse } from '../../../../tests/testStore'

/**
 * The ids differ from the places in the list on purpose. Ticks go by place, so `tick('sweets',
 * [1])` means Gum, with its 5 extra, and not an option with id 1.
 */
const sweets = {
  id: 'sweets',
  name: 'Sweets',
  appearance: 'checklist' as const,
  options: {
    options: [
      { id: 7, name: 'Liquorice' },
      { id: 8, name: 'Gum', priceModifier: { value: 5 } },
    ],
  },
}
/**
 * Minimum and maximum are both 2, so one main is an incomplete choice and two complete it.
 */
const mains = group('mains', ['veal', 'ham', 'beef'], {
  minQuantity: 2,
  maxQuantity: 2,
  useInGroupOnly: true,
})
/**
 * Three ways to sell the buffet: as its choices alone, with the dish itself picked from a group
 * before the mains, or as a fixed dish with mains.
 */
const groupsOf = ({ mainProductFromGroupId, useProductsInGroup }: ProductOptions) => {
  if (useProductsInGroup) return [group('pieces', ['ham', 'beef'], { useInGroupOnly: false })]
  return mainProductFromGroupId ? [group('roast', ['ham', 'beef']), mains] : [mains]
}
const dishes = (options: ProductOptions = {}) => [
  part('veal', 0, { tenantId: 2 }),
  part('ham', 0, { tenantId: 2 }),
  part('beef', 45, { tenantId: 2 }),
  product('buffet', 189, {
    tenantId: 2,
    minQuantity: 10,
    canBeInRootOfProductSelection: true,
    groups: groupsOf(options),
    configurations: [sweets],
    options,
  }),
  product('soup', 95, { tenantId: 2, canBeInRootOfProductSelection: true }),
]

/**
 * The kitchen's answer. The fake server reads it at each request, so a test can change it between
 * two clicks or put a promise here that stays open.
 */
let days: unknown
beforeEach(() => {
  forgetVisits()
  window.CHANNEL_ALIAS = undefined
  days = ['2030-06-07']
})

interface Visited {
  options?: ProductOptions
  line?: string
  shops?: object[]
}

/** The logic of the dish's page without its components. */
async function openDish({ options, line, shops = [] }: Visited = {}) {
  const server = {
    'get /product-catalog': { products: dishes(options), categories: [], departments: [] },
    'get /available-pickup-dates': () => days,
    'get /shops': shops,
  }
  const { store, requests } = await openTestStore({ tenantId: 2, server })
  const [{ useWorkingDish }, { useBasketRoad }, { watchNextPage }, { setRouterInstance }] = await Promise.all(
    [
      import('./useWorkingDish'),
      import('./useBasketRoad'),
      import('@/router/whereabouts'),
      import('@/router/routerInstance'),
    ],
  )
  // The promise of the checkout page never settles, so the way there starts but doesn't end. The
  // other route gives any other path a page.
  const routes = [
    { path: '/checkout', component: () => new Promise<object>(() => {}) },
    { path: '/:path(.*)*', component: {} },
  ]
  const router = createRouter({ history: createMemoryHistory(), routes })
  watchNextPage(router)
  setRouterInstance(router)
  await router.push('/product/buffet/')
  // Shared by all visits of one test: set it before `visit` to open the page for editing that
  // line.
  const editedLine = shallowRef(line)
  const point = { toTop: vi.fn(), toQuantity: vi.fn(), toMissing: vi.fn() }

  const shown = shallowRef('buffet')
  // The composables need a running component for their lifecycle hooks, so a bare app hosts them.
  // Mounting runs `setup` at once, which is why `found` is filled when it is returned. `leave`
  // unmounts the app, as leaving the page would.
  const visit = () => {
    const found: { dish?: ReturnType<typeof useWorkingDish>; road?: ReturnType<typeof useBasketRoad> } = {}
    const app = createApp({
      setup() {
        const product = computed(() => store.getters.productCatalog!.getProduct(shown.value))
        found.dish = useWorkingDish(product, () => editedLine.value)
        found.road = useBasketRoad(found.dish, () => editedLine.value, point)
        return () => h('div')
      },
    })
    app.use(router).mount(document.createElement('div'))
    return { dish: found.dish!, road: found.road!, leave: () => app.unmount() }
  }
  const chooseDay = () => {
    store.commit('CART_SET_SHOP_DATA', { id: 'shop-1', submitted: true })
    store.commit('CART_SET_PICKUP_DATA', { pickupDate: '2030-06-07' })
  }
  // Swaps the product under the same composables, without a new mount. The tick lets their
  // watchers see the change before the test goes on.
  const openOther = async () => {
    shown.value = 'soup'
    await nextTick()
  }
  /** The dishes in each request that asked the kitchen whether they can be ready. */
  const questions = () =>
    requests
      .filter(({ call }) => call === 'get /available-pickup-dates')
      .map(({ config }) => config.params.products.map(({ productId }: { productId: string }) => productId))
  /** The basket's code doesn't come, so that the dish's page stays. */
  const leaveForBasket = () => {
    void router.push('/checkout')
    return flushPromises()
  }
  return { store, questions, editedLine, point, visit, chooseDay, openOther, leaveForBasket }
}

type Dish = ReturnType<Awaited<ReturnType<typeof openDish>>['visit']>['dish']
/**
 * Enough to pass the gates for the buffet: 25 is above its minimum of 10, and two mains are
 * chosen. Beef adds 45, so a portion costs 189 + 45 = 234.
 */
const fill = (dish: Dish) => {
  dish.setQuantity(25)
  dish.choose('mains', ['veal', 'beef'])
}

it('asks the same price at every step as the basket does in the end', async () => {
  const { store, visit, chooseDay } = await openDish()
  chooseDay()
  const { dish, road } = visit()
  dish.setQuantity(25)
  expect(dish.totalPrice.value).toBe(25 * 189)
  dish.choose('mains', ['veal'])
  dish.choose('mains', ['veal', 'beef'])
  expect(dish.totalPrice.value).toBe(25 * (189 + 45))
  dish.tick('sweets', [1])
  // The extra for Gum counts once for the order and not per portion: 25 × 234 + 5 = 5855.
  expect(dish.totalPrice.value).toBe(25 * (189 + 45) + 5)
  road.addToBasketClick()
  await flushPromises()
  expect(road.dialog.value).toBe('added')
  expect(store.getters.totalPrice).toBe(dish.totalPrice.value)
})

it('has no price and no way on until the dish itself is chosen in its group', async () => {
  const { store, visit, point, chooseDay } = await openDish({ options: { mainProductFromGroupId: 'roast' } })
  chooseDay()
  const { dish, road } = visit()
  fill(dish)
  // Quantity and mains are filled in already, so -1 comes from the empty 'roast' group alone.
  expect([dish.totalAmount.value, dish.totalPrice.value]).toEqual([-1, -1])
  road.addToBasketClick()
  expect(point.toMissing).toHaveBeenCalledOnce()
  expect([...dish.warnings.value.keys()]).toEqual(['roast'])
  dish.choose('roast', ['beef'])
  road.addToBasketClick()
  await flushPromises()
  // Beef is now the dish itself and also one of the mains, which gives 45 + 45 = 90 a portion. The
  // buffet's own 189 no longer counts.
  expect([dish.totalPrice.value, store.getters.totalPrice]).toEqual([25 * 90, 25 * 90])
})

it('leaves no empty line of a dish that is sold as its choices', async () => {
  const { store, visit, chooseDay } = await openDish({
    options: { noMainProduct: true, useProductsInGroup: true },
  })
  chooseDay()
  const { dish, road } = visit()
  dish.choose('pieces', [{ productId: 'beef', quantity: 2 }])
  road.addToBasketClick()
  await flushPromises()
  dish.choose('pieces', [])
  await flushPromises()
  // Two pieces of beef at 45 make 90. Emptying the choice on the page afterwards must not reach
  // the line that is already in the basket.
  expect(store.getters.totalPrice).toBe(90)
})

it('puts ticks into the order, and none of them into the next one', async () => {
  const { store, visit, chooseDay } = await openDish()
  chooseDay()
  const { dish, road } = visit()
  fill(dish)
  dish.tick('sweets', [0, 1])
  road.addToBasketClick()
  await flushPromises()
  road.resetProductSelection()
  // The reset clears the ticks on the page, while the order keeps its own list. If both shared
  // one, the line in the basket would lose its sweets here.
  expect(dish.ticks.value.get('sweets')).toEqual([])
  expect(store.getters.cartProducts[0]!.configurations[0]!.selectedValue).toEqual([0, 1])
})

it('changes a line of the basket as it is edited, and never another one of the same dish', async () => {
  const { store, visit, chooseDay, editedLine } = await openDish()
  chooseDay()
  const { dish, road, leave } = visit()
  // The reset after each round starts a new selection, so the same dish ends up as two lines.
  for (const quantity of [25, 12]) {
    fill(dish)
    dish.setQuantity(quantity)
    road.addToBasketClick()
    await flushPromises()
    road.resetProductSelection()
  }
  // `sort` compares as text here, which gives the right order as long as the quantities have two
  // digits.
  const quantities = () => store.getters.cartProducts.map(({ quantity }) => quantity).sort()
  expect(quantities()).toEqual([12, 25])
  // No line is being edited yet, so one less on the page must leave both lines in the basket as
  // they are.
  road.decrementQuantity()
  expect(quantities()).toEqual([12, 25])
  leave()

  editedLine.value = store.getters.cartProducts.find(({ quantity }) => quantity === 25)!.productSelectionId
  // This visit opens with `editedLine` set, and starts from what the line holds, not from an empty
  // dish.
  const edited = visit()
  expect(edited.dish.quantity.value).toBe(25)
  edited.road.changeQuantity(30)
  // Two changes follow each other without a pause, and the later one has to win.
  edited.road.changeQuantity(31)
  await flushPromises()
  expect(quantities()).toEqual([12, 31])
  // An incomplete choice isn't written to the basket.
  edited.dish.choose('mains', ['veal'])
  await flushPromises()
  // The page shows one main at this point, but both lines still hold the two of their last
  // complete choice.
  expect(store.getters.cartProducts.map(({ groups }) => groups[0]!.selectedProducts.length)).toEqual([2, 2])
  // A change counts even when the customer leaves the page right after it.
  edited.dish.choose('mains', ['veal', 'ham'])
  edited.road.changeQuantity(40)
  edited.leave()
  await flushPromises()
  expect(quantities()).toEqual([12, 40])

  const again = visit()
  again.dish.setQuantity(10)
  // Ten is the buffet's minimum, so one step down removes the line instead of leaving nine.
  again.road.decrementQuantity()
  expect(quantities()).toEqual([12])
})

describe('while the kitchen is asked', () => {
  // Keyed by product, so two lines of one dish would fall together. The tests in this group hold
  // one line per dish.
  const quantities = ({ getters }: Awaited<ReturnType<typeof openDish>>['store']) =>
    Object.fromEntries(getters.cartProducts.map(({ productId, quantity }) => [productId, quantity]))
  // From this call on, the kitchen's answer stays open until the returned function is called with
  // it. Call it before the click that sends the question, or that request gets the earlier answer.
  const ask = () => {
    let answer!: (days: unknown) => void
    days = new Promise((resolve) => (answer = resolve))
    return answer
  }
  const settled = async () => (await import('../kitchen')).settleBasket()
  const useTexts = async () =>
    (await import('@/i18n')).translator.setMessages('da', {
      knownErrors: { unavailableDate: 'Ikke den dag' },
      shopComponents: { defaultGlobalTemplate: { productDetails: { basketAsBefore: 'Som før' } } },
    })

  // A failed request isn't a refusal, and keeps the dish like a list that holds the day. An empty
  // list is a refusal, and takes the dish out again.
  it.each([
    ['keeps', ['2030-06-07'], { buffet: 25 }, null],
    ['keeps, without a clear answer,', refuse(500), { buffet: 25 }, null],
    ['loses', [], {}, 'buffet: Ikke den dag Som før'],
  ])('a customer who opens another dish %s what was ordered', async (_, answer, expected, message) => {
    const { store, visit, chooseDay, openOther } = await openDish()
    await useTexts()
    chooseDay()
    const { dish, road } = visit()
    fill(dish)
    const tell = ask()
    road.addToBasketClick()
    await openOther()
    dish.setQuantity(8)
    // The buffet is in the basket while its answer is still open, and the page is free for the
    // next dish. The 8 typed for the soup doesn't touch it.
    expect([road.isAdding.value, quantities(store)]).toEqual([false, { buffet: 25 }])
    // Started before the answer is given, so it has to wait for the open question. It gives false
    // when a dish was lost.
    const isSettled = settled()
    tell(answer)
    expect(await isSettled).toBe(message === null)
    expect(quantities(store)).toEqual(expected)
    // The customer is looking at another dish by now, so the page itself shows nothing, and the
    // refusal goes into the global message with the name of its dish.
    expect([road.dialog.value, road.isDateRefused.value]).toEqual([undefined, false])
    expect(store.getters.globalErrorMessage).toBe(message)
  })

  it.each([
    ['shows', undefined, ['2030-06-07'], 40],
    ['takes back', undefined, [], 25],
    ['keeps, when it was changed there since,', 50, ['2030-06-07'], 50],
  ])('the basket %s a change of a line', async (_, changedThere, answer, expected) => {
    const { store, visit, chooseDay } = await openDish()
    chooseDay()
    const { dish, road } = visit()
    fill(dish)
    road.addToBasketClick()
    await flushPromises()
    const { productSelectionId } = store.getters.cartProducts[0]!
    const tell = ask()
    road.changeQuantity(30)
    road.changeQuantity(40)
    // The basket shows the new quantity at once, without waiting for the kitchen. If the day is
    // refused, it goes back to 25, which was accepted, and not to the 30 in between.
    expect(quantities(store)).toEqual({ buffet: 40 })
    if (changedThere)
      store.commit('UPDATE_CART_QUANTITY_BY_ID', { productSelectionId, quantity: changedThere })
    tell(answer)
    await flushPromises()
    expect([quantities(store), await settled()]).toEqual([{ buffet: expected }, true])
    expect(road.isDateRefused.value).toBe(answer.length === 0)
  })

  it('a host on the way to the basket reads of every dish that is refused', async () => {
    const { store, visit, chooseDay, openOther, leaveForBasket } = await openDish()
    await useTexts()
    chooseDay()
    const { dish, road } = visit()
    const answers = []
    // The first round adds the buffet and moves on to the soup, the second adds the soup and sets
    // off for the basket. Each round has an open answer of its own.
    for (const next of [openOther, leaveForBasket]) {
      fill(dish)
      answers.push(ask())
      road.addToBasketClick()
      await next()
    }
    for (const tell of answers) {
      tell([])
      await flushPromises()
    }
    expect(road.isDateRefused.value).toBe(false)
    // The second refusal is added below the first on a new line. Replacing it would hide that the
    // buffet is gone too.
    expect(store.getters.globalErrorMessage).toBe('buffet: Ikke den dag Som før\nsoup: Ikke den dag Som før')
  })

  it('no dish is refused for the sake of another one that is', async () => {
    const { store, visit, chooseDay, openOther, questions } = await openDish()
    chooseDay()
    const { dish, road } = visit()
    fill(dish)
    const tell = ask()
    road.addToBasketClick()
    // Lets the question for the buffet reach the server first. It then holds on to its open
    // promise, and the new `days` below answers the soup's question alone.
    await flushPromises()
    await openOther()
    dish.setQuantity(8)
    days = ['2030-06-07']
    road.addToBasketClick()
    await flushPromises()
    // The buffet still waits for its answer, and is left out of the question for the soup. Asked
    // together, a refusal of one would hit both.
    expect(questions().at(-1)).toEqual(['soup'])
    tell([])
    await flushPromises()
    expect(quantities(store)).toEqual({ soup: 8 })
  })

  it('staff who change an order save it as they see it', async () => {
    const { store, visit, chooseDay } = await openDish()
    chooseDay()
    const { dish, road } = visit()
    store.commit('ENABLE_ORDER_EDIT_MODE', {
      order: { extId: 'theirs', productSelections: [], pickupDate: '2030-06-07' },
      shop: { id: 'shop-1' },
      editType: 'stepCheckoutInit',
      checkoutStep: 'stepCheckoutInit',
    })
    fill(dish)
    road.addToBasketClick()
    // Checked right after the click, with no pause for an answer: in edit mode the line has to be
    // there at once.
    expect(quantities(store)).toEqual({ buffet: 25 })
  })
})

describe('the gates', () => {
  it('show what is missing: first how many, then what', async () => {
    const { store, visit, point, chooseDay } = await openDish()
    chooseDay()
    const { dish, road } = visit()
    dish.choose('mains', ['veal'])
    road.addToBasketClick()
    // Both the quantity and one main are missing here, but the customer is pointed to one thing at
    // a time, and the quantity comes first.
    expect([point.toQuantity, point.toMissing].map((pointer) => pointer.mock.calls.length)).toEqual([1, 0])
    dish.setQuantity(25)
    road.addToBasketClick()
    await flushPromises()
    expect([point.toQuantity, point.toMissing].map((pointer) => pointer.mock.calls.length)).toEqual([1, 1])
    expect(store.getters.cartProducts).toEqual([])
  })

  it('ask for the shop first, then for the day, and then let the dish through', async () => {
    const { store, visit } = await openDish()
    const { dish, road } = visit()
    fill(dish)
    road.addToBasketClick()
    // Step 0 of the drawer asks for the shop and step 1 for the day. Undefined means that it is
    // closed.
    expect(road.drawerStep.value).toBe(0)
    store.commit('CART_SET_SHOP_DATA', { id: 'shop-1', submitted: true })
    road.submitData()
    expect(road.drawerStep.value).toBe(1)
    store.commit('CART_SET_PICKUP_DATA', { pickupDate: '2030-06-07' })
    road.submitData()
    await flushPromises()
    expect(road.drawerStep.value).toBeUndefined()
    expect(store.getters.cartProducts).toHaveLength(1)
    // Without a shop, the button must ask for one again.
    store.commit('CART_SET_SHOP_DATA', {})
    road.addToBasketClick()
    expect(road.drawerStep.value).toBe(0)
  })

  it('ask no customer of a kiosk for the shop, however late the kiosk learns where it stands', async () => {
    window.CHANNEL_ALIAS = 'kiosk'
    window.SHOP_NUMBER = '201'
    // The shop number is text in the window and a number in the list, and the two must still
    // match.
    const { store, visit } = await openDish({ shops: [{ id: 'shop-1', shopNumber: 201, shopName: 'City' }] })
    const { dish, road } = visit()
    fill(dish)
    road.addToBasketClick()
    // Until the shop is known, the button is busy and the drawer stays closed. Opening it now
    // would show the step for the shop.
    expect([road.isAdding.value, road.drawerStep.value]).toEqual([true, undefined])
    // The lookup takes several turns, so this polls. The drawer then opens at the day, as the
    // kiosk has supplied the shop.
    await vi.waitFor(() => expect(road.drawerStep.value).toBe(1))
    expect([road.isAdding.value, store.getters.getShopData.id]).toEqual([false, 'shop-1'])
  })

  it('let nobody pass with nothing, however old', async () => {
    const { store, visit, point, chooseDay } = await openDish({ options: { ageRestriction: true } })
    chooseDay()
    const { road } = visit()
    road.addToBasketClick()
    // The question about age comes before the check of the quantity. Passing it leads on to the
    // remaining gates and not straight into the basket.
    expect(road.dialog.value).toBe('age')
    road.passGates()
    await flushPromises()
    expect(point.toQuantity).toHaveBeenCalledOnce()
    expect(store.getters.cartProducts).toEqual([])
  })

  it('add nothing when the kitchen has no time on that day, and say why', async () => {
    const { store, visit, chooseDay } = await openDish()
    chooseDay()
    // An empty list is a clear answer, that no day is free, and differs from a request that fails.
    days = []
    const { dish, road } = visit()
    fill(dish)
    road.addToBasketClick()
    await flushPromises()
    expect([store.getters.cartProducts, road.isDateRefused.value, road.dialog.value]).toEqual([
      [],
      true,
      undefined,
    ])
  })

  // Neither a failed request nor a page of HTML is a list of days, so neither counts as a refusal,
  // and the dish goes in.
  it.each([
    ['gives no answer', () => refuse(500)],
    ["gives a proxy's page", () => '<!doctype html>'],
  ])('open when the kitchen %s: the platform checks each order again', async (_, answer) => {
    const { store, visit, chooseDay } = await openDish()
    chooseDay()
    days = answer()
    const { dish, road } = visit()
    fill(dish)
    road.addToBasketClick()
    await flushPromises()
    expect([store.getters.cartProducts.length, road.dialog.value]).toEqual([1, 'added'])
  })
})
