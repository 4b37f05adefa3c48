/*
 * Runs useDeliveryTimes in an empty component with a fake store, a mocked courier service and fake
 * time. A quote of two times is loaded first, then fifty minutes pass in two steps. The
 * composable's own interval notices this, drops passed times and sends the second request.
 */
import { mount } from '@vue/test-utils'
import { defineComponent } from 'vue'
import { expect, it, vi } from 'vitest'
import { fakeStore } from '../../../tests/fakeStore'
import { useDeliveryTimes } from './useDeliveryTimes'

vi.hoisted(() => (window.TENANT_ID = 100))

/**
 * Vitest moves vi.mock above the imports, so its factory can only use a function that is hoisted
 * as well.
 */
const ask = vi.hoisted(() => vi.fn())
vi.mock('@/services/repositories', () => ({ deliveryProviderService: { getDistance: ask } }))

it('asks the couriers again when the times that they named are over', async () => {
  vi.useFakeTimers({ now: new Date('2030-06-03T12:02:00+02:00') })
  const quote = (...times: string[]) => ({
    valid: true,
    price: 39,
    startTime: '10:00',
    times: times.map((pickup) => ({ pickup, delivery: `${pickup} + 15` })),
  })
  ask.mockResolvedValue(quote('12:20', '12:35'))
  fakeStore({
    productCatalog: {},
    cartProducts: [],
    cachedPickupRules: [],
    chosenShop: { id: 's', shopTimeZone: 'Europe/Copenhagen' },
    tenantSpecificData: { deliveryChoice: 3 },
    deliveryDetails: { address: 'Torvet 1', price: 39 },
    getPickupData: {},
    newOrder: {},
    totalPrice: 100,
  })
  let delivery!: ReturnType<typeof useDeliveryTimes>
  const screen = mount(
    defineComponent(() => ((delivery = useDeliveryTimes({ asapKey: '', closedKey: '' })), () => null)),
  )
  await delivery.askForDeliveryTimes()
  delivery.open()
  const offered = () => delivery.choices.value.map(({ value }) => value)
  expect(offered()).toEqual(['12:20', '12:35'])

  ask.mockResolvedValue(quote('13:20'))
  // At 12:22 one quoted time is left, so nothing is requested. At 12:52 both are over, and the
  // watcher asks again.
  await vi.advanceTimersByTimeAsync(20 * 60_000)
  expect(offered()).toEqual(['12:35'])
  await vi.advanceTimersByTimeAsync(30 * 60_000)
  expect([offered(), ask.mock.calls.length]).toEqual([['13:20'], 2])
  screen.unmount()
  vi.useRealTimers()
})
