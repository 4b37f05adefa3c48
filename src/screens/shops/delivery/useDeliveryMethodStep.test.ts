/*
 * Tests the step in which the customer chooses how to get the food and goes on to the menu. The
 * router, the list of methods and the catalog request are mocked, and `offer` controls which
 * methods exist and whether couriers are available. `openStep` mounts the composable and opens it.
 * The tests then press on and compare the store calls with the page reached.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { defineComponent, h, ref } from 'vue'
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest'
import { DeliveryChoice, type DeliveryChoiceKey } from '@/domains2/libraries/enums'
import { productCatalogService } from '@/services/repositories/productCatalogService'
import { fakeStore } from '../../../../tests/fakeStore'
import { useDeliveryMethodStep } from './useDeliveryMethodStep'

vi.hoisted(() => (window.TENANT_ID = 100))
/**
 * Mock factories are moved above the imports, so the values they use have to be hoisted as well.
 */
const push = vi.hoisted(() => vi.fn())
vi.mock('vue-router', () => ({ useRouter: () => ({ push }) }))
vi.mock('../firstCategory', () => ({ startOfFreshMenu: () => '/category/1' }))
const offer = vi.hoisted(() => ({
  list: [] as string[],
  unavailable: [] as string[],
  couriers: Promise.resolve(true),
}))
vi.mock('./useDeliveryMethods', () => ({
  useDeliveryMethods: () => {
    const deliveryDisabled = ref(false)
    return {
      methods: ref(offer.list.map((key) => ({ ref: key, id: DeliveryChoice[key as DeliveryChoiceKey] }))),
      deliveryDisabled,
      // Delivery is disabled only once `couriers` has resolved to false. A test can keep that
      // promise pending to imitate a late answer.
      askForDelivery: async () => void (deliveryDisabled.value = !(await offer.couriers)),
      isDeliveryUnavailable: (method: { ref: string }) => offer.unavailable.includes(method.ref),
      isDriveInUnavailable: () => false,
    }
  },
}))
vi.mock('@/services/repositories/productCatalogService', () => ({
  productCatalogService: { getProductCatalogData: vi.fn() },
}))
const fetchCatalog = vi.mocked(productCatalogService.getProductCatalogData)
const catalog = { products: [], categories: [] }

/**
 * The list is set before mounting because the mocked `useDeliveryMethods` reads it during setup.
 * `answers` maps an action type to its result, and an action without an entry resolves to
 * undefined.
 */
async function openStep(
  list: string[],
  getters: object = {},
  answers: Record<string, () => Promise<unknown>> = {},
) {
  offer.list = list
  const fake = fakeStore({ tenantSpecificData: {}, ...getters })
  fake.dispatch.mockImplementation(async (type) => answers[type]?.())
  let step!: ReturnType<typeof useDeliveryMethodStep>
  const page = mount(
    defineComponent(() => {
      step = useDeliveryMethodStep()
      return () => h('div')
    }),
  )
  await step.open()
  return { ...fake, step, leave: () => page.unmount() }
}
beforeEach(() => {
  push.mockReset()
  fetchCatalog.mockReset()
  offer.unavailable = []
  offer.couriers = Promise.resolve(true)
})

it.each([
  ['the first way', ['EAT_IN', 'TAKE_OUT'], {}, DeliveryChoice.EAT_IN],
  ['nothing when the first way is not to be had', ['DELIVERY', 'TAKE_OUT'], {}, undefined],
  [
    'nothing where the first way wants a caption',
    ['DRIVE_THROUGH'],
    { captionForDriveThrough: true },
    undefined,
  ],
  ['nothing when there is nothing', [], {}, undefined],
])('suggests %s', async (_, list, featureToggles, expected) => {
  // Delivery is unavailable in all four cases. In the second one it stands first, and the expected
  // result is no suggestion at all rather than a jump to TAKE_OUT.
  offer.unavailable = ['DELIVERY']
  const { step } = await openStep(list, { featureToggles })
  expect(step.deliveryChoice.value).toBe(expected)
})

it.each([
  ['keeps the basket of those who stay with eating in', DeliveryChoice.EAT_IN, false],
  ['empties the basket of those who switch to eating in', DeliveryChoice.TAKE_OUT, true],
])('%s', async (_, deliveryChoice, isEmptied) => {
  const { step, dispatch } = await openStep(['EAT_IN'], {
    tenantSpecificData: { deliveryChoice },
    cartProducts: [{ productId: 'fries' }],
  })
  // The stored TAKE_OUT is not among the methods on offer here, so the step may open without a
  // choice. Eating in is then picked by hand, while a customer who has it already needs no press.
  if (step.deliveryChoice.value === undefined) step.setDeliveryChoice(step.methods.value[0]!)
  // The screen asks before it goes on.
  expect(step.emptiesBasket.value).toBe(isEmptied)
  await step.goToCategories()
  expect(dispatch.mock.calls.some(([type]) => type === 'CART_EMPTY')).toBe(isEmptied)
  expect(push).toHaveBeenCalledWith('/category/1')
})

