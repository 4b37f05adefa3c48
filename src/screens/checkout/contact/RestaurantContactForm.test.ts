import { enableAutoUnmount, flushPromises, shallowMount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { defineComponent, ref } from 'vue'
import OrderAction from '@/screens/payment/OrderAction.vue'
import { fakeStore } from '../../../../tests/fakeStore'
import { mailchimpNewsletters } from './newsletter'
import RestaurantContactForm from './RestaurantContactForm.vue'

const sendOrder = vi.hoisted(() => {
  window.TENANT_ID = 100
  return vi.fn()
})
vi.mock('vue-router', () => ({ useRouter: () => ({}) }))
// The order must not wait for it.
vi.mock('./newsletter', () => ({ mailchimpNewsletters: vi.fn(() => new Promise(() => undefined)) }))
vi.mock('@/screens/payment/usePaymentStart', () => ({
  usePaymentStart: () => ({ isSending: ref(false), isAtPayment: ref(false), sendOrder }),
}))
enableAutoUnmount(afterEach)

it.each([
  ['button', true],
  ['Enter', true],
  ['button', false],
])('starts the newsletter with the order of the single page, by %s (terms: %s)', async (way, isReady) => {
  vi.clearAllMocks()
  fakeStore({
    featureToggles: { checkoutOnSinglePage: true, newsletter: true },
    getUserData: { name: 'Ida', email: 'ida@sandbox.example', tel: '20304050', emailNewsletter: true },
    cartProducts: [{}],
  })
  const PickupTime = defineComponent({
    setup: () => ({ isReady, whenOpen() {}, confirmPickupTime: () => true }),
    render: () => null,
  })
  const page = shallowMount(RestaurantContactForm, {
    props: { decreaseStep() {} },
    global: { stubs: { PickupTime, PageFrame: false } },
  })
  if (way === 'Enter') document.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter' }))
  else page.getComponent(OrderAction).vm.$emit('press')
  await flushPromises()
  expect(sendOrder).toHaveBeenCalledTimes(Number(isReady))
  expect(mailchimpNewsletters).toHaveBeenCalledTimes(Number(isReady))
})
