/*
 * Checks that opening the identity page stores the current visit's way back in localStorage, or
 * clears it if there is none.
 */
import { expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore } from '../../../tests/testStore'

it.each([
  ['the basket', '/checkout'],
  ['the menu', '/category/1'],
  ['nowhere, as for a membership', undefined],
])('remembers where this login leads back to, and no earlier one: %s', async (_, returnTo) => {
  forgetVisits()
  const login = vi.fn()
  await openTestStore({ idp: { redirectToIdentityProviderLogin: login } })
  const { openIdentityPage } = await import('./identityPage')
  // Left behind by a login that was given up. It must not survive, even when the new visit has no
  // returnTo.
  localStorage.setItem('redirect', '/given-up')
  window.history.replaceState({ returnTo }, '')
  await openIdentityPage({ email: 'ane@example.com', userExists: true, returnPath: '/' })
  expect(login).toHaveBeenCalledOnce()
  expect(localStorage.getItem('redirect')).toBe(returnTo ?? null)
})
