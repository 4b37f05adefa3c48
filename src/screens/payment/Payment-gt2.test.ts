/*
 * Plays the return from a payment provider against a fake server, and checks what the customer
 * sees when saving the payment fails, stays silent or is answered late. Each test scripts the
 * server through save and calls comeBack, which opens the store, mounts the page at the return
 * address and hands back probes. These read the address, the error and the number of save
 * requests, so the tests needn't know the page's inner state.
 */
import { mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { createVuetify } from 'vuetify'
import { forgetVisits, openTestStore, refuse } from '../../../tests/testStore'

beforeEach(forgetVisits)
afterEach(() => vi.useRealTimers())

const way = '/payment/accept?paymentid=pay&orderId=ours'
/**
 * Its extId equals the orderId in the return address, which ties the saved order to the payment.
 */
const order = { id: 'try', extId: 'ours', orderNumber: 'CO7', status: 'toPay', since: Date.now(), dishes: [] }

interface Visit {
  tenantId?: number
  sentOrders?: object[]
  save: () => unknown
}

async function comeBack({ tenantId, sentOrders = [order], save }: Visit) {
  const { requests } = await openTestStore({
    tenantId,
    saved: { cart: { persistedData: { sentOrders } } },
    server: { 'post /payments/save': save },
  })
  // Imported only after the test store has been opened, so that the page's modules load with that
  // store in place.
  const { default: Payment } = await import('./Payment-gt2.vue')
  const page = (path: string, name?: string) => ({ path, name, component: { template: '<i />' } })
  // Only the page that this tenant's customers are expected to reach gets a route.
  const ownPage = tenantId === 2 ? page('/checkout/step/:step') : page('/pending-order', 'pendingOrder')
  const routes = [page('/'), page('/checkout'), ownPage]
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [...routes, { path: '/payment/:action', name: 'payment', component: Payment }],
  })
  await router.push(way)
  const view = mount(Payment, { global: { plugins: [createVuetify(), router] } })
  return {
    // The route changes before the page is unmounted, as when a customer walks away.
    leave: () => router.push('/').then(() => view.unmount()),
    path: () => router.currentRoute.value.fullPath,
    hasFailed: () => view.find('[role=alert]').exists(),
    retry: () => view.getComponent({ name: 'FailedState' }).vm.$emit('retry'),
    tries: () => requests.filter(({ call }) => call === 'post /payments/save').length,
  }
}

it('keeps the address of a payment that nobody has confirmed, and tries again when asked to', async () => {
  // The first try is refused and the second gets a number. No order is saved on the device in this
  // test.
  const answers = [refuse(500), { orderNumber: 'CO99' }]
  const { path, hasFailed, retry, tries } = await comeBack({ sentOrders: [], save: () => answers.shift() })
  await vi.waitFor(() => expect(hasFailed()).toBe(true))
  // The payment's data must survive the failure, or a retry would have nothing to send.
  expect(path()).toBe(way)
  retry()
  await vi.waitFor(() => expect(tries()).toBe(2))
  await vi.waitFor(() => expect(hasFailed()).toBe(false))
})

it('offers another try after 20 seconds of silence, and takes an answer that comes after all', async () => {
  // Only the timeouts are faked. Dates and the other timers stay real.
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] })
  let answerFirst = (_answer: object) => {}
  // The second try is never answered, so only the late answer to the first can lead to the order
  // page.
  const answers = [new Promise((resolve) => (answerFirst = resolve)), new Promise(() => {})]
  const { path, hasFailed, retry, tries } = await comeBack({ save: () => answers.shift() })
  await vi.advanceTimersByTimeAsync(19_000)
  expect([tries(), hasFailed()]).toEqual([1, false])
  // 19 seconds and 1.5 more make 20.5, just past the limit.
  await vi.advanceTimersByTimeAsync(1_500)
  expect(hasFailed()).toBe(true)
  retry()
  await vi.advanceTimersByTimeAsync(100)
  expect([tries(), hasFailed()]).toEqual([2, false])
  answerFirst({ orderNumber: 'CO7', totalAmountCents: 10000 })
  await vi.advanceTimersByTimeAsync(100)
  expect(path()).toBe('/pending-order')
})

it('tells the number to a catering customer who has left before the answer came', async () => {
  let answer = (_answer: object) => {}
  const { path, leave, tries } = await comeBack({
    tenantId: 2,
    save: () => new Promise((resolve) => (answer = resolve)),
  })
  // The request must be under way before the customer leaves. Until save has run, answer is a
  // placeholder that does nothing.
  await vi.waitFor(() => expect(tries()).toBe(1))
  await leave()
  answer({ orderNumber: 'CO7', totalAmountCents: 10000 })
  // The page is already unmounted, so the answer itself has to bring the customer to the checkout
  // step.
  await vi.waitFor(() => expect(path()).toMatch('/checkout/step/'))
})
