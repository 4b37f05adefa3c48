import { localStore, sessionStore } from '@/config/browserStorage'

// Random values and signatures for the login page. Web Crypto only works on secure pages.

const base64Url = (bytes: Uint8Array | ArrayBuffer): string =>
  btoa(String.fromCharCode(...new Uint8Array(bytes)))
    .replaceAll('+', '-')
    .replaceAll('/', '_')
    .replaceAll('=', '')

const utf8 = (text: string) => new TextEncoder().encode(text)

/** 43 random characters. */
export const randomText = (): string => base64Url(crypto.getRandomValues(new Uint8Array(32)))

export const challengeOf = async (verifier: string): Promise<string> =>
  base64Url(await crypto.subtle.digest('SHA-256', utf8(verifier)))

/** A signed text in the compact form of JWS. */
export async function sign(payload: object, algorithm: string, secret: string): Promise<string> {
  const bits = /^HS(256|384|512)$/.exec(algorithm)?.[1]
  if (!bits) throw new Error(`The login state cannot be signed with "${algorithm}"`)
  const hmac = { name: 'HMAC', hash: `SHA-${bits}` }
  const key = await crypto.subtle.importKey('raw', utf8(secret), hmac, false, ['sign'])
  const parts = [{ alg: algorithm, typ: 'JWT' }, payload].map((part) => base64Url(utf8(JSON.stringify(part))))
  return `${parts.join('.')}.${base64Url(await crypto.subtle.sign('HMAC', key, utf8(parts.join('.'))))}`
}

/** Each tab has its own login. One that comes back to another tab finds the latest. */
const remembered = (key: string) => ({
  remember: (value: string) => localStore.write(key, value) && sessionStore.write(key, value),
  read: (): string | undefined => sessionStore.read(key) ?? localStore.read(key),
  forget: () => [sessionStore, localStore].forEach((storage) => storage.remove(key)),
})

export const codeVerifier = remembered('appUserCodeVerifier')
export const loginState = remembered('appUserLoginState')
export const loginNonce = remembered('appUserLoginNonce')
