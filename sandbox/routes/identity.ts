/*
 * Plays the login service: a page asks for an email address, a login sends the browser back to the
 * client, and the token endpoint exchanges what it brought. In the usual flow a one-time code
 * links the two requests, and the world keeps the challenge, client and return address to compare.
 * The older flow puts the identity token straight into the return address. Refresh tokens live in
 * the world too and are replaced at each use.
 */
import { createHash, randomUUID } from 'node:crypto'
import { getCookie, setCookie } from 'hono/cookie'
import { html } from 'hono/html'
import type { PersonData } from '@/services/contracts'
import { identityToken, customerNamed, isKnownEmail, readyCustomers, renameCustomer } from '../customers'
import { originOf, routes, worldOf, type Call } from '../http'
import { document } from '../pages/layout'
import { offeredTenants, seedFor, type Seed } from '../seed'

/**
 * An alias that no offered tenant has falls back to the seed of tenant 100.
 */
const seedOfAlias = (alias: string): Seed =>
  offeredTenants.map(seedFor).find((seed) => seed.alias === alias) ?? seedFor(100)

/** Remembers who last logged in with this browser. */
const loginCookie = 'sandbox-login'

/**
 * Other schemes, such as javascript:, and relative paths don't match.
 */
const isWebAddress = (address: string) => /^https?:\/\//i.test(address)

const titles: Record<string, string> = {
  register: 'Create your account',
  signup: 'Create your account',
  'change-email': 'Change your email',
  'update-password': 'Change your password',
}

/** Reads the signed state: the e-mail address typed so far and, after a sign-up, the person's data. */
function loginState(query: Record<string, string>): { email?: string; personData?: PersonData } {
  try {
    // The data is the second part between the dots, as base64url JSON. A missing or malformed
    // state ends in an empty object, so a login works without one.
    return JSON.parse(Buffer.from((query.state ?? '').split('.')[1] ?? '', 'base64url').toString()) ?? {}
  } catch {
    return {}
  }
}

function loginPage(c: Call, alias: string) {
  const query = c.req.query()
  const seed = seedOfAlias(alias)
  // An explicit hint wins over the address in the state, and without either the field is empty.
  const typed = query.login_hint ?? query.emailOrPhone ?? loginState(query).email ?? ''
  const title = titles[query.start_screen ?? query.screen_hint ?? ''] ?? 'Log in'
  // The customer with the key punch is offered for tenant 6 alone.
  const customers = readyCustomers.filter((customer) => seed.tenantId === 6 || customer.key !== 'punch')
  return document(
    `${title} - ${seed.brandName}`,
    seed,
    html`<div class="card">
        <h1>${title}</h1>
        <p>${seed.brandName}</p>
        <form method="post">
          <label
            >Email<input name="email" type="email" required autocomplete="email" value="${typed}"
          /></label>
          <button class="main" data-testid="continue">Continue</button>
        </form>
      </div>
      <h2>Or be one of these customers</h2>
      ${customers.map(
        ({ key, firstName, lastName, email, about }) =>
          html`<form method="post">
            <input type="hidden" name="email" value="${email}" />
            <button data-testid="customer-${key}">${firstName} ${lastName}<small>${about}</small></button>
          </form>`,
      )}`,
  )
}

/** Sends the browser back to the client, with a code to exchange or, from the older flow, with the token itself. */
function grantLogin(c: Call, email: string): Response {
  const query = c.req.query()
  const redirectUri = query.redirect_uri ?? originOf(c)
  // Checked before anything is changed, so a refused address leaves the world and the cookie as
  // they were.
  if (!isWebAddress(redirectUri)) return c.text('The return address is no web address', 400)
  const world = worldOf(c)
  const loggedIn = getCookie(c, loginCookie)
  // The cookie still names the old address at this point. It is overwritten below, so the rename
  // has to come first.
  if (query.start_screen === 'change-email' && loggedIn) renameCustomer(world, loggedIn, email)
  const customer = customerNamed(world, email)
  // Data from the sign-up overrides what is stored, and the address of this login overrides both.
  customer.person = { ...customer.person, ...loginState(query).personData, email }
  setCookie(c, loginCookie, email, { path: '/', httpOnly: true, sameSite: 'Lax' })
  const back = new URL(redirectUri)
  if (query.clientFlow === 'gigya') {
    // Replaces the whole query of the return address, whereas the newer flow below adds its
    // parameters to it.
    back.search = `?id_token=${identityToken(world, email, { nonce: query.nonce })}`
    return c.redirect(back.href)
  }
  if (query.code_challenge_method !== 'S256' || !query.code_challenge) {
    return c.text('A login needs a code challenge of the method S256', 400)
  }
  const code = randomUUID()
  // Everything that the token request must match is kept with the code.
  world.loginGrants.set(code, {
    email,
    challenge: query.code_challenge,
    clientId: query.client_id ?? '',
    redirectUri,
  })
  back.searchParams.set('code', code)
  // The state goes back unchanged, so the client can match the reply to its request.
  if (query.state) back.searchParams.set('state', query.state)
  return c.redirect(back.href)
}

/**
 * One slash at the end makes no difference.
 */
const sameAddress = (a: string, b: string) => a.replace(/\/$/, '') === b.replace(/\/$/, '')

export const identity = routes()
  .get('/:alias/oauth/authorize', (c) => c.html(loginPage(c, c.req.param('alias'))))
  .post('/:alias/oauth/authorize', async (c) => {
    const { email } = await c.req.parseBody()
    // An entry without an @ shows the page again with status 400.
    return typeof email === 'string' && email.includes('@')
      ? grantLogin(c, email.trim().toLowerCase())
      : c.html(loginPage(c, c.req.param('alias')), 400)
  })
  .post('/:alias/oauth/token', async (c) => {
    const world = worldOf(c)
    const form = Object.fromEntries(new URLSearchParams(await c.req.text()))
    // Both grant types end here, so each success also gives a new refresh token.
    const tokens = (email: string) => {
      const refresh = randomUUID()
      world.refreshTokens.set(refresh, email)
      return c.json({
        id_token: identityToken(world, email, { provider: world.idpProvider }),
        refresh_token: refresh,
      })
    }
    const refused = () => c.json({ error: 'invalid_grant' }, 400)
    if (form.grant_type === 'refresh_token') {
      const email = world.refreshTokens.get(form.refresh_token ?? '')
      // Deleted once read, so a refresh token works a single time and the client must keep the new
      // one.
      world.refreshTokens.delete(form.refresh_token ?? '')
      return email ? tokens(email) : refused()
    }
    const grant = world.loginGrants.get(form.code ?? '')
    // A code is good for one attempt.
    world.loginGrants.delete(form.code ?? '')
    // The client sent this hash at login and now sends the text behind it. Only the sender of the
    // first request should be able to supply that text.
    const challenge = createHash('sha256')
      .update(form.code_verifier ?? '')
      .digest('base64url')
    // An unknown code has no challenge, so the first comparison already fails and the later ones
    // don't run.
    const isGranted =
      grant?.challenge === challenge &&
      grant.clientId === form.client_id &&
      sameAddress(grant.redirectUri, form.redirect_uri ?? '')
    return isGranted ? tokens(grant.email) : refused()
  })
  .get('/isNotGigyaUser', (c) =>
    c.json({ isNotGigyaUser: !isKnownEmail(worldOf(c), (c.req.query('email') ?? '').toLowerCase()) }),
  )
  .get('/v2/logout', (c) => {
    const back = c.req.query('returnTo') ?? originOf(c)
    return isWebAddress(back) ? c.redirect(back) : c.text('The return address is no web address', 400)
  })
