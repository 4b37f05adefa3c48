/*
 * Saves a changed name or deletes the account while the server refuses that one request with 401.
 * Either way the customer must see the same message and be sent once to the e-mail page, with the
 * address and the way back in the history state.
 */
import { expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore, refuse } from '../../../../tests/testStore'

it.each([
  ['changed their name', 'put /person/token'],
  ['deleted their account', 'delete /auth0-management/remove'],
])('tells whoever has %s that it was not done, if the login was refused', async (_, call) => {
  forgetVisits()
  const { store } = await openTestStore({
    idp: {
      deleteUserFromIdp: async (...account: never[]) => (await realIdp()).deleteUserFromIdp(...account),
    },
    server: { [call]: refuse(401, { message: 'user-logged-out' }) },
  })
  // Declared after the object that uses it, which works because the arrow function above reads it
  // when it is called, not when it is created.
  const realIdp = () =>
    vi.importActual<Record<'deleteUserFromIdp', (...account: never[]) => unknown>>('@/services/idp')
  const push = vi.fn()
  const { setRouterInstance } = await import('@/router/routerInstance')
  const page = { name: 'userData', path: '/user-data', fullPath: '/user-data' }
  setRouterInstance({ push, currentRoute: { value: page } } as never)
  const { useUserData } = await import('./useUserData')
  store.commit('SET_USER_IDP_TOKEN', 'token')
  // These must be set before useUserData is called: it copies the names into its form, and save
  // does nothing while a name or the e-mail is missing.
  store.commit('PERSON_DATA_SET', { firstName: 'Bo', lastName: 'Berg', email: 'bo@b.dk' })
  if (call.startsWith('put')) await useUserData().save()
  else await store.dispatch('PERSON_DELETE_ACCOUNT', { eventName: 'userData' })
  expect(store.getters.globalInfoDialog).toBe('common.signedOut.notDone')
  expect(push.mock.calls).toEqual([
    [{ path: '/check-email', state: { email: 'bo@b.dk', returnTo: '/user-data' } }],
  ])
})
