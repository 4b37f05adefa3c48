/*
 * Checks when the device-limit dialog opens after a login and how its device lines read. The first
 * test replaces the store by a stub whose `dispatch` gives the sessions and the limit, and counts
 * commits. The second runs the real formatter while logging fails.
 */
import { expect, it, vi } from 'vitest'
import type { ActiveSessions } from '@/services/contracts'
import type { AppStore } from '@/store/types'
import { activeDevices, afterSuccessfulLoginHelper } from './deviceLimit'
import { apiClient } from './http'

const sessions = (count: number): ActiveSessions =>
  Object.fromEntries(Array.from({ length: count }, (_, index) => [`s${index}`, { device: 'unknown' }]))

it.each([
  ['one free device', 3, sessions(2), true],
  ['two free devices', 3, sessions(1), false],
  ['more devices than allowed', 3, sessions(4), true],
  ['no sessions known', 3, undefined, false],
  ['no limit set', undefined, sessions(2), false],
])('with %s the dialog opens: %s of %s', async (_name, maximumDevices, activeSessions, opens) => {
  const commit = vi.fn()
  const store = { commit, dispatch: async () => ({ activeSessions, maximumDevices }) } as unknown as AppStore
  await afterSuccessfulLoginHelper({ fraudProtection: false }, store)
  // The same stub with the toggle off comes first, so a commit counted below can only stem from
  // the second call.
  expect(commit).not.toHaveBeenCalled()
  await afterSuccessfulLoginHelper({ fraudProtection: true }, store)
  expect(commit).toHaveBeenCalledTimes(opens ? 1 : 0)
})

it('lists the devices, and reports a session without one', () => {
  const post = vi.spyOn(apiClient, 'post').mockRejectedValue(new Error('offline'))
  const unknown = { model: 'unknown', browser: 'unknown', platform: 'unknown', version: 'unknown' }
  const devices = {
    phone: { device: { ...unknown, model: 'M', platform: 'P', version: '17' } },
    desktop: { device: { ...unknown, browser: 'B', platform: 'P' } },
    silent: { device: unknown },
    unknown: { device: 'unknown' },
    missing: {},
  } satisfies ActiveSessions
  const lines = activeDevices.getArray(devices, activeDevices.formatForFraudProtectionDialog, () => 'Unknown')
  expect(lines).toEqual(['M, P 17', ' B, P', ',', 'Unknown', 'Unknown'])
  // Only `missing` is reported: the text 'unknown' counts as a device, and `silent` has one whose
  // properties are all unknown, which leaves the bare comma.
  expect(post).toHaveBeenCalledOnce()
})
