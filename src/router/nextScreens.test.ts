/*
 * Drives a small in-memory router through one navigation and checks what is requested before and
 * after the head start. The next screen and an unrelated one have spies as lazy components, so a
 * call of a spy means that the screen's code was asked for.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { loadHttpClient } from '@/services/http'
import { prefetchNextScreens } from './nextScreens'
import { routeNames } from './routeNames'

vi.mock('@/services/http', () => ({ loadHttpClient: vi.fn(async () => ({})) }))

afterEach(() => {
  vi.clearAllMocks()
  vi.useRealTimers()
})

it.each([
  [false, 1],
  [true, 0],
])('fetches what the next screen needs while this one is read; saving data: %s', async (saveData, times) => {
  vi.useFakeTimers()
  // Has to be configurable, as the second case defines the property again.
  Object.defineProperty(navigator, 'connection', { configurable: true, value: { saveData } })
  const [next, other] = [vi.fn(async () => ({})), vi.fn(async () => ({}))]
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [
      { path: '/', name: routeNames.Home, component: { template: '' } },
      { path: '/shops', name: routeNames.shopSelection, component: next },
      { path: '/payment', name: routeNames.payment, component: other },
    ],
  })
  prefetchNextScreens(router)
  await router.push('/')
  expect(next).not.toHaveBeenCalled()
  // 1000 ms is past `headStartMs` of 700, so the timer has fired unless data is being saved.
  vi.advanceTimersByTime(1000)
  expect(next).toHaveBeenCalledTimes(times)
  expect(loadHttpClient).toHaveBeenCalledTimes(times)
  expect(other).not.toHaveBeenCalled()
})
