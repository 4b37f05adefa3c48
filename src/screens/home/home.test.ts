/*
 * Mounts the start page with a fake store, a memory router and a mocked login service, and checks
 * what it shows and when it may redirect or reset the device. `visitHome` builds the page and
 * waits until its lazily loaded parts have settled. The tests differ mainly in how `idp` answers:
 * at once, late, with an error or not at all. Timers are faked, so that waits of several seconds
 * pass immediately.
 */
import { flushPromises, mount } from '@vue/test-utils'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { createMemoryHistory, createRouter } from 'vue-router'
import { createVuetify } from 'vuetify'
import { textsPlugin } from '@/i18n'
import { setRouterInstance } from '@/router/routerInstance'
import { fakeStore } from '../../../tests/fakeStore'
import { store } from '@/store/storeInstance'
import HomeWrapper from './HomeWrapper-gt2.vue'

// `vi.hoisted` runs before the imports, so the tenant is already set when the imported modules are
// evaluated.
vi.hoisted(() => void (window.TENANT_ID = 6))
const idp = vi.hoisted(() => ({
  handleIdentityProviderCallback: vi.fn(),
  isGigyaUser: vi.fn(),
  decodeJwtPayload: vi.fn(),
}))
vi.mock('@/services/idp', () => idp)
vi.mock('@/services/logger', () => ({ clientErrorLogger: { postErrorToServer: vi.fn() } }))
vi.mock('@/store/persistence', () => ({ stopPersistence: () => undefined }))
vi.mock('./prepareShops', () => ({ prepareShops: async () => undefined }))
// Each front page is reduced to one word, so the text of the wrapper tells which one was shown.
vi.mock('./BurgerWelcome.vue', () => ({ __esModule: true, default: { template: '<p>landing</p>' } }))
vi.mock('./LoginLandingPage-gt2.vue', () => ({ __esModule: true, default: { template: '<p>login</p>' } }))
vi.mock('@/ui/ModalComponent.vue', () => ({ __esModule: true, default: { template: '<div><slot /></div>' } }))

beforeEach(() => {
  vi.useFakeTimers()
  // A marker for the last test: it disappears only if the device is reset.
  localStorage.setItem('basket', 'full')
  idp.handleIdentityProviderCallback.mockReset()
  idp.decodeJwtPayload.mockReset().mockReturnValue({ email: 'a@b.dk' })
  idp.isGigyaUser.mockReset().mockResolvedValue(true)
})
afterEach(() => vi.useRealTimers())

async function visitHome(userIdpToken: string | null, address = '/') {
  fakeStore({
    userIdpToken,
    userLoggedIn: userIdpToken !== null,
    applicationUserLoggedIn: userIdpToken !== null,
    serverData: { idpService: { provider: 'Gigya' } },
    tenantSettings: { alertMessages: [{ message: 'Busy' }, { message: 'Late' }] },
    selections: [],
    newOrder: {},
  })
  const router = createRouter({
    history: createMemoryHistory(),
    routes: [{ path: '/', component: HomeWrapper }],
  })
  setRouterInstance(router)
  await router.push(address)
  const wrapper = mount(HomeWrapper, { global: { plugins: [router, textsPlugin, createVuetify()] } })
  await flushPromises()
  // Flushing promises does not wait for dynamic imports. The flush after this lets the loaded page
  // render.
  await vi.dynamicImportSettled()
  await flushPromises()
  return wrapper
}

it.each([
  [null, 'login'],
  ['token', 'landing'],
])('shows the burger chain’s page for the token %s, below what is urgent', async (token, page) => {
  // The alerts come first and without a separator, so a guest sees "BusyLatelogin".
  expect((await visitHome(token)).text()).toBe(`BusyLate${page}`)
})

/**
 * Never settles, like a service that does not answer.
 */
const silence = () => new Promise(() => {})
it.each([
  ['tells whether the account is still there', 'token', '/', { isGigyaUser: silence }],
  ['renews a sign-in', 'token', '/', { handleIdentityProviderCallback: silence }],
  ['takes up a login', null, '/?id_token=x', { handleIdentityProviderCallback: silence }],
])('offers the order at once, before the login service %s', async (_, token, address, silent) => {
  // Only the named function falls silent; the others keep their answers from `beforeEach`. The
  // third case has no token yet expects the landing page, because its address carries an
  // `id_token`.
  for (const [name, answer] of Object.entries(silent))
    idp[name as keyof typeof idp].mockImplementation(answer)
  expect((await visitHome(token, address)).text()).toBe('BusyLatelanding')
})

it('takes nobody away from where they have gone before the login service answers', async () => {
  let answer = () => {}
  idp.handleIdentityProviderCallback.mockReturnValue(new Promise<void>((resolve) => (answer = resolve)))
  const wrapper = await visitHome('token')
  const replace = vi.spyOn(wrapper.vm.$router, 'replace')
  wrapper.unmount()
  // The late answer now meets a store with a pending order, but a page that is already unmounted
  // must not call `replace`.
  Object.assign(store().getters, { hasPendingOrder: true })
  answer()
  await flushPromises()
  expect(replace).not.toHaveBeenCalled()
})

it('keeps the restaurant of who signs in slowly at the payment: the guests’ page would forget it', async () => {
  localStorage.setItem('redirect', '/checkout')
  idp.handleIdentityProviderCallback.mockImplementation(silence)
  const wrapper = await visitHome(null, '/?id_token=x')
  await vi.advanceTimersByTimeAsync(16_000)
  // Removed before the assertions, so that a failing one doesn't leave the entry behind for later
  // tests.
  localStorage.removeItem('redirect')
  expect(wrapper.text()).not.toContain('login')
  expect(wrapper.find('.passing').exists()).toBe(true)
})

it('stays open when the login cannot be checked', async () => {
  idp.handleIdentityProviderCallback.mockRejectedValue(new Error('offline'))
  expect((await visitHome('token')).text()).toContain('landing')
})

it.each([
  ['a deleted account', 'a@b.dk', '/', true],
  ['a token without an address', undefined, '/', false],
  ['a login that has just come back', 'a@b.dk', '/?id_token=x', false],
])('says goodbye to nobody but the owner of a deleted account: %s', async (_, email, address, isGone) => {
  idp.decodeJwtPayload.mockReturnValue({ email })
  // The account is denied in all three cases, so the difference lies in `checkLogin`: without an
  // email `isGigyaUser` isn't asked, and a query with `id_token` ends the check early.
  idp.isGigyaUser.mockResolvedValue(false)
  const wrapper = await visitHome('token', address)
  expect(wrapper.text().includes('Din profil er nu slettet')).toBe(isGone)
  // The device is reset three seconds after the goodbye, so the basket can be judged only now.
  await vi.advanceTimersByTimeAsync(3000)
  expect(localStorage.getItem('basket')).toBe(isGone ? null : 'full')
})
