import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore, refuse } from '../../../tests/testStore'

const push = vi.fn()
vi.mock('vue-router', async (original) => ({ ...(await original<object>()), useRouter: () => ({ push }) }))

beforeEach(() => {
  forgetVisits()
  push.mockClear()
})
afterEach(() => void vi.useRealTimers())

const hour = 3_600_000

async function follow(till: unknown, ageMs = 0) {
  const { store, calls } = await openTestStore({
    saved: {
      mainBM100: {
        persistedData: {
          pendingOrder: { orderNumber: 'CO7' },
          lastOrderCreatedTime: new Date(Date.now() - ageMs).toISOString(),
        },
      },
    },
    server: { 'get /foreignOrderNumber': till },
  })
  const { useTillNumber } = await import('./useTillNumber')
  vi.useFakeTimers()
  const onAnswer = vi.fn()
  const onRefusal = vi.fn()
  const screen = mount({ setup: () => void useTillNumber({ onAnswer, onRefusal }), render: () => null })
  const asked = () => calls().filter((call) => call.endsWith('/foreignOrderNumber')).length
  return { store, screen, onAnswer, onRefusal, asked }
}

it('asks until the till has a number, through refusals and lost connections', async () => {
  const answers = [
    () => refuse(500, { message: 'Busy' }),
    () => Promise.reject(new Error('No connection')),
    () => refuse(502, '<html>'),
    () => '',
    () => '12',
  ]
  const { store, onAnswer, onRefusal, asked } = await follow(() => answers.shift()?.())
  await vi.advanceTimersByTimeAsync(60_000)
  expect(asked()).toBe(5)
  expect(onRefusal.mock.calls.map(([{ message }]) => message)).toEqual(['Busy'])
  expect(onAnswer.mock.calls.map(([{ number }]) => number)).toEqual(['', '12'])
  expect(store.getters.foreignOrderNumber).toBe('12')
})

it.each([
  ['after a while', () => vi.advanceTimersByTimeAsync(20_000)],
  ['when the phone is online again', () => window.dispatchEvent(new Event('online'))],
])('asks anew, %s, when a question stays without an answer', async (_, wait) => {
  const answers = [new Promise(() => {}), '12']
  const { store, asked } = await follow(() => answers.shift())
  await vi.advanceTimersByTimeAsync(6000)
  expect(asked()).toBe(1)
  await wait()
  await vi.advanceTimersByTimeAsync(100)
  expect(store.getters.foreignOrderNumber).toBe('12')
})

it('keeps a late number from the next order, and asks no more once the screen is left', async () => {
  let answer = (_number: string) => {}
  const { store, screen, asked } = await follow(() => new Promise((resolve) => (answer = resolve)))
  await vi.advanceTimersByTimeAsync(5000)
  store.commit('SET_PENDING_ORDER', { orderNumber: 'CO8' })
  answer('12')
  await vi.advanceTimersByTimeAsync(100)
  expect(store.getters.foreignOrderNumber).toBeNull()
  screen.unmount()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(asked()).toBe(1)
})

it.each([
  [23, 'CO7'],
  [25, undefined],
])('%s hours later, the order being followed is %s', async (hours, orderNumber) => {
  const { store } = await follow('', hours * hour)
  await vi.advanceTimersByTimeAsync(1000)
  expect(store.getters.pendingOrder?.orderNumber).toBe(orderNumber)
  expect(push.mock.calls).toEqual(orderNumber ? [] : [['/']])
})
