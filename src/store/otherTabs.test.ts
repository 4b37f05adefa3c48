/*
 * Plays a second browser tab against a store in the same window. `openTab` fills and saves a
 * basket, `changeElsewhere` edits the saved JSON as another tab would and normally announces it
 * with a storage event, and `write` makes this tab change something and save. The tests then check
 * the getters, which show what this tab took over, and `stored()`, which shows what it wrote back.
 * A change that isn't announced has to be found by the save or action that follows.
 */
import { beforeEach, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore } from '../../tests/testStore'

beforeEach(forgetVisits)

/**
 * The selection id equals the product id, so two dishes made from the same name count as the same
 * selection when `isOrderedElsewhere` compares baskets.
 */
const dish = (productId: string) => ({
  productSelectionId: productId,
  productId,
  quantity: 1,
  configurations: [],
  groups: [],
})

interface Stored {
  applicationUser: { persistedData: { userIdpToken: string | null; userRefreshToken: string | null } }
  person: { persistedData: { personData: { phone: string } } }
  cart: {
    persistedData: {
      newCartData: {
        productSelections: object[]
        specialNotes: string
        cartOrderId: string | null
        checkoutStep: string | null
        leftBehind?: object
      }
      sentOrders: object[]
    }
  }
  shop: { persistedData: { globalSelectedShop: { id: string } | null } }
}
/**
 * Each call parses anew, so the result is a snapshot: changes to it count only after they are
 * written back.
 */
const stored = () => JSON.parse(localStorage.getItem('persistedState')!) as Stored

/** A signed-in member with a burger in the basket, and a second tab that changes what is stored. */
async function openTab(idp = {}, tenantId = 100) {
  const { store, module, calls } = await openTestStore({ idp, tenantId })
  store.commit('SET_GLOBAL_SELECTED_SHOP', { id: 'a-b-c-d-1', shopName: 'Aarhus' })
  store.commit('SET_USER_IDP_TOKEN', 'token')
  store.commit('SET_CART_ORDER_TAGS', ['(Membership, Plus)'])
  store.commit('ADD_TO_CART', { productSelection: dish('burger') })
  module.flushPersistedState()
  // Browsers send storage events only to other windows, so this one is made by hand. With
  // `isHeard` false, the storage changes silently, as if the event had yet to arrive.
  const changeElsewhere = (change: (state: Stored) => void, isHeard = true) => {
    const state = stored()
    change(state)
    localStorage.setItem('persistedState', JSON.stringify(state))
    if (isHeard) window.dispatchEvent(new StorageEvent('storage', { key: 'persistedState' }))
  }
  const write = (note: string) => {
    store.commit('UPDATE_SPECIAL_NOTES', note)
    module.flushPersistedState()
  }
  const look = () => {
    void store.dispatch('GATHER_EVALUATION_TAG_DATA', { page: 'productCatalog' })
    module.flushPersistedState()
  }
  return { store, getters: store.getters, changeElsewhere, look, write, calls }
}

/**
 * Shaped like a JWT with the payload in the middle, because `followSession` compares its `sub`
 * with the signed-in customer.
 */
const tokenOf = (sub: string) => `x.${btoa(JSON.stringify({ sub }))}.x`

/**
 * `id` identifies the entry in `sentOrders`, while `extId` is what `cartOrderId` holds. They
 * differ, so a mix-up would show.
 */
const orderToPay = { id: 'try', extId: 'sent', orderNumber: 'CO7', status: 'toPay', since: Date.now() }
const sendIt = ({ cart: { persistedData } }: Stored) => {
  persistedData.newCartData.cartOrderId = 'sent'
  persistedData.sentOrders = [orderToPay]
}
const payIt = ({ cart: { persistedData }, shop }: Stored) => {
  // Read before the basket is emptied. The placed order needs these dishes, as
  // `isOrderedElsewhere` compares them with this tab's basket.
  const dishes = persistedData.newCartData.productSelections
  Object.assign(persistedData.newCartData, { productSelections: [], cartOrderId: null })
  persistedData.sentOrders = [{ ...orderToPay, status: 'placed', dishes, isFollowed: true }]
  shop.persistedData.globalSelectedShop = null
}

