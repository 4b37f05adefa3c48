/*
 * Serves the pages that open the shop in its different guises. The shell cookie links the routes:
 * `/app` sets it to a platform, `/web`, `/kiosk` and `/staff` delete it, and `/shell.js` reads it
 * to pick a script. `/web`, `/kiosk` and `/app` pass through a small page that empties the
 * browser's storage before it moves on, while `/staff` redirects at once.
 */
import { deleteCookie, getCookie, setCookie } from 'hono/cookie'
import { html, raw } from 'hono/html'
import { shellScript, type ShellPlatform } from '../fakeShell'
import { routes, tenantOf, type Call } from '../http'
import { frontPage, kioskAddress, phonePage } from '../pages/front'
import { staffCookie } from '../staff/startPage'

const shellCookie = 'sandbox-shell'

/**
 * Only the exact name 'android' gives Android. A missing cookie or an unknown platform counts as
 * iOS.
 */
const platformOf = (name: string | undefined): ShellPlatform => (name === 'android' ? 'android' : 'ios')

/** Clears the browser's storage when another tenant or channel is opened, so that it starts like a new device. */
const startAfresh = (c: Call, address: string) => {
  // The page's script empties storage but not cookies, so the staff cookie is removed with the
  // response itself.
  deleteCookie(c, staffCookie, { path: '/' })
  return c.html(
    html`<!doctype html>
      <title>One moment</title>
      <script>
        localStorage.clear()
        sessionStorage.clear()
        location.replace(${raw(JSON.stringify(address).replaceAll('<', '\\u003c'))})
      </script>`,
  )
}

export const pages = routes()
  .get('/', (c) => c.html(frontPage()))
  .get('/web', (c) => {
    deleteCookie(c, shellCookie, { path: '/' })
    const page = c.req.query('to')
    const query = `tenantId=${tenantOf(c)}`
    // `to` must start with a slash and a word character, which rules out "//host". The tenant is
    // joined on with `&`, so `to` has to bring a query: "/menu?x=1" becomes
    // "/menu?x=1&tenantId=6".
    return startAfresh(c, /^\/\w/.test(page ?? '') ? `${page}&${query}` : `/?${query}`)
  })
  .get('/phone', (c) => c.html(phonePage(tenantOf(c))))
  .get('/kiosk', (c) => {
    deleteCookie(c, shellCookie, { path: '/' })
    return startAfresh(c, kioskAddress(tenantOf(c)))
  })
  .get('/app', (c) => {
    setCookie(c, shellCookie, platformOf(c.req.query('platform')), { path: '/', sameSite: 'Lax' })
    return startAfresh(c, `/?tenantId=${tenantOf(c)}`)
  })
  .get('/staff', (c) => {
    deleteCookie(c, shellCookie, { path: '/' })
    return c.redirect(`/admin/login?tenantId=${tenantOf(c)}`)
  })
  .get('/shell.js', async (c) =>
    c.body(await shellScript(platformOf(getCookie(c, shellCookie))), 200, {
      'content-type': 'text/javascript; charset=utf-8',
      'cache-control': 'no-store',
    }),
  )
