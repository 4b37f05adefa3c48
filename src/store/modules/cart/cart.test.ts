/*
 * Runs the cart and userData modules in a Vuex store of their own, with constant getters for the
 * rest of the state and mocked repositories instead of a server. A test commits or dispatches,
 * then reads getters or the request that a mock received. The tests follow a basket from filling
 * and pricing through the checkout and the sent order to the payment, and end with orders that
 * staff edit. The `store` variable is replaced before each test, and again by tests that need
 * other surroundings; the helpers read it when they are called, so they act on the newest one.
 */
import { Settings } from 'luxon'
import { afterEach, beforeAll, beforeEach, describe, expect, it, vi } from 'vitest'
import { createStore } from 'vuex'
import { createTimeBoxImpl } from '@/domains2/libraries/timeBox'
import { ProductCatalog } from '@/domains2/orders/catalog/ProductCatalog'
import type { ProductSelection } from '@/domains2/orders/types'
import type { Order, OrderReply } from '@/services/contracts'
import { groupOrderRepository, orderRepository, paymentsService } from '@/services/repositories'
import { loadOrderDomain } from '@/store/orderDomain'
import { setStoreInstance } from '@/store/storeInstance'
import type { AppStore } from '@/store/types'
import { cart } from '@/store/modules/cart'
import { globalRule, makeCatalog, product } from '../../../../tests/catalogFixture'
import type { CartState } from './state'
import { userData } from '@/store/modules/customer/userData'

// Hoisted above the imports, so that a module which reads these globals while it loads already
// finds them.
vi.hoisted(() => {
  window.TENANT_ID = 100
  window.CHANNEL_ALIAS = 'mobileBrowser'
})
// The empty objects only satisfy imports of those names. Calling a method on one of them would
// throw, so a test that reaches further needs a mock for it here.
vi.mock('@/services/repositories', () => ({
  orderRepository: { sendOrder: vi.fn() },
  paymentsService: { savePayment: vi.fn() },
  groupOrderRepository: { updateOrderId: vi.fn() },
  shopRepository: {},
  pickupDateTimeRulesService: {},
  targetGroupService: {},
}))

/**
 * One fixed zone for the catalog, the time helper and luxon keeps dates and pickup times the same
 * on machines in other zones.
 */
const zone = 'Europe/Copenhagen'
const catalog = new ProductCatalog({
  products: [
    {
      id: 'burger',
      name: 'Burger',
      isActive: true,
      price: 45,
      unit: 'stk.',
      groups: [{ id: 'drink', products: [] }],
    },
    { id: 'drink', name: 'Drink', isActive: true, price: 12.35, unit: 'stk.' },
  ],
  categories: [],
  pickupTimeZone: zone,
  currentDate: '2026-03-10',
})

/**
 * What the cart reads from the rest of the store; each key becomes a getter of that name. The
 * casts widen the types, so that a test can replace a value with another shape or with nothing.
 */
const outside = {
  featureToggles: {} as Record<string, unknown>,
  tenantSettings: { asapWaitingTime: { minutes: 20, seconds: 0 } },
  productCatalog: catalog as ProductCatalog | undefined,
  globalSelectedShop: { id: 'shop-1', shopName: 'Torvet' } as Record<string, unknown> | null,
  ShopTimeBoxHelper: createTimeBoxImpl().helper(zone),
  deviceData: { uuid: 'device-7' },
  subscriptionDetails: undefined as Record<string, unknown> | undefined,
  isSubscribed: false,
  applicationUserData: undefined as Record<string, unknown> | undefined,
  isEmployee: false,
  customerFetchingSuccess: true,
  applicationUserIdpToken: 'token',
}

/** Creates the cart module with fake getters for the rest of the store, in strict mode like during development. */
function createCart(changes: Partial<typeof outside> = {}) {
  // A change replaces the whole value and is not merged into it: a test that passes its own
  // `globalSelectedShop` has no shop name unless it gives one.
  const known = { ...outside, ...changes }
  const getters = Object.fromEntries(
    Object.keys(known).map((key) => [key, () => known[key as keyof typeof known]]),
  )
  // Strict mode makes Vuex throw when state is changed outside a mutation, so an action that
  // writes to the state directly fails its test.
  const vuex = createStore<{ cart: CartState }>({
    strict: true,
    modules: { cart, userData, outside: { getters } } as never,
  })
  const store = vuex as unknown as AppStore & { state: { cart: CartState } }
  // Code that gets the store from storeInstance must see the same one as the test, so each new
  // cart is registered here.
  setStoreInstance(store)
  return store
}

