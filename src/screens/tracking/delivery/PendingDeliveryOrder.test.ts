/*
 * Checks that the delivery page asks for the status again when an earlier request never settles.
 */
import { shallowMount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { followedOrder, forgetVisits, openTestStore } from '../../../../tests/testStore'

vi.mock('vue-router', () => ({ useRoute: () => ({}), useRouter: () => ({}) }))

beforeEach(forgetVisits)
afterEach(() => void vi.useRealTimers())

it('goes on asking how far the food is when a question stays without an answer', async () => {
  // Each request takes the next entry: the first never resolves, and the second reports a status.
  const answers = [new Promise(() => {}), { status: 'deliveringFood' }]
  const { store } = await openTestStore({
    server: { 'get /delivery-provider/CO7': () => answers.shift() },
  })
  store.commit('RECORD_SENT_ORDER', followedOrder('CO7', { foreignOrderNumber: '12' }))
  const { default: PendingDeliveryOrder } = await import('./PendingDeliveryOrder.vue')
  // Timers are faked before mounting, so that those the page starts obey the test's clock.
  vi.useFakeTimers()
  // Stubbed children normally drop their slots. Rendering the default slot lets the test find the
  // step inside them.
  const page = shallowMount(PendingDeliveryOrder, {
    props: { feedbackFunction: () => {} },
    global: { renderStubDefaultSlot: true },
  })
  await vi.advanceTimersByTimeAsync(20_000)
  expect(page.find('[aria-current=step]').exists()).toBe(true)
})
