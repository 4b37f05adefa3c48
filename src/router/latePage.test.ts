/*
 * Runs a real router on fake timers and checks when `isNextPageLate` changes, with one page that
 * opens at once and two that the test holds back.
 */
import { createMemoryHistory, createRouter } from 'vue-router'
import { afterEach, expect, it, vi } from 'vitest'
import { isNextPageLate } from './latePage'
import { watchNextPage } from './whereabouts'

afterEach(() => vi.useRealTimers())

it('tells of a slow page until it is there, and of no quick one', async () => {
  vi.useFakeTimers()
  // Filled when the router calls a page's loader; calling the entry delivers that page.
  const waiting: Record<string, () => void> = {}
  const slow = (path: string) => ({
    path,
    component: () => new Promise<object>((resolve) => (waiting[path] = () => resolve({}))),
  })
  const routes = [{ path: '/', component: {} }, { path: '/quick', component: {} }, slow('/a'), slow('/b')]
  const router = createRouter({ history: createMemoryHistory(), routes })
  watchNextPage(router)
  const isLateAfter = async (ms: number) => {
    await vi.advanceTimersByTimeAsync(ms)
    return isNextPageLate.value
  }

  await router.push('/quick')
  expect(await isLateAfter(1000)).toBe(false)
  void router.push('/a')
  expect(await isLateAfter(100)).toBe(false)
  // 1100 ms in all, past the limit of 600.
  expect(await isLateAfter(1000)).toBe(true)
  // The customer chooses another page. That the first one is given up doesn't end the wait.
  void router.push('/b')
  // Moves no time, but lets the change to `/b` begin before `/a` arrives.
  await vi.advanceTimersByTimeAsync(0)
  waiting['/a']!()
  expect(await isLateAfter(1000)).toBe(true)
  waiting['/b']!()
  expect(await isLateAfter(10)).toBe(false)
})
