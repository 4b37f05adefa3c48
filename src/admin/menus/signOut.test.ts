/*
 * Signs out with a replaced `append`, so no frame is really loaded, and checks the local cleanup,
 * the redirect and the message to the back office.
 */
import { expect, it, vi } from 'vitest'
import type { Router } from 'vue-router'

it('signs out here, and tells each back office in a frame of its own', async () => {
  // The path in the first address and the space before the second show that addresses are trimmed
  // and reduced to their origin.
  vi.stubEnv('VITE_BACK_OFFICE_ORIGIN', 'https://qel.example/app; https://qel2.example')
  window.TENANT_ID = 2
  // The modules imported below must load afresh, after the environment and tenant id are set.
  vi.resetModules()
  const { fakeStore } = await import('../../../tests/fakeStore')
  const { commit } = fakeStore()
  const told: unknown[][] = []
  vi.spyOn(document.body, 'append').mockImplementation((frame) => {
    const { src } = frame as HTMLIFrameElement
    const contentWindow = { postMessage: (...message: unknown[]) => told.push([src, ...message]) }
    Object.defineProperty(frame, 'contentWindow', { value: contentWindow })
    // The second one never answers.
    if (!src.includes('qel2')) (frame as HTMLIFrameElement).onload?.(new Event('load'))
    else told.push([src])
  })
  localStorage.setItem('admin-user', '201')
  const push = vi.fn()
  const { signOut } = await import('./signOut')
  await signOut({ push } as unknown as Router)

  expect(localStorage.getItem('admin-user')).toBeNull()
  expect(commit).toHaveBeenCalledWith('ADMIN_REMOVE_JWT_TOKEN')
  expect(push).toHaveBeenCalledWith('/admin/login')
  // The message follows a promise, so it may arrive after signOut has resolved. The second entry
  // comes from the silent frame.
  await vi.waitFor(() => expect(told).toHaveLength(2))
  expect(told).toContainEqual([
    'https://qel.example/app',
    { type: 'logout', tenantId: 2 },
    'https://qel.example',
  ])
})
