/*
 * Checks the staff side of the store: login and tokens, page permissions, single and bulk orders,
 * and the order lists. Each test opens its own store with prepared server answers, dispatches the
 * actions that a page would, and reads the getters or the recorded requests. Several cases are
 * about failures, and above all about what has to remain afterwards: the form, a token or the
 * customer's data. Error texts are awaited with vi.waitFor, because they are committed after the
 * dispatch has returned.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { hasPagePermission } from '@/services/staff/permissionGroups'
import { forgetVisits, openTestStore, refuse } from '../../../../tests/testStore'

beforeEach(forgetVisits)

/**
 * Builds a token of three parts of which only the middle one has content. '+' and '/' are
 * exchanged for the URL-friendly characters that tokens use. btoa writes the 'ø' of 'Søren' as one
 * byte, not as UTF-8.
 */
const tokenFor = (payload: object) =>
  `h.${btoa(JSON.stringify(payload)).replaceAll('+', '-').replaceAll('/', '_')}.s`

describe('the staff login', () => {
  const login = { shopId: 17, tenantId: 2, password: 'secret' }

  // Each row overrides some server answers and names the expected first token, second token and
  // shop name. A 401 from the shop request discards the first token, but a 502 says nothing about
  // the token, so it stays.
  it.each([
    ['keeps both tokens and the shop', {}, ['first', 'second', 'City']],
    [
      'goes on without the second token',
      { 'get /authentication/jwt1ToJwt2': refuse(500) },
      ['first', null, 'City'],
    ],
    [
      'drops a token that tells no shop',
      { 'get /shop-admin/logged': refuse(401) },
      [null, 'second', undefined],
    ],
    [
      'keeps a token that nobody has refused',
      { 'get /shop-admin/logged': refuse(502, '<html>') },
      ['first', 'second', undefined],
    ],
  ])('%s', async (_name, server, expected) => {
    const { store, requests } = await openTestStore({
      server: {
        'post /authentication/local': { accessToken: 'first' },
        'get /authentication/jwt1ToJwt2': { accessToken: 'second' },
        'get /shop-admin/logged': { shopName: 'City' },
        ...server,
      },
    })
    await store.dispatch('adminLogin', login)
    const { jwtToken, jwtToken2, shopDetails } = store.getters
    expect([jwtToken, jwtToken2, shopDetails?.shopName]).toEqual(expected)
    const sent = requests.find(({ call }) => call === 'post /authentication/local')?.config.data as string
    // The tenant comes first in the shop number: tenant 2 and shop 17 give '2_17'.
    expect(JSON.parse(sent)).toEqual({ shopNumber: '2_17', password: 'secret', strategy: 'local' })
  })

  // The server uses the shop number as the token and returns the Authorization header as the shop
  // id. The id in shopDetails therefore shows which token the request carried; a leftover token
  // would give 2_17 in the second round.
  it('shows the next staff member their own shop, though the last one never signed out', async () => {
    const { store } = await openTestStore({
      server: {
        'post /authentication/local': ({ data }: { data?: string }) => ({
          accessToken: JSON.parse(data!).shopNumber,
        }),
        'get /shop-admin/logged': ({ headers }: { headers: { Authorization?: unknown } }) => ({
          shopId: headers.Authorization,
        }),
      },
    })
    for (const shopId of [17, 18]) {
      await store.dispatch('adminLogin', { ...login, shopId })
      expect(store.getters.shopDetails?.shopId).toBe(`2_${shopId}`)
    }
  })

  it('stores nothing after a wrong password', async () => {
    const { store } = await openTestStore({ server: { 'post /authentication/local': refuse(401) } })
    await expect(store.dispatch('adminLogin', login)).rejects.toThrow()
    expect(store.getters.jwtToken).toBeNull()
  })
})

it('leaves no half-changed order behind when a token has run out', async () => {
  const { store } = await openTestStore({ server: { 'get /shop-admin/logged': refuse(401) } })
  store.commit('ADMIN_SET_JWT_TOKEN', 'old')
  // Puts staff in the middle of changing someone else's order, with that customer's data loaded.
  // The refused token must end both, or the data would remain after the session.
  store.commit('ENABLE_ORDER_EDIT_MODE', {
    order: { extId: 'theirs', productSelections: [] },
    shop: { id: 'shop' },
    editType: 'stepUserDataWrapper',
    checkoutStep: 'stepUserDataWrapper',
  })
  store.commit('ENABLE_USER_EDIT_MODE', { name: 'Ada' })
  await store.dispatch('cacheAdminDetails')
  expect([store.getters.orderEditMode, store.getters.getUserData.name]).toEqual([false, undefined])
})

