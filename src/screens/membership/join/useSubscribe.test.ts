import { effectScope } from 'vue'
import { expect, it, vi } from 'vitest'
import { fakeStore } from '../../../../tests/fakeStore'
import { useSubscribe } from './useSubscribe'

vi.hoisted(() => void (window.TENANT_ID = 100))
const push = vi.hoisted(() => vi.fn())
const plans = vi.hoisted(() => vi.fn())
vi.mock('vue-router', () => ({
  useRouter: () => ({ push, currentRoute: { value: { path: '/' } } }),
}))
vi.mock('@/services/customer/subscriptions', () => ({
  subscriptionService: { listSubscriptionPlans: plans },
}))

it.each([
  ['waits for it', false, true, '/accept-subscription-terms'],
  ['has gone on to something else', true, true, undefined],
  ['has an account that could be read', false, false, undefined],
])('leads into a slow plan only who %s', async (_, isLeft, isRead, path) => {
  push.mockReset()
  plans.mockResolvedValue([{ id: 'basic', fullName: 'ZuzovovOROD Basic' }])
  const { dispatch } = fakeStore({ applicationUserLoggedIn: true, personData: { dateOfBirth: '1990-05-03' } })
  dispatch.mockResolvedValue(isRead)
  const scope = effectScope()
  const { submit } = scope.run(() => useSubscribe(() => 'ZuzovovOROD Basic'))!
  const submitted = submit()
  if (isLeft) scope.stop()
  await submitted
  expect(push.mock.calls[0]?.[0]).toBe(path)
})