it('signs out with the other tab, and stores no token again', async () => {
  const { getters, changeElsewhere, write } = await openTab()
  changeElsewhere(({ applicationUser }) => (applicationUser.persistedData.userIdpToken = null))
  expect([getters.applicationUserLoggedIn, getters.cartOrderTags]).toEqual([false, []])
  write('No onions')
  const { applicationUser, cart } = stored()
  expect(applicationUser.persistedData.userIdpToken).toBeNull()
  expect(cart.persistedData.newCartData.specialNotes).toBe('No onions')
})

it('leaves nothing of the last customer to the one who signed in in the other tab', async () => {
  const { store, getters, changeElsewhere, write } = await openTab()
  store.commit('SET_USER_IDP_TOKEN', tokenOf('emil'))
  store.commit('GATHER_USER_DATA', { email: 'emil@b.dk' })
  write('No onions')
  // The saved account is null, which `followSession` doesn't take over. Emil's details can only go
  // because his session is ended before Bo's token is set.
  changeElsewhere(({ applicationUser }) =>
    Object.assign(applicationUser.persistedData, { userIdpToken: tokenOf('bo'), customerDetails: null }),
  )
  expect([getters.signedInCustomer, getters.customerDetails, getters.cartOrderTags]).toEqual(['bo', null, []])
})

it.each([
  ['refused there', { customer: 'emil', gifts: [], orderTags: [] }, { totalPoints: 40 }],
  ['ended there by its customer', undefined, null],
])('keeps a customer’s points for their next login only if the last one was %s', async (_, left, points) => {
  const { store, getters, changeElsewhere, write } = await openTab()
  store.commit('SET_USER_IDP_TOKEN', tokenOf('emil'))
  store.commit('SET_CORVANE_POINTS', { totalPoints: 40 })
  write('No onions')
  changeElsewhere(({ applicationUser, cart, shop }) => {
    applicationUser.persistedData.userIdpToken = null
    // The logout counts as forced only if `leftBehind` names the customer signed in here. That
    // holds for 'emil' in the first row, so the next login gets the 40 points back; in the second
    // row it is undefined, and they are gone.
    cart.persistedData.newCartData.leftBehind = left
    // The front page has no restaurant, so the two baskets are no longer one.
    shop.persistedData.globalSelectedShop = null
  })
  expect([getters.corvanePoints, getters.newOrder.leftBehind?.customer]).toEqual([null, left?.customer])
  store.commit('SET_USER_IDP_TOKEN', tokenOf('emil'))
  expect(getters.corvanePoints).toEqual(points)
})

const beginAnew = (next: object) => (state: Stored) => {
  // `changeElsewhere` serializes the object it has passed in, so that object must be emptied in
  // place. Assigning a new one to the parameter would change nothing.
  for (const module of Object.keys(state)) Reflect.deleteProperty(state, module)
  Object.assign(state, next)
}
const signedOut = { applicationUser: { persistedData: { userIdpToken: null } } }

it('brings nothing of a customer back who has logged out in the other tab, which has emptied the storage', async () => {
  const { store, getters, changeElsewhere, write } = await openTab()
  store.commit('SET_CORVANE_POINTS', { totalPoints: 40 })
  store.commit('PERSON_DATA_SET', { phone: '20304050' })
  write('No onions')
  changeElsewhere(beginAnew(signedOut))
  // The emptied entry has no cart, so the kinship is 'other' and the burger stays here. This save
  // must not bring the old telephone number back along with it.
  write('No onions, please')
  expect(localStorage.getItem('persistedState')).not.toContain('20304050')
  changeElsewhere(({ applicationUser }) => (applicationUser.persistedData.userIdpToken = tokenOf('bo')))
  expect([getters.signedInCustomer, getters.corvanePoints, getters.selections.length]).toEqual([
    'bo',
    null,
    1,
  ])
})

