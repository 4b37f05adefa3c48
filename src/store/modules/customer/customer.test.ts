/*
 * Checks what the store keeps and what it forgets about a customer, from the mapping of their
 * record to sign-out, account deletion, basket and contact data. Apart from the mapping test, each
 * test opens its own store with openTestStore and passes in the server or login answers that
 * matter to it. It then commits or dispatches by name and reads the outcome through getters, so
 * mutations, actions and getters are tested together. Several tests first commit a token, because
 * the action under test works on a signed-in customer.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest'
import { DeliveryChoice } from '@/domains2/libraries/enums'
import { mapPersonData } from './mapPersonData'
import { forgetVisits, openTestStore, refuse } from '../../../../tests/testStore'

beforeEach(forgetVisits)

it('brings the fields of a person into one form', () => {
  // The field on the record itself is false while the nested consents say true. The expected false
  // shows that the field on the record wins, even with a falsy value.
  const raw = { firstname: 'A', year: 1990, month: 1, day: 5, countryCode: 'DK', emailNewsletter: false }
  // The raw data has no e-mail, so the address comes from the current record, in lower case.
  const person = mapPersonData({ email: 'Old@B.dk' }, { ...raw, consents: { emailNewsletter: true } })
  expect(person).toMatchObject({
    firstName: 'A',
    email: 'old@b.dk',
    countryCode: 'dk',
    dateOfBirth: '1990-01-05T00:00:00.000Z',
    consents: { emailNewsletter: false },
  })
  // A ready birthDate beats year, month and day, and passes through unchanged instead of becoming
  // a timestamp. Without a current record the mapping still works.
  expect(mapPersonData(undefined, { ...raw, birthDate: '2000-02-02' }).dateOfBirth).toBe('2000-02-02')
})

it('leaves neither orders nor an address to the next customer, but a delivery its address', async () => {
  const { store } = await openTestStore()
  // Signs a customer in again on every call, because the call before it ended with a sign-out.
  // Between the two calls only the basket differs.
  const signOut = async () => {
    store.commit('SET_USER_IDP_TOKEN', 'token')
    store.commit('SET_USER_ORDERS', [{ id: 'order' }])
    store.commit('SET_TENANT_SPECIFIC_DATA', { key: 'deliveryChoice', value: DeliveryChoice.DELIVERY })
    store.commit('ADD_DELIVERY_ADDRESS_AND_FLOOR', { address: 'Home 1', doorFloor: '2' })
    await store.dispatch('SIGN_OUT')
    return [store.getters.userOrders, store.getters.deliveryDetails?.address]
  }
  // The basket is empty here, so the choice of delivery alone doesn't keep the address.
  expect(await signOut()).toEqual([[], undefined])
  store.commit('ADD_TO_CART', {
    productSelection: {
      productSelectionId: 'a',
      productId: 'burger',
      quantity: 1,
      configurations: [],
      groups: [],
    },
  })
  // The same steps with a burger in the basket keep the address, because PERSON_DATA_CLEAR returns
  // early for a delivery with selections. The orders go in both cases.
  expect(await signOut()).toEqual([[], 'Home 1'])
})

it('leaves no gifts of a customer of the burger chain to the next one', async () => {
  const { store } = await openTestStore({ tenantId: 6 })
  const selection = { quantity: 1, configurations: [], groups: [], forceNewInCart: true }
  // 9e6 milliseconds are two and a half hours, so the gift can't have expired during the test. If
  // it is gone, the sign-out has removed it.
  const expiration = { expirationTime: Date.now() + 9e6, expirationReason: 'gift' }
  const gift = { ...selection, productSelectionId: 'gift', expiration }
  store.commit('SET_USER_IDP_TOKEN', 'token')
  // Both items are the same product, so the basket has to tell them apart by the selection and not
  // by productId.
  for (const item of [gift, { ...selection, productSelectionId: 'own' }])
    store.commit('ADD_TO_CART', { productSelection: { ...item, productId: 'burger' } })
  await store.dispatch('SIGN_OUT')
  expect(store.getters.selections.map(({ productSelectionId }) => productSelectionId)).toEqual(['own'])
})

it('takes an answer that is no list of orders for a failure', async () => {
  // The request succeeds, but its body is an empty object where a list is expected.
  const { store } = await openTestStore({ server: { 'get /orders/getUserOrders': {} } })
  store.commit('SET_USER_IDP_TOKEN', 'token')
  // Array elements are evaluated from left to right, so the getter is read after the action has
  // finished.
  expect([await store.dispatch('GET_USER_ORDERS'), store.getters.userOrders]).toEqual([false, []])
})

it('saves one consent, keeps the others, and finds an e-mail where the person record has none', async () => {
  const { store, requests } = await openTestStore()
  // The person record stays empty here, so the first update has to find the address through the
  // fallbacks in emailOf.
  store.commit('GATHER_USER_DATA', { email: 'a@b.dk' })
  await store.dispatch('PERSON_DATA_UPDATE', { consents: { acceptCorvanePointsTerms: true } })
  // The second change names one consent only. The earlier one survives because the action merges
  // the stored consents with the sent ones before it commits.
  await store.dispatch('PERSON_DATA_UPDATE', { consents: { emailNewsletter: true } })
  const sent = JSON.parse(requests.at(-1)?.config.data as string) as object
  expect(sent).toMatchObject({ email: 'a@b.dk', consents: { emailNewsletter: true } })
  expect(store.getters.personData?.consents).toMatchObject({
    emailNewsletter: true,
    acceptCorvanePointsTerms: true,
  })
})

// The refusal may be inside person or at the top of the answer. Both come with a successful
// status, so only the body tells that nothing was saved.
it.each([{ person: { success: false } }, { success: false }])(
  'has not saved at the answer %j',
  async (answer) => {
    const { store } = await openTestStore({ server: { 'put /person/token': answer } })
    store.commit('SET_USER_IDP_TOKEN', 'token')
    store.commit('PERSON_DATA_SET', { firstName: 'Bo' })
    // Null stands for a change that wasn't saved; a saved one resolves with undefined. The name
    // stays Bo because the action returns before its commit.
    expect(await store.dispatch('PERSON_DATA_UPDATE', { firstName: 'Bodil' })).toBeNull()
    expect(store.getters.personData?.firstName).toBe('Bo')
  },
)

// A 502 comes from a gateway, so the service behind it may or may not have made the change. The
// action then rejects instead of resolving with null.
it.each([
  [400, null],
  [500, null],
  [502, 'unclear'],
])('knows after an error %s whether it can know what became of a change', async (status, outcome) => {
  const { store } = await openTestStore({ server: { 'put /person/token': refuse(status) } })
  store.commit('SET_USER_IDP_TOKEN', 'token')
  const changed = store.dispatch('PERSON_DATA_UPDATE', { firstName: 'Bodil' })
  // Turning the rejection into a word lets one expectation cover both kinds of outcome.
  expect(await changed.catch(() => 'unclear')).toBe(outcome)
})

// Each row has the answer to the existence check, the answer to the deletion and the expected
// result, where undefined means that nobody knows.
describe('deleting the account', () => {
  // Nested as deep as deleteOnServer unpacks it. For the login, 1 and 0 both count as gone; for
  // the person, 204 and 404 do.
  const answer = (app: number, person: number) => ({
    data: {
      auth0Management: {
        data: { data: { appUsersModelDeletionRes: app, personServiceDeletionRes: person } },
      },
    },
  })
  const exists = (personExists: boolean) => ({ person: { success: true, data: { data: { personExists } } } })
  const known = ({ params }: { params: { email: string } }) => exists(params.email === 'own%40b.dk')
  // A JWT has its payload in the middle of three parts, so the outer two can be fillers.
  const token = `x.${btoa(JSON.stringify({ email: 'own@b.dk' }))}.x`

  // In the row without result codes, the missing person counts as gone but the login doesn't, so
  // the result is false. In the last row the existence check fails, which leaves the result at
  // false although the deletion would have succeeded.
  it.each([
    ['knows when all of it is gone', known, async () => answer(1, 204), true],
    ['knows when half of it is left', known, async () => answer(1, 500), false],
    ['does not know after a lost answer', known, async () => Promise.reject(new Error('offline')), undefined],
    ['knows when there was no person to delete', exists(false), async () => answer(1, 404), true],
    ['finishes what an earlier try had begun', known, async () => answer(0, 204), true],
    ['knows when an earlier try had deleted all', known, async () => answer(0, 404), true],
    ['takes no missing person for a deleted account', exists(false), async () => ({ data: {} }), false],
    ['knows when the person service is broken', refuse(500), async () => answer(1, 204), false],
  ])('%s, and signs out whoever has no account left', async (_name, person, deleteUserFromIdp, expected) => {
    const { store } = await openTestStore({ idp: { deleteUserFromIdp }, server: { 'get /person': person } })
    store.commit('SET_USER_IDP_TOKEN', token)
    // The stored record has an unknown address.
    store.commit('PERSON_DATA_SET', { email: 'a@b.dk' })
    const isDeleted = await store.dispatch('PERSON_DELETE_ACCOUNT', {
      eventName: 'Delete',
      confirmation: true,
    })
    expect(isDeleted).toBe(expected)
    const { applicationUserLoggedIn, personData } = store.getters
    // An expected undefined behaves like false here: the customer stays signed in and the record
    // stays.
    expect([applicationUserLoggedIn, personData?.email]).toEqual([!expected, expected ? undefined : 'a@b.dk'])
  })
})

it('deletes the account also of a customer whose record never came', async () => {
  const deleteUserFromIdp = vi.fn(async () => ({}))
  const { store } = await openTestStore({ idp: { deleteUserFromIdp } })
  // This token holds no address to look up, so the person is taken to exist and the deletion goes
  // ahead.
  store.commit('SET_USER_IDP_TOKEN', 'token')
  await store.dispatch('PERSON_DELETE_ACCOUNT', { eventName: 'Delete', confirmation: true })
  expect(deleteUserFromIdp).toHaveBeenCalledOnce()
})

it('takes out of the basket what the new shop may not sell, and copes with products it does not know', async () => {
  const { store } = await openTestStore()
  const item = { quantity: 1, configurations: [], groups: [] }
  store.commit('ADD_TO_CART', {
    productSelection: ['burger', 'fries', 'old', 'unknown'].map((productId) => ({
      ...item,
      productId,
      productSelectionId: productId,
    })),
  })
  const basket = () => store.getters.cartProducts.map(({ productId }) => productId)
  // Without a shop there is no catalog to look the products up in.
  await store.dispatch('setGlobalSelectedShop', { id: 'a-b-c-d-open', shopName: 'Open' })
  // The open shop removes nothing, not even the products called old and unknown.
  expect(basket()).toHaveLength(4)
  await store.dispatch('setGlobalSelectedShop', { id: 'a-b-c-d-closed', shopName: 'Closed' })
  // Only the fries go. A product that the catalog doesn't know is left in the basket.
  expect(basket()).toEqual(['burger', 'old', 'unknown'])
  expect(store.getters.globalSelectedShop?.shopName).toBe('Closed')
})

it('keeps contact data when the customer repeats the choice to store them', async () => {
  const { store } = await openTestStore()
  await store.dispatch('USER_DATA_SET', { name: 'A' })
  // The second call of each pair changes nothing. Without the early return in
  // USER_DATA_PERSIST_TOGGLE, it would move the emptied record over the filled one.
  for (const persist of [true, true, false, false]) {
    await store.dispatch('USER_DATA_PERSIST_TOGGLE', persist)
    expect(store.getters.getUserData).toEqual({ name: 'A' })
  }
})

it('leaves the customer’s own contact data alone while staff edit an order, also after a reload', async () => {
  const saved = { userData: { isPersisted: true, persistedData: { name: 'Own' } } }
  // Only the edited copy is restored, without userEditMode, as after a reload. USER_DATA_SET has
  // to recognise the editing by the copy alone.
  sessionStorage.setItem('tabState', JSON.stringify({ userData: { editModeData: { name: 'Ida' } } }))
  const { store } = await openTestStore({ saved })
  await store.dispatch('USER_DATA_SET', { name: 'Ida Holm' })
  expect(store.getters.getUserData.name).toBe('Ida Holm')
  // Dropping the copy uncovers the persisted record, which the edit to Ida Holm must not have
  // touched.
  store.commit('DISABLE_USER_EDIT_MODE')
  expect(store.getters.getUserData).toEqual({ name: 'Own' })
})
