/*
 * Checks which pages the login route remembers in its state, and which it leaves out.
 */
import { expect, it } from 'vitest'
import { routeNames } from '@/router/routeNames'
import { loginFrom } from './loginFrom'

it.each([
  ['catalog', routeNames.productCatalog, '/category/burgers', '/category/burgers'],
  [
    'payment for a membership',
    routeNames.SubscriptionFinished,
    '/subscription-finished?paymentid=p',
    '/subscription-finished?paymentid=p',
  ],
  ['front page', routeNames.Home, '/', undefined],
])(
  'leads who signs in at the top of the page back, with what the address holds: %s',
  (_, name, fullPath, returnTo) => {
    // For the payment this drops `?paymentid=p`, so the case fails if the way back uses `path`
    // instead of `fullPath`.
    const path = fullPath.split('?')[0]!
    expect(loginFrom({ name, path, fullPath })).toEqual({ path: '/check-email', state: { returnTo } })
  },
)