it('does not take the visit that another tab has begun anew for one that has overlooked its last change', async () => {
  const { store, getters, changeElsewhere, write } = await openTab()
  const { cart } = stored()
  store.commit('SET_CORVANE_POINTS', { totalPoints: 40 })
  write('No onions')
  changeElsewhere(beginAnew(signedOut))
  // The cart was read before the points were set, and `writes` doesn't mention this tab. If that
  // passed for an overlooked change, the 40 points could come back.
  changeElsewhere(beginAnew({ ...signedOut, cart, writes: { other: 1 } }))
  expect(getters.corvanePoints).toBeNull()
})

it('knows the membership that was changed in the other tab', async () => {
  const { store, getters, changeElsewhere, write } = await openTab()
  const account = (subscriptionPlanName: string) => ({
    email: 'bo@b.dk',
    meta: {},
    subscriptionDetails: { subscriptionPlanName, statusText: 'active' },
  })
  store.commit('GATHER_USER_DATA', account('Basic'))
  write('No onions')
  // The token is unchanged, so only comparing the accounts reveals the new plan. `customerExists`
  // is read when the account is taken over.
  changeElsewhere(({ applicationUser }) =>
    Object.assign(applicationUser.persistedData, {
      customerDetails: account('Premium'),
      customerExists: true,
    }),
  )
  expect([getters.subscriptionDetails?.subscriptionPlanName, getters.isSubscribed]).toEqual(['Premium', true])
})

it('knows the contact data and favourites that were changed in the other tab', async () => {
  const { store, getters, changeElsewhere, write } = await openTab()
  store.commit('PERSON_DATA_SET', { firstName: 'Bo', phone: '20123456' })
  store.commit('GATHER_USER_DATA', { email: 'bo@b.dk' })
  write('No onions')
  // These are in different modules, and `followSession` compares each on its own, so one can
  // change without the other.
  changeElsewhere(({ applicationUser, person }) => {
    person.persistedData.personData.phone = '30405060'
    Object.assign(applicationUser.persistedData, { favoriteProducts: [{ productId: 'burger' }] })
  })
  expect([getters.personData?.phone, getters.favoriteProducts]).toEqual([
    '30405060',
    [{ productId: 'burger' }],
  ])
})

it('fills one basket with the other tab in the same shop', async () => {
  const { getters, changeElsewhere, write } = await openTab()
  changeElsewhere(({ cart }) => cart.persistedData.newCartData.productSelections.push(dish('fries')))
  write('No onions')
  expect(getters.selections).toHaveLength(2)
  expect(stored().cart.persistedData.newCartData.productSelections).toHaveLength(2)
})

it('knows that the other tab has sent the basket, though it had yet to be said here how it is served', async () => {
  const { getters, changeElsewhere } = await openTab()
  changeElsewhere((state) => {
    sendIt(state)
    // This tab has no choice yet, and `[undefined, 2].includes(undefined)` is true, so the baskets
    // are the same. Had it chosen 1, they would be separate.
    Object.assign(state.cart.persistedData.newCartData, { tenantSpecificData: { deliveryChoice: 2 } })
  })
  expect([getters.cartOrderId, getters.tenantSpecificData.deliveryChoice]).toEqual(['sent', 2])
})

it('keeps basket and shop while another tab looks for a shop', async () => {
  const { getters, changeElsewhere, look, write } = await openTab()
  // Without a shop there, the kinship is 'other', and the empty basket isn't taken over.
  changeElsewhere(({ cart, shop }) => {
    cart.persistedData.newCartData.productSelections = []
    shop.persistedData.globalSelectedShop = null
  })
  expect([getters.selections.length, getters.globalSelectedShop?.shopName]).toEqual([1, 'Aarhus'])
  // The next page that the customer looks at is no reason to undo what the other tab did.
  look()
  expect(stored().cart.persistedData.newCartData.productSelections).toHaveLength(0)
  // Unlike looking at a page, changing the note makes this tab's basket and shop the saved ones
  // again.
  write('No onions')
  expect(stored().shop.persistedData.globalSelectedShop?.id).toBe('a-b-c-d-1')
})

