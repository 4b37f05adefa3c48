/*
 * Enters and leaves the e-mail field with different contents and checks when it is marked as
 * wrong. Leaving it empty is no error at first, an unfinished address is, and sending the empty
 * form is one too.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { createVuetify } from 'vuetify'
import { fakeStore } from '../../../../tests/fakeStore'
import CheckEmail from './CheckEmail.vue'

vi.hoisted(() => void (window.TENANT_ID = 100))

it('marks the address as wrong after typing or sending, not when a message takes the focus from the empty field', async () => {
  fakeStore({ featureToggles: {}, personData: {} })
  const router = createRouter({ history: createMemoryHistory(), routes: [{ path: '/', component: {} }] })
  // Elements outside the document can't take the focus, so the page is attached to the body.
  const page = mount(CheckEmail, { attachTo: document.body, global: { plugins: [router, createVuetify()] } })
  const field = page.get('input[type=email]')
  const isMarked = () => page.find('.v-input--error').exists()
  // The value is set between focus and blur, so that leaving the field already sees the new text.
  async function leave(typed: string) {
    await field.trigger('focus')
    await field.setValue(typed)
    await field.trigger('blur')
    await flushPromises()
  }
  await leave('')
  expect(isMarked()).toBe(false)
  await leave('ada@')
  expect(isMarked()).toBe(true)
  await leave('ada@example.com')
  expect(isMarked()).toBe(false)

  await leave('')
  await page.get('form').trigger('submit')
  // Validation on sending may take longer than one tick, so the check is repeated until it passes
  // or times out.
  await vi.waitFor(() => expect(isMarked()).toBe(true))
})