// Returned, so that the tests wait until the order domain has loaded.
beforeAll(() => loadOrderDomain())

let store: ReturnType<typeof createCart>
beforeEach(() => {
  Settings.defaultZone = zone
  // The clock stands at 11:50:20 in Copenhagen, which is 10:50:20 in UTC. The expected update
  // times and pickup times below are derived from it.
  vi.useFakeTimers({ now: new Date('2026-03-10T11:50:20+01:00') })
  // One test switches to the kiosk channel, which changes the order of the basket, so the channel
  // is set back each time.
  window.CHANNEL_ALIAS = 'mobileBrowser'
  // Drops both the answers and the recorded calls of the test before. The counts of sent orders
  // rely on this.
  vi.mocked(orderRepository.sendOrder).mockReset()
  store = createCart()
})
afterEach(() => {
  vi.useRealTimers()
  Settings.defaultZone = 'system'
})

/**
 * The id comes from the product, so two items of one product share it unless `fields` gives
 * another. The price is looked up in the catalog above, so `productId` has to be one of its
 * products.
 */
const item = (productId: string, quantity = 1, fields: Partial<ProductSelection> = {}): ProductSelection => ({
  productSelectionId: `${productId}-1`,
  productId,
  quantity,
  price: catalog.getProduct(productId).price,
  configurations: [],
  groups: [],
  ...fields,
})
const add = (...productSelection: ProductSelection[]) =>
  productSelection.forEach((selection) => store.commit('ADD_TO_CART', { productSelection: selection }))
/**
 * Shows a line as id and quantity, in basket order: two burgers are 'burger-1:2'.
 */
const basketIds = () =>
  store.getters.selections.map(({ productSelectionId, quantity }) => `${productSelectionId}:${quantity}`)