it('knows what another tab has sent, paid and closed, and never starts anew for it', async () => {
  const { store, getters, changeElsewhere, write } = await openTab()
  const reload = vi.spyOn(window.location, 'reload').mockImplementation(() => {})
  const { onOrderNews } = await import('./otherTabs')
  const news: string[] = []
  onOrderNews((event) => news.push(event))
  store.commit('CART_INCREASE_STEP', { currentStep: 'stepCheckoutInit' })

  changeElsewhere((state) => {
    sendIt(state)
    // `withOwnPlace` puts this tab's own step back, so the null must not arrive here.
    state.cart.persistedData.newCartData.checkoutStep = null
  })
  // There is no news yet, because `followOrders` tells some only when the number of the pending
  // order changes, and this one is still to be paid.
  expect([getters.cartOrderId, getters.ordersToPay, news]).toEqual(['sent', [orderToPay], []])
  expect(getters.newOrder.checkoutStep).not.toBeNull()

  // Here, the customer was just adding a word.
  store.commit('UPDATE_SPECIAL_NOTES', 'No onions')
  // Every dish here is among those paid, so the kinship is 'done' and the basket is emptied
  // despite the unsaved note.
  changeElsewhere(payIt)
  expect([getters.cartOrderId, getters.ordersToPay, getters.selections]).toEqual([null, [], []])
  // `splice(0)` empties the list, so the check further down sees only what came later.
  expect([getters.pendingOrder?.orderNumber, getters.globalSelectedShop, news.splice(0).sort()]).toEqual([
    'CO7',
    null,
    ['followed', 'ordered'],
  ])
  write('Next time')
  expect(stored().cart.persistedData.newCartData).toMatchObject({ cartOrderId: null, productSelections: [] })

  // The pending order goes from 'CO7' to none, which is told as 'closed'.
  changeElsewhere(({ cart }) => Object.assign(cart.persistedData.sentOrders[0]!, { isFollowed: false }))
  expect([getters.hasPendingOrder, news]).toEqual([false, ['closed']])
  expect(reload).not.toHaveBeenCalled()
})

it('sends no rest of a basket that another tab has just paid for, unless the customer says so', async () => {
  const { store, getters, changeElsewhere, write } = await openTab()
  store.commit('ADD_TO_CART', { productSelection: dish('fries') })
  write('No onions')
  changeElsewhere((state) => {
    // Picked out first, because `payIt` replaces the basket's array with an empty one.
    const [burger, fries] = state.cart.persistedData.newCartData.productSelections
    payIt(state)
    // The fries are not among the paid dishes, so the kinship isn't 'done' but 'same', and this
    // smaller basket is taken over.
    state.cart.persistedData.newCartData.productSelections = [fries!]
    Object.assign(state.cart.persistedData.sentOrders[0]!, { dishes: [burger!] })
    // `payIt` has removed the shop. Without one, the baskets would count as separate.
    state.shop.persistedData.globalSelectedShop = { id: 'a-b-c-d-1' }
  }, false)
  // No event was sent, so submitting must look in the storage by itself.
  await expect(store.dispatch('CART_SUBMIT_ORDER', {})).rejects.toMatchObject({
    errorCode: 'OrderSentElsewhere',
  })
  expect(getters.selections).toMatchObject([{ productId: 'fries' }])
})

