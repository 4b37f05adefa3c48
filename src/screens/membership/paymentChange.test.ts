import { beforeEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { fakeStore } from '../../../tests/fakeStore'
import { finishPaymentChange } from './paymentChange'

const service = vi.hoisted(() => ({ updateSubscriptionPlan: vi.fn(async () => ({})) }))
vi.mock('@/services/customer/subscriptions', () => ({ subscriptionService: service }))

beforeEach(() => {
  localStorage.clear()
  service.updateSubscriptionPlan.mockClear()
})

const card = 'authorization=a&paymentid=p'

it.each([
  ['a new card', card, true, 'changed', 1],
  ['another way to pay', `${card}&paymentMethod=nets`, true, 'changed', 1],
  ['one that the provider has settled itself', 'paymentMethod=mobilepay', true, 'changed', 0],
  ['a link that somebody planted', `${card}&paymentMethod=nets`, false, 'nothing', 0],
])('takes up %s', async (_, answer, isExpected, outcome, calls) => {
  fakeStore({ applicationUserIdpToken: 'token' })
  if (isExpected) localStorage.setItem('membershipPaymentChange', String(Date.now()))
  const routes = [{ path: '/switch-payment-method', component: {} }]
  const router = createRouter({ history: createMemoryHistory(), routes })
  await router.push(`/switch-payment-method?from=menu&${answer}`)
  expect(await finishPaymentChange(router)).toBe(outcome)
  expect(service.updateSubscriptionPlan).toHaveBeenCalledTimes(calls)
  expect(router.currentRoute.value.fullPath).toBe('/switch-payment-method?from=menu')
})
