/*
 * Checks when the contact form marks its address field as wrong: leaving it empty is no error yet,
 * leaving it half filled is.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { createVuetify } from 'vuetify'
import { translator } from '@/i18n'
import { fakeStore } from '../../../../tests/fakeStore'
import PlainContactForm from './PlainContactForm.vue'

vi.hoisted(() => {
  window.TENANT_ID = 6
})

it('calls the address wrong once something is typed, not because a dialog has taken the focus', async () => {
  fakeStore({ getUserData: {}, totalPrice: 30 })
  translator.setMessages('da', { libraries: { utils: { required: 'Mangler', invalidEmail: 'Forkert' } } })
  translator.setLocale('da')
  const page = mount(PlainContactForm, {
    global: {
      plugins: [createVuetify()],
      stubs: { PageFrame: { template: '<div><slot /><slot name="action" /></div>' } },
    },
  })
  const isWrong = () => page.find('.v-input--error').exists()
  const field = page.get('input')
  // Stands for a dialog that takes the focus: the field is left before anything has been typed.
  await field.trigger('blur')
  expect(isWrong()).toBe(false)
  // Has no domain after the @, so it can't pass as an address.
  await field.setValue('bo@')
  await field.trigger('blur')
  expect(isWrong()).toBe(true)
})
