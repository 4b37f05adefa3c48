/*
 * Walks through one visit to the terms dialog: the first request for the text fails, the customer
 * retries, and the text arrives. The accept button must stay disabled until there is something to
 * read. Getters, dispatch and repository are faked, so the text travels from the repository
 * through dispatch into the getters and from there into the dialog.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { translator } from '@/i18n'
import { termsAndConditionsRepository } from '@/services/repositories'
import FailedState from '@/ui/FailedState.vue'
import { fakeStore } from '../../../../../tests/fakeStore'
import Consents from './Consents.vue'

vi.hoisted(() => void (window.TENANT_ID = 2))
vi.mock('@/services/repositories', () => ({ termsAndConditionsRepository: { findOne: vi.fn() } }))

it('lets customers accept the terms once they are there to be read', async () => {
  const texts = { shoppingCartStepConfirm: { accept: 'Accepter', cancel: 'Annuller' } }
  translator.setMessages('da', { shopComponents: { defaultGlobalTemplate: { shoppingCart_steps: texts } } })
  const { getters, dispatch } = fakeStore({
    featureToggles: { termsAndConditions: true },
    termsAndConditionsContent: '',
  })
  // Takes the store's part: whatever content is dispatched becomes the getter's value. Without it,
  // the loaded text would not reach the dialog.
  dispatch.mockImplementation(async (_type, content) => (getters.termsAndConditionsContent = content))
  vi.mocked(termsAndConditionsRepository.findOne)
    .mockRejectedValueOnce(new Error('offline'))
    .mockResolvedValueOnce({ content: '<p>Fair</p>' })
  // Declares buttons as a prop so that the test can read them. They are keyed by their label,
  // hence the "Accepter" set in the texts above.
  const ModalComponent = { name: 'ModalComponent', props: ['buttons'], template: '<div><slot /></div>' }
  const box = mount(Consents, {
    props: { terms: false, data: false },
    global: { stubs: { ModalComponent, ConsentBox: { template: '<div><slot /></div>' } } },
  })
  // A function, because the buttons have to be read afresh after each change.
  const accept = () => box.findComponent(ModalComponent).props('buttons').Accepter
  await box.find('button').trigger('click')
  await vi.waitFor(() => expect(box.findComponent(FailedState).exists()).toBe(true))
  expect(accept().disabled).toBe(true)

  box.findComponent(FailedState).vm.$emit('retry')
  await flushPromises()
  expect(box.text()).toContain('Fair')
  expect(accept().disabled).toBe(false)
})
