/*
 * Checks which steps `fetchStepsAhead` loads as the basket and the current step change, and how
 * `stepScreen` shows a component before and after it has loaded. The first test moves a fake clock
 * past the delay; the second one works with real timers.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { h, nextTick } from 'vue'
import { fakeStore } from '../../tests/fakeStore'
import { fetchScreen, stepScreen } from './stepScreen'
import { fetchStepsAhead } from './stepsAhead'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

it('fetches the basket and the next step once there is something to order, and goes on with the customer', async () => {
  const fetched: string[] = []
  const screen = (name: string) =>
    stepScreen(async () => {
      // Noted before the failure, so that every attempt is counted. The error also shows that
      // `fetchScreen` swallows a failed load.
      fetched.push(name)
      throw new Error('The network is gone, and nobody has to know yet')
    })
  const names = ['stepCheckoutInit', 'stepUserDataWrapper', 'stepPickupData'] as const
  const { getters } = fakeStore({
    selections: [],
    checkoutSteps: names.map((name) => ({ name })),
    getCurrentStep: 0,
  })
  const screens = Object.fromEntries(names.map((name) => [name, screen(name)]))
  const frame = mount({ setup: () => fetchStepsAhead(screens), template: '<p />' })
  // The tick lets the watcher start its timer, and the second that follows lets it fire.
  // `splice(0)` empties the list, so each look returns only what was fetched since the last one.
  const look = async () => {
    await nextTick()
    vi.advanceTimersByTime(1000)
    return fetched.splice(0)
  }

  expect(await look()).toEqual([])
  getters.selections = [{}]
  expect(await look()).toEqual(['stepCheckoutInit', 'stepUserDataWrapper'])
  getters.getCurrentStep = 1
  expect(await look()).toEqual(['stepUserDataWrapper', 'stepPickupData'])
  getters.getCurrentStep = 2
  await nextTick()
  // The timer for the last step is already running here, so the empty list afterwards shows that
  // unmounting has cleared it.
  frame.unmount()
  expect(await look()).toEqual([])
})

it('shows a fetched step at once, and hands it what it was given', async () => {
  vi.useRealTimers()
  const Basket = { props: ['word'], template: '<b>{{ word }}</b>' }
  const screen = stepScreen(async () => ({ default: Basket }))
  const open = () => mount({ render: () => h('div', h(screen, { word: 'Basket' })) })
  const early = open()
  expect(early.text()).toBe('')
  await vi.waitFor(() => expect(early.text()).toBe('Basket'))
  fetchScreen(screen)
  await flushPromises()
  // Read without waiting: the second mount finds the component loaded and renders it directly.
  expect(open().text()).toBe('Basket')
})
