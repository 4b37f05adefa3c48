/*
 * Checks that reloading the shop shortens the list of times. The saved shop closes at 22:00, while
 * the server answers with 15:00. The reload commits the new hours to a real store, and the choices
 * are computed again from them, once through the pickup rules and once through the opening hours.
 */
import { expect, it, vi } from 'vitest'
import { flushPromises, mount } from '@vue/test-utils'
import { defineComponent } from 'vue'
import { forgetVisits, openTestStore } from '../../../tests/testStore'

const id = 'a-b-c-d-1'
const shopTimeZone = 'Europe/Copenhagen'
/**
 * The reload commits nothing for a shop without shopWorkingHours, so the answer needs them besides
 * the plain opening and closing times.
 */
const openUntil = (close: string) => ({
  id,
  shopTimeZone,
  shopWorkingHours: [
    { type: 'store', date: '2030-06-03', open: '2030-06-03T09:00:00', close: `2030-06-03T${close}:00` },
  ],
  openingTime: '09:00',
  closingTime: close,
})

it.each([
  ['the pickup rules', {}],
  ['the opening hours', { useShopOpeningHours: { value: true } }],
])('offers no times after a shop’s early closing, where %s decide', async (_name, toggles) => {
  forgetVisits()
  // Only the date is faked, so timers that the store or flushPromises may need still run.
  vi.useFakeTimers({ now: new Date('2030-06-03T12:00:00+02:00'), toFake: ['Date'] })
  const { store } = await openTestStore({
    saved: { shop: { persistedData: { globalSelectedShop: openUntil('22:00') } } },
    server: { [`get /shops/${id}`]: openUntil('15:00'), 'get /feature-toggles': toggles },
  })
  store.commit('ADD_TO_CART', {
    productSelection: {
      productSelectionId: 'a',
      productId: 'burger',
      quantity: 1,
      groups: [],
      configurations: [],
    },
  })
  const { useDeliveryTimes } = await import('./useDeliveryTimes')
  let times!: ReturnType<typeof useDeliveryTimes>
  const setup = () => {
    times = useDeliveryTimes({ asapKey: '', closedKey: '', mayUseOpeningHours: true })
    return () => null
  }
  const screen = mount(defineComponent({ setup }))
  times.open()
  const last = () => times.choices.value.at(-1)?.value ?? ''
  expect(last() > '21:00').toBe(true)
  await times.reloadShop()
  await flushPromises()
  // The lower limit matters because an empty list gives '', which would also pass as "not after
  // 15:00".
  expect([last() > '14:00', last() <= '15:00']).toEqual([true, true])
  screen.unmount()
  vi.useRealTimers()
})
