/*
 * Mounts the upsell list with a small stand-alone store and a mocked recommendation engine, then
 * taps on it as a customer would. The mocks fix prices, units and availability, so the outcome
 * depends on the list's own logic: what is offered, what reaches the basket, what the engine is
 * told and when the dialog closes. Most cases run as tenant 100; the last one loads the modules
 * again for tenant 6.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { createVuetify } from 'vuetify'
import { offerBesideBasket } from '@/domains2/orders/catalog/upsell'
import { recommendationEngineService } from '@/services/repositories/recommendationEngineService'
import { setStoreInstance } from '@/store/storeInstance'
import UpsellRules from './UpsellRules.vue'

// The restaurant chain: a tap adds at once.
vi.hoisted(() => (window.TENANT_ID = 100))
// Replaces one function and keeps the rest of the module, so each test can decide which products
// the rules let through.
vi.mock('@/domains2/orders/catalog/upsell', async (original) => ({
  ...(await original<object>()),
  offerBesideBasket: vi.fn(),
}))
vi.mock('../prices', async (original) => ({
  ...(await original<object>()),
  priceOf: () => ({ basePrice: 9, discountPrice: 9 }),
}))
// Just enough of a unit for the basket entry. The product id is what the tests look for
// afterwards.
vi.mock('../newUnit', () => ({
  newUnit: ({ id }: { id: string }) => ({ productId: id, groups: [], price: 9 }),
}))
// Makes availability depend on the id alone: a dish with the id `sold out` is refused, and others
// pass.
vi.mock('@/services/appUtils', async (original) => ({
  ...(await original<object>()),
  canBePickedUp: ({ id }: { id: string }) => id !== 'sold out',
}))
/**
 * `vi.mock` is moved to the top of the module, so the object that its factory uses has to be
 * hoisted as well.
 */
const engine = vi.hoisted(() => ({ getRecommendations: vi.fn(), sendFeedback: vi.fn() }))
vi.mock('@/services/repositories/recommendationEngineService', () => ({
  recommendationEngineService: engine,
}))

/**
 * Id and name are the same, so names read from the page can be compared with ids.
 */
const dishes = ['dip', 'cola'].map((id) => ({ id, name: id, options: {} }))
const entry = (itemNumber: string) => ({ itemNumber, type: 'CrossSell' })
const dispatch = vi.fn()

/**
 * `toggles` become the feature toggles, and `more` is spread last so that a test can replace any
 * getter. The getters are returned too, because commits write into them.
 */
function openList(toggles = {}, more = {}) {
  const getters: Record<string, unknown> = {
    featureToggles: toggles,
    useRecommendations: true,
    globalSelectedShop: { id: 'shop', shopNameAlias: 'Mitte' },
    productCatalog: {
      productMap: {},
      activeProductMap: Object.fromEntries(dishes.map((dish) => [dish.id, dish])),
    },
    tenantSpecificData: { deliveryChoice: 2 },
    orderLines: [{ productId: 'burger' }],
    cartProducts: [{ productId: 'burger' }],
    recommendedProducts: [],
    pickedRecommendedProducts: [],
    experimentId: null,
    ...more,
  }
  // Links each mutation to the getter that it changes. With this a commit is visible to the next
  // read, as in the real store. Without it the list would keep seeing its initial values.
  const names: Record<string, string> = {
    SET_EXPERIMENT_ID: 'experimentId',
    SET_RECOMMENDED_PRODUCTS: 'recommendedProducts',
    SET_PICKED_RECOMMENDED_PRODUCTS: 'pickedRecommendedProducts',
  }
  // A commit without a value stores null, which is how the list clears its experiment when the
  // customer leaves.
  const commit = (type: string, value: unknown = null) => (getters[names[type]!] = value)
  setStoreInstance({ getters, commit, dispatch } as never)
  const onCloseDialog = vi.fn()
  const list = mount(UpsellRules, { props: { onCloseDialog }, global: { plugins: [createVuetify()] } })
  return { list, getters, onCloseDialog }
}
/**
 * The ids that were sent to the basket, in order. Other dispatches, such as the reset of the
 * checkout, are left out.
 */
const added = () =>
  dispatch.mock.calls.flatMap(([type, unit]) => (type === 'ADD_TO_CART_SINGLE_ITEM' ? [unit.productId] : []))

beforeEach(() => {
  // One test fakes `setTimeout`. Restoring it here keeps that from reaching the tests after it,
  // even if it fails halfway.
  vi.useRealTimers()
  dispatch.mockReset()
  engine.sendFeedback.mockReset()
  // One dish comes as a recommendation and the other from the buffer, so a list with both shows
  // that the two are joined.
  engine.getRecommendations.mockReset().mockResolvedValue({
    recommendations: [entry('dip')],
    buffer: [entry('cola')],
    experimentId: 7,
  })
  vi.mocked(offerBesideBasket).mockReturnValue(dishes as never)
})

it('adds one dish with one tap, tells the engine what was picked, and leaves with the last offer', async () => {
  const { list, getters, onCloseDialog } = openList()
  await flushPromises()
  expect(engine.getRecommendations.mock.calls[0]).toMatchObject([
    { deliveryMethod: 'TAKE_OUT', shopName: 'Mitte', products: [{ itemNumber: 'burger' }] },
    100,
  ])
  // The engine answers with the number 7, and the store holds the text `'7'`.
  expect(getters).toMatchObject({ experimentId: '7', recommendedProducts: [entry('dip'), entry('cola')] })

  const [dip, cola] = list.findAll('.offer')
  // The second tap on a dish is one too many.
  for (let tap = 0; tap < 2; tap++) await dip!.trigger('click')
  await flushPromises()
  expect(added()).toEqual(['dip'])
  // One of two dishes is picked, so there is still something to offer and the dialog stays.
  expect(onCloseDialog).not.toHaveBeenCalled()
  // Another dish counts at once, and nothing has moved under the finger.
  expect(list.findAll('.offer')).toHaveLength(2)
  await cola!.trigger('click')
  await flushPromises()
  expect(added()).toEqual(['dip', 'cola'])
  expect(getters.pickedRecommendedProducts).toEqual([entry('dip'), entry('cola')])
  // With the second dish the whole list is picked, which closes the dialog without another button.
  expect(onCloseDialog).toHaveBeenCalledOnce()
})

