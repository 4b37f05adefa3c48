/*
 * Checks how a line in the basket turns a new quantity into store actions and statistics. Each
 * test builds a line of two burgers at 60, changes the quantity, and looks at what was dispatched
 * and which values were reported. The store is a plain object with a mocked `dispatch`, so the
 * basket itself does not change between steps.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { beforeEach, expect, it, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import appconfig from '@/config/appconfig'
import type { OrderLineG5, Product, ProductSelection } from '@/domains2/orders/types'
import { setStoreInstance } from '@/store/storeInstance'
import type { AppStore } from '@/store/types'
import { useBasketLine } from './useBasketLine'

vi.hoisted(() => (window.TENANT_ID = 100))

const selection = (choices: object = {}): ProductSelection => ({
  productSelectionId: 'line',
  productId: 'burger',
  quantity: 2,
  groups: [],
  configurations: [],
  ...choices,
})
/**
 * A chosen dip makes this dish a configured one, for which raising the quantity takes another path
 * than lowering it.
 */
const configured = selection({ groups: [{ groupId: 'dips', selectedProducts: ['aioli'] }] })
const orderLine = {
  type: 'Product',
  productId: 'burger',
  productSelectionId: 'line',
  quantity: 2,
  subLines: [],
}

const dispatch = vi.fn()
const getters = {
  featureToggles: {} as Record<string, unknown>,
  cartProducts: [] as ProductSelection[],
  tenantSettings: {},
}
/**
 * Reduces the data layer to pairs of event name and value, and ignores entries that carry no
 * event.
 */
const events = () =>
  appconfig.googleTagManagerDataLayer
    .filter((entry) => entry.event)
    .map(({ event, ecommerce }) => [event, (ecommerce as { value: number }).value])

/**
 * The function is called within the setup of a mounted component, as it would be on a screen.
 * Mounting runs the setup at once, so `line` is assigned before it is returned.
 */
function lineOf(productSelection: ProductSelection) {
  getters.cartProducts = [productSelection]
  let line!: ReturnType<typeof useBasketLine>
  const Host = defineComponent(() => {
    line = useBasketLine(() => ({
      receiptLine: { totalPriceAccum: 124, description: [{ text: 'Pant', textRaw: 'Pant', price: 2 }] },
      orderLine: orderLine as unknown as OrderLineG5,
      productSelection,
      product: { id: 'burger', name: 'Burger', price: 60 } as Product,
    }))
    return () => h('div')
  })
  mount(Host)
  return line
}

beforeEach(() => {
  dispatch.mockReset()
  // Empties the existing array instead of replacing it, so code that holds a reference to it sees
  // the same list.
  appconfig.googleTagManagerDataLayer.length = 0
  getters.featureToggles = {}
  setStoreInstance({ getters, dispatch } as unknown as AppStore)
})

it('lowers the quantity of a configured dish, and raises it by a twin', async () => {
  const line = lineOf(configured)
  await line.changeQuantity(1)
  expect(dispatch).toHaveBeenCalledExactlyOnceWith('UPDATE_CART_QUANTITY_BY_ID', {
    productSelectionId: 'line',
    quantity: 1,
  })
  // The line still has 2 units here, so 3 means one more. It arrives as a new item of quantity 1
  // with the same choices.
  await line.changeQuantity(3, true)
  expect(dispatch).toHaveBeenLastCalledWith(
    'ADD_PRODUCT_SELECTION_TO_CART',
    expect.objectContaining({ quantity: 1, groups: configured.groups, forceNewInCart: true }),
  )
  // One unit went and one came, so both events report 60 and not the 124 of the receipt line.
  expect(events()).toEqual([
    ['remove_from_cart', 60],
    ['add_to_cart', 60],
  ])
})

it('asks before the last unit leaves, where the tenant wants that', async () => {
  getters.featureToggles.enableProtectOrderingFlow = true
  const line = lineOf(selection())
  await line.changeQuantity('none')
  expect(line.confirmation).toMatchObject({ dialogOpened: true, removeItemFromQuantity: true })
  // Opening the question must leave the basket alone until `confirm` is called.
  expect(dispatch).not.toHaveBeenCalled()

  await line.confirm()
  expect(dispatch).toHaveBeenCalledExactlyOnceWith('REMOVE_FROM_CART_BY_PRODUCT_SELECTION_ID', 'line')
  // The whole line goes, so the value is 2 times 60.
  expect(events()).toEqual([['remove_from_cart', 120]])
})

it('removes at once elsewhere', async () => {
  // Without the toggle there is no question, and the removal is dispatched without a call to
  // `confirm`.
  await lineOf(selection()).changeQuantity(0)
  await flushPromises()
  expect(dispatch).toHaveBeenCalledOnce()
})