it.each([
  ['is at its payment', 'toPay', 'OrderSentElsewhere', 'patch /orders/sent'],
  ['got no answer', 'sending', 'OrderUnclear', 'post /orders'],
])('says once that another tab has sent these dishes and %s', async (_, status, errorCode, next) => {
  const { store, changeElsewhere, calls } = await openTab()
  const sent = () => calls().filter((call) => call.includes(' /orders'))
  // Its basket has gone to another shop since: only the order tells.
  changeElsewhere(({ cart, shop }) => {
    shop.persistedData.globalSelectedShop = { id: 'a-b-c-d-2' }
    cart.persistedData.sentOrders = [{ ...orderToPay, status, dishes: [dish('burger')] }]
  }, false)
  await expect(store.dispatch('CART_SUBMIT_ORDER', {})).rejects.toMatchObject({ errorCode })
  expect(sent()).toEqual([])
  // The first attempt only informs the customer, and the second goes ahead: an order at its
  // payment is patched under its `extId`, one without an answer is posted. Only the request
  // matters here, so a failure is ignored.
  await store.dispatch('CART_SUBMIT_ORDER', {}).catch(() => undefined)
  expect(sent()).toEqual([next])
})

it.each([
  ['guests', { dishes: [{ ...dish('burger'), quantity: 2 }] }],
  ['pickup time', { record: { pickupDate: '2030-06-03', pickupTime: '11:00' } }],
])('does not send a customer who has changed the %s to the payment in another tab', async (_, former) => {
  const { store, changeElsewhere, calls } = await openTab()
  store.commit('CART_SET_PICKUP_DATA', { pickupDate: '2030-06-03', pickupTime: '12:00' })
  const record = { pickupDate: '2030-06-03', pickupTime: '12:00' }
  changeElsewhere(({ cart }) => {
    // `former` comes last and overrides one field in each row: quantity 2 against 1 here, or 11:00
    // against 12:00. Either difference makes the first attempt patch the order instead of
    // stopping.
    cart.persistedData.sentOrders = [{ ...orderToPay, dishes: [dish('burger')], record, ...former }]
  }, false)
  await store.dispatch('CART_SUBMIT_ORDER', {}).catch(() => undefined)
  expect(calls().filter((call) => call.includes(' /orders'))).toEqual(['patch /orders/sent'])
})

it.each([
  ['pays there if that order has the note', 'No nuts', []],
  ['sends the order anew if that one lacks the note', '', ['patch /orders/sent']],
])('a host who has told of an allergy, and is at the payment in another tab, %s', async (_, notes, sent) => {
  const { changeElsewhere, write, calls, store } = await openTab({}, 2)
  write('No nuts')
  changeElsewhere(({ cart }) => {
    // If the order already has 'No nuts', nothing needs to be sent. Otherwise the dishes still
    // match, but the order is patched so that the note gets there.
    cart.persistedData.sentOrders = [{ ...orderToPay, dishes: [dish('burger')], notes }]
  }, false)
  await store.dispatch('CART_SUBMIT_ORDER', {}).catch(() => undefined)
  expect(calls().filter((call) => call.includes(' /orders'))).toEqual(sent)
})

it('keeps the orders of both tabs, though neither knew of the other', async () => {
  const { store, getters, changeElsewhere, write } = await openTab()
  // Not yet saved when the other tab writes, so each side has an order that the other lacks. The
  // next save must join the two lists.
  store.commit('RECORD_SENT_ORDER', { id: 'own', status: 'sending', since: Date.now() })
  changeElsewhere(sendIt, false)
  write('No onions')
  expect(getters.sentOrders.map(({ id }) => id)).toEqual(['own', 'try'])
  expect(stored().cart.persistedData.sentOrders).toEqual(getters.sentOrders)
})

