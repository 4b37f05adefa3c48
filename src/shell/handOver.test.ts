import { beforeEach, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore } from '../../tests/testStore'

vi.mock('@/config/env', async (original) => {
  const actual = await original<typeof import('@/config/env')>()
  const env = {
    ...actual.env,
    qelAppUrl: 'https://office.example;second.example:8443',
    loyaltyAppUrl: 'loyal.example',
  }
  return { ...actual, env }
})

beforeEach(forgetVisits)

/** `early` is a message that arrives before the application has loaded. */
async function openShell(server = {}, early?: object) {
  const opened = await openTestStore({ server })
  await import('./pageMessages')
  if (early)
    window.dispatchEvent(new MessageEvent('message', { origin: 'https://office.example', data: early }))
  const { applyHandOverData, listenForHandOvers } = await import('./handOver')
  const boot = vi.fn()
  const stop = new AbortController()
  const add = window.addEventListener.bind(window)
  vi.spyOn(window, 'addEventListener').mockImplementation((type, listener) =>
    add(type, listener as EventListener, { signal: stop.signal }),
  )
  listenForHandOvers(boot)
  const tell = (origin: string, data: unknown) => {
    boot.mockClear()
    window.dispatchEvent(new MessageEvent('message', { origin, data }))
    return boot.mock.calls.length > 0
  }
  return { ...opened, boot, tell, take: () => applyHandOverData(opened.store), stop: () => stop.abort() }
}

it.each([
  ['https://office.example', true],
  ['http://office.example', false],
  ['https://office.example.evil.example', false],
  ['https://second.example:8443', true],
  ['https://second.example', false],
  ['null', false],
])('takes staff over from %s: %s', async (origin, isTrusted) => {
  const { tell, take, store, stop } = await openShell()
  expect(tell(origin, { jwtToken: 'staff', tenantId: 101 })).toBe(isTrusted)
  await take()
  expect(store.getters.jwtToken).toBe(isTrusted ? 'staff' : null)
  expect(localStorage.getItem('tenant')).toBe(isTrusted ? '101' : null)
  expect(sessionStorage.getItem('qelData')).toBeNull()
  stop()
})

it('takes over what the back office has said before the application was there', async () => {
  const { boot, take, store, stop } = await openShell({}, { jwtToken: 'early' })
  expect(boot).toHaveBeenCalledOnce()
  await take()
  expect(store.getters.jwtToken).toBe('early')
  stop()
})

it('loads the details anew when another shop takes over, and signs staff out before anybody else', async () => {
  const details = (config: { headers: { Authorization?: unknown } }) => ({
    shopId: config.headers.Authorization,
  })
  const { tell, take, store, stop } = await openShell({ 'get /shop-admin/logged': details })
  for (const jwtToken of ['first', 'second']) {
    tell('https://office.example', { jwtToken })
    expect(tell('https://office.example', { hello: 1 })).toBe(false)
    await take()
    expect(store.getters.adminDetails).toEqual({ shopId: jwtToken })
  }
  tell('https://loyal.example', { tenantId: 100, idpToken: 'a' })
  tell('https://office.example', { logout: true })
  await take()
  expect(store.getters.jwtToken).toBeNull()
  expect(sessionStorage.getItem('loyaltyData')).not.toBeNull()
  stop()
})

it('leaves nothing of the earlier customer when the loyalty application hands one over', async () => {
  const { tell, take, store, stop } = await openShell()
  store.commit('PERSON_DATA_SET', { email: 'earlier@example.com', firstName: 'Earlier' })
  tell('https://loyal.example', { tenantId: 100, idpToken: 'new', userData: { firstname: 'New' } })
  await take()
  expect(store.getters.applicationUserIdpToken).toBe('new')
  expect(store.getters.personData).toMatchObject({ firstName: 'New' })
  expect(store.getters.personData?.email).toBeFalsy()

  tell('https://loyal.example', { tenantId: 100 })
  await take()
  expect(store.getters.applicationUserIdpToken).toBeNull()
  expect(store.getters.personData).toBeUndefined()
  stop()
})