it('grants the pages of the groups that the token names', async () => {
  const { store } = await openTestStore()
  const grants = (permissionGroups: unknown, page: string) => {
    store.commit('ADMIN_SET_JWT_TOKEN', tokenFor({ permissionGroups, name: 'Søren' }))
    return hasPagePermission(page, store)
  }
  expect(grants(['globalAdminPermissionGroup'], 'superAdminPermission')).toBe(true)
  // 'constructor' is a name that plain objects inherit, so a careless lookup would find something
  // for it. It must grant nothing and not stop the next group from counting.
  expect(grants(['constructor', 'catalogPermissionGroup'], 'catalogPagesPagePermission')).toBe(true)
  expect(grants(['ordersPermissionGroup'], 'productsPagePermission')).toBe(false)
  // A single string isn't accepted in place of a list.
  expect(grants('ordersPermissionGroup', 'ordersPagePermission')).toBe(false)
  // Tokens that are empty, have no parts or can't be decoded must give false and not throw.
  for (const token of ['', 'no token', 'a.b.c']) {
    store.commit('ADMIN_SET_JWT_TOKEN', token)
    expect(hasPagePermission('ordersPagePermission', store)).toBe(false)
  }
})

it('sends as many orders as the bulk form says, once for two presses, and keeps the form when that fails', async () => {
  // The first request succeeds and the second fails with a page that isn't JSON.
  const answers = [{}, refuse(502, '<html>')]
  const { store, requests } = await openTestStore({
    server: { 'post /orders-generate': () => answers.shift() },
  })
  const add = (name: string, amountOfOrder: number | string) =>
    store.dispatch('ADMIN_ORDER_BULK_FORM_NEW_ORDER_ADD', {
      dataForOrder: { amountOfOrder, data: { specialNotes: name, shopData: { id: 'shop' } } },
    })
  await add('C', '3')
  await add('B', 0)
  await add('A', 2.5)
  // Both presses start before the first is answered, yet one request goes out.
  await Promise.all([store.dispatch('sendBulkOrders'), store.dispatch('sendBulkOrders')])
  expect(requests.filter(({ call }) => call === 'post /orders-generate')).toHaveLength(1)
  const { data } = JSON.parse(requests.at(-1)?.config.data as string) as { data: Record<string, unknown>[] }
  // The amount '3' counts as 3, 0 sends no order and 2.5 becomes 2, which makes five orders. The
  // last one added comes first, hence two of A before three of C.
  expect(data.map(({ specialNotes }) => specialNotes).join('')).toBe('AACCC')
  expect(data[0]).toMatchObject({ shopId: 'shop', isPrepaid: true })
  expect(store.getters.orderFormBulk).toEqual([])

  await add('D', 1)
  await store.dispatch('sendBulkOrders')
  await vi.waitFor(() => expect(store.getters.globalErrorMessage).toMatch(/^The orders may have been made/))
  await add('E', -1)
  await store.dispatch('sendBulkOrders')
  // D is still there from the failed attempt, and E with its negative amount stays beside it.
  expect(store.getters.orderFormBulk).toHaveLength(2)
  await vi.waitFor(() =>
    expect(store.getters.globalErrorMessage).toBe("Minimum product amount isn't reached!"),
  )
})

// A lost answer and an answer without an order leave open whether the order exists, so the text
// says that it may. A 400 is a clear refusal, and the server's own message is shown.
it.each([
  ['is lost', refuse(502), /^The orders may have been made/],
  ['names no order', {}, /^The orders may have been made/],
  ['is a refusal', refuse(400, { friendlyMessage: 'Closed' }), 'Closed'],
])('tells staff what has become of their order when the answer %s', async (_what, answer, text) => {
  const { store } = await openTestStore({ server: { 'post /orders': answer } })
  await store.dispatch('orderFormEditData', { specialNotes: 'Warm' })
  await expect(store.dispatch('orderFormSubmitOrder')).rejects.toThrow()
  await vi.waitFor(() => expect(store.getters.globalErrorMessage).toEqual(expect.stringMatching(text)))
  // The form keeps its content, so staff can try again without typing it anew.
  expect(store.getters.orderForm.specialNotes).toBe('Warm')
})

it('shows a change of an order in both lists, and takes settled orders off the pending one', async () => {
  const { store } = await openTestStore()
  await store.dispatch('upsertOrder', { order: { extId: 'a', status: 'pending', pendingOverdue: true } })
  // The flag is set by order id and has to reach the entry in the pending list.
  store.commit('ADMIN_UPDATE_NEW_ORDER_FLAG', { orderId: 'a', flag: true })
  expect(store.getters.pendingOrders[0]?.newOrderMessageFlag).toBe(true)
  await store.dispatch('confirmOrder', { id: 'a', changeStatusToken: 'token' })
  expect(store.getters.pendingOrders).toEqual([])
  // The confirmed order leaves the pending list but stays in the loaded one, where it no longer
  // counts as overdue.
  expect(store.getters.loadedOrders[0]).toMatchObject({ status: 'confirmed', pendingOverdue: false })
})