it('keeps the order of another tab that it has overwritten, but none that was refused here meanwhile', async () => {
  const { store, getters } = await openTab()
  const { flushPersistedState } = await import('./storeInstance')
  const record = (status: 'sending' | 'gone') => {
    store.commit('RECORD_SENT_ORDER', { id: 'own', status, since: Date.now() })
    flushPersistedState()
  }
  record('sending')
  // This snapshot is from before the refusal: it has the own order as 'sending', and then gets the
  // other tab's order too.
  const { writes, ...theirs } = stored() as Stored & { writes: object }
  theirs.cart.persistedData.sentOrders.push(orderToPay)
  record('gone')
  // Passed only as the event's `newValue`. The storage already holds this tab's later save, as if
  // that had overwritten the other tab's entry. Just the order missing here may return, not the
  // refused one.
  const newValue = JSON.stringify({ ...theirs, writes: { other: 1, ...writes } })
  window.dispatchEvent(new StorageEvent('storage', { key: 'persistedState', newValue }))
  expect(getters.sentOrders).toEqual([orderToPay])
  expect(stored().cart.persistedData.sentOrders).toEqual([orderToPay])
})

it('brings the food where the other tab has said, at that price', async () => {
  const { store, getters, changeElsewhere, write } = await openTab()
  store.commit('ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS', { address: 'Storgade 1', price: 29 })
  write('No onions')
  // Only data beside the basket change here, so comparing baskets alone would miss them. The null
  // counts too: it takes the address away.
  for (const deliveryDetails of [{ address: 'Havnen 2', price: 49 }, null])
    changeElsewhere(({ cart }) => Object.assign(cart.persistedData, { deliveryDetails }))
  expect(getters.deliveryDetails).toBeNull()
  changeElsewhere(({ cart }) => {
    Object.assign(cart.persistedData, { deliveryDetails: { address: 'Havnen 2', price: 49 } })
    Object.assign(cart.persistedData.newCartData, { cartOrderTags: ['(Delivery, 49)'] })
  })
  expect([getters.deliveryDetails?.address, getters.cartOrderTags]).toEqual(['Havnen 2', ['(Delivery, 49)']])
})

it('keeps an employee’s discount while another tab looks for a shop, until it is spent there', async () => {
  const { store, getters, changeElsewhere, write } = await openTab()
  const token = { token: 'staff', expiresAt: new Date(Date.now() + 9e5).toISOString() }
  store.commit('SET_EMPLOYEE_DISCOUNT_TOKEN', token)
  write('No onions')
  const inOtherShop = (employeeDiscountToken: object | null) =>
    changeElsewhere(({ cart, shop }) => {
      // With another shop the baskets are separate, so the discount isn't taken over along with
      // the basket, and a null there says nothing about the token here.
      shop.persistedData.globalSelectedShop = { id: 'a-b-c-d-2' }
      Object.assign(cart.persistedData, { employeeDiscountToken })
    })
  inOtherShop(null)
  expect(getters.employeeDiscountToken).toEqual(token)
  // It keeps the same `token`, by which `followSpentDiscount` recognises it even though the
  // baskets differ.
  const spent = { ...token, expiresAt: '' }
  inOtherShop(spent)
  expect([getters.employeeDiscountToken, getters.selections.length]).toEqual([spent, 1])
})

it('promises no discount that another tab has spent', async () => {
  const { store, getters, changeElsewhere, write } = await openTab()
  const token = { token: 'staff', expiresAt: new Date(Date.now() + 9e5).toISOString() }
  store.commit('SET_EMPLOYEE_DISCOUNT_TOKEN', token)
  store.commit('ADD_FRIEND_INVITE_CODE_TO_ORDER', 'FRIEND')
  write('No onions')
  changeElsewhere((state) => {
    payIt(state)
    // JSON drops undefined fields, so the saved cart has no invite code. `besideBasket` names each
    // field, and thus the missing code still replaces the one here.
    Object.assign(state.cart.persistedData, {
      employeeDiscountToken: { ...token, expiresAt: '' },
      friendInviteCode: undefined,
    })
  })
  expect(getters.selections).toEqual([])
  expect([getters.employeeDiscountToken, getters.friendInviteCode]).toEqual([
    { ...token, expiresAt: '' },
    undefined,
  ])
})