it('takes a dish out of the list once it is in the basket and the taps have ended', async () => {
  // Just `setTimeout` is faked. The pause before a picked dish disappears is under control, while
  // other scheduling goes on as usual.
  vi.useFakeTimers({ toFake: ['setTimeout'] })
  const { list } = openList()
  await flushPromises()
  await list.find('.offer').trigger('click')
  await flushPromises()
  // Ends the pause. Until then the picked dish is still in the list.
  vi.runAllTimers()
  await flushPromises()
  expect(list.findAll('.offer').map((offer) => offer.attributes('data-gtm-product-name'))).toEqual(['cola'])
})

it('keeps picked dishes in sight on kiosks, and adds each of them once', async () => {
  const { list, onCloseDialog } = openList({ verticalKioskBasket: true })
  await flushPromises()
  const [dip, cola] = list.findAll('.offer')
  // The tiles found at the start can be used for all three taps because nothing is taken out of
  // the list in this mode.
  for (const tile of [dip, dip, cola]) {
    await tile!.trigger('click')
    await flushPromises()
  }
  expect(added()).toEqual(['dip', 'cola'])
  expect(list.findAll('.offer[aria-pressed=true]')).toHaveLength(2)
  expect(onCloseDialog).toHaveBeenCalledOnce()
})

it('sends feedback with a refusal, and forgets the experiment', async () => {
  const { list, getters, onCloseDialog } = openList()
  await flushPromises()
  await list.find('[data-testid=upsell-cancel-button]').trigger('click')
  // The feedback must carry the experiment id from before the reset, with an empty list of picks
  // for a plain refusal.
  expect(engine.sendFeedback.mock.calls[0]).toMatchObject([
    { picks: [], experimentId: '7', shopName: 'Mitte' },
    100,
  ])
  expect(getters.experimentId).toBeNull()
  expect(onCloseDialog).toHaveBeenCalledOnce()
})

// The last column is how often the dialog closes by itself. An empty or failed answer closes it
// once. In the third case the engine did name a product, so the dialog stays open although the
// list is empty.
it.each([
  ['has nothing to offer', () => Promise.resolve({ recommendations: [] }), 1],
  ['fails', () => Promise.reject(new Error('offline')), 1],
  ['has offers that the shop cannot serve', () => Promise.resolve({ buffer: [entry('gone')] }), 0],
])('lets the customer pay when the engine %s', async (_, answer, closed) => {
  engine.getRecommendations.mockImplementation(answer)
  vi.mocked(offerBesideBasket).mockReturnValue([])
  const { onCloseDialog, getters } = openList()
  await flushPromises()
  expect(onCloseDialog).toHaveBeenCalledTimes(closed)
  expect(getters.experimentId).toBeNull()
})

// Runs once with the engine and once with the rules, because both sources have to pass the same
// availability check.
it.each([true, false])('offers nothing that is sold out (by the engine: %s)', async (useRecommendations) => {
  vi.mocked(offerBesideBasket).mockReturnValue([{ ...dishes[0], id: 'sold out' }, dishes[1]] as never)
  const { list } = openList({}, { useRecommendations })
  await flushPromises()
  expect(list.findAll('.offer').map((offer) => offer.attributes('data-gtm-product-name'))).toEqual(['cola'])
})

it('leads nowhere when the answer comes after the customer has left', async () => {
  // An empty answer would normally close the dialog, which makes it the right one to prove that
  // nothing happens after leaving.
  engine.getRecommendations.mockResolvedValue({})
  const { list, onCloseDialog } = openList()
  list.unmount()
  await flushPromises()
  expect(onCloseDialog).not.toHaveBeenCalled()
  // Shows that the request did go out, so the missing call to close is not due to a list that did
  // nothing.
  expect(recommendationEngineService.getRecommendations).toHaveBeenCalled()
})

it('closes the burger chain’s offer at its add button also when nothing is picked', async () => {
  // The modules loaded at the top belong to tenant 100. After the reset, the imports below
  // evaluate them again with the new tenant id, so the id must be set before them.
  vi.resetModules()
  window.TENANT_ID = 6
  const { fakeStore } = await import('../../../../tests/fakeStore')
  const burgers = fakeStore({ cartProducts: [], tenantSpecificData: {} })
  const List = (await import('./UpsellRules.vue')).default
  // The reset also gives a new instance of the mocked module, so the return value has to be set on
  // that one and not on the import at the top.
  vi.mocked((await import('@/domains2/orders/catalog/upsell')).offerBesideBasket).mockReturnValue(
    dishes as never,
  )
  const onCloseDialog = vi.fn()
  const list = mount(List, { props: { onCloseDialog }, global: { plugins: [createVuetify()] } })
  await list.find('[data-gtm-add-to-basket-upsell]').trigger('click')
  await flushPromises()
  expect(onCloseDialog).toHaveBeenCalledOnce()
  // With nothing picked, neither the basket nor the checkout is touched.
  expect(burgers.dispatch).not.toHaveBeenCalled()
})
