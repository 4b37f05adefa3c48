/*
 * Mounts the form for one customer, then swaps the account, to check that the form follows and
 * that a missing phone number isn't held against the next customer.
 */
import { mount } from '@vue/test-utils'
import { expect, it, vi } from 'vitest'
import { nextTick } from 'vue'
import { fakeStore } from '../../../../tests/fakeStore'
import { useUserFeedback } from './useUserFeedback'

// Hoisted above the imports, so that the tenant is set before any imported module runs.
vi.hoisted(() => {
  window.TENANT_ID = 100
})
vi.mock('vue-router', () => ({ useRouter: () => ({}), onBeforeRouteLeave: () => {} }))

it('has the data of the next customer, whose account needs no phone number', async () => {
  const { getters, dispatch } = fakeStore({
    getUserData: {},
    applicationUserLoggedIn: true,
    signedInCustomer: 'petra',
    personData: { email: 'petra@sandbox.example', phone: '11223344' },
  })
  // The form loads its shops during setup and maps over the result, so this must be an array.
  dispatch.mockResolvedValue([])
  let feedback!: ReturnType<typeof useUserFeedback>
  mount({ setup: () => ((feedback = useUserFeedback(() => false)), () => null) })
  expect(feedback.form).toMatchObject({ emailAddress: 'petra@sandbox.example', phone: '11 22 33 44' })
  Object.assign(getters, { signedInCustomer: 'bo', personData: { email: 'bo@sandbox.example' } })
  await nextTick()
  // The account watcher waits a tick itself before it looks at the phone number again.
  await nextTick()
  expect(feedback.form).toMatchObject({ emailAddress: 'bo@sandbox.example', phone: '' })
  expect(feedback.isPhoneValid.value).toBe(true)
})