describe('the basket', () => {
  it('updates the selection that it holds, and keeps a second one of the same product apart', () => {
    const first = item('burger', 2)
    add(first)
    // The basket must hold its own copy: changing the object after it was added leaves the
    // quantity at 2.
    first.quantity = 9
    expect(basketIds()).toEqual(['burger-1:2'])
    // Another id alone does not make a second line. Without `forceNewInCart` the new burger
    // replaces the one that is there.
    add(item('burger', 1, { productSelectionId: 'new' }))
    expect(basketIds()).toEqual(['new:1'])
    // The flag adds 'b' as a line of its own. The second item has the same id and no flag, so it
    // updates that line from 3 to 5 and leaves 'new' alone.
    add(
      item('burger', 3, { productSelectionId: 'b', forceNewInCart: true }),
      item('burger', 5, { productSelectionId: 'b' }),
    )
    expect(basketIds()).toEqual(['new:1', 'b:5'])
  })

  it("shows new items first on wide screens, and before the friends' in a group order", () => {
    add(item('burger'), item('drink'))
    expect(basketIds()).toEqual(['burger-1:1', 'drink-1:1'])
    // The alias is read when a dish is added, so changing it halfway affects only the additions
    // that follow.
    window.CHANNEL_ALIAS = 'kiosk'
    add(item('burger', 1, { productSelectionId: 'k', forceNewInCart: true }))
    expect(basketIds()[0]).toBe('k:1')

    window.CHANNEL_ALIAS = 'mobileBrowser'
    const ofFriend = [1, 2, 3].map((number) => item('drink', 1, { productSelectionId: `f${number}` }))
    store.commit('SET_GROUP_ORDER', 'group')
    // The basket does not mark whose dish is whose. These orders tell the store that f1 to f3 are
    // a friend's, so 'own' goes in front of them and the filter below can take them out.
    store.commit('UPDATE_GROUP_ORDER_FRIENDS_ORDERS', [{ id: 'friend', productSelections: ofFriend }])
    store.commit('ADD_TO_CART_BULK', { productSelections: ofFriend })
    add(item('burger', 1, { productSelectionId: 'own', forceNewInCart: true }))
    expect(basketIds()).toEqual(['k:1', 'burger-1:1', 'drink-1:1', 'own:1', 'f1:1', 'f2:1', 'f3:1'])
    store.commit('FILTER_ONLY_OWNERS_PRODUCT_SELECTIONS')
    expect(basketIds()).toHaveLength(4)
  })

  it('takes a sub product out of the first group that holds it', () => {
    // 'cola' is in the second and the third group. One removal takes one unit, so the third group
    // keeps its own.
    const groups = [['a'], ['cola', 'b'], ['cola']].map((selectedProducts, index) => ({
      groupId: `${index}`,
      selectedProducts,
    }))
    add(item('burger', 1, { groups }))
    store.dispatch('REMOVE_FROM_CART_SUB_PRODUCT', { rootId: 'burger', productId: 'cola' })
    expect(store.getters.selections[0]?.groups.map(({ selectedProducts }) => selectedProducts)).toEqual([
      ['a'],
      ['b'],
      ['cola'],
    ])
  })

  // A and B are known before each row. B is missing from the first two lists: it stays when as
  // many friends arrive as are known, and goes when the list is shorter. An empty list clears
  // them.
  it.each([
    [
      ['A', 'C'],
      ['A', 'B', 'C'],
    ],
    [['A'], ['A']],
    [[], []],
  ])('follows the friends of a group order: %j', (received, expected) => {
    const orders = (ids: string[]) => ids.map((id) => ({ id, productSelections: [] }))
    store.commit('UPDATE_GROUP_ORDER_FRIENDS_ORDERS', orders(['A', 'B']))
    store.commit('UPDATE_GROUP_ORDER_FRIENDS_ORDERS', orders(received))
    expect(store.getters.groupOrderFriendsOrderData.map(({ id }) => id)).toEqual(expected)
  })

  it('prices its lines and counts its items', () => {
    add(item('burger', 2), item('drink', 3))
    // 2 × 45.00 + 3 × 12.35
    expect(store.getters.totalPrice).toBe(127.05)
    // Counts units and not lines: 2 + 3.
    expect(store.getters.cartProductsCount).toBe(5)
  })

  it.each([
    [true, 95],
    [false, 90],
  ])('gives a member no more than the daily limit, where there is one: %s', (discountDailyLimit, total) => {
    const options = { discountMax: 100, discountPct: 0.1 }
    // The spending is stored by day, so its key has to be the day on the fake clock. With 50 of
    // the 100 spent, 10 % of the rest is 5, and the total is 95 instead of 90.
    store = createCart({
      featureToggles: { discountDailyLimit },
      applicationUserData: { meta: { dailySpending: { '2026-03-10': 50 } } },
      productCatalog: makeCatalog([product('feast', 100)], {
        priceRules: [globalRule('ZuzovovOrodBasic', options)],
      }),
    })
    store.commit('SET_CART_ORDER_TAGS', ['(Membership, Basic)'])
    // 'feast' exists only in this test's catalog, and `item` would not find it, so a burger is
    // renamed. The total follows the 100 of the catalog and not the burger's price of 45 that the
    // selection still carries.
    add({ ...item('burger'), productId: 'feast' })
    // 10 % of the 50 that are left today, or of the whole order
    expect(store.getters.totalPrice).toBe(total)
  })
})

describe('the checkout', () => {
  it('starts again when the basket changes', async () => {
    add(item('burger'))
    store.commit('CART_INCREASE_STEP', { currentStep: 'stepCheckoutInit' })
    expect(store.getters.getCurrentStep).toBe(1)
    // A new quantity sends the customer back to step 0, so the checkout does not go on with a
    // basket that has changed since it began.
    await store.dispatch('UPDATE_CART_QUANTITY_BY_ID', { productSelectionId: 'burger-1', quantity: 4 })
    expect([store.getters.getCurrentStep, basketIds()]).toEqual([0, ['burger-1:4']])
    expect(store.getters.cartLastUpdateTime).toBe('2026-03-10T10:50:20.000Z')
  })

  // Adding in the menu goes through another action than changing a quantity, and that action has
  // to record the time as well.
  it('knows that the basket is in use, also when dishes are added in the menu', async () => {
    const payload = { productId: 'burger', productSelections: [item('burger')] }
    await store.dispatch('UPDATE_CART_PRODUCT_SELECTIONS_BY_PRODUCT_ID', payload)
    expect(store.getters.cartLastUpdateTime).toBe('2026-03-10T10:50:20.000Z')
  })
})

