/*
 * Mounts the tracking page and its order ticket against a test store filled with sent orders. The
 * cases cover what differs between tenants 100 and 6, and how the ticket replaces an order's own
 * number once the till has given one.
 */
import { mount, shallowMount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { followedOrder, openTestStore, refuse } from '../../../tests/testStore'

// No router is installed here, so empty objects stand in for the route and the router.
vi.mock('vue-router', () => ({ useRoute: () => ({}), useRouter: () => ({}) }))

it.each([
  [100, true],
  [6, false],
])("shows tenant %i the server's picture of thanks: %s", async (tenantId, isShown) => {
  const mobileImageUrl = 'https://pictures.example/thanks.jpg'
  const { store } = await openTestStore({ tenantId, settings: { thankYouForOrder: { mobileImageUrl } } })
  store.commit('RECORD_SENT_ORDER', followedOrder('1001'))
  const page = shallowMount((await import('./PendingOrderWrapper-gt2.vue')).default)
  // The get call throws without an img, so both tenants must show a picture, and only its source
  // may differ.
  expect(page.get('img').attributes('src') === mobileImageUrl).toBe(isShown)
})

// Three orders are sent, and the last one isn't among the expected numbers. Tenant 100 shows the
// foreign number T8 where there is one and otherwise the full number, while tenant 6 shortens
// CO0001002 to 1002 and ignores T8.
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

it('names each order by the number that its till gives it, because that one is called out', async () => {
  vi.useFakeTimers()
  // The server looks here at each request, so changing an entry later changes its next answer.
  const numbers: Record<string, unknown> = { CO1: 'T1', CO2: refuse(500, { message: 'Busy' }) }
  const { store } = await openTestStore({
    server: {
      'get /foreignOrderNumber': ({ params }: { params: { orderNumber: string } }) =>
        numbers[params.orderNumber],
    },
  })
  store.commit('RECORD_SENT_ORDER', followedOrder('CO1'))
  const ticket = mount((await import('./OrderTicket.vue')).default, { props: { label: '' } })
  // Sent or paid in another tab, while this page is open
  store.commit('RECORD_SENT_ORDER', followedOrder('CO2'))
  store.commit('RECORD_SENT_ORDER', followedOrder('CO3'))
  const shown = () => ticket.findAll('.fact__value').map((value) => value.text())
  await vi.advanceTimersByTimeAsync(100)
  // CO2 keeps its own number while its request is refused, and CO1 already has T1.
  expect(shown()).toEqual(['CO2', 'T1'])
  numbers.CO2 = 'T2'
  // Within these five seconds the ticket must ask again by itself, since nothing else tells it
  // about T2.
  await vi.advanceTimersByTimeAsync(5000)
  expect(shown()).toEqual(['T2', 'T1'])
  vi.useRealTimers()
})
