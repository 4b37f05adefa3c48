/*
 * Runs `useDeliveryAddress` inside a small component, with a mocked courier service and a fake
 * store. The results are read from the order of the dispatched action types and from the
 * `onAccepted` callback, for a quote that is accepted, refused, failed or answered too late.
 */
import { mount } from '@vue/test-utils'
import { defineComponent, h } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { deliveryProviderService } from '@/services/repositories'
import { fakeStore } from '../../../../tests/fakeStore'
import { useDeliveryAddress } from './useDeliveryAddress'

vi.mock('@/services/repositories', () => ({ deliveryProviderService: { getDistance: vi.fn() } }))
const quote = vi.mocked(deliveryProviderService.getDistance)

/**
 * The composable registers an unmount hook, so it has to be set up within a mounted component.
 * Mounting is synchronous, which is why `address` is filled by the time it is returned.
 */
function openForm() {
  const { dispatch } = fakeStore({
    globalSelectedShop: { id: 's1' },
    temporaryAddress: { address: 'Torvet 1' },
  })
  const onAccepted = vi.fn()
  let address!: ReturnType<typeof useDeliveryAddress>
  const screen = mount(
    defineComponent(() => {
      address = useDeliveryAddress(onAccepted)
      return () => h('div')
    }),
  )
  return { address, screen, onAccepted, told: () => dispatch.mock.calls.map(([type]) => type) }
}
beforeEach(() => void quote.mockReset())

it('keeps the address that was quoted, with its price', async () => {
  const { address, onAccepted, told } = openForm()
  // The test holds back the answer, so that the second press and the edit of the form both fall
  // into the time of asking.
  let answer!: (value: never) => void
  quote.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)))
  const going = address.goToCategories()
  void address.goToCategories()
  address.form.address = 'Elsewhere 2'
  answer({ valid: true, price: 39 } as never)
  await going
  expect(quote).toHaveBeenCalledTimes(1)
  expect(told()).toEqual([
    'ADD_TEMPORARY_ADDRESS_TO_PERMANENT_ADDRESS',
    'ADD_TEMPORARY_ADDRESS',
    'ADD_ORDER_TAGS_BASED_ON_PICKUP_OPTION',
  ])
  expect(onAccepted).toHaveBeenCalledOnce()
})

// Each answer is a function, so the rejected promise comes into being only when the code asks for
// it and can handle it.
it.each([
  ['is out of reach', () => Promise.resolve({ valid: false, price: 0, startTime: '', times: [] })],
  ['could not be asked about', () => Promise.reject(new Error('offline'))],
])('takes no address that %s', async (_, answer) => {
  const { address, onAccepted, told } = openForm()
  quote.mockImplementationOnce(answer)
  await address.goToCategories()
  expect(told()).toEqual(['ADD_GLOBAL_ERROR'])
  expect(onAccepted).not.toHaveBeenCalled()
  expect([address.form.address, address.isAsking.value]).toEqual(['Torvet 1', false])
})

it('leaves a customer alone who has gone back meanwhile', async () => {
  const { address, screen, onAccepted, told } = openForm()
  quote.mockResolvedValueOnce({ valid: true, price: 39, startTime: '', times: [] })
  const going = address.goToCategories()
  // The unmount comes before the awaited quote can continue, so even a valid price must change
  // nothing in the store.
  screen.unmount()
  await going
  expect(told()).toEqual([])
  expect(onAccepted).not.toHaveBeenCalled()
})