it('pays with no more points than the account still holds', () => {
  // The account's points are not used by themselves: the basket has none until SET_CORVANE_POINTS
  // chooses them.
  store.commit('GATHER_USER_DATA', { corvanePoints: { totalPoints: 640 } })
  expect(store.getters.corvanePoints).toBeNull()
  store.commit('SET_CORVANE_POINTS', { totalPoints: 640 })
  // Fresh account data lowers the chosen points from 640 to 64. At zero the choice is dropped
  // altogether, not kept as an amount of 0.
  store.commit('GATHER_USER_DATA', { corvanePoints: { totalPoints: 64 } })
  expect(store.getters.corvanePoints).toEqual({ totalPoints: 64 })
  store.commit('GATHER_USER_DATA', { corvanePoints: { totalPoints: 0 } })
  expect(store.getters.corvanePoints).toBeNull()
})

describe('order tags', () => {
  it('hold one delivery price', async () => {
    store.commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: 3 })
    store.commit('SET_CART_ORDER_TAGS', ['(Voucher, A, 1, Sommer, 1, 5)'])
    // The second price must replace the first. If the tag were only appended, the order would
    // carry both 49 and 39.
    for (const price of [49, 39]) {
      store.commit('ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS', { price })
      await store.dispatch('ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION')
    }
    expect(store.getters.cartOrderTags).toEqual(['(Voucher, A, 1, Sommer, 1, 5)', '(Delivery, 39)'])
    // No ownership is committed, so the group order is someone else's. The delivery tag goes,
    // while the voucher tag stays.
    store.commit('SET_GROUP_ORDER', 'of a friend')
    await store.dispatch('ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION')
    expect(store.getters.cartOrderTags).toEqual(['(Voucher, A, 1, Sommer, 1, 5)'])
  })

  it('hold the highest delivery price while there is an address but no quote', async () => {
    // One price is a number and the other a string. They have to be compared as numbers, and 59
    // wins.
    const deliveryMethods = [{ ref: 'DELIVERY', prices: { near: 29, far: '59' } }]
    store = createCart({ globalSelectedShop: { id: 'shop-1', shopOptions: { deliveryMethods } } })
    store.commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: 3 })
    // The address comes without a price, unlike in the test above, which is why the shop's own
    // prices are used.
    store.commit('ADD_DELIVERY_ADDRESS_AND_FLOOR', { address: 'Torvet 1', doorFloor: '1.' })
    await store.dispatch('ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION')
    expect(store.getters.cartOrderTags).toEqual(['(Delivery, 59)'])
  })

  it("hold the customer's membership once, and nothing of it where it lowers no price", async () => {
    const subscriptionDetails = {
      subscriptionPlanName: 'ZuzovovOROD Basic',
      statusText: 'active',
      createdDate: '2026-01-05',
    }
    store = createCart({ subscriptionDetails, isSubscribed: true })
    // Run twice, because a recalculation has to replace the earlier membership tags and not add a
    // second set.
    await store.dispatch('RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS')
    await store.dispatch('RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS')
    const tags = [...store.getters.cartOrderTags]
    expect(tags).toEqual([
      '(Membership, Basic)',
      '(ProductId, 6807487)',
      '(CustomerId, 1)',
      '(FirstMeal, false)',
      '(SubscriptionCreatedDate, 2026-01-05)',
      '(SubscriptionSwitchedDate, undefined)',
    ])
    const member = (statusText: string) => ({ subscriptionDetails: { ...subscriptionDetails, statusText } })
    // No subscription, an ended one, a paused one although `isSubscribed` is true, and an active
    // one in a group order. Each has to lose the membership tags.
    for (const [customer, groupOrder] of [
      [{}, ''],
      [member('ended'), ''],
      [{ ...member('paused'), isSubscribed: true }, ''],
      [{ ...member('active'), isSubscribed: true }, 'with friends'],
    ] as const) {
      store = createCart(customer)
      store.commit('SET_GROUP_ORDER', groupOrder)
      // Starts with the tags of an active member, so that there is something to remove. The
      // delivery tag shows that other tags survive.
      store.commit('SET_CART_ORDER_TAGS', [...tags, '(Delivery, 39)'])
      await store.dispatch('RECALCULATE_SUBSCRIPTION_SET_CART_ORDER_TAGS')
      expect(store.getters.cartOrderTags).toEqual(['(Delivery, 39)'])
    }
  })
})

