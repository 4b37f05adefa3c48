import appconfig from '@/config/appconfig'

/** The base address for requests that may be answered from the cache. */
export const sameOriginApiBaseUrl = (prefix = ''): string => {
  const hasNoFront = appconfig.loadedEnvironment() === 'a-env' || appconfig.mobile.isMobileApp()
  return (hasNoFront ? appconfig.getBaseUrl() : window.location.origin) + prefix
}

const textOf = (value: unknown): string =>
  typeof value === 'object' && value !== null ? JSON.stringify(value) : String(value)

/** Writes lists as "name[]=a&name[]=b" and objects as JSON. Leaves out parameters without a value. */
export const serializeParams = (params: Record<string, unknown>): string => {
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(params)) {
    if (Array.isArray(value)) for (const entry of value) query.append(`${name}[]`, textOf(entry))
    else if (value != null) query.append(name, value instanceof Date ? value.toISOString() : textOf(value))
  }
  return query.toString()
}
