/*
 * Checks how the contact form and a customer's account work together when the account arrives
 * late, changes or logs out. The tests change the getters of a fake store, wait a tick for the
 * watchers and compare the name, email and phone fields.
 */
import { expect, it, vi } from 'vitest'
import { effectScope, nextTick } from 'vue'
import { fakeStore } from '../../../tests/fakeStore'
import { useContactForm } from './useContactForm'

/**
 * The scope owns the form's watchers, as there is no component here to do so.
 */
const open = () => {
  const { form } = effectScope().run(() => useContactForm())!
  const { formName, formEmail, formTelephone } = form
  // Blanks are removed because the mask may add some to the phone number, so "Bo ved porten" is
  // compared as "Bovedporten".
  const shown = () => [formName, formEmail, formTelephone].map(({ value }) => value.replaceAll(' ', ''))
  return { form, shown }
}

it('fills in what is still empty when the account comes after the page', async () => {
  const { getters } = fakeStore({ getUserData: { email: 'bo@sandbox.example' } })
  const { form, shown } = open()
  form.formName.value = 'Bo ved porten'
  getters.applicationUserLoggedIn = true
  getters.personData = { firstName: 'Bo', email: 'bo@work.example', phone: '20304050' }
  await nextTick()
  // The email address was already filled in from the checkout's data, so the one in the account
  // doesn't replace it.
  expect(shown()).toEqual(['Bovedporten', 'bo@sandbox.example', '20304050'])
})

it('replaces what the account before had filled in when the next customer signs in, and keeps what was typed', async () => {
  const { getters } = fakeStore({
    getUserData: {},
    applicationUserLoggedIn: true,
    signedInCustomer: 'petra',
    personData: { firstName: 'Petra', email: 'petra@sandbox.example', phone: '20304050' },
  })
  const { form, shown } = open()
  form.formTelephone.value = '11 22 33 44'
  await nextTick()
  // The next customer is signed in, but their data hasn't come yet. The name and address of the
  // one before must already be gone by then.
  Object.assign(getters, { signedInCustomer: 'bo', personData: undefined })
  await nextTick()
  expect(shown()).toEqual(['', '', '11223344'])
  getters.personData = { firstName: 'Bo', email: 'bo@sandbox.example', phone: '50403020' }
  await nextTick()
  expect(shown()).toEqual(['Bo', 'bo@sandbox.example', '11223344'])
})

it.each([
  ['is gone once they log out in another tab', true, ['', '', '11223344']],
  [
    'stays while they look at it and their login runs out',
    false,
    ['Petra', 'petra@sandbox.example', '11223344'],
  ],
])('takes care of what an account has filled in: it %s', async (_, isHidden, left) => {
  const { getters } = fakeStore({
    getUserData: {},
    applicationUserLoggedIn: true,
    signedInCustomer: 'petra',
    personData: { firstName: 'Petra', email: 'petra@sandbox.example', phone: '20304050' },
  })
  const { form, shown } = open()
  form.formTelephone.value = '11 22 33 44'
  await nextTick()
  // Whether the page is hidden decides here: a hidden one drops what the account had filled in, a
  // visible one keeps it. The typed phone number stays in both cases.
  vi.spyOn(document, 'hidden', 'get').mockReturnValue(isHidden)
  Object.assign(getters, { applicationUserLoggedIn: false, signedInCustomer: null, personData: undefined })
  await nextTick()
  expect(shown()).toEqual(left)
})
