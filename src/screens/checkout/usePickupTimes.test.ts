/*
 * Checks how the chosen pickup time follows the clock, the hold during payment, another tab,
 * midnight and the change to summer time. A helper mounts usePickupTimes on a fake store and opens
 * it, so a first time is already chosen and stored when a test begins. The tests then move the
 * fake time, either with its timers or without them, and compare the chosen time with the last one
 * that was dispatched.
 */
import { mount } from '@vue/test-utils'
import { defineComponent, nextTick, ref } from 'vue'
import { beforeEach, expect, it, vi } from 'vitest'
import { fakeStore } from '../../../tests/fakeStore'
import { usePickupTimes } from './usePickupTimes'

vi.hoisted(() => (window.TENANT_ID = 100))

const zone = 'Europe/Copenhagen'

function openTimes(extraClosingMargin?: number) {
  const { dispatch, getters } = fakeStore({
    featureToggles: { useCustomClosingTimeOffset: true },
    tenantSettings: { customClosingOffsetTimeMinutes: 10 },
    productCatalog: {},
    cartProducts: [],
    cachedPickupRules: [],
    chosenShop: { id: 's', shopTimeZone: zone },
    tenantSpecificData: {},
    getPickupData: {},
    newOrder: {},
  })
  const isHeld = ref(false)
  let times!: ReturnType<typeof usePickupTimes>
  const screen = mount(
    defineComponent(() => {
      times = usePickupTimes({
        extraClosingMargin,
        isHeld: () => isHeld.value,
        toChoices: (allowed) => allowed.map((time) => ({ text: time, value: time })),
      })
      times.open()
      return () => null
    }),
  )
  // The payload of the last dispatch. After a choice this is the pickup data, because
  // storePickupTime dispatches them last.
  const stored = () => dispatch.mock.lastCall?.[1]
  return { times, isHeld, stored, getters, close: () => screen.unmount() }
}

beforeEach(() => {
  // Fake time must start before the component is mounted, or the clock's interval would run on
  // real timers.
  vi.useFakeTimers({ now: new Date('2030-06-03T12:00:30+02:00') })
  return () => vi.useRealTimers()
})

it('moves the time with the clock, but not while the order waits for its payment', async () => {
  const { times, isHeld, stored, close } = openTimes()
  const first = times.pickupTime.value
  isHeld.value = true
  await vi.advanceTimersByTimeAsync(30 * 60_000)
  expect([times.pickupTime.value, stored()]).toEqual([first, { pickupDate: '2030-06-03', pickupTime: first }])
  expect(times.choices.value[0]?.value).toBe(first)
  // Releasing the hold triggers the watcher, which runs only on the next tick. Times are "HH:mm",
  // so comparing them as text gives their order.
  isHeld.value = false
  await nextTick()
  expect(times.pickupTime.value! > '12:30').toBe(true)
  close()
})

it('sends the next time when the minute turns under the finger, unless the customer chose theirs', () => {
  const { times, close } = openTimes()
  // Moves the date without running the interval, so the clock still shows the old minute until
  // confirmPickupTime looks at it.
  const later = () => vi.setSystemTime(Date.now() + 30 * 60_000)
  later()
  expect([times.confirmPickupTime(), times.pickupTime.value! > '12:30']).toEqual([true, true])
  const own = times.choices.value[1]!.value
  times.choosePickupTime(own)
  later()
  expect([times.confirmPickupTime(), times.replacedTime.value]).toEqual([false, own])
  // The replacement is known from the first attempt, so replacedTime stays the same and the order
  // may go.
  expect(times.confirmPickupTime()).toBe(true)
  close()
})

it('takes the time that was chosen in another tab, and does not write its own over it', async () => {
  const { times, stored, getters, close } = openTimes()
  const other = { pickupDate: '2030-06-03', pickupTime: times.choices.value[3]!.value }
  // The stored pickup data don't wake the watcher themselves. The new basket array does, because
  // the choices are computed from it.
  Object.assign(getters, { getPickupData: other, cartProducts: [] })
  await nextTick()
  expect([times.pickupTime.value, stored()]).toEqual([other.pickupTime, other])
  close()
})

it('takes no time of last night for the next one when the phone wakes up after midnight', () => {
  vi.setSystemTime('2030-06-03T23:10:30+02:00')
  const { times, close } = openTimes()
  times.choosePickupTime('23:45')
  // 23:45 is offered again on the new day, so only the remembered date shows that the choice is
  // from yesterday.
  vi.setSystemTime('2030-06-04T00:05:30+02:00')
  expect(times.confirmPickupTime()).toBe(false)
  expect([times.replacedTime.value, times.pickupTime.value! < '01:00']).toEqual(['23:45', true])
  close()
})

it('offers no time in the hour that the clocks skip', () => {
  vi.setSystemTime('2030-03-31T01:00:30+01:00')
  const { times, close } = openTimes()
  const hours = times.choices.value.map(({ value }) => value.slice(0, 2))
  expect([...new Set(hours)].slice(0, 3)).toEqual(['01', '03', '04'])
  close()
})

// Without a margin the setting of 10 minutes applies. A margin of 15 replaces the setting and
// isn't added to it.
it.each([
  [undefined, '23:50'],
  [15, '23:40'],
])('ends the day by the shop’s own margin, or by the brand’s extra one (%s minutes)', (margin, last) => {
  const { times, close } = openTimes(margin)
  expect(times.choices.value.at(-1)?.value).toBe(last)
  close()
})
