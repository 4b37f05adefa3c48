/*
 * Builds the address of the login page for each of three providers. The two code-based ones store
 * a verifier and a state before the address is returned, and Gigya stores a nonce. The matching
 * value travels in the address, so each call starts a new login with values of its own. The pairs
 * are joined as plain text, which is why free values are encoded where they are put in.
 */
import appconfig from '@/config/appconfig'
import type { IdpServiceSettings, RawPerson } from '@/services/contracts'
import { challengeOf, codeVerifier, loginNonce, loginState, randomText, sign } from './secrets'

export interface LoginForm {
  /** The e-mail address or phone number that the customer typed. */
  value?: string
  /** The contact data of a customer who signs up in the checkout. */
  personData?: RawPerson
}

/**
 * The purpose flags may be set together; `chooseStartScreen` decides which one wins.
 */
export interface LoginPage {
  idpService: IdpServiceSettings
  redirectBase: string
  redirectTarget?: string
  form: LoginForm
  isLogin?: boolean
  isChangeEmail?: boolean
  isUpdatePassword?: boolean
  language?: string
}

/**
 * Removes a single closing slash, so "a//" becomes "a/".
 */
const withoutSlash = (address: string): string => address.replace(/\/$/, '')

/** The provider's address already ends with "?" or "&". The values must be encoded. */
const withPairs = (authUrl: string | undefined, pairs: Record<string, string | undefined>): string =>
  `${authUrl ?? ''}${Object.entries(pairs)
    .map(([key, value]) => `${key}=${value ?? ''}`)
    .join('&')}`

/**
 * The verifier stays in the browser and just its challenge goes into the address. The later
 * exchange of the code has to present the verifier.
 */
async function newChallenge(): Promise<string> {
  const verifier = randomText()
  codeVerifier.remember(verifier)
  return challengeOf(verifier)
}

/**
 * A hook with a scheme of its own is returned unchanged. Anything else is joined to the base with
 * one slash, so an empty hook gives the base followed by "/".
 */
function hookAddress(redirectBase: string, hookUrl = ''): string {
  if (/^[a-z][a-z\d+.-]*:/i.test(hookUrl)) return hookUrl
  return `${withoutSlash(redirectBase)}/${hookUrl.replace(/^\//, '')}`
}

function chooseStartScreen({ isUpdatePassword, isChangeEmail, isLogin }: LoginPage): string {
  if (isUpdatePassword) return 'update-password'
  if (isChangeEmail) return 'change-email'
  return isLogin ? 'login' : 'register'
}

/**
 * The signed payload itself serves as the state, so it has to be remembered exactly as it is sent.
 * The tenant alias is the first non-empty segment of the path: `/alpha/authorize` splits into "",
 * "alpha" and "authorize", and `find(Boolean)` takes "alpha". The shop's origin as base lets a
 * relative `authUrl` be parsed too.
 */
async function buildTavrinIdpLoginUrl(page: LoginPage): Promise<string> {
  const { idpService, redirectBase, redirectTarget, form, language } = page
  const { authUrl = '', clientId, managementApi } = idpService
  const challenge = await newChallenge()
  const payload = { email: form.value, personData: form.personData }
  const state = await sign(payload, managementApi?.signAlg ?? '', managementApi?.signSecret ?? '')
  loginState.remember(state)
  return withPairs(authUrl, {
    response_type: 'code',
    code_challenge: challenge,
    code_challenge_method: 'S256',
    client_id: clientId,
    redirect_uri: encodeURIComponent(withoutSlash(redirectTarget || redirectBase)),
    prompt: 'login%20consent',
    scope: 'openid%20profile%20offline_access',
    start_screen: chooseStartScreen(page),
    tenant_alias: new URL(authUrl, window.location.origin).pathname.split('/').find(Boolean),
    state,
    hook_uri: encodeURIComponent(hookAddress(redirectBase, managementApi?.hookUrl)),
    flow: 'unified',
    language_code: language,
  })
}

/**
 * The state is random text without content. The target keeps its closing slash here, and a missing
 * `isLogin` leads to the sign-up screen.
 */
async function buildAuth0LoginUrl(page: LoginPage): Promise<string> {
  const { idpService, redirectBase, redirectTarget, form, isLogin } = page
  const challenge = await newChallenge()
  const state = randomText()
  loginState.remember(state)
  return withPairs(idpService.authUrl, {
    response_type: 'code',
    code_challenge: challenge,
    code_challenge_method: 'S256',
    client_id: idpService.clientId,
    redirect_uri: encodeURIComponent(redirectTarget || redirectBase),
    scope: 'openid%20profile',
    state,
    screen_hint: isLogin ? 'login' : 'signup',
    login_hint: encodeURIComponent(form.value ?? ''),
  })
}

/**
 * Uses neither verifier nor state: this login is tied to the browser by the nonce, which the
 * returned token has to carry.
 */
function buildGigyaLoginUrl({ idpService, redirectBase, form }: LoginPage): string {
  const nonce = randomText()
  loginNonce.remember(nonce)
  return withPairs(idpService.authUrl, {
    ...gigyaClient,
    nonce,
    clientTraceId: appconfig.clientTraceId(),
    emailOrPhone: encodeURIComponent(form.value ?? ''),
    redirect_uri: encodeURIComponent(redirectBase),
  })
}

/** The burger chain's identification at the provider. */
export const gigyaClient = {
  clientId: 'Orlune',
  tenantId: '6',
  channel: 'CustomerProgram',
  clientFlow: 'gigya',
}

/** The address of the provider's login page. Stores the values that `callback.ts` checks after the return. */
export async function buildIdentityProviderLoginUrl(page: LoginPage): Promise<string | undefined> {
  // An unknown provider gives undefined and stores nothing, and the caller then stays on the page.
  const { provider } = page.idpService
  if (provider === 'TavrinIdp') return buildTavrinIdpLoginUrl(page)
  if (provider === 'Auth0') return buildAuth0LoginUrl(page)
  return provider === 'Gigya' ? buildGigyaLoginUrl(page) : undefined
}