describe('sending the order', () => {
  // The answer stays in force for later calls until it is replaced. `fields` overwrites whole
  // entries, so another `payment` has no redirect address unless it names one.
  const answer = (fields: Partial<OrderReply> = {}) => {
    const data: OrderReply = {
      id: '1',
      extId: 'ext-1',
      orderNumber: '100200',
      payment: { redirectUrl: 'https://pay.example/1' },
      ...fields,
    }
    return vi.mocked(orderRepository.sendOrder).mockResolvedValue({ data, status: 200 } as never)
  }
  // Reads the latest request and throws when none was sent, so call it only after an order has
  // gone out.
  const sent = (): Order => vi.mocked(orderRepository.sendOrder).mock.lastCall![0]
  const pay = () => store.dispatch('CART_INITIALIZE_PAYMENT', { urlAccept: 'a', urlCancel: 'c' })

  it('sends one order for many presses, and changes that order the next time', async () => {
    answer()
    add(item('burger'))
    // All five start before the first has its answer, so they have to share one request. The set
    // compares by identity: a single entry means that each press got the very same reply.
    const replies = await Promise.all([pay(), pay(), pay(), pay(), pay()])
    expect(orderRepository.sendOrder).toHaveBeenCalledTimes(1)
    expect(new Set(replies).size).toBe(1)
    expect(sent()).toMatchObject({
      shopId: 'shop-1',
      cartOrderId: null,
      isPrepaid: true,
      orderRef: 'device-7',
      prepaidUrlAccept: 'a',
    })
    // The `extId` of the first reply is sent along, so the server changes that order and does not
    // get a second one. The basket stays full, as nothing has been paid yet.
    await pay()
    expect(sent().cartOrderId).toBe('ext-1')
    expect(basketIds()).toEqual(['burger-1:1'])
  })

  it('sends a new attempt after a failed one', async () => {
    // The request that presses share has to be released after a failure too, or the second attempt
    // would get the old error again.
    vi.mocked(orderRepository.sendOrder).mockRejectedValueOnce(new Error('offline'))
    await expect(pay()).rejects.toThrow('offline')
    answer()
    await expect(pay()).resolves.toMatchObject({ orderNumber: '100200' })
  })

  // The waiting time is 20 minutes and the seconds are dropped: 11:50:20 gives 12:10:00. From
  // 23:50:20 it passes midnight, so the date has to move on as well.
  it.each([
    ['2026-03-10T11:50:20+01:00', '2026-03-10', '12:10:00'],
    ['2026-03-10T23:50:20+01:00', '2026-03-11', '00:10:00'],
  ])('turns "as soon as possible" at %s into a clock time', async (now, pickupDate, pickupTime) => {
    vi.setSystemTime(new Date(now))
    answer()
    store.commit('CART_SET_PICKUP_DATA', { pickupDate: '2026-03-10', pickupTime: 'ASAP', submitted: true })
    store.commit('SET_ASAP_PICKUP', true)
    await pay()
    expect(sent()).toMatchObject({ pickupDate, pickupTime })
    // Reading the order again must give the same values.
    expect(store.getters.ordersToPay[0]?.record).toMatchObject({ pickupTime, isAsap: true })
    // The pickup data now holds the clock time in place of ASAP; that the customer asked for ASAP
    // is kept in the order's record.
    expect(store.getters.getPickupData).toEqual({ pickupDate, pickupTime, submitted: true })
  })

  it('names the table whose code the customer has scanned', async () => {
    answer()
    store.commit('SET_QR_CODE_TABLE_SERVING_DATA', { tableNumber: '12', isQrCodeTableServing: true })
    await pay()
    expect(sent().orderOptions).toMatchObject({ tableNumber: '12', isQrCodeTableServing: true })
  })

  it("uses an employee's discount token for one order only", async () => {
    answer()
    const token = { token: 't', expiresAt: '2026-03-11T00:00:00Z' }
    store.commit('SET_EMPLOYEE_DISCOUNT_TOKEN', token)
    // The first round sends the token and pays, and the second must go without it. Paying empties
    // the basket, so each round adds a burger again.
    for (const expected of [token, undefined]) {
      add(item('burger'))
      await pay()
      expect(sent().customerDetails?.employeeDiscountToken).toEqual(expected)
      await store.dispatch('CART_ORDER_PAID', { order: store.getters.ordersToPay[0]!, orderNumber: '100200' })
    }
  })

  it('sends nothing without a shop', async () => {
    store = createCart({ globalSelectedShop: null })
    // The shop is checked before anything is sent, so the failure has an error code and leaves no
    // order on the server.
    await expect(pay()).rejects.toMatchObject({ errorCode: 'ShopDataNotFound' })
    expect(orderRepository.sendOrder).not.toHaveBeenCalled()
  })

  it('tells how far a reorder went beyond the order before', async () => {
    answer()
    store.commit('SET_REORDER_STATE', {
      isReorder: true,
      filteredProductSelections: [item('burger'), item('drink')],
    })
    // The total of the earlier order is stored apart from its dishes: 45 + 12.35 = 57.35.
    store.commit('SET_PREVIOUS_ORDER_TOTAL', 57.35)
    add(item('burger', 2), item('drink'))
    await pay()
    // One burger more than before: 102.35 against 57.35.
    expect(sent().orderOptions).toMatchObject({
      isReorder: true,
      reorderQuantityDifference: 1,
      reorderValueDifference: 45,
    })
  })

  it('remembers the one order number that may be confirmed without a payment', async () => {
    answer({ payment: { paymentType: 'zeroPayment' } })
    await pay()
    expect(store.getters.zeroPaymentOrderNumber).toBe('100200')
    // An order that needs a payment must clear the number, or the earlier one could still be
    // confirmed without paying.
    answer()
    await pay()
    expect(store.getters.zeroPaymentOrderNumber).toBeNull()
  })

  it('stays a group order through every try to pay, and tells of its end until the server has heard', async () => {
    answer()
    add(item('burger'))
    store.commit('SET_GROUP_ORDER', 'group')
    store.commit('GROUP_ORDER_IS_USER_OWNER', true)
    store.commit('UPDATE_GROUP_ORDER_FRIENDS_ORDERS', [{ id: 'friend', productSelections: [] }])
    const tell = vi.mocked(groupOrderRepository.updateOrderId)
    // The first request is aborted, because the page is left for the payment.
    tell.mockRejectedValueOnce(new Error('aborted')).mockResolvedValue(true)
    // The group order is closed after each try. The second round shows that the order is still
    // sent as a group order then, with the owner and one friend as its two participants.
    for (const _try of ['first', 'second']) {
      await pay()
      expect(sent().orderOptions).toMatchObject({ isGroupOrder: true, numberOfParticipants: 2 })
      store.commit('CLOSE_GROUP_ORDER', '1')
    }
    expect(store.getters.isGroupOrderOpen).toBe(false)
    // The first start meets the aborted request and must not throw. The second gets through, and
    // the third finds nothing left to tell, so there are two calls with the same arguments.
    for (const _start of ['this', 'the next', 'the one after']) await store.dispatch('SEND_GROUP_ORDER_END')
    expect(tell.mock.calls).toEqual(Array(2).fill(['token', 'group', 100, '1']))

    // Closing leaves the group order's id in place for another try to pay; it goes when the order
    // is paid.
    await store.dispatch('CART_ORDER_PAID', { order: store.getters.ordersToPay[0]!, orderNumber: '100200' })
    expect([store.getters.groupOrderId, store.getters.isUserGroupOrderOwner]).toEqual(['', false])
  })
})

