/*
 * Checks the helpers for waiting: the time limit, the comparison of subjects before and after a
 * wait, and the sharing of questions under way. `askTogether` keeps its questions in the module,
 * so tests that share a key could affect each other.
 */
import { afterEach, expect, it, vi } from 'vitest'
import { askTogether, sameAsNow, within } from './waits'

afterEach(() => vi.useRealTimers())

it('ends a wait after its time, and hands on what came before', async () => {
  vi.useFakeTimers()
  const silent = within(1000, new Promise<string>(() => {}), 'nobody')
  await vi.advanceTimersByTimeAsync(1000)
  expect(await silent).toBe('nobody')

  expect(await within(1000, Promise.resolve('answer'))).toBe('answer')
  await expect(within(1000, Promise.reject(new Error('refused')))).rejects.toThrow('refused')
  // The timer must be cleared after a failure as well as after an answer.
  expect(vi.getTimerCount()).toBe(0)
})

it('knows whether an answer is still for the same shop and customer', () => {
  const now = { shop: 1, customer: 'Emil' }
  const isSame = sameAsNow(
    () => now.shop,
    () => now.customer,
  )
  expect(isSame()).toBe(true)
  now.customer = 'Bo'
  expect(isSame()).toBe(false)
})

it('joins a question that is under way, and asks again once it has ended', async () => {
  const ask = vi.fn().mockRejectedValueOnce(new Error('silence')).mockResolvedValue(['12:00'])
  const together = () => askTogether({ day: '2027-12-24' }, ask)
  const outcomes = await Promise.allSettled([together(), together()])
  expect(outcomes.map(({ status }) => status)).toEqual(['rejected', 'rejected'])
  expect(ask).toHaveBeenCalledOnce()

  expect(await together()).toEqual(['12:00'])
  await askTogether({ day: '2027-12-25' }, ask)
  // The first two callers shared one call, the repeat made the second, and the other day, being
  // another key, the third.
  expect(ask).toHaveBeenCalledTimes(3)
})

it('tells a customer who comes back of a failure that they have missed, once', async () => {
  const ask = vi.fn().mockRejectedValueOnce(new Error('silence')).mockResolvedValue(['12:00'])
  // Nobody sees this caller, so the failure is kept. The next call gets it and removes it, and the
  // third asks anew.
  await expect(askTogether('times', ask, () => false)).rejects.toThrow('silence')
  await expect(askTogether('times', ask)).rejects.toThrow('silence')
  expect(await askTogether('times', ask)).toEqual(['12:00'])
})
