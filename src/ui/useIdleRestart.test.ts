/*
 * Drives the idle timer with fake time through a small mounted component, because the composable
 * starts in `onMounted` and cleans up in `onBeforeUnmount`. The tests advance the clock, send
 * events to the page and read the returned reactive state.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { useTemplateRef } from 'vue'
import { useIdleRestart, type IdleRestart } from './useIdleRestart'

beforeEach(() => void vi.useFakeTimers())
afterEach(() => void vi.useRealTimers())

/**
 * `<b>` plays the question and `<p>` the rest of the page. Given options come last, so they
 * override the defaults.
 */
function kiosk(options: { startsAtOnce?: boolean } = {}) {
  const onExpire = vi.fn()
  let restart!: IdleRestart
  const wrapper = mount({
    setup() {
      restart = useIdleRestart({
        element: useTemplateRef<HTMLElement>('page'),
        onExpire,
        questionSelector: 'b',
        ...options,
      })
    },
    template: '<div ref="page"><p /><b /></div>',
  })
  return { wrapper, onExpire, restart }
}

it('asks after a minute, counts down, and starts over once', async () => {
  const { onExpire, restart } = kiosk()
  await vi.advanceTimersByTimeAsync(59_900)
  expect(restart.isAsking).toBe(false)
  await vi.advanceTimersByTimeAsync(100)
  expect(restart).toMatchObject({ isAsking: true, secondsLeft: 10 })
  // Half a second is left of the ten, and rounding up shows it as 1.
  await vi.advanceTimersByTimeAsync(9500)
  expect([restart.secondsLeft, onExpire.mock.calls.length]).toEqual([1, 0])
  // Expiry doesn't start a new minute, so even a further minute gives no second call.
  await vi.advanceTimersByTimeAsync(60_000)
  expect([restart.isAsking, onExpire.mock.calls.length]).toEqual([false, 1])
})

it('takes every movement for a customer, and ends with the screen', async () => {
  const { wrapper, onExpire, restart } = kiosk()
  // Five seconds into the countdown, the movement withdraws the question and starts a full minute
  // again.
  await vi.advanceTimersByTimeAsync(65_000)
  await wrapper.find('p').trigger('mousemove')
  expect(restart).toMatchObject({ isAsking: false, secondsLeft: undefined })
  await vi.advanceTimersByTimeAsync(59_000)
  expect(restart.isAsking).toBe(false)
  wrapper.unmount()
  await vi.advanceTimersByTimeAsync(90_000)
  expect(onExpire).not.toHaveBeenCalled()
})

it('waits for the first call where it is told to, and leaves an open question to the answer', async () => {
  const { wrapper, restart } = kiosk({ startsAtOnce: false })
  // Nothing listens yet, because the listeners are added by the first `stay`.
  await wrapper.find('p').trigger('mousemove')
  await vi.advanceTimersByTimeAsync(90_000)
  expect(restart.isAsking).toBe(false)

  restart.stay()
  await vi.advanceTimersByTimeAsync(65_000)
  // A press on the question isn't activity, so the countdown goes on.
  await wrapper.find('b').trigger('pointerdown')
  expect(restart.isAsking).toBe(true)
  restart.stop()
  await vi.advanceTimersByTimeAsync(90_000)
  expect(restart.isAsking).toBe(false)
  // `stop` clears the timers but keeps the listeners, so this movement starts a new minute.
  await wrapper.find('p').trigger('mousemove')
  await vi.advanceTimersByTimeAsync(60_000)
  expect(restart.isAsking).toBe(true)
})