describe('a paid order', () => {
  // The server names the amount in cents: 12705 stands for the 127.05 of the basket that `fill`
  // makes.
  const save = (totalAmountCents: number) => {
    vi.mocked(paymentsService.savePayment).mockResolvedValue({ orderNumber: '100200', totalAmountCents })
    return store.dispatch('CART_SAVE_PAYMENT', { paymentData: { txnid: '5' } })
  }
  const fill = () => {
    add(item('burger', 2), item('drink', 3))
    store.commit('SET_CART_ORDER_ID', 'ext-1')
    store.commit('ADD_VOUCHER_TO_ORDER', 'SOMMER')
    store.commit('SET_CART_ORDER_TAGS', ['(Voucher, SOMMER, v1, Sommer, 1, 77)', '(CustomerId, 1)'])
  }
  // The voucher's tag leaves with the order that used it, while the customer's own tag stays for
  // the next one.
  const expectRecorded = () => {
    const { getters } = store
    expect([getters.lastOrderNumber, getters.getOrderSent, getters.getOrderIsPrepaid]).toEqual([
      '100200',
      true,
      true,
    ])
    expect([getters.selections, getters.vouchersRedeemed, getters.cartOrderId]).toEqual([[], [], null])
    expect(getters.cartOrderTags).toEqual(['(CustomerId, 1)'])
  }

  it('leaves its prices and receipt behind and an empty basket', async () => {
    fill()
    await save(12705)
    expectRecorded()
    const { lastOrderPrice, isOrderChanged, lastOrderReceiptLines, lastOrderProductIds } = store.getters
    expect([lastOrderPrice, isOrderChanged, lastOrderProductIds]).toEqual([
      127.05,
      false,
      ['burger', 'drink'],
    ])
    expect(lastOrderReceiptLines.map(({ name }) => name)).toEqual(['2 x Burger', '3 x Drink'])
    expect(paymentsService.savePayment).toHaveBeenCalledWith({ txnid: '5' }, 'get')
    // The return address may be opened twice. By then the basket is empty, and the receipt must
    // not be built anew from it.
    await save(12705)
    expect(store.getters.lastOrderReceiptLines).toHaveLength(2)
  })

  // A paid order gets its extra dishes between sending and paying. One to be paid at pickup is
  // finished by the reply itself, so the mock adds them while the request is under way.
  it.each([
    ['paid', async () => void (await save(14940))],
    ['to be paid at pickup', undefined],
  ])('takes only what was sent out of the basket (%s)', async (_, pay) => {
    const menu = { groups: [{ groupId: 'drink', selectedProducts: ['drink'] }] }
    const data = { extId: 'ext-1', orderNumber: '100200', payment: { redirectUrl: 'https://pay' } }
    const addMore = () => {
      // The first two items change lines that were already sent, from 2 to 3 and from 1 to 3.
      // 'second' is a line that the order does not know.
      add(item('burger', 3, menu), item('drink', 3))
      add(item('burger', 1, { productSelectionId: 'second', forceNewInCart: true }))
    }
    vi.mocked(orderRepository.sendOrder).mockImplementation(() => {
      if (!pay) addMore()
      return Promise.resolve({ data, status: 200 } as never)
    })
    add(item('burger', 2, menu), item('drink', 1))
    await store.dispatch(pay ? 'CART_INITIALIZE_PAYMENT' : 'CART_SUBMIT_ORDER', {} as never)
    if (pay) addMore()
    await pay?.()
    // One more unit of the menu counts as a change of the sent one. Of the three drinks, two are left.
    expect(basketIds()).toEqual(['drink-1:2', 'second:1'])
    expect(store.getters.productCategory.map(({ quantity }) => quantity)).toEqual([2, 1])
    // Opening the return address again removes nothing more.
    await pay?.()
    expect(basketIds()).toHaveLength(2)
  })

  it('takes the points, the code from a friend and the employee’s card and discount that it was sent with', async () => {
    fill()
    store.commit('SET_EMPLOYEE_DISCOUNT_TOKEN', { token: 't', expiresAt: '2026-03-11T00:00:00Z' })
    store.commit('SET_CORVANE_POINTS', { totalPoints: 100 })
    store.commit('ADD_FRIEND_INVITE_CODE_TO_ORDER', 'FRIEND')
    store.commit('SET_DISCOUNT_CODE', { promoCode: '2931123456789' })
    store.commit('SET_TENANT_SPECIFIC_DATA', { key: 'employeeDiscount', value: { active: true } })
    await save(12705)
    expect([store.getters.corvanePoints, store.getters.friendInviteCode]).toEqual([null, undefined])
    // The next order on this device may be another person's.
    const { discount, tenantSpecificData } = store.getters
    expect([discount.promoCode, tenantSpecificData.employeeDiscount]).toEqual(['', undefined])
    // The token's text remains, but its expiry is emptied.
    expect(store.getters.employeeDiscountToken).toEqual({ token: 't', expiresAt: '' })
  })

  it('is marked when the amount paid differs', async () => {
    fill()
    // Five cents less than the basket's 127.05 are enough: the amounts have to match exactly.
    await save(12700)
    expect(store.getters.isOrderChanged).toBe(true)
  })

  // Has no products, so it can price nothing. The payment is already made and must be recorded all
  // the same, with the 127.05 that was paid as the price.
  const broken = new ProductCatalog({ products: [], categories: [] })
  it.each([
    ['without a catalog', undefined],
    ['when the catalog has lost its products', broken],
  ])('is recorded %s', async (_, productCatalog) => {
    vi.spyOn(console, 'warn').mockImplementation(() => undefined)
    store = createCart({ productCatalog })
    fill()
    await save(12705)
    expectRecorded()
    expect([store.getters.lastOrderPrice, store.getters.isOrderChanged]).toEqual([127.05, false])
  })

  it('is not recorded when the answer confirms nothing', async () => {
    fill()
    vi.mocked(paymentsService.savePayment).mockResolvedValue(undefined)
    await expect(store.dispatch('CART_SAVE_PAYMENT', { paymentData: {} })).rejects.toThrow('orderNumber')
    // Nothing is cleared without an order number: the cart keeps its order id.
    expect([store.getters.getOrderSent, store.getters.cartOrderId]).toEqual([false, 'ext-1'])
  })
})

