/*
 * Checks where a press on a plan leads. Each row sets an age, whether the customer leaves
 * meanwhile and whether the account can be read, and ends with the expected path, or undefined for
 * no navigation.
 */
import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { fakeStore } from '../../../../tests/fakeStore'
import { useSubscribe } from './useSubscribe'

// Runs before the imports, so the id is set when the imported modules load.
vi.hoisted(() => void (window.TENANT_ID = 100))
const push = vi.hoisted(() => vi.fn())
const plans = vi.hoisted(() => vi.fn())
vi.mock('vue-router', () => ({
  useRouter: () => ({ push, currentRoute: { value: { path: '/' } } }),
}))
vi.mock('@/services/customer/subscriptions', () => ({
  subscriptionService: { listSubscriptionPlans: plans },
}))

/**
 * A row's age is reached on 3 May this year: 19 means 18 or 19 today, and 17 means 16 or 17. The
 * results therefore hold on any day.
 */
const thisYear = new Date().getFullYear()

it.each([
  ['who waits for it', 19, false, true, '/accept-subscription-terms'],
  ['nobody under 18', 17, false, true, undefined],
  ['nobody who has gone on to something else', 19, true, true, undefined],
  ['nobody whose account could not be read', 19, false, false, undefined],
])('leads into a slow plan %s', async (_, age, isLeft, isRead, path) => {
  push.mockReset()
  plans.mockResolvedValue([{ id: 'basic', fullName: 'ZuzovovOROD Basic' }])
  const { dispatch } = fakeStore({
    applicationUserLoggedIn: true,
    personData: { dateOfBirth: `${thisYear - age}-05-03` },
  })
  dispatch.mockResolvedValue(isRead)
  const scope = effectScope()
  const { submit } = scope.run(() => useSubscribe(() => 'ZuzovovOROD Basic'))!
  const submitted = submit()
  // Stops the scope while `submit` is still waiting for the plans.
  if (isLeft) scope.stop()
  await submitted
  expect(push.mock.calls[0]?.[0]).toBe(path)
})
