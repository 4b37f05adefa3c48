import { beforeEach, expect, it } from 'vitest'
import { forgetVisits, openTestStore } from '../../tests/testStore'

beforeEach(forgetVisits)

const dish = (productId: string) => ({
  productSelectionId: productId,
  productId,
  quantity: 1,
  configurations: [],
  groups: [],
})

interface Stored {
  applicationUser: { persistedData: { userIdpToken: string | null } }
  cart: { persistedData: { newCartData: { productSelections: object[]; specialNotes: string } } }
  shop: { persistedData: { globalSelectedShop: { id: string } | null } }
}
const stored = () => JSON.parse(localStorage.getItem('persistedState')!) as Stored

/** A signed-in member with a burger in the basket, and a second tab that changes what is stored. */
async function openTab() {
  const { store, module } = await openTestStore()
  store.commit('SET_GLOBAL_SELECTED_SHOP', { id: 'a-b-c-d-1', shopName: 'Aarhus' })
  store.commit('SET_USER_IDP_TOKEN', 'token')
  store.commit('SET_CART_ORDER_TAGS', ['(Membership, Plus)'])
  store.commit('ADD_TO_CART', { productSelection: dish('burger') })
  module.flushPersistedState()
  const changeElsewhere = (change: (state: Stored) => void) => {
    const state = stored()
    change(state)
    localStorage.setItem('persistedState', JSON.stringify(state))
    window.dispatchEvent(new StorageEvent('storage', { key: 'persistedState' }))
  }
  const write = (note: string) => {
    store.commit('UPDATE_SPECIAL_NOTES', note)
    module.flushPersistedState()
  }
  const look = () => {
    void store.dispatch('GATHER_EVALUATION_TAG_DATA', { page: 'productCatalog' })
    module.flushPersistedState()
  }
  return { getters: store.getters, changeElsewhere, look, write }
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

it('fills one basket with the other tab in the same shop', async () => {
  const { getters, changeElsewhere, write } = await openTab()
  changeElsewhere(({ cart }) => cart.persistedData.newCartData.productSelections.push(dish('fries')))
  write('No onions')
  expect(getters.selections).toHaveLength(2)
  expect(stored().cart.persistedData.newCartData.productSelections).toHaveLength(2)
})

it('keeps basket and shop while another tab looks for a shop', async () => {
  const { getters, changeElsewhere, look, write } = await openTab()
  changeElsewhere(({ cart, shop }) => {
    cart.persistedData.newCartData.productSelections = []
    shop.persistedData.globalSelectedShop = null
  })
  expect([getters.selections.length, getters.globalSelectedShop?.shopName]).toEqual([1, 'Aarhus'])
  // The next page that the customer looks at is no reason to undo what the other tab did.
  look()
  expect(stored().cart.persistedData.newCartData.productSelections).toHaveLength(0)
  write('No onions')
  expect(stored().shop.persistedData.globalSelectedShop?.id).toBe('a-b-c-d-1')
})