it('edits an existing order in a basket of its own', async () => {
  add(item('drink'))
  const order = {
    extId: 'old',
    shopId: 'shop-2',
    productSelections: [item('burger')],
    pickupDate: '2026-03-12',
    pickupTime: '12:00',
    customerDetails: { email: 'a@b.dk', name: 'Ada', telephone: '12345678' },
  }
  // The contact details match those in the order, so nothing differs when editing starts.
  store.commit('USER_DATA_SET', { email: 'a@b.dk', name: 'Ada', tel: '12345678' })
  store.commit('ENABLE_ORDER_EDIT_MODE', {
    order,
    shop: { id: 'shop-2' },
    editType: 'stepShop',
    checkoutStep: 'stepShop',
  })
  expect([basketIds(), store.getters.editOrderGetIsOrderChanged]).toEqual([['burger-1:1'], false])
  store.commit('UPDATE_CART_QUANTITY', { id: 'burger', quantity: 2 })
  expect([store.getters.editOrderGetIsOrderChanged, store.getters.currentStepName]).toEqual([
    true,
    'stepShop',
  ])

  // Meanwhile the customer's payment comes back.
  vi.mocked(paymentsService.savePayment).mockResolvedValue({ orderNumber: '7', totalAmountCents: 1235 })
  await store.dispatch('CART_SAVE_PAYMENT', { paymentData: { txnid: '5' } })
  // The payment empties the customer's own basket and leaves the burgers that are being edited
  // alone. `selections` shows the edited basket, so the other one is read through `newOrder`.
  expect([basketIds(), store.getters.newOrder.productSelections]).toEqual([['burger-1:2'], []])
  expect(store.getters.lastOrderNumber).toBe('7')
  // Cancelling returns the path to go to, which ends in the `extId` of the edited order.
  expect(await store.dispatch('CANCEL_ORDER_CHANGE')).toBe('/admin/orders/old')
})

it('leaves nothing of an order that staff were changing to whoever uses the device after them', () => {
  store.commit('ENABLE_ORDER_EDIT_MODE', {
    order: { extId: 'old', productSelections: [item('burger')] },
    shop: { id: 'shop-2' },
    editType: 'stepCheckoutInit',
    checkoutStep: 'stepCheckoutInit',
  })
  store.commit('ENABLE_USER_EDIT_MODE', { name: 'Ada' })
  expect([basketIds(), store.getters.getUserData.name]).toEqual([['burger-1:1'], 'Ada'])
  // Removing the staff token has to end both edit modes. The getters then fall back to the
  // device's own basket and user, which are empty here.
  store.commit('ADMIN_REMOVE_JWT_TOKEN')
  expect([basketIds(), store.getters.getUserData.name]).toEqual([[], undefined])
})
