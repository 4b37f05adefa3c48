import { mount, shallowMount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { followedOrder, openTestStore } from '../../../tests/testStore'

vi.mock('vue-router', () => ({ useRoute: () => ({}), useRouter: () => ({}) }))

it.each([
  [100, true],
  [6, false],
])("shows tenant %i the server's picture of thanks: %s", async (tenantId, isShown) => {
  const mobileImageUrl = 'https://pictures.example/thanks.jpg'
  const { store } = await openTestStore({ tenantId, settings: { thankYouForOrder: { mobileImageUrl } } })
  store.commit('RECORD_SENT_ORDER', followedOrder('1001'))
  const page = shallowMount((await import('./PendingOrderWrapper-gt2.vue')).default)
  expect(page.get('img').attributes('src') === mobileImageUrl).toBe(isShown)
})

it.each([
  [100, 'T8', 'CO0001003'],
  [6, '1002', '1003'],
])(
  'names the other orders of tenant %i by what their customer needs at the counter',
  async (tenantId, ...numbers) => {
    const { store } = await openTestStore({ tenantId })
    const at = (pickupTime: string) => ({ record: { pickupDate: '2099-06-03', pickupTime } })
    store.commit('RECORD_SENT_ORDER', followedOrder('CO0001003'))
    store.commit(
      'RECORD_SENT_ORDER',
      followedOrder('CO0001002', { ...at('21:40'), foreignOrderNumber: 'T8' }),
    )
    store.commit('RECORD_SENT_ORDER', followedOrder('CO0001001', at('12:15')))
    const ticket = mount((await import('./OrderTicket.vue')).default, {
      props: { label: '', number: '1001' },
    })
    expect(ticket.findAll('.fact__value').map((value) => value.text())).toEqual(numbers)
    expect(ticket.text()).toContain('03-06-2099 kl. 21:40')
  },
)
