/*
 * Checks what customers see when a script can't be loaded: an offer to reload, a single automatic
 * load of the lost screen, or nothing. The running page has the script "old", and a fake fetch
 * serves a start page with a script of the given name, so "new" means that another version is out.
 * Faults reach the code either through reportFault or through a route whose component rejects. The
 * window's assign is mocked where a screen is lost, so the test page stays in place.
 */
import { createMemoryHistory, createRouter } from 'vue-router'
import { afterEach, beforeEach, expect, it, vi } from 'vitest'
import { forgetVisits, openTestStore } from '../../tests/testStore'

const page = (script: string) => `<!doctype html><script type="module" src="/assets/${script}.js"></script>`
const lost = new TypeError('Failed to fetch dynamically imported module: https://shop.example/assets/a.js')

const aMoment = () => new Promise((resolve) => setTimeout(resolve, 20))

beforeEach(() => {
  forgetVisits()
  // The attribute keeps the path as written, so it can be found in the text of the served page.
  const script = Object.assign(document.createElement('script'), { src: '/assets/old.js' })
  vi.spyOn(document, 'querySelector').mockReturnValue(script)
})
afterEach(() => vi.unstubAllGlobals())

async function openShop(served: string) {
  const { store } = await openTestStore()
  vi.stubGlobal(
    'fetch',
    vi.fn(async () => {
      // The answer takes a while, which leaves time to turn to another screen during the check.
      await aMoment()
      return new Response(page(served))
    }),
  )
  const [{ recoverLostCode, newVersionText }, { reportFault }, { setRouterInstance }, { watchNextPage }] =
    await Promise.all([
      import('./lostCode'),
      import('@/services/faults'),
      import('@/router/routerInstance'),
      import('@/router/whereabouts'),
    ])
  // Rejects at every visit, so the same screen can be lost twice.
  const fails = () => Promise.reject(lost)
  const routes = [
    { path: '/', component: {} },
    { path: '/menu', component: fails },
  ]
  const router = createRouter({ history: createMemoryHistory(), routes })
  watchNextPage(router)
  setRouterInstance(router)
  recoverLostCode(router)
  const isOffered = () => store.getters.globalInfoDialog === newVersionText
  return { router, isOffered, reportFault }
}

it.each([
  ['new', lost.message, true],
  ['new', 'Importing a module script failed.', true],
  // Safari's message if the server answers with the start page because the file no longer exists.
  ['new', "'text/html' is not a valid JavaScript MIME type.", true],
  ['new', 'x is undefined', false],
  ['old', lost.message, false],
])('with the %s version on the server, offers it after "%s": %s', async (served, message, offers) => {
  const { reportFault, isOffered } = await openShop(served)
  await reportFault(new TypeError(message))
  if (offers) return vi.waitFor(() => expect(isOffered()).toBe(true))
  // That nothing appears can only be seen by waiting. The fetch takes one moment, and the second
  // leaves time for a dialog.
  await aMoment()
  await aMoment()
  expect(isOffered()).toBe(false)
})

it('leads to a lost screen by itself once, and offers to load the page where that does not help', async () => {
  const { router, isOffered } = await openShop('new')
  const assign = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
  await router.push('/menu').catch(() => undefined)
  await vi.waitFor(() => expect(assign).toHaveBeenCalledWith('/menu'))
  expect(isOffered()).toBe(false)
  // The first attempt has left "/menu" in the session storage, so this one must end in the dialog.
  await router.push('/menu').catch(() => undefined)
  await vi.waitFor(() => expect(isOffered()).toBe(true))
  expect(assign).toHaveBeenCalledOnce()
})

it.each(['after', 'before'])(
  'leads nobody to a lost screen who has turned to another one %s it failed',
  async (when) => {
    const { router } = await openShop('new')
    const assign = vi.spyOn(window.location, 'assign').mockImplementation(() => {})
    // Does nothing until the router asks for the component and the promise replaces it.
    let fail = () => {}
    let open = () => {}
    const lostScreen = () => new Promise<object>((_, reject) => (fail = () => reject(lost)))
    const nextScreen = () => new Promise<object>((resolve) => (open = () => resolve({})))
    router.addRoute({ path: '/lost', component: lostScreen })
    router.addRoute({ path: '/plans', component: nextScreen })
    await router.push('/')

    const givenUp = router.push('/lost').catch(() => undefined)
    await aMoment()
    // With "after", the customer turns away while the server is being asked. With "before", the
    // screen fails when its navigation has already been given up.
    if (when === 'after') {
      fail()
      await givenUp
    }
    const next = router.push('/plans')
    await aMoment()
    // With "after" the promise is already rejected, so this changes nothing.
    fail()
    await givenUp
    await aMoment()
    await aMoment()
    // The next screen is held back until here, so the recovery has to decide while that navigation
    // is still under way.
    open()
    await next
    await aMoment()
    expect([router.currentRoute.value.path, assign.mock.calls]).toEqual(['/plans', []])
  },
)