it('keeps its own basket while another tab pays that of another restaurant', async () => {
  const { getters, changeElsewhere, write } = await openTab()
  changeElsewhere((state) => {
    state.shop.persistedData.globalSelectedShop = { id: 'a-b-c-d-2' }
    state.cart.persistedData.newCartData.productSelections = [dish('salad')]
    sendIt(state)
  })
  expect([getters.cartOrderId, getters.selections.length]).toEqual([null, 1])
  // The paid salad isn't in this basket, so the burger stays. The order is followed all the same,
  // since `followOrders` doesn't ask about kinship.
  changeElsewhere(payIt)
  write('No onions')
  expect(getters.selections).toMatchObject([{ productId: 'burger' }])
  expect(stored().cart.persistedData.newCartData.productSelections).toMatchObject([{ productId: 'burger' }])
  expect(getters.pendingOrder?.orderNumber).toBe('CO7')
})

it('takes the token that another tab has renewed, as the old one works only once', async () => {
  const refreshIdpToken = vi.fn()
  const { store, getters, changeElsewhere } = await openTab({ refreshIdpToken })
  store.commit('SET_USER_REFRESH_TOKEN', 'once')
  changeElsewhere(({ applicationUser }) => {
    Object.assign(applicationUser.persistedData, { userIdpToken: 'renewed', userRefreshToken: 'next' })
  }, false)
  expect(getters.applicationUserIdpToken).toBe('token')
  // This tab still has the old token, so the action must look in the storage before it spends
  // 'once' on a request.
  await store.dispatch('RESET_USER_ACCESS_TOKEN_USING_REFRESH_TOKEN')
  expect([getters.applicationUserIdpToken, getters.isRefreshing]).toEqual(['renewed', false])
  expect(refreshIdpToken).not.toHaveBeenCalled()
})

it('keeps an order that staff change in its own tab, and signs them out with the other one', async () => {
  const { store, module } = await openTestStore()
  store.commit('ADMIN_SET_JWT_TOKEN', 'staff')
  store.commit('ENABLE_ORDER_EDIT_MODE', {
    order: { extId: 'theirs', productSelections: [dish('burger')] },
    shop: { id: 'shop' },
    editType: 'stepCheckoutInit',
    checkoutStep: 'stepCheckoutInit',
  })
  store.commit('ENABLE_USER_EDIT_MODE', { name: 'Ada' })
  module.flushPersistedState()
  const orderIn = ({ getters }: typeof store) => [getters.cartOrderId, getters.getUserData.name]

  const { store: reloaded } = await openTestStore()
  expect(orderIn(reloaded)).toEqual(['theirs', 'Ada'])
  const own = sessionStorage.getItem('tabState')!
  // `sessionStorage` belongs to one tab and `localStorage` is shared, so clearing only the former
  // makes the next store act as another tab. Putting `tabState` back returns to the first one.
  sessionStorage.clear()
  const { store: otherTab } = await openTestStore()
  expect(orderIn(otherTab)).toEqual([null, undefined])

  sessionStorage.setItem('tabState', own)
  const { store: first } = await openTestStore()
  const entry = stored() as Stored & { admin: { persistedData: { jwtToken: string | null } } }
  entry.admin.persistedData.jwtToken = null
  localStorage.setItem('persistedState', JSON.stringify(entry))
  window.dispatchEvent(new StorageEvent('storage', { key: 'persistedState' }))
  expect([first.getters.jwtToken, ...orderIn(first)]).toEqual([null, null, undefined])
})

it('tells a page that was still being made what another tab has done meanwhile', async () => {
  const { changeElsewhere } = await openTab()
  changeElsewhere(sendIt)
  changeElsewhere(payIt)
  // Both events came before there was a listener and were kept in `missedNews`. That is module
  // state, so this import must be the instance that the store uses.
  const { onOrderNews } = await import('./otherTabs')
  const news: string[] = []
  onOrderNews((event) => news.push(event))
  expect(news.sort()).toEqual(['followed', 'ordered'])
})
