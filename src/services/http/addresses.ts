import appconfig from '@/config/appconfig'

/** Base address of the cached route. */
export const sameOriginApiBaseUrl = (prefix = ''): string => {
  const hasNoFront = appconfig.loadedEnvironment() === 'a-env' || appconfig.mobile.isMobileApp()
  return (hasNoFront ? appconfig.getBaseUrl() : window.location.origin) + prefix
}

const textOf = (value: unknown): string =>
  typeof value === 'object' && value !== null ? JSON.stringify(value) : String(value)

/** Lists are written as "name[]=a&name[]=b", records as JSON text; what has no value is left out. */
export const serializeParams = (params: Record<string, unknown>): string => {
  const query = new URLSearchParams()
  for (const [name, value] of Object.entries(params)) {
    if (Array.isArray(value)) for (const entry of value) query.append(`${name}[]`, textOf(entry))
    else if (value != null) query.append(name, value instanceof Date ? value.toISOString() : textOf(value))
  }
  return query.toString()
}
