import { afterEach, expect, it, vi } from 'vitest'
import { sameAsNow, within } from './waits'

afterEach(() => vi.useRealTimers())

it('ends a wait after its time, and hands on what came before', async () => {
  vi.useFakeTimers()
  const silent = within(1000, new Promise<string>(() => {}), 'nobody')
  await vi.advanceTimersByTimeAsync(1000)
  expect(await silent).toBe('nobody')

  expect(await within(1000, Promise.resolve('answer'))).toBe('answer')
  await expect(within(1000, Promise.reject(new Error('refused')))).rejects.toThrow('refused')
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
