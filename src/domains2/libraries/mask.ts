import { storeInstance } from '@/store/storeInstance'

/** Replaces secrets in reports. */
export const MASK = 'xxxx'

const secretKeys = new Set(
  [
    'authorization',
    'authorizationidp',
    'password',
    'token',
    'accessToken',
    'refreshToken',
    'idToken',
    'idpToken',
    'jwtToken',
    'userIdpToken',
    'userRefreshToken',
    'access_token',
    'refresh_token',
    'id_token',
    'code_verifier',
    'refundSecretCode',
  ].map((key) => key.toLowerCase()),
)

/** Matches secrets in the query of an address. */
const secretParameter = new RegExp(`([?&](?:${[...secretKeys].join('|')})=)[^&#\\s"]+`, 'gi')

const signedToken = /eyJ[\w-]+\.[\w-]+(?:\.[\w-]*)?/g

const tokenGetters = ['applicationUserIdpToken', 'userIdpToken', 'jwtToken'] as const

// Without a limit, an error that refers to the catalog would be copied into millions of records.
const maximumRecords = 5_000

type Fields = Record<string, unknown>

const isRecord = (value: unknown): value is Fields => typeof value === 'object' && value !== null

const isSecret = (key: string): boolean => secretKeys.has(key.toLowerCase())

/** Request configurations can appear at any depth of a report. */
const isRequestConfig = (value: Fields): boolean =>
  'headers' in value && ('url' in value || 'method' in value)

/** A failed call as the HTTP client rejects with it; it holds the request whole. */
export const isHttpFailure = (value: unknown): value is Error & Fields => {
  const config = value instanceof Error ? (value as Error & Fields).config : undefined
  return isRecord(config) && isRequestConfig(config)
}

const isPageObject = (value: object): boolean =>
  typeof EventTarget === 'function' && value instanceof EventTarget

const currentTokens = (): string[] => {
  const getters = storeInstance()?.getters as Fields | undefined
  return tokenGetters.flatMap((name) => {
    const token = getters?.[name]
    return typeof token === 'string' ? [token] : []
  })
}

/** Secrets that a request carried in its headers may stand in its address or message as well. */
const tokensIn = (value: unknown, seen = new Set<object>()): string[] => {
  if (!isRecord(value) || seen.has(value) || isPageObject(value)) return []
  seen.add(value)
  return Object.entries(value).flatMap(([key, inner]) =>
    typeof inner === 'string' ? (isSecret(key) ? [inner] : []) : tokensIn(inner, seen),
  )
}

/**
 * A copy of any value that is safe to log or report: no token, password or request body is left in it,
 * and it can be written as JSON. The value itself stays as it is, since a failed request may be sent again.
 */
export const mask = <T>(value: T): T => {
  const tokens = [...new Set([...currentTokens(), ...tokensIn(value)])]
    .filter((token) => token.length > 3 && token !== MASK)
    .flatMap((token) => [token, encodeURIComponent(token)])
    .sort((a, b) => b.length - a.length)

  const maskText = (text: string): string =>
    tokens
      .reduce((rest, token) => rest.replaceAll(token, MASK), text)
      .replace(secretParameter, `$1${MASK}`)
      .replace(signedToken, MASK)

  const open = new Set<object>()
  let copied = 0

  const copy = (source: unknown): unknown => {
    if (typeof source === 'string') return maskText(source)
    if (typeof source === 'function') return undefined
    if (!isRecord(source)) return source
    if (source instanceof Date) return source
    if (isPageObject(source)) return undefined
    if (open.has(source)) return '[circular]'
    if (++copied > maximumRecords) return '[more]'
    open.add(source)
    try {
      if (Array.isArray(source)) return source.map(copy)
      return copyRecord(source)
    } finally {
      open.delete(source)
    }
  }

  const copyRecord = (source: Fields): Fields => {
    const fields: Fields = {}
    if (isHttpFailure(source)) {
      const response = isRecord(source.response) ? source.response : undefined
      return copyRecord({
        message: source.message,
        code: source.code,
        config: source.config,
        status: response?.status,
        data: response?.data,
        ...ownReportFields(source),
      })
    }
    const dropBody = isRequestConfig(source)
    if (source instanceof Error) fields.message = maskText(source.message)
    for (const [key, inner] of Object.entries(source)) {
      if (dropBody && key === 'data') continue
      fields[key] = isSecret(key) && inner != null ? MASK : copy(inner)
    }
    return fields
  }

  return copy(value) as T
}

// What the logger adds to a reported failure.
const reportFields = ['href', 'errorObject', 'STACKTRACE']

const ownReportFields = (source: Fields): Fields =>
  Object.fromEntries(reportFields.filter((key) => key in source).map((key) => [key, source[key]]))