it('shows the way that the order has, and changes it only when the customer goes on with another', async () => {
  const { step, commit } = await openStep(['EAT_IN', 'TAKE_OUT'], {
    tenantSpecificData: { deliveryChoice: DeliveryChoice.TAKE_OUT },
  })
  // The stored choice wins over the first method in the list, which would be EAT_IN.
  expect(step.deliveryChoice.value).toBe(DeliveryChoice.TAKE_OUT)
  step.setDeliveryChoice(step.methods.value[0]!)
  // Picking a method stays within the step. The store learns of it only through `goToCategories`.
  expect(commit).not.toHaveBeenCalled()
  await step.goToCategories()
  const stored = { key: 'deliveryChoice', value: DeliveryChoice.EAT_IN }
  expect(commit).toHaveBeenCalledWith('SET_TENANT_SPECIFIC_DATA', stored)
})

it('takes the delivery fee off the order of those who drive in instead', async () => {
  const { step, dispatch } = await openStep(['DRIVE_IN'])
  // Nothing is picked by hand: the only method on offer was suggested by `open`, and that is
  // enough to go on.
  await step.goToCategories()
  expect(dispatch).toHaveBeenCalledWith('ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION')
  expect(push).toHaveBeenCalledWith('/booth-number')
})

it('lets nobody go on with a delivery that turns out not to be had', async () => {
  let tell!: (areOut: boolean) => void
  offer.couriers = new Promise((resolve) => (tell = resolve))
  const { step } = await openStep(['DELIVERY', 'TAKE_OUT'])
  // `openStep` has already returned although the couriers' answer is pending, so opening does not
  // wait for it. Going on must: without that wait, delivery would still count as available and the
  // page would change.
  const onward = step.goToCategories()
  tell(false)
  await onward
  expect(push).not.toHaveBeenCalled()
  expect(step.deliveryChoice.value).toBeUndefined()
})

it.each(['menu', 'pickup rules'])(
  'changes nothing for those who left while the %s were late',
  async (late) => {
    let arrive!: () => void
    const wait = new Promise<void>((resolve) => (arrive = resolve))
    fetchCatalog.mockImplementationOnce(async () => {
      if (late === 'menu') await wait
      return catalog
    })
    const getters = {
      tenantSpecificData: { deliveryChoice: DeliveryChoice.TAKE_OUT },
      featureToggles: { useNewProductCatalog: true },
    }
    const { step, commit, dispatch, leave } = await openStep(['EAT_IN'], getters, {
      // Returning `wait` from an async function makes the action last until `arrive` is called. In
      // the menu case it returns false and ends at once.
      FETCH_AND_CACHE_PICKUP_RULES: async () => late === 'pickup rules' && wait,
    })
    step.setDeliveryChoice(step.methods.value[0]!)
    const onward = step.goToCategories()
    await vi.waitFor(() => expect(fetchCatalog).toHaveBeenCalled())
    // The catalog has been asked for, and this lets everything else run until only the held
    // promise is left. The customer therefore leaves in the middle of the step, not before it has
    // begun.
    await flushPromises()
    leave()
    arrive()
    await onward
    // Actions that merely fetch may have run before the customer left. Any other dispatch, commit
    // or change of page counts as a change.
    const changes = dispatch.mock.calls.filter(([type]) => !type.startsWith('FETCH'))
    expect([changes, commit.mock.calls, push.mock.calls]).toEqual([[], [], []])
  },
)

it('goes on without a filter for the menu, and without news of its times, that take too long', async () => {
  const { step, dispatch } = await openStep(
    ['TAKE_OUT'],
    { featureToggles: { productTagsFilter: true } },
    {
      // Neither promise ever settles, so the step reaches the menu only if it stops waiting for
      // both by itself.
      FETCH_PRODUCT_TAGS: () => new Promise(() => {}),
      FETCH_AND_CACHE_PICKUP_RULES: () => new Promise(() => {}),
    },
  )
  vi.useFakeTimers()
  onTestFinished(() => void vi.useRealTimers())
  void step.goToCategories()
  // The async variant also lets promise callbacks run between the timers, which the chain of
  // awaits needs. Both waits together have to end within these 4000 ms.
  await vi.advanceTimersByTimeAsync(4000)
  expect(dispatch).toHaveBeenCalledWith('FETCH_PRODUCT_TAGS')
  expect(push).toHaveBeenCalledWith('/category/1')
})

it('goes on once, however often the customer presses, and tells of a failure', async () => {
  const { step, commit, dispatch } = await openStep(['DELIVERY'], {
    featureToggles: { useNewProductCatalog: true },
  })
  // Two answers are queued, first a failure and then a catalog. If the second press sent a request
  // of its own, it would receive the catalog and change the page, so the missing `push` shows that
  // only one press counted.
  fetchCatalog.mockRejectedValueOnce(new Error('offline')).mockResolvedValueOnce(catalog)
  await Promise.all([step.goToCategories(), step.goToCategories()])
  expect(push).not.toHaveBeenCalled()
  expect(commit.mock.calls).toEqual([['SET_GLOBAL_INFO_DIALOG', 'common.errorWithTryAgainLater']])
  // After the failure the step must be free again. This press takes the queued catalog and goes on
  // to the address, since delivery needs one.
  await step.goToCategories()
  expect(fetchCatalog).toHaveBeenLastCalledWith(null, true, false, undefined, 'DELIVERY')
  expect(dispatch).toHaveBeenCalledWith('refreshProductCatalog', { catalog, invalidateCache: true })
  expect(push.mock.calls).toEqual([['/address-selection']])
})
