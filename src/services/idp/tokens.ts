import type { IdpServiceSettings } from '@/services/contracts'
import { decodeStaffToken } from '@/services/staff/token'
import { patience } from '@/services/waits'

export type IdpService = IdpServiceSettings | null | undefined

export interface IdentityToken {
  /** Seconds since 1970. */
  exp?: number
  sub?: string
  email?: string
  given_name?: string
  nonce?: string
}

/** The content of a token, or an empty object if it is unreadable. Doesn't check the signature. */
export const decodeJwtPayload = (token: string | null | undefined): IdentityToken =>
  (decodeStaffToken(token) as IdentityToken | undefined) ?? {}

export interface TokenReply {
  id_token?: string
  refresh_token?: string
  error?: string
}

async function askTokenEndpoint(idpService: IdpService, form: Record<string, string>): Promise<TokenReply> {
  const pairs = Object.entries(form).map((pair) => pair.map(encodeURIComponent).join('='))
  const answer = await fetch(idpService?.authServer ?? '', {
    method: 'POST',
    headers: { 'content-type': 'application/x-www-form-urlencoded' },
    body: pairs.join('&'),
    signal: AbortSignal.timeout(patience.answer),
  })
  // A provider in trouble says nothing about its customer, though it may say so in the form of a refusal.
  if (answer.status >= 500 || answer.status === 429) throw new Error(`The provider answers ${answer.status}`)
  return JSON.parse(await answer.text())
}

export const exchangeCode = (
  idpService: IdpService,
  { code, codeVerifier, redirectUri }: { code: string; codeVerifier: string; redirectUri: string },
): Promise<TokenReply> =>
  askTokenEndpoint(idpService, {
    grant_type: 'authorization_code',
    client_id: idpService?.clientId ?? '',
    code_verifier: codeVerifier,
    code,
    redirect_uri: redirectUri,
  })

export const refreshIdpToken = (refreshToken: string, idpService: IdpService): Promise<TokenReply> =>
  askTokenEndpoint(idpService, {
    grant_type: 'refresh_token',
    client_id: idpService?.clientId ?? '',
    refresh_token: refreshToken,
  })
