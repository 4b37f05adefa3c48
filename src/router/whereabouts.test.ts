/*
 * Runs real vue-router instances to check when a late answer may still act on a page, and that a
 * used query parameter leaves both the address and the history. Each case opens a fresh router on
 * the front page and holds the load of "/shops" open, so that it can step in halfway through a
 * navigation.
 */
import { createMemoryHistory, createRouter, createWebHistory, type Router } from 'vue-router'
import { expect, it } from 'vitest'
import { dropFromAddress } from './dropFromAddress'
import { setRouterInstance } from './routerInstance'
import { staysAt, watchNextPage, whereabouts } from './whereabouts'

/** A router on the front page. The page "/shops" opens or fails only when the test calls for it. */
async function openRouter(history = createMemoryHistory()) {
  let arrive!: () => void
  let fail!: (reason: Error) => void
  // The executor runs at once, so both functions are set before a test can call them.
  const shops = new Promise<object>((resolve, reject) => {
    arrive = () => resolve({})
    fail = reject
  })
  const routes = [
    { path: '/', component: {} },
    { path: '/plans', component: {} },
    { path: '/shops', component: () => shops },
  ]
  const router: Router = createRouter({ history, routes })
  // Comes before the first push, so that this navigation is tracked like the later ones.
  watchNextPage(router)
  setRouterInstance(router)
  await router.push('/?code=c&from=mail')
  return { router, arrive, fail }
}

type Road = Awaited<ReturnType<typeof openRouter>>

// Turning back pushes the current address, a duplicate that skips beforeEach. It still reaches
// afterEach, and since its failure isn't "cancelled", the wait ends on "/".
it.each<[string, boolean, ((road: Road) => unknown)?, ((road: Road) => unknown)?]>([
  ['stays', true],
  ['has gone', false, ({ router }) => router.push('/plans')],
  ['is on the way elsewhere', false, undefined, ({ arrive }) => arrive()],
  ['is on the way to a page that can’t be loaded', true, undefined, ({ fail }) => fail(new Error('offline'))],
  ['turns back on the way', true, undefined, ({ router }) => router.push('/?code=c&from=mail')],
  ['turns to a third page', false, undefined, ({ router }) => router.push('/plans')],
])(
  'lets an answer lead on a customer who waits, and nobody else: who %s',
  async (_, expected, before, during) => {
    const road = await openRouter()
    await before?.(road)
    if (during) {
      // Not awaited, because it settles only once the load does. A failed load rejects it, hence
      // the catch.
      road.router.push('/shops').catch(() => undefined)
      await expect.poll(whereabouts).toBe('/shops')
    }
    // Asked before the navigation ends, so that the answer really has to wait.
    const decision = staysAt('/')
    during?.(road)
    expect(await decision).toBe(expected)
  },
)

it.each([false, true])(
  'takes a used answer out of address and history; the customer is on the way elsewhere: %s',
  async (isOnTheWay) => {
    const { router, arrive } = await openRouter(createWebHistory())
    const going = isOnTheWay && router.push('/shops')
    if (isOnTheWay) await expect.poll(whereabouts).toBe('/shops')
    await dropFromAddress('code')
    expect(window.location.search).toBe('?from=mail')
    arrive()
    await going
    expect(window.location.pathname).toBe(isOnTheWay ? '/shops' : '/')
    if (!isOnTheWay) await router.push('/plans')
    router.back()
    await expect.poll(() => window.location.pathname).toBe('/')
    expect(window.location.search).toBe('?from=mail')
  },
)
