/*
 * Runs `useTillNumber` in an empty component, with fake timers and a server whose replies each
 * test prepares. The tests move the time forward, count the requests for the number, and compare
 * what reaches the listeners with what the store keeps.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { followedOrder, forgetVisits, openTestStore, refuse } from '../../../tests/testStore'

beforeEach(forgetVisits)
afterEach(() => void vi.useRealTimers())

async function follow(till: unknown) {
  const { store, calls } = await openTestStore({ server: { 'get /foreignOrderNumber': till } })
  store.commit('RECORD_SENT_ORDER', followedOrder('CO7'))
  const { useTillNumber } = await import('./useTillNumber')
  // Must come before the mounting, which already sets the timer for the first question.
  vi.useFakeTimers()
  const onAnswer = vi.fn()
  const onRefusal = vi.fn()
  const screen = mount({ setup: () => void useTillNumber({ onAnswer, onRefusal }), render: () => null })
  const asked = () => calls().filter((call) => call.endsWith('/foreignOrderNumber')).length
  return { store, screen, onAnswer, onRefusal, asked }
}

it('asks until the till has a number, through refusals and lost connections', async () => {
  // One reply for each question. Only the first failure has a message, so only that one is
  // reported. The empty text means that there is no number yet, and '12' ends the questions, so
  // the rest of the minute brings no sixth. The replies are functions because a promise that is
  // rejected before anyone waits for it would count as an unhandled error.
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
  // The first question never gets an answer. It is asked after 5 seconds, so at 6 seconds it is
  // the only one. The second comes when the wait for an answer and the pause are over, or at once
  // with the `online` event.
  const answers = [new Promise(() => {}), '12']
  const { store, asked } = await follow(() => answers.shift())
  await vi.advanceTimersByTimeAsync(6000)
  expect(asked()).toBe(1)
  await wait()
  await vi.advanceTimersByTimeAsync(100)
  expect(store.getters.foreignOrderNumber).toBe('12')
})

it('keeps a late number from the next order, and asks no more once the screen is left', async () => {
  // Replaced by the function that answers the open question, so that the test can reply after the
  // order has changed.
  let answer = (_number: string) => {}
  const { store, screen, asked } = await follow(() => new Promise((resolve) => (answer = resolve)))
  await vi.advanceTimersByTimeAsync(5000)
  store.commit('RECORD_SENT_ORDER', followedOrder('CO8'))
  // From here on CO8 is followed, while the question about CO7 is still open.
  store.commit('CLOSE_ORDER', 'CO7')
  answer('12')
  await vi.advanceTimersByTimeAsync(100)
  expect(store.getters.foreignOrderNumber).toBeNull()
  // The late answer has already scheduled the next question. Leaving the screen must clear that
  // timer, or the count would rise above 1.
  screen.unmount()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(asked()).toBe(1)
})
