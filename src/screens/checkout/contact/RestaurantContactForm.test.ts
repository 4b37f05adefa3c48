/*
 * Tests the contact form of a restaurant order with its children stubbed: sending from the single
 * page, the way to registration, and the error for the date of birth. Payment, login, newsletter
 * and the lookup of a person are mocked, so the tests press OrderAction or emit the inputs' events
 * and then count the calls that follow.
 */
import { enableAutoUnmount, flushPromises, shallowMount } from '@vue/test-utils'
import { afterEach, expect, it, vi } from 'vitest'
import { defineComponent, ref } from 'vue'
import { translator } from '@/i18n'
import OrderAction from '@/screens/payment/OrderAction.vue'
import { redirectToIdentityProviderLogin } from '@/services/idp'
import BirthDateInput from '@/ui/BirthDateInput.vue'
import { fakeStore } from '../../../../tests/fakeStore'
import { mailchimpNewsletters } from './newsletter'
import RestaurantContactForm from './RestaurantContactForm.vue'

/**
 * The mock factories below are hoisted above the imports, so the functions that they hand out must
 * be created here, before them.
 */
const { sendOrder, verifyPersonExistsByEmail } = vi.hoisted(() => {
  window.TENANT_ID = 100
  return { sendOrder: vi.fn(), verifyPersonExistsByEmail: vi.fn() }
})
vi.mock('vue-router', () => ({ useRouter: () => ({}) }))
// The order must not wait for it.
vi.mock('./newsletter', () => ({ mailchimpNewsletters: vi.fn(() => new Promise(() => undefined)) }))
vi.mock('@/services/repositories', () => ({ personRepository: { verifyPersonExistsByEmail } }))
vi.mock('@/services/idp', () => ({ redirectToIdentityProviderLogin: vi.fn() }))
// ref is used only when the form calls usePaymentStart. Used directly in the factory, it could be
// read before the import of vue is ready.
vi.mock('@/screens/payment/usePaymentStart', () => ({
  usePaymentStart: () => ({ isSending: ref(false), isAtPayment: ref(false), sendOrder }),
}))
// The Enter case sends its key to the document, where a form left over from an earlier row could
// still hear it.
enableAutoUnmount(afterEach)

it.each([
  ['button', true],
  ['Enter', true],
  ['button', false],
])('starts the newsletter with the order of the single page, by %s (terms: %s)', async (way, isReady) => {
  // Clears the recorded calls but keeps the implementations, so the newsletter's promise still
  // never settles.
  vi.clearAllMocks()
  fakeStore({
    featureToggles: { checkoutOnSinglePage: true, newsletter: true },
    getUserData: { name: 'Ida', email: 'ida@sandbox.example', tel: '20304050', emailNewsletter: true },
    cartProducts: [{}],
  })
  // Replaces the real component by one whose setup returns what the form reads from it. isReady
  // false is the case in which neither the order nor the newsletter may start.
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
  // Number turns the flag into the expected count: one call when ready, none otherwise.
  expect(sendOrder).toHaveBeenCalledTimes(Number(isReady))
  expect(mailchimpNewsletters).toHaveBeenCalledTimes(Number(isReady))
})

it.each([
  ['stays', 1],
  ['goes back to the basket', 0],
  ['decides against it', 0],
])('leads to the registration, when its answer is late, only a guest who %s', async (what, times) => {
  vi.clearAllMocks()
  // Becomes the function that resolves the lookup, so the test decides when the answer comes.
  let answer = () => {}
  // Says that no person has this address, which is the answer that leads a guest to the
  // registration.
  const reply = { data: { person: { success: true, data: { data: { personExists: false } } } } }
  verifyPersonExistsByEmail.mockReturnValue(new Promise((resolve) => (answer = () => resolve(reply))))
  fakeStore({
    featureToggles: { enableSignupDuringCheckout: true },
    getUserData: { name: 'Ida', email: 'ida@sandbox.example', tel: '20304050' },
    cartProducts: [{}],
  })
  const page = shallowMount(RestaurantContactForm, {
    props: { decreaseStep() {} },
    global: { stubs: { PageFrame: false } },
  })
  // Awaited so that the page is drawn again before the date of birth is looked up: getComponent
  // throws if the input isn't there.
  await page.getComponent({ name: 'VCheckbox' }).vm.$emit('update:modelValue', true)
  page.getComponent(BirthDateInput).vm.$emit('update:modelValue', { day: '1', month: '2', year: '1990' })
  page.getComponent(OrderAction).vm.$emit('press')
  // The lookup must be under way before the guest leaves or unticks the box, otherwise the test
  // would not cover a late answer.
  await vi.waitFor(() => expect(verifyPersonExistsByEmail).toHaveBeenCalled())
  // The answer still arrives after this, and must not take a guest away who is back at the basket.
  if (what === 'goes back to the basket') page.unmount()
  if (what === 'decides against it')
    await page.getComponent({ name: 'VCheckbox' }).vm.$emit('update:modelValue', false)
  answer()
  await flushPromises()
  expect(redirectToIdentityProviderLogin).toHaveBeenCalledTimes(times)
})

it('calls a date of birth missing only when it is left, not on the way to its next part', async () => {
  const validation = { birthDate: 'Fødselsdato er påkrævet' }
  translator.setMessages('da', { shopComponents: { gt2: { subscriptions: { common: { validation } } } } })
  fakeStore({ featureToggles: { enableSignupDuringCheckout: true }, getUserData: {} })
  const page = shallowMount(RestaurantContactForm, {
    props: { decreaseStep() {} },
    global: { stubs: { PageFrame: false } },
  })
  await page.getComponent({ name: 'VCheckbox' }).vm.$emit('update:modelValue', true)
  const date = page.getComponent(BirthDateInput)
  date.vm.$emit('update:modelValue', { day: '12', month: '', year: '' })
  // Going from the day to the month causes a blur and at once a focus. Both are emitted without a
  // pause, so the form must not judge the date on the blur alone.
  date.vm.$emit('blur')
  date.vm.$emit('focus')
  await flushPromises()
  expect(date.props('error')).toBe('')
  // This time no focus follows, so the date counts as left, and with only the day filled in it is
  // reported as missing.
  date.vm.$emit('blur')
  await flushPromises()
  expect(date.props('error')).toBe(validation.birthDate)
})
