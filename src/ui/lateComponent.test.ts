/*
 * Checks both ends of the retry rule: a load that failed offline is repeated later, and a load
 * that keeps failing ends in an error.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { lateComponent } from './lateComponent'

const dialog = { template: '<p>Vilkår</p>' }
afterEach(() => {
  vi.useRealTimers()
  vi.unstubAllGlobals()
})

it('shows what was asked for without a connection as soon as there is one', async () => {
  vi.useFakeTimers()
  const server = vi.fn().mockRejectedValueOnce(new TypeError('offline')).mockResolvedValue({ ok: true })
  vi.stubGlobal('fetch', server)
  const load = vi.fn().mockRejectedValueOnce(new TypeError('offline')).mockResolvedValue(dialog)
  const wrapper = mount({ components: { Late: lateComponent(load) }, template: '<div><Late /></div>' })
  await flushPromises()
  // There has been no second try yet, and the place is empty because no `waiting` component was
  // given.
  expect([load.mock.calls.length, wrapper.text()]).toEqual([1, ''])
  await vi.advanceTimersByTimeAsync(5000)
  await flushPromises()
  expect(wrapper.text()).toBe('Vilkår')
})

it('gives up a file that the server no longer has', async () => {
  vi.stubGlobal('fetch', vi.fn().mockResolvedValue({ ok: true }))
  const load = vi.fn().mockRejectedValue(new TypeError('gone'))
  const errorHandler = vi.fn()
  mount(lateComponent(load), { global: { config: { errorHandler } } })
  await vi.waitFor(() => expect(errorHandler).toHaveBeenCalledOnce())
  // The loader runs four times: the first three failures are retried, and the fourth exceeds
  // `triesWithConnection`.
  expect(load.mock.calls.length).toBeLessThan(6)
})
