import { expect, it } from 'vitest'
import { effectScope, nextTick } from 'vue'
import { fakeStore } from '../../../tests/fakeStore'
import { useContactForm } from './useContactForm'

it('fills in what is still empty when the account comes after the page', async () => {
  const { getters } = fakeStore({ getUserData: { email: 'bo@sandbox.example' } })
  const { form } = effectScope().run(() => useContactForm())!
  form.formName.value = 'Bo ved porten'
  getters.applicationUserLoggedIn = true
  getters.personData = { firstName: 'Bo', email: 'bo@work.example', phone: '20304050' }
  await nextTick()
  const { formName, formEmail, formTelephone } = form
  expect([formName, formEmail, formTelephone].map(({ value }) => value.replaceAll(' ', ''))).toEqual([
    'Bovedporten',
    'bo@sandbox.example',
    '20304050',
  ])
})
